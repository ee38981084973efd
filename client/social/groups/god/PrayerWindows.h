/*
 * Declares the question that precedes a prayer and the preview of what prayers may bring, each
 * with the plain struct that an opener fills and passes as window data. A struct holds a list, and
 * the window shows one cell per entry in the same order.
 */
#pragma once
#include "client/config/TableText.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

// ---- The question before a prayer

struct GodPrayMoneyExtend {
    MallCurrencyType currencyType{};
    u32 count = 0;
};

/// What the question opens with.
struct GodPrayMessageBoxExtend {
    std::string title, content;
    // It may have more than one entry: a price of 30 gems and 70 points takes two, and so two
    // cells.
    std::vector<GodPrayMoneyExtend> currencyList;
    Callback<> okCallback, cancelCallback;
};

/// One part of the price.
class GodPrayMoneyCtrl : public Component {
    WIDGET(UISprite, moneySpr);
    WIDGET(UILabel, moneyCountLbl);

public:
    void Show(const GodPrayMoneyExtend& data);
};

class UI_GodPrayMessageBoxWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, okBtn);
    WIDGET(UIButton, cancelBtn);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, contentLbl);
    WIDGET(SceneObject, moneyGrid);
    WIDGET(SceneObject, moneyPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    // The pointer to member picks okCallback or cancelCallback, so both buttons close the window
    // in the same way and differ just in what runs afterwards.
    void Answer(Callback<> GodPrayMessageBoxExtend::*answer);

    // Owned by the window, since the answer comes long after OnShowWnd has returned.
    GodPrayMessageBoxExtend m_currExtend;
    CellList<GodPrayMoneyCtrl> m_prices;
};

// ---- What the prayers may bring

struct GodPrayRewardPreviewItemExtend {
    std::vector<TableText::RewardItem> rewardList;
    std::string title;
};

struct GodRewardPreviewExtend {
    std::vector<GodPrayRewardPreviewItemExtend> itemList;
    std::string title;
};

/// The rewards of one kind of prayer.
class PrayRewardPreviewItem : public Component {
    WIDGET(UILabel, titleLbl);
    WIDGET(RewardList, goodsList);

public:
    void Show(const GodPrayRewardPreviewItemExtend& extend);
};

class UI_GodRewardPreviewWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UILabel, titleLbl);
    WIDGET(SceneObject, grid);
    WIDGET(SceneObject, previewPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    // Its size follows itemList at each show.
    CellList<PrayRewardPreviewItem> m_sections;
};

} // namespace Modules::UI
