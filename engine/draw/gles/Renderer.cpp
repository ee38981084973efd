#include "engine/draw/Renderer.h"

#include <algorithm>
#include <limits>

#include <GLES3/gl3.h>

#include "engine/base/Format.h"
#include "engine/draw/ImageEffect.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/gles/InterfacePass.h"
#include "engine/draw/gles/ScenePass.h"
#include "engine/scene/Loop.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"

namespace engine {

namespace {

struct CurrentRenderer {
    Renderer* m_renderer = nullptr;
};

std::vector<ImageEffect*> EffectsOf(const Camera& camera)
{
    std::vector<ImageEffect*> effects;
    for (const Own<Component>& component : camera.Object().Components())
        if (auto* effect = dynamic_cast<ImageEffect*>(component.get()); effect && effect->IsActive())
            effects.push_back(effect);
    return effects;
}

bool HasEffects(const std::vector<Camera*>& cameras)
{
    return std::ranges::any_of(cameras, [](const Camera* camera) { return !EffectsOf(*camera).empty(); });
}

/// Makes the context and what hangs on it reachable before the members that need it are made.
struct GpuInForce {
    GpuInForce()
    {
        int major = 0;
        glGetIntegerv(GL_MAJOR_VERSION, &major);
        if (major < 3)
            throw std::runtime_error("the graphics driver offers no OpenGL ES 3");
        Gpu::SetCurrent(std::make_shared<Gpu>());
    }
    ~GpuInForce() { Gpu::SetCurrent(nullptr); }
};

} // namespace

struct Renderer::State {
    GpuInForce m_gpu;
    Programs m_programs;
    ScenePass m_scene{m_programs};
    InterfacePass m_interface{m_programs.White()};
    GpuName m_noCorners{Gpu::Kind::VertexArray};
    u64 m_lastMark = 0;
    bool m_hasLast = false;

    void TakeInterface();
    u64 MarkOf(const std::vector<Camera*>& cameras) const;
    void DrawInto(const Shared<Texture>& target);              // none: the window
    void DrawCameras(const std::vector<Camera*>& cameras, const Shared<Texture>& target);
    void ApplyEffects(const Camera& camera, const Shared<Texture>& target);
    void DrawTargets(const std::vector<Camera*>& all);
};

Renderer::Renderer() : m_state(std::make_unique<State>())
{
    glFrontFace(GL_CW);
    glDisable(GL_DITHER);
    Single<CurrentRenderer>().m_renderer = this;
}

Renderer::~Renderer() { Single<CurrentRenderer>().m_renderer = nullptr; }

Renderer* Renderer::Current() { return Single<CurrentRenderer>().m_renderer; }

int Renderer::BatchCount() const { return m_state->m_interface.BatchCount(); }
void Renderer::ForgetLastFrame() { m_state->m_hasLast = false; }

void Renderer::State::TakeInterface()
{
    const UIRoot* root = UIRoot::Current();
    const Vec2 size = root ? root->Size() : Screen::Size();
    m_interface.Take(Single<UISystem>().DrawCalls(), size, static_cast<float>(Screen::Height()) / size.y);
}

/// 0 when the picture is certain to change.
u64 Renderer::State::MarkOf(const std::vector<Camera*>& cameras) const
{
    if (!MeshRenderer::All().empty() || HasEffects(cameras))
        return 0;
    u64 mark = m_interface.Mark() * 31 + static_cast<u64>(Screen::Width()) * 65536 + static_cast<u64>(Screen::Height());
    for (const Camera* camera : cameras) {
        const Color& color = camera->m_background;
        for (const u64 part : {static_cast<u64>(Packed(color)), static_cast<u64>(camera->m_clear), static_cast<u64>(camera->m_viewport.x * 4096),
                               static_cast<u64>(camera->m_viewport.y * 4096), static_cast<u64>(camera->m_viewport.z * 4096),
                               static_cast<u64>(camera->m_viewport.w * 4096), static_cast<u64>(camera->Target() != nullptr)})
            mark = (mark ^ part) * 0x9E3779B97F4A7C15u;
    }
    return mark | 1;
}

bool Renderer::DrawFrame()
{
    Gpu::Current()->EmptyTrash();
    const std::vector<Camera*> cameras = Camera::All();
    m_state->TakeInterface();
    const u64 mark = m_state->MarkOf(cameras);
    if (mark != 0 && m_state->m_hasLast && mark == m_state->m_lastMark)
        return false;
    m_state->m_lastMark = mark;
    m_state->m_hasLast = true;
    m_state->DrawInto(nullptr);
    return true;
}

void Renderer::DrawScreen(const Shared<Texture>& target)
{
    m_state->TakeInterface();
    m_state->DrawInto(target);
}

void Renderer::State::DrawInto(const Shared<Texture>& target)
{
    std::vector<Camera*> cameras = Camera::All();
    DrawTargets(cameras);
    std::erase_if(cameras, [](const Camera* camera) { return camera->Target() != nullptr; });
    if (target || !HasEffects(cameras)) {
        DrawCameras(cameras, target);
        return;
    }
    const Shared<Texture> aside = Texture::Target(Screen::Width(), Screen::Height());   // effects read what was drawn
    DrawCameras(cameras, aside);
    Blit(aside, nullptr);
}

void Renderer::State::DrawTargets(const std::vector<Camera*>& all)
{
    for (Camera* camera : all)
        if (const Shared<Texture> target = camera->Target()) {
            GpuTexture::Of(*target).DrawInto(true);
            m_scene.Draw(*camera, Vec2(target->Width(), target->Height()), [](int) {});
            ApplyEffects(*camera, target);
        }
}

void Renderer::State::DrawCameras(const std::vector<Camera*>& cameras, const Shared<Texture>& target)
{
    const auto drawInto = [&] {
        if (target)
            return GpuTexture::Of(*target).DrawInto(true);
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, Screen::Width(), Screen::Height());
    };
    drawInto();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    m_interface.Begin(Screen::Size());

    const Camera* const showsInterface = Single<UISystem>().InterfaceCamera();
    for (const Camera* camera : cameras) {
        m_scene.Draw(*camera, Screen::Size(), [&](int queue) {
            if (camera == showsInterface)
                m_interface.DrawBelow(queue);
        });
        if (target) {
            ApplyEffects(*camera, target);
            drawInto();
        }
    }
    m_interface.DrawBelow(std::numeric_limits<int>::max());    // without a camera of its own it covers everything
}

void Renderer::State::ApplyEffects(const Camera& camera, const Shared<Texture>& target)
{
    for (ImageEffect* effect : EffectsOf(camera)) {
        const Shared<Texture> changed = Texture::Target(target->Width(), target->Height());
        Loop::Guarded("an image effect", [&] {
            effect->Apply(target, changed);
            Blit(changed, target);
        });
    }
}

bool ImageEffect::AreSupported() { return Renderer::Current(); }

void Blit(const Shared<const Texture>& source, const Shared<Texture>& target, const Material* material, int pass)
{
    Renderer* renderer = Renderer::Current();
    if (!renderer || !source)
        return;
    renderer->DrawPicture(source, target, material, pass);
}

void Renderer::DrawPicture(const Shared<const Texture>& source, const Shared<Texture>& target, const Material* material, int pass)
{
    Material used = material ? *material : Material("Unlit");
    used.SetTexture("_MainTex", source);
    if (target) {
        GpuTexture::Of(*target).DrawInto(false);
    } else {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, Screen::Width(), Screen::Height());
    }
    const Program& program = m_state->m_programs.Use(used, pass, Drawn::Picture);
    program.Set("u_pixel", 1.0f / Vec2(source->Width(), source->Height()));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glBindVertexArray(*m_state->m_noCorners);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glBindVertexArray(0);
}

} // namespace engine
