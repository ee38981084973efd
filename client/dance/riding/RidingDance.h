#pragma once
#include "client/config/SexType.h"
#include "client/dance/riding/QVDance.h"

namespace Dance::MusicTool {
class RidingTracksController;
}

namespace Quovella {

class QVPlayerCamera;
class RiderLoad;
class RidingOpeningShowController;
class RidingPlayer;
class RidingTrackStage;

/// The riding race. Everybody rides along the song's track, and hits on the beat make a rider faster.
class RidingDance : public QVDance {
public:
    static constexpr Vec3 PrepareCamPos{0.75f, 2.34f, -16.61f}, PrepareCamRot{20, 180, 0};
    static constexpr float PreparePlayerInterval = 1.5f;

    /// One view of the follow camera.
    struct CameraParam {
        float Distance = 0;
        Vec3 Offset{0};
        float MouseX = 0, MouseY = 0;
        Vec3 LevelEffectOffset{0}; // It moves the judge text in this view.
    };
    /// Reads views of nine numbers each, separated by bars. A shorter one is left out, and without any the camera's own
    /// defaults are the only view.
    static std::vector<CameraParam> DecodeCameraParams(std::string_view text);

    RidingDance();
    ~RidingDance() override;

    bool IsSinglePlayer() const { return DanceCount() == 1; }
    i32 Difficulty() const { return m_param.difficulty; }
    const CameraParam& CurrentCameraParam() const { return m_cameraParams.at(m_cameraParamsIndex); }
    Dance::MusicTool::RidingTracksController* TracksController() const { return m_tracksController.get(); }
    RidingPlayer* LocalRider() const; // It is null for a spectator.
    RidingPlayer* Boss() const; // It is null in other races.
    /// Returns the scene's start points in the stage's space. There is at least one.
    std::vector<Vec3> StartPoints() const;
    bool IsWin() const override;

    const Dance::Dancers& DancersCtrl() const override;
    bool IsCoupleDance() const override { return false; }
    eDanceGameMode Mode() const override { return eDanceGameMode::Ride; }
    eDanceGameType Type() const override { return eDanceGameType::Common; }
    Dance::DancerController* Player() const override { return nullptr; }
    Vec3 GetPlayerPosByScreenPoint(i32 pos) const override;
    Vec3 GetTeamCenterPos(ERoomTeamColor team) const override;

    void Start(const Dance::DanceParameter& param) override;
    void Update() override;
    void Dispose() override;

    // The race keeps its own camera, stage and show times.
    void ShowStage(bool) override {}
    void EnableCameraMove(bool) override {}
    void BeginShowTime() override {}
    void QuitShowTime() override {}

protected:
    Row<Item_t_scene> ConfigScene() const override;
    Task<bool> LoadPlayers() override;
    void InitCamera(Camera& main) override;
    Task<bool> LoadOther() override;
    void OnLoadComplete() override;
    void OnEnterDancingScene() override;
    void OnStartDancing() override;
    void PlayEndAnim() override;
    void RemovePlayer(RidingPlayer& rider) override;

private:
    Own<RiderLoad> CreatePlayer(const Shared<RoomPlayerData>& data);
    std::vector<Ref<RidingPlayer>> Riders() const;
    void FollowRider();
    void ResetCameraParams(std::size_t index);
    void SwitchCameraParams();
    void BeginVote(Callback<> onFinished);
    void PrepareVote();
    void SetRaceControlsShown(bool isShown);
    Task<> StartAfterPanel();

    Ref<QVPlayerCamera> m_cameraCtrl;
    Own<Dance::MusicTool::RidingTracksController> m_tracksController;
    Own<RidingOpeningShowController> m_openingShow;
    Ref<RidingTrackStage> m_stage;
    Ref<RidingPlayer> m_boss;
    std::vector<CameraParam> m_cameraParams;
    std::size_t m_cameraParamsIndex = 0;
    float m_earlierFieldOfView = 0;
    Sex_Type m_bossSex{};
    u32 m_vehicleID = 0; // All riders take the boss's mount.
    bool m_isSendEndRoom = false;
};

} // namespace Quovella
