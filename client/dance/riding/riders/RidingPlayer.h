#pragma once
#include "client/dance/charts/JudgeWindows.h"
#include "client/figures/minigame/QVPlayer.h"
#include "client/protocol/SharedRecords.h"

namespace ClientData {
class RoomPlayerData;
}
namespace GMClient {
struct GameMsg_S2C_SyncRoundMark;
}
namespace Modules::UI {
class BillboardUIManager;
class UI_Billboard_ModelName;
} // namespace Modules::UI

namespace Quovella {

class RidingPlayer;
class RidingTrack;

/// A rider whose avatar is still loading.
class RiderLoad : public Owner {
public:
    /// The function attaches a rider of some kind to the loaded avatar's body, or to a new object around it.
    using Attach = std::function<RidingPlayer&(SceneObject& body)>;

    RiderLoad(IQVGame& game, u8 modelIndex, const std::vector<u32>& clothes, QVPinchFace::Data face, Attach attach,
        const OrderedMap<u32, ItemDiscolor>& dyes = {});
    ~RiderLoad() override;

    bool IsDone() const;
    /// Makes the rider, who registers with the game. It returns null if the body could not be loaded.
    RidingPlayer* Finish();

private:
    IQVGame& m_game;
    Own<NewPlayer::Player> m_model;
    const Attach m_attach;
};

/// A racer: an avatar on a mount, whose marked rounds raise and lower its speed. Its kind chooses the AI that marks them.
class RidingPlayer : public QVPlayer {
public:
    static constexpr i32 BombGasPerCombo = 10000;
    static constexpr float DefaultCircleOffsetZ = 5.5f;
    static constexpr Vec2 CircleOffsetZRange{5.4f, 5.6f};

    Ref<RidingTrack> Track;
    Ref<SceneObject> CircleObj; // The ring ahead of the rider, at which circles are judged.

    /// Returns the mount, unless its id is 0, and then the participant's outfit without a mount of its own.
    static std::vector<u32> GetClothes(const RoomPlayerData& data, u32 vehicleID);
    static bool IsVehicle(u32 itemID);

    void Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos) override;
    /// Destroys the avatar and the rider's object.
    void Leave();

    u32 RoleID() const override; // It is 0 for a robot and for the boss.
    Shared<ClientData::RoomPlayerData> GetRoomPlayerData() const; // It is null for the boss.
    virtual std::string RoleName() const = 0;
    virtual bool IsStarBoss() const { return false; }

    u32 CurrentCombo() const { return m_currentCombo; }
    virtual void SetCurrentCombo(u32 value);
    i32 BombGasCount() const { return m_bombGasCount; }
    virtual void SetBombGasCount(i32 value);
    i32 Combo4BombGas() const { return m_combo4BombGas; }
    virtual void SetCombo4BombGas(i32 value);
    float CurrentSpeed() const;
    float DistanceFromBornPos() const; // It decides the race against a boss.

    virtual void SetBornPos(const Vec3& pos, const Vec3& forward);
    void Ride();
    /// Lets the rider step off the mount for a clip, which must have been prepared, and then sit down again.
    void Perform(std::string_view animName);
    virtual void StartRun(const Vec3& dir);
    void StopRun();
    void SpeedUp(float rate);
    void SpeedDown();
    void BeginShowTime(u32 combo, float duration);
    void UseBombGas();

    /// Applies a mark of the server and returns its level. A mark without a valid rank is logged and ignored.
    std::optional<eNoteJudgeLevel> ProcessMsgS2C_SyncRound(const GameMsg_S2C_SyncRoundMark& msg);
    void ProcessMsgS2C_SyncRound(eNoteJudgeLevel level, i32 round);

    void Update() override;

protected:
    /// Loads a participant's avatar. Its rider gets an object of its own, so that the avatar can move aside within it.
    static Own<RiderLoad> Create(IQVGame& game, const Shared<RoomPlayerData>& data, u32 vehicleID, RiderLoad::Attach addRider);

    bool IsOpenNav() const override;
    void Release() override;
    virtual void RenderJudgeCircle();

private:
    void SitDown();

    Shared<RoomPlayerData> m_roomPlayerData;
    Vec3 m_bornPos{0};
    u32 m_currentCombo = 0;
    i32 m_bombGasCount = 0, m_combo4BombGas = 0;
    bool m_isPerforming = false;
    Ref<Modules::UI::BillboardUIManager> m_plates;
    Ref<Modules::UI::UI_Billboard_ModelName> m_topUI;
};

} // namespace Quovella
