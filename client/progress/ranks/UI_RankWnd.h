#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/ranks/RankItem.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/Pager.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"

namespace GMClient {
struct GameMsg_S2C_GetRankHallResult;
} // namespace GMClient

namespace Modules::UI {

/// The rankings of the server. The first tab is the hall of fame, where the first of each ranking stand on platforms; every other
/// tab lists one ranking and shows the selected player or couple.
class UI_RankWnd : public QVFullScreenWnd {
    WIDGET(UIButton, goBackBtn);
    WIDGET(SceneObject, goDragBg);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(UIToggle, checkBoxWeek); // Off, it shows the rankings of all time.
    WIDGET(UIButton, m_btnLeaders);
    WIDGET(SceneObject, texBg);
    WIDGET(SceneObject, rankContentNode);
    WIDGET(UILabel, rankTitleLbl);
    WIDGET(SceneObject, m_myRank);
    WIDGET(UILabel, myselfRankLbl);
    WIDGET(SceneObject, m_rankGrid);
    WIDGET(SceneObject, m_rankPattern);
    WIDGET(UIScrollView, contentSV);
    WIDGET(SceneObject, m_rankPrevious);
    WIDGET(SceneObject, m_rankNext);
    WIDGET(SceneObject, m_nobody);
    WIDGET(PreviewHolder, characterTexCtrl);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void RegisterMessage() override;
    void OnHideWnd() override;

private:
    bool IsPodium() const { return m_currSelectRankType == ERankType::None; }
    void OnChooseTagRank(int index);
    Task<> UncoverHall();
    void GetRankHallData();
    void GetCurrRankData(int page);
    void ShowHall(const GameMsg_S2C_GetRankHallResult& hall);
    void RefreshPanel();
    void RefreshCurrSelectItemState(const Shared<RankItemData>& row);
    void ShowModel(const CRankRowInfo& row);
    void HideModel();
    void ClickGoBackBtn();

    ERankDetailType m_currDetaiType = ERankDetailType::ERankDetailType_Global;
    ERankType m_currSelectRankType = ERankType::None;
    CellList<RankItem> m_rankItemList;
    Pager m_pager;
    std::shared_ptr<WaitMask> m_asking;
    Lifetime m_hall; // while it is the page
    bool m_selectsFirst = true; // The first place, until another row has been selected.
    bool m_isFromBulim = false; // It came from the challenge hall, and leads back there.
    u32 m_currShowRoleId = 0; // The first player of the selected row.
};

} // namespace Modules::UI
