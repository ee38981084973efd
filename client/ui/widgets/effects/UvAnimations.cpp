/*
 * Moves pictures over surfaces by changing texture offsets, or by passing a frame number to the
 * shader. Most components fetch the renderer's own material, set the scale of one sheet cell in
 * Awake where they need it, and then turn the passing time into an offset in Update. UVAnimCtrl
 * does so for all materials of its mesh and chooses between scrolling and stepping; the widget
 * variant shifts the widget's picture rectangle instead. Sheet offsets may pass 1, so they count
 * on a picture that repeats.
 */
#include "client/ui/widgets/effects/UvAnimations.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/ObjectRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITexture.h"

COMPONENT(UVAnimCtrl)
COMPONENT(FxUVdh)
COMPONENT(UVAnimation)
COMPONENT(UV_KeyAnimation)
COMPONENT(UV_Animation_UITexture)
COMPONENT(UV_mesh)

namespace {

// Does nothing on an object without a renderer. The renderer's own materials are changed, so
// others that share the originals keep their look.
template <class F>
void EachMaterial(const SceneObject& object, const F& change)
{
    ObjectRenderer* renderer = object.Get<ObjectRenderer>();
    for (int i = 0; renderer && i < std::ssize(renderer->Materials()); ++i)
        change(*renderer->OwnMaterial(i));
}

/// Back by a whole picture once it is more than one away.
float Wrapped(float offset) { return offset > 1 ? offset - 1 : offset < -1 ? offset + 1 : offset; }

} // namespace

// ---- UVAnimCtrl

void UVAnimCtrl::Awake()
{
    // Smaller counts would make the scale below divide by zero or show more than the picture.
    countX = std::max(countX, 1.0f);
    countY = std::max(countY, 1.0f);
    EachMaterial(Object(), [&](Material& material) { material.m_textureScale = 1.0f / Vec2(countX, countY); });
}

void UVAnimCtrl::SetIsEnable(bool isEnable)
{
    // Switching off takes effect in the next Update, which disables the component; switching on
    // has to enable it from here, as Update no longer runs by then.
    m_isEnable = isEnable;
    if (isEnable)
        SetEnabled(true);
}

void UVAnimCtrl::Update()
{
    if (m_isEnable)
        UpdateFrame();
    else
        SetEnabled(false);
}

void UVAnimCtrl::UpdateFrame()
{
    // A step that reports a stop leaves the last offset on the materials.
    if (isOffset ? Scroll() : StepSheet())
        EachMaterial(Object(), [&](Material& material) { material.m_textureOffset = m_offset; });
}

bool UVAnimCtrl::Scroll()
{
    // The offset is brought back before the step, not after it: with 0.3 a frame it goes 0.9, 1.2,
    // and then 0.2 + 0.3 = 0.5.
    if (loop)
        m_offset = {Wrapped(m_offset.x), Wrapped(m_offset.y)};
    else if (std::abs(m_offset.x) > 1 || std::abs(m_offset.y) > 1)
        return false;
    m_offset += Vec2(ox, oy);
    return true;
}

bool UVAnimCtrl::StepSheet()
{
    if (m_row >= countY) {
        if (!loop)
            return false;
        m_row = 0;
    }
    m_frame += Clock::Delta();
    const float column = std::floor(m_frame * scrollSpeed);
    if (column >= countX) {
        ++m_row;
        m_frame = 0;
    }
    // At the end of a row the column equals countX while m_row is already the next. In a 4 by 4
    // sheet that gives (1, 0.25), which on a repeating picture is the first cell of the new row.
    m_offset = Vec2(column, m_row) / Vec2(countX, countY);
    return true;
}

// ---- FxUVdh

void FxUVdh::Awake()
{
    countX = std::max(countX, 1);
    countY = std::max(countY, 1);
    if (ObjectRenderer* renderer = Object().Get<ObjectRenderer>())
        if (const Shared<Material> material = renderer->OwnMaterial())
            material->m_textureScale = 1.0f / Vec2(countX, countY);
}

void FxUVdh::Update()
{
    ObjectRenderer* renderer = Object().Get<ObjectRenderer>();
    const Shared<Material> material = renderer ? renderer->OwnMaterial() : nullptr;
    // While the game is paused no time passes, and the offset stays.
    if (!material || Clock::Delta() <= 0)
        return;
    const int frame = static_cast<int>(std::floor(m_time * static_cast<float>(scrollSpeed)));
    // Frame 5 of a 4 by 4 sheet gives (5, -1) / 4 = (1.25, -0.25). The whole picture in x drops
    // out by repetition, which leaves column 1.
    material->m_textureOffset = Vec2(frame, -(frame / countX)) / Vec2(countX, countY);
    m_time += Clock::Delta();
}

// ---- Faces

void UVAnimation::Awake()
{
    if (ObjectRenderer* renderer = Object().Get<ObjectRenderer>())
        m_material = renderer->OwnMaterial(emojiMaterialIndex);
}

void UVAnimation::Update()
{
    if (m_material)
        m_material->m_textureOffset = offset;
}

void UV_KeyAnimation::Awake()
{
    if (ObjectRenderer* renderer = Object().Get<ObjectRenderer>())
        m_material = renderer->OwnMaterial();
}

void UV_KeyAnimation::Update()
{
    constexpr float kFrame = 0.033333335f;
    // Both values are divisors below.
    if (!m_material || key <= 0 || MaxIndex <= 0)
        return;
    m_time += Clock::Delta();
    // With a key of 10 a picture stays a third of a second; of three pictures, 0.7 seconds shows
    // number 2 and 1.1 seconds number 0 again.
    const int index = static_cast<int>(m_time / (key * kFrame)) % MaxIndex;
    // A changed MaxRaw reaches the shader together with the next change of picture.
    if (std::exchange(m_index, index) == index)
        return;
    m_material->SetFloat("_SizeXY", static_cast<float>(MaxRaw));
    m_material->SetFloat("_Index", static_cast<float>(index));
}

// ---- Scrolling

void UV_Animation_UITexture::Update()
{
    if (UITexture* texture = Object().Get<UITexture>())
        texture->SetUv(texture->m_uv + Vec4(offsetSpeed * Clock::UnscaledDelta(), 0, 0));
}

void UV_mesh::Awake()
{
    ObjectRenderer* renderer = Object().Get<ObjectRenderer>();
    // Start and Update use the material untested; they rely on not being called once the component
    // is disabled here.
    m_material = renderer ? renderer->OwnMaterial() : nullptr;
    if (m_material)
        m_material->SetColor("_TintColor", matDefaultColor);
    else
        SetEnabled(false);
}

void UV_mesh::Start()
{
    m_material->m_textureOffset = uvDefaultOffset;
    m_material->m_textureScale = uvDefaultTiling;
}

void UV_mesh::Update()
{
    if (uvOffsetSpeed == Vec2(0))
        return;
    const Vec2 offset = m_material->m_textureOffset + uvOffsetSpeed * (pauseTimer ? Clock::Delta() : Clock::UnscaledDelta());
    m_material->m_textureOffset = {Wrapped(offset.x), Wrapped(offset.y)};
}
