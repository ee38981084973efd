#pragma once
#include "client/dance/arrows/ArrowRowController.h"

namespace Dance {

/// The audition mode: a group counts only if all of its arrows were entered, and its level gives its points.
class AuditionArrowsController : public ArrowRowController {
public:
    explicit AuditionArrowsController(BaseDance& round) : ArrowRowController(round, eDanceGameMode::Audition) {}

private:
    std::span<const float> JudgeBounds() const override;
    std::shared_ptr<Group> MakeGroup(const MusicTool::ArrowRound& round) const override;
    u64 EarnedPoints(const Group& group, RankMark&) const override { return m_sheet.StepOf(group.groupIndex).m_points; }
    void Display(Group& group) const override;
    void Announce(const Group& ended, const Group& next, float seconds) const override;
};

class AuditionPlay : public ArrowsPlay {
public:
    AuditionPlay();

private:
    Own<ArrowsController> MakeController(BaseDance& round) const override { return New<AuditionArrowsController>(round); }
};

} // namespace Dance
