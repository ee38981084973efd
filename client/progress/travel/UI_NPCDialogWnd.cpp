/*
 * Shows what a character says and carries out the service whose button is tapped. OnShowWnd takes
 * the character's row from the window data, and the services and the portrait are then drawn from
 * m_config. Each button is named after the number of its service, and ButtonOf finds it again by
 * that name, which is how the jump count and the red dot reach their buttons. Run handles a
 * service itself, waits for the server, or looks for a window in kOpenings. m_npc is kept so that
 * the character can be told when the talk is over.
 */
#include "client/progress/travel/UI_NPCDialogWnd.h"

#include "client/config/app/HelpTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/events/Messenger.h"
#include "client/core/scene/Named.h"
#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/progress/travel/exchange/UI_SakuraExchangeWnd.h"
#include "client/progress/travel/jigsaw/UI_FashionPuzzleWnd.h"
#include "client/progress/travel/jigsaw/UI_FragmentExchangeWnd.h"
#include "client/progress/travel/jigsaw/UI_FragmentPresentWnd.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/room/world/JapanNPC.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/room/PartyRoom.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_NPCDialogWnd, ui_npc_dialog, ui_travel_world)

namespace {

namespace services {
using enum UIFlag;
using enum UI_NPCDialogWnd::Service;

/// A service that only opens a window.
struct Opening {
    UI_NPCDialogWnd::Service m_service;
    UIFlag m_window;
    bool m_closesDialog;
};

// Run searches this table only for services that have no case in its switch, so an entry for a
// service with a case would have no effect.
constexpr Opening kOpenings[] = {
    {FishingCatch, ui_fishing_catch, false},
    {FishingHandbook, ui_fishing_handbook, false},
    {Aquarium, ui_aquarium, true},
    {FishingQuests, ui_fishing_quest, false},
};
} // namespace services

} // namespace

/* static */ void UI_NPCDialogWnd::Create(Row<Item_t_world_npc> npc) { UIManager::Open(UIFlag::ui_npc_dialog, {.data = npc}); }

/* static */ Row<Item_t_world_npc_function> UI_NPCDialogWnd::GetFuncConfig(u32 id)
{
    return Config_t_world_npc_function::Singleton().FirstRow(&Item_t_world_npc_function::f_Index, id);
}

void UI_NPCDialogWnd::InitWndOnAwake()
{
    UIEventListener::Get(*m_btnFullscreen).m_onClick.Set({m_animDialog.Get(), &BackAndForthWindow::Hide});
    m_animDialog->SetOnHide({this, &UI_NPCDialogWnd::Close});
    m_buttons.Make(*m_grid, *m_objFunction);
}

void UI_NPCDialogWnd::RegisterMessage()
{
    Messenger::AddListener(ClientWorld::Str_GetParachutingCountRes, {m_shown, this, &UI_NPCDialogWnd::ShowJumpsLeft});
    // Drawing the services again also hides the old jump count and asks the server for a new one,
    // so yesterday's number does not stay on the button.
    Messenger::AddListener(OnNewDay, {m_shown, this, &UI_NPCDialogWnd::ShowServices});
    // The dialog stays open after the tap on the parachuting button. It gives way to the
    // parachuting window only when this message arrives.
    Messenger::AddListener(ClientWorld::Str_BeginParachutingRes, m_shown([this] {
        UIManager::Open(UIFlag::ui_hawaii_parachuting);
        Close();
    }));
}

void UI_NPCDialogWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Row<Item_t_world_npc>* npc = wndData.Get<Row<Item_t_world_npc>>();
    // Missing data and an empty row both end here, before the lines below read the character's
    // fields.
    if (!npc || !*npc)
        return;
    m_config = *npc;
    // The panel is flattened to a tenth of its height before its animation starts.
    m_animDialog->Object().SetLocalScale({1, 0.1f, 1});
    m_animDialog->Show();
    m_labelNPCName->SetText(m_config->f_NpcName);
    m_labelContent->SetKey(m_config->f_NpcDialogue_old);
    ShowServices();
    ShowPortrait();
}

void UI_NPCDialogWnd::OnDestroy()
{
    // m_npc is empty if the room or the character was not found, and then there is nobody to tell.
    if (m_npc)
        m_npc->OnSpeakFinished();
}

void UI_NPCDialogWnd::ShowServices()
{
    const Rows<Item_t_world_npc_function> functions = m_config->Functions();
    m_buttons.Show(functions.size(), [&](SceneObject& button, int index) {
        const Item_t_world_npc_function& function = *functions.at(index);
        // The name is the key for ButtonOf: Parachuting has the value 6, so its button is the
        // child named "6". Another naming here would cut off the jump count and the red dot.
        button.SetName(std::to_string(function.f_Index));
        Named<UISprite>(button, "Icon").SetSprite(function.f_Icon);
        Named<UILabel>(button, "_@Label").SetKey(function.f_Name_old);
        // The tip stays hidden until ShowJumpsLeft has a number for it. A button may also have
        // been used for another service before.
        Named(button, "Tips").SetActive(false);
        // Service has a fixed underlying type, so a number from the table that the enum does not
        // name is still a valid value. It reaches the error at the end of Run.
        UIEventListener::Get(button).m_onClick.Set(m_life([this, service = Service{function.f_Index}] { Run(service); }));
    });
    // The count is requested only for a character that offers jumps. The answer comes back through
    // ShowJumpsLeft.
    if (ButtonOf(Service::Parachuting))
        ClientWorld::Singleton().SendMsgGetParachutingCount();
}

void UI_NPCDialogWnd::ShowPortrait()
{
    const Room::IWorldWideRoom* room = Room::IWorldWideRoom::Current();
    if (!room)
        return Log::Error("This is not a worldwide room");
    // If the window is shown again, the earlier character is released before m_npc is replaced.
    // Otherwise it would not be told that its talk has ended.
    if (m_npc)
        m_npc->OnSpeakFinished();
    m_npc = room->FindNPC(m_config);
    if (!m_npc)
        return Log::Error("Cann't find worldwide npc...");
    m_texture->SetTexture(m_npc->Texture());
}

SceneObject* UI_NPCDialogWnd::ButtonOf(Service service) const
{
    // A child that exists but is switched off counts as missing, so a button left over from
    // another character is not taken for a present service.
    SceneObject* button = m_grid->Child(std::to_string(static_cast<u32>(service)));
    return button && button->ActiveSelf() ? button : nullptr;
}

void UI_NPCDialogWnd::ShowJumpsLeft()
{
    // The answer comes later than the request, so the button is looked up again at this point.
    if (const SceneObject* button = ButtonOf(Service::Parachuting)) {
        Named<UILabel>(*button, "_@Count").SetText(std::to_string(ClientWorld::Singleton().LeftParachutingCount()));
        Named(*button, "Tips").SetActive(true);
    }
}

void UI_NPCDialogWnd::Run(Service service)
{
    using enum EWorldTourExchangeType;
    constexpr i64 kSecondsBetweenSkyWheelRides = 60;
    switch (service) {
    case Service::Mall: return UI_MallWnd::Create();
    case Service::SakuraExchange: return AskExchangeList(EWorldTourExchangeType_Sakura);
    case Service::RainbowExchange: return AskExchangeList(EWorldTourExchangeType_Rainbow);
    case Service::Jigsaw: UI_FashionPuzzleWnd::Create(); return Close();
    case Service::FragmentExchange: UI_FragmentExchangeWnd::Create(); return Close();
    case Service::FragmentPresent: return UI_FragmentPresentWnd::Create();
    case Service::Parachuting:
        // With no jump left the player gets the message and nothing is sent.
        if (!Refused({{ClientWorld::Singleton().LeftParachutingCount() < 1, "您没有跳伞次数了！"}}))
            ClientWorld::Singleton().SendMsgBeginParachuting();
        return;
    case Service::SkyWheel:
        // A tap too soon after the last ride does nothing and leaves the dialog open: after a ride
        // at second 1000, a tap at 1059 is ignored and one at 1060 goes through.
        if (ServerClock::SavedServerTime() - ClientParty::Singleton().LastSkyWheelTime < kSecondsBetweenSkyWheelRides)
            return;
        Messenger::Broadcast(Room::PartyRoom::PartyRoomSitDownSkyWheel);
        return Close();
    case Service::Helicopter: Messenger::Broadcast(Room::PartyRoom::PartyRoomSitDownCopter); return Close();
    case Service::FishingHelp: UIManager::Open(UIFlag::ui_help, {.data = HelpType::Fishing}); return Close();
    default: break;
    }
    const auto opening = std::ranges::find(services::kOpenings, service, &services::Opening::m_service);
    if (opening == std::end(services::kOpenings))
        return Log::Error("Unknown index: {0}", static_cast<u32>(service));
    UIManager::Open(opening->m_window);
    if (opening->m_closesDialog)
        Close();
}

void UI_NPCDialogWnd::AskExchangeList(EWorldTourExchangeType type)
{
    // OnExchangeList receives no argument, so the type has to be stored before the request for the
    // answer to open the right exchange.
    m_CurrExchangeType = type;
    ClientWorld::Singleton().Send_WorldTour_GetExchangeList(type, {m_shown, this, &UI_NPCDialogWnd::OnExchangeList});
}

void UI_NPCDialogWnd::OnExchangeList() { UI_SakuraExchangeWnd::Create(m_CurrExchangeType); }

std::vector<ILittleRedPoint*> UI_NPCDialogWnd::GetLittleRedPoint()
{
    SceneObject* button = ButtonOf(PuzzleType);
    if (!button)
        return {};
    // The dot gets a function to ask, not a fixed state, and it is placed on the icon of the
    // jigsaw button.
    return {LittleRedPoint::Create(
        eFuncOpenKey::None, Named<UIWidget>(*button, "Icon"), [] { return LittleRedPointHelper::Holds(RedDotTopic::Jigsaw); },
        Vec3(25, 25, 0))};
}

} // namespace Modules::UI
