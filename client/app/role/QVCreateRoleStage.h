#pragma once
#include "client/config/CostumeTables.h"
#include "client/core/Core.h"
#include "engine/base/Task.h"
#include "engine/draw/Camera.h"

namespace Quovella {

/// The scene behind the role creation: one figure in the light, in the outfit of the chosen card. Turning and the height
/// of the camera follow the finger. Real models, their intro and greetings come with the avatars.
class QVCreateRoleStage {
public:
    static constexpr std::string_view StageName = "createrolescene";

    static u32 GetModelIndex(u8 sex);                          // of the default fashion: 3 for a girl, else 1

    Task<> LoadAsset();
    void ResetPlayer(Row<Item_t_america_create_role_clothes> card);
    void RotatePlayer(float dx, float dy);
    void Release();

private:
    Ref<SceneObject> m_stageObj;
    Ref<SceneObject> m_selectedPlayer;
    Ref<Camera> m_cam;
};

} // namespace Quovella
