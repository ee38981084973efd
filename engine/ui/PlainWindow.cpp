/*
 * Builds a window template from nothing but the members that a component class declares, and keeps
 * one per kind. Build sets up a real but inactive object; Builder makes an object for each unbound
 * member, gives it visible parts and goes down into components that have members of their own.
 * Then the content is scaled if it is too large, moved down for the title and framed. The object
 * tree is read into a template and shortened, and the objects are destroyed.
 */
#include "engine/ui/PlainWindow.h"

#include <algorithm>
#include <unordered_map>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/Singleton.h"
#include "engine/base/Text.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/PlainAtlas.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITexture.h"
#include "engine/ui/UITweens.h"

namespace engine {

namespace {

constexpr Color kBackdrop{0.12f, 0.10f, 0.25f, 0.98f}, kGroup{0.18f, 0.15f, 0.36f, 1}, kWell{0.05f, 0.04f, 0.12f, 1};
constexpr Color kAccent{0.91f, 0.24f, 0.51f, 1}, kLine{0.38f, 0.32f, 0.70f, 0.9f};
constexpr Color kText{0.93f, 0.92f, 0.98f, 1}, kQuiet{0.66f, 0.63f, 0.80f, 1};

constexpr float kColumn = 270, kGap = 8, kRow = 40, kEdge = 24, kTitle = 44, kListHeight = 190;
constexpr float kMostHeight = 600, kMostColumns = 4;
constexpr int kDeepest = 4; // levels of components inside one another
// Widgets of a level use its first depths: level 2 starts at 20 and takes 21 to 23. So what lies
// in a group is drawn above the group's own background.
constexpr int kDepthsPerLevel = 10;

/// "m_btnOk" and "OkBtn" are shown as "Ok", "UI_HelpWnd" as "Help": what it is can be seen.
std::string Caption(std::string_view name)
{
    constexpr std::string_view kKinds[] = {"btn",     "button", "lbl", "label", "spr",    "sprite", "tex",
                                           "texture", "tx",     "obj", "input", "toggle", "wnd"};
    const auto isCapital = [](char letter) { return letter >= 'A' && letter <= 'Z'; };
    for (const std::string_view mark : {"m_", "UI_"})
        if (name.starts_with(mark))
            name.remove_prefix(mark.size());
    for (const std::string_view kind : kKinds) {
        // A name that is nothing but the kind, such as "Button", has no rest and stays whole.
        const std::size_t rest = name.size() > kind.size() ? name.size() - kind.size() : 0;
        // The capital marks where a word begins: "btnOk" loses its front, while "button" is not
        // cut by "tex" or "btn". The loop goes on after a hit, so "btnOkLabel" loses both ends and
        // becomes "Ok".
        if (rest > 0 && isCapital(name[kind.size()]) && ToLower(name.substr(0, kind.size())) == kind)
            name.remove_prefix(kind.size());
        else if (rest > 0 && isCapital(name[rest]) && ToLower(name.substr(rest)) == kind)
            name.remove_suffix(kind.size());
    }
    std::string caption(name);
    // A bare "m_" leaves an empty name, which has no first letter to change.
    if (!caption.empty())
        caption[0] = ToUpper(caption.substr(0, 1))[0];
    return caption;
}

/// Plain objects and sprites are often buttons: only their name tells.
bool IsNamedButton(std::string_view name)
{
    const std::string lower = ToLower(name);
    return lower.find("btn") != std::string::npos || lower.find("button") != std::string::npos;
}

/// The button that every plain window has in its corner.
class PlainClose : public Component, public UITouchHandler {
public:
    void OnClick() override
    {
        // Climbs to the nearest object with a panel, or to the topmost one if there is none. Build
        // gives the window a panel, and the backdrop between it and the cross has none, so the
        // search ends at the window.
        const SceneObject* window = &Object();
        while (window->Parent() && !window->Get<UIPanel>())
            window = window->Parent();
        if (!const_cast<SceneObject*>(window)->Send("Close"))
            Log::Warning("'{0}' has no operation Close", window->Name());
    }
};
COMPONENT(PlainClose)

/// Puts cells below each other, and beside each other once a column is full.
class Flow {
public:
    Flow(float columnWidth, float height) : m_columnWidth(columnWidth), m_height(height) {}

    /// The place of a cell's centre, from the flow's top left corner.
    Vec2 Next(const Vec2& size)
    {
        // Half a unit of tolerance keeps rounding from pushing the last of three cells into a new
        // row. In a column of 270, two cells of 131 fit: the second begins at 139 and ends at 270.
        const bool isBeside = m_rowHeight > 0 && m_at.x + size.x <= m_columnWidth + 0.5f;
        if (!isBeside) {
            // A row height of 0 means that nothing is placed yet, so the first row gets no gap
            // above it.
            m_at = {0, m_at.y + (m_rowHeight > 0 ? m_rowHeight + kGap : 0)};
            m_rowHeight = 0;
        }
        // A cell that is higher than the whole column stays where it is if it is at the top;
        // moving on would only leave an empty column.
        if (m_at.y > 0 && m_at.y + size.y > m_height) {
            m_at = Vec2(0);
            m_column += m_columnWidth + kGap * 2;
        }
        const Vec2 corner(m_column + m_at.x, m_at.y);
        m_at.x += size.x + kGap;
        m_rowHeight = std::max(m_rowHeight, size.y);
        m_size = glm::max(m_size, corner + size);
        // Inside the flow y grows downwards, in the scene upwards, hence the minus signs. A first
        // cell of 270 by 40 has its centre at (135, -20).
        return {corner.x + size.x / 2, -corner.y - size.y / 2};
    }
    const Vec2& Size() const { return m_size; }

private:
    float m_columnWidth, m_height;
    float m_column = 0; // where it begins
    Vec2 m_at{0}; // in the column, y down
    float m_rowHeight = 0;
    Vec2 m_size{0};
};

// AddShape and AddText are static because AddFrame uses them too; only the way down through nested
// components needs an instance.
class Builder {
public:
    /// Makes and furnishes a widget for each member of the component, below its object. Says how much room they take.
    Vec2 BuildMembers(Component& owner, float width, float height, int level)
    {
        // Places are collected first and set at the end, because they are moved by half of the
        // total size, which is known only then.
        std::vector<std::pair<SceneObject*, Vec2>> cells;
        Flow flow(width, height);
        SceneObject& parent = owner.Object();
        SceneObject* view = nullptr; // a declared scroll view that still wants its content
        std::vector<SceneObject*> contents; // what scrolls
        float rowHeight = kRow; // of the largest cell: lists are filled with copies of it
        // The loop runs over a copy of the list, so it stays valid even if making a member changes
        // the original.
        for (BoundBase* binding : std::vector<BoundBase*>(owner.Bindings()))
            for (int i = 0; i < binding->Count(); ++i) {
                if (binding->IsBound(i))
                    continue;
                SceneObject& object = SceneObject::Create(binding->PlaceName(i), &parent);
                binding->Make(i, object);
                if (Has<UIScrollContent>(object))
                    contents.push_back(&object);
                // The first scroll content after a scroll view moves into that view and takes no
                // cell of its own. The exchange empties view, so a second content gets its own
                // list through Furnish.
                if (view && Has<UIScrollContent>(object)) {
                    object.SetParent(std::exchange(view, nullptr), Keep::Local);
                    continue;
                }
                // An array of members stands in up to three cells a row: at a width of 270, two
                // get 131 each, three or more about 84.7.
                const float share = static_cast<float>(std::clamp(binding->Count(), 1, 3));
                const Vec2 size = Furnish(object, (width - kGap * (share - 1)) / share, level);
                if (size == Vec2(0))
                    continue;
                // MakeList moves the object into a frame, or into a view within one. The place
                // belongs to the direct child of the parent, so the frame is what gets moved.
                SceneObject* cell = &object; // or the frame that it was put into
                while (cell->Parent() != &parent)
                    cell = cell->Parent();
                cells.emplace_back(cell, flow.Next(size));
                if (Has<UIScrollView>(object))
                    view = &object;
                else if (IsGame(object))
                    rowHeight = std::max(rowHeight, size.y);
            }
        // Waits until all members are furnished, as a cell that comes after the list may still
        // raise the row height.
        for (SceneObject* content : contents)
            FitRows(*content, rowHeight + kGap);
        // Turns places counted from the top left corner into places around the parent's origin.
        const Vec2 middle(flow.Size().x / 2, -flow.Size().y / 2);
        for (const auto& [cell, place] : cells)
            cell->SetLocalPosition(Vec3(place - middle, 0));
        return flow.Size();
    }

    static UISprite& AddShape(SceneObject& object, std::string_view shape, const Color& color, const Vec2& size, int depth)
    {
        // Need works on the object itself, so a second shape on the same object would change the
        // first. Callers make a child for every further shape.
        UISprite& sprite = object.Need<UISprite>();
        sprite.SetAtlas(PlainAtlas());
        sprite.m_spriteName = shape;
        sprite.m_type = SpriteType::Sliced;
        return static_cast<UISprite&>(Set(sprite, color, size, depth));
    }

    static UILabel& AddText(SceneObject& parent, std::string_view text, const Color& color, int fontSize, const Vec2& size,
                            int depth, Pivot pivot = Pivot::Center)
    {
        SceneObject& object = SceneObject::Create("Text", &parent);
        UILabel& label = object.Add<UILabel>();
        label.m_text = text;
        label.m_fontSize = fontSize;
        label.m_pivot = pivot;
        // A pivot offset of 0.5 leaves the label in the middle; an offset of 0 in x moves it left
        // by half its width, to the edge of its box.
        object.SetLocalPosition(Vec3((PivotOffsetOf(pivot) - 0.5f) * size, 0));
        return static_cast<UILabel&>(Set(label, color, size, depth));
    }

private:
    template <class T>
    static bool Has(const SceneObject& object)
    {
        return object.Get<T>() != nullptr;
    }

    static UIWidget& Set(UIWidget& widget, const Color& color, const Vec2& size, int depth)
    {
        widget.m_color = color;
        // Fractions are cut off: a width of 84.7 becomes 84.
        widget.m_width = static_cast<int>(size.x);
        widget.m_height = static_cast<int>(size.y);
        widget.m_depth = depth;
        return widget;
    }

    static bool IsGame(const SceneObject& object)
    {
        return std::ranges::any_of(object.Components(), [](const Own<Component>& component) { return IsGame(*component); });
    }
    /// What brings members of its own and is none of the widgets furnished below.
    static bool IsGame(const Component& component)
    {
        return !component.Bindings().empty() && !dynamic_cast<const UIInput*>(&component) &&
               !dynamic_cast<const UIToggle*>(&component) && !dynamic_cast<const UISlider*>(&component) &&
               !dynamic_cast<const UIDragScrollView*>(&component);
    }

    static SceneObject& Part(SceneObject& object, const char* name) { return SceneObject::Create(name, &object); }

    /// Makes the object's component visible and usable. Its cell's size; nothing for what only acts.
    Vec2 Furnish(SceneObject& object, float width, int level)
    {
        const int depth = level * kDepthsPerLevel;
        const std::string caption = Caption(object.Name());
        const Vec2 row(width, kRow);
        // The first test that fits decides, so their order matters: an object with both a toggle
        // and a button is furnished as a toggle. Plain widgets and empty objects fall through to
        // MakeBox.
        if (UIInput* input = object.Get<UIInput>()) {
            AddShape(object, "round", kWell, row, depth + 1);
            AddShape(Part(object, "Line"), "ring", kLine, row, depth + 2);
            input->m_label = &AddText(object, {}, kText, 19, row - Vec2(24, 12), depth + 3, Pivot::Left);
            input->m_hint = caption;
            return row;
        }
        if (UIToggle* toggle = object.Get<UIToggle>()) {
            AddShape(object, "round", kGroup, row, depth + 1);
            SceneObject &box = Part(object, "Box"), &mark = Part(object, "Mark");
            // Both sit in a square at the left end: at a width of 270 their centre is at -115.
            for (SceneObject* part : {&box, &mark})
                part->SetLocalPosition({-width / 2 + kRow / 2, 0, 0});
            AddShape(box, "ring", kLine, Vec2(26), depth + 2);
            UISprite& check = AddShape(mark, "check", kText, Vec2(22), depth + 3);
            check.m_type = SpriteType::Simple;
            toggle->m_activeMark = &check;
            // One row height stays free on either side, so the centred caption does not run into
            // the box.
            AddText(object, caption, kText, 18, row - Vec2(2 * kRow, 8), depth + 3);
            return row;
        }
        if (UISlider* slider = object.Get<UISlider>()) {
            AddShape(object, "round", kWell, {width, 24}, depth + 1);
            object.Add<BoxCollider>();
            slider->m_foreground = &AddShape(Part(object, "Bar"), "round", kAccent, {width, 24}, depth + 2);
            AddText(object, caption, kText, 15, {width - 20, 20}, depth + 3);
            return {width, 24};
        }
        if (Has<UIButton>(object)) {
            // A button that already has a widget keeps it as it is, and only the text is added.
            if (!Has<UIWidget>(object))
                AddShape(object, "round", kAccent, row, depth + 1);
            AddText(object, caption, kText, 19, row - Vec2(20, 8), depth + 3);
            return row;
        }
        if (UILabel* label = object.Get<UILabel>()) {
            label->m_text = caption;
            label->m_fontSize = 19;
            Set(*label, kText, {width, 28}, depth + 3);
            return {width, 28};
        }
        if (UITweener* tween = object.Get<UITweener>()) // nothing is seen of it, but a closing dialog waits for its end
            tween->m_duration = 0.2f;
        // A size of zero tells BuildMembers to give the object no cell; the object itself stays.
        if (Has<UITweener>(object) || Has<SpringPosition>(object))
            return Vec2(0);
        if (Has<UIScrollView>(object) || Has<UIScrollContent>(object) || Has<UIPanel>(object))
            return MakeList(object, width, level);
        for (const Own<Component>& component : object.Components())
            if (IsGame(*component))
                return MakeGroup(*component, width, level);
        return MakeBox(object, caption, row, depth);
    }

    /// What shows a picture, or nothing of its own: a frame that stays visible whatever picture comes, and the name.
    static Vec2 MakeBox(SceneObject& object, const std::string& caption, const Vec2& size, int depth)
    {
        const bool isButton = IsNamedButton(object.Name());
        if (UIWidget* widget = object.Get<UIWidget>()) {
            // The widget keeps its own colour. It lies between the frame, one depth below, and the
            // name, one above.
            Set(*widget, widget->m_color, size, depth + 2);
            AddShape(Part(object, "Frame"), isButton ? "round" : "ring", isButton ? kAccent : kLine, size, depth + 1);
        } else {
            AddShape(object, "round", isButton ? kAccent : kGroup, size, depth + 1);
        }
        if (isButton)
            object.Add<UIButton>();
        AddText(object, caption, isButton ? kText : kQuiet, isButton ? 19 : 15, size - Vec2(12, 8), depth + 3);
        return size;
    }

    /// A component of the game: its own members lie in it.
    Vec2 MakeGroup(Component& component, float width, int level)
    {
        SceneObject& object = component.Object();
        const std::string caption = Caption(object.Name());
        // m_inside lists the component types that are being built at the moment. A type that turns
        // up within itself becomes a plain box, which ends the recursion before kDeepest does.
        const bool isInItself = std::ranges::count(m_inside, &typeid(component)) > 0;
        if (level >= kDeepest || isInItself)
            return MakeBox(object, caption, {width, kRow}, level * kDepthsPerLevel);
        m_inside.push_back(&typeid(component));
        // The huge height keeps the members in a single column, so the group is never wider than
        // its cell.
        const Vec2 content = BuildMembers(component, width - 2 * kGap, 1e6f, level + 1);
        // Taken off again at once, so that two members of the same type beside each other are both
        // built in full.
        m_inside.pop_back();
        constexpr float kHead = 24;
        const Vec2 size(width, content.y + kHead + kGap);
        // Moves the centred content down by 8, which leaves 24 above it for the heading and 8
        // below. The heading must be added after this, or it would move too.
        for (SceneObject* child : object.Children())
            child->SetLocalPosition(child->LocalPosition() - Vec3(0, (kHead - kGap) / 2, 0));
        const int depth = level * kDepthsPerLevel;
        if (!Has<UIWidget>(object))
            AddShape(object, "round", kGroup, size, depth + 1);
        UILabel& head = AddText(object, caption, kQuiet, 15, {width - 20, 18}, depth + 3);
        head.Object().SetLocalPosition({0, size.y / 2 - kHead / 2, 0});
        return size;
    }

    /// A frame that stays, and in it the panel that scrolls. The object is the panel, or what lies in it.
    Vec2 MakeList(SceneObject& object, float width, int level)
    {
        const Vec2 size(width, kListHeight);
        const int depth = level * kDepthsPerLevel;
        // The frame takes the object's place below its parent. This has to come before SetParent,
        // which changes that parent.
        SceneObject& frame = SceneObject::Create(object.Name() + "Frame", object.Parent());
        AddShape(frame, "round", kWell, size, depth + 1);
        const bool isPanel = Has<UIScrollView>(object) || Has<UIPanel>(object);
        SceneObject& view = isPanel ? object : SceneObject::Create("View", &frame);
        UIPanel& panel = view.Need<UIPanel>();
        // Above the window's own panel, which has depth 0, and above lists further out.
        panel.m_depth = level + 1;
        panel.m_clipping = Clipping::Soft;
        panel.m_clipSize = size - Vec2(8);
        panel.m_clipSoftness = {0, 4};
        // The frame does not scroll, so it can take the drags over the whole list and pass them to
        // the view.
        frame.Add<UIDragScrollView>().m_scrollView = &view.Need<UIScrollView>();
        frame.Add<BoxCollider>();
        object.SetParent(isPanel ? &frame : &view, Keep::Local);
        return size;
    }

    /// Rows begin at the view's upper end, one below the other.
    static void FitRows(SceneObject& content, float height)
    {
        // The content must already lie in a panel, or there is nothing to read the size from;
        // BuildMembers calls this after the lists are made.
        const Vec2 size = content.GetAbove<UIPanel>()->m_clipSize;
        if (UIGrid* grid = content.Get<UIGrid>()) {
            grid->m_cellWidth = size.x;
            grid->m_cellHeight = height;
            grid->m_maxPerLine = 1;
        }
        if (UIWrapContent* rows = content.Get<UIWrapContent>())
            rows->m_itemSize = static_cast<int>(height);
        // With a view 182 high and rows of 48, the first row's centre is at 91 - 24 - 4 = 63, so
        // the row begins 4 below the upper end.
        content.SetLocalPosition({0, size.y / 2 - height / 2 - kGap / 2, 0});
    }

    std::vector<const std::type_info*> m_inside;
};

/// The window's own frame: a backdrop that keeps touches from what lies behind, the title and the cross.
void AddFrame(SceneObject& window, const Vec2& content, std::string_view title)
{
    // An edge on all sides, and the title's height on top: content of 270 by 40 gives a frame of
    // 318 by 132.
    const Vec2 size = content + Vec2(2 * kEdge, 2 * kEdge + kTitle);
    SceneObject& backdrop = SceneObject::Create("Backdrop", &window);
    // The frame's depths are all negative, so it stays behind the widgets of level 0, which begin
    // at 1.
    Builder::AddShape(backdrop, "round", kBackdrop, size, -8);
    backdrop.Add<BoxCollider>();
    Builder::AddShape(SceneObject::Create("Shadow", &backdrop), "shadow", {0, 0, 0, 0.6f}, size + Vec2(40), -9);
    Builder::AddShape(SceneObject::Create("Line", &backdrop), "ring", kLine, size, -7);
    const float top = size.y / 2 - kEdge / 2 - kTitle / 2;
    // The title leaves 54 free at either end; the cross takes up the outer 51 on the right.
    Builder::AddText(backdrop, title, kText, 26, {size.x - 2 * kTitle - 20, 36}, -5).Object().SetLocalPosition({0, top, 0});

    SceneObject& cross = SceneObject::Create("PlainClose", &backdrop);
    cross.SetLocalPosition({size.x / 2 - kEdge / 2 - kTitle / 2, top, 0});
    Builder::AddShape(cross, "round", kGroup, Vec2(34), -6);
    Builder::AddText(cross, "×", kText, 26, Vec2(30), -5);
    cross.Add<UIButton>();
    cross.Add<PlainClose>();
}

/// Leaves out what need not be said: a copy takes the layer above it, and settings that are as the class has them.
void Shorten(Json& tree)
{
    tree.erase("layer");
    if (const auto components = tree.find("components"); components != tree.end())
        for (Json& settings : *components) {
            // A new component of the same kind writes its settings as the class sets them, and
            // whatever equals them is dropped. The names come from that second tree, so erasing
            // does not disturb the loop. The kind must be known to Kind::Find.
            const Own<Component> fresh(Kind::Find(JsonText(settings, "kind"))->m_make());
            Json usual = Json::object();
            JsonWriter writer(usual);
            fresh->Settings(writer);
            for (const auto& [name, value] : usual.items())
                if (settings.contains(name) && settings[name] == value)
                    settings.erase(name);
        }
    if (const auto children = tree.find("children"); children != tree.end())
        for (Json& child : *children)
            Shorten(child);
}

Shared<const Template> Build(const Kind& kind)
{
    SceneObject& window = SceneObject::Create(kind.m_name);
    window.SetActive(false); // nothing in it wakes
    Component& component = window.Add(*kind.m_make());
    UIPanel& panel = window.Need<UIPanel>();

    Builder builder;
    // At least 1 in both directions, since a component without visible members has size 0 and the
    // scale below divides by it.
    Vec2 size = glm::max(builder.BuildMembers(component, kColumn, kMostHeight, 0), Vec2(1));
    // That is 1144 by 600. Five full columns are 1414 wide, so they are scaled by about 0.81.
    const Vec2 most(kMostColumns * (kColumn + 2 * kGap), kMostHeight);
    if (const float scale = std::min(most.x / size.x, most.y / size.y);
        scale < 1) { // more than a screen holds: it is seen smaller
        for (SceneObject* child : window.Children()) {
            // Place and scale shrink together, so the layout keeps its proportions around the
            // window's centre.
            child->SetLocalPosition(child->LocalPosition() * scale);
            child->SetLocalScale(Vec3(scale));
        }
        size *= scale;
    }
    size = glm::max(size, Vec2(kColumn, kRow));
    // Half the title's height down, so that the content is centred in what remains below the
    // title. AddFrame comes afterwards, or the backdrop would be moved as well.
    for (SceneObject* child : window.Children())
        child->SetLocalPosition(child->LocalPosition() - Vec3(0, kTitle / 2, 0));
    AddFrame(window, size, Caption(kind.m_name));
    panel.m_depth = 0;

    Json tree = Template::Of(window)->Tree();
    Destroy(&window); // it was never awake
    Shorten(tree);
    // The tree was read from an inactive window, but what is made from the template should be
    // active.
    tree["active"] = true;
    return MakeShared<const Template>(std::move(tree));
}

struct PlainWindows {
    std::unordered_map<const Kind*, Shared<const Template>> m_byKind;
};

} // namespace

Shared<const Template> PlainWindow(const Kind& kind)
{
    // The key is the address, so a Kind has to stay where it is. The reference stays valid when
    // other kinds are added to the map.
    Shared<const Template>& known = Single<PlainWindows>().m_byKind[&kind];
    if (!known)
        known = Build(kind);
    return known;
}

} // namespace engine
