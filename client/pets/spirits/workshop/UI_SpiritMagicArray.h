/*
 * Declares the window in which fully grown spirits are put into slots to produce gifts. The
 * widgets fall into groups that are switched as a whole: the launch area, the spirit list and the
 * small button group beside a tapped slot. The slots themselves are not stored here but read from
 * ClientSpirit, so the window keeps only its candidates, its stage and the last tapped slot.
 */
#pragma once
#include "client/pets/spirits/workshop/SpiritMagicArrayController.h"
#include "client/pets/spirits/workshop/UI_Cell_MagicArraySpirit.h"
#include "client/pets/spirits/workshop/UI_MagicArrayReward.h"
#include "client/pets/spirits/workshop/UI_MagicArrayRewardPreview.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/ui/UIControls.h"

namespace GMClient {
// The fixed underlying type lets these enums be passed by value here without including the
// protocol header.
enum class ESpriteMagicArrayReceiveRes : u8;
enum class ESpriteMagicArrayReplaceRes : u8;
enum class ESpriteMagicArraySpeedUpRes : u8;
enum class ESpriteMagicArrayUnlockRes : u8;
} // namespace GMClient

namespace Modules::UI {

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
    void LockedPos(u8 pos);
    void OnChangeSpirit(const std::string& spiritID);
    void ShowList(bool isShown);
    void OnUnlockRes(ESpriteMagicArrayUnlockRes result);
    void OnReplacePosRes(ESpriteMagicArrayReplaceRes result);
    void OnLaunchRes(ESpriteMagicArrayReceiveRes result, const std::vector<u16>& magicIDs);
    Task<> ShowMade(std::vector<u16> magicIDs, UnseenRewards gifts);
    void OnClickBtnClose();

    // Rebuilt on each show and sorted once. Cell i of the list shows element i, so the order must
    // not change while the cells are in use.
    std::vector<Shared<ClientSpiritData>> m_fullStarSpiritList;
    CellList<UI_Cell_MagicArraySpirit> m_listMagicArraySpirit;
    // Created in AsynShow and given up in OnHideWnd, so the touch handlers, which can run outside
    // that span, test it first.
    Own<SpiritMagicArrayController> m_magicCtrl;
    // Names a real choice only after a tap on an unlocked slot; the initial 0 is just a start
    // value.
    u8 m_tempClickPos = 0;
};

} // namespace Modules::UI
