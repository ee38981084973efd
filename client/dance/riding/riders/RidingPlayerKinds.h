#pragma once
#include "client/config/SexType.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/round/Score.h"
#include "client/ui/bricks/EffectSlot.h"

struct Item_t_star_sign_boss;

namespace Dance {
class StarBossController;
}

namespace Quovella {

class RidingPlayer_Local : public RidingPlayer {
public:
    static Own<RiderLoad> Create(IQVGame& game, const Shared<RoomPlayerData>& data, u32 vehicleID);
    /// The player's choice of where the ring lies, from 0 to 1.
    static float GetCircleOffset();
    static void SaveCircleOffset(float rate);

    const Dance::ScoreRules& Rules() const { return m_rules; }
    /// The avatar's sideways place. The rider's object and its ring stay on the centre line.
    float HorOffset() const;
    void SetHorOffset(float value);

    void Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos) override;
    std::string RoleName() const override;
    void SetCurrentCombo(u32 value) override;
    void SetBombGasCount(i32 value) override;

protected:
    Own<IQVPlayerAI> CreateAI() override;
    void RenderJudgeCircle() override;

private:
    void ResetCircleOffset(float rate);

    Dance::ScoreRules m_rules;
    i32 m_currentComboLevel = 0;
    EffectSlot m_line;
};

class RidingPlayer_Remote : public RidingPlayer {
public:
    static Own<RiderLoad> Create(IQVGame& game, const Shared<RoomPlayerData>& data, u32 vehicleID);

    std::string RoleName() const override;

protected:
    Own<IQVPlayerAI> CreateAI() override;
};

/// A computer rider that looks like a star boss and marks its rounds by that boss's weights.
class RidingPlayer_Robot : public RidingPlayer {
public:
    /// Returns null for a boss without a row.
    static Own<RiderLoad> Create(IQVGame& game, u32 bossID);

    Row<Item_t_star_sign_boss> BossConfig;

    std::string RoleName() const override;

protected:
    Own<IQVPlayerAI> CreateAI() override;
};

/// The boss of a boss race. It marks its rounds by the script that the server has sent.
class RidingPlayer_StarBoss : public RidingPlayer {
public:
    RidingPlayer_StarBoss();
    ~RidingPlayer_StarBoss() override;

    static Own<RiderLoad> Create(IQVGame& game, u32 bossID, Sex_Type sex);
    static Sex_Type RandomSex();
    static u8 GetModelIdBySex(Sex_Type sex);
    static std::vector<u32> GetCloth(u32 bossID, Sex_Type sex);
    static u32 GetVehicleID(u32 bossID, Sex_Type sex); // It returns 0 if the boss has no mount.

    u32 BossID = 0;
    const Dance::StarBossController& BossCtrl() const { return *m_starBossCtrl; }

    void Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos) override;
    std::string RoleName() const override;
    bool IsStarBoss() const override { return true; }
    void SetCombo4BombGas(i32 value) override;
    void SetBornPos(const Vec3& pos, const Vec3& forward) override;
    void StartRun(const Vec3& dir) override;

protected:
    Own<IQVPlayerAI> CreateAI() override;
    void Release() override;

private:
    Own<Dance::StarBossController> m_starBossCtrl;
    bool m_hasEffects = false;
};

} // namespace Quovella
