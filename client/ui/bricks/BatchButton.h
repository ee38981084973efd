#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

class UIContinuousClick;

/// A button that sends pieces of something: one with a tap, and the more the longer it is held. They go when the finger is
/// lifted on the button. Whoever slides away from it sends none.
class BatchButton : public Owner {
public:
    /// A counting button is as fast as those of a CountPicker. A pouring one gives its first piece after 0.8 seconds, the next
    /// ones after 0.4, 0.2 and so on, and at last one every 0.02 seconds.
    enum class Pace { Counting, Pouring };

    Signal<u32> m_onCount; // The batch has so many pieces now.
    Signal<u32> m_onSend; // The batch is complete. It is empty if there was nothing to take.

    // Whoever sets one of these sees to it himself, with the operation named beside it.
    Signal<SceneObject*, bool> m_onPress; // Press
    Signal<> m_onTap; // Tap
    Signal<> m_onPiece; // AddPiece

    void Bind(SceneObject& button, Pace pace = Pace::Counting);
    void SetMost(u32 pieces); // A batch that has more loses them.
    u32 Count() const { return m_count; }
    void Press(bool isDown); // A batch begins, or goes.
    void Tap(); // A batch of one piece goes.
    void AddPiece(); // if there is one left
    void Send(); // before the finger is lifted

private:
    void OnClicked();

    Ref<UIContinuousClick> m_click;
    bool m_isHeld = false; // A batch has begun.
    u32 m_most = 0, m_count = 0;
};
