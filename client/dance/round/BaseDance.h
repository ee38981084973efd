#pragma once
#include "client/dance/round/DanceParameter.h"
#include "client/dance/round/ICoreGame.h"
#include "client/protocol/SharedRecords.h"
#include "engine/base/Task.h"

enum class UIFlag : int;

namespace engine {
class SceneObject;
}
namespace Common {
class ModelAssetItem;
}
namespace GMClient {
struct DancingResult;
struct GameMsg_S2C_QuitRoomSuc;
enum class ERoomQuitType : u8;
} // namespace GMClient
namespace ClientData {
struct SettlementInfo;
}
namespace Dance::MusicTool {
struct DanceBeatAnim;
struct MusicData;
} // namespace Dance::MusicTool

namespace Dance {

class DanceCameraControl;
class DanceSong;
class FootEffectController;
class OpeningShowController;
class ShowTimeController;
class StarBossController;

/// What all rounds but the riding race share: loading, the dancers and their places, the server's messages and the end.
/// A round with notes derives from ModeDance. All that a round begins hangs on its m_life, which ends with the round.
class BaseDance : public ICoreGame {
public:
    explicit BaseDance(eDanceGameMode mode);
    ~BaseDance() override;

    i32 DanceCount() const final { return static_cast<i32>(m_danceParam.DancePlayerDataList.size()); }
    bool IsDanceEnd() const final { return m_isDanceEnd; }
    float DanceMusicTime() const final;
    Camera& DanceCamera() const final;
    u32 DanceMusicID() const final { return m_danceParam.MusicID; }
    const Dancers& DancersCtrl() const final { return m_dancers; }
    bool HasLeft(u32 roleId) const final;
    bool IsCoupleDance() const final;
    bool IsAudience() const final { return m_danceParam.RoleType == RoleRoomType::Audience; }
    eDanceGameMode Mode() const final { return m_danceModel; }
    eDanceGameType Type() const final { return m_danceParam.gameType; }
    DancerController* Player() const final;

    i32 Difficulty() const { return m_danceParam.difficulty; }
    u8 ReverseKey() const { return m_danceParam.reverseKey; }
    SceneObject& DanceRoot() const;
    /// Returns the round's own copy of the chart, which is there from the first step of loading.
    const Shared<MusicTool::MusicData>& musicData() const;
    StarBossController* StarBoss() const { return m_starBossCtrl.get(); } // It is null in other rounds.
    DancerController* Boss() const { return m_bossCtrl.get(); }
    bool IsBeginDancing() const { return m_isBeginDancing; }
    bool IsSongEnd() const { return m_isSongEnd; }

    /// In a couple round of the arrow modes, lets the couples dance their show-time clips from these moments of the song.
    void SetShowTimeAnimBeginTimes(const std::vector<float>& times);

    void Start(const DanceParameter& param) override;
    void Update() override;
    void Dispose() override;
    void LeadOn() override;
    void ShowStage(bool state) override;
    void EnableCameraMove(bool enable) override;
    void BeginShowTime() override;
    void QuitShowTime() override;
    Vec3 GetPlayerPosByScreenPoint(i32 pos) const override;
    Vec3 GetTeamCenterPos(ERoomTeamColor team) const final;

protected:
    // ---- Loading, in this order. A step that returns false ends the round with a message.

    virtual Task<bool> LoadMusicData();
    virtual Task<bool> LoadAudio();
    virtual Task<> LoadDanceAnimData();
    virtual Task<> LoadAnimation();
    virtual Task<bool> LoadStage();
    virtual void LoadStageFinish();
    virtual Task<> LoadShowTimeEff();
    virtual Task<> LoadFootEff();
    virtual void CreateDancers();
    virtual Task<bool> LoadCharacter();
    virtual void LoadCharacterFinish();
    virtual Task<> LoadBossEffect();
    virtual Task<bool> LoadUI();
    virtual Task<> LoadExtra();
    virtual void SendPreparingProgress(float rate, bool autoClose);
    virtual void SendMsgWaitToStart();
    virtual void LoadOpeningShow();
    void OnLoadOpeningShowFinish() { m_isOpeningOver = true; }

    // ---- Play

    virtual void RegisterMessenger();
    virtual void BeginGame();
    virtual void CameraBeginMove();
    virtual void OnChangeCharacterClothOptimize(bool isOpen);
    void OnEnterDancingScene(bool isVoteOpen);
    void OnStartDancing();
    void OnShowGuideAudioDacne(bool isOpen);
    void SetIsUseDanceEmotion(bool isUse);

    // ---- Dancers and their places

    /// Stands a loaded dancer on the stage, with the song's clips, a shadow and the song's facial expressions.
    void PutOnStage(DancerController& dancer, const Vec3& place, bool isSecDancer);
    DancerController* FindDancer(u32 roleId) const;
    void UpdatePlayerPos(const std::vector<u32>& rank);
    void UpdateCouplePlayerPos(ERoomTeamColor teamColor);
    void ShowNpc();
    void HideNpc();
    virtual void OnQuitHalfwayPlayer(u32 quitPlayerID);
    virtual void OnDancingKickPlayer(const std::vector<u32>& delList);
    virtual void DeleteQuitHalfwayPlayer(); // It may end the round.

    // ---- The end

    virtual void refreshRoomReward(const std::vector<RewardItemElem>& rewardList);
    void OnEndDancing(const std::vector<DancingResult>& results);
    virtual void ShowResults(const std::vector<DancingResult>& results); // It runs once, and only after the song has begun.
    virtual void PlayEndAnim(const std::vector<DancingResult>& results, bool isBlueWin);
    virtual void OpenSettlementWnd(const Shared<SettlementInfo>& info);
    virtual void QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& res);
    virtual void GoBack();
    void QuitRoom();

    const eDanceGameMode m_danceModel;
    DanceParameter m_danceParam;
    ERoomTeamType m_teamType{};
    Own<DanceSong> m_song;
    Own<ModelAssetItem> m_stageAsset;
    Ref<SceneObject> m_stageObj, m_lightObject;

    Dancers m_dancers; // In stage order.
    Own<DancerController> m_bossCtrl;
    Ref<DancerController> m_firstPlayer; // The camera follows this one.
    ERoomTeamColor m_winTeamColor{};

    Own<ShowTimeController> m_showTimeCtrl;
    Own<DanceCameraControl> m_cameraCtrl;
    Own<FootEffectController> m_footEffCtrl;
    Own<StarBossController> m_starBossCtrl;
    Own<OpeningShowController> m_openingShowCtrl;

    std::vector<RewardItemElem> m_rewardList;
    bool m_isGoBackWaitRoom = true;
    bool m_isDanceOnlyMine = false; // The only dancer has three NPC dancers for company.
    bool m_canBabyDance = false, m_hasBabyDancer = false;
    bool m_isLoadCharShadow = false;
    bool m_isBeatTarget = false;
    bool m_isOpenVote = false;

    // How far the round has come
    bool m_isFullLoading = false; // The bar has reached its end.
    bool m_isEnterDancing = false; // The server has opened the dancing scene.
    bool m_isFinishLoading = false; // The loading window has closed.
    bool m_isStartDancing = false; // The server has started the dancing.
    bool m_isOpeningOver = false;
    bool m_isBeginDancing = false;
    bool m_isSongEnd = false; // The results have arrived.
    Lifetime m_awaitingServer; // The time limit of a wait for the server hangs on it.
    bool m_isDanceEnd = false;

private:
    Task<> LoadAsset();
    Task<bool> LoadScene();
    Task<> LoadCamera();
    void FailLoading();
    void setStageLight();
    void CreateBoss();
    void ResetDanceRoleIndex();

    Task<> StartUpdatePlayerPos();
    void ReorderAroundBoss(u32 leaderId);
    void MoveCoupleRows(bool isAtOnce);
    void FollowFirstPlayer();
    void RemoveDancer(const DancerController& dancer);
    void SinkNpcs(float depth);
    std::vector<DancerController*> Team(ERoomTeamColor team) const;

    bool HasWon(const std::vector<DancingResult>& results, bool isFirst) const;
    void QuitRoomNeedOpenModule(UIFlag flag);
    void LeadOnFromIdolRound();

    std::vector<MusicTool::DanceBeatAnim> m_showTimeCoupleAnimList;
    std::vector<u32> m_delPlayerIDs; // They have left and still stand on the stage.
    ERoomQuitType m_roomQuitType{};
    bool m_isShowTime = false;
    Secret<std::string> m_checkKey; // It tells this round's key from that of the next, which may arrive before the end.
};

} // namespace Dance
