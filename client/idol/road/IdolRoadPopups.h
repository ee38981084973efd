#pragma once
#include "client/idol/road/IdolEventPanel.h"
#include "client/role/clock/Deadline.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

struct Item_t_idollevel;
struct Item_t_idolroad_level;

namespace Modules::UI {

/// The present event of a city, and the way to begin it.
class UI_IdolRoad_CityEventWnd : public UI_PopupWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UITexture, EventTexture);
    WIDGET(UILabel, Title);
    WIDGET(IdolEventPanel, m_event);
    WIDGET(UILabel, TimeDownLabel);
    WIDGET(UISprite, BtnStart); // Its sign tells the kind of event.
    WIDGET(UILabel, m_startText);
    WIDGET(SceneObject, BtnGetReward);
    WIDGETS(SceneObject, FootToggleArray, 3); // One for each event that is finished.

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void RefreshStartUI();
    void OnStartClick();
    void EnterIdolWaitRoom();
    Row<Item_t_idolroad_event> ShownEvent() const;

    Row<Item_t_idolroad_level> m_config;
    std::size_t m_curStep = 0;
    ImageSlot m_background, m_picture;
    Deadline m_countDown;
};

/// The event of an idol road's waiting room.
class UI_IdolRoad_EventDetail : public UI_PopupWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UILabel, Title);
    WIDGET(IdolEventPanel, m_event);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    ImageSlot m_background;
};

/// An item that speeds up the running event.
class SpeedUpItem : public Component {
    WIDGET(UILabel, NameLabel);
    WIDGET(SceneObject, BtnBuy);
    WIDGET(SceneObject, BtnUse);
    WIDGET(UILabel, CountLabel);
    WIDGET(UILabel, Describe);
    WIDGET(UITexture, IconTexture);

public:
    u32 SpeedUpItemID = 0;
    SETTINGS(SpeedUpItemID)

    u32 eventID = 0;

    void Awake() override;
    void OnEnable() override;
    void Init();
    void BuyClickHandler();
    void UseClickHandler();

private:
    ImageSlot m_icon;
};

/// The items that speed up an event.
class UI_IdolRoad_SpeedUpWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(SceneObject, Mask);
    WIDGETS(SpeedUpItem, ItemArray, 3);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
};

/// Sells idol energy. The player's idol level limits how often a day.
class UI_IdolRoad_BuyEnergyWnd : public UI_PopupWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UILabel, TopTipLabel);
    WIDGET(UI_Idol_GoodItemBase, From);
    WIDGET(UI_Idol_GoodItemBase, To);
    WIDGET(SceneObject, BtnAdd);
    WIDGET(SceneObject, BtnLess);
    WIDGET(UIInput, InputCount);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnClickBtnOk() override;

private:
    void RefreshUI();

    Row<Item_t_idollevel> m_idolLevelConfig;
    u32 m_buyMaxCount = 0;
    CountPicker m_count;
    TableText::RewardItem m_reward; // The price of one.
    ImageSlot m_background;
};

} // namespace Modules::UI
