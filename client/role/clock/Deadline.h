#pragma once
#include "client/core/Core.h"

namespace engine {
class UILabel;
}

/// Counts down to a second of the server's clock on a label.
class Deadline : public Owner {
public:
    using Form = std::function<std::string(i64 secondsLeft)>;

    static std::string Clock(i64 secondsLeft); // "01:02:03"

    /// Replaces the running count. onEnd runs once, inside this call if the time has passed already. The label may be null.
    void Show(UILabel* label, i64 serverEnd, Form form = &Deadline::Clock, Callback<> onEnd = {});
    void Stop() { m_life.End(); }
    i64 SecondsLeft() const;

private:
    void Tick();

    Ref<UILabel> m_label;
    i64 m_end = 0;
    i64 m_shown = -1;
    Form m_form;
    Callback<> m_onEnd;
};
