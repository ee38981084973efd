/*
 * Runs the hall's main window: it binds the buttons once, resets the view at each showing and then
 * follows broadcast events. The hot spring button only broadcasts a request to walk there; the
 * view changes when the server's answer arrives in EnterHotSpringRes, which stores the experience
 * baseline, closes unrelated windows and swaps the button groups. From then on experience events
 * redraw the gain against that baseline, and soap events redraw the counts left. The blessing has
 * its own methods, hooked in at the end of InitWndOnAwake and RegisterMessage.
 */
#include "client/social/groups/hall/UI_DanceRegimentWnd.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/app/HelpTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/states/AnimationCard.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/VipStanding.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/hud/QuickEnterDots.h"
#include "client/room/hud/RoomHud.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GroupBlessing.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/groups/hall/SoapWindows.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_DanceRegimentWnd, ui_dance_regiment)

namespace {

/// These stay open when the player gets into the hot spring or out of it.
constexpr UIFlag enterHotSpringDisplayUI[] = {UIFlag::ui_dance_regiment, UIFlag::ui_world_up_button, UIFlag::ui_world_chat_ctrl,
    UIFlag::ui_room_common, UIFlag::ui_joy_stick, UIFlag::ui_chat_bubble};

// Windows that don't exist at the moment are skipped.
void ShowCompanions(std::initializer_list<UIFlag> windows, bool isShown)
{
    for (const UIFlag id : windows)
        if (UIWndBase* companion = UIManager::GetUIWnd(id))
            companion->SetActiveByRoot(isShown);
}

// What is left of today's limit, never below 0: with a limit of 3, 1 used gives 2, and 4 used
// gives 0.
i32 SoapsLeft(eBaseBuildType activity)
{
    const i32 most = GroupFacilities::GetMaxCount(activity);
    return std::clamp(most - GroupFacilities::Singleton().GetFacilityCountByBuildType(activity), 0, most);
}

} // namespace

void UI_DanceRegimentWnd::InitWndOnAwake()
{
    RoomListsWnd::InitWndOnAwake();
    // The director is looked up at the click, since it can change while the window lives. If the
    // current one is no IHandler, the click does nothing.
    closeBtn->OnClick([] {
        if (auto* handler = dynamic_cast<IHandler*>(Quovella::Director_Room::Current().Get()))
            handler->QuitDanceGroup();
    });
    handleBtn->OnClick([] { UIManager::Open(UIFlag::ui_quick_enter, {.data = Vec3(120, 0, 0)}); });
    BtnHelp->OnClick([] { UIManager::Open(UIFlag::ui_help, {.data = HelpType::DanceGroup}); });
    facilityBtn->OnClick([] { UIManager::Open(UIFlag::ui_dance_facility); });
    baseBtn->OnClick([] { UIManager::Open(UIFlag::ui_dance_base); });
    cardBtn->OnClick([] { UIManager::Open(UIFlag::ui_dg_card); });
    treeSignBtn->OnClick([] { UIManager::Open(UIFlag::ui_tree_asksign); });
    spaBtn->OnClick([] { Messenger::Broadcast(MessengerEventDef::NavMeshToHotSpring); });
    // The names read the other way round: btnShowClothNode is visible while the fold is open, and
    // a click on it closes the fold. Each button hides itself and brings up the other through
    // Unfold.
    btnShowClothNode->OnClick(m_life([this] { Unfold(false); }));
    btnHideClothNode->OnClick(m_life([this] { Unfold(true); }));
    btnThrowSoap->OnClick([] { UI_ThrowSoapWnd::CreateUI(); });
    btnPickUpSoap->OnClick({this, &UI_DanceRegimentWnd::OnClickPickUpSoap});
    btnBubbles->OnClick(m_life([this] { m_bubbleGame->Object().SetActive(true); }));
    btnRemove->OnClick([] { ClientRoom::Singleton().ReqStopAniCard(); });
    // An invitation can't be accepted while the player takes part in a blessing; the text tells
    // them why.
    m_invitations.m_mustDecline = [] {
        return Refused({{GroupBlessing::Singleton().CheckIsBlessingByRoleId(ClientPlayer::Singleton().RoleID()),
            "当前正在参加赐福，无法同意邀请"}});
    };
    BindBlessing();
}

void UI_DanceRegimentWnd::OnShowWnd(const UIWndData& wndData)
{
    RoomListsWnd::OnShowWnd(wndData);
    // Each showing starts unfolded and with the buttons for dry land, whatever the last one left
    // behind.
    Unfold(true);
    OpenHotSpringFun(false);
    guardianAngleNode->SetActive(FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_God));
    timeCounterNode->SetActive(false);
    godBtnNode->SetActive(false);
    ShowEnterGodFunTimeCounter();
    m_blessPoints = GroupBlessing::Singleton().currBlessPoint;
    RefresnBlessBagsStatus(false);
    ShowTimeCounter();
}

void UI_DanceRegimentWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    RoomListsWnd::RegisterMessage();
    Messenger::AddListener(ClientRoom::str_EnterHotSpringRes, {m_shown, this, &UI_DanceRegimentWnd::EnterHotSpringRes});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshExpHandle, {m_shown, this, &UI_DanceRegimentWnd::OnRefreshRoleExp});
    // The baseline has to move before the label is redrawn. With 0 brought along and the current
    // experience as the new start, a player in the water sees the count begin again at 0.
    Messenger::AddListener(OnNewDay, m_shown([this] {
        BeginDailyExp(0);
        OnRefreshRoleExp();
    }));
    Messenger::AddListener(Events::RefreshPlayerActionState, {m_shown, this, &UI_DanceRegimentWnd::ActionBuildOrRemoveRes});
    Messenger::AddListener(Events::PushMsgDanceGroupBaseInfo, {m_shown, this, &UI_DanceRegimentWnd::RefreshSoapCount});
    Messenger::AddListener(Events::Str_ThrowSoapSuc, m_shown([this] {
        RefreshSoapCount();
        UIManager::HideUIWnd(UIFlag::ui_throw_soap);
    }));
    Messenger::AddListener(Events::Str_PickUpSoapSuc, m_shown([this](const GameMsg_S2C_DanceGroup_PickUpSoapRes& reply) {
        RefreshSoapCount();
        UI_PickUpSoapWnd::CreateUI(reply);
    }));
    Messenger::AddListener(
        Events::Str_LocalPlayerCancelFish, m_shown([] { Messenger::Broadcast(MessengerEventDef::Str_IsShowFishUI, false); }));
    Messenger::AddListener(Events::OpenAskTreeSignUI, m_shown([] { UIManager::Open(UIFlag::ui_tree_asksign); }));
    RegisterBlessing();
}

void UI_DanceRegimentWnd::SetActiveByRoot(bool state)
{
    RoomListsWnd::SetActiveByRoot(state);
    // Until the window is ready to show, the room's HUD is left alone.
    if (!ReadyShow())
        return;
    ShowRoomHud(state);
}

void UI_DanceRegimentWnd::Unfold(bool isOpen)
{
    tweenPos->Play(!isOpen); // Its end is the folded place.
    btnShowClothNode->Object().SetActive(isOpen);
    btnHideClothNode->Object().SetActive(!isOpen);
}

std::vector<ILittleRedPoint*> UI_DanceRegimentWnd::GetLittleRedPoint()
{
    const auto onButton = [](eFuncOpenKey key, UIButton& button, LittleRedPoint::Condition condition) {
        return LittleRedPoint::Create(key, button.Object(), std::move(condition), 100, Vec3(32, 32, 0));
    };
    // Any one of the three is enough for a dot on the god's button.
    const auto godHasNews = [] {
        return GuardianGod::Singleton().CanFeta() || GroupFacilities::Singleton().CanBuildBase() || GuardianGod::HasPearls();
    };
    return {onButton(eFuncOpenKey::None, *handleBtn, QuickEnterDots::ShowRedPoint_QuickEnterButton),
        onButton(eFuncOpenKey::DanceGroup, *baseBtn, [] { return GroupApplications::Singleton().HavePlayersInAskList(); }),
        onButton(eFuncOpenKey::DanceGroup, *cardBtn, [] { return GroupFacilities::Singleton().CanCard(); }),
        onButton(eFuncOpenKey::DanceGroup, *guardianAngleBtn, godHasNews)};
}

// ---- The hot spring

void UI_DanceRegimentWnd::OpenHotSpringFun(bool isEnter)
{
    commonBtnCtrl->SetActive(!isEnter);
    hotSpringBtnCtrl->SetActive(isEnter);
    hotSpringExpRoot->SetActive(isEnter);
    // These two are hidden by their root and not closed, so they still exist when the player
    // leaves the water and can simply be shown again. That is why enterHotSpringDisplayUI lists
    // them too.
    ShowCompanions({UIFlag::ui_world_up_button, UIFlag::ui_room_common}, !isEnter);
    // Leaving also ends the view of the bubble game. Entering doesn't start it; that takes a click
    // on btnBubbles.
    if (!isEnter)
        return m_bubbleGame->Object().SetActive(false);
    RefreshSoapCount();
    // The player may already be using a card when the view opens, so the button is set here once.
    // Later changes come through ActionBuildOrRemoveRes.
    btnRemove->Object().SetActive(ClientRoom::Singleton().CurrRoomInfo().IsUseAnimCard(ClientPlayer::Singleton().RoleID()));
}

void UI_DanceRegimentWnd::EnterHotSpringRes(bool isEnter, u32 dailyExp)
{
    // Set even without group data, because OnRefreshRoleExp relies on it to leave the label alone
    // outside the water.
    m_isInHotSpring = isEnter;
    const Shared<DanceGroupInfo>& group = ClientDanceRegiment::Singleton().CurrDanceGroupInfo();
    if (isEnter && group) {
        BeginDailyExp(dailyExp);
        // The limit is stored as text in the config. Without a row it becomes 0, which holds the
        // label at 0 on later refreshes.
        const auto limit = Config_t_system_config::Singleton().GetConfig(SystemSetting::kDailyExp);
        m_expUpperLimit = limit ? ParseOrZero<u32>(limit->f_value) : 0;
        hotSpringExpLbl->SetText(std::to_string(m_dailyExp));
        if (const auto level = Config_t_dance_company_hot_spring::Singleton().GetConfig(group->BaseInfo.m_nSpringLv))
            hotSpringAddExpLbl->SetText(Format(Localization::Get("{0}/分钟"), level->f_HotSpringExp));
    }
    // This runs on the way in and on the way out, so a soap dialog still open when the player
    // leaves is closed as well.
    for (const UIFlag shown : UIManager::GetAllShowingUI())
        if (std::ranges::count(enterHotSpringDisplayUI, shown) == 0)
            UIManager::HideUIWnd(shown);
    OpenHotSpringFun(isEnter);
}

// Both values must be taken together, since the label shows the difference to m_enterExp on top of
// m_dailyExp.
void UI_DanceRegimentWnd::BeginDailyExp(u32 dailyExp)
{
    m_dailyExp = dailyExp;
    m_enterExp = ClientPlayer::Singleton().RoleInfo()->Exp();
}

void UI_DanceRegimentWnd::OnRefreshRoleExp()
{
    // With 300 from earlier baths, 10000 experience at the start and 10050 now, the label shows
    // 350; with a limit of 320 it stops at 320. All experience gained since the baseline counts,
    // whatever its source.
    if (m_isInHotSpring)
        hotSpringExpLbl->SetText(
            std::to_string(std::min(m_expUpperLimit, m_dailyExp + ClientPlayer::Singleton().RoleInfo()->Exp() - m_enterExp)));
}

void UI_DanceRegimentWnd::RefreshSoapCount()
{
    throwCountLbl->SetText(std::to_string(SoapsLeft(eBaseBuildType::ThrowSoap)));
    pickUpCountLbl->SetText(std::to_string(SoapsLeft(eBaseBuildType::PickUpSoap)));
}

void UI_DanceRegimentWnd::OnClickPickUpSoap()
{
    // With none left the player gets a hint and no request is sent. Otherwise the count changes
    // only when the server's answer is broadcast.
    if (SoapsLeft(eBaseBuildType::PickUpSoap) < 1)
        VipStanding::ShowTimesNotEnough();
    else
        GroupFacilities::Singleton().SendMsgPickUpSoap();
}

void UI_DanceRegimentWnd::ActionBuildOrRemoveRes()
{
    u32 card = 0;
    // The card's id comes back through the second argument, which starts at 0. If no row fits the
    // id, the button is hidden, and so it is for a card that plays once; any other type can be
    // stopped by hand with ReqStopAniCard.
    ClientRoom::Singleton().CurrRoomInfo().GetPlayAnimCardID(ClientPlayer::Singleton().RoleID(), card);
    const Row<Item_t_animation_card> row = Config_t_animation_card::Singleton().GetConfig(card);
    btnRemove->Object().SetActive(row && static_cast<eCardAnimType>(row->f_anim_type) != eCardAnimType::Once);
}

} // namespace Modules::UI
