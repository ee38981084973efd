#pragma once
#include "client/items/goods/RewardList.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/pets/spirits/workshop/SpiritMagicArrayController.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITweens.h"

namespace GMClient {
enum class ESpriteMagicArrayReceiveRes : u8;
enum class ESpriteMagicArrayReplaceRes : u8;
enum class ESpriteMagicArraySpeedUpRes : u8;
enum class ESpriteMagicArrayUnlockRes : u8;
} // namespace GMClient

namespace Modules::UI {

/// A spirit that may go into the array, and what it adds there.
class UI_Cell_MagicArraySpirit : public SpiritCard {
    WIDGET(UILabel, lblCrit); // The chance of a second gift.
    WIDGET(UILabel, lblStarTime); // By so much the rest gets shorter.
    WIDGET(UIButton, btnPut);
    WIDGET(SceneObject, alreadyPutObj);

public:
    void Show(const Shared<ClientSpiritData>& spirit, const Callback<>& onPut);
    void UpdateState();
};

/// A drawer that lists all that the array can make.
class UI_MagicArrayRewardPreview : public Component {
    WIDGET(SceneObject, btnOpen);
    WIDGET(SceneObject, closeCollider);
    WIDGET(TweenPosition, tpRoot);
    WIDGET(RewardList, m_rewards);

public:
    void Awake() override;
    void Show();

private:
    void OnClickBtnOpen();

    bool m_isShow = false;
};

/// Shows what the array has made. More than one gift is a lucky strike.
class UI_MagicArrayReward : public Component {
    WIDGET(SceneObject, root);
    WIDGET(RewardList, m_rewards);
    WIDGET(TweenScale, tsCrit);
    WIDGET(SceneObject, btnRoot);
    WIDGET(UIButton, btnOK);

public:
    void Show(const std::vector<u16>& magicIDs, Callback<> onClosed);
    void Hide();

private:
    Task<> Reveal(bool isCrit);
};

/// The magic array: fully grown spirits stand in its slots and make gifts together, again and again.
class UI_SpiritMagicArray : public QVFullScreenWnd {
    WIDGET(UITexture, txModel);
    WIDGET(SceneObject, objNoSpriteTips);
    WIDGET(UIButton, btnClose);
    WIDGET(UI_LabelCountDown, cdCtrl);
    WIDGET(UILabel, lblTotalCrit);
    WIDGET(UIButton, btnSpeedUp);
    WIDGET(UIButton, btnLaunch);
    WIDGET(UIButton, btnTip);
    WIDGET(SceneObject, cdRoot);
    WIDGET(SceneObject, launchRoot);
    WIDGET(SceneObject, m_emptyHint);
    WIDGET(SceneObject, spiritRoot);
    WIDGET(SceneObject, prefabSpirit);
    WIDGET(SceneObject, spiritCellRoot);
    WIDGET(UIButton, btnCloseSpiritRoot);
    WIDGET(SceneObject, btnRootObj);
    WIDGET(UIButton, btnRemoveSpirit);
    WIDGET(UIButton, btnPutSpirit);
    WIDGET(UIButton, btnCloseBtnRoot);
    WIDGET(UI_MagicArrayReward, rewardWnd);
    WIDGET(UI_MagicArrayRewardPreview, rewardPreviewWnd);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    Task<> AsynShow();
    void InitData();
    void RefreshSlots();
    void RefreshTotalCrit();
    void RefreshCDTime();
    bool CheckCanChangeMagicArrayPos() const;
    void OnClickModel();
    void LockedPos();
    void OnChangeSpirit(const std::string& spiritID);
    void ShowList(bool isShown);
    void OnUnlockRes(ESpriteMagicArrayUnlockRes result);
    void OnReplacePosRes(ESpriteMagicArrayReplaceRes result);
    void OnLaunchRes(ESpriteMagicArrayReceiveRes result, const std::vector<u16>& magicIDs);
    void OnClickBtnClose();

    std::vector<Shared<ClientSpiritData>> m_fullStarSpiritList;
    CellList<UI_Cell_MagicArraySpirit> m_listMagicArraySpirit;
    Own<SpiritMagicArrayController> m_magicCtrl;
    u8 m_tempClickPos = 0;
};

} // namespace Modules::UI
