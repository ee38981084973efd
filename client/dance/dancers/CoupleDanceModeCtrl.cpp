#include "client/dance/dancers/CoupleDanceModeCtrl.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/room/model/ClientRoom.h"

namespace Dance {

namespace {

struct LoveTuning {
    using Table = Config_t_system_config;
    eDanceGameMode m_mode;
    const Table::Level Table::*m_comboLevel; // The arrow modes have no love combo.
    const Table::PercentList Table::*m_thresholds;
    u32 m_perfectRow; // The rows of great, cool and bad follow it.
};
constexpr LoveTuning kLoveTunings[] = {
    {eDanceGameMode::Bubble, &LoveTuning::Table::CoupleBubbleComboLvl, &LoveTuning::Table::BubbleLoveTrough, 140},
    {eDanceGameMode::Track, &LoveTuning::Table::CoupleTrackComboLvl, &LoveTuning::Table::TrackLoveTrough, 146},
    {eDanceGameMode::Audition, nullptr, &LoveTuning::Table::AuditionLoveTrough, 151},
    {eDanceGameMode::Dynamic, nullptr, &LoveTuning::Table::DynamicLoveTrough, 156},
    {eDanceGameMode::BurstAu, nullptr, &LoveTuning::Table::BurstAuLoveTrough, 187},
};

} // namespace

void CoupleDanceModeCtrl::InitData()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    m_selfID = room.meInfo ? room.meInfo->roleId : 0;
    for (const Shared<RoomPlayerData>& dancer : room.GetListDancer())
        if (dancer->TeamColor == ERoomTeamColor::ERoomTeamColor_Red || dancer->TeamColor == ERoomTeamColor::ERoomTeamColor_Blue)
            m_lovers[dancer->roleId] = {dancer->TeamColor};

    if (const auto tuning = std::ranges::find(kLoveTunings, m_danceMode, &LoveTuning::m_mode); tuning != std::end(kLoveTunings)) {
        const Config_t_system_config& table = Config_t_system_config::Singleton();
        m_loveComboLvl = tuning->m_comboLevel ? (table.*tuning->m_comboLevel)() : 0;
        m_loveTrough = (table.*tuning->m_thresholds)();
        u32 id = tuning->m_perfectRow;
        for (const eNoteJudgeLevel level :
            {eNoteJudgeLevel::Perfect, eNoteJudgeLevel::Great, eNoteJudgeLevel::Cool, eNoteJudgeLevel::Bad})
            if (const Row<Item_t_system_config> row = table.GetConfig(id++))
                m_judgeLoveValue[level] = ParseOrZero<u32>(row->f_value);
    }
    Messenger::AddListener(MessengerEventDef::SyncPlayerLoveValue, {this, &CoupleDanceModeCtrl::OnSyncPlayerLoveValue});
}

u32 CoupleDanceModeCtrl::LoveOf(eNoteJudgeLevel lvl) const
{
    return m_judgeLoveValue.contains(lvl) ? m_judgeLoveValue.at(lvl) : 0;
}
u32 CoupleDanceModeCtrl::SelfLoveValue() const { return m_lovers.contains(m_selfID) ? m_lovers.at(m_selfID).m_love : 0; }

void CoupleDanceModeCtrl::SetSelfLoveValue(u32 value)
{
    if (m_lovers.contains(m_selfID))
        m_lovers.at(m_selfID).m_love = value;
}

bool CoupleDanceModeCtrl::UpdateLoveCombo(u32 combo)
{
    if (m_isInComboLove == (combo > m_loveComboLvl))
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
    const u32 love = m_isInComboLove ? LoveOf(lvl) : 0;
    if (love != 0 && m_lovers.contains(m_selfID)) {
        SetSelfLoveValue(SelfLoveValue() + count * love);
        RefreshTeamLoveValueRatio(m_lovers.at(m_selfID).m_team);
    }
    return love;
}

void CoupleDanceModeCtrl::CalculateTotalLoveValue(u32 allCombo)
{
    MaxLoveValue = allCombo > m_loveComboLvl ? 2 * LoveOf(eNoteJudgeLevel::Perfect) * (allCombo - m_loveComboLvl) : 0;
}

void CoupleDanceModeCtrl::CalculateTotalLoveValue(std::span<const u8> lvlList)
{
    MaxLoveValue = 0;
    for (const u8 percent : lvlList)
        MaxLoveValue += 2 * (LoveOf(eNoteJudgeLevel::Perfect) * percent / 100);
}

void CoupleDanceModeCtrl::RefreshTeamLoveValueRatio(ERoomTeamColor team)
{
    u64 sum = 0;
    for (const auto& [roleId, lover] : m_lovers)
        sum += lover.m_team == team ? lover.m_love : 0;
    i32 level = 0;
    for (i32 i = 0; i < std::ssize(m_loveTrough); ++i)
        if (MaxLoveValue == 0 ? sum > 0 : static_cast<float>(sum) / static_cast<float>(MaxLoveValue) > m_loveTrough[i])
            level = i + 1;
    if (level <= m_levels[team])
        return;
    m_levels[team] = level;
    Messenger::Broadcast(MessengerEventDef::ChangeCoupleLoveLevel, team, level);
}

void CoupleDanceModeCtrl::OnSyncPlayerLoveValue(u32 roleID, u16 loveVal)
{
    const auto lover = m_lovers.find(roleID);
    if (lover == m_lovers.end() || std::exchange(lover->second.m_love, loveVal) == loveVal)
        return;
    RefreshTeamLoveValueRatio(lover->second.m_team);
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerLoveValue, roleID, loveVal, MaxLoveValue);
}

} // namespace Dance
