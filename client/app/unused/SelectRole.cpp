/*
 * Loads a stage and its characters, then turns taps into close-ups. Start launches LoadAssets,
 * which brings the stage, then the characters, and opens the window once all of them have reported
 * back; m_isLoadCharacter marks that moment, and Update and new close-ups wait for it. The chosen
 * role's number is kept outside the scene object and links the tap handler, the clips and Update.
 * PlayCharacterAni leaves the length of a presentation in m_currWaitTime, and Update counts up to
 * it. Dispose ends the tasks and resets the loading state.
 */
#include "client/app/unused/SelectRole.h"

#include <algorithm>

#include "client/app/role/RoleEvents.h"
#include "client/app/role/StageFailure.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/avatar/Player.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"

namespace SelectRole {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;
using NewPlayer::Player;

namespace {

/// A role's number is its model index too. Its clips take it to its own place on the stage.
struct Role {
    const char *m_standing, *m_presentation, *m_after;
    Vec3 m_position;
};
constexpr Role kRoles[SelectRole::roleCount] = {
    {"10025_01", "10025_02", "10025_03", {0, -0.13f, 0}},
    {"10026_01", "10026_02", "10026_03", {0, -0.06f, 0}},
    {"50025_01", "50025_02", "50025_03", {0.05f, 0, 0}},
    {"50026_01", "50026_02", "50026_03", {0, -0.13f, 0}},
};

constexpr std::string_view kStageName = "XuanRenJieMian";
constexpr float kLongestRay = 500;
constexpr float kMaxVolume = 0.8f; // to which the music comes back
constexpr float kVolumeStep = 0.05f; // in a frame

struct Selected {
    u32 m_role = 0;
};

// Guards each use of role - 1 as an index: 1 to 4 pass, while 0, meaning no role, does not. The
// wide parameter takes both the unsigned and the signed role numbers unchanged.
bool IsRole(i64 number) { return number >= 1 && number <= SelectRole::roleCount; }

} // namespace

u32 SelectRole::currSelectRoleIndex() { return Single<Selected>().m_role; }

SelectRole::SelectRole() = default;
SelectRole::~SelectRole() = default;

// ---- Coming and going

void SelectRole::Start()
{
    Messenger::AddListener(MessengerEventDef::RaySelectRoleUI, {this, &SelectRole::OnClickRay});
    Messenger::AddListener(MessengerEventDef::SelectRole_CameraGoback, {this, &SelectRole::CameraGoback});
    m_stageRoot = &Quovella::QVDanceRoot::Singleton().Object();
    m_isCameraKeepNear = false;
    m_life.Run(LoadAssets(), TaskHost::UI);
}

Task<> SelectRole::LoadAssets()
{
    // Set before the loading window opens, so that a Dispose in the middle of loading knows it has
    // to close it.
    m_isLoading = true;
    UIMessageMgr::ShowLoadingWnd(50, true);
    co_await NextFrame();
    UIManager::CleanAllWnd();
    m_stageAsset = New<StageAssetItem>(ModelAssetHelp::SubFolder_Stage, kStageName);
    m_stageAsset->Load();
    // Failure must end the wait as well, or a stage that never completes would hold the loading
    // screen for good.
    co_await Until([this] { return m_stageAsset->IsLoadComplete() || m_stageAsset->IsFailed(); });
    if (LoadStageComplete()) {
        LoadCharacter();
        co_await Until([this] { return m_isLoadCharacter || std::ranges::any_of(m_characterArray, &Player::IsFailed); });
    }
    // Covers both ways to fail: a stage that is unusable, and a character that could not be
    // loaded.
    if (!m_isLoadCharacter) {
        Dispose();
        LeaveFailedStage(kStageName);
        co_return;
    }
    m_isLoading = false;
    UIMessageMgr::ShowLoadingWnd(75, true);
    // The window opens in a task of its own, so the progress goes on to 100 without waiting for
    // it.
    m_life.Run(LoadUI(), TaskHost::Feature);
    UIMessageMgr::ShowLoadingWnd(100, true);
}

Task<> SelectRole::LoadUI() { return UIManager::OpenAsync(UIFlag::ui_create_role); }

bool SelectRole::LoadStageComplete()
{
    if (m_stageAsset->IsFailed())
        return false;
    m_lightObject = &AppInterface::GetRoomModule().GetRoomLight(*m_stageRoot, 0.7f);
    m_MainCamera = Camera::Main(); // before the stage brings a camera of its own
    if (m_MainCamera)
        m_MainCamera->SetEnabled(false);

    m_stageObject = &Instantiate(*m_stageAsset->Prefab(), m_stageRoot.Get());
    m_stageObject->SetLocalPosition(Vec3(0));
    m_stageObject->SetLocalAngles(Vec3(0));
    m_stageObject->SetLocalScale(Vec3(1));
    m_characterRoot = m_stageObject->Child("Default/XuanRenJieMian");
    if (const SceneObject* holder = m_stageObject->Child("Default/XuanRenJieMian/Camera001"))
        m_cameraAnimation = holder->Get<Animation>();

    SceneObject& speaker = SceneObject::Create("AudioSource");
    speaker.SetPosition({3.59f, 1.06f, -5.62f});
    m_MusicAudio = &speaker.Add<AudioSource>();
    m_CharacterAudio = &speaker.Add<AudioSource>();
    m_MusicAudio->SetClip(Assets::Builtin<SoundClip>("Music/creatrole"));
    m_MusicAudio->SetLoops(true);
    m_MusicAudio->Play();
    // Without the characters' parent object the stage is of no use. The main camera is already off
    // by then; the caller's Dispose turns it on again.
    return static_cast<bool>(m_characterRoot);
}

void SelectRole::LoadCharacter()
{
    for (u32 slot = 0; slot < roleCount; ++slot) {
        const Role& role = kRoles[slot];
        const std::vector<std::string> clips{
            role.m_standing, role.m_presentation, role.m_after, std::string(AnimationDefine::idle)};
        // Slots count from 0 and roles from 1, so slot 2 loads role 3.
        m_characterArray[slot] = New<Player>(slot + 1, clips);
        m_characterArray[slot]->BeginLoad({this, &SelectRole::LoadCharacterCallback}, {}, {}, false, nullptr);
    }
}

void SelectRole::LoadCharacterCallback()
{
    // Each character calls this once loaded. The first three calls only count; the fourth sets up
    // all of them together. The count has to start at 0, which Dispose restores for another Start.
    if (++m_loadedRoleCount < roleCount)
        return;
    m_isLoadCharacter = true;
    for (u32 slot = 0; slot < roleCount; ++slot) {
        Player& character = *m_characterArray[slot];
        character.DropState();
        character.PlayCommonAnim(kRoles[slot].m_standing);
        SceneObject& body = *character.gameObject;
        // OnClickRay casts its ray against this layer only, so a body left on another one could
        // not be tapped.
        body.SetLayer(static_cast<int>(CameraLayer::Character));
        body.SetParent(m_characterRoot.Get());
        body.SetLocalAngles(Vec3(1));
        body.SetLocalScale(Vec3(1));
        body.SetLocalPosition(kRoles[slot].m_position);
        // The name is data: OnClickRay parses it back into the role number, so slot 0 must be
        // called "1".
        body.SetName(std::to_string(slot + 1));
    }
}

void SelectRole::Dispose()
{
    // The tasks end first, so that none goes on with the objects removed below.
    m_life.End();
    if (std::exchange(m_isLoading, false))
        UIMessageMgr::HideLoadingWnd(); // its bar would never get full
    // Cleared along with the characters, because Update and OnClickRay take this flag as proof
    // that the array is filled.
    m_isLoadCharacter = false;
    m_loadedRoleCount = 0;
    m_currWaitTime = m_timeCount = 0;
    m_characterArray = {};
    m_stageAsset.reset();
    Destroy(m_lightObject.Get());
    Destroy(m_stageObject.Get());
    if (const Ref<Camera> camera = std::exchange(m_MainCamera, nullptr); camera)
        camera->SetEnabled(true);
    // Both audio sources sit on this one object, so the voice goes with the music.
    if (m_MusicAudio)
        Destroy(&m_MusicAudio->Object());
    m_voices = {};
}

// ---- Close-ups

void SelectRole::Update()
{
    if (!m_isLoadCharacter)
        return;
    for (const Own<Player>& character : m_characterArray)
        character->Update();
    if (m_currWaitTime == 0)
        return;
    m_timeCount += Clock::UnscaledDelta();
    if (m_timeCount < m_currWaitTime)
        return;
    // Resetting both makes the follow-up clip start once and lets the next presentation count from
    // zero. For role 2 with a clip of 2.5 seconds, "10026_03" starts in the first frame at or past
    // 2.5.
    m_currWaitTime = m_timeCount = 0;
    if (const u32 role = currSelectRoleIndex(); IsRole(role))
        m_characterArray[role - 1]->PlayCommonAnim(kRoles[role - 1].m_after);
}

void SelectRole::PlayCharacterAni()
{
    // Everyone goes back to standing first, which also ends an earlier presentation. When
    // CameraGoback calls this the role is already 0, so nothing more happens.
    for (u32 slot = 0; slot < roleCount; ++slot)
        m_characterArray[slot]->PlayCommonAnim(kRoles[slot].m_standing);
    const u32 role = currSelectRoleIndex();
    if (!IsRole(role))
        return;
    Player& character = *m_characterArray[role - 1];
    character.PlayCommonAnim(kRoles[role - 1].m_presentation);
    // Read after the presentation has been started, since the length wanted is that of the current
    // clip. Without a state the wait stays 0 and Update starts no follow-up.
    if (const AnimationState* state = character.CurrentAnimState())
        m_currWaitTime = state->Length();
}

void SelectRole::OnClickRay(const Ray& ray)
{
    // In close-up a tap means going back, wherever it lands.
    if (m_isCameraKeepNear)
        return CameraGoback();
    if (!m_isLoadCharacter) // the stage's colliders are there before them
        return;
    const std::optional<RaycastHit> hit = Physics::Raycast(ray, kLongestRay, LayerMask({CameraLayer::Character}));
    // No hit and a name that is not a number both end up as no role, and the tap is ignored.
    const std::optional<u32> role = hit ? Parse<u32>(hit->m_object->Name()) : std::nullopt;
    if (!role || *role == currSelectRoleIndex())
        return;
    m_isCameraKeepNear = true;
    Single<Selected>().m_role = *role;
    if (m_cameraAnimation)
        m_cameraAnimation->CrossFade(Format("xiangji_0{0}", *role));
    PlayCharacterAni();
    Messenger::Broadcast(MessengerEventDef::SelectRole_RefershCancelBtnState, true);
}

void SelectRole::CameraGoback()
{
    if (!m_isCameraKeepNear || !m_cameraAnimation)
        return;
    // The number is cleared before PlayCharacterAni reads it, so that all return to standing, but
    // the old one is still needed for the camera's clip: role 2 gives "xiangji_02_tuihui".
    const u32 role = std::exchange(Single<Selected>().m_role, 0);
    if (role == 1)
        m_life.Run(YiledPlayAudio(), TaskHost::Feature);
    m_cameraAnimation->CrossFade(Format("xiangji_0{0}_tuihui", role));
    PlayCharacterAni();
    m_isCameraKeepNear = false;
    // Time left over from an interrupted presentation would cut the next one short, as
    // PlayCharacterAni sets only the length.
    m_currWaitTime = m_timeCount = 0;
    Messenger::Broadcast(MessengerEventDef::SelectRole_RefershCancelBtnState, false);
}

// ---- Music and voices

Task<> SelectRole::YiledPlayAudio()
{
    co_await Seconds(0.3);
    // The source is checked again after each pause, because it may be gone by then. From silence
    // to 0.8 takes about sixteen frames, so the duration follows the frame rate.
    while (m_MusicAudio && m_MusicAudio->m_volume < kMaxVolume) {
        m_MusicAudio->SetVolume(m_MusicAudio->m_volume + kVolumeStep);
        co_await NextFrame();
    }
}

Task<> SelectRole::FadeMusicOut()
{
    while (m_MusicAudio && m_MusicAudio->m_volume > 0) {
        m_MusicAudio->SetVolume(m_MusicAudio->m_volume - kVolumeStep);
        co_await NextFrame();
    }
}

Task<> SelectRole::YiledStopAudio()
{
    co_await Seconds(2);
    co_await FadeMusicOut();
}

Task<> SelectRole::YiledPlayCharacterAudio(float delay, int role)
{
    co_await Seconds(delay);
    // The voice waits until the music is silent. A number that is no role still fades the music,
    // as it is checked only afterwards.
    co_await FadeMusicOut();
    if (!IsRole(role) || !m_CharacterAudio)
        co_return;
    // A reference into the array, so that the clip loaded below is kept for the next time.
    Shared<const SoundClip>& voice = m_voices[role - 1];
    if (!voice)
        voice = Assets::Builtin<SoundClip>(Format("Music/character_cv_{0}", role));
    m_CharacterAudio->SetClip(voice);
    m_CharacterAudio->Play();
}

} // namespace SelectRole
