#pragma once

namespace Dance {

/// Returns when the press or release that is being handled was made, on the frame clock. The devices give no times, and a slow
/// frame brings what came at any moment of it. So half of the delay is taken off, and neither a grade nor a press of two
/// buttons is lost to it.
double PressTime();

/// The music's time at a mode's last step. A press comes after that step, and is judged by what is heard at the press.
class StepTime {
public:
    void Set(float musicTime);
    operator float() const { return m_musicTime; }
    float AtPress() const;

private:
    float m_musicTime = 0;
    double m_frameTime = 0;
};

} // namespace Dance
