/*
 * Checks the results screen and the order of its rows. Some tests play a round through OnStage and
 * let the pushed results open the screen, which shows whom it pictures. Others open ui_settlement
 * with data made by hand, which reaches badges, caps, drops and special modes directly. Sprites,
 * texts and figures are then read back from the screen. A test that opens it several times goes
 * back in between, so each case gets its own opening.
 */
#include "client/config/dance/StarlightTables.h"
#include "client/core/UIFlag.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UIPlayer.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/sound/AudioDefine.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "tests/client/dance/round/OnStage.h"
#include "world/tour/places/RoomModel.h"

namespace {

SettlementPlayer RowOf(const DancingResult& result)
{
    // The name starts with a colour code, which the test of the rows looks for in the shown text.
    return {result, Sex_Type::Girl, Format("[ff0000]Role {0}", result.m_nRoleID)};
}

std::string SpriteAt(const std::string& path) { return Ref(InGame::Seek(path))->Get<UISprite>()->m_spriteName; }

} // namespace

TEST_CASE("Couples are ordered by place and then by love")
{
    SettlementInfo info;
    info.isCoupleDance = true;
    for (const auto& [place, love] : {std::pair<u8, u16>(2, 5), {1, 10}, {2, 8}, {1, 30}})
        info.listPlayer.push_back(RowOf({.m_nPlace = place, .m_nLoveHeart = love}));
    info.SortPlayerList();
    // The lower place comes first, and within a place the greater love: (1, 30), (1, 10), (2, 8),
    // (2, 5).
    CHECK(std::ranges::equal(info.listPlayer, std::vector{30, 10, 8, 5}, {}, &SettlementPlayer::loveValue));
}

TEST_CASE("The results show the first couple, and nobody beside a rival")
{
    OnStage game(3);
    game.FormCouples();
    game.Play();
    // FormCouples goes by position, so the player and the first resident are red, and the second
    // resident is a blue rival.
    const u32 me = game.Me().Id(), partner = game.Resident(0).Id(), rival = game.Resident(1).Id();
    std::vector<u32> places;
    std::string left, right;
    // doctest runs the whole test again for each subcase, so places and clips start out empty
    // every time. Here the rival stands between the two partners; in the next case she is second
    // and still gets no place in the picture.
    SUBCASE("both are there") { places = {me, rival, partner}, left = "qinglv_pose_l_01", right = "qinglv_pose_r_01"; }
    SUBCASE("the partner has left") { places = {me, rival}, left = "guanjun"; }
    SUBCASE("everybody else has left") { places = {me}, left = "guanjun"; }
    game.EndWith(places);
    game.Until("the results", [] { return InGame::Sees("ui_settlement"); });
    const PreviewHolder& picture = Ref(game.Seek("ui_settlement/characterTexCtrl"))->Need<PreviewHolder>();
    // The window can be there before its figures, so the avatar is awaited before its clip is
    // read.
    game.Until("their figures", [&] { return picture.Avatar() != nullptr; });
    game.Frames(2);
    game.Picture("settlement_couple_" + std::to_string(places.size()));
    CHECK(ToLower(picture.Avatar()->CurrentAnimState()->Name()) == left);
    // The partner is null when the winner stands alone, so her clip is read only after this has
    // been tested.
    CHECK(bool(picture.Partner()) == !right.empty());
    if (picture.Partner())
        CHECK(ToLower(picture.Partner()->model->CurrentAnimState()->Name()) == right);
}

TEST_CASE("Who has watched as her child sees the first couple, or else herself as the child, who does not celebrate")
{
    OnStage game(3);
    // The room's entry and the round's parameters get the same role, so the two agree when the
    // round starts.
    game.RoomInfo().meInfo->roleRoomType = game.m_param.RoleType = RoleRoomType::Audience;
    game.RoomInfo().meInfo->roomBaby = MakeShared<RoomBaby>(RoomBaby{.m_nBabyID = 1, .m_nModelID = 4, .m_bBabyView = true});
    bool areCouples = false;
    SUBCASE("couples have danced")
    {
        game.FormCouples();
        areCouples = true;
    }
    SUBCASE("everybody has danced alone") {}
    game.Play();
    // With couples formed, these two are the blue pair; without them, they are simply first and
    // second.
    game.EndWith({game.Resident(1).Id(), game.Resident(2).Id()});
    game.Until("the results", [] { return InGame::Sees("ui_settlement"); });
    const PreviewHolder& picture = Ref(game.Seek("ui_settlement/characterTexCtrl"))->Need<PreviewHolder>();
    const auto child = [&]() -> const Baby* {
        // Gives null while the picture has no baby texture, which is why each use tests it first.
        // It is asked anew each time because the figure can come later than the window.
        const auto* texture = picture.Object().Get<Modules::UI::UI_BabyTexture>();
        return texture ? texture->BabyRenderer()->ShowingBaby() : nullptr;
    };
    // Either figure ends the wait. The checks below decide whether it was the right one.
    game.Until("the figure", [&] { return picture.Partner() || (child() && child()->IsDone()); });
    game.Wait(1);
    game.Picture(areCouples ? "settlement_child_sees_couple" : "settlement_child_watched");
    // The losing effect must not sit on a source below any of the scene's roots. A source without
    // a clip has no name to compare and passes.
    for (SceneObject* root : Single<Scene>().Roots())
        for (const AudioSource* source : root->AllBelow<AudioSource>())
            CHECK_FALSE((source->Clip() && source->Clip()->Name() == AudioDefine::Effect_DanceLose));
    CHECK(bool(picture.Partner()) == areCouples);
    CHECK((child() && child()->CurrentState() == eBabyState::Idle) == !areCouples);
}

TEST_CASE("The settlement shows rows, badges, drops and daily caps, and leaves out rows that do not fit")
{
    InGame game("rich");
    const auto info = MakeShared<SettlementInfo>();
    info->selfLv = eSettlementLevel::B;
    info->dailyGold = 20'000;
    // One below the 50,000 used further down, so this label keeps its plain colour while the gold,
    // at 20,000, turns red.
    info->dailyExp = 49'999;
    info->dailyPt = 7;
    // The second drop has an amount of 0 and gets no sprite.
    info->rewardList = {{12, 3}, {11, 0}};
    // The rows are given from last place to first, and the screen has to turn them round. The
    // player, with greats alone, is then row 0 with the AP badge; one bad leaves row 1 its AC
    // badge; one miss costs row 2 the same badge. The row with the odd grade of 200 must still
    // show its name.
    info->listPlayer = {RowOf({.m_nRoleID = 5, .m_nPlace = 5}), RowOf({.m_nRoleID = 4, .m_nPlace = 4, .m_nGrade = 200}),
        RowOf({.m_nRoleID = 3, .m_nPlace = 3, .m_nMiss = 1}), RowOf({.m_nRoleID = 2, .m_nPlace = 2, .m_nBad = 1}),
        RowOf({.m_nRoleID = game.Me().Id(), .m_nPlace = 1, .m_nGreat = 9})};
    game.Open(UIFlag::ui_settlement, {.data = info});
    game.Picture("settlement_loss");

    // First place alone does not make a win here, unlike in the ranked match further down.
    CHECK(SpriteAt("m_WinLoseSp") == "lose");
    CHECK(game.TextOf("m_DancersArray3/m_NameLbl").ends_with("ff0000]Role 4"));
    CHECK(game.Sees("m_DancersArray0/APSpirit"));
    CHECK(game.Sees("m_DancersArray1/ACSpirit"));
    CHECK_FALSE(game.Sees("m_DancersArray2/ACSpirit"));
    // The player's own row offers no button to befriend herself.
    CHECK_FALSE(game.Sees("m_DancersArray0/addFriendBtn"));
    CHECK(SpriteAt("m_Reward01Sp") == "starblue");
    CHECK_FALSE(game.Sees("m_Reward02Sp"));
    CHECK(game.Seek("m_LblGoldUpperLimit")->Get<UILabel>()->m_color == Color{1, 0, 0, 1});
    CHECK(game.Seek("m_LblExpUpperLimit")->Get<UILabel>()->m_color == Color());
    CHECK(game.TextOf("m_LblPtUpperLimit") == "7");

    game.Touch("ui_settlement/m_Toggle");
    // The toggle swaps the scores for the hit counts. The label called perfect shows m_nGreat.
    CHECK(game.TextOf("m_DancersArray0/perfect") == "9");
    CHECK_FALSE(game.Sees("m_ScoreLbl"));
    game.Touch("ui_settlement/m_GoBackBtn");

    // The same info is changed and opened again: without drops their whole root is hidden, and the
    // raised daily values bring up the tips.
    info->rewardList.clear();
    info->dailyExp = 50'000;
    info->dailyCouple = 500;
    game.Open(UIFlag::ui_settlement, {.data = info});
    CHECK(game.Sees("m_LblUpperLimitTips"));
    CHECK_FALSE(game.Sees("m_RewardRoot"));
}

TEST_CASE("In the starlight theatre the grade decides the win, and a first clear pays more")
{
    InGame game("rich");
    // The middle number of an entry is the amount, so a first clear pays 500 in gold and a later
    // one 100.
    const Item_t_perform_music song{.f_FirstAward = "1,500,0|4,80,0", .f_Award = "1,100,0"};
    // A best of 0 counts as not yet cleared and gets the first award; a best of 1000 gets the
    // normal one. C wins and D loses, and a round without any grade is lost as well. A loss pays
    // x0 even when the song has never been cleared.
    const struct {
        std::optional<eSettlementLevel> m_grade;
        u32 m_best;
        std::string_view m_sprite, m_gold;
    } kRounds[] = {{eSettlementLevel::C, 0, "win", "x500"}, {eSettlementLevel::C, 1000, "win", "x100"},
        {eSettlementLevel::D, 0, "lose", "x0"}, {{}, 0, "lose", "x0"}};
    for (const auto& [grade, best, sprite, gold] : kRounds) {
        const auto assistant = MakeShared<RoomPlayerData>();
        assistant->roleId = game.Resident(0).Id();
        const auto content =
            MakeShared<StarlightSettlement>(StarlightSettlement{{assistant}, MakeShared<SettlementInfo>(), &song, best, 1000});
        if (grade)
            content->Info->listPlayer.push_back(RowOf({.m_nGrade = static_cast<u8>(*grade)}));
        game.Open(UIFlag::ui_settlement, {.data = content});
        game.Wait(1);
        CHECK(SpriteAt("m_WinLoseSp") == sprite);
        CHECK(game.TextOf("m_GoldLbl") == gold);
        // The assistant takes the second row even when the list of players is empty, and shows her
        // bonus in place of a score.
        CHECK(game.TextOf("m_DancersArray1/m_ScoreLbl") == "Score +5%");
        game.Touch("ui_settlement/m_GoBackBtn");
    }
}

TEST_CASE("Whoever is first in a ranked match reads that she has won")
{
    OnStage game(1);
    game.m_param.gameType = eDanceGameType::DanceParty;
    game.Play();
    game.EndWith({game.Me().Id(), game.Resident(0).Id()});
    game.Until("the results", [] { return InGame::Sees("ui_settlement"); });
    CHECK(SpriteAt("ui_settlement/m_WinLoseSp") == "win");
}

TEST_CASE("An idol notice is settled with the average number of calls")
{
    OnStage game(2);
    game.m_param.gameType = eDanceGameType::IdolNotice;
    game.Play();
    const auto info = MakeShared<SettlementInfo>();
    // The average is (100 + 200 + 301) / 3 = 200.33, shown without its fraction as 200.
    for (const i32 score : {100, 200, 301})
        info->listPlayer.push_back(RowOf({.m_nMark = score}));
    game.Open(UIFlag::ui_settlement, {.data = info});
    game.Read("Average cheers: 200");
    CHECK_FALSE(game.Sees("m_SelfLevelSp"));
    CHECK_FALSE(game.Sees("commonRewardNode"));
}

TEST_CASE("A rite dance is settled with the stage's progress, which is full once the next stage has begun")
{
    InGame game("rich");
    // No round is played here, so the kind of room is set by hand.
    World::RoomModel().roomType = CreateRoomType::DanceGroupRoom;
    const struct {
        u16 m_stage;
        u32 m_target;
        std::string_view m_degree, m_percent;
    } kPushes[] = {{1, 300, "200/300", "67%"}, {2, 900, "500/500", "100%"}, {1, 0, "200/0", "0%"}};
    for (const auto& [stage, target, degree, percent] : kPushes) {
        GodFetaSettlement rite{.targetVal = 500, .currVal = 100, .stageId = 1};
        // The rite stands at 100 of 500 in stage 1. An update within stage 1 takes over both
        // numbers: 200 of 300 is 67%. An update for stage 2 means that stage 1 is done, so it
        // shows 500/500 and leaves the 200 and 900 aside. A target of 0 must give 0% and not
        // divide by it.
        rite.Update(stage, 200, target);
        const auto info = MakeShared<SettlementInfo>();
        info->rite = MakeShared<GodFetaSettlement>(rite);
        game.Open(UIFlag::ui_settlement, {.data = info});
        CHECK(game.TextOf("fetaDegreeLbl") == degree);
        CHECK(game.TextOf("fetaPercentLbl") == percent);
        CHECK_FALSE(game.Sees("commonRewardNode"));
        game.Touch("ui_settlement/m_GoBackBtn");
    }
}
