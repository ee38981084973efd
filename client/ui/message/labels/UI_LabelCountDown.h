#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"

/// Counts down to a moment, in real time, in the caller's words: "{0:D2}:{1:D2}". At the end the last text stays.
class UI_LabelCountDown : public Component {
public:
    Callback<> onFinished;

    /// With hours the places are hours, minutes and seconds, else minutes and seconds. Whole days count as hours only
    /// when asked for. Less than a second hides the label.
    void Show(std::string_view strContentFormat, float countTime, bool showHour, bool addDayTime = false);
    void Hide();
    UILabel* label() const { return m_Label.Get(); }

    void Awake() override;
    void Update() override;

private:
    void Refresh();

    Ref<UILabel> m_Label;
    std::string m_ContentFormat;
    bool m_IsBegin = false;
    bool m_isShowHour = false;
    bool m_isAddDayTime = false;
    float m_leftInterval = 0; // since the last refresh
    double m_endTime = 0;
};
