#pragma once
#include "client/dance/arrows/ArrowsController.h"
#include "client/dance/charts/ArrowTables.h"

namespace Dance {

/// Runs the audition and the burst mode: a row of arrows is entered and then closed by the beat key on the fourth beat.
class ArrowRowController : public ArrowsController {
public:
    using Group = MusicTool::ArrowGroup;

    void Init() final;
    void Update() final;
    void Stop() final;
    i32 TotalComboCount() const final { return static_cast<i32>(m_totalGroup.size()); }
    std::vector<float> ShowTimeAnimBeginTimes() const final;

    const Group* CurrGroup() const; // It is the group that shows or comes next, and null after the last.
    float TargetTime(const Group& group) const { return group.displayTime + m_leadDisplayTime; }

protected:
    using ArrowsController::ArrowsController;

    virtual std::span<const float> JudgeBounds() const = 0;
    /// Makes a group with its arrows. Its times and windows are filled in afterwards.
    virtual std::shared_ptr<Group> MakeGroup(const MusicTool::ArrowRound& round) const = 0;
    /// Returns the points of a group that has ended, and adds what the mode reports of it.
    virtual u64 EarnedPoints(const Group& group, RankMark& mark) const = 0;
    /// Lends the group to the window, which writes the player's keys into it.
    virtual void Display(Group& group) const = 0;
    virtual void Announce(const Group& ended, const Group& next, float seconds) const = 0;

    static AuditionArrowsDirection RandomDirection();
    const Group& GroupAt(i32 index) const { return *m_totalGroup.at(static_cast<std::size_t>(index)); }

private:
    void CreateGroupData();
    void EndGroup(const Group& group);
    void CheckHitRoundLevel(const Group& group);

    std::vector<std::shared_ptr<Group>> m_totalGroup;
    std::size_t m_current = 0;
    float m_musicBeginTime = 0;
    std::optional<float> m_showUITime; // The bar appears then: before the first group, and after each show time.
};

} // namespace Dance
