/*
 * Tests the hall of fame, the paged ranking lists, the leaders' window and the ranking of babies.
 * RankController owns the stage with its platforms, while ClientRank keeps the page, its rows and
 * the player's own rank. The data comes from the world's own rankings, from an answer set with
 * Handle or Answer, or from a result pushed without a request. Results arrive some frames later,
 * so the checks wait for a change in that state or on the screen first.
 */
#include <nlohmann/json.hpp>

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/progress/ranks/ClientRank.h"
#include "client/progress/ranks/RankController.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/progress/ranks/RankGeneralCtrl.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/RankMessages.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/tour/places/Town.h"

namespace {

using enum ERankType;

RankController& Hall() { return AppInterface::GetGUIModule().RankCtrl(); }

// Makes a row from a real player, so that model and clothes exist, but with a role id and a value
// of its own: rank 3 gets the id 5003 and the value 997. Rows of different ranks thus count as
// different players. The rank must not exceed 1000, or the unsigned value wraps round.
CRankRowInfo RowOf(World::Player& player, ERankType type, u16 rank)
{
    CRankRowInfo row;
    row.m_nType = type;
    row.m_nRank = rank;
    row.m_nValue = 1000u - rank;
    row.m_listPlayersInfo.push_back({player.Info(), player.Role().m_nModelIndex, player.Worn()});
    row.m_listPlayersInfo[0].m_Info.m_nRoleID = 5000u + rank;
    return row;
}

} // namespace

TEST_CASE("the hall of fame has a platform for each of five rankings, and turns by itself or with the finger")
{
    InGame game("rich");
    game.Touch("ui_world/m_btnRank");
    // There is no root until the stage has been built, so it is tested before its children are
    // counted.
    game.Until("the platforms", [] { return Hall().PlatformRoot() && Hall().PlatformRoot()->ChildCount() == 5; });
    SceneObject& sign = AddChild(Quovella::QVUIRoot::Singleton().Object(),
        Template(
            ExpandLayout("sign", R"(<cell class="RankGeneralCtrl" w="60" h="60"><box id="rankNameSpr" bg="white"/></cell>)")));
    // The sign is tied to the first platform, so its place on the screen shows that the platforms
    // really move and not just that an angle changes.
    sign.Get<Modules::UI::RankGeneralCtrl>()->Init(ERankDataType_Gem, Hall().PlatformRoot()->ChildAt(0));
    game.Until("the sign in sight", [&] { return InGame::PlaceOf(sign).x < InGame::kScreen.x; });
    const Vec2 place = InGame::PlaceOf(sign);
    const auto turn = [] { return Hall().PlatformRoot()->LocalAngles().y; };
    const float before = turn();
    game.Wait(3);
    // 30 degrees in three seconds are 10 a second. The tolerance comes to about one and a half
    // degrees either way.
    CHECK(turn() - before == doctest::Approx(30).epsilon(0.05));
    CHECK(InGame::PlaceOf(sign) != place);
    const float beforeDrag = turn();
    // At 10 degrees a second the hall would turn by about 2 in this time, so more than 40 can only
    // come from the finger.
    game.Drag("ui_rank/goDragBg", {-100, 0}, 0.2);
    CHECK(turn() - beforeDrag > 40);
    game.Touch("ui_rank/goBackBtn");
    game.UntilGone("ui_rank");
    CHECK(InGame::Reaches("ui_world/m_btnRank"));
    CHECK_FALSE(Hall().StageCam());
}

TEST_CASE("a selected player stays selected while the list is paged, and only the first two hundred places are told")
{
    InGame game("rich");
    // The handler below holds this by reference, so a new value changes the later answers without
    // another handler.
    u16 own = 200;
    game.GetWorld().Handle<GameMsg_C2S_GetRankDatas>([&](World::Player& player, const GameMsg_C2S_GetRankDatas& request) {
        GameMsg_S2C_GetRankDatasResult page;
        page.m_nPage = request.m_nPage;
        page.m_nTotalCount = 41;
        page.myRank = own;
        // Pages count from 0 and hold 20 places: page 0 has 1 to 20, page 1 has 21 to 40 and page
        // 2 only 41. That makes the three pages expected below.
        for (int rank = request.m_nPage * 20 + 1; rank <= std::min(41, request.m_nPage * 20 + 20); ++rank)
            page.m_listRowInfo.push_back(RowOf(player, request.m_nType, static_cast<u16>(rank)));
        return page;
    });
    game.Open(UIFlag::ui_rank);
    game.Touch("ui_rank/TabWealth");
    // Gives the rank of the selected row on the current page, or 0 when none of its rows is
    // selected.
    const auto selected = [] {
        const auto& rows = ClientRank::Singleton().currRowItemDataList;
        const auto row = std::ranges::find(rows, true, [](const Shared<RankItemData>& data) { return data->isSelected; });
        return row == rows.end() ? 0 : (*row)->rowInfo.m_nRank;
    };
    game.Until("the first place", [&] { return selected() == 1; });
    CHECK(ClientRank::Singleton().totlaPages() == 3);
    CHECK(InGame::TextOf("ui_rank/myselfRankLbl") == "200");
    game.Touch("ui_rank/m_rankGrid/2/rankLbl");
    CHECK(selected() == 3);
    // 200 is the last place that is told as a number. With 201 the text for an unranked player
    // takes its place.
    own = 201;
    game.Touch("ui_rank/m_rankNext");
    game.Until("the second page", [] { return ClientRank::Singleton().currPage == 1; });
    // The selection belongs to a player, not to a row number: the third place isn't on this page,
    // so nothing is selected here, and it is found again on the way back.
    CHECK(selected() == 0);
    CHECK(InGame::TextOf("ui_rank/myselfRankLbl") == Localization::Get("NotBeRanking"));
    game.Touch("ui_rank/m_rankPrevious");
    game.Until("the first page", [] { return ClientRank::Singleton().currPage == 0; });
    CHECK(selected() == 3);
}

TEST_CASE("the leaders' window has six cards, whoever leads")
{
    InGame game("rich");
    GameMsg_S2C_GetRankHallResult hall;
    hall.m_nDetailType = ERankDetailType::ERankDetailType_Global;
    for (const ERankType type : {ERankDataType_Gem, ERankDataType_Popularity, ERankDataType_BigHorn, ERankDataType_Lover})
        hall.m_listRowInfo.push_back(RowOf(game.Me(), type, 1));
    game.Answer<GameMsg_C2S_GetRankHall>(hall);
    game.Open(UIFlag::ui_rank_push);
    game.Until("the cards", [] { return InGame::Sees("ui_rank_push/m_cardGrid/5"); });
    // Cards 0, 2 and 4 have a leader. Cards 1, 3 and 5 must be there as well, but with m_NoPlayer.
    for (int card = 0; card < 6; ++card)
        CHECK(InGame::Sees(Format("ui_rank_push/m_cardGrid/{0}/m_NoPlayer", card)) == (card % 2 == 1));
    CHECK_FALSE(InGame::Sees("ui_rank_push/m_cardGrid/6"));
    game.Touch("ui_rank_push/rightBtn");
    // The button has to ask the world for this week's leaders, so the latest request is what
    // counts.
    CHECK(game.Sent<GameMsg_C2S_GetRankHall>().back().m_nDetailType == ERankDetailType::ERankDetailType_CurrentWeek);
}

TEST_CASE("this week's ranking counts what was reached this week")
{
    // These 500 were there before the week's counting, so they count for the global ranking but
    // not for this week's.
    InGame game("new", [](World::Player& player) { player.Role().m_nPopularity = 500; });
    const auto own = [&](ERankDetailType period) {
        // No answer has page 9, so the return to 0 shows that the new result is in. Without this
        // the wait would end at once with the rank of the request before.
        ClientRank::Singleton().currPage = 9;
        ClientRank::Singleton().SendMsgGetRankDate(period, ERankDataType_Popularity, 0);
        game.Until("the ranking", [] { return ClientRank::Singleton().currPage == 0; });
        return ClientRank::Singleton().currMyRank;
    };
    using enum ERankDetailType;
    CHECK(own(ERankDetailType_Global) > 1);
    // 0 means that the player has no place: nothing has been gained this week yet.
    CHECK(own(ERankDetailType_CurrentWeek) == 0);
    game.Me().Role().m_nPopularity += 100'000;
    CHECK(own(ERankDetailType_CurrentWeek) == 1);
    // A week later the 100,000 belong to the past. The weekly place is lost, the global one stays.
    game.GetWorld().SetTime(game.GetWorld().Now() + 7 * 86'400);
    CHECK(own(ERankDetailType_CurrentWeek) == 0);
    CHECK(own(ERankDetailType_Global) == 1);
}

TEST_CASE("the ranking leads back to where it was opened")
{
    InGame game("rich");
    // doctest runs the case once for each subcase, so each of them begins with a new session.
    SUBCASE("the challenge hall")
    {
        game.Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
        game.Touch("rankIntegrationBtn");
        game.UntilGone("ui_bulim_gather");
        game.Touch("ui_rank/goBackBtn");
        game.Find("ui_bulim_gather/rankIntegrationBtn");
    }
    SUBCASE("the town")
    {
        World::EnterOnlineCity(game);
        game.Touch("ui_world/m_btnRank");
        game.Until("the platforms", [] { return Hall().PlatformRoot(); });
        game.Touch("ui_rank/goBackBtn");
        // Walking about shows that the town has taken over again after the ranking, and not just
        // that its window is up.
        World::Stroll(game);
        CHECK(InGame::Sees("ui_japan"));
    }
}

TEST_CASE("a hall with senseless rows shows what it can")
{
    InGame game("rich");
    game.Open(UIFlag::ui_rank);
    GameMsg_S2C_GetRankHallResult hall;
    hall.m_nDetailType = ERankDetailType::ERankDetailType_Global;
    for (const int type : {0, 3, 3, 1, 2, 6, 200})
        hall.m_listRowInfo.push_back(RowOf(game.Me(), static_cast<ERankType>(type), 1));
    // The second row gets a model id of 250, the fourth loses its players and the fifth has nine
    // of them. Type 3 also comes twice, and only three platforms may result from the seven rows.
    hall.m_listRowInfo[1].m_listPlayersInfo[0].m_ModelID = 250;
    hall.m_listRowInfo[3].m_listPlayersInfo.clear();
    hall.m_listRowInfo[4].m_listPlayersInfo.resize(9);
    std::vector<ERankType> platforms;
    // Declared after the vector that its listener writes to, so it is destroyed before it.
    Lifetime listening;
    Messenger::AddListener(
        MessengerEventDef::CreatePlatformFlag, listening([&](ERankType type, SceneObject*) { platforms.push_back(type); }));
    game.Push(hall);
    game.Wait(2);
    CHECK(platforms == std::vector{ERankDataType_Popularity, ERankDataType_Gem, ERankDataType_Exp}); // In the server's order.
}

TEST_CASE("the parents of clever babies can be tapped")
{
    InGame game("rich");
    game.Open(UIFlag::ui_baby_rank);
    game.Touch("ui_baby_rank/m_rankGrid/1/m_lovers1"); // The first tap selects the row.
    game.Frames(3);
    CHECK_FALSE(InGame::Sees("ui_chat_player_board"));
    game.Touch("ui_baby_rank/m_rankGrid/1/m_lovers1");
    game.UntilShown(UIFlag::ui_chat_player_board);
}
