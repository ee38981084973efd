/*
 * Declares the seven-day window and the day widget that it places on its turntable. The window
 * keeps only what it shows, namely the selected day, the quest cells and the loaded pictures and
 * effects; progress is read from ClientSevenDays. Its two panels, m_WidgetC and
 * m_WidgetC_Ultimate, are switched together, so that one is active at a time.
 */
#pragma once
#include "client/progress/sevendays/ClientSevenDays.h"
#include "client/progress/tasks/QuestRow.h"
#include "client/progress/tasks/ShowsQuests.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"

namespace GMClient {
struct GameMsg_S2C_SubmitQuestRes;
}

namespace Modules::UI {

/// A day on the turntable. It stays upright while the turntable turns.
class UI_SevenDaysBattleWidget : public Component {
    WIDGET(UISprite, m_SpriteBack);
    WIDGET(SceneObject, m_LabelIsOpen); // It says that the day has not come yet.

public:
    // Counts from 1, like DayNum and the keys of the day table. Each widget needs its own number,
    // since clicks, selection and red dots all go by it.
    u32 dayid = 1;
    SETTINGS(dayid)

    void Show(bool isSelected);
    void LateUpdate() override;
};

/// The fight of seven days: the quests of each day, or the seven stars and the box that they open.
class UI_SevenDaysOfBattleWnd : public QVNormalWnd, public ILittleRedPointable, public ShowsQuests {
    WIDGET(SceneObject, Btn_Close);
    WIDGET(SceneObject, m_TurnBottom);
    WIDGETS(UI_SevenDaysBattleWidget, m_ListDays, 7);
    WIDGET(SceneObject, m_BtnUltimateAward);
    WIDGET(SceneObject, m_WidgetC);
    WIDGET(UITexture, m_TxRightPic);
    WIDGET(SceneObject, m_TaskGrid);
    WIDGET(SceneObject, m_taskPattern);
    WIDGET(UILabel, m_LableHiht);
    WIDGET(SceneObject, m_WidgetC_Ultimate);
    WIDGET(UITexture, m_TxUltimateAwardPic);
    // The number must match ClientSevenDays::kStars, because RefreshStar goes through the stars by
    // index up to that constant.
    WIDGETS(UISprite, m_SpSatar, 7);
    WIDGET(SceneObject, m_SpBoxGray);
    WIDGET(SceneObject, m_Box);
    WIDGET(SceneObject, m_boxIsOpen);
    WIDGET(RewardList, m_finalRewards);
    WIDGET(RewardList, m_starPrice);

public:
    static void Create();

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void onGetSevenDataRes();
    void ShowDay(u32 day);
    void OnClickUltimateAward();
    void RefreshStar();
    void SubmitQuestRes(const GameMsg_S2C_SubmitQuestRes& reply);
    void RefreshQuests();
    void OnLit(u32 code);
    Task<> ShowFinalReward(UnseenRewards rewards);

    // The day last shown. It keeps its value while the star panel is open, and quest updates use
    // it to redraw the day.
    u32 m_SelectedID = 1;
    CellList<QuestRow> m_ListTaskCell;
    ImageSlot m_assetRightPic, m_assetUltimateAwardPic;
    EffectSlot m_assetArrows, m_assetCollect, m_assetBox;
};

} // namespace Modules::UI
