#pragma once
#include "client/core/IModule.h"
#include "client/room/scene/RoomParam.h"

/// ROOM(WaitMatchRoom, Waite), in the room's .cpp file and namespace, lets the module make the class for that model.
#define ROOM(Class, Model)                                                                                                       \
    static constinit const Room::RoomKind kRoomOf##Model                                                                         \
        __attribute__((section("rooms"), used)) = {Room::eRoomModel::Model, []() -> Room::RoomBase* { return new Class; }};

enum class RoleRoomState : u8;

namespace engine {
class Camera;
class Light;
class SceneObject;
class Texture;
} // namespace engine

namespace ClientData {
class RoomPlayerData;
}

namespace Room {

class RoomBase;
class RoomPlayer;

struct alignas(16) RoomKind {
    eRoomModel m_model;
    RoomBase* (*m_make)();
};

/// Owns the one room scene that is open, and steps it.
class RoomModule : public IModule {
public:
    RoomModule();
    ~RoomModule() override;

    /// Does nothing while a room is open, or if no class serves the model. To change rooms, quit first.
    void EnterRoom(eRoomModel model, const RoomParam& param);
    void QuitRoom();

    // These return null while no room is open.
    RoomBase* GetRoom() const { return m_roomLogic.get(); }
    RoomPlayer* GetRoomPlayer() const;
    Camera* RoomCamera() const;
    Shared<const Texture> RampTexture() const;

    bool IsInRoom() const { return GetRoom(); }
    bool IsLocalPlayerInHotSpring() const;
    void SetPlayerReadyEffectState(RoleRoomState state, const RoomPlayerData& playerInfo);

    /// Returns the one light that stages share. It is made below the first parent and is destroyed with that.
    SceneObject& GetRoomLight(SceneObject& parent, float intensity);

    void Update() override;
    void LateUpdate() override;

private:
    void GoBackWaiRoom();

    Own<RoomBase> m_roomLogic;
    Ref<Light> m_light;
};

} // namespace Room
