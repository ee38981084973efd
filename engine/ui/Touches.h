#pragma once
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Types.h"

namespace engine {

ENUM(TouchPhase, u8, Began, Moved, Stationary, Ended, Cancelled)

/// A finger as it is in this frame. The left mouse button is finger -1, and keys that stand in for fingers count too.
struct FrameTouch {
    int m_fingerId = 0;
    TouchPhase m_phase = TouchPhase::Began;
    Vec2 m_position{0}; // pixels from the bottom left
    Vec2 m_delta{0}; // since the last frame

    bool IsOver() const { return m_phase == TouchPhase::Ended || m_phase == TouchPhase::Cancelled; }
};

/// The fingers on the screen, for code that polls. The list stays the same through a frame. Each finger is listed as
/// Began in one frame and as Ended or Cancelled in a later one, however short the tap was.
class Touches {
public:
    static const std::vector<FrameTouch>& All(); // in the order in which they came down
    static const FrameTouch* Find(int fingerId); // null when it is not listed
    static float Wheel(); // how far the mouse wheel has turned in this frame
};

} // namespace engine
