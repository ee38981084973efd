/*
 * Tests the rules for charts and scoring without playing a round: how charts are decoded and
 * repaired, how a press is graded, how combos raise the points, and how the best score of each
 * mode is summed. PlainScoring gives round numbers, so the expected sums can be done by hand, and
 * Grid gives a chart that holds nothing but a tempo and its limits. The later cases build arrow
 * groups from such a grid, score and encode them, and step through their keys.
 */
#include <doctest/doctest.h>

#include "client/config/SystemConfigTable.h"
#include "client/dance/charts/ArrowTables.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/charts/ComboRatio.h"
#include "client/dance/charts/DanceConfigData.h"
#include "client/dance/charts/ModeDefs.h"
#include "client/protocol/wire/NetWriteBuffer.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"

namespace Dance::MusicTool {

namespace {

// With these values a critical hit on a single note is worth 10 × 200% = 20 points, plus a bonus
// of 1000 × 50% = 500.
DanceConfigData PlainScoring()
{
    DanceConfigData config;
    config.泡泡单键基础分 = config.Track单键基础分 = config.劲乐模式单键基础分 = config.劲爆模式普键基础分 =
        config.动感note基础分 = 10;
    config.泡泡长键基础分 = config.Track长键基础分 = config.劲爆模式反键基础分 = 20;
    config.劲爆模式双键基础分 = 50;
    config.泡泡Perfect系数 = config.TrackPerfect系数 = config.劲乐模式Prefect系数 = config.Au_Perfect系数 =
        config.动感Perfect系数 = config.劲爆模式Prefect系数 = 100;
    config.泡泡爆气得分系数 = config.劲乐模式爆气得分系数 = config.Au_ShowTime系数 = config.动感CrazyTime系数 =
        config.劲爆模式ShowTime系数 = 200;
    config.泡泡爆气得分奖励 = config.劲乐模式爆气得分奖励 = 1000;
    config.泡泡爆气成功得分系数 = config.劲乐模式爆气成功得分系数 = 50;
    config.Au_Level基础分 = "10|20|30|40|50|60|70";
    config.Au_连P系数 = config.动感连P系数 = config.劲爆模式连P系数 = "1,100|2,150";
    return config;
}

// Both limits are in milliseconds. At 120 beats a minute a beat takes 500 of them, so 4000 are
// eight beats.
MusicData Grid(i32 firstBeat, i32 lastBeat) { return {.BPM = 120, .LastBeatTime = lastBeat, .AuFirstBeatTime = firstBeat}; }

} // namespace

TEST_CASE("a press gets the window that holds it, start included and end excluded")
{
    Game game;
    using enum eNoteJudgeLevel;
    // The bounds are in beats around the note at second 10, and a beat takes half a second. So -4
    // lies at 8, -1 at 9.5, 1 at 10.5 and 4 at 12. The ninth bound, 99, has no effect.
    const JudgeWindows windows = JudgeWindows::Make(std::array{-4.f, -3.f, -2.f, -1.f, 1.f, 2.f, 3.f, 4.f, 99.f}).At(10, 0.5f);
    const std::pair<float, eNoteJudgeLevel> presses[] = {{7.99f, Miss}, {8, Bad}, {8.5f, Cool}, {9.49f, Great}, {9.5f, Perfect},
        {10.5f, Great}, {11, Cool}, {11.99f, Bad}, {12, Miss}};
    for (const auto& [time, level] : presses)
        CHECK_MESSAGE(windows.Judge(time) == level, time);

    // Two bounds are too few, so a fallback takes their place: the built-in one, which ends at
    // 0.375, or the caller's own, which ends at 7. The two calls leave a single line in the log.
    const std::array tooShort{-1.f, 1.f};
    CHECK(JudgeWindows::Make(tooShort).At(0, 1).EndTime() == 0.375f);
    CHECK(JudgeWindows::Make(tooShort, std::array{0.f, 1.f, 2.f, 3.f, 4.f, 5.f, 6.f, 7.f}).At(0, 1).EndTime() == 7);
    CHECK(game.LogCount("eight bounds") == 1);
}

TEST_CASE("a chart without a sensible tempo is refused, and notes or lines that cannot be played are dropped")
{
    Game game;
    for (const char* text : {"{}", R"({"BPM":-120})", R"({"BPM":120,"LastBeatTime":2000000000})", R"({"BPM":"fast"})", "[1"})
        CHECK_THROWS(MusicData::Decode({"bad", text}));

    const Shared<MusicData> chart = MusicData::Decode({"song", R"({"BPM":120, "FirstBeatTime":250,
        "DanceAnimList":[{"DanceBeat":9},{"DanceBeat":1}],
        "HardBubbleNotes":[{"Beat":3,"NoteIndex":2,"Channel":"Long"},{"Beat":2,"Duration":2000000000},{"Beat":1}]})"})
                                        ->Clone();
    // The dance cues come out sorted by beat. The bubbles keep their order from the text, so the
    // long one on beat 3 stays ahead of the one on beat 1, and the one with the huge duration is
    // gone.
    CHECK(chart->DanceAnimList.at(0).DanceBeat == 1);
    REQUIRE(chart->BubbleNotes(3).size() == 2);
    CHECK(chart->BubbleNotes(3)[0].Channel == eNoteChannel::Long);
    // Beats count from one and the index counts quarter beats: 0.25 + 2 × 0.5 + 2 × 0.125 = 1.5
    // seconds.
    CHECK(chart->TimeOf(3, 2) == 1.5f);

    const auto track = TrackDanceEditorData::Decode({"song", R"({"EasyData":[
        {"Duration":16,"LineList":[{"Points":[[0,0],[9,9]]},{"Points":[[0,0],[1e30,0]]}]},
        {"Duration":16,"LineList":[{"Points":[[0,0]]}]}, {"Duration":0,"LineList":[{"Points":[[0,0],[9,9]]}]}]})"});
    REQUIRE(track->Rounds(1).size() == 1);
    // The line that runs out to 1e30 is dropped from the first round. The second round has just a
    // line of one point and the third has no duration, so neither is kept.
    CHECK(track->Rounds(1)[0].LineList.size() == 1);

    CHECK(MusicDataAssetItem(ChartName("Neon_Tide.xml")).AddressName() == "music_data@neon_tide");
    CHECK(VOSMusicAssetItem("Neon").AddressName() == "assetdata@vosdata@neon_vos_asset");
    CHECK(ChartName(".x").empty());
}

TEST_CASE("times that a chart leaves out are worked out, and those that it has are kept")
{
    Game game;
    const auto timesOf = [](std::string_view rest) {
        const auto chart = MusicData::Decode({"song", Format(R"({"BPM":120, "Duration":91.25, "FirstBeatTime":250 {0}})", rest)});
        return std::tuple(chart->NoteLeadBeat, chart->AuFirstBeatTime, chart->LastBeatTime);
    };
    // The arrows start 16 beats after the first beat: 250 + 16 × 500 = 8250. The last beat is 250
    // + 180 × 500 = 90,250, two beats before the song's 91.25 seconds are over.
    CHECK(timesOf("") == std::tuple(2, 8250, 90'250));
    // A zero that is written in the chart counts as given, so the defaults must depend on whether
    // the key is there and not on its value.
    CHECK(timesOf(R"(, "NoteLeadBeat":0, "AuFirstBeatTime":0, "LastBeatTime":0)") == std::tuple(0, 0, 0));
}

TEST_CASE("the two combo rules differ at and below an entry's own combo")
{
    const std::vector<ComboRatio> list{{10, 110}, {30, 120}};
    // At combo 10 the note rule still pays 100, because an entry holds above its own combo, while
    // the arrow rule pays 110 already. Below the first entry the arrow rule uses that entry, so
    // combo 1 gets 110 too.
    for (const auto& [combo, notes, arrows] :
        {std::array{1u, 100u, 110u}, {10, 100, 110}, {11, 110, 110}, {30, 110, 120}, {31, 120, 120}}) {
        CHECK(NoteComboRatio(list, combo) == notes);
        CHECK(ArrowComboRatio(list, combo) == arrows);
    }
}

TEST_CASE("the best score counts holds, critical runs and their bonuses")
{
    Game game;
    DanceConfigData config = PlainScoring();
    using enum eNoteType;
    const std::vector<BubbleNote> bubbles{
        {.Type = Normal}, {.Type = Critical}, {.Type = Rest}, {.Channel = eNoteChannel::Long, .Type = Critical}};
    // The rest adds nothing. The critical hold is marked twice, at the press and at the release,
    // and both marks earn 20 × 200% and the bonus of 500.
    CHECK(BubbleDef::CalculateTotalScore(bubbles, config) == 10 + (20 + 500) + (2 * 40 + 1000));
    // For couples the critical notes count as normal ones, without a higher ratio or a bonus.
    CHECK(BubbleDef::CalculateCoupleScore(bubbles, config) == 10 + 10 + 2 * 20);
    const std::vector<TrackNote> held{{.Duration = 8, .Channel = eTrackChannelType::LongSingle, .NoteType = Normal}};
    config.TrackCombo系数 = "4,150";
    // This hold yields six marks of 20 points. The entry works above combo 4, so the fifth and the
    // sixth earn 30.
    CHECK(TrackDef::CalculateTotalScore(held, config) == 4 * 20 + 2 * 30);
    const std::vector<VOSNote> lanes{{.NoteType = Critical}, {.NoteType = Normal}, {.NoteType = Rest}, {.NoteType = Critical}};
    CHECK(VOSDef::CalculateTotalScore(lanes, config) == (20 + 500) + 10 + (20 + 500));
    config.泡泡Combo系数 = "10;110";
    CHECK_THROWS(BubbleDef::CalculateTotalScore(bubbles, config));
}

TEST_CASE("the export fills the song with arrow groups and skips a show time that no longer fits")
{
    Game game;
    const DanceConfigData config = PlainScoring();
    const std::vector<AuditionGroup> groups = AuditionDef::GetAuditionRoundData(Grid(1000, 1000 + 14 * 4000), 1, false);
    REQUIRE(groups.size() == 14);
    CHECK(groups[0].displayTime == 2); // The early start moves to beat five.
    CHECK(groups[11].levelState == AuditionLevelState::Level4);
    CHECK(groups[12].levelState == AuditionLevelState::Level1);
    // The first Perfect pays 100% and from the second on it is 150%. The fourth group already has
    // the base of 20, hence 30.
    CHECK(AuditionDef::CalculateTotalScore(std::span(groups).first(4), config) == 10 + 15 + 15 + 30);

    const std::vector<BurstAuGroup> burst = BurstAuDef::GetRoundData(Grid(4000, 68'000), 3, 2);
    REQUIRE(burst.size() == 13);
    CHECK(burst[5].reverseKey == ReverseKeyType::eReverseKey_None);
    // Two arrows at 20, a double one at 50 and eight plain ones at 10 make 170, which show time
    // doubles to 340.
    CHECK(BurstAuDef::CalculateTotalScore(std::span(burst).last(1), config) == (2 * 20 + 50 + 8 * 10) * 2);

    const std::vector<DynamicGroup> dynamic = DynamicDef::GetDynamicRoundData(Grid(4000, 56'000), 1, true);
    REQUIRE(dynamic.size() == 7);
    CHECK(dynamic[6].totalKeyCount == 12);
    // The last group ends exactly with the chart, at 56,000 milliseconds.
    CHECK(dynamic[6].hideTime == 56);
    CHECK(DynamicKeysPerBeat(eDynamicKeyGroupType::Key10) == std::array{2, 2, 3, 3});

    NetWriteBuffer buffer(4096);
    Grid(4000, 8000).Encode(buffer, config, false); // One group fits in each audition and burst list.
    CHECK(buffer.getPostion() == 22 + 2 * 3 * 10 + 3 * (6 + 8) + 3 * 6 + 18 * (6 + 9));
}

TEST_CASE("a wrong key waits on an audition arrow but uses a burst arrow up")
{
    using enum AuditionArrowsDirection;
    AuditionGroup audition{{}, {{Up, AuditionArrowType::reverse}, {Left}}};
    CHECK_FALSE(audition.CheckNextHit(Up));
    // A reversed arrow wants the opposite key. The wrong Up before it left the cursor in place, so
    // the same arrow can still be hit.
    CHECK(audition.CheckNextHit(Down));
    CHECK_FALSE(audition.IsAllHit());
    CHECK(audition.CheckNextHit(Left));
    CHECK(audition.IsAllHit());
    CHECK_FALSE(audition.CheckNextHit(Left));

    BurstAuGroup burst{{}, {}, {{Up, AuditionArrowType::doubleKey}, {Up, AuditionArrowType::doubleKey}, {Left}}};
    // A double arrow needs two presses, so the first right Up leaves the cursor at 0. The wrong
    // Down ends the second double arrow halfway and moves on to Left.
    for (const auto& [key, isRight, cursor] :
        {std::tuple{Up, true, 0}, {Up, true, 1}, {Up, true, 1}, {Down, false, 2}, {Left, true, 3}}) {
        CHECK(burst.CheckNextHit(key) == isRight);
        CHECK(burst.curArrowIndex == cursor);
    }
    // The finished double arrow and the Left are counted. The double arrow that was broken off
    // after one good press counts nowhere.
    CHECK(burst.GetKeyHitCount() == std::array<u64, 3>{1, 0, 1});
}

} // namespace Dance::MusicTool
