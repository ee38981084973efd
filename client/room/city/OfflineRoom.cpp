/*
 * Builds a town for one player in a fixed order: the stage, then the avatar, then the HUD, each
 * step needing the one before it. A step that fails says so only through what it leaves empty, and
 * Load looks at that before it goes on. The listeners are in place from construction, so their
 * handlers must cope with an avatar that is missing or half loaded, mostly by asking Avatar().
 * Once the avatar stands, taps become walking goals, while changes of clothes or spirit are
 * applied to the same body. Release takes everything down again.
 */
#include "client/room/city/OfflineRoom.h"

#include "client/config/TableText.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/hud/JoyStick.h"
#include "client/room/scene/OwnTopParam.h"
#include "client/room/world/QVHotSpringCollider.h"
#include "client/room/world/WorldRoom.h"
#include "client/social/chat/ChatRecords.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"

namespace Quovella {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

namespace {

std::vector<NewPlayer::DiscolorCustomData> WornOutfit()
{
    return NewPlayer::DiscolorCustomData::Of(ClientClothGroups::Singleton().GetCurrentEquipedCloth());
}

/// Returns null for whatever is none of the town's own characters.
const SceneObject* TownspersonOf(const SceneObject& stage, const SceneObject& tapped)
{
    // The townspeople are the direct children of NpcPos. A tap strikes some object within a
    // character, so the search goes by ancestry and returns the whole person, whose position
    // OnClickRay then uses.
    if (const SceneObject* people = stage.Child("NpcPos"))
        for (const SceneObject* person : people->Children())
            if (tapped.IsBelow(*person))
                return person;
    return nullptr;
}

/// Where a visitor who comes from here stops; whoever is nearer already stays.
Vec3 BesidePerson(const Vec3& person, const Vec3& here)
{
    constexpr float kStandOff = 1.5f;
    // Height is dropped, so the distance is measured over the ground. With the person at (0, 0, 0)
    // and the visitor at (3, 2, 4), way is (3, 0, 4) and the distance 5; the goal is way times 0.3
    // at the visitor's height, (0.9, 2, 1.2). The comparison also keeps a distance of zero out of
    // the division.
    const Vec3 way = (here - person) * Vec3(1, 0, 1);
    const float distance = glm::length(way);
    return distance > kStandOff ? Vec3(person.x, here.y, person.z) + way * (kStandOff / distance) : here;
}

} // namespace

OfflineRoom::OfflineRoom(u32 sceneID) : m_sceneID(sceneID)
{
    Messenger::AddListener(MessengerEventDef::RoomOnClickRay, {this, &OfflineRoom::OnClickRay});
    Single<Loop>().Join(Phase::Late, {this, &OfflineRoom::LateUpdate});
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, {this, &OfflineRoom::ResetPlayer});
    Messenger::AddListener(MessengerEventDef::RefreshLocalPlayerTopUI, {this, &OfflineRoom::ShowPlate});
    Messenger::AddListener(ClientSpirit::Str_OnLeadingSpiritKnown, {this, &OfflineRoom::LeadSpirit});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeCarriedSucceed, {this, &OfflineRoom::LeadSpirit});
    // This event carries a string that LeadSpirit does not take, so a lambda drops it.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritEvolutionSucceed, m_life([this](const std::string&) { LeadSpirit(); }));
    Messenger::AddListener(ClientSpirit::Str_OnChangeLeadingSpiritName, {this, &OfflineRoom::PlaceSpirit});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritCarrySkillReward, {this, &OfflineRoom::ShowSpiritBubble});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritGetCarrySkillRewardRes, m_life([](u32 spiritId, u16 count) {
        Modules::UI::UI_ItemRewardWnd::Create(ClientSpirit::Singleton().GetCarrySkillRewardItem(spiritId, count));
    }));
}

// The header only forward-declares the Player that m_owner holds. Here the type is complete, so
// the destructor belongs in this file.
OfflineRoom::~OfflineRoom() = default;

// m_owner is set as soon as loading begins, so the pointer alone does not prove that there is a
// finished body to work on.
NewPlayer::Player* OfflineRoom::Avatar() const { return m_owner && m_owner->IsLoadComplete() ? m_owner.get() : nullptr; }

// ---- Loading

Task<> OfflineRoom::Load()
{
    UIMessageMgr::ShowLoadingWnd(0, true);
    co_await LoadStage();
    if (m_objStage)
        co_await LoadPlayer();
    if (!Avatar())
        co_return;
    UIMessageMgr::ShowLoadingWnd(93, true);
    co_await LoadUI();
    // LoadUI returns no result, so the HUD window itself is asked. Leaving here keeps
    // m_isLoadComplete false.
    if (!UIManager::IsUIShowing(UIFlag::ui_world))
        co_return;
    UIMessageMgr::ShowLoadingWnd(96, true);
    // The effect is set up once and hidden at once. OnClickRay then only has to move it and
    // restart it.
    m_indicator.Show(EffectAssetHelp::Subfolder_Scene, "Click_indicator", QVDanceRoot::Singleton().Object());
    m_indicator.Hide();
    UIMessageMgr::ShowLoadingWnd(100, true);
    m_isLoadComplete = true;
}

Task<> OfflineRoom::LoadStage()
{
    constexpr float kFarPlane = 1500;
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(m_sceneID);
    if (!scene)
        co_return;
    const StageAssetItem& stage = m_loads.Add(New<StageAssetItem>(Room::WorldRoom::kStageFolder, scene->f_Resources));
    m_loads.Start();
    // The stage takes the first 90 points of the bar: a progress of 0.5 shows 45. Load continues
    // with 93, 96 and 100.
    while (!m_loads.IsDone()) {
        UIMessageMgr::ShowLoadingWnd(stage.Progress() * 90, true);
        co_await NextFrame();
    }
    // Being done does not mean having succeeded. Without a prefab m_objStage stays empty, and Load
    // stops before the player.
    if (!stage.Prefab())
        co_return;
    QVDanceRoot& root = QVDanceRoot::Singleton();
    m_objStage = &Instantiate(*stage.Prefab(), &root.Object());
    root.MainCamera().m_far = kFarPlane;
    root.ShowStage(*m_objStage);
    QVHotSpringCollider::CreateAll(*m_objStage);
    co_await NextFrame();
}

Task<> OfflineRoom::LoadPlayer()
{
    const Shared<RoleInfoData> role = ClientPlayer::Singleton().RoleInfo();
    if (!role)
        co_return;
    const std::vector<std::string> clips{
        std::string(AnimationDefine::idle), std::string(AnimationDefine::run), std::string(AnimationDefine::walk_01)};
    m_owner = New<NewPlayer::Player>(role->m_nModelIndex, clips);
    m_owner->RoleId = role->m_RoleID;
    m_owner->BeginLoad({this, &OfflineRoom::OnPlayerLoaded}, *role->DataPinchFace(), WornOutfit(), false, nullptr);
    // OnPlayerLoaded is the callback of this load and places the body. IsDone only ends the wait;
    // whether the load succeeded is what Avatar() tells afterwards.
    co_await Until([this] { return m_owner->IsDone(); });
    ResetPlayer(); // The outfit may have arrived or changed meanwhile.
    LeadSpirit();
    // The new outfit or the spirit may have set the player loading again, so Load must not judge
    // the avatar before this second wait.
    co_await Until([this] { return m_owner->IsDone(); });
}

void OfflineRoom::OnPlayerLoaded()
{
    constexpr float kRadius = Room::RoomBase::kAvatarRadius;
    QVDanceRoot& root = QVDanceRoot::Singleton();
    // The row is used unchecked because LoadStage has already returned without a stage if it was
    // missing, and then no player is loaded.
    const std::vector<Vec3> points =
        TableText::ParseVector3Array(Config_t_scene::Singleton().GetConfig(m_sceneID)->f_Coordinates);
    SceneObject& body = *m_owner->gameObject;
    body.SetParent(&root.Object(), Keep::Local);
    // One of the scene's points is drawn at random. A scene without points puts the avatar at the
    // root's local origin.
    body.SetLocalPosition(points.empty() ? Vec3(0) : points.at(Random::Range(0, static_cast<i32>(points.size()))));
    body.SetName(std::to_string(m_owner->RoleId));
    m_topUI = &AppInterface::GetGUIModule().BillboardUI().GetCharacterTopUI(m_owner->BipHead(), &root.MainCamera());
    ShowPlate();
    m_owner->LoadShadow();
    // The agent stays off while the avatar stands at the start point. OnClickRay enables it for
    // the first goal that has a path.
    if (NavMeshAgent* agent = m_owner->Nav())
        agent->SetEnabled(false);
    CapsuleCollider& capsule = body.Need<CapsuleCollider>();
    // The centre lies at half the height, so the capsule stands on the body's origin: for a radius
    // r it reaches from 0 to 4r.
    capsule.m_center = {0, 2 * kRadius, 0};
    capsule.m_radius = kRadius;
    capsule.m_height = 4 * kRadius;
    body.SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    root.CameraController().Follow(body);
}

void OfflineRoom::ShowPlate()
{
    // A refresh may be announced before the body exists. It is ignored then, and OnPlayerLoaded
    // calls this itself once it has the plate.
    if (m_topUI)
        m_topUI->Show(Modules::UI::OwnTopParam::OfLocalPlayer());
}

void OfflineRoom::LeadSpirit()
{
    if (!Avatar())
        return;
    // Loading ends in PlaceSpirit, which names the spirit. With no spirit carried, the one beside
    // the avatar is sent to rest.
    if (const Shared<ClientSpiritData> spirit = CarriedSpirit::Data())
        m_owner->LoadSpirit(spirit->ConfigID(), {this, &OfflineRoom::PlaceSpirit});
    else
        m_owner->SpiritRest();
}

void OfflineRoom::PlaceSpirit()
{
    const Shared<ClientSpiritData> spirit = CarriedSpirit::Data();
    // This runs after a load but also on a change of name, so there may be no spirit beside the
    // avatar, or none carried any more.
    if (!Avatar() || !m_owner->CurrSpirit || !spirit)
        return;
    m_owner->CurrSpirit->Join(QVDanceRoot::Singleton().MainCamera(), spirit->SpiritName(), true);
    ShowSpiritBubble();
}

void OfflineRoom::ShowSpiritBubble()
{
    if (Avatar() && m_owner->CurrSpirit && ClientSpirit::Singleton().IsSkillTrigger())
        AppInterface::GetGUIModule().BillboardUI().ShowSpiritBubble(
            m_owner->CurrSpirit->TopTrans(), &QVDanceRoot::Singleton().MainCamera());
}

Task<> OfflineRoom::LoadUI()
{
    const Modules::UI::OpenOptions strip{.data = ChatCtrlExtend{true, true, true}};
    co_await UIManager::OpenAsync(UIFlag::ui_world);
    co_await UIManager::OpenAsync(UIFlag::ui_world_up_button);
    co_await UIManager::OpenAsync(UIFlag::ui_world_chat_ctrl, strip);
    co_await UIManager::OpenAsync(UIFlag::ui_chat_bubble);
}

// ---- In the town

void OfflineRoom::Update()
{
    // The player is ticked from its creation on, also while it is loading, so this tests the
    // pointer and not Avatar().
    if (m_owner)
        m_owner->Update();
}

void OfflineRoom::LateUpdate()
{
    if (m_owner)
        m_owner->LateUpdate();
}

void OfflineRoom::OnClickRay(const Ray& ray)
{
    constexpr float kLongestTap = 500;
    constexpr u32 kWalkableArea = 1;
    constexpr u32 kTappable = LayerMask({CameraLayer::Feedback, CameraLayer::Ground, CameraLayer::Character, CameraLayer::Swim});
    if (!Avatar() || !m_owner->CanMove() || m_owner->IsInFlight || Modules::UI::JoyStick::isUsingJoyStick())
        return;
    const std::optional<RaycastHit> hit = Physics::Raycast(ray, kLongestTap, kTappable);
    if (!hit)
        return;
    // The avatar's spirit is offered the tap first. If it takes it, nobody walks.
    if (m_owner->CurrSpirit && m_owner->CurrSpirit->OnTap(*hit->m_object))
        return;
    const Vec3 here = m_owner->gameObject->Position();
    Vec3 goal = hit->m_point;
    // A tap on a person shows a tip and moves the goal to 1.5 units before them. A visitor who is
    // already that near gets their own position as the goal.
    if (const SceneObject* person = TownspersonOf(*m_objStage, *hit->m_object)) {
        Modules::UI::TellKey("City_Townspeople", Modules::UI::Tell::Tip);
        goal = BesidePerson(person->Position(), here);
    }
    if (NavMesh::FindPath(here, goal, kWalkableArea))
        m_owner->Nav()->SetEnabled(true);
    m_owner->MoveTo(goal, true);
    // The indicator is moved before it restarts, so that it plays at the new goal and not at the
    // last one.
    if (SceneObject* indicator = m_indicator.Shown())
        indicator->SetPosition(goal);
    m_indicator.Restart();
}

void OfflineRoom::ResetPlayer()
{
    const Shared<RoleInfoData> role = ClientPlayer::Singleton().RoleInfo();
    if (!Avatar() || !role)
        return;
    m_owner->ChangeAllCostumeWithDiscolor(WornOutfit());
    m_owner->RideOnVehicle();
    // Flying or landing is decided after the clothes and the mount, because both can rule it out:
    // a rider and a costume with its own idle animation are left as they are.
    if (!m_owner->IsRideVehicle() && !m_owner->IsUsingCostumesAnim(NewPlayer::eCostumesAnimType::CostumeAnim_Idle))
        m_owner->IsCanFly() ? m_owner->Fly() : m_owner->Land();
    if (QVPinchFace* face = m_owner->gameObject->Get<QVPinchFace>()) {
        face->SrcData = *role->DataPinchFace();
        face->RevertAll();
    }
}

void OfflineRoom::Release()
{
    // The callbacks tied to m_life end first, so none of them runs on a room that is half taken
    // down.
    m_life.End();
    AppInterface::GetGUIModule().BillboardUI().HideSpiritBubble();
    // The stage goes before m_loads, which holds the asset that it was instantiated from.
    Destroy(m_objStage.Get());
    m_loads.Clear();
    if (m_owner)
        m_owner->Destroy();
    Retire(std::move(m_owner));
    // The exchange empties m_topUI as the plate is handed back, so the same plate cannot be
    // recycled twice.
    if (m_topUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleCharacterUI(std::exchange(m_topUI, {}));
    m_indicator.Clear();
    QVDanceRoot::Singleton().HideStage();
}

} // namespace Quovella
