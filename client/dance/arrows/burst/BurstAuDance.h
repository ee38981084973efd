#pragma once
#include "client/dance/arrows/ArrowRowController.h"

namespace Dance {

/// The burst mode: groups have reverse and double keys, and each arrow that was hit gives its own points.
class BurstAuArrowsController : public ArrowRowController {
public:
    explicit BurstAuArrowsController(BaseDance& round) : ArrowRowController(round, eDanceGameMode::BurstAu) {}

private:
    std::span<const float> JudgeBounds() const override;
    std::shared_ptr<Group> MakeGroup(const MusicTool::ArrowRound& round) const override;
    u64 EarnedPoints(const Group& group, RankMark& mark) const override;
    void Display(Group& group) const override;
    void Announce(const Group& ended, const Group& next, float seconds) const override;
};

class BurstAuPlay : public ArrowsPlay {
public:
    BurstAuPlay();

private:
    Own<ArrowsController> MakeController(BaseDance& round) const override { return New<BurstAuArrowsController>(round); }
};

} // namespace Dance
