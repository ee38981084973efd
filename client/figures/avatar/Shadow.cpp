/*
 * Keeps a point on the ground below a figure's hips and hangs the shadow on it. Foot moves that
 * point after the figure in each late update.
 */
#include "client/figures/avatar/Shadow.h"

#include <algorithm>

#include <glm/gtx/quaternion.hpp>

#include "client/core/scene/CameraLayer.h"
#include "engine/physics/Physics.h"

namespace {

/// Stays below the hips and lies on the ground as that slopes, which would cut a shadow that lay level.
class Foot : public Component {
public:
    Ref<SceneObject> m_hips;
    int LateOrder() const override { return 100; }
    void LateUpdate() override;
};

void Foot::LateUpdate()
{
    constexpr Vec3 kUp{0, 1, 0};
    constexpr float kReach = 0.5f;
    if (!m_hips)
        return;
    const SceneObject& figure = *Object().Parent();
    const Vec3 stand = figure.Position(), away = m_hips->Position() - stand;
    // The ray starts 0.5 above the figure's position and is 1 long, so it finds ground up to 0.5
    // below it.
    const std::optional<RaycastHit> ground =
        Physics::Raycast({stand + kUp * kReach, -kUp}, 2 * kReach, LayerMask({CameraLayer::Ground}));
    const Vec3 up = ground ? ground->m_normal : kUp;
    const float height = ground ? std::max(ground->m_point.y, stand.y) : stand.y; // Some stand a little too deep.
    // This is the height of the sloping plane under the hips. With the normal (0.6, 0.8, 0) and
    // hips 0.4 away along x, it drops by 0.4 * 0.6 / 0.8 = 0.3.
    Object().SetPosition({stand.x + away.x, height - (away.x * up.x + away.z * up.z) / up.y, stand.z + away.z});
    Object().SetRotation(glm::rotation(kUp, up) * figure.Rotation());
}

} // namespace

SceneObject& MakeFoot(SceneObject& figure, SceneObject* hips)
{
    SceneObject& foot = SceneObject::Create("FootRoot", &figure);
    foot.SetLayer(figure.Layer());
    foot.Add<Foot>().m_hips = hips;
    return foot;
}

void ShowShadow(EffectSlot& slot, SceneObject& foot, std::optional<Vec3> scale)
{
    if (!slot.IsEmpty())
        return;
    slot.Show(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Char, "char_shadow"), foot, {.m_scale = scale});
}
