#pragma once
#include "client/idol/home/IdolGroupPanels.h"
#include "client/idol/home/IdolLevelUpgradeCtrl.h"
#include "client/idol/logos/IdolLogo.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace GMClient {
struct GameMsg_S2C_Idol_RenameRes;
} // namespace GMClient

namespace Modules::UI {

/// What a caller says who opens the window outside the idols' scene.
struct ExtendIdolCombinationWnd {
    UIFlag preWnd{}; // The window to return to.
};

/// The home of the player's idol group. It lies over the practice room with the members.
class UI_IdolCombinationWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UIButton, closeBtn);
    WIDGET(SceneObject, editBtn);
    WIDGET(SceneObject, messageBtn);
    WIDGET(SceneObject, annunciateBtn);
    WIDGET(SceneObject, listBtn);
    WIDGET(SceneObject, exchangeBtn);
    WIDGET(SceneObject, selectionBtn);
    WIDGET(SceneObject, throneBtn);
    WIDGET(SceneObject, headBtn);
    WIDGET(SceneObject, leaveBtn);
    WIDGET(SceneObject, roadBtn);
    WIDGET(SceneObject, btnChat);
    WIDGET(UITexture, texIcon);
    WIDGET(UILabel, idolNameLbl);
    WIDGET(UILabel, groupIdLbl);
    WIDGET(UILabel, idolLevelLbl);
    WIDGET(UILabel, expLbl);
    WIDGET(UISprite, frontBar);
    WIDGET(UI_IdolEditCtrl, idolEditCtrl);
    WIDGET(UI_IdolApplyCtrl, idolApplyCtrl);
    WIDGET(IdolLevelUpgradeCtrl, upgradeCtrl);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowInfo();
    void RefreshExp();
    void RefreshGroupName();
    void RefreshApplyBtnStatus();
    void OnApplicationsAnswered(u32 code);
    void GroupRenameResult(const GameMsg_S2C_Idol_RenameRes& reply);
    void OnLeft(u32 code, std::string_view success);
    void ShowGroupListWnd(u16 page, const std::vector<IdolGroupListInfo>& list);
    void OnIdolEditOver(const Shared<const Texture>& picture);
    void SetDefaultIcon();

    void OnClickClose();
    void OnClickEditBtn();
    void OnClickListBtn();
    void OnClickThroneBtn();
    void OnClickLeaveBtn();
    void OnClickRoadBtn();

    IdolLogo m_logo;
    Lifetime m_editing; // It hears of the picture that the player chooses.
    bool m_ownsStage = false;
};

} // namespace Modules::UI
