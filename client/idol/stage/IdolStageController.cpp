/*
 * Builds a stage with the avatars of a group of players and keeps it running until Dispose. One
 * task fetches the profiles, loads the stage model, dresses and poses the avatars, loads extras,
 * puts up the name plates and then sets the finished flag that others wait for. The derived
 * controllers supply the role ids, the camera's name, the poses and the extras. A change of
 * members runs a second task, which waits for that flag before it replaces the avatars.
 */
#include "client/idol/stage/IdolStageController.h"

#include "client/assets/AssetItems.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_CharacterTop.h"
#include "client/guide/novice/Guider.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"

using Modules::UI::CharacterTopParam;
using Modules::UI::UIManager;
using NewPlayer::DiscolorCustomData;

namespace {

constexpr int kIdolLayer = static_cast<int>(CameraLayer::Default);
constexpr double kPatience = 8; // For the profiles, in seconds.
constexpr Vec3 kStagePlace{0, 5000, 0}; // Far above every other scene.

std::vector<DiscolorCustomData> ClothesOf(const IdolCombinationData& look)
{
    ItemList clothes;
    ClientItem::IdolCombinationSplitClothList(look.equip, clothes);
    return DiscolorCustomData::Of(clothes);
}

} // namespace

// ---- One member

IdolPlayerData::IdolPlayerData(Shared<IdolCombinationData> look) : m_look(std::move(look)) {}
IdolPlayerData::~IdolPlayerData() = default;

void IdolPlayerData::ShowTopUI(Camera* cam)
{
    // The plate hangs on the head bone and is placed through the camera, so without either there
    // is no plate. A failed avatar or a stage without its camera may thus end here.
    if (!cam || !character || !character->BipHead())
        return;
    CharacterTopParam param;
    param.roleID = m_look->roleId;
    param.sexType = m_look->sexType;
    param.name = m_look->roleName;
    param.level = m_look->roleLevel;
    param.vipLevel = m_look->vipLevel;
    param.isHideVIP = m_look->isHideVIP;
    param.danceGroupName = m_look->danceGroupName;
    m_characterTopUI = &AppInterface::GetGUIModule().BillboardUI().GetCharacterTopUI(character->BipHead(), cam);
    m_characterTopUI->Show(param);
}

void IdolPlayerData::Dispose()
{
    // The plate goes back before the avatar whose head it follows is destroyed. The exchange
    // empties the reference, so a second call does not recycle the plate twice.
    if (m_characterTopUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleCharacterUI(std::exchange(m_characterTopUI, {}));
    if (character)
        character->Destroy();
    Retire(std::move(character));
}

// ---- The stage

IdolStageController::IdolStageController() = default;
IdolStageController::~IdolStageController() = default;

void IdolStageController::Start(const ParamIdolStage& param)
{
    // Stored before the task starts, which reads the stage's name from it. StageName is a
    // string_view, so its text must outlive this controller, as the constants of
    // IdolStageNameDefinition do.
    m_stageParam = param;
    ClientIdol::Singleton().RegisterGetOtherPlayerInfo();
    Single<Loop>().Join(Phase::Late, {this, &IdolStageController::LateUpdate});
    m_life.Run(AsyncLoadModel());
}

void IdolStageController::Update()
{
    // The character itself needs no check: AsyncLoadCharacter sets it right after adding the
    // entry, with no wait in between. Its gameObject may still be missing.
    for (const Own<IdolPlayerData>& member : m_characters)
        if (member->character->gameObject)
            member->character->Update();
}

void IdolStageController::LateUpdate()
{
    for (const Own<IdolPlayerData>& member : m_characters)
        if (member->character->gameObject)
            member->character->LateUpdate();
}

void IdolStageController::Dispose()
{
    // Both tasks end first, so that neither goes on with avatars or a stage already taken down.
    // The avatars go before the root they are parented to, and m_modelAsset is emptied before
    // m_loads, which owns its target, is cleared.
    m_life.End();
    m_refreshing.End();
    ClientIdol::Singleton().UnRegisterGetOtherPlayerInfo();
    ClearCharacters();
    Destroy(m_modelRoot.Get());
    m_modelAsset = nullptr;
    m_loads.Clear();
    m_isLoadAllModelFinished = false;
}

void IdolStageController::ClearCharacters()
{
    for (Own<IdolPlayerData>& member : std::exchange(m_characters, {})) {
        member->Dispose();
        Retire(std::move(member));
    }
}

// Covers the stage model alone: it is 0 while the profiles are fetched and does not count the
// avatars. Use IsLoadAllModelFinished to learn that the stage is ready.
float IdolStageController::PercentStageComplete() const { return m_modelAsset ? m_modelAsset->Progress() : 0; }

void IdolStageController::SetActive(bool active)
{
    if (m_modelRoot)
        m_modelRoot->SetActive(active);
}

Vec3 IdolStageController::GetChairScreenPosByIndex(int /*index*/) const { return Vec3(0); }

// The profiles come first because the avatars are made from them, and the stage comes before the
// avatars because they are parented to it. A failed stage is told to the player, but the task runs
// on to set the flag, or a window waiting for it would stay closed.
Task<> IdolStageController::AsyncLoadModel()
{
    co_await GetOtherPlayerData();
    m_modelAsset = &m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, m_stageParam.StageName));
    m_loads.Start();
    co_await m_loads.Ended();
    if (m_modelAsset->Prefab())
        LoadStageComplete();
    else
        Modules::UI::TellKey("Stage_LoadFailed", Modules::UI::Tell::Tip);
    co_await AsyncLoadCharacter();
    co_await LoadOther();
    co_await Seconds(0.25f);
    UIManager::HideUIWnd(UIFlag::ui_idol_entry);
    ShowTopUI();
    m_isLoadAllModelFinished = true;
}

void IdolStageController::LoadStageComplete()
{
    m_modelRoot = &Instantiate(*m_modelAsset->Prefab());
    m_modelRoot->SetName("modelRoot");
    m_modelRoot->SetLocalPosition(kStagePlace);
    if (SceneObject* lamp = m_modelRoot->Child("Light")) {
        Light* const light = lamp->Get<Light>();
        (light ? *light : lamp->Add<Light>()).m_color = Color(190 / 255.f, 190 / 255.f, 190 / 255.f, 1);
    }
    m_modelRoot->SetActive(true);
    // If the stage lacks this camera, both references stay empty. The stage then shows no plates,
    // PlayCamAnimation moves no camera and seats have no screen place.
    SceneObject* const camera = m_modelRoot->Child(std::string(CameraName()));
    m_camera = camera ? camera->Get<Camera>() : nullptr;
    m_stageCamAni = camera ? camera->Get<Animation>() : nullptr;
    // None of the controllers here names this camera in CameraName, so it is switched off where a
    // stage has it.
    if (SceneObject* other = m_modelRoot->Child("Camera_ouxiang_lianxishi"))
        other->SetActive(false);
}

/// Asks for everybody's profile, since the clothes may have changed.
Task<> IdolStageController::GetOtherPlayerData()
{
    ClientIdol& idol = ClientIdol::Singleton();
    // Old profiles are dropped so that the size below counts new replies. With 4 members and 3
    // replies, the wait lasts until the 8 seconds are over and the task goes on with 3. Without
    // members, 0 >= 0 ends it at once.
    idol.ClearOtherPlayerInfo();
    const std::vector<u32> members = Members();
    for (const u32 roleId : members)
        idol.GetOtherPlayerInfoById(roleId);
    const double deadline = Clock::SinceStart() + kPatience;
    co_await Until([&] { return idol.dicOtherPlayerData.size() >= members.size() || Clock::SinceStart() > deadline; });
}

Task<> IdolStageController::AsyncLoadCharacter()
{
    ClearCharacters();
    if (!m_modelRoot)
        co_return;
    for (const auto& [roleId, look] : ClientIdol::Singleton().dicOtherPlayerData) {
        IdolPlayerData& member = *m_characters.emplace_back(New<IdolPlayerData>(look));
        member.character = New<NewPlayer::Player>(look->modelId, std::vector<std::string>{"daiji"});
        // The callback holds a bare pointer to the avatar, so it is bound below to the life of the
        // member that owns it.
        const auto place = [this, avatar = member.character.get()] {
            avatar->gameObject->SetParent(m_modelRoot.Get(), Keep::Local);
            avatar->PinchFace->IsOnNavMesh = false;
        };
        member.character->BeginLoad(member.GetLife()(place), *look->DataPinchFace, ClothesOf(*look), false, nullptr);
    }
    // The loads were all started above and are awaited together. An empty list passes at once.
    co_await Until([this] {
        return std::ranges::all_of(m_characters, [](const Own<IdolPlayerData>& member) { return member->character->IsDone(); });
    });
    for (const Own<IdolPlayerData>& member : m_characters) {
        if (member->character->IsFailed())
            continue;
        SceneObject& body = *member->character->gameObject;
        body.SetLocalPosition(Vec3(0));
        body.SetLocalAngles(Vec3(0));
        member->character->PinchFace->LetFootCloseGround(false);
        body.SetLayerOfTree(kIdolLayer);
        Pose(*member);
    }
}

Task<> IdolStageController::LoadOther() { co_return; }

void IdolStageController::ShowTopUI()
{
    for (const Own<IdolPlayerData>& member : m_characters)
        member->ShowTopUI(StageCamera());
}

void IdolStageController::RefreshAllCharacter()
{
    // Ends a refresh still under way, so that two quick changes do not both rebuild the list.
    m_refreshing.End();
    m_refreshing.Run(RefreshCharacters());
}

Task<> IdolStageController::RefreshCharacters()
{
    // The first load fills m_characters too, so running beside it would clear avatars it is still
    // waiting for. The plates are made again at the end because the old ones went with the old
    // avatars.
    co_await Until([this] { return m_isLoadAllModelFinished; });
    co_await GetOtherPlayerData();
    co_await AsyncLoadCharacter();
    ShowTopUI();
}

// ---- The welcome

void IdolStageController::PlayCamAnimation()
{
    if (m_stageCamAni) {
        // Saved before the animation moves the camera, for ResetCamAnimation to put back. Before
        // the first play the saved position is zero, so a reset must follow a play.
        m_stageCamOriginalPos = m_stageCamAni->Object().LocalPosition();
        m_stageCamAni->SetEnabled(true);
        m_stageCamAni->Play("tonggao");
    }
    if (!m_dabai)
        return;
    m_dabai->Object().SetActive(true);
    m_dabai->Object().SetLocalPosition(Vec3(0));
    m_dabai->SetEndActionCallback(m_life([this] {
        m_dabai->Stop();
        m_dabai->Object().SetActive(false);
    }));
    m_dabai->PlayAction(GuiderActionType::DragIdolAnnunciatePanel);
}

void IdolStageController::ResetCamAnimation()
{
    if (m_stageCamAni) {
        m_stageCamAni->Stop();
        m_stageCamAni->SetEnabled(false);
        m_stageCamAni->Object().SetLocalPosition(m_stageCamOriginalPos);
    }
    if (m_dabai) {
        m_dabai->Stop();
        m_dabai->Object().SetActive(false);
    }
}

// ---- The practice room

void IdolCombinationController::Start(const ParamIdolStage& param)
{
    IdolStageController::Start(param);
    Messenger::AddListener(ClientIdol::Notify_idolRefreshCharacterCount, {this, &IdolCombinationController::RefreshAllCharacter});
}

std::vector<u32> IdolCombinationController::Members() const
{
    std::vector<u32> members;
    if (const Shared<ClientIdolGroupInfo> group = ClientIdol::Singleton().m_groupInfo)
        for (const auto& [roleId, member] : group->memberDic)
            members.push_back(roleId);
    return members;
}

Task<> IdolCombinationController::LoadOther()
{
    const ModelAssetItem& model = m_loads.Add(New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, "dabai"));
    m_loads.Start();
    co_await m_loads.Ended();
    // Without the model or the stage m_dabai stays empty, which the camera methods check.
    // Otherwise the figure waits hidden until PlayCamAnimation.
    if (!model.Prefab() || !StageRoot())
        co_return;
    SceneObject& figure = Instantiate(*model.Prefab(), StageRoot());
    figure.SetLayerOfTree(kIdolLayer);
    m_dabai = &figure.Add<Guider>();
    figure.SetActive(false);
}

/// All avatars stand at the same point. The pose of each one brings its place.
void IdolCombinationController::Pose(IdolPlayerData& member)
{
    member.character->LoadShadow();
    const ClientIdol& idol = ClientIdol::Singleton();
    if (idol.IsHadGroup())
        member.character->PlayLoopAnim(idol.GetGetCombinationPostNameByRoleId(member.m_look->roleId));
}

// ---- The throne

std::vector<u32> IdolThroneController::Members() const
{
    std::vector<u32> members;
    if (const Shared<IdolThroneInfo> throne = ClientIdol::Singleton().throneInfo)
        for (const IdolThroneBtnsItem& seat : throne->m_ListIdolThroneBtnsItem)
            members.push_back(seat.roleId);
    return members;
}

void IdolThroneController::Pose(IdolPlayerData& member)
{
    const Shared<IdolThroneInfo> throne = ClientIdol::Singleton().throneInfo;
    const i32* const seat = throne ? throne->m_DicRoleRank.Find(member.m_look->roleId) : nullptr;
    // A member without a rank gets no throne animation and stays at the stage's origin, where
    // AsyncLoadCharacter put it.
    if (!seat)
        return;
    member.character->SetIsUseCharacterEmotion(true);
    member.character->PlayIdolThroneAnim(*seat);
}

Vec3 IdolThroneController::GetChairScreenPosByIndex(int index) const
{
    // The index is part of the child's name: 1 looks for Chair/Chair_1. A missing stage, chair or
    // camera gives zero.
    const SceneObject* const chair = StageRoot() ? StageRoot()->Child(Format("Chair/Chair_{0}", index)) : nullptr;
    return chair && StageCamera() ? StageCamera()->WorldToScreen(chair->Position()) : Vec3(0);
}
