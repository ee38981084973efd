/*
 * Gives the four idol modes a common round on the playoff stage, each with its own kind of play.
 * On top of the usual course it adds cameras of the stage for the opening, the show time and the
 * end, and a closing scene for the champion. The cameras are looked up once the stage has loaded,
 * and one is switched on by turning the dance camera off and pointing the dancers' labels at the
 * new one. The results start a coroutine that places the dancers, raises the winner and at last
 * opens the settlement.
 */
#include "client/idol/rounds/IdolDance.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/arrows/audition/AuditionDance.h"
#include "client/dance/arrows/dynamic/DynamicDance.h"
#include "client/dance/bubble/BubbleDance.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEnd.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/show/DanceCameraControl.h"
#include "client/dance/track/TrackDance.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioManager.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"

namespace Dance {

struct IdolBubbleDance : IdolDance {
    IdolBubbleDance() : IdolDance(eDanceGameMode::IdolBubble, New<BubblePlay>()) {}
};
DANCE_ROUND(IdolBubbleDance, IdolBubble)

struct IdolAuditionDance : IdolDance {
    IdolAuditionDance() : IdolDance(eDanceGameMode::IdolAudition, New<AuditionPlay>()) {}
};
DANCE_ROUND(IdolAuditionDance, IdolAudition)

struct IdolDynamicDance : IdolDance {
    IdolDynamicDance() : IdolDance(eDanceGameMode::IdolDynamic, New<DynamicPlay>()) {}
};
DANCE_ROUND(IdolDynamicDance, IdolDynamic)

struct IdolTrackDance : IdolDance {
    IdolTrackDance() : IdolDance(eDanceGameMode::IdolTrack, New<TrackPlay>()) {}
};
DANCE_ROUND(IdolTrackDance, IdolTrack)

// ---- The stage and its cameras

Task<bool> IdolDance::LoadStage()
{
    // The name has to be set before the base class loads the stage by it.
    m_danceParam.StageName = IdolStageNameDefinition::IdolPlayoffStage;
    return ModeDance::LoadStage();
}

void IdolDance::LoadStageFinish()
{
    ModeDance::LoadStageFinish();
    m_danceCenter = m_stageObj->Child("wutai");
    // A camera that the stage lacks leaves its member null, and StartNewCameraAnimation then does
    // nothing, so the dance camera stays on. Those found are switched off until their moment
    // comes.
    const std::pair<Ref<SceneObject> IdolDance::*, std::string_view> cameras[] = {
        {&IdolDance::m_idolCameraInStart, "camera_start"}, {&IdolDance::m_idolCameraInShowTime, "camera_showtime"},
        {&IdolDance::m_idolCameraInEnd, "camera_end"}};
    for (const auto& [member, name] : cameras)
        if (SceneObject* camera = m_stageObj->Child(name)) {
            this->*member = camera;
            camera->SetActive(false);
        }
}

void IdolDance::StartNewCameraAnimation(SceneObject* object)
{
    Camera* const camera = object ? object->Get<Camera>() : nullptr;
    if (!camera)
        return;
    // The new camera takes over the layers and the order of the dance camera, so it shows the same
    // things in the same place among the cameras.
    camera->m_layers = DanceCamera().m_layers;
    camera->m_order = DanceCamera().m_order;
    object->SetActive(true);
    SwitchCamera(*camera, false);
}

void IdolDance::EndNewCameraAnimation(SceneObject* object)
{
    // A camera that is not running is left alone, so this may be called repeatedly. Without the
    // check such a call would turn the dance camera on again while another camera of the stage is
    // running.
    if (!object || !object->ActiveSelf())
        return;
    SwitchCamera(DanceCamera(), true);
    object->SetActive(false);
}

// This turns just the dance camera on or off; the callers switch the stage's camera through its
// object. What floats above the dancers has to follow the camera that is in use.
void IdolDance::SwitchCamera(Camera& camera, bool isStageCamera)
{
    DanceCamera().SetEnabled(isStageCamera);
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->ChangeTopUICamera(camera);
}

void IdolDance::EnableCameraMove(bool enable)
{
    if (!m_cameraCtrl)
        return;
    // Turning the movement off also ends a show-time camera that is running. Turning it on does
    // not bring that camera back before the next show time.
    m_cameraCtrl->ChooseCameraMove(enable);
    if (!enable)
        EndNewCameraAnimation(m_idolCameraInShowTime.Get());
}

void IdolDance::LoadOpeningShow()
{
    if (ClientSetting::Singleton().IsOpenCameraMove())
        StartNewCameraAnimation(m_idolCameraInStart.Get());
    // The usual opening comes three seconds later even if the moving cameras are turned off, so
    // the setting does not change the timing.
    m_life.Run(CameraMoveInStart());
}

Task<> IdolDance::CameraMoveInStart()
{
    co_await Seconds(3);
    ModeDance::LoadOpeningShow();
}

void IdolDance::CameraBeginMove()
{
    // The opening camera must give way first, or the base class would move a dance camera that is
    // turned off.
    EndNewCameraAnimation(m_idolCameraInStart.Get());
    ModeDance::CameraBeginMove();
}

void IdolDance::BeginShowTime()
{
    ModeDance::BeginShowTime();
    if (ClientSetting::Singleton().IsOpenCameraMove())
        StartNewCameraAnimation(m_idolCameraInShowTime.Get());
}

void IdolDance::QuitShowTime()
{
    ModeDance::QuitShowTime();
    EndNewCameraAnimation(m_idolCameraInShowTime.Get());
}

// ---- The champion

void IdolDance::ShowResults(const std::vector<DancingResult>& results)
{
    const RoundResults outcome(results, m_danceParam);
    outcome.m_info->isWin = true;
    outcome.m_info->rewardList = m_rewardList;
    outcome.m_info->musicData = musicData();
    // If nobody is in first place, or that dancer is no longer there, the first dancer on the list
    // stands in. Without dancers the winner stays null, which the coroutine allows for.
    const auto best = std::ranges::find(results, 1, &DancingResult::m_nPlace);
    Ref<DancerController> first = best == results.end() ? nullptr : FindDancer(best->m_nRoleID);
    if (!first && !m_dancers.empty())
        first = m_dancers.front().get();
    Messenger::Broadcast(MessengerEventDef::DanceShowLight);
    m_life.Run(SetPlayerEndPosAndCenterUp(first, outcome.m_info));
}

/// The clips part the dancers, who all stand in the centre.
void IdolDance::PlayIdolEndAnim(const DancerController* winner)
{
    using A = AnimationDefine;
    constexpr float kForever = std::numeric_limits<float>::max();
    constexpr std::string_view kOthers[] = {A::idol_End_02, A::idol_End_04, A::idol_End_03};
    std::size_t next = 0;
    for (const Own<DancerController>& dancer : m_dancers) {
        const bool isWinner = dancer.get() == winner;
        // There are clips for three others; a further one keeps its present animation. The loop
        // goes on because the winner may still follow. If the second of four dancers wins, the
        // first, third and fourth get idol_End_02, idol_End_04 and idol_End_03.
        if (!isWinner && next == std::size(kOthers))
            continue;
        if (dancer->playerDanceCtrl)
            dancer->playerDanceCtrl->EndDance();
        dancer->PlayModelLoopAnim(isWinner ? A::idol_End_01 : kOthers[next++], kForever);
    }
}

Task<> IdolDance::SetPlayerEndPosAndCenterUp(Ref<DancerController> first, Shared<SettlementInfo> info)
{
    constexpr int kFramesToRise = 200;
    constexpr float kRiseInFrame = 0.005f;
    constexpr double kEndCameraSeconds = 7;
    co_await Seconds(0.4);
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->SetLocalPosition(Vec3(0));
    Messenger::Broadcast(MessengerEventDef::HideAllToggleBtn);
    // The show-time camera has to end before the last one starts, since ending it turns the dance
    // camera on again.
    EndNewCameraAnimation(m_idolCameraInShowTime.Get());
    if (ClientSetting::Singleton().IsOpenCameraMove()) {
        StartNewCameraAnimation(m_idolCameraInEnd.Get());
    } else {
        m_cameraCtrl->EnableCameraMove(false);
        SceneObject& camera = DanceCamera().Object();
        camera.SetLocalPosition(camera.LocalPosition() + Vec3(0, 0, 2));
    }
    // The seven seconds begin before the clips and the rise, so both count towards them. At 60
    // frames a second the rise takes about 3.3 seconds and the wait below fills the rest; at 25 it
    // takes 8 seconds and the wait is over at once.
    const double end = Clock::Time() + kEndCameraSeconds;
    PlayIdolEndAnim(first.Get());
    co_await Seconds(0.6);
    AudioManager::PlayAudio("idolplayofffinish", eAudioChannel::Sound_UI);
    const bool isRaised = ClientSetting::Singleton().IsOpenScene() && m_danceCenter;
    const Vec3 step(0, kRiseInFrame, 0);
    // The rise goes by frames and not by time: 200 steps of 0.005 lift the centre by 1 in total.
    // It is left out if the scene is turned off or the stage has no such centre.
    for (int frame = 0; isRaised && frame < kFramesToRise; ++frame) {
        m_danceCenter->SetLocalPosition(m_danceCenter->LocalPosition() + step);
        // The winner's model gets the same step as the centre, so the two rise together.
        if (first && first->ModelTrans())
            first->ModelTrans()->SetLocalPosition(first->ModelTrans()->LocalPosition() + step);
        co_await NextFrame();
    }
    co_await Until([&] { return Clock::Time() > end; });
    Messenger::Broadcast(MessengerEventDef::DanceEndResult);
    OpenSettlementWnd(info);
}

} // namespace Dance
