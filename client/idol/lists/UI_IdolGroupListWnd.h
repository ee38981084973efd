/*
 * Declares the group list and its rows. A row holds a shared group and broadcasts taps, while the
 * window owns the page, the filter and the search mode. RefreshGroupList takes a new page in, and
 * ShowGroups draws either that page or the group of a search.
 */
#pragma once
#include "client/idol/groups/IdolGroups.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
// The fixed underlying type lets m_searchType be held by value without the enum's values being
// known here.
enum class EIdolGroupSearchType : u8;
}

namespace Modules::UI {

/// A group in the list.
class UI_IdolGroupItem : public Component {
    WIDGET(UILabel, m_labelId);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCount);
    WIDGETS(UISprite, m_spiritMemberArray, 4);
    WIDGET(SceneObject, m_applySignal);
    WIDGET(SceneObject, m_btnDetail);

public:
    void Awake() override;
    void Init(const Shared<ClientIdolGroupListInfo>& info);
    // Keeps m_item, so a hidden row still has the group it showed last.
    void Hide() { Object().SetActive(false); }
    void RefreshApplySign(bool isApply);
    const Shared<ClientIdolGroupListInfo>& item() const { return m_item; }

private:
    void OnClickItem();
    void OnClickShowGroupMember();

    Shared<ClientIdolGroupListInfo> m_item;
};

/// Shows the idol groups page by page, or the group of a search.
class UI_IdolGroupListWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_btnBack);
    WIDGET(SceneObject, m_btnLeft);
    WIDGET(SceneObject, m_btnRight);
    WIDGET(UIToggle, m_toggleCanApplyGroup);
    WIDGET(UIInput, m_inputGroupId);
    WIDGET(SceneObject, m_btnSearch);
    WIDGET(SceneObject, m_btnAutoApply);
    WIDGET(UILabel, m_labelBtnAutoApply);
    // The number of rows also decides when the right arrow shows: a page needs more groups than
    // this.
    WIDGETS(UI_IdolGroupItem, m_idolGroupItemArray, 5);
    WIDGET(SceneObject, m_noGroups);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    using Groups = std::vector<IdolGroupListInfo>;

    void TurnPage(int step);
    void GetGroupList(u16 page);
    void RefreshGroupList(u16 page, const Groups& list);
    void ShowGroups(const Groups& list);
    void ShowSearchResult(bool isSearch);
    void OnSelectedGroupItem(UI_IdolGroupItem* row);
    void OnAnswered(u32 code, u32 groupId, std::string_view success, bool isApply);
    void OnClickSearch();
    void OnSearchGroupFinish(bool isFound, const IdolGroupListInfo& info);
    void OnClickAutoApply();
    void OnAutoApplyGroupFinish(u32 code);

    u16 m_currentPage = 0; // The page that is shown; counted from 0.
    // Goes out with each page request.
    EIdolGroupSearchType m_searchType{};
    // The last page received, kept during a search and updated when an application or a withdrawal
    // succeeds.
    Groups m_currentGroupList;
    bool m_isSearchGroup = false;
};

} // namespace Modules::UI
