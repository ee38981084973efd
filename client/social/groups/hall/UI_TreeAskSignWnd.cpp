/*
 * Lets a member pay items for one or ten lots and shows what was drawn. Draw() checks the price,
 * swaps infoNode for playNode and starts a timer, whose ShakeSignBucket message makes AskSign()
 * send the request. AskSignRes() then shows the reward or the refusal and swaps the nodes back, so
 * an active playNode marks a draw under way. The price comes from the row of the group's tree
 * level, the owned count from the bag.
 */
#include "client/config/social/DanceGroupTables.h"
#include "client/items/packs/previews/UI_CommonRewardPreviewWnd.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/god/GuardianTabs.h"
#include "client/social/groups/hall/CatchGame.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// At the group's tree a member draws lots for items, one or ten at a time. The drawn lots are shaken out of their bucket.
class UI_TreeAskSignWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_shade);
    WIDGET(SceneObject, m_frame);
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, previewBtn);
    WIDGET(UIButton, gameBtn);
    WIDGET(GroupCatchGame, m_game);
    WIDGET(UIButton, askOneBtn);
    WIDGET(UIButton, askTenBtn);
    WIDGET(UILabel, m_costOneLabel);
    WIDGET(UILabel, m_costTenLabel);
    OPTIONAL_WIDGET(UILabel, costDGMoneyLbl); // The price of one draw once more.
    OPTIONAL_WIDGET(UILabel, m_ownedLabel); // What the player has.
    WIDGET(SceneObject, infoNode);
    WIDGET(SceneObject, playNode);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    static constexpr u8 oneTime = 1, tenTimes = 10;

    void CountCoins();
    void ResetUI();
    void Draw(u8 times);
    void AskSign();
    void AskSignRes(const GameMsg_S2C_DanceGroup_DrawLotsRes& reply);

    u32 m_coin = 0; // The item with which a lot is paid.
    u32 m_hadNum = 0, m_costPerTime = 0;
    u8 m_signTimes = 0;
};
WINDOW(UI_TreeAskSignWnd, ui_tree_asksign, ui_dance_regiment)

void UI_TreeAskSignWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_TreeAskSignWnd::Close});
    gameBtn->OnClick(m_life([this] { m_game->Object().SetActive(true); }));
    askOneBtn->OnClick(m_life([this] { Draw(oneTime); }));
    askTenBtn->OnClick(m_life([this] { Draw(tenTimes); }));
    previewBtn->OnClick([] {
        ParamCommonCommonRewardPreview preview;
        preview.m_itemDataList = GroupFacilities::Singleton().AllTreeRewardDataList();
        preview.rewardType = eCommonRewardPreview::DanceGroup;
        UIManager::Open(UIFlag::ui_common_reward_preview, {.data = preview});
    });
}

void UI_TreeAskSignWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::SendMsgDrawLotsRes, {m_shown, this, &UI_TreeAskSignWnd::AskSignRes});
    Messenger::AddListener(MessengerEventDef::ShakeSignBucket, {m_shown, this, &UI_TreeAskSignWnd::AskSign});
}

void UI_TreeAskSignWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    FitBelowGuardianTabs(*m_frame, *m_shade, 1);
    const Shared<DanceGroupInfo>& group = ClientDanceRegiment::Singleton().CurrDanceGroupInfo();
    const auto level = group ? Config_t_dance_company_tree::Singleton().GetConfig(group->BaseInfo.m_nTreeLv) : nullptr;
    // Without a group or a row for its tree level both fields keep their values, at first 0, and
    // Draw() refuses a price of 0.
    if (level) {
        m_coin = level->DivinationItem().ItemID;
        m_costPerTime = static_cast<u32>(level->DivinationItem().ItemCount);
    }
    m_costOneLabel->SetText(std::to_string(m_costPerTime));
    m_costTenLabel->SetText(std::to_string(m_costPerTime * tenTimes));
    if (costDGMoneyLbl)
        costDGMoneyLbl->SetText(std::to_string(m_costPerTime));
    // Comes after m_coin is set, since CountCoins() counts the item with that ID.
    FollowBag({m_shown, this, &UI_TreeAskSignWnd::CountCoins});
    // A window closed in the middle of a draw still has playNode active, which would block Draw()
    // at the next opening.
    ResetUI();
}

void UI_TreeAskSignWnd::CountCoins()
{
    // m_coin is 0 until a level row has been found; the count is then 0 and the bag is not asked.
    m_hadNum = m_coin == 0 ? 0 : static_cast<u32>(ClientItem::Singleton().GetItemAllCount(m_coin));
    if (m_ownedLabel)
        m_ownedLabel->SetText(std::to_string(m_hadNum));
}

void UI_TreeAskSignWnd::ResetUI()
{
    infoNode->SetActive(true);
    playNode->SetActive(false);
}

void UI_TreeAskSignWnd::Draw(u8 times)
{
    constexpr float kShakingSeconds = 1;
    // A tap during the shaking or the wait for the reply does nothing. Otherwise the player must
    // own the price of the whole batch: at 3 a lot, ten lots take 30, and 29 are refused.
    if (playNode->ActiveSelf() ||
        Refused({{m_costPerTime == 0 || m_hadNum < m_costPerTime * times, "DanceGroup_NoEnoughDGCoin"}}))
        return;
    // The ShakeSignBucket message carries no number, so the count waits here for AskSign().
    m_signTimes = times;
    infoNode->SetActive(false);
    playNode->SetActive(true);
    // Bound to m_shown, so closing the window within this second means that no request goes out.
    After(kShakingSeconds, m_shown([] { Messenger::Broadcast(MessengerEventDef::ShakeSignBucket); }));
}

void UI_TreeAskSignWnd::AskSign()
{
    // The count is 0 until the first Draw(), so a ShakeSignBucket message before that sends
    // nothing.
    if (m_signTimes != 0)
        GroupFacilities::Singleton().SendMsgDrawLots(m_signTimes);
}

void UI_TreeAskSignWnd::AskSignRes(const GameMsg_S2C_DanceGroup_DrawLotsRes& reply)
{
    // A code other than 0 is a refusal. Either way the nodes are swapped back below, so that
    // another draw can start.
    if (reply.m_nMsgCode != 0)
        TellCode(reply.m_nMsgCode, Tell::Tip);
    else
        UI_ItemRewardWnd::Create(reply.m_listItems);
    ResetUI();
}

} // namespace Modules::UI
