#pragma once
#include "client/room/directors/Director_WaitRoom.h"
#include "engine/base/Signal.h"

namespace Quovella {

/// The director of the idols' scene: the player's group in its practice room, behind the group's windows. It leads on by itself
/// when no such window is left.
class Director_Idol : public Director_OfflineRoom {
public:
    static Ref<Director_Idol> Current(); // It is null while the current director is of another kind.

    Signal<> OnLoadedEvent; // It runs once, when the group's window has opened.

    void Enter() override;
    Own<DirectorBase> Update() override;
    void Exit() override;

    void OnClose(); // The player closes the group's window.

private:
    void Load();
    Task<> LoadEtor();

    bool m_isLoaded = false;
    float m_secondsEmpty = 0; // So long no window has been open.
};

/// Opens the idols' window from which the player has gone to a dance, if there is one, and tells what has become of the group
/// meanwhile. The city calls it when it has loaded.
void ReturnToIdols();

/// A waiting room in which idols dance. It leads back to the window from which the player has come: the notices, the idol road or
/// the playoffs.
class Director_IdolWaitRoom : public Director_WaitRoom {
public:
    Director_IdolWaitRoom(Room::eRoomModel model, Room::RoomParam param);

    void QuitWaitRoom() override;

private:
    const Room::eRoomModel m_model;
};

/// Leaves the present scene for a waiting room of the idols. The server must have admitted the player.
void EnterIdolRoom(Room::eRoomModel model, std::any extend = {});
/// Returns to the city and opens the election there, at its present stage.
void ReturnToElection();

} // namespace Quovella
