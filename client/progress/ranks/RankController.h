#pragma once
#include "client/assets/Loads.h"
#include "client/protocol/progress/RankRecords.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace Common {
class ModelAssetItem;
class WidgetAssetItem;
} // namespace Common
namespace engine {
class Camera;
}
namespace NewPlayer {
class Player;
}

/// A round platform with the first of one ranking, who look at the viewer from wherever it stands.
class PlatformCtrl : public Owner {
public:
    /// The camera sees the node. The name plates go below the last argument.
    PlatformCtrl(const CRankRowInfo& row, SceneObject& node, Camera& camera, SceneObject& plates);
    ~PlatformCtrl() override;

    void Update();
    void LateUpdate();
    void Dispose();
    void AddPlate(SceneObject& plate) { m_plates.emplace_back(&plate); }
    void ShowPlates(bool areShown) const;

private:
    Task<> LoadCharacter(CRankRowInfo row, Ref<Camera> camera, Ref<SceneObject> plates);
    void ShowTopUI(const BasePlayerInfo& player, SceneObject* head, Camera* camera, SceneObject& plates);

    Ref<SceneObject> m_node;
    std::vector<Own<NewPlayer::Player>> m_characters;
    std::vector<Ref<SceneObject>> m_plates;
};

/// The hall of fame: a small stage on which the first of each ranking stand in a ring. It turns by itself, or with the finger.
/// GUIModule keeps the only one.
class RankController : public Owner {
public:
    static constexpr float autoRotateSpeed = 10; // Degrees a second.
    static constexpr float m_DragLimit = 0.5f; // Degrees for each pixel of a drag.
    static constexpr float Radius = 2.5f; // Of the ring, in metres.

    RankController();
    ~RankController() override;

    void LoadModel();
    /// Puts the players on their platforms as soon as the stage stands. Newer ones take their place.
    void ShowPlatformModel(std::vector<CRankRowInfo> rows);
    void Dispose();

    Camera* StageCam() const { return m_stageCamera.Get(); } // Null until the stage stands.
    SceneObject* PlatformRoot() const { return m_platformRoot.Get(); }
    static std::vector<Vec3> RingPositions(std::size_t count, float radius);

private:
    static constexpr Vec3 kPlace{1000, 1000, 1000}; // Far from every other scene.

    Task<> LoadStage();
    void OpenStage();
    void PlacePlatforms();
    void Clear();
    void Update();
    bool IsInSight(const Vec3& place) const;
    void LateUpdate();
    void DragMakePlatformRotate(Vec2 delta, bool isAutoRotate);

    Loads m_loads;
    ModelAssetItem* m_stage = nullptr; // The loads keep these three.
    ModelAssetItem* m_platform = nullptr;
    WidgetAssetItem* m_label = nullptr;
    Ref<SceneObject> m_root, m_platformRoot, m_plates;
    Ref<Camera> m_stageCamera;
    std::vector<CRankRowInfo> m_rows;
    std::vector<Own<PlatformCtrl>> m_platforms;
    bool m_isAutoRotate = true;
};
