/*
 * Plays the track mode by walking the round's notes in order with a single index. A step lifts the
 * thumbs when their hold is over, and then takes at most one note, the next one due. The thumbs
 * that are down and their lifting time carry over from step to step.
 */
#include "client/dance/charts/MusicData.h"
#include "client/dance/track/TrackDance.h"
#include "client/dance/track/TrackNoteController.h"
#include "engine/draw/Screen.h"
#include "world/tour/dance/AutoPlayer.h"

namespace World {

namespace {

/// Plays each note on the beat that the chart gives it, with one thumb on each side of the screen.
class TrackReader : public AutoPlayer::Reader {
public:
    void Step(AutoPlayer& player, Dance::ModeDance& round) override
    {
        const auto& notes = static_cast<Dance::TrackPlay&>(round.Play()).NoteCtrl()->AllNotes();
        const Dance::MusicTool::MusicData& chart = *round.musicData();
        // This stands before the early return, so that a held note still ends when no other note
        // is due, or after the last one.
        if (!m_held.empty() && player.IsDue(m_heldUntil))
            Lift();
        if (m_next == notes.size() || !player.IsDue(chart.TimeOf(notes[m_next]->Beat, notes[m_next]->NoteIndex)))
            return;
        const TrackNote& note = *notes[m_next++];
        // The index has already moved on, so notes that are judged or hidden are passed over, one
        // a step. A reader that joins in mid-song catches up this way.
        if (note.isJudgeEnd || player.MusicTime() >= note.HideTime)
            return;
        // A thumb still down from the last note must come up before it can press again.
        Lift();
        if (note.IsBoth() || note.Direction == eTrackDirection::Left)
            m_held.push_back(kLeftThumb);
        // Up and Down count as the right thumb's, as only Left belongs to the other.
        if (note.IsBoth() || note.Direction != eTrackDirection::Left)
            m_held.push_back(kRightThumb);
        for (const int thumb : m_held) {
            Finger::Press(PlaceOf(thumb), thumb);
            if (note.Channel == eTrackChannelType::Slider)
                Finger::Move(PlaceOf(thumb) + StrokeOf(note.Direction), thumb);
        }
        // A short note at index 2 is held until index 3, a long one with a duration of 6 until
        // index 8.
        m_heldUntil = chart.TimeOf(note.Beat, note.NoteIndex + (note.IsLong() ? note.Duration : 1));
    }

private:
    static constexpr int kLeftThumb = 0, kRightThumb = 1;

    static Vec2 PlaceOf(int thumb) { return Screen::Size() * Vec2(thumb == kLeftThumb ? 0.1f : 0.9f, 0.15f); }
    static Vec2 StrokeOf(eTrackDirection way)
    {
        using enum eTrackDirection;
        // Each comparison counts as 0 or 1, so Right gives (40, 0) and Down gives (0, -40).
        return Vec2((way == Right) - (way == Left), (way == Up) - (way == Down)) * 40.0f;
    }
    void Lift()
    {
        for (const int thumb : std::exchange(m_held, {}))
            Finger::Release(PlaceOf(thumb), thumb);
    }

    std::size_t m_next = 0;
    std::vector<int> m_held;
    float m_heldUntil = 0;
};
const AutoPlayer::Mode<Dance::TrackPlay, TrackReader> kTrackMode;

} // namespace

} // namespace World
