/*
 * Draws the surfaces and the sky that a camera sees with OpenGL ES, and keeps GPU copies of the
 * meshes it draws. Draw builds a CameraView, lets Clear set the viewport and wipe what is needed,
 * then takes the surfaces in the view's order through DrawSurface, which picks a program, fills
 * its uniforms and draws through GpuMesh. Begin belongs before the cameras of a picture, because
 * m_isDepthUsed carries over from one camera to the next and decides which of them clears the
 * depth. Announce runs hooks that may change the scene, so it belongs before Draw.
 */
#include "engine/draw/gles/ScenePass.h"

#include <algorithm>
#include <limits>

#include <GLES3/gl3.h>

#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Skybox.h"
#include "engine/draw/gles/QualityLevel.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

constexpr Vec3 kAmbient{0.5f, 0.48f, 0.56f};

class GpuMesh final : public Mesh::Device {
public:
    /// Uploads what has changed.
    static const GpuMesh& Of(const Mesh& mesh)
    {
        auto* device = static_cast<GpuMesh*>(mesh.m_device.get());
        // Names made on another Gpu mean nothing on the current one, so such a device is replaced.
        // The new one starts at version 0 and is filled just below when the mesh's version
        // differs.
        if (!device || !device->m_array.IsOf(Gpu::Current())) {
            device = new GpuMesh;
            mesh.m_device.reset(device);
        }
        if (device->m_version != mesh.Version())
            device->Upload(mesh);
        return *device;
    }
    void Draw(const SubMesh& part) const
    {
        glBindVertexArray(*m_array);
        glDrawElements(GL_TRIANGLES, static_cast<int>(part.m_count), GL_UNSIGNED_INT,
            reinterpret_cast<const void*>(part.m_first * sizeof(u32)));
    }
    /// The part's triangles that have an outline, if the outline's width depends on the corners.
    SubMesh Outlined(const SubMesh& part) const
    {
        // m_first serves as the key: OutlinedFirst shortens a part but leaves its start alone. If
        // no entry matches, the part comes back unchanged.
        const auto found = std::ranges::find(m_outlined, part.m_first, &SubMesh::m_first);
        return found == m_outlined.end() ? part : *found;
    }

private:
    GpuMesh()
    {
        glBindVertexArray(*m_array);
        glBindBuffer(GL_ARRAY_BUFFER, *m_corners);
        // The pointer call records the buffer bound to GL_ARRAY_BUFFER at that moment, so
        // m_corners must be bound first. Types other than float are normalised: a colour byte of
        // 255 reaches the shader as 1.0.
        const auto attribute = [](u32 place, int count, GLenum type, std::size_t offset) {
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(
                place, count, type, type != GL_FLOAT, sizeof(MeshVertex), reinterpret_cast<const void*>(offset));
        };
        attribute(0, 3, GL_FLOAT, offsetof(MeshVertex, m_position));
        attribute(1, 3, GL_FLOAT, offsetof(MeshVertex, m_normal));
        attribute(2, 2, GL_FLOAT, offsetof(MeshVertex, m_uv));
        attribute(3, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, m_color));
    }
    void Upload(const Mesh& mesh)
    {
        const bool isFirst = m_version == 0;
        const auto fill = [&]<class T>(GLenum target, u32 buffer, const std::vector<T>& values) {
            glBindBuffer(target, buffer);
            glBufferData(target, static_cast<GLsizeiptr>(values.size() * sizeof(T)), values.data(),
                isFirst ? GL_STATIC_DRAW : GL_STREAM_DRAW);
        };
        // The element buffer's binding is part of the vertex array's state, so the array has to be
        // bound before the indices are filled, or another mesh's array would take them.
        glBindVertexArray(*m_array);
        fill(GL_ARRAY_BUFFER, *m_corners, mesh.Vertices());
        m_version = mesh.Version();
        // A change of vertices alone stops here; indices, outline parts and skin are renewed only
        // with a new indices version.
        if (std::exchange(m_indicesVersion, mesh.IndicesVersion()) == mesh.IndicesVersion())
            return;
        fill(GL_ELEMENT_ARRAY_BUFFER, *m_indices, mesh.Skin() ? OutlinedFirst(mesh) : mesh.Indices());
        for (const u32 place : {4, 5})
            (mesh.Skin() ? glEnableVertexAttribArray : glDisableVertexAttribArray)(place);
        if (!mesh.Skin())
            return;
        using Vertex = MeshSkin::Vertex;
        m_skin = GpuName(Gpu::Kind::Buffer);
        fill(GL_ARRAY_BUFFER, *m_skin, mesh.Skin()->m_vertices);
        glVertexAttribIPointer(4, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), nullptr);
        glVertexAttribPointer(5, 4, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<const void*>(offsetof(Vertex, m_weights)));
    }

    /// A figure's triangles. Within each part those whose corners give the outline no width come last.
    std::vector<u32> OutlinedFirst(const Mesh& mesh)
    {
        using Triangle = std::array<u32, 3>;
        std::vector<u32> indices = mesh.Indices();
        m_outlined = mesh.SubMeshes();
        if (m_outlined.empty())
            m_outlined.push_back({0, static_cast<u32>(indices.size())});
        for (SubMesh& part : m_outlined) {
            const std::span triangles(reinterpret_cast<Triangle*>(indices.data() + part.m_first), part.m_count / 3);
            // One corner with a non-zero low byte keeps a triangle in front. A part of 30 indices
            // with 4 such triangles out of 10 ends up with an m_count of 12 in m_outlined, while
            // the mesh's own part still draws all 10.
            const auto without = std::stable_partition(triangles.begin(), triangles.end(), [&](const Triangle& corners) {
                return std::ranges::any_of(corners, [&](u32 corner) { return (mesh.Vertices()[corner].m_color & 0xFF) != 0; });
            });
            part.m_count = static_cast<u32>(without - triangles.begin()) * 3;
        }
        return indices;
    }

    GpuName m_array{Gpu::Kind::VertexArray}, m_corners{Gpu::Kind::Buffer}, m_indices{Gpu::Kind::Buffer}, m_skin;
    std::vector<SubMesh> m_outlined; // the parts of a figure without what has no outline
    u32 m_version = 0, m_indicesVersion = 0;
};

/// The interface's draw calls of lower queues lie below the surface.
int QueueAmongWidgets(const SeenSurface& surface)
{
    using Limits = std::numeric_limits<int>;
    const int order = surface.SortingOrder();
    return order == 0 ? surface.m_material->Queue() : order < 0 ? Limits::min() : Limits::max();
}

void SetLight(const Program& program, int layer)
{
    const Light* light = Light::For(layer);
    const Color color = light ? light->m_color : Color{0, 0, 0, 0};
    program.Set("u_toLight", light ? -light->Object().Forward() : Vec3(0, 1, 0));
    program.Set("u_light", Vec3(color.r, color.g, color.b) * (light ? light->m_intensity : 0));
    program.Set("u_ambient", kAmbient);
}

/// Whether a part of it may be within an arm's length of the lens. Effects may stand there on purpose, and so may what is too
/// large to be walked around.
bool IsAtHand(const SeenSurface& surface)
{
    // Takes the gap from m_distance to m_farEnd as the radius. With 1.0 and 1.5 it is 0.5, so the
    // near side lies at 0.5, which is less than kArm, and the surface is at hand.
    constexpr float kArm = 0.7f, kLargest = 3;
    const float radius = surface.m_farEnd - surface.m_distance;
    return !surface.IsBlended() && surface.m_farEnd > 0 && radius < kLargest && surface.m_distance - radius < kArm;
}

bool IsMirrored(const glm::mat4& matrix) { return glm::determinant(glm::mat3(matrix)) < 0; }

} // namespace

void ScenePass::Announce(Camera& camera)
{
    const CameraView view(camera);
    std::vector<std::pair<Ref<Component>, DrawHook*>> hooks; // they may change the scene
    for (ObjectRenderer* renderer : ObjectRenderer::All())
        for (const Own<Component>& component : renderer->Object().Components())
            if (auto* hook = dynamic_cast<DrawHook*>(component.get()); hook && view.Sees(*renderer))
                hooks.emplace_back(component.get(), hook);
    // Each hook is checked again right before its call, since one that ran earlier may have
    // removed or disabled it.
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
    // The exchange runs only if depth is needed, so a camera that needs none hands the pending
    // clear on. After A clears colour and draws, B with ClearMode::Nothing is tested against A's
    // depths; had A needed no depth, B would clear it.
    const bool clearsDepth = needsDepth && std::exchange(m_isDepthUsed, false);
    const bool clearsColor = camera.m_clear == ClearMode::Color || camera.m_clear == ClearMode::Skybox;
    const u32 what = (clearsColor ? GL_COLOR_BUFFER_BIT : 0) | (clearsDepth ? GL_DEPTH_BUFFER_BIT : 0);
    if (what == 0)
        return;
    const Color& color = camera.m_background;
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    // glClear obeys the depth mask but not the viewport, so writing is switched on and the scissor
    // box confines the clear to the camera's part of m_box.
    glDepthMask(GL_TRUE);
    PixelBox{x, y, x + width, y + height}.CutTo(m_box).Scissor();
    glClear(what);
    glDisable(GL_SCISSOR_TEST);
}

void ScenePass::DrawSky(const Material& sky, const CameraView& view, bool isBehindDepths)
{
    (isBehindDepths ? glEnable : glDisable)(GL_DEPTH_TEST);
    glDepthMask(GL_FALSE);
    // Sky exactly as deep as the stored depth still passes, which GL_LESS would reject. GL_LESS is
    // put back at the end because the surfaces count on it.
    glDepthFunc(GL_LEQUAL);
    const Program& program = m_programs.Use(sky, {.m_drawn = Drawn::Sky});
    // Reducing the view to its 3x3 part drops the camera's position, so the sky turns with the
    // camera but does not shift as it moves.
    program.Set("u_unproject", glm::inverse(view.m_projection * glm::mat4(glm::mat3(view.m_view))));
    m_programs.CoverTarget();
    glDepthFunc(GL_LESS);
}

void ScenePass::DrawSurface(const SeenSurface& surface, int pass, const CameraView& view, float height, bool dissolves)
{
    const SceneObject& object = surface.m_renderer->Object();
    const Material& material = *surface.m_material;
    const std::span<const Vec4> joints = surface.m_renderer->JointRows();
    // Compared below with the object's own mirroring: neither or both give GL_CW, exactly one
    // gives GL_CCW.
    const bool isInMirror = IsMirrored(view.m_view);
    const Program& program = m_programs.Use(
        material, {joints.empty() ? Drawn::Surface : Drawn::Skin, pass, isInMirror, dissolves, &surface.m_renderer->Overrides()});
    // Each mirroring turns the corners' way round.
    glFrontFace(isInMirror == IsMirrored(object.WorldMatrix()) ? GL_CW : GL_CCW);
    if (joints.empty())
        program.Set("u_world", object.WorldMatrix());
    else
        glUniform4fv(program.Place("u_joints[0]"), static_cast<int>(joints.size()), &joints[0].x);
    program.Set("u_view", view.m_view);
    program.Set("u_clip", view.m_clip);
    program.Set("u_scale", object.Scale());
    program.Set("u_place", Vec4(material.m_textureOffset, material.m_textureScale));
    if (pass == 1) {
        const glm::mat4 camera = glm::inverse(view.m_view);
        const bool isOrthographic = view.m_projection[2][3] == 0; // then the eye is a direction
        program.Set("u_eye", isOrthographic ? -camera[2] : camera[3]);
        // The height of one pixel in the world at distance 1: with a field of view of 90 degrees,
        // where [1][1] is 1, and a height of 1000 it is 0.002.
        program.Set("u_pixelHeight", 2 / (view.m_projection[1][1] * height));
    }
    if (program.Place("u_light") >= 0)
        SetLight(program, object.Layer());
    const GpuMesh& mesh = GpuMesh::Of(*surface.m_mesh);
    const bool isOutline = pass == 1 && !material.GetShader().m_functions.empty();
    const SubMesh part = isOutline ? mesh.Outlined(surface.m_indices) : surface.m_indices;
    mesh.Draw(part);
    KeepRasteriserBusy(part.m_count);
}

void ScenePass::Rehearse(const Material& material, const Programs::Usage& usage)
{
    glEnable(GL_DEPTH_TEST);
    glDepthMask(material.GetShader().m_blend == Blend::Replace);
    // The zero matrix brings all corners to one point, which leaves no area to fill.
    m_programs.Use(material, usage).Set("u_clip", glm::mat4(0));
    GpuMesh::Of(*Mesh::Shape(MeshShape::Quad)).Draw({0, 3});
    glBindVertexArray(0);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
}

/// A software renderer only collects triangles until it is flushed, and its threads stand idle meanwhile.
void ScenePass::KeepRasteriserBusy(u32 indices)
{
    constexpr u32 kIndicesPerFlush = 45'000;
    // 45,000 indices are 15,000 triangles. On a software renderer, draws of 30,000 and 20,000
    // indices add up to 50,000, so the second one flushes and the count restarts at 0.
    m_unflushedIndices += indices;
    if (m_unflushedIndices < kIndicesPerFlush || !Gpu::Current()->IsSoftware())
        return;
    m_unflushedIndices = 0;
    glFlush();
}

void ScenePass::Draw(const Camera& camera, const Vec2& target, const Between& between)
{
    const CameraView view(camera);
    const std::vector<SeenSurface> surfaces = view.Surfaces();
    const float height = target.y * camera.m_viewport.w;
    Clear(camera, target, !surfaces.empty() || camera.DepthTarget());
    const bool hasOutlines = !QualityLevel::Current().SavesOnCrowd(camera);

    // The sky waits for the solid surfaces, so that only the pixels which they leave are shaded.
    const Material* sky = Skybox::Of(camera);
    // When others draw in between, the sky must come first or it would cover their work. Without
    // surfaces the depth may not have been cleared, so the sky is drawn untested.
    if (sky && (between || surfaces.empty()))
        DrawSky(*std::exchange(sky, nullptr), view, false);
    for (const SeenSurface& surface : surfaces) {
        const Shader& shader = surface.m_material->GetShader();
        // The first surface that blends needs the sky behind it already. The exchange empties the
        // pointer, so the sky is drawn once.
        if (sky && shader.m_blend != Blend::Replace)
            DrawSky(*std::exchange(sky, nullptr), view, true);
        if (between)
            between(QueueAmongWidgets(surface));
        glEnable(GL_DEPTH_TEST);
        glDepthMask(shader.m_blend == Blend::Replace);
        const bool dissolves = !camera.Target() && IsAtHand(surface);
        DrawSurface(surface, 0, view, height, dissolves);
        // Only figures, meaning surfaces with joint rows, lose their outline when the quality
        // level saves on crowds.
        const bool isFigure = !surface.m_renderer->JointRows().empty();
        if (shader.m_isOutlined && (hasOutlines || !isFigure) && surface.m_material->GetFloat("_OutlineWidth") > 0)
            DrawSurface(surface, 1, view, height, dissolves);
    }
    if (sky)
        DrawSky(*sky, view, true);
    // Unbound so that later buffer bindings cannot alter a mesh's vertex array. The depth state is
    // reset before the last call of between, which lets others draw all that is left.
    glBindVertexArray(0);
    glDisable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    if (between)
        between(std::numeric_limits<int>::max());
}

} // namespace engine
