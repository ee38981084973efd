/*
 * Holds two tables: incidents, which befall the player while she does something, and troubles,
 * which make files, requests or the server fail. Incidents act mostly on the world's side, and
 * several let some frames or seconds pass so that her client hears of them. Troubles leave hooks
 * or a counter set, and EndTroubles clears these. There is one m_drops, so a second trouble that
 * uses it replaces the first.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "engine/assets/Assets.h"
#include "world/areas/social/couples/Couples.h"
#include "world/net/GameServer.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/harness/LoseFiles.h"

namespace World {

namespace {

constexpr u32 kDress = 58012;

Rooms& RoomsOf(Visit& visit) { return visit.GetTour().GetWorld().Get<Rooms>(); }

// Callers that ignore the result use it as a check, which throws before anything has been changed.
GameRoom& RequireRoom(Visit& visit)
{
    GameRoom* room = visit.ServerRoom();
    if (!room)
        throw NotPossible("the server has no room here");
    return *room;
}

void ResidentsLeave(Visit& visit)
{
    RequireRoom(visit);
    for (Player* resident : {&visit.Girl(), &visit.Boy()})
        RoomsOf(visit).Leave(*resident);
}

void Remove(Visit& visit)
{
    RequireRoom(visit);
    RoomsOf(visit).Leave(visit.GetTour().Me(), ERoomQuitType::ERoomQuitType_HostKick);
}

void CutLink(Visit& visit)
{
    for (const Own<Session>& session : visit.GetTour().GetWorld().Game().Sessions())
        session->Break();
    visit.GetTour().Touch("UI_MessageBox/m_BtnOK");
}

void WearDress(Visit& visit)
{
    visit.GetTour().Me().Give(kDress, 1);
    visit.GetTour().Frames(2);
    visit.Wear(kDress);
}

// The baby is read from her figure in the client, but the request goes straight to the world,
// without a window.
void PutBabyDown(Visit& visit)
{
    const Shared<RoomBaby> baby = visit.Self().roomPlayer->roomBaby;
    if (!baby)
        throw NotPossible("she carries no baby");
    GameMsg_C2S_BabyCarry put;
    put.m_nBabyID = baby->m_nBabyID;
    visit.GetTour().Me().Ask(put);
}

void EndCard(Visit& visit) { RoomsOf(visit).EndActionOf(RequireRoom(visit), visit.GetTour().Me().Id()); }

/// Her husband leaves her. After an earlier pair they marry again first.
void Divorce(Visit& visit)
{
    Player &wife = visit.GetTour().Me(), &husband = visit.GetTour().Resident(1);
    Couples& couples = wife.GetWorld().Get<Couples>();
    if (!couples.Of(wife)) {
        Couple& couple = couples.Join(wife, husband);
        couples.Marry(couple);
        couples.Tell(couple);
        visit.GetTour().Wait(2);
    }
    husband.Give(eConsumeItemType::Gem, 1000);
    husband.Ask(GameMsg_C2S_ApplyForDivorce());
    const std::string ok = "UI_MessageBox/m_BtnOnlyOK";
    // Touches at least once and goes on while another box comes up. With a refusal in front of the
    // news there are two turns.
    do { // A refusal may have been told before.
        visit.GetTour().Touch(ok);
        visit.GetTour().Wait(1);
    } while (Finger::Sees(ok));
}

void DanceRoundHere(Visit& visit)
{
    if (visit.GetPlace().m_model != Room::eRoomModel::Waite)
        throw NotPossible("nobody dances a round here");
    GameRoom& room = RequireRoom(visit);
    // The world sets the other dancers ready, so that the round does not wait for them. She is
    // left out, and so are spectators.
    for (RoomMember& member : room.m_members)
        if (member.m_player != &visit.GetTour().Me() && member.m_isDancer)
            RoomsOf(visit).SetState(room, member, ERoomRoleState::ERoomRoleState_Ready);
    visit.GetTour().Frames(2);
    StartRound(visit.GetTour(), eDanceGameMode::Bubble);
    UntilSettlement(visit.GetTour());
    LeaveSettlement(visit.GetTour());
}

constexpr Incident kIncidents[] = {
    {"nothing", [](Visit&) {}},
    {"residentsleave", ResidentsLeave},
    {"removed", Remove},
    {"cut", CutLink},
    {"levelup", [](Visit& visit) { visit.GetTour().Me().Give(eConsumeItemType::Exp, 3'000'000); }},
    {"dress", WearDress},
    {"wingsoff", [](Visit& visit) { visit.Wear(Visit::kWings, false); }},
    {"mountoff", [](Visit& visit) { visit.Wear(Visit::kMount, false); }},
    {"mountchange", [](Visit& visit) { visit.Wear(Visit::kCloud); }},
    {"babydown", PutBabyDown},
    {"invited", [](Visit& visit) { visit.AcceptInvitation(ERoomType::Normal); }},
    {"cardends", EndCard},
    {"divorced", Divorce},
    {"round", DanceRoundHere},
};

// ---- Troubles

/// The next few windows load, and all later ones are lost.
void LoseWindowsAfter(std::size_t count)
{
    // Shared, because the hook may be copied, and the copies have to count the same windows.
    const auto loaded = std::make_shared<std::set<std::string>>();
    Assets::SetLocationHook([loaded, count](const std::string& url, const AssetInfo&) {
        const std::size_t at = url.find("ui_");
        if (at == url.npos)
            return url;
        // The name ends at the next of the three signs or with the text: "a/ui_dance/b.png" gives
        // "ui_dance".
        const std::string window = url.substr(at, url.find_first_of("/.@", at) - at);
        // A known name adds nothing to the set, so the files of one window count once. With a
        // count of 1 the first window keeps loading and the second is lost, since nothing can lie
        // below /dev/null.
        if (loaded->size() < count)
            loaded->insert(window);
        return loaded->contains(window) ? url : std::string("/dev/null/lost");
    });
}

void RefuseNextRequests(Visit& visit)
{
    constexpr int kCount = 2;
    constexpr u32 kUnknownCode = 9999;
    DemoWorld& world = visit.GetTour().GetWorld();
    // The hook returns false, so it drops nothing. It uses the moment when a request comes in to
    // have that type refused. Requests that cannot be refused pass and do not use up the count of
    // 2.
    world.Game().m_drops = [&world, refused = 0](Session&, const GameMsgBase& request) mutable {
        if (refused < kCount && world.CanRefuse(request.Type())) {
            ++refused;
            world.RefuseNext(request.Type(), kUnknownCode);
        }
        return false;
    };
}

/// The link itself loses nothing, so mere reports arrive. The client could not notice that one is missing.
void LoseNextRequest(Visit& visit)
{
    visit.GetTour().GetWorld().Game().m_drops = [hasLost = false](Session&, const GameMsgBase& request) mutable {
        constexpr GameMsgType kReports[] = {
            GameMsg_HeartBeatResponse::kType, GameMsg_C2S_PlayerMoveTo::kType, GameMsg_C2S_ChangeRoomMoveType::kType};
        // The order matters: a report ends the test before the exchange, so it does not use up the
        // loss. The first other request finds false and is lost, later ones find true and pass.
        return std::ranges::count(kReports, request.Type()) == 0 && !std::exchange(hasLost, true);
    };
}

constexpr Incident kTroubles[] = {
    {"silence", [](Visit& visit) { visit.GetTour().m_framesOfSilence = 90; }},
    {"refusal", RefuseNextRequests},
    {"loss", LoseNextRequest},
    {"nowindows", [](Visit&) { LoseFiles({"ui_"}); }},
    {"onewindow", [](Visit&) { LoseWindowsAfter(1); }},
    {"twowindows", [](Visit&) { LoseWindowsAfter(2); }},
    {"nomodels",
        [](Visit&) {
            LoseFiles({"model", "anim"});
        }},
};

} // namespace

std::span<const Incident> Incidents() { return kIncidents; }
std::span<const Incident> Troubles() { return kTroubles; }

void EndTroubles(Visit& visit)
{
    Assets::SetLocationHook({});
    visit.GetTour().GetWorld().Game().m_drops = {};
    visit.GetTour().m_framesOfSilence = 0;
}

} // namespace World
