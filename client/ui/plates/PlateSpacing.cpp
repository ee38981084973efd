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

namespace {

constexpr float kGap = 4, kMostLift = 110; // in units of the interface
constexpr float kChangesASecond = 6;

struct ReservedPlaces {
    std::vector<Ref<SceneObject>> m_widgets;
};

struct Placed {
    SceneObject* m_plate;
    float m_distance;

    bool IsOwn() const { return m_plate->Tag() == PlateSpacing::kOwn; }
    bool IsCompanion() const { return m_plate->Tag() == PlateSpacing::kCompanion; }
    std::pair<int, float> Order() const { return {IsOwn() ? 0 : IsCompanion() ? 2 : 1, m_distance}; }
};

std::vector<Placed> PlatesOf(const SceneObject& layer)
{
    std::vector<Placed> plates;
    for (SceneObject* child : layer.Children()) {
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
    plate.Walk(Inactive::Include, [areShown](const SceneObject& part) {
        if (const Vec3 scale(areShown ? 1 : 0); part.Tag() == PlateSpacing::kDetail && part.LocalScale() != scale)
            const_cast<SceneObject&>(part).SetLocalScale(scale);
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

/// Returns how far a plate has to move up until it lies over none of these.
float LiftOver(const std::vector<WidgetBounds>& taken, WidgetBounds plate)
{
    const float bottom = plate.m_min.y;
    const auto hit = [&] {
        return std::ranges::find_if(taken, [&](const WidgetBounds& other) { return Overlap(other, plate); });
    };
    for (auto other = hit(); other != taken.end() && plate.m_min.y - bottom <= kMostLift; other = hit()) {
        const float way = other->m_max.y + kGap - plate.m_min.y;
        plate.m_min.y += way;
        plate.m_max.y += way;
    }
    return plate.m_min.y - bottom;
}

std::vector<WidgetBounds> ReservedBounds(const SceneObject& layer)
{
    std::vector<Ref<SceneObject>>& widgets = Single<ReservedPlaces>().m_widgets;
    std::erase_if(widgets, [](const Ref<SceneObject>& widget) { return !widget; });
    std::vector<WidgetBounds> bounds;
    for (const Ref<SceneObject>& widget : widgets)
        if (widget->IsActive())
            bounds.push_back(BoundsOf(*widget, layer));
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
        ShowDetails(plate, placed.IsOwn() || (plate.Tag() != kDancer && placed.m_distance < kBriefFrom));
        WidgetBounds bounds = SeenBounds(plate, Object());
        const float lift = placed.IsOwn() ? 0 : LiftOver(taken, bounds), most = placed.IsCompanion() ? 0 : kMostLift;
        const bool isSeen = lift <= most && (placed.IsOwn() || placed.m_distance < kHiddenFrom) &&
                            std::ranges::none_of(reserved, [&](const WidgetBounds& other) { return Overlap(other, bounds); });
        Move(plate, isSeen ? lift : 0, isSeen);
        if (!isSeen)
            continue;
        bounds.m_min.y += lift;
        bounds.m_max.y += lift;
        taken.push_back(bounds);
    }
    std::erase_if(m_placings, [](const auto& placing) { return placing.second.m_frame != Clock::Frame(); });
}

void PlateSpacing::Move(SceneObject& plate, float lift, bool isSeen)
{
    const auto [found, isNew] = m_placings.try_emplace(&plate);
    Placing& placing = found->second;
    const float step = isNew ? 1 : std::min(kChangesASecond * Clock::Delta(), 1.0f);
    const auto approach = [step](float& value, float wanted, float closeEnough) {
        value = std::abs(wanted - value) < closeEnough ? wanted : value + (wanted - value) * step;
    };
    approach(placing.m_lift, lift, 1);
    approach(placing.m_alpha, isSeen ? 1 : 0, 0.05f);
    placing.m_frame = Clock::Frame();
    plate.SetLocalPosition(plate.LocalPosition() + Vec3(0, placing.m_lift, 0));
    if (UIWidget* whole = plate.Get<UIWidget>())
        whole->SetAlpha(placing.m_alpha);
}

} // namespace Modules::UI
