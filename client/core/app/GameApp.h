#pragma once
#include "client/core/scene/GameBehaviour.h"

namespace Quovella {

class DirectorBase;
class QVGameMain;

/// The root that carries the client from the first frame to the last. It steps the current director.
class GameApp : public GameBehaviour {
public:
    static GameApp& Singleton(); // made on first use; anew when it was destroyed
    static GameApp& Create(); // begins the game: the next frame enters its first director

    DirectorBase* CurDirector() const; // null until the first frame
    QVGameMain& GameMain(); // made on first use
    bool IsInMainCity() const;

    /// Switches at once and ignores null. Called from another director's Enter or Exit, it switches when that call has returned.
    void ForceToDir(Own<DirectorBase> target);
    void BackToLogin(); // both do nothing while they are already running
    void ReStartGame();

    GameApp();
    ~GameApp() override;
    void Update() override;

private:
    template <class T>
    bool IsGoingTo() const;
    void SwitchTo(Own<DirectorBase> next, bool isForced);

    Own<DirectorBase> m_curDirector;
    Own<DirectorBase> m_forced; // waits until the running switch has ended
    bool m_isSwitching = false;
    bool m_hasBegun = false;
    Ref<QVGameMain> m_gameMain;
};

/// The only component of the first scene. It creates the root and destroys itself.
class Launcher : public GameBehaviour {
public:
    void Awake() override;
};

} // namespace Quovella
