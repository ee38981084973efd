#pragma once
#include "client/assets/Loads.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

ENUM(IdolStageType, int, None, IdolCombination, IdolThrone, Max)

class Guider;

namespace Common {
class ModelAssetItem;
}
namespace ClientData {
struct IdolCombinationData;
}
namespace engine {
class Animation;
class Camera;
} // namespace engine
namespace Modules::UI {
class UI_Billboard_CharacterTop;
}
namespace NewPlayer {
class Player;
}

struct IdolStageNameDefinition {
    static constexpr std::string_view IdolThroneStage = "OuXiangWangZuo";
    static constexpr std::string_view IdolWaitRoomStage = "IdoDance_Waiting";
    static constexpr std::string_view IdolPlayoffStage = "idodance";
};

struct ParamIdolStage {
    IdolStageType StageType{};
    std::string_view StageName;
};

/// One member's avatar on an idol stage, with the plate over its head.
class IdolPlayerData : public Owner {
public:
    explicit IdolPlayerData(Shared<ClientData::IdolCombinationData> look);
    ~IdolPlayerData() override;

    const Shared<ClientData::IdolCombinationData> m_look;
    Own<NewPlayer::Player> character;

    void ShowTopUI(Camera* cam);
    void Dispose();

private:
    Ref<Modules::UI::UI_Billboard_CharacterTop> m_characterTopUI;
};

/// A small stage far above the scene, on which idols are shown behind windows. A profile, an avatar or a stage that cannot be
/// loaded is left out, so that the windows always open.
class IdolStageController : public Owner {
public:
    IdolStageController();
    ~IdolStageController() override;

    virtual void Start(const ParamIdolStage& param);
    void Update();
    void LateUpdate();
    virtual void Dispose();

    float PercentStageComplete() const;
    bool IsLoadAllModelFinished() const { return m_isLoadAllModelFinished; }
    bool IsPlayerAnimationFinished() const { return m_isLoadAllModelFinished; }
    void SetActive(bool active);
    /// Makes the avatars anew, because the members have changed.
    void RefreshAllCharacter();
    /// Returns the place of a seat on the screen. It is zero for a stage without seats.
    virtual Vec3 GetChairScreenPosByIndex(int index) const;

    // The notices window moves the camera, and a guide character welcomes the player.
    void PlayCamAnimation();
    void ResetCamAnimation();

protected:
    virtual std::vector<u32> Members() const { return {}; } // Their role ids.
    virtual std::string_view CameraName() const { return "Camera"; }
    virtual Task<> LoadOther();
    virtual void Pose(IdolPlayerData&) {} // The avatar stands dressed on the stage.

    SceneObject* StageRoot() const { return m_modelRoot.Get(); }
    Camera* StageCamera() const { return m_camera.Get(); }
    Loads m_loads;
    Ref<Guider> m_dabai;

private:
    Task<> AsyncLoadModel();
    Task<> AsyncLoadCharacter();
    Task<> GetOtherPlayerData();
    Task<> RefreshCharacters();
    void LoadStageComplete();
    void ShowTopUI();
    void ClearCharacters();

    ParamIdolStage m_stageParam;
    ModelAssetItem* m_modelAsset = nullptr; // The loads keep it.
    Ref<SceneObject> m_modelRoot;
    Ref<Camera> m_camera;
    Ref<Animation> m_stageCamAni;
    Vec3 m_stageCamOriginalPos{};
    std::vector<Own<IdolPlayerData>> m_characters;
    Lifetime m_refreshing;
    bool m_isLoadAllModelFinished = false;
};

/// The player's own group in its practice room.
class IdolCombinationController : public IdolStageController {
public:
    void Start(const ParamIdolStage& param) override;

protected:
    std::vector<u32> Members() const override;
    std::string_view CameraName() const override { return "Camera_ouxiang_tonggao"; }
    Task<> LoadOther() override;
    void Pose(IdolPlayerData& member) override;
};

/// The champions of the week on their throne.
class IdolThroneController : public IdolStageController {
public:
    Vec3 GetChairScreenPosByIndex(int index) const override;

protected:
    std::vector<u32> Members() const override;
    void Pose(IdolPlayerData& member) override;
};
