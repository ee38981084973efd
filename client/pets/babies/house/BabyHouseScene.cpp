/*
 * Builds the babies' room, fills it with models and turns taps into messages. Create loads the
 * room's asset and InitScene sets up the camera, the bed and the cat; babies are then loaded one
 * by one and placed when their models are ready. m_babyModels and m_stages share the baby's id as
 * key and are filled and erased together. Callbacks hang on the life of the scene or of a baby, so
 * that a late load does not touch something already destroyed.
 */
#include "client/pets/babies/house/BabyHouseScene.h"

#include "client/config/SexType.h"
#include "client/config/pets/BabyTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/role/clock/ServerClock.h"
#include "client/settings/Setting.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITouch.h"

COMPONENT(BabyHouseScene)
COMPONENT(BabyHouseCat)

namespace {

namespace house {
// TryClick casts its ray at this layer and at Stage, so figures must be in it to be tapped.
constexpr int kFigures = static_cast<int>(CameraLayer::UIModel);
constexpr Vec3 kFarAway{-1000, 0, 0};

// A friend's baby keeps its look for the length of a visit.
constexpr Setting<u32> kFriendLook("FriendBabyCloth", 0, SettingScope::Server),
    kFriendCameAt("FriendBabyClothTime", 0, SettingScope::Server);

struct Slot {
    Vec3 m_position, m_angles;
};
// The first slot is for index 0, the second for any other index.
constexpr Slot kSlots[] = {{{0.47f, 0, 0.5f}, {0, -15, 0}}, {{-1.1f, 0, 0.5f}, {0, 30, 0}}};

struct Living {
    Ref<BabyHouseScene> m_scene;
};

// The baby must have finished loading, since its gameObject is used at once.
void MakeTappable(Baby& baby, std::string name, SceneObject& parent, const Slot& slot)
{
    SceneObject& body = *baby.gameObject;
    body.SetName(std::move(name));
    body.SetParent(&parent, Keep::Local);
    body.SetLocalPosition(slot.m_position);
    body.SetLocalAngles(slot.m_angles);
    body.SetLayerOfTree(kFigures);
    baby.LoadShadow();
    // The capsule sits on the root of the model, because TryClick compares the object that was hit
    // with gameObject itself. Its centre is at half its height, so it stands on the floor.
    CapsuleCollider& capsule = body.Need<CapsuleCollider>();
    capsule.m_radius = 0.2f;
    capsule.m_height = 1;
    capsule.m_center = {0, 0.5f, 0};
}

float ScaleOf(const Baby& baby) { return baby.IsPutOnCostume(ItemCloth_3rdType::Vehicle) ? 0.6f : 1; }

// The table counts in hours: 2 gives 7200 seconds. Without a rules row the result is 0, and each
// call of CreateFriendBaby then picks a look anew.
i64 VisitSeconds()
{
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    return rules ? i64{rules->f_Duration_Visit} * 3600 : 0;
}

Task<> TellIfMissing(Ref<Baby> baby)
{
    // The reference turns null if the baby is destroyed during its load. That ends the wait too,
    // and without a message.
    co_await Until([&] { return !baby || baby->IsDone(); });
    if (baby && baby->IsFailed())
        Modules::UI::TellKey("Baby_LoadFailed", Modules::UI::Tell::Tip);
}
} // namespace house

} // namespace

/* static */ void BabyHouseCat::Create(SceneObject& parent, SceneObject& rangeGround, Callback<BabyHouseCat*> onCreated)
{
    // Both objects are captured by reference and must live until the cat is made.
    const auto set = [&parent, &rangeGround, onCreated](BabyHouseCat& cat) {
        cat.Initialize(parent, rangeGround, nullptr);
        onCreated(&cat);
    };
    Load<BabyHouseCat>("bbfj_cat", set, parent);
}

// ---- The room

/* static */ BabyHouseScene* BabyHouseScene::s_instance() { return Single<house::Living>().m_scene.Get(); }

/* static */ void BabyHouseScene::Create(Callback<BabyHouseScene*> onCreated)
{
    // The callback of the load shares this holder, which keeps the asset alive until the scene
    // takes it over.
    const auto asset =
        std::make_shared<Own<ModelAssetItem>>(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, "zv_baobaofangjian"));
    ModelAssetItem& item = **asset;
    item.Load(item.GetLife()([asset, onCreated] {
        // Tested before the room is instantiated: if nobody is left to receive it, no room would
        // have an owner to destroy it.
        if (!(*asset)->Prefab() || onCreated.OwnersLife().Now() == Life::State::Gone)
            return onCreated(nullptr);
        BabyHouseScene& scene = Instantiate(*(*asset)->Prefab()).Add<BabyHouseScene>();
        scene.m_assetScene = std::move(*asset);
        scene.InitScene();
        onCreated(&scene);
    }));
}

void BabyHouseScene::InitScene()
{
    // From here on s_instance finds this scene. A later scene would take its place.
    Single<house::Living>().m_scene = this;
    Messenger::AddListener(MessengerEventDef::Baby_OnExecuteActionRes, {this, &BabyHouseScene::OnExecuteAction});
    Object().SetName("BabyHouse");
    Object().SetLocalScale(Vec3(1));
    SceneObject& eye = SceneObject::Create("Camera", &Object());
    eye.SetLocalPosition({-0.19f, 0.5f, 2.39f});
    eye.SetLocalAngles({7.7f, 180, 0});
    m_cameraScene = &eye.Add<Camera>();
    m_cameraScene->m_layers = LayerMask(
        {CameraLayer::Stage, CameraLayer::Character, CameraLayer::UIModel, CameraLayer::Default, CameraLayer::Feedback});
    m_cameraScene->m_fieldOfView = 45;
    m_cameraScene->m_far = 20;
    m_cameraScene->m_near = 0.1f;
    m_cameraScene->m_order = 0; // Over the main scene, under the windows.
    m_transBed = Object().Child("BBFJ_chuang");
    // The bed needs a collider to be hit by the ray of TryClick. A room without this child still
    // works, but has no bed to tap.
    if (m_transBed) {
        BoxCollider& bed = m_transBed->Need<BoxCollider>();
        bed.m_center = {2.7f, 1.8f, 0.6f};
        bed.m_size = {1.6f, 2, 1};
    }
    AppInterface::GetGUIModule().GetUIModelLight(1);
    // The camera is a child with a local position, so it moves along with the room.
    Object().SetPosition(house::kFarAway);
    if (SceneObject* range = Object().Child("Cat/Range"))
        BabyHouseCat::Create(Object(), *range, m_life([this](BabyHouseCat* cat) {
            m_cat = cat;
            cat->Object().SetLayerOfTree(house::kFigures);
        }));
}

// Without a bed, the offset counts from the room's own position.
Vec3 BabyHouseScene::BedPos() const { return (m_transBed ? m_transBed->Position() : Object().Position()) + BedPosOffset; }

void BabyHouseScene::Update()
{
    for (const auto& [id, baby] : m_babyModels)
        baby->Update();
}

void BabyHouseScene::OnDestroy()
{
    // Ends the life first, so that callbacks bound to it cannot run while the models are going.
    // The room's asset goes last, after the models.
    m_life.End();
    m_friendBabyModel.reset();
    m_babyModels.clear();
    m_dicAnimCard.clear();
    m_assetScene.reset();
}

// ---- The babies

void BabyHouseScene::CreateOrUpdateBaby(u32 babyID, int index)
{
    // A baby that is no longer known keeps its model here; DestroyLostBabies removes it.
    const Shared<BabyInfo> info = ClientBaby::Singleton().GetBabyByID(babyID);
    if (!info)
        return;
    const auto built = m_stages.find(babyID);
    // A model built as Baby whose info now says Child has changed and has grown: it is destroyed,
    // built again and plays the growing animation. Both answers are worked out before DestroyBaby,
    // which erases the entry that built points to.
    const bool hasChanged = built != m_stages.end() && built->second != info->EnumStage();
    const bool hasGrown = hasChanged && built->second == BabyInfo::Stage::Baby;
    if (hasChanged)
        DestroyBaby(babyID);
    if (!m_babyModels.contains(babyID))
        CreateBaby(babyID, index, m_life([hasGrown](Baby* baby) {
            if (hasGrown)
                baby->PlayOnceAnim(GrowToChildAnim);
        }));
}

// Does nothing if the baby is unknown or already has a model, and onCreated is not called then.
// Otherwise onCreated runs after the load, when the baby stands in its slot.
void BabyHouseScene::CreateBaby(u32 babyID, int index, Callback<Baby*> onCreated)
{
    const Shared<BabyInfo> info = m_babyModels.contains(babyID) ? nullptr : ClientBaby::Singleton().GetBabyByID(babyID);
    if (!info)
        return;
    // The model enters the map before it is loaded, so a second call for the same id does not
    // start another load. Until then its gameObject may be null.
    Baby& baby = *(m_babyModels[babyID] = New<Baby>(info->modelId(), 0));
    m_stages[babyID] = info->EnumStage();
    m_life.Run(house::TellIfMissing(Ref<Baby>(&baby)));
    // Bound to the baby's own life: destroying the baby drops the callback, which holds a plain
    // reference to it.
    baby.BeginLoad(info->ClothTypesClone(), baby.GetLife()([this, &baby, babyID, index, onCreated] {
        Place(baby, babyID, index);
        onCreated(&baby);
    }));
}

void BabyHouseScene::Place(Baby& baby, u32 babyID, int index)
{
    house::MakeTappable(baby, Format("Baby_{0}", babyID), Object(), house::kSlots[index == 0 ? 0 : 1]);
    baby.gameObject->SetLocalScale(Vec3(house::ScaleOf(baby)));
}

void BabyHouseScene::DestroyLostBabies()
{
    // The ids are gathered first, because DestroyBaby takes entries out of the map that the loop
    // walks over.
    std::vector<u32> lost;
    for (const auto& [id, baby] : m_babyModels)
        if (!ClientBaby::Singleton().FindBaby(id))
            lost.push_back(id);
    for (const u32 id : lost)
        DestroyBaby(id);
}

void BabyHouseScene::DestroyBaby(u32 babyID)
{
    m_stages.erase(babyID);
    // The model leaves the map before it is retired, so CreateOrUpdateBaby can build a new one
    // under the same id right away.
    if (auto model = m_babyModels.extract(babyID))
        Retire(std::move(model.mapped()));
}

void BabyHouseScene::UpdateClothes()
{
    for (const auto& [id, baby] : m_babyModels) {
        const Shared<BabyInfo> info = ClientBaby::Singleton().GetBabyByID(id);
        if (!info)
            continue;
        baby->ChangeAllCostume(info->ClothTypesClone());
        // A baby on a vehicle is shown at 0.6 of its size, so a change of clothes can change the
        // scale. A baby still loading gets its scale later, in Place.
        if (baby->gameObject)
            baby->gameObject->SetLocalScale(Vec3(house::ScaleOf(*baby)));
    }
}

void BabyHouseScene::OnExecuteAction(u32 babyID, u32 actionID)
{
    const auto baby = m_babyModels.find(babyID);
    if (baby == m_babyModels.end())
        return Log::Error("baby is null, id: {0}", babyID);
    // Creates an empty entry at the first use of an action. The card is then kept for both babies
    // until the scene is destroyed.
    Own<BabyAnimationCard>& card = m_dicAnimCard[actionID];
    if (!card)
        card = New<BabyAnimationCard>(actionID);
    baby->second->PlayCardAnimation(*card, nullptr);
}

void BabyHouseScene::CreateFriendBaby(Callback<> action)
{
    const auto& looks = Config_t_baby_friend::Singleton().Array;
    if (looks.empty())
        return;
    const i64 now = ServerClock::SavedServerTime();
    std::size_t look = house::kFriendLook.Get();
    // The saved look is an index into the table. It is drawn again when the visit is over, when no
    // time was ever saved (0 lies far in the past), or when the table has become too short for it.
    if (now - house::kFriendCameAt.Get() >= house::VisitSeconds() || look >= looks.size()) {
        look = static_cast<std::size_t>(Random::Range(0, static_cast<i32>(looks.size())));
        house::kFriendLook.Set(static_cast<u32>(look));
        house::kFriendCameAt.Set(static_cast<u32>(now));
    }
    // The former visitor goes even if the look is the same, so the model is always built anew
    // here.
    DestroyFriendModel();
    m_friendBabyModel = New<Baby>(looks[look].f_BabyID, 0);
    Baby& baby = *m_friendBabyModel;
    m_life.Run(house::TellIfMissing(Ref<Baby>(&baby)));
    baby.BeginLoad(looks[look].BabyFashion(), baby.GetLife()([this, &baby, action] {
        house::MakeTappable(baby, "FriendBaby", Object(), {{-0.25f, 0, 0.5f}, Vec3(0)});
        action();
    }));
}

void BabyHouseScene::DestroyFriendModel()
{
    if (m_friendBabyModel)
        Retire(std::move(m_friendBabyModel));
}

// ---- The finger

void BabyHouseScene::TryClick()
{
    constexpr float kReach = 100;
    const Ray ray = m_cameraScene->ScreenToRay(UITouches::LastPosition());
    const std::optional<RaycastHit> hit = Physics::Raycast(ray, kReach, LayerMask({CameraLayer::UIModel, CameraLayer::Stage}));
    if (!hit)
        return;
    const SceneObject* touched = &hit->m_collider->Object();
    // The tests compare addresses of objects. A baby that is still loading has no object and
    // cannot match.
    if (touched == m_transBed.Get())
        return Messenger::Broadcast(MessengerEventDef::Baby_OnClickedBabyBed);
    if (m_cat && touched == &m_cat->Object())
        return Messenger::Broadcast(MessengerEventDef::OnClickRoomCat, m_cat.Get());
    // Returns right after the message, so the loop does not go on over a map that a listener may
    // have changed.
    for (const auto& [id, baby] : m_babyModels)
        if (touched == baby->gameObject.Get())
            return Messenger::Broadcast(MessengerEventDef::Baby_OnClickedBabyModel, id);
    if (m_friendBabyModel && touched == m_friendBabyModel->gameObject.Get())
        Messenger::Broadcast(MessengerEventDef::Baby_OnClickedFriendBabyModel);
}

void BabyHouseScene::RotateCamera(float eulerYOffset)
{
    SceneObject& eye = m_cameraScene->Object();
    Vec3 angles = eye.LocalAngles();
    // Brings the angle into 0 to 360 before the clamp: -170 becomes 190, and an offset of 10 makes
    // it 180. The limits leave 40 degrees to each side of the starting view at 180.
    angles.y = std::clamp(std::fmod(angles.y + 360, 360.0f) - eulerYOffset, 140.0f, 220.0f);
    eye.SetLocalAngles(angles);
}

// Null if there is no cat or no loaded child. At equal distances the lower id wins, since the map
// is sorted and the test is strict.
Baby* BabyHouseScene::GetChildNearestToCat() const
{
    Baby* nearest = nullptr;
    float distance = std::numeric_limits<float>::max();
    for (const auto& [id, baby] : m_babyModels) {
        if (!m_cat || !baby->IsChild() || !baby->gameObject)
            continue;
        const float away = glm::distance(baby->gameObject->Position(), m_cat->Object().Position());
        if (away < distance) {
            distance = away;
            nearest = baby.get();
        }
    }
    return nearest;
}
