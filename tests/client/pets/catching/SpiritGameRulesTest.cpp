/*
 * Checks the rules of the small games by which a spirit is caught. Draws, scores and duel figures
 * are called as plain functions, and random draws are repeated so that the rule has to hold each
 * time. Where timing or a covering window matters, an InGame session visits the spirit city,
 * starts a catch of the wanted kind and works its window as a player would. The throw at the end
 * lies in between: it runs the shooting game itself and receives the score through a handler of
 * its own.
 */
#include <set>

#include "client/config/pets/SpiritTables.h"
#include "client/pets/catching/destiny/UI_SpiritWhellFortune.h"
#include "client/pets/catching/lottery/UI_SpiritLotteryWnd.h"
#include "client/pets/catching/shooting/QTEShootSpiritGame.h"
#include "client/pets/catching/sports/SpiritSportsController.h"
#include "client/pets/catching/witch/AuditionWitchController.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Scene.h"
#include "tests/InGame.h"
#include "world/tour/places/SpiritGames.h"

using namespace Modules::UI;
using Dance::DuelMove, Dance::DuelRules;
using Quovella::QTEShootSpiritGame, Quovella::QTEShootSpiritGuideGame;

TEST_CASE("the reels show how good the prize is")
{
    static constexpr struct {
        u8 m_level;
        std::size_t m_kinds;
    } kCases[] = {{0, 1}, {1, 2}, {2, 3}, {3, 1}, {255, 1}};
    // The set drops repeated symbols, so its size tells how many different ones the three reels
    // show: one for level 0, two for level 1, three for level 2. Level 3 and the out-of-range 255
    // give three alike.
    for (const auto& [level, kinds] : kCases)
        for (int draw = 0; draw < 20; ++draw) {
            const std::array<int, 3> result = UI_SpiritLotteryWnd::DrawResult(level);
            CAPTURE(int{level});
            CHECK(std::set(result.begin(), result.end()).size() == kinds);
        }
}

TEST_CASE("one runner always stops less often than the other")
{
    const std::pair<int, int> ranges[] = {{2, 5}, {0, 2}, {1, 2}}; // The last one leaves no choice.
    for (const std::pair<int, int>& counts : ranges)
        for (int draw = 0; draw < 30; ++draw) {
            // With {1, 2} the winner can have just one stop and the loser two, as equal counts are
            // not allowed. The loser thus has at least one stop, which the call of back() below
            // relies on.
            const auto [winner, loser] = SpiritGameData::DrawRace(counts, {3, 90});
            CAPTURE(counts.first);
            CHECK(winner.queue.size() < loser.queue.size());
            CHECK(std::ranges::is_sorted(loser.queue, {}, &SpiritGameData::ChangeSpeedData::pos));
            CHECK(loser.queue.back().pos < 100); // It stops before the finish.
        }
}

TEST_CASE("an angel's boxes still open after another window has covered them")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    World::CatchSpirit(game, eSpiritCatchType::Destiny);
    World::DecideFate(game, true);
    game.Touch("ui_spirit_whell_fortune/btnStart");
    // The boxes have to be there before the page covers them, or the case would not test what
    // covering does to them.
    game.Find("ui_spirit_whell_fortune/m_angelBoxes/txBoxs1");
    game.Open(UIFlag::ui_task);
    UIManager::HideUIWnd(UIFlag::ui_task);
    game.Touch("ui_spirit_whell_fortune/m_angelBoxes/txBoxs1");
    game.UntilShown(UIFlag::ui_item_reward);
}

TEST_CASE("a page that has covered the lottery lets nobody pay for a second spin before the first one's prize")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    World::CatchSpirit(game, eSpiritCatchType::SlotMachine);
    World::DecideSpin(game);
    game.Touch("ui_spirit_lottery/btnGo");
    game.Wait(0.5);
    game.Open(UIFlag::ui_task);
    game.Touch("ui_task/gobackBtn");
    // The place is noted once, because the loop presses that point again and again, whatever state
    // the button is in. A second spin paid for on the way would show up as a second message.
    const Vec2 go = game.PlaceOf(game.Find("ui_spirit_lottery/btnGo"));
    game.Until("the prize", [go] {
        InGame::Press(go);
        InGame::Release(go);
        return InGame::Sees("ui_item_reward");
    });
    CHECK(game.Sent<GameMsg_C2S_Sprite_DoSlotMachine>().size() == 1);
}

TEST_CASE("the bear is not yet dazed when he begins to tumble")
{
    InGame game("rich");
    // The table is changed in place, and before the catch begins, so that the race is drawn from
    // the new times.
    for (const Item_t_spirit_catch& row : Config_t_spirit_catch::Singleton().Array)
        const_cast<Item_t_spirit_catch&>(row).f_VariableSpeedTime = "30|32"; // Each runner does both tricks soon.
    World::VisitSpiritCity(game);
    World::CatchSpirit(game, eSpiritCatchType::SportsMeeting);
    game.Touch("ui_spirit_sports/btnChoose1");
    const SceneObject& bear = *Ref(Ref(Single<Scene>().Find("SpiritSportsCtrl"))->FindBelow("1"));
    const auto looks = [&](const char* face) { return Ref(bear.FindBelow(face))->ActiveSelf(); };
    game.Until(
        "the tumble", [&] { return Ref(bear.FindBelow("action2"))->ActiveSelf(); }, 60);
    // The face is read in the same moment as the tumble is first seen. The dazed one, face_3, may
    // appear later, and must be there after a second.
    CHECK(looks("face_0"));
    game.Wait(1);
    CHECK(looks("face_3"));
}

TEST_CASE("the pointer stops inside its slot, wherever it began")
{
    for (int slot = 0; slot < 12; ++slot)
        for (const float start : {0.0f, 100.0f, 359.0f}) {
            // Slots are 30 degrees wide and centred on their multiples of 30, so adding 15 moves
            // slot 3 from 75..105 to 90..120. Both checks are strict, which keeps the pointer off
            // the borders.
            const float end =
                std::fmod(UI_SpiritWhellFortune::DrawTurn(slot, start) - start + 15, 360.0f); // Slot 0 begins at -15.
            CAPTURE(slot);
            CHECK(end > static_cast<float>(slot) * 30);
            CHECK(end < static_cast<float>(slot + 1) * 30);
        }
}

TEST_CASE("a throw is as good as the ring is small")
{
    using enum QTEShootSpiritGame::Score;
    // The upper bound belongs to the lower score: 0.25 is still Bad, 0.26 is Good.
    static constexpr std::pair<float, QTEShootSpiritGame::Score> kCases[] = {
        {0, Bad}, {0.25f, Bad}, {0.26f, Good}, {0.5f, Good}, {0.51f, Great}, {0.75f, Great}, {0.76f, Perfect}, {1, Perfect}};
    for (const auto& [result, score] : kCases) {
        CAPTURE(result);
        CHECK(QTEShootSpiritGame::CalcScore(result) == score);
    }
    // The list is read in pairs, a score's number and its damage: 0 takes 1, 3 takes 5, and the 2
    // at the end stands alone. From 4 points Bad leaves 3, and Perfect stops at 0 instead of -1.
    // Great has no damage and Good is not listed, so both leave 4.
    const std::vector<u32> damages{0, 1, 3, 5, 2}; // The last one has no damage.
    CHECK(QTEShootSpiritGuideGame::CalcLeftHP(Bad, 4, damages) == 3);
    CHECK(QTEShootSpiritGuideGame::CalcLeftHP(Perfect, 4, damages) == 0);
    CHECK(QTEShootSpiritGuideGame::CalcLeftHP(Great, 4, damages) == 4);
    CHECK(QTEShootSpiritGuideGame::CalcLeftHP(Good, 4, damages) == 4);
}

TEST_CASE("a duel's figures follow the judgement, the run of Perfects and the other one's defence")
{
    using enum eChallengeWitchAttType;
    using enum eNoteJudgeLevel;
    DuelRules rules{.MaxHp = 1000, .BaseATK = 100, .BaseDEF = 50, .BaseHPS = 60};
    // The ratios are percentages, ordered by judgement from Perfect down to Bad. A judgement
    // beyond the end of its list counts as 0.
    rules.RatioATK = {120, 100, 80, 50};
    rules.RatioDEF = {40, 60, 80};
    rules.RatioHPS = {150, 100};
    rules.PerfectRatioATK = {100, 110, 130};
    const DuelMove idle, defence{Defense, Perfect, 1}, missedDefence{Defense, Miss}, badDefence{Defense, Bad};
    // The factors multiply. A second Perfect gives 100 * 120% * 110% = 132. A run of 9 is past the
    // end of PerfectRatioATK and takes its last entry: 100 * 120% * 130% = 156, doubled by the
    // critical 200 to 312. A missed defence lets all 100 through, and a Bad one, with no entry in
    // RatioDEF, leaves 0.
    const struct {
        DuelMove m_attacker, m_defender;
        i32 m_critical, m_damage;
    } cases[] = {{{Attack, Perfect, 1}, idle, 100, 120}, {{Attack, Perfect, 2}, idle, 100, 132},
        {{Attack, Perfect, 9}, idle, 200, 312}, {{Attack, Bad}, idle, 100, 50}, {{Attack, Great}, defence, 100, 20},
        {{Attack, Great}, missedDefence, 100, 100}, {{Attack, Great}, badDefence, 100, 0}};
    for (const auto& [attacker, defender, critical, damage] : cases) {
        CAPTURE(damage);
        CHECK(rules.Damage(attacker, defender, critical) == damage);
    }
    // 60 * 150% = 90: a run of Perfects does not raise healing. Cool has no entry in RatioHPS and
    // heals nothing.
    CHECK(rules.Heal({Remedy, Perfect, 3}) == 90);
    CHECK(rules.Heal({Remedy, Cool}) == 0);
    // The entries are weights, so only index 1 can be drawn here. An empty list gives -1.
    CHECK(DuelRules::GetRandomIndex({0, 3, 0}) == 1);
    CHECK(DuelRules::GetRandomIndex({}) == -1);
}

TEST_CASE("the first complete row is what the player does")
{
    AuditionWitchGroup group;
    for (AuditionGroup& row : group.rows)
        row.arrowsList = {{AuditionArrowsDirection::Up}};
    CHECK(group.CompletedRow() == eChallengeWitchAttType::None);
    group.rows[2].CheckNextHit(AuditionArrowsDirection::Up);
    CHECK(group.CompletedRow() == eChallengeWitchAttType::Remedy);
    // Row 1 is completed after row 2 and still wins, since the order of the rows decides, not the
    // order of the hits.
    group.rows[1].CheckNextHit(AuditionArrowsDirection::Up);
    CHECK(group.CompletedRow() == eChallengeWitchAttType::Defense);
}

TEST_CASE("a ball that falls beside the spirit is a miss")
{
    struct Thrower : QTEShootSpiritGame::IHandler {
        std::optional<QTEShootSpiritGame::Score> m_score;
        void OnShoot(const GMClient::GameMsg_S2C_Sprite_ShootSpiritRes*, QTEShootSpiritGame::Score score) override
        {
            m_score = score;
        }
    };
    // The spirit is moved sideways by this many collider radii: 0.5 keeps it under the ball, 1.5
    // takes it out of reach.
    for (const float radii : {0.5f, 1.5f}) {
        CAPTURE(radii);
        InGame game;
        Thrower thrower;
        const auto shooting = New<QTEShootSpiritGuideGame>(thrower, 101u);
        game.Until("the spirit", [&] { return shooting->Spirit() != nullptr; });
        game.Wait(0.3);
        // The throw comes first and the spirit moves afterwards, so the ball still flies to the
        // old place.
        shooting->Shoot(); // The spirit stands still for two seconds at least.
        SceneObject& spirit = shooting->Spirit()->Object();
        spirit.SetLocalPosition(
            spirit.LocalPosition() + Vec3(radii * shooting->Spirit()->Config().f_ShootGameColliderRadius, 0, 0));
        game.Wait(1.2);
        // Needed before the comparison: an empty score is unequal to Miss, so the case with 0.5
        // would pass without any report.
        REQUIRE(thrower.m_score);
        CHECK((thrower.m_score == QTEShootSpiritGame::Score::Miss) == (radii > 1));
    }
}
