/*
 * Names the chat's channels, tags and horns, recognizes emoji tokens and breaks a message into
 * lines. CalculateSymbolSize first has the text cut into measured pieces, with CheckSymbolValid
 * deciding which tokens are emojis, and then places the pieces one by one. It returns the text
 * with its line breaks and room for the emojis, and reports where each emoji belongs. The names
 * come from lists that are indexed by the enum values, so their order must follow the enums.
 */
#include "client/social/chat/ChatCommonDef.h"

#include "client/config/items/ItemTables.h"
#include "client/config/social/ChatTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/text/LineBreaks.h"
#include "engine/ui/Localization.h"
#include "engine/ui/TextMetrics.h"

namespace {

/// Returns the text of the key at that place; it is empty beyond the keys and for an empty key.
std::string TextAt(std::initializer_list<std::string_view> keys, auto place)
{
    // A negative value becomes a huge index here and so falls beyond the keys as well.
    const auto index = static_cast<std::size_t>(place);
    return index < keys.size() && !keys.begin()[index].empty() ? Localization::Get(keys.begin()[index]) : std::string();
}

/// A character or an emoji, before and after which a line may end as at a Chinese character.
struct ChatPiece {
    char32_t m_character = 0;
    std::optional<SymbolInfo> m_symbol;
    float m_width = 0;
};

// Turns the text into pieces with their widths. A # opens a token that reaches to the next #. If
// that is no valid emoji, only the first # is taken as a plain character, so the second one may
// still open a token: in "#a#12#" the part "#12#" is tried too.
std::vector<ChatPiece> MeasurePieces(const TextMetrics& metrics, std::string_view text)
{
    const std::u32string characters = ToCodePoints(text);
    // Each emoji gets the room of two full-width spaces, whichever it is.
    const float symbolWidth = 2 * (metrics.m_advance(U'　', 0) + metrics.m_spacing.x);
    std::vector<ChatPiece> pieces;
    char32_t previous = 0;
    for (std::size_t i = 0; i < characters.size(); ++i) {
        if (const std::size_t end = characters[i] == U'#' ? characters.find(U'#', i + 1) : characters.npos;
            end != characters.npos) {
            std::string token;
            for (std::size_t k = i; k <= end; ++k)
                AppendUtf8(token, characters[k]);
            if (SymbolInfo symbol; ChatCommonDef::CheckSymbolValid(token, symbol.id, symbol.num)) {
                pieces.push_back({U'一', symbol, symbolWidth});
                i = end;
                continue;
            }
        }
        // Control characters other than the line break become spaces, so a tab is measured and
        // written as one space.
        const char32_t character = characters[i] == U'\n' ? U'\n' : std::max(characters[i], U' ');
        pieces.push_back({character, {}, metrics.m_advance(character, previous) + metrics.m_spacing.x});
        previous = character;
    }
    return pieces;
}

} // namespace

std::string ChatCommonDef::GetChannelName(eChatChannel channel, HornType hornType)
{
    if (channel == eChatChannel::World)
        return hornType == HornType::BigHorn || hornType == HornType::GroupHorn ? GetHornName(hornType)
                                                                                : Localization::Get("Chat_Total");
    return TextAt(
        {"", "Chat_Private", "Chat_Current", "Chat_SmallHorn", "", "Chat_Group", "Chat_System", "Chat_System", "Chat_Idol"},
        channel);
}

std::string ChatCommonDef::GetChatTagName(eChatTagType tag)
{
    return TextAt({"Chat_Total", "Chat_Current", "Chat_Horn", "Chat_Group", "Chat_Private", "Chat_System", "", "Chat_Idol"}, tag);
}

std::string ChatCommonDef::GetHornName(HornType type)
{
    return TextAt({"Chat_SmallHorn", "Chat_BigHorn", "Chat_GroupHorn"}, type);
}

std::string ChatCommonDef::GetChannelBGSpriteName(eChatChannel channel)
{
    // Admin, None and values from Max on have no sprite of their own and share the one of System.
    const bool hasOwn = channel != eChatChannel::Admin && channel != eChatChannel::None && channel < eChatChannel::Max;
    return Format("new/type{0}", static_cast<int>(hasOwn ? channel : eChatChannel::System));
}

u32 ChatCommonDef::GetHornID(HornType type)
{
    constexpr eConsumeItemType kItems[] = {eConsumeItemType::SmallHorn, eConsumeItemType::BigHorn, eConsumeItemType::GroupHorn};
    // The check keeps a type from Max on out of kItems; such a type gives 0.
    return type < HornType::Max ? Config_t_consume::Singleton().GetConsumeItemID(kItems[static_cast<int>(type)]) : 0;
}

std::string ChatCommonDef::ColoredName(const std::string_view (&colors)[2], Sex_Type sex, std::string_view name)
{
    // The first color is for Boy, the second for any other value. The name is shortened before
    // PlainText handles it, so the limit applies to the name as it was given.
    return Format("{0}{1}[-]", colors[sex != Sex_Type::Boy], PlainText(CommonFunc::GetStringByLength(name, kWidestName)));
}

bool ChatCommonDef::CheckSymbolValid(std::string_view token, u32& id, u32& num)
{
    // The first digit is the set and the rest the number within it: "#112#" means set 1, number
    // 12. The shortest token is one like "#11#", hence the 4 and the 2 below. The number runs from
    // 1 to the row's f_MaxNum, and id and num are written only on success.
    const std::string digits = Replace(token, "#", "");
    if (token.size() < 4 || digits.size() < 2)
        return false;
    const std::optional<u32> set = Parse<u32>(digits.substr(0, 1)), number = Parse<u32>(digits.substr(1));
    const Row<Item_t_symbol> row = set ? Config_t_symbol::Singleton().GetConfig(*set) : nullptr;
    if (!row || !number || *number == 0 || *number > row->f_MaxNum)
        return false;
    id = *set;
    num = *number;
    return true;
}

// Breaks the text so that its lines fit lineWidth. What symbols held before is discarded, and the
// emojis of this text are put there in reading order.
std::string ChatCommonDef::CalculateSymbolSize(
    const TextMetrics& metrics, float lineWidth, std::string_view text, std::vector<SymbolInfo>& symbols)
{
    const std::vector<ChatPiece> pieces = MeasurePieces(metrics, text);
    const auto mayBreak = [&](std::size_t i) {
        return i == 0 || MayBreakBetween(pieces[i - 1].m_character, pieces[i].m_character);
    };
    std::string laidOut;
    symbols.clear();
    Vec2 pen(0);
    for (std::size_t i = 0; i < pieces.size(); ++i) {
        const ChatPiece& piece = pieces[i];
        float whole = piece.m_width; // What may not be parted goes to the next line whole, unless it is longer than a line.
        // At a place where a line may end, adds up the pieces that must stay together with this
        // one, up to the next such place, space or line break.
        if (mayBreak(i))
            for (std::size_t k = i + 1; k < pieces.size() && !mayBreak(k) && pieces[k].m_character > U' '; ++k)
                whole += pieces[k].m_width;
        // With a width of 100 and the pen at 70, a word of four pieces of 10 would end at 110, so
        // it moves down whole. A word of 140 fits no line, so only its first piece counts and it
        // is split where the line fills up. The test for pen.x > 0 lets a piece wider than the
        // line stand at its start instead of leaving an empty line.
        const bool isFull = pen.x > 0 && pen.x + (whole <= lineWidth ? whole : piece.m_width) > lineWidth;
        if (isFull || piece.m_character == U'\n') {
            laidOut += '\n';
            pen = {0, pen.y + metrics.m_lineHeight};
            // The line break is already written, and a space that no longer fits is swallowed, so
            // it does not indent the next line.
            if (piece.m_character <= U' ')
                continue;
        }
        if (piece.m_symbol) {
            // The pen counts downwards and the reported y upwards, hence the minus: with a line
            // height of 20, the middle is at -10 in the first line and at -30 in the second.
            const Vec2 middle(pen.x + piece.m_width / 2, -(pen.y + metrics.m_lineHeight / 2));
            // The last value is an offset in UTF-8 bytes, not in characters. It is taken before
            // ReplaceSpace is added, so it points to the start of the emoji's room.
            symbols.push_back({piece.m_symbol->id, piece.m_symbol->num, middle, static_cast<i32>(laidOut.size())});
            laidOut += ReplaceSpace;
        } else {
            AppendUtf8(laidOut, piece.m_character);
        }
        pen.x += piece.m_width;
    }
    return laidOut;
}

void ChatCommonDef::AddLine(ClientData::ChatLines& lines, Shared<ClientData::ChatInfo> line)
{
    lines.push_back(std::move(line));
    // One line goes for each that comes, the oldest first, so a list within the limit stays within
    // it.
    if (lines.size() > ChatChannel_MaxLine)
        lines.erase(lines.begin());
}
