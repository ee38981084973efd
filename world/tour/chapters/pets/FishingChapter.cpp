/*
 * Follows a player who fishes, in two separate walks. The first casts in the town's canal, lands a
 * fish, then goes through her aquarium, her sister's and the exchange. The second asks Koa on the
 * beach about waters, kinds and tasks, then casts from his pier and stops there. Within a walk
 * each station closes what the earlier ones left open before it goes on, so stations cannot be
 * moved about freely.
 */
#include "client/core/app/AppInterface.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/UIManager.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/ProfileSteps.h"

namespace World {

namespace {

const std::vector<Station> kFishingStations = {
    {"canal", "the canal of the town is full of fish",
        [](Tour& tour) {
            EnterOnlineCity(tour);
            Stroll(tour);
            // The avatar is set down at the water directly, without walking there. The fishing
            // button is looked for after that and left untouched, so that this station ends with
            // it on screen and the next one presses it.
            UntilInRoom(tour).LocalPlayer()->Body().SetLocalPosition({0, 0, 17.5f});
            tour.Find("ui_fishing_enter/m_btnFish");
        },
        true},
    {"bait", "she chooses a bait",
        [](Tour& tour) {
            tour.Touch("ui_fishing_enter/m_btnFish");
            tour.Touch("ui_fishing_bait/m_Grid/#2/m_BtnEquip");
        }},
    {"waiting", "the ring closes slowly",
        [](Tour& tour) {
            tour.Touch("ui_fishing_bait/btnOK");
            tour.Until("the cast", [] { return Tour::Sees("ui_fishing_common/m_Obj_Cell"); });
            tour.Wait(1.2);
        }},
    {"caught", "and a fish hangs on the line",
        [](Tour& tour) {
            // The length of the wait is asked from ClientFish once the line is out, so it is not a
            // fixed number. It comes on top of the 1.2 seconds of the station before: if
            // FishSecond() gave 3, the text would be touched at least 4.2 seconds after the cast
            // was seen.
            tour.Wait(ClientFish::Singleton().FishSecond());
            tour.TouchText("Pull!");
            tour.UntilShown(UIFlag::ui_fish_endfishreward);
            tour.Wait(1);
        }},
    {"home", "at home her fish have an aquarium",
        [](Tour& tour) {
            Modules::UI::UIManager::HideUIWnd(UIFlag::ui_fish_endfishreward);
            tour.Touch("ui_fishing_common/m_Close");
            // A button of the town's own window has to be found again before the profile is
            // opened, so the script does not run ahead while fishing is still closing.
            tour.Find("ui_japan/btnChangeRoom");
            OpenOwnProfile(tour);
            tour.Touch("ui_personal_info_new/m_SpriteAquarium");
            tour.UntilShown(UIFlag::ui_aquarium);
            tour.Wait(6);
        }},
    {"feeding", "they are hungry",
        [](Tour& tour) {
            tour.Touch("ui_aquarium/m_Btn_Feed");
            tour.Wait(2.6);
        }},
    {"fish house", "what she has caught so far", [](Tour& tour) { tour.Touch("ui_aquarium/m_Btn_FishHourse"); }},
    {"recycling", "some fish become meat", [](Tour& tour) { tour.Touch("ui_aquarium_fishhourse/m_Grid/#1/m_Btn_ReUse"); }},
    {"larger", "stones make the aquarium larger",
        [](Tour& tour) {
            // The recycling started two stations ago is called off first. Then the fish house is
            // left, because the button for more room belongs to the aquarium window.
            tour.Touch("ui_aquarium_fishhourse/m_Btn_ReUseChancel");
            tour.Touch("ui_aquarium_fishhourse/m_Btn_MainReturn");
            tour.Touch("ui_aquarium/m_Btn_AddCap");
            tour.Touch("ui_aquarium_extend/btnOK");
            // The extension window stays open with this number in it. The log station closes it.
            tour.Read("11");
        }},
    {"log", "who has been here",
        [](Tour& tour) {
            tour.Touch("ui_aquarium_extend/btnTopClose");
            tour.Touch("ui_aquarium/m_Btn_Data");
            tour.UntilShown(UIFlag::ui_aquarium_data);
        }},
    {"family", "her family has fish too",
        [](Tour& tour) {
            tour.Touch("ui_aquarium_data/m_Btn_Close");
            tour.Touch("ui_aquarium/m_Btn_Visit");
            tour.UntilShown(UIFlag::ui_aquarium_family);
            tour.Read("Little sister");
        }},
    {"visit", "she feeds her sister's fish",
        [](Tour& tour) {
            tour.Touch("ui_aquarium_family/m_Obj_Grid/#2/m_Btn_Visit");
            tour.UntilShown(UIFlag::ui_aquarium_other);
            tour.Wait(3);
            tour.Touch("ui_aquarium_other/m_Btn_Feed");
            tour.Wait(2);
        }},
    {"exchange", "what the fish have brought buys new wings",
        [](Tour& tour) {
            // The windows are closed in the reverse of the order in which they were opened, first
            // the sister's aquarium and then the family list, until her own aquarium with its
            // exchange button is in front.
            tour.Touch("ui_aquarium_other/m_Btn_Return");
            tour.Touch("ui_aquarium_family/m_Btn_Close");
            tour.Touch("ui_aquarium/m_Btn_Exchange");
            // The previews have to be ready before the wings are picked, or the pause after it
            // would show an unfinished picture.
            tour.UntilPreviews();
            tour.TouchText("Raven Wings");
            tour.Wait(1);
        }},
};
const Chapter kFishingChapter("fishing", "rich", kFishingStations);

const std::vector<Station> kFishermanStations = {
    {"fisherman", "Koa knows all about fishing",
        [](Tour& tour) {
            TravelToBeach(tour);
            TalkTo(tour, "Koa");
            tour.Wait(0.7);
        },
        true},
    {"waters", "he tells where they bite",
        [](Tour& tour) {
            // The entries 11, 12 and 14 are all chosen from this one dialog. It stays open behind
            // the windows it leads to, and each later station closes its window to get back to it,
            // until the pier station ends the talk.
            tour.Touch("ui_npc_dialog/m_grid/11");
            tour.UntilShown(UIFlag::ui_fishing_catch);
            tour.TouchText("Beach");
        }},
    {"fish", "one of them from all sides",
        [](Tour& tour) {
            tour.Touch("ui_fishing_catch/m_Grid3/#2");
            tour.UntilShown(UIFlag::ui_fish_info);
            tour.Wait(1);
            // The drag runs 260 along x and not at all along y, so the fish is turned sideways.
            tour.Drag("ui_fish_info/m_FishCtr", {260, 0});
        }},
    {"handbook", "the handbook knows twelve kinds",
        [](Tour& tour) {
            tour.Touch("ui_fish_info/m_btnClose");
            tour.Touch("ui_fishing_catch/m_Close");
            tour.Touch("ui_npc_dialog/m_grid/12");
            tour.UntilShown(UIFlag::ui_fishing_handbook);
            tour.Wait(1);
        }},
    {"task", "he wants something, too",
        [](Tour& tour) {
            tour.Touch("ui_fishing_handbook/m_Close");
            tour.Touch("ui_npc_dialog/m_grid/14");
            tour.UntilShown(UIFlag::ui_fishing_quest);
        }},
    {"pier", "so she tries her luck at the end of his pier",
        [](Tour& tour) {
            tour.Touch("ui_fishing_quest/m_Close");
            tour.Touch("ui_npc_dialog/m_btnFullscreen");
            // The talk has to be over before the avatar is moved to the end of the pier, where the
            // fishing button is then expected.
            tour.UntilGone("ui_npc_dialog");
            PutAvatar(tour, {12, 0.3f, -14});
            tour.Touch("ui_fishing_enter/m_btnFish");
            tour.Touch("ui_fishing_bait/m_Grid/#3/m_BtnEquip");
            tour.Touch("ui_fishing_bait/btnOK");
            // The same sign of a cast as at the canal. This walk ends while the line is out, so
            // nothing is pulled in and no reward has to be closed.
            tour.Until("the cast", [] { return Tour::Sees("ui_fishing_common/m_Obj_Cell"); });
            tour.Wait(1.2);
        }},
};
const Chapter kFishermanChapter("fisherman", "rich", kFishermanStations);

} // namespace

} // namespace World
