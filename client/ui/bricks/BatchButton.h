#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

class UIContinuousClick;

/// A button that sends pieces of something: one with a tap, and the more the longer it is held. They go when the finger is
/// lifted on the button. Whoever slides away from it sends none.
class BatchButton : public Owner {
public:
    Signal<> m_onPiece; // Another piece is due. Unless somebody else sees to it, it is added.
    Signal<u32> m_onCount; // The batch has so many pieces now.
    Signal<u32> m_onSend; // The batch is complete. It is empty if there was nothing to take.

    void Bind(SceneObject& button);
    void SetMost(u32 pieces) { m_most = pieces; }
    void AddPiece(); // if there is one left
    void Send(); // before the finger is lifted

private:
    void OnClicked();
    void OnHeld(bool isOnButton);

    Ref<UIContinuousClick> m_click;
    u32 m_most = 0, m_count = 0;
};
