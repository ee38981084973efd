/*
 * Moves a practice line past a fixed table of notes on a clock of its own. LoadAsset fetches the
 * textures and the pools, then InitData builds the notes and the view. Update advances the clock,
 * stops it at a note that waits for input, then moves the line and places the notes. The judge
 * methods receive the player's input and set m_isPlay again when it fits. All positions come from
 * times turned into a share of the whole practice length.
 */
#include "client/dance/lessons/GuidTrackDanceNoteCtrl.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

namespace {

// At 0.7 a beat, 32 beats make a track of 22.4 seconds. The lead and the hold are 4 beats each,
// which is 2.8 seconds.
constexpr i32 kPracticeBeats = 32, kPracticeLeadBeats = 4, kPracticeHoldBeats = 4;
constexpr float kPracticeBeatTime = 0.7f, kPracticeCircleTime = 1.5f, kPracticeLength = 5000;
constexpr float kPracticeTime = kPracticeBeatTime * kPracticeBeats, kPracticeLeadTime = kPracticeBeatTime * kPracticeLeadBeats;
constexpr float kPracticeHoldTime = kPracticeBeatTime * kPracticeHoldBeats;
constexpr Vec2 kPracticeStart{640, 360};

// Beat, kind and direction of each note. The beats must rise, because ReachedNote and PlaceNotes
// walk the list from the front. A long note lasts 4 beats, so the one at 14 ends at 18, before the
// next at 20. Notes for both sides have no direction to check.
constexpr std::tuple<i32, eTrackChannelType, eTrackDirection> kPracticeNotes[] = {
    {6, eTrackChannelType::Single, eTrackDirection::Left},
    {8, eTrackChannelType::Single, eTrackDirection::Right},
    {10, eTrackChannelType::Both, {}},
    {12, eTrackChannelType::Slider, eTrackDirection::Up},
    {14, eTrackChannelType::LongSingle, eTrackDirection::Left},
    {20, eTrackChannelType::LongSingle, eTrackDirection::Right},
    {26, eTrackChannelType::LongBoth, {}},
};

float PracticeRatio(float seconds) { return std::clamp(seconds / kPracticeTime, 0.0f, 1.0f); }

} // namespace

GuidTrackDanceNoteCtrl::GuidTrackDanceNoteCtrl(
    SceneObject& noteRoot, SceneObject& judgeEffectRoot, TrackUIPools::NotePatterns patterns)
    : m_noteRoot(&noteRoot), m_pools(noteRoot, judgeEffectRoot, std::move(patterns))
{
    m_pools.m_hasPerfectSound = false;
    AudioManager::InitAndroidAudio(eDanceGameMode::Bubble); // They stay loaded, because the song that follows needs them.
}

GuidTrackDanceNoteCtrl::~GuidTrackDanceNoteCtrl()
{
    // Pending callbacks capture this object, so they are cut off before the pools go.
    m_life.End();
    m_pools.Destroy();
}

void GuidTrackDanceNoteCtrl::LoadAsset(Callback<> callback) { m_life.Run(Load(std::move(callback))); }

Task<> GuidTrackDanceNoteCtrl::Load(Callback<> callback)
{
    // The pools are loaded after the textures, and InitData runs before the caller's callback, so
    // the caller finds the notes and the view ready.
    co_await m_assets.LoadTextures();
    m_pools.LoadAsset(m_life([this, callback] {
        InitData();
        callback();
    }));
}

void GuidTrackDanceNoteCtrl::InitData()
{
    const auto windows = Dance::MusicTool::JudgeWindows::Make(Config_t_system_config::Singleton().TrackJudgeRange());
    for (const auto& [beat, channel, direction] : kPracticeNotes) {
        TrackNote& note = m_noteList.emplace_back(TrackNote{.Beat = beat, .Direction = direction, .Channel = channel});
        // The note at beat 6 is judged at 4.2 seconds, appears at 4.2 - 2.8 = 1.4 and hides at 4.2
        // + 0.175 = 4.375. The long note at beat 14 is judged at 9.8, ends at 12.6 and hides at
        // 12.775.
        note.JudgeTime = static_cast<float>(beat) * kPracticeBeatTime;
        note.DisplayTime = note.JudgeTime - kPracticeLeadTime;
        note.RangeList = windows.At(note.JudgeTime, kPracticeBeatTime);
        if (note.IsLong()) {
            note.Duration = 4 * kPracticeHoldBeats;
            note.secondJudgeTime = note.JudgeTime + kPracticeHoldTime;
        }
        note.HideTime = std::max(note.JudgeTime, note.secondJudgeTime) + kPracticeBeatTime / 4;
    }

    // The camera follows the line itself, so the judge circle stays in the middle of the screen.
    const Dance::MusicTool::TrackRoundLine line{.Points = {kPracticeStart, kPracticeStart + Vec2(kPracticeLength, 0)}};
    m_path = {kPracticeLeadBeats, 0, 4 * kPracticeBeats, 4 * kPracticeLeadBeats, {line}, {line}};
    // The round keeps pointers into m_noteList. They are taken only after the list is complete,
    // since growth could move its elements, and the list must not be resized afterwards.
    for (TrackNote& note : m_noteList)
        m_path.NoteList.push_back(&note);
    m_view = New<Dance::MusicTool::TrackLineView>(m_assets);
    m_view->CreateRound(m_path, 0);
}

float GuidTrackDanceNoteCtrl::CurrentBeatIndex() const { return m_nowTime / kPracticeBeatTime; }

const TrackNote* GuidTrackDanceNoteCtrl::ReachedNote() const
{
    // A long note stays open until its second judgement, other notes until their first. Only the
    // first open note counts, so input can never reach a later one early.
    const auto open = std::ranges::find_if(
        m_noteList, [](const TrackNote& note) { return !(note.IsLong() ? note.isJudgeSecond : note.isJudgeEnd); });
    return open != m_noteList.end() && m_nowTime >= open->JudgeTime ? &*open : nullptr;
}

void GuidTrackDanceNoteCtrl::Update()
{
    if (!m_view || !m_isPlay)
        return;
    m_nowTime += Clock::Delta();
    // The clock is set back to the exact judge time, so a frame that lands on 4.21 still leaves
    // the note at 4.2. A long note whose head is judged passes this test and lets the track run
    // while it is held.
    if (const TrackNote* note = ReachedNote(); note && !note->isJudgeEnd) {
        m_nowTime = note->JudgeTime;
        m_isPlay = false;
    }
    // The line moves first, because the places of the notes on the screen depend on how far the
    // view has scrolled.
    MoveLine();
    PlaceNotes();
    m_pools.Step(m_nowTime);
}

Vec3 GuidTrackDanceNoteCtrl::PlaceAt(float seconds) const
{
    // The view gives a screen point, and the UI camera turns it into world space. Only x and y are
    // taken from it; the depth is that of the note root.
    const Vec3 onScreen = m_view->ScreenPointAt(PracticeRatio(seconds));
    return {Vec2(Ref(Quovella::QVUIRoot::Singleton().UICamera())->ScreenToWorld(onScreen)), m_noteRoot->Position().z};
}

void GuidTrackDanceNoteCtrl::MoveLine()
{
    // The circle trails the head of the line by the lead of 2.8 seconds. At 4.2 it stands where
    // the head was at 1.4, which is where the note of beat 6 was placed.
    const float circleTime = m_nowTime - kPracticeLeadTime;
    const float scrollTime = std::min(m_nowTime, kPracticeTime) - kPracticeLeadTime; // The scroll ends when the head does.
    // During the first 2.8 seconds the head runs ahead alone, and the circle and the scroll wait.
    if (circleTime > 0) {
        m_view->FollowCircle(PracticeRatio(scrollTime));
        m_pools.RefreshJudgeCirclePos(PlaceAt(circleTime));
    }
    m_view->Draw(PracticeRatio(scrollTime - kPracticeLeadTime), PracticeRatio(circleTime), PracticeRatio(m_nowTime));
    m_pools.RefreshBeginPointPos(PlaceAt(m_nowTime), true);
}

void GuidTrackDanceNoteCtrl::PlaceNotes()
{
    // At most one note is handled in a frame, and the next has to wait until this one is complete.
    if (m_nextToPlace == m_noteList.size() || m_nowTime < m_noteList[m_nextToPlace].DisplayTime)
        return;
    TrackNote& note = m_noteList[m_nextToPlace];
    // A long note passes here in many frames before its tail is due, and the exchange lets its
    // head be created only once.
    if (!std::exchange(note.isShow, true))
        m_pools.CreateNote(note, PlaceAt(note.DisplayTime), kPracticeCircleTime, false, false);
    if (note.IsLong()) {
        // The hold is as long as the lead, so the tail falls due at the note's judge time: the
        // note at beat 14 appears at 7.0 and its tail at 9.8.
        const float tailTime = note.DisplayTime + kPracticeHoldTime;
        if (m_nowTime + 0.001f < tailTime) // The clock stops at this very time, and rounding must not hide the tail.
            return;
        m_pools.DisplaySecondLongNote(PlaceAt(tailTime), kPracticeCircleTime, false);
    }
    ++m_nextToPlace;
}

void GuidTrackDanceNoteCtrl::JudgeNotePress(eTrackDirection direction, bool pressed, bool isBoth)
{
    const TrackNote* note = ReachedNote();
    if (!note || note->Channel == eTrackChannelType::Slider)
        return;
    if (!pressed) { // Letting go of a held note stops the track until the player presses again.
        m_isPlay = false;
    } else if (!m_isPlay && (note->IsBoth() ? isBoth : direction == note->Direction)) {
        // Only a stopped track takes a press, and the press must fit the note: both sides for a
        // double, the right direction for a single. A wrong press leaves the clock waiting.
        m_pools.JudgeNotePress(direction, true, isBoth);
        m_isPlay = true;
    }
}

void GuidTrackDanceNoteCtrl::JudgeNoteDrag(eTrackDirection direction)
{
    // A drag counts only when the open note is a slider that has been reached and the direction
    // agrees. Otherwise the track stays as it is.
    const TrackNote* note = ReachedNote();
    if (!note || note->Channel != eTrackChannelType::Slider || direction != note->Direction)
        return;
    m_pools.JudgeNoteDrag(direction);
    m_isPlay = true;
}

} // namespace Modules::UI
