/*
 * Clips effects to the soft-edged panels above them, and hides pooled effects when their time is
 * up. EffectClip swaps shaders and collects panels once, then on each update intersects the
 * panels' world rectangles and writes the result to its materials. AutoHideEffect takes its time
 * from either show method and counts it down in Update.
 */
#include "client/ui/widgets/effects/EffectClip.h"

#include <limits>

#include "client/ui/helpers/GameHelper.h"
#include "engine/draw/ObjectRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"

namespace Modules::UI {

COMPONENT(EffectClip)
COMPONENT(AutoHideEffect)

// ---- EffectClip

UIRoot* EffectClip::ObjUIRoot()
{
    if (!m_uiRoot)
        m_uiRoot = Object().GetAbove<UIRoot>();
    return m_uiRoot.Get();
}

const std::vector<Shared<Material>>& EffectClip::Materials()
{
    // Built on the first call and then kept, even when empty, so renderers added below the object
    // later are not clipped.
    if (m_materials)
        return *m_materials;
    m_materials.emplace();
    for (ObjectRenderer* renderer : Object().AllBelow<ObjectRenderer>(Inactive::Include)) {
        const Shared<Material> material = renderer->OwnMaterial();
        // A shader called "Fx/Glow" needs a twin called "Fx/Glow 1". A material without one stays
        // out of the list and gets no area.
        const std::string clipping = material ? std::string(material->ShaderName()) + " 1" : std::string();
        if (material && material->SetShader(clipping))
            m_materials->push_back(material);
        else if (material)
            Log::Warning("Shader not found, name: {0}", clipping);
    }
    return *m_materials;
}

const std::vector<Ref<UIPanel>>& EffectClip::Panels()
{
    // The panels are looked up once too, so moving the object under another parent later does not
    // change them.
    if (m_uiPanels)
        return *m_uiPanels;
    m_uiPanels.emplace();
    for (const SceneObject* at = &Object(); at; at = at->Parent())
        if (UIPanel* panel = at->Get<UIPanel>(); panel && panel->m_clipping == Clipping::Soft)
            m_uiPanels->emplace_back(panel);
    return *m_uiPanels;
}

Vec4 EffectClip::CalcClipArea(const UIPanel& panel)
{
    const Vec2 center = panel.m_clipCenter + panel.m_clipOffset, half = panel.m_clipSize / 2.0f;
    const Vec2 one(panel.Object().ToWorld({center - half, 0})), other(panel.Object().ToWorld({center + half, 0}));
    // A negative scale can swap the two corners, so they are sorted again in the world.
    return {glm::min(one, other), glm::max(one, other)};
}

Vec4 EffectClip::CalcClipArea()
{
    constexpr float kFar = std::numeric_limits<float>::max();
    // Starts without bounds, so that with no panel nothing is cut. Left edges at -5 and -3 give
    // -3, and right edges at 4 and 6 give 4; panels that do not overlap leave the left edge beyond
    // the right one.
    Vec4 all(-kFar, -kFar, kFar, kFar);
    for (const Ref<UIPanel>& panel : Panels())
        if (panel) {
            const Vec4 area = CalcClipArea(*panel);
            all = {glm::max(Vec2(all), Vec2(area)), glm::min(Vec2(all.z, all.w), Vec2(area.z, area.w))};
        }
    return all;
}

void EffectClip::Awake() { SetArea(); }
void EffectClip::Update() { SetArea(); }

void EffectClip::SetArea()
{
    if (Materials().empty())
        return;
    const Vec4 area = CalcClipArea();
    for (const Shared<Material>& material : Materials())
        material->SetVector("_Area", area);
}

// ---- AutoHideEffect

void AutoHideEffect::ShowEffectInUI(float holdTime, const Vec3& screenPos)
{
    m_holdTime = holdTime;
    Object().SetLocalPosition(GameHelper::TransformScreenPosToWidgetPos(screenPos));
    SetIsShow(true);
}

void AutoHideEffect::ShowEffectInWorld(float holdTime, const Vec3& worldPos)
{
    m_holdTime = holdTime;
    Object().SetPosition(worldPos);
    SetIsShow(true);
}

void AutoHideEffect::Update()
{
    // Below 0 means either that the effect stays or that its time has already run out, so it is
    // hidden once per showing.
    if (m_holdTime < 0)
        return;
    m_holdTime -= Clock::Delta();
    if (m_holdTime < 0)
        SetIsShow(false);
}

} // namespace Modules::UI
