#include "client/dance/dancers/UI_Judge_Rank.h"

#include "engine/scene/Clock.h"

namespace Modules::UI {

COMPONENT(UI_Judge_Rank)

void UI_Judge_Rank::OnEnable()
{
    startTime = Clock::Time();
    isNotify = false;
}

void UI_Judge_Rank::Update()
{
    if (isNotify || Clock::Time() - startTime <= life)
        return;
    isNotify = true;
    finishCallback(*this);
}

} // namespace Modules::UI
