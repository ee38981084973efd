#pragma once
#include "client/dance/round/DanceParameter.h"
#include "client/dance/round/ICoreGame.h"
#include "client/figures/minigame/QVPlayer.h"
#include "client/protocol/SharedRecords.h"
#include "engine/base/Task.h"

struct Item_t_scene;

namespace Common {
class ModelAssetItem;
}
namespace GMClient {
struct DancingResult;
struct GameMsg_S2C_QuitRoomSuc;
} // namespace GMClient
namespace Dance {
class DanceSong;
}
namespace Dance::MusicTool {
struct MusicData;
}

namespace Quovella {

class RidingPlayer;

/// The base of rounds whose participants are riders in place of dancers. It loads song, stage and players,
/// follows the server's messages, and hands the results to the settlement.
class QVDance : public Dance::ICoreGame, public IQVGame {
public:
    QVDance();
    ~QVDance() override;

    Camera* MainCamera() const final;
    SceneObject* TransScene() const final { return m_transScene.Get(); }
    void RegisterPlayer(QVPlayer& player) final;

    i32 DanceCount() const final { return static_cast<i32>(m_param.DancePlayerDataList.size()); }
    bool IsDanceEnd() const final { return m_isDanceEnd; }
    float DanceMusicTime() const final;
    Camera& DanceCamera() const final;
    u32 DanceMusicID() const final { return m_param.MusicID; }
    bool HasLeft(u32 roleId) const final;
    bool IsAudience() const final { return m_param.RoleType == RoleRoomType::Audience; }

    const Shared<Dance::MusicTool::MusicData>& musicData() const; // It is null until the chart has loaded.
    const std::vector<Ref<RidingPlayer>>& AllPlayers() const { return m_players; }
    RidingPlayer* LocalPlayer() const { return m_localPlayer.Get(); } // It is null for a spectator.
    bool IsBeginDancing() const { return m_isBeginDancing; }
    virtual bool IsWin() const { return m_isWin; }

    void Start(const Dance::DanceParameter& param) override;
    void Dispose() override;
    void LeadOn() final;

protected:
    // ---- Loading, in this order. A step that fails ends the round with a message.

    virtual Row<Item_t_scene> ConfigScene() const = 0;
    virtual Task<bool> LoadPlayers() = 0;
    virtual void InitCamera(Camera& main) = 0;
    virtual Task<bool> LoadOther() = 0;
    virtual void OnLoadComplete() = 0;

    // ---- The server's notices. The first two wait until the round has loaded.

    virtual void OnEnterDancingScene() = 0;
    virtual void OnStartDancing(); // It may end the round, because those who left while it loaded go now.
    virtual void PlayEndAnim() = 0;
    /// Destroys a rider who has left and is no longer in the list.
    virtual void RemovePlayer(RidingPlayer& rider) = 0;

    // ---- The requests. Without an answer they end the round with a message.

    void SendMsgWaitToStart();
    void SendMsgWaitToEnd(); // A spectator only waits.
    void AwaitAnswer(); // It replaces any earlier time limit.

    Dance::DanceParameter m_param;
    bool m_isOpenVote = false;

private:
    void RegisterMessenge();
    Task<> EtorLoadAsset();
    Task<bool> LoadScene();
    Task<bool> LoadStage();
    void CreateLight();
    void NoteEnterDancingScene(bool isOpenVote);
    void NoteStartDancing();
    void OpenScene();

    void OnQuitHalfwayPlayer(u32 quitPlayerID);
    void OnDancingKickPlayer(std::vector<u32> delList);
    void DeleteQuitHalfwayPlayer(); // It may end the round.
    void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& res);
    void OnGetDanceReward(const std::vector<RewardItemElem>& rewards);
    void OnEndDancing(const std::vector<DancingResult>& list);

    Own<Dance::DanceSong> m_song;
    Own<ModelAssetItem> m_assetScene;
    Ref<SceneObject> m_transScene, m_light;
    std::vector<Ref<RidingPlayer>> m_players;
    Ref<RidingPlayer> m_localPlayer;
    std::vector<RewardItemElem> m_listReward;
    std::vector<u32> m_delPlayerIDs; // They have left and are still in the scene.
    Secret<std::string> m_checkKey;
    Lifetime m_awaitedAnswer;

    bool m_isLoaded = false;
    bool m_isEnterNoted = false, m_isStartNoted = false;
    bool m_isBeginDancing = false;
    bool m_hasResults = false, m_isWin = false;
    bool m_isDanceEnd = false;
    bool m_isGoBackWaitRoom = true;
};

} // namespace Quovella
