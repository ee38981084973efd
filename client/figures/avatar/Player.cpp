/*
 * Builds an avatar, runs it and takes it apart. The constructors queue the body, materials, clips
 * and default parts in m_assembly; BeginLoad() starts the loading, and Assemble() then puts the
 * body together in a fixed order and requests the further items. After that Update() and
 * LateUpdate() drive the behaviour, while dressing is passed on to m_costumes, whose signal keeps
 * the costume animations in step.
 */
#include "client/figures/avatar/Player.h"

#include "client/config/items/CostumeTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Shadow.h"
#include "client/figures/costume/SkinManager.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/ui/widgets/motion/Movers.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"

namespace NewPlayer {

// ---- Assembly

Player::Player(u32 modelIndex, const std::vector<std::string>& animations)
    : Player(Config_t_default_fashion::Singleton().GetConfig(modelIndex), animations)
{
    if (IsFailed())
        Log::Error("the default fashion has no model {0}: there will be no avatar", modelIndex);
}

// Without a row the model name is empty, and the avatar counts as failed from the start. The
// constructor it delegates to marks the face as static, so the mark is taken back here.
Player::Player(Row<Item_t_default_fashion> fashion, const std::vector<std::string>& animations)
    : Player(fashion ? fashion->f_Model : "", fashion ? static_cast<u8>(fashion->f_Gender) : 0, animations, true)
{
    IsStaticFace = false;
    if (fashion)
        for (const u32 itemId :
            {fashion->f_Hair, fashion->f_Clothes, fashion->f_Trousers, fashion->f_Shoes, fashion->f_face, fashion->f_Hands})
            m_costumes.AddDefault(itemId, m_assembly);
}

Player::Player(std::string_view modelName, u8 sexType, const std::vector<std::string>& animations, bool isInitState)
    : PlayerSex(sexType), IsStaticFace(true), m_isInitState(isInitState),
      m_clips(IsGirl() ? AnimAssetHelp::SubFolder_Female : AnimAssetHelp::SubFolder_Male), m_costumes(*this, sexType)
{
    // Nothing is queued without a model name. The body's asset stays null, which is what
    // IsFailed() tests.
    if (modelName.empty())
        return;
    m_costumes.m_onOutfitChanged.Add({this, &Player::ChangeCostumesAnimType});
    leg_materialAsset = New<MaterialAssetItem>(ModelAssetHelp::SubFolder_Material, IsGirl() ? "g_leg_1" : "b_leg_1");
    sock_leg_materialAsset = New<MaterialAssetItem>(ModelAssetHelp::SubFolder_Material, "sock_leg_1");
    m_assembly.Add(*leg_materialAsset);
    m_assembly.Add(*sock_leg_materialAsset);
    for (const std::string& name : animations)
        m_clips.Add(name, m_assembly);
    m_defaultModelAsset = &m_assembly.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Char, modelName));
}

Player::~Player() { Destroy(); }

void Player::BeginLoad(Callback<> callback, Quovella::QVPinchFace::Data dataPinchFace, std::vector<DiscolorCustomData> putOnItems,
    bool addCollider, Shared<ClientSpiritData> curLeadingSpirit)
{
    // IsInHotSpring has to be set before this call, or the spirit is loaded all the same.
    if (curLeadingSpirit && !IsInHotSpring)
        LoadSpirit(curLeadingSpirit->ConfigID());
    // Assemble() uses up the callback and the items, so everything is stored before the loading
    // starts.
    m_loadCallback = std::move(callback);
    m_dataPinchFace = std::move(dataPinchFace);
    m_needPutOnItems = std::move(putOnItems);
    m_isAddCollider = addCollider;
    m_assembly.Start({this, &Player::Assemble});
}

void Player::Assemble()
{
    if (IsFailed())
        return;
    gameObject = &Instantiate(*m_defaultModelAsset->Prefab());
    m_charAnim = &gameObject->Need<Animation>();
    PinchFace = &Quovella::QVPinchFace::Attach(*gameObject, *this);
    // GetBone() finds nothing before this, so it comes ahead of the colliders and the first parts.
    CollectBones();
    if (m_isAddCollider) // The default hair has spring chains too, so the colliders come first.
        InitDynamicBoneCollider();
    m_costumes.PutOnDefaults();
    Skin().Default();
    m_clips.Attach(m_charAnim.Get());
    m_costumes.PutOn(std::exchange(m_needPutOnItems, {}));
    if (m_isInitState)
        InitState();
    const Ref<Player> self(this);
    // The member is emptied before the call, so the callback runs once at most and survives if the
    // avatar is destroyed under it.
    std::exchange(m_loadCallback, {})();
    // The two tests cover two cases: the object itself may be gone, or it may remain after a call
    // of Destroy(), which leaves no body.
    if (self && gameObject) // The callback may have destroyed the avatar.
        m_isLoadComplete = true;
    if (self)
        TakeOutLoadedSpirit();
}

void Player::CollectBones()
{
    const auto enter = [this](SceneObject& bone) {
        // Bones are kept by name, so if two share a name the one visited last counts.
        BoneCollectDic[bone.Name()] = &bone;
        return true;
    };
    if (SceneObject* root = gameObject->Child(BipName))
        root->Walk(Inactive::Include, enter);
    if (SceneObject* second = gameObject->Child("Bip002"))
        enter(*second);
}

// There are two stages, each with its own count up to 1: first the assembly, then the items that
// are loading. A failed avatar reports 1, so that nobody waits for it.
float Player::Progress() const { return IsFailed() ? 1 : IsLoadComplete() ? m_costumes.Progress() : m_assembly.Progress(); }

SceneObject& Player::FootTrans()
{
    // The point is made at the first call, which needs the body to exist.
    if (!m_footTrans)
        m_footTrans = &MakeFoot(*gameObject, Bip001());
    return *m_footTrans;
}

void Player::LoadShadow()
{
    if (gameObject)
        ShowShadow(m_shadow, FootTrans());
}

void Player::SetShadowActive(bool isActive) { isActive ? m_shadow.Restart() : m_shadow.Hide(); }

Quovella::SkinManager& Player::Skin()
{
    if (!m_skinManager)
        m_skinManager = New<Quovella::SkinManager>(*this);
    return *m_skinManager;
}

void Player::Update()
{
    if (!m_isLoadComplete || !gameObject)
        return;
    // A hidden body gets no emotions and no normal step, only what must go on unseen. LateUpdate()
    // makes no such distinction.
    if (!gameObject->IsActive())
        return GoOnUnseen();
    if (m_isUseEmotion)
        m_emotionCtrl.Update();
    StepBehaviour();
}

void Player::LateUpdate()
{
    if (m_isLoadComplete && gameObject)
        LateStepBehaviour();
}

// The destructor calls this too, so it has to bear a second run after the owner's own call.
void Player::Destroy()
{
    // This comes first, so that Update() and LateUpdate() do nothing from here on.
    m_isLoadComplete = false;
    StopEnterCostumesAnim();
    m_life.End();
    DestroyBehaviour();
    // The parts go while the body they are attached to still exists.
    m_costumes.Clear();
    if (PinchFace) // Its delayed calls read this avatar.
        PinchFace->GetLife().End();
    m_shadow.Clear();
    engine::Destroy(std::exchange(gameObject, nullptr).Get());
    // The assembly owns this asset, so the pointer is cleared before it. From now on IsFailed() is
    // true and Progress() gives 1.
    m_defaultModelAsset = nullptr;
    m_assembly.Clear();
    m_clips.Clear();
    leg_materialAsset.reset();
    sock_leg_materialAsset.reset();
    // Skin() would make a new manager if it were called after this, so the costumes are cleared
    // well before.
    m_skinManager.reset();
}

// ---- Dressing

void Player::LoadAndPutOnCostume(const std::vector<DiscolorCustomData>& putOnItems)
{
    if (gameObject)
        m_costumes.PutOn(putOnItems);
}

void Player::ChangeAllCostume(const std::vector<u32>& tagetClothes)
{
    // Parts that stay keep the dyes they have.
    if (gameObject)
        m_costumes.ChangeAll(DiscolorCustomData::Of(tagetClothes, {}), false);
}

void Player::ChangeAllCostumeWithDiscolor(const std::vector<DiscolorCustomData>& tagetClothes)
{
    if (gameObject)
        m_costumes.ChangeAll(tagetClothes, true);
}

bool Player::IsPuton(ItemCloth_3rdType type, u32 itemID) const
{
    // This asks the outfit and not the body, so it is already true for an item that is still
    // loading.
    const u32* worn = OriginCostumeDic().Find(type);
    return worn && *worn == itemID;
}

void Player::ChangeOneCostumeActive(ItemCloth_3rdType type, bool isActive)
{
    // GetCurCloth() may return a default that is not on the body, hence the test of IsPutOn(). The
    // choice is not remembered for a part that replaces this one.
    if (const PlayerCostumeBase* part = GetCurCloth(type); part && part->IsPutOn() && part->CostumeObj)
        part->CostumeObj->SetActive(isActive);
}

void Player::SwitchOptimize(bool isOpen)
{
    // The flag is set first, because the parts are called without an argument and have to read it
    // from their wearer.
    IsOpenOptimize = isOpen;
    for (const auto& [slot, part] : CurrentCostumeDic())
        part->SwitchOptimize();
}

float Player::GetFootOffset() const
{
    // The first shown part that knows an offset decides, and the others are not added to it. Shoes
    // that are still loading do not count.
    for (const auto& [slot, part] : CurrentCostumeDic())
        if (const std::optional<float> offset = part->GetFootOffset())
            return *offset;
    return 0;
}

std::optional<u32> Player::CurFaceID() const
{
    const PlayerCostumeBase* face = GetCurCloth(ItemCloth_3rdType::Face);
    return face ? std::optional(face->ItemID) : std::nullopt;
}

} // namespace NewPlayer
