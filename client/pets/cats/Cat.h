#pragma once
#include "client/assets/AssetItems.h"
#include "client/core/events/Messenger.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/requests/Refusals.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"

class CatFSMState;

namespace engine {
class Animation;
class NavMeshAgent;
} // namespace engine

/// What a cat does. Every cat stands and walks; the others are what some cats do when they are tapped.
ENUM(CatFSMStateType, int, Idle, Walk, Eat, Sleep, SitDown, RollGround, DouXiaoMao)

/// A cat that wanders about a patch of floor.
class Cat : public Component {
public:
    static constexpr float WalkSpeed = 0.3f, RunSpeed = 3;

    Cat();
    ~Cat() override;

    /// Makes a cat of the café. The index tells which coat is hidden.
    static void Create(int hideIndex, SceneObject& parent, SceneObject& rangeGround, SceneObject* bowl, Callback<Cat*> onCreated);

    virtual std::string_view GetIdleAnimName() const { return "daiji"; }
    virtual std::string_view GetWalkAnimName() const { return "zoulu"; }
    virtual std::vector<CatFSMStateType> GetActions() const;

    /// Puts the cat at a random place of the ground, whose scale is its size.
    void Initialize(SceneObject& parent, SceneObject& ground, SceneObject* bowl);
    void Update() override;

    void Play(std::string_view clip);
    bool IsPlaying() const;
    CatFSMStateType State() const { return m_current; }

    // The callback runs on arrival, unless another walk begins before.
    void MoveTo(bool run, const Vec3& position, Callback<> onReach);
    void RandomMove(Callback<> onReach) { MoveTo(false, GetRandomPos(), std::move(onReach)); }
    void RunToBowl(Callback<> onReach);
    bool RotateToBowl(); // Returns whether it faces the bowl.
    void StopMove();
    Vec3 GetRandomPos() const;

protected:
    /// Loads a model and makes a cat of it.
    template <class Kind>
    static void Load(std::string_view model, std::function<void(Kind&)> onLoaded, SceneObject& parent);

private:
    void Enter(CatFSMStateType state);

    Ref<SceneObject> m_rangeGround, m_bowl;
    Ref<Animation> m_anim;
    Ref<NavMeshAgent> m_catAgent;
    Callback<> m_onReach;
    std::map<CatFSMStateType, Own<CatFSMState>> m_states;
    CatFSMStateType m_current = CatFSMStateType::Idle;
    EffectSlot m_shadow;
};

/// Keeps the model's load with the object that asked for the cat.
class CatLoad : public Component {
public:
    Own<ModelAssetItem> m_asset;
};

template <class Kind>
void Cat::Load(std::string_view model, std::function<void(Kind&)> onLoaded, SceneObject& parent)
{
    CatLoad& load = parent.Add<CatLoad>();
    load.m_asset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, model);
    load.m_asset->Load(load.GetLife()([&load, onLoaded, &parent] {
        if (!load.m_asset->Prefab())
            return Modules::UI::TellKey("Cat_LoadFailed", Modules::UI::Tell::Tip);
        onLoaded(Instantiate(*load.m_asset->Prefab(), &parent).template Add<Kind>());
    }));
}

namespace MessengerEventDef {

inline constexpr Event<Cat*> OnClickRoomCat{"OnClickRoomCat"};

} // namespace MessengerEventDef
