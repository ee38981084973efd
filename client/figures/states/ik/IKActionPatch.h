#pragma once
#include "client/figures/states/eCharState.h"
#include "client/figures/states/ik/IKActionPatchConfig.h"

namespace engine {
class AimIK;
}

namespace Dance::Behavior {

/// Corrects a character's pose towards its partner during an action for two. Characters of one size need no correction.
class IKActionPatch : public Component {
public:
    bool IsAsker = false;
    Ref<SceneObject> Self, Target;
    Shared<const IKActionPatchConfig> Config;
    std::string Name;

    /// The callback gets the character's patch, or null when the name has no configuration. No patch is made for a
    /// callback whose owner has ended meanwhile.
    static void GetOrCreate(SceneObject& obj, std::string name, Callback<IKActionPatch*> callback);

    void Initialize(Shared<const IKActionPatchConfig> config, std::string name);
    void Begin(bool isAsker, SceneObject* self, SceneObject* target); // the character's other patches exit
    void Execute(eCharState state, float normalizedTime);
    void Exit(); // it destroys the component

    bool NeedIK() const;
    bool IsBoy() const; // this character is the larger one
    virtual IKPatchType Type() const = 0;

    /// The named bones of a character's own skeleton, parents first. Garments bring copies of it, which lie deeper.
    static std::vector<Ref<SceneObject>> AimChain(const SceneObject& character, const std::vector<std::string>& names);

protected:
    virtual void OnInitialize() {}
    virtual void OnBegin() {}
    virtual void OnExecute(eCharState /*state*/, float /*normalizedTime*/) {}
    virtual void OnExit() {}
};

class IKPositionOffsetPatch : public IKActionPatch {
public:
    IKPatchType Type() const override { return IKPatchType::PositionOffset; }

protected:
    void OnBegin() override;
    void OnExecute(eCharState state, float normalizedTime) override;
    void OnExit() override;

private:
    float WeightAt(eCharState state, float normalizedTime);

    Ref<FullBodyIK> m_ik;
    std::vector<IKPositionOffsetBone> m_bones;
    bool m_hasWarned = false;
};

/// Also aims the character's mouth at its partner's.
class IKKissPatch : public IKPositionOffsetPatch {
public:
    /// The character's node "IKBoneMouth", which is made on first use and stays.
    static SceneObject& TryGetMouth(
        SceneObject& root, std::string_view parentName, const Vec3& localPos, const Vec3& rotateEuler);
    /// Begins to aim the mouth of one character at the other's.
    static AimIK& AimMouth(SceneObject& self, SceneObject& target, const IKMouthAim& aim, float weight);
    static void StopAiming(AimIK* aimIk);
    IKPatchType Type() const override { return IKPatchType::Kiss; }

protected:
    void OnBegin() override;
    void OnExit() override;

private:
    void RealBegin();
    Ref<AimIK> m_aimIk;
};

/// Turns a character's head towards another one's.
class IKCharacterLookAt : public Component {
public:
    void BeginLookAt(SceneObject* target);
    void EndLookAt();
    void OnDestroy() override { EndLookAt(); }

private:
    Ref<AimIK> m_ik;
};

} // namespace Dance::Behavior
