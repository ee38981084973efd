#pragma once
#include "client/progress/checkin/ClientCheckIn.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/RewardList.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

class UI_CheckInWnd;

/// A day of the calendar.
class UI_Cell_CheckInItem : public Component {
    WIDGET(SceneObject, m_AlreadySignedIn);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelCount);
    WIDGET(UILabel, m_LabelVipLevel);
    WIDGET(UISprite, m_SpriteState);
    WIDGET(UILabel, m_LabelState);
    WIDGET(SceneObject, m_ButtonTips); // It lies above the item while the day can be checked in or filled in.
    WIDGET(SceneObject, m_VipTips);

public:
    void Show(const Row<Item_t_check>& day, UI_CheckInWnd& wnd);
    void RefreshState();

private:
    void OnClickSelf();

    Row<Item_t_check> m_day;
    Ref<UI_CheckInWnd> m_CheckInWnd;
    ImageSlot m_IconElem;
};

/// The calendar of the monthly check-in. It checks in by itself when it opens.
class UI_CheckInWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(UIButton, m_BtnAccAward);
    WIDGET(SceneObject, m_LabelAlreadyCheckInTips);
    WIDGET(UILabel, m_LabelAccCount);
    WIDGET(UISlider, m_accProgress);
    WIDGET(UILabel, m_LabelTitle);
    WIDGET(SceneObject, m_CellParent);
    WIDGET(SceneObject, m_dayPattern);
    WIDGET(RewardList, m_AccAwards);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

    void DoCheckIn();
    void DoFillCheckIn(u32 day);

private:
    void OnClickBtnClose();
    void ShowMonth();
    void ShowCumulativeRewardUI();
    void Refresh();
    /// Shows the rewards of an answer, or why there are none. The texts of some refusals have keys of their own.
    void OnAnswer(u32 code, const std::vector<RewardItemElem>& rewards, std::string_view refusalKey = "{0}");

    CellList<UI_Cell_CheckInItem> m_ListItem;
};

} // namespace Modules::UI
