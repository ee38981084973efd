/*
 * Tours life with babies in five chapters: a day at home, souvenirs of journeys, a birth, a
 * visitor and a child taken into a room. Stations touch the windows or the scene itself, then wait
 * for a window, a message or a change in the client's own list of babies. Inside a chapter a
 * station usually begins by closing what the one before it opened, so order matters. The first
 * station of each chapter sets up the place it needs, and the birth and visitor chapters also
 * change the world beforehand.
 */
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/pets/babies/home/UI_BabyHouseWnd.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/babies/OwnBabies.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/UIManager.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/BabyHouse.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

// Position of the child that the home stations touch. They share it so that feeding, lesson, data
// and packing concern the same one.
constexpr std::size_t kChild = 0;

const std::vector<Station> kHomeStations = {
    {"house", "the babies are at home with their cat", [](Tour& tour) { OpenBabyHouse(tour); }, true},
    {"menu", "there is much to do with a child", [](Tour& tour) { TouchBaby(tour, kChild); }},
    {"feeding", "the child has its lunch",
        [](Tour& tour) {
            // The string picks the entry of the child's menu and the flag names the window
            // expected from it. The menu has to be open, which the station before sees to by
            // touching the child.
            ChooseForBaby(tour, "1", UIFlag::ui_baby_feed);
            tour.Wait(0.5);
            tour.Touch("ui_baby_feed/m_grid/#1/m_btnUse");
            tour.ReadKey("喂养成功");
            tour.Wait(0.8);
        }},
    {"lesson", "it learns to talk",
        [](Tour& tour) {
            // The feeding window is closed before the child is touched again, as the menu comes
            // from a touch on the child in the scene.
            tour.Touch("ui_baby_feed/m_btnClose");
            TouchBaby(tour, kChild);
            ChooseForBaby(tour, "3", UIFlag::ui_baby_study);
            tour.Touch("ui_baby_study/m_btnStudy");
            // This text appearing shows that the lesson is running. The next station relies on
            // that, because the same button then opens the tools.
            tour.ReadKey("加速");
            tour.Wait(1.5);
        }},
    {"tools", "a picture book helps",
        [](Tour& tour) {
            tour.Touch("ui_baby_study/m_btnStudy");
            tour.UntilShown(UIFlag::ui_baby_study_tool);
        }},
    {"learnt", "the lesson is over, and she reads what more of them would bring",
        [](Tour& tour) {
            // Using the tool ends the lesson and closes the tool window. Its disappearance is
            // awaited before the study window below is touched.
            tour.Touch("ui_baby_study_tool/m_grid/#1/m_btnUse");
            tour.UntilGone("ui_baby_study_tool");
            tour.Touch("ui_baby_study/m_btnPowerDesc");
            tour.UntilShown(UIFlag::ui_baby_power_detail);
        }},
    {"rank", "other couples have clever children too",
        [](Tour& tour) {
            tour.Touch("ui_baby_power_detail/m_btnClose");
            tour.Touch("ui_baby_study/m_btnRank");
            tour.UntilShown(UIFlag::ui_baby_rank);
            tour.UntilPreviews();
            tour.Wait(1);
        }},
    {"data", "everything about the child",
        [](Tour& tour) {
            // The ranking lies above the study window, so it is left first. Both must be gone
            // before the child can be touched.
            tour.Touch("ui_baby_rank/goBackBtn");
            tour.Touch("ui_baby_study/m_buttonClose");
            TouchBaby(tour, kChild);
            ChooseForBaby(tour, "6", UIFlag::ui_baby_data);
        }},
    {"name", "a new name costs points",
        [](Tour& tour) {
            tour.Touch("ui_baby_data/m_btnChangeName");
            tour.Type("ui_baby_fix_name/m_inputNewName", "Luna");
        }},
    {"packing", "the child packs for a journey",
        [](Tour& tour) {
            // The new name is confirmed here and not in the station that types it, so that one
            // ends with the name still in the field.
            tour.Touch("ui_baby_fix_name/m_btnConfirm");
            tour.ReadKey("改名成功");
            // The detail view is closed through a window of its own, and the data window after
            // that. The child is touched once all of them are out of the way.
            tour.Touch("ui_baby_data/m_btnCloseDetail");
            tour.Touch("ui_baby_close_detail/m_btnClose");
            tour.Touch("ui_baby_data/m_btnClose");
            TouchBaby(tour, kChild);
            ChooseForBaby(tour, "5", UIFlag::ui_baby_travel_prepare);
            tour.Touch("ui_baby_travel_prepare/m_foodCell");
            tour.UntilShown(UIFlag::ui_baby_show_item);
        }},
    {"journey", "off it goes",
        [](Tour& tour) {
            tour.Touch("ui_baby_show_item/m_tabel/#1");
            tour.UntilGone("ui_baby_show_item");
            tour.Wait(0.5);
        }},
    {"away", "a flag tells that the child is away",
        [](Tour& tour) {
            // The journey starts here, with the food chosen in the station before. The message and
            // the closing window together show that it was accepted.
            tour.Touch("ui_baby_travel_prepare/m_travelBtn");
            tour.ReadKey("您的宝宝开始旅行啦~");
            tour.UntilGone("ui_baby_travel_prepare");
        }},
};
const Chapter kHomeChapter("baby-home", "rich", kHomeStations);

const std::vector<Station> kSouvenirStations = {
    {"album", "the photos of earlier journeys",
        [](Tour& tour) {
            OpenBabyHouse(tour);
            tour.Touch("ui_baby_house/m_btnPhoto");
            tour.UntilShown(UIFlag::ui_baby_album);
            tour.Touch("ui_baby_album/m_nextBtn");
            tour.Touch("ui_baby_album/m_preBtn");
            // Paging forward and back should end on the first page again. The last of its photos
            // being within reach shows that the page has settled, so the next station can touch
            // one.
            tour.Until("the last photo", [] { return Finger::Reaches("ui_baby_album/m_uiItemArray5"); });
        },
        true},
    {"photo", "one of them in large", [](Tour& tour) { tour.Touch("ui_baby_album/m_uiItemArray0"); }},
    {"souvenirs", "the babies have found some of them",
        [](Tour& tour) {
            tour.Touch("ui_baby_album/m_shareBtn");
            // Deleting concerns the photo opened in large by the station before, and the message
            // is read before the album is left.
            tour.Touch("ui_baby_album/m_deleteBtn");
            tour.ReadKey("照片删除成功");
            tour.Touch("ui_baby_album/m_backBtn");
            tour.Touch("ui_baby_house/m_btnBook");
            tour.UntilShown(UIFlag::ui_baby_handbook);
        }},
    {"reward", "a find is rewarded once",
        [](Tour& tour) {
            tour.Touch("ui_baby_handbook/m_table/#3");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
    {"romper", "a child shows what an item of the shop looks like",
        [](Tour& tour) {
            constexpr u32 kBearRomper = 26001;
            // The reward window of the station before is still open and is hidden before the item
            // window is created directly, without going through the shop.
            Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
            Modules::UI::UI_ItemInfoWnd::Create(kBearRomper);
            tour.UntilShown(UIFlag::ui_item_info);
            tour.Wait(1.5);
        }},
};
const Chapter kSouvenirChapter("baby-souvenirs", "rich", kSouvenirStations);

/// The younger one leaves the family, so that there is room for another.
void MakeRoom(Tour& tour)
{
    // The nursery's list is shortened first, and then the client is told. With two babies,
    // pop_back leaves the first one, so the list must not be empty. The certificate is handed over
    // as well, for the second child to come.
    Nursery& nursery = tour.GetWorld().Get<Nursery>();
    nursery.Require(tour.Me()).m_babies.pop_back();
    nursery.TellBabies(tour.Me());
    tour.Me().Give(Modules::UI::UI_BabyHouseWnd::SecondChildCertificateId);
    // The client's list follows the nursery's with a delay. Opening the house earlier could still
    // show two babies and no free bed.
    tour.Until("one child", [] { return OwnBabies::All().size() == 1; });
}

const std::vector<Station> kEmbryoStations = {
    {"waiting", "a second baby is on its way",
        [](Tour& tour) {
            MakeRoom(tour);
            OpenBabyHouse(tour, 1);
            tour.Touch("ui_baby_house/m_btnBedName");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_baby_embryo);
        },
        true},
    {"chances", "a sprout makes a boy likelier",
        [](Tour& tour) {
            tour.Touch("ui_baby_embryo/m_btnChangeSex");
            tour.UntilShown(UIFlag::ui_baby_change_sex);
            tour.Wait(0.5);
        }},
    {"ready", "gems shorten the wait",
        [](Tour& tour) {
            tour.Touch("ui_baby_change_sex/m_btnClose");
            tour.Touch("ui_baby_embryo/m_btnSpeedUp");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // The button for the birth is just looked for here. It is touched two stations later,
            // after the star sign has been read.
            tour.Find("ui_baby_embryo/m_btnBorn");
        }},
    {"signs", "the hour decides the star sign",
        [](Tour& tour) {
            tour.Touch("ui_baby_embryo/m_btnStarDetail");
            tour.UntilShown(UIFlag::ui_baby_star_detail);
        }},
    {"born", "the baby is there",
        [](Tour& tour) {
            tour.Touch("ui_baby_star_detail/m_btnClose");
            tour.Touch("ui_baby_embryo/m_btnBorn");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // The newborn is the last in the client's list, behind the child that stayed. The
            // stage is checked as well, since an entry may be there before the birth is over.
            tour.Until("the baby", [] { return OwnBabies::All().back()->EnumStage() == BabyInfo::Stage::Baby; });
            tour.Touch("UI_MessageBox/m_BtnOnlyOK");
            tour.Wait(1);
        }},
};
const Chapter kEmbryoChapter("baby-birth", "rich", kEmbryoStations);

const std::vector<Station> kVisitorStations = {
    {"visitor", "in the afternoon a friend's baby comes to play",
        [](Tour& tour) {
            constexpr int kAfternoon = 15;
            // Sets the world's clock to 15:00 local time of the current day, in seconds. On day
            // 100 with a time zone of 8 this is (2400 + 15 - 8) * 3600 = 8665200. It happens
            // before the house is opened, so that the house finds the afternoon on entering.
            tour.GetWorld().SetTime((tour.GetWorld().Today() * 24 + kAfternoon - Finger::kTimeZone) * 3600);
            OpenBabyHouse(tour);
            tour.Until("the visitor", [] {
                // The model may be absent at first and then still be loading. Both cases keep the
                // wait going, so the next station can touch the visitor.
                const Baby* visitor = BabyHouseScene::s_instance()->friendBabyModel();
                return visitor && visitor->IsDone();
            });
            tour.Wait(1);
        },
        true},
    {"souvenir", "a guest does not leave without a souvenir",
        [](Tour& tour) {
            const BabyHouseScene& house = *BabyHouseScene::s_instance();
            // The visitor is touched in the scene, through the house's own camera. The point is
            // raised by 0.25 above the model's position to meet the body and not the spot it
            // stands on. The model is used unchecked, which rests on the wait in the station
            // before.
            TouchScene(tour, *house.CameraObj(), house.friendBabyModel()->gameObject->Position() + Vec3(0, 0.25f, 0));
            tour.Touch("ui_baby_house/m_btnSendFriend");
            tour.UntilShown(UIFlag::ui_baby_show_item);
            tour.Wait(0.5);
        }},
    {"thanks", "and the friends say thank you",
        [](Tour& tour) {
            tour.Touch("ui_baby_show_item/m_tabel/#1");
            tour.UntilShown(UIFlag::ui_item_reward);
        }},
};
const Chapter kVisitorChapter("baby-visitor", "rich", kVisitorStations);

const std::vector<Station> kCompanyStations = {
    {"which", "she may take one of her babies along",
        [](Tour& tour) {
            HostRoom(tour, 2);
            Modules::UI::UIManager::Open(UIFlag::ui_baby_quick_carry);
            tour.UntilShown(UIFlag::ui_baby_quick_carry);
        },
        true},
    {"company", "the child stands beside her",
        [](Tour& tour) {
            tour.Touch("ui_baby_quick_carry/m_babyGrid/#1/btnCarry");
            tour.UntilGone("ui_baby_quick_carry");
            tour.Wait(3);
        }},
    {"cards", "they can do something together",
        [](Tour& tour) {
            // The child is looked up by her own role id among the babies in the room. It must
            // already have been taken along, as the entry and its model are read without a test.
            const Ref<Room::RoomBabyInfo> carried = UntilInRoom(tour).BabyControl().GetRoomBabyInfo(tour.Me().Id());
            // The aim is 0.3 above the child's position, a little higher than for the visitor at
            // home.
            TouchInRoom(tour, carried->baby->gameObject->Position() + Vec3(0, 0.3f, 0));
            tour.UntilShown(UIFlag::ui_baby_quick_action);
            ChooseForBaby(tour, "7", UIFlag::ui_baby_action_card);
        }},
    {"together", "a high five",
        [](Tour& tour) {
            tour.Touch("ui_baby_action_card/m_grid/#1/m_btnUse");
            tour.UntilGone("ui_baby_action_card");
            tour.Wait(1.2);
        }},
    {"view", "the child takes her place",
        [](Tour& tour) {
            // The high five was started just 1.2 seconds before the last station ended. This
            // longer pause comes before the view is switched to the child.
            tour.Wait(4);
            tour.Touch("ui_room_common/btnBabyView");
            tour.Wait(3);
        }},
    {"dance", "and dances in a round",
        [](Tour& tour) {
            // The round is started and then danced up to the given mark, not to its end. The next
            // station carries it on to the settlement.
            StartRound(tour, eDanceGameMode::Bubble);
            DanceUntil(tour, 8);
        }},
    {"settlement", "it hears how well it has danced",
        [](Tour& tour) {
            UntilSettlement(tour);
            tour.Wait(1);
        }},
};
const Chapter kCompanyChapter("baby-company", "rich", kCompanyStations);

} // namespace

} // namespace World
