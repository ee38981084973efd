/*
 * Plays the four-lane mode with keys, touches and automatic players, and compares the grades that
 * the round reports. LaneRound swaps a handmade chart into a loaded round and turns a list of
 * beats and keys into input; the small builders above the tests make its notes. Grades are read as
 * one letter per judged note, in the order of judging, so a string such as "PCM" tells the whole
 * course of a round. Keys D, F, J and K stand for lanes 1 to 4.
 */
#include "client/dance/lanes/LaneEvents.h"
#include "client/protocol/room/RoomRoundMessages.h"

#include "client/dance/lanes/VOSDance.h"
#include "client/dance/lanes/VOSNoteController.h"
#include "client/sound/AudioManager.h"
#include "engine/ui/UIKeyTouch.h"
#include "tests/client/dance/notes/NoteRound.h"

namespace {

using Dance::MusicTool::VOSNote;

// A round in lane mode. The accessors need it loaded as such: the cast to a reference throws for
// any other mode.
struct LaneRound : NoteRound {
    static Dance::VOSPlay& Play() { return dynamic_cast<Dance::VOSPlay&>(Round().Play()); }
    static Dance::MusicTool::VOSNoteController& Ctrl() { return *Ref(Play().NoteCtrl()); }

    /// Plays these notes in place of the short song's, at 120 beats a minute. The song ends on the given beat.
    void Play(std::vector<VOSNote> notes, i32 lastBeat)
    {
        // Loading comes first, because the chart that is changed below belongs to the loaded
        // round.
        Load(eDanceGameMode::VOS);
        Dance::MusicTool::MusicData& chart = *Round().musicData();
        // Half a second a beat. It is set before the end is worked out, so that the last beat's
        // time is taken at this tempo; LastBeatTime itself is in milliseconds.
        chart.BPM = 120;
        chart.LastBeatTime = static_cast<i32>(chart.TimeOf(lastBeat, 0) * 1000);
        // Only the easy notes are filled in, so these charts suit a round of that difficulty
        // alone.
        Play().m_laneChart =
            MakeShared<Dance::MusicTool::VOSMusicData>(Dance::MusicTool::VOSMusicData{.EasyVOSNotes = std::move(notes)});
    }
    /// Each entry is a beat and a key. "+D" presses it, "-D" releases it, and "D" taps it.
    void Keys(std::initializer_list<std::pair<float, std::string_view>> keys)
    {
        // Entries have to be in order of time, since the wait can only go forward. Entries on the
        // same beat follow one another without a wait.
        for (const auto& [beat, key] : keys) {
            UntilBeat(beat);
            // The comparison gives 0 or 1 and so cuts off the sign if there is one: "+Right"
            // becomes "Right", while "D" stays whole.
            const std::string_view name = key.substr(key[0] == '+' || key[0] == '-');
            if (key[0] != '-')
                UIKeyTouch::Press(name);
            if (key[0] != '+')
                UIKeyTouch::Release(name);
        }
    }
};

VOSNote LaneNote(i32 beat, i32 lane, eVOSNoteType type = eVOSNoteType::单键, eNoteChannel sent = eNoteChannel::Single)
{
    return {.Beat = beat,
        .Channel = eVOSChannel(lane),
        .Type = type,
        .StartPos = eVOSStartPos(lane),
        .SliderDir = eVOSSliderDir::左,
        .NoteType = eNoteType::Normal,
        .SendType = sent};
}

// One half of a pair. The partner's lane mirrors this one, 4 with 1 and 3 with 2, so both halves
// must be built on matching lanes.
VOSNote Half(i32 beat, i32 lane, eVOSDoubleType half)
{
    VOSNote note = LaneNote(beat, lane, eVOSNoteType::单键, eNoteChannel::Double);
    note.doubleNoteType = half;
    note.doubleOtherChannel = eVOSChannel(5 - lane);
    return note;
}

// One piece of a hold. Pieces belong together by the name of their head, not by their place in the
// list.
VOSNote Piece(const char* head, i32 beat, i32 lane, eVOSLongType piece)
{
    VOSNote note = LaneNote(beat, lane, eVOSNoteType::长键, eNoteChannel::Long);
    note.startNote = head;
    note.longNoteType = piece;
    return note;
}

} // namespace

TEST_CASE("lanes: a faultless player gets only Perfect, and show time comes once")
{
    LaneRound game;
    Lifetime listening;
    std::vector<bool> showTimes;
    Messenger::AddListener(MessengerEventDef::VOSOnShowTimeState, listening([&](bool isOn) { showTimes.push_back(isOn); }));
    // The returned text names what went wrong, so an empty one means a faultless round.
    CHECK(game.DanceFaultlessly(eDanceGameMode::VOS, World::kDeathSong) == "");
    CHECK(game.Round().mineDanceResult == eDanceResult::AP);
    CHECK(std::ranges::count(showTimes, true) == 1);
    CHECK(showTimes.back() == false);
}

TEST_CASE("lanes: a late player gets the grade of the window, and an idle one only misses")
{
    // The lateness is in beats. A thousand beats lie beyond the end of the song, so that player
    // never touches anything.
    for (const auto& [lateBeats, level] :
        {std::pair(0.16f, eNoteJudgeLevel::Great), {0.25f, eNoteJudgeLevel::Cool}, {1000, eNoteJudgeLevel::Miss}}) {
        CAPTURE(lateBeats);
        LaneRound game;
        game.Load(eDanceGameMode::VOS, World::kShortSong, 2);
        const World::AutoPlayer player(game, lateBeats);
        game.UntilResults();
        std::set<int> ranks;
        for (const GameMsg_C2S_SyncRoundMark& report : game.Sent<GameMsg_C2S_SyncRoundMark>())
            for (const RankMark& mark : report.m_lstRoundRank)
                if (mark.m_nNodeType != static_cast<u8>(eNoteChannel::Long) ||
                    level == eNoteJudgeLevel::Miss) // Holds have their own windows.
                    ranks.insert(mark.m_nRank - 1);
        CHECK(ranks == std::set{static_cast<int>(level)});
        // Every note that counts towards the combo is reported exactly once, missed ones included.
        CHECK(game.Ranks().size() == game.Ctrl().TotalComboNum);
        CHECK(game.ScreenShowsWorldsSum());
    }
}

TEST_CASE("lanes: taps, pairs and slides on the keyboard")
{
    using enum eVOSDoubleType;
    LaneRound game;
    const auto slide = [](i32 beat) { return LaneNote(beat, 1, eVOSNoteType::滑键, eNoteChannel::Slide); };
    std::vector notes{LaneNote(10, 2), Half(12, 4, Head), Half(12, 1, End), Half(14, 4, Head), Half(14, 1, End),
        Half(16, 4, Head), Half(16, 1, End), Half(16, 3, Head), Half(16, 2, End), slide(20), slide(22)};
    // Two pairs share beat 16. The different number on entries 7 and 8, lanes 3 and 2, keeps them
    // apart from the pair on lanes 4 and 1.
    notes[7].Note = notes[8].Note = 1;
    game.Play(notes, 22);

    game.Keys({{9, "F"}, {10, "D"}, {10, "F"}}); // The early tap and that on another lane cost nothing.
    game.Frames(1);
    CHECK(game.TextOf("ui_dance_vos/lblCombo") == "1");
    // The pair on beat 12 is closed 0.28 beats late and gets Cool. Of the pair on 14 only one half
    // is played, which is a Miss.
    game.Keys({{12, "D"}, {12.28f, "K"}, {14, "K"}});
    // Both pairs are closed 0.16 beats after they were opened, K to D and J to F, and both get
    // Great.
    game.Keys({{16, "K"}, {16.09f, "J"}, {16.16f, "D"}, {16.25f, "F"}}); // Two pairs are open at once.
    // A slide needs its own lane held and then the key in its direction. S to the left of D
    // completes the first; the opposite key makes the second a Miss.
    game.Keys({{19.8f, "+D"}, {20, "+S"}, {20.5f, "-S"}, {20.5f, "-D"}, {21.8f, "+D"}, {22, "+Right"}});
    game.UntilResults();
    CHECK(game.Ranks() == "PCMGGPM");
}

TEST_CASE("lanes: holds are kept, crossed, dropped and missed")
{
    using enum eVOSLongType;
    LaneRound game;
    game.Play({Piece("a", 10, 1, Start), Piece("a", 12, 1, End), Piece("b", 14, 2, Start), Piece("b", 15, 2, Node),
                  Piece("b", 15, 3, Drag), Piece("b", 16, 3, End), Piece("c", 18, 4, Start), Piece("c", 20, 4, End),
                  Piece("d", 22, 1, Start), Piece("d", 24, 1, End), Piece("alone", 26, 2, Start), Piece("e", 29, 3, Start),
                  Piece("e", 40, 3, End)},
        40);
    // Letting go a beat after the end does no harm: both pieces are Perfect.
    game.Keys({{10, "+D"}, {13, "-D"}});
    game.Keys({{14, "+F"}, {15, "+G"}, {15.5f, "D"}, {17, "-F"}, {17, "-G"}}); // A tap beside it leaves the slide alone.
    // Pressed 0.16 late for a Great, then released a beat before the end, which costs the end
    // piece a Miss.
    game.Keys({{18.16f, "+K"}, {19, "-K"}});
    // Hold d is pressed only near its end and can't be picked up any more, so both its pieces are
    // missed. The head without an end adds the fourth Miss.
    game.Keys({{23.5f, "+D"}, {24.2f, "-D"}, {29, "+J"}});
    game.UntilBeat(31);
    CHECK(game.Ranks() == "PPPPPPGMMMMP");
    CHECK(game.Logged("leads nowhere"));

    // The last hold is still pressed at beat 31, so its sound loops. Stopping the music has to
    // silence it and end the round with a single report.
    CHECK(game.SomethingLoops());
    AudioManager::Stop(eAudioChannel::BGM);
    game.Frames(3);
    CHECK_FALSE(game.SomethingLoops());
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
}

TEST_CASE("lanes: a finger that trembles holds to the end")
{
    LaneRound game;
    game.Play({Piece("a", 10, 1, eVOSLongType::Start), Piece("a", 12, 1, eVOSLongType::End)}, 14);
    game.UntilBeat(10);
    const Vec2 place = game.PlaceOf(*game.Seek("ui_dance_vos/m_BtnFXArr0"));
    game.Press(place);
    // The finger has to stay down past the hold's two beats, one second at this tempo, while it
    // shifts by one unit every frame. Such small moves must not count as letting go.
    for (int frame = 0; frame < 40; ++frame) {
        game.Frames(1);
        game.Move(place + Vec2(frame % 2, 0));
    }
    game.Release(place);
    game.UntilResults();
    CHECK(game.Ranks() == "PP");
}

TEST_CASE("lanes: a star boss plays the chart too")
{
    LaneRound game;
    // The boss is set up before the round is loaded, so that the round starts with it.
    World::DanceAgainstBoss(game, 1);
    game.Load(eDanceGameMode::VOS);
    const World::AutoPlayer player(game);
    game.UntilResults();
    // The score on the screen must equal the one the simulated server has for the boss.
    CHECK(game.TextOf("ui_dance/m_bossScore") == ToText(*World::RoundOf(game).m_target));
}

TEST_CASE("lanes: a song without its lane chart still ends")
{
    LaneRound game;
    game.Load(eDanceGameMode::VOS);
    // Removed after loading, as if the song had no chart. The round must still run to its end and
    // report it once, without a single grade.
    game.Play().m_laneChart = nullptr;
    game.UntilResults();
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
    CHECK(game.Ranks().empty());
}
