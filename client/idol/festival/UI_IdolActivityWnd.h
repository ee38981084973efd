#pragma once
#include "client/idol/goods/UI_Idol_GoodItemBase.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"

struct Item_t_activity;
struct Item_t_activity_exchange;
struct Item_t_activity_idolroad_recycle;

namespace Modules::UI {

/// The page that tells what the idol road's events drop during the festival.
class UI_IdolActivity_TabDrop : public Component {
    WIDGET(UILabel, ActivityTime);
    WIDGET(UILabel, ActivityDetail);
    WIDGET(UILabel, TodayDrop);
    WIDGET(UI_Idol_GoodItemDrop, GoodItem);

public:
    void Awake() override;
};

/// One exchange of the festival, with a switch that reminds the player of it.
class UI_IdolActivity_ExchargeItem : public Component {
    WIDGET(UI_Idol_GoodItemBase, FromItem);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, m_rewardPattern);
    WIDGET(UILabel, TipLabel);
    WIDGET(UIToggle, TipToggle);
    WIDGET(UILabel, ExchargeLabel);
    WIDGET(UISprite, BtnExcharge);
    WIDGET(UILabel, HasItemCount);

public:
    void Awake() override;
    void OnEnable() override;
    void ShowItem(const Item_t_activity_exchange& config);
    void RefreshUI();

private:
    std::string_view Rewards() const; // Of the player's sex.
    void OnExchanged(u16 activityID, u16 exchangeID, u8 count);
    void OnClickExcharge();

    Row<Item_t_activity_exchange> m_config;
    CellList<UI_Idol_GoodItemBase> m_itemList;
};

/// The page with the festival's exchanges.
class UI_IdolActivity_TabExchange : public Component {
    WIDGET(UILabel, ActivityTime);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, m_rowPattern);

public:
    void Awake() override;

private:
    CellList<UI_IdolActivity_ExchargeItem> m_itemList;
};

class UI_IdolActivity_TabRecycle;

/// An item that the festival takes back, and how many of it lie in the pile.
class UI_IdolActivity_RecycleItem : public Component {
    WIDGET(UILabel, RecycleLable);
    WIDGET(SceneObject, BtnLess);
    WIDGET(SceneObject, BtnSelf);
    WIDGET(UITexture, ItemIcon);
    WIDGET(UILabel, ItemName);

public:
    void Awake() override;
    void InitItem(const Item_t_activity_idolroad_recycle& config, UI_IdolActivity_TabRecycle& parent);
    void RefreshRecycleLabel();

    u32 RecycleCount() const { return static_cast<u32>(m_count.Value()); }
    void SetRecycleCount(u32 count); // Not above what the player has.
    u32 RecycleLimited() const; // What the player has.
    u32 SingleValue() const { return m_singleValue; }
    u32 Value() const { return RecycleCount() * m_singleValue; }
    u32 ItemID() const;

private:
    Row<Item_t_activity_idolroad_recycle> m_config;
    Ref<UI_IdolActivity_TabRecycle> m_parent;
    u32 m_singleValue = 0;
    CountPicker m_count;
    ImageSlot m_icon;
};

/// The page on which the player hands in what the festival has left over. All of it together has a limit.
class UI_IdolActivity_TabRecycle : public Component {
    WIDGET(UILabel, ActivityTime);
    WIDGET(UILabel, RecycleTypeName);
    WIDGET(UITexture, RecycleTexture);
    WIDGET(UISlider, RecycleSlider);
    WIDGET(UILabel, RecycleSliderLabel);
    WIDGET(SceneObject, ScrollView);
    WIDGET(SceneObject, NoneRecycleTip);
    WIDGET(SceneObject, Grid);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(UISprite, BtnOneKey);
    WIDGET(UISprite, BtnRecycle);

public:
    void Awake() override;
    void OnEnable() override;
    void UpdateSliderValue();
    /// Returns how many of each item fit, taking them in the order of the rows.
    std::vector<u32> GetMaxValue(u32 limit) const;

private:
    void Recount();
    bool IsFull() const;
    void OnClickOneKey();
    void OnClickRecycle();
    void SendRecycle();
    void OnRecycled(const std::vector<RewardItemElem>& rewards);

    CellList<UI_IdolActivity_RecycleItem> m_itemList;
    ImageSlot m_icon;
    u32 m_maxRecycleValue = 0, m_wantRecycleValue = 0;
};

/// The festival of the idol road. A tab is there while its activity is open.
class UI_IdolActivityWnd : public QVNormalWnd {
    WIDGET(UITexture, BgTexture);
    WIDGET(UITexture, WndTexture);
    WIDGET(UILabel, TopTitle);
    WIDGET(SceneObject, BtnClose);
    WIDGET(UI_TagManager, TagManger);
    WIDGETS(UILabel, m_names, 3); // On the tabs' plain look, and on the selected one.
    WIDGETS(UILabel, m_selectedNames, 3);
    WIDGETS(UILabel, m_times, 3);
    WIDGETS(UILabel, m_selectedTimes, 3);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RefreshActivityState();
    static std::string GetTime(i64 seconds);

private:
    ImageSlot m_background, m_panel;
    std::array<bool, 3> m_isShown{};
};

} // namespace Modules::UI
