/*
 * Declares the member window and its cards. The window holds the group and the leader's number and
 * hands members to its cards, while a card calls back into the window for isMineGroup and for the
 * questions about removing a member or changing the leader. Each card must get Init before
 * RefreshBtnsState, since the buttons depend on its member and its window.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/idol/groups/IdolGroups.h"
#include "client/role/others/ProfileRequest.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

// Declared early, because a card keeps a Ref to the window and the window keeps cards.
class UI_IdolMemberWnd;

/// A member's card. A tap turns it over.
class UI_IdolMemberItem : public Component {
    WIDGET(SceneObject, m_front);
    WIDGET(UILabel, m_frontLabelLevel);
    WIDGET(UILabel, m_frontLabelName);
    WIDGET(UILabel, m_frontCharm);
    WIDGET(PreviewHolder, m_characterCtrl);
    WIDGET(SceneObject, m_LeaderSign);
    WIDGET(SceneObject, m_back);
    WIDGET(UILabel, m_backLabelName);
    WIDGET(UILabel, m_backLabelLevel);
    WIDGET(UILabel, m_backLabelFeel);
    WIDGET(UILabel, m_backLabelBeat);
    WIDGET(UILabel, m_backLabelTechnique);
    WIDGET(UILabel, m_backLabelShape);
    WIDGET(SceneObject, m_backOfflineRow);
    WIDGET(UILabel, m_backLabelOfflineTime);
    WIDGET(UI_LabelCountDown, m_backLabelBanTime);
    WIDGET(UIGrid, m_backBtnsCenterGrid);
    WIDGET(SceneObject, m_backBtnDetail);
    WIDGET(SceneObject, m_backBtnAdd);
    // Takes the place of m_backBtnAdd: one of the two is active at a time, and the same goes for
    // the two chat buttons.
    WIDGET(SceneObject, m_backBtnCantAdd);
    WIDGET(SceneObject, m_backBtnChat);
    WIDGET(SceneObject, m_backBtnCantChat);
    WIDGET(SceneObject, m_backBtnRemove);
    WIDGET(SceneObject, m_backBtnTransfer);

public:
    void Awake() override;
    void Init(const Shared<ClientIdolMemberInfo>& member, UI_IdolMemberWnd& wnd);
    void RefreshBtnsState(u32 leaderId);
    const Shared<ClientIdolMemberInfo>& item() const { return m_member; }

private:
    void ShowFace(bool isFront);
    void ShowState();
    void OnClickedCard();
    Task<> Turn();
    void OnClickedDetail();
    void OnClickedChat();

    // Null before the first Init, which is how Init knows an unused card.
    Shared<ClientIdolMemberInfo> m_member;
    Ref<UI_IdolMemberWnd> m_wnd;
    ProfileRequest m_profile;
    // Also decides which way the next turn goes.
    bool m_isFront = true;
    bool m_isReverse = false; // It is turning.
};

/// The members of an idol group, each with a card.
class UI_IdolMemberWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_btnBack);
    WIDGET(UILabel, m_labelGroupName);
    WIDGET(UIGrid, m_root);
    WIDGET(SceneObject, m_memberPattern);

public:
    static void Create(const Shared<ClientIdolBaseGroupInfo>& group, UIFlag preID);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

    bool isMineGroup() const;
    void AskToRemove(const ClientIdolMemberInfo& member);
    void AskToChangeLeader(const ClientIdolMemberInfo& member);

private:
    void ShowCards();
    void RefreshItemsBtnsState();
    void OnChangeLeaderFinish(u32 code);
    void OnRemoveMemberFinish(u32 code);
    void OnMemberOut(u32 roleId);

    // ClientIdol's own record if it is the player's group, otherwise what Create was given.
    Shared<ClientIdolBaseGroupInfo> m_group;
    // Comes from the members' isLeader for another group, and from ClientIdol for the player's
    // own.
    u32 m_leaderId = 0;
    CellList<UI_IdolMemberItem> m_cards;
};

} // namespace Modules::UI
