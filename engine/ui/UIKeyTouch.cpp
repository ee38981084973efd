#include "engine/ui/UIKeyTouch.h"

#include <algorithm>
#include <map>
#include <optional>
#include <ranges>

#include "engine/base/Text.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/ui/PlainAtlas.h"
#include "engine/ui/TextMetrics.h"
#include "engine/ui/TouchDelivery.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UIKeyTouch)

namespace {

constexpr int kFirstKeyFinger = 100; // above the numbers of real fingers
constexpr int kKeyFingers = 100;
constexpr int kCapHeight = 28, kCapFontSize = 18;
constexpr Color kCapColor{0.08f, 0.06f, 0.16f, 0.8f};
constexpr std::pair<std::string_view, std::string_view> kCapTexts[] = {
    {"left", "←"}, {"right", "→"}, {"up", "↑"}, {"down", "↓"}, {"escape", "Esc"}, {"return", "Enter"}};

/// The places at which a key tries to reach a collider, in parts of its size.
constexpr Vec2 kAims[] = {{0, 0}, {0.3f, 0}, {-0.3f, 0}, {0, 0.3f}, {0, -0.3f}};

struct HeldKey {
    std::string m_key;
    Ref<SceneObject> m_target;
    int m_finger;
    Vec2 m_start; // where the finger came down, in pixels
    Vec2 m_drag; // in pixels
    double m_joined = -1; // when a key that only joins took hold of the finger; any other key never did
};

struct KeyFingers {
    std::vector<UIKeyTouch*> m_widgets;
    std::vector<HeldKey> m_held;
    std::vector<std::string> m_waiting; // These keys are down too, but have no finger to drag yet.
    std::map<std::string, std::string> m_letters; // by the names of their keys
    int m_lastFinger = -1;
    bool m_isInUse = false;
};

KeyFingers& Keyboard() { return Single<KeyFingers>(); }

Vec2 PixelOf(const SceneObject& object, const Vec2& local)
{
    const UISystem& system = Single<UISystem>();
    const Vec3 corner = system.ToWorld(Vec2(0));
    return Vec2(object.ToWorld(Vec3(local, 0)) - corner) / Vec2(system.ToWorld(Screen::Size()) - corner) * Screen::Size();
}

/// A point of the screen at which a finger would touch the object.
std::optional<Vec2> Reach(const SceneObject& object)
{
    const BoxCollider* box = object.Get<BoxCollider>();
    if (!box)
        return {};
    for (const Vec2& aim : kAims) {
        const Vec2 pixel = PixelOf(object, Vec2(box->m_center) + aim * Vec2(box->m_size));
        const Vec2 onScreen = glm::clamp(pixel, Vec2(1), Screen::Size() - Vec2(1)); // A backdrop is larger than the screen.
        if (UITouches::Raycast(onScreen) == &object)
            return onScreen;
    }
    return {};
}

int HighestDepth(const SceneObject& object)
{
    int depth = 0;
    for (const UIWidget* widget : object.AllBelow<UIWidget>())
        depth = std::max(depth, widget->m_depth);
    return depth;
}

bool LiesAbove(const SceneObject& one, const SceneObject& other)
{
    const UIPanel *panel = UIPanel::Of(one), *otherPanel = UIPanel::Of(other);
    return panel != otherPanel ? panel->IsAbove(*otherPanel) : HighestDepth(one) >= HighestDepth(other);
}

/// Where the keys that share a finger have dragged it. A diagonal is no longer than the longest single drag.
Vec2 PlaceOfFinger(int finger)
{
    Vec2 start(0), sum(0);
    float longest = 0;
    for (const HeldKey& held : Keyboard().m_held)
        if (held.m_finger == finger) {
            start = held.m_start;
            sum += held.m_drag;
            longest = std::max(longest, glm::length(held.m_drag));
        }
    return start + (glm::length(sum) > longest ? glm::normalize(sum) * longest : sum);
}

bool IsFingerHeld(int finger) { return std::ranges::count(Keyboard().m_held, finger, &HeldKey::m_finger) > 0; }

Vec2 DragInPixels(const UIKeyTouch& widget)
{
    return PixelOf(widget.Object(), widget.m_drag) - PixelOf(widget.Object(), Vec2(0));
}

/// Lets a dragging key take hold of the finger that came down last on one of its objects.
bool JoinFinger(const std::string& key)
{
    for (HeldKey held : Keyboard().m_held | std::views::reverse)
        for (const UIKeyTouch* widget : Keyboard().m_widgets)
            if (held.m_target == &widget->Object() && widget->m_drag != Vec2(0) && widget->HasKey(key)) {
                Keyboard().m_held.push_back({key, held.m_target, held.m_finger, held.m_start, DragInPixels(*widget),
                    widget->m_onlyJoins ? Clock::UnscaledTime() : -1});
                touch::MoveTo(held.m_finger, PlaceOfFinger(held.m_finger));
                return true;
            }
    return false;
}

/// The widget that the key touches, and where.
std::pair<const UIKeyTouch*, Vec2> Touched(std::string_view key)
{
    std::pair<const UIKeyTouch*, Vec2> top;
    for (const UIKeyTouch* widget : Keyboard().m_widgets) {
        const bool isMeant = widget->HasKey(key) && !widget->m_onlyJoins;
        const std::optional<Vec2> pixel = isMeant ? Reach(widget->Object()) : std::nullopt;
        if (pixel && (!top.first || LiesAbove(widget->Object(), top.first->Object())))
            top = {widget, *pixel};
    }
    return top;
}

void KeyUp(const std::string& key)
{
    std::erase(Keyboard().m_waiting, key);
    const auto held = std::ranges::find(Keyboard().m_held, key, &HeldKey::m_key);
    if (held == Keyboard().m_held.end())
        return;
    const int finger = held->m_finger;
    const Vec2 last = PlaceOfFinger(finger);
    Keyboard().m_held.erase(held);
    if (IsFingerHeld(finger))
        touch::MoveTo(finger, PlaceOfFinger(finger));
    else
        touch::ReleaseAt(finger, last);
}

void KeyDown(const std::string& key)
{
    if (UIKeyboard::Target() || std::ranges::count(Keyboard().m_held, key, &HeldKey::m_key) > 0)
        return;
    Keyboard().m_isInUse = true;
    if (JoinFinger(key))
        return;
    const auto [top, start] = Touched(key);
    if (!top)
        return Keyboard().m_waiting.push_back(key);
    // A number that was released just now would make Touches list this press a frame late, so the numbers go round.
    int& finger = Keyboard().m_lastFinger;
    do
        finger = kFirstKeyFinger + (finger + 1) % kKeyFingers;
    while (IsFingerHeld(finger));
    const Vec2 drag = DragInPixels(*top);
    Keyboard().m_held.push_back({key, &top->Object(), finger, start, drag});
    touch::PressAt(finger, start);
    if (drag != Vec2(0))
        touch::MoveTo(finger, start + drag);
    // A key that only joins may come a little before its own finger, and then it has dragged an older one so far.
    constexpr double kTogether = 0.1;
    for (const HeldKey& held : std::vector(Keyboard().m_held))
        if (Clock::UnscaledTime() - held.m_joined < kTogether) {
            KeyUp(held.m_key);
            Keyboard().m_waiting.push_back(held.m_key);
        }
    std::erase_if(Keyboard().m_waiting, JoinFinger);
}

std::string FirstOf(const std::string& keys) { return keys.substr(0, keys.find(',')); }

std::string CapText(const std::string& keys)
{
    const std::string first = FirstOf(keys), name = ToLower(first);
    if (const auto letter = Keyboard().m_letters.find(name); letter != Keyboard().m_letters.end())
        return letter->second;
    const auto* found = std::ranges::find(kCapTexts, name, [](const auto& row) { return row.first; });
    return found == std::end(kCapTexts) ? first : std::string(found->second);
}

} // namespace

void UIKeyTouch::Press(std::string_view key)
{
    Single<UISystem>().Post([name = ToLower(key)] { KeyDown(name); });
}

void UIKeyTouch::Release(std::string_view key)
{
    Single<UISystem>().Post([name = ToLower(key)] { KeyUp(name); });
}

void UIKeyTouch::SetLetter(std::string_view key, std::string_view letter) { Keyboard().m_letters[ToLower(key)] = letter; }

bool UIKeyTouch::Reaches(std::string_view key) { return Touched(key).first; }
bool UIKeyTouch::IsKeyboardInUse() { return Keyboard().m_isInUse; }
void UIKeyTouch::SetKeyboardInUse(bool isInUse) { Keyboard().m_isInUse = isInUse; }

bool UIKeyTouch::HasKey(std::string_view key) const
{
    return !key.empty() && ("," + ToLower(m_key) + ",").find("," + ToLower(key) + ",") != std::string::npos;
}

void UIKeyTouch::OnEnable()
{
    UIEventListener::Get(Object());
    Keyboard().m_widgets.push_back(this);
}

void UIKeyTouch::OnDisable() { std::erase(Keyboard().m_widgets, this); }

void UIKeyTouch::Update()
{
    const bool isShown = m_showsKey && IsKeyboardInUse() && !m_key.empty();
    if (isShown && !m_cap)
        MakeCap();
    if (!m_cap)
        return;
    m_cap->SetActive(isShown);
    if (isShown)
        WriteCap();
}

void UIKeyTouch::MakeCap()
{
    const std::string name = "KeyCap " + m_key;
    Destroy(Object().Child(name)); // a copied widget brings the cap of its original
    const int depth = HighestDepth(Object()) + 1;
    SceneObject& cap = SceneObject::Create(name, &Object());
    SceneObject& text = SceneObject::Create("Text", &cap);
    cap.SetLayerOfTree(Object().Layer());
    m_cap = &cap;
    m_capText.clear();

    UILabel& label = text.Add<UILabel>();
    label.m_overflow = Overflow::ResizeFreely;
    label.m_hasMarkup = false;
    label.m_isBold = true;
    label.SetFontSize(kCapFontSize);
    label.SetDepth(depth + 1);

    UISprite& back = cap.Add<UISprite>();
    back.m_type = SpriteType::Sliced;
    back.SetAtlas(PlainAtlas());
    back.SetSprite("round");
    back.SetColor(kCapColor);
    back.SetDepth(depth);

    // The cap lies on the edge towards which the key drags, or else on the lower one.
    const BoxCollider* box = Object().Get<BoxCollider>();
    const Vec2 side = m_drag == Vec2(0) ? Vec2(0, -1) : glm::normalize(m_drag);
    if (box)
        cap.SetLocalPosition(Vec3(Vec2(box->m_center) + side * (Vec2(box->m_size) - Vec2(kCapHeight)) * 0.5f + m_capShift, 0));
}

/// The player may change the keyboard's layout at any time.
void UIKeyTouch::WriteCap()
{
    std::string text = CapText(m_key);
    if (m_capText == text)
        return;
    UILabel& label = *m_cap->GetBelow<UILabel>();
    const bool isReadable = TextMetrics::Of(label).m_advance(ToCodePoints(text).front(), 0) > 0;
    label.SetText(isReadable ? text : FirstOf(m_key));
    m_capText = std::move(text);
    m_cap->Get<UISprite>()->SetSize(std::max(kCapHeight, label.m_width + kCapHeight / 2), kCapHeight);
}

} // namespace engine
