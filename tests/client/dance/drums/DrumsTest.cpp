/*
 * Checks the drum game on two levels. One test opens the drums without music and steps their judge
 * by hand, so that each note meets an exact time; the others let the song play and strike the
 * drums with simulated touches. DrumSong takes the stage position first, opens or plays the drums
 * on request, and collects soul and combo from the events that the judge raises. The position has
 * to be held before the window opens, and is given back when a DrumSong ends.
 */
#include "client/config/dance/MusicTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/RoomDancerController.h"
#include "client/dance/drums/UI_DanceTaiko.h"
#include "client/dance/round/RoundEvents.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"
#include "tests/client/dance/notes/NoteRound.h"
#include "world/tour/places/Beach.h"

namespace {

using Dance::MusicTool::TaikoNote;
using Modules::UI::UI_DanceTaiko;

/// Takes a position on the beach's stage and opens the drums there, as a room with the drum game does.
struct DrumSong {
    InGame game{"rich"};
    Lifetime life;
    // The first song whose f_Place is 1, so the tests work with whatever chart the table holds and
    // must not count on particular notes.
    u32 song = Config_t_music::Singleton().FirstRow(&Item_t_music::f_Place, 1u)->f_MusicId;
    i32 soul = 0;
    u32 combo = 0;
    Own<Dance::RoomDancerController> music = New<Dance::RoomDancerController>();

    DrumSong()
    {
        World::VisitBeach(game);
        // The last argument is the stage position, 2, which the touch test later expects to be
        // free again.
        ClientWorld::Singleton().SendMsgBeginTaikoDance(false, song, 3, 2);
        game.Frames(3);
        // The listeners write into this object through the captured pointer, so a DrumSong must
        // stay where it was built.
        Messenger::AddListener(Dance::DanceTaikoController::RefreshTaikoSoulValue, life([this](i32 value) { soul = value; }));
        Messenger::AddListener(MessengerEventDef::BubbleModeComboAdd, life([this](u32 value, float) { combo = value; }));
        Messenger::AddListener(MessengerEventDef::BubbleModeComboStop, life([this] { combo = 0; }));
    }

    ~DrumSong()
    {
        ClientWorld::Singleton().SendMsgEndTaikoDance(); // The beach has no drums, and so no control that ends this.
        // The members are still alive in the destructor's body, so the game can run the frames in
        // which the message is dealt with.
        game.Frames(3);
    }

    // Creates the window and waits until it exists and is ready. The lookup runs anew on every
    // try, because it yields null until then. The window comes back still hidden, and Play shows
    // it once the music runs.
    UI_DanceTaiko& Open()
    {
        UI_DanceTaiko::CreateUI(song, 3);
        const auto window = [] { return dynamic_cast<UI_DanceTaiko*>(Modules::UI::UIManager::GetUIWnd(UIFlag::ui_dance_taiko)); };
        game.Until("the drums", [&] { return window() && window()->ReadyShow(); });
        game.Frames(3);
        REQUIRE_FALSE(window()->Object().ActiveSelf());
        return *window();
    }

    /// Opens the drums and begins the song.
    UI_DanceTaiko& Play()
    {
        music->BeginDance(song, {}, {});
        game.Until("the song", [&] { return music->IsReady(); });
        UI_DanceTaiko& window = Open();
        Modules::UI::UIManager::GetUIWnd(UIFlag::ui_hawaii)->SetActiveByRoot(false);
        music->PlayDancingMusic();
        window.SetActiveByRoot(true);
        return window;
    }
    // Returns at the first check that finds the music at or past the given time, so it can
    // overshoot a little, and a time already past does not wait at all.
    void UntilSongTime(float seconds)
    {
        game.Until("that time of the song", [&] { return AudioManager::GetAudioTime(eAudioChannel::BGM) >= seconds; });
    }
    /// Touches a drum and swipes up, which does for all kinds of notes.
    static void Beat(eTaikoDirection side)
    {
        // Press, move and release follow one another without a frame between them. Whoever needs
        // the result at once has to run a frame afterwards.
        const bool isLeft = side == eTaikoDirection::Left;
        const Vec2 drum = InGame::PlaceOf(*Ref(InGame::Seek(isLeft ? "ui_dance_taiko/btnLeft" : "ui_dance_taiko/btnRight")));
        UITouches::Press(1, drum);
        UITouches::Move(1, drum + Vec2(0, 40));
        UITouches::Release(1, drum + Vec2(0, 40));
    }
};

} // namespace

TEST_CASE("the drums judge each kind of note by its own gesture and by the time")
{
    DrumSong drums;
    Dance::DanceTaikoController& judge = drums.Open().Controller();
    // The window before a note is wider than the one behind it. At 120 beats a minute a beat lasts
    // 0.5 s, which gives about 0.185 s in front and 0.148 s behind.
    const float beat = 60 / judge.MusicBPM(), front = beat * 100 / 270, back = beat * 80 / 270;
    using enum eNoteJudgeLevel;
    // Each row gives the lateness as a share of its side's window. The two sides differ: 0.28
    // early is only Great while 0.28 late is still Perfect, and 0.95 early is already a Miss while
    // 0.95 late is still Bad.
    for (const auto& [late, level] :
        {std::pair(-0.95f * front, Miss), {-0.8f * front, Bad}, {-0.6f * front, Cool}, {-0.28f * front, Great}, {0.0f, Perfect},
            {0.28f * back, Perfect}, {0.4f * back, Great}, {0.95f * back, Bad}, {1.1f * back, Miss}})
        CHECK(judge.GetJudgeLevel(10 + late, 10) == level);

    float now = -5;
    // Steps the judge by at most 0.01 s and clips the last step, so that it stands exactly on the
    // wanted time. A time already reached does nothing.
    const auto runTo = [&](float time) {
        while (now < time)
            judge.StepTo(now = std::min(now + 0.01f, time));
    };
    u32 hits = 0;
    // Only long notes move this on. They end it 0.001 s early, so that a note may begin at the
    // very moment a long one ends.
    float busyUntil = now;
    // The last note is left out on purpose: its miss has to break the combo at the end.
    for (const TaikoNote& note : std::span(judge.Notes()).first(judge.Notes().size() - 1)) {
        if (note.judgeTime <= busyUntil)
            FAIL("the chart has a note that lies under another");
        runTo(note.judgeTime);
        const bool isSlider = note.noteType == eTaikoNoteType::Slider;
        const auto otherSide = note.direction == eTaikoDirection::Left ? eTaikoDirection::Right : eTaikoDirection::Left;
        const i32 before = drums.soul;
        // The second argument tells a swipe from a tap. Here the side is right and the gesture
        // wrong, which must neither count nor use the note up.
        REQUIRE_FALSE(judge.CheckHit(note.direction, !isSlider));
        if (note.noteType == eTaikoNoteType::Long) {
            // A long note takes either side, and its ticks are not added to hits, so the check
            // below also proves that they leave the combo alone.
            REQUIRE(judge.CheckHit(otherSide, false));
            REQUIRE_FALSE(judge.CheckHit(otherSide, false)); // The next tick is not due yet.
            busyUntil = note.endJudgeTime - 0.001f;
        } else {
            REQUIRE_FALSE(judge.CheckHit(otherSide, isSlider));
            REQUIRE(judge.CheckHit(note.direction, isSlider));
            ++hits;
        }
        REQUIRE(drums.combo == hits);
        // The count already includes this hit: the tenth still earns 10, the eleventh to the
        // twentieth earn 11. Sliders raise the count too, but only single notes have their soul
        // compared.
        if (note.noteType == eTaikoNoteType::Single && hits <= 20)
            CHECK(drums.soul - before == (hits <= 10 ? 10 : 11));
    }
    // Makes sure that the chart was long enough to reach the higher reward.
    REQUIRE(hits > 20);
    runTo(judge.Notes().back().hideTime);
    CHECK(drums.combo == 0); // Nobody has hit the last note.
}

TEST_CASE("a drum song is played by touch, and its soul is reported once")
{
    DrumSong drums;
    InGame& game = drums.game;
    UI_DanceTaiko& window = drums.Play();
    for (const TaikoNote& note : std::span(window.Controller().Notes()).first(24)) {
        // Aims a little early, since the touch is made only after the wait has returned.
        drums.UntilSongTime(note.judgeTime - 0.04f);
        drums.Beat(note.direction);
    }
    // An invitation that arrives during the drumming must not open its window. The same message is
    // pushed again after the drums have closed, and is then shown.
    GameMsg_S2C_NotifyInvitee invitation;
    invitation.m_info.m_nRoomType = ERoomType::Normal;
    invitation.m_info.m_listInfo = {{game.Resident(0).Id(), game.Resident(0).Name()}};
    game.Push(invitation);
    game.Wait(0.5);
    CHECK_FALSE(game.Sees("ui_response_invite"));
    game.Picture("drums");
    // Ten Perfects on single notes are enough for this, so the 24 touches leave room for lower
    // grades.
    REQUIRE(drums.soul >= 100);
    CHECK(InGame::TextOf("ui_dance_taiko/m_SongCDLbl") != "00:00");
    game.Wait(1);
    // The bar is full at 600 soul, so 240 would fill it to 0.4. The second's wait lets it catch
    // up.
    CHECK(InGame::Seek("ui_dance_taiko/hunBar")->Get<UISlider>()->Value() == doctest::Approx(drums.soul / 600.0));

    game.Touch("ui_dance_taiko/btnClose");
    game.Touch("UI_MessageBox/m_BtnOK");
    // Asks for the report again after closing has already sent it. Were it counted twice, today's
    // soul would exceed what was earned.
    Messenger::Broadcast(UI_DanceTaiko::SendMsgUpdateSoul);
    game.Frames(5);
    CHECK(ClientWorld::Singleton().todaySoulValue == drums.soul);
    CHECK(ClientWorld::Singleton().todaySakuraValue >= 5);
    CHECK(ClientWorld::Singleton().GetDancePosRoleID(2) == 0);

    // Raises the question once more and then closes the window from code, which has to take the
    // open message box along.
    game.Touch("ui_dance_taiko/btnClose");
    game.Find("UI_MessageBox/m_BtnOK");
    window.Close();
    game.UntilGone("UI_MessageBox/m_BtnOK");
    game.Push(invitation);
    game.UntilShown(UIFlag::ui_response_invite);
}

TEST_CASE("the drums judge a touch by the song's beat, to a hundredth of a second")
{
    DrumSong drums;
    const Dance::DanceTaikoController& judge = drums.Play().Controller();
    // A Perfect lasts from a quarter of the window before the beat to three tenths of the one behind it.
    const float beat = 60 / judge.MusicBPM(), first = -0.25f * beat * 100 / 270, last = 0.3f * beat * 80 / 270;
    // Works on a copy, so that the judge keeps its sliders and long notes. Only single notes are
    // kept because their Perfect is known to earn 10 this early in the combo.
    std::vector<TaikoNote> notes(judge.Notes().begin(), judge.Notes().end());
    std::erase_if(notes, [](const TaikoNote& note) { return note.noteType != eTaikoNoteType::Single; });
    std::vector<i32> earned;
    // Tries 0.005 s to either side of both edges. At 120 beats a minute the edges lie about 0.046
    // s before the note and 0.044 s after it.
    for (std::size_t index = 0; const float late : {first - 0.005f, first + 0.005f, last - 0.005f, last + 0.005f}) {
        const TaikoNote& note = notes.at(index++);
        drums.UntilSongTime(note.judgeTime - beat / 2);
        AimAt(drums.game, note.judgeTime + late);
        // Stops 0.6 of a frame short of the aimed time, as the touch takes effect only in the
        // frame that is run after it.
        drums.UntilSongTime(note.judgeTime + late - 0.6f * static_cast<float>(InGame::kFrameSeconds));
        const i32 before = drums.soul;
        drums.Beat(note.direction);
        drums.game.Frames(1);
        earned.push_back(drums.soul - before);
    }
    CHECK(earned[1] == 10);
    CHECK(earned[2] == 10);
    CHECK(earned[0] < 10);
    CHECK(earned[3] < 10);
}

TEST_CASE("a song that cannot be drummed closes the drums")
{
    DrumSong drums;
    // The constructor has taken the position with a playable song, so only the window meets the
    // one without notes. It must say so and close by itself.
    UI_DanceTaiko::CreateUI(1, 1);
    drums.game.Read("The drum notes of this song couldn't be loaded.");
    drums.game.UntilGone("ui_dance_taiko");
}
