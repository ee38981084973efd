#pragma once
#include "client/room/activity/Activities.h"
#include "client/room/model/ClientRoomInfo.h"
#include "client/room/model/RoomEvents.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/room/scene/RoomProps.h"
#include "engine/base/Task.h"

enum class UIFlag : int;

ENUM(eVerticalMoveType, int, None, Up, Down)

namespace engine {
class Material;
}
namespace GMClient {
struct GameMsg_S2C_OnPlayerChangeBeautyInfo;
}

namespace Room {

class RoomBabyControl;

/// The base of every 3D room. It loads the stage, the effects, everybody's avatar and the windows, and then keeps the scene
/// in step with the room model. A subclass names its windows and overrides what is special; whatever it begins on m_life
/// ends with the room. Positions that travel to or from the server are in the space of the room's root.
class RoomBase : public Owner {
public:
    static constexpr float kAvatarRadius = 0.41f;

    const eRoomModel EModel;

    explicit RoomBase(eRoomModel model);
    ~RoomBase() override;

    virtual void Start(const RoomParam& param);
    virtual void Update();
    virtual void LateUpdate();
    virtual void Dispose();

    const RoomParam& GetRoomParam() const { return m_RoomParam; }
    bool IsAllLoadComplete() const { return m_isAllLoadComplete; }
    bool IsWaitRoom() const { return EModel == eRoomModel::Waite; }
    bool CanRun() const;
    SceneObject& RoomRoot() const;
    Camera& CurrentCamera() const;
    SceneObject* StageObject() const { return m_stage.Get(); }
    Shared<const Texture> RampTexture() const;

    Activities& Doings() const { return *m_activities; } // What everybody does.
    RoomBabyControl& BabyControl() const { return *m_BabyControl; } // The babies that the participants carry.

    // Participants. Only those who have been placed in the scene are found.
    RoomPlayer* LocalPlayer() const { return m_local.Get(); }
    RoomPlayer* GetRoomPlayer(u32 roleId) const;
    RoomPlayer* GetRoomPlayer(const NewPlayer::Player* avatar) const;
    /// Returns the participants in the order of their placing, the local one included.
    std::vector<Ref<RoomPlayer>> Participants() const;
    virtual void SetPlayerReadyEffectState(RoleRoomState, const RoomPlayerData&) {}
    virtual bool IsRoomDancer(u32) const { return false; }
    void OnRefreshOtherPlayerTopUIDanceGroupName(const std::string& danceGroupName);

    /// Reports a world position of the local player to the server.
    virtual void SelfPlayerSyncPosition(const Vec3& position);
    void PlayOnceAniCard(u32 cardId, u32 roleID);
    void OnSelfSpiritCarrySkillReward();

protected:
    // ---- The steps of the load, in their order

    /// Loads the stage that the parameters name, under the root, and sets up its chairs, sky and light.
    virtual Task<> LoadStage();
    virtual std::string_view StageFolder() const { return ModelAssetHelp::SubFolder_Stage; }
    /// Runs when the stage stands. It does not run if the stage is missing.
    virtual void LoadStageComplete() {}
    /// Adds the room's own assets to those that load with the tap indicator.
    virtual void LoadOther(Loads&) {}
    virtual void LoadOtherComplete() {}
    /// Runs when everybody who was in the room has been placed.
    virtual void LoadCharacterComplete() {}
    struct Window {
        UIFlag m_id;
        std::any m_data = {};
    };
    /// Returns the windows, which open one after the other.
    virtual std::vector<Window> Windows() const { return {}; }
    virtual void LoadUIComplete();
    /// Subscribes the room's events on m_life.
    virtual void RegisterMessage();
    virtual void InitCharacterRoomStatus();
    virtual void BeginEnterRoom() { m_isAllLoadComplete = true; }
    /// If the player has been sent out meanwhile, it tells the player, quits the room and returns false.
    virtual bool CheckIsInRoom();

    // ---- Participants

    /// A room without a server returns {GetSelfPlayerData()}, always the same record.
    virtual RoomPlayers GetAllRoomPlayers() const;
    static Shared<RoomPlayerData> GetSelfPlayerData();
    /// Runs for everybody who has just been placed, also for those who arrive later.
    virtual void OnPlayerPlaced(RoomPlayer&) {}
    virtual void OnEnterPlayer(const Shared<RoomPlayerData>& playerInfo);
    virtual void OnQuitPlayer(u32 roleId);
    virtual bool PlayEnterRoomAction(RoomPlayer& player);

    // ---- Hooks for rooms with water, dancers or things to tap

    virtual void CheckMoveTargetPos(Vec3&) {}
    virtual bool CheckIsInSwimArea(const Vec3&) const { return false; }
    virtual void EnterSwimmingState(RoomPlayer&) {}
    virtual void ExitSwimmingState(RoomPlayer&) {}
    virtual bool CheckHitFeedback(SceneObject&) { return false; }
    virtual void CheckClickChairIndex(u8&) {}
    virtual void PlayOnceChairInterection(u32, u8) {}

    // ---- Input, chairs and relayed moves

    virtual void ControlModel(float angle, float runRatio);
    virtual void OnClickRay(const Ray& ray);
    virtual void RemotePlayerMove(u32 roleId, const Vec3& pos);
    virtual void ResObjectInterection(u32 roleId, u8 index);
    virtual void KeepSitDownChair(RoomPlayer& player);
    void CheckClickChair(SceneObject& seat);
    bool CheckSelfCanUseChair() const;
    void ResetChairShader();
    Interaction InteractionOf(u8 index) const;
    SceneObject* GetChairTransformByIndex(u8 index) const;
    SceneObject* GetChairModel(u8 index) const;
    /// Walks the local avatar to a world point, and reports that if it sets off.
    bool WalkTo(const Vec3& point);

    Loads m_loads; // It keeps the stage and the other assets until the room closes.

private:
    struct ChairData {
        Shared<Material> instanceMat;
        std::string originShader;
    };
    /// Two participants whose rings glow while they stand close together.
    struct AllCoupleInfo {
        Ref<RoomPlayer> role1, role2;
        Own<EffectSlot> m_effect;
        u32 effectId = 0;

        bool IsCouple(u32 roleId) const { return role1->roleId == roleId || role2->roleId == roleId; }
    };

    Task<> AsyncLoadRoom();
    Task<> AsyncLoadRoomNoLoadUI();
    Task<> LoadOthers();
    Task<> LoadCharacter();
    Task<> LoadUI();
    void SetStageCell();

    void MatchRoomModel();
    void LoadEnterPlayer(const Shared<RoomPlayerData>& playerInfo);
    void PlaceNewcomer();
    RoomPlayer& Place(Own<RoomPlayer> loaded);
    void RestoreMoveType(RoomPlayer& player);
    void PartFromOthers(RoomPlayer& leaver);

    void ControlModelMove(float angle, bool isStop);
    void OnChangePlayerVerticalMoveType(eVerticalMoveType moveType);
    void OnSelfPlayerStopMove();
    void ChangeRemotePlayerMoveType(u32 roleId, RoomRoleMoveType moveType);
    bool CanSteer() const;
    void OnClickThing(SceneObject& thing);
    void OnClickGround(const Vec3& point);
    void OnClickFigure(const SceneObject& figure);
    void ChangeChairShader(u8 index);
    SwingController GetSwingCtrl(Interaction config) const;

    Dance::AnimationCard& CardOf(u32 cardId);
    void PlayerUseAniCard(u32 cardId, u32 askerId, u32 recvId);
    void StartCard(const RoomPlayerAniCardInfo& use, bool isReplay);
    void StartActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay);
    void StartMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver, bool isReplay);
    void GetAniCardInvite(u32 cardId, u32 askerId);
    void PlayerStopAniCard(u32 cardId, u32 askerId, u32 recvId);
    void StopActionCard(u32 cardId, RoomPlayer& asker, RoomPlayer* receiver);
    void StopMountCard(const Item_t_animation_card& card, RoomPlayer& asker, RoomPlayer* receiver);
    bool DropIntoWater(RoomPlayer& asker, RoomPlayer* receiver);
    RoomPlayer* CardPartnerOf(u32 roleId) const;

    void OnRefreshRoleEquip(u32 roleID);
    void OnChangePlayerBeautyInfo(const GameMsg_S2C_OnPlayerChangeBeautyInfo& msg);

    void RegisterCompanions();
    RoomPlayer* GetRemotePlayer(u32 roleId) const;
    void PairUp(RoomPlayer& newcomer);
    void Unpair(u32 roleId);
    void CountPartnerDis(AllCoupleInfo& couple);
    void RingNotifyEquipEffect(u32 effectId);
    void UpdateEquipedRingEffect(u32 roleId, u32 effectId);
    void UpdateEquipedRing(u32 roleId, u32 ringId);
    void RefreshRoomRingCallback();
    void OnSelfUseSpiritSkill(eSpiritSkillType origin, eSpiritSkillType current);
    void OnPlayerSpriteUseSkill(u32 roleID, eSpiritSkillType origin, eSpiritSkillType current);
    void OnPlayerChangeLeadingSprite(u32 roleID, bool isChangeSprite);
    void OnSpiritChangeCarriedSucceed();
    void OnSelfSpiritGetCarrySkillRewardRes(u32 id, u16 count);
    void RegisterBabies();
    void OnUpdateRoomBaby(u32 roleID, RoomEvents::eBabyUpdateState state);
    void OnUpdateMyRoomBaby(i32 babyModleId);
    void RenewBaby(RoomPlayer& carrier);
    void OnChangeCarriedBabyView(u32 roleID, bool isUsing);
    Task<> AsyncChangeBabyView(u32 roleID, bool isUsing);

    RoomParam m_RoomParam;
    bool m_isLoadCharacterComplete = false;
    bool m_isAllLoadComplete = false;
    Own<ImageAssetItem> m_assetRamp;
    Ref<SceneObject> m_stage;
    EffectSlot m_indicatorObject;

    std::vector<Own<RoomPlayer>> m_loadingPlayers;
    std::vector<Own<RoomPlayer>> m_placed;
    Ref<RoomPlayer> m_local;
    std::vector<AllCoupleInfo> m_couplePlayer;
    std::map<u32, Own<Dance::AnimationCard>> m_animationCards;
    const Own<RoomBabyControl> m_BabyControl;

    static constexpr int kStepsBetweenReports = 20;
    int m_moveCount = kStepsBetweenReports; // So the first step after a stop is reported at once.
    std::optional<Vec3> m_reportedStop;
    eVerticalMoveType m_playerVerticalMoveType = eVerticalMoveType::None;
    std::vector<ChairData> m_highlighted;
    const Own<Activities> m_activities;
};

} // namespace Room
