#pragma once
#include "client/player/profile/cards/BeautifyCards.h"
#include "client/player/profile/cards/UI_BeautifyCardNewCtrl.h"
#include "client/player/profile/cards/UI_QVActionsCards.h"
#include "client/role/record/ClientBeautify.h"
#include "client/ui/widgets/UI_TagManager.h"

namespace Modules::UI {

/// The combination cards of the profile.
class UI_DecorateNewCtrl : public BeautifyCardList {
    WIDGET(SceneObject, m_Grid);
    WIDGET(SceneObject, m_decorateTemplate);

public:
    void Reset(UI_BeautifyCardNewCtrl& preview);

private:
    void Preview(int group, const BeautifyOffer* offer) override;

    Ref<UI_BeautifyCardNewCtrl> m_ctrl;
};

/// The looks of the player's chat bubble.
class UI_ChatBubbleNewCtrl : public BeautifyCardList {
    WIDGET(SceneObject, m_chat);
    WIDGET(SceneObject, m_bubbleTemplate);

public:
    void Reset(UI_BeautifyCardNewCtrl& preview);

private:
    void Preview(int group, const BeautifyOffer* offer) override;

    Ref<UI_BeautifyCardNewCtrl> m_ctrl;
};

/// One card that must be handed in for a merged card.
class ExchangeMaterial : public Component {
    WIDGET(UITexture, Tex_Icon);
    WIDGET(UILabel, m_materialName);
    WIDGET(UILabel, m_materialCount);

public:
    void Show(const Item_t_beautify_card& card, bool isHeld);

private:
    ImageSlot m_icon;
};

/// A merged card with its materials.
class UI_CellExchangeItem : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_MaterialGrid);
    WIDGET(SceneObject, m_CellMaterial);
    WIDGET(SceneObject, m_BtnExchange);

public:
    void Init(const ExchangeData& data);

private:
    ImageSlot m_ExchangeImgAsset;
    CellList<ExchangeMaterial> m_CellMaterialList;
};

/// Lists the merged cards that the player lacks and holds a material for. The server checks the materials.
class UI_ExchangeCtrl : public Component {
    WIDGET(SceneObject, m_ItemGrid);
    WIDGET(SceneObject, m_exchangeTemplate);
    WIDGET(SceneObject, m_nothingLeft);

public:
    /// Sets m_isExchange on each group of which the player holds a material, and returns whether there is one.
    static bool MarkGroups();
    void Reset(UI_DecorateNewCtrl& cards);

private:
    void Fill();
    void BeautifyExchangeRes(u16 exchangeID);

    Ref<UI_DecorateNewCtrl> m_decorateCtrl;
    CellList<UI_CellExchangeItem> m_CellExchangeList;
};

/// The VIP's entrance actions, show actions and effects. A tap previews one on the avatar.
class UI_VipSettingNewWidget : public BeautifyCardList {
    OPTIONAL_WIDGET(UI_TagManager, m_beautifyTabs);
    WIDGET(SceneObject, m_roomAction);
    WIDGET(SceneObject, m_danceAction);
    WIDGET(SceneObject, m_effect);
    WIDGET(SceneObject, m_cardTemplate);
    WIDGET(UI_QVActionsCards, m_qvActionCards);

public:
    void Reset(PreviewHolder& selfCharacter);
    void StopPreviews();

private:
    void Preview(int group, const BeautifyOffer* offer) override;

    Ref<PreviewHolder> m_selfCharacter;
    EffectSlot m_beautyEffect;
};

/// Layouts without tabs know it by this name.
class UI_VipSettingWidget : public UI_VipSettingNewWidget {};

} // namespace Modules::UI
