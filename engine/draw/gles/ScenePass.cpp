#include "engine/draw/gles/ScenePass.h"

#include <algorithm>
#include <limits>

#include <GLES3/gl3.h>

#include "engine/draw/MeshRenderer.h"

namespace engine {

namespace {

constexpr int kFirstBlended = 2500;
constexpr Vec3 kAmbient{0.5f, 0.48f, 0.56f};

class GpuMesh final : public Mesh::Device {
public:
    static const GpuMesh& Of(const Mesh& mesh)
    {
        auto* device = static_cast<GpuMesh*>(mesh.m_device.get());
        if (!device || !device->m_array.IsOf(Gpu::Current())) {
            device = new GpuMesh(mesh);
            mesh.m_device.reset(device);
        }
        return *device;
    }
    void Draw() const
    {
        glBindVertexArray(*m_array);
        glDrawElements(GL_TRIANGLES, m_count, GL_UNSIGNED_INT, nullptr);
    }

private:
    explicit GpuMesh(const Mesh& mesh) : m_count(static_cast<int>(mesh.Indices().size()))
    {
        glBindVertexArray(*m_array);
        Fill(GL_ARRAY_BUFFER, *m_corners, mesh.Vertices());
        Fill(GL_ELEMENT_ARRAY_BUFFER, *m_indices, mesh.Indices());
        const auto attribute = [](u32 place, int count, std::size_t offset) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, count, GL_FLOAT, false, sizeof(MeshVertex), reinterpret_cast<const void*>(offset));
        };
        attribute(0, 3, offsetof(MeshVertex, m_position));
        attribute(1, 3, offsetof(MeshVertex, m_normal));
        attribute(2, 2, offsetof(MeshVertex, m_uv));
        glBindVertexArray(0);
    }
    template <class T>
    static void Fill(GLenum target, u32 buffer, const std::vector<T>& values)
    {
        glBindBuffer(target, buffer);
        glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(T)), values.data(), GL_STATIC_DRAW);
    }

    GpuName m_array{Gpu::Kind::VertexArray}, m_corners{Gpu::Kind::Buffer}, m_indices{Gpu::Kind::Buffer};
    int m_count;
};

struct Item {
    const MeshRenderer* m_renderer;
    const Material* m_material;
    float m_distance;                                          // in front of the camera

    bool ComesBefore(const Item& other) const
    {
        if (m_material->Queue() != other.m_material->Queue())
            return m_material->Queue() < other.m_material->Queue();
        return m_material->Queue() >= kFirstBlended && m_distance > other.m_distance;
    }
};

/// Whether a ball around the object's place can reach the picture.
bool IsInView(const glm::mat4& clip, const glm::mat4& world, float radius)
{
    const float scale = std::max({glm::length(Vec3(world[0])), glm::length(Vec3(world[1])), glm::length(Vec3(world[2]))});
    const glm::mat4 rows = glm::transpose(clip);
    const Vec4 middle = world[3];
    for (const Vec4& plane : {rows[3] + rows[0], rows[3] - rows[0], rows[3] + rows[1], rows[3] - rows[1], rows[3] + rows[2], rows[3] - rows[2]})
        if (glm::dot(plane, middle) < -radius * scale * glm::length(Vec3(plane)))
            return false;
    return true;
}

std::vector<Item> Visible(const Camera& camera, const glm::mat4& view, const glm::mat4& clip)
{
    std::vector<Item> items;
    for (const MeshRenderer* renderer : MeshRenderer::All()) {
        const SceneObject& object = renderer->Object();
        const Shared<const Mesh>& mesh = renderer->GetMesh();
        if ((camera.m_layers >> object.Layer() & 1) == 0 || !mesh || mesh->Indices().empty() ||
            !IsInView(clip, object.WorldMatrix(), mesh->Radius()))
            continue;
        const float distance = (view * object.WorldMatrix()[3]).z;
        for (const Shared<Material>& material : renderer->Materials())
            if (material)
                items.push_back({renderer, material.get(), distance});
    }
    std::ranges::stable_sort(items, [](const Item& one, const Item& other) { return one.ComesBefore(other); });
    return items;
}

} // namespace

void ScenePass::Begin(const PixelBox& box)
{
    m_box = box;
    m_isDepthUsed = true;
}

void ScenePass::Clear(const Camera& camera, const Vec2& target, bool needsDepth)
{
    m_isDepthUsed |= camera.m_clear != ClearMode::Nothing;     // cleared when somebody needs it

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
    Clear(camera, target, !items.empty());
    for (const Item& item : items) {
        between(item.m_material->Queue());
        glEnable(GL_DEPTH_TEST);
        glDepthMask(item.m_material->GetShader().m_blend == Blend::Replace);
        const SceneObject& object = item.m_renderer->Object();
        const glm::mat4& world = object.WorldMatrix();
        const Program& program = m_programs.Use(*item.m_material, 0, Drawn::Surface);
        program.Set("u_world", world);
        program.Set("u_clip", clip);
        program.Set("u_turn", glm::transpose(glm::inverse(glm::mat3(world))));
        program.Set("u_place", Vec4(item.m_material->m_textureOffset, item.m_material->m_textureScale));
        const Light* light = Light::For(object.Layer());
        const Color color = light ? light->m_color : Color{0, 0, 0, 0};
        program.Set("u_toLight", light ? -light->Object().Forward() : Vec3(0, 1, 0));
        program.Set("u_light", Vec3(color.r, color.g, color.b) * (light ? light->m_intensity : 0));
        program.Set("u_ambient", kAmbient);
        GpuMesh::Of(*item.m_renderer->GetMesh()).Draw();
    }
    glBindVertexArray(0);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    between(std::numeric_limits<int>::max());
}

} // namespace engine
