/*
 * Loads a wearable model with its effects, and joins it to a wearer's skeleton. Load fetches the
 * model first, because its config names the effects. PutOn then makes the instance, builds the
 * extra bones and their springs, binds the meshes to the wearer's bones by name and hangs the
 * effects. The wearer's BoneCollectDic and CostumeSmrList are shared with other garments, so
 * PutOff destroys this garment's own objects and then strikes out just the entries that have died.
 */
#include "client/figures/costume/Garment.h"

#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/motion/SpringBone.h"

namespace NewPlayer {

void HangBelow(SceneObject& object, SceneObject& parent, const Vec3& position, const Vec3& angles, int layer)
{
    object.SetParent(&parent, Keep::Local);
    object.SetLocalScale(Vec3(1));
    object.SetLocalPosition(position);
    object.SetLocalAngles(angles);
    object.SetLayerOfTree(layer);
}

void FillRamps(SceneObject& model)
{
    for (SkinnedMeshRenderer* mesh : model.AllBelow<SkinnedMeshRenderer>(Inactive::Include))
        QVGameHelper::ResetRamp(*mesh);
}

// ---- Loading

void Garment::Load(Callback<> callback)
{
    m_clothAsset->Load(m_life([this, callback] { LoadEffects(callback); }));
}

void Garment::LoadEffects(Callback<> callback)
{
    if (!m_clothAsset->ClothConfig) {
        Log::Warning("cloth config is null, item id: {0}", m_itemId);
        return callback();
    }
    // Several effects may use one asset. It is loaded once for each name, and AddEffect makes an
    // instance for every use.
    for (const EffectElement& effect : m_clothAsset->ClothConfig->Effects)
        if (EffectAssetItem*& item = m_effectAssets[effect.EffectName]; !item)
            item = &m_effectLoads.Add(New<EffectAssetItem>(EffectAssetHelp::Subfolder_Cloth, effect.EffectName));
    m_effectLoads.Start(std::move(callback));
}

// The model weighs as much as one effect. With the model done and two effects at half, the result
// is (1 + 0.5 * 2) / 3, about 0.67.
float Garment::PercentComplete() const
{
    const auto effects = static_cast<float>(m_effectAssets.size());
    return (m_clothAsset->Progress() + m_effectLoads.Progress() * effects) / (1 + effects);
}

// ---- Wearing

SceneObject* Garment::PutOn(ICharacterCostumeFun& wearer, bool hasEffects)
{
    if (!m_clothAsset->Prefab())
        return nullptr;
    m_instance = &Instantiate(*m_clothAsset->Prefab(), &*wearer.gameObject);
    HangBelow(*m_instance, *wearer.gameObject, Vec3(0), {270, 0, 0}, wearer.gameObject->Layer());
    // Without a config the empty one stands in, and the garment is worn without chains and
    // effects.
    const ClothConfigData none, &config = m_clothAsset->ClothConfig ? *m_clothAsset->ClothConfig : none;
    // The chains come before the meshes, since a mesh may be bound to a bone that a chain has just
    // added.
    for (const DynamicBoneElement& chain : config.DynamicBones)
        BuildChain(wearer, chain);
    for (SkinnedMeshRenderer* mesh : m_instance->AllBelow<SkinnedMeshRenderer>(Inactive::Include)) {
        wearer.CostumeSmrList.emplace_back(mesh);
        Rebind(wearer, *mesh);
    }
    if (hasEffects)
        for (const EffectElement& effect : config.Effects)
            AddEffect(wearer, effect);
    return m_instance.Get();
}

void Garment::BuildChain(ICharacterCostumeFun& wearer, const DynamicBoneElement& chain)
{
    engine::Destroy(wearer.GetBone(chain.RootBone)); // A chain of the same name gives way.
    const auto isGone = [](const auto& entry) { return !entry.second; };
    // Destroying the old root leaves dead entries under its name and its children's. BuildBone
    // would take those in m_createBoneDic for bones already built and refuse the new chain.
    std::erase_if(wearer.BoneCollectDic, isGone);
    std::erase_if(m_createBoneDic, isGone);

    SceneObject* root = BuildBone(wearer, chain, chain.RootBone);
    if (!root)
        return;
    SpringBone& spring = wearer.gameObject->Add<SpringBone>();
    spring.m_radius = chain.m_Radius;
    spring.m_damping = chain.m_Damping;
    spring.m_elasticity = chain.m_Elasticity;
    spring.m_stiffness = chain.m_Stiffness;
    spring.m_inertia = chain.m_Inert;
    spring.m_colliders = wearer.BoneColliderList;
    spring.SetRootBone(root);
    // A spring that this garment already had under the same root name is replaced, so that one is
    // left for each name.
    engine::Destroy(std::exchange(m_dynamicBoneDic[chain.RootBone], &spring).Get());
}

// Builds the named bone and, by recursion, its children. It returns null for a name without a
// record, for one this garment has already built, and once the garment has 256 bones, counted over
// all its chains.
SceneObject* Garment::BuildBone(ICharacterCostumeFun& wearer, const DynamicBoneElement& chain, const std::string& name)
{
    constexpr std::size_t kMostBones = 256; // The records come from a download, and may name each other in a ring.
    const auto record = std::ranges::find(chain.Bones, name, &BoneInfo::BoneName);
    if (record == chain.Bones.end() || m_createBoneDic.contains(name) || m_createBoneDic.size() >= kMostBones) {
        Log::Warning("createDynamicBone warning. DynamicBone Root:{0} not include bone:{1}", chain.RootBone, name);
        return nullptr;
    }
    // A parent that the wearer lacks is replaced by the wearer's own object, so the bone still
    // gets built.
    SceneObject* const named = wearer.GetBone(record->RootName);
    SceneObject& parent = named ? *named : *wearer.gameObject;
    SceneObject& bone = SceneObject::Create(name, &parent);
    HangBelow(bone, parent, record->LocalPos, record->LocalEuler, wearer.gameObject->Layer());
    // The name must be entered before the children are built. If A lists B and B lists A, the
    // second call for A finds the entry and stops there.
    wearer.BoneCollectDic[name] = m_createBoneDic[name] = &bone;
    for (const std::string& child : record->ChildList)
        BuildBone(wearer, chain, child);
    return &bone;
}

// Swaps the mesh's bones for the wearer's bones of the same names. Without a record the mesh keeps
// the bones it came with.
void Garment::Rebind(ICharacterCostumeFun& wearer, SkinnedMeshRenderer& mesh) const
{
    const std::string key = mesh.Object().Name() + "_bone";
    const auto found = m_clothAsset->SkinnedInfoDics.find(key);
    if (found == m_clothAsset->SkinnedInfoDics.end())
        return Log::Warning(
            "setRenderBones warning. can't find render skinned info:{0}, cloth asset:{1}", key, m_clothAsset->Name());
    // This goes before the loop, which uses the root bone in place of each bone it can't find.
    if (SceneObject* root = wearer.GetBone(found->second->RootBone))
        mesh.SetRootBone(root);
    std::vector<Ref<SceneObject>> bones;
    for (const std::string& name : found->second->BoneNames) {
        SceneObject* bone = wearer.GetBone(name);
        if (!bone)
            Log::Warning("setRenderBones warning. can't find cloth bone:{0}", name);
        // Joints refer to bones by index. If the second of three names is missing and were left
        // out, the third bone would move to index 1 and drive the wrong part of the mesh.
        bones.emplace_back(bone ? bone : mesh.RootBone()); // The later bones must keep their places.
    }
    mesh.SetBones(std::move(bones));
}

void Garment::AddEffect(ICharacterCostumeFun& wearer, const EffectElement& effect)
{
    // LoadEffects has made an entry for each effect of the config, and at() throws without one, so
    // Load must have got that far before PutOn.
    const Shared<const Template>& prefab = m_effectAssets.at(effect.EffectName)->Prefab();
    if (!prefab)
        return;
    // Two names are special: "root" is the wearer's object itself and "Bip002" its FootTrans.
    // Others are looked up among the bones, and an unknown one falls back to the wearer's object.
    SceneObject* root = effect.RootName == "root"     ? &*wearer.gameObject
                        : effect.RootName == "Bip002" ? &wearer.FootTrans()
                                                      : wearer.GetBone(effect.RootName);
    if (!root) {
        Log::Warning("找不到特效的根节点. effect:{0}, root:{1}", effect.EffectName, effect.RootName);
        root = &*wearer.gameObject;
    }
    m_effectList.emplace_back(&Instantiate(*prefab, root));
    HangBelow(*m_effectList.back(), *root, effect.LocalOffset, effect.LocalEuler, wearer.gameObject->Layer());
}

void Garment::ShowEffects(bool areShown) const
{
    for (const Ref<SceneObject>& effect : m_effectList)
        if (effect)
            effect->SetActive(areShown);
}

// Each list is emptied as it is walked, so a second call finds nothing left to destroy.
void Garment::PutOff(ICharacterCostumeFun& wearer)
{
    for (const Ref<SceneObject>& effect : std::exchange(m_effectList, {}))
        engine::Destroy(effect.Get());
    // The springs go before the bones. A spring whose root is already gone here has lost it to
    // something else, such as another garment's chain of the same name, and is logged; with the
    // bones destroyed first, every spring would look like that.
    for (const auto& [name, spring] : std::exchange(m_dynamicBoneDic, {})) {
        if (spring && !spring->RootBone())
            Log::Error("#QV dynamic bone is repeat: {0}", name);
        engine::Destroy(spring.Get());
    }
    for (const auto& [name, bone] : std::exchange(m_createBoneDic, {}))
        engine::Destroy(bone.Get());
    engine::Destroy(std::exchange(m_instance, nullptr).Get());
    // What another garment has entered under the same names is still alive, and stays.
    std::erase_if(wearer.BoneCollectDic, [](const auto& entry) { return !entry.second; });
    std::erase_if(wearer.CostumeSmrList, [](const auto& mesh) { return !mesh; });
}

} // namespace NewPlayer
