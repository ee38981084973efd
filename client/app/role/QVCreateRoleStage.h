#pragma once
#include "client/config/items/CostumeTables.h"
#include "client/core/Core.h"
#include "engine/base/Task.h"

class GaussianBlurRenderer;

namespace engine {
class Animation;
class SceneObject;
} // namespace engine

namespace Common {
class ModelAssetItem;
}

namespace NewPlayer {
class Player;
}

namespace Quovella {

class QVCameraController;

/// The scene behind the role creation. A boy and a girl dance while the camera flies in; from the first card on, one of
/// them stands in the middle, in that card's outfit, and follows the finger.
class QVCreateRoleStage : public Owner {
public:
    static constexpr std::string_view StageName = "createrolescene";
    static constexpr float AnimSpeed = 1.3f; // of the intro
    static constexpr float PlayerScele = 1.5f;
    static constexpr Vec3 PlayerPos{0.02f, 1.1f, 22.621f}; // below the stage's root
    static constexpr int MaxHelloAnimCount = 3;

    static u32 GetModelIndex(u8 sex); // of the default fashion: 3 for a girl, else 1

    QVCreateRoleStage();
    ~QVCreateRoleStage() override;

    /// Loads under the loading screen and ends with the intro. False when the stage or a model cannot be had.
    Task<bool> LoadAsset();
    NewPlayer::Player& ResetPlayer(Row<Item_t_america_create_role_clothes> card);
    void RotatePlayer(float dx, float dy); // a drag: across turns the model, along moves the camera
    void SetIsEnableRenderBlur(bool value);
    void Update();
    void Release();

private:
    static std::vector<u32> GetCloth(u8 sex);

    Task<bool> LoadStage();
    Task<bool> LoadModels();
    Task<> PlayIntro();
    Own<NewPlayer::Player> CreateModel(SceneObject& anchor, u8 sex);
    void ResetPlayerCam();
    Task<> Present(NewPlayer::Player* chosen);
    void PlayAnim();

    Own<ModelAssetItem> m_assetStage;
    Ref<SceneObject> m_stageObj;
    Ref<GaussianBlurRenderer> m_renderBlur;
    Own<NewPlayer::Player> m_girl, m_boy;
    NewPlayer::Player* m_selectedPlayer = nullptr; // one of the two, from the first card on
    Lifetime m_change; // to the figure of the card that was chosen last
    Ref<Animation> m_animDanceWoman, m_animDanceMan, m_animCamera; // these belong to the stage and move their children
    Ref<QVCameraController> m_cam; // from the intro's end on
    bool m_isLoading = false; // the loading screen waits for this stage
};

} // namespace Quovella
