/*
 * Shows the star avenue's ranking page by page, with the avatar of the chosen player beside it.
 * Show and the pager ask ClientActivity for a page; once its rows are in, ResetPanel updates the
 * rank, pager and list and passes the selection to Choose. Choose marks the row and requests the
 * profile from which name and avatar are filled. m_currShowRoleId holds the choice across pages,
 * and 0 means that none has been made.
 */
#include "client/progress/staravenue/UI_StarLightRaningCtrl.h"

#include "client/progress/activities/ClientActivity.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_CellRankItem)
COMPONENT(UI_StarLightRaningCtrl)

void UI_CellRankItem::InitInfo(const StarLightRankItemData& row)
{
    m_rankPerson->Show(row.rowInfo);
    m_LabelExp->SetText(Format(Localization::Get("[FFE33EFF]星光经验:[-]{0}"), row.rowInfo.m_nValue));
    m_SpriteSelected->SetActive(row.isSelected);
    SetRankVal(row.rowInfo.m_nRank);
}

void UI_CellRankItem::SetRankVal(u32 rank)
{
    struct Style {
        std::string_view m_icon;
        Color m_color;
        int m_size;
    };
    constexpr Style kStyles[] = {{"first", {0.9843137f, 0.93333334f, 0.15686275f, 1}, 30},
        {"second_place", {0.76862746f, 1, 0.9607843f, 1}, 26}, {"third", {1, 0.8666667f, 0.74509805f, 1}, 26},
        {"", {1, 1, 1, 1}, 24}};
    // Ranks from 4 on share the last style: rank 7 is clamped to 4 and takes index 3. The lower
    // bound keeps a rank of 0 from running below the array.
    const Style& style = kStyles[std::clamp<u32>(rank, 1, std::size(kStyles)) - 1];
    // Set in both directions, since a cell that showed rank 1 may be filled again with a rank that
    // has no icon.
    m_SpriteRankIcon->Object().SetActive(!style.m_icon.empty());
    if (!style.m_icon.empty())
        m_SpriteRankIcon->SetSprite(style.m_icon);
    m_LabelRank->SetFontSize(style.m_size);
    m_LabelRank->SetColor(style.m_color);
    m_LabelRank->SetText(Format("NO.{0}", rank));
}

void UI_StarLightRaningCtrl::Awake()
{
    m_rankItemList.Make(*m_rankGrid, *m_rankPattern);
    m_pager.Bind({.m_previous = m_rankPrevious.Get(), .m_next = m_rankNext.Get(), .m_pulledList = contentSV.Get()});
    m_pager.m_onPage.Set({this, &UI_StarLightRaningCtrl::Ask});
}

void UI_StarLightRaningCtrl::Show()
{
    // With no choice left over, ResetPanel selects the first player of the page that arrives.
    m_currShowRoleId = 0;
    Ask(0);
}

void UI_StarLightRaningCtrl::Ask(int page)
{
    ClientActivity::Singleton().GetStarAvenueRankInfo(ClientActivity::perPageMaxCount, static_cast<u32>(page));
}

void UI_StarLightRaningCtrl::ResetPanel()
{
    const ClientActivity& avenue = ClientActivity::Singleton();
    const std::string mine = Localization::Get("我的排名:");
    m_LabelMyRank->SetText(avenue.MyRank() != 0 ? Format("{0}[0EFFBEFF]NO.{1}[-]", mine, avenue.MyRank())
                                                : Format("{0}[0EFFBEFF]{1}[-]", mine, Localization::Get("未上榜")));
    // The server does not tell how many pages there are, so a full page may have a next one.
    const bool isFull = avenue.currRowItemDataList.size() == ClientActivity::perPageMaxCount;
    // Pages count from 0 here. On page 2 a full list gives 4 pages, so that one can go on, while a
    // shorter list gives 3 and makes this page the last.
    m_pager.SetPages(avenue.CurrPage + (isFull ? 2 : 1), avenue.CurrPage);
    m_rankPage->SetText(std::to_string(avenue.CurrPage + 1));
    contentSV->ResetPosition();
    // A choice made earlier survives a change of page, even if that player isn't among the new
    // rows; then no row is marked and the avatar stays.
    Choose(m_currShowRoleId == 0 && !avenue.currRowItemDataList.empty() ? avenue.GetFirstRoleID() : m_currShowRoleId);
}

void UI_StarLightRaningCtrl::Choose(u32 roleID)
{
    auto& rows = ClientActivity::Singleton().currRowItemDataList;
    m_rankItemList.Show(rows.size(), [&](UI_CellRankItem& cell, int i) {
        const u32 rowID = rows[i].rowInfo.m_nRoleID;
        // The mark is written into ClientActivity's own rows, and each row is set anew, so the
        // previous choice loses its mark in the same pass.
        rows[i].isSelected = rowID == roleID;
        cell.InitInfo(rows[i]);
        // The ID is captured by value, because the rows are replaced when another page comes in.
        OnClick(cell.Object(), m_life([this, rowID] { Choose(rowID); }));
    });
    // A page change calls this with the player already on show, and the profile needn't be fetched
    // again. Without an avatar the request goes out even for the same ID.
    if (m_rankAvatar->Avatar() && roleID == m_currShowRoleId)
        return;
    m_currShowRoleId = roleID;
    m_profile.Ask(roleID, m_life([this](const Shared<OtherPlayerInfo>& profile) {
        m_rankAvatarName->SetText(PlainText(profile->BaseInfo().m_strName));
        m_rankAvatar->Show(PreviewHolder::Look::Of(*profile));
    }));
}

// The pending profile is cancelled first, so that a late reply doesn't fill the avatar that is
// cleared here.
void UI_StarLightRaningCtrl::Hide()
{
    m_profile.Cancel();
    m_rankAvatar->Clear();
    m_currShowRoleId = 0;
}

} // namespace Modules::UI
