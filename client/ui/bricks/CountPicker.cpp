/*
 * Keeps a number between two limits and shows it in a label, a text field and a slider. Buttons,
 * typing and the slider all end in Choose, which clamps the number, refreshes the widgets and then
 * signals. Set does the same without signals.
 */
#include "client/ui/bricks/CountPicker.h"

#include <cmath>

#include "client/ui/widgets/UIContinuousClick.h"
#include "engine/base/Text.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

void CountPicker::Bind(const Widgets& widgets)
{
    m_life.End();
    m_label = widgets.m_label;
    m_input = widgets.m_input;
    m_slider = widgets.m_slider;
    if (widgets.m_minus)
        Repeat(*widgets.m_minus, -widgets.m_step);
    if (widgets.m_plus)
        Repeat(*widgets.m_plus, widgets.m_step);
    if (widgets.m_fewest)
        OnClick(*widgets.m_fewest, m_life([this] { Choose(m_least); }));
    if (widgets.m_most)
        OnClick(*widgets.m_most, m_life([this] { Choose(m_most); }));
    if (m_input) {
        m_input->m_onChange.Add({this, &CountPicker::OnTyped});
        m_input->m_onSubmit.Add(m_life([this] { m_input->SetValue(std::to_string(m_value)); }));
        UIEventListener::Get(m_input->Object()).m_onSelect.Add({this, &CountPicker::Refresh});
    }
    // The slider's 0 to 1 is spread over the limits: 0.5 between 1 and 10 gives 1 + lround(4.5),
    // which is 6.
    if (m_slider)
        m_slider->m_onChange.Add(m_life([this] { Choose(m_least + std::lround(m_slider->Value() * (m_most - m_least))); }));
    Refresh();
}

void CountPicker::Repeat(SceneObject& button, int step)
{
    UIContinuousClick& click = UIContinuousClick::Get(button);
    click.onClick.Add(m_life([this, &click, step] {
        // The sum is formed in 64 bits, so it can't overflow before it is clamped. Passing a limit
        // ends the repeating: from 9 with a step of 5 and a largest number of 10, it takes 10 and
        // stops.
        if (!Choose(i64{m_value} + step))
            click.EndOnPressed();
    }));
}

void CountPicker::Set(int least, int most, int value)
{
    m_least = least;
    m_most = std::max(least, most);
    m_value = std::clamp(value, m_least, m_most);
    Refresh();
}

bool CountPicker::Choose(i64 wanted)
{
    const int before = std::exchange(m_value, static_cast<int>(std::clamp<i64>(wanted, m_least, m_most)));
    const int beyond = (wanted > m_value) - (wanted < m_value);
    Refresh();
    if (m_value != before)
        m_onChange(m_value);
    if (beyond != 0)
        m_onLimit(beyond);
    return beyond == 0;
}

void CountPicker::OnTyped()
{
    // Refresh writes into the field itself, and that must not count as typing.
    if (!m_isRefreshing)
        Choose(Typed());
}

/// The number in the field; it may be above the largest.
i64 CountPicker::Typed() const
{
    const std::string& text = m_input->Value();
    // Digits that are too many for an i64 count as one above the largest, so Choose takes the
    // largest and reports the limit.
    const bool isHuge = !text.empty() && text.find_first_not_of("0123456789") == std::string::npos;
    return std::max<i64>(m_least, Parse<i64>(text).value_or(isHuge ? i64{m_most} + 1 : m_least));
}

void CountPicker::Refresh()
{
    m_isRefreshing = true;
    if (m_label)
        m_label->SetText(std::to_string(m_value));
    // A selected field keeps a text that already stands for the number, such as an empty one for
    // the smallest. If 500 is typed where 99 is the largest, the two differ and the text becomes
    // 99.
    if (m_input && !(m_input->IsSelected() && Typed() == m_value))
        m_input->SetValue(std::to_string(m_value));
    // With a single possible number the slider is full, which also avoids a division by zero.
    if (m_slider)
        m_slider->Set(m_most > m_least ? static_cast<float>(m_value - m_least) / static_cast<float>(m_most - m_least) : 1, false);
    m_isRefreshing = false;
}
