#include "client/guide/novice/NoviceGuideConfig.h"

#include "client/config/TableText.h"
#include "client/guide/novice/GuideTargets.h"
#include "client/progress/checkin/ClientCheckIn.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "engine/ui/UITexture.h"

namespace {

namespace guide_table {
using Config = NoviceGuideConfig;

constexpr std::size_t kHeaderLines = 4;

bool ReadFlag(std::string_view text)
{
    return std::ranges::equal(text, std::string_view("true"), [](char given, char wanted) { return (given | 0x20) == wanted; });
}

std::vector<std::string_view> Pieces(std::string_view list) { return Split(list, "[],", Empty::Drop); }

void Read(std::string_view text, std::string& value) { value = text; }
void Read(std::string_view text, bool& value) { value = ReadFlag(text); }
void Read(std::string_view text, i32& value) { value = ParseOrZero<i32>(text); }
void Read(std::string_view text, float& value) { value = ParseOrZero<float>(text); }

template <class Enum>
requires std::is_enum_v<Enum>
void Read(std::string_view text, Enum& value)
{
    if (text.empty())
        return;
    const std::optional<Enum> named = FromName<Enum>(text);
    if (!named)
        throw std::runtime_error(Format("The novice guide's table has the unknown name '{0}'", text));
    value = *named;
}

// The numbers after an unreadable one stay 0.
void Read(std::string_view text, std::vector<i32>& numbers)
{
    const std::vector<std::string_view> pieces = Pieces(text);
    numbers.resize(pieces.size());
    for (std::size_t i = 0; i < pieces.size() && Parse<i32>(pieces[i]); ++i)
        numbers[i] = *Parse<i32>(pieces[i]);
}

void Read(std::string_view text, std::optional<Vec2>& size)
{
    std::vector<i32> numbers;
    Read(text, numbers);
    if (numbers.size() >= 2)
        size = Vec2(numbers[0], numbers[1]);
}

void Read(std::string_view text, std::vector<Config::Condition>& conditions)
{
    const std::vector<std::string_view> pieces = Pieces(text);
    for (std::size_t i = 0; i + 1 < pieces.size(); i += 2) {
        Read(pieces[i], conditions.emplace_back().Type);
        conditions.back().Param = pieces[i + 1];
    }
}

Config::Step ReadStep(const std::vector<std::string>& fields)
{
    Config::Step step;
    std::size_t column = 0;
    const auto read = [&](auto&... values) { ((column < fields.size() ? Read(fields[column++], values) : void()), ...); };
    read(step.SystemID, step.ModuleID, step.StepID, step.SkipID, step.Type, step.GuiderAction, step.Conditions,
        step.SkipWhenConditionNotSatisfy, step.Finger, step.TargetUI, step.DelaySeconds, step.StrengthenHightlight, step.Content,
        step.ContentSide, step.ModuleBreakRules, step.ResumeSteps, step.AutoBreakTime, step.AutoExecuteTime, step.Tag,
        step.FingerOrder, step.FrameSize, step.BoyRewards, step.GirlRewards, step.ShowReward, step.ToShowBoyRewards,
        step.ToShowGirlRewards, step.BoySkipRewards, step.GirlSkipRewards, step.BoySkipSystemReward, step.GirlSkipSystemReward,
        step.SkipBtnEvent, step.GuideAudio);
    return step;
}

/// Whether the city's menu is up and no window lies above it.
bool IsInBareCity()
{
    const Ref<Quovella::Director_QVMainCity> city = Quovella::Director_QVMainCity::Current();
    return city && city->IsWorldWndOpening() && FindGuideTarget("UI Root/ui_world") && WindowsAboveCity().empty();
}
} // namespace guide_table

} // namespace

bool NoviceGuideConfig::Condition::Satisfy() const
{
    const bool wanted = guide_table::ReadFlag(Param);
    switch (Type) {
    case ConditionType::ExistObject: return FindGuideTarget(Param);
    case ConditionType::NotExistObject: return !FindGuideTarget(Param);
    case ConditionType::ExistItemInBag:
        return std::ranges::any_of(ReadNumbers<u32>(Param, "|"),
            [](u32 item) { return static_cast<bool>(ClientItem::Singleton().GetItemByItemID(item)); });
    case ConditionType::ExistGem: return ClientPlayer::Singleton().RoleInfo()->GemCount() >= ParseOrZero<i64>(Param);
    case ConditionType::UITextureExistImage: {
        const UITexture* picture = FindGuideTarget<UITexture>(Param);
        return picture && picture->MainTexture();
    }
    case ConditionType::CheckIn: return ClientCheckIn::Singleton().IsCheckIn() == wanted;
    case ConditionType::LevelEqualOrGreater: return ClientPlayer::Singleton().RoleInfo()->Level() >= ParseOrZero<u16>(Param);
    case ConditionType::InMainCity: return guide_table::IsInBareCity() == wanted;
    case ConditionType::OwnDanceGroup: return ClientDanceRegiment::Singleton().IsJoinDanceGroup() == wanted;
    case ConditionType::Single: return Relation::Single() == wanted;
    }
    Log::Error("Unknown condition type: {0}", static_cast<i32>(Type));
    return false;
}

const std::string& NoviceGuideConfig::Step::Rewards() const { return ForOwnSex(BoyRewards, GirlRewards); }
const std::string& NoviceGuideConfig::Step::ToShowRewards() const { return ForOwnSex(ToShowBoyRewards, ToShowGirlRewards); }
std::string NoviceGuideConfig::Step::ToString() const
{
    return Format("Step: {0}.{1}.{2}.{3}", SystemID, ModuleID, StepID, SkipID);
}

void NoviceGuideConfig::DecodeCSV(std::string_view content)
{
    if (content.empty())
        return Log::Error("Nothing in novice guide csv");
    const std::vector<std::string_view> lines = Split(content, "\r\n", Empty::Drop);
    for (std::size_t line = guide_table::kHeaderLines; line < lines.size(); ++line)
        m_items.push_back(MakeShared<Step>(guide_table::ReadStep(DecodeCSVLine(lines[line]))));
}

// Only a quote before a comma closes a quoted field, and doubled quotes stay doubled: existing tables rely on both.
std::vector<std::string> NoviceGuideConfig::DecodeCSVLine(std::string_view line)
{
    line.remove_prefix(std::min(line.find_first_not_of(','), line.size()));
    const std::string text = std::string(line.substr(0, line.find_last_not_of(',') + 1)) + ',';
    std::vector<std::string> fields;
    std::string field;
    bool isQuoted = false;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '"' && (isQuoted ? text[i + 1] == ',' : i == 0 || text[i - 1] == ','))
            isQuoted = !isQuoted;
        else if (text[i] == ',' && !isQuoted)
            fields.push_back(std::exchange(field, {}));
        else
            field += text[i];
    }
    return fields;
}

NoviceGuideConfig::StepRef NoviceGuideConfig::GetStep(i32 system, i32 module, i32 step) const
{
    for (const StepRef& row : m_items)
        if (row->SystemID == system && row->ModuleID == module && row->StepID == step)
            return row;
    return nullptr;
}

NoviceGuideConfig::StepRef NoviceGuideConfig::GetInvalidStep(i32 system, i32 module, i32 step) const
{
    for (;; ++step) {
        StepRef row = GetStep(system, module, step);
        if (!row) {
            step = 1;
            row = GetStep(system, ++module, step);
        }
        if (!row || row->Type != GuideType::FreeFinger)
            return row;
    }
}

NoviceGuideConfig::StepRef NoviceGuideConfig::GetResumeStep(const StepRef& breakStep) const
{
    if (!breakStep)
        return nullptr;
    const Step& broken = *breakStep;
    if (broken.ModuleBreakRules == BreakRules::Skip)
        return GetInvalidStep(broken.SystemID, broken.ModuleID + 1, 1);
    const bool replays = broken.ModuleBreakRules == BreakRules::Resume && !broken.ResumeSteps.empty();
    return GetInvalidStep(broken.SystemID, broken.ModuleID, replays ? broken.ResumeSteps.front() : 1);
}
