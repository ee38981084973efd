#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Describes one item. Clothes and animation cards are also shown on an avatar. Its window data is a Shared<ClientItemData>.
class UI_ItemInfoWnd : public UI_VagueBackgroundWnd {
    WIDGET(SceneObject, m_outside);
    WIDGET(SceneObject, m_CommonItemNode);
    WIDGET(UISprite, m_SpriteGrade);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(SceneObject, numNode);
    WIDGET(UILabel, bingoNumLabel);
    WIDGET(UILabel, m_LabelName);
    WIDGET(SceneObject, m_ObjCount);
    WIDGET(UILabel, m_LabelCountCaption);
    WIDGET(UILabel, m_LabelCount);
    WIDGET(SceneObject, m_ObjDuration);
    WIDGET(UILabel, m_LabelDuration);
    WIDGET(UILabel, m_LabelRingInfo); // Its parent is the light plate behind it.
    WIDGET(UILabel, m_LabelContent);
    WIDGET(SceneObject, m_ObjGetPath);
    WIDGET(UILabel, m_LabelDrop);
    WIDGET(UILabel, TodayDropTip);
    WIDGET(SceneObject, m_previewRoot);
    WIDGET(PreviewHolder, m_CharacterCtr);
    WIDGET(SceneObject, btnPreview);
    WIDGET(UILabel, labelPreview);

public:
    static void Create(const Shared<ClientItemData>& item, std::string_view specialDropTip = {});
    static void Create(u32 itemID, u32 count = 1, i32 expiry = 0, std::string_view specialDropTip = {});
    static std::string GetDescription(const ClientItemData& item);
    /// Returns the clip of the animation card that the item stands for, or an empty text.
    static std::string AnimationOf(const ClientItemData& item);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowItem(const UIWndData& wndData);
    void ShowAmount();
    bool ShowAvatar();
    void OnClickPreview();

    Shared<ClientItemData> m_oneItem;
    bool m_isTotalPreview = false;
    ImageSlot m_icon;
};

} // namespace Modules::UI
