/*
 * Lists an album's rewards and claims them one at a time. A click sends the reward's index to the
 * server, and the reply leads to OnReceived, which marks the reward and rebuilds the cells from
 * the changed record. The index ties together the reward, its condition and the received mark.
 */
#include "client/dance/theatre/UI_StarlightTheatreRewardWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/theatre/ClientStarlightTheatre.h"
#include "client/net/requests/dance/StarlightTheatreRequests.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/role/record/OwnSex.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

COMPONENT(UI_StarlightTheatreRewardWidget)

void UI_StarlightTheatreRewardWidget::Awake()
{
    // The event is looked up at the click, so ResetRewards can set or replace it after Awake.
    OnClick(*m_buttonReceive, m_life([this] { OnClickReceiveEvent(); }));
}

void UI_StarlightTheatreRewardWidget::Reset(
    const TableText::RewardItem& reward, i32 sNeeded, const Shared<PerformAlbumInfo>& data, u8 index)
{
    m_buttonReceive->SetActive(ClientStarlightTheatre::CanReceive(data, index, sNeeded));
    m_labelS->SetText(Format("[ffae20]S[-] [554d43]({0}/{1})[-]", data ? i32{data->m_nSCount} : 0, sNeeded));
    m_goods->Show(reward, ClientStarlightTheatre::IsReceived(data, index));
}

namespace Modules::UI {

WINDOW(UI_StarlightTheatreRewardWnd, ui_starlight_theatre_reward, ui_starlight_theatre)

void UI_StarlightTheatreRewardWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    const auto* album = wndData.Get<Row<Item_t_perform_album>>();
    if (!album || !*album)
        return Close();
    m_album = *album;
    m_labelTitle->SetKey(m_album->f_AlbumName_old);
    m_widgets.Make(*m_grid, *m_widgetTemplate);
    ResetRewards();
}

void UI_StarlightTheatreRewardWnd::ResetRewards()
{
    const std::vector<i32>& conditions = m_album->RewardConditions();
    const Shared<PerformAlbumInfo> data = ClientStarlightTheatre::Singleton().GetAlbumInfo(m_album);
    m_rewardsList = TableText::ParseRewards(ForOwnSex(m_album->f_RewardMale, m_album->f_RewardFemale));
    m_canReceiveCount = 0;
    // A reward needs a condition and the other way round, so the shorter list decides: four
    // rewards with three conditions make three cells.
    m_widgets.Show(std::min(m_rewardsList.size(), conditions.size()), [&](UI_StarlightTheatreRewardWidget& cell, i32 place) {
        const auto index = static_cast<u8>(place);
        cell.Reset(m_rewardsList[index], conditions[index], data, index);
        cell.OnClickReceiveEvent = m_life([this, index] { GetReward(index); });
        // CanReceive reads whether the button is active, so it counts correctly only after the
        // cell's Reset.
        m_canReceiveCount += cell.CanReceive();
    });
}

void UI_StarlightTheatreRewardWnd::GetReward(u8 index)
{
    using Reply = GameMsg_S2C_Perform_GetAlbumRewardRes;
    const Callback<const Reply&> onReply = Checked(
        m_shown, [this, index] { OnReceived(index); }, Tell::Box);
    AppInterface::Requests<StarlightTheatreRequests>().SendMsg_Perform_GetAlbumReward(
        static_cast<i32>(m_album->f_AlbumID), index, m_request.Await(onReply));
}

void UI_StarlightTheatreRewardWnd::OnReceived(u8 index)
{
    // This is a copy because ResetRewards replaces m_rewardsList, which would leave a reference
    // dangling.
    const TableText::RewardItem reward = m_rewardsList.at(index);
    // Marking comes before the rebuild, so that the cell shows as received and drops out of the
    // count.
    ClientStarlightTheatre::Singleton().MarkReceived(m_album->f_AlbumID, index);
    ResetRewards();
    // The window closes itself once nothing else can be claimed.
    if (m_canReceiveCount == 0)
        CloseWindow();
    UI_ItemRewardWnd::Create({{reward.ItemID, static_cast<u32>(reward.ItemCount)}});
}

} // namespace Modules::UI
