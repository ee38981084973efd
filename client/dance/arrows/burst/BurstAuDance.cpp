/*
 * Builds, announces and scores the groups of the burst mode. MakeGroup turns a round of the chart
 * into a shuffled mix of arrows, and EarnedPoints later counts the hits in such a group by kind.
 * Display and Announce only broadcast messages, so the window stays unknown to this code.
 */
#include "client/dance/arrows/burst/BurstAuDance.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/UIFlag.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/base/Random.h"

namespace Dance {

namespace {

// The cast is unchecked and relies on MakeGroup, which creates its groups as BurstAuGroup.
const BurstAuGroup& AsBurst(const MusicTool::ArrowGroup& group) { return static_cast<const BurstAuGroup&>(group); }

} // namespace

struct BurstAuDance : ModeDance {
    BurstAuDance() : ModeDance(eDanceGameMode::BurstAu, New<BurstAuPlay>()) {}
};
DANCE_ROUND(BurstAuDance, BurstAu)

BurstAuPlay::BurstAuPlay() : ArrowsPlay(eDanceGameMode::BurstAu, UIFlag::ui_dance_burst_au) {}

std::span<const float> BurstAuArrowsController::JudgeBounds() const
{
    return Config_t_system_config::Singleton().BurstAuJudgeRange();
}

std::shared_ptr<ArrowRowController::Group> BurstAuArrowsController::MakeGroup(const MusicTool::ArrowRound& round) const
{
    const auto group = std::make_shared<BurstAuGroup>();
    const i32 doubles = round.isSpecial ? 1 : 0;
    group->reverseKeyCount = MusicTool::ReverseKeysOf(round, m_round.ReverseKey());
    // The kinds are dealt out in blocks by index. A special round of level 8 with 2 reverse keys
    // gets a double key at 0, reverse keys at 1 and 2, and common ones from 3 to 7.
    for (i32 index = 0; index < round.level; ++index) {
        using enum AuditionArrowType;
        group->arrowsList.push_back({RandomDirection(), index < doubles                            ? doubleKey
                                                        : index < doubles + group->reverseKeyCount ? reverse
                                                                                                   : common});
    }
    // Without the shuffle the double key would come first and the reverse keys right after it.
    std::ranges::shuffle(group->arrowsList, Random::Source());
    return group;
}

u64 BurstAuArrowsController::EarnedPoints(const Group& group, RankMark& mark) const
{
    const auto [common, reversed, doubled] = AsBurst(group).GetKeyHitCount();
    // The mark receives the common and the reverse count, while the double count goes into the
    // points alone.
    mark.m_nNormalKey = static_cast<u8>(common);
    mark.m_nReverseKey = static_cast<u8>(reversed);
    return MusicTool::BurstPointsOf(common, reversed, doubled);
}

void BurstAuArrowsController::Display(Group& group) const
{
    Messenger::Broadcast(MessengerEventDef::BurstAuDisplayArrows, static_cast<BurstAuGroup&>(group), m_oneBeatTime);
}

void BurstAuArrowsController::Announce(const Group& ended, const Group& next, float seconds) const
{
    // The reverse warning is sent only on the change from a group without reverse keys to one with
    // them. It goes before the double warning, so one call sends one warning at most.
    if (AsBurst(ended).reverseKeyCount == 0 && AsBurst(next).reverseKeyCount != 0)
        Messenger::Broadcast(MessengerEventDef::BurstReverseKeyWarning, seconds);
    else if (next.isShowTime)
        Messenger::Broadcast(MessengerEventDef::BurstDoubleKeyWarning, seconds);
}

} // namespace Dance
