#pragma once
#include "client/protocol/social/DanceGroupRecords.h"
#include "client/views/person/PersonCell.h"
#include "engine/ui/UIControls.h"

enum class UIFlag : int;

namespace Modules::UI {

/// A member who is online.
class Ctrl_OnLineMemeber : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, postNameLbl);
    WIDGET(UILabel, buildValLbl);
    WIDGET(UIButton, addFriendBtn);
    WIDGET(UIButton, chatBtn);

public:
    void InitInfo(const DanceGroupMember& member);

private:
    void ClickAddFriendBtn();
    void ClickChatBtn();

    DanceGroupMember m_currData;
};

/// Any member, with the contributions. A tap opens the member's card.
class Cell_DGMember : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UISprite, iconSpr);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, weekConLbl);
    WIDGET(UILabel, totalConLbl);
    WIDGET(UILabel, enterDgTimeLbl);
    WIDGET(UILabel, offLineTimeLbl);

public:
    void InitInfo(const DanceGroupMember& member);
};

/// A player who wants to join the group.
class Cell_DRApplyListCtrl : public Component {
    WIDGET(PersonCell, m_person);
    WIDGET(UILabel, timeLbl);
    WIDGET(UILabel, stateLbl);
    WIDGET(UIButton, xBtn);
    WIDGET(UIButton, okBtn);

public:
    void InitInfo(const DanceGroupApplyInfo& info);

private:
    void Reply(bool isAllowed);

    u32 m_applicant = 0;
};

/// Something that happened in the group.
class UI_EventItemCtrl : public Component {
    WIDGET(UILabel, timeLbl);
    WIDGET(UILabel, eventContentLbl);

public:
    void InitInfo(const DanceGroupRecord& record);
};

/// The title of a member, or of a fixed position when the server has no record of it.
DanceGroupTitle TitleOf(const DanceGroupMember& member);

/// Opens the private chat with another member and returns true, unless that one is blocked.
bool ChatWithMember(const DanceGroupMember& member, UIFlag from);

} // namespace Modules::UI
