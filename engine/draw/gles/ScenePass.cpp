#include "engine/draw/gles/ScenePass.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include <GLES3/gl3.h>

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

constexpr int kFirstBlended = 2500;
constexpr Vec3 kAmbient{0.5f, 0.48f, 0.56f};

class GpuMesh final : public Mesh::Device {
public:
    /// Uploads what has changed.
    static const GpuMesh& Of(const Mesh& mesh)
    {
        auto* device = static_cast<GpuMesh*>(mesh.m_device.get());
        if (!device || !device->m_array.IsOf(Gpu::Current())) {
            device = new GpuMesh;
            mesh.m_device.reset(device);
        }
        if (device->m_version != mesh.Version())
            device->Upload(mesh);
        return *device;
    }
    void Draw() const
    {
        glBindVertexArray(*m_array);
        glDrawElements(GL_TRIANGLES, m_count, GL_UNSIGNED_INT, nullptr);
    }

private:
    GpuMesh()
    {
        glBindVertexArray(*m_array);
        glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
        const auto attribute = [](u32 place, int count, GLenum type, std::size_t offset) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, count, type, type != GL_FLOAT, sizeof(MeshVertex),
                                  reinterpret_cast<const void*>(offset));
        };
        attribute(0, 3, GL_FLOAT, offsetof(MeshVertex, m_position));
        attribute(1, 3, GL_FLOAT, offsetof(MeshVertex, m_normal));
        attribute(2, 2, GL_FLOAT, offsetof(MeshVertex, m_uv));
        attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, m_color));
    }
    void Upload(const Mesh& mesh)
    {
        const auto fill = [&]<class T>(GLenum target, u32 buffer, const std::vector<T>& values) {
            glBindBuffer(target, buffer);
            glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(T)), values.data(),
                         m_version == 0 ? GL_STATIC_DRAW : GL_STREAM_DRAW);
        };
        glBindVertexArray(*m_array);
        fill(GL_ARRAY_BUFFER, *m_corners, mesh.Vertices());
        fill(GL_ELEMENT_ARRAY_BUFFER, *m_indices, mesh.Indices());
        m_count = static_cast<int>(mesh.Indices().size());
        m_version = mesh.Version();
    }

    GpuName m_array{Gpu::Kind::VertexArray}, m_corners{Gpu::Kind::Buffer}, m_indices{Gpu::Kind::Buffer};
    int m_count = 0;
    u32 m_version = 0;
};

struct Item {
    const ObjectRenderer* m_renderer;
    const Mesh* m_mesh;
    const Material* m_material;
    float m_distance; // in front of the camera

    bool IsBlended() const { return m_material->Queue() >= kFirstBlended; }
    int SortingOrder() const { return IsBlended() ? m_renderer->m_sortingOrder : 0; }
    auto Rank() const { return std::tuple(IsBlended(), SortingOrder(), m_material->Queue(), IsBlended() ? -m_distance : 0); }

    /// The interface's draw calls of lower queues lie below it.
    int QueueAmongWidgets() const
    {
        using Limits = std::numeric_limits<int>;
        return SortingOrder() == 0 ? m_material->Queue() : SortingOrder() < 0 ? Limits::min() : Limits::max();
    }
};

/// Whether a ball around the object's place can reach the picture.
bool IsInView(const glm::mat4& clip, const glm::mat4& world, float radius)
{
    const float scale = std::max({glm::length(Vec3(world[0])), glm::length(Vec3(world[1])), glm::length(Vec3(world[2]))});
    const glm::mat4 rows = glm::transpose(clip);
    const Vec4 middle = world[3];
    for (const Vec4& plane :
         {rows[3] + rows[0], rows[3] - rows[0], rows[3] + rows[1], rows[3] - rows[1], rows[3] + rows[2], rows[3] - rows[2]})
        if (glm::dot(plane, middle) < -radius * scale * glm::length(Vec3(plane)))
            return false;
    return true;
}

/// None when the camera sees nothing of it.
const Mesh* SeenMesh(ObjectRenderer& renderer, const Camera& camera, const glm::mat4& view, const glm::mat4& clip)
{
    const SceneObject& object = renderer.Object();
    if ((camera.m_layers >> object.Layer() & 1) == 0 || !renderer.IsShown())
        return nullptr;
    const Mesh& mesh = renderer.MeshFor(view);
    return IsInView(clip, object.WorldMatrix(), mesh.Radius()) ? &mesh : nullptr;
}

std::vector<Item> Visible(const Camera& camera, const glm::mat4& view, const glm::mat4& clip)
{
    std::vector<Item> items;
    for (ObjectRenderer* renderer : ObjectRenderer::All())
        if (const Mesh* mesh = SeenMesh(*renderer, camera, view, clip))
            for (const Shared<Material>& material : renderer->Materials())
                if (material)
                    items.push_back({renderer, mesh, material.get(), (view * renderer->Object().WorldMatrix()[3]).z});
    std::ranges::stable_sort(items, {}, &Item::Rank);
    return items;
}

bool IsMirrored(const glm::mat4& matrix) { return glm::determinant(glm::mat3(matrix)) < 0; }

} // namespace

void ScenePass::Announce(Camera& camera)
{
    const glm::mat4 view = camera.ViewMatrix(), clip = camera.ProjectionMatrix() * view;
    std::vector<std::pair<Ref<Component>, DrawHook*>> hooks; // they may change the scene
    for (ObjectRenderer* renderer : ObjectRenderer::All())
        for (const Own<Component>& component : renderer->Object().Components())
            if (auto* hook = dynamic_cast<DrawHook*>(component.get()); hook && SeenMesh(*renderer, camera, view, clip))
                hooks.emplace_back(component.get(), hook);
    for (const auto& hook : hooks)
        if (hook.first && hook.first->IsActive())
            Loop::Guarded("a hook before drawing", [&] { hook.second->OnWillDraw(camera); });
}

void ScenePass::Begin(const PixelBox& box)
{
    m_box = box;
    m_isDepthUsed = true;
}

void ScenePass::Clear(const Camera& camera, const Vec2& target, bool needsDepth)
{
    m_isDepthUsed |= camera.m_clear != ClearMode::Nothing; // cleared when somebody needs it

    const Vec4 part = camera.m_viewport;
    const int x = static_cast<int>(std::lround(part.x * target.x)), y = static_cast<int>(std::lround(part.y * target.y));
    const int width = static_cast<int>(std::lround(part.z * target.x)), height = static_cast<int>(std::lround(part.w * target.y));
    glViewport(x, y, width, height);
    const bool clearsDepth = needsDepth && std::exchange(m_isDepthUsed, false);
    const u32 what = (camera.m_clear == ClearMode::Color ? GL_COLOR_BUFFER_BIT : 0) | (clearsDepth ? GL_DEPTH_BUFFER_BIT : 0);
    if (what == 0)
        return;
    const Color& color = camera.m_background;
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glDepthMask(GL_TRUE);
    PixelBox{x, y, x + width, y + height}.CutTo(m_box).Scissor();
    glClear(what);
    glDisable(GL_SCISSOR_TEST);
}

void ScenePass::Draw(const Camera& camera, const Vec2& target, const Between& between)
{
    const glm::mat4 view = camera.ViewMatrix(), clip = camera.ProjectionMatrix() * view;
    const std::vector<Item> items = Visible(camera, view, clip);
    const bool isInMirror = IsMirrored(view);
    Clear(camera, target, !items.empty() || camera.DepthTarget());
    for (const Item& item : items) {
        between(item.QueueAmongWidgets());
        glEnable(GL_DEPTH_TEST);
        glDepthMask(item.m_material->GetShader().m_blend == Blend::Replace);
        const SceneObject& object = item.m_renderer->Object();
        const glm::mat4& world = object.WorldMatrix();
        glFrontFace(isInMirror == IsMirrored(world) ? GL_CW : GL_CCW); // each mirroring turns the corners' way round
        const Program& program = m_programs.Use(*item.m_material, 0, Drawn::Surface, isInMirror);
        program.Set("u_world", world);
        program.Set("u_clip", clip);
        program.Set("u_turn", glm::transpose(glm::inverse(glm::mat3(world))));
        program.Set("u_scale", object.Scale());
        program.Set("u_place", Vec4(item.m_material->m_textureOffset, item.m_material->m_textureScale));
        const Light* light = Light::For(object.Layer());
        const Color color = light ? light->m_color : Color{0, 0, 0, 0};
        program.Set("u_toLight", light ? -light->Object().Forward() : Vec3(0, 1, 0));
        program.Set("u_light", Vec3(color.r, color.g, color.b) * (light ? light->m_intensity : 0));
        program.Set("u_ambient", kAmbient);
        GpuMesh::Of(*item.m_mesh).Draw();
    }
    glBindVertexArray(0);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    between(std::numeric_limits<int>::max());
}

} // namespace engine
