/*
 * Keeps messages and web requests within bounds, changing them in place. Incoming texts are
 * shortened by the name of their field and lists by a fixed count, while files are only measured.
 * Outgoing messages are tried whole first and lose list elements only if they do not fit a frame.
 * For game messages, an Archive in visiting mode walks the fields and does the cutting.
 */
#include "world/net/Limits.h"

#include "client/protocol/wire/GameMsgBase.h"
#include "engine/base/Text.h"
#include "engine/draw/Texture.h"
#include "world/core/Line.h"
#include "world/data/DataServer.h"

namespace World {

namespace {

constexpr std::size_t kLongestText = 256, kLongestLetter = 2000; // In bytes.
constexpr std::size_t kMostElements = 1000;
constexpr std::size_t kLargestFile = 1 << 20;
constexpr int kLargestSide = 2048;

/// The words in the names of the fields that may be as long as a letter. All other texts are names and lines.
constexpr std::string_view kLetters[] = {"content", "announcement", "confession", "declaration", "token", "order"};

// Cuts at the start of a UTF-8 letter, so the result may be shorter than the limit. With a limit
// of 256 and a three-byte letter at 255 to 257, byte 256 continues it, and the text ends up with
// 255 bytes.
void Cut(std::string& text, std::size_t longest)
{
    if (text.size() <= longest)
        return;
    while (longest > 0 && (text[longest] & '\xC0') == '\x80') // This byte goes on with a letter.
        --longest;
    text.resize(longest);
}

std::size_t LongestOf(std::string_view field)
{
    // The word may stand anywhere in the name and in any case, so "OrderId" gets the long limit
    // too.
    const std::string name = ToLower(field);
    const bool isLetter = std::ranges::any_of(kLetters, [&](std::string_view word) { return name.find(word) != name.npos; });
    return isLetter ? kLongestLetter : kLongestText;
}

class FieldCutter final : public Archive {
public:
    FieldCutter() : Archive(Mode::Visiting) {}

    void EnterFields(const char* names) override { m_records.push_back({names, 0}); }
    void NextField() override { ++m_records.back().m_fields; }
    void LeaveFields() override { m_records.pop_back(); }
    void Text(std::string& value) override
    {
        KeepOneLanguage(value);
        if (value.size() > kLongestText)
            Cut(value, m_records.empty() ? kLongestText : LongestOf(m_records.back().Name()));
    }
    void Raw(u8*, std::size_t) override {}
    std::size_t EnterList(std::size_t count) override { return std::min(count, kMostElements); }

private:
    struct Record {
        const char* m_names;
        std::size_t m_fields; // So many have been entered.
        // NextField has to come before the field's value: the first call makes the count 1, which
        // stands for name 0.
        std::string_view Name() const { return FieldNames(m_names).at(m_fields - 1); }
    };
    std::vector<Record> m_records;
};

/// Cuts the outer lists of a message to a length. Their elements stay whole.
class ListCutter final : public Archive {
public:
    explicit ListCutter(std::size_t most) : Archive(Mode::Visiting), m_most(most) {}

    void Text(std::string&) override {}
    void Raw(u8*, std::size_t) override {}
    std::size_t EnterList(std::size_t count) override
    {
        // Inner lists are counted too, so that each LeaveList has its match.
        if (m_depth++ > 0)
            return count;
        m_longest = std::max(m_longest, count);
        return std::min(count, m_most);
    }
    void EnterFixed(std::size_t) override { ++m_depth; }
    void LeaveList() override { --m_depth; }

    std::size_t m_longest = 0; // Before the cut.

private:
    const std::size_t m_most;
    int m_depth = 0;
};

} // namespace

void CutLongFields(GameMsgBase& request)
{
    FieldCutter cutter;
    request.Fields(cutter);
}

// Returns false if a file has more than 1048576 bytes; the fields are cut in either case.
bool CutLongFields(WebRequest& request)
{
    const auto fields = std::exchange(request.m_fields, {});
    for (auto [name, value] : fields) {
        KeepOneLanguage(value);
        Cut(value, LongestOf(name));
        request.m_fields.Set(std::move(name), std::move(value));
    }
    return std::ranges::none_of(request.m_files, [](const auto& file) { return file.second.m_bytes.size() > kLargestFile; });
}

const WebFile* UploadedPicture(const WebRequest& request)
{
    const WebFile* file = request.m_files.Find("file");
    return file && DecodePicture(file->m_bytes, kLargestSide) ? file : nullptr;
}

Bytes FrameOf(GameMsgBase& msg)
{
    // The first failure only measures: a longest list of 1000 sets the limit to 750. The second
    // cuts to 750 and sets 562, and so on. Once the lists are empty and it still fails, the error
    // goes to the caller.
    for (std::size_t most = std::numeric_limits<std::size_t>::max();;) {
        try {
            return msg.ToFrame();
        } catch (const std::length_error&) {
            ListCutter cutter(most);
            msg.Fields(cutter);
            if (cutter.m_longest == 0) // It has no list that could be cut.
                throw;
            most = std::min(most, cutter.m_longest) * 3 / 4;
            Log::Warning("{0} does not fit a frame: its lists are cut to {1}", msg.Type(), most);
        }
    }
}

} // namespace World
