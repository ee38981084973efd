/*
 * Turns a spirit's table rows into the title and text that explain one of its skills, and fills
 * the row of cells that opens these explanations. SpiritSkillRow::Show keeps the spirit and the
 * level and gives each visible cell a handler that remembers its kind. A tap runs
 * ShowSkillInfoPanel, which gets the words from DescribeSpiritSkill and slides the panel in.
 * DescribeSpiritSkill works on table data alone, so it needs no row. The shield is raised together
 * with the panel, and a tap on it puts both away.
 */
#include "client/pets/spirits/windows/SpiritSkills.h"

#include "client/config/pets/SpiritTables.h"
#include "client/ui/animation/SlidingPanel.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

constexpr std::string_view kGainText =
    "　　携带[ff517a]{0}[-]精灵时，在游戏大厅开房进行对局时，对局结算将额外获得[ff517a]{1}%[-]的[ff517a]{2}[-]增益。";
constexpr std::string_view kCarryText =
    "　　携带[ff517a]{0}精灵[-]时每分钟有[ff517a]{1}%[-]的几率获得[ff517a]{2}{3}[-]，精灵携带时每分钟扣除[ff517a]{4}[-]"
    "饱食度，饱食度为0时不再触发技能。";

struct FullSkill {
    std::string_view m_content, m_title;
};
constexpr FullSkill kFullSkills[] = {
    {"　　精灵进化至[ff517a]3星[-]可激活[ff517a]合体技能[-]，技能可在[ff517a]自由活动场景[-]中使用，使用技能后将[ff517a]与{0}精灵合体[-]，角色将变为[ff517a]"
     "合体形态[-]，所有玩家可见。",
        "合体"},
    {"　　精灵进化至[ff517a]3星[-]可激活[ff517a]灵骑技能[-]，技能可在[ff517a]自由活动场景[-]中使用，使用技能后[ff517a]{0}精灵将化身为灵骑[-]，角色可[ff517a]"
     "骑乘[-]，所有玩家可见。",
        "灵骑"},
    {"　　精灵进化至[ff517a]3星[-]可激活[ff517a]幻化技能[-]，技能可在[ff517a]自由活动场景[-]中使用，使用技能后[ff517a]{0}精灵可幻化为全身光效[-]，所有玩家可见。",
        "幻化"},
    {"　　精灵进化至[ff517a]3星[-]可激活[ff517a]化身技能[-]，技能可在[ff517a]自由活动场景[-]中使用，使用技能后[ff517a]角色将化身为{0}精灵的形态[-]，所有玩家可见。",
        "化身"},
};

std::string TextOf(std::string_view key) { return Localization::Get(key); }

/// The tables count in hundredths of a per cent.
std::string PerCent(u32 rate)
{
    // The two decimals are cut out digit by digit: 1250 gives 12.50, and 5 gives 0.05.
    std::string text = Format("{0}.{1}{2}", rate / 100, rate / 10 % 10, rate % 10);
    // The point stops this loop, so zeros of the whole part stay: 1000 goes from 10.00 to "10."
    // and ends as 10.
    while (text.back() == '0')
        text.pop_back();
    if (text.back() == '.')
        text.pop_back();
    return text;
}

std::string CarryText(const Item_t_spirit& spirit, const Item_t_spirit_level& row)
{
    // f_PortabilitySkills picks the entry, so the order here must match the numbers in the spirit
    // table: 0 is coins, 3 the gift.
    const struct {
        u32 m_chance, m_count;
        std::string_view m_word;
    } finds[] = {{row.f_SkillCoin, row.f_CoinNum, "金币"}, {row.f_SkillExp, row.f_ExpNum, "经验"},
        {row.f_SkillPower, row.f_PowerNum, "体力"},
        {row.f_SkillPresent, static_cast<u32>(row.PresendItem().ItemCount), "礼物随机包"}};
    // A number beyond the entries gives an empty text instead of a read past the array.
    if (spirit.f_PortabilitySkills >= std::size(finds))
        return {};
    const auto& find = finds[spirit.f_PortabilitySkills];
    return Format(TextOf(kCarryText), spirit.f_SpiritName(), PerCent(find.m_chance), find.m_count, TextOf(find.m_word),
        row.f_ConsumeSatiety);
}

} // namespace

SpiritSkillText DescribeSpiritSkill(SpiritSkillKind kind, const Item_t_spirit& spirit, u32 level)
{
    if (kind > SpiritSkillKind::FullSkill4) // A script may ask for any.
        return {};
    const std::string name = spirit.f_SpiritName();
    if (kind >= SpiritSkillKind::FullSkill1) {
        // FullSkill1 maps to entry 0 and FullSkill4 to entry 3, so a new kind needs its entry here
        // in the same place.
        const FullSkill& skill = kFullSkills[static_cast<int>(kind) - static_cast<int>(SpiritSkillKind::FullSkill1)];
        return {name + " " + TextOf(skill.m_title), Format(TextOf(skill.m_content), name)};
    }
    // A level without a row still gets its title; just the text stays empty.
    const Row<Item_t_spirit_level> row = Config_t_spirit_level::Singleton().GetConfig(level);
    if (kind == SpiritSkillKind::Carry)
        return {name + " " + TextOf("携带"), row ? CarryText(spirit, *row) : std::string()};
    const bool isExp = static_cast<eSpiritGainSkillType>(spirit.f_GainSkill) != eSpiritGainSkillType::Gold;
    return {name + " " + TextOf("增益"),
        row ? Format(TextOf(kGainText), name, PerCent(isExp ? row->f_ExpGain : row->f_CoinGain), TextOf(isExp ? "经验" : "金币"))
            : std::string()};
}

COMPONENT(UI_Cell_SpiritSkill)
COMPONENT(SpiritSkillRow)

void UI_Cell_SpiritSkill::Show(SpiritSkillKind kind, u32 skillIndex, u32 level, Callback<SceneObject*> onClick)
{
    const bool isFullSkill = kind >= SpiritSkillKind::FullSkill1;
    Object().SetActive(true);
    // Full skills come with an index that is already counted from 1, so only the other pictures
    // are raised by one: index 0 of a carry skill shows skill_1_1.
    spIcon->SetSprite(isFullSkill ? Format("skill_2_{0}", skillIndex) : Format("skill_1_{0}", skillIndex + 1));
    lblLevel->Object().SetActive(!isFullSkill);
    lblLevel->SetText(Format("lv{0}", level));
    btnInfo->OnClick(std::move(onClick));
}

void SpiritSkillRow::Awake() { m_skillShield->OnClick({this, &SpiritSkillRow::OnClickBtnCloseSkillInfoPanel}); }

void SpiritSkillRow::OnDisable()
{
    // Hidden without the slide, so that the row does not come back with an old explanation open.
    tpSkillInfo->Object().SetActive(false);
    m_skillShield->Object().SetActive(false);
}

void SpiritSkillRow::Show(const Shared<ClientSpiritData>& spirit, u32 level)
{
    m_spirit = spirit;
    m_level = level;
    for (int cell = 0; cell < cellSkills.size(); ++cell) {
        // A cell's place is its kind, so the cells must stand in the order of the enum. Cells 2 to
        // 5 are the full skills and ask for skill types 1 to 4.
        const auto kind = static_cast<SpiritSkillKind>(cell);
        const Callback<SceneObject*> explain = m_life([this, kind] { ShowSkillInfoPanel(kind); });
        if (kind == SpiritSkillKind::Gain)
            cellSkills[cell].Show(kind, spirit->Config()->f_GainSkill, level, explain);
        else if (kind == SpiritSkillKind::Carry)
            cellSkills[cell].Show(kind, spirit->Config()->f_PortabilitySkills, level, explain);
        else if (spirit->WhetherHasFullSkill(static_cast<eSpiritSkillType>(cell - 1)))
            cellSkills[cell].Show(kind, static_cast<u32>(cell - 1), 0, explain);
        else
            cellSkills[cell].Object().SetActive(false);
    }
    skillPanelGrid->Reposition();
}

void SpiritSkillRow::ShowSkillInfoPanel(SpiritSkillKind kind)
{
    // Before the first Show there is no spirit to describe.
    if (!m_spirit)
        return;
    const SpiritSkillText text = DescribeSpiritSkill(kind, *m_spirit->Config(), m_level);
    lblSkillName->SetText(text.m_title);
    lblSkillContent->SetText(text.m_content);
    m_skillShield->Object().SetActive(true);
    SlidePanel(*tpSkillInfo, true);
}

void SpiritSkillRow::OnClickBtnCloseSkillInfoPanel()
{
    m_skillShield->Object().SetActive(false);
    SlidePanel(*tpSkillInfo, false);
}

} // namespace Modules::UI
