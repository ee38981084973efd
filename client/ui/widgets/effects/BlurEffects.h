#pragma once
#include "client/core/Core.h"
#include "engine/draw/ImageEffect.h"

/// A fast blur of a reduced picture. It sits on a camera and is enabled only during a screen capture. All instances share the
/// values that were set last.
class RapidBlurEffect : public ImageEffect {
public:
    std::string ShaderName = "Blur/RapidBlurEffect";
    int DownSampleNum = 2; // each side is halved so often
    float BlurSpreadSize = 3;
    int BlurIterations = 3;
    SETTINGS(ShaderName, DownSampleNum, BlurSpreadSize, BlurIterations)

    static void RenderStart(); // around taking the picture
    static void RenderEnd();

    void Awake() override;
    void OnEnable() override;
    void OnDisable() override { m_material.reset(); }
    void OnSettings() override;
    void Update() override;
    void Apply(const Shared<Texture>& source, const Shared<Texture>& target) override;

private:
    std::unique_ptr<Material> m_material;
};

/// Base of effects that draw the camera's picture through a material.
class PostEffectRenderer : public ImageEffect {
public:
    virtual std::string_view ShaderName() const = 0;

    void OnEnable() override;
    void Apply(const Shared<Texture>& source, const Shared<Texture>& target) override;

protected:
    Material* Mat(); // none, and the effect is off, when there is no such shader

private:
    std::unique_ptr<Material> m_mat;
};

class GaussianBlurRenderer : public PostEffectRenderer {
public:
    int m_downSample = 2; // the sides are divided by it
    int m_iterations = 4;
    float m_blurSpread = 0.2f; // how much wider each is than the last
    SETTINGS(m_downSample, m_iterations, m_blurSpread)

    std::string_view ShaderName() const override { return "Vazezov/Post Effect/Gaussian Blur"; }
    int Reduction() override;
    void Apply(const Shared<Texture>& source, const Shared<Texture>& target) override;
};
