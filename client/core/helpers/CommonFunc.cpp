/*
 * Turns raw values into what players see, and offers small helpers for random orders, panels,
 * meshes and components. The methods hardly depend on each other; the zone's hours and the shuffle
 * seed are kept between calls in the one Settled object. Texts are walked by seen characters, code
 * points or UTF-16 units, so two methods can measure the same text differently.
 */
#include "client/core/helpers/CommonFunc.h"

#include <cmath>
#include <numeric>
#include <random>
#include <unordered_set>

#include <nlohmann/json.hpp>

#include "client/core/ServerStatus.h"
#include "client/core/time/Spans.h"
#include "engine/base/Json.h"
#include "engine/base/Letters.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIPanel.h"

namespace Common {

namespace {

struct Settled {
    i32 m_serverTimeZone = 8;
    // Seed of the next GetRandomSequence, which adds 1 each time.
    u32 m_randomSpeed = 0;
};

struct ShortForm {
    float m_below; // for counts smaller than this
    std::string_view m_key;
    float m_divisor; // leaves ten times the shown number
};
// The limits have to rise, since the first one above the count is taken; the infinite one ends the
// search. 12,345,678 passes 1e7, so dividing by 1e6 leaves 12 tenths: 1.2千万.
constexpr ShortForm kChineseForms[] = {{1e7f, "{0}万", 1e3f}, {1e8f, "{0}千万", 1e6f}, {INFINITY, "{0}亿", 1e7f}};
constexpr ShortForm kOtherForms[] = {{1e6f, "{0}K", 1e2f}, {1e9f, "{0}M", 1e5f}, {INFINITY, "{0}B", 1e8f}};

// The widths of all code points in a seen character add up: é as a single one is 1, 中 is 2, one
// beyond 0xFFFF is 4.
int WidthOf(std::string_view seenCharacter)
{
    int width = 0;
    for (const char32_t character : ToCodePoints(seenCharacter))
        width += character < 0x100 ? 1 : character < 0x10000 ? 2 : 4;
    return width;
}

// Times below 1, negative ones too, mean forever.
std::string LastingText(i32 mature, std::string_view foreverKey, std::string_view dayKey)
{
    return mature < 1 ? Localization::Get(foreverKey) : std::to_string(mature / kDay) + Localization::Get(dayKey);
}

Color OfBytes(int red, int green, int blue) { return {red / 255.0f, green / 255.0f, blue / 255.0f, 1}; }

} // namespace

i32 CommonFunc::ServerTimeZone() { return Single<Settled>().m_serverTimeZone; }
void CommonFunc::SetServerTimeZone(i32 hours) { Single<Settled>().m_serverTimeZone = hours; }
// ConvertDateTimeInt takes the same hours off again, so the two undo each other only while the
// zone stays unchanged. With zone 8, 0 becomes 08:00 on 1 January 1970.
DateTime CommonFunc::ConvertIntDateTime(double d) { return DateTime::FromSeconds(d + ServerTimeZone() * 3600.0); }
double CommonFunc::ConvertDateTimeInt(const DateTime& time) { return time.Seconds() - ServerTimeZone() * 3600.0; }

std::string CommonFunc::GetCurrencyStrNumb(u32 count)
{
    const bool isChinese = Localization::Language() == "Chinese";
    const float value = static_cast<float>(count);
    if (value < (isChinese ? 10'000 : 1'000))
        return std::to_string(count);
    const ShortForm* form = isChinese ? kChineseForms : kOtherForms;
    while (value >= form->m_below)
        ++form;
    // One decimal digit is kept: 12,345 / 100 gives 123 tenths, shown as 12.3, while 10 tenths are
    // shown as 1.
    const i32 tenths = static_cast<i32>(value / form->m_divisor); // cut, never rounded up
    const std::string number = std::to_string(tenths / 10) + (tenths % 10 ? "." + std::to_string(tenths % 10) : "");
    return Format(Localization::Get(form->m_key), number);
}

// ASCII takes one byte and one UTF-16 unit; other characters take more bytes than units, so é
// counts too.
bool CommonFunc::HasChinese(std::string_view strContent) { return strContent.size() > Utf16Length(strContent); }

std::string CommonFunc::GetStringByLength(std::string_view str, i32 length)
{
    std::string result;
    i32 width = 0;
    for (const std::string_view character : SeenCharacters(str)) {
        width += WidthOf(character);
        // The first character that does not fit ends the text, even if a narrower one follows: a中b
        // cut to 2 is a.
        if (width > length)
            break;
        result += character;
    }
    return result;
}

int CommonFunc::CalculateStringWidth(std::string_view content)
{
    int width = 0;
    for (char16_t unit : ToUtf16(content))
        width += unit < 0x80 ? 15 : 20;
    return width;
}

std::string CommonFunc::InsetNewLineInString(std::string_view content)
{
    std::string result;
    for (const std::string_view character : SeenCharacters(content)) {
        if (!result.empty())
            result += '\n';
        result += character;
    }
    return result;
}

// An empty text leaves resultStr as it was. Everything beyond 0xFFFF is dropped, rare Chinese
// characters included, while a symbol such as 0x2600 stays.
void CommonFunc::FilterEmoji(std::string_view originStr, std::string& resultStr)
{
    if (originStr.empty())
        return;
    std::string result;
    for (char32_t character : ToCodePoints(originStr))
        if (character < 0x10000 && !(character >= 0x2702 && character <= 0x27B0))
            AppendUtf8(result, character);
    resultStr = std::move(result);
}

std::string_view CommonFunc::GetDefaultRoleIconName(u32 roleID, u8 sex)
{
    return roleID == 0 ? "default_system" : sex != 0 ? "default_1" : "default_0";
}

std::string CommonFunc::GetMatureDaysStr(i32 mature) { return LastingText(mature, "ItemBag_Forever", "ItemBag_Day"); }
std::string CommonFunc::GetItemDaysStr(i32 mature) { return LastingText(mature, "永久", "天"); }

Color CommonFunc::GetServerColor(ServerStatus data)
{
    switch (data) {
    case ServerStatus::normal: return OfBytes(12, 248, 0);
    case ServerStatus::crowded: return OfBytes(255, 184, 30);
    case ServerStatus::busy: return OfBytes(254, 0, 0);
    default: return OfBytes(176, 180, 173);
    }
}

std::vector<i32> CommonFunc::GetRandomSequence(i32 total)
{
    std::vector<i32> sequence(static_cast<std::size_t>(std::max(total, 0)));
    std::iota(sequence.begin(), sequence.end(), 0);
    // The seeds count up from 0, so the orders depend only on how many calls came before and on
    // the total.
    std::mt19937 source(Single<Settled>().m_randomSpeed++);
    std::shuffle(sequence.begin(), sequence.end(), source);
    return sequence;
}

std::vector<i32> CommonFunc::GetRandomArray(i32 total, i32 minNum, i32 maxNum)
{
    maxNum = std::max(minNum, maxNum);
    // In 64 bits the span of the whole i32 range cannot overflow. The cap lets the loop below end,
    // as repeats are drawn again: 10 numbers from 3 to 5 become 3.
    const i64 count = std::min<i64>(total, i64{maxNum} - minNum + 1);
    std::uniform_int_distribution<i32> draw(minNum, maxNum);
    std::unordered_set<i32> drawn;
    std::vector<i32> numbers;
    while (static_cast<i64>(numbers.size()) < count)
        if (const i32 number = draw(Random::Source()); drawn.insert(number).second)
            numbers.push_back(number);
    return numbers;
}

void CommonFunc::ResetUIPanelPos(UIPanel* panel)
{
    if (!panel)
        return;
    panel->SetClipOffset(Vec2(0));
    panel->Object().SetLocalPosition(Vec3(0));
}

Shared<Texture> CommonFunc::CaptureScreenshotNormal(int width, int height) { return Screen::Capture(0, 0, width, height); }
Shared<Texture> CommonFunc::CaptureCamera(int x, int y, int width, int height) { return Screen::Capture(x, y, width, height); }

void CommonFunc::CopyMeshBlendShape(const Mesh& mesh, Mesh& target)
{
    for (BlendShape& shape : std::vector(mesh.BlendShapes())) // the two may be one
        target.AddBlendShape(std::move(shape));
}

void CommonFunc::CopySettings(Component& from, Component& to)
{
    // The settings travel as JSON, so only what a component passes on in Settings is copied.
    // OnSettings comes last, when the new values are in.
    Json settings = Json::object();
    JsonWriter writer(settings);
    from.Settings(writer);
    JsonReader reader(settings);
    to.Settings(reader);
    to.OnSettings();
}

} // namespace Common
