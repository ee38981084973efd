/*
 * Runs the window in which a player finds and joins a group. Its buttons ask for the ranking, the
 * player's own applications or a search by ID, and the rows are drawn by m_ranking. Both listen to
 * the list and application messages: m_ranking changes the rows, while this window switches its
 * two list buttons and tells refusals. Joining ends either in the group's room, when a group
 * admits at once, or with a tip and the closing of the window.
 */
#include "client/social/groups/list/UI_DanceRegimentListWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/room/directors/Director_Room.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupEvents.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

WINDOW(UI_DanceRegimentListWnd, ui_dance_regiment_list, ui_dance_regiment)

void UI_DanceRegimentListWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_DanceRegimentListWnd::ClickCloseBtn});
    createBtn->OnClick([] { UIManager::Open(UIFlag::ui_create_dance_regiment); });
    selfApplyBtn->OnClick([] { GroupApplications::Singleton().GetSelfApplyList(); });
    danceGroupListBtn->OnClick(m_life([this] { m_ranking->RequestCurrentPage(); }));
    findBtn->OnClick({this, &UI_DanceRegimentListWnd::ClickFindBtn});
    inputDanceGroupId->m_onSubmit.Add({this, &UI_DanceRegimentListWnd::ClickFindBtn});
}

void UI_DanceRegimentListWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The ranking is what Show() requests, so the buttons start in the state that belongs to it.
    ShowListButton(false);
    m_ranking->Show(m_shown);
}

void UI_DanceRegimentListWnd::RegisterMessage()
{
    namespace events = MessengerEventDef;
    using W = UI_DanceRegimentListWnd;
    Messenger::AddListener(events::RefreshDanceGroupList,
        m_shown([this](const std::vector<DanceGroupListInfo>&, bool isOwn) { ShowListButton(isOwn); }));
    Messenger::AddListener(events::SearchDanceGroupRes,
        m_shown([this](const std::vector<DanceGroupListInfo>& groups, i32 rank, bool) { SearchDanceGroupRes(groups, rank); }));
    Messenger::AddListener(events::ApplyDanceGroupRes, {m_shown, this, &W::ApplyDanceGroupRes});
    Messenger::AddListener(events::CancelApplyDanceGroupRes,
        m_shown([](const GameMsg_S2C_DanceGroup_CancelApplyRes& reply, const DanceGroupListInfo&) {
            if (reply.m_nMsgCode != 0)
                TellCode(reply.m_nMsgCode, Tell::Tip);
        }));
    Messenger::AddListener(events::HideDanceRegimentList, {m_shown, this, &W::ThroughApplication});
    Messenger::AddListener(events::PushMsgDanceGroupeApplyNotAllow, m_shown([this] { // The player can apply there again.
        // An active selfApplyBtn means that the ranking is on show, so that is fetched again;
        // otherwise the applications are.
        if (selfApplyBtn->Object().ActiveSelf())
            m_ranking->RequestCurrentPage();
        else
            GroupApplications::Singleton().GetSelfApplyList();
    }));
}

void UI_DanceRegimentListWnd::ClickCloseBtn()
{
    // The former window is noted before Close() and opened again only after this one has closed.
    const UIFlag before = PreUIID();
    Close();
    if (before != UIFlag::none)
        UIManager::Open(before);
}

void UI_DanceRegimentListWnd::ShowListButton(bool isApplyList)
{
    // Just one of the two is active, the one that leads to the list not on show.
    // PushMsgDanceGroupeApplyNotAllow reads this state back to choose what to reload.
    selfApplyBtn->Object().SetActive(!isApplyList);
    danceGroupListBtn->Object().SetActive(isApplyList);
}

void UI_DanceRegimentListWnd::ClickFindBtn()
{
    // Text that does not parse as a u32 gives nullopt and is refused, so *id below holds a value.
    const std::optional<u32> id = Parse<u32>(inputDanceGroupId->Value());
    if (Refused({{!id, "DanceGroup_InputId"}}))
        return;
    // Set before the request goes out and cleared by SearchDanceGroupRes(). A repeated search
    // replaces the mask, as the optional holds only one.
    m_searching.emplace();
    GroupApplications::Singleton().SearchDanceGroupById(*id);
}

void UI_DanceRegimentListWnd::SearchDanceGroupRes(const std::vector<DanceGroupListInfo>& groups, i32 rank)
{
    m_searching.reset();
    m_ranking->ShowGroups(groups, rank);
    // Search results take the place of the ranking, so the button that leads back to it is shown.
    ShowListButton(true);
}

void UI_DanceRegimentListWnd::ApplyDanceGroupRes(const GameMsg_S2C_DanceGroup_ApplyRes& reply, const DanceGroupListInfo& group)
{
    // There are three outcomes: a refusal is told, an application that needs an answer gets a tip,
    // and admission at once leads into the group's room, provided there is a current director.
    if (reply.m_nMsgCode != 0)
        TellCode(reply.m_nMsgCode, Tell::Tip);
    else if (group.m_nApplyType != EDanceGroupApplyType::EDanceGroupApplyType_Auto)
        TellKey("申请加入成功", Tell::Tip);
    else if (const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current())
        director->EnterDanceGroupRoom();
}

/// The player has become a member of a group.
void UI_DanceRegimentListWnd::ThroughApplication()
{
    constexpr float kSecondsToRead = 0.5f;
    TellKey("恭喜,您加入家族了哦!", Tell::Tip);
    // The delay leaves time to read the tip. It is bound to m_shown, so it does not act on a
    // window that was closed in the meantime.
    After(kSecondsToRead, m_shown([this] { Close(); }));
}

} // namespace Modules::UI
