// Turns arranged primitives into objects, components, depths and panels.
#include <algorithm>
#include <cmath>
#include <set>

#include <nlohmann/json.hpp>

#include "engine/base/Text.h"
#include "engine/layout/Node.h"

namespace engine::layout {

namespace {

constexpr const char* kAtlas = "ui/theme";
constexpr float kCellDepth = 1000; // a cell lies above the window that takes it in
// Rows of three from the top, so a pivot (x, y) from 0 to 1 has the index 2x + 6y.
constexpr const char* kPivots[] = {
    "TopLeft", "Top", "TopRight", "Left", "Center", "Right", "BottomLeft", "Bottom", "BottomRight"};

/// A box, row or column with none of these makes no object.
constexpr std::string_view kMakeAnObject[] = {"id", "name", "class", "bg", "tap", "key", "pin", "active", "layer", "local",
    "seen", "state", "angle", "hug", "scale", "tag", "color"};

/// Settings whose names end like this are texts, even if they look like a number or a colour.
constexpr std::string_view kTextEndings[] = {"Name", "Sprite", "Path", "_key", "_text", "_hint"};

// An object's finished tree, with the node whose flags decide where it goes among its siblings.
struct Made {
    const Node* m_node;
    Json m_tree;
};

/// What a node needs to know of the object that it hangs below.
struct Parent {
    // Null where no object lies above.
    const Node* m_node = nullptr;
    // In layout coordinates, where y grows downwards. The positions of the children are taken
    // relative to it.
    Vec2 m_origin{0};
    // Stays true for everything below a view, however deep.
    bool m_scrolls = false;
};

Json List(Vec2 value) { return Json::array({value.x, value.y}); }
Json List(const Color& color) { return Json::array({color.r, color.g, color.b, color.a}); }
Json Point(Vec2 value) { return Json::array({value.x, value.y, 0}); }
int Whole(float value) { return static_cast<int>(std::lround(value)); }

bool HoldsOwn(const Node& node) { return node.m_isOwn || std::ranges::any_of(node.m_children, HoldsOwn); }

// A class counts whether it is written in the attribute or as a component element.
bool HasClass(const Node& node, std::string_view name)
{
    return std::ranges::count(Split(node.Get("class"), " "), name) > 0 ||
           std::ranges::count(node.m_components, name, &Node::m_tag) > 0;
}

/// The component of this kind. It is added if the list has none.
Json& Need(Json& components, std::string_view kind)
{
    // The result refers into the array, so it must not be kept across a later call, which may add
    // a component and move the others.
    for (Json& component : components)
        if (JsonText(component, "kind") == kind)
            return component;
    components.push_back({{"kind", kind}});
    return components.back();
}

// The search stops at a tab and at a nested tab bar, whose tabs belong to that one.
void FindTabs(const Node& node, std::vector<const Node*>& tabs)
{
    for (const Node& child : node.m_children) {
        if (HasClass(child, "UI_Tag_Cell"))
            tabs.push_back(&child);
        else if (!HasClass(child, "UI_TagManager"))
            FindTabs(child, tabs);
    }
}

// Depth first, and the first match wins. An id hides the name of the same node, and the starting
// node itself is not compared.
const Node* FindNamed(const Node& node, std::string_view name)
{
    for (const Node& child : node.m_children)
        if (const Node* found = child.Get("id", child.Get("name")) == name ? &child : FindNamed(child, name))
            return found;
    return nullptr;
}

// Needs the paths that Add gives to the nodes, so it runs after the children have been made.
Json Tabs(const Node& bar)
{
    // The path from the bar downwards: for a bar at A/Bar, the node at A/Bar/Row/Tab gives
    // "Row/Tab".
    const auto below = [&](const Node& node) {
        return Join({node.m_path.begin() + std::ssize(bar.m_path), node.m_path.end()}, "/");
    };
    std::vector<const Node*> tabs;
    FindTabs(bar, tabs);
    std::set<std::string> paths;
    Json list = Json::array();
    for (const Node* tab : tabs) {
        const Node* page = tab->Has("page") ? FindNamed(bar, tab->Get("page")) : nullptr;
        if (tab->Has("page") && !page)
            tab->Fail(Format("the page '{0}' must lie inside the tab bar's element", tab->Get("page")));
        if (!paths.insert(below(*tab)).second)
            tab->Fail("tabs are found by name, and another one has the same");
        // A tab without a page keeps its entry, with an empty panel path.
        list.push_back({{"cellPath", below(*tab)}, {"panelPath", page ? below(*page) : ""}});
    }
    return list;
}

/// Keeps the node's distance to the edges of an ancestor, whatever size that one has at run time.
void AddAnchors(Json& widget, const Node& node, const Node& target)
{
    // One step up for each level between the two: a path of 4 names under a target with 2 gives
    // "../..". Added "Place" objects are in the paths and so are counted.
    const std::string path = Join(std::vector<std::string>(node.m_path.size() - target.m_path.size(), ".."), "/");
    const auto [x, y] = node.Sides();
    // From the target's lower left corner, because y grows upwards at run time. Hence the vertical
    // side is turned round below as well.
    const Vec2 min(node.m_at.x - target.m_at.x, target.m_at.y + target.m_size.y - node.m_at.y - node.m_size.y);
    const auto add = [&](const char* key, int axis, std::optional<float> side, float end) {
        // A side holds both edges to the same part of the target, so the size stays. Without one,
        // each edge follows its own edge of the target, and the node stretches.
        const float part = side ? (axis ? 1 - *side : *side) : end;
        // A node 50 wide at 140 in a target of 200, kept to the right side, gets the offsets 140 -
        // 200 = -60 and 190 - 200 = -10.
        const float offset = min[axis] + end * node.m_size[axis] - part * target.m_size[axis];
        widget[key] = {{"m_target", path}, {"m_part", part}, {"m_offset", Whole(offset)}};
    };
    add("m_left", 0, x, 0);
    add("m_right", 0, x, 1);
    add("m_bottom", 1, y, 0);
    add("m_top", 1, y, 1);
}

/// The point of a widget that stays at its object's position, from 0 to 1 and from the top left.
Vec2 PivotOf(const Node& node)
{
    // Case and hyphens do not matter, so "top-left" finds TopLeft.
    if (const std::string_view given = node.Get("pivot", node.Get("m_pivot")); !given.empty()) {
        for (int i = 0; i < 9; ++i)
            if (ToLower(kPivots[i]) == ToLower(Replace(given, "-", "")))
                return Vec2(i % 3, i / 3) / 2.0f;
        node.Fail(Format("'{0}' is no pivot", given));
    }
    // One line stays at its middle height. More lines hang from the top, so that text grows
    // downwards.
    if (node.m_tag == "label")
        return {node.Along("align", "left"), node.Get("lines", "1") == "1" ? 0.5f : 0};
    // A hugging element changes its size at run time, so the pivot decides which point stays. A
    // row follows its justify, and others keep their top left.
    if (node.Flag("hug"))
        return node.m_tag == "row" ? Vec2(node.Along("justify", "start"), 0.5f) : Vec2(0);
    return Vec2(0.5f);
}

class Emitter {
public:
    Emitter(const Kit& kit, const Node& root, LayoutNotes notes)
        : m_kit(kit), m_root(root), m_hasNotes(notes == LayoutNotes::With),
          m_depth(root.m_tag == "cell" ? Whole(root.Number("depth").value_or(kCellDepth)) : 0),
          m_panels(root.m_tag == "window" ? Whole(root.Number("m_depth").value_or(1)) - 1 : 0)
    {}

    // The order matters: the path comes first because anchors count its names, then the components
    // because they settle self.m_origin, then the children that are placed from it, and last the
    // links that need the children's paths.
    void Add(std::vector<Made>& result, Node& node, const Parent& parent)
    {
        const bool isContainer = node.m_tag == "box" || node.m_tag == "row" || node.m_tag == "col";
        // Such a parent moves its child objects at run time, so each child needs an object of its
        // own even if it is a bare container.
        const bool isArrangedLater =
            parent.m_node && (parent.m_node->m_tag == "grid" || parent.m_node->m_tag == "table" || parent.m_node->Flag("hug"));
        // The children of a skipped node go to the object above, with the same parent and origin,
        // so their positions still come out right.
        if (isContainer && !isArrangedLater && node.m_components.empty() &&
            std::ranges::none_of(node.m_attributes, [](const auto& attribute) { return attribute.first.starts_with("m_"); }) &&
            std::ranges::none_of(kMakeAnObject, [&](std::string_view key) { return node.Has(key); }))
            return AddChildren(result, node, parent); // code relies on "the parent" and "the first child"

        const std::string plainName = node.Has("bg") ? "Sprite" : ToUpper(node.m_tag.substr(0, 1)) + node.m_tag.substr(1);
        // The root is known by its name alone. Others prefer the id, then the name, then the tag
        // with a capital letter, such as "Label".
        const std::string name(&node == &m_root ? node.Get("name") : node.Get("id", node.Get("name", plainName)));
        if (parent.m_node)
            node.m_path = parent.m_node->m_path;
        // Finish wraps such an object in another one called "Place", so the path needs that step
        // too.
        if (node.Has("local"))
            node.m_path.push_back("Place");
        node.m_path.push_back(name);

        // The centre is a first value. Components replaces it for widgets, tables and grids.
        Parent self{&node, node.m_at + node.m_size / 2.0f, parent.m_scrolls || node.m_tag == "view"};
        Json components = Components(node, parent, self);
        std::vector<Made> children;
        AddChildren(children, node, self);
        AddLinks(components, node, children);

        Json tree{{"name", name}, {"components", std::move(components)}, {"children", Json::array()}};
        std::vector<Made> patterns; // they stand beside a grid, because code counts the grid's children
        for (Made& child : children) {
            // The pattern gets the grid's node, so that the level above sorts it together with the
            // grid, and it follows right behind it.
            if (child.m_node->Flag("pattern") && (node.m_tag == "grid" || node.m_tag == "table"))
                patterns.push_back({&node, std::move(child.m_tree)});
            else
                tree["children"].push_back(std::move(child.m_tree));
        }
        // The vertical difference is turned round, as objects count y upwards: from (100, 100) to
        // (130, 160) the position is (30, -60).
        Finish(tree, node, Vec2(self.m_origin.x - parent.m_origin.x, parent.m_origin.y - self.m_origin.y));
        result.push_back({&node, std::move(tree)});
        std::ranges::move(patterns, std::back_inserter(result));
    }

private:
    void AddChildren(std::vector<Made>& result, Node& node, const Parent& parent)
    {
        bool isAbovePanel = false;
        for (Node& child : node.m_children) {
            // Children of a row or column lie beside each other, so among them just those out of
            // the flow can cover a panel.
            const bool isStacked = node.m_tag == "box" || node.m_tag == "window" || !child.IsInFlow();
            // Set before Add, because the attribute makes the child an object of its own and gives
            // it a panel.
            if (isAbovePanel && isStacked && !child.Has("layer") && child.m_tag != "view")
                child.m_attributes["layer"] = "true"; // only a panel can lie above a panel
            // The counter rises if the child or anything below it has made a panel.
            const int before = m_panels;
            Add(result, child, parent);
            isAbovePanel |= m_panels > before;
        }
    }

    /// Adds the settings that name children. A part's own trimmings move behind the author's children first.
    static void AddLinks(Json& components, const Node& node, std::vector<Made>& children)
    {
        if (node.Flag("hug")) {
            // Holds places in the list of children, so a hugging element's children are not
            // reordered afterwards.
            Json& flow = Need(components, "UIHug")["m_flow"] = Json::array();
            for (std::size_t i = 0; i < children.size(); ++i)
                if (children[i].m_node->IsInFlow())
                    flow.push_back(i);
        } else if (node.m_tag != "grid" && node.m_tag != "table") {
            // Stable, so both groups keep the order in which they were written.
            std::stable_partition(children.begin(), children.end(),
                [](const Made& one) { return one.m_node->Flag("first") || HoldsOwn(*one.m_node); });
        }
        // A list that the author has set is left alone.
        if (HasClass(node, "UI_TagManager") && !Need(components, "UI_TagManager").contains("m_TagArray"))
            Need(components, "UI_TagManager")["m_TagArray"] = Tabs(node);
    }

    void Finish(Json& tree, const Node& node, Vec2 position) const
    {
        // Written just for false, so that other objects stay with the default.
        if (node.Get("active") == "false")
            tree["active"] = false;
        if (node.Has("tag"))
            tree["tag"] = node.Get("tag");
        if (const std::optional<float> angle = node.Number("angle"))
            tree["angles"] = {0, 0, *angle};
        if (node.Has("scale")) {
            const std::vector<float> scale = node.Numbers("scale");
            // One number serves both axes, two are x and y, and none leaves the scale at 1.
            tree["scale"] = {scale.empty() ? 1 : scale.front(), scale.empty() ? 1 : scale.back(), 1};
        }
        if (m_hasNotes)
            tree["note"] = {{"m_where", node.m_where}, {"m_id", node.Get("id")}, {"m_index", node.m_index},
                {"m_sample", node.Get("sample")}, {"m_seen", node.Get("seen")}, {"m_state", node.Get("state")}};
        const Vec2 local = node.Has("local") ? node.Pair("local") : position;
        tree["position"] = Point(local);
        // The wrapper takes up the difference: for position (30, -60) and local (10, 0) it sits at
        // (20, -60), and the sum is unchanged.
        if (node.Has("local")) // the position that code sets stays true wherever the layout puts the object
            tree = Json{{"name", "Place"}, {"position", Point(position - local)}, {"children", Json::array({std::move(tree)})}};
    }

    // Builds the list in a fixed order: the node's main component, its m_ settings, helpers,
    // classes, then raw elements. On the way it moves self.m_origin to the point from which the
    // children are placed.
    Json Components(const Node& node, const Parent& parent, Parent& self)
    {
        Json components = Json::array();
        const bool isAcross = node.Flag("across");
        const Vec4 pad = node.Padding();
        const float gap = node.Number("gap").value_or(0);
        const bool isWidget = !std::ranges::count(Words{"window", "view", "table", "grid", "node"}, node.m_tag);
        for (const char* key : {"pin", "bg", "tap", "key"})
            if (!isWidget && node.Has(key))
                node.Fail(Format("<{0}> is no widget and takes no '{1}': put a <box> around it", node.m_tag, key));

        if (node.m_tag == "window" || node.m_tag == "view" || node.Flag("layer")) {
            // Each panel lies one above the last. "top" lifts the written depth by 40 and leaves
            // the counter as it is.
            m_panels += 1;
            components.push_back({{"kind", "UIPanel"}, {"m_depth", m_panels + (node.Get("layer") == "top" ? 40 : 0)}});
        }
        if (node.m_tag == "view") {
            components.back().update({{"m_clipping", "Soft"}, {"m_clipSize", List(node.m_size)},
                {"m_clipSoftness", List(isAcross ? Vec2(4, 0) : Vec2(0, 4))}});
            components.push_back(
                {{"kind", "UIScrollView"}, {"m_onlyWhenLarger", true}, {"m_movement", isAcross ? "Horizontal" : "Vertical"}});
        } else if (node.m_tag == "table") {
            // The top left corner inside the padding.
            self.m_origin = node.m_at + Vec2(pad);
            components.push_back({{"kind", "UITable"}, {"m_columns", isAcross ? 0 : 1},
                {"m_padding", List(isAcross ? Vec2(gap, 0) : Vec2(0, gap))}});
        } else if (node.m_tag == "grid") {
            self.m_origin = AddGrid(components, node);
        } else if (isWidget) {
            self.m_origin = node.m_at + node.m_size * PivotOf(node);
            components.push_back(Widget(node));
            // A pinned widget follows the root. One with "at" in a hugging parent follows that
            // parent, whose size is settled at run time.
            if (node.Has("pin") && &node != &m_root)
                AddAnchors(components.back(), node, m_root);
            else if (node.Has("at") && parent.m_node && parent.m_node->Flag("hug"))
                AddAnchors(components.back(), node, *parent.m_node);
        }
        // These go to the component that is last at this point: the scroll view of a view, or the
        // widget of a layered box. Helpers such as UIHug must therefore be added later.
        for (const auto& [key, text] : node.m_attributes)
            if (key.starts_with("m_") && key != "m_pivot") {
                if (components.empty())
                    node.Fail(Format("<{0}> has no component that takes '{1}'", node.m_tag, key));
                components.back()[key] = Setting(key, text);
            }

        if (node.Flag("hug"))
            components.push_back({{"kind", "UIHug"}, {"m_isVertical", node.m_tag == "col"},
                {"m_fitsBoth", node.Get("hug") == "both"}, {"m_padding", {pad.x, pad.y, pad.z, pad.w}}, {"m_gap", gap}});
        if (node.Flag("tap") || node.Has("key")) {
            Need(components, "BoxCollider");
            // Without it a drag that begins on this collider would not move the view. A slider
            // uses the drag itself.
            if (self.m_scrolls && !HasClass(node, "UISlider"))
                Need(components, "UIDragScrollView");
        }
        if (node.Has("key"))
            Need(components, "UIKeyTouch")["m_key"] = node.Get("key");
        // Comes before the raw elements, so that they can set the components made here.
        for (const std::string_view kind : Split(node.Get("class"), " ", Empty::Drop))
            Need(components, kind);
        AddRawComponents(components, node);
        return components;
    }

    /// The first element of a kind sets the component that is already there. Further ones add their own.
    void AddRawComponents(Json& components, const Node& node) const
    {
        std::set<std::string_view> written;
        for (const Node& raw : node.m_components) {
            // The first own element of a kind falls through to the existing component. A second
            // one adds another, and the search from the end below finds that newest one.
            if (raw.m_isOwn && !written.insert(raw.m_tag).second)
                components.push_back({{"kind", raw.m_tag}});
            const auto last =
                std::find_if(components.rbegin(), components.rend(), [&](const Json& one) { return one["kind"] == raw.m_tag; });
            Json& settings = last == components.rend() ? Need(components, raw.m_tag) : *last;
            for (const auto& [key, text] : raw.m_attributes) {
                if (key == "kind" || key == "bind")
                    raw.Fail(Format("'{0}' is no setting", key));
                // What follows the five characters of "bind." is the key, and its text is kept
                // unconverted.
                if (key.starts_with("bind."))
                    settings["bind"][key.substr(5)] = text;
                else
                    settings[key] = Setting(key, text);
            }
        }
    }

    /// Returns the place of the grid's object.
    static Vec2 AddGrid(Json& components, const Node& node)
    {
        const int runs = node.Flag("across") ? 0 : 1, lanes = node.Count(runs ? "columns" : "rows");
        if (node.Flag("recycled")) {
            // The lower limit keeps the division below from giving a huge count.
            const float step = std::max(node.m_step[runs], 16.0f);
            components.push_back({{"kind", "UIWrapContentEx"}});
            // Two rows more than fill the view, and at most 100: a view of 600 with a step of 110
            // gives ceil(5.45) + 2 = 8.
            components.push_back(
                {{"kind", "UIWrapContentHelper"}, {"cellHeight", Whole(step)}, {"maxColumns", node.Count("per-row")},
                    {"maxRows", std::min(Whole(std::ceil(node.m_size[runs] / step)) + 2, 100)}});
            return node.m_firstCell;
        }
        const std::string_view from = node.Get("from", "left");
        const float side = node.Along("from", "left"); // the cells start from this part of the width
        // One gap is added so that it compares with whole steps, each of which includes a gap.
        const float width = node.m_size.x - node.Padding().x - node.Padding().z + node.Number("gap").value_or(0);
        // A single row that runs across has no limit per line, which 0 stands for. Several rows
        // across are filled column by column.
        components.push_back({{"kind", "UIGrid"}, {"m_arrangement", runs || lanes == 1 ? "Horizontal" : "Vertical"},
            {"m_maxPerLine", !runs && lanes == 1 ? 0 : lanes}, {"m_cellWidth", node.m_step.x}, {"m_cellHeight", node.m_step.y},
            {"m_pivot", from == "center" ? "Top"
                        : side > 0       ? "TopRight"
                                         : "TopLeft"}});
        // Moves the object to the cell where the pivot lies. With an inner width of 320, a gap of
        // 10 and a step of 110, "right" adds 330 - 110 = 220, the centre of the third column.
        return node.m_firstCell + Vec2(side * (width - node.m_step.x), 0);
    }

    Json Widget(const Node& node)
    {
        // Nodes get their depth before their children do, so children are drawn above their parent
        // within a panel.
        m_depth += 2; // code may put an effect one step above
        const Vec2 pivot = PivotOf(node);
        // The pivot (1, 0.5) gives 2 + 3 = 5, which is "Right".
        Json widget{{"kind", "UIWidget"}, {"m_width", Whole(node.m_size.x)}, {"m_height", Whole(node.m_size.y)},
            {"m_depth", m_depth}, {"m_pivot", kPivots[Whole(pivot.x * 2 + pivot.y * 6)]}};
        // The first match decides, so a label or picture does not become a sprite through its bg.
        // With bg "none" the sprite stays, without an image name.
        if (node.m_tag == "label")
            AddLabel(widget, node);
        else if (node.m_tag == "picture")
            widget.update({{"kind", "UITexture"}, {"m_textureName", node.Get("texture")}});
        else if (node.Has("bg"))
            widget.update({{"kind", "UISprite"}, {"m_atlasName", kAtlas}, {"m_type", "Sliced"},
                {"m_spriteName", node.Get("bg") == "none" ? "" : node.Get("bg")}});
        if (node.Has("color")) {
            const Color color = ColorOf(node, "color");
            if (color.a < 1 && !node.m_children.empty())
                node.Fail("its alpha would fade its children too: put the colour on a <box at=\"fill\"/> inside");
            widget["m_color"] = List(color);
        }
        return widget;
    }

    void AddLabel(Json& widget, const Node& node) const
    {
        const bool isEndless = node.Get("lines") == "0";
        widget.update({{"kind", "UILabel"}, {"m_fontSize", Whole(std::clamp(node.Number("font").value_or(22), 1.0f, 400.0f))},
            {"m_maxLines", isEndless ? 0 : node.Count("lines")}, {"m_isBold", node.Flag("bold")}});
        // The values 0, 0.5 and 1 become the places 0, 1 and 2 in the list.
        if (node.Has("pivot")) // the text follows the pivot unless it is told otherwise
            widget["m_align"] = std::array{"Left", "Center", "Right"}[static_cast<std::size_t>(node.Along("align", "left") * 2)];
        if (isEndless)
            widget["m_overflow"] = "ResizeHeight";
        // "=Hello" is shown as it stands, without the sign. Any other text is a key, and an empty
        // one sets neither.
        if (const std::string_view text = node.Get("text"); text.starts_with('='))
            widget["m_text"] = text.substr(1);
        else if (!text.empty())
            widget["m_key"] = text;
        if (node.Has("outline"))
            widget.update({{"m_effect", "Outline"}, {"m_effectColor", List(ColorOf(node, "outline"))}});
    }

    Color ColorOf(const Node& node, std::string_view key) const
    {
        if (const std::optional<Color> color = m_kit.FindColor(node.Get(key)))
            return *color;
        // The names from the built-in kit go along with the failure, next to the name that was
        // asked for.
        Words known;
        for (const auto& [name, digits] : Kit::Builtin().m_colors)
            known.push_back(name);
        node.Fail(Format("there is no colour '{0}'", node.Get(key)), node.Get(key), known);
    }

    /// A colour, a JSON value, a list of numbers, or else a text. Single quotes force a text.
    Json Setting(std::string_view key, const std::string& text) const
    {
        // The length check keeps a lone quote from counting as both ends. '12' in quotes stays the
        // text 12.
        if (text.size() >= 2 && text.front() == '\'' && text.back() == '\'')
            return text.substr(1, text.size() - 2);
        if (Trim(text).empty() ||
            std::ranges::any_of(kTextEndings, [&](std::string_view ending) { return key.ends_with(ending); }))
            return text;
        // Tried before JSON, so a text that is both a colour and a number becomes a colour.
        if (const std::optional<Color> color = m_kit.FindColor(text))
            return List(*color);
        // "12" and "true" are JSON as they stand, while "4 8" passes on the second try as [4,8]. A
        // plain word fails both and stays a text.
        for (const std::string& attempt : {text, "[" + Replace(Trim(text), " ", ",") + "]"})
            if (Json::accept(attempt))
                return ParseJson(attempt);
        return text;
    }

    const Kit& m_kit;
    const Node& m_root;
    const bool m_hasNotes;
    // The depth of the last widget, counted through the whole tree and not anew in each panel.
    int m_depth;
    int m_panels; // the depth of the last panel
};

} // namespace

Json Emit(const Kit& kit, Node& root, LayoutNotes notes)
{
    std::vector<Made> made;
    // A cell counts as lying in a scrolling view from the start, so that what can be tapped in it
    // also passes drags on.
    Emitter(kit, root, notes).Add(made, root, {nullptr, root.m_size / 2.0f, root.m_tag == "cell"});
    // Whoever takes in the tree places the root, so an offset from its centre to its pivot must
    // not remain. With "local" the computed position is kept.
    if (!root.Has("local"))
        made.front().m_tree["position"] = Point(Vec2(0));
    return std::move(made.front().m_tree);
}

} // namespace engine::layout
