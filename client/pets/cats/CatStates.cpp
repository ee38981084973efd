/*
 * Holds the states of the cat and the rules for leaving them. CheckTransition only reads flags,
 * phases and clips, while OnEnter, OnUpdate and the callbacks change them and drive the cat.
 * Standing and walking alternate until a tap picks one of the cat's actions, and each action leads
 * back to walking or standing. Callbacks for taps and arrivals are bound to m_entry, which ends
 * with the stay, so one stay cannot disturb the next.
 */
#include "client/pets/cats/CatStates.h"

#include "client/core/events/Messenger.h"
#include "client/figures/babies/Baby.h"
#include "client/pets/babies/house/BabyHouseScene.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"

namespace {

using enum CatFSMStateType;

/// Standing or walking, in which a tap makes the cat do something else.
class WanderingState : public CatFSMState {
public:
    using CatFSMState::CatFSMState;

protected:
    void OnEnter() override
    {
        // The same object serves every later stay, so an earlier tap has to be forgotten here.
        m_isTapped = false;
        // The event carries the cat that was tapped, so each listener compares it with its own.
        // The |= keeps a tap on this cat even if another cat is tapped before the next check.
        Messenger::AddListener(
            MessengerEventDef::OnClickRoomCat, m_entry([this](Cat* tapped) { m_isTapped |= tapped == &m_cat; }));
    }
    CatFSMStateType GetNextStateWhenClick() const
    {
        // The list must hold at least one action, since an element is taken from it without a
        // check.
        const std::vector<CatFSMStateType> actions = m_cat.GetActions();
        return actions[static_cast<std::size_t>(Random::Range(0, static_cast<i32>(actions.size())))];
    }
    bool m_isTapped = false;
};

class CatIdleState : public WanderingState {
public:
    using WanderingState::WanderingState;
    CatFSMStateType CheckTransition() const override
    {
        // A tap wins over the time. Without one the cat stands for the 5 to 10 seconds drawn in
        // Enter, and then walks.
        return m_isTapped ? GetNextStateWhenClick() : ReachHoldTime() ? Walk : Idle;
    }

private:
    void OnEnter() override
    {
        WanderingState::OnEnter();
        m_cat.Play(m_cat.GetIdleAnimName());
    }
};

class CatWalkState : public WanderingState {
public:
    using WanderingState::WanderingState;
    CatFSMStateType CheckTransition() const override { return m_isTapped ? GetNextStateWhenClick() : m_reached ? Idle : Walk; }

private:
    void OnEnter() override
    {
        WanderingState::OnEnter();
        m_reached = false;
        m_cat.RandomMove(Mark(m_reached));
        m_cat.Play(m_cat.GetWalkAnimName());
    }
    void OnUpdate() override
    {
        // The clip may end before the way does, so it is started again until the cat arrives.
        if (!m_cat.IsPlaying())
            m_cat.Play(m_cat.GetWalkAnimName());
    }
    void OnExit() override { m_cat.StopMove(); }

    bool m_reached = false;
};

/// Plays a beginning, a loop for some seconds, and an end. The cat eats at its bowl, to which it runs first.
class CatPhasedState : public CatFSMState {
public:
    // The clips argument is the common beginning of the names: "shuijiao" leads to
    // "shuijiao_qishi", "shuijiao_daiji" and "shuijiao_jieshu". The type is kept because one class
    // serves several states and must name its own to stay in it.
    CatPhasedState(Cat& cat, CatFSMStateType type, std::string clips) : CatFSMState(cat), m_type(type), m_clips(std::move(clips))
    {}
    CatFSMStateType CheckTransition() const override { return m_phase == Phase::Over ? Walk : m_type; }

private:
    enum class Phase { Way, Turn, Begin, Loop, End, Over };

    void OnEnter() override
    {
        m_reached = false;
        // This counts down in the Loop phase only, as the && in OnUpdate skips the subtraction in
        // the others. The run to the bowl and the opening clip therefore take nothing from it.
        m_countdown = Random::Range(5.0f, 10.0f);
        // Only eating needs the way and the turn; the other types begin with their clip where the
        // cat stands.
        if (m_type != Eat)
            return Go(Phase::Begin, "_qishi");
        m_phase = Phase::Way;
        m_cat.Play("paobu");
        m_cat.RunToBowl(Mark(m_reached));
    }
    void OnUpdate() override
    {
        // The chain passes at most one phase per frame, so a clip started by Go is not asked
        // whether it is over until a later frame.
        if (m_phase == Phase::Way && m_reached) {
            // Switches the agent off, so that Cat::Update no longer turns the cat along its path
            // while RotateToBowl turns it.
            m_cat.StopMove();
            m_phase = Phase::Turn;
        } else if (m_phase == Phase::Turn && m_cat.RotateToBowl()) {
            Go(Phase::Begin, "_qishi");
        } else if (m_phase == Phase::Begin && !m_cat.IsPlaying()) {
            Go(Phase::Loop, "_daiji");
        } else if (m_phase == Phase::Loop && (m_countdown -= Clock::Delta()) < 0) {
            Go(Phase::End, "_jieshu");
        } else if (m_phase == Phase::End && !m_cat.IsPlaying()) {
            m_phase = Phase::Over;
        }
    }
    void Go(Phase phase, std::string_view clip)
    {
        m_phase = phase;
        m_cat.Play(m_clips + std::string(clip));
    }

    const CatFSMStateType m_type;
    const std::string m_clips;
    Phase m_phase{};
    bool m_reached = false;
    float m_countdown = 0;
};

class CatRollState : public CatFSMState {
public:
    using CatFSMState::CatFSMState;
    // The clip itself is the clock here: the state lasts as long as it plays.
    CatFSMStateType CheckTransition() const override { return m_cat.IsPlaying() ? RollGround : Idle; }

private:
    void OnEnter() override { m_cat.Play("dagun"); }
};

/// The house cat goes to the nearest child and plays with it.
class CatDouXiaoMaoState : public CatFSMState {
public:
    using CatFSMState::CatFSMState;
    CatFSMStateType CheckTransition() const override { return m_stage == Stage::None ? Walk : DouXiaoMao; }

private:
    enum class Stage { None, MoveTo, Play };

    void OnEnter() override
    {
        // If no child can be visited, the stage stays None and the next check sends the cat
        // walking.
        m_stage = Stage::None;
        m_child = BabyHouseScene::s_instance() ? BabyHouseScene::s_instance()->GetChildNearestToCat() : nullptr;
        if (!m_child || !m_child->gameObject || m_child->IsRideOnVehicle())
            return;
        m_stage = Stage::MoveTo;
        m_cat.Play(m_cat.GetWalkAnimName());
        // The goal is where the child is now; the path does not follow a child that moves on.
        m_cat.MoveTo(false, m_child->gameObject->Position(), m_entry([this] { Meet(); }));
    }
    void Meet()
    {
        // Play is set only at the very end, so a child that has gone meanwhile ends the state.
        m_stage = Stage::None;
        if (!m_child || !m_child->gameObject)
            return;
        // The agent goes off before the cat is placed by hand. Taking the child's present place
        // and rotation makes up for any way the child has moved since the walk began, and gives
        // both clips the same starting point.
        m_cat.StopMove();
        m_cat.Object().SetPosition(m_child->gameObject->Position());
        m_cat.Object().SetRotation(m_child->gameObject->Rotation());
        m_cat.Play("BBFJ_cat_douxiaomao");
        m_child->PlayOnceAnim("Child_douxiaomao");
        m_stage = Stage::Play;
    }
    void OnUpdate() override
    {
        if (m_stage == Stage::MoveTo && !m_cat.IsPlaying())
            m_cat.Play(m_cat.GetWalkAnimName());
        else if (m_stage == Stage::Play && !m_cat.IsPlaying())
            m_stage = Stage::None;
    }
    void OnExit() override { m_cat.StopMove(); }

    Ref<Baby> m_child;
    Stage m_stage = Stage::None;
};

} // namespace

/* static */ Own<CatFSMState> CatFSMState::Make(CatFSMStateType type, Cat& cat)
{
    switch (type) {
    case Idle: return New<CatIdleState>(cat);
    case Walk: return New<CatWalkState>(cat);
    case Eat: return New<CatPhasedState>(cat, Eat, "chifan");
    case Sleep: return New<CatPhasedState>(cat, Sleep, "shuijiao");
    case SitDown: return New<CatPhasedState>(cat, SitDown, "zuoxia");
    case RollGround: return New<CatRollState>(cat);
    case DouXiaoMao: return New<CatDouXiaoMaoState>(cat);
    }
    // Reached only by a number outside the enumerators, for instance one cast from an int.
    throw std::logic_error(Format("Unknown type: {0}", static_cast<int>(type)));
}

void CatFSMState::Enter()
{
    // Drops what an earlier stay may have left before OnEnter registers anew.
    m_entry.End();
    m_timer = 0;
    m_holdTime = Random::Range(5.0f, 10.0f);
    OnEnter();
}

void CatFSMState::Step(float seconds)
{
    m_timer += seconds;
    OnUpdate();
}

void CatFSMState::Exit()
{
    // The callbacks end before OnExit, so neither a tap nor an arrival can reach a state that is
    // closing.
    m_entry.End();
    OnExit();
}
