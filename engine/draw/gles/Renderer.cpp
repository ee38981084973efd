#include "engine/draw/Renderer.h"

#include <algorithm>
#include <limits>

#include <GLES3/gl3.h>
#include <malloc.h>

#include "engine/base/Format.h"
#include "engine/draw/ImageEffect.h"
#include "engine/draw/ObjectRenderer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/draw/Skybox.h"
#include "engine/draw/gles/InterfacePass.h"
#include "engine/draw/gles/QualityLevel.h"
#include "engine/draw/gles/ScenePass.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"

namespace engine {

namespace {

struct CurrentRenderer {
    std::atomic<Renderer*> m_renderer = nullptr; // Workers ask whether there is one.
};

std::vector<ImageEffect*> EffectsOf(const Camera& camera)
{
    std::vector<ImageEffect*> effects;
    for (const Own<Component>& component : camera.Object().Components())
        if (auto* effect = dynamic_cast<ImageEffect*>(component.get()); effect && effect->IsActive())
            effects.push_back(effect);
    return effects;
}

bool HasEffects(std::span<Camera* const> cameras)
{
    return std::ranges::any_of(cameras, [](const Camera* camera) { return !camera->Target() && !EffectsOf(*camera).empty(); });
}

/// Whether nothing is left of what was drawn before this camera.
bool CoversAll(const Camera& camera)
{
    return camera.m_viewport == Vec4(0, 0, 1, 1) && (camera.m_clear == ClearMode::Color || camera.m_clear == ClearMode::Skybox);
}

/// Whether the effects change nothing but the camera's own picture.
bool HasOwnPicture(const Camera& camera) { return CoversAll(camera) && &camera != Single<UISystem>().InterfaceCamera(); }

bool HasTriangles() { return std::ranges::any_of(ObjectRenderer::All(), &ObjectRenderer::IsShown); }

bool HasSky(const std::vector<Camera*>& cameras)
{
    return std::ranges::any_of(cameras, [](const Camera* camera) { return Skybox::Of(*camera) != nullptr; });
}

/// Counts the screen's first cameras that show the scene. Those after them show the interface and what belongs to it.
std::size_t CountSceneCameras(const std::vector<Camera*>& onScreen)
{
    const Camera* const showsInterface = Single<UISystem>().InterfaceCamera();
    const auto end = std::ranges::find_if(onScreen, [&](const Camera* camera) {
        return camera == showsInterface || (camera->m_isOrthographic && camera->m_clear != ClearMode::Nothing);
    });
    return static_cast<std::size_t>(end - onScreen.begin());
}

Vec2 SceneSize(std::span<Camera* const> cameras)
{
    const QualityLevel& level = QualityLevel::Current();
    const bool isCrowded = std::ranges::any_of(cameras, [&](const Camera* camera) { return level.SavesOnCrowd(*camera); });
    const int rows = isCrowded ? level.m_crowdRows : level.m_sceneRows;
    if (rows == 0 || Screen::Height() <= rows)
        return Screen::Size();
    return {std::max(Screen::Width() * rows / Screen::Height(), 1), rows};
}

/// Clears what the first of the cameras would leave as it was.
void ClearBelow(std::span<Camera* const> cameras, const PixelBox& box)
{
    if (!cameras.empty() && CoversAll(*cameras.front()))
        return;
    box.Scissor();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

/// Temporary targets. One that nobody has asked for in a while is freed.
class TargetPool {
public:
    /// Those with samples, whose buffers are large, stay for who needs them.
    Shared<Texture> Take(int width, int height, int samples = 1)
    {
        auto found = std::ranges::find_if(m_kept, [&](const Kept& kept) {
            const Texture& target = *kept.m_target;
            return kept.m_target.use_count() == 1 && target.Width() == width && target.Height() == height &&
                   target.Samples() == samples;
        });
        if (found == m_kept.end()) {
            found = m_kept.insert(found, {Texture::Target(width, height)});
            found->m_target->SetSamples(samples);
        }
        found->m_frame = Clock::Frame();
        return found->m_target;
    }
    void DropUnused(i64 framesKept = 30)
    {
        std::erase_if(m_kept, [&](const Kept& kept) { return Clock::Frame() > kept.m_frame + framesKept; });
    }

private:
    struct Kept {
        Shared<Texture> m_target;
        i64 m_frame = 0;
    };
    std::vector<Kept> m_kept;
};

/// The same for cameras that clear their pictures alike.
u64 MarkOf(const std::vector<Camera*>& cameras)
{
    u64 mark = 0;
    const auto mix = [&](u64 part) { mark = (mark ^ part) * 0x9E3779B97F4A7C15u; };
    for (const Camera* camera : cameras) {
        mix(reinterpret_cast<std::uintptr_t>(camera->Target().get()));
        mix(Packed(camera->m_background) * u64{4} + static_cast<u64>(camera->m_clear));
        for (int side = 0; side < 4; ++side)
            mix(static_cast<u64>(camera->m_viewport[side] * 65536));
    }
    return mark;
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
    InterfacePass m_interface{m_programs};

    Shared<Texture> m_shown; // the window's picture, while only the interface changes
    TargetPool m_targets;
    u64 m_shownMark = 0;
    bool m_wasStill = false;
    bool m_isWindowLost = true;

    void TakeInterface();
    void DrawTargets(const std::vector<Camera*>& all);
    void DrawTarget(Camera& camera);
    void DrawCameras(const std::vector<Camera*>& all, const Shared<Texture>& target, const PixelBox& box);
    Shared<Texture> DrawSceneApart(std::span<Camera* const> cameras, const Shared<Texture>& shownIn);
    void CoverWith(const Shared<const Texture>& picture, const Material* material = nullptr, int pass = 0);
    void DrawCamera(Camera& camera, const Shared<Texture>& target, const Vec2& size, const std::function<void()>& drawInto,
        const ScenePass::Between& between = nullptr);
    void DrawForEffects(const Camera& camera, const Shared<Texture>& target, const Vec2& size);
    void ApplyEffects(const Camera& camera, const Shared<Texture>& target);
    void Apply(ImageEffect& effect, const Shared<Texture>& source, const Shared<Texture>& target);
    Shared<Texture> TakeReduced(const Vec2& size, int reduction);
    Shared<Texture> Reduced(const Shared<Texture>& picture, ImageEffect& effect);
};

Renderer::Renderer() : m_state(std::make_unique<State>())
{
    glDisable(GL_DITHER);
    glReleaseShaderCompiler(); // A few megabytes. It comes back with the next shader.
    Single<CurrentRenderer>().m_renderer = this;
}

Renderer::~Renderer() { Single<CurrentRenderer>().m_renderer = nullptr; }

Renderer* Renderer::Current() { return Single<CurrentRenderer>().m_renderer; }

bool Renderer::IsSoftware() const { return Gpu::Current()->IsSoftware(); }
int Renderer::BatchCount() const { return m_state->m_interface.BatchCount(); }
int Renderer::ProgramCount() const { return m_state->m_programs.Count(); }
void Renderer::ForgetWindow() { m_state->m_isWindowLost = true; }

void Renderer::PrepareShaders()
{
    ScenePass& scene = m_state->m_scene;
    const Texture picture(4, 4); // It has mipmaps, as the pictures of effects do.
    const auto rehearseAll = [&] {
        for (const ObjectRenderer* renderer : Single<Scene>().FindComponents<ObjectRenderer>(Inactive::Include))
            for (const Shared<Material>& material : renderer->Materials())
                if (material && !dynamic_cast<const SkinnedMeshRenderer*>(renderer))
                    scene.Rehearse(*material, {.m_overrides = &renderer->Overrides()});
        for (const char* shader : {"Unlit/Transparent", "Unlit/Additive"}) {
            scene.Rehearse(Material(shader), {});
            scene.Rehearse(Material(shader), {.m_mainTexture = &picture});
        }
    };
    GpuTexture::Of(*TakeTarget(1, 1)).DrawInto(true);
    rehearseAll();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    rehearseAll();
    m_state->TakeInterface();
    m_state->m_interface.PreparePictures();
}

void Renderer::FreeUnused()
{
    m_state->m_targets.DropUnused(0);
    Gpu::Current()->EmptyTrash();
    glReleaseShaderCompiler(); // It comes back with the next shader.
    if (IsSoftware()) {
        // Mesa's software renderer notes each picture that it draws in a list, and frees deleted textures when it takes their
        // list anew. Small pictures that follow each other faster than it finishes them go through the lists. They must not fill
        // all 64: from then on it would draw one picture after the other, and a full room would take a quarter longer.
        constexpr int kPictures = 48;
        glFinish();
        GpuTexture::Of(*TakeTarget(16, 16)).DrawInto(false);
        for (int i = 0; i < kPictures; ++i) {
            glClear(GL_COLOR_BUFFER_BIT);
            glFlush();
        }
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        // The renderer frees what tells that a picture is finished while one of its threads may still be unlocking it. That
        // thread has to be through before the allocator joins free blocks, or it writes into the allocator's own lists.
        glFinish();
    }
    malloc_trim(0);
}

void Renderer::State::TakeInterface()
{
    const UIRoot* root = UIRoot::Current();
    const Vec2 size = root ? root->Size() : Screen::Size();
    m_interface.Take(Single<UISystem>().DrawCalls(), size, Screen::Size());
}

bool Renderer::DrawFrame()
{
    State& state = *m_state;
    state.m_targets.DropUnused();
    Gpu::Current()->EmptyTrash();
    const std::vector<Camera*> cameras = Camera::All();
    state.TakeInterface();
    const bool wasLost = std::exchange(state.m_isWindowLost, false);
    const PixelBox all = PixelBox::Of(Screen::Size());

    const bool hasEffects = HasEffects(cameras), isStill = !HasTriangles() && !HasSky(cameras) && !hasEffects;
    const u64 mark = MarkOf(cameras);
    PixelBox box = state.m_interface.TakeChanges();
    if (!std::exchange(state.m_wasStill, isStill) || !isStill || !state.m_shown || mark != state.m_shownMark) {
        state.DrawTargets(cameras);
        box = all;
    }
    state.m_shownMark = mark;
    // Effects on what several cameras have drawn read it, which a window does not allow.
    const bool readsWindow = std::ranges::any_of(cameras,
        [](const Camera* camera) { return !camera->Target() && !HasOwnPicture(*camera) && !EffectsOf(*camera).empty(); });
    if (!isStill && !readsWindow) { // all of it changes all the time: straight into the window
        state.m_shown = nullptr;
        state.DrawCameras(cameras, nullptr, all);
        return true;
    }
    if (!state.m_shown || Vec2(state.m_shown->Width(), state.m_shown->Height()) != Screen::Size()) {
        state.m_shown = Texture::Target(Screen::Width(), Screen::Height());
        box = all;
    }
    if (!box.IsEmpty())
        state.DrawCameras(cameras, state.m_shown, box);
    else if (!wasLost)
        return false;
    GpuTexture::Of(*state.m_shown).CopyToWindow();
    return true;
}

void Renderer::DrawScreen(const Shared<Texture>& target)
{
    const std::vector<Camera*> cameras = Camera::All();
    m_state->TakeInterface();
    m_state->DrawTargets(cameras);
    m_state->DrawCameras(cameras, target, PixelBox::Of(Screen::Size()));
}

void Renderer::DrawTarget(Camera& camera) { m_state->DrawTarget(camera); }

void Renderer::State::DrawTargets(const std::vector<Camera*>& all)
{
    for (Camera* camera : all)
        if (camera->Target())
            DrawTarget(*camera);
}

void Renderer::State::DrawTarget(Camera& camera)
{
    const Shared<Texture> target = camera.Target();
    const Vec2 size(target->Width(), target->Height());
    ScenePass::Announce(camera);
    const int samples = camera.DepthTarget() ? 1 : std::min(target->Samples(), QualityLevel::Current().m_targetSamples);
    if (samples > 1)
        GpuTexture::Of(*target).DrawIntoSamples(samples, GL_RGBA8);
    else
        GpuTexture::Of(*target).DrawInto(true, camera.DepthTarget().get());
    ScenePass pass(m_programs); // the screen's own may be half done
    pass.Begin(PixelBox::Of(size));
    pass.Draw(camera, size);
    if (samples > 1)
        GpuTexture::Of(*target).Resolve();
    ApplyEffects(camera, target);
}

/// Draws the scene into a target of its own if the quality level wants it smaller or multisampled. Otherwise it returns null.
/// What it returns has to be stretched over the target in which the scene is shown, or over the window.
/// Before a scene with effects stand single figures, which are as smooth as those in windows.
Shared<Texture> Renderer::State::DrawSceneApart(std::span<Camera* const> cameras, const Shared<Texture>& shownIn)
{
    const QualityLevel& level = QualityLevel::Current();
    const Vec2 size = SceneSize(cameras);
    const bool hasFigures = cameras.size() > 1 && HasEffects(cameras.first(cameras.size() - 1));
    const int samples = hasFigures ? std::max(level.m_sceneSamples, level.m_targetSamples) : level.m_sceneSamples;
    if (cameras.empty() || !HasTriangles() || (size == Screen::Size() && samples == 1))
        return nullptr;
    const Shared<Texture> target = m_targets.Take(static_cast<int>(size.x), static_cast<int>(size.y), samples);
    GpuTexture& device = GpuTexture::Of(*target);
    // Samples that become pixels on their way there save a copy.
    const u32 ofShown = shownIn ? GL_RGBA8 : Gpu::Current()->SamplesForWindow();
    const bool isResolvedLast = size == Screen::Size() && ofShown != 0;
    const auto drawInto = [&] {
        samples > 1 ? device.DrawIntoSamples(samples, isResolvedLast ? ofShown : GL_RGBA8) : device.DrawInto(true);
    };
    drawInto();
    ClearBelow(cameras, PixelBox::Of(size));
    m_scene.Begin(PixelBox::Of(size));
    for (Camera* camera : cameras)
        DrawCamera(*camera, target, size, drawInto);
    if (!isResolvedLast)
        device.Resolve();
    return target;
}

/// Draws a camera with its effects. Without a target it draws into the window.
void Renderer::State::DrawCamera(Camera& camera, const Shared<Texture>& target, const Vec2& size,
    const std::function<void()>& drawInto, const ScenePass::Between& between)
{
    const bool hasEffects = !EffectsOf(camera).empty();
    ScenePass::Announce(camera);
    if (hasEffects && HasOwnPicture(camera))
        return DrawForEffects(camera, target, size);
    drawInto();
    m_scene.Draw(camera, size, between);
    if (!hasEffects || !target)
        return;
    const bool hasSamples = GpuTexture::Of(*target).Resolve();
    ApplyEffects(camera, target);
    if (hasSamples) { // They lack the changed picture.
        drawInto();
        CoverWith(target);
    }
}

/// Covers the target with what a camera's effects make of its picture, which is drawn no finer than they show it.
void Renderer::State::DrawForEffects(const Camera& camera, const Shared<Texture>& target, const Vec2& size)
{
    const std::vector<ImageEffect*> effects = EffectsOf(camera);
    Shared<Texture> picture = TakeReduced(size, effects.front()->Reduction());
    const Vec2 drawn(picture->Width(), picture->Height());
    GpuTexture::Of(*picture).DrawInto(true);
    ScenePass pass(m_programs);
    pass.Begin(PixelBox::Of(drawn));
    pass.Draw(camera, drawn);
    for (ImageEffect* effect : effects) {
        const Shared<Texture> changed = effect == effects.back() ? target : TakeReduced(size, 1);
        Apply(*effect, effect == effects.front() ? picture : Reduced(picture, *effect), changed);
        picture = changed;
    }
}

/// Copies the picture over all of what is drawn into now.
void Renderer::State::CoverWith(const Shared<const Texture>& picture, const Material* material, int pass)
{
    Material used = material ? *material : Material("Unlit");
    used.SetTexture("_MainTex", picture);
    const Program& program = m_programs.Use(used, {.m_drawn = Drawn::Picture, .m_pass = pass});
    program.Set("u_pixel", 1.0f / Vec2(picture->Width(), picture->Height()));
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    m_programs.CoverTarget();
}

void Renderer::State::DrawCameras(const std::vector<Camera*>& all, const Shared<Texture>& target, const PixelBox& box)
{
    const auto drawInto = [&] {
        if (target)
            return GpuTexture::Of(*target).DrawInto(HasTriangles());
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, Screen::Width(), Screen::Height());
    };
    std::vector<Camera*> onScreen = all;
    std::erase_if(onScreen, [](const Camera* camera) { return camera->Target() != nullptr; });
    std::span<Camera* const> cameras = onScreen;
    const std::size_t ofScene = CountSceneCameras(onScreen);
    const Shared<Texture> scene = DrawSceneApart(cameras.first(ofScene), target);
    drawInto();
    if (scene) {
        GpuTexture::Of(*scene).Stretch(Screen::Size());
        cameras = cameras.subspan(ofScene);
    } else {
        ClearBelow(cameras, box);
    }
    m_scene.Begin(box);
    m_interface.Begin(box);

    const Camera* const showsInterface = Single<UISystem>().InterfaceCamera();
    const ScenePass::Between drawWidgets = [&](int queue) { m_interface.DrawBelow(queue); };
    for (Camera* camera : cameras)
        DrawCamera(*camera, target, Screen::Size(), drawInto, camera == showsInterface ? drawWidgets : nullptr);
    drawInto(); // the last camera may have used a part of it
    m_interface.DrawBelow(std::numeric_limits<int>::max()); // without a camera of its own it covers everything
}

void Renderer::State::ApplyEffects(const Camera& camera, const Shared<Texture>& target)
{
    for (ImageEffect* effect : EffectsOf(camera)) {
        const Shared<Texture> changed = m_targets.Take(target->Width(), target->Height());
        Apply(*effect, Reduced(target, *effect), changed);
        Blit(changed, target);
    }
}

void Renderer::State::Apply(ImageEffect& effect, const Shared<Texture>& source, const Shared<Texture>& target)
{
    bool isDone = false;
    Loop::Guarded("an image effect", [&] {
        effect.Apply(source, target);
        isDone = true;
    });
    if (!isDone)
        Blit(source, target);
}

Shared<Texture> Renderer::State::TakeReduced(const Vec2& size, int reduction)
{
    const glm::ivec2 sides = glm::max(glm::ivec2(size) / reduction, 1);
    return m_targets.Take(sides.x, sides.y);
}

Shared<Texture> Renderer::State::Reduced(const Shared<Texture>& picture, ImageEffect& effect)
{
    const int reduction = effect.Reduction();
    if (reduction == 1)
        return picture;
    const Shared<Texture> small = TakeReduced({picture->Width(), picture->Height()}, reduction);
    Blit(picture, small);
    return small;
}

bool ImageEffect::AreSupported() { return Renderer::Current(); }

Shared<Texture> Renderer::TakeTarget(int width, int height) { return m_state->m_targets.Take(width, height); }

Shared<Texture> TemporaryTarget(int width, int height)
{
    Renderer* renderer = Renderer::Current();
    return renderer ? renderer->TakeTarget(width, height) : Texture::Target(width, height);
}

void Blit(const Shared<const Texture>& source, const Shared<Texture>& target, const Material* material, int pass)
{
    Renderer* renderer = Renderer::Current();
    if (!renderer || !source)
        return;
    renderer->DrawPicture(source, target, material, pass);
}

void Renderer::DrawPicture(const Shared<const Texture>& source, const Shared<Texture>& target, const Material* material, int pass)
{
    if (target) {
        GpuTexture::Of(*target).DrawInto(false);
    } else {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, Screen::Width(), Screen::Height());
    }
    m_state->CoverWith(source, material, pass);
}

} // namespace engine
