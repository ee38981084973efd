/*
 * Supplies the audition mode's part of the arrow row: its judge bounds, its random groups and the
 * messages that show them. The base controller asks MakeGroup for each group and later hands the
 * same objects back to Display and Announce.
 */
#include "client/dance/arrows/audition/AuditionDance.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/UIFlag.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/round/DanceModule.h"
#include "engine/base/Random.h"

namespace Dance {

struct AuditionDance : ModeDance {
    AuditionDance() : ModeDance(eDanceGameMode::Audition, New<AuditionPlay>()) {}
};
DANCE_ROUND(AuditionDance, Audition)

AuditionPlay::AuditionPlay() : ArrowsPlay(eDanceGameMode::Audition, UIFlag::ui_dance_audition) {}

std::span<const float> AuditionArrowsController::JudgeBounds() const
{
    return Config_t_system_config::Singleton().AuJudgeRange();
}

std::shared_ptr<ArrowRowController::Group> AuditionArrowsController::MakeGroup(const MusicTool::ArrowRound& round) const
{
    const auto group = std::make_shared<AuditionGroup>();
    while (group->arrowsList.size() < round.level)
        group->arrowsList.push_back({RandomDirection()});
    // Only a special round of a death song gets a reversed arrow. The arrows must be in the list
    // by now, as one of them is picked by index.
    if (m_isDeath && round.isSpecial) {
        group->groupType = AuditionArrowType::reverse;
        group->arrowsList.at(static_cast<std::size_t>(Random::Range(0, i32{round.level}))).arrowType = AuditionArrowType::reverse;
    }
    return group;
}

void AuditionArrowsController::Display(Group& group) const
{
    // The cast holds because MakeGroup creates every group of this controller as an AuditionGroup.
    Messenger::Broadcast(MessengerEventDef::AuditionDisplayArrows, static_cast<AuditionGroup&>(group), m_oneBeatTime);
}

void AuditionArrowsController::Announce(const Group&, const Group& next, float seconds) const
{
    if (next.groupType == AuditionArrowType::reverse)
        Messenger::Broadcast(MessengerEventDef::AuditionShowFinishMove, seconds);
}

} // namespace Dance
