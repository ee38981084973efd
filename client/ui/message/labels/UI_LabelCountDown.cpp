/*
 * Writes the time left until a fixed moment on a label and calls onFinished when it is reached.
 * Show stores the format and the end time; Update refreshes about once a second, and Refresh works
 * out the rest from the clock anew, so late frames do not add up to an error.
 */
#include "client/ui/message/labels/UI_LabelCountDown.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"

COMPONENT(UI_LabelCountDown)

namespace {

/// Shown with two digits at least, whatever the format says.
FormatArg TwoDigits(i64 number)
{
    FormatArg arg(number);
    if (arg.m_text.size() < 2)
        arg.m_text.insert(0, 1, '0');
    return arg;
}

} // namespace

void UI_LabelCountDown::Awake()
{
    m_Label = Object().Get<UILabel>();
    if (!m_Label)
        SetEnabled(false);
}

void UI_LabelCountDown::Show(std::string_view strContentFormat, float countTime, bool showHour, bool addDayTime)
{
    if (!m_Label) // Below an inactive object it has not woken yet.
        Awake();
    // Awake switches the component off when there is no label, so this covers that case too.
    if (countTime < 1 || !IsEnabled()) {
        Object().SetActive(false);
        return;
    }
    m_ContentFormat = strContentFormat;
    m_isShowHour = showHour;
    m_isAddDayTime = addDayTime;
    m_leftInterval = 0;
    m_endTime = Clock::UnscaledTime() + countTime;
    m_IsBegin = true;
    Object().SetActive(true);
    Refresh();
}

void UI_LabelCountDown::Hide()
{
    m_IsBegin = false;
    Object().SetActive(false);
}

void UI_LabelCountDown::Update()
{
    if (!m_IsBegin)
        return;
    m_leftInterval += Clock::UnscaledDelta();
    if (m_leftInterval >= 1) {
        m_leftInterval -= 1;
        Refresh();
    }
    if (Clock::UnscaledTime() >= m_endTime) {
        // Cleared before the callback, which may call Show and begin again.
        m_IsBegin = false;
        onFinished();
    }
}

void UI_LabelCountDown::Refresh()
{
    const i64 left = std::max(std::llround(m_endTime - Clock::UnscaledTime()), 0LL);
    const i64 hours = left / 3600, minutes = left / 60 % 60, seconds = left % 60;
    // 90000 seconds are 25 hours: shown as 25 with the days added, else as 01.
    const FormatArg shownHours = TwoDigits(m_isAddDayTime ? hours : hours % 24);
    m_Label->SetText(m_isShowHour ? Format(m_ContentFormat, shownHours, TwoDigits(minutes), TwoDigits(seconds))
                                  : Format(m_ContentFormat, TwoDigits(minutes), TwoDigits(seconds)));
}
