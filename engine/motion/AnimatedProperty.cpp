/*
 * Holds the table that ties a property's name in a clip to the code that reads and writes it on an
 * object. Values of all kinds travel as a Vec4, so a caller can treat the rows alike once Find has
 * given it one. When the object lacks the component, a read gives an empty value and a write does
 * nothing.
 */
#include "engine/motion/AnimatedProperty.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/VirtualCamera.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIWidget.h"

namespace engine {

namespace {

using Value = std::optional<Vec4>;
using enum AnimatedProperty::Kind;

// Shared by the read and the write, so both choose the same camera: a Camera goes before a
// VirtualCamera.
float* FieldOfView(const SceneObject& object)
{
    if (Camera* camera = object.Get<Camera>())
        return &camera->m_fieldOfView;
    VirtualCamera* camera = object.Get<VirtualCamera>();
    return camera ? &camera->m_fieldOfView : nullptr;
}

// Find returns pointers into this table, which last as long as the program. Names must differ,
// since the first match wins.
constexpr AnimatedProperty kProperties[] = {
    {"position", 3, Numbers, [](const SceneObject& object, int) -> Value { return Vec4(object.LocalPosition(), 0); },
        [](SceneObject& object, int, const Vec4& value) { object.SetLocalPosition(value); }},
    {"rotation", 3, Rotation,
        [](const SceneObject& object, int) -> Value {
            // Four numbers although the width is 3, because keys hold degrees and the value is a
            // quaternion. The write normalizes it, as a mix of quaternions need not have length 1.
            const Quat& rotation = object.LocalRotation();
            return Vec4(rotation.x, rotation.y, rotation.z, rotation.w);
        },
        [](SceneObject& object, int, const Vec4& value) { object.SetLocalRotation(glm::normalize(Quat(value.w, Vec3(value)))); }},
    {"scale", 3, Numbers, [](const SceneObject& object, int) -> Value { return Vec4(object.LocalScale(), 0); },
        [](SceneObject& object, int, const Vec4& value) { object.SetLocalScale(value); }},
    {"active", 1, Switch, [](const SceneObject& object, int) -> Value { return Vec4(object.ActiveSelf() ? 1 : 0); },
        [](SceneObject& object, int, const Vec4& value) { object.SetActive(value.x >= 0.5f); }},
    {"fieldOfView", 1, Numbers,
        [](const SceneObject& object, int) -> Value {
            const float* degrees = FieldOfView(object);
            return degrees ? Value(*degrees) : std::nullopt;
        },
        [](SceneObject& object, int, const Vec4& value) {
            if (float* degrees = FieldOfView(object))
                *degrees = value.x;
        }},
    {"blendShape", 1, Numbers,
        [](const SceneObject& object, int index) -> Value {
            const MeshRenderer* renderer = object.Get<MeshRenderer>();
            return renderer ? Value(renderer->BlendShapeWeight(index)) : std::nullopt;
        },
        [](SceneObject& object, int index, const Vec4& value) {
            MeshRenderer* renderer = object.Get<MeshRenderer>();
            // An index outside the mesh's shapes is ignored: with 4 shapes, 0 to 3 are written.
            if (renderer && renderer->GetMesh() && index >= 0 && index < std::ssize(renderer->GetMesh()->BlendShapes()))
                renderer->SetBlendShapeWeight(index, value.x);
        }},
    {"alpha", 1, Numbers,
        [](const SceneObject& object, int) -> Value {
            if (const UIPanel* panel = object.Get<UIPanel>())
                return Vec4(panel->m_alpha);
            const UIWidget* widget = object.Get<UIWidget>();
            return widget ? Value(widget->m_color.a) : std::nullopt;
        },
        [](SceneObject& object, int, const Vec4& value) {
            // Panel before widget, as in the read, so an object with both fades through its panel.
            if (UIPanel* panel = object.Get<UIPanel>())
                panel->SetAlpha(value.x);
            else if (UIWidget* widget = object.Get<UIWidget>())
                widget->SetAlpha(value.x);
        }},
};

} // namespace

const AnimatedProperty* AnimatedProperty::Find(std::string_view name)
{
    const auto found = std::ranges::find(kProperties, name, &AnimatedProperty::m_name);
    return found == std::end(kProperties) ? nullptr : found;
}

} // namespace engine
