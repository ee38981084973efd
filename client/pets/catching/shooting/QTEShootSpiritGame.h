#pragma once
#include "client/pets/catching/shooting/ShootingStage.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_ShootSpiritRes;
}

namespace Quovella {

/// The target. A ring around it shrinks again and again, and a throw is as good as the ring is small when the ball arrives.
class QTEShootedSpirit : public WanderingSpirit {
public:
    static constexpr float JudgeCircleScaleSpeed = 0.7f, JudgeCircleMinScale = 0.1f;

    u32 CurHp = 0;

    u32 MaxHp() const;
    bool IsDead() const { return CurHp == 0; }
    float JudgeCircleScale() const { return m_judgeCircleScale; }
    float JudgeResult() const { return (1 - m_judgeCircleScale) / (1 - JudgeCircleMinScale); }
    void OnHit(u32 leftHp);

    void Update() override;

private:
    void OnLoaded() override;
    Vec3 GetRandomPos() const override;
    void StopHitRec();

    float m_judgeCircleScale = 0;
};

/// The ball. It flies to where the target was at the throw.
class QTEShootSpiritBall : public Component {
public:
    static constexpr float FlyTime = 1;

    bool IsPreparing() const { return !m_isFlying; }
    void Init(const Vec3& startPos); // In the world; it rests there.
    void StartShoot(QTEShootedSpirit& target);
    bool IsMiss() const;

    void Update() override;

private:
    Ref<QTEShootedSpirit> m_targetSpirit;
    Vec3 m_flyP0{0}, m_flyP1{0}, m_flyP2{0};
    float m_timer = 0;
    bool m_isFlying = false;
};

/// The catch game in which balls are thrown at a spirit, each at the right moment. The server counts its hit points.
class QTEShootSpiritGame : public Owner {
public:
    CLASS_ENUM(Score, u8, Bad, Good, Great, Perfect, Miss)

    class IHandler {
    public:
        virtual ~IHandler() = default;
        /// There is no reply to a miss, or in the guide's game.
        virtual void OnShoot(const GameMsg_S2C_Sprite_ShootSpiritRes* ret, Score score) = 0;
    };

    QTEShootSpiritGame(IHandler& handler, u32 spiritID);
    ~QTEShootSpiritGame() override;

    const ShootingStage& Stage() const { return m_stage; }
    QTEShootedSpirit* Spirit() const { return m_isLoaded ? m_spirit.Get() : nullptr; } // Null until it has come.
    bool IsFailed() const; // The spirit or the ball cannot be loaded.
    void Shoot(); // It does nothing while the ball flies.

    static Score CalcScore(float judgeResult);

protected:
    /// A throw has hit the spirit.
    virtual void Report(Score score);

    IHandler& m_handler;

private:
    void OnBallLoaded();
    void OnShootSpirit();

    ShootingStage m_stage;
    Own<ModelAssetItem> m_asset;
    Ref<QTEShootSpiritBall> m_ball;
    Ref<QTEShootedSpirit> m_spirit;
    bool m_isLoaded = false, m_isSpiritMissing = false;
};

/// The guide's game. It needs no balls, and counts the hit points itself.
class QTEShootSpiritGuideGame : public QTEShootSpiritGame {
public:
    using QTEShootSpiritGame::QTEShootSpiritGame;
    /// The damages are pairs of a score and what it takes away.
    static u32 CalcLeftHP(Score score, u32 hp, const std::vector<u32>& damages);

protected:
    void Report(Score score) override;
};

} // namespace Quovella
