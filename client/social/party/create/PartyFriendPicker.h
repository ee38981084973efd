#pragma once
#include <set>

#include "client/role/others/FriendInfo.h"
#include "client/ui/bricks/Pager.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// A friend in the lists of the window that plans a party.
class UI_Yacht_Create_FriendItem : public Component {
    WIDGET(UILabel, nameLabel);
    WIDGET(SceneObject, m_ticked);

public:
    void SetShow(bool isShown) { Object().SetActive(isShown); }
    void SetLabel(std::string_view text) { nameLabel->SetText(text); }
    void ClearLabel() { SetLabel(""); }
    void SetTicked(bool isTicked) { m_ticked->SetActive(isTicked); }
};

/// Lists the player's friends in pages of eight, which a drag turns. It lies over its window and is closed by a touch beside
/// it.
class PartyFriendPicker : public Component {
    WIDGET(SceneObject, m_shade);
    WIDGET(UIButton, m_btnDone);
    WIDGETS(UI_Yacht_Create_FriendItem, friendItem, 8);
    WIDGET(UIScrollView, m_list);
    WIDGET(SceneObject, m_previous);
    WIDGET(SceneObject, m_next);
    WIDGET(UILabel, m_pageLabel);
    WIDGET(SceneObject, m_noFriends);

public:
    bool m_picksOne = false; // A second choice takes the place of the first, and none can be taken back.
    SETTINGS(m_picksOne)

    Signal<> m_onPicked;

    void Awake() override;
    void Open(FriendList friends, std::set<u32> picked);
    const std::set<u32>& Picked() const { return m_picked; }

private:
    void ShowPage();
    void Pick(int row);

    FriendList m_friends;
    std::set<u32> m_picked;
    Pager m_pages;
};

} // namespace Modules::UI
