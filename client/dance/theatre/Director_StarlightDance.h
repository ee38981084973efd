#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/events/Messenger.h"
#include "client/dance/theatre/TheatreSong.h"
#include "client/room/directors/Director_Room.h"

struct Item_t_scene;

namespace ClientData {
class RoomPlayerData;
}

namespace QVGameEvent {
inline constexpr Event<Callback<>> Event_OnGoBackFromStarlightDance{"Event_OnGoBackFromStarlightDance"};
}

namespace Quovella {

/// Runs one song of the starlight theatre, and then hands over to the main city.
class Director_StarlightDance : public Director_OfflineRoom {
public:
    Director_StarlightDance(TheatreSong content, std::vector<Shared<RoomPlayerData>> selectedPlayers);

    /// Returns the stage for a song, or null if the tables have none.
    static Row<Item_t_scene> GetScene(const Item_t_perform_music& song);

    void Enter() override;
    void Exit() override;

private:
    void StartDance();
    eDanceGameMode GetDanceMode() const;
    void GoBackToMainCity(Callback<> callback);

    const TheatreSong m_content;
    const std::vector<Shared<RoomPlayerData>> m_selectedPlayers;
};

} // namespace Quovella
