/*
 * Lists the pieces in the bag and sends one of them to a friend picked in a second window.
 * OnShowWnd first asks the server who was served already, and the list appears with the answer. A
 * tap on a cell then leads through OnClickPresent to the friend picker, from there to Present, and
 * after the server's consent to OnPresented, which shuts the picker. The served friends are read
 * from ClientWorld at each tap, so a new day has to refresh them there.
 */
#include "client/progress/travel/jigsaw/UI_FragmentPresentWnd.h"

#include "client/config/progress/WorldTables.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/clock/NewDay.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/RoleInfoData.h"
#include "client/social/friends/UI_SelectFriendWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_FragmentPresentWnd, ui_fragment_present, ui_travel_world)

/* static */ void UI_FragmentPresentWnd::Create()
{
    // The limit itself is enough: with a limit of 20, level 19 gets the message and level 20 the
    // window.
    const u32 level = Config_t_world_constant::Singleton().Array.at(0).f_LevelLimits;
    if (ClientPlayer::Singleton().RoleInfo()->Level() < level)
        return UIMessageMgr::ShowMessageBoxOnlyOK(Format(Localization::Get("您的等级＜{0}，无法赠送碎片"), level));
    UIManager::Open(UIFlag::ui_fragment_present);
}

void UI_FragmentPresentWnd::InitWndOnAwake()
{
    // Closing takes two steps: the button starts the hiding animation, and Close runs when that
    // has ended.
    m_btnClose->OnClick({this, &UI_FragmentPresentWnd::AnimHide});
    m_anim->SetOnHide({this, &UI_FragmentPresentWnd::Close});
    m_frags.Make(*m_gridFrags, *m_objFrag);
}

void UI_FragmentPresentWnd::AnimHide() { m_anim->Hide(); }

void UI_FragmentPresentWnd::OnShowWnd(const UIWndData& wndData)
{
    // The small scale is set before the base class shows the window, so that it does not appear at
    // full size first.
    m_anim->Object().SetLocalScale({0.1f, 0.1f, 1});
    QVNormalWnd::OnShowWnd(wndData);
    // The list stays hidden until ResetFrags runs.
    m_objScroll->SetActive(false);
    const auto ask = [this] {
        ClientWorld::Singleton().GetDeerAndFragSendInfo({m_shown, this, &UI_FragmentPresentWnd::ResetFrags});
    };
    Messenger::AddListener(OnNewDay, m_shown(ask)); // Every friend may get a piece again.
    // A change of the bag only redraws the list; the served friends are not asked for again.
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &UI_FragmentPresentWnd::ResetFrags});
    ask();
}

void UI_FragmentPresentWnd::ResetFrags()
{
    const std::vector<FragmentCell::Piece> held = FragmentCell::Held();
    m_objScroll->SetActive(!held.empty());
    m_objNoFragTips->SetActive(held.empty());
    m_frags.Show(held.size(), [&](UI_Cell_PresentFrag& cell, int index) {
        cell.Reset(held.at(static_cast<std::size_t>(index)));
        // The handler refers to the cell itself, and OnClickPresent reads its piece at the time of
        // the tap, so a cell that was refilled gives its present piece.
        cell.m_btnPresent->OnClick(m_shown([this, &cell] { OnClickPresent(cell); }));
    });
}

void UI_FragmentPresentWnd::OnClickPresent(const UI_Cell_PresentFrag& cell)
{
    FriendList friends = Friends::ListFriend();
    if (Refused({{friends.empty(), "您当前没有任何好友"}}))
        return;
    const std::vector<u32>& served = ClientWorld::Singleton().m_friendsSendedFrag;
    // Friends are matched by role id, and only this local copy of the list shrinks. The refusal
    // above concerns a player without friends, so it comes before the filter.
    std::erase_if(friends, [&](const Shared<FriendInfo>& info) { return std::ranges::count(served, info->m_RoleID) > 0; });
    // The item id is copied out because the cell may show another piece by the time a friend is
    // chosen.
    const u32 item = cell.ConfigFrag()->f_RelationItemID;
    UI_SelectFriendWnd::Create(Localization::Get("确认赠送"),
        m_shown([this, item](const FriendList& chosen) { Present(item, chosen); }), false, friends);
}

void UI_FragmentPresentWnd::Present(u32 itemid, const FriendList& friends)
{
    // The refusal of an empty choice also guards front(). Only the first chosen friend receives
    // the piece.
    if (!Refused({{friends.empty(), "未选择任何好友"}}))
        ClientWorld::Singleton().SendFriendFrag(
            itemid, friends.front()->m_RoleID, {m_shown, this, &UI_FragmentPresentWnd::OnPresented});
}

void UI_FragmentPresentWnd::OnPresented()
{
    TellKey("赠送成功!", Tell::Tip);
    // The player may have left the picker before the answer came, so it is looked up again instead
    // of being remembered.
    if (auto* picker = UIManager::GetUIWnd<UI_SelectFriendWnd>(UIFlag::ui_select_friend))
        picker->AnimHide();
}

} // namespace Modules::UI
