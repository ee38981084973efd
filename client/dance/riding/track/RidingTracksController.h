#pragma once
#include "client/assets/Loads.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "engine/base/Task.h"

struct Item_t_scene;

namespace GMClient {
struct GameMsg_S2C_SyncRoundMark;
struct GameMsg_S2C_UseBombGasRes;
} // namespace GMClient
namespace Dance {
class ShowTimeController;
}
namespace Quovella {
class QVPlayerCamera;
class RidingCircleArt;
class RidingDance;
class RidingPlayer;
class RidingTrack;
} // namespace Quovella

namespace Dance::MusicTool {

/// Owns the tracks of a race, steps them by one clock and hands out the team's boosts.
class RidingTracksController : public Owner {
public:
    using RidingPlayer = Quovella::RidingPlayer;

    RidingTracksController(Quovella::RidingDance& parent, Quovella::QVPlayerCamera& playerCamera);
    ~RidingTracksController() override;

    /// Loads what the tracks need and gives each rider one. It returns false if the song's track lines are missing.
    Task<bool> LoadAsset(std::vector<Ref<RidingPlayer>> players);

    Quovella::RidingDance& Parent() const { return m_parent; }
    Quovella::QVPlayerCamera& PlayerCamera() const;
    Quovella::RidingCircleArt& CircleArt() const { return *m_circleArt; }
    SceneObject* TransScene() const;
    /// Returns the riders in the order of their tracks: the local rider, the boss, and then the others by role id.
    std::vector<RidingPlayer*> AllPlayers() const;
    /// Returns the riders with the one who has come furthest first.
    std::vector<RidingPlayer*> SortDescendingByScore() const;
    bool IsEnd() const;

    void PrepareForDance();
    void StartRun();
    void Update();
    /// Destroys the rider together with its track.
    void Remove(const RidingPlayer& rider);
    void Release();

private:
    void CreateTracks(std::vector<Ref<RidingPlayer>> players, const Shared<const TrackDanceEditorData>& trackLines);
    void ProcessTeamBombGas();
    void OnUseBombGas(const GameMsg_S2C_UseBombGasRes& message);
    void ReportStrayMark(const GameMsg_S2C_SyncRoundMark& message);

    Quovella::RidingDance& m_parent;
    const Ref<Quovella::QVPlayerCamera> m_playerCamera;
    Loads m_loads;
    Own<Quovella::RidingCircleArt> m_circleArt;
    Own<ShowTimeController> m_showTimeCtrl;
    std::vector<Own<Quovella::RidingTrack>> m_tracks;
    double m_lastStep = 0; // It is in real time.
    double m_songTime = 0;
};

} // namespace Dance::MusicTool
