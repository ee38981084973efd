/*
 * Builds a baby or child figure from its config row and runs its clothes, clips, face and states.
 * The constructor queues the assets, BeginLoad starts them, and Assemble creates the model,
 * dresses it, enters the idle state and reports to the caller. Clothes asked for before the model
 * exists wait in m_firstItems. Clips pass through PlayWhenLoaded, where m_wantedClip decides which
 * of several requests may still play. Destroy takes everything down again and also serves the
 * destructor.
 */
#include "client/figures/babies/Baby.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/BabyTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Shadow.h"
#include "client/figures/babies/costume/BabyParts.h"
#include "client/figures/babies/states/BabyStateController.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/figures/costume/SkinManager.h"
#include "client/ui/widgets/motion/Movers.h"
#include "engine/base/Random.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Colliders.h"
#include "engine/scene/Template.h"

namespace {

namespace model {
constexpr std::string_view kBip = "Bip001", kHead = "Bip001 HeadNub";
constexpr std::string_view kBabyIdle = "baby_daiji", kBabyMove = "baby_zoulu";
constexpr std::string_view kChildIdle = "Child_daiji", kChildMove = "Child_paobu";
constexpr std::string_view kFlyIdle = "Child_daiji_fly", kFlyMove = "Child_paobu_fly";
constexpr float kBabyScale = 1.2f;

std::string_view ClipFolder(BabyInfo::Stage stage, Sex_Type sex)
{
    // The sex matters for children alone; small babies of both sexes share one folder.
    if (stage == BabyInfo::Stage::Baby)
        return AnimAssetHelp::SubFolder_Baby;
    return sex == Sex_Type::Boy ? AnimAssetHelp::SubFolder_ClildBoy : AnimAssetHelp::SubFolder_ClildGirl;
}

Row<Item_t_baby_initial> RowOf(u32 babyID)
{
    const Row<Item_t_baby_initial> row = Config_t_baby_initial::Singleton().GetConfig(babyID);
    if (!row)
        Log::Error("baby id error! {0}", babyID);
    return row;
}
} // namespace model

} // namespace

// ---- Assembly

Baby::Baby(u32 babyID, u32 ownerID)
    : OwnerID(ownerID), m_babyID(babyID), m_row(model::RowOf(babyID)),
      m_stage(m_row && m_row->f_Phase == 1 ? Stage::Baby : Stage::Child), m_sex(m_row ? m_row->f_BabySex : Sex_Type::Boy),
      m_clips(model::ClipFolder(m_stage, m_sex)), m_costumes(*this, static_cast<u8>(m_sex)), m_emotions(m_sex, m_stage)
{
    // The gait is chosen even without a row, in which case the stage falls back to Child.
    SetGait(IsChild() ? model::kChildIdle : model::kBabyIdle, IsChild() ? model::kChildMove : model::kBabyMove);
    if (!m_row)
        return;
    for (const u32 item : m_row->BabyFashion())
        m_costumes.AddDefault(item, m_assembly);
    // The gait clips join the same assembly as the model, so that the idle state has its clip when
    // Assemble enters it.
    m_clips.Add(m_idle, m_assembly);
    m_clips.Add(m_move, m_assembly);
    m_model = &m_assembly.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Baby, m_row->f_BabyModel));
}

Baby::~Baby() { Destroy(); }

void Baby::SetGait(std::string_view idle, std::string_view move)
{
    m_idle = idle;
    m_move = move;
}

void Baby::BeginLoad(const std::vector<u32>& putOnItems, Callback<u32> callback)
{
    m_firstItems = putOnItems;
    m_onLoaded = std::move(callback);
    m_emotions.BeginLoad();
    m_assembly.Start({this, &Baby::Assemble});
}

void Baby::Assemble()
{
    if (IsFailed())
        return;
    gameObject = &Instantiate(*m_model->Prefab());
    if (!IsChild())
        gameObject->SetLocalScale(Vec3(model::kBabyScale));
    m_anim = &gameObject->Need<Animation>();
    // Bones are filed by name without the root. If two share a name, the later one in the walk
    // replaces the earlier.
    gameObject->Walk(Inactive::Include, [this](SceneObject& bone) {
        if (&bone != gameObject.Get())
            BoneCollectDic[bone.Name()] = &bone;
        return true;
    });
    m_costumes.PutOnDefaults();
    Skin().Default();
    m_clips.Attach(m_anim.Get());
    m_isLoadComplete = true;
    // With gameObject set, this call really dresses the baby instead of queueing. The list also
    // holds what was asked for during the load, and the exchange empties it.
    LoadAndPutOnCostume(std::exchange(m_firstItems, {}));
    if (!m_costumes.ShownOrDefault(ItemCloth_3rdType::Face)) // The face of a small baby belongs to its body.
        SetSmrFace(gameObject->GetBelow<MeshRenderer>(Inactive::Include), isStatic);
    m_states = MakeShared<BabyStateController>(*this);
    ChangeState(BabyStateFactory::GetIdleState());
    // The callback comes last, when the states exist and idle has been entered. It is moved out
    // first, so it cannot run a second time.
    std::exchange(m_onLoaded, {})(OwnerID);
}

void Baby::Update()
{
    if (!m_isLoadComplete || !gameObject)
        return;
    // A state may destroy the baby during its update. The shared copy keeps the controller alive
    // until it returns, and self tells whether the members may still be touched.
    const Ref<Baby> self(this);
    if (const Shared<BabyStateController> states = m_states)
        states->Update();
    if (self && gameObject)
        m_emotions.Update();
}

void Baby::LateUpdate()
{
    // The controller is held by a copy here too, as Destroy resets m_states.
    if (const Shared<BabyStateController> states = m_isLoadComplete && gameObject ? m_states : nullptr)
        states->LateUpdate();
}

void Baby::Destroy()
{
    // Update and LateUpdate test this flag, so it falls before anything is taken apart.
    m_isLoadComplete = false;
    m_life.End();
    m_cardWait.End();
    // The current state is abandoned while model, clothes and clips still exist, and the
    // controller is released after it.
    if (m_states && m_states->CurrState())
        m_states->CurrState()->Abandon();
    m_states = nullptr;
    DestroyCardAnimationItem();
    m_emotions.Destroy();
    // The clothes come off before the model is destroyed, because they are worn on it.
    m_costumes.Clear();
    m_shadow.Clear();
    // The field is null before the object goes, so whatever looks at gameObject meanwhile finds no
    // model.
    engine::Destroy(std::exchange(gameObject, nullptr).Get());
    // m_model points at an item that m_assembly holds, so it is dropped before the assembly is
    // cleared.
    m_model = nullptr;
    m_assembly.Clear();
    m_clips.Clear();
    m_followPlayer = nullptr;
    m_skin.reset();
}

// ---- The body

SceneObject* Baby::GetHeadTopBone() const
{
    SceneObject* top = GetBone(model::kHead);
    // A model without the head bone offers its Bip001 instead; the result is null if that is
    // missing too.
    return top ? top : GetBone(model::kBip);
}

SceneObject& Baby::FootTrans()
{
    // The foot is made on first use and needs the model, so callers check gameObject first, as
    // LoadShadow does.
    if (!m_foot)
        m_foot = &MakeFoot(*gameObject, GetBone(model::kBip));
    return *m_foot;
}

void Baby::LoadShadow()
{
    if (gameObject)
        ShowShadow(m_shadow, FootTrans(), Vec3(0.5f));
}

void Baby::AddSelfCollider()
{
    if (!gameObject)
        return;
    CapsuleCollider& capsule = gameObject->Need<CapsuleCollider>();
    capsule.m_height = IsChild() ? 0.8f : 0.6f;
    capsule.m_radius = 0.2f;
    // The centre lies at half the height, which puts the capsule's lower end at the model's
    // origin: 0.8 high for a child, centre at 0.4.
    capsule.m_center = {0, capsule.m_height / 2, 0};
    gameObject->SetName("SelfBaby");
}

std::optional<u32> Baby::CurFaceID() const
{
    const NewPlayer::PlayerCostumeBase* face = GetCurCloth(ItemCloth_3rdType::Face);
    return face ? std::optional(face->ItemID) : std::nullopt;
}

Quovella::SkinManager& Baby::Skin()
{
    if (!m_skin)
        m_skin = New<Quovella::SkinManager>(*this);
    return *m_skin;
}

/// What moves of a face is one sheet of pictures that lies on it.
void Baby::SetSmrFace(MeshRenderer* smr, bool isStaticFace)
{
    MeshRenderer* sheet = nullptr;
    // A face mesh directly under the root is part of the body, so the whole model is searched for
    // "look"; otherwise the search stays below the mesh's own object. If several match, the last
    // one counts. A static face, or none, passes null on to the emotions.
    if (smr && !isStatic && !isStaticFace)
        for (MeshRenderer* mesh : smr->Object().Parent() == gameObject.Get()
                                      ? gameObject->AllBelow<MeshRenderer>(Inactive::Include)
                                      : smr->Object().AllBelow<MeshRenderer>(Inactive::Include))
            if (mesh->Object().Name() == "look")
                sheet = mesh;
    m_emotions.ResetSmr(sheet);
}

// ---- Dressing

void Baby::LoadAndPutOnCostume(const std::vector<u32>& putOnItems)
{
    if (!gameObject) {
        // Requests add up while there is no model, and Assemble puts them on.
        m_firstItems.insert(m_firstItems.end(), putOnItems.begin(), putOnItems.end());
        return;
    }
    std::vector<u32> changes; // What it wears already stays as it is.
    for (const u32 item : putOnItems)
        if (item != 0 && std::ranges::none_of(m_costumes.Outfit(), [item](const auto& worn) { return worn.second == item; }))
            changes.push_back(item);
    m_costumes.PutOn(NewPlayer::DiscolorCustomData::Of(changes, {}));
}

void Baby::PutOffOneCostume(ItemCloth_3rdType itemType)
{
    const auto isThere = [itemType](u32 id) {
        const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(id);
        return item && static_cast<ItemCloth_3rdType>(item->f_Type2) == itemType;
    };
    // Before the model is there, only waiting items of this slot are dropped. An id without an
    // item row stays in the list, as its slot is unknown.
    if (gameObject)
        m_costumes.PutOff(itemType);
    else
        std::erase_if(m_firstItems, isThere);
}

void Baby::PutOffAllCostumes() { ChangeAllCostume({}); }

void Baby::ChangeAllCostume(const std::vector<u32>& items)
{
    if (gameObject)
        m_costumes.ChangeAll(NewPlayer::DiscolorCustomData::Of(items, {}), false);
    else
        m_firstItems = items; // It puts them on as soon as its model is there.
}

u32 Baby::WornItem(ItemCloth_3rdType type) const
{
    const u32* worn = m_costumes.Outfit().Find(type);
    return worn ? *worn : 0;
}

void Baby::SwitchOptimize(bool isOpen)
{
    // The parts look at the wearer's flags in SwitchOptimize, so the new value has to be set
    // before the loop.
    IsOpenOptimize = isOpen;
    for (const auto& [slot, part] : m_costumes.Shown())
        part->SwitchOptimize();
}

// The cast yields null if the slot is empty or holds a part of another class, so callers test the
// result.
BabyVehicle* Baby::Vehicle() const { return dynamic_cast<BabyVehicle*>(m_costumes.Requested(ItemCloth_3rdType::Vehicle)); }

void Baby::ChangeRideState(bool isPutOn)
{
    if (BabyVehicle* vehicle = Vehicle())
        vehicle->ChangeRideState(isPutOn);
}

bool Baby::IsRideOnVehicle() const { return Vehicle() && Vehicle()->IsRideOn(); }

// ---- Clips

AnimationState* Baby::ClipState(std::string_view animName) const
{
    return m_anim && !animName.empty() ? m_anim->State(animName) : nullptr;
}

AnimationState* Baby::CharacterCrossAnim(std::string_view animName, float fadeLength)
{
    if (AnimationState* state = ClipState(animName)) {
        // A clip started directly becomes the wanted one too, so an older request still waiting
        // for its load no longer plays over it.
        m_wantedClip = animName;
        m_anim->m_defaultClip = animName;
        m_anim->m_playsAutomatically = true;
        m_anim->CrossFade(animName, fadeLength > 0 ? fadeLength : Animation::kDefaultFade);
        m_currentAnim = state;
        m_emotions.SetEmotionData(state, animName);
    }
    // If the clip is not there, this is still the state of the clip played before.
    return m_currentAnim.Get();
}

void Baby::PlayWhenLoaded(std::string_view animName, Callback<> play)
{
    m_wantedClip = animName;
    // Loads may end in another order than they were asked for. If move is requested and then idle,
    // the end of move's load finds idle wanted and plays nothing.
    PrepareAnim(animName, m_life([this, name = m_wantedClip, play] {
        if (m_wantedClip == name)
            play();
    }));
}

void Baby::PlayCommonAnim(std::string_view animName)
{
    PlayWhenLoaded(animName, m_life([this, name = std::string(animName)] { CharacterCrossAnim(name); }));
}

void Baby::PlayOnceAnim(std::string_view animName) { ChangeState(BabyStateFactory::GetOnceAnimState(animName)); }

void Baby::PlayOnceOptionalAnimState(std::string_view animName)
{
    // A worn vehicle is enough to refuse the clip, whether or not the baby is riding it.
    if (WornItem(ItemCloth_3rdType::Vehicle) != 0)
        return;
    PlayWhenLoaded(animName, m_life([this, name = std::string(animName)] {
        // A clip that is already playing is rewound, so asking again shows it from the beginning.
        if (AnimationState* state = ClipState(name); state && state->IsPlaying())
            state->m_time = 0;
        CharacterCrossAnim(name);
    }));
}

std::string Baby::RideClip(std::string_view what) const
{
    // A boy wearing vehicle 305 gets "ride_305_daiji_b" for "daiji", and a girl the same with "g".
    return Format("ride_{0}_{1}_{2}", WornItem(ItemCloth_3rdType::Vehicle), what, m_sex == Sex_Type::Boy ? "b" : "g");
}

std::string Baby::GetBabyIdleAnimName() const { return IsRideOnVehicle() ? RideClip("daiji") : m_idle; }

std::string Baby::GetBabyMoveAnimName() const
{
    if (!IsRideOnVehicle())
        return m_move;
    const Row<Item_t_equip> equip = Vehicle()->equipConfig;
    // Only a vehicle with f_CanAction 1 has a moving clip for its rider; on others the rider keeps
    // the idle clip while moving.
    return equip && equip->f_CanAction == 1 ? RideClip("zoulu") : GetBabyIdleAnimName();
}

/// The clips of vehicle and rider begin together.
void Baby::PlayGait(const std::string& name, bool isMoving)
{
    PlayWhenLoaded(name, m_life([this, name, isMoving] {
        const AnimationState* own = CharacterCrossAnim(name);
        // Riding is checked again here, since the baby may have got on or off while the clip was
        // loading.
        BabyVehicle* vehicle = IsRideOnVehicle() ? Vehicle() : nullptr;
        AnimationState* ridden = !vehicle ? nullptr : isMoving ? vehicle->PlayMoveAnim() : vehicle->PlayIdleAnim();
        // The vehicle takes over the rider's time, which keeps the two in step even if the rider's
        // clip was already under way.
        if (ridden && own)
            ridden->m_time = own->m_time;
    }));
}

void Baby::PlayIdleAnim() { PlayGait(GetBabyIdleAnimName(), false); }
void Baby::PlayMoveAnim() { PlayGait(GetBabyMoveAnimName(), true); }

bool Baby::PlayRandomPettyAction()
{
    constexpr std::string_view kOfBabies[] = {
        AnimationDefine::Baby_Xiuxian_1, AnimationDefine::Baby_Xiuxian_2, AnimationDefine::Baby_Xiuxian_3};
    constexpr std::string_view kOfChildren[] = {AnimationDefine::Child_Xiuxian_1, AnimationDefine::Child_Xiuxian_2,
        AnimationDefine::Child_Xiuxian_3, AnimationDefine::Child_Xiuxian_4, AnimationDefine::Child_Xiuxian_5};
    const eBabyState state = CurrentState();
    // A petty action may interrupt only standing or following, and false tells the caller that
    // none was started.
    if (m_isFly || IsRideOnVehicle() || (state != eBabyState::Idle && state != eBabyState::BabyFollow))
        return false;
    // The range's upper end must stay excluded: five clips for children mean indices 0 to 4.
    PlayOnceAnim(
        IsChild() ? kOfChildren[Random::Range(0, std::ssize(kOfChildren))] : kOfBabies[Random::Range(0, std::ssize(kOfBabies))]);
    return true;
}
