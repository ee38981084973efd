/*
 * Builds the scene behind role creation and shows one dressed model in it. LoadAsset loads the
 * stage, hangs two models on its dancing anchors and plays an intro, at whose end the camera
 * controller is created. ResetPlayer needs that controller and throws before it exists. Each
 * chosen card then dresses one model, and a task in m_change moves it to the middle once it has
 * arrived. Release ends that task before the models go, because the task works on them through
 * plain pointers.
 */
#include "client/app/role/QVCreateRoleStage.h"

#include "client/app/role/Director_CreateRole.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/items/KnownModel.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/scene/LightFollowCamera.h"
#include "client/figures/avatar/Player.h"
#include "client/room/camera/QVCameraController.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/widgets/effects/BlurEffects.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"

namespace Quovella {

using Modules::UI::UIMessageMgr;
using NewPlayer::Player;

namespace {

constexpr u8 kBoy = 0, kGirl = 1;
constexpr Vec3 kPlace{456, 0, 0}; // far from whatever else stands in the scene
constexpr float kStageShare = 80; // of the loading screen's bar
constexpr float kDegreesPerPixel = 0.5f;
constexpr float kLowest = 0.8f, kHighest = 2; // of the point that the camera looks at

Animation* ClipsOf(const SceneObject& stage, std::string_view child)
{
    const SceneObject* found = stage.Child(child);
    return found ? found->Get<Animation>() : nullptr;
}

void PlayFast(Animation& clips, std::string_view name)
{
    clips.Play(name);
    // The speed belongs to the clip's state, which is looked up after Play. At 1.3 a clip of 13
    // seconds is over in 10; without a state it keeps its own speed.
    if (AnimationState* state = clips.State(name))
        state->m_speed = QVCreateRoleStage::AnimSpeed;
}

// Holds the model by reference, so the model must outlive the wait. Done does not mean loaded:
// LoadModels still asks IsFailed afterwards.
Until Arrival(const Player& model)
{
    return Until([&model] { return model.IsDone(); });
}

} // namespace

/* static */ u32 QVCreateRoleStage::GetModelIndex(u8 sex) { return KnownModel(sex == kGirl ? 3 : 1, static_cast<Sex_Type>(sex)); }

/* static */ std::vector<u32> QVCreateRoleStage::GetCloth(u8 sex)
{
    const Config_t_game_config& config = Config_t_game_config::Singleton();
    return GameHelper::ParseUIntArray(sex != kBoy ? config.CreatFemaleDancers : config.CreatMaleDancers);
}

QVCreateRoleStage::QVCreateRoleStage() = default;
QVCreateRoleStage::~QVCreateRoleStage() = default;

// ---- Loading and the intro

Task<bool> QVCreateRoleStage::LoadAsset()
{
    // Stays true when a step below fails, which tells Release that the loading screen is still up
    // and has to be hidden.
    m_isLoading = true;
    const bool hasStage = co_await LoadStage();
    UIMessageMgr::HideMsgWaitImmediate(); // the login left it up
    if (!hasStage)
        co_return false;
    const bool hasModels = co_await LoadModels();
    if (!hasModels)
        co_return false;
    // Cleared before the bar is set to 100, so a Release during the intro leaves the loading
    // screen alone.
    m_isLoading = false;
    UIMessageMgr::ShowLoadingWnd(100, true);
    co_await PlayIntro();
    co_return true;
}

Task<bool> QVCreateRoleStage::LoadStage()
{
    UIMessageMgr::ShowLoadingWnd(0, true);
    m_assetStage = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, StageName);
    m_assetStage->Load();
    while (!m_assetStage->IsLoadComplete()) {
        if (m_assetStage->IsFailed())
            co_return false;
        // A PercentComplete of 0.5 puts the bar at 40. The stage can fill it up to 80, and the
        // rest is left for the models.
        UIMessageMgr::ShowLoadingWnd(m_assetStage->PercentComplete() * kStageShare, true);
        co_await NextFrame();
    }
    m_stageObj = &Instantiate(*m_assetStage->Prefab());
    m_stageObj->SetPosition(kPlace);
    m_stageObj->SetLocalAngles(Vec3(0));
    m_stageObj->SetActive(true);
    AudioSource& music = m_stageObj->Add<AudioSource>();
    music.SetClip(Assets::Builtin<SoundClip>("Music/creatrole"));
    AudioManager::Follow(music, eAudioChannel::BGM);
    music.SetLoops(true);
    music.Play();
    m_animDanceMan = ClipsOf(*m_stageObj, "man");
    m_animDanceWoman = ClipsOf(*m_stageObj, "woman");
    m_animCamera = ClipsOf(*m_stageObj, "cam");
    // A stage that lacks an anchor, its clips or the camera counts as failed here. LoadModels and
    // PlayIntro rely on this and use all of them without a check.
    co_return m_animDanceMan&& m_animDanceWoman&& m_animCamera && m_animCamera->Object().GetBelow<Camera>();
}

Task<bool> QVCreateRoleStage::LoadModels()
{
    // The models load one after the other: the girl's load begins only when the boy has arrived
    // without failure.
    m_boy = CreateModel(m_animDanceMan->Object(), kBoy);
    co_await Arrival(*m_boy);
    if (m_boy->IsFailed())
        co_return false;
    UIMessageMgr::ShowLoadingWnd(kStageShare, true);
    m_girl = CreateModel(m_animDanceWoman->Object(), kGirl);
    co_await Arrival(*m_girl);
    co_return !m_girl->IsFailed();
}

Own<Player> QVCreateRoleStage::CreateModel(SceneObject& anchor, u8 sex)
{
    const u32 modelIndex = GetModelIndex(sex);
    Own<Player> model = New<Player>(modelIndex, std::vector{std::string(AnimationDefine::idle)});
    // The capture refers to the Player itself and not to the local Own, so it stays valid when the
    // Own is returned to the caller.
    const auto hang = [&player = *model, place = Ref(&anchor), sex] {
        SceneObject& body = *player.gameObject;
        body.SetParent(&*place);
        body.SetLocalPosition(Vec3(0));
        body.SetLocalAngles(Vec3(1));
        body.SetLocalScale(Vec3(1));
        body.SetName(sex != kBoy ? "D_woman" : "D-man"); // as the anchors' clips call them
        CommonFunc::SetLayer(body, place->Layer());
        // While the model hangs on its anchor, the anchor's clip moves it. Present switches the
        // model's own animation on again.
        if (Animation* own = player.CharacterAim())
            own->SetEnabled(false);
    };
    model->BeginLoad(m_life(hang), {QVPinchFace::GetDefaultFashionData(modelIndex)},
        NewPlayer::DiscolorCustomData::Of(GetCloth(sex), {}), false, nullptr);
    return model;
}

Task<> QVCreateRoleStage::PlayIntro()
{
    PlayFast(*m_animDanceWoman, "woman");
    PlayFast(*m_animDanceMan, "man");
    PlayFast(*m_animCamera, "camera");
    const Ref<Camera> camera = m_animCamera->Object().GetBelow<Camera>();
    // Added in the off state; SetIsEnableRenderBlur reaches it later through m_renderBlur.
    m_renderBlur = &camera->Object().Add<GaussianBlurRenderer>();
    SetIsEnableRenderBlur(false);
    LightFollowCamera::InitUIModelLight(m_stageObj->Child("light"), camera.Get());

    // The camera's clip alone decides when the intro ends; both dancers are switched to idle at
    // that moment, wherever their clips are.
    co_await Until([this] { return !m_animCamera->IsPlaying(); });

    m_animDanceWoman->Play("idle");
    m_animDanceMan->Play("idle");
    // The clip is switched off and the camera leaves its anchor before the controller is added, so
    // that nothing else moves the camera from then on.
    m_animCamera->SetEnabled(false);
    camera->Object().SetParent(m_stageObj.Get());
    m_cam = &camera->Object().Add<QVCameraController>();
    ResetPlayerCam();
}

// Sets the opening view only. The controller gets its Target later, when Present has a figure to
// show.
void QVCreateRoleStage::ResetPlayerCam()
{
    m_cam->SetMouseX(180);
    m_cam->SetMouseY(0);
    m_cam->SetDistance(3.5f);
    m_cam->SetOffset({0, 1.41f});
    m_cam->CanLookUpAndDown = true;
    m_cam->ClearSmoothData();
    m_cam->SmoothPosFactor = 0.03f;
}

// ---- The chosen card

Player& QVCreateRoleStage::ResetPlayer(Row<Item_t_america_create_role_clothes> card)
{
    // The controller is the last thing that PlayIntro makes, so its presence proves that the
    // stage, the clips and both models are there too.
    if (!m_cam)
        throw std::logic_error("a card was chosen before the end of the stage's intro");
    Player& chosen = Director_CreateRole::GetSexType(card) != kBoy ? *m_girl : *m_boy;
    chosen.ChangeAllCostume(Director_CreateRole::GetClothes(card));
    chosen.PinchFace->SrcData = {Director_CreateRole::GetPinchFaceData(card)};
    chosen.PinchFace->RevertAll();
    // Ends a presentation that still waits for an earlier card. If a girl's card is followed
    // quickly by a boy's, only the boy's goes on, and the girl cannot step in late.
    m_change.End();
    m_change.Run(Present(&chosen));
    return chosen;
}

/// Whoever stands there makes way when the chosen one is dressed.
Task<> QVCreateRoleStage::Present(Player* chosen)
{
    // Nothing is moved or hidden before this wait is over, so the stage does not stand empty while
    // the outfit loads.
    co_await Arrival(*chosen);
    // Both models leave their anchors for the stage's root, to which PlayerPos is relative, and
    // move by their own animation from now on. For later cards this changes nothing more.
    for (Player* model : {m_girl.get(), m_boy.get()}) {
        model->gameObject->SetParent(m_stageObj.Get());
        if (Animation* own = model->CharacterAim())
            own->SetEnabled(true);
    }
    m_animDanceWoman->SetEnabled(false);
    m_animDanceMan->SetEnabled(false);

    m_selectedPlayer = chosen;
    chosen->gameObject->SetLocalPosition(PlayerPos);
    chosen->gameObject->SetLocalScale(Vec3(PlayerScele));
    chosen->gameObject->SetLocalAngles(Vec3(0));
    // An earlier card may have hidden this model when the other one was chosen.
    chosen->gameObject->SetActive(true);
    Player& other = chosen == m_girl.get() ? *m_boy : *m_girl;
    // The hidden model keeps no outfit; ResetPlayer dresses it anew when one of its cards is
    // chosen.
    other.PutOffAllCostume();
    other.gameObject->SetActive(false);
    PlayAnim();
    m_cam->Target = chosen->gameObject;
}

void QVCreateRoleStage::PlayAnim()
{
    // The call is Range(1, 4). The added 1 makes up for an upper bound that is itself left out, so
    // the names run from create_role_1 to create_role_3.
    m_selectedPlayer->PlayCommonAnim(Format("create_role_{0}", Random::Range(1, MaxHelloAnimCount + 1)));
}

void QVCreateRoleStage::RotatePlayer(float dx, float dy)
{
    if (!m_selectedPlayer)
        return;
    // The larger part of the drag wins, and a tie counts as vertical. A drag of (10, 4) turns the
    // model by -5 degrees; (4, 10) or (4, 4) moves the camera's point between 0.8 and 2.
    if (std::abs(dx) <= std::abs(dy))
        return m_cam->MoveCamUpAndDown(dy, kLowest, kHighest);
    SceneObject& body = *m_selectedPlayer->gameObject;
    body.SetLocalRotation(body.LocalRotation() * RotationOf({0, -dx * kDegreesPerPixel, 0}));
}

void QVCreateRoleStage::SetIsEnableRenderBlur(bool value)
{
    // There is no renderer before the intro has begun, and the call then has no effect.
    if (m_renderBlur)
        m_renderBlur->SetEnabled(value);
}

void QVCreateRoleStage::Update()
{
    if (m_selectedPlayer)
        m_selectedPlayer->Update();
}

void QVCreateRoleStage::Release()
{
    // The exchange clears the flag, so a second Release does not hide a loading screen that
    // someone else has put up.
    if (std::exchange(m_isLoading, false))
        UIMessageMgr::HideLoadingWnd(); // its bar would never get full
    m_change.End();
    // Cleared before the models go, so that Update and RotatePlayer find nothing instead of a dead
    // model.
    m_selectedPlayer = nullptr;
    m_girl.reset();
    m_boy.reset();
    m_assetStage.reset();
    Destroy(m_stageObj.Get()); // and all else that is referred to here
}

} // namespace Quovella
