/*
 * Shows one player's family, fetched anew on each opening, and lets the local player manage their
 * own. ShowFamily stores whose family it is and asks ClientFamily for it; the reply fills
 * m_memberList, and ShowMembers spreads the members over the slots by position. The slots pass
 * clicks and drags back to the window, which sends requests and redraws when the matching events
 * arrive, so nothing is changed locally in advance. Shop and present windows take the place of the
 * content under root, which is hidden meanwhile and switched on again by the callback from
 * ShowAgain. The member card gets the owner along with the member, because that decides which
 * actions it offers.
 */
#include "client/social/family/window/UI_FamilyWnd.h"

#include "client/assets/AssetItems.h"
#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/progress/tasks/window/UI_TaskWndNew.h"
#include "client/role/others/ChatParam.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/family/invite/UI_FamilyInvite.h"
#include "client/social/family/presents/UI_FamilySendPresent.h"
#include "client/social/family/presents/UI_FamilyShop.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/bricks/DragIsNoTap.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_FamilyMember)
WINDOW(UI_FamilyWnd, ui_family, ui_personal_info_new)

namespace {

struct FamilyMemberCardExtend {
    FamilyOwner m_family;
    Shared<ClientFamilyMember> m_member;
};

} // namespace

u32 FamilyOwner::RoleID() const { return IsSelf() ? ClientPlayer::Singleton().RoleID() : playerInfo->RoleID(); }
// Another player's marriage is read from their profile, where couple day data of 0 means
// unmarried. Relation knows just the local player.
bool FamilyOwner::IsMarried() const { return IsSelf() ? Relation::IsMarried() : playerInfo->CoupleDayData() != 0; }

// ---- A slot

void UI_Cell_FamilyMember::Awake()
{
    // Wraps an action so that it runs only while the slot has a window and a member. The buttons
    // are wired once in Awake, before Show has set either, and the member can change with each
    // Show, so the check has to happen at the time of the click.
    const auto onMember = [this](auto act) {
        return Callback<SceneObject*>(m_life([this, act] {
            if (m_wnd && m_familyMember)
                act();
        }));
    };
    OnClick(*noMemberObj, m_life([this] { UI_FamilyInvite::CreateWnd(isCouple); }));
    OnClick(*btnEditRemarks, onMember([this] { UIManager::Open(UIFlag::ui_family_remarks, {.data = m_familyMember}); }));
    OnClick(*btnAddKinship, onMember([this] { m_wnd->SendPresend(m_familyMember); }));
    OnClick(m_person->Object(), onMember([this] {
        UIManager::Open(UIFlag::ui_family_member_card, {.data = FamilyMemberCardExtend{m_wnd->Owner(), m_familyMember}});
    }));
    DragIsNoTap(m_person->Object());
    UIEventListener& photo = UIEventListener::Get(m_person->Object());
    // The start of a drag needs a member and is barred for the couple's slot. Moving and ending
    // are passed on without that check, because the member may vanish during the drag and the
    // window must still get the end to put its state back.
    photo.m_onDragStart.Add(m_life([this](SceneObject*) {
        if (m_wnd && m_familyMember && !isCouple)
            m_wnd->OnStartDragMemberIcon(*this);
    }));
    photo.m_onDrag.Add(m_life([this](SceneObject*, Vec2) {
        if (m_wnd)
            m_wnd->OnDragMemberIcon();
    }));
    photo.m_onDragEnd.Add(m_life([this](SceneObject*) {
        if (m_wnd)
            m_wnd->OnEndDragMemberIcon();
    }));
}

void UI_Cell_FamilyMember::Show(UI_FamilyWnd& wnd, const Shared<ClientFamilyMember>& member)
{
    const bool isSelf = wnd.Owner().IsSelf();
    m_wnd = &wnd;
    m_familyMember = member;
    // Visitors don't see empty slots. The owner does, since a click on one opens the invitation.
    Object().SetActive(member || isSelf);
    noMemberObj->SetActive(!member);
    memberObj->SetActive(static_cast<bool>(member));
    lblRemarks->SetText(member ? member->Label(wnd.Owner().IsMarried()) : Localization::Get(isCouple ? "情侣 | 伴侣" : "家属"));
    if (!member)
        return;
    m_person->Show(member->playerInfo);
    lblName->SetText(PlainText(member->playerInfo.m_strName));
    lblKinship->SetText(std::to_string(member->kinshipValue));
    btnAddKinship->SetActive(isSelf);
    // The partner can't be given a label here, and visitors get neither of the two buttons.
    btnEditRemarks->SetActive(isSelf && !member->isCouple);
}

// ---- The window

/* static */ void UI_FamilyWnd::CreateUI(const Shared<OtherPlayerInfo>& playerInfo)
{
    UIManager::Open(UIFlag::ui_family, {.data = FamilyOwner{playerInfo}});
}

/* static */ void UI_FamilyWnd::OpenInPlace(UIFlag window, std::any data, Callback<> onClose)
{
    // A null window means that the opening failed. The caller has usually hidden its own content
    // by then, so onClose has to run here to bring it back.
    const auto onOpened = [onClose](UIWndBase* opened) {
        if (opened)
            return;
        UIMessageMgr::ShowMessageTipsById("Window_LoadFailed");
        onClose();
    };
    // This function is static and has no window of its own, so the handler is bound to the life of
    // the UI manager.
    UIManager::Open(window, {.data = std::move(data), .onOpened = UIManager::SingleUIMgr().GetLife()(onOpened)});
}

void UI_FamilyWnd::InitWndOnAwake()
{
    OnClick(*btnClose, {this, &UI_FamilyWnd::Close});
    OnClick(
        *btnQuest, [] { UIManager::Open(UIFlag::ui_task, {.data = TaskExtendData{UI_TaskWndNew::Family}, .isReturn = true}); });
    OnClick(*btnHelp, [] { UIManager::Open(UIFlag::ui_family_help); });
    OnClick(*btnShop, m_life([this] {
        // Only root is hidden and the window itself stays open, so its listeners and m_memberList
        // are still there when the shop closes.
        root->SetActive(false);
        UI_FamilyShop::CreateUI(ShowAgain());
    }));
}

Callback<> UI_FamilyWnd::ShowAgain()
{
    return m_shown([this] { root->SetActive(true); });
}

void UI_FamilyWnd::RegisterMessage()
{
    // Three kinds of events arrive here. The info reply delivers a list, the four changes to the
    // own family redraw the list already held, and a change of couple asks for the family again.
    Messenger::AddListener(ClientFamily::strGetFamilyInfoRes, {m_shown, this, &UI_FamilyWnd::OnGetFamilyInfoRes});
    Messenger::AddListener(ClientFamily::strUpdateFamilyRemarksRes, {m_shown, this, &UI_FamilyWnd::OnOwnFamilyChanged});
    Messenger::AddListener(ClientFamily::strDeleteFamilyMemberRes, {m_shown, this, &UI_FamilyWnd::OnOwnFamilyChanged});
    Messenger::AddListener(ClientFamily::strUpdateFamilyMemberPosRes, {m_shown, this, &UI_FamilyWnd::OnOwnFamilyChanged});
    Messenger::AddListener(ClientFamily::strSendFamilyMemberKinshipGiftRes, {m_shown, this, &UI_FamilyWnd::OnOwnFamilyChanged});
    Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_FamilyWnd::ResetUIData});
}

void UI_FamilyWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The window stays back until OnGetFamilyInfoRes sets it ready. OnAskedAgain leaves this out,
    // so a window already on screen keeps its old members until the new reply arrives.
    SetReadyShow(false); // It appears with the members.
    ShowFamily(wndData);
}

void UI_FamilyWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    ShowFamily(wndData);
}

void UI_FamilyWnd::ShowFamily(const UIWndData& wndData)
{
    const FamilyOwner* owner = wndData.Get<FamilyOwner>();
    // Missing data gives an empty FamilyOwner, which stands for the local player. Opening the
    // window without arguments therefore shows the own family.
    m_family = owner ? *owner : FamilyOwner();
    root->SetActive(true); // Something else may have taken its place.
    m_dragged->Object().SetActive(false);
    // Shop, quests and help concern the local player's own family, so a visitor doesn't get these
    // buttons.
    for (SceneObject* button : {btnShop.Get(), btnQuest.Get(), btnHelp.Get()})
        button->SetActive(m_family.IsSelf());
    m_bgAsset.Show(*txBG, New<ImageAssetItem>(ImageAssetHelp::Subfolder_UIBg, "BG_Family"));
    const Person person = m_family.IsSelf() ? Person::Self() : Person::Of(m_family.playerInfo->BaseInfo());
    m_owner->Show(person);
    lblSelfName->SetText(PlainText(person.m_name));
    ClientFamily::Singleton().SendMsgGetInfo(m_family.RoleID());
}

/// The module has forgotten the members, or the partner belongs to them no more.
void UI_FamilyWnd::ResetUIData() { ClientFamily::Singleton().SendMsgGetInfo(m_family.RoleID()); }

void UI_FamilyWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_bgAsset.Clear();
}

void UI_FamilyWnd::OnGetFamilyInfoRes(bool isDone, u32 total, const FamilyMembers& list)
{
    // A failed reply closes the window, also when it answers a later refresh from ResetUIData.
    if (!isDone)
        return Close();
    m_memberList = list;
    ShowMembers(total);
    SetReadyShow(true);
}

void UI_FamilyWnd::OnOwnFamilyChanged()
{
    // Before the first reply m_memberList is null and ShowMembers would dereference it. Another
    // player's family is left alone, because these events and CurrentKinship concern the local
    // player's own.
    if (m_memberList && m_family.IsSelf())
        ShowMembers(ClientFamily::Singleton().CurrentKinship());
}

// Goes through the slots and not through the members, so a slot without a match is shown as empty.
// If two members had the same position, the first in the list would appear, and a member whose
// position belongs to no slot is left out.
void UI_FamilyWnd::ShowMembers(u32 totalKinship)
{
    lblTotalKinship->SetText(std::to_string(totalKinship));
    for (const Ref<UI_Cell_FamilyMember>& slot : memberArray) {
        const auto member =
            std::ranges::find_if(*m_memberList, [&](const Shared<ClientFamilyMember>& one) { return one->pos == slot->pos; });
        slot->Show(*this, member == m_memberList->end() ? nullptr : *member);
    }
}

void UI_FamilyWnd::SendPresend(const Shared<ClientFamilyMember>& member)
{
    root->SetActive(false);
    UI_FamilySendPresent::CreateUI(member, ShowAgain());
}

// ---- Dragging. Only the owner moves members.

void UI_FamilyWnd::OnStartDragMemberIcon(UI_Cell_FamilyMember& cell)
{
    // A second finger can't start another drag while one is running, since m_dragCell holds just
    // one slot. Drags in another player's family end here, and the later drag events then find no
    // m_dragCell.
    if (m_dragCell || !m_family.IsSelf())
        return;
    m_dragCell = &cell;
    m_dragged->Object().SetActive(true);
    m_dragged->Show(cell.Member()->playerInfo);
    m_dragged->Object().SetPosition(UITouches::LastHit());
}

void UI_FamilyWnd::OnDragMemberIcon()
{
    if (m_dragCell)
        m_dragged->Object().SetPosition(UITouches::LastHit());
}

void UI_FamilyWnd::OnEndDragMemberIcon()
{
    // The drag is over whatever follows, so m_dragCell is emptied first. Otherwise a drop on
    // nothing would block the next drag in OnStartDragMemberIcon.
    const Ref<UI_Cell_FamilyMember> dragged = std::exchange(m_dragCell, nullptr);
    // The floating portrait lies under the finger, so it is hidden before the raycast looks for
    // the slot below.
    m_dragged->Object().SetActive(false);
    SceneObject* below = UITouches::Raycast(UITouches::LastPosition());
    const UI_Cell_FamilyMember* target = below ? below->GetAbove<UI_Cell_FamilyMember>() : nullptr;
    const bool isThere = dragged && dragged->Member(); // They may have left the family meanwhile.
    // Dragging from position 2 to position 5 sends a request, while dropping back on 2 or on the
    // couple's slot does nothing. The target may be occupied, as that isn't checked here. The
    // slots change when the position event makes OnOwnFamilyChanged redraw them.
    if (isThere && target && !target->isCouple && target->pos != dragged->pos)
        ClientFamily::Singleton().SendMsgUpdateMemberPosition(dragged->Member()->roleID, target->pos);
}

// ---- The card of a member

/// A member's card, with what the player can do about them. The owner can also end the relation.
class UI_FamilyMemberCard : public UI_PopupWnd {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, lblRemarks);
    WIDGET(UILabel, lblID);
    WIDGET(UILabel, lblKinship);
    WIDGET(SceneObject, btnDelete);
    WIDGET(SceneObject, btnAddFriend);
    WIDGET(SceneObject, btnChat);
    WIDGET(SceneObject, btnPlayerInfo);

public:
    void InitWndOnAwake() override
    {
        UI_PopupWnd::InitWndOnAwake();
        OnClick(*btnDelete, {this, &UI_FamilyMemberCard::Delete});
        // Makes a click handler that stops if the member is blocked. It reads m_member at the time
        // of the click, because the buttons are wired before OnShowWnd has stored one.
        const auto unlessBlocked = [this](auto act) {
            return Callback<SceneObject*>(m_life([this, act] {
                if (!Friends::RefusedAsBlocked(m_member->roleID))
                    act(m_member->playerInfo);
            }));
        };
        OnClick(*btnAddFriend, unlessBlocked([](const BasePlayerInfo& info) {
            PlayerActions::FriendApply(info.m_nRoleID, static_cast<Sex_Type>(info.m_nSex), info.m_strName);
        }));
        OnClick(*btnChat, unlessBlocked([](const BasePlayerInfo& info) {
            // The chat data is built before the windows are hidden, because info refers to the
            // member that this card holds.
            const ChatParam chat{
                info.m_nRoleID, info.m_strName, info.m_nVipLev, info.m_bHideVIP, static_cast<Sex_Type>(info.m_nSex)};
            UIManager::HideUIWnd({UIFlag::ui_family_member_card, UIFlag::ui_family, UIFlag::ui_personal_info_new});
            UIManager::Open(UIFlag::ui_chat, {.data = chat, .previous = UIFlag::ui_world});
        }));
        OnClick(*btnPlayerInfo, unlessBlocked([](const BasePlayerInfo& info) {
            const u32 roleID = info.m_nRoleID;
            // A profile that is already open is hidden as well, so that the new one can be created
            // for this member.
            UIManager::HideUIWnd({UIFlag::ui_family_member_card, UIFlag::ui_family, UIFlag::ui_personal_info_new,
                UIFlag::ui_other_player_info_new});
            UI_OtherPlayerInfoNewWnd::Create(UIFlag::none, roleID);
        }));
    }

    void RegisterMessage() override
    {
        Messenger::AddListener(ClientFamily::strDeleteFamilyMemberRes, m_shown([this](u32) { CloseWnd(); }));
        Messenger::AddListener(MessengerEventDef::BecomeOrBreakCouple, {m_shown, this, &UI_FamilyMemberCard::CloseWnd});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        UI_PopupWnd::OnShowWnd(wndData);
        const auto* data = wndData.Get<FamilyMemberCardExtend>();
        // The card can't do anything without its member, so it closes before m_member is read
        // below.
        if (!data)
            return Close();
        m_member = data->m_member;
        // Only the owner may end a relation, and the bond with the partner can't be ended from
        // this card.
        btnDelete->SetActive(data->m_family.IsSelf() && !m_member->isCouple);
        m_person->Show(m_member->playerInfo);
        lblID->SetText(std::to_string(m_member->roleID));
        lblKinship->SetText(std::to_string(m_member->kinshipValue));
        lblRemarks->SetText(m_member->Label(data->m_family.IsMarried()));
    }

private:
    void Delete()
    {
        const BasePlayerInfo& info = m_member->playerInfo;
        const std::string name =
            ChatCommonDef::ColoredName(ChatCommonDef::NameColor_Chat, static_cast<Sex_Type>(info.m_nSex), info.m_strName);
        UIMessageMgr::ShowMessageBoxOKCancel(
            Format(Localization::Get("要删除与{0}的家属关系吗？\n（注意：删除会清空与其的亲情数据）"), name),
            m_shown([id = m_member->roleID] { ClientFamily::Singleton().SendMsgDeleteMember(id); }));
    }

    Shared<ClientFamilyMember> m_member;
};
WINDOW(UI_FamilyMemberCard, ui_family_member_card, ui_personal_info_new)

} // namespace Modules::UI
