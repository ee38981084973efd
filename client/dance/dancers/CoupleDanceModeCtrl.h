#pragma once
#include <span>

#include "client/dance/round/ICoreGame.h"
#include "client/dance/round/Score.h"

namespace Dance {

/// Keeps the love values of a couple round, and raises each team's love level. The note controller owns and feeds it.
class CoupleDanceModeCtrl : public Owner {
public:
    u32 MaxLoveValue = 0;

    explicit CoupleDanceModeCtrl(eDanceGameMode mode) : m_rules(LoveRules::Of(mode)) {}

    /// Takes the couples from the round's dancers, and listens for the server's values until Destroy or its own end.
    void InitData(const Dancers& dancers);
    void Destroy() { m_life.End(); }

    bool IsInComboLove() const { return m_isInComboLove; }
    /// Starts or ends the love combo, and returns whether it did.
    bool UpdateLoveCombo(u32 combo);
    /// Adds the love of so many notes during a love combo. It returns the love of one note, or 0 if nothing was added.
    u32 CalculateSelfLoveValue(eNoteJudgeLevel lvl, u8 count);
    void AddSelfLoveValue(u32 love);
    bool HasJudgeLoveValue(eNoteJudgeLevel lvl) const { return m_rules.OfLevel(lvl) != 0; }

    // These set MaxLoveValue: from the number of notes, or from one byte for each arrow group.
    void CalculateTotalLoveValue(u32 allCombo);
    void CalculateTotalLoveValue(std::span<const u8> lvlList);

    u32 SelfLoveValue() const;
    void SetSelfLoveValue(u32 value);
    void OnSyncPlayerLoveValue(u32 roleID, u16 loveVal);

private:
    struct Lover {
        ERoomTeamColor m_team;
        u32 m_love = 0;
    };
    void RefreshTeamLoveValueRatio(ERoomTeamColor team);

    const LoveRules m_rules;
    bool m_isInComboLove = false;
    std::map<u32, Lover> m_lovers; // by role
    std::map<ERoomTeamColor, i32> m_levels;
    u32 m_selfID = 0;
};

} // namespace Dance
