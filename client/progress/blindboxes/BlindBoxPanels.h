#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/base/Task.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_blindbox;
struct Item_t_blindbox_series;
enum class MallCurrencyType : int;

namespace Modules::UI {

/// Shows one of the player's closed boxes, opens it, and then shows what was in it.
class UI_OpenBlindBoxCtrl : public Component {
    WIDGET(SceneObject, m_beforeOpening);
    WIDGET(UITexture, m_TXIcon);
    WIDGET(UILabel, m_labelSeries);
    WIDGET(SceneObject, m_btnOpen);
    WIDGET(SceneObject, m_btnCloseBefore);
    WIDGET(SceneObject, m_btnShowAnim);
    WIDGET(UISprite, m_spriteShowAnim);
    WIDGET(SceneObject, m_revealPlace);
    WIDGET(SceneObject, m_afterOpening);
    WIDGET(SceneObject, m_styleRoot); // A hidden style stands higher.
    WIDGET(UILabel, m_labelStyle);
    WIDGET(PreviewHolder, m_character);
    WIDGET(SceneObject, m_btnCloseAfter);

public:
    void Show(u32 boxID, const Row<Item_t_blindbox_series>& series, const Row<Item_t_blindbox>& style);

    void Awake() override;

private:
    void ShowToggle();
    void ClickOpen();
    Task<> Reveal();
    void Close();

    u32 m_SingleID = 0;
    Row<Item_t_blindbox_series> m_BlindBoxSeriesConfig;
    Row<Item_t_blindbox> m_BlindBoxConfig;
    ImageSlot m_IconElem;
    EffectSlot m_waitingEffect, m_revealEffect;
};

/// Shows the style of an opened box.
class UI_BlindBoxShowCtrl : public Component {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UILabel, m_labelStyle);
    WIDGET(PreviewHolder, m_character);

public:
    void Show(const Row<Item_t_blindbox>& style, const Row<Item_t_blindbox_series>& series);

    void Awake() override;
};

/// Asks whether the player wants an opened box's price back instead of its content.
class UI_RecoveryBlindBoxCtrl : public Component {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(SceneObject, m_btnOK);
    WIDGET(SceneObject, m_btnCancel);
    WIDGET(UISprite, m_spriteCurrency);
    WIDGET(UILabel, m_labelPrice);

public:
    void Show(u32 boxID, MallCurrencyType currency, u32 price);
    void Hide() { Object().SetActive(false); }

    void Awake() override;

private:
    u32 m_nID = 0;
};

} // namespace Modules::UI
