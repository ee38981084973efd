#pragma once
#include "client/views/person/PersonCell.h"

namespace GMClient {
struct PartyBriefInfo;
}

namespace Modules::UI {

/// A party in the lobby's list, in the look of its kind: a birthday has one host, a wedding day has two.
class UI_YachtRoomItem : public Component {
    WIDGET(SceneObject, m_RoomBg);
    WIDGET(UILabel, m_RoomNum);
    WIDGET(UILabel, m_OpenTime);
    WIDGET(UILabel, m_Welcome);
    WIDGET(UISprite, m_Lock);
    WIDGET(SceneObject, m_Preobj);
    WIDGET(PersonCell, m_Player1);
    WIDGET(UILabel, m_PlayerName1);
    OPTIONAL_WIDGET(PersonCell, m_Player2);
    OPTIONAL_WIDGET(UILabel, m_PlayerName2);
    WIDGETS(UISprite, PlayersIcon, 12);
    WIDGET(SceneObject, sender); // The ribbon that names the giver of a party that is a present.
    WIDGET(UILabel, senderName);
    WIDGET(SceneObject, m_SenderObj);

public:
    /// The handler gets the party's id when the player taps a party that has begun.
    void InitRoom(const PartyBriefInfo& info, Callback<u32> onJoin);
    void Update() override;

private:
    void ShowHosts(const PartyBriefInfo& info);

    float m_ribbonSeconds = 0;
};

/// A place in that list. It shows one of its two rows, or none.
class UI_YachtRoomItemManager : public Component {
    WIDGET(UI_YachtRoomItem, m_BirthItem);
    WIDGET(UI_YachtRoomItem, m_WeddingItem);

public:
    void SetItemState(i32 chooseNum); // 0 shows nothing, 1 the row of a birthday, any other number that of a wedding day.
    void InitRoom(const PartyBriefInfo& info, Callback<u32> onJoin);

private:
    Ref<UI_YachtRoomItem> m_itemInfo;
};

} // namespace Modules::UI
