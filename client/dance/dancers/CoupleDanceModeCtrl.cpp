/*
 * Tracks the love that each partner in a couple round has earned and raises a team's level as its
 * share of the maximum grows. Love comes in by two ways, from the player's own judgements and from
 * the server's messages, and both end in RefreshTeamLoveValueRatio. InitData must run first, since
 * values for roles it did not enter are ignored. MaxLoveValue must be set before love arrives, or
 * the ratio has nothing to be measured against.
 */
#include "client/dance/dancers/CoupleDanceModeCtrl.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/RoundEvents.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomPlayerData.h"

namespace Dance {

void CoupleDanceModeCtrl::InitData(const Dancers& dancers)
{
    m_selfID = ClientPlayer::Singleton().RoleID();
    // Dancers without a team colour get no entry, so the later lookups by role pass over them.
    for (const Own<DancerController>& dancer : dancers)
        if (dancer->playerData->TeamColor != ERoomTeamColor::ERoomTeamColor_None)
            m_lovers[dancer->RoleId()] = {dancer->playerData->TeamColor};
    Messenger::AddListener(MessengerEventDef::SyncPlayerLoveValue, {this, &CoupleDanceModeCtrl::OnSyncPlayerLoveValue});
}

u32 CoupleDanceModeCtrl::SelfLoveValue() const { return m_lovers.contains(m_selfID) ? m_lovers.at(m_selfID).m_love : 0; }

void CoupleDanceModeCtrl::SetSelfLoveValue(u32 value)
{
    if (m_lovers.contains(m_selfID))
        m_lovers.at(m_selfID).m_love = value;
}

bool CoupleDanceModeCtrl::UpdateLoveCombo(u32 combo)
{
    // The state flips only when it disagrees with the combo. With a combo level of 20, a combo of
    // 20 changes nothing, 21 starts the love combo, and a reset to 0 ends it.
    if (m_isInComboLove == (combo > m_rules.m_comboLevel))
        return false;
    m_isInComboLove = !m_isInComboLove;
    if (m_isInComboLove)
        Messenger::Broadcast(MessengerEventDef::OnChangeCoupleComboLvl);
    else
        Messenger::Broadcast(MessengerEventDef::BubbleModelChangeComboLvl, 0);
    return true;
}

u32 CoupleDanceModeCtrl::CalculateSelfLoveValue(eNoteJudgeLevel lvl, u8 count)
{
    // Outside the love combo a judgement is worth nothing, and AddSelfLoveValue then returns
    // without an event.
    const u32 love = m_isInComboLove ? m_rules.OfLevel(lvl) : 0;
    AddSelfLoveValue(count * love);
    return love;
}

void CoupleDanceModeCtrl::AddSelfLoveValue(u32 love)
{
    if (love == 0 || !m_lovers.contains(m_selfID))
        return;
    SetSelfLoveValue(SelfLoveValue() + love);
    RefreshTeamLoveValueRatio(m_lovers.at(m_selfID).m_team);
}

void CoupleDanceModeCtrl::CalculateTotalLoveValue(u32 allCombo)
{
    // The maximum is doubled because it is compared with the summed love of a team, which is two
    // partners.
    MaxLoveValue = 2 * m_rules.OfNote(eNoteJudgeLevel::Perfect, allCombo, allCombo);
}

void CoupleDanceModeCtrl::CalculateTotalLoveValue(std::span<const u8> lvlList)
{
    MaxLoveValue = 0;
    for (const u8 percent : lvlList)
        MaxLoveValue += 2 * m_rules.OfGroup(eNoteJudgeLevel::Perfect, percent);
}

void CoupleDanceModeCtrl::RefreshTeamLoveValueRatio(ERoomTeamColor team)
{
    u64 sum = 0;
    for (const auto& [roleId, lover] : m_lovers)
        sum += lover.m_team == team ? lover.m_love : 0;
    i32 level = 0;
    for (i32 i = 0; const float threshold : m_rules.m_thresholds) {
        ++i;
        // The level is the place of the last threshold passed, counted from 1: with 0.3, 0.6 and
        // 0.9, a ratio of 0.7 gives level 2. Without a maximum, any love at all passes every
        // threshold.
        if (MaxLoveValue == 0 ? sum > 0 : static_cast<float>(sum) / static_cast<float>(MaxLoveValue) > threshold)
            level = i;
    }
    // A team without an entry starts at level 0. Levels never fall, and each rise is announced
    // once, even if it skips a level.
    if (level <= m_levels[team])
        return;
    m_levels[team] = level;
    Messenger::Broadcast(MessengerEventDef::ChangeCoupleLoveLevel, team, level);
}

// Love only grows, so a lower value of the player's own is an older one that was still on its way.
void CoupleDanceModeCtrl::OnSyncPlayerLoveValue(u32 roleID, u16 loveVal)
{
    const auto lover = m_lovers.find(roleID);
    // The order matters: the role must be known before its entry is read, and an outdated value
    // must be turned away before the exchange stores it. A value equal to the stored one stops
    // here, so no event is raised for it.
    if (lover == m_lovers.end() || (roleID == m_selfID && loveVal < lover->second.m_love) ||
        std::exchange(lover->second.m_love, loveVal) == loveVal)
        return;
    RefreshTeamLoveValueRatio(lover->second.m_team);
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerLoveValue, roleID, loveVal, MaxLoveValue);
}

} // namespace Dance
