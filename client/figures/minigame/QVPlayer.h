#pragma once
#include "client/core/events/Messenger.h"
#include "client/figures/pinch/QVPinchFace.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Animation;
class Camera;
class NavMeshAgent;
} // namespace engine
namespace NewPlayer {
class Player;
}
namespace GMClient {
struct ItemDiscolor;
}

namespace QVGameEvent {
inline constexpr Event<> Event_OnClickScreen{"Event_OnClickScreen"}; // Only scripts raise it.
}

namespace Quovella {

class QVPlayer;
class QVPlayerStateMachine;

/// A round of a mini-game. It outlives its players.
class IQVGame {
public:
    virtual ~IQVGame() = default;
    virtual Camera* MainCamera() const = 0;
    virtual SceneObject* TransScene() const = 0; // its stage
    virtual void RegisterPlayer(QVPlayer& player) = 0;
};

class IQVPlayerAI : public Owner {
public:
    virtual void Init(QVPlayer& owner) = 0;
    virtual void Update() = 0;
    virtual void Release() = 0;
};

/// Base of the AIs that the local player steers by tapping the screen.
class QVPlayerAI_Local : public IQVPlayerAI {
public:
    virtual void OnClickScreen() = 0;
    void Init(QVPlayer& owner) override;
    void Update() override;
    void Release() override;

protected:
    /// Casts the ray from the game's camera through the pointer.
    std::optional<RaycastHit> Raycast(u32 mask) const;

    Ref<QVPlayer> m_owner;
};

struct QVPlayerProperty {
    static constexpr float DefaultRadius = 0.1f, DefaultHeight = 1.64f;

    std::string AnimIdle = "daiji", AnimWalk = "zoulu", AnimRun = "paobu";
    float Radius = DefaultRadius, Height = DefaultHeight;
    float SpeedScale = 1;

    void Reset() { *this = {}; }
};

/// An avatar in a mini-game, with a small state machine in place of the avatar's own. It is added to the avatar's body.
class QVPlayer : public Component {
public:
    static constexpr float RotateSpeed = 720; // degrees per second

    IQVGame* Game = nullptr;
    Own<NewPlayer::Player> Model;
    Ref<engine::NavMeshAgent> NavMeshAgent;
    std::unique_ptr<QVPlayerStateMachine> StateMachine; // null when the avatar has its own states
    QVPlayerProperty PlayerProp;

    QVPlayer();
    ~QVPlayer() override;

    /// Begins to load an avatar without behaviour states. The caller keeps it, and hands it to Init after the callback.
    static Own<NewPlayer::Player> Create(u8 modelIndex, const std::vector<u32>& equipIdList, QVPinchFace::Data dataPinchFace,
        Callback<NewPlayer::Player*> onCreated, const OrderedMap<u32, ItemDiscolor>& dyes);
    /// A derived class calls this first.
    virtual void Init(IQVGame* game, Own<NewPlayer::Player> model, SceneObject* parent, const Vec3& pos);
    void Destroy(); // destroys the avatar, and with its body this component

    virtual u32 RoleID() const = 0;
    bool IsSelf() const;
    bool IsBoy() const;
    bool Died() const;
    Animation* ComAnimation() const;

    IQVPlayerAI* AI() const { return m_ai.get(); }
    void SetAI(Own<IQVPlayerAI> ai);

    void OpenNav();
    /// Turns for one frame towards a direction on the ground. True when the turn is complete.
    bool RotateDelta(const Vec3& direction);

    void Update() override;
    void OnDestroy() override;

protected:
    virtual bool IsOpenNav() const = 0;
    virtual void Release() = 0; // the derived class's clean-up
    virtual Own<IQVPlayerAI> CreateAI() = 0; // may be null

private:
    void InitNavMeshAgent();
    void InitObstacle();

    Own<IQVPlayerAI> m_ai;
};

} // namespace Quovella
