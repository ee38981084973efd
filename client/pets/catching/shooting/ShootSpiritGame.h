#pragma once
#include "client/figures/minigame/QVPlayer.h"
#include "client/figures/minigame/QVPlayerStateMachine.h"
#include "client/pets/catching/shooting/ShootingStage.h"
#include "engine/physics/TriggerListener.h"

namespace GMClient {
struct GameMsg_S2C_Sprite_ShootSpiritRes;
}

namespace Quovella {

class ShootSpiritGame;

/// The target of the thrown balls. It faces the player.
class ShootedSpirit : public WanderingSpirit {
private:
    void OnLoaded() override;
    Vec3 GetRandomPos() const override;
};

/// A ball in the player's hand or in the air. The game keeps it for the next throw.
class ShootSpiritBall : public TriggerListener {
public:
    static constexpr float Gravity = 9.8f;

    void Init();
    bool IsShown() const { return Object().ActiveSelf(); }
    void Hide();
    void PrepareShoot(SceneObject& hand, const Vec3& place);
    void StartShoot(SceneObject& root, const Vec3& startPos, const Vec2& startSpeed);

    void Update() override;
    void OnTriggerEnter(Collider& other) override;

private:
    Vec2 m_startSpeed{0};
    float m_timer = 0;
    bool m_isFlying = false;
};

/// The player's avatar, which stands on the left and throws to the right.
class ShootSpiritArcher : public QVPlayer {
public:
    ShootSpiritGame* m_owner = nullptr; // It outlives its player.

    void Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos) override;
    bool CanShoot() const;
    void Shoot(const Vec2& dir, float force);
    Vec3 BallStartPos() const; // In the space of the root.

    u32 RoleID() const override { return 0; }

protected:
    bool IsOpenNav() const override { return false; }
    void Release() override {}
    Own<IQVPlayerAI> CreateAI() override { return nullptr; }
};

/// A throw, from the wind-up to the end of the clip.
class SpiritShootingState : public QVShootState {
public:
    using QVShootState::QVShootState;

protected:
    void OnEnter() override;
    void OnExecute() override;
    void OnExit() override;

private:
    ShootSpiritArcher& Archer() const { return dynamic_cast<ShootSpiritArcher&>(Parent.GetOwner()); }

    Ref<ShootSpiritBall> m_ball;
    Ref<QVAnimClip> m_clip;
    float m_shootTime = 0, m_timer = 0;
    bool m_shooted = false;
};

/// The catch game in which the player's avatar throws balls at a spirit. A hit, or the second ball on the ground, ends a series.
class ShootSpiritGame : public Owner {
public:
    static constexpr float MaxAngle = 80; // In degrees, up and down.

    class IHandler {
    public:
        virtual ~IHandler() = default;
        virtual void OnShootFinished(bool isShooted,
            const GameMsg_S2C_Sprite_ShootSpiritRes* ret) = 0; // Null in the guide's game.
    };

    ShootSpiritGame(IHandler& handler, u32 spiritID, bool isGuidingMode);
    ~ShootSpiritGame() override;

    const ShootingStage& Stage() const { return m_stage; }
    ShootSpiritArcher* Archer() const { return m_archer.Get(); } // Null until the avatar has come.
    ShootedSpirit* Spirit() const { return m_spirit.Get(); }
    Vec3 BallStartWidgetPos() const;

    bool IsFailed() const; // The spirit or the ball cannot be loaded.
    bool CanShoot() const { return !m_isPause && m_archer && m_archer->CanShoot(); }
    void Shoot(float forceWeight, float angleWeight); // The weights run from 0 to 1.
    void SetPause(bool isPause); // The end of a pause begins a new series.
    ShootSpiritBall* TakeBall(); // Null while the ball's model loads.

private:
    void OnAvatar(NewPlayer::Player* model);
    void OnBallFallGround();
    void SendMsgShootSpirit(bool isShooted);

    IHandler& m_handler;
    ShootingStage m_stage;
    Own<NewPlayer::Player> m_model; // Until it has loaded.
    Own<ModelAssetItem> m_ballAsset;
    std::vector<Ref<ShootSpiritBall>> m_balls;
    Ref<ShootSpiritArcher> m_archer;
    Ref<ShootedSpirit> m_spirit;
    int m_shootedTimes = 0; // The balls on the ground.
    const bool m_isGuidingMode;
    bool m_isPause = false, m_isSpiritMissing = false;
};

} // namespace Quovella
