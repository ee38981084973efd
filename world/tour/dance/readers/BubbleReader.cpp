/*
 * Plays the bubble mode from the chart's times and the places of the live bubbles. Each step first
 * lifts the fingers whose time is over and then presses the bubbles that have become due. A press
 * records where and when its finger is to lift, and a later step acts on that.
 */
#include <set>

#include "client/dance/bubble/BubbleDance.h"
#include "client/dance/bubble/BubbleNoteController.h"
#include "client/dance/charts/MusicData.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UISprite.h"
#include "world/tour/dance/AutoPlayer.h"

namespace World {

namespace {

/// Touches each bubble on the beat that the chart gives it, with a finger of its own.
class BubbleReader : public AutoPlayer::Reader {
public:
    void Step(AutoPlayer& player, Dance::ModeDance& round) override
    {
        std::erase_if(m_down, [&](const auto& entry) {
            const auto& [finger, touch] = entry;
            if (!player.IsDue(touch.m_until))
                return false;
            // A slide is made as one jump to its end just before the lift. For other bubbles the
            // end is the place of the press, so the move changes nothing.
            Finger::Move(touch.m_end, finger);
            Finger::Release(touch.m_end, finger);
            return true;
        });
        const Dance::MusicTool::MusicData& chart = *round.musicData();
        for (const auto& widget : static_cast<Dance::BubblePlay&>(round.Play()).NoteCtrl()->LiveNotes()) {
            const Dance::MusicTool::BubbleNote& note = widget->bubbleNote;
            // The time is tested first, so a note is marked as pressed only once it is due. The
            // mark keeps it from being pressed again while its widget lives on.
            if (!player.IsDue(chart.TimeOf(note.Beat, note.NoteIndex)) || !m_pressed.insert(note.NodeNumb).second)
                continue;
            // An angle of 0 gives a stroke along positive y, and 90 one along negative x. On a
            // screen 900 high it is 100 long.
            const float angle = glm::radians(static_cast<float>(note.RotateAngle));
            const float reach = note.Channel == eNoteChannel::Slide ? Screen::Size().y / 9 : 0;
            // With nothing held, the lifting time is the note's own, which is already past, so the
            // next step lifts the finger.
            const i32 held = note.Channel == eNoteChannel::Long ? note.Duration : 0;
            for (const auto& face : widget->Faces())
                Press(Finger::PlaceOf(face.m_button->Object()), reach * Vec2(-std::sin(angle), std::cos(angle)),
                    chart.TimeOf(note.Beat, note.NoteIndex + held));
        }
    }

private:
    struct Touch {
        Vec2 m_end;
        float m_until;
    };

    void Press(const Vec2& place, const Vec2& stroke, float until)
    {
        // The numbers go round from 0 to 9, passing over fingers that are still down, and run
        // beyond 9 if they must.
        m_finger = (m_finger + 1) % 10;
        while (m_down.contains(m_finger))
            ++m_finger;
        Finger::Press(place, m_finger);
        m_down[m_finger] = {place + stroke, until};
    }

    std::set<i32> m_pressed;
    std::map<int, Touch> m_down;
    int m_finger = 0;
};
const AutoPlayer::Mode<Dance::BubblePlay, BubbleReader> kBubbleMode;

} // namespace

} // namespace World
