/*
 * Three chapters show a wedding from different sides: as the bride who arranges it, as a guest,
 * and as the partner who is invited to her own. They share the helpers that open the church, make
 * the couple and wait for the garden. The windows are worked by touch, while experience,
 * closeness, clothes and the arrival of guests are set directly in the world. The client learns of
 * such changes later, so the steps wait for its own state before they go on. In each list a
 * station starts where the one before it ended.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/windows/UIManager.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/places/Ceremony.h"

namespace World {

namespace {

constexpr std::size_t kKai = 1;
constexpr u32 kRing = 24002, kGown = 58006, kVeil = 20017, kSlippers = 54006;

// The window is opened by code and not by a touch, with ui_world as the one to return to. It
// serves both as the first station and as the last step of the wedding chapter.
void OpenChurch(Tour& tour)
{
    Modules::UI::UIManager::Open(UIFlag::ui_church_map, {.previous = UIFlag::ui_world});
    tour.UntilShown(UIFlag::ui_church_map);
}

/// She reaches the level at which the church marries players.
void GrowUp(Tour& tour)
{
    constexpr int kLevel = 3;
    // The amount comes from the level table's row for level 3, so it follows the table when that
    // changes. The window that announces the new level has to be closed before the church can be
    // touched again.
    tour.Me().Give(eConsumeItemType::Exp, Config_t_level::Singleton().GetConfig(kLevel)->f_RoleExp);
    tour.Touch("ui_level_up/m_fullScreenClick");
    tour.UntilGone("ui_level_up");
}

/// She and Kai become close enough to marry, and she dresses for it.
void FallInLove(Tour& tour)
{
    Couples& couples = tour.GetWorld().Get<Couples>();
    Couple& couple = couples.Join(tour.Me(), tour.Resident(kKai));
    // The value is written straight into the couple's record, so Tell has to come after it. Told
    // earlier, the client would not hear of the 20,000.
    couple.m_info.m_nIntimacy = 20'000;
    couples.Tell(couple);
    tour.Me().Wear({kRing, kGown, kVeil, kSlippers});
    // The world has the couple at once, but the windows go by the client's own record, so that is
    // what has to be awaited.
    tour.Until("the couple", [] { return !ClientCouple::Singleton().Single(); });
    tour.AwaitAnswer();
}

void UntilGarden(Tour& tour)
{
    // Both waits are needed, in this order. The loading screen alone could count as gone before it
    // has even come up, and the window alone may still be covered by it.
    tour.UntilShown(UIFlag::ui_marry_room);
    tour.UntilGone(Tour::kLoadingScreen);
}

const std::vector<Station> kWeddingStations = {
    {"church", "a single player in the church", OpenChurch, true},
    {"locked", "the rings are for married players",
        [](Tour& tour) {
            tour.Touch("ui_church_map/m_BtnRing");
            tour.Find("ui_church_map/m_BtnLookingLove");
        }},
    {"lobby", "what she needs for a wedding",
        [](Tour& tour) {
            tour.Touch("ui_church_map/m_BtnLoveTreeMessageBoxClose");
            tour.Touch("ui_church_map/m_BtnWedding");
            tour.UntilShown(UIFlag::ui_marry_lobby);
            tour.Read("小雨");
        }},
    {"ready", "a while later she has it all",
        [](Tour& tour) {
            tour.Touch("ui_marry_lobby/btnClose");
            tour.UntilGone("ui_marry_lobby");
            // The lobby is closed before her level, partner and clothes change and is opened again
            // afterwards, so it is shown anew with all of them in place.
            GrowUp(tour);
            FallInLove(tour);
            tour.Touch("ui_church_map/m_BtnWedding");
            tour.UntilShown(UIFlag::ui_marry_lobby);
        }},
    {"create", "a wedding gets its name",
        [](Tour& tour) {
            tour.Touch("ui_marry_lobby/btnCreateRoom");
            tour.UntilShown(UIFlag::ui_create_marry_room);
        }},
    {"garden", "the two meet in the garden of the chapel",
        [](Tour& tour) {
            tour.Touch("ui_create_marry_room/m_MakeSureBtn");
            UntilGarden(tour);
            tour.Read("Kai");
            tour.Wait(3);
        }},
    {"guests", "their friends arrive",
        [](Tour& tour) {
            Rooms& rooms = tour.GetWorld().Get<Rooms>();
            // These are numbers of residents. Number 1 is left out because he is Kai, who is in
            // the room already as her partner.
            for (const std::size_t guest : {2, 3, 5, 8, 10, 11}) {
                // Each guest leaves the old room before joining hers, so that nobody is a member
                // of two rooms.
                rooms.Leave(tour.Resident(guest), ERoomQuitType::ERoomQuitType_SwitchRoom);
                rooms.Join(*rooms.Of(tour.Me()), tour.Resident(guest));
            }
            tour.Touch("ui_marry_room/changeGuestsToggle");
            tour.Read("Mochi");
            tour.Wait(6);
        }},
    {"attendant", "one of them becomes the bridesmaid",
        [](Tour& tour) {
            // The same toggle that showed the guests now switches back, since the place for the
            // bridesmaid is reached from the other view.
            tour.Touch("ui_marry_room/changeGuestsToggle");
            tour.Touch("masterPlayers2/btnAddPos");
            tour.Touch("promotePosCtrl/listGrid/0");
        }},
    {"aisle", "the bells ring, and the bride comes in",
        [](Tour& tour) {
            tour.Touch("promotePosCtrl/btnOK");
            // The place has the same number 2 as masterPlayers2 above. The bells wait until the
            // client knows her there, so that the ceremony does not begin without her.
            tour.Until("the bridesmaid", [] { return ClientRoom::Singleton().CurrRoomInfo().GetPlayerByPos(2) != nullptr; });
            tour.Touch("ui_marry_room/btnBegin");
            // From here the stations follow the clock of the ceremony, from 2 over 11, 16.5 and
            // 28.4 to 47.3, 54.8 and 61.3. The numbers have to rise, because the ceremony runs on
            // between the stations.
            UntilFilmed(tour, 2);
        }},
    Filmed("bride", "up the aisle", 11),
    Filmed("cheering", "between the guests", 16.5),
    Filmed("question", "the priest asks", 28.4),
    {"groom", "he says yes",
        [](Tour& tour) {
            // He answers without any touch, while her answer in the station "vow" comes only after
            // her button has been pressed.
            tour.Until("his answer", [] { return Tour::Sees("ui_wedding/xinLangYesIDo"); });
            tour.Wait(0.4);
        }},
    {"answer", "now it is her turn", [](Tour& tour) { tour.Find("ui_wedding/btnYesIDo"); }},
    {"vow", "she says yes",
        [](Tour& tour) {
            tour.Touch("ui_wedding/btnYesIDo");
            tour.Until("her answer", [] { return Tour::Sees("ui_wedding/xinNiangYesIDo"); });
            tour.Wait(0.4);
        }},
    Filmed("ring", "the ring", 47.3),
    Filmed("kiss", "the kiss", 54.8),
    Filmed("steps", "out into the sun", 61.3),
    {"photo", "a picture for ever",
        [](Tour& tour) {
            tour.Find("ui_wedding/btnReturn");
            tour.Wait(1);
        }},
    {"after", "back in the garden, married",
        [](Tour& tour) {
            tour.Touch("ui_wedding/btnReturn");
            UntilGarden(tour);
            // The garden can be on the screen before the client has learnt of the marriage, so
            // this is awaited separately.
            tour.Until("the marriage", [] { return ClientCouple::Singleton().IsMarried(); });
            tour.Wait(2);
        }},
    {"married", "all doors of the church are open",
        [](Tour& tour) {
            tour.Touch("ui_marry_room/btnClose");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // Leaving the garden leads to the lobby and not to the church, so the church has to be
            // opened once more below.
            tour.UntilShown(UIFlag::ui_marry_lobby);
            tour.Touch("ui_marry_lobby/btnClose");
            OpenChurch(tour);
        }},
};
const Chapter kWeddingChapter("wedding", "new", kWeddingStations);

const std::vector<Station> kWeddingGuestStations = {
    {"lobby", "a married player looks for weddings",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnLove");
            tour.Read("小雨");
        },
        true},
    {"letter", "a relative is about to marry, and writes to her",
        [](Tour& tour) {
            tour.Touch("ui_marry_lobby/btnClose");
            // Nothing she touches brings the letter. It arrives by itself once the lobby is
            // closed.
            tour.UntilShown(UIFlag::ui_marry_letter);
        }},
    {"arrival", "she is one of the guests",
        [](Tour& tour) {
            tour.Touch("ui_marry_letter/btnOK");
            UntilGarden(tour);
            tour.Wait(3);
        }},
    {"petals", "and throws petals at the bride",
        [](Tour& tour) {
            // She does not start the ceremony herself, so this waits until the couple does.
            tour.UntilShown(UIFlag::ui_wedding);
            tour.UntilGone(Tour::kLoadingScreen);
            tour.Find("ui_wedding/btnSaHua");
            tour.Wait(4.5); // Until the camera turns to the guests.
            tour.Touch("ui_wedding/btnSaHua");
            tour.Wait(0.8);
        }},
};
const Chapter kWeddingGuestChapter("wedding-guest", "rich", kWeddingGuestStations);

const std::vector<Station> kProposalStations = {
    {"waiting", "her partner has opened a wedding room",
        [](Tour& tour) {
            FallInLove(tour);
            // Here Kai opens the room by himself, and his invitation may take up to 90 seconds.
            tour.Until(
                "his invitation", [] { return Tour::Sees("ui_marry_create_tips/btnOK"); }, 90);
        },
        true},
    {"groom", "there he is",
        [](Tour& tour) {
            tour.Touch("ui_marry_create_tips/btnOK");
            UntilGarden(tour);
            tour.Read("Kai");
            tour.Wait(2);
        }},
    {"bells", "and he rings the bells",
        [](Tour& tour) {
            tour.UntilShown(UIFlag::ui_wedding);
            tour.UntilGone(Tour::kLoadingScreen);
            // The marriage is already valid while the ceremony is still on the screen, and the
            // last wait lets more of it play.
            tour.Until("the marriage", [] { return ClientCouple::Singleton().IsMarried(); });
            tour.Wait(12);
        }},
};
const Chapter kProposalChapter("proposal", "new", kProposalStations);

} // namespace

} // namespace World
