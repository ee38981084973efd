/*
 * Opens a ring of buttons around one participant and carries out the action that is pressed.
 * ShowPlayer keeps the participant's record and asks for the profile; Reveal then builds the ring,
 * and BuildRing hands the record to the buttons. A button works out for itself whether it can be
 * pressed, asks for confirmation before appointing or kicking, and otherwise opens the matching
 * window. Buttons close the menu through the RoomHideQuickOperationPanel broadcast, while news of
 * a changed host or of the participant's leaving closes it through ClientRoom's events.
 */
#include "client/room/hud/UI_QucikActionWnd.h"

#include <numbers>

#include "client/core/events/MessengerEventDef.h"
#include "client/items/presents/UI_PresentGiftWnd.h"
#include "client/progress/vip/KickProtection.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/others/ChatParam.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/waiting/Cell_PlayerListItem.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/ClosingClicks.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

namespace {

/// By QuickActionType, from Personal to Chat.
constexpr std::array<std::string_view, 8> kQuickActionKeys = {
    "个人资料", "roomAppointHost", "roomKickout", "向TA表白", "roomAction", "赠送礼物", "roomAddFriend", "roomPersonalChat"};

void HideQuickActions() { Messenger::Broadcast(MessengerEventDef::RoomHideQuickOperationPanel); }

std::string QuestionAbout(std::string_view key, const RoomPlayerData& player)
{
    return Format(Localization::Get(key), PlainText(player.roleName));
}

/// Seats move up when somebody leaves, so the seat is looked up when the player confirms.
std::optional<i16> PresentSeatOf(u32 roleId)
{
    const Shared<RoomPlayerData> player = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(roleId);
    // A participant who has left is reported here, and the empty result keeps the callers from
    // sending anything.
    if (Refused({{!player, "PlayerHadQuitRoom"}}))
        return std::nullopt;
    return static_cast<i16>(player->rolePos);
}

} // namespace

COMPONENT(QuickActionBtnItemCtrl)
WINDOW(UI_QucikActionWnd, ui_quick_action)

void QuickActionBtnItemCtrl::InitInfo(Shared<RoomPlayerData> data, QuickActionType actionType, const Vec3& pos)
{
    m_RoomPlayerData = std::move(data);
    m_ActionType = actionType;
    Object().SetName(ToLower(NameOf(actionType)));
    Object().SetLocalPosition(pos);
    // The type's number is the index, so the table must keep the enum's order; at() throws for a
    // type beyond the eight keys.
    actionText->SetKey(kQuickActionKeys.at(static_cast<std::size_t>(actionType)));
    OnClick(m_Btn->Object(), {this, &QuickActionBtnItemCtrl::OnClickBtn});
    SetBtnState(CanBePressed());
}

void QuickActionBtnItemCtrl::SetBtnState(bool isCanClick)
{
    m_Btn->SetSprite(isCanClick ? "canbg" : "cantbg");
    m_Btn->Object().Need<UIButton>().SetOn(isCanClick);
    // The sprite names come from the enum's name: SayLove gives saylove_can or saylove_cant.
    // Renaming a type changes the picture it asks for.
    m_Icon->SetSprite(ToLower(NameOf(m_ActionType)) + (isCanClick ? "_can" : "_cant"));
    actionText->SetAlpha(isCanClick ? 1 : 0.4f);
}

bool QuickActionBtnItemCtrl::CanBePressed() const
{
    using enum QuickActionType;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const RoomPlayerData& shown = *m_RoomPlayerData;
    const bool isHost = room.meInfo && room.meInfo->isHost, isWedding = room.roomType == CreateRoomType::MarryRoom;
    // Action is settled before the test for one's own role, so it can be used on oneself. On one's
    // own ring only Action and Personal can be live.
    if (m_ActionType == Action)
        return !shown.IsBabyView() && !(room.meInfo && room.meInfo->IsBabyView());
    if (shown.roleId == ClientPlayer::Singleton().RoleID())
        return m_ActionType == Personal;
    if (m_ActionType == SayLove) {
        // An absent profile counts as not single; Reveal builds the ring again once the profile
        // has come.
        const Shared<OtherPlayerInfo> profile = ClientProfiles::Singleton().GetOtherPlayerInfo(shown.roleId);
        return Relation::Single() && profile && profile->IsSingle();
    }
    if (m_ActionType == Friend && !PlayerActions::CanBefriend(shown.roleId))
        return false;
    if (m_ActionType == Host)
        return isHost && !isWedding;
    // What is left is live except for Kick. Only the host can kick, and at a wedding the positions
    // up to 1 are exempt.
    return m_ActionType != Kick || (isHost && !(isWedding && shown.rolePos <= 1));
}

void QuickActionBtnItemCtrl::OnClickBtn()
{
    if (m_ActionType == QuickActionType::Host)
        return AskToAppoint();
    if (m_ActionType == QuickActionType::Kick)
        return AskToKick();
    // Appointing and kicking have returned by now, so the blacklist does not stop them; it stops
    // the rest, the profile included.
    if (Refused({{m_ActionType == QuickActionType::Action && QVGameHelper::IsInHotSpring(), "在游泳时无法使用动作卡哦"},
            {Friends::IsInBlackList(m_RoomPlayerData->roleId), "该玩家在您的黑名单中"}}))
        return;
    OpenWindow();
    HideQuickActions();
}

void QuickActionBtnItemCtrl::OpenWindow()
{
    const RoomPlayerData& shown = *m_RoomPlayerData;
    switch (m_ActionType) {
    case QuickActionType::Action: return UIManager::Open(UIFlag::ui_actioncard, {.data = shown.roleId});
    case QuickActionType::Gift: return UI_PresentGiftWnd::Create(shown.roleId, shown.roleName);
    case QuickActionType::Friend: return PlayerActions::FriendApply(shown.roleId, shown.sextype, shown.roleName);
    case QuickActionType::SayLove: return UIManager::Open(UIFlag::ui_express_love, {.data = shown.roleId});
    case QuickActionType::Chat:
        return UI_ChatWnd::Create(ChatParam{shown.roleId, shown.roleName, shown.vipLevel, shown.isHideVip, shown.sextype});
    default: return PlayerActions::ShowProfile(shown.roleId, UIFlag::none);
    }
}

void QuickActionBtnItemCtrl::AskToAppoint()
{
    // Confirming leaves the menu open, because the menu holds the wait mask for the request;
    // declining closes it. The callback uses this button, so it is bound to the button's life.
    const auto appoint = [this] {
        if (const std::optional<i16> seat = PresentSeatOf(m_RoomPlayerData->roleId))
            Object().GetAbove<UI_QucikActionWnd>()->SendChangeRoomHost(*seat);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(
        QuestionAbout("IsPromoteHost", *m_RoomPlayerData), m_life(appoint), [] { HideQuickActions(); });
}

void QuickActionBtnItemCtrl::AskToKick()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const u16 vipLevel = m_RoomPlayerData->vipLevel;
    // Protection counts only in a waiting room and only against someone of a lower VIP level: a
    // protected 5 can be removed by a 5 but not by a 4.
    const bool isProtected = RoomCommonDef::IsWaitingRoom(rooms.CurrRoomInfo().roomType) && IsSafeFromKicks(vipLevel) &&
                             vipLevel > ClientPlayer::Singleton().RoleInfo()->VipLevel();
    if (Refused({{isProtected, "您的VIP等级 小于 该玩家，无法踢出房间"}}))
        return;
    // The menu closes right after the question is put, so the callback copies the role ID and is
    // bound to ClientRoom's life instead of the button's.
    const auto kick = [roleId = m_RoomPlayerData->roleId] {
        if (const std::optional<i16> seat = PresentSeatOf(roleId))
            ClientRoom::Singleton().SendMsgKickPlayer(*seat);
    };
    UIMessageMgr::ShowMessageBoxOKCancel(QuestionAbout("IsConfirmKickPlayerOutRoom", *m_RoomPlayerData), rooms.GetLife()(kick));
    HideQuickActions();
}

// ---- The window

void UI_QucikActionWnd::InitWndOnAwake()
{
    OnClick(*m_BgBtn, {this, &UI_QucikActionWnd::OnClickBg});
    m_quickActionItemList.Make(*itemParentObj, *itemObj);
}

void UI_QucikActionWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::RoomHideQuickOperationPanel, {m_shown, this, &UI_QucikActionWnd::HidePanel});
    // The menu closes when the room's controls are hidden, for drums, fireworks or fishing.
    const auto makeWay = [this](bool doesRoomStay) {
        if (!doesRoomStay)
            HidePanel();
    };
    Messenger::AddListener(MessengerEventDef::OnChangeUIDisplayState, m_shown(makeWay));
    // These two carry true when another interface takes over, the opposite of the display event,
    // so the value is turned round.
    for (const Event<bool>& event : {MessengerEventDef::Str_IsShowGodBlessUI, MessengerEventDef::Str_IsShowFishUI})
        Messenger::AddListener(event, m_shown([makeWay](bool isOther) { makeWay(!isOther); }));
    // A change in the friend lists can alter what the Friend button allows, so the ring is built
    // anew.
    Messenger::AddListener(ClientFriend::Str_OnListsChanged, {m_shown, this, &UI_QucikActionWnd::BuildRing});
    Messenger::AddListener(ClientRoom::str_NotifyChangeRoomHostSucHandle, {m_shown, this, &UI_QucikActionWnd::HidePanel});
    Messenger::AddListener(ClientRoom::str_CallbackChangeRoomHostFail, {m_shown, this, &UI_QucikActionWnd::OnChangeHostFail});
    Messenger::AddListener(
        ClientRoom::str_NotifyQuitPlayerSuc, {m_shown, this, &UI_QucikActionWnd::QuitPlayerIsHideQuickWndByPos});
}

/// The window appears when the profile has come, or when the request for it has been given up.
void UI_QucikActionWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SetReadyShow(false);
    ShowPlayer(wndData);
}

void UI_QucikActionWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVNormalWnd::OnAskedAgain(wndData);
    ShowPlayer(wndData);
    BuildRing(); // The buttons must not mean the one before until the profile has come.
}

void UI_QucikActionWnd::ShowPlayer(const UIWndData& wndData)
{
    // Data without a record keeps the participant shown before; with none at all the window
    // closes.
    if (const auto* player = wndData.Get<Shared<RoomPlayerData>>())
        m_PlayerData = *player;
    if (!m_PlayerData)
        return HidePanel();
    m_person->Show(PersonInRoom(*m_PlayerData));
    using W = UI_QucikActionWnd;
    // Success and giving up both lead to Reveal. When Ask returns false, Reveal is called at once,
    // or the window would stay unrevealed.
    if (!m_profile.Ask(m_PlayerData->roleId, {m_shown, this, &W::Reveal}, {m_shown, this, &W::Reveal}))
        Reveal();
}

void UI_QucikActionWnd::Reveal()
{
    BuildRing();
    SetReadyShow(true);
}

void UI_QucikActionWnd::BuildRing()
{
    constexpr float kRadius = 180;
    const std::vector<QuickActionType> actions = ClientRoom::Singleton().GetQuickOperationList();
    m_quickActionItemList.Show(actions.size(), [&](QuickActionBtnItemCtrl& button, int index) {
        // The buttons start at the right and share the full circle: with 8 actions the step is 45
        // degrees, so index 2 sits at (0, 180).
        const float angle = 2 * std::numbers::pi_v<float> * index / actions.size();
        button.InitInfo(m_PlayerData, actions.at(index), Vec3(std::cos(angle), std::sin(angle), 0) * kRadius);
    });
}

void UI_QucikActionWnd::OnClickBg()
{
    // Further clicks are shut out while the ring shrinks; the window closes only when the reversed
    // tween has finished.
    SetTakesClicks(Object(), false);
    root->m_onFinished.Set({this, &UI_QucikActionWnd::HidePanel});
    root->PlayReverse();
}

void UI_QucikActionWnd::HidePanel() { Close(); }

void UI_QucikActionWnd::QuitPlayerIsHideQuickWndByPos(u32 delID)
{
    if (m_PlayerData && m_PlayerData->roleId == delID)
        HidePanel();
}

void UI_QucikActionWnd::SendChangeRoomHost(i16 newHostPos)
{
    // The mask is raised before the request goes out. Both the notice of success and the failure
    // close the panel.
    m_appointing = Hold<WaitMask>(m_shown);
    ClientRoom::Singleton().SendMsgChangeRoomHost(newHostPos);
}

void UI_QucikActionWnd::OnChangeHostFail(EChangeRoomHostRes result)
{
    HidePanel();
    // A zero result closes the menu without a message.
    if (result != EChangeRoomHostRes{})
        TellResult(TextOf(result), Tell::Box);
}

} // namespace Modules::UI
