/*
 * Declares the window that ranks couples page by page, and the row that shows one couple. The
 * window keeps a page's data in m_rankItemDataList and draws it through m_rankItemList; a row
 * hands its couple back through Couple() when it is picked. The chosen tag and the displayed
 * couple last from one server reply to the next.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/pets/babies/RankBabyItemData.h"
#include "client/progress/ranks/RankItem.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/Pager.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILists.h"

namespace GMClient {
struct GameMsg_S2C_GetBabyRankRes;
} // namespace GMClient

namespace Modules::UI {

/// A couple's place among the parents.
class BabyRankRow : public RankItem {
public:
    void Show(const Shared<RankBabyItemData>& couple);
    const Shared<RankBabyItemData>& Couple() const { return m_couple; }

private:
    // Null until Show has been called.
    Shared<RankBabyItemData> m_couple;
};

/// Ranks couples by what their babies have learnt, and shows one of them with its babies.
class UI_BabyRankWnd : public QVFullScreenWnd {
    WIDGET(UIButton, goBackBtn);
    WIDGET(PreviewHolder, characterTexCtrl);
    WIDGET(UILabel, m_babyNames);
    WIDGET(UILabel, myselfRankLbl);
    WIDGET(UILabel, rankTitleLbl);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(SceneObject, m_rankGrid);
    WIDGET(SceneObject, m_rankPattern);
    WIDGET(UIScrollView, contentSV);
    WIDGET(SceneObject, m_rankPrevious);
    WIDGET(SceneObject, m_rankNext);
    WIDGET(SceneObject, m_nobody);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    // Sent with the request and used again to work out the page count, so the two agree.
    static constexpr int kRows = 20; // On a page.

    void OnChooseTagRank(int index);
    void GetCurrRankData(int page);
    void GetRankDataRes(const GameMsg_S2C_GetBabyRankRes& reply);
    static u32 KeyOf(const CBabyRankClientInfo& couple); // The first parent.
    void Select(BabyRankRow& row);
    void ShowRows();
    void ShowModel(const CBabyRankClientInfo& couple);
    void HideModel();

    EBabyAbilityType m_currSelectRankType{};
    // Emptied and refilled by GetRankDataRes; the rows share these entries.
    std::vector<Shared<RankBabyItemData>> m_rankItemDataList;
    CellList<BabyRankRow> m_rankItemList;
    Pager m_pager;
    bool m_showsFirst = true; // The next page's first couple is shown.
    // KeyOf the couple on display, or 0 while none is.
    u32 m_currShowRoleId = 0;
};

} // namespace Modules::UI
