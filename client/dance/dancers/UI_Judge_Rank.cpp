/*
 * Counts life seconds from each enabling, then runs finishCallback once; the flag is set first, so
 * the callback may enable the word anew.
 */
#include "client/dance/dancers/UI_Judge_Rank.h"

#include "engine/scene/Clock.h"

namespace Modules::UI {

COMPONENT(UI_Judge_Rank)

void UI_Judge_Rank::OnEnable()
{
    m_startTime = Clock::Time();
    m_isNotify = false;
}

void UI_Judge_Rank::Update()
{
    if (m_isNotify || Clock::Time() - m_startTime <= life)
        return;
    m_isNotify = true;
    finishCallback(*this);
}

} // namespace Modules::UI
