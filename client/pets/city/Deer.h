#pragma once
#include "client/ui/bricks/EffectSlot.h"

namespace engine {
class Animation;
class NavMeshAgent;
} // namespace engine
namespace Modules::UI {
class UI_Billboard_ModelName;
}

namespace Room {

class RoomBase;

ENUM(DeerFSMStateType, int, Idle, Walk, XiuXian, FuMo, WeiShi)

/// A deer of the spirit city. It stands, walks and rests in an area of its own, and comes to a player who strokes or feeds it.
class Deer : public Component {
public:
    static constexpr int kCount = 3;
    static constexpr float FeedDistance = 2; // On each axis.

    /// Brings the stage's deer of that number to life, if there is one.
    static void Init(SceneObject& stage, int index, RoomBase& room);

    void Start() override;
    void Update() override;
    void OnDestroy() override;

    bool CanInteract() const; // The player stands, walks or runs.
    bool InFeedDistance() const;
    void FuMo() { ChangeState(DeerFSMStateType::FuMo); }
    void WeiShi() { ChangeState(DeerFSMStateType::WeiShi); }
    DeerFSMStateType State() const { return m_currentState; }

private:
    bool IsWithPlayer() const;
    DeerFSMStateType CheckTransition() const;
    void ChangeState(DeerFSMStateType state);
    void Enter(DeerFSMStateType state);
    void BeginInteraction();
    void EndInteraction();
    Vec3 GetRandomPos() const;
    void Turn();
    void CheckFeedDistance();
    Animation* Anim() const;

    Ref<RoomBase> m_room;
    Ref<SceneObject> m_transStage;
    Ref<NavMeshAgent> m_agentDeer;
    Ref<Modules::UI::UI_Billboard_ModelName> m_modelTop;
    int m_deerIndex = 0;
    DeerFSMStateType m_currentState{};
    float m_timer = 0, m_holdTime = 0;
    bool m_inFeedDistance = false;
    bool m_riding = false, m_flying = false; // What the player did before.
    EffectSlot m_shadow;
};

} // namespace Room
