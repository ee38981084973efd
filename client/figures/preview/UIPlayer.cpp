/*
 * Loads one figure for a preview, dresses it, and keeps its movement and camera in step with what
 * it wears. AsyncLoadModel waits for body and face, then LoadComplete places the body and opens
 * the way for Update. Changes of clothes start a load, settle riding and flying, choose an
 * animation and check the view last; Update fits the shoes once the load is over. A spirit's skill
 * is another change of looks, covered by masks when it is switched in view. Destroy ends running
 * tasks before it takes the model apart.
 */
#include "client/figures/preview/UIPlayer.h"

#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "engine/ui/UILabel.h"

namespace NewPlayer {

namespace {

const std::vector<std::string> STRANIM = {"daiji", "xiuxian_01", "xiuxian_02", "xiuxian_03", "xiuxian_04", "sc_beishi",
    "sc_faxing", "sc_kuzi", "sc_shangyi", "sc_xiezi", "guanjun", "shibai", "daiji_fly"};
constexpr eCostumesAnimType kEntrance = eCostumesAnimType::CostumeAnim_Enter, kCostumeIdle = eCostumesAnimType::CostumeAnim_Idle;

struct PreviewNumbers : CSingleton<PreviewNumbers> {
    // The constructor counts up before it reads, so the first figure gets number 1.
    u32 counter = 0;
};

} // namespace

UIPlayer::UIPlayer() = default;

// The figure takes over the parent object: Destroy removes it together with the root made here.
UIPlayer::UIPlayer(SceneObject& par, u32 modleID, bool isPlayCostumeAnim, float offsetY)
    : number(++PreviewNumbers::Singleton().counter), parent(&par), allRoot(&SceneObject::Create(std::to_string(modleID), &par)),
      model(New<Player>(modleID, STRANIM)), m_offsetY(offsetY), m_isPlayCostumeAnim(isPlayCostumeAnim)
{
    allRoot->SetLayer(par.Layer());
}

UIPlayer::~UIPlayer() = default;

Task<> UIPlayer::AsyncLoadModel(UIPlayerLook look)
{
    if (model->IsFailed())
        co_return;
    // A look without face data gets the model's default face, so BeginLoad can rely on having one.
    if (!look.dataPinchFace)
        look.dataPinchFace.emplace().PinchData = Quovella::QVPinchFace::GetDefaultFashionData(look.modelID);
    const auto place = [this] { // The body leaves the scene at once, so that no other camera sees it being dressed.
        model->gameObject->SetParent(allRoot.Get(), Keep::Local);
        model->PinchFace->IsOnNavMesh = false;
    };
    model->BeginLoad(m_life(place), *look.dataPinchFace, DiscolorCustomData::Of(look.costumes), false, look.leadingSpirit);
    // The wait also ends when the root is gone or the load has failed, which is why both are
    // tested again before LoadComplete.
    co_await Until([this] { return !allRoot || model->IsFailed() || (model->IsDone() && model->PinchFace->IsInited); });
    if (allRoot && !model->IsFailed())
        LoadComplete(look);
}

void UIPlayer::LoadComplete(const UIPlayerLook& look)
{
    SceneObject& body = *model->gameObject;
    if (m_offsetY != 0) { // The body's own height belongs to its shoes, so a plinth takes the offset.
        SceneObject& plinth = SceneObject::Create("Offset", allRoot.Get());
        plinth.SetLocalPosition({0, m_offsetY, 0});
        body.SetParent(&plinth, Keep::Local);
        // The root sinks by what the plinth rises. With an offset of 0.5 the root moves by -0.5
        // and the plinth stands at +0.5, so the body keeps its height while the root's pivot lies
        // lower.
        allRoot->SetLocalPosition(allRoot->LocalPosition() - Vec3(0, m_offsetY, 0));
    }
    body.SetLocalPosition(Vec3(0));
    body.SetLocalAngles(Vec3(0));
    model->PinchFace->LetFootCloseGround(false);
    // The loaded parts have to take the preview's layer, as the body joined the root after the
    // constructor set it.
    allRoot->SetLayerOfTree(allRoot->Layer());
    // Riding is settled before flying, because CheckCanFly leaves a rider alone.
    model->RideOnVehicle();
    CheckCanFly();
    if (const Shared<Dance::CharacterSpirit> spirit = model->CurrSpirit) {
        // The skill is used here without masks. Otherwise the spirit goes to its own place and
        // needs the body's layer, if its object is there.
        if (look.isUseSpiritSkill && look.leadingSpirit && look.leadingSpirit->isUseSkill()) {
            UseSpiritSkill(static_cast<int>(look.leadingSpirit->GetUsedSkillType()));
        } else {
            spirit->ResetPosition();
            if (spirit->gameObject)
                spirit->gameObject->SetLayerOfTree(body.Layer());
        }
    }
    // From here on Update and LateUpdate drive the model.
    isLoadComplete = true;
    if (m_isPlayCostumeAnim && !model->IsFly() && !model->IsRideVehicle())
        model->PlayEnterCostumesAnim();
    // The view depends on riding, flying and a playing entrance, so it is checked after them.
    CheckCameraFOVValue();
}

void UIPlayer::Update()
{
    if (!isLoadComplete || !model || !model->gameObject)
        return;
    // The exchange yields the old state and stores the new one, so the condition holds once, in
    // the update where loading has ended.
    if (std::exchange(m_wasDressing, model->IsLoadingCostumes()) && !m_wasDressing) { // New shoes may have other heels.
        if (!model->IsRideVehicle())
            model->PinchFace->LetFootCloseGround(false);
        // Clothes that have just arrived must join the preview's layer.
        allRoot->SetLayerOfTree(allRoot->Layer());
        CheckCameraFOVValue();
    }
    if (isUpdateAni)
        model->Update();
}

void UIPlayer::LateUpdate()
{
    if (isLoadComplete && model && isUpdateAni)
        model->LateUpdate();
}

void UIPlayer::Destroy()
{
    Leave();
    // Tasks and callbacks bound to this life stop before the model they use is destroyed.
    m_life.End();
    isLoadComplete = false;
    DestroyRoleCamera();
    DestroyRingEffect();
    DestoryMaskObj();
    if (model) {
        model->Destroy();
        // The move leaves model empty, which is why other methods test it first.
        Retire(std::move(model));
    }
    engine::Destroy(parent.Get());
}

// ---- The camera

Camera& UIPlayer::CreateRoleCamera(int width, int heigth, bool is3DGroundBG)
{
    // Open returns a camera in either case, so whether there was one must be asked beforehand.
    const bool isNew = !uiPlayerCa();
    ModelView::Lens lens{
        .m_position = {0, 1, 8}, .m_angles = m_cameraRotation, .m_fieldOfView = is3DGroundBG ? kWideView : m_cameraFOV};
    if (is3DGroundBG)
        lens.m_background = {140 / 255.0f, 99 / 255.0f, 235 / 255.0f, 1};
    Camera& camera = m_view.Open(*parent, lens);
    // The size is set once, for a new camera; a later call with other numbers does not change it.
    // On the 3D ground it is not set at all.
    if (isNew && !is3DGroundBG)
        m_view.SetSize(width, heigth);
    return camera;
}

bool UIPlayer::NeedsRoom() const
{
    // An entrance counts just while its effect plays, so the view can narrow again afterwards.
    return model &&
           (model->IsRideVehicle() || model->IsFly() || (model->IsPlayingEnterEffect && model->IsUsingCostumesAnim(kEntrance)));
}

void UIPlayer::CheckCameraFOVValue()
{
    if (model)
        Frame(NeedsRoom() || m_offsetY != 0 ? kWideView : kNarrowView, NeedsRoom() ? RideRatation : CommonRatation);
}

void UIPlayer::Frame(float fieldOfView, const Vec3& angles)
{
    // The values are stored even without a camera, since CreateRoleCamera starts from them.
    m_cameraFOV = fieldOfView;
    m_cameraRotation = angles;
    if (Camera* camera = uiPlayerCa(); camera && camera->m_fieldOfView != m_cameraFOV) {
        camera->m_fieldOfView = m_cameraFOV;
        camera->Object().SetLocalAngles(m_cameraRotation);
    }
}

// ---- Dressing

void UIPlayer::PutOnOneCostumesWithDiscolor(const Item& item, Callback<Modules::UI::Discolor*> discolor)
{
    if (!item || !model)
        return;
    // The entrance worn before is noted, so that the test below can tell whether this item brought
    // a new one.
    const u32 entrance = model->GetUsingCostumesAnimID(kEntrance);
    std::vector<DiscolorCustomData> requests = DiscolorCustomData::Of(std::vector{item});
    if (discolor) {
        // The callback goes with the item's single ID, and both are set just when somebody asks
        // for the dyeing object.
        requests[0].itemSingleId = item->m_nSingleID;
        requests[0].discolorScript = std::move(discolor);
    }
    model->LoadAndPutOnCostume(requests);
    // The flag is raised by hand. If loading ends before the next Update, the exchange there still
    // sees true and fits the shoes.
    m_wasDressing = true;
    model->RideOnVehicle();
    CheckCanFly();
    // Without a new entrance the idle clip of the costume may play. A new entrance plays unless
    // the figure rides.
    if (!model->IsUsingCostumesAnim(kEntrance) || model->GetUsingCostumesAnimID(kEntrance) == entrance)
        PlayModleTryOnAnimation();
    else if (!model->IsRideVehicle())
        model->PlayEnterCostumesAnim();
    CheckCameraFOVValue();
}

void UIPlayer::PutOnAllCostumes(const std::vector<Item>& items)
{
    if (!model)
        return;
    // This must be read before the clothes change, as SettleOutfit compares old and new.
    const bool hadEntrance = model->IsUsingCostumesAnim(kEntrance);
    model->LoadAndPutOnCostume(DiscolorCustomData::Of(items));
    SettleOutfit(hadEntrance);
}

void UIPlayer::ChangeAllCostumes(const std::vector<Item>& items)
{
    // Replacing the outfit needs a loaded model; until then the call does nothing.
    if (!model || !model->IsLoadComplete())
        return;
    const bool hadEntrance = model->IsUsingCostumesAnim(kEntrance);
    model->ChangeAllCostumeWithDiscolor(DiscolorCustomData::Of(items));
    SettleOutfit(hadEntrance);
}

void UIPlayer::SettleOutfit(bool hadEntrance)
{
    m_wasDressing = true;
    model->RideOnVehicle();
    CheckCanFly();
    // An entrance plays when the outfit before had none. With one before, neither clip is started
    // here, and a rider gets none either.
    if (!hadEntrance && !model->IsRideVehicle()) {
        if (model->IsUsingCostumesAnim(kEntrance))
            model->PlayEnterCostumesAnim();
        else if (model->IsUsingCostumesAnim(kCostumeIdle))
            model->PlayIdleAnim();
    }
    CheckCameraFOVValue();
}

void UIPlayer::PutOffOneCostumes(const Item& item)
{
    if (model && item && item->m_ConfigData && model->IsLoadComplete()) {
        // The model is told the slot and not the item, so whatever is worn in that slot is meant.
        model->PutOffOneCostume(static_cast<ItemCloth_3rdType>(item->m_ConfigData->f_Type2));
        m_wasDressing = true;
        // The piece may have been the wings, in which case the figure lands.
        CheckCanFly();
    }
    CheckCameraFOVValue();
}

void UIPlayer::PutOffAllCostumes()
{
    if (model && model->IsLoadComplete()) {
        model->PutOffAllCostume();
        m_wasDressing = true;
        CheckCanFly();
    }
    CheckCameraFOVValue();
}

void UIPlayer::PlayModleTryOnAnimation()
{
    // A figure that can fly or rides keeps its own movement.
    if (model && !model->IsCanFly() && !model->IsRideVehicle() && model->IsUsingCostumesAnim(kCostumeIdle))
        model->PlayIdleAnim();
}

void UIPlayer::CheckCanFly()
{
    // A mount comes before wings, so nothing changes while riding.
    if (!model || model->IsRideVehicle())
        return;
    if (!model->IsCanFly())
        model->Land();
    else if (!model->IsUsingCostumesAnim(kCostumeIdle))
        model->Fly();
}

void UIPlayer::Land()
{
    if (model)
        model->Land();
}

void UIPlayer::RideOnVehicle()
{
    if (model)
        model->RideOnVehicle();
    // Riding needs the wide view, so it is checked once the figure has mounted.
    CheckCameraFOVValue();
}

void UIPlayer::RideDownVehicle()
{
    if (model)
        model->RideDownVehicle();
    CheckCameraFOVValue();
}

// ---- Wedding rings

void UIPlayer::AddRingEffect(u32 ringId)
{
    if (ringId == 0)
        return m_ringEffect.Hide();
    // The old effect goes before the lookup, so an ID without a row leaves no ring.
    DestroyRingEffect();
    if (const Row<Item_t_marry_ring_effect> row = Config_t_marry_ring_effect::Singleton().GetConfig(ringId); row && allRoot)
        m_ringEffect.Show(EffectAssetHelp::Subfolder_UI_Ring, row->f_EffectResource, *allRoot, {.m_scale = Vec3(1)});
}

void UIPlayer::AddRing(u32 ringId, UILabel& ringParent)
{
    const u16 id = static_cast<u16>(ringId);
    if (id == 0)
        return m_ring.Hide();
    DestroyRing();
    if (const Row<Item_t_marry_ring> row = Config_t_marry_ring::Singleton().GetConfig(id))
        m_ring.Show(EffectAssetHelp::Subfolder_UI_Ring, row->f_RingEffect, ringParent.Object(),
            {.m_position = Vec3(ringParent.m_width / 2 + 30, 0, 0), .m_scale = Vec3(1)});
}

// ---- The looks of a spirit's skill

void UIPlayer::UseSpiritSkill(int skillType)
{
    // Avatar is left out of this direct way; AsyncUseSpiritSkill does reach it, through
    // ChangeSpiritLook.
    if (static_cast<eSpiritSkillType>(skillType) != eSpiritSkillType::Avatar)
        ApplySpiritLook(skillType);
}

void UIPlayer::ShowSpirit(bool isShown)
{
    // CurrSpirit must be set, which both callers test. Its object may still be absent.
    if (model->CurrSpirit->gameObject)
        model->CurrSpirit->gameObject->SetActive(isShown);
}

void UIPlayer::ApplySpiritLook(int skillType)
{
    if (!model || !model->CurrSpirit)
        return;
    const Row<Item_t_spirit> spirit = model->CurrSpirit->config;
    // Cases that break replace the spirit's own figure, so it is hidden below. Avatar and unknown
    // skills return early and leave it visible.
    switch (static_cast<eSpiritSkillType>(skillType)) {
    case eSpiritSkillType::Zoarium:
        // The outfit follows the model's sex, and it may bring wings, hence the check after it.
        model->LoadAndPutOnCostume(model->IsGirl() ? spirit->ClothArrayF() : spirit->ClothArrayM());
        CheckCanFly();
        break;
    case eSpiritSkillType::SpiritMount:
        model->LoadAndPutOnCostume(std::vector{spirit->f_RideItemID});
        RideOnVehicle();
        break;
    case eSpiritSkillType::Illusion: model->SpiritBeginIllusion(); break;
    case eSpiritSkillType::Avatar: return model->SpiritBeginAvatarByUI();
    default: return;
    }
    // The new parts may still be loading, so Update has to fit shoes and layers when they arrive.
    m_wasDressing = true;
    ShowSpirit(false);
}

void UIPlayer::RemoveSpiritLook(int skillType)
{
    if (!model->CurrSpirit)
        return;
    // This mirrors ApplySpiritLook: the cases that hid the spirit show it again, while Avatar ends
    // by its own call.
    switch (static_cast<eSpiritSkillType>(skillType)) {
    case eSpiritSkillType::Zoarium:
        model->PutOffAllCostume();
        model->Land();
        break;
    case eSpiritSkillType::SpiritMount: RideDownVehicle(); break;
    case eSpiritSkillType::Illusion: model->SpiritEndIllusion(); break;
    case eSpiritSkillType::Avatar: return model->SpiritEndAvatarByUI();
    default: return;
    }
    ShowSpirit(true);
}

Task<> UIPlayer::AsyncUseSpiritSkill(int skillType, bool isUse)
{
    if (!model || !model->gameObject)
        co_return;
    // The change runs in this figure's life and not in the caller's task, so Destroy stops it as
    // well.
    const TaskHandle change = m_life.Run(ChangeSpiritLook(skillType, isUse));
    co_await Until([&] { return !change.IsRunning(); });
}

Task<> UIPlayer::ChangeSpiritLook(int skillType, bool isUse)
{
    // The small mask covers the spirit before it vanishes. On the way back it is not visible, so
    // the big mask on the body is enough.
    if (isUse && model->CurrSpirit && model->CurrSpirit->gameObject)
        m_smallMask.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_Mask_Small", *model->CurrSpirit->gameObject);
    m_bigMask.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_Mask_Big", *model->gameObject);
    // The pause starts when both masks have finished loading, so slow loading does not uncover the
    // switch.
    co_await Until([this] { return !m_smallMask.IsLoading() && !m_bigMask.IsLoading(); });
    // The look changes one second into the effect, and the masks stay half a second longer to
    // cover the new parts.
    co_await Seconds(1);
    if (isUse)
        ApplySpiritLook(skillType);
    else
        RemoveSpiritLook(skillType);
    co_await Seconds(0.5f);
    DestoryMaskObj();
}

void UIPlayer::DestoryMaskObj()
{
    m_smallMask.Hide();
    m_bigMask.Hide();
}

} // namespace NewPlayer
