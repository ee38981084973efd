/*
 * Turns JSON assets into patch configurations, caches them by name and maps each to its component.
 * GetPatchConfig loads the list once, rejects names that are not on it, then loads and stores the
 * configuration. Decode reads the type before it fills the matching class, and that class later
 * finds or adds the component on a character. The list and the configurations live in one shared
 * PatchCache, whose life also bounds the loading callbacks.
 */
#include "client/figures/states/ik/IKActionPatchConfig.h"

#include <nlohmann/json.hpp>

#include "client/figures/states/ik/IKCoupleAnimPatch.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace Dance::Behavior {

namespace {

struct PatchCache : Owner {
    Shared<const IKActionPatchList> m_list;
    OrderedMap<std::string, Shared<const IKActionPatchConfig>> DicConfigs;
};

struct PatchHead {
    IKPatchType Type = IKPatchType::PositionOffset;
    FIELDS(Type)
};

void RefuseUnknownEffectors(const auto& config)
{
    // RightFoot is the upper bound: a larger value throws at decoding, before a bone can hand it
    // to the solver.
    for (const auto* bones : {&config.BoyAskerBones, &config.GirlReceiverBones, &config.GirlAskerBones, &config.BoyReceiverBones})
        for (const IKPositionOffsetBone& bone : *bones)
            if (bone.Source > FullBodyEffector::RightFoot)
                throw std::invalid_argument(Format("there is no effector {0}", TextOf(bone.Source)));
}

[[noreturn]] void ThrowUnknownPatchType(IKPatchType type)
{
    throw std::invalid_argument(Format("Unknown type: {0}", TextOf(type)));
}

} // namespace

// ---- Bones

void IKPositionOffsetBone::Initialize(FullBodyIK& solver, SceneObject& target)
{
    m_solver = &solver;
    m_tarBone = target.FindBelow(TargetBone);
    // A bone that is not found leaves m_tarBone null, and Update then only clears the effector.
    m_coordinateNode = TargetBoneCoordinate ? m_tarBone.Get() : &target;
}

void IKPositionOffsetBone::Update(float weight)
{
    if (!m_tarBone || !m_coordinateNode)
        return Clear();
    // With the bone at (1, 2, 0) and an offset of (0, 0.1, 0), an unturned node gives (1, 2.1, 0).
    // After a quarter turn about z the offset becomes (-0.1, 0, 0) and the point (0.9, 2, 0).
    if (m_solver)
        m_solver->Effector(Source) = {m_tarBone->Position() + m_coordinateNode->Rotation() * PosOffset, weight};
}

void IKPositionOffsetBone::Clear()
{
    if (m_solver)
        m_solver->Effector(Source).m_positionWeight = 0;
}

// ---- Configurations

Shared<const IKActionPatchConfig> IKActionPatchConfig::Decode(const AssetSource& source)
{
    const Json json = ParseJson(source.m_bytes);
    PatchHead head;
    FromJson(json, head);
    if (head.Type == IKPatchType::CoupleAnim) {
        const Shared<IKCoupleAnimPatchConfig> couple = MakeShared<IKCoupleAnimPatchConfig>();
        FromJson(json, *couple);
        RefuseUnknownEffectors(*couple);
        return couple;
    }
    Shared<IKPositionOffsetPatchConfig> config;
    if (head.Type == IKPatchType::PositionOffset) {
        config = MakeShared<IKPositionOffsetPatchConfig>();
    } else if (head.Type == IKPatchType::Kiss) {
        const Shared<IKKissPatchConfig> kiss = MakeShared<IKKissPatchConfig>();
        // The kiss class lists only its own keys in FIELDS. The offsets and weight curves are
        // filled by the second pass below, which goes through the base type.
        FromJson(json, *kiss);
        config = kiss;
    } else {
        ThrowUnknownPatchType(head.Type);
    }
    FromJson(json, *config);
    RefuseUnknownEffectors(*config);
    return config;
}

IKActionPatch& IKActionPatchConfig::GetOrCreate(SceneObject& obj, IKPatchType type)
{
    // An object keeps one patch per type, so two names of the same type share a component and
    // Initialize switches its configuration.
    for (const Own<Component>& component : obj.Components())
        if (auto* patch = dynamic_cast<IKActionPatch*>(component.get()); patch && patch->Type() == type)
            return *patch;
    if (type == IKPatchType::PositionOffset)
        return obj.Add<IKPositionOffsetPatch>();
    if (type == IKPatchType::Kiss)
        return obj.Add<IKKissPatch>();
    if (type == IKPatchType::CoupleAnim)
        return obj.Add<IKCoupleAnimPatch>();
    ThrowUnknownPatchType(type);
}

IKActionPatch& IKPositionOffsetPatchConfig::GetOrCreate(SceneObject& obj) const
{
    return IKActionPatchConfig::GetOrCreate(obj, IKPatchType::PositionOffset);
}

IKActionPatch& IKKissPatchConfig::GetOrCreate(SceneObject& obj) const
{
    return IKActionPatchConfig::GetOrCreate(obj, IKPatchType::Kiss);
}

// ---- The list

Shared<const IKActionPatchList> IKActionPatchList::Decode(const AssetSource& source)
{
    const Shared<IKActionPatchList> list = MakeShared<IKActionPatchList>();
    FromJson(ParseJson(source.m_bytes), *list);
    return list;
}

void IKActionPatchList::GetPatchConfig(std::string name, Callback<Shared<const IKActionPatchConfig>> callback)
{
    PatchCache& cache = Single<PatchCache>();
    if (!cache.m_list) {
        const auto onList = [name, callback](const Shared<const IKActionPatchList>& list) {
            // A failed list is not stored, so the next request tries to load it again.
            if (!list)
                return callback(nullptr);
            Single<PatchCache>().m_list = list;
            // The list is set by now, so this second pass goes on to the name itself.
            GetPatchConfig(name, callback);
        };
        return Assets::Begin<IKActionPatchList>("ik_list")->OnDone(cache.GetLife()(onList));
    }
    if (const Shared<const IKActionPatchConfig>* known = cache.DicConfigs.Find(name))
        return callback(Shared<const IKActionPatchConfig>(*known));
    if (std::ranges::count(cache.m_list->Patches, name) == 0)
        return callback(nullptr);
    const auto onConfig = [name, callback](const Shared<const IKActionPatchConfig>& config) {
        // Only a success is cached; a failed load is repeated on the next request.
        if (config)
            Single<PatchCache>().DicConfigs.Set(name, config);
        callback(config);
    };
    // The asset name is lowered but the cache key is not: "Card_12" loads "ik_card_12" and is
    // stored as "Card_12".
    Assets::Begin<IKActionPatchConfig>(ToLower("ik_" + name))->OnDone(cache.GetLife()(onConfig));
}

void IKActionPatchList::ReleaseAll()
{
    // A patch in use keeps its configuration, because it holds a share of its own.
    Single<PatchCache>().m_list = nullptr;
    Single<PatchCache>().DicConfigs.Clear();
}

} // namespace Dance::Behavior
