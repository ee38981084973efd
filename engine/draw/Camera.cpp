/*
 * Keeps the list of enabled cameras and works out how a camera maps the world to its target and
 * back. WorldToScreen builds on WorldToViewport, and ScreenToRay on ScreenToWorld and
 * ViewportToWorld. Viewport points run from 0 to 1 across the camera's part of the target, and
 * screen points are pixels of the whole target.
 */
#include "engine/draw/Camera.h"

#include <algorithm>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Singleton.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

namespace engine {

COMPONENT(Camera)

namespace {

struct Cameras {
    std::vector<Camera*> m_active; // in drawing order, once Sort has run
};

Vec2 TargetSize(const Shared<Texture>& target) { return target ? Vec2(target->Width(), target->Height()) : Screen::Size(); }

/// Half the height of what a perspective camera sees at a distance of 1. On a screen narrower than 16:9 the view grows
/// higher and loses nothing at its sides, as the interface does. A texture of the screen's size is shown all over it.
float HalfHeight(const Camera& camera)
{
    constexpr float kDesignAspect = 16 / 9.0f;
    const float half = std::tan(glm::radians(camera.m_fieldOfView) / 2);
    const bool fillsScreen = TargetSize(camera.Target()) == Screen::Size();
    // At 4:3 and 60 degrees, 0.577 grows to 0.770, which keeps the half width at 1.026 as on 16:9.
    return fillsScreen ? half * std::max(kDesignAspect / camera.Aspect(), 1.0f) : half;
}

} // namespace

Camera* Camera::Main()
{
    const std::vector<Camera*>& active = Single<Cameras>().m_active;
    // The list is in order of enabling, so m_order does not decide which of several tagged cameras
    // is found.
    const auto found = std::ranges::find_if(active, [](const Camera* camera) { return camera->Object().Tag() == "MainCamera"; });
    return found == active.end() ? nullptr : *found;
}

std::vector<Camera*> Camera::All()
{
    // A copy is sorted, so the caller may enable or disable cameras while walking it. Equal orders
    // stay in order of enabling.
    std::vector<Camera*> all = Single<Cameras>().m_active;
    std::ranges::stable_sort(all, {}, &Camera::m_order);
    return all;
}

void Camera::OnEnable() { Single<Cameras>().m_active.push_back(this); }
void Camera::OnDisable() { std::erase(Single<Cameras>().m_active, this); }

void Camera::SetTarget(Shared<Texture> target, Shared<Texture> depths)
{
    // Checked before anything is assigned, so a refused call leaves the former targets in place.
    if (depths && (!target || depths->PixelFormat() != Texture::Format::Depth || TargetSize(depths) != TargetSize(target)))
        throw std::invalid_argument("a camera keeps its depths only in a depth texture that is as large as its target");
    m_target = std::move(target);
    m_depthTarget = std::move(depths);
}

void Camera::Render()
{
    if (Renderer* renderer = Renderer::Current(); renderer && m_target)
        renderer->DrawTarget(*this);
}

float Camera::Aspect() const
{
    if (m_aspect > 0)
        return m_aspect;
    // The viewport counts: the left half of 1920 x 1080 gives 960 / 1080, about 0.89. An empty
    // area gives 1 and avoids a division by zero.
    const Vec2 size = TargetSize(m_target) * Vec2(m_viewport.z, m_viewport.w);
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

glm::mat4 Camera::ViewMatrix() const
{
    if (m_view)
        return *m_view;
    // The object's scale is left out, so it does not distort the view.
    const glm::mat4 place = glm::translate(glm::mat4(1), Object().Position()) * glm::mat4_cast(Object().Rotation());
    return glm::inverse(place);
}

glm::mat4 Camera::ProjectionMatrix() const
{
    if (m_projection)
        return *m_projection;
    if (m_isOrthographic) {
        const float width = m_size * Aspect();
        return glm::orthoLH_NO(-width, width, -m_size, m_size, m_near, m_far);
    }
    // HalfHeight is a tangent, already widened for narrow screens, so it is turned back into an
    // angle.
    return glm::perspectiveLH_NO(2 * std::atan(HalfHeight(*this)), Aspect(), m_near, m_far);
}

Vec3 Camera::WorldToViewport(const Vec3& point) const
{
    const Vec4 seen = ViewMatrix() * Vec4(point, 1);
    const Vec4 clip = ProjectionMatrix() * seen;
    const float w = clip.w == 0 ? 1e-6f : clip.w; // a point in the camera's own plane
    // z is the distance in view space, not the clip depth, because ViewportToWorld expects it so.
    return {(clip.x / w + 1) / 2, (clip.y / w + 1) / 2, seen.z};
}

Vec3 Camera::ViewportToWorld(const Vec3& point) const
{
    const Vec2 sides(point.x * 2 - 1, point.y * 2 - 1);
    // A perspective view grows in proportion to the distance; an orthographic one has the same
    // height everywhere.
    const float halfHeight = m_isOrthographic ? m_size : HalfHeight(*this) * point.z;
    const Vec3 seen(sides.x * halfHeight * Aspect(), sides.y * halfHeight, point.z);
    return Object().Position() + Object().Rotation() * seen;
}

Vec3 Camera::WorldToScreen(const Vec3& point) const
{
    const Vec3 part = WorldToViewport(point);
    const Vec2 size = TargetSize(m_target);
    return {(m_viewport.x + part.x * m_viewport.z) * size.x, (m_viewport.y + part.y * m_viewport.w) * size.y, part.z};
}

Vec3 Camera::ScreenToWorld(const Vec3& point) const
{
    // Undoes WorldToScreen in reverse order: first the target's size, then the viewport's corner,
    // then its extent.
    const Vec2 part = (Vec2(point) / TargetSize(m_target) - Vec2(m_viewport)) / Vec2(m_viewport.z, m_viewport.w);
    return ViewportToWorld({part, point.z});
}

Ray Camera::ScreenToRay(const Vec2& point) const
{
    // The ray starts on the near plane, and a second point one unit deeper gives its direction.
    // That works for orthographic cameras too, whose rays are parallel.
    const Vec3 start = ScreenToWorld({point, m_near});
    return {start, glm::normalize(ScreenToWorld({point, m_near + 1}) - start)};
}

} // namespace engine
