#pragma once
#include "client/dance/arrows/ArrowsController.h"
#include "client/dance/charts/ArrowGroups.h"

namespace Dance {

/// The dynamic mode: four beats of diagonal arrows follow a count-in, and are judged together.
class DynamicArrowsController : public ArrowsController {
public:
    explicit DynamicArrowsController(BaseDance& round) : ArrowsController(round, eDanceGameMode::Dynamic) {}

    void Init() override;
    void Update() override;
    void Stop() override;
    i32 TotalComboCount() const override { return static_cast<i32>(m_totalGroup.size()); }
    std::vector<float> ShowTimeAnimBeginTimes() const override;

    const DynamicGroup* CurrGroup() const; // It is the group that shows or comes next, and null after the last.

private:
    void CreateGroupData(float start);
    void OnOneGroupFinish();
    void CalculateScore(DynamicGroup& group);

    std::vector<DynamicGroup> m_totalGroup;
    std::size_t m_current = 0;
    float m_displayTime = 0; // The first count-in begins then.
    bool m_isBegin = false;
};

class DynamicPlay : public ArrowsPlay {
public:
    DynamicPlay();

private:
    Own<ArrowsController> MakeController(BaseDance& round) const override { return New<DynamicArrowsController>(round); }
};

} // namespace Dance
