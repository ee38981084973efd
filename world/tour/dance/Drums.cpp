/*
 * Plays the drum game by touch: it walks the chart's notes in order, waits on the music clock for
 * each and strikes the left or right drum. Callers go through UntilDrumming first, since the notes
 * come from the drum window that it waits for.
 */
#include "world/tour/dance/Drums.h"

#include "client/dance/drums/UI_DanceTaiko.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"

namespace World {

using Modules::UI::UI_DanceTaiko;
using Modules::UI::UIManager;

UI_DanceTaiko& TheDrums() { return *Ref(UIManager::GetUIWnd<UI_DanceTaiko>(UIFlag::ui_dance_taiko)); }

UI_DanceTaiko& UntilDrumming(Tour& tour)
{
    tour.Until(
        "the drums", [] { return Tour::Reaches("ui_dance_taiko/btnLeft"); }, 30);
    return TheDrums();
}

void DrumUntil(Tour& tour, float seconds)
{
    constexpr float kLead = static_cast<float>(Tour::kFrameSeconds), kRollPause = 0.1f;
    const auto now = [] { return AudioManager::GetAudioTime(eAudioChannel::BGM); };
    const auto until = [&](float time) {
        tour.Until(
            "the next drum note", [&] { return now() >= time; }, 120);
    };
    for (const Dance::MusicTool::TaikoNote& note : TheDrums().Controller().Notes()) {
        const bool isLong = note.noteType == eTaikoNoteType::Long;
        const bool isLeft = note.direction == eTaikoDirection::Left;
        // A long note is a roll: one from 10 to 10.5 seconds is struck every 0.1 seconds from 10
        // to about 10.4. For other notes the last time is their own, so the loop runs once.
        const float last = isLong ? note.endJudgeTime - kRollPause : note.judgeTime;
        for (float time = note.judgeTime; time <= last && time < seconds; time += kRollPause) {
            // Strokes more than 0.1 seconds late are dropped, so a call in mid-song does not
            // strike for notes that have gone by.
            if (time < now() - kRollPause)
                continue;
            // A single stroke goes out one frame ahead of its note, a roll's strokes at their own
            // times.
            until(isLong ? time : time - kLead);
            const Vec2 drum = Tour::PlaceOf(*Ref(Tour::Seek(isLeft ? "ui_dance_taiko/btnLeft" : "ui_dance_taiko/btnRight")));
            const Vec2 end = drum + Vec2(0, note.noteType == eTaikoNoteType::Slider ? 40 : 0);
            Tour::Press(drum);
            Tour::Move(end);
            Tour::Release(end);
        }
    }
    until(seconds);
}

} // namespace World
