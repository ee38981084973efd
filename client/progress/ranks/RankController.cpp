/*
 * Builds a stage with a ring of platforms on which avatars of the ranked players stand, and keeps
 * the ring turning. Loading the assets and receiving the rows run side by side: PlacePlatforms is
 * called when either is done, and does nothing until the stage's root exists. For each ranking it
 * accepts, it makes a node and a PlatformCtrl, which loads its avatars in a task of its own. The
 * loop's two phases then drive the ring and, through it, the platforms. Dispose takes the stage
 * down, after which LoadModel can begin anew.
 */
#include "client/progress/ranks/RankController.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/KnownModel.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/figures/plates/UI_Billboard_PlatformTop.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Rotation.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIWidget.h"

using Modules::UI::BillboardUIManager;
using Modules::UI::CharacterTopParam;
using Modules::UI::UI_Billboard_CharacterTop;
using Modules::UI::UI_Billboard_PlatformTop;
using Modules::UI::UIManager;
using NewPlayer::DiscolorCustomData;

namespace {

// The stage, the platforms and the avatars are put on this layer, which the stage camera's mask
// includes.
constexpr int kLayer = static_cast<int>(CameraLayer::UIModel);
constexpr Vec3 kWardrobe{0, -60, 0}; // The players change there, out of sight.

BillboardUIManager& Billboards() { return AppInterface::GetGUIModule().BillboardUI(); }

std::vector<DiscolorCustomData> ClothesOf(const CRankPlayerInfo& player)
{
    std::vector<DiscolorCustomData> clothes;
    for (const auto& [item, dye] : player.m_ListEquip)
        clothes.push_back({.itemId = item, .discolor = dye});
    return clothes;
}

} // namespace

// ---- A platform

PlatformCtrl::PlatformCtrl(const CRankRowInfo& row, SceneObject& node, Camera& camera, SceneObject& plates) : m_node(&node)
{
    constexpr std::size_t kMostPlayers = 3;
    // Cuts a copy, so the caller's row stays whole. Five players become three; two stay two,
    // because without the min, resize would pad a short row with blank players.
    CRankRowInfo shown = row;
    shown.m_listPlayersInfo.resize(std::min(row.m_listPlayersInfo.size(), kMostPlayers));
    m_life.Run(LoadCharacter(std::move(shown), &camera, &plates));
}

PlatformCtrl::~PlatformCtrl() = default;

// Starts the loads of all avatars, waits for them together, then moves them into view at once.
// Each player adds one entry to m_characters and one to places, so the same index fits both and
// the row's list. The row is taken by value because the task outlives the constructor; the camera
// and the plates are Refs because they may go during the wait.
Task<> PlatformCtrl::LoadCharacter(CRankRowInfo row, Ref<Camera> camera, Ref<SceneObject> plates)
{
    constexpr float kApart = 0.5f, kFootHeight = -0.25f;
    const std::vector<std::string> idleClips{"daiji", "xiuxian_01", "xiuxian_03", "xiuxian_04", "daiji_fly"};
    std::vector<Ref<SceneObject>> places;
    for (const CRankPlayerInfo& player : row.m_listPlayersInfo) {
        const u8 model = KnownModel(player.m_ModelID, static_cast<Sex_Type>(player.m_Info.m_nSex));
        // The reference is to the Player that the Own holds, not to the vector's slot, so it stays
        // valid when the vector grows.
        NewPlayer::Player& avatar = *m_characters.emplace_back(New<NewPlayer::Player>(model, idleClips));
        avatar.RoleId = player.m_Info.m_nRoleID;
        SceneObject& place = SceneObject::Create("Place", m_node.Get()); // The body's own height belongs to its shoes.
        place.SetLocalPosition(kWardrobe);
        places.emplace_back(&place);
        // Captures the avatar and the place themselves, not this turn's local names for them, so
        // it can run after the loop has moved on.
        const auto change = [&avatar, &place] {
            avatar.gameObject->SetParent(&place, Keep::Local);
            avatar.PinchFace->IsOnNavMesh = false;
        };
        Quovella::PinchValues shape{player.m_Info.m_dataPinchFace, {}};
        // A record without face data takes the default of the body model. This has to happen
        // before the shape is moved into BeginLoad.
        if (shape.PinchData.empty())
            shape.PinchData = Quovella::QVPinchFace::GetDefaultFashionData(model);
        avatar.BeginLoad(avatar.GetLife()(change), std::move(shape), ClothesOf(player), false, nullptr);
    }
    co_await Until([this] {
        // A failed avatar counts as finished; otherwise one bad load would keep the others waiting
        // out of sight for good.
        return std::ranges::all_of(m_characters, [](const Own<NewPlayer::Player>& avatar) {
            return avatar->IsFailed() || (avatar->IsDone() && avatar->PinchFace->IsInited);
        });
    });
    for (std::size_t i = 0; i < m_characters.size(); ++i) {
        NewPlayer::Player& avatar = *m_characters[i];
        // A failed avatar stays below in the wardrobe. The place and the plates are tested again
        // since the wait may have outlasted them.
        if (avatar.IsFailed() || !places[i] || !plates)
            continue;
        // Centres the row on the platform: three players stand at -0.5, 0 and 0.5, two at -0.25
        // and 0.25, one at 0. A failed avatar still counts, so its gap stays open.
        const float aside = kApart * (static_cast<float>(i) - static_cast<float>(m_characters.size() - 1) / 2);
        places[i]->SetLocalPosition({aside, kFootHeight, 0});
        avatar.gameObject->SetLocalPosition(Vec3(0));
        avatar.gameObject->SetLocalAngles(Vec3(0));
        avatar.PinchFace->LetFootCloseGround(false);
        avatar.RideOnVehicle();
        ShowTopUI(row.m_listPlayersInfo[i].m_Info, avatar.BipHead(), camera.Get(), *plates);
    }
    // Comes last because the avatars hang below the node only now; the platform got its layer
    // before they did.
    if (m_node)
        m_node->SetLayerOfTree(kLayer);
}

/// The pool's plates heed the player's setting and the city's menu, so the hall copies their template.
void PlatformCtrl::ShowTopUI(const BasePlayerInfo& player, SceneObject* head, Camera* camera, SceneObject& plates)
{
    constexpr Vec3 kOverHead{0, 0.1f, 0};
    const Shared<const Template> original = Billboards().PrefabCharacterTop();
    // Without a template, a head to follow or a camera there is no plate, but the avatar stands
    // all the same.
    if (!original || !head || !camera)
        return;
    UI_Billboard_CharacterTop& plate = *Ref(AddChild(plates, *original).Get<UI_Billboard_CharacterTop>());
    plate.Follow(head, camera, kOverHead);
    CharacterTopParam param;
    param.roleID = player.m_nRoleID;
    param.sexType = player.m_nSex;
    param.name = player.m_strName;
    param.level = player.m_nLev;
    param.vipLevel = player.m_nVipLev;
    param.isHideVIP = player.m_bHideVIP;
    param.danceGroupID = player.m_nDanceGroupId;
    param.danceGroupName = player.m_strDanceGroupName;
    plate.Show(param);
    // Puts the plate on the list that ShowPlates switches. The object itself hangs below plates,
    // where RankController::Clear destroys it.
    AddPlate(plate.Object());
}

// The list holds Refs and owns nothing, so plates that are already destroyed are passed over.
void PlatformCtrl::ShowPlates(bool areShown) const
{
    for (const Ref<SceneObject>& plate : m_plates)
        if (plate)
            plate->SetActive(areShown);
}

// Runs while avatars are still loading too, so those without a gameObject yet are skipped.
void PlatformCtrl::Update()
{
    for (const Own<NewPlayer::Player>& avatar : m_characters)
        if (avatar->gameObject)
            avatar->Update();
}

void PlatformCtrl::LateUpdate()
{
    for (const Own<NewPlayer::Player>& avatar : m_characters)
        if (avatar->gameObject)
            avatar->LateUpdate();
}

// Ends the life that LoadCharacter runs in before it destroys the avatars which that task uses.
void PlatformCtrl::Dispose()
{
    m_life.End();
    for (const Own<NewPlayer::Player>& avatar : m_characters)
        avatar->Destroy();
}

// ---- The hall

RankController::RankController() = default;
RankController::~RankController() = default;

void RankController::LoadModel()
{
    // m_stage doubles as the sign that loading has begun. The window calls this each time the
    // podium is chosen, and a second pass would load and subscribe twice.
    if (m_stage)
        return;
    Messenger::AddListener(MessengerEventDef::DragMakeRankPlatformRotate, {this, &RankController::DragMakePlatformRotate});
    Single<Loop>().Join(Phase::Update, {this, &RankController::Update});
    Single<Loop>().Join(Phase::Late, {this, &RankController::LateUpdate});
    m_stage = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Rank, "rankscene"));
    m_platform = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Rank, "RankYuanTai"));
    m_label = &m_loads.Add(New<WidgetAssetItem>(UIFlag::ui_rank, "ui_billboard_platformtop"));
    m_life.Run(LoadStage());
}

// The order matters: the label's prefab is handed over before platforms ask for their labels, and
// OpenStage makes the root without which PlacePlatforms returns at once. Rows that came during the
// loads are placed here.
Task<> RankController::LoadStage()
{
    m_loads.Start();
    co_await m_loads.Ended();
    UIManager::SingleUIMgr().PrefabBillboardRankPlatformTop = m_label->Prefab();
    OpenStage();
    PlacePlatforms();
}

void RankController::OpenStage()
{
    m_root = &SceneObject::Create("RankRoot");
    m_root->SetPosition(kPlace);
    // If the scenery has no prefab, the root, the camera and the plates' parent are still made, so
    // whoever waits for StageCam goes on.
    if (m_stage->Prefab())
        Instantiate(*m_stage->Prefab(), m_root.Get()).SetLayerOfTree(kLayer);
    SceneObject& eye = SceneObject::Create("Camera", m_root.Get());
    // Relative to the root at kPlace, so the camera stands at 1000.5, 1001.09, 998.5 in the world.
    eye.SetLocalPosition({0.5f, 1.09f, -1.5f});
    eye.SetLocalAngles({2.6f, 172, 0}); // The ring stands beside the window's tabs.
    m_stageCamera = &eye.Add<Camera>();
    m_stageCamera->m_layers = LayerMask({CameraLayer::Widget, CameraLayer::UIModel});
    m_stageCamera->m_order = -1;
    m_stageCamera->m_fieldOfView = 45;
    m_stageCamera->m_far = 50;
    Quovella::LightFollowCamera::InitUIModelLight(&AppInterface::GetGUIModule().GetUIModelLight(1).Object(), m_stageCamera.Get());
    SceneObject* billboards = Quovella::QVUIRoot::Singleton().Billboard();
    // Hangs below the UI's billboards and not below m_root, which is why Dispose destroys it
    // separately.
    m_plates = &SceneObject::Create("RankPlates", billboards);
    m_plates->SetLayer(billboards->Layer());
}

// Keeps the rows even if the stage isn't ready, for LoadStage to place later. On a standing stage
// the whole ring is rebuilt.
void RankController::ShowPlatformModel(std::vector<CRankRowInfo> rows)
{
    m_rows = std::move(rows);
    PlacePlatforms();
}

/// The platforms stand in the order of the server's rows. VIPs and lovers have none.
void RankController::PlacePlatforms()
{
    constexpr Vec3 kRingPlace{0.5f, 0.3f, -8.34f}, kPlatformPlace{0, 0.25f, 0};
    // The root is tested first: it exists only once the loads have ended, whereas m_platform is
    // null before LoadModel.
    if (!m_root || !m_platform->Prefab())
        return;
    Clear();
    // Points into m_rows, which must not change before the loop below is through. If two rows have
    // the same type, the first one wins.
    OrderedMap<ERankType, const CRankRowInfo*> leaders;
    for (const CRankRowInfo& row : m_rows)
        if (row.m_nType > ERankType::None && row.m_nType < ERankType::ERankDataType_VIP && !leaders.Find(row.m_nType))
            leaders.Set(row.m_nType, &row);
    m_platformRoot = &SceneObject::Create("PlatformRoot", m_root.Get());
    m_platformRoot->SetLocalPosition(kRingPlace);
    m_isAutoRotate = true;
    const std::vector<Vec3> places = RingPositions(leaders.size(), Radius);
    for (const auto& [type, row] : leaders) {
        // One index serves the place, the child of m_platformRoot and the entry in m_platforms.
        // Update pairs them by it, so nothing else may be created directly below m_platformRoot.
        const std::size_t index = m_platforms.size();
        SceneObject& node = SceneObject::Create(Format("Platform_{0}", index), m_platformRoot.Get());
        node.SetLocalPosition(places[index]);
        SceneObject& platform = Instantiate(*m_platform->Prefab(), &node);
        platform.SetLocalPosition(kPlatformPlace);
        platform.SetLayerOfTree(kLayer);
        if (SceneObject* effect = platform.Child("RankYuanTai/FX"))
            effect->SetActive(!row->m_listPlayersInfo.empty());
        m_platforms.push_back(New<PlatformCtrl>(*row, node, *m_stageCamera, *m_plates));
        if (UI_Billboard_PlatformTop* label = Billboards().GetPlatformTop(&platform, m_stageCamera.Get())) {
            // Moved below m_plates, so that Clear sweeps the label away together with the name
            // plates.
            label->Object().SetParent(m_plates.Get(), Keep::Local);
            label->Show(type);
            m_platforms.back()->AddPlate(label->Object());
        }
        Messenger::Broadcast(MessengerEventDef::CreatePlatformFlag, type, &platform);
    }
}

void RankController::Clear()
{
    // m_platforms is emptied before the first Dispose, so nothing called from there can reach a
    // platform that is half taken down.
    for (Own<PlatformCtrl>& platform : std::exchange(m_platforms, {})) {
        platform->Dispose();
        Retire(std::move(platform));
    }
    Destroy(m_platformRoot.Get());
    // The plates aren't below the platform root, so destroying that leaves them; they need this
    // sweep of their own.
    if (m_plates)
        for (SceneObject* plate : m_plates->Children())
            Destroy(plate);
}

void RankController::Dispose()
{
    // Comes first, so that a LoadStage still waiting doesn't open a stage after this.
    m_life.End();
    Clear();
    Destroy(m_plates.Get());
    Destroy(m_root.Get());
    // Lets LoadModel start again, and drops the pointer before the loads that keep its object are
    // cleared.
    m_stage = nullptr;
    m_loads.Clear();
}

/* static */ std::vector<Vec3> RankController::RingPositions(std::size_t count, float radius)
{
    std::vector<Vec3> places;
    for (std::size_t i = 0; i < count; ++i) {
        // Equal steps round the circle, from the x axis towards z: four places with radius 2.5 lie
        // at (2.5, 0, 0), (0, 0, 2.5), (-2.5, 0, 0) and (0, 0, -2.5). With a count of 0 the loop
        // doesn't run, so nothing is divided by zero.
        const float turn = glm::radians(360.0f * static_cast<float>(i) / static_cast<float>(count));
        places.emplace_back(radius * std::cos(turn), 0, radius * std::sin(turn));
    }
    return places;
}

void RankController::Update()
{
    if (!m_platformRoot)
        return;
    // Scaled by the frame's time, so the speed doesn't depend on the frame rate: 0.02 seconds turn
    // the ring by 0.2 degrees, and a full round takes 36 seconds.
    if (m_isAutoRotate)
        m_platformRoot->SetLocalRotation(RotationOf({0, Clock::Delta() * autoRotateSpeed, 0}) * m_platformRoot->LocalRotation());
    for (std::size_t i = 0; i < m_platforms.size(); ++i) {
        SceneObject& node = m_platformRoot->ChildAt(static_cast<int>(i));
        // The ring carries its nodes round with it, so they are turned back towards the stage's
        // root each frame. The height is left out to keep the dancers upright.
        const Vec3 towards = m_root->Position() - node.Position();
        node.SetRotation(LookRotation({towards.x, 0, towards.z}));
        m_platforms[i]->ShowPlates(IsInSight(node.Position()));
        m_platforms[i]->Update();
    }
}

/// Plates lie over the whole scene, so a platform shows its own only while neither the cup nor a nearer platform is before it.
bool RankController::IsInSight(const Vec3& place) const
{
    constexpr float kWidth = 0.11f; // Of a dancer, in parts of the screen.
    const Vec3 seen = m_stageCamera->WorldToViewport(place);
    const auto isBefore = [&](const Vec3& other) {
        const Vec3 point = m_stageCamera->WorldToViewport(other);
        // Both must hold: nearer, and close to it sideways. For a platform seen at x 0.50, a
        // nearer one at 0.58 hides the plates, one at 0.62 does not.
        return point.z < seen.z && std::abs(point.x - seen.x) < kWidth;
    };
    // The platform's own node is among the children too, but it isn't nearer than itself, so the
    // strict comparison leaves it out.
    return !isBefore(m_platformRoot->Position()) &&
           std::ranges::none_of(m_platformRoot->Children(), [&](const SceneObject* node) { return isBefore(node->Position()); });
}

void RankController::LateUpdate()
{
    for (const Own<PlatformCtrl>& platform : m_platforms)
        platform->LateUpdate();
}

// Only the sideways part of the drag counts: 40 pixels to the right turn the ring by -20 degrees.
// The flag stays as the last call set it, so a drag must end with a call that passes true.
void RankController::DragMakePlatformRotate(Vec2 delta, bool isAutoRotate)
{
    m_isAutoRotate = isAutoRotate;
    if (m_platformRoot)
        m_platformRoot->SetLocalRotation(RotationOf({0, -delta.x * m_DragLimit, 0}) * m_platformRoot->LocalRotation());
}
