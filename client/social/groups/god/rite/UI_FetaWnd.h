#pragma once
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"
#include "client/social/groups/god/rite/RiteCells.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/requests/Masks.h"
#include "client/views/goods/RewardList.h"

struct Item_t_god_rank_reward;

namespace GMClient {
struct GameMsg_S2C_God_GetSacrificeInfoRes;
struct GodSacrificeInfo;
} // namespace GMClient

namespace Modules::UI {

/// The head of a god. All heads slide along an arc, and only the present god's is lit.
class BossItemCtrl : public Component {
    WIDGET(SceneObject, rootTrans); // What moves along the arc.
    WIDGET(UILabel, nameLbl);
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, valLbl);
    WIDGET(SceneObject, frameSpr);

public:
    void Init(Row<Item_t_god> cfg, SceneObject& view);
    void RefreshVal();
    void Update() override;

private:
    Row<Item_t_god> m_currCfg;
    Ref<SceneObject> m_view;
    ImageSlot m_assetItem;
};

/// A stage of the present god.
class FetaModelItemCtrl : public Component {
    WIDGET(UITexture, modelTex);
    WIDGET(SceneObject, frameSpr);
    WIDGET(SceneObject, m_lock);
    WIDGET(SceneObject, m_done);
    WIDGET(UILabel, modelNameLbl);
    WIDGET(UILabel, valLbl);

public:
    void ShowInfo(u32 stageId);
    void RefreshItemInfo(const GodSacrificeInfo& info);

    bool IsLocked() const { return m_isLock; }
    bool IsFinished() const { return m_isFinished; }

private:
    ImageSlot m_mode;
    u32 m_currStageId = 0;
    bool m_isLock = false, m_isFinished = false;
};

/// What the members of some ranks get.
class FetaRewardItemCtrl : public Component {
    WIDGET(UILabel, rankLbl);
    WIDGET(RewardList, m_rewards);

public:
    /// The row before this one says where its ranks begin. The first row has none.
    void ShowInfo(const Item_t_god_rank_reward& row, const Item_t_god_rank_reward* previous);
};

/// The rite: the whole group dances for its gods, stage by stage. The window in which one starts a dance opens beside it.
class UI_FetaWnd : public UI_GuardianAngleParentWnd {
    WIDGET(SceneObject, m_heading); // Backdrop and way back of a window that stands alone.
    WIDGET(SceneObject, m_frame);
    WIDGET(SceneObject, grid);
    WIDGET(SceneObject, bossPattern);
    WIDGET(SceneObject, m_bossView);
    WIDGET(SceneObject, modelGrid);
    WIDGET(SceneObject, modelPattern);
    WIDGET(UILabel, bossNameLbl);
    WIDGET(UILabel, bossValLbl);
    WIDGET(UISlider, bossExp);
    WIDGET(SceneObject, firstPlayerNode);
    WIDGET(SceneObject, noOneFetaNode);
    WIDGET(PersonCell, firstPlayer);
    WIDGET(UILabel, contriLbl);
    WIDGET(BuyFetaTimesCtrl, timesCtrl);
    WIDGET(UIButton, rankBtn);
    WIDGET(UIButton, rewardBtn);
    WIDGET(SceneObject, rewardPreview);
    WIDGET(UIButton, rewardCloseBtn);
    WIDGET(UILabel, rewardNameLbl);
    WIDGET(SceneObject, rewardGrid);
    WIDGET(SceneObject, rewardPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    UIWndBase* InvokeFunction() const; // The window in which a dance starts, for scripts.

private:
    void RefreshModelList();
    void GetSacrificeInfo();
    void GetSacrificeInfoRes(const GameMsg_S2C_God_GetSacrificeInfoRes& res);
    void ShowProgress();
    void OpenFetaStartWnd();
    void OnClickModel(const FetaModelItemCtrl& stage);
    void OnClickRankBtn();
    void OnClickRewardBtn();

    CellList<BossItemCtrl> m_itemList;
    CellList<FetaModelItemCtrl> m_modelItemList;
    CellList<FetaRewardItemCtrl> m_fetaRewardList;
    std::shared_ptr<WaitMask> m_mask;
};

} // namespace Modules::UI
