#pragma once
#include "client/dance/charts/Notes.h"
#include "engine/scene/SceneObject.h"

namespace Modules::UI {

/// Turns the touches on the two halves of the screen into presses, two-handed presses and swipes.
class TrackButtons : public Owner {
public:
    static constexpr float Valid_Click_Interval = 0.2f; // Two presses within so many seconds are one of both buttons.

    Callback<eTrackDirection, bool, bool> m_onPress; // It gets the side, whether it went down, and whether both did.
    Callback<eTrackDirection> m_onSwipe;

    /// Listens to the button of one side. Its light shows while it is down.
    void Bind(eTrackDirection side, SceneObject& button, SceneObject& light);

private:
    struct Button {
        bool m_isDown = false;
        double m_time = 0; // It is that of the last press or release.
        Vec2 pressPos{0};
        bool canJudgeDrag = false; // A press gives one drag at most.
    };

    Button& ButtonOf(eTrackDirection side) { return side == eTrackDirection::Left ? m_left : m_right; }
    void OnPressBtn(eTrackDirection side, bool press);
    void OnDragBtn(Button& own);

    Button m_left, m_right;
};

} // namespace Modules::UI
