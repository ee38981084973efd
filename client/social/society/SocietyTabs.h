#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendCell.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/lists/RowList.h"
#include "engine/ui/UIControls.h"

ENUM(UIFriendTagType, u8, Friend, Lover, Group, DanceLately, BlackList)

// Each tab's Show takes the lifetime of the visit; what the tab begins on it ends when another tab is chosen.

namespace Modules::UI {

/// The avatar of the chosen player, with what the player can do with them.
class UI_Society_Model : public Component {
    WIDGET(PreviewHolder, m_CharacterCtr);
    WIDGET(UILabel, m_LblPos);
    WIDGET(SceneObject, m_actions);
    WIDGET(UIButton, m_BtnSendPresent);
    WIDGET(UIButton, m_BtnConfess);
    WIDGET(UIButton, m_BtnPlayerInfo);
    WIDGET(UIButton, m_BtnFindTa);

public:
    /// Role 0 stands for the local player.
    void ShowModel(u32 roleID, bool needHideBtn);
    void HideUI();

private:
    void OnGetPlayerInfoRes(const Shared<OtherPlayerInfo>& info);

    u32 m_PlayerInfoID = 0;
    ProfileRequest m_profile;
};

/// Five lists of players, of which one at most is unfolded below its heading.
class UI_Society_Friend : public Component {
    WIDGETS(UIButton, m_titles, 5);
    WIDGETS(UILabel, m_counts, 5);
    WIDGETS(SceneObject, m_Arrows, 5);
    WIDGET(UIWidget, m_PanelPos);
    WIDGET(UIWrapContentHelper, m_CellContent);
    WIDGET(SceneObject, m_friendPattern);
    WIDGET(SceneObject, m_NoFriend);
    WIDGET(UIButton, m_BtnAddFriend);
    WIDGET(UIButton, m_RemoveFriends);

public:
    void Show(Lifetime& visit, UI_Society_Model& model);

private:
    FriendList ListOf(UIFriendTagType section) const;
    void UnfoldCell(std::optional<UIFriendTagType> section);
    void GetData();
    void FillCell(FriendCell& cell, int item);
    void CellClickSelected(u32 roleId);
    void ShowSelected();
    void OnClickRemoveFriends();
    void DeleteFriends(const FriendList& friends);
    void OnFriendRemoveRes(const std::vector<u32>& removed);

    Ref<UI_Society_Model> m_ModelCtrl;
    RowList<FriendCell> m_ListCell;
    std::vector<Vec3> m_OriginTitlePos;
    Vec3 m_originPanelPos{0};
    std::optional<UIFriendTagType> m_CurrentIndex;
    FriendList m_ListInfo, m_ListRecentlyInfo;
    u32 m_CurrentSelectRoleID = 0;
};

/// The applications that the player has received.
class UI_Society_Verify : public Component {
    WIDGET(UIWrapContentHelper, m_applyGrid);
    WIDGET(SceneObject, m_applyPattern);
    WIDGET(SceneObject, m_NoApplicant);
    WIDGET(UIButton, m_BtnAgreeAll);
    WIDGET(UIButton, m_BtnRejectAll);

public:
    void Show(Lifetime& visit, UI_Society_Model& model);

private:
    void GetData();
    void FillCell(FriendCell& cell, int item);

    Ref<UI_Society_Model> m_ModelCtrl;
    RowList<FriendCell> m_ListCell;
    FriendList m_applicants;
    u32 m_CurrentSelectRoleID = 0;
};

/// Recommended strangers, one at a time, to like or to pass.
class UI_Society_MakingFriend : public Component {
    WIDGET(SceneObject, m_InfoRoot);
    WIDGET(SceneObject, m_FullTipsRoot);
    WIDGET(SceneObject, m_RadarPanel);
    WIDGET(SceneObject, m_NodeContinueSearch);
    WIDGET(SceneObject, m_MatchSucBG);
    WIDGET(SceneObject, m_card); // It can be swiped.
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UITexture, m_TxIconSmall); // It shows while the player has no large photo.
    WIDGET(FriendCell, m_stranger);
    WIDGET(UILabel, m_LabelAge);
    WIDGET(UILabel, m_LabelConstellation);
    WIDGET(UILabel, m_LblSearchTimeDown);
    WIDGET(UIButton, m_BtnLike);
    WIDGET(UIButton, m_BtnDislike);
    WIDGET(UIButton, m_BtnFiltrate);
    WIDGET(UIButton, m_BtnFiltrate2);
    WIDGET(UIButton, m_BtnSearchAgain);
    WIDGET(UIButton, m_Btn_To_Chat);
    WIDGET(PersonCell, MineIcon);
    WIDGET(PersonCell, OtherIcon);
    WIDGET(SceneObject, effectRoot);

public:
    void Show(Lifetime& visit);

private:
    void ShowOnly(const SceneObject& state);
    void ShowUIInfo();
    Task<> ShowRadarPanel();
    Task<> RadarFinish(bool result);
    void Answer(eMakePairType type, bool isSwiped);
    Task<> Judge(eMakePairType type, bool isSwiped);
    void BringCardBack();
    bool IsCardAtRest() const;
    void OnSwipeEnd();
    void ShowMakePairEffect(u32 roleID);

    std::optional<BasePlayerInfo> m_FindPlayerInfo;
    std::optional<Vec3> m_cardHome;
    bool m_isJudged = false; // The player's answer is on its way.
    Lifetime m_judging, m_search;
    PhotoSlot m_photo, m_head;
    EffectSlot m_pairEffect;
};

} // namespace Modules::UI
