#pragma once
#include "client/core/time/DateTime.h"
#include "client/ui/message/labels/LabelTimer.h"

/// Shows how long it is until the game's week begins anew, on Monday at 05:00:00 of the server's clock.
class UIWeekLeftTimer : public Component {
    WIDGET(SceneObject, timer); // the object with the label

public:
    static i32 SecondsLeft(const DateTime& now); // It is 0 in the very second of the new week.

    void OnEnable() override;

private:
    void HideSelf();
};
