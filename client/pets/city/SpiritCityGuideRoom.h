#pragma once
#include "client/pets/city/SpiritCityRoom.h"

namespace Room {

/// The spirit city as the novice guide shows it: with the player alone, and with one spirit to practise on.
class SpiritCityGuideRoom : public SpiritCityRoom {
public:
    static constexpr u16 SpiritPoint = 0;

    SpiritCityGuideRoom() : SpiritCityRoom(eRoomModel::Guide_SpiritCity) {}

    void Dispose() override;
    /// The guide's tap on the spirit opens the lesson in its place.
    void ClickSpirit();

private:
    RoomPlayers GetAllRoomPlayers() const override;
    void OnEnterPlayer(const Shared<RoomPlayerData>&) override {}
    void LoadCharacterComplete() override;
    bool PlayEnterRoomAction(RoomPlayer&) override { return false; }
    void ShowSpirits() override;
    void OnClickSpiritInScene(const RoomSpirit&) override {}
};

} // namespace Room
