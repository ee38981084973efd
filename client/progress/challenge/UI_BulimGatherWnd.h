#pragma once
#include "client/config/progress/ChallengeTables.h"
#include "client/items/goods/RewardList.h"
#include "client/player/preview/PreviewHolder.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The card of one kind of challenge on the hall's first page.
class MainItemCtrl : public Component {
    WIDGET(UITexture, itemTex);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, timeLbl);
    WIDGET(UI_LabelCountDown, m_labelTimeCountDown);
    WIDGET(SceneObject, closedMark);

public:
    void Awake() override;
    void InitInfo(eChangeType changeType, bool isOpen);
    void SetIdolCompeteTimeTip(); // How long the election's present stage lasts.

private:
    void ClickBG();

    eChangeType m_currType{};
    bool m_isOpenActivity = false;
    ImageSlot m_picture;
    std::shared_ptr<WaitMask> m_asking; // For the election's state.
};

/// A grade with its rewards, in the preview.
class BulimRewardRowCellCtrl : public Component {
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, diffRangeLbl);
    WIDGET(RewardList, seasonRewards);
    WIDGET(RewardList, danGradeRewards);

public:
    void Init(const Item_t_challenge_grade& row);

private:
    ImageSlot m_iconAsset;
};

/// An item that party points buy. Some must be unlocked with gems first.
class ExchangeGoodItemCtrl : public Component {
    WIDGET(GoodsItemCtrl, exchangeItem);
    WIDGET(UILabel, exchangeNameLbl);
    WIDGET(UILabel, costPriceLbl);
    WIDGET(SceneObject, unlockNode);
    WIDGET(UILabel, unlockPriceLbl);
    WIDGET(SceneObject, exchangedFlag);
    WIDGET(UIButton, exchangeBtn);
    WIDGET(UILabel, exchangeLbl);

public:
    /// It gets the item when the player taps the cell.
    Callback<const Shared<ClientItemData>&> m_onTryOn;

    void Awake() override;
    void ShowUI(const DancePartyPointExchange& entry);

private:
    void OnClickExchange();

    DancePartyPointExchange m_entry;
    Row<Item_t_challenge_exchange> m_row;
    Shared<ClientItemData> m_itemData;
};

/// A chest that opens after so many matches of the day.
class DailyTreasureItemCtrl : public Component {
    WIDGET(UISprite, boxSpr);
    WIDGET(UILabel, degreeLbl);
    WIDGET(RewardList, boxRewards);
    WIDGET(UIButton, getRewardBtn);
    WIDGET(SceneObject, receivedMark);

public:
    void Awake() override;
    void InitInfo(const DancePartyDailyTreasure& entry);

private:
    u32 m_treasureId = 0;
};

/// The challenge hall: an entrance for each kind of challenge, and the page of the ranked one. That page leads to the rules,
/// the rewards, the chests and the exchange, and looks for an opponent.
class UI_BulimGatherWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UIButton, goBackBtn);
    WIDGET(UILabel, uiTitleLbl);
    WIDGET(SceneObject, upNode);
    WIDGET(SceneObject, mainNode);
    WIDGETS(MainItemCtrl, mainItemArray, 3);

    WIDGET(SceneObject, bulimNode);
    WIDGET(UILabel, seasonTimeLbl);
    WIDGET(UILabel, countDowmTimeLbl);
    WIDGET(UITexture, iconTex);
    WIDGET(UILabel, gradeNameLbl);
    WIDGETS(UISprite, starSprArray, 3);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(UIButton, bulimRuleBtn);
    WIDGET(UIButton, openDailyBoxBtn);
    WIDGET(UIButton, previewRewardBtn);
    WIDGET(UIButton, integrationBtn);
    WIDGET(UIButton, rankIntegrationBtn);
    WIDGET(UIButton, matchBtn);

    WIDGET(SceneObject, rewardNode);
    WIDGET(SceneObject, rewardGrid);
    WIDGET(SceneObject, rewardPattern);
    WIDGET(SceneObject, dailyBoxInfoNode);
    WIDGET(SceneObject, treasureGrid);
    WIDGET(SceneObject, treasurePattern);
    WIDGET(SceneObject, integrationInfoNode);
    WIDGET(PreviewHolder, m_CharacterCtrlExchangeUI);
    WIDGET(SceneObject, exchangeGrid);
    WIDGET(SceneObject, exchangePattern);
    WIDGET(UILabel, pointsLbl);
    WIDGET(UILabel, needDiaCountLbl);
    WIDGET(UIButton, refreshGoodListBtn);
    WIDGET(UIButton, resetClothBtn);

    WIDGET(SceneObject, matchNode);
    WIDGET(PreviewHolder, matchSelf);
    WIDGET(PreviewHolder, matchOther);
    WIDGET(UILabel, matchSelfName);
    WIDGET(UILabel, matchOtherName);
    WIDGET(SceneObject, searchNode);
    WIDGET(UILabel, matchTimeCoundDownLbl);
    WIDGET(UIButton, cancelMatchBtn);
    WIDGET(SceneObject, randomInfoNode);
    WIDGETS(UILabel, randomLbls, 3); // The mode, the song and the level.

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ShowOnly(SceneObject& page);
    void ShowMainItem();
    void ShowChallengeDetailInfo(eChangeType type);
    void RefreshDanPartyMainInfo();
    /// The server has told the election's state, or has not.
    void OnElection(bool isKnown);
    void TellNews(); // The rewards of a new grade, and the offer to keep the last one.
    void ShowRewards();
    void ShowTreasures();
    void ShowExchange();
    void TryOn(const Shared<ClientItemData>& item);
    void ClickBack();

    void StartMatch();
    void StopMatch();
    void EndSearch();
    Task<> Search();
    void OnMatched();
    Task<> Reveal();

    Ref<SceneObject> m_page;
    ImageSlot m_emblem;
    CellList<BulimRewardRowCellCtrl> m_grades;
    CellList<DailyTreasureItemCtrl> m_treasures;
    CellList<ExchangeGoodItemCtrl> m_goods;
    Lifetime m_match; // The search and the reveal.
    bool m_isSearching = false;
};

} // namespace Modules::UI
