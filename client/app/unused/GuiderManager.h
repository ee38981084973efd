#pragma once
#include "client/assets/AssetItems.h"
#include "client/guide/novice/Guider.h"

/// Stages the two guide characters before a camera of their own, which draws into a texture.
class GuiderManager : public Owner {
public:
    CLASS_ENUM(Style, i32, OnlyDabai, OnlyXiaohuli, Both, None)

    static GuiderManager& Instance(); // It is made on first use, and anew after Dispose.

    GuiderManager();
    ~GuiderManager() override;

    const Shared<Texture>& GetTexture() const { return m_renderTexture; }
    bool IsValid() const;
    void TryOpenLight();
    void PlayDabaiAction(GuiderActionType type);
    void PlayXiaohuliAction(GuiderActionType type);
    /// A character that is still loading takes its place when it arrives.
    void SetStyle(Style style);
    void Dispose();

private:
    void LoadCharacter(std::string_view name, Ref<Guider>& character);

    Shared<Texture> m_renderTexture;
    Ref<SceneObject> m_camera;
    std::vector<Own<ModelAssetItem>> m_assets;
    Ref<Guider> m_dabai, m_xiaohuli;
    Style m_style = Style::OnlyDabai;
};
