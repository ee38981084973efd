#pragma once
#include "client/protocol/social/DanceGroupRecords.h"
#include "client/social/groups/badges/BadgeLoadHelp.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/Pager.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// One group of a list. A layout for members leaves the two buttons out.
class Cell_DRListCtrl : public Component {
    WIDGET(UILabel, rankLbl);
    WIDGET(UILabel, nameLbl);
    WIDGET(UILabel, levelLbl);
    WIDGET(UILabel, countLbl);
    WIDGET(UILabel, needLvLbl);
    WIDGET(UILabel, hostNameLbl);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UIButton, infoBtn);
    OPTIONAL_WIDGET(UIButton, applyBtn);
    OPTIONAL_WIDGET(UIButton, cancelAppltBtn);

public:
    void InitInfo(const DanceGroupListInfo& data, i32 ranking);
    void SetBtnState(bool canApply);
    const DanceGroupListInfo& CurrentData() const { return m_currData; }

private:
    void ClickApplyBtn();

    DanceGroupListInfo m_currData;
    BadgeSlot m_badge;
};

/// The groups of the server by rank, page by page. A vertical swipe turns the pages, as do the arrows.
class GroupRanking : public Component {
    WIDGET(SceneObject, m_groupGrid);
    WIDGET(SceneObject, m_groupPattern);
    WIDGET(SceneObject, m_noGroups);
    WIDGET(SceneObject, m_pageBar);
    WIDGET(SceneObject, m_previousPage);
    WIDGET(SceneObject, m_nextPage);
    WIDGET(UILabel, m_pageLabel);

public:
    /// Follows the lists that arrive, and asks for the first page. It ends with the lifetime.
    void Show(Lifetime& shown);
    void RequestCurrentPage();
    /// Shows other groups in the place of the ranking; the numbers count on from the rank, or are all the same.
    void ShowGroups(const std::vector<DanceGroupListInfo>& groups, i32 firstRank);

private:
    void RefreshDanceGroupList(const std::vector<DanceGroupListInfo>& groups, bool isApplyList);
    void SetCanApply(u32 groupId, bool canApply);

    CellList<Cell_DRListCtrl> m_rows;
    Pager m_pager;
};

} // namespace Modules::UI
