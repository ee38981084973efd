#pragma once
#include "client/assets/CommonTemplate.h"
#include "client/ui/bricks/ImageSlot.h"

/// The badge of a VIP level. A layout embeds one with <vip-badge id="m_vip"/>; code makes one with AddNewVipIcon.
class UI_VIPIcon : public Component {
    WIDGET(UITexture, m_texture_1_7);
    WIDGET(UITexture, m_texture_8_15);

public:
    static constexpr int MaxVipLevel = 16;
    static constexpr std::string_view ShaderRoll = "Unlit/Walk light 1";

    bool m_isNeedRoll = false; // A light sweeps over the high levels.
    SETTINGS(m_isNeedRoll)

    static void LoadTemplate() { CommonTemplate::Load(kTemplate); }
    static Shared<const engine::Template> Template() { return CommonTemplate::Get(kTemplate); }
    static UI_VIPIcon& AddNewVipIcon();
    static UI_VIPIcon& AddNewVipIcon(
        int vipLevel, SceneObject& parent, const Vec3& localPosition, float localScale, bool isNeedRoll);

    void Init(int vipLevel, SceneObject& parent, const Vec3& localPosition, float localScale, bool isNeedRoll);
    /// A level outside 1 to MaxVipLevel shows nothing.
    void SetVipLevel(int vipLevel);
    void SetVipLevel(int vipLevel, const Vec3& localPosition);
    int VipLevel() const { return m_vipLevel; }

private:
    static constexpr std::string_view kTemplate = "VIPIcon";

    int m_vipLevel = 0;
    ImageSlot m_vipTextureAsset;
};
