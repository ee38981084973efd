/*
 * Plays a riding race with two thumbs on fixed places of the screen. AutoPlayer::Ride runs again
 * and again during the race: it lifts the thumbs whose time is over, looks for the first circle
 * not yet judged and presses for it when the chart says so. What it must remember between calls
 * lies in RaceThumbs.
 */
#include "world/tour/dance/Race.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/dance/round/DanceModule.h"
#include "engine/draw/Screen.h"
#include "world/tour/dance/AutoPlayer.h"

namespace World {

namespace {

struct RaceThumbs {
    std::vector<bool> m_held; // Each entry tells whether that thumb is the left one.
    float m_heldUntil = 0;
    Ref<Quovella::RidingTrackCircle> m_pressed;
};

} // namespace

Quovella::RidingDance* RunningRace() { return dynamic_cast<Quovella::RidingDance*>(AppInterface::GetDanceModule().DanceLogic()); }
Quovella::RidingDance& TheRace() { return *Ref(RunningRace()); }

void PressRaceButton(bool isLeft, bool isDown)
{
    const Vec2 place = Screen::Size() * Vec2(isLeft ? 0.1f : 0.9f, 0.15f);
    // The side also serves as the finger's number: 1 for the left thumb and 0 for the right, so
    // both can be down at once.
    isDown ? Finger::Press(place, isLeft) : Finger::Release(place, isLeft);
}

// It goes by the chart and the music clock, not by the circles' places, so it hits only if the race keeps time with the song.
void AutoPlayer::Ride(const Quovella::RidingDance& race)
{
    if (!race.IsBeginDancing() || !race.LocalRider())
        return;
    const Dance::MusicTool::MusicData& chart = *race.musicData();
    m_musicTime = race.DanceMusicTime();
    m_beatSeconds = chart.BeatSeconds();
    RaceThumbs& thumbs = Single<RaceThumbs>();
    // Lifting comes before the search for the next note, so that a thumb is free again if that
    // note is due in the same call. The exchange empties the list, so each thumb is lifted once.
    if (!thumbs.m_pressed || IsDue(thumbs.m_heldUntil))
        for (const bool isLeft : std::exchange(thumbs.m_held, {}))
            PressRaceButton(isLeft, false);

    const auto& circles = race.LocalRider()->Track->Circles();
    const auto next = std::ranges::find_if(circles, [](const auto& circle) { return !circle->IsJudged; });
    // A pressed circle stays the first unjudged one until the game judges it; without this check
    // it would be pressed again on the next call.
    if (next == circles.end() || next->Get() == thumbs.m_pressed.Get())
        return;
    const TrackNote& note = (*next)->Note;
    if (!IsDue(chart.TimeOf(note.Beat, note.NoteIndex)))
        return;
    thumbs.m_pressed = *next;
    // A short note at index 4 is held until index 5, a long one with a duration of 8 until index
    // 12.
    thumbs.m_heldUntil = chart.TimeOf(note.Beat, note.NoteIndex + (note.IsLong() ? note.Duration : 1));
    for (const bool isLeft : {true, false})
        if (note.IsBoth() || note.Channel == eTrackChannelType::Slider || isLeft == (*next)->IsLeftDir()) {
            thumbs.m_held.push_back(isLeft);
            PressRaceButton(isLeft, true);
        }
}

} // namespace World
