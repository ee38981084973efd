#pragma once
#include "client/room/directors/Director_Room.h"
#include "engine/base/Signal.h"
#include "engine/scene/SceneObject.h"

namespace NewPlayer {
class Player;
}

namespace Quovella {

/// The main city. Until it is built, the player arrives on a plain dance floor, under his name.
class Director_QVMainCity : public Director_OfflineRoom {
public:
    static Own<Director_QVMainCity> CreateMainCity();

    Signal<> OnLoadedEvent;

    Director_QVMainCity();
    ~Director_QVMainCity() override;

    Own<DirectorBase> Update() override;
    void Enter() override;
    void Exit() override;

private:
    void PlaceDancer();

    Own<NewPlayer::Player> m_dancer;
    Ref<SceneObject> m_stage;
    Ref<SceneObject> m_panel;
};

} // namespace Quovella
