#pragma once
#include "client/room/directors/Director_Room.h"
#include "engine/base/Signal.h"

namespace NewPlayer {
class Player;
}

namespace Quovella {

class QVMainCityCameraEffect;

/// The director of the main city. It loads the city, runs the pop-ups that follow the login, and switches between the menu
/// state (buttons over a blurred city) and the walking state.
class Director_QVMainCity : public Director_Room {
public:
    /// Chooses the form of the next city: the town for the player alone (the default), or the town's room on the server.
    static bool& IsOffline();
    static Own<Director_QVMainCity> CreateMainCity();
    static Ref<Director_QVMainCity> Current(); // It is null while the current director is of another kind.

    Signal<> OnLoadedEvent; // It runs once, when the city has loaded.

    Director_QVMainCity();
    ~Director_QVMainCity() override;

    void Enter() override;
    void Exit() override;
    void OnWndShow(UIWndBase* wnd) override;
    void OnWndHide(UIWndBase* wnd) override;

    /// Returns the local avatar, or null while there is none.
    virtual NewPlayer::Player* Avatar() const = 0;
    bool IsLoaded() const { return m_isLoaded; }

    bool IsWorldWndOpening() const { return m_isWorldWndOpening; } // It is true in the menu state.
    virtual void SetIsWorldWndOpening(bool isOpening);
    void ToggleWorldWnd() { SetIsWorldWndOpening(!IsWorldWndOpening()); }

    static void ShowRankPushUI();

protected:
    /// Loads the city in this director's form, and returns whether it stands.
    virtual Task<bool> EnterRoom() = 0;
    void ChangeMenuState(bool isOpening); // Unlike SetIsWorldWndOpening, it leaves the wait masks up.

private:
    Task<> EtorLoad();
    void OnLoadFinished();
    void ApplyMenuState(UIWndBase& wnd) const;
    void OnMapShown(bool isShown);

    bool m_isWorldWndOpening = false;
    bool m_isLoaded = false;
    std::unique_ptr<QVMainCityCameraEffect> m_cameraEffect;
};

/// A retired director, which only says so.
class Director_DanceClubMainCity : public DirectorBase {
public:
    void Enter() override;
};

} // namespace Quovella
