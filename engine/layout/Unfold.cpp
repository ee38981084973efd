// Replaces parts, styles, parameters, "each" and "if" by the primitives that they stand for.
#include <algorithm>

#include "engine/base/Text.h"
#include "engine/layout/Node.h"

namespace engine::layout {

namespace {

// Also ends the recursion of a part that uses itself, since each use of a part goes one level
// deeper.
constexpr int kDeepest = 64;
constexpr int kMostCopies = 256;
constexpr int kMostElements = 20000;
constexpr std::size_t kMostText = 8 << 20;

// The first literal ends with a blank because the two are joined into one list, which is split at
// blanks.
constexpr std::string_view kCommon = "id name class is if each w h size grow at shift local pin pad gap align justify bg color "
                                     "active tap key layer pattern first page angle scale pivot tag sample seen state";

/// The primitives, with the attributes that each takes besides the common ones.
const std::map<std::string_view, std::string_view> kPrimitives{
    {"window", ""},
    {"cell", "depth"},
    {"box", ""},
    {"node", ""},
    {"row", "hug"},
    {"col", "hug"},
    {"view", "across"},
    {"table", "across"},
    {"grid", "columns from recycled row-h per-row across cell-w rows"},
    {"picture", "texture"},
    {"label", "text font bold lines outline"},
};

using Slots = std::map<std::string, std::vector<Node>, std::less<>>;

/// What an element inside a part knows of the element that used the part.
struct Scope {
    // The parameters of the part and, within an "each", also i, n and it.
    Attributes m_values;
    // Belongs to the Resolve call that uses the part. It is null outside of parts.
    Slots* m_slots = nullptr;
    // Empty means that the element is written in the layout itself; AddOne and Add decide by this.
    std::string m_caller; // faults are reported at this line
    int m_index = 0;
};

template <class Map>
void AddKeys(Words& words, const Map& map)
{
    for (const auto& [key, value] : map)
        words.push_back(key);
}

// Add handles slots and "each", AddOne fills in the parameters and unfolds the children, and
// Resolve replaces the tag by a primitive, with UsePart calling Add again for the content of a
// part. Children are finished before their parent. The two counters run over the whole layout, so
// each layout needs a new Unfolder.
class Unfolder {
public:
    explicit Unfolder(const Kit& kit) : m_kit(kit) {}

    void Add(std::vector<Node>& result, const Node& source, const Scope& scope, int level)
    {
        if (level > kDeepest)
            source.Fail("elements and parts are nested too deeply");
        if (source.m_tag == "slot") {
            // Extracting hands the content out once: a second slot of the same name stays empty,
            // and what remains in the map afterwards was meant for a slot that the part lacks. The
            // content was already unfolded in the scope of its writer, so it is moved as it is.
            if (auto slot = scope.m_slots ? scope.m_slots->extract(std::string(source.Get("name"))) : Slots::node_type())
                std::ranges::move(slot.mapped(), std::back_inserter(result));
            return;
        }
        if (!source.Has("each"))
            return AddOne(result, source, scope, level);
        // A copy, so these values hide parameters or outer loops of the same name only within this
        // element.
        Scope inner = scope;
        int index = 0;
        for (const std::string& item : Items(source, scope)) {
            inner.m_values["i"] = std::to_string(index);
            inner.m_values["n"] = std::to_string(index + 1);
            inner.m_values["it"] = item;
            // Inside a part the index stays that of the element that used the part.
            if (scope.m_caller.empty())
                inner.m_index = index;
            AddOne(result, source, inner, level);
            ++index;
        }
    }

private:
    // "3" gives 0, 1 and 2, while "red; blue" gives the two trimmed words. An empty text, zero or
    // a negative count gives no copies.
    std::vector<std::string> Items(const Node& source, const Scope& scope)
    {
        const std::string each = Fill(source, source.Get("each"), scope.m_values);
        const std::optional<i64> count = engine::Parse<i64>(each);
        std::vector<std::string> items;
        // Stops one above the limit, which is enough for the check below to fail without building
        // a huge list.
        for (i64 i = 0; count && i < std::min<i64>(*count, kMostCopies + 1); ++i)
            items.push_back(std::to_string(i));
        if (!count && !each.empty())
            for (const std::string_view item : Split(each, ";"))
                items.emplace_back(Trim(item));
        if (items.size() > kMostCopies)
            source.Fail(Format("each makes at most {0} copies", kMostCopies));
        return items;
    }

    /// Replaces $name and ${name}. "$$" is a dollar sign.
    std::string Fill(const Node& source, std::string_view text, const Attributes& values)
    {
        const auto isLetter = [&](std::size_t at) { return at < text.size() && text[at] >= 'a' && text[at] <= 'z'; };
        std::string result;
        // The limit is tested at each step as well, so that long values cannot grow the result far
        // beyond it before the check at the end.
        for (std::size_t at = 0; at < text.size() && m_textSize + result.size() <= kMostText;) {
            const bool hasBraces = text.substr(at, 2) == "${" && isLetter(at + 2);
            // A dollar sign without a lowercase letter after it is plain text, so "$5" stays. Of
            // "$$" one sign is added and both are skipped, so "$$n" gives "$n".
            if (text[at] != '$' || !(hasBraces || isLetter(at + 1))) {
                result += text[at];
                at += text.substr(at, 2) == "$$" ? 2 : 1;
                continue;
            }
            const std::size_t start = at += hasBraces ? 2 : 1;
            // A hyphen belongs to the name only if a letter follows: "$row-h" names row-h, but
            // "$w-2" is the value of w and then "-2".
            while (isLetter(at) || (isLetter(at + 1) && text[at] == '-'))
                ++at;
            const std::string_view name = text.substr(start, at - start);
            at += hasBraces;
            const auto value = values.find(name);
            if (value == values.end()) {
                Words known;
                AddKeys(known, values);
                source.Fail(Format("there is no parameter '{0}'", name), name, known);
            }
            // The inserted value is not scanned again, so a dollar sign in it stays as it is.
            result += value->second;
        }
        if ((m_textSize += result.size()) > kMostText)
            source.Fail("the layout expands to too much text");
        return result;
    }

    void AddOne(std::vector<Node>& result, const Node& source, const Scope& scope, int level)
    {
        if (++m_elements > kMostElements)
            source.Fail(Format("the layout expands to more than {0} elements", kMostElements));
        Node node{.m_tag = source.m_tag,
            .m_where = scope.m_caller.empty() ? source.m_where : scope.m_caller,
            .m_isOwn = scope.m_caller.empty(),
            .m_index = scope.m_index};
        for (const auto& [key, text] : source.m_attributes) {
            std::string value = Fill(source, text, scope.m_values);
            // Nothing has been added to the result yet, so returning drops the element with its
            // children. With "each" this is decided for every copy, so the condition may use $it.
            if (key == "if" && (value.empty() || value == "false"))
                return;
            // An attribute that is written empty is kept, and so prevents a style from supplying
            // it.
            if (key != "if" && key != "each" && (!value.empty() || text.empty())) // an empty parameter leaves the default
                node.m_attributes.emplace(key, std::move(value));
        }
        // The children use the scope of the element around them, so content written for a part's
        // slot does not see that part's parameters.
        for (const Node& child : source.m_children)
            Add(node.m_children, child, scope, level + 1);
        // Components and <in> stay as they are, because the Resolve call of the parent sorts them.
        result.push_back(node.IsComponent() || node.m_tag == "in" ? std::move(node) : Resolve(std::move(node), level));
    }

    // Joins the node's own attributes with those of its styles. Emplace leaves existing keys
    // alone, so the node's own values win, and the reversed list lets b win over a in is="a b".
    Attributes Styled(const Node& node)
    {
        Attributes attributes = node.m_attributes;
        attributes.erase("is");
        Words names = Split(node.Get("is"), " ", Empty::Drop);
        std::ranges::reverse(names); // a later style wins
        for (const std::string_view name : names) {
            // A style for this tag goes before a general one: <row is="wide"> tries "row.wide" and
            // then "wide".
            const Node* style = m_kit.Style(Format("{0}.{1}", node.m_tag, name));
            if (!style && !(style = m_kit.Style(name))) {
                Words known;
                AddKeys(known, Kit::Builtin().m_styles);
                node.Fail(Format("there is no style '{0}' for <{1}>", name, node.m_tag), name, known);
            }
            for (const auto& [key, value] : style->m_attributes)
                if (key != "name" && attributes.emplace(key, value).second &&
                    (m_textSize += key.size() + value.size()) > kMostText)
                    node.Fail("the layout expands to too much text");
        }
        return attributes;
    }

    Node UsePart(const Node& node, const Node& part, Attributes& attributes, Slots& slots, int level)
    {
        Scope scope{.m_slots = &slots, .m_caller = node.m_where, .m_index = node.m_index};
        // The attributes of a part declare its parameters and their defaults, except "name", which
        // is the part's own. Given values are taken out of the attributes, so that Resolve passes
        // only the others on to the root.
        for (const auto& [key, fallback] : part.m_attributes)
            if (key != "name") {
                const auto given = attributes.extract(key);
                scope.m_values[key] = given ? given.mapped() : fallback;
                m_textSize += key.size() + fallback.size();
            }
        std::vector<Node> made;
        Add(made, part.m_children.front(), scope, level + 1);
        // An "if" can leave nothing, and an "each" can make several. Resolve needs a primitive,
        // because it looks up the root's tag in the table.
        if (made.size() != 1 || !kPrimitives.contains(made[0].m_tag))
            node.Fail(Format("the part <{0}> must give exactly one element", node.m_tag));
        for (const auto& [name, left] : slots)
            if (!left.empty())
                left[0].Fail(name.empty() ? Format("<{0}> takes no children", node.m_tag)
                                          : Format("<{0}> has no slot '{1}'", node.m_tag, name));
        // The outermost element stands for the one that used the part, so it counts as written
        // there; the elements below it do not.
        made[0].m_isOwn = node.m_isOwn;
        return std::move(made[0]);
    }

    // Sorts the children into components and slots, gets a root from the primitive or the part,
    // and then lays the styled attributes over it.
    Node Resolve(Node node, int level)
    {
        Attributes attributes = Styled(node);
        std::vector<Node> components;
        Slots slots;
        for (Node& child : std::exchange(node.m_children, {})) {
            if (child.m_tag == "in")
                std::ranges::move(child.m_children, std::back_inserter(slots[std::string(child.Get("slot"))]));
            else
                (child.IsComponent() ? components : slots[""]).push_back(std::move(child));
        }
        Node root;
        Words known;
        if (kPrimitives.contains(node.m_tag)) {
            // The children were taken out above, so this copies the tag, the place and the flags.
            root = node;
            root.m_attributes.clear();
            root.m_children = std::move(slots[""]);
            // The line above has created the unnamed slot if it was missing, so a second entry
            // must be a named one.
            if (slots.size() > 1)
                node.Fail(Format("<{0}> has no slots", node.m_tag));
            // An <in> without a slot name can bring components or another <in> among the children.
            for (const Node& child : root.m_children)
                if (!kPrimitives.contains(child.m_tag))
                    child.Fail(Format("<{0}> cannot stand here", child.m_tag));
        } else if (const Node* part = m_kit.Part(node.m_tag)) {
            root = UsePart(node, *part, attributes, slots, level);
            AddKeys(known, part->m_attributes);
        } else {
            AddKeys(known, kPrimitives);
            AddKeys(known, Kit::Builtin().m_parts);
            node.Fail(Format("there is no part <{0}>", node.m_tag), node.m_tag, known);
        }
        for (const std::string_view list : {kCommon, kPrimitives.at(root.m_tag)})
            std::ranges::copy(Split(list, " ", Empty::Drop), std::back_inserter(known));
        // For a part these values replace those that its root already has.
        for (const auto& [key, value] : attributes) { // what is no parameter goes to the part's outermost element
            if (!key.starts_with("m_") && std::ranges::find(known, key) == known.end())
                node.Fail(Format("<{0}> takes no '{1}'", node.m_tag, key), key, known);
            if (key == "size") { // it also overrides a w or h that the part has
                // If the part has w="200" and the user gives only a size, that w has to go. A w or
                // h that the user gives beside the size is kept.
                for (const char* side : {"w", "h"})
                    if (!attributes.contains(side))
                        root.m_attributes.erase(side);
            }
            // Classes add up instead: "a" from the user and "b" from the part give "a b".
            root.m_attributes[key] = key == "class" && root.Has(key) ? Format("{0} {1}", value, root.Get(key)) : value;
        }
        // They follow the components that the part itself has put on its root.
        std::ranges::move(components, std::back_inserter(root.m_components));
        return root;
    }

    const Kit& m_kit;
    int m_elements = 0;
    std::size_t m_textSize = 0;
};

void CheckDepth(const Node& node, int level)
{
    if (level > kDeepest)
        node.Fail("elements and parts are nested too deeply");
    for (const Node& child : node.m_children)
        CheckDepth(child, level + 1);
}

} // namespace

Node Unfold(const Kit& kit, const Node& source)
{
    std::vector<Node> made;
    // The empty scope has no caller and no slots, which marks the elements as the layout's own and
    // makes a <slot> out here give nothing.
    Unfolder(kit).Add(made, source, {}, 0);
    // An "if" on the outermost element can leave nothing, so the count is tested before the first
    // element is read.
    if (made.size() != 1 || (made[0].m_tag != "window" && made[0].m_tag != "cell"))
        source.Fail("a layout holds one window or one cell");
    CheckDepth(made[0], 0); // slots can nest the result deeper than any source
    return std::move(made[0]);
}

} // namespace engine::layout
