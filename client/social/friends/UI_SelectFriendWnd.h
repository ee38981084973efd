#pragma once
#include "client/social/friends/FriendCell.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// Lets the player pick one friend or several. The caller closes it when its own request has succeeded.
class UI_SelectFriendWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_btnConfirm);
    WIDGET(UILabel, m_labelButton);
    WIDGET(UIWrapContentHelper, m_wrap);
    WIDGET(SceneObject, m_pattern);

public:
    struct Content {
        std::string ButtonText;
        Callback<const FriendList&> OnConfirm;
        bool CanSelectMulti = false;
        FriendList Friends;
    };

    /// Without a list it offers all friends.
    static void Create(std::string buttonText, Callback<const FriendList&> onConfirm, bool canSelectMulti,
        std::optional<FriendList> friends = {});
    void AnimHide();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void OnClickFriend(const Shared<FriendInfo>& info);
    void FillCell(FriendCell& cell, int item);
    void OnClickButton();

    Content m_content;
    FriendList m_selectedFriends; // In the order in which they were picked.
    RowList<FriendCell> m_cells;
};

} // namespace Modules::UI
