/*
 * Packs two languages into one string with control characters and unpacks one of them for each
 * reader. PutInTongue does so for a whole message, by sending an Archive through its Fields.
 */
#include "world/core/Line.h"

#include "client/protocol/wire/GameMsgBase.h"

namespace World {

namespace {

constexpr std::string_view kBegin = "\x1E", kNextLanguage = "\x1F";

class Reader final : public Archive {
public:
    explicit Reader(bool isChinese) : Archive(Mode::Visiting), m_isChinese(isChinese) {}

    void Text(std::string& value) override
    {
        if (value.starts_with(kBegin))
            value = InTongue(value, m_isChinese);
    }
    void Raw(u8*, std::size_t) override {}
    std::size_t EnterList(std::size_t count) override { return count; }

private:
    const bool m_isChinese;
};

} // namespace

std::string Line::ForEverybody() const
{
    return m_english.empty() ? "" : Format("{0}{1}{2}{3}", kBegin, m_english, kNextLanguage, m_chinese);
}

std::string InTongue(const std::string& text, bool isChinese)
{
    const std::size_t next = text.find(kNextLanguage);
    if (!text.starts_with(kBegin) || next == text.npos)
        return text;
    // For the mark, Hi, the divider and the Chinese text, next is 3: the English is the 2
    // characters from 1, and the Chinese starts at 4.
    return isChinese ? text.substr(next + 1) : text.substr(1, next - 1);
}

void PutInTongue(GameMsgBase& msg, bool isChinese)
{
    Reader reader(isChinese);
    msg.Fields(reader);
}

// Without the first mark InTongue returns a text as it is, so a divider may stay.
void KeepOneLanguage(std::string& text) { std::erase(text, kBegin.front()); }

void KeepForEverybody(std::string& text, std::span<const Line> lines)
{
    const auto isOneOf = [&](const Line& line) { return text == line.m_english || text == line.m_chinese; };
    if (const auto line = std::ranges::find_if(lines, isOneOf); line != lines.end())
        text = line->ForEverybody();
}

} // namespace World
