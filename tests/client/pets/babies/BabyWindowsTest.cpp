/*
 * Drives the windows for the care of babies (feeding, journeys, lessons, names, birth, photos,
 * cards and the house) and compares what they show with the state of the world. Tests that prepare
 * a state write it into the server's family through Home and call Tell, so that the client's
 * windows start from it. Actions then go through touches or, for the partner, straight to the
 * server with Ask. Since answers take frames to arrive, the tests wait for a text or a window
 * before they check anything.
 */
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyBagMessages.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/pets/babies/care/UI_BabyActionCardWnd.h"
#include "client/pets/babies/care/UI_BabyDataWnd.h"
#include "client/pets/babies/care/UI_BabyFeedWnd.h"
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"
#include "client/pets/babies/home/UI_BabyEmbryoWnd.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "client/pets/babies/journeys/UI_Baby_ShareCamera.h"
#include "client/pets/babies/journeys/UI_Baby_TravelPrepareWnd.h"
#include "client/pets/babies/study/UI_BabyStudyToolWnd.h"
#include "client/pets/babies/study/UI_BabyStudyWnd.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

using namespace Modules::UI;
using World::BabyFamily;
using World::Nursery;

namespace {

// Short ways to the player's family on the server's side. It holds references only, so it must not
// outlive the game. Child and Baby go by position, not by stage: Baby still names the second entry
// after it has grown up, and at() throws if the family has fewer babies.
struct Home {
    explicit Home(InGame& game) : m_nursery(game.GetWorld().Get<Nursery>()), m_family(m_nursery.Require(game.Me())), m_game(game)
    {}
    BabyInfo& Child() const { return m_family.m_babies.at(0); }
    BabyInfo& Baby() const { return m_family.m_babies.at(1); }
    /// The client hears of what the test has changed.
    void Tell() const
    {
        m_nursery.TellBabies(m_game.Me());
        m_game.Frames(2);
    }

    // Declared before m_family, whose initialiser already uses it.
    Nursery& m_nursery;
    BabyFamily& m_family;
    InGame& m_game;
};

} // namespace

TEST_CASE("food makes a baby a child, and a child with all its energy eats nothing")
{
    InGame game("rich");
    const Home home(game);
    // The baby at 95 needs only one meal to grow up, while the child at 100 is full and must
    // refuse.
    home.Baby().m_nValue = 95;
    home.Child().m_nValue = 100;
    home.Tell();

    UI_BabyFeedWnd::Create(home.Child().m_nID);
    game.UntilShown(UIFlag::ui_baby_feed);
    game.Me().Give(31005, 1);
    game.Touch("ui_baby_feed/m_grid/#2");
    game.ReadKey("活力值已满");
    // The client has to refuse by itself: the full child's meal may not even be sent to the
    // server.
    CHECK(game.Sent<GameMsg_C2S_BabyFeed>().empty());
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The number of meals changes while another window covers the feeding window. Once the mall is
    // hidden, the label must show the new count. The expected text is built from the player's real
    // count, because the player may have owned some of this food before.
    game.Open(UIFlag::ui_mall);
    game.Me().Give(31005, 2);
    game.Frames(2);
    UIManager::HideUIWnd(UIFlag::ui_mall);
    game.Frames(2);
    CHECK(game.TextOf("ui_baby_feed/m_grid/#2/m_labelCount") == Format("x{0}", game.Me().Count(31005)));
    game.Touch("ui_baby_feed/m_btnClose");
    game.UntilGone("ui_baby_feed");

    game.Me().Give(31001, 1);
    UI_BabyFeedWnd::Create(home.Baby().m_nID);
    game.UntilShown(UIFlag::ui_baby_feed);
    game.Touch("ui_baby_feed/m_grid/#1/m_btnUse");
    game.ReadKey("已成长为儿童");
    game.UntilGone("ui_baby_feed");
    CHECK(ClientBaby::Singleton().GetBabyByID(home.Baby().m_nID)->EnumStage() == BabyInfo::Stage::Child);
}

TEST_CASE("a baby is told to grow up first, and a child goes on a journey with food and energy only")
{
    InGame game("rich");
    const Home home(game);
    UI_BabyQuickActionWnd::Create(home.Baby().m_nID);
    game.UntilShown(UIFlag::ui_baby_quick_action);
    game.Touch("ui_baby_quick_action/m_actions5");
    game.ReadKey("喂养到儿童期后开放");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    UIManager::HideUIWnd(UIFlag::ui_baby_quick_action);

    UI_Baby_TravelPrepareWnd::Create(home.Child().m_nID);
    game.UntilShown(UIFlag::ui_baby_travel_prepare);
    game.Touch("ui_baby_travel_prepare/m_travelBtn");
    game.ReadKey("请放入旅行必备的口粮");
    // Both places open the same list of items, so the list must be gone before the next place is
    // touched; otherwise the second choice could fall into the list of the first.
    for (const char* place : {"m_godCell", "m_foodCell"}) {
        game.Touch(std::string("ui_baby_travel_prepare/") + place);
        game.Touch("ui_baby_show_item/m_tabel/#1");
        game.UntilGone("ui_baby_show_item");
    }
    game.Touch("ui_baby_travel_prepare/m_luckyCell");
    game.Touch("ui_baby_show_item/m_btnClose"); // No choice leaves the place empty.
    game.UntilGone("ui_baby_show_item");
    game.Touch("ui_baby_travel_prepare/m_travelBtn");
    game.UntilGone("ui_baby_travel_prepare");
    const std::vector<u32> packed = game.Sent<GameMsg_C2S_BabyTravel>().at(0).travelItem;
    // Three places were opened but only two were filled. The lucky one that was closed without a
    // choice must add no entry, not even a zero, so two items are sent.
    REQUIRE(packed.size() == 2);
    CHECK(packed[1] == 28504);
    // Asks the client's copy of the child, so it also shows that the server's answer has arrived
    // and been applied.
    CHECK(ClientBaby::Singleton().GetBabyByID(home.Child().m_nID)->isTravel);
}

TEST_CASE("a lesson that ends while the window is open adds to the ability, whoever has begun it")
{
    InGame game("rich");
    const Home home(game);
    UI_BabyStudyWnd::Create(home.Child().m_nID);
    game.UntilShown(UIFlag::ui_baby_study);
    game.Touch("ui_baby_study/m_powers1");
    game.Touch("ui_baby_study/m_btnStudy");
    game.ReadKey("加速");
    // Copied as a number before the clock moves, because the server's entry itself changes when
    // the lesson ends.
    const u32 before = home.Child().m_mapAbility[EBabyAbilityType::EBabyAbilityType_Motion].m_nExp;
    // Ten minutes and one second, so the lesson is over without a real wait.
    game.GetWorld().SetTime(game.GetWorld().Now() + 601);
    game.Until("the end of the lesson", [&] { return World::Finger::Reads(Localization::Get("学习完成，")); });
    game.ReadKey("学习");
    const BabyInfo& child = *ClientBaby::Singleton().GetBabyByID(home.Child().m_nID);
    // The client's value is compared with the server's earlier one, so the gain must have reached
    // the client.
    CHECK(child.m_mapAbility.Find(EBabyAbilityType::EBabyAbilityType_Motion)->m_nExp > before);
}

TEST_CASE("the open windows follow what the partner does for the little ones")
{
    constexpr u32 kFood = 31001, kTutor = 31008;
    InGame game("rich");
    // The partner acts on the server only and has no windows here. The food and the tutor are
    // given to him because he is the one who uses them up.
    World::Player& husband = game.GetWorld().Prepare("richboy", "secret1");
    husband.Give(kFood, 1);
    husband.Give(kTutor, 1);
    const Home home(game);
    const u32 baby = home.Baby().m_nID, child = home.Child().m_nID;
    home.Baby().m_nValue = 95;
    home.Tell();
    UI_BabyFeedWnd::Create(baby);
    game.UntilShown(UIFlag::ui_baby_feed);
    REQUIRE(husband.Ask(GameMsg_C2S_BabyFeed(baby, kFood, 1)));
    game.ReadKey("已成长为儿童");
    game.UntilGone("ui_baby_feed");

    UI_BabyFixNameWnd::Create(baby);
    game.UntilShown(UIFlag::ui_baby_fix_name);
    REQUIRE(husband.Ask(GameMsg_C2S_BabyChangeName(baby, "Pip")));
    // Looks for the name within the label, which may hold other text as well.
    game.Until("the new name", [&] { return game.TextOf("ui_baby_fix_name/m_labelOldName").find("Pip") != std::string::npos; });
    game.Touch("ui_baby_fix_name/m_btnCancel");
    for (const UIFlag window : {UIFlag::ui_baby_feed, UIFlag::ui_baby_study, UIFlag::ui_baby_bag, UIFlag::ui_baby_mall}) {
        // Each window gets a name of its own, such as "Pip of ui_baby_bag". With one name for all
        // four, a window that merely reads the name on opening would pass without following the
        // change.
        const std::string shown(NameOf(window)), name = "Pip of " + shown;
        game.Open(window, {.data = child});
        REQUIRE(husband.Ask(GameMsg_C2S_BabyChangeName(child, name)));
        game.Until("the new name", [&] { return game.TextOf(shown + "/m_labelName") == name; });
        UIManager::HideUIWnd(window);
    }

    constexpr auto kLesson = EBabyAbilityType::EBabyAbilityType_Motion;
    REQUIRE(husband.Ask(GameMsg_C2S_BabyStudy(child, kLesson)));
    // Gives the client time to hear of the lesson before the window that speeds it up is opened
    // for it.
    game.Frames(3);
    UI_BabyStudyToolWnd::Create(child);
    game.UntilShown(UIFlag::ui_baby_study_tool);
    REQUIRE(husband.Ask(GameMsg_C2S_BabyStudySpeed(child, kTutor, kLesson)));
    // The partner's tutor leaves nothing to speed up, so the window must close without a touch.
    game.UntilGone("ui_baby_study_tool");
}

TEST_CASE("gems stand in for points that a new name lacks")
{
    struct Purse {
        u64 m_points, m_gems;
        const char *m_shownPoints, *m_shownGems; // Null where the window hides them.
    };
    InGame game("rich");
    const Home home(game);
    // A name costs 50 points, and a gem replaces 10 of them. With 80 points the window shows 50
    // and no gems; with 20 it shows 20 points and 3 gems for the missing 30; with none it shows 5
    // gems alone. With 20 points and only 2 gems the gap cannot be filled, so the plain price of
    // 50 is shown.
    for (const Purse& purse : {Purse{80, 9, "50", nullptr}, {20, 9, "20", "3"}, {0, 9, nullptr, "5"}, {20, 2, "50", nullptr}}) {
        CAPTURE(purse.m_points);
        CAPTURE(purse.m_gems);
        World::Player& me = game.Me();
        for (const auto type : {eConsumeItemType::Pt, eConsumeItemType::Gem}) {
            // Pays away the whole balance first, so that the purse holds exactly the amounts of
            // this case, whatever the player owned or an earlier round left.
            me.Pay(type, me.Count(type));
            me.Give(type, type == eConsumeItemType::Pt ? purse.m_points : purse.m_gems);
        }
        game.Frames(2);
        UI_BabyFixNameWnd::Create(home.Child().m_nID);
        game.UntilShown(UIFlag::ui_baby_fix_name);
        const std::pair<const char*, const char*> prices[] = {{"ui_baby_fix_name/m_pt/m_labelPtPrice", purse.m_shownPoints},
            {"ui_baby_fix_name/m_gem/m_labelGemPrice", purse.m_shownGems}};
        for (const auto& [path, shown] : prices) {
            CHECK(World::Finger::Sees(path) == (shown != nullptr));
            if (shown)
                CHECK(World::Finger::TextOf(path) == shown);
        }
        UIManager::HideUIWnd(UIFlag::ui_baby_fix_name);
        game.UntilGone("ui_baby_fix_name");
    }
}

TEST_CASE("an unborn baby that is sped up can be born at once")
{
    InGame game("rich");
    const Home home(game);
    // The unborn baby takes the place of the second one, so it is the last in the list, where the
    // final check looks for it.
    home.m_family.m_babies.pop_back();
    BabyInfo& embryo = home.m_nursery.Add(home.m_family, BabyInfo::Stage::Embryo, {}, {});
    embryo.m_nSex = 50;
    embryo.m_nTime = game.GetWorld().Now() + 3700; // Two hours have begun.
    home.Tell();
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    UI_BabyEmbryoWnd::Create(embryo.m_nID);
    game.UntilShown(UIFlag::ui_baby_embryo);
    game.Touch("ui_baby_embryo/m_btnSpeedUp");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("宝宝孕育完成");
    game.Touch("ui_baby_embryo/m_btnBorn");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilGone("ui_baby_embryo");
    // The price goes by hours begun: 3700 seconds are one hour and 100 seconds, which costs two
    // hours' worth of gems.
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - 2 * home.m_nursery.Rules().f_AcceleratePregnancyCost);
    CHECK(OwnBabies::All().back()->EnumStage() == BabyInfo::Stage::Baby);
}

TEST_CASE("a shared photo shows the large view without its controls")
{
    constexpr int kSide = 50, kBottom = 30;
    InGame game("rich");
    game.Open(UIFlag::ui_baby_album);
    game.Touch("ui_baby_album/m_uiItemArray0");
    game.Wait(1);
    game.Touch("ui_baby_album/m_shareBtn");
    game.Wait(3); // The touch's spark goes, and the tips.
    // Reads back the file that the share camera has written.
    const Shared<Texture> shared = DecodePicture(Files::Read(Files::InData(UI_Baby_ShareCamera::kFile)).value_or(""));
    REQUIRE(shared);

    // Hides the same controls by hand and captures the screen again from the margins 50 and 30, in
    // the size of the shared picture. The two must agree in every pixel, so a control left in the
    // photo or a shifted cut-out would show.
    for (const char* control : {"m_shareBtn", "m_deleteBtn", "m_shareTip", "m_shareBack"})
        game.Find(std::string("ui_baby_album/") + control).SetActive(false);
    // The hidden controls leave the screen only when a new frame is drawn.
    game.Frames(1);
    CHECK(shared->Pixels() == Screen::Capture(kSide, kBottom, shared->Width(), shared->Height())->Pixels());
}

TEST_CASE("a parent and the child that it carries play a card for two, which is used up")
{
    constexpr u32 kHighFive = 36020;
    InGame game("rich");
    const Home home(game);
    World::HostRoom(game);
    ClientBaby::Singleton().Carry(home.Child().m_nID, true);
    game.Until("the child on the arm", [] { return bool(OwnBabies::GetCarriedBaby()); });
    game.Wait(2);
    // The starting number of cards is not fixed here, so the test compares with the count before
    // and expects exactly one less.
    const u64 cards = game.Me().Count(kHighFive);
    UI_BabyActionCardWnd::Create(home.Child().m_nID);
    game.UntilShown(UIFlag::ui_baby_action_card);
    game.Touch("ui_baby_action_card/m_grid/#1/m_btnUse");
    game.UntilGone("ui_baby_action_card");
    CHECK(game.Me().Count(kHighFive) == cards - 1);
}

TEST_CASE("a baby whose time has run out leaves the open house")
{
    InGame game("rich");
    const Home home(game);
    game.Open(UIFlag::ui_baby_house);
    // Gives 0 as long as the scene does not exist, so the wait can begin before the house has
    // loaded.
    const auto models = [] { return BabyHouseScene::s_instance() ? BabyHouseScene::s_instance()->BabyModels().size() : 0; };
    game.Until("both", [&] { return models() == 2; });
    // Tell is left out on purpose here: the world must notice by its own clock that the time is up
    // and pass it on to the open house.
    home.Baby().m_nForgetTime = game.GetWorld().Now() + 1;
    game.Until("one of them", [&] { return models() == 1; });
    CHECK_FALSE(game.Sees("ui_baby_house/m_babyCtrls1"));
}

TEST_CASE("a dancer keeps her place on a stage when she wants to play a card with her child")
{
    InGame game("rich");
    const Home home(game);
    ClientBaby::Singleton().Carry(home.Child().m_nID, true);
    World::VisitBeach(game);
    World::DanceOnStage(game, 2);
    UI_BabyActionCardWnd::Create(home.Child().m_nID);
    game.Touch("ui_baby_action_card/m_grid/#1/m_btnUse");
    game.ReadKey("请先解除当前动作再执行此操作。");
    const Room::RoomBase& room = *AppInterface::GetRoomModule().GetRoom();
    // The message alone would not be enough: the refused card must also leave the dance running.
    CHECK(room.Doings().Of(*room.LocalPlayer()) == Room::Activity::Dance);
}
