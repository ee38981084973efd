#pragma once
#include "client/core/GameBehaviour.h"

namespace Quovella {

class DirectorBase;
class QVGameMain;

/// The root that carries the client from the first frame to the last. It steps the current director.
class GameApp : public GameBehaviour {
public:
    static GameApp& Singleton(); // made on first use; anew when it was destroyed
    static GameApp& Create(); // begins the game: the next frame enters its first director

    DirectorBase* CurDirector() const; // none until the first frame
    QVGameMain& GameMain(); // made on first use
    bool IsInMainCity() const;

    /// Switches at once; none is ignored. Out of another director's Enter or Exit, as soon as that is through.
    void ForceToDir(Own<DirectorBase> target);
    void BackToLogin(); // both do nothing while they are under way
    void ReStartGame();

    GameApp();
    ~GameApp() override;
    void Update() override;

private:
    template <class T>
    bool IsGoingTo() const;
    void SwitchTo(Own<DirectorBase> next, bool isForced);

    Own<DirectorBase> m_curDirector;
    Own<DirectorBase> m_forced; // waits for the end of a switch that is under way
    bool m_isSwitching = false;
    bool m_hasBegun = false;
    Ref<QVGameMain> m_gameMain;
};

/// All that the first scene holds: it makes the root and goes.
class Launcher : public GameBehaviour {
public:
    void Awake() override;
};

} // namespace Quovella
