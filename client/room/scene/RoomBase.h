#pragma once
#include "client/role/room/ClientRoomInfo.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/activity/Activities.h"
#include "client/room/scene/RoomModule.h"
#include "client/room/scene/RoomPlayer.h"
#include "engine/base/Task.h"

enum class UIFlag : int;

ENUM(eVerticalMoveType, int, None, Up, Down)

namespace MessengerEventDef {
inline constexpr Event<eVerticalMoveType> ChangePlayerVerticalMoveType{"ChangePlayerVerticalMoveType"};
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
    RoomBabyControl& BabyControl() const; // The babies that the participants carry.

    /// Returns the records of everybody who is here, whether the scene has him yet or not.
    /// A room without a server returns {GetSelfPlayerData()}, always the same record.
    virtual RoomPlayers GetAllRoomPlayers() const;

    // Participants. Only those who have been placed in the scene are found.
    RoomPlayer* LocalPlayer() const { return m_local.Get(); }
    RoomPlayer* GetRoomPlayer(u32 roleId) const;
    RoomPlayer* GetRoomPlayer(const NewPlayer::Player* avatar) const;
    /// Returns the participants in the order of their placing, the local one included.
    std::vector<Ref<RoomPlayer>> Participants() const;
    virtual void SetPlayerReadyEffectState(RoleRoomState, const RoomPlayerData&) {}
    bool IsRoomDancer(u32 roleId) const;

    /// Reports a world position of the local player to the server.
    virtual void SelfPlayerSyncPosition(const Vec3& position);
    /// Walks the local avatar to a world point, and reports that if it sets off.
    bool WalkTo(const Vec3& point);
    /// Returns this place in the world for the local player, or one beside it if somebody else is there or on his way. That is
    /// no nearer to what she goes there for.
    Vec3 FreePlaceNear(const Vec3& place, const Vec3& visited) const;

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
    /// Subscribes the room's events on m_life. Nobody has been placed yet.
    virtual void RegisterMessage();
    virtual void InitCharacterRoomStatus();
    virtual void BeginEnterRoom() { m_isAllLoadComplete = true; }
    /// If the player has been sent out meanwhile, it tells the player, quits the room and returns false.
    virtual bool CheckIsInRoom();

    // ---- Participants

    static Shared<RoomPlayerData> GetSelfPlayerData();
    /// Runs for everybody who has just been placed, also for those who arrive later.
    virtual void OnPlayerPlaced(RoomPlayer&) {}
    virtual void OnEnterPlayer(const Shared<RoomPlayerData>& playerInfo);
    virtual void OnQuitPlayer(u32 roleId);
    virtual bool PlayEnterRoomAction(RoomPlayer& player);
    /// An entrance for rooms in which only a costume brings one. Returns whether it plays.
    static bool PlayCostumeEntrance(RoomPlayer& player);

    // ---- Input and relayed moves

    virtual void ControlModel(float angle, float runRatio);
    virtual void OnClickRay(const Ray& ray);
    virtual void RemotePlayerMove(u32 roleId, const Vec3& pos);
    /// The player has tapped a thing that he can reach. Returns whether the room knows it.
    virtual bool CheckHitFeedback(SceneObject&) { return false; }

    Loads m_loads; // It keeps the stage and the other assets until the room closes.

private:
    Task<> AsyncLoadRoom();
    Task<> LoadOthers();
    Task<> LoadCharacter();
    Task<> LoadMissing();
    Task<> LoadUI();

    void MatchRoomModel();
    void LoadEnterPlayer(const Shared<const RoomPlayerData>& playerInfo);
    void PlaceNewcomer();
    RoomPlayer& Place(Own<RoomPlayer> loaded);
    void RestoreMoveType(RoomPlayer& player);

    void ControlModelMove(float angle, bool isStop);
    void OnChangePlayerVerticalMoveType(eVerticalMoveType moveType);
    void OnSelfPlayerStopMove();
    void ChangeRemotePlayerMoveType(u32 roleId, RoomRoleMoveType moveType);
    bool CanSteer() const;
    void OnClickThing(SceneObject& thing);
    void OnClickGround(const Vec3& point);
    void OnClickFigure(SceneObject& figure);

    void OnRefreshRoleEquip(u32 roleID);
    void OnChangePlayerBeautyInfo(const GameMsg_S2C_OnPlayerChangeBeautyInfo& msg);

    RoomParam m_RoomParam;
    bool m_isLoadCharacterComplete = false;
    bool m_isAllLoadComplete = false;
    Own<ImageAssetItem> m_assetRamp;
    Ref<SceneObject> m_stage;
    EffectSlot m_indicatorObject;

    std::vector<Own<RoomPlayer>> m_loadingPlayers;
    std::vector<Own<RoomPlayer>> m_placed;
    Ref<RoomPlayer> m_local;

    static constexpr int kStepsBetweenReports = 20;
    int m_moveCount = kStepsBetweenReports; // So the first step after a stop is reported at once.
    eVerticalMoveType m_playerVerticalMoveType = eVerticalMoveType::None;
    const Own<Activities> m_activities;
};

} // namespace Room
