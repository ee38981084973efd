#pragma once
#include "client/pets/cats/Cat.h"

/// Something that a cat does. The cat asks it in every frame what comes next.
class CatFSMState : public Owner {
public:
    explicit CatFSMState(Cat& cat) : m_cat(cat) {}
    static Own<CatFSMState> Make(CatFSMStateType type, Cat& cat);

    void Enter();
    void Step(float seconds);
    void Exit();
    virtual CatFSMStateType CheckTransition() const = 0;

protected:
    virtual void OnEnter() = 0;
    virtual void OnUpdate() {}
    virtual void OnExit() {}
    bool ReachHoldTime() const { return m_timer >= m_holdTime; }
    Callback<> Mark(bool& flag)
    {
        return m_entry([&flag] { flag = true; });
    }

    Cat& m_cat;
    Lifetime m_entry; // It lasts while the cat is in this state.
    float m_timer = 0, m_holdTime = 0;
};
