#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

struct Item_t_world_npc;
namespace engine {
class Animation;
class Camera;
class Texture;
} // namespace engine
namespace Modules::UI {
class UI_Billboard_ModelName;
}

namespace Room {

class RoomBase;

/// A character who stands in an open-world room. Spoken to, it turns to the player and opens its dialogue.
class JapanNPC : public Component {
public:
    static constexpr std::string_view IdleAnim = "idle", SpeakAnim = "jiaoliu";
    static constexpr float TopUIOffset = 2.3f;
    static constexpr Vec3 CameraLocalPos{0.13f, 1.93f, 2.86f}, CameraLocalRot{8.138f, 180, 0};
    static constexpr int ImageWidth = 512, ImageHeight = 512;

    /// Makes the row's object below the stage's "NpcPos" a character. It returns null if the stage has no such object.
    static JapanNPC* Init(const SceneObject& stage, Row<Item_t_world_npc> config, RoomBase& room);

    Row<Item_t_world_npc> Config() const { return m_config; }
    /// Brings the local avatar to the character, and then speaks to it.
    void Visit();
    /// Returns its live portrait. It keeps facing the player until OnSpeakFinished.
    Shared<const engine::Texture> Texture();
    void OnSpeakFinished();
    void CreateTopUI();

    void Start() override;
    void Update() override;
    void LateUpdate() override;
    int LateOrder() const override;
    void OnDestroy() override;

private:
    void OnSpeakToNPC(SceneObject* npc);
    void LookPast(const Vec3& visitor) const;
    void CreateCamera();

    Row<Item_t_world_npc> m_config;
    Ref<RoomBase> m_room;
    Ref<Animation> m_anim;
    Ref<Camera> m_camera;
    Ref<Modules::UI::UI_Billboard_ModelName> m_modelTop;
    Vec3 m_oldFaceDir{0};
    bool m_isInTheWay = false;
};

/// What rooms that host such characters derive from, besides RoomBase.
class IWorldWideRoom {
public:
    virtual ~IWorldWideRoom() = default;
    static IWorldWideRoom* Current(); // It is null unless the open room is one.

    /// Brings the local avatar to the character, and then speaks to it.
    void TrySpeakToNPC(Row<Item_t_world_npc> config) const;
    JapanNPC* FindNPC(Row<Item_t_world_npc> config) const; // It returns null if the room has no such character.

protected:
    /// Makes characters of the objects that the rows of this scene name.
    void InitNPC(const SceneObject& stage, u32 sceneId, RoomBase& room);

private:
    std::vector<Ref<JapanNPC>> m_listNPC;
};

} // namespace Room
