/*
 * Plays whole rounds of the arrow dance modes in a running game and checks judgement, score and
 * what is reported to the server. ArrowRound opens a room, starts a round and waits for the song
 * to begin; the tests then either let an AutoPlayer dance or press single keys themselves. Results
 * are read from several places, the controller, the row's sprites, the sent messages and the test
 * world, which have to agree. Timing matters throughout, as presses are placed relative to a
 * group's target time.
 */
#include "client/core/app/AppInterface.h"
#include "client/dance/arrows/ArrowRowController.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "engine/ui/UISprite.h"
#include "tests/InGame.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

using World::AutoPlayer;

/// The player dances alone in an arrow mode.
struct ArrowRound : InGame {
    // The order is fixed: a round needs a hosted room, and only at song time 0 may a test begin to
    // reckon with the beat.
    explicit ArrowRound(eDanceGameMode mode, u32 song = World::kShortSong, u8 level = 1, u8 reverseKeys = 1) : InGame("rich")
    {
        World::HostRoom(*this);
        World::StartRound(*this, mode, song, level, reverseKeys);
        World::UntilSongTime(*this, 0);
    }

    static Dance::ModeDance& Round()
    {
        // Casting to a reference throws if the round runs another kind of logic, so a wrong mode
        // fails at once.
        return dynamic_cast<Dance::ModeDance&>(*Ref(AppInterface::GetDanceModule().DanceLogic()));
    }
    // The default suits the modes with a row of arrows; tests that also cover the dynamic mode ask
    // for the more general ArrowsController.
    template <class Controller = Dance::ArrowRowController>
    static Controller& Ctrl()
    {
        return dynamic_cast<Controller&>(*Ref(dynamic_cast<Dance::ArrowsPlay&>(Round().Play()).ArrowsCtrl()));
    }
    /// Dances faultlessly until a group that passes the test has just appeared.
    template <class Group>
    const Group& UntilGroup(const std::function<bool(const Group&)>& test)
    {
        // Dances only until this function returns; after that the keys belong to the test alone.
        const AutoPlayer player(*this);
        // The cast is unchecked, so Group must be the type that belongs to the mode being played.
        const auto group = [] { return static_cast<const Group*>(Ctrl().CurrGroup()); };
        Until(
            "such a group", [&] { return group() && group()->isShow && test(*group()); }, 120);
        return *group();
    }
    void Press(std::string_view key)
    {
        AutoPlayer::Tap(key);
        // Gives the game one frame to take in the key.
        Frames(1);
    }
    /// Presses the key that an arrow wants, or the opposite one.
    void Enter(const auto& arrow, bool isRight = true)
    {
        constexpr std::string_view kKeys[] = {"Up", "Down", "Left", "Right"};
        // Directions count from 1, and opposite keys are neighbours in the table, so flipping the
        // lowest bit swaps Up with Down and Left with Right. A reverse arrow flips it once and a
        // wanted mistake flips it too: direction 1 is Up, reversed it is Down, and a mistake on
        // the reversed one is Up again.
        Press(kKeys[(static_cast<int>(arrow.arrowsDir) - 1) ^ (arrow.arrowType == AuditionArrowType::reverse) ^ !isRight]);
    }
    /// Returns the styles of the row's cells, such as "2113".
    static std::string Styles()
    {
        std::string styles;
        for (const SceneObject* cell : Ref(Seek("arrowGrid"))->Children())
            if (cell->ActiveSelf())
                styles += cell->FindBelow("spArrows")->Get<UISprite>()->m_spriteName.at(6);
        return styles;
    }
    GameMsg_C2S_SyncRoundMark LastReport()
    {
        Frames(2);
        // At least one report must have been sent by now, as back() on an empty list is undefined.
        return Sent<GameMsg_C2S_SyncRoundMark>().back();
    }
};

} // namespace

TEST_CASE("Each arrow mode judges a press by its distance from the beat, and the world gets the score that is shown")
{
    using enum eNoteJudgeLevel;
    // Each row holds the error in seconds, the expected level and the round's result after it. The
    // result only gets worse: Great keeps AP, Cool lowers it to AC, and the Miss to Finish, where
    // the Bad leaves it. Each level occurs once, hence the count of 1 below.
    constexpr std::tuple<float, eNoteJudgeLevel, eDanceResult> kPresses[] = {{0, Perfect, eDanceResult::AP},
        {0.16f, Great, eDanceResult::AP}, {-0.28f, Cool, eDanceResult::AC}, {0.7f, Miss, eDanceResult::Finish},
        {0.42f, Bad, eDanceResult::Finish}};
    for (const eDanceGameMode mode : {eDanceGameMode::Audition, eDanceGameMode::BurstAu, eDanceGameMode::Dynamic}) {
        INFO(NameOf(mode));
        ArrowRound game(mode, World::kSongWithShowTime, 3);
        const World::RoundDancer& me = World::MyDancing(game);
        for (const auto& [error, level, result] : kPresses) {
            // A new player for each judgement, with its own error; it stops at the end of the
            // loop's pass.
            const AutoPlayer player(game, error);
            const std::size_t judged = me.m_judged;
            game.Until("a judgement", [&] { return me.m_judged > judged; });
            CHECK(me.m_counts.at(static_cast<std::size_t>(level)) == 1);
            CHECK(game.Round().mineDanceResult == result);
        }
        game.Frames(2);
        CHECK(me.m_score > 0);
        CHECK(game.Ctrl<Dance::ArrowsController>().totalScore == me.m_score);
        CHECK(game.TextOf("ui_dance/roleHeads0/lbl_Score") == ToText(me.m_score));
        // The best score possible must come out the same in the client and in the test world's
        // plan.
        CHECK(game.Ctrl<Dance::ArrowsController>().totalNoteScore == World::RoundOf(game).m_plan.m_bestScore);
    }
}

TEST_CASE("In the audition mode a wrong key clears the row, and the beat key needs the whole row")
{
    ArrowRound game(eDanceGameMode::Audition, World::kShortSong, 3);
    const AuditionGroup& first = game.UntilGroup<AuditionGroup>([](const auto&) { return true; });
    game.Press("Space"); // It comes before the group has opened.
    game.Enter(first.arrowsList[0]);
    CHECK(game.Styles() == "211");
    game.Enter(first.arrowsList[1], false);
    // The hit on the first arrow is lost as well, so the whole row has to be entered again.
    CHECK(game.Styles() == "111");
    // Just before the beat, so the Miss that follows comes from the unfinished row and not from
    // the timing.
    World::UntilSongTime(game, game.Ctrl().TargetTime(first) - 0.02f);
    game.Press("Space");
    CHECK(game.Sees("UIFX_AU_Miss"));
    CHECK(game.LastReport().m_nMark == 0);

    const AuditionGroup& second = game.UntilGroup<AuditionGroup>([](const auto&) { return true; });
    for (const Dance::AuditionArrows& arrow : second.arrowsList)
        game.Enter(arrow);
    // The row is already complete, and a further wrong key no longer clears it.
    game.Enter(second.arrowsList[0], false);
    CHECK(game.Styles() == "222");
    World::UntilSongTime(game, game.Ctrl().TargetTime(second) - 0.02f);
    game.Press("Space");
    const GameMsg_C2S_SyncRoundMark report = game.LastReport();
    // The failed first group counted as a round of its own.
    CHECK(report.m_nRound == 2);
    CHECK(report.m_nMark == 3000);
    CHECK(report.m_lstRoundRank.at(0).nodeLevel == 3);
}

TEST_CASE("A death song ends each pass with a finishing move, and the bar returns four beats before show time is over")
{
    ArrowRound game(eDanceGameMode::Audition, World::kDeathSong);
    const AuditionGroup& group = game.UntilGroup<AuditionGroup>([](const auto& group) { return group.isShowTime; });
    CHECK(game.Sees("UIFX_AU_Finishmove"));
    // One reverse arrow, as many as the round was started with by default.
    CHECK(std::ranges::count(game.Styles(), '3') == 1);

    // Takes over the show-time group from here and dances it without error.
    const AutoPlayer player(game);
    game.UntilGone("ui_dance_audition/hideRoot");
    // Two increases by half, one upon the other: 7000 becomes 10500 and then 15750.
    CHECK(game.LastReport().m_nMark == 7000 * 150 / 100 * 150 / 100);
    game.Until("the bar", [&] { return game.Sees("ui_dance_audition/hideRoot"); });
    // At 180 beats a minute a beat lasts a third of a second, so 29 beats are about 9.67 seconds
    // after the group appeared. The tolerance is relative to the time compared.
    CHECK(game.Round().DanceMusicTime() == doctest::Approx(group.displayTime + 29 * 60 / 180.0).epsilon(0.002));
}

TEST_CASE("In the burst mode a wrong key costs only its arrow, and a double key takes two presses")
{
    ArrowRound game(eDanceGameMode::BurstAu, World::kSongWithShowTime, 1, 200);
    const BurstAuGroup& first = game.UntilGroup<BurstAuGroup>([](const auto&) { return true; });
    World::UntilSongTime(game, game.Ctrl().TargetTime(first) - 0.5f);
    game.Press("Space"); // It does not count before any arrow.
    // Both right and wrong presses move curArrowIndex on, so each pass takes the next arrow: hit,
    // missed, hit.
    for (const bool isRight : {true, false, true})
        game.Enter(first.arrowsList.at(static_cast<std::size_t>(first.curArrowIndex)), isRight);
    CHECK(game.Styles() == "242");
    World::UntilSongTime(game, game.Ctrl().TargetTime(first) - 0.02f);
    game.Press("Space");
    // Despite the missed arrow the beat key is accepted and the group scores.
    CHECK(game.LastReport().m_nMark == 1000);
    CHECK(game.LastReport().m_lstRoundRank.at(0).m_nNormalKey == 2);

    // The room asked for more reverse keys than there are arrows.
    const BurstAuGroup& last = game.UntilGroup<BurstAuGroup>([](const auto& group) { return group.isShowTime; });
    const std::size_t doubleKey = game.Styles().find('5');
    // The 200 reverse keys asked for at the start are cut down to 8.
    CHECK(std::ranges::count(game.Styles(), '3') == 8);
    // Runs up to and including the double key, which has then had one press and still shows 5.
    for (std::size_t index = 0; index <= doubleKey; ++index)
        game.Enter(last.arrowsList.at(index));
    CHECK(game.Styles().at(doubleKey) == '5');
    game.Enter(last.arrowsList.at(doubleKey));
    CHECK(game.Styles().at(doubleKey) == '6');
}

TEST_CASE("A beat of the dynamic mode earns credit for the arrows before a wrong or missing key")
{
    using enum eDynamicArrowDir;
    // The arrows are left at their defaults, for which LeftUp is the right key. Credit follows the
    // unbroken run of right keys from the start: a wrong first key gives 0 even if the second is
    // right. It is not in proportion, since one of three gives 40 and two of three give 60. Time
    // matters as well: at 0.15 a full beat earns 90, at 2 nothing.
    const struct {
        std::size_t m_arrows;
        std::vector<eDynamicArrowDir> m_keys;
        float m_time;
        u32 m_credit;
    } kBeats[] = {{1, {LeftUp}, 0, 100}, {2, {LeftUp, LeftUp}, 0.15f, 90}, {2, {RightUp, LeftUp}, 0, 0},
        {2, {LeftUp, RightUp}, 0, 50}, {3, {LeftUp, LeftUp, RightUp}, 0, 60}, {3, {LeftUp}, 0, 40}, {1, {LeftUp}, 2, 0}};
    for (const auto& [arrows, keys, time, credit] : kBeats) {
        Dance::DynamicOneBeatKeys beat{std::vector<Dance::DynamicArrows>(arrows)};
        beat.rangeList = Dance::MusicTool::JudgeWindows::Make(Dance::MusicTool::JudgeWindows::kDefaultBounds).At(0, 1);
        // One index serves all keys of a beat; the loop does not move it but hands it to JudgeKey.
        for (i32 index = 0; const eDynamicArrowDir key : keys)
            beat.JudgeKey(key, time, index);
        beat.CalculateJudgeRatio();
        CHECK(beat.JudgeRatio == credit);
    }
}

TEST_CASE("A song that stops early still ends the round")
{
    for (const eDanceGameMode mode : {eDanceGameMode::Audition, eDanceGameMode::Dynamic}) {
        ArrowRound game(mode);
        World::UntilSongTime(game, 8);
        // Stops the music in the middle of the song, so the round cannot count on reaching its
        // end.
        AudioManager::Stop(eAudioChannel::BGM);
        game.Wait(1);
        // Exactly one message: the end must be told, but not repeated in later frames.
        CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
    }
}

TEST_CASE("The player's offset moves the beat")
{
    for (const eDanceGameMode mode : {eDanceGameMode::Audition, eDanceGameMode::Dynamic}) {
        std::vector<float> judged;
        for (const i32 offset : {0, 300}) {
            InGame game("rich");
            // Set before the round starts, in milliseconds: 300 should shift the judgement by 0.3
            // seconds.
            ClientSetting::Singleton().SetBubbleOffsetTime(offset);
            World::HostRoom(game);
            World::StartRound(game, mode);
            // Nobody presses a key here, so the first report comes from the passing of the beat
            // itself.
            game.Until("a report", [&] { return !game.Sent<GameMsg_C2S_SyncRoundMark>().empty(); });
            judged.push_back(ArrowRound::Round().DanceMusicTime());
        }
        // Compares the two runs with each other, so the beat's own time cancels out; 0.04 allows
        // for the length of frames.
        CHECK(std::abs(judged[1] - judged[0] - 0.3f) < 0.04f);
    }
}
