/*
 * Builds spirit records from a type's table row or from a server record, orders them for lists,
 * and works out what experience items and added experience yield. SetType is the base of each
 * record: the factories run it first, and UpdateSpiritData runs it again before laying the
 * server's values over it. A type without a row still gives a usable record with default values.
 * The lookups for names, icons and colours go through EntryOr, which copes with values outside
 * their tables.
 */
#include "client/role/spirits/ClientSpiritData.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/spirits/SpiritGrowth.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"

namespace ClientData {

namespace {

struct QualityColors {
    u8 m_text[3], m_outline[3];
};
// Rows stand in the order of eSpiritQuality, so a new quality needs its row at the same place. A
// quality beyond the table gets the first row.
constexpr QualityColors kQualityColors[] = {
    {{255, 255, 255}, {140, 140, 140}},
    {{55, 255, 28}, {4, 153, 0}},
    {{55, 177, 255}, {0, 85, 173}},
    {{212, 95, 255}, {133, 0, 171}},
    {{255, 191, 55}, {173, 102, 0}},
    {{255, 99, 147}, {158, 0, 41}},
};
constexpr std::string_view kFullSkillNames[] = {"", "合体", "灵骑", "幻化", "化身"};
// This table and the icons below are both indexed by eSpiritTakeSkillType and have to keep the
// same order.
constexpr std::string_view kTakeSkillNames[] = {"金币探索", "经验探索", "能量探索", "礼物探索"};
constexpr std::string_view kTakeSkillIcons[] = {"item_gold_coins1", "item_exp", "item_physical_strength1", "item_red_gifts1"};

// The cast to an unsigned type lets one comparison cover both ends: an index of -1 becomes a huge
// number and yields the fallback too.
template <class T, std::size_t Count, class Index>
T EntryOr(const T (&entries)[Count], Index index, T fallback = {})
{
    return static_cast<std::size_t>(index) < Count ? entries[static_cast<std::size_t>(index)] : fallback;
}

Color Opaque(const u8 (&rgb)[3]) { return {rgb[0] / 255.0f, rgb[1] / 255.0f, rgb[2] / 255.0f, 1}; }
std::string TextOrNothing(std::string_view key) { return key.empty() ? std::string() : Localization::Get(key); }

/// Returns the key by which the main list is sorted in ascending order.
std::array<i64, 5> PlaceInList(const ClientSpiritData& spirit)
{
    // Negation makes larger values sort first. The cast comes before it, because negating a u32
    // would wrap around.
    const auto descending = [](auto value) { return -static_cast<i64>(value); };
    // The first number places unowned spirits around the owned ones. Owned ones start with their
    // negated state, -2 for Leading and -1 for Rest, so -256 puts a spirit that can be summoned
    // before them and 1 puts the others after them.
    if (spirit.CurrentState == eSpiritState::Unowned)
        return {spirit.CanConsume() ? -256 : 1, descending(spirit.quality)};
    return {descending(spirit.CurrentState), descending(spirit.StarLevel()), descending(spirit.quality),
        descending(spirit.curLevel), spirit.configID};
}

} // namespace

// If the type has no row, configData is null and quality becomes 0, which is white. It overwrites
// the name as well, so a name given by the owner has to be set afterwards.
void ClientSpiritData::SetType(u32 typeID)
{
    configID = typeID;
    configData = Config_t_spirit::Singleton().GetConfig(typeID);
    m_srcSpriteName = configData ? configData->f_SpiritName_old : Cell();
    quality = static_cast<eSpiritQuality>(configData ? configData->f_SpiritQuality : 0);
}

Shared<ClientSpiritData> ClientSpiritData::CreateSpiritData(u32 configID)
{
    const auto data = MakeShared<ClientSpiritData>();
    data->SetType(configID);
    data->CurrentState = eSpiritState::Unowned;
    // Numbers outside the enumeration are dropped: "1|3|7" gives switches for 1 and 3 only. Each
    // switch starts off, and None gets no entry, on which SetUseSkill relies.
    for (const int skill : ReadNumbers<int>(SpiritCommonDef::GetSpiritFullSkill(configID), "|"))
        if (skill >= 1 && skill <= static_cast<int>(eSpiritSkillType::Avatar))
            data->fullSkills[static_cast<eSpiritSkillType>(skill)] = false;
    return data;
}

Shared<ClientSpiritData> ClientSpiritData::CreateSpiritChipData(u32 configID, u32 chipCount)
{
    const Shared<ClientSpiritData> data = CreateSpiritData(configID);
    data->ChipCount = chipCount;
    return data;
}

// The type's factory marks the spirit as Unowned; UpdateSpiritData then replaces that with the
// state from the server.
Shared<ClientSpiritData> ClientSpiritData::CreateSpiritData(const SpriteBase& spirit)
{
    const Shared<ClientSpiritData> data = CreateSpiritData(spirit.m_nTypeID);
    data->isOwned = true;
    data->UpdateSpiritData(spirit);
    return data;
}

// Can be called again on a living record. It leaves isOwned, ChipCount and fullSkills as they are.
void ClientSpiritData::UpdateSpiritData(const SpriteBase& spirit)
{
    SetType(spirit.m_nTypeID);
    // SetType has just put the type's own name there, and that stays if the server sends no name.
    if (!spirit.m_strName.empty())
        m_srcSpriteName = spirit.m_strName;
    singleID = spirit.m_strID;
    curLevel = spirit.m_nLevel;
    curExp = spirit.m_nExp;
    curSatiety = spirit.m_nSatiety;
    CurrentState = static_cast<eSpiritState>(spirit.m_nState);
    // Needs both the new row and the new level, so it comes after them.
    canEvolution = configData && curLevel >= configData->f_SpiritLevel;
}

std::string ClientSpiritData::SpiritName() const
{
    const bool isNameOfType = bool(Config_t_spirit::Singleton().FirstRow(&Item_t_spirit::f_SpiritName_old, m_srcSpriteName));
    return isNameOfType ? Localization::Get(m_srcSpriteName) : m_srcSpriteName; // What a player has typed may be a key too.
}

eSpiritStarLevel ClientSpiritData::StarLevel() const
{
    // Without a row the spirit counts as one star, since the enumeration has no zero.
    return static_cast<eSpiritStarLevel>(configData ? configData->f_SpiritStar : 1);
}
eSpiritTakeSkillType ClientSpiritData::TakeSkillType() const
{
    return static_cast<eSpiritTakeSkillType>(configData ? configData->f_PortabilitySkills : 0);
}
eSpiritGainSkillType ClientSpiritData::GainSkillType() const
{
    return static_cast<eSpiritGainSkillType>(configData ? configData->f_GainSkill : 0);
}
bool ClientSpiritData::CanConsume() const { return configData && ChipCount >= configData->f_ConsumeNum; }

eSpiritSkillType ClientSpiritData::GetUsedSkillType() const
{
    // The map is ordered, so if several switches were on, the lowest skill would win. SetUseSkill
    // leaves one on at most.
    for (const auto& [skill, isOn] : fullSkills)
        if (isOn)
            return skill;
    return eSpiritSkillType::None;
}

void ClientSpiritData::SetUseSkill(eSpiritSkillType type)
{
    // A type that is not in the map, such as None, turns every switch off. ClearUseSkill depends
    // on this.
    for (auto& [skill, isOn] : fullSkills)
        isOn = skill == type;
}

bool ClientSpiritDataComparer(const Shared<ClientSpiritData>& a, const Shared<ClientSpiritData>& b)
{
    return PlaceInList(*a) < PlaceInList(*b);
}

bool ClientSpiritDataComparerByQuality(const Shared<ClientSpiritData>& a, const Shared<ClientSpiritData>& b)
{
    // The sides are crossed for quality but not for configID: higher quality comes first, and
    // among equals the lower configID.
    return std::pair(b->quality, a->configID) < std::pair(a->quality, b->configID);
}

bool ClientSpiritComparerByLevel(const Shared<ClientSpiritData>& a, const Shared<ClientSpiritData>& b)
{
    return std::pair(a->quality, a->curLevel) < std::pair(b->quality, b->curLevel);
}

/* static */ SpiritGrowth SpiritGrowth::Of(u32 level, u32 exp, u64 addExp, const Config_t_spirit_level& levels, u32 goldFor100Exp)
{
    // Starting from exp keeps the subtraction below from wrapping when the spirit already has more
    // than the table's highest value.
    u32 most = exp;
    for (const Item_t_spirit_level& row : levels.Array)
        most = std::max(most, row.f_RoleExp);
    // With 900 now, 300 to add and 1000 as the highest value, only 100 are gained. The minimum is
    // taken in 64 bits, so the cast loses nothing.
    const u32 gained = static_cast<u32>(std::min<u64>(addExp, most - exp));
    // The price is rounded up: 150 gained at 5 gold per 100 is 7.5, and (750 + 99) / 100 gives 8.
    SpiritGrowth growth{level, exp + gained, (u64{gained} * goldFor100Exp + 99) / 100};
    // Takes the highest level whose threshold is reached. The rows may come in any order, and the
    // level never drops below the one passed in.
    for (const Item_t_spirit_level& row : levels.Array)
        if (row.f_RoleExp <= growth.m_exp)
            growth.m_level = std::max(growth.m_level, row.f_RoleLevel);
    return growth;
}

SpiritExpItem::SpiritExpItem(Shared<ClientItemData> item, u32 owned) : itemData(std::move(item)) { SetOwned(owned); }

void SpiritExpItem::SetOwned(u32 owned)
{
    // Larger stocks are capped at 65535, because a plain cast would wrap 65536 to 0.
    ownCount = static_cast<u16>(std::min<u32>(owned, std::numeric_limits<u16>::max()));
    m_onChanged();
}

// All changes of the chosen count pass through here, so addExp already fits useCount when the
// listeners are told.
void SpiritExpItem::Use(u16 count)
{
    useCount = count;
    addExp = itemData->m_ConfigData->f_Assignment * count;
    m_onChanged();
}

void SpiritExpItem::Selected()
{
    isSelected = true;
    Use(1);
}

bool SpiritExpItem::AddUseCount()
{
    if (useCount >= ownCount)
        return false;
    Use(static_cast<u16>(useCount + 1));
    return true;
}

void SpiritExpItem::UnSelected()
{
    isSelected = false;
    Use(0);
}

bool SpiritExpItemComparer(const Shared<SpiritExpItem>& a, const Shared<SpiritExpItem>& b)
{
    const auto place = [](const SpiritExpItem& item) {
        return std::pair(item.ownCount != 0, item.itemData->m_ConfigData->f_Assignment);
    };
    return place(*a) > place(*b);
}

Color SpiritCommonDef::GetSpiritNameQualityColor(eSpiritQuality quality)
{
    return Opaque(EntryOr(kQualityColors, quality, kQualityColors[0]).m_text);
}
Color SpiritCommonDef::GetSpiritNameQualityColorEffect(eSpiritQuality quality)
{
    return Opaque(EntryOr(kQualityColors, quality, kQualityColors[0]).m_outline);
}

void SpiritCommonDef::SetSpiritNameColor(UILabel* label, eSpiritQuality quality)
{
    if (!label)
        return;
    // The outline's fields are written directly, so the label is marked as changed once they are
    // all set.
    label->SetColor(GetSpiritNameQualityColor(quality));
    label->m_effect = TextEffect::Outline;
    label->m_effectColor = GetSpiritNameQualityColorEffect(quality);
    label->MarkChanged();
}

std::string SpiritCommonDef::GetSpiritFullStarSkillName(eSpiritSkillType skillType)
{
    return TextOrNothing(EntryOr(kFullSkillNames, skillType));
}
std::string SpiritCommonDef::GetSpiritTakeSkillName(eSpiritTakeSkillType type)
{
    return TextOrNothing(EntryOr(kTakeSkillNames, type));
}
std::string_view SpiritCommonDef::GetSpiritTakeSkillIconName(eSpiritTakeSkillType type) { return EntryOr(kTakeSkillIcons, type); }

std::string_view SpiritCommonDef::GetSpiritFullSkill(u32 spiritID)
{
    const Config_t_spirit& spirits = Config_t_spirit::Singleton();
    Row<Item_t_spirit> star = spirits.GetConfig(spiritID);
    // Follows the chain of next stars for at most two steps, enough to get from the first star to
    // the third. It stops early at the last star that has a row, and the limit also ends a chain
    // that loops.
    for (int step = 0; step < 2 && star && spirits.GetConfig(star->f_NextStarID); ++step)
        star = spirits.GetConfig(star->f_NextStarID);
    return star ? star->f_SkillType : Cell();
}

} // namespace ClientData
