/*
 * Declares the three states that QVPlayerStateMachine registers by itself. The machine fills in
 * their public fields before it asks them to enter, since OnEnter reads those fields.
 */
#pragma once
#include "client/figures/minigame/QVPlayerStateMachine.h"

namespace Quovella {

class QVState_Idle : public QVPlayerState {
public:
    explicit QVState_Idle(QVPlayerStateMachine& parent) : QVPlayerState(parent, QVPlayerStateType::Idle) {}

protected:
    void OnEnter() override;
    void OnExecute() override;
    void OnExit() override;

private:
    // The machine owns the clip.
    Ref<QVAnimClip> m_animIdle;
};

class QVState_Move : public QVPlayerState {
public:
    // Used when the role's record gives no speed above 0.
    static constexpr float DefaultRunSpeed = 3, DefaultWalkSpeed = 1.5f;
    explicit QVState_Move(QVPlayerStateMachine& parent) : QVPlayerState(parent, QVPlayerStateType::Move) {}

    // This and the next two fields take effect on entry; changing them during a move does nothing
    // until the state is entered again.
    Vec3 Destination{0};
    float StoppingDistance = 0;
    bool Run = false;

    bool CanEnter() const override;
    float Speed() const;

protected:
    void OnEnter() override;
    void OnExecute() override;
    void OnExit() override;

private:
    bool Reached() const;
    // Null outside a move.
    Ref<QVAnimClip> m_playingAnim;
};

class QVState_Action : public QVPlayerState {
public:
    explicit QVState_Action(QVPlayerStateMachine& parent) : QVPlayerState(parent, QVPlayerStateType::PlayAction) {}

    std::string AnimName;
    Callback<> OnFinished;

protected:
    void OnEnter() override;
    void OnExecute() override;
    void OnExit() override;

private:
    Ref<QVAnimClip> m_anim;
};

} // namespace Quovella
