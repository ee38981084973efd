#include "client/dance/arrows/burst/BurstAuDance.h"

#include <numeric>

#include "client/config/SystemConfigTable.h"
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/base/Random.h"

namespace Dance {

namespace {

const BurstAuGroup& AsBurst(const MusicTool::ArrowGroup& group) { return static_cast<const BurstAuGroup&>(group); }

} // namespace

struct BurstAuDance : ModeDance {
    BurstAuDance() : ModeDance(eDanceGameMode::BurstAu, New<BurstAuPlay>()) {}
};
DANCE_ROUND(BurstAuDance, BurstAu)

BurstAuPlay::BurstAuPlay() : ArrowsPlay(eDanceGameMode::BurstAu, UIFlag::ui_dance_burst_au) {}

std::span<const float> BurstAuArrowsController::ReadTuning()
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    m_rules = {ComboRule::Arrows, tuning.BurstAuPerfectRatio(), tuning.BurstAuCreateRatio(), tuning.BurstAuCoolRatio(),
        tuning.BurstAuBadRatio(), tuning.BurstAuShowTimeRatio()};
    m_rules.SetCombos(tuning.BurstAuPerfectComboRank());
    m_keyPoints = {tuning.BurstAuNormalScore(), tuning.BurstAuReverseScore(), tuning.BurstAuDoubleScore()};
    return tuning.BurstAuJudgeRange();
}

std::vector<MusicTool::ArrowRound> BurstAuArrowsController::DifficultyRounds() const
{
    return MusicTool::BurstAuRounds(m_round.Difficulty());
}

std::shared_ptr<ArrowRowController::Group> BurstAuArrowsController::MakeGroup(const MusicTool::ArrowRound& round) const
{
    const auto group = std::make_shared<BurstAuGroup>();
    const i32 doubles = round.isSpecial ? 1 : 0;
    group->reverseKeyCount = round.reverseKey ? std::min<i32>(m_round.ReverseKey(), round.level - doubles) : 0;
    for (i32 index = 0; index < round.level; ++index) {
        using enum AuditionArrowType;
        group->arrowsList.push_back({RandomDirection(), index < doubles                            ? doubleKey
                                                        : index < doubles + group->reverseKeyCount ? reverse
                                                                                                   : common});
    }
    std::ranges::shuffle(group->arrowsList, Random::Source());
    return group;
}

u64 BurstAuArrowsController::BestPoints(const Group& group) const
{
    u64 points = 0;
    for (const BurstAuArrows& arrow : AsBurst(group).arrowsList)
        points += m_keyPoints.at(static_cast<std::size_t>(arrow.arrowType));
    return points;
}

u64 BurstAuArrowsController::EarnedPoints(const Group& group, RankMark& mark) const
{
    const std::array<u64, 3> hits = AsBurst(group).GetKeyHitCount();
    mark.m_nNormalKey = static_cast<u8>(hits[0]);
    mark.m_nReverseKey = static_cast<u8>(hits[1]);
    return std::inner_product(hits.begin(), hits.end(), m_keyPoints.begin(), u64{0});
}

void BurstAuArrowsController::Display(const Group& group) const
{
    Messenger::Broadcast(MessengerEventDef::BurstAuDisplayArrows, AsBurst(group), m_oneBeatTime);
}

void BurstAuArrowsController::Announce(const Group& ended, const Group& next, float seconds) const
{
    if (AsBurst(ended).reverseKeyCount == 0 && AsBurst(next).reverseKeyCount != 0)
        Messenger::Broadcast(MessengerEventDef::BurstReverseKeyWarning, seconds);
    else if (next.isShowTime)
        Messenger::Broadcast(MessengerEventDef::BurstDoubleKeyWarning, seconds);
}

} // namespace Dance
