/*
 * Tests the demo world as a whole: its clock, its lock and state file, its accounts and residents,
 * and the way it answers, refuses or fails requests. Some tests run a full InGame with a client,
 * others a bare DemoWorld, which shows that the world does not need the client's tables. Tests of
 * saving build several worlds one after the other on the same options; the end of one block must
 * come before the next world, since a running world holds the lock.
 */
#include <filesystem>
#include <set>

#include <doctest/doctest.h>
#include <fcntl.h>
#include <nlohmann/json.hpp>
#include <sys/file.h>
#include <unistd.h>

#include "client/app/login/ClientLogin.h"
#include "client/config/ConfigAssetItem.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/UIFlag.h"
#include "client/net/CGameClient.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/io/Files.h"
#include "engine/scene/Loop.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/chat/Talk.h"
#include "world/core/Inventory.h"

namespace {

// A record that only this test knows. The world must carry it through a run in which nobody asks
// for its type.
struct TestDiary {
    std::map<u32, std::string> m_pages;
    FIELDS(m_pages)
};

/// A message that no area can ever handle, because only servers send it.
using Unanswerable = GameMsg_S2C_RequireCreateRole;

// Gives 0 when the call is not refused. Other exceptions pass through and fail the test.
u32 RefusalOf(const std::function<void()>& call)
{
    try {
        call();
        return 0;
    } catch (const World::Refusal& refusal) {
        return refusal.m_code;
    }
}

u32 StackableItem(World::DemoWorld& world)
{
    return world.Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::SmallHorn);
}

} // namespace

TEST_CASE("a prepared account is in the game, and both clocks follow the frames and the time that a test sets")
{
    // The callback changes the account in the world, and the client must then show the 77 gold
    // without asking for it.
    InGame game("rich", [](World::Player& player) { player.Role().m_nGold = 77; });
    const ClientPlayer& client = ClientPlayer::Singleton();
    CHECK(client.m_RoleInfo->m_strRoleName == "Aurelia");
    CHECK(client.m_RoleInfo->m_nGold == 77);

    const i64 start = game.GetWorld().Now();
    game.Wait(60);
    // Both sides count whole seconds, so a frame may end just before or just after a full one.
    CHECK(std::abs(game.GetWorld().Now() - (start + 60)) <= 1);
    CHECK(std::abs(ServerClock::SavedServerTime() - game.GetWorld().Now()) <= 1);

    game.GetWorld().SetTime(start + 86400);
    game.Frames(1);
    // One frame is enough for the client to take over the new time, here without any tolerance.
    CHECK(ServerClock::SavedServerTime() == start + 86400);
}

TEST_CASE("a world that cannot read its accounts does not start, and leaves their file alone")
{
    Game game;
    const std::string state = game.Folder() + "/state.json";
    const auto start = [&] { World::DemoWorld world({.m_content = DemoContent::Folder(), .m_state = state}); };
    std::filesystem::create_directory(state); // It is there, and not even root can read it.
    CHECK_THROWS_WITH(start(), doctest::Contains("cannot be read"));
    std::filesystem::remove(state);
    // The file breaks off in the middle of its JSON. A world that started with no accounts instead
    // would overwrite it at its end, so the last check compares the text.
    Files::Write(state, R"({"accounts": {)");
    CHECK_THROWS_WITH(start(), doctest::Contains("cannot be read"));
    CHECK(Files::Read(state) == R"({"accounts": {)");
}

TEST_CASE("a world lives in its machine's time zone, and catches up after a sleep of the computer")
{
    const Game game;
    setenv("TZ", "XYZ+4", 1); // So many hours west of UTC.
    tzset();
    World::DemoWorld world({.m_content = DemoContent::Folder()});
    // The zone of the process must be restored for the tests that follow. The world has already
    // taken its offset, which is why it still says -4 below.
    unsetenv("TZ");
    tzset();
    CHECK(world.TimeZone() == -4);
    const i64 now = std::time(nullptr);
    // The world is set an hour behind the computer's clock, and a single step has to make up the
    // 3600 seconds.
    world.SetTime(now - 3600); // The steady clock has stood still for so long.
    world.Step();
    CHECK(std::abs(world.Now() - now) <= 5);
}

TEST_CASE("two worlds cannot have the same accounts at a time")
{
    Game game;
    const World::DemoWorld::Options options{.m_content = DemoContent::Folder(), .m_state = game.Folder() + "/state.json"};
    {
        // The second world fails although it runs in the same process, so the lock has to belong
        // to the open file and not to the process.
        const World::DemoWorld first(options);
        CHECK_THROWS_WITH(World::DemoWorld{options}, doctest::Contains("another demo world is running on the accounts"));
        // The lock lies beside the state file, under its name with ".lock" added, and tells the
        // process id.
        CHECK(Files::Read(options.m_state + ".lock") == std::to_string(getpid()) + "\n");
    }
    const std::string earlier = game.Folder() + "/world.lock"; // It is all that the first versions held.
    const int held = open(earlier.c_str(), O_RDWR | O_CREAT, 0600);
    // flock belongs to this one opening of the file, so a world that opens it again in the same
    // process is still kept out.
    REQUIRE(flock(held, LOCK_EX) == 0);
    CHECK_THROWS_WITH(World::DemoWorld{options}, doctest::Contains("another demo world is running on the accounts"));
    close(held);
    {
        // The state file is called "world", so its own lock and the earlier lock are both
        // world.lock. The world must not lock itself out by taking that file twice.
        const World::DemoWorld other(
            {.m_content = DemoContent::Folder(), .m_state = game.Folder() + "/world"}); // Its lock is that file.
    }
    // Nothing holds either lock any more, so the files that were left behind do not matter.
    const World::DemoWorld next(options);
}

TEST_CASE("the finger switches the line; a refusal holds for one request only")
{
    InGame game;
    // Only the next request is refused. The line stays 1 after it, and the touches below send a
    // second request that goes through.
    game.RefuseNext<GameMsg_C2S_SwitchLine>(static_cast<u32>(SwitchLineResult::ServerFull));
    std::vector<SwitchLineResult> results;
    Lifetime life;
    ClientLogin::Singleton().SwitchLine(3, life([&](SwitchLineResult result) { results.push_back(result); }));
    game.Frames(2);
    CHECK(results == std::vector{SwitchLineResult::ServerFull});
    CHECK(game.Me().Role().m_nCurLineID == 1);

    game.Open(UIFlag::ui_change_line);
    game.Touch("ui_change_line/m_grid/#2");
    game.Touch("ui_change_line/m_btnConfirm");
    CHECK(game.Sent<GameMsg_C2S_SwitchLine>().at(1).m_line == 2);
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_nCurLineID == 2);
}

TEST_CASE("an unanswered request and an unhandled error are faults of the test")
{
    InGame game;
    CGameClient::Request(Unanswerable());
    // It throws inside a later frame, not here, so the game has to catch it and note it as a
    // fault.
    After(0, [] { throw std::runtime_error("broken"); });
    game.Frames(2);
    const std::vector<std::string> faults = game.TakeFaults();
    REQUIRE(faults.size() == 2);
    // The error comes before the unanswered request, although the request was made first.
    CHECK(faults[0].ends_with("broken"));
    CHECK(faults[1].starts_with("unanswered: MSG_S2C_RequireCreateRole"));
}

TEST_CASE("a handler that cannot take its price refuses with the currency's code")
{
    InGame game;
    game.GetWorld().Handle<GameMsg_C2S_ChangeMood>([](World::Player& player, const GameMsg_C2S_ChangeMood&) {
        // Pay leaves the handler by a refusal when the gems do not suffice. The first call takes
        // 40 of 50, the second finds 10 and leaves them untouched.
        player.Pay(eConsumeItemType::Gem, 40);
        return GameMsg_S2C_ChangeMoodRes();
    });
    CHECK(game.Me().Ask(GameMsg_C2S_ChangeMood(1)));
    CHECK(!game.Me().Ask(GameMsg_C2S_ChangeMood(1)));
    CHECK(game.Logged("with code 203"));
    CHECK(game.Me().Role().m_nGem == 10);
}

TEST_CASE("whoever asks for something that fails is refused, and the error is logged")
{
    InGame game;
    // The return type must be written out: a lambda that only throws would be taken to return
    // nothing.
    game.GetWorld().Handle<GameMsg_C2S_SwitchLine>(
        [](World::Player&, const GameMsg_C2S_SwitchLine&) -> GameMsg_S2C_SwitchLineRes { throw std::runtime_error("broken"); });
    int answers = 0;
    Lifetime life;
    ClientLogin::Singleton().SwitchLine(
        3, life([&](SwitchLineResult result) { answers += result != SwitchLineResult::Success; }));
    game.Frames(2);
    CHECK(answers == 1);
    CHECK(game.TakeFaults().size() == 1);
}

TEST_CASE("whoever enters or leaves a room gets one answer, whatever fails on the way")
{
    InGame game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    const auto fail = [](World::GameRoom&, World::Player&) { throw std::runtime_error("broken"); };
    // The hooks throw after the room has begun its work. Joining and leaving must still take
    // effect and be answered.
    rooms.m_onJoined.emplace_back(fail);
    rooms.m_onLeaving.emplace_back(fail);
    World::GameRoom& room = rooms.Open(ERoomType::Normal, 0, "Hall");
    rooms.Join(room, game.Resident(0));
    GameMsg_C2S_EnterRoom entry;
    entry.m_nRoomID = room.m_id;
    CHECK(game.Me().Ask(entry));
    CHECK(rooms.Of(game.Me()) == &room);
    CHECK(game.Me().Ask(GameMsg_C2S_QuitRoom()));
    CHECK(!rooms.Of(game.Me()));
    // Three hooks have failed: one when the resident joined, one when the player joined and one
    // when she left.
    CHECK(game.TakeFaults().size() == 3);
}

TEST_CASE("items stack, expire and are taken all or nothing, without the client's tables")
{
    Game game;
    World::DemoWorld world({.m_content = DemoContent::Folder(), .m_time = InGame::kStartTime});
    World::Player& player = world.Prepare("new", "secret1");
    const u32 item = StackableItem(world);
    const u32 most = world.Table<Config_t_item>().GetConfig(item)->f_MaxStackCount;
    const u32 gold = world.Table<Config_t_consume>().GetConsumeItemID(eConsumeItemType::Gold);
    const auto stacks = [&] { return std::ranges::count(player.State<World::Inventory>().m_stacks, item, &Item::m_nType); };

    // With the next line this makes most + 2 items: one of the 3 fills up the first stack and two
    // begin a second one.
    player.Give(item, most - 1);
    player.Give(item, 3);
    CHECK(stacks() == 2);
    // Either entry for the item could be met alone, but together they ask for most + 3, one more
    // than there is. The amounts have to be added up before anything is taken, and the gold must
    // stay at 1000.
    CHECK(RefusalOf([&] { player.Take({{gold, 10}, {item, most}, {item, 3}}); }) == World::kNotEnoughItems);
    CHECK(player.Count(gold) == 1000);
    // Takes most + 1 of the most + 2, so a single item is left in a single stack.
    player.Take(item, most + 1);
    CHECK(stacks() == 1);

    // Five items that last 60 seconds join the one that lasts. After exactly 60 seconds they have
    // expired, and the count goes from 6 back to 1.
    player.Give(item, 5, 60);
    CHECK(player.Count(item) == 6);
    world.SetTime(world.Now() + 60);
    RemoveExpiredStacks(player);
    CHECK(player.Count(item) == 1);

    // Gives just the experience that is missing up to the threshold of level 3, so reaching it
    // exactly must be enough.
    player.Give(eConsumeItemType::Exp, world.Table<Config_t_level>().GetConfig(3)->f_RoleExp - player.Role().m_nExp);
    CHECK(player.Level() == 3);
    // The client's table was never loaded, so the world has used its own.
    CHECK(!ConfigAssetItem::Singleton().GetConfig("t_item"));
}

TEST_CASE("the residents are dressed for their sex, and not all alike")
{
    Game game;
    World::DemoWorld world({.m_content = DemoContent::Folder()});
    std::set<std::vector<u32>> looks;
    for (World::Player* resident : world.Residents()) {
        CAPTURE(resident->Name());
        std::vector<u32> look;
        for (const auto& [item, dye] : resident->Worn()) {
            const Sex_Type sex = world.Table<Config_t_item>().GetConfig(item)->f_SexNeed;
            // The inner parentheses are needed, because CHECK cannot take an || apart.
            CHECK((sex == resident->Sex() || sex == Sex_Type::Both));
            look.push_back(item);
        }
        CHECK(look.size() >= 4);
        looks.insert(look);
    }
    // The set keeps equal looks once, so at least four different ones are among the residents.
    CHECK(looks.size() >= 4);
}

TEST_CASE("accounts and records are saved, also when a run of the world never asks for them")
{
    Game game;
    const World::DemoWorld::Options options{.m_content = DemoContent::Folder(), .m_state = game.Folder() + "/state.json"};
    {
        World::DemoWorld world(options);
        World::Player& player = world.Prepare("new", "secret1");
        player.Give(StackableItem(world), 7);
        player.State<TestDiary>().m_pages[3] = "mine";
        world.State<TestDiary>().m_pages[1] = "everybody's";
    }
    {
        // This run reads the file and saves it at its end without ever naming TestDiary. Records
        // of a type that it has not met must be written back as they were.
        const World::DemoWorld untouched(options);
    }
    World::DemoWorld world(options);
    World::Player* player = world.FindPlayer("Nova");
    REQUIRE(player);
    CHECK(player->Count(StackableItem(world)) == 7);
    CHECK(player->State<TestDiary>().m_pages == std::map<u32, std::string>{{3, "mine"}});
    CHECK(world.State<TestDiary>().m_pages.at(1) == "everybody's");
    CHECK(world.Residents().size() == 12);
    CHECK(!world.Residents().front()->Worn().empty());
}

TEST_CASE("a new role id is nobody else's, although an account has gone from the file")
{
    Game game;
    const World::DemoWorld::Options options{.m_content = DemoContent::Folder(), .m_state = game.Folder() + "/state.json"};
    {
        World::DemoWorld world(options);
        world.Prepare("new", "");
        world.Prepare("newboy", "");
    }
    nlohmann::json state = nlohmann::json::parse(*Files::Read(options.m_state));
    // An id taken from the number of accounts would now collide. With 12 residents the two
    // newcomers would be 13 and 14; after the first has gone, 13 accounts remain and the next
    // number would again be 14.
    REQUIRE(state["accounts"].erase("new") == 1);
    Files::Write(options.m_state, state.dump());
    World::DemoWorld world(options);
    CHECK(world.Prepare("new", "").Id() != world.FindPlayer("Nico")->Id());
}

TEST_CASE("what residents have written follows the reader's language, and a player's own words stay")
{
    constexpr World::Line kLines[] = {{"Bring a friend.", "带上朋友一起来。"}};
    struct {
        std::string m_text;
        bool m_isChinese;
        std::string m_read;
    } const cases[] = {{"Bring a friend.", true, "带上朋友一起来。"}, {"带上朋友一起来。", false, "Bring a friend."},
        {"Bring a cake.", true, "Bring a cake."}};
    // The text is a copy, because KeepForEverybody changes it in place. A known line is found in
    // either language and then reads in both, while the cake is in no line and stays as it is.
    for (auto [text, isChinese, read] : cases) {
        World::KeepForEverybody(text, kLines);
        CHECK(World::InTongue(text, isChinese) == read);
    }
}
