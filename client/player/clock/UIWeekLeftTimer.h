#pragma once
#include "client/core/time/DateTime.h"
#include "client/ui/message/labels/LabelTimer.h"

/// Shows how long it is until the game's week begins anew, on Monday at 05:00:00 of the server's clock.
class UIWeekLeftTimer : public Component {
    WIDGET(SceneObject, timer); // the object with the label

public:
    static constexpr i32 perDaySeconds = 86400;

    /// Seconds until it is next that weekday (0: Sunday) and time of day, "5:00:00"; 0 when that is no time.
    static i32 SecondsUntil(const DateTime& now, int dayOfWeek, std::string_view time);

    void OnEnable() override;

private:
    void HideSelf();
};
