/*
 * Keeps the plates of a layer from covering one another and the widgets registered with KeepClear.
 * LateUpdate sorts the active plates that follow something and seeks a place for them in that
 * order, with details first and then without; the bounds of those seen must be avoided by the
 * next. Move eases offset and alpha towards the result. The offset is added to the plate's
 * position as found, so that position must be set anew each frame, or the offsets would pile up.
 */
#include "client/ui/plates/PlateSpacing.h"

#include <algorithm>
#include <cmath>

#include "client/ui/widgets/UIFollow3DPosition.h"
#include "engine/base/Singleton.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(PlateSpacing)
COMPONENT(NoPlates)

namespace {

constexpr float kGap = 4, kMostLift = 110, kMostAside = 130; // in units of the interface
constexpr float kCompanionAside = 70; // A name that went further would seem to belong to somebody else.
constexpr float kChangesASecond = 6;
constexpr float kAboveLetters = 6; // So much of its height a line leaves free.

struct ReservedPlaces {
    std::vector<Ref<SceneObject>> m_widgets;
};

struct Placed {
    SceneObject* m_plate;
    float m_distance;

    bool IsOwn() const { return m_plate->Tag() == PlateSpacing::kOwn; }
    bool IsCompanion() const { return m_plate->Tag() == PlateSpacing::kCompanion; }
    // Pairs compare by the first number, then by distance: own plates, others from near to far,
    // companions last. Whoever comes first has the better choice of place.
    std::pair<int, float> Order() const { return {IsOwn() ? 0 : IsCompanion() ? 2 : 1, m_distance}; }
};

std::vector<Placed> PlatesOf(const SceneObject& layer)
{
    std::vector<Placed> plates;
    for (SceneObject* child : layer.Children()) {
        // A plate that is hidden or has lost its target or camera takes no room.
        const UIFollow3DPosition* follower = child->ActiveSelf() ? child->Get<UIFollow3DPosition>() : nullptr;
        if (follower && follower->targetTrans && follower->targetCa)
            plates.push_back({child, glm::distance(follower->targetTrans->Position(), follower->targetCa->Object().Position())});
    }
    std::ranges::sort(plates, {}, &Placed::Order);
    return plates;
}

/// The details shrink to nothing, because the plate's own code shows and hides them.
void ShowDetails(SceneObject& plate, bool areShown)
{
    plate.Walk(Inactive::Include, [areShown](SceneObject& part) {
        if (const Vec3 scale(areShown ? 1 : 0); part.Tag() == PlateSpacing::kDetail && part.LocalScale() != scale)
            part.SetLocalScale(scale);
        return true;
    });
}

/// What is seen of a plate. Plain widgets, which only hold others, and details that have shrunk do not count.
WidgetBounds SeenBounds(const SceneObject& plate, const SceneObject& layer)
{
    WidgetBounds bounds;
    for (const UIWidget* widget : plate.AllBelow<UIWidget>())
        if (typeid(*widget) != typeid(UIWidget) && widget->Object().Scale().x > 0)
            for (const Vec3& corner : widget->WorldCorners())
                bounds.Add(Vec2(layer.ToLocal(corner)));
    return bounds;
}

bool Overlap(const WidgetBounds& one, const WidgetBounds& other)
{
    return one.m_min.x < other.m_max.x && other.m_min.x < one.m_max.x && one.m_min.y < other.m_max.y &&
           other.m_min.y < one.m_max.y;
}

void MoveBy(WidgetBounds& bounds, const Vec2& way)
{
    bounds.m_min += way;
    bounds.m_max += way;
}

bool OverlapsAny(const std::vector<WidgetBounds>& others, const WidgetBounds& plate)
{
    return std::ranges::any_of(others, [&](const WidgetBounds& other) { return Overlap(other, plate); });
}

/// Returns how far a plate has to move to the left or to the right, whichever is nearer, to lie clear of these. It is 0 if that
/// is too far.
float WayAside(const std::vector<WidgetBounds>& reserved, const WidgetBounds& plate, float most = kMostAside)
{
    if (!OverlapsAny(reserved, plate))
        return 0;
    // 0 stands for nothing found yet; it can't be a real answer, since the plate overlaps where it
    // is.
    float nearest = 0;
    const auto consider = [&](float way) {
        WidgetBounds moved = plate;
        MoveBy(moved, {way, 0});
        if (std::abs(way) <= most && (nearest == 0 || std::abs(way) < std::abs(nearest)) && !OverlapsAny(reserved, moved))
            nearest = way;
    };
    // Tries just left and just right of each place. For a place from 100 to 200 and a plate from
    // 180 to 260 these are -164, beyond the limit of 130, and +24, which wins if it hits no other
    // place.
    for (const WidgetBounds& other : reserved) {
        consider(other.m_min.x - kGap - plate.m_max.x);
        consider(other.m_max.x + kGap - plate.m_min.x);
    }
    return nearest;
}

/// Returns how far a plate has to move up until it lies over none of these.
float LiftOver(const std::vector<WidgetBounds>& taken, WidgetBounds plate)
{
    const float bottom = plate.m_min.y;
    const auto hit = [&] {
        return std::ranges::find_if(taken, [&](const WidgetBounds& other) { return Overlap(other, plate); });
    };
    // A lift clears the plate just hit and may meet another above. Over one that reaches up to 20,
    // a plate with its bottom at 10 rises by 20 + 4 - 10 = 14. A result above kMostLift tells the
    // caller that there is no room.
    for (auto other = hit(); other != taken.end() && plate.m_min.y - bottom <= kMostLift; other = hit())
        MoveBy(plate, {0, other->m_max.y + kGap - plate.m_min.y});
    return plate.m_min.y - bottom;
}

std::vector<WidgetBounds> ReservedBounds(const SceneObject& layer)
{
    std::vector<Ref<SceneObject>>& widgets = Single<ReservedPlaces>().m_widgets;
    std::erase_if(widgets, [](const Ref<SceneObject>& widget) { return !widget; });
    std::vector<WidgetBounds> bounds;
    for (const Ref<SceneObject>& widget : widgets)
        if (WidgetBounds place = widget->IsActive() ? BoundsOf(*widget, layer) : WidgetBounds(); !place.m_isEmpty) {
            place.m_min.y += kAboveLetters;
            bounds.push_back(place);
        }
    return bounds;
}

} // namespace

/* static */ void PlateSpacing::KeepClear(SceneObject& widget) { Single<ReservedPlaces>().m_widgets.emplace_back(&widget); }

void PlateSpacing::LateUpdate()
{
    const std::vector<WidgetBounds> reserved = ReservedBounds(Object());
    std::vector<WidgetBounds> taken;
    for (const Placed& placed : PlatesOf(Object())) {
        SceneObject& plate = *placed.m_plate;
        Placing& placing = m_placings[&plate];
        WidgetBounds bounds;
        Vec2 way(0);
        // What has been left out for want of room needs more of it to come back, or it would flicker while the figure moves.
        const auto findPlace = [&](bool hasDetails) {
            // Details are shown or shrunk before measuring, because the bounds depend on them.
            ShowDetails(plate, hasDetails);
            bounds = SeenBounds(plate, Object());
            way = {WayAside(reserved, bounds), 0};
            MoveBy(bounds, way);
            if (placed.IsCompanion()) {
                // A hidden companion must fit within 35 to appear, while a visible one may go up
                // to 70, so it does not blink at the limit.
                const float aside = WayAside(taken, bounds, placing.m_isSeen ? kCompanionAside : kCompanionAside / 2);
                way.x += aside;
                MoveBy(bounds, {aside, 0});
            }
            way.y = placed.IsOwn() ? 0 : LiftOver(taken, bounds);
            MoveBy(bounds, {0, way.y});
            // A companion may move sideways but not up. Details that need a lift of 80 stay if
            // they had room before; once cramped, they return when 55 is enough.
            const float most = placed.IsCompanion() ? 0 : hasDetails && placing.m_isCramped ? kMostLift / 2 : kMostLift;
            // Moving away from other plates can lead into a reserved place, so that is tested
            // last.
            return way.y <= most && !OverlapsAny(reserved, bounds);
        };
        const bool hasDetails = placed.IsOwn() || (plate.Tag() != kDancer && placed.m_distance < kBriefFrom);
        // The second try runs only if the first had details and failed; bounds and way are those
        // of the latest try.
        const bool isWhole = findPlace(hasDetails), hasPlace = isWhole || (hasDetails && findPlace(false));
        placing.m_isCramped = hasDetails && !isWhole;
        const bool isSeen = hasPlace && (placed.IsOwn() || placed.m_distance < kHiddenFrom);
        Move(plate, placing, isSeen ? way : Vec2(0), isSeen);
        if (isSeen)
            taken.push_back(bounds);
    }
    // Plates not handled in this frame are forgotten and start afresh when they return.
    std::erase_if(m_placings, [](const auto& placing) { return placing.second.m_frame != Clock::Frame(); });
}

void PlateSpacing::Move(SceneObject& plate, Placing& placing, const Vec2& way, bool isSeen)
{
    // A new plate jumps to its place. Later, at 60 frames a second, it covers 6 / 60 = 0.1 of what
    // is left; the cap keeps a long frame from overshooting.
    const float step = placing.m_frame == 0 ? 1 : std::min(kChangesASecond * Clock::Delta(), 1.0f);
    const auto approach = [step](float& value, float wanted, float closeEnough) {
        // Ever smaller steps would not quite arrive, so the last bit is jumped.
        value = std::abs(wanted - value) < closeEnough ? wanted : value + (wanted - value) * step;
    };
    placing.m_isSeen = isSeen;
    approach(placing.m_way.x, way.x, 1);
    approach(placing.m_way.y, way.y, 1);
    approach(placing.m_alpha, isSeen ? 1 : 0, 0.05f);
    placing.m_frame = Clock::Frame();
    plate.SetLocalPosition(plate.LocalPosition() + Vec3(placing.m_way, 0));
    if (UIWidget* whole = plate.Get<UIWidget>())
        whole->SetAlpha(placing.m_alpha);
}

} // namespace Modules::UI
