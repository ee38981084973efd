/*
 * Lets the player invite people who are online into the scene held in CurSceneID. A chosen tab
 * rebuilds m_CurList and hands its size to the list, which then asks for the rows by index. A tap
 * on a row only sends a request. The outcome is read from ClientWorld's record of the scene, so
 * the rows are drawn again when the invitation message arrives. The number of tickets comes from
 * the bag and is kept up to date on its own path.
 */
#include "client/config/progress/WorldTables.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/Friends.h"
#include "client/social/friends/ClientFriend.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// A player who can be invited into the present scene.
class UI_TravelWorld_Friend : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, DG);
    WIDGET(UILabel, Pos);
    WIDGET(UIButton, Invite);
    WIDGET(SceneObject, HasInvited);

public:
    static bool IsInvited(u32 roleId);

    void Awake() override;
    void ShowUI(const FriendInfo& info);

private:
    void OnClickInvite();
};
COMPONENT(UI_TravelWorld_Friend)

/// Invites friends and members of the dance group into a paid scene. Each invitation costs a ticket.
class UI_Invite_Wnd : public QVNormalWnd {
    WIDGET(UIButton, BtnClose);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UI_TagManager, m_FriendTagManager);
    WIDGET(UIWrapContentHelper, contentHelper);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, m_nobody);
    WIDGET(UILabel, Tip);

public:
    static u32 InviteTicketCount(); // It is 0 for a scene that has no invitation tickets.

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void UpdateTip();

private:
    static constexpr int kFriendsTab = 1;

    void ShowList(int tab);

    RowList<UI_TravelWorld_Friend> m_itemList;
    FriendList m_CurList;
};
WINDOW(UI_Invite_Wnd, ui_world_invite, ui_travel_world)

// ---- A row

/* static */ bool UI_TravelWorld_Friend::IsInvited(u32 roleId)
{
    // A scene without a record counts as one to which nobody has been invited, so the row then
    // offers its button.
    const ClientPaySceneData* access = ClientWorld::Singleton().PaySceneDic().Find(Config_t_scene_pay::Singleton().CurSceneID);
    return access && std::ranges::count(access->inviteRoleList, roleId) > 0;
}

void UI_TravelWorld_Friend::Awake() { Invite->OnClick({this, &UI_TravelWorld_Friend::OnClickInvite}); }

void UI_TravelWorld_Friend::ShowUI(const FriendInfo& info)
{
    m_person->Show(Person{info.m_RoleID, info.m_Sex, info.m_Name, info.m_Level, 0, info.frameID});
    DG->SetText(PlainText(info.m_DGName));
    Pos->SetText(PlainText(info.CityName()));
    const bool isInvited = IsInvited(info.m_RoleID);
    HasInvited->SetActive(isInvited);
    Invite->Object().SetActive(!isInvited);
}

void UI_TravelWorld_Friend::OnClickInvite()
{
    // The count is also 0 for a scene without invitation tickets, so both cases end in the same
    // refusal and nothing is sent.
    if (!Refused({{UI_Invite_Wnd::InviteTicketCount() == 0, "您还没有邀请券"}}))
        ClientWorld::Singleton().SendMsg_InviteUser(Config_t_scene_pay::Singleton().CurSceneID, m_person->RoleID());
}

// ---- The window

/* static */ u32 UI_Invite_Wnd::InviteTicketCount()
{
    const Config_t_scene_pay& scenes = Config_t_scene_pay::Singleton();
    const Row<Item_t_scene_pay> scene = scenes.GetConfig(scenes.CurSceneID);
    if (!scene || scene->InviteTicketList().empty())
        return 0;
    // Only the first entry of the list is counted, even if the scene names several kinds of
    // ticket.
    return ClientItem::Singleton().GetItemAllCount(scene->InviteTicketList().front().ItemID);
}

void UI_Invite_Wnd::InitWndOnAwake()
{
    BtnClose->OnClick({m_anim.Get(), &BackAndForthWindow::Hide});
    // The close button only starts the hiding animation. The window itself closes from this
    // callback, once the animation reports that it is hidden.
    m_anim->SetOnHide({this, &UI_Invite_Wnd::Close});
    m_FriendTagManager->onChooseHandle.Set({this, &UI_Invite_Wnd::ShowList});
}

void UI_Invite_Wnd::RegisterMessage()
{
    // The people listed stay the same here; only the rows are refreshed, so that IsInvited is
    // asked again.
    Messenger::AddListener(ClientWorld::Str_TW_InviteUser, m_shown([this] { m_itemList.Refresh(); }));
}

void UI_Invite_Wnd::OnShowWnd(const UIWndData& wndData)
{
    m_anim->Object().SetLocalScale({0.1f, 0.1f, 1});
    QVNormalWnd::OnShowWnd(wndData);
    // The list is made on the first showing and kept for later ones. Its callback looks into
    // m_CurList when a row is drawn, so the list must have been given the size of the present
    // m_CurList.
    if (!m_itemList.IsMade())
        m_itemList.Make(*contentHelper, Template::Of(*m_pattern),
            m_life([this](UI_TravelWorld_Friend& row, int index) { row.ShowUI(*m_CurList.at(index)); }));
    m_FriendTagManager->SetSelectedIndex(kFriendsTab);
    // The explicit call fills the list even if selecting the tab does not run the tab's handler.
    ShowList(kFriendsTab);
    FollowBag({m_shown, this, &UI_Invite_Wnd::UpdateTip});
}

void UI_Invite_Wnd::UpdateTip()
{
    Tip->SetText(Format(Localization::Get("当前拥有[F82425FF]{0}张[-]邀请券"), InviteTicketCount()));
}

void UI_Invite_Wnd::ShowList(int tab)
{
    // Each tab number other than kFriendsTab shows the dance group.
    m_CurList = tab == kFriendsTab ? Friends::ListFriend() : ClientFriend::GetDanceGroupFriendInfo();
    // People who are offline must go before the size is used: of 5 friends with 2 offline, the
    // list gets 3 rows, and with all 5 offline m_nobody appears.
    std::erase_if(m_CurList, [](const Shared<FriendInfo>& info) { return !info->m_IsOnline; });
    m_nobody->SetActive(m_CurList.empty());
    m_itemList.Show(m_CurList.size());
}

} // namespace Modules::UI
