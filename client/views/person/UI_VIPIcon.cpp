/*
 * Makes VIP badges from a template and shows the picture of a level on one of two textures, one
 * for levels 1 to 7 and one for 8 to MaxVipLevel. AddNewVipIcon with a level goes through Init to
 * SetVipLevel, which switches the textures, picks the shader and loads the picture through the one
 * slot that both textures share.
 */
#include "client/views/person/UI_VIPIcon.h"

#include <utility>

#include "client/assets/AssetItems.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/scene/Template.h"

COMPONENT(UI_VIPIcon)

UI_VIPIcon& UI_VIPIcon::AddNewVipIcon() { return *Ref<UI_VIPIcon>(Instantiate(*Template(), nullptr).Get<UI_VIPIcon>()); }

UI_VIPIcon& UI_VIPIcon::AddNewVipIcon(
    int vipLevel, SceneObject& parent, const Vec3& localPosition, float localScale, bool isNeedRoll)
{
    UI_VIPIcon& badge = *Ref<UI_VIPIcon>(AddChild(parent, *Template()).Get<UI_VIPIcon>());
    badge.Init(vipLevel, parent, localPosition, localScale, isNeedRoll);
    return badge;
}

void UI_VIPIcon::Init(int vipLevel, SceneObject& parent, const Vec3& localPosition, float localScale, bool isNeedRoll)
{
    // A badge that AddNewVipIcon has just added to this parent needs no move; one that hangs
    // elsewhere does.
    if (Object().Parent() != &parent)
        Object().SetParent(&parent, Keep::Local);
    Object().SetLayerOfTree(parent.Layer());
    Object().SetLocalScale(Vec3(localScale));
    // SetVipLevel reads this flag when it picks the shader, so it must be set before that call.
    m_isNeedRoll = isNeedRoll;
    Object().SetActive(true);
    SetVipLevel(vipLevel, localPosition);
}

void UI_VIPIcon::SetVipLevel(int vipLevel, const Vec3& localPosition)
{
    Object().SetLocalPosition(localPosition);
    SetVipLevel(vipLevel);
}

void UI_VIPIcon::SetVipLevel(int vipLevel)
{
    const bool isSame = std::exchange(m_vipLevel, vipLevel) == vipLevel;
    const bool isLow = vipLevel >= 1 && vipLevel <= 7, isHigh = vipLevel >= 8 && vipLevel <= MaxVipLevel;
    m_texture_1_7->Object().SetActive(isLow);
    m_texture_8_15->Object().SetActive(isHigh);
    m_texture_8_15->SetShader(isHigh && m_isNeedRoll ? ShaderRoll : "");
    if (isSame && (isLow ? *m_texture_1_7 : *m_texture_8_15).MainTexture())
        return; // Loading the picture anew would let the badge blink.
    // Level 5 loads the picture "5" into the low texture and level 9 the picture "9" into the high
    // one. Level 0 or 17 fits neither range, so both textures stay inactive and the slot is
    // cleared.
    if (isLow || isHigh)
        m_vipTextureAsset.Show(isLow ? *m_texture_1_7 : *m_texture_8_15,
            New<ImageAssetItem>(Modules::UI::TextureFolders::StrTopVipFolderName, std::to_string(vipLevel)));
    else
        m_vipTextureAsset.Clear();
}
