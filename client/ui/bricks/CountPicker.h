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
class CountPicker : public Owner {
public:
    /// Any of the widgets may be null.
    struct Widgets {
        SceneObject* m_minus = nullptr;
        SceneObject* m_plus = nullptr;
        SceneObject* m_most = nullptr; // This button chooses the largest number.
        UILabel* m_label = nullptr;
        UIInput* m_input = nullptr;
        UISlider* m_slider = nullptr;
    };

    Signal<int> m_onChange; // The player has changed the number.
    Signal<int> m_onLimit; // The player has tried to pass the lower (-1) or the upper (1) limit.

    void Bind(const Widgets& widgets);
    /// Tells nobody. If most is below least, the only number is least.
    void Set(int least, int most, int value);
    int Value() const { return m_value; }

private:
    void Repeat(SceneObject& button, int step);
    bool Choose(i64 wanted);
    void OnTyped();
    void Refresh();

    Ref<UILabel> m_label;
    Ref<UIInput> m_input;
    Ref<UISlider> m_slider;
    int m_least = 1;
    int m_most = 1;
    int m_value = 1;
    bool m_isRefreshing = false;
};
