/*
 * Plays two tours of a party on a yacht: in the first she is a guest, in the second she is a host.
 * Both go from the party list aboard, through the ceremony and a blessing game, and back to the
 * city. The residents are switched off, and the stations send requests in their name, so that
 * guests and hosts act at the right moment. Stations build on the state left by the one before,
 * such as a seat that is given up before the next is taken.
 */
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/windows/UIManager.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/party/Parties.h"
#include "world/tour/harness/Words.h"
#include "world/tour/places/Ceremony.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/places/Yacht.h"
#include "world/tour/windows/BagSteps.h"

namespace World {

namespace {

// Indexes of residents. Number 4 starts the ceremony and the game in the first tour, and also
// joins as a guest in the second, where BringGuests names 2, 3 and 4 directly.
constexpr std::size_t kXiaoyu = 4, kNeighbour = 1;

/// Aims at the host, who stands right before her.
void ThrowWish(Tour& tour)
{
    SceneObject& self = TheYacht(tour).LocalPlayer()->Body();
    // The target comes from the current party game, so a game must be under way. The host is
    // looked up for each throw, which keeps the aim right if he has moved.
    SceneObject& host = TheYacht(tour).GetRoomPlayer(ClientParty::Singleton().CurrentPartyGame.targetID)->Body();
    // She is set 4 units behind the host along z and then turned to zero angles, so she looks
    // along z towards him. Both positions are local, so the two bodies must share a parent space.
    self.SetLocalPosition(host.LocalPosition() + Vec3(0, 0, -4));
    self.SetLocalAngles(Vec3(0));
    tour.Touch("ui_yacht_partyroom/m_SendWishBtn");
    tour.Wait(0.9);
}

// Her seat is taken through the client's room singleton, the neighbour's through a request sent in
// his name. The neighbour must already be aboard, because the wait looks him up in the room.
void SitTogether(Tour& tour, u8 herSeat, u8 hisSeat)
{
    ClientRoom::Singleton().SendMsgObjectInterection(herSeat, true);
    GameMsg_C2S_ObjectInterection request;
    // Type 1 asks for the seat, as true does in her own call above.
    request.m_nType = 1;
    request.index = hisSeat;
    Player& neighbour = tour.Resident(kNeighbour);
    neighbour.Ask(request);
    tour.Until("both to sit", [&] {
        return TheYacht(tour).LocalPlayer()->IsSitDownIng() && TheYacht(tour).GetRoomPlayer(neighbour.Id())->IsSitDownIng();
    });
}

void SpeakTo(Tour& tour, std::string_view npc)
{
    // The name selects a marker in the stage: npc_marina is found at NpcPos/npc_marina. The
    // position is in world space, which the touch below takes as it is, while placing the avatar
    // needs it in the room's local space.
    const Vec3 place = TheYacht(tour).StageObject()->Child(Format("NpcPos/{0}", npc))->Position();
    // The offset puts her about 1.43 away on the ground, to one side of the character and not on
    // the same spot.
    PutAvatar(tour, TheYacht(tour).RoomRoot().ToLocal(place) + Vec3(0.6f, 0, -1.3f));
    // Aims one unit above the marker's point, at the character and not at the ground.
    TouchInRoom(tour, place + Vec3(0, 1, 0));
    tour.UntilShown(UIFlag::ui_npc_dialog);
}

const std::vector<Station> kGuestStations = {
    {"list", "小雨's birthday party is under way",
        [](Tour& tour) {
            tour.Open(UIFlag::ui_select_room);
            tour.Touch("ui_select_room/Tab2");
            tour.Read("Cake at sunset");
        },
        true},
    {"aboard", "she comes aboard",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            tour.Touch("ui_select_room/Party0/m_RoomBg");
            TheYacht(tour);
            tour.Wait(2);
        }},
    {"guests", "who is at the party",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyroom/btnOpenPlayerPanelSpr");
            tour.Read("小雨");
        }},
    {"wheel-keeper", "Marina runs the big wheel",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyroom/playerPanelCollider");
            SpeakTo(tour, "npc_marina");
            tour.Wait(1);
        }},
    {"wheel", "a seat above the bay",
        [](Tour& tour) {
            // The dialog's choices are named by number: 8 leads to the wheel here, and 9 to the
            // helicopter later.
            tour.Touch("ui_npc_dialog/m_grid/8");
            tour.Find("ui_yacht_partyroom/m_StandUpBtn");
            tour.Wait(9);
        }},
    {"seesaw", "Kai joins her on a seesaw",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyroom/m_StandUpBtn");
            // The wheel must have let her go before the seesaw is asked for. The pause of 1.2
            // follows here as it does after she leaves the seesaw and the cabin.
            tour.UntilGone("ui_yacht_partyroom/m_StandUpBtn");
            tour.Wait(1.2);
            SitTogether(tour, 32, 33);
            tour.Wait(2.1);
            LookAlong(tour, {-0.8f, 0, -0.6f}, 7);
        }},
    {"cabin", "a rest for two",
        [](Tour& tour) {
            // Gives up 32, the seat she took on the seesaw; the next station gives up 42 in the
            // same way.
            ClientRoom::Singleton().SendMsgObjectInterection(32, false);
            tour.Wait(1.2);
            SitTogether(tour, 42, 43);
            tour.Wait(1.8);
            LookAlong(tour, {0.34f, 0, -0.94f}, 6);
        }},
    {"helicopter", "Skip flies her round the yacht",
        [](Tour& tour) {
            ClientRoom::Singleton().SendMsgObjectInterection(42, false);
            tour.Wait(1.2);
            SpeakTo(tour, "npc_skip");
            tour.Touch("ui_npc_dialog/m_grid/9");
            UntilOwnState(tour, eCharState::SitDownCopter);
            tour.Wait(14);
        }},
    {"swim", "behind the stern she goes for a swim",
        [](Tour& tour) {
            // Lets the flight run on before the avatar is moved: 14 in the station before and 48
            // here make 62.
            tour.Wait(48);
            PutAvatar(tour, {0, -1.5f, -17});
            tour.HoldKey("Up", 4);
            // Placing her behind the stern is not enough; the swimming state is awaited while the
            // key moves her on.
            tour.Until("a swimmer", [&] { return TheYacht(tour).LocalPlayer()->IsSwimming(); });
            tour.Wait(1);
        }},
    {"firework", "she lights a firework",
        [](Tour& tour) {
            // The list holds the numbers of the points. The entry at 2, and not 2 itself, names
            // the child under InitFireworkPos, and at() throws if there is no such entry.
            const u16 point = ClientWorld::Singleton().FireworkPosList().at(2);
            const Vec3 rocket = TheYacht(tour).StageObject()->Child(Format("InitFireworkPos/{0}", point))->Position();
            PutAvatar(tour, TheYacht(tour).RoomRoot().ToLocal(rocket) + Vec3(1, 0, 0.8f));
            TouchInRoom(tour, rocket + Vec3(0, 0.6f, 0));
            tour.Wait(2.8);
        }},
    {"ceremony", "the ceremony begins",
        [](Tour& tour) {
            TakeReceivedItems(tour);
            // The party is 小雨's, so the request to start comes from her and not from the touring
            // player.
            tour.Resident(kXiaoyu).Ask(GameMsg_C2S_PartyStart());
            // The times given here and to the stations below are points along one ceremony, not
            // lengths, so they must keep rising: from the swan at 7.5 to the aisle at 12 only 4.5
            // pass.
            UntilFilmed(tour, 2.5);
        }},
    Filmed("swan", "the birthday star comes on a swan", 7.5),
    Filmed("aisle", "between her guests", 12),
    Filmed("cake", "a cake for her", 16),
    Filmed("wish", "she blows out the candles", 17.9),
    Filmed("cheers", "everybody cheers", 23.9),
    Filmed("photo", "a picture of all", 36),
    {"countdown", "a blessing game is about to begin",
        [](Tour& tour) {
            tour.Find("ui_yacht_partyroom/m_CloseBtn");
            // As with the ceremony, the host's request starts the game; the ready window must
            // appear before the next station can wait for it to go.
            tour.Resident(kXiaoyu).Ask(GameMsg_C2S_PartyGameStart());
            tour.UntilShown(UIFlag::ui_yacht_partyreadytime);
            tour.Wait(1.4);
        }},
    {"game", "she hits the host with her wishes",
        [](Tour& tour) {
            tour.UntilGone("ui_yacht_partyreadytime");
            // Four throws with a wait of 0.9 in each take at least 3.6.
            for (int wish = 0; wish < 4; ++wish)
                ThrowWish(tour);
        }},
    {"winner", "and wins the pot",
        [](Tour& tour) {
            tour.Until(
                "the winner", [] { return Tour::Sees("ui_yacht_partyroom/hasWinner"); }, 70);
            tour.Wait(0.5);
        }},
    {"home", "back in the city",
        [](Tour& tour) {
            tour.UntilGone("ui_yacht_partyroom/gameEndWnd");
            tour.Touch("ui_yacht_partyroom/m_CloseBtn");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Until("the city", Tour::IsInCity);
        }},
};
const Chapter kGuestChapter("party-guest", "rich", kGuestStations);

// The first host station looks for the opening words, "和我们一起" or "Dance with us", so a new text
// must keep them or be changed there too.
std::string Declaration()
{
    return Words::AreTranslated() ? "和我们一起跳舞，直到星星出来" : "Dance with us until the stars come out";
}

/// Her own party has just begun.
void GiveParty(Tour& tour)
{
    GameMsg_C2S_Party_Create request;
    // A reference, so the lines below fill in the request itself.
    PartySetting& wish = request.m_setting;
    wish.m_nType = static_cast<u8>(ERoomType::WeddingDay);
    wish.m_nOwnerID = tour.Me().Id();
    // The party starts at the current server time and is therefore under way at once; its end is
    // 24 * 3600 = 86400 seconds later.
    wish.m_nStartTime = static_cast<u32>(ServerClock::SavedServerTime());
    wish.m_nEndTime = wish.m_nStartTime + 24 * 3600;
    wish.m_strDeclaration = Declaration();
    wish.m_nGold = 5000;
    wish.m_nGem = 100;
    tour.Me().Ask(request);
    // The party list is opened right after this, so the answer has to be in before it.
    tour.AwaitAnswer();
}

void BringGuests(Tour& tour)
{
    tour.GetWorld().SetResidentsActive(false);
    GameMsg_C2S_Party_Join join;
    // Looks the party up by its owner, so GiveParty must have succeeded first.
    join.m_nPartyID = tour.GetWorld().Get<Parties>().Of(tour.Me())->m_info.m_nPartyID;
    // She must have a partner by now. The partner is reached through the couple, the other guests
    // by their index.
    tour.GetWorld().Get<Couples>().PartnerOf(tour.Me())->Ask(join);
    for (const std::size_t guest : {2, 3, 4})
        tour.Resident(guest).Ask(join);
}

const std::vector<Station> kHostStations = {
    {"own", "her own party in the list",
        [](Tour& tour) {
            GiveParty(tour);
            tour.Open(UIFlag::ui_select_room);
            tour.Touch("ui_select_room/Tab2");
            tour.Read("Cake at sunset");
            // The tab shows 小雨's party as well; this button turns to her own, which the
            // declaration read below confirms.
            tour.Touch("ui_select_room/m_MyRoomBtn");
            tour.Read(Words::AreTranslated() ? "和我们一起" : "Dance with us");
        },
        true},
    {"aboard", "the hosts have buttons of their own",
        [](Tour& tour) {
            // Party0 is an entry of the list in view. After m_MyRoomBtn that is her own party,
            // while the same path led to 小雨's in the guest tour.
            tour.Touch("ui_select_room/Party0/m_RoomBg");
            TheYacht(tour);
            tour.Wait(2);
            // The guests join once she is aboard, and the wait after it gives them time to arrive
            // before the ceremony.
            BringGuests(tour);
            tour.Wait(2);
        }},
    {"ready", "is everybody here?",
        [](Tour& tour) {
            tour.Touch("ui_yacht_partyroom/m_StartPartyBtn");
            tour.ReadKey("宾客都到齐了吗？主人是要正式开始派对庆祝仪式了吗？");
        }},
    {"ceremony", "up the aisle once more",
        [](Tour& tour) {
            // The ceremony starts with this confirmation, whereas the guest tour sends the host's
            // request directly.
            tour.Touch("UI_MessageBox/m_BtnOK");
            UntilFilmed(tour, 6);
        }},
    Filmed("guests", "between their friends", 11.5),
    Filmed("vow", "they renew their vows", 17.5),
    Filmed("kiss", "a kiss", 25),
    Filmed("photo", "a picture of all", 36),
    {"game", "the guests bless the hosts",
        [](Tour& tour) {
            // No station here asks for the first game; it is awaited, unlike in the guest tour.
            tour.Until("the game", [&] { return TheYacht(tour).IsGameStart(); });
            tour.UntilGone("ui_yacht_partyreadytime");
            tour.Wait(2);
        }},
    {"again", "one more game, from her own purse",
        [](Tour& tour) {
            Party& party = *tour.GetWorld().Get<Parties>().Of(tour.Me());
            GameMsg_C2S_PartyGameWish wish;
            // The wish goes to the party's owner as a plain request from resident 2, without the
            // aiming and the button that ThrowWish needs.
            wish.m_nTargetID = party.m_info.m_nOwnerID;
            tour.Resident(2).Ask(wish);
            tour.Until(
                "the end", [&] { return !TheYacht(tour).IsGameStart(); }, 70);
            // The first game's end window has to be gone before the button for another game is
            // touched.
            tour.UntilGone("ui_yacht_partyroom/gameEndWnd");
            tour.Touch("ui_yacht_partyroom/m_LoveMoreBtn");
            tour.UntilShown(UIFlag::ui_yacht_party_lovemore);
            tour.Touch("ui_yacht_party_lovemore/m_Add_AddGemBtn");
            tour.Touch("ui_yacht_party_lovemore/m_StartBtn");
        }},
    {"home", "back in the city",
        [](Tour& tour) {
            // Starting the game left this window open, so it is closed first and the way to the
            // room's own close button is clear.
            tour.Touch("ui_yacht_party_lovemore/m_CloseBtn");
            tour.UntilGone("ui_yacht_party_lovemore");
            tour.Touch("ui_yacht_partyroom/m_CloseBtn");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Until("the city", Tour::IsInCity);
        }},
};
const Chapter kHostChapter("party-host", "rich", kHostStations);

} // namespace

} // namespace World
