#pragma once
#include "client/role/record/ClientDressup.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Draws the background of a profile, the own one too: a picture or an effect.
class OtherPlayer_DressedUpCtrl : public Component {
    WIDGET(UITexture, m_TxDressedUpBg);
    WIDGET(SceneObject, m_bgRoot);

public:
    void SetDressedUpBg(u32 backgroundID); // 0 is the default background.

private:
    std::optional<u32> m_drawn;
    ImageSlot m_DressedUpBgImage;
    EffectSlot m_DressedUpBgEffect;
};

/// One background to choose.
class UI_Cell_DressedUp : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(SceneObject, m_Select);
    WIDGET(SceneObject, m_EquipedSelect);
    WIDGET(SceneObject, m_BtnBuy);
    WIDGET(UISprite, m_PriceSprite);
    WIDGET(UILabel, m_PriceLabel);
    WIDGET(SceneObject, m_LockSprite);
    WIDGET(UILabel, m_LockLabel);

public:
    void InitUI(const ClientDressupData& data, Callback<SceneObject*> onClick, Callback<SceneObject*> onBuy);
    void SelectState(bool isSelected, bool isEquipped);
    bool IsSold() const { return m_isSold; }

private:
    ImageSlot m_DressedUpImage;
    bool m_isSold = false;
};

/// The page of the own profile on which the player previews, buys and saves a background.
class UI_DressedUpCtrl : public Component {
    WIDGET(SceneObject, m_BgGrid);
    WIDGET(SceneObject, m_Cell);
    WIDGET(SceneObject, m_previewButtons);
    WIDGET(SceneObject, m_BtnSavePreview);
    WIDGET(SceneObject, m_BtnCanalPreview);
    WIDGET(SceneObject, m_BtnDone);

public:
    /// Draws the equipped background and follows the server's confirmations from then on.
    void Init(OtherPlayer_DressedUpCtrl& background, Callback<> onClosed);
    void ShowDressedUp();

private:
    void Fill();
    void Select(u32 itemID);
    void OnCellClick(int index);
    void SaveBg();
    void OnBuyClick(u32 itemID, bool isQuickSave);
    void OnCanalPreviewClick();
    void ChangeBgSucRes();
    void ChangeThemeSucRes(); // Only scripts change the theme.
    void OnCloseClick();

    Ref<OtherPlayer_DressedUpCtrl> m_background;
    Callback<> m_onClosed;
    std::vector<ClientDressupData> m_cards;
    CellList<UI_Cell_DressedUp> m_BgList;
    u32 m_CurrSelectBg = 0;
};

} // namespace Modules::UI
