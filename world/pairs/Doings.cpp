/*
 * Makes the player's client do one thing in a room, mostly through the touches and keys that a
 * player would use, sometimes by a direct call into the client. Where a partner has to act, a
 * resident does so on the world's side. What the situation does not allow can end in NotPossible,
 * and so does a client that silently sends nothing, where requests are counted before and after.
 * Larger doings are built from smaller ones, and the waits between them let one step take effect
 * before the next.
 */
#include "client/config/player/ProfileTables.h"
#include "client/core/events/Messenger.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/hud/cards/UI_ActionCardWnd.h"
#include "client/social/party/room/PartyRoom.h"
#include "client/ui/windows/UIManager.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

using enum Room::Activity;

// Rows in the table of animation cards, where UseCard looks them up. A card may serve both sides:
// with kShareMount she invites the girl, or the boy invites her.
constexpr u32 kWave = 1, kCarry = 2, kHug = 3, kBabySong = 4, kShareMount = 6, kCardWithBoy = 14, kSoloDance = 15;
constexpr u32 kFlyTogether = Dance::AnimationCard::DoubleFlightCardID;

template <class Request>
std::size_t CountSent(Visit& visit)
{
    Tour* tour = visit.FindTour();
    return tour ? tour->Sent<Request>().size() : 0;
}

// The count has to be taken before the action. If it was 2 and is still 2, nothing was sent, and
// this throws; 3 passes. Without a tour both counts would be 0, so nothing is checked then.
template <class Request>
void ExpectSent(Visit& visit, std::size_t before)
{
    if (visit.FindTour() && CountSent<Request>(visit) == before)
        throw NotPossible("the client asks for nothing");
}

// The client itself judges whether the card may be used. If it declines, no request goes out, and
// the count shows it. For a card without a partner the role is her own.
void UseCard(Visit& visit, u32 card, u32 role)
{
    const std::size_t before = CountSent<GameMsg_C2S_ExecuteAction>(visit);
    Modules::UI::UI_ActionCardWnd::JudgeUseCard(role, Config_t_animation_card::Singleton().GetConfig(card));
    ExpectSent<GameMsg_C2S_ExecuteAction>(visit, before);
}

// Asks the world directly in the name of the asker, without a window. So it works for residents as
// well as for her.
void Invite(Player& asker, const Player& guest, u32 card)
{
    GameMsg_C2S_ExecuteAction request;
    request.m_nAniCardID = card;
    request.m_nTargetRoleID = guest.Id();
    if (!asker.Ask(request))
        throw NotPossible("the world refuses the invitation");
}

/// A resident invites her, and she accepts.
void AcceptCard(Visit& visit, u32 card)
{
    Invite(visit.Boy(), visit.GetTour().Me(), card);
    visit.GetFinger().Frames(3);
    visit.Touch("UI_MessageBox/m_BtnOK");
}

void WalkAside(Visit& visit)
{
    visit.TheRoom().WalkTo(visit.Self().Body().Position() + visit.TheRoom().CurrentCamera().Object().Right() * 4.0f);
}

// The first touch flies at once or opens the window that activates the flight. In the second case
// the button has to be touched again after the window is closed. Rising is left out if its button
// is not in reach.
void TakeOff(Visit& visit)
{
    visit.Touch("ui_room_common/Flight");
    if (Tour::Sees("ui_activate_flight")) {
        visit.GetFinger().Wait(0.5); // The window still opens.
        visit.Touch("ui_activate_flight/btnActivate");
        visit.Touch("ui_activate_flight/btnCloseActivatedPanel1");
        visit.Touch("ui_room_common/Flight");
    }
    visit.GetFinger().Wait(0.5);
    if (Tour::Reaches("ui_room_common/btnGoUp"))
        visit.GetFinger().Hold("ui_room_common/btnGoUp", 1);
}

// The wings come off first, so that the same button starts the flight that the table lists as
// RideFlight and not as Flight.
void FlyOnCloud(Visit& visit)
{
    visit.Wear(Visit::kWings, false);
    visit.Wear(Visit::kCloud);
    visit.GetFinger().Wait(1);
    TakeOff(visit);
}

void Land(Visit& visit)
{
    TakeOff(visit);
    visit.Touch("ui_room_common/Flight");
}

/// Takes the first free seat with such a number.
void SitDown(Visit& visit, u8 first, u8 last)
{
    if (!Room::MayChoose(visit.TheRoom().Doings().Of(visit.Self()), Seat))
        throw NotPossible("she has to stand up first");
    const SceneObject* chairs = visit.TheRoom().StageObject() ? visit.TheRoom().StageObject()->Child("Chair") : nullptr;
    // Without a stage there are no chairs, and the loop does not run. Both ends count: 33 to 39
    // tries seven numbers, skips those without a chair or with a taken one, and sends the request
    // for the first that is left.
    for (u8 chair = first; chairs && chair <= last; ++chair)
        if (chairs->Child(std::to_string(chair)) && ClientRoom::Singleton().CurrRoomInfo().CheckPosIsFree(chair))
            return ClientRoom::Singleton().SendMsgObjectInterection(chair, true);
    throw NotPossible("there is no free seat");
}

// The buttons are named after the number of the skill. The box to confirm may not come up, so it
// is touched just if it is there; the count then tells whether a request went out.
void UseSkill(Visit& visit, eSpiritSkillType skill)
{
    const std::size_t before = CountSent<GameMsg_C2S_Sprite_UseStarSkill>(visit);
    visit.Touch("ui_room_common/Spirit");
    visit.Touch(Format("ui_room_common/Skill{0}", static_cast<int>(skill)));
    visit.TouchIfInReach("UI_MessageBox/m_BtnOK");
    ExpectSent<GameMsg_C2S_Sprite_UseStarSkill>(visit, before);
}

void RideSpirit(Visit& visit) { UseSkill(visit, eSpiritSkillType::SpiritMount); }

void FlyOnSpirit(Visit& visit)
{
    RideSpirit(visit);
    visit.GetFinger().Wait(3);
    TakeOff(visit);
}

void SeeAsChild(Visit& visit)
{
    const std::size_t before = CountSent<GameMsg_C2S_ChangeBabyView>(visit);
    visit.Touch("ui_room_common/BabyView");
    ExpectSent<GameMsg_C2S_ChangeBabyView>(visit, before);
}

// He needs a mount before he can share it. Wear changes him in the world, ShowLook tells the room,
// and the second lets her client show it before he invites her.
void BecomePassenger(Visit& visit)
{
    visit.Boy().Wear({Visit::kMount});
    visit.GetTour().GetWorld().Get<Rooms>().ShowLook(visit.Boy());
    visit.GetFinger().Wait(1);
    AcceptCard(visit, kShareMount);
}

void GoFishing(Visit& visit)
{
    visit.GoTo(visit.GetPlace().m_name == "beach" ? Vec3(12, 0.3f, -14) : Vec3(0, 0, 17.5f));
    visit.Touch("ui_fishing_enter/m_btnFish");
    visit.Touch("ui_fishing_bait/m_Grid/#1/m_BtnEquip");
    visit.Touch("ui_fishing_bait/btnOK");
}

void Bathe(Visit& visit)
{
    if (visit.GetPlace().m_model == Room::eRoomModel::DanceGroup) {
        visit.Touch("ui_dance_regiment/spaBtn");
        for (int second = 0; second < 15 && !Tour::Sees("UI_MessageBox/m_BtnOK"); ++second)
            visit.GetFinger().Wait(1);
        return visit.Touch("UI_MessageBox/m_BtnOK");
    }
    visit.GoTo({15, 0, 2});
    // GoTo takes a place within the room, WalkTo one in the world, hence the conversion. She goes
    // the last 3.1 units, from z 2 to z 5.1, on foot.
    visit.TheRoom().WalkTo(visit.TheRoom().RoomRoot().ToWorld({15, 0, 5.1f}));
    visit.GetFinger().Wait(5);
}

/// Walks onto the stage and picks a position there.
void TakeStage(Visit& visit)
{
    const bool isOnBeach = visit.GetPlace().m_model == Room::eRoomModel::Hawaii;
    Vec3 place(-10, 0.2f, 6);
    // On the beach the fixed place stays. Elsewhere the first position on the stage is turned into
    // room coordinates, and she goes 1 unit beside it along z. If the stage has no positions, the
    // fixed place serves too.
    if (const SceneObject* positions = isOnBeach ? nullptr : visit.TheRoom().StageObject()->Child("DancePos"))
        place = visit.TheRoom().RoomRoot().ToLocal(positions->ChildAt(0).Position()) + Vec3(0, 0, 1);
    visit.GoTo(place);
    visit.Touch(isOnBeach ? "ui_hawaii/btnDancing" : "ui_spirit/btnDancing");
    visit.Touch("ui_stage_setting/stageParent/2");
}

/// The spirit city asks how she wants to dance there.
void ChooseManner(Visit& visit, bool byItself)
{
    visit.GetFinger().UntilShown(UIFlag::ui_japan_dancesetting);
    visit.GetFinger().Wait(0.5); // The window still opens.
    // Without a touch here the window keeps the choice that it opened with, which is what Drum
    // uses.
    if (byItself)
        visit.Touch("ui_japan_dancesetting/diffRoot/4");
    visit.Touch("ui_japan_dancesetting/btnOK");
}

void DanceOnStageOf(Visit& visit)
{
    TakeStage(visit);
    if (visit.GetPlace().m_model == Room::eRoomModel::SpiritCity)
        ChooseManner(visit, true);
}

// Does not look at the model as DanceOnStageOf does, because the table lists the drums for the
// spirit city alone.
void Drum(Visit& visit)
{
    TakeStage(visit);
    ChooseManner(visit, false);
}

void Dive(Visit& visit)
{
    constexpr int kMostSeconds = 20;
    visit.GoTo({0, 0, -1});
    LookAlong(visit.GetFinger(), {0, 0, -1}, 6);
    // Walks in steps of a second until she swims, at most 20 of them. The 2 seconds after that
    // take her further out before the button to go down is looked for.
    for (int second = 0; second < kMostSeconds && !visit.Self().IsSwimming(); ++second)
        visit.GetFinger().HoldKey("Up", 1);
    visit.GetFinger().HoldKey("Up", 2);
    if (Tour::Reaches("ui_room_common/btnGoDown"))
        visit.GetFinger().Hold("ui_room_common/btnGoDown", 1);
}

void OpenMenuOfResident(Visit& visit)
{
    const Room::RoomPlayer* girl = visit.TheRoom().GetRoomPlayer(visit.Others().m_girl);
    if (!girl)
        throw NotPossible("nobody else is here");
    Modules::UI::UIManager::Open(
        UIFlag::ui_quick_action, {.data = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(girl->roleId)});
}

void AskForExit(Visit& visit)
{
    if (!visit.GetPlace().m_exit)
        throw NotPossible("the town is the city");
    visit.Touch(visit.GetPlace().m_exit);
}

/// Any tap on the scene brings the controls back.
void SeeSceneAlone(Visit& visit)
{
    if (!visit.TouchIfInReach("ui_dance_onhook/btnHide"))
        visit.Touch("ui_world_chat_ctrl/btnHide");
}

// The texts at the end are names from the table of places, parted by spaces. SitDown gets separate
// ranges of numbers: 1 to 30 for seats, 33 to 39 for the seesaw, 40 to 49 for the deckhouse.
// "pairflight" and "babycard" call the client directly, so no count shows whether a request went
// out.
constexpr Doing kDoings[] = {
    {"idle", {}, [](Visit&) {}},
    {"walk", Walk, WalkAside},
    {"ride", Ride, [](Visit& visit) { visit.Touch("ui_room_common/Ride"); }},
    {"hover", Hover, [](Visit& visit) { visit.Touch("ui_room_common/Fly"); }},
    {"spiritride", SpiritRide, RideSpirit},
    {"flight", Flight, TakeOff},
    {"cloudflight", RideFlight, FlyOnCloud},
    {"spiritflight", SpiritFlight, FlyOnSpirit},
    {"landing", Landing, Land},
    {"pairflight", PairFlight,
        [](Visit& visit) { ClientRoom::Singleton().ReqPlayerUseAniCard(kFlyTogether, visit.Others().m_girl); }},
    {"flightguest", PairFlight, [](Visit& visit) { AcceptCard(visit, kFlyTogether); }},
    {"shareride", {}, [](Visit& visit) { UseCard(visit, kShareMount, visit.Others().m_girl); }},
    {"passenger", Passenger, BecomePassenger},
    {"wave", {}, [](Visit& visit) { UseCard(visit, kWave, visit.Self().roleId); }},
    {"solodance", Card, [](Visit& visit) { UseCard(visit, kSoloDance, visit.Self().roleId); }},
    {"asker", Card, [](Visit& visit) { UseCard(visit, kHug, visit.Others().m_girl); }},
    {"accepted", Card, [](Visit& visit) { Invite(visit.GetTour().Me(), visit.Girl(), kHug); }}, // She had asked before.
    {"askboy", Card, [](Visit& visit) { UseCard(visit, kCardWithBoy, visit.Others().m_boy); }},
    {"partner", Card, [](Visit& visit) { AcceptCard(visit, kCarry); }},
    {"babycard", BabyCard, [](Visit& visit) { ClientRoom::Singleton().ReqPlayerUseAniCard(kBabySong, visit.Self().roleId); }},
    {"childview", {}, SeeAsChild},
    {"fusion", {}, [](Visit& visit) { UseSkill(visit, eSpiritSkillType::Zoarium); }},
    {"illusion", {}, [](Visit& visit) { UseSkill(visit, eSpiritSkillType::Illusion); }},
    {"avatar", {}, [](Visit& visit) { UseSkill(visit, eSpiritSkillType::Avatar); }},
    {"clothes", {}, [](Visit& visit) { visit.Touch("ui_room_common/Clothes"); }},
    {"menu", {}, OpenMenuOfResident},
    {"exit", {}, AskForExit},
    {"sceneonly", {}, SeeSceneAlone},
    {"seat", Seat, [](Visit& visit) { SitDown(visit, 1, 30); }},
    {"talk", {}, [](Visit& visit) { TalkTo(visit.GetFinger(), "Lani"); }, "beach"},
    {"fishing", Fish, GoFishing, "beach town"},
    {"hotspring", Pool, Bathe, "hall town"},
    {"stage", Room::Activity::Dance, DanceOnStageOf, "beach spirits"},
    {"drums", Room::Activity::Dance, Drum, "spirits"},
    {"dive", Swim, Dive, "beach"},
    {"parachute", {}, [](Visit& visit) { BeginJump(visit.GetFinger()); }, "beach"},
    {"wheel", Prop, [](Visit&) { Messenger::Broadcast(Room::PartyRoom::PartyRoomSitDownSkyWheel); }, "yacht"},
    {"copter", Prop, [](Visit&) { Messenger::Broadcast(Room::PartyRoom::PartyRoomSitDownCopter); }, "yacht"},
    {"seesaw", Prop, [](Visit& visit) { SitDown(visit, 33, 39); }, "yacht"},
    {"deckhouse", Prop, [](Visit& visit) { SitDown(visit, 40, 49); }, "yacht"},
};

} // namespace

std::span<const Doing> Doings() { return kDoings; }

} // namespace World
