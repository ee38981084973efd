/*
 * Walks the "reddots" section between the two bounds that the linker provides, stopping at the
 * first matching condition that holds.
 */
#include "client/reddots/LittleRedPointHelper.h"

extern "C" const RedDotCondition __start_reddots[];
extern "C" const RedDotCondition __stop_reddots[];

bool LittleRedPointHelper::Holds(RedDotTopic topic)
{
    return std::any_of(+__start_reddots, +__stop_reddots,
        [topic](const RedDotCondition& condition) { return condition.m_topic == topic && condition.m_holds(); });
}
