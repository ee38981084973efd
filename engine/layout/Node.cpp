/*
 * Reads XML into a tree of nodes, interprets the attribute texts of those nodes, and looks up
 * parts, styles and colours in a kit. Parse checks the size and encoding, lets pugixml parse the
 * text and copies the result, so a node needs nothing from the XML document later. Attributes stay
 * text until a getter converts them, which is why a bad number is found only when it is asked for.
 * Faults of a node go through Fail, which puts the node's file and line first. A kit answers from
 * its own maps and then from its base.
 */
#include "engine/layout/Node.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include <pugixml.hpp>

#include "engine/base/Text.h"

namespace engine::layout {

namespace {

constexpr std::size_t kLargestFile = 1 << 20;
constexpr int kDeepestElement = 40;
constexpr float kLargestNumber = 100000;

// Counts the insertions, deletions and replacements that turn one word into the other: "bx" and
// "box" give 1. One row is enough: after each letter, row[k] is the distance from the letters read
// so far to the first k letters of the other word.
std::size_t EditDistance(std::string_view one, std::string_view other)
{
    std::vector<std::size_t> row(other.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (const char letter : one) {
        // The diagonal is the value that the previous row had one column to the left. It must be
        // saved before the row is overwritten, hence the exchange below.
        std::size_t diagonal = row[0]++;
        for (std::size_t k = 1; k < row.size(); ++k)
            diagonal = std::exchange(row[k], std::min({row[k] + 1, row[k - 1] + 1, diagonal + (letter != other[k - 1])}));
    }
    return row.back();
}

class Parser {
public:
    Parser(std::string_view file, std::string_view text) : m_file(file)
    {
        for (std::size_t at = text.find('\n'); at != text.npos; at = text.find('\n', at + 1))
            m_lineEnds.push_back(static_cast<std::ptrdiff_t>(at));
    }

    std::string Where(std::ptrdiff_t offset) const
    {
        return Format("{0}:{1}", m_file, std::ranges::lower_bound(m_lineEnds, offset) - m_lineEnds.begin() + 1);
    }

    Node Read(const pugi::xml_node& element, int level) const
    {
        Node node{.m_tag = element.name(), .m_where = Where(element.offset_debug())};
        // The default parse options drop comments and declarations, so what is no element here is
        // text or CDATA.
        if (element.type() != pugi::node_element)
            node.Fail("text stands between the elements; write <label text=\"…\"/>");
        // Stands before the loop over the children, so it also bounds the recursion.
        if (level > kDeepestElement)
            node.Fail("the elements are nested too deeply");
        // pugixml accepts a repeated attribute; the failed emplace is what reveals it.
        for (const pugi::xml_attribute& attribute : element.attributes())
            if (!node.m_attributes.emplace(attribute.name(), attribute.value()).second)
                node.Fail(Format("the attribute '{0}' is given twice", attribute.name()));
        for (const pugi::xml_node& child : element.children())
            node.m_children.push_back(Read(child, level + 1));
        return node;
    }

private:
    std::string_view m_file;
    std::vector<std::ptrdiff_t> m_lineEnds;
};

} // namespace

Node Parse(std::string_view file, std::string_view text)
{
    if (text.size() > kLargestFile || !IsUtf8(text))
        throw LayoutError(Format("{0}:1: a layout is UTF-8 text of at most 1 MB", file));
    // Made before the XML is loaded, since a syntax error also needs its offset turned into a
    // line.
    const Parser parser(file, text);
    pugi::xml_document document;
    const pugi::xml_parse_result result =
        document.load_buffer(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result)
        throw LayoutError(Format("{0}: {1}", parser.Where(result.offset), result.description()));
    // pugixml allows several outermost elements, and the rest of the code would silently ignore
    // the later ones.
    if (const pugi::xml_node second = document.document_element().next_sibling())
        throw LayoutError(parser.Where(second.offset_debug()) + ": a file has only one outermost element");
    return parser.Read(document.document_element(), 0);
}

// ---- Attributes

std::string_view Node::Get(std::string_view key, std::string_view fallback) const
{
    // An empty attribute counts as a missing one, and Has relies on that. The view points into the
    // node's own attribute or is the fallback, so it must not outlive them.
    const auto found = m_attributes.find(key);
    return found == m_attributes.end() || found->second.empty() ? fallback : found->second;
}

std::vector<float> Node::Numbers(std::string_view key) const
{
    std::vector<float> numbers;
    for (const std::string_view word : Split(Get(key), " ", Empty::Drop)) {
        const std::optional<float> number = engine::Parse<float>(word);
        // The comparison is negated so that NaN fails too. Negative numbers pass within the same
        // limit.
        if (!number || !(std::abs(*number) <= kLargestNumber))
            Fail(Format("{0} wants numbers up to 100000, not '{1}'", key, Get(key)));
        numbers.push_back(*number);
    }
    return numbers;
}

std::optional<float> Node::Number(std::string_view key) const
{
    const std::vector<float> numbers = Numbers(key);
    if (numbers.size() > 1)
        Fail(Format("{0} wants one number, not '{1}'", key, Get(key)));
    return numbers.empty() ? std::nullopt : std::optional(numbers[0]);
}

Vec2 Node::Pair(std::string_view key) const
{
    const std::vector<float> numbers = Numbers(key);
    if (!numbers.empty() && numbers.size() != 2)
        Fail(Format("{0} wants two numbers, not '{1}'", key, Get(key)));
    return numbers.empty() ? Vec2(0) : Vec2(numbers[0], numbers[1]);
}

// Cuts off the fraction, so "2.9" gives 2; a missing, zero or negative number gives 1. The limit
// in Numbers keeps the value within an int.
int Node::Count(std::string_view key) const { return std::max(static_cast<int>(Number(key).value_or(1)), 1); }

// Reads the sides as top, right, bottom, left, as CSS does, but returns left first. A missing side
// copies its opposite, and a single number serves all four: "8 4" gives top and bottom 8, left and
// right 4. Without "pad" all are 0.
Vec4 Node::Padding() const
{
    const std::vector<float> sides = Numbers("pad");
    const auto side = [&](std::size_t index, float fallback) { return index < sides.size() ? sides[index] : fallback; };
    const float top = side(0, 0), right = side(1, top);
    return {side(3, right), top, right, side(2, top)};
}

float Node::Along(std::string_view key, std::string_view fallback) const
{
    const std::string_view word = Get(key, fallback);
    if (word == "start" || word == "left" || word == "top")
        return 0;
    if (word == "end" || word == "right" || word == "bottom")
        return 1;
    if (word != "center")
        Fail(Format("{0} is start, center or end, not '{1}'", key, word));
    return 0.5f;
}

std::array<std::optional<float>, 2> Node::Sides() const
{
    // If both attributes are given, "at" wins.
    const Words words = Split(Get("at", Get("pin")), "-");
    std::array<std::optional<float>, 2> sides;
    // Without "fill" an axis that no word names is centred: "top" gives 0.5 and 0. With "fill" it
    // stays empty: "left-fill" gives 0 and nothing.
    if (std::ranges::find(words, "fill") == words.end())
        sides = {0.5f, 0.5f};
    for (const std::string_view word : words) {
        if (word == "left" || word == "right")
            sides[0] = word == "right" ? 1.0f : 0.0f;
        else if (word == "top" || word == "bottom")
            sides[1] = word == "bottom" ? 1.0f : 0.0f;
        else if (word == "center" && !sides[1])
            sides[1] = 0.5f;
        else if (word != "center" && word != "fill")
            Fail(Format("'{0}' is no side", word), word, {"left", "right", "top", "bottom", "center", "fill"});
    }
    return sides;
}

void Node::Fail(const std::string& text, std::string_view word, const Words& known) const
{
    std::string hint;
    // The distance must stay below this bound, which grows with the word: 3 letters allow 2 edits,
    // and 6 or more allow 3. Among equally close words the first is suggested.
    std::size_t least = std::min<std::size_t>(word.size() / 3 + 2, 4);
    for (const std::string_view candidate : known)
        if (const std::size_t distance = EditDistance(word.substr(0, 64), candidate.substr(0, 64)); distance < least) {
            least = distance;
            hint = Format("; did you mean '{0}'?", candidate);
        }
    throw LayoutError(m_where + ": " + text + hint);
}

// ---- The kit

const Kit& Kit::Builtin()
{
    // Built on the first call, and the language makes other threads wait for it. This kit has no
    // base, so a search ends here.
    static const Kit s_kit = [] {
        Kit kit;
        for (const KitFile& file : KitFiles())
            for (const Node& node : Parse(file.m_name, file.m_text).m_children)
                if (!kit.Define(node))
                    node.Fail("a kit holds only parts, styles, colours and sprites");
        return kit;
    }();
    return s_kit;
}

bool Kit::Define(const Node& node)
{
    if (node.m_tag == "colors") {
        // Insert keeps an existing entry, so within one kit the first definition of a colour
        // counts. Parts and styles instead fail on a second definition.
        m_colors.insert(node.m_attributes.begin(), node.m_attributes.end());
    } else if (node.m_tag == "part" || node.m_tag == "style") {
        const std::string_view name = node.Get("name");
        if (node.m_tag == "part" && node.m_children.size() != 1)
            node.Fail("a part holds exactly one element");
        // Only names in the same kit collide; a layout may therefore define a part that the
        // built-in kit has too, and its own is found first.
        if (!(node.m_tag == "part" ? m_parts : m_styles).emplace(name, node).second)
            node.Fail(Format("the {0} '{1}' is defined twice", node.m_tag, name));
    } else {
        return node.m_tag == "sprite"; // the build draws it
    }
    return true;
}

const Node* Kit::Part(std::string_view name) const
{
    const auto found = m_parts.find(name);
    return found != m_parts.end() ? &found->second : m_base ? m_base->Part(name) : nullptr;
}

const Node* Kit::Style(std::string_view name) const
{
    const auto found = m_styles.find(name);
    return found != m_styles.end() ? &found->second : m_base ? m_base->Style(name) : nullptr;
}

// For "warm/60" the part before the slash is looked up as a name and 60 becomes an alpha of 0.6.
// Without a slash the alpha is 1, and more than 100 percent is cut to 1.
std::optional<Color> Kit::FindColor(std::string_view text) const
{
    const std::size_t slash = text.find('/');
    std::string_view digits = text.substr(0, slash);
    if (const auto named = m_colors.find(digits); named != m_colors.end())
        digits = named->second;
    const std::optional<u8> percent = slash == text.npos ? u8{100} : engine::Parse<u8>(text.substr(slash + 1));
    // A name that this kit lacks fails here as well, so the base gets the whole text, alpha
    // included. Past this check the six digits are hexadecimal, so stoul cannot throw.
    if (digits.size() != 7 || digits[0] != '#' || digits.find_first_not_of("0123456789abcdefABCDEF", 1) != digits.npos ||
        !percent)
        return m_base ? m_base->FindColor(text) : std::nullopt;
    const unsigned long value = std::stoul(std::string(digits.substr(1)), nullptr, 16);
    // "#ff5c9a" gives 255, 92 and 154, which become 1, 0.36 and 0.6.
    const auto channel = [&](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
    return Color{channel(16), channel(8), channel(0), std::min(static_cast<float>(*percent) / 100, 1.0f)};
}

} // namespace engine::layout
