#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The bar of currencies at the top of a window. It keeps the counters of its layout up to date while it is active, so the
/// window needs no code for it. The kit parts are <currencies> and <counter>.
class UI_CommonCurrency : public Component, public LanguageFollower {
    WIDGET(UILabel, m_Label_Gem);
    WIDGET(SceneObject, m_BtnBuyGem);
    OPTIONAL_WIDGET(UILabel, m_Label_Gold);
    OPTIONAL_WIDGET(UILabel, m_LabelCourtyard);
    OPTIONAL_WIDGET(UILabel, m_Label_PT);
    OPTIONAL_WIDGET(UILabel, m_Label_Apt);
    OPTIONAL_WIDGET(UILabel, m_Label_Integral);
    OPTIONAL_WIDGET(UILabel, m_Label_Star);
    OPTIONAL_WIDGET(UILabel, m_Label_GoldStar);
    OPTIONAL_WIDGET(UILabel, m_Label_GemStar);
    OPTIONAL_WIDGET(UILabel, m_Label_SpiritExchange);
    OPTIONAL_WIDGET(UILabel, m_Label_DanceGroupCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_SpiritBall);
    OPTIONAL_WIDGET(UILabel, m_Label_WishSpriteCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_WishAngelCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_SpriteHatchCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_IdolCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_LoveTreeCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_SakuraCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_RainbowCoin);
    OPTIONAL_WIDGET(UILabel, m_Label_Illistration);
    OPTIONAL_WIDGET(UILabel, m_Label_Family);
    OPTIONAL_WIDGET(UILabel, m_Label_IdolEnergy);
    OPTIONAL_WIDGET(UILabel, m_Label_FishMeat);
    OPTIONAL_WIDGET(SceneObject, m_BtnBuyGold);
    OPTIONAL_WIDGET(SceneObject, m_BtnBuyCourtyard);
    OPTIONAL_WIDGET(SceneObject, m_BtnBuyApt);
    OPTIONAL_WIDGET(SceneObject, m_Btn_BuyGemStar);
    OPTIONAL_WIDGET(SceneObject, m_Btn_BuyIdolEnergy);
    OPTIONAL_WIDGET(SceneObject, m_btnClose);
    OPTIONAL_WIDGET(UI_LabelCountDown, m_AptCountDown);
    OPTIONAL_WIDGET(UISprite, m_SpriteIcon);
    OPTIONAL_WIDGET(UILabel, m_LabelDes);

public:
    void Awake() override;
    void OnEnable() override;
    void OnLanguageSwitched() override;
    void Start() override { RefreshCountDown(); } // The countdown wakes after the bar is first enabled.

    // These return null when the layout lacks the counter or the widget.
    Ref<SceneObject> ObjGoldStar() const { return HolderOf(m_Label_GoldStar); }
    Ref<SceneObject> ObjGemStar() const { return HolderOf(m_Label_GemStar); }
    Ref<SceneObject> ObjSakuraCoin() const { return HolderOf(m_Label_SakuraCoin); }
    Ref<SceneObject> ObjRainbowCoin() const { return HolderOf(m_Label_RainbowCoin); }
    Ref<SceneObject> KeyCoin() const { return HolderOf(m_Label_Illistration); }
    Ref<SceneObject> IdolEnergy() const { return HolderOf(m_Label_IdolEnergy); }
    SceneObject* BtnClose() const { return m_btnClose.Get(); }
    UISprite* SpriteIcon() const { return m_SpriteIcon.Get(); }
    UILabel* LabelDes() const { return m_LabelDes.Get(); }

    void ClickBuyGem();
    void ClickBuyGold();
    void ClickBuyCurrency();
    void ClickBuyApt();
    void ClickBuyGemStar();
    void ClickBuyIdolEnergy();

private:
    static Ref<SceneObject> HolderOf(const Ref<UILabel>& label) { return label ? label->Object().Parent() : nullptr; }
    void RefreshCountDown();

    std::vector<Callback<>> m_refreshes; // One for each counter.
    EffectSlot m_goldEffect, m_diamondEffect, m_couponEffect;
};

} // namespace Modules::UI
