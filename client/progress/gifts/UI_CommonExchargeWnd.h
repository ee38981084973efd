#pragma once
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIInput.h"

struct Item_t_activity_exchange;

namespace Modules::UI {

struct CommomExchargeData {
    Row<Item_t_activity_exchange> Config;
    u32 HasExchargeCount = 0;
    Callback<int> ExchangeSuccCallback;
};

/// Asks how often to make an exchange of an activity.
class UI_CommonExchargeWnd : public UI_PopupWnd {
    WIDGET(SceneObject, BtnMin);
    WIDGET(SceneObject, BtnMax);
    WIDGET(SceneObject, BtnLess);
    WIDGET(SceneObject, BtnAdd);
    WIDGET(GoodsItemCtrl, FromItem);
    WIDGET(UILabel, m_fromCount);
    WIDGET(RewardList, ToGrid);
    WIDGET(UIInput, InputCount);

public:
    /// An exchange that can be made only once is made without the window.
    static void Create(const Row<Item_t_activity_exchange>& row, u32 hasExchangeCount, Callback<int> onDone = {});
    static void Create(u32 activityType, u32 id, Callback<int> onDone = {});

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    u32 CanExchargeMaxCount() const;
    void SetCount(u32 count);
    void Redraw();
    void OnDone();

    CommomExchargeData m_exData;
    CountPicker m_count;
};

} // namespace Modules::UI
