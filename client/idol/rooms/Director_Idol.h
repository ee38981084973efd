#pragma once
#include "client/room/directors/Director_WaitRoom.h"
#include "engine/base/Signal.h"

namespace GMClient {
struct GameMsg_S2C_Idol_ReceiveNoticeRes;
}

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
    Task<> LoadEtor();
    void IdolReceiveNoticeRes(const GameMsg_S2C_Idol_ReceiveNoticeRes& msg);

    bool m_isLoaded = false;
    float m_secondsEmpty = 0; // So long no window has been open.
};

/// Opens the idols' window from which the player has gone to a dance, if there is one. The city calls it when it has loaded.
void ReturnToIdols();

/// The waiting room of a notice. It leads back to the idols' scene and the notices.
class Director_IdolWaitRoom : public Director_WaitRoom {
public:
    using Director_WaitRoom::Director_WaitRoom;

    void QuitWaitRoom() override;
};

} // namespace Quovella
