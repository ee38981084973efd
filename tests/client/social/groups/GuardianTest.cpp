/*
 * Runs the client's group windows against a world in the same process and checks both sides. A
 * typical case starts an InGame, whose optional callback alters the player in the world
 * beforehand, opens a window and touches or drags its nodes by path. It then waits for a text or a
 * state, since answers arrive frames later. Results are read from the labels, the client's
 * singletons, the world's own objects and the list of messages the client has sent. Where a state
 * is hard to reach by play, a case asks the world directly for another player, or pushes or
 * replaces a server message.
 */
#include "client/app/script/ScriptManager.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupApplications.h"
#include "client/social/groups/GuardianGod.h"
#include "client/ui/windows/UIManager.h"
#include "engine/script/Script.h"
#include "tests/InGame.h"
#include "world/areas/social/groups/GroupGod.h"
#include "world/areas/social/groups/Groups.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/GroupHall.h"

namespace {

constexpr u32 kWhitePearl = 106, kStone = 28601;

// The group as the client knows it. A check through this one also proves that the news has reached
// the client, which a check through GroupOf does not.
ClientDanceRegiment& GodGroup() { return ClientDanceRegiment::Singleton(); }

/// The player's group as the world keeps it.
World::DanceGroup& GroupOf(World::Player& player) { return *player.GetWorld().Get<World::DanceGroups>().Of(player); }

// Writes straight into the world's group and sends nothing, so the callers use it while the game
// is being set up. The experience is taken from the level's own row, which keeps level and
// experience in step. The player must have a group and the level a row, as both are dereferenced
// at once.
void SetGod(World::Player& player, u8 god, u16 level)
{
    DanceGroupBaseInfo& base = GroupOf(player).m_base;
    base.m_nGodId = god;
    base.m_nGodLv = level;
    base.m_nGodExp = player.GetWorld().Table<Config_t_god_level>().GetConfig(level)->f_GodExp;
}

// The number is the place in the grid, counted from 0, while stage ids count from 1: RiteStage(1,
// "valLbl") is "ui_feta/modelGrid/1/valLbl" and belongs to stage 2.
std::string RiteStage(int number, std::string_view part) { return Format("ui_feta/modelGrid/{0}/{1}", number, part); }

} // namespace

TEST_CASE("a tap offers one pearl, and a held button sends what the bag allows in one request")
{
    // Takes all but five, so the counts below don't depend on what the account starts with. It
    // must own at least five, or the subtraction would wrap.
    InGame game("rich", [](World::Player& me) { me.Take(kWhitePearl, me.Count(kWhitePearl) - 5); });
    game.Open(UIFlag::ui_sacrifice);
    const std::string pearl = "ui_sacrifice/sacrificeItemArray0/";
    game.Touch(pearl + "sacriBtn");
    game.Until("one pearl less", [&] { return InGame::TextOf(pearl + "countLbl") == "x4"; });
    game.Drag(pearl + "sacriBtn", {0, -150}, 3); // The finger slides off the button, so it offers none.
    game.Frames(3);
    CHECK(InGame::TextOf(pearl + "countLbl") == "x4");
    game.Hold(pearl + "sacriBtn", 3);
    game.Until("no pearl left", [&] { return game.Me().Count(kWhitePearl) == 0; });
    // The five pearls go in two requests: one for the tap, then the remaining four together for
    // the hold. The slide in between has added none.
    const auto sent = game.Sent<GameMsg_C2S_God_AddExp>();
    REQUIRE(sent.size() == 2);
    CHECK(sent[0].itemCount == 1);
    CHECK(sent[1].itemCount == 4);
    // With an empty bag the hold must send nothing, so the number of requests stays at two.
    game.Hold(pearl + "sacriBtn", 1);
    CHECK(game.Sent<GameMsg_C2S_God_AddExp>().size() == 2);
}

TEST_CASE("a script that takes over the hold on a pearl leaves the tap as it is")
{
    InGame game("rich", [](World::Player& me) { me.Take(kWhitePearl, me.Count(kWhitePearl) - 5); });
    // The replacement has an empty body, so a press that reaches OnPressBtn does nothing. The hold
    // then leaves all five pearls, while the later tap still takes one, which shows that the tap
    // does not depend on this function.
    ScriptManager::Singleton().LuaEnv()->Run(
        "hotfix('Modules.UI.SacrificeItemCtrl.OnPressBtn', function(self, button, isPress) end)", "test");
    game.Open(UIFlag::ui_sacrifice);
    const std::string pearl = "ui_sacrifice/sacrificeItemArray0/";
    game.Hold(pearl + "sacriBtn", 2);
    CHECK(InGame::TextOf(pearl + "countLbl") == "x5");
    game.Touch(pearl + "sacriBtn");
    game.Until("one pearl less", [&] { return game.Me().Count(kWhitePearl) == 4; });
}

TEST_CASE("while pearls are offered, the god seems to grow no further than it can")
{
    InGame game("rich", [](World::Player& me) { SetGod(me, 1, 3); });
    game.Open(UIFlag::ui_sacrifice);
    const std::string button = "ui_sacrifice/sacrificeItemArray2/sacriBtn";
    // Press and release are separate here so that the level can be read while the finger is still
    // down and the window is counting ahead of the server.
    InGame::Press(InGame::PlaceOf(game.Find(button)));
    game.Wait(3);
    CHECK(InGame::TextOf("ui_sacrifice/expRinglike/levelLbl") == "3");
    InGame::Release(InGame::PlaceOf(*InGame::Seek(button)));
    game.ReadKey("24016");
    CHECK(InGame::TextOf("ui_sacrifice/sacrificeItemArray2/countLbl") == "x20"); // A refused offering takes none.
    CHECK(GodGroup().CurrDanceGroupInfo()->BaseInfo.m_nGodExp == 1000);
    // Pushed without any request, so the client has to show the new god from this message alone.
    GameMsg_S2C_God_SyncID evolved;
    evolved.m_nNewGodId = 2;
    game.Push(evolved);
    game.Read("Aurora");
}

TEST_CASE("the god of a new group promises the blessing of its first level")
{
    // The player leaves the present group first and then founds another, whose god has had no
    // offerings. Both requests are required to succeed, or the text below would be read for the
    // wrong group.
    InGame game("rich", [](World::Player& me) {
        GameMsg_C2S_DanceGroup_Create newGroup;
        newGroup.m_strName = "Night owls";
        REQUIRE(me.Ask(GameMsg_C2S_DanceGroup_Quit()));
        REQUIRE(me.Ask(newGroup));
    });
    // Opened with 0, the window comes up with the offerings page, which has to be closed before
    // the guardian's own texts and buttons can be used.
    game.Open(UIFlag::ui_guardian_angle, {.data = 0});
    game.Touch("ui_sacrifice/closeBtn");
    game.Read("100 gold");
}

TEST_CASE("a grown god evolves for its material, and the last one cannot")
{
    // These defaults hold for whatever a subcase leaves alone. The body runs once for each
    // subcase: first god 1 at level 3 with 8 stones, then god 4 at level 9 with 20.
    u8 god = 1;
    u64 stones = 20;
    std::string answer;
    SUBCASE("The material is short")
    {
        stones = 8;
        answer = "羽化材料不足,是否快速购买？";
    }
    SUBCASE("There is no further god")
    {
        god = 4;
        answer = "新的守护神暂未开放,敬请期待!";
    }
    InGame game("rich", [&](World::Player& me) {
        SetGod(me, god, god == 1 ? 3 : 9);
        me.Take(kStone, me.Count(kStone) - stones);
    });
    game.Open(UIFlag::ui_guardian_angle, {.data = 0});
    game.Touch("ui_sacrifice/closeBtn");
    game.Touch("ui_guardian_angle/eclosionBtn");
    game.ReadKey(answer);
    // The client must refuse by itself in both runs, before any request goes out.
    CHECK(game.Sent<GameMsg_C2S_God_Upgrade>().empty());
    // Only the run that is short of stones goes on to the quick purchase, which has to fill the
    // gap from 8 to 20.
    if (god != 1)
        return;
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Touch("ui_quick_buy/m_BtnOK");
    game.Until("the bought stones", [] { return InGame::TextOf("ui_guardian_angle/eclosionLbl") == "20/20"; });
}

TEST_CASE("of two tabs that are chosen in a hurry, the later one has its page")
{
    InGame game("rich");
    game.Open(UIFlag::ui_guardian_angle);
    // Waits for the page that the window opens with, so that the hurry below begins from a settled
    // state.
    game.Find("ui_build_dg_base/itemArray0/useBtn");
    // Both places are looked up beforehand, so that nothing but single frames lies between the two
    // taps and the first page has no time to finish loading.
    const Vec2 tree = InGame::PlaceOf(*InGame::Seek("ui_guardian_angle/m_tabs1"));
    const Vec2 offerings = InGame::PlaceOf(*InGame::Seek("ui_guardian_angle/m_tabs0"));
    InGame::Press(tree);
    game.Frames(1);
    InGame::Release(tree);
    InGame::Press(offerings);
    game.Frames(1);
    InGame::Release(offerings);
    // Long enough for a late page of the first tab to appear as well, which would fail the checks
    // below.
    game.Wait(2);
    CHECK(InGame::Sees("ui_sacrifice"));
    for (const char* other : {"ui_dance_facility", "ui_build_dg_base", "ui_tree_asksign"})
        CHECK_FALSE(InGame::Sees(other));
}

TEST_CASE("points that are short are topped up with gems, and one prayer is all for the day")
{
    // Leaves 50 points, too few for the prayer. They are still used up, as the count of 0 after
    // the prayer shows, and gems cover only the rest.
    InGame game("rich", [](World::Player& me) { me.Pay(eConsumeItemType::Pt, me.Count(eConsumeItemType::Pt) - 50); });
    game.Open(UIFlag::ui_pray);
    game.Touch("ui_pray/ptPrayBtn");
    game.Find("ui_god_message_box/okBtn");
    CHECK(InGame::TextOf("ui_god_message_box/moneyGrid/0") == "1");
    CHECK(InGame::TextOf("ui_god_message_box/moneyGrid/1") == "50");
    const std::string before = InGame::TextOf("ui_pray/rewardRateLbl");
    CHECK(before == "Rewards +2%");
    const u64 gold = game.Me().Count(eConsumeItemType::Gold);
    game.Touch("ui_god_message_box/okBtn");
    game.ReadKey("祈福成功!");
    CHECK(game.Me().Count(eConsumeItemType::Pt) == 0);
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold + 1020);
    CHECK(InGame::TextOf("ui_pray/rewardRateLbl") != before);
    // The second prayer uses the other button, so the day's limit has to span both kinds. The wait
    // gives a wrongly opened box time to show.
    game.Touch("ui_pray/goldPrayBtn");
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_god_message_box"));
}

TEST_CASE("whoever is too new in the group for a prayer or the rite is told so, and loses nothing")
{
    // Sets the joining time to the moment the game starts, so the membership has lasted no time at
    // all.
    InGame game("rich", [](World::Player& me) { GroupOf(me).Find(me.Id())->m_joined = static_cast<u32>(InGame::kStartTime); });
    // Read before the subcases, which each get a fresh game. Gold and gems are both compared at
    // the end, whichever of the two an action would have cost.
    const u64 gold = game.Me().Count(eConsumeItemType::Gold), gems = game.Me().Count(eConsumeItemType::Gem);
    SUBCASE("A prayer")
    {
        game.Open(UIFlag::ui_pray);
        game.Touch("ui_pray/goldPrayBtn");
        game.Touch("ui_god_message_box/okBtn");
    }
    SUBCASE("The rite")
    {
        // The rite is started from the group's hall, unlike the prayer and the purchase of a
        // dance, which need only their windows.
        World::EnterHall(game);
        game.Open(UIFlag::ui_start_feta);
        game.Touch("ui_start_feta/fetaBtn");
    }
    SUBCASE("One more dance of the rite")
    {
        game.Open(UIFlag::ui_feta);
        game.Touch("ui_feta/timesCtrl/addBtn");
        game.Touch("UI_MessageBox/m_BtnOK");
    }
    game.Read("You haven't been a member long enough.");
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold);
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems);
}

TEST_CASE("a full blessing brings the further bag that the god's level promises")
{
    constexpr u32 kLastBag = 30002;
    InGame game("rich", [](World::Player& me) { SetGod(me, 1, 3); });
    World::EnterHall(game);
    // An hour of 20.5 is half past eight in the evening. It is set before joining, because the
    // request to join is required to succeed.
    World::SetHour(game, 20.5);
    REQUIRE(game.Me().Ask(GameMsg_C2S_GodBless_Join()));
    const u64 before = game.Me().Count(kLastBag);
    // Moves the clock on by 3100 in steps of 10, with a frame after each, so that the world acts
    // on the moments in between instead of jumping over them.
    for (int rise = 0; rise < 310; ++rise) {
        game.GetWorld().SetTime(game.GetWorld().Now() + 10);
        game.Frames(1);
    }
    // Compared with the count from before, since the bag may already hold some of these.
    CHECK(game.Me().Count(kLastBag) == before + 2);
}

TEST_CASE("whoever is removed from the group dances at its altar no more, and the blessing goes on without her")
{
    InGame game("richboy", [](World::Player& me) { SetGod(me, 1, 3); });
    World::EnterHall(game);
    World::SetHour(game, 20.5);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& hall = *rooms.Of(game.Me());
    World::Player& removed = *game.GetWorld().FindPlayer("Theo");
    // Theo has no client of his own here, so the world moves him: out of his present room first,
    // then into the hall.
    rooms.Leave(removed);
    rooms.Join(hall, removed);
    GameMsg_C2S_GodBless_Join place;
    REQUIRE(removed.Ask(place));
    // Theo has taken the default place, so the player asks for another one at the altar.
    place.m_nBlessPos = 1;
    REQUIRE(game.Me().Ask(place));
    GameMsg_C2S_DanceGroup_KickMember removal;
    removal.m_nKickedRoleID = removed.Id();
    REQUIRE(game.Me().Ask(removal));
    CHECK_FALSE(hall.Find(removed.Id()));
    // Read after the removal, so that any growth comes from the blessing as it goes on with the
    // player alone.
    const u32 build = GroupOf(game.Me()).m_base.m_nBuild;
    for (int rise = 0; rise < 310; ++rise) {
        game.GetWorld().SetTime(game.GetWorld().Now() + 10);
        game.Frames(1);
    }
    CHECK(GroupOf(game.Me()).m_base.m_nBuild > build);
}

TEST_CASE("the stages show how far the group is, and only the present one can be danced")
{
    InGame game("rich");
    game.Open(UIFlag::ui_feta);
    game.Find("ui_start_feta/fetaBtn");
    GameMsg_S2C_God_SyncSacrificeInfo push;
    // Starts from the info the client already holds, so the cases change only stage, target and
    // score. The window has to be loaded before this, as the pointer is dereferenced.
    push.info = *GuardianGod::Singleton().CurrGodSacrificeInfo;
    struct Case {
        u16 m_stage;
        u32 m_score;
        std::string m_all, m_second;
    };
    // Each of the four stages is a quarter of the whole. Stage 2 with 1298 of 10'000 is 12.98%,
    // cut to 12%, and the whole is 25 + 3.245, shown as 28%. In the last case the whole is
    // 74.9975%, which is rounded up to 75%, and the second stage is 100% because it lies behind.
    for (const Case& progress :
        {Case{1, 0, "0%", "0%"}, {2, 1298, "28%", "12%"}, {2, 2900, "32%", "29%"}, {3, 9999, "75%", "100%"}}) {
        push.info.m_nStageID = progress.m_stage;
        push.info.m_nTarget = 10'000;
        push.info.m_nScore = progress.m_score;
        game.Push(push);
        CHECK(InGame::TextOf("ui_feta/bossValLbl") == progress.m_all);
        CHECK(InGame::TextOf(RiteStage(1, "valLbl")) == progress.m_second);
        CHECK(InGame::Sees(RiteStage(1, "m_lock")) == (progress.m_stage < 2));
    }
    game.Touch("UI_MessageBox/m_BtnOnlyOK"); // The group seems to have completed a stage.
    // The group now stands at stage 3, so the first stage is over and the client turns the touch
    // down.
    game.Touch("ui_feta/modelGrid/0");
    game.ReadKey("祭祀完成，不能继续祭祀!");
    // The player has no dance in the pushed stage 3 yet, and a quick rite needs one to repeat.
    // This too is refused without a request.
    game.Touch("ui_start_feta/quickFetaBtn");
    game.ReadKey("QuickRite_DanceFirst");
    CHECK(game.Sent<GameMsg_C2S_God_Sacrifice>().empty());
}

TEST_CASE("a member's quick rite completes the stage, which is told once and pays all who have danced")
{
    InGame game("rich");
    World::GroupGod& gods = game.GetWorld().Get<World::GroupGod>();
    game.Open(UIFlag::ui_feta);
    game.Find("ui_start_feta/fetaBtn");
    const GodSacrificeInfo info = gods.InfoOf(GroupOf(game.Me()));
    // Brings the stage to one point below its target: with a target of 10'000 and a score of
    // 2'000, Orion adds 7'999. Whatever the quick rite scores then completes it.
    gods.AddScore(GroupOf(game.Me()), *game.GetWorld().FindPlayer("Orion"), info.m_nTarget - info.m_nScore - 1);
    const u64 coins = game.Me().Count(eConsumeItemType::GroupCoin);
    game.Touch("ui_start_feta/quickFetaBtn");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(game.Me().Count(eConsumeItemType::GroupCoin) == coins + 20);
    game.Read("The group has completed the stage Arrows!");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Leaves time for a second announcement, which must not come.
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOnlyOK"));
    CHECK(GuardianGod::Singleton().CurrGodSacrificeInfo->m_nStageID == 3);
}

TEST_CASE("each quick rite counts as much as the member's best dance of the stage")
{
    InGame game("rich");
    World::GroupGod& gods = game.GetWorld().Get<World::GroupGod>();
    World::DanceGroup& group = GroupOf(game.Me());
    const auto addDance = [&](u32 score) { gods.AddScore(group, game.Me(), score); };
    // The better dance comes first on purpose. A rite that repeated the latest dance would add
    // 10'000, and one that repeated the sum 40'000.
    addDance(30'000);
    addDance(10'000);
    GameMsg_C2S_God_Sacrifice quick;
    quick.isQuick = true;
    quick.m_nStageID = gods.InfoOf(group).m_nStageID;
    // Two rounds, to show that a quick rite leaves the best score as it was. The score is read
    // anew each time, since the first round has raised it.
    for (int rite = 0; rite < 2; ++rite) {
        const u32 before = gods.InfoOf(group).m_nScore;
        REQUIRE(game.Me().Ask(quick));
        CHECK(gods.InfoOf(group).m_nScore == before + 30'000);
    }
}

TEST_CASE("when the god's last stage is complete, the ranking pays by mail and the rite begins anew")
{
    InGame game("rich");
    World::GroupGod& gods = game.GetWorld().Get<World::GroupGod>();
    World::Player& orion = *game.GetWorld().FindPlayer("Orion");
    game.Open(UIFlag::ui_feta);
    game.Find("ui_start_feta/fetaBtn");
    const std::size_t mails = orion.State<World::Mailbox>().m_mails.size();
    // The group begins at stage 2, so three rounds finish the god. Each adds the whole target,
    // which is enough whatever the stage has already. The wait lets the client hear of one stage
    // before the next is completed.
    for (int stage = 2; stage <= 4; ++stage) {
        gods.AddScore(GroupOf(orion), orion, gods.InfoOf(GroupOf(orion)).m_nTarget);
        game.Wait(0.5);
    }
    game.Read("The group has completed all stages of Echo!");
    CHECK(GuardianGod::Singleton().CurrGodSacrificeInfo->m_nStageID == 1);
    REQUIRE(orion.State<World::Mailbox>().m_mails.size() == mails + 1);
    CHECK(orion.State<World::Mailbox>().m_mails.back().m_listItems.size() == 2);
    // Asks the world's handler directly, so the empty ranking is the world's and not just
    // something the window shows.
    CHECK(gods.On(game.Me(), GameMsg_C2S_God_GetSacrificeRank()).m_nTotalCount == 0);
}

TEST_CASE("more dances can be bought up to the VIP level's limit")
{
    InGame game("rich");
    game.Open(UIFlag::ui_start_feta);
    int bought = 0;
    // The 20 only keeps a missing limit from looping for ever. The loop is meant to end at the
    // break, when the button brings something other than the offer.
    for (; bought < 20; ++bought) {
        game.Touch("ui_start_feta/timesCtrl/addBtn");
        if (!InGame::Reads("for one more dance"))
            break;
        game.Touch("UI_MessageBox/m_BtnOK");
        // Waits until the client has the purchase: in the first round bought is 0 and the count
        // must reach 1. Without this the next touch could come too early.
        game.Until("the attempt", [&] { return GuardianGod::Singleton().GodSacrificeBuyCount > bought; });
    }
    CHECK(bought == 3);
    game.ReadKey("次数不足,提升VIP等级可增加次数。是否前去提升VIP等级？");
    // Three dances that were there from the start and three bought ones.
    CHECK(GuardianGod::Singleton().GodSacrificeLeftCount == 6);
}

TEST_CASE("a pull past the end of the ranking turns the page, and stops at the last one")
{
    InGame game("rich");
    // Pages count from 0 and hold 20 entries, so page 1 of 40 has ranks 21 to 40. This answer is
    // given to every request, whichever page it names, so the checks look at what was asked.
    GameMsg_S2C_God_GetSacrificeRankRes page;
    page.m_nTotalCount = 40;
    page.m_nPage = 1;
    for (u16 rank = 21; rank <= 40; ++rank)
        page.list.push_back({rank, 900'000u + rank, 100});
    game.Answer<GameMsg_C2S_God_GetSacrificeRank>(page);
    game.Open(UIFlag::ui_feta_rank);
    game.Read("21");
    CHECK(InGame::TextOf("ui_feta_rank/selfRankLbl") == "unranked");
    const auto asked = [&] { return game.Sent<GameMsg_C2S_God_GetSacrificeRank>(); };
    game.Drag("ui_feta_rank/Scroll", {0, 200}); // In the middle of the list nothing is asked.
    game.Wait(1);
    CHECK(asked().size() == 1);
    const float place = game.Find("ui_feta_rank/Scroll").LocalPosition().y;
    // A member's departure makes the window fetch its page again. It must ask for the same page
    // and keep the list where it was scrolled to.
    GameMsg_S2C_DanceGroup_NotifyMemberOut out;
    game.Push(out);
    game.Frames(3);
    REQUIRE(asked().size() == 2);
    CHECK(asked().back().m_nPage == 1);
    CHECK(game.Find("ui_feta_rank/Scroll").LocalPosition().y == doctest::Approx(place));
    // How many pulls reach the end depends on the list's height, so it pulls until a third request
    // goes out, eight times at most.
    for (int pull = 0; pull < 8 && asked().size() < 3; ++pull) {
        game.Drag("ui_feta_rank/Scroll", {0, 400});
        game.Wait(1);
    }
    REQUIRE(asked().size() == 3);
    // With 40 entries page 1 is the last, so a pull past its end asks for 1 again and not for 2.
    CHECK(asked().back().m_nPage == 1);
    game.Drag("ui_feta_rank/Scroll", {0, -200});
    game.Wait(1);
    CHECK(asked().back().m_nPage == 0);
    const std::size_t pulls = asked().size();
    game.Touch("ui_feta_rank/Scroll");
    game.Frames(2);
    CHECK(asked().size() == pulls); // A tap is no pull.
    page.m_nTotalCount = 20;
    game.Answer<GameMsg_C2S_God_GetSacrificeRank>(page);
    game.Push(out);
    game.Frames(5);
    // One request for the page on the screen, and a second for page 0 once the answer says that
    // only 20 entries are left.
    REQUIRE(asked().size() == pulls + 2);
    CHECK(asked().back().m_nPage == 0); // The second page has gone with the last member on it.
    // From here on nothing is answered, so the request of the pull is still open when the news
    // arrives. The refresh must then ask for page 0, which was wanted, and not for the page still
    // on display.
    game.GetWorld().Ignore<GameMsg_C2S_God_GetSacrificeRank>();
    game.Drag("ui_feta_rank/Scroll", {0, -200});
    game.Push(out);
    game.Frames(2);
    REQUIRE(asked().size() == pulls + 4);
    CHECK(asked().back().m_nPage == 0); // The page that is on its way still comes.
}

TEST_CASE("the rite and the prayers forget whoever leaves the group, also while their windows are open")
{
    struct Case {
        UIFlag m_window;
        std::string m_label, m_before, m_after;
    };
    // Three windows name the best dancer, who is Saffron until she leaves and then Orion. The
    // fourth shows the prayers' bonus, which falls by the 1% that hers was worth.
    static const Case kCases[] = {{UIFlag::ui_feta, "ui_feta/firstPlayer/m_personName", "Saffron", "Orion"},
        {UIFlag::ui_start_feta, "ui_start_feta/rankItemArray0/m_personName", "Saffron", "Orion"},
        {UIFlag::ui_feta_rank, "ui_feta_rank/rankGrid/0/m_personName", "Saffron", "Orion"},
        {UIFlag::ui_pray, "ui_pray/rewardRateLbl", "Rewards +2%", "Rewards +1%"}};
    for (const Case& page : kCases) {
        CAPTURE(page.m_label);
        InGame game("rich");
        World::Player& leaver = *game.GetWorld().FindPlayer("Saffron");
        const u32 score = game.GetWorld().Get<World::GroupGod>().InfoOf(GroupOf(game.Me())).m_nScore;
        game.Open(page.m_window);
        game.Until("the page", [&] { return InGame::TextOf(page.m_label) == page.m_before; });
        // Saffron leads the group, so she hands it to the player before she quits.
        GameMsg_C2S_DanceGroup_ChangeLeader heir;
        heir.m_nNewLeader = game.Me().Id();
        REQUIRE(leaver.Ask(heir));
        REQUIRE(leaver.Ask(GameMsg_C2S_DanceGroup_Quit()));
        game.Wait(1);
        CHECK(InGame::TextOf(page.m_label) == page.m_after);
        // Only her place in the lists goes. The points she has earned for the group stay.
        CHECK(game.GetWorld().Get<World::GroupGod>().InfoOf(GroupOf(game.Me())).m_nScore == score);
        game.GetWorld().Get<World::DanceGroups>().Join(GroupOf(game.Me()), leaver); // What she has done counts again.
        game.Wait(1);
        CHECK(InGame::TextOf(page.m_label) == page.m_before);
    }
}

TEST_CASE("the ranking of a stage stays on the screen while it is fetched again")
{
    InGame game("rich");
    game.Open(UIFlag::ui_start_feta);
    const auto isSeen = [] { return InGame::Sees("ui_start_feta/rankItemArray0"); };
    game.Until("the ranking", isSeen);
    // The next request goes unanswered, which holds the window in the state between asking and
    // receiving. The old ranking has to stay visible throughout.
    game.GetWorld().Ignore<GameMsg_C2S_God_GetStageInfo>();
    game.Push(GameMsg_S2C_DanceGroup_NotifyMemberOut());
    game.Wait(1);
    CHECK(isSeen());
}

TEST_CASE("those who have prayed keep their places in the open window while others leave or pray")
{
    InGame game("rich");
    game.Open(UIFlag::ui_pray);
    game.Until("the page", [] { return InGame::TextOf("ui_pray/rewardRateLbl") == "Rewards +2%"; });
    // Writes the eight places as a string, x for a head and - for a free one: heads at the first
    // and fourth place give "x--x----". Comparing strings shows a change of place that a mere
    // count would miss.
    const auto taken = [] {
        std::string places;
        for (int place = 0; place < 8; ++place)
            places += InGame::Sees(Format("ui_pray/playerHeadArray{0}", place)) ? 'x' : '-';
        return places;
    };
    const std::string before = taken();
    REQUIRE(std::ranges::count(before, 'x') == 2);
    for (int leaver = 0; leaver < 3; ++leaver) {
        game.Push(GameMsg_S2C_DanceGroup_NotifyMemberOut());
        game.Wait(1);
        CHECK(taken() == before);
    }
    GameMsg_C2S_God_Pray prayer;
    prayer.m_nPrayID = 1;
    REQUIRE(game.GetWorld().FindPlayer("Orion")->Ask(prayer));
    // Makes the open window fetch the list again, now with Orion's prayer in it.
    game.Push(GameMsg_S2C_DanceGroup_NotifyMemberOut());
    game.Wait(1);
    const std::string after = taken();
    CHECK(std::ranges::count(after, 'x') == 3);
    // A place that was taken must still be taken. With three heads instead of two, exactly one
    // free place has been filled.
    for (std::size_t place = 0; place < before.size(); ++place)
        CHECK((before[place] == '-' || after[place] == 'x'));
}

TEST_CASE("a dance that completes the stage leads to the next one, and its reward waits until the hall is open")
{
    InGame game("rich");
    World::EnterHall(game);
    World::GroupGod& gods = game.GetWorld().Get<World::GroupGod>();
    const GodSacrificeInfo info = gods.InfoOf(GroupOf(game.Me()));
    // Leaves one point to the target, so the player's own dance is what completes the stage.
    gods.AddScore(GroupOf(game.Me()), *game.GetWorld().FindPlayer("Orion"), info.m_nTarget - info.m_nScore - 1);
    game.Touch("ui_dance_regiment/guardianAngleBtn");
    game.Touch("ui_guardian_angle/m_tabs3");
    game.Touch("ui_start_feta/fetaBtn");
    const u64 exp = game.Me().Count(eConsumeItemType::Exp);
    const World::AutoPlayer player(game);
    World::UntilSettlement(game);
    CHECK(game.Me().Count(eConsumeItemType::Exp) == exp); // The rite's own rewards are all.
    // The settlement shows the stage that was danced, now full, and not the next one, to which the
    // group has moved on.
    CHECK(InGame::TextOf("ui_settlement/fetaPercentLbl") == "100%");
    // The reward must not cover the settlement. It appears only after the way back to the hall.
    CHECK_FALSE(InGame::Sees("ui_item_reward"));
    game.Touch("ui_settlement/m_GoBackBtn");
    game.UntilShown(UIFlag::ui_item_reward);
    game.Read("The group has completed the stage Arrows!");
    game.Picture("rite-completed");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
}

TEST_CASE("who gives up a rite dance is in the hall again, and the others have noticed nothing")
{
    InGame game("rich");
    World::EnterHall(game);
    // Counted beforehand, because the rite gets a room of its own: one more while it is danced,
    // and the old number once it is given up.
    const std::size_t rooms = game.GetWorld().Get<World::Rooms>().All().size();
    game.Touch("ui_dance_regiment/guardianAngleBtn");
    game.Touch("ui_guardian_angle/m_tabs3");
    game.Touch("ui_start_feta/fetaBtn");
    World::UntilSongTime(game, 1);
    CHECK(game.GetWorld().Get<World::Rooms>().All().size() == rooms + 1);
    game.Touch("ui_dance/m_btnBack");
    game.Touch("UI_MessageBox/m_BtnOK");
    World::TheHall(game);
    game.Find("ui_start_feta/fetaBtn");
    CHECK(game.GetWorld().Get<World::Rooms>().All().size() == rooms);
    // One of the three dances is spent, although this one was broken off.
    CHECK(GuardianGod::Singleton().GodSacrificeLeftCount == 2);
    game.Touch("ui_guardian_angle/closeBtn");
    World::LeaveHall(game);
}

TEST_CASE("a second veteran takes over a group of his own, and not that of the first")
{
    InGame game("richboy");
    World::Player& second = game.GetWorld().Prepare("newboy", "secret1");
    game.GetWorld().Get<World::DanceGroups>().Prepare(second, World::Preset::Rich);
    // Had the second been put into the first one's group, both would find the same leader there
    // and one of the two checks would fail.
    for (World::Player* leader : {&game.Me(), &second})
        CHECK(GroupOf(*leader).Leader()->m_role == leader->Id());
}

TEST_CASE("people whose accounts have gone keep nobody from seeing the groups, or from dissolving his own")
{
    constexpr u32 kNobody = 4242;
    InGame game("richboy");
    World::DanceGroup& own = GroupOf(game.Me());
    // Puts an id without a player among the members and the applicants, so that listing and
    // dissolving this group both come across it.
    own.m_members.push_back({.m_role = kNobody});
    own.m_applicants.push_back({kNobody, 0});
    // The other groups get a leader who doesn't exist. The player's own is passed over, because
    // the player has to stay its leader to dissolve it.
    for (auto& [id, group] : game.GetWorld().Get<World::DanceGroups>().All())
        if (&group != &own)
            group.Leader()->m_role = kNobody;
    GroupApplications::Singleton().GetDanceGroupList(0);
    // More than one group has to be counted, so those with the missing leaders are still in the
    // list.
    game.Until("the groups", [] { return GroupApplications::Singleton().DanceGroup_TotalCount > 1; });
    GodGroup().SendMsgDanceGroupDismiss();
    game.Until("the end", [] { return !GodGroup().IsJoinDanceGroup(); });
    // The client has already seen the end. This makes sure that the world has dropped the group
    // too.
    CHECK_FALSE(game.GetWorld().Get<World::DanceGroups>().Of(game.Me()));
}
