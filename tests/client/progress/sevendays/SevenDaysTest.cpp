/*
 * Tests the fight of seven days: when it closes, when its quests are given out, and what its
 * window shows for past, present and later days. ClientSevenDays has the day and the box from one
 * message, while the quests' states come from ClientTask's messages, so closing depends on both.
 */
#include "client/core/UIFlag.h"
#include "client/progress/sevendays/ClientSevenDays.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"

TEST_CASE("the fight of seven days ends with its last quest, and not before the box is open on the last day")
{
    InGame game("new");
    const ClientSevenDays& fight = ClientSevenDays::Singleton();
    // Pushes both messages before it asks. The state stays afterwards, which the checks of the red
    // dot rely on.
    const auto isClosed = [&](u8 day, bool isBoxOpen, eQuestState quest) {
        GameMsg_S2C_GetActivitySevenFightRes state;
        state.m_sevenFight = {day, 7, isBoxOpen};
        game.Push(state);
        GameMsg_S2C_GetQuestListRes quests;
        // All 14 quests have been rewarded except 6005, which takes the state under test. One
        // quest that isn't rewarded yet is enough to keep the fight open.
        for (u32 id = 6001; id <= 6014; ++id)
            quests.m_listQuest.push_back({id, id == 6005 ? quest : eQuestState::eQuestState_HasReward, 1});
        game.Push(quests);
        return fight.IsCloseSevenDays();
    };
    using enum eQuestState;
    CHECK_FALSE(isClosed(6, true, eQuestState_HasReward));
    CHECK_FALSE(isClosed(7, false, eQuestState_HasReward));
    CHECK_FALSE(isClosed(7, true, eQuestState_Completed));
    // 6005 belongs to day 3 and is still completed but not rewarded from the call above, so that
    // day has its dot.
    CHECK(ClientSevenDays::DaysNeedShowRedPoint(3));
    CHECK(isClosed(7, true, eQuestState_HasReward));
    CHECK_FALSE(ClientSevenDays::DaysNeedShowRedPoint(3));
}

TEST_CASE("the quests of a day are given out when it comes")
{
    InGame game("new");
    const auto has = [](u32 quest) { return bool(ClientTask::Singleton().GetQuestInfoById(quest)); };
    game.Until("the first day", [&] { return has(6001); });
    // Quests of later days must not come early: 6003 waits for the second day and 6005 for a later
    // one still.
    CHECK_FALSE(has(6003));
    game.GetWorld().SetTime(game.GetWorld().Now() + 86400);
    game.Until("the second day", [&] { return has(6003); });
    CHECK_FALSE(has(6005));
}

TEST_CASE("a day that has not come shows its quests without buttons")
{
    InGame game("new");
    ClientSevenDays::Singleton().SendGetActivitySevenFight();
    game.Touch("ui_world_up_button/m_btnSevenLogin");
    game.Find("ui_seven_days_of_battle/m_TaskGrid/#1/m_BtnGo");
    GameMsg_S2C_UpdateQuestRes done;
    done.m_listQuest = {{6001, eQuestState::eQuestState_Completed, 1}};
    game.Push(done);
    CHECK(game.Sees("ui_seven_days_of_battle/m_TaskGrid/#1/m_BtnOver"));
    // The days count from 0 in these names, so m_ListDays4 is day 5.
    game.Touch("ui_seven_days_of_battle/m_ListDays4");
    game.Read("These quests open on day 5.");
    CHECK_FALSE(InGame::Sees("ui_seven_days_of_battle/m_TaskGrid/#1/m_BtnGo"));
    game.Touch("ui_seven_days_of_battle/m_BtnUltimateAward");
    CHECK(game.TextOf("ui_seven_days_of_battle/m_starPrice") == "10");
    game.Picture("seven_days_stars");
    game.Touch("ui_seven_days_of_battle/m_SpSatar0"); // A newcomer has nothing to light it with.
    game.ReadKey(std::to_string(World::kNotEnoughItems));
    CHECK(ClientSevenDays::Singleton().LightNum() == 0);

    constexpr u32 kLight = 22;
    for (const u32 held : {9, 10}) {
        // Gives just what is missing, so that the player holds exactly 9 and then exactly 10. One
        // below the price of 10 must not be enough.
        game.Me().Give(kLight, held - ClientSevenDays::MyCostItemNum());
        game.Frames(2);
        CHECK(ClientSevenDays::MyCostItemNum() == held);
        CHECK(ClientSevenDays::CanLight() == (held == 10));
    }
}

TEST_CASE("the fight of seven days can be opened again after a request without an answer")
{
    InGame game("new");
    game.GetWorld().Ignore<GameMsg_C2S_GetActivitySevenFight>();
    Modules::UI::UIManager::Open(UIFlag::ui_seven_days_of_battle);
    game.ReadKey("Request_NoAnswer");
    // The window must not count as showing after the failed request, or it could not be opened
    // again.
    CHECK_FALSE(Modules::UI::UIManager::IsUIShowing(UIFlag::ui_seven_days_of_battle));
}
