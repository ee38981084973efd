/*
 * Blurs a camera's picture in passes between temporary targets. RapidBlurEffect instances share
 * one set of values, and RenderStart and RenderEnd switch the one that woke last. Effects based on
 * PostEffectRenderer get their material from Mat, which makes it on first use and turns the effect
 * off when the shader is not found.
 */
#include "client/ui/widgets/effects/BlurEffects.h"

#include <algorithm>

#include "engine/base/Singleton.h"

COMPONENT(RapidBlurEffect)
COMPONENT(GaussianBlurRenderer)

// ---- RapidBlurEffect

namespace {

struct RapidBlur {
    Ref<RapidBlurEffect> m_live;
    int m_downSample = 0;
    float m_spread = 0;
    int m_iterations = 0;
};

void Switch(bool isOn)
{
    if (const Ref<RapidBlurEffect>& live = Single<RapidBlur>().m_live)
        live->SetEnabled(isOn);
}

} // namespace

void RapidBlurEffect::RenderStart() { Switch(true); }
void RapidBlurEffect::RenderEnd() { Switch(false); }

void RapidBlurEffect::Awake()
{
    Single<RapidBlur>().m_live = this;
    OnSettings();
}

void RapidBlurEffect::OnSettings()
{
    RapidBlur& shared = Single<RapidBlur>();
    shared.m_downSample = DownSampleNum;
    shared.m_spread = BlurSpreadSize;
    shared.m_iterations = BlurIterations;
}

void RapidBlurEffect::Update()
{
    // The shared values overwrite the fields on each update, so a changed field lasts only if
    // OnSettings publishes it first.
    const RapidBlur& shared = Single<RapidBlur>();
    DownSampleNum = shared.m_downSample;
    BlurSpreadSize = shared.m_spread;
    BlurIterations = shared.m_iterations;
}

void RapidBlurEffect::OnEnable()
{
    if (!AreSupported())
        SetEnabled(false);
}

void RapidBlurEffect::Apply(const Shared<Texture>& source, const Shared<Texture>& target)
{
    if (!m_material && Shader::Find(ShaderName))
        m_material = std::make_unique<Material>(ShaderName);
    // Without the shader the picture is passed on unblurred.
    if (!m_material)
        return Blit(source, target);
    const auto& [live, downSample, spread, iterations] = Single<RapidBlur>();
    // With a shift of 2, a picture of 1920 by 1080 shrinks to 480 by 270, and a spread of 3
    // becomes a step of 0.75. The clamp keeps the shift valid, and no side falls below one pixel.
    const int shift = std::clamp(downSample, 0, 16);
    const int width = std::max(source->Width() >> shift, 1), height = std::max(source->Height() >> shift, 1);
    const Shared<Texture> first = TemporaryTarget(width, height), second = TemporaryTarget(width, height);
    const float step = spread / static_cast<float>(1 << shift);
    m_material->SetFloat("_DownSampleValue", step);
    Blit(source, first, m_material.get(), 0);
    // Each round goes to the second target and back, so the result is in the first one whatever
    // the count. A step of 0.75 grows to 1.75 and 2.75 in the next rounds.
    for (int i = 0; i < iterations; ++i) {
        m_material->SetFloat("_DownSampleValue", step + static_cast<float>(i));
        Blit(first, second, m_material.get(), 1);
        Blit(second, first, m_material.get(), 2);
    }
    Blit(first, target);
}

// ---- PostEffectRenderer

void PostEffectRenderer::OnEnable()
{
    if (!AreSupported())
        SetEnabled(false);
}

Material* PostEffectRenderer::Mat()
{
    if (!m_mat && Shader::Find(ShaderName()))
        m_mat = std::make_unique<Material>(ShaderName());
    if (!m_mat)
        SetEnabled(false);
    return m_mat.get();
}

void PostEffectRenderer::Apply(const Shared<Texture>& source, const Shared<Texture>& target) { Blit(source, target, Mat()); }

// ---- GaussianBlurRenderer

int GaussianBlurRenderer::Reduction() { return Mat() ? std::max(m_downSample, 1) : 1; }

void GaussianBlurRenderer::Apply(const Shared<Texture>& source, const Shared<Texture>& target)
{
    Material* material = Mat();
    // The picture still has to reach the target when there is nothing to blur with.
    if (!material || m_iterations <= 0)
        return Blit(source, target);
    // Gaussians that follow each other make a wider one, which is drawn at once.
    constexpr float kOneIteration = 1.56f, kOfShader = 2; // their standard deviations in pixels
    // Squares are summed because the variances of successive Gaussians add up, not their
    // deviations. The defaults give spreads of 1, 1.2, 1.4 and 1.6, whose squares make 6.96.
    float squares = 0;
    for (int i = 0; i < m_iterations; ++i) {
        const float spread = m_blurSpread * static_cast<float>(i) + 1;
        squares += spread * spread;
    }
    // It leaves nothing as fine as a pixel, so a picture of half the size holds all of it and costs a quarter.
    const int width = std::max(source->Width() / 2, 1), height = std::max(source->Height() / 2, 1);
    const Shared<Texture> first = TemporaryTarget(width, height), second = TemporaryTarget(width, height);
    Blit(source, first);
    // A sum of 6.96 gives a deviation of about 4.12 pixels. That is 2.06 at half size, and divided
    // by the shader's own 2 it sets about 1.03.
    material->SetFloat("_BlurSpread", kOneIteration * std::sqrt(squares) / 2 / kOfShader);
    Blit(first, second, material, 0);
    Blit(second, first, material, 1);
    Blit(first, target);
}
