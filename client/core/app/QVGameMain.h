#pragma once
#include "client/core/scene/GameBehaviour.h"

namespace BGM {
class BGMModule;
}
namespace Dance {
class DanceModule;
}
namespace Modules::Network {
class NetworkModule;
}
namespace Room {
class RoomModule;
}
namespace WeddingSite {
class WeddingSiteModule;
}
namespace Modules::UI {
class GUIModule;
}
namespace Common {
class IModule;
}

namespace Quovella {

/// Owns the long-lived modules and drives them in a fixed order: the frame's timers, then each module's step; after all
/// steps of the frame the late ones. So what the server sent is handled after everybody's step.
class QVGameMain : public GameBehaviour {
public:
    static QVGameMain& Create(SceneObject& parent);
    void CreateModules(); // and starts them

    /// Starts the modules; once more after every return to the login.
    void Init();

    Modules::Network::NetworkModule* Network() const { return m_network; }
    Modules::UI::GUIModule* GUI() const { return m_gui; }
    Dance::DanceModule* Dance() const { return m_dance; }
    Room::RoomModule* Room() const { return m_room; }
    BGM::BGMModule* GameBGM() const { return m_gameBGM; }
    WeddingSite::WeddingSiteModule* WeddingSite() const { return m_weddingSite; }

    QVGameMain();
    ~QVGameMain() override;
    void Awake() override;
    void Update() override;
    void LateUpdate() override;
    void OnApplicationPause(bool paused) override;

private:
    template <class T>
    T* Add();

    std::vector<Own<IModule>> m_modules; // in the order of their steps
    Modules::Network::NetworkModule* m_network = nullptr;
    Modules::UI::GUIModule* m_gui = nullptr;
    Dance::DanceModule* m_dance = nullptr;
    Room::RoomModule* m_room = nullptr;
    BGM::BGMModule* m_gameBGM = nullptr;
    WeddingSite::WeddingSiteModule* m_weddingSite = nullptr;
};

} // namespace Quovella
