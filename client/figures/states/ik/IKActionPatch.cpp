/*
 * Runs the pose corrections that pull one character towards a partner of another size. A patch is
 * fetched by name through its configuration; Begin stores the pair, Execute passes on the state
 * and clip time, and Exit stops the solvers and destroys the component. NeedIK gates the begin and
 * execute hooks, so a pair of one size reaches neither. The kiss adds a mouth aim to the limb
 * offsets, and a separate component turns one head to another.
 */
#include "client/figures/states/ik/IKActionPatch.h"

#include "engine/motion/ik/AimIK.h"
#include "engine/scene/Loop.h"

namespace Dance::Behavior {

COMPONENT(IKCharacterLookAt)

std::vector<Ref<SceneObject>> IKActionPatch::AimChain(const SceneObject& character, const std::vector<std::string>& names)
{
    std::vector<Ref<SceneObject>> chain;
    // A name that the skeleton lacks is skipped, so the chain may be shorter than the list.
    for (const std::string& name : names)
        if (SceneObject* bone = character.FindBelow(name))
            chain.emplace_back(bone);
    // An ancestor has a shorter path than its descendants, so sorting by length puts parents
    // first, whatever order the names came in.
    std::ranges::stable_sort(chain, {}, [](const Ref<SceneObject>& bone) { return bone->Path().size(); });
    return chain;
}

void IKActionPatch::GetOrCreate(SceneObject& obj, std::string name, Callback<IKActionPatch*> callback)
{
    const auto onConfig = [&obj, name, callback](const Shared<const IKActionPatchConfig>& config) {
        if (!config || !callback)
            return callback(nullptr);
        IKActionPatch& patch = config->GetOrCreate(obj);
        patch.Initialize(config, name);
        callback(&patch);
    };
    // The lambda holds obj by reference and may run only after an asset load, so it is bound to
    // obj's life.
    IKActionPatchList::GetPatchConfig(name, obj.GetLife()(onConfig));
}

void IKActionPatch::Initialize(Shared<const IKActionPatchConfig> config, std::string name)
{
    Config = std::move(config);
    Name = std::move(name);
    OnInitialize();
}

// Scales of (1, 1, 1) and (1.1, 1.1, 1.1) lie about 0.17 apart and need correction; the small
// tolerance absorbs rounding. A character that is missing also means no.
bool IKActionPatch::NeedIK() const { return Self && Target && glm::distance(Self->LocalScale(), Target->LocalScale()) > 1e-5f; }
bool IKActionPatch::IsBoy() const { return NeedIK() && Self->LocalScale().x > Target->LocalScale().x; }

void IKActionPatch::Begin(bool isAsker, SceneObject* self, SceneObject* target)
{
    // Exit destroys its component, which could change the list being walked, so the others are
    // gathered first.
    std::vector<IKActionPatch*> others;
    for (const Own<Component>& component : Object().Components())
        if (auto* other = dynamic_cast<IKActionPatch*>(component.get()); other && other != this)
            others.push_back(other);
    std::ranges::for_each(others, &IKActionPatch::Exit);
    IsAsker = isAsker;
    Self = self;
    Target = target;
    // NeedIK reads Self and Target, so both must be set by now.
    if (NeedIK())
        OnBegin();
}

void IKActionPatch::Execute(eCharState state, float normalizedTime)
{
    if (NeedIK())
        OnExecute(state, normalizedTime);
}

void IKActionPatch::Exit()
{
    // This runs even if OnBegin was skipped, so each override must cope with solvers that were
    // never set.
    OnExit();
    Destroy(this);
}

// ---- Offsets

void IKPositionOffsetPatch::OnBegin()
{
    const auto& config = dynamic_cast<const IKPositionOffsetPatchConfig&>(*Config);
    // On a second Begin the old bones must let go of their effectors first, because the copies
    // that replace them know no solver until Initialize.
    std::ranges::for_each(m_bones, &IKPositionOffsetBone::Clear);
    m_bones = config.Of(IsAsker, IsBoy());
    if (m_bones.empty())
        return;
    m_ik = &Self->Need<FullBodyIK>();
    m_ik->SetEnabled(true);
    for (IKPositionOffsetBone& bone : m_bones)
        bone.Initialize(*m_ik, *Target);
}

float IKPositionOffsetPatch::WeightAt(eCharState state, float normalizedTime)
{
    const auto& config = dynamic_cast<const IKPositionOffsetPatchConfig&>(*Config);
    // Asker and receiver share one curve per phase, and riding counts as the middle phase. Any
    // other state gets full weight, with one warning per patch.
    switch (state) {
    case eCharState::AskerCardAnimBegin:
    case eCharState::ReceiveCardAnimBegin: return config.WeightBegin.Evaluate(normalizedTime);
    case eCharState::RideIdle:
    case eCharState::RideMove:
    case eCharState::AskerCardAnimIdle:
    case eCharState::AskerCardAnimMove:
    case eCharState::ReceiveCardAnimIdle:
    case eCharState::ReceiveCardAnimMove: return config.WeightMedium.Evaluate(normalizedTime);
    case eCharState::AskerCardAnimEnd:
    case eCharState::ReceiveCardAnimEnd: return config.WeightEnd.Evaluate(normalizedTime);
    default:
        if (!std::exchange(m_hasWarned, true))
            Log::Warning("Unknown state: {0}", TextOf(state));
        return 1;
    }
}

void IKPositionOffsetPatch::OnExecute(eCharState state, float normalizedTime)
{
    if (m_bones.empty() || !m_ik)
        return;
    const float weight = WeightAt(state, normalizedTime);
    for (IKPositionOffsetBone& bone : m_bones)
        bone.Update(weight);
    // One solve after the loop sees the targets of all bones together.
    m_ik->Solve();
}

void IKPositionOffsetPatch::OnExit()
{
    if (m_ik)
        m_ik->SetEnabled(false);
    std::ranges::for_each(m_bones, &IKPositionOffsetBone::Clear);
}

// ---- The kiss

SceneObject& IKKissPatch::TryGetMouth(
    SceneObject& root, std::string_view parentName, const Vec3& localPos, const Vec3& rotateEuler)
{
    constexpr std::string_view kMouth = "IKBoneMouth";
    // An existing node is returned unchanged, so the position and angles given by a later call do
    // not move it.
    if (SceneObject* mouth = root.FindBelow(kMouth))
        return *mouth;
    SceneObject* parent = root.FindBelow(parentName);
    // Without the parent the mouth hangs from the root, so the caller still gets a valid node.
    if (!parent)
        Log::Error("No mouth parent: {0}", parentName);
    SceneObject& mouth = SceneObject::Create(std::string(kMouth), parent ? parent : &root);
    mouth.SetLocalPosition(localPos);
    mouth.SetLocalAngles(rotateEuler);
    return mouth;
}

AimIK& IKKissPatch::AimMouth(SceneObject& self, SceneObject& target, const IKMouthAim& aim, float weight)
{
    const auto mouthOf = [&](SceneObject& character) {
        return &TryGetMouth(character, aim.MouthParent, aim.MouthLocalPos, aim.MouthRotateEuler);
    };
    AimIK& aimIk = self.Need<AimIK>();
    aimIk.m_aimed = mouthOf(self);
    aimIk.m_target = mouthOf(target);
    aimIk.m_axis = aim.AimAxis;
    aimIk.m_weight = weight;
    aimIk.m_chain = AimChain(self, aim.Bones);
    aimIk.SetEnabled(true);
    return aimIk;
}

void IKKissPatch::StopAiming(AimIK* aimIk)
{
    if (!aimIk)
        return;
    // The solver stays on the character for the next AimMouth, but lets go of the partner.
    aimIk->SetEnabled(false);
    aimIk->m_target = nullptr;
}

void IKKissPatch::OnBegin()
{
    // Until the delay is over, a fresh patch has no bones and OnExecute does nothing.
    After(dynamic_cast<const IKKissPatchConfig&>(*Config).DelaySeconds, {this, &IKKissPatch::RealBegin});
}

void IKKissPatch::RealBegin()
{
    if (!Ref<IKKissPatch>(this) || !NeedIK()) // the patch or the partner may have gone during the delay
        return;
    IKPositionOffsetPatch::OnBegin();
    const auto& config = dynamic_cast<const IKKissPatchConfig&>(*Config);
    m_aimIk = &AimMouth(*Self, *Target, config, config.Weight);
}

void IKKissPatch::OnExit()
{
    IKPositionOffsetPatch::OnExit();
    StopAiming(m_aimIk.Get());
}

// ---- Looking

void IKCharacterLookAt::BeginLookAt(SceneObject* target)
{
    constexpr const char* kHead = "Bip001 Head";
    SceneObject *head = Object().FindBelow(kHead), *otherHead = target ? target->FindBelow(kHead) : nullptr;
    // If either head is missing, or the target is null, an aim that already runs is left as it is.
    if (!head || !otherHead)
        return;
    m_ik = &Object().Need<AimIK>();
    m_ik->m_aimed = head;
    m_ik->m_axis = {0, 1, 0};
    m_ik->m_weight = 0.8f;
    m_ik->m_chain = IKActionPatch::AimChain(Object(), {"Bip001 Spine1", "Bip001 Neck", kHead});
    m_ik->m_target = otherHead;
    m_ik->SetEnabled(true);
}

// The reference is emptied on the way, so the later call from OnDestroy cannot destroy the same
// solver twice.
void IKCharacterLookAt::EndLookAt() { Destroy(std::exchange(m_ik, nullptr).Get()); }

} // namespace Dance::Behavior
