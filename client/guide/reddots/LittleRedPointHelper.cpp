/*
 * Answers whether a red dot is due, either from the conditions gathered in the reddots section or
 * by asking the player and spirit singletons.
 */
#include "client/guide/reddots/LittleRedPointHelper.h"

#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/UIManager.h"

// The linker supplies these two symbols as the bounds of the section, the second one past its last
// entry.
extern "C" const RedDotCondition __start_reddots[];
extern "C" const RedDotCondition __stop_reddots[];

bool LittleRedPointHelper::Holds(RedDotTopic topic)
{
    // Conditions may share a topic, and one that holds is enough. A topic without conditions gives
    // false.
    return std::any_of(+__start_reddots, +__stop_reddots,
                       [topic](const RedDotCondition& condition) { return condition.m_topic == topic && condition.m_holds(); });
}

bool LittleRedPointHelper::ShowRedPoint_AllGrowthLine() { return ClientPlayer::Singleton().HasAllRedPointGrowthLine(); }
bool LittleRedPointHelper::ShowRedPoint_GrowthLine(u32 funcId) { return ClientPlayer::Singleton().HasGrowthLine(funcId); }
bool LittleRedPointHelper::CanEvolveSpirit(const Shared<ClientSpiritData>& spirit)
{
    return ClientSpirit::Singleton().CanEvolve(spirit);
}

// TODO(room): The dots of the shortcuts come with the room model.
