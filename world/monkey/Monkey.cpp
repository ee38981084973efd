/*
 * Plays the client at random through the touches and keys of a Tour. Step does one action after
 * waiting for masks to go, and FindWayHome repeats taps that favour ways out until the client is
 * home. Both pick targets through Choose, which shares one count of touches and so steers towards
 * what was used least. Each action is noted before it happens, so the notes tell what led to a
 * failure.
 */
#include "world/monkey/Monkey.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITouch.h"
#include "world/tour/windows/Newcomer.h"

namespace World {

namespace {

constexpr const char* kKeys[] = {"Left", "Right", "Up", "Down", "Space", "W", "A", "S", "D", "F", "J", "K", "Q", "P", "L"};
constexpr int kPatientFrames = 90; // So long it waits for a mask before it goes on.
constexpr int kHoldFrames = 60; // The guide's longest held note takes no more.
constexpr int kMostStepsHome = 1500; // They outlast the longest song.

// Paths that differ only in digits share one count, so a long list does not draw most of the
// touches.
std::string WithoutDigits(std::string path)
{
    std::erase_if(path, [](char c) { return c >= '0' && c <= '9'; });
    return path;
}

} // namespace

Monkey::Monkey(Tour& tour, Dice& dice, std::function<void(const std::string&)> note)
    : m_tour(tour), m_dice(dice), m_note(std::move(note))
{
    m_tour.m_afterFrame = [this] { m_masks.AfterFrame(); };
}

// The callback holds this object's address, so the tour must not keep it any longer.
Monkey::~Monkey() { m_tour.m_afterFrame = nullptr; }

// Draws by weight in a single pass. The list must not be empty, and the result points into it.
const Target& Monkey::Choose(const std::vector<Target>& targets, float wayOutBonus)
{
    const Target* chosen = &targets.front();
    float sum = 0;
    for (const Target& target : targets) {
        const auto touches = static_cast<float>(m_touches[WithoutDigits(target.m_path)]);
        // Untouched targets weigh 1, those touched once 0.5, three times 0.1. A way out with a
        // bonus of 200 falls more slowly, to 100 and 50, so it stays ahead even after many tries.
        float weight = 1 / (1 + touches * touches);
        if (LooksLikeWayOut(target.m_object->Name()))
            weight = wayOutBonus > 1 ? wayOutBonus / (1 + touches) : wayOutBonus * weight;
        sum += weight;
        // Each target replaces the choice with the chance weight / sum, which leaves every one its
        // fair share: after a weight of 1, one of 0.5 wins with 0.5 / 1.5, a third.
        if (m_dice.Between(0, sum) <= weight)
            chosen = &target;
    }
    ++m_touches[WithoutDigits(chosen->m_path)];
    return *chosen;
}

Vec2 Monkey::AnyPlace() { return {m_dice.Between(0, Screen::Size().x), m_dice.Between(0, Screen::Size().y)}; }

// With equal ends this is a tap or a hold, as long as the given frames.
void Monkey::Stroke(const Vec2& from, const Vec2& to, int frames)
{
    Tour::Press(from);
    for (int frame = 1; frame <= frames; ++frame) {
        m_tour.Frames(1);
        Tour::Move(glm::mix(from, to, static_cast<float>(frame) / static_cast<float>(frames)));
    }
    Tour::Release(to);
    m_tour.Frames(1);
}

void Monkey::Use(const Target& target)
{
    // Of 16 draws one holds, one drags, one taps twice and 13 tap.
    const std::size_t kind = m_dice.Below(16);
    m_note(Format("{0} {1}", kind == 0 ? "hold" : kind == 1 ? "drag" : kind == 2 ? "tap twice" : "tap", target.m_path));
    if (kind == 1) {
        Vec2 to = AnyPlace();
        if (m_dice.OneIn(2))
            to.y = target.m_place.y; // Some notes and lists take no slanted way.
        return Stroke(target.m_place, to, 8);
    }
    Stroke(target.m_place, target.m_place, kind == 0 ? kHoldFrames : 1);
    if (kind == 2)
        Stroke(target.m_place, target.m_place, 1);
    // The tap may have put the focus into an input, which then gets a text at once.
    if (UIKeyboard::Target()) {
        const std::string text = m_dice.Text();
        m_note(Format("type \"{0}\"", text.substr(0, 40)));
        UIKeyboard::Type(text);
        if (m_dice.OneIn(2))
            UIKeyboard::Press(UIKey::Enter);
    }
}

void Monkey::Step()
{
    for (int frame = 0; frame < kPatientFrames && (Tour::Sees(Tour::kWaitMask) || Tour::Sees(Tour::kLoadingScreen)); ++frame)
        m_tour.Frames(1);
    // Read after the waiting, because those frames can open or close windows.
    const std::vector<Target> targets = TargetsInReach();
    const std::size_t kind = m_dice.Below(40);
    if (kind == 0) {
        m_note("press Escape");
        m_tour.Key(UIKey::Escape);
    } else if (kind == 1) {
        const char* key = m_dice.Pick(kKeys);
        m_note(Format("hold the key {0}", key));
        m_tour.HoldKey(key, m_dice.Between(0, 1));
    } else if (kind == 2) {
        m_note("wait");
        m_tour.Wait(m_dice.Between(1, 12));
    } else if (kind == 3 && targets.size() > 1) {
        const Target &first = Choose(targets, 1), &second = Choose(targets, 1);
        m_note(Format("tap {0} and {1} at once", first.m_path, second.m_path));
        // The second finger goes down before the first one's tap and up after it, so both touch at
        // the same time. Both choices may be the same target.
        Tour::Press(second.m_place, 1);
        Stroke(first.m_place, first.m_place, 1);
        Tour::Release(second.m_place, 1);
    } else if (kind < 7 || targets.empty()) {
        const Vec2 from = AnyPlace(), to = m_dice.OneIn(2) ? from : AnyPlace();
        m_note(Format("stroke from {0},{1} to {2},{3}", from.x, from.y, to.x, to.y));
        Stroke(from, to, 6);
    } else {
        // A bonus below 1 makes ways out rarer, so the monkey stays longer in a window.
        Use(Choose(targets, 0.3f));
    }
    m_tour.Frames(static_cast<int>(m_dice.Below(m_dice.OneIn(4) ? 3 : 20)));
}

// Quitting counts as home, or the search would go on in a client that is about to end.
bool Monkey::IsHome() { return Single<Loop>().IsQuitting() || Newcomer::IsAtLogin() || IsInBareCity(); }

void Monkey::FindWayHome()
{
    m_note("look for the way home");
    // Ways out that were used often before start again at full weight.
    m_touches.clear();
    for (int step = 0; !IsHome(); ++step) {
        if (step == kMostStepsHome)
            throw std::runtime_error("no way on from" + ShownWindows());
        // For the first 500 steps one turn in 12 keeps all targets, after that one in 3, in case
        // the way out does not look like one.
        std::vector<Target> targets = TargetsInReach();
        // It tries everything now and then, but mostly waits where nothing looks like a way out, as during a song.
        if (!m_dice.OneIn(step < kMostStepsHome / 3 ? 12 : 3))
            std::erase_if(targets, [](const Target& target) { return !LooksLikeWayOut(target.m_object->Name()); });
        if (m_dice.OneIn(30))
            Step();
        else if (!targets.empty())
            Use(Choose(targets, 200));
        m_tour.Frames(15);
    }
}

} // namespace World
