#pragma once
#include "client/config/TableText.h"
#include "client/idol/home/IdolLevelUpgradeCtrl.h"
#include "client/protocol/idol/IdolRecords.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace GMClient {
struct GameMsg_S2C_Idol_GetNoticeRewardRes;
struct GameMsg_S2C_Idol_ReceiveNoticeRes;
} // namespace GMClient

struct Item_t_notice;

namespace Dance::MusicTool {
struct MusicData;
}

namespace Modules::UI {

/// A reward of a notice. Fans have a sign of their own in place of the icon.
class IdolNoticeRewardCtrl : public Component {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, countLbl);
    WIDGET(SceneObject, fansNode);
    WIDGET(UILabel, fansLbl);

public:
    void Show(const RewardItemElem& reward);
    void Hide();

private:
    ImageSlot m_icon;
};

/// The notices of the player's idol group, one on each page: what they ask for, what they pay, and the way to their dance.
class UI_IdolAnnunciateWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UILabel, lblTitle);
    WIDGET(UILabel, lblDesc);
    WIDGET(UILabel, lblCount);
    WIDGET(UILabel, lblSong);
    WIDGET(UILabel, lblNeed);
    WIDGET(UILabel, lblTarget);
    WIDGET(UIButton, closeBtn);
    WIDGET(SceneObject, getRewardBtn);
    WIDGET(SceneObject, btnBear);
    WIDGET(SceneObject, leftArrowBtn);
    WIDGET(SceneObject, rightArrowBtn);
    WIDGET(SceneObject, overNode);
    WIDGET(SceneObject, infoNode);
    WIDGET(UIGrid, rewardGrid);
    WIDGETS(IdolNoticeRewardCtrl, rewardArray, 4);
    WIDGET(IdolLevelUpgradeCtrl, upgradeCtrl);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    /// Returns the mode and the level that a notice asks for.
    static std::string GetSongNeed(const Row<Item_t_notice>& notice);

private:
    Task<> ReadyData();
    void RefreshInfo();
    void RefreshNoticeInfoByIndex();
    void CalCurrIndex(i32 step);
    i32 TargetOf(const Item_t_notice& notice) const;
    void OnGetNoticeReward(const GameMsg_S2C_Idol_GetNoticeRewardRes& reply);
    void OnReceived(const GameMsg_S2C_Idol_ReceiveNoticeRes& reply);
    IdolNotice* CurrNoticeInfo() const;

    std::map<u32, Shared<const Dance::MusicTool::MusicData>> m_musicDataDic; // By song; null for one that cannot be loaded.
    i32 m_currIndex = 0;
};

} // namespace Modules::UI
