#include "client/ui/message/labels/LabelTimer.h"

#include "client/core/GameTime.h"
#include "engine/scene/Clock.h"

COMPONENT(LabelTimer)

LabelTimer& LabelTimer::Begin(SceneObject& go, i32 totalTime, ETimerType timerType)
{
    LabelTimer& timer = go.Need<LabelTimer>();
    timer.StartCountDown(totalTime, timerType);
    return timer;
}

void LabelTimer::StartCountDown(i32 time, ETimerType type)
{
    if (!mLabel)
        mLabel = Object().Get<UILabel>();
    timerType = type;
    totalTime = time;
    interval = 0;
    SetEnabled(true);
    ShowTime();
    Object().SetActive(true);
}

void LabelTimer::Stop()
{
    Object().SetActive(false);
    totalTime = 0;
    EvFinish.Clear();
}

void LabelTimer::Update()
{
    interval += Clock::Delta();
    if (interval >= 1) {
        --totalTime;
        ShowTime();
        interval = 0;
    }
    if (totalTime > 0)
        return;
    SetEnabled(false);
    Object().SetActive(false);
    EvFinish();
}

void LabelTimer::ShowTime()
{
    mLabel->SetText(timerType == ETimerType::TimeFormat ? CustomTime(totalTime).GetTimeFormat() : std::to_string(totalTime));
}
