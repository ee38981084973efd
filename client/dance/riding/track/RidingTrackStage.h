#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace Quovella {

/// The scenery of the race, on the stage's root: an endless road, a start gate, and distant things that go with the camera.
class RidingTrackStage : public Component {
public:
    static constexpr float StageMoveSpeed = 0, IntervalRoad = 180;
    static constexpr Vec3 TrackDirection{0, 0, -1}, RoadStartPos{0, 0, 20}, StartBuildingPos{0, 0, -60};
    static constexpr std::string_view Name_Root = "Root", Name_Road = "Road", Name_StartPoint = "StartPoint",
                                      Name_ShowTime = "ShowTime", Name_Far = "Far";

    /// Three copies of one piece of scenery, end to end. The copy that the camera has left behind jumps to the far end.
    class Building {
    public:
        Building(RidingTrackStage& parent, SceneObject& source, const Vec3& startPos, float length);

        const std::string Name;

        void Update();
        void SetIsActived(bool isActived);
        void BeginShowTime();
        void EndShowTime();

    private:
        void Reset(Vec3 startPos);

        RidingTrackStage& m_parent;
        std::array<Ref<SceneObject>, 3> m_copies; // The one nearest to the start comes first.
        const float m_length;
    };

    bool IsPlay = false; // The stage drifts against the riders while this is set.

    void Init(SceneObject& cameraTransform);
    Vec3 GetRootChildPos(const SceneObject& child) const;

    void Start() override;
    void Update() override;

private:
    void InitBuilding(std::string_view name, const Vec3& startPos, float length);
    bool HasCameraPassed(const SceneObject& child) const;
    void BeginShowTime();
    void EndShowTime();
    void SetShowTime(bool isOn);

    std::vector<Building> m_buildings;
    Ref<SceneObject> m_transCamera, m_transRoot, m_transStartPoint, m_transShowTime, m_transFar;
};

} // namespace Quovella
