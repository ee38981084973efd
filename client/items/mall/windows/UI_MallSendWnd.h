#pragma once

#include "client/ui/widgets/lists/RowList.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// A friend in the list of receivers.
class UI_Cell_MallSendFriend : public Component {
    WIDGET(PersonCell, m_friend);
    WIDGET(UIToggle, m_CheckBox);

public:
    void Show(const Person& person, Callback<u32> onChosen); // The callback gets 0 when the box is cleared.
    void UpdateSelectedState(u32 chosenRoleID) { m_CheckBox->Set(m_friend->RoleID() == chosenRoleID, false); }
};

/// The panel in the cart window on which the player chooses who gets a present.
class UI_MallSendWnd : public Component {
    WIDGET(SceneObject, m_BtnSendFriend);
    WIDGET(SceneObject, m_BtnCloseFriends);
    WIDGET(SceneObject, m_TemplateCell);
    WIDGET(UIWrapContentHelper, m_ContentHelper);
    WIDGET(SceneObject, m_noFriends);

public:
    Callback<u32> m_onSend; // It gets 0 when nobody is chosen.
    Callback<> m_onClosed;

    static std::vector<Person> FriendsOfSex(Sex_Type sex);

    /// The earlier choice stays if that friend is listed again.
    void Show(std::vector<Person> friends);
    void Hide();
    void SetSelectedRoleID(u32 roleID);

private:
    void FillRow(UI_Cell_MallSendFriend& row, int index);

    std::vector<Person> m_ListFriend;
    RowList<UI_Cell_MallSendFriend> m_ListCell;
    u32 m_SendRoleID = 0;
};

} // namespace Modules::UI
