#pragma once
#include "client/core/Core.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class UIInput;
class UILabel;
class UISlider;
} // namespace engine

/// Lets the player choose a number with buttons that repeat while held, a text field or a slider.
///
/// What is typed counts at once, whether or not the player ever leaves the field: an empty or unreadable text, and a number
/// below the smallest, count as the smallest. The text itself stays as typed until the field loses the focus, since a first
/// digit may well be too small. Only a number above the largest is replaced at once.
class CountPicker : public Owner {
public:
    /// Any of the widgets may be null.
    struct Widgets {
        SceneObject* m_minus = nullptr;
        SceneObject* m_plus = nullptr;
        SceneObject* m_fewest = nullptr; // These buttons choose the smallest and the largest number.
        SceneObject* m_most = nullptr;
        UILabel* m_label = nullptr;
        UIInput* m_input = nullptr;
        UISlider* m_slider = nullptr;
        int m_step = 1; // of the buttons that repeat
    };

    Signal<int> m_onChange; // The player has changed the number.
    Signal<int> m_onLimit; // The player has tried to pass the lower (-1) or the upper (1) limit.

    void Bind(const Widgets& widgets);
    /// Tells nobody. If most is below least, the only number is least.
    void Set(int least, int most, int value);
    int Value() const { return m_value; }
    /// Does what a button of the player's does. Returns false if the number lies outside the limits, and takes the nearest.
    bool Choose(i64 wanted);

private:
    void Repeat(SceneObject& button, int step);
    void OnTyped();
    i64 Typed() const;
    void Refresh();

    Ref<UILabel> m_label;
    Ref<UIInput> m_input;
    Ref<UISlider> m_slider;
    int m_least = 1;
    int m_most = 1;
    int m_value = 1;
    bool m_isRefreshing = false;
};
