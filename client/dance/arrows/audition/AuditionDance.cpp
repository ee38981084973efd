#include "client/dance/arrows/audition/AuditionDance.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/round/DanceModule.h"
#include "engine/base/Random.h"

namespace Dance {

struct AuditionDance : ModeDance {
    AuditionDance() : ModeDance(eDanceGameMode::Audition, New<AuditionPlay>()) {}
};
DANCE_ROUND(AuditionDance, Audition)

AuditionPlay::AuditionPlay() : ArrowsPlay(eDanceGameMode::Audition, UIFlag::ui_dance_audition) {}

std::span<const float> AuditionArrowsController::ReadTuning()
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    m_rules = {ComboRule::Arrows, tuning.AuPerfectRatio(), tuning.AuCreateRatio(), tuning.AuCoolRatio(), tuning.AuBadRatio(),
        tuning.AuShowTimeRatio()};
    m_rules.SetCombos(tuning.AuPerfectComboRank());
    m_levelPoints = tuning.AuLevelScoreBasic();
    if (const u8 highest = DifficultyRounds().back().level; m_levelPoints.size() < highest)
        Log::Warning("Setting 27 has no base score for level {0}; such groups score 0", i32{highest});
    return tuning.AuJudgeRange();
}

std::vector<MusicTool::ArrowRound> AuditionArrowsController::DifficultyRounds() const
{
    return MusicTool::AuditionRounds(m_round.Difficulty(), m_isDeath);
}

std::shared_ptr<ArrowRowController::Group> AuditionArrowsController::MakeGroup(const MusicTool::ArrowRound& round) const
{
    const auto group = std::make_shared<AuditionGroup>();
    while (group->arrowsList.size() < round.level)
        group->arrowsList.push_back({RandomDirection()});
    if (m_isDeath && round.isSpecial) {
        group->groupType = AuditionArrowType::reverse;
        group->arrowsList.at(static_cast<std::size_t>(Random::Range(0, i32{round.level}))).arrowType = AuditionArrowType::reverse;
    }
    return group;
}

u64 AuditionArrowsController::BestPoints(const Group& group) const
{
    const std::size_t index = static_cast<std::size_t>(group.levelState) - 1;
    return index < m_levelPoints.size() ? m_levelPoints[index] : 0;
}

void AuditionArrowsController::Display(const Group& group) const
{
    Messenger::Broadcast(MessengerEventDef::AuditionDisplayArrows, static_cast<const AuditionGroup&>(group), m_oneBeatTime);
}

void AuditionArrowsController::Announce(const Group&, const Group& next, float seconds) const
{
    if (next.groupType == AuditionArrowType::reverse)
        Messenger::Broadcast(MessengerEventDef::AuditionShowFinishMove, seconds);
}

} // namespace Dance
