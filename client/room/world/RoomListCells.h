#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/views/person/PersonCell.h"

struct Item_t_world_npc;
namespace ClientData {
class RoomPlayerData;
}

namespace Modules::UI {

/// A row of the list of a room's players. A tap opens the quick actions for that player.
class UI_Cell_RoomPlayerInfo : public Component {
    WIDGET(PersonCell, m_person);

public:
    void Awake() override;
    void Show(const RoomPlayerData& record);

private:
    void OnClickIcon();
};

/// A row of the list of a room's characters. A tap takes the player to that character.
class UI_Cell_NPCInfo : public Component, public ILittleRedPointable {
    WIDGET(UITexture, txIcon);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblDesc);

public:
    void Awake() override;
    void Reset(Row<Item_t_world_npc> config);
    bool IsPuzzle() const; // Whether the character offers the jigsaw.
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void OnClick();

    Row<Item_t_world_npc> m_config;
    ImageSlot m_icon;
};

} // namespace Modules::UI
