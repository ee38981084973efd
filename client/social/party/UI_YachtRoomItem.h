#pragma once
#include "client/player/person/PersonCell.h"

namespace GMClient {
struct PartyBriefInfo;
}

namespace Modules::UI {

/// A party in the lobby's list.
/// TODO(social): The ribbon of a party that was a present, and the window that explains a party that has not begun.
class UI_YachtRoomItem : public Component {
    WIDGET(SceneObject, m_RoomBg);
    WIDGET(UISprite, m_partyKind);
    WIDGET(UILabel, m_partyTitle);
    WIDGET(UILabel, m_RoomNum);
    WIDGET(UILabel, m_OpenTime);
    WIDGET(UILabel, m_Welcome);
    WIDGET(UISprite, m_Lock);
    WIDGET(SceneObject, m_Preobj);
    WIDGETS(PersonCell, m_hosts, 2);
    WIDGETS(UISprite, PlayersIcon, 12);

public:
    /// The handler gets the party's id when the player taps a party that has begun.
    void InitRoom(const PartyBriefInfo& info, Callback<u32> onJoin);
};

/// The panel that explains the yacht. TODO(social): Its eight pictures, which page by themselves.
class UI_YachtGride : public Component {
    WIDGET(UILabel, m_YachtShowLabel);
    WIDGET(SceneObject, m_btnCloseGuide);

public:
    void OnEnable() override;
};

} // namespace Modules::UI
