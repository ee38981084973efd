/*
 * Walks an object tree and records a line for each flaw in ids, texts, sprites, sizes, places or
 * the back key. CheckNames and CheckContents include inactive objects, while CheckPlaces and
 * CheckBackKey judge only what is active now. The place checks first turn every area into units of
 * the current UIRoot, so they need one with its final size. The lines gather in one set through
 * Add, so a fault found again in another state appears once.
 */
#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITexture.h"
#include "world/gallery/Gallery.h"

namespace World {

namespace {

// The smaller side counts: a target of 200 x 40 is a fault, one of 44 x 44 is not.
constexpr float kSmallestTarget = 44;
// A label of size 20 may go down to 16; at 15 it is reported.
constexpr float kMostShrinking = 0.8f;

/// A rectangle in units from the screen's centre.
struct Covered {
    const SceneObject* m_object;
    Vec2 m_min, m_max;
};

// Takes two opposite corners through world space into the root's. A turn or a negative scale can
// swap the corners, so min and max sort them again.
Covered CoveredBy(const SceneObject& object, const Vec2& min, const Vec2& max)
{
    const SceneObject& root = UIRoot::Current()->Object();
    const Vec2 one(root.ToLocal(object.ToWorld({min, 0}))), other(root.ToLocal(object.ToWorld({max, 0})));
    return {&object, glm::min(one, other), glm::max(one, other)};
}

// Goes from root units around the centre to screen pixels. With a root of 1280 x 720 on a screen
// of 2560 x 1440, the middle (100, 50) becomes (200, 100) and then (1480, 820).
SceneObject* HitAt(const Covered& area)
{
    return UITouches::Raycast(
        (area.m_min + area.m_max) / 2.0f * Screen::Size() / UIRoot::Current()->Size() + Screen::Size() / 2.0f);
}

/// A shade over the whole screen covers things on purpose.
bool IsShade(const SceneObject& object)
{
    // Only the height is compared, so the width of the collider plays no part.
    const BoxCollider* collider = object.Get<BoxCollider>();
    return collider && collider->m_size.y >= UIRoot::Current()->Size().y;
}

// A collider without a widget ranks as depth 0, below a widget of depth 1 in the same panel.
int DepthOf(const SceneObject& object) { return object.Get<UIWidget>() ? object.Get<UIWidget>()->m_depth : 0; }

// Depths only compare within one panel; between two panels their own order decides. At equal depth
// neither object lies above the other.
bool LiesAbove(const SceneObject& one, const SceneObject& other)
{
    const UIPanel *panel = UIPanel::Of(one), *otherPanel = UIPanel::Of(other);
    return panel == otherPanel ? DepthOf(one) > DepthOf(other) : panel->IsAbove(*otherPanel);
}

/// Whether a later plate without transparency of its own hides the text, as one face of a switch hides the other.
bool IsBehindPlate(const Covered& text, const std::vector<Covered>& plates)
{
    // The plate may fall short by 2 units on each side: one from 12 to 88 still hides a text from
    // 10 to 90.
    return std::ranges::any_of(plates, [&](const Covered& plate) {
        return LiesAbove(*plate.m_object, *text.m_object) && glm::all(glm::lessThanEqual(plate.m_min, text.m_min + 2.0f)) &&
               glm::all(glm::greaterThanEqual(plate.m_max, text.m_max - 2.0f));
    });
}

// The areas must sit in one vector, because their addresses serve as their order.
void CheckOverlaps(LayoutChecks& checks, const std::vector<Covered>& areas, float allowed)
{
    // Areas are measured from the centre, so half the root is the limit, with one unit of
    // tolerance: 641 for a width of 1280.
    const Vec2 half = UIRoot::Current()->Size() / 2.0f + 1.0f;
    for (const Covered& one : areas) {
        // The larger of -min and max is the farthest reach on each axis, so -650 to 10 gives 650
        // and leaves a screen of 1280. Contents of a scroll view may lie outside.
        if (!one.m_object->GetAbove<UIScrollView>() && glm::any(glm::greaterThan(glm::max(-one.m_min, one.m_max), half)))
            checks.Add(*one.m_object, "leaves the screen");
        // Comparing addresses takes each pair once and skips an area against itself. Parts inside
        // the first object and objects of another panel do not count. The shared area must exceed
        // the allowance on both axes: with 4, a strip of 10 x 3 passes and one of 10 x 5 is a
        // fault.
        for (const Covered& other : areas)
            if (&one < &other && !other.m_object->IsBelow(*one.m_object) &&
                UIPanel::Of(*one.m_object) == UIPanel::Of(*other.m_object) &&
                glm::all(glm::greaterThan(glm::min(one.m_max, other.m_max) - glm::max(one.m_min, other.m_min), Vec2(allowed))))
                checks.Add(*one.m_object, Format("overlaps '{0}'", other.m_object->Name()));
    }
}

} // namespace

// The note supplies the place in the layout. Without one the line begins with the bare colon.
void LayoutChecks::Add(const SceneObject& object, const std::string& what)
{
    const LayoutNote* note = object.GetAbove<LayoutNote>();
    Add(Format("{0}: '{1}' {2}", note ? note->m_where : "", object.Name(), what));
}

// The first loop must finish before the second, which looks for ids that no member of any
// component has bound.
void LayoutChecks::CheckNames(const SceneObject& root)
{
    std::set<const SceneObject*> taken;
    std::set<std::pair<const SceneObject*, std::string>> served;
    for (Component* component : root.AllBelow<Component>(Inactive::Include))
        for (const BoundBase* member : component->Bindings())
            for (int i = 0; i < member->Count(); ++i) {
                const std::string name = member->PlaceName(i);
                const SceneObject* bound = member->BoundObject(i);
                // This comes before the test for optional members, so that an id bound only by an
                // optional one is not reported below. A null entry does no harm, as the lookup
                // uses addresses of real objects.
                taken.insert(bound);
                if (member->IsOptional())
                    continue;
                // A pair enters the set only if the object bears the name of the member's place. A
                // second member with the same name on the same object then fails to insert, which
                // is the fault.
                if (!bound)
                    Add(component->Object(), "has no element of the right type for its member " + name);
                else if (bound->Name() == name && !served.emplace(bound, name).second && name != "m_scrollView")
                    Add(*bound, "is bound by two classes; rename one member or use bind.NAME");
            }
    for (const LayoutNote* note : root.AllBelow<LayoutNote>(Inactive::Include))
        if (!note->m_id.empty() && !taken.contains(&note->Object()))
            Add(note->Object(),
                "is an id that no class declares. Declare a member for it, or give the object a name if no code needs it");
}

void LayoutChecks::CheckContents(const SceneObject& root)
{
    const auto checkKey = [&](const SceneObject& object, const std::string& key) {
        // An empty key is fine: such a label has no text of the language to look up.
        if (!key.empty() && !Localization::Has(key))
            Add(object, Format("has no {0} text for '{1}'", Localization::Language(), key));
    };
    for (UILabel* label : root.AllBelow<UILabel>(Inactive::Include)) {
        // The key's text must be in the label before Layout() is read, or the size would be judged
        // for another text.
        checkKey(label->Object(), label->m_key);
        if (!label->m_key.empty())
            label->OnLanguage();
        const TextLayout& layout = label->Layout();
        const bool isShrunk = static_cast<float>(layout.m_fontSize) < kMostShrinking * static_cast<float>(label->m_fontSize);
        // Cut text is a fault only for labels that should shrink instead. Labels without glyphs
        // have nothing to shrink.
        if (!layout.m_glyphs.empty() && (isShrunk || (layout.m_isCut && label->m_overflow == Overflow::Shrink)))
            Add(label->Object(),
                Format("shrinks from {0} to {1} for '{2}'", label->m_fontSize, layout.m_fontSize, label->Text()));
    }
    for (const UIInput* input : root.AllBelow<UIInput>(Inactive::Include))
        checkKey(input->Object(), input->m_hint);
    for (const UISprite* sprite : root.AllBelow<UISprite>(Inactive::Include))
        if (!sprite->m_spriteName.empty() && !sprite->Sprite())
            Add(sprite->Object(), Format("shows the unknown sprite '{0}'", sprite->m_spriteName));
    for (const BoxCollider* collider : root.AllBelow<BoxCollider>(Inactive::Include)) {
        const UIWidget* widget = collider->Object().Get<UIWidget>();
        // Where the widget sets the collider's size, its own size is used, so the check does not
        // depend on the collider being up to date.
        const Vec2 size = widget && widget->m_resizesCollider ? Vec2(widget->m_width, widget->m_height) : Vec2(collider->m_size);
        if (std::min(size.x, size.y) < kSmallestTarget && collider->Object().Name() != "ScrollBar" &&
            !collider->Object().Child("m_thumb"))
            Add(collider->Object(), Format("is too small for a finger: {0} x {1}, wanted {2}", size.x, size.y, kSmallestTarget));
    }
}

void LayoutChecks::CheckPlaces(const SceneObject& root)
{
    // The order matters: plates are complete before texts are tested against them, and shades
    // before controls are.
    std::vector<Covered> plates, texts, targets;
    // A sprite hides text if it is a shade, or if it has full alpha and a sprite with m_left above
    // 0.
    for (const UISprite* sprite : root.AllBelow<UISprite>())
        if (sprite->IsVisible() && sprite->Sprite() &&
            (IsShade(sprite->Object()) || (sprite->m_color.a == 1 && sprite->Sprite()->m_left > 0)))
            plates.push_back(CoveredBy(sprite->Object(), sprite->LocalMin(), sprite->LocalMax()));
    for (UILabel* label : root.AllBelow<UILabel>()) {
        // The origin is the upper left corner and y grows upwards: from (10, 50) a text of 100 x
        // 20 covers (10, 30) to (110, 50).
        const Vec2 corner = label->TextOrigin(), size = label->Layout().m_size;
        const Covered text = CoveredBy(label->Object(), corner - Vec2(0, size.y), corner + Vec2(size.x, 0));
        if (label->IsVisible() && !label->Layout().m_glyphs.empty() && !IsBehindPlate(text, plates))
            texts.push_back(text);
    }
    std::vector<const SceneObject*> shades;
    for (const BoxCollider* collider : root.AllBelow<BoxCollider>())
        if (IsShade(collider->Object()))
            shades.push_back(&collider->Object());
    for (const BoxCollider* collider : root.AllBelow<BoxCollider>()) {
        const SceneObject& object = collider->Object();
        const bool isControl = object.Get<UIButton>() || object.Get<UIToggle>() || object.Get<UIInput>();
        // A control under a shade is meant to be out of reach, so it is neither tested nor
        // compared with others.
        if (!isControl || IsShade(object) ||
            std::ranges::any_of(shades, [&](const SceneObject* shade) { return LiesAbove(*shade, object); }))
            continue;
        const Vec2 center(collider->m_center), half = Vec2(collider->m_size) / 2.0f;
        targets.push_back(CoveredBy(object, center - half, center + half));
        // Hitting a part of the control itself is fine, and no hit gives no fault. In a scroll
        // view the control can be moved out from under what covers it.
        const SceneObject* hit = HitAt(targets.back());
        if (hit && !hit->IsBelow(object) && !object.GetAbove<UIScrollView>())
            Add(object, Format("cannot be touched: '{0}' lies above", hit->Name()));
    }
    CheckOverlaps(*this, texts, 4);
    CheckOverlaps(*this, targets, 2);
}

void LayoutChecks::CheckBackKey(const SceneObject& root)
{
    for (const LayoutNote* note : root.AllBelow<LayoutNote>()) {
        const SceneObject& object = note->Object();
        const bool takesTaps = !note->m_id.empty() && !object.Get<UITexture>() && IsShade(object); // of its window's code
        // Either a key on the shade itself or any key touch that Escape reaches now is enough.
        if (takesTaps && !object.Get<UIKeyTouch>() && !UIKeyTouch::Reaches("Escape"))
            Add(object, "covers the screen, but has no key: 'Escape', or 'none' if nothing closes it");
    }
}

} // namespace World
