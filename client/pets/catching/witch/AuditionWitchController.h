#pragma once
#include "client/dance/arrows/ArrowsController.h"
#include "client/dance/charts/ArrowGroups.h"
#include "client/pets/catching/witch/DuelRules.h"

/// One exchange. The player enters one of its three rows, and so chooses what to do.
struct AuditionWitchGroup : Dance::MusicTool::ArrowGroup {
    std::array<AuditionGroup, 3> rows; // They are indexed by the action.
    eChallengeWitchAttType attackType = eChallengeWitchAttType::None;

    /// Returns the action of the first row that is complete, or None.
    eChallengeWitchAttType CompletedRow() const;
};

namespace Dance {

/// Runs the duel with the witch: every eight beats both fighters attack, defend or heal. Whoever has no hit points left loses,
/// and at the song's end whoever has fewer.
class AuditionWitchController : public ArrowsController {
public:
    explicit AuditionWitchController(BaseDance& round) : ArrowsController(round, eDanceGameMode::SpiritChallengeWith) {}

    void Init() override;
    void Update() override;
    void Stop() override;
    i32 TotalComboCount() const override { return static_cast<i32>(m_totalGroup.size()); }
    std::vector<float> ShowTimeAnimBeginTimes() const override { return {}; }

    const AuditionWitchGroup* CurrGroup() const; // Null before the first exchange and after the last.
    i32 CurrentSelfHp = 0, CurrentWitchHp = 0;

private:
    void CreateGroupData();
    void ShowWitchNextSkill(std::size_t exchange) const;
    void CheckHitRoundLevel(AuditionWitchGroup& group, DuelMove witch);
    void ShowHp() const;
    void SendResult(bool isWin);

    DuelRules m_tuning;
    std::vector<std::shared_ptr<AuditionWitchGroup>> m_totalGroup;
    std::vector<DuelMove> m_witchGroupList; // The witch's move in each exchange.
    std::size_t m_current = 0;
    float m_musicBeginTime = 0;
    u32 m_witchPerfectNum = 0;
    bool m_hasBegun = false; // The bar is shown.
    bool m_isSendResult = false;
};

} // namespace Dance
