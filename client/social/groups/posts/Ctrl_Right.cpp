/*
 * Shows one post of the group in a row, with its holders and rights, and leads to changing,
 * deleting or adding one. A click on the row only broadcasts the post's id. The window then marks
 * that entry and refreshes the rows, and the marked row shows its buttons for changing and
 * deleting.
 */
#include "client/social/groups/posts/Ctrl_Right.h"

#include "client/social/groups/GroupEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(Ctrl_Right)

namespace {

constexpr u32 kPlainMember = 3; // The last of the fixed posts.

} // namespace

/// Everybody can be a plain member. The server's record only tells how many could when the post was last renamed.
u32 MostHolders(const DanceGroupTitle& title)
{
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const u32 limit = group.TitleMemberUpperLimit();
    if (title.m_nID == ClientDanceRegiment::Leader_TitleId)
        return 1;
    // With a limit of 50, a recorded count of 4 gives 4 and one of 80 gives 50. A plain member's
    // post gives 50 whatever its record says, and an unrecorded post with id 9 gives 0.
    if (const Shared<DanceGroupTitle> record = group.GetTitleInfoById(title.m_nID); record && title.m_nID != kPlainMember)
        return std::min<u32>(record->m_nCount, limit);
    return title.m_nID <= kPlainMember ? limit : 0;
}

void EditPost(eTitleType type, u32 titleId) { UIManager::Open(UIFlag::ui_add_dg_post, {.data = ParamAddTitle{type, titleId}}); }

/* static */ std::string Ctrl_Right::NamesOfRights(u32 rights)
{
    std::string names;
    // Bit n stands for the right with value n: 5 is binary 101 and names rights 0 and 2.
    for (i32 right = 0; right < static_cast<i32>(ePosJurisdiction::Max); ++right)
        if (rights >> right & 1)
            names += (names.empty() ? "" : " · ") +
                     Localization::Get(Format("DanceGroup_Right_{0}", NameOf(static_cast<ePosJurisdiction>(right))));
    return names;
}

void Ctrl_Right::InitInfo(const RedefineDanceGroupTitle& entry)
{
    m_currData = entry;
    const DanceGroupTitle& title = entry.titleInfo;
    ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    iconSpr->SetSprite(Format(ClientDanceRegiment::titleIconPath, title.m_nIcon));
    postLbl->SetText(PlainText(title.m_strName));
    levelLbl->SetText(std::to_string(title.m_nLevel));
    memberCountLbl->SetText(Format("{0}/{1}", group.GetPostMemberListByTitleId(title.m_nID).size(), MostHolders(title)));
    rightContentLbl->SetText(NamesOfRights(title.m_nRight));
    itemBgSpr->SetSprite(entry.isSelect ? "new/right_select" : "new/right_unselect");
    changeDeleteBtnNode->SetActive(entry.isSelect);
    // Fixed posts can be changed but not deleted.
    deleteBtn->Object().SetActive(title.m_nID > kPlainMember);
    itemBgSpr->Object().SetActive(!entry.isLastItem);
    addPostBtn->Object().SetActive(entry.isLastItem && group.IsLeader());

    OnClick(itemBgSpr->Object(), {this, &Ctrl_Right::ClickItemBg});
    changeBtn->OnClick(m_life([this] { EditPost(eTitleType::UpdateTitle, m_currData.titleInfo.m_nID); }));
    // A new post has no id yet, hence the 0.
    addPostBtn->OnClick([] { EditPost(eTitleType::AddTitle, 0); });
    deleteBtn->OnClick({this, &Ctrl_Right::ClickDelteBtn});
}

void Ctrl_Right::ClickItemBg()
{
    // Without this right the click marks nothing, so the buttons for changing and deleting stay
    // hidden.
    if (ClientDanceRegiment::Singleton().SelfHasRight(ePosJurisdiction::UpdateTitle))
        Messenger::Broadcast(MessengerEventDef::CurrClickRightItemId, m_currData.titleInfo.m_nID);
}

void Ctrl_Right::ClickDelteBtn()
{
    // The id is copied at the click, so confirming removes the post that was asked about, even if
    // the row shows another by then.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("DanceGroup_DeleteTitle"),
        m_life([id = m_currData.titleInfo.m_nID] { ClientDanceRegiment::Singleton().SendMsgDanceGroupRemoveTitle(id); }));
}

} // namespace Modules::UI
