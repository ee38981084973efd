/*
 * Declares the window for finding a group, which joins search and application to a GroupRanking
 * that draws the rows. Its listeners live as long as the window is shown.
 */
#pragma once
#include "client/social/groups/list/GroupRanking.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIInput.h"

namespace GMClient {
// Used here only by reference, so a declaration is enough; the source file includes the full
// message.
struct GameMsg_S2C_DanceGroup_ApplyRes;
}

namespace Modules::UI {

/// A player without a dance group looks for one here, applies, or founds a new one.
class UI_DanceRegimentListWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UIButton, createBtn);
    WIDGET(UIButton, selfApplyBtn);
    WIDGET(UIButton, danceGroupListBtn);
    WIDGET(UIButton, findBtn);
    WIDGET(UIInput, inputDanceGroupId);
    WIDGET(GroupRanking, m_ranking);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void ClickCloseBtn();
    void ClickFindBtn();
    void ShowListButton(bool isApplyList);
    void SearchDanceGroupRes(const std::vector<DanceGroupListInfo>& groups, i32 rank);
    void ApplyDanceGroupRes(const GameMsg_S2C_DanceGroup_ApplyRes& reply, const DanceGroupListInfo& group);
    void ThroughApplication();

    // Holds a mask from the sending of a search until its result arrives, and is empty otherwise.
    std::optional<WaitMask> m_searching;
};

} // namespace Modules::UI
