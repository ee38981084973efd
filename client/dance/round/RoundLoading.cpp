// The way of a round from its start to the end of the opening show.
#include "client/assets/EffectNameDefine.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/DeviceGradeJudge.h"
#include "client/dance/dancers/FootEffectController.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/dance/round/RoundEnd.h"
#include "client/dance/show/DanceCameraControl.h"
#include "client/dance/show/OpeningShowController.h"
#include "client/dance/show/ShowTimeController.h"
#include "client/dance/songs/BGMModule.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/CoupleTeam.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/ui/Localization.h"

namespace Dance {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;
using MusicTool::DanceBeatAnim;
using Quovella::QVDanceRoot;

namespace {

constexpr Color kBehindHiddenStage{0.07f, 0.04f, 0.17f, 1};
// One of these goes to GetRoomLight. For a stage listed in kStageLights, setStageLight then puts
// the preset's intensity in its place.
constexpr float kLightWithEffects = 0.6f, kLightWithoutEffects = 0.75f;

// The light of one stage, found by the exact stage name. Angles, intensity and colour go to the
// light object, and m_hasShadows goes to m_isLoadCharShadow.
struct StageLight {
    std::string_view m_stage;
    Vec3 m_angles;
    float m_intensity;
    Vec3 m_color; // 0 to 255
    bool m_hasShadows;
};
// A stage that is not listed here keeps the light as GetRoomLight returned it.
constexpr StageLight kStageLights[] = {
    {StageDefine::BaBanHua, {20, 148, 0}, 0.8f, {232, 232, 255}, false},
    {StageDefine::FengShuYeXia, {0, 155, 0}, 0.75f, {208, 208, 255}, true},
    {StageDefine::HeFengHongSan, {0, 155, 0}, 0.8f, {250, 210, 255}, true},
    {StageDefine::htys, {0, 155, 0}, 0.8f, {208, 214, 255}, false},
    {StageDefine::kejiyinyue, {0, 155, 0}, 0.8f, {240, 240, 255}, true},
    {StageDefine::LaoHuJi, {0, 155, 0}, 0.8f, {255, 255, 240}, false},
    {StageDefine::XiaoYuanLanQiu, {0, 145, 0}, 0.8f, {255, 255, 255}, true},
    {"NeonRooftop", {20, 155, 0}, 0.8f, {255, 255, 255}, true},
    {"MoonGarden", {20, 155, 0}, 0.8f, {255, 255, 255}, true},
    {"SunsetDeck", {20, 155, 0}, 0.8f, {255, 255, 255}, true},
    {"idodance", {20, 155, 0}, 0.8f, {255, 255, 255}, true},
};

/// Draws the clips that couples dance at the show times of a song, from the song's classes of dances.
std::vector<DanceBeatAnim> DrawCoupleDances(const Item_t_music& song)
{
    constexpr std::size_t kMostShowTimes = 5;
    Rows<Item_t_dance_classification> rows;
    // Pieces that are not a u16, and ids without a class, are skipped. A class that is listed
    // twice puts its rows in twice, which makes them likelier to be drawn.
    for (const std::string_view piece : Split(song.f_Dance, "|"))
        if (const std::optional<u16> id = Parse<u16>(piece))
            if (const auto* ofClass = Config_t_dance_classification::Singleton().configDic().Find(*id))
                rows.insert(rows.end(), ofClass->begin(), ofClass->end());

    std::vector<DanceBeatAnim> drawn;
    // The shuffled order makes the draw random, and taking each index once avoids repeating a row.
    // The first field counts the drawn clips: with three rows the result holds clips 0, 1 and 2,
    // and with eight rows it stops at 4.
    for (const i32 index : CommonFunc::GetRandomSequence(static_cast<i32>(rows.size())))
        if (drawn.size() < kMostShowTimes)
            drawn.push_back(
                {static_cast<i32>(drawn.size()), std::string(rows[index]->f_Leftname), std::string(rows[index]->f_Rightname)});
    return drawn;
}

} // namespace

BaseDance::BaseDance(eDanceGameMode mode) : m_danceModel(mode), m_song(New<DanceSong>()) {}
BaseDance::~BaseDance() = default;

SceneObject& BaseDance::DanceRoot() const { return QVDanceRoot::Singleton().Object(); }
Camera& BaseDance::DanceCamera() const { return QVDanceRoot::Singleton().MainCamera(); }
const Shared<MusicTool::MusicData>& BaseDance::musicData() const { return m_song->Chart(); }

// Prepares the state that the loading steps read, then starts LoadAsset. The type of the round,
// the teams and the boss must be settled before that, because the steps choose their assets by
// them.
void BaseDance::Start(const DanceParameter& param)
{
    UIManager::CleanLuaWnd();
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, false);
    AppInterface::GetBGMModule().GetBGM().SetActive(false);
    RegisterMessenger();

    // The loading goes on after this call, so the steps read this copy and not the caller's
    // parameter.
    m_danceParam = param;
    ClientRoom& room = ClientRoom::Singleton();
    m_teamType = room.CurrRoomInfo().teamType;
    m_checkKey = room.CurrRoomInfo().checkKey;
    // The player records are shared, so the couple's colour written here is seen by the other
    // holders of a record too. CoupleTeam works from the present colour, so a second pass would
    // start from the changed one.
    if (IsCoupleDance())
        for (const Shared<RoomPlayerData>& dancer : m_danceParam.DancePlayerDataList)
            dancer->TeamColor = Room::CoupleTeam(dancer->TeamColor, m_danceParam.DancePlayerDataList.size());
    // LoadBossEffect does nothing without this controller.
    if (Type() == eDanceGameType::StarBoss)
        m_starBossCtrl = New<StarBossController>(param.BossId);
    // LoadDanceAnimData looks for baby dancers only if this is set, so couple and idol rounds load
    // no baby clips and keep the usual camera.
    m_canBabyDance = !IsCoupleDance() && !IsIdolDance();
    if (IsIdolDance())
        room.AllowQuitHalfway(false);

    DanceRoot().SetActive(true);
    QVDanceRoot::Singleton().CameraController().Target = nullptr;
    DanceCamera().m_clear = ClearMode::Color;
    DanceCamera().m_background = kBehindHiddenStage;
    m_life.Run(LoadAsset());
}

// Takes the round from loading to BeginGame. It loads the scene, reports that it is ready, waits
// to enter the dance, plays the opening show and then waits for both the show and FinishLoading.
Task<> BaseDance::LoadAsset()
{
    // An exception leaves this false, so a step that throws and a step that returns false end in
    // the same FailLoading.
    bool isLoaded = false;
    try {
        isLoaded = co_await LoadScene();
    } catch (const std::exception& error) {
        Log::Error("the round cannot be loaded: {0}", error.what());
    }
    if (!isLoaded)
        co_return FailLoading();

    // Both listeners are in place before the progress of 100 is sent, so an event that answers it
    // is not missed. The flags stay set, so an event that comes before its wait still counts.
    Messenger::AddListener(MessengerEventDef::FullLoading, m_life([this] { m_isFullLoading = true; }));
    Messenger::AddListener(MessengerEventDef::FinishLoading, m_life([this] { m_isFinishLoading = true; }));
    // This limit spans two waits, the one for FullLoading and the one for m_isEnterDancing.
    LimitWaitForServer(m_awaitingServer);
    SendPreparingProgress(100, false);
    co_await Until([this] { return m_isFullLoading; });
    SendMsgWaitToStart();

    co_await Until([this] { return m_isEnterDancing; });
    // Players who quit during the loading are removed before the opening show is built. If the
    // round has ended by then, neither the show nor BeginGame follows.
    DeleteQuitHalfwayPlayer();
    if (m_isDanceEnd)
        co_return;
    UIMessageMgr::HideLoadingWnd();
    // The first limit ends here, because the same member serves the next one.
    m_awaitingServer.End();
    if (!ClientRoom::Singleton().isNewGuid) // The lesson of a guided first song takes as long as the player needs.
        LimitWaitForServer(m_awaitingServer);
    LoadOpeningShow();
    // The event and the end of the show may come in either order; the game begins after the later
    // one.
    co_await Until([this] { return m_isFinishLoading && m_isOpeningOver; });
    m_awaitingServer.End();
    BeginGame();
}

// Runs the loading steps one after another, since later ones use the results of earlier ones: the
// cues need the chart, and the boss effect and the camera need the dancers. Chart, sound, stage,
// dancers and windows can stop the loading by returning false; the other steps can do so only by
// throwing.
Task<bool> BaseDance::LoadScene()
{
    SendPreparingProgress(0, true);
    UIManager::CleanAllWnd();
    AppInterface::GetGUIModule().DestroyWorldMap();
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(true);
    // The chart comes first because LoadDanceAnimData reads it through musicData().
    const bool hasChart = co_await LoadMusicData();
    if (!hasChart)
        co_return false;
    SendPreparingProgress(5, true);
    const bool hasSound = co_await LoadAudio();
    if (!hasSound)
        co_return false;
    SendPreparingProgress(10, true);
    co_await LoadDanceAnimData();
    SendPreparingProgress(20, true);
    co_await LoadAnimation();
    SendPreparingProgress(30, true);
    // LoadStage itself reports the steps between 30 and 70.
    const bool hasStage = co_await LoadStage();
    if (!hasStage)
        co_return false;
    SendPreparingProgress(70, true);
    co_await LoadShowTimeEff();
    SendPreparingProgress(75, true);
    co_await LoadFootEff();
    SendPreparingProgress(80, true);
    const bool hasDancers = co_await LoadCharacter();
    if (!hasDancers)
        co_return false;
    SendPreparingProgress(90, true);
    // This must follow LoadCharacter, because it reads m_dancers and m_bossCtrl.
    co_await LoadBossEffect();
    SendPreparingProgress(95, true);
    const bool hasWindows = co_await LoadUI();
    if (!hasWindows)
        co_return false;
    co_await LoadExtra();
    co_await LoadCamera();
    // The shaders are prepared last, when the stage, the dancers and the effects have been loaded.
    // Without a current renderer the step is skipped.
    if (Renderer* renderer = Renderer::Current())
        renderer->PrepareShaders();
    co_return true;
}

// Ends a round that could not be loaded. The reason given to AbandonRound comes from the song,
// whichever step failed.
void BaseDance::FailLoading()
{
    Log::Error("the round of song {0} on the stage {1} did not load, so it ends", DanceMusicID(), m_danceParam.StageName);
    AbandonRound(m_song->WhyFailed());
}

// Shows the progress to the local player and tells it to the room. The rate runs from 0 to 100;
// the message carries it as a u8, so fractions are cut off.
void BaseDance::SendPreparingProgress(float rate, bool autoClose)
{
    UIMessageMgr::ShowLoadingWnd(rate, autoClose);
    ClientRoom::Singleton().SendMsgDancePreparingProgress(static_cast<u8>(rate));
}

void BaseDance::SendMsgWaitToStart() { ClientRoom::Singleton().SendMsgWaitToStart(); }

// ---- The song

Task<bool> BaseDance::LoadMusicData() { return m_song->LoadChart(DanceMusicID()); }
Task<bool> BaseDance::LoadAudio() { return m_song->LoadAudio(); }

// Collects the cues of the song and the bodies that will dance them, then has the song load the
// timings. It sets m_hasBabyDancer, which LoadCamera reads later.
Task<> BaseDance::LoadDanceAnimData()
{
    std::vector<DanceBeatAnim> cues = DanceAnimController::CuesOf(*musicData(), m_teamType, m_danceModel);
    if (IsCoupleDance() && DanceAnimController::HasShowTimeCues(m_danceModel)) {
        // The row is used without a check, so the song must have an entry in the music table. The
        // drawn clips are kept in a member as well, because the draw is random and could not be
        // repeated.
        m_showTimeCoupleAnimList = DrawCoupleDances(*Config_t_music::Singleton().GetConfigById(DanceMusicID()));
        cues.insert(cues.end(), m_showTimeCoupleAnimList.begin(), m_showTimeCoupleAnimList.end());
    }
    m_hasBabyDancer = m_canBabyDance && std::ranges::any_of(m_danceParam.DancePlayerDataList, &RoomPlayerData::IsBabyView,
                                            &Shared<RoomPlayerData>::operator*);
    // Both adult bodies are requested whoever dances; the baby body is added only when a dancer
    // needs it.
    std::vector<DanceBody> bodies{DanceBody::Male, DanceBody::Female};
    if (m_hasBabyDancer)
        bodies.push_back(DanceBody::Baby);
    co_await m_song->LoadTimings(cues, IsCoupleDance(), bodies);
    co_await m_song->LoadEmotions();
}

Task<> BaseDance::LoadAnimation() { return m_song->LoadClips(); }

// ---- The stage

Task<bool> BaseDance::LoadStage()
{
    m_stageAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, m_danceParam.StageName);
    m_stageAsset->Load();
    // The loaded share is mapped onto 30 to 70, so half of the stage gives 30 + 20 = 50. It starts
    // from 30, which LoadScene has just sent, and a message goes out only when the whole number
    // changes, not on each frame.
    for (int reported = 30; !m_stageAsset->IsDone();) {
        const int rate = 30 + static_cast<int>(40 * m_stageAsset->PercentComplete());
        if (std::exchange(reported, rate) != rate)
            SendPreparingProgress(static_cast<float>(rate), true);
        co_await NextFrame();
    }
    // A failed load also ends the loop, so success has to be checked before the prefab is used.
    if (m_stageAsset->IsFailed())
        co_return false;
    LoadStageFinish();
    co_return true;
}

void BaseDance::LoadStageFinish()
{
    // Any one of these is enough for the plain look, which gets the stronger light of 0.75 instead
    // of 0.6.
    const bool isPlain = m_danceParam.CameraEffects == 0 || DeviceGradeJudge::GetDeviceGrade() == DeviceGrade::Low ||
                         Type() == eDanceGameType::IdolPlayoff;
    m_stageObj = &Instantiate(*m_stageAsset->Prefab(), &DanceRoot());
    m_stageObj->SetLocalPosition(Vec3(0));
    m_stageObj->SetLocalScale(Vec3(1));
    m_lightObject = &AppInterface::GetRoomModule().GetRoomLight(*m_stageObj, isPlain ? kLightWithoutEffects : kLightWithEffects);
    // This needs m_lightObject, so it follows GetRoomLight. The stage is shown after its light is
    // set.
    setStageLight();
    QVDanceRoot::Singleton().ShowStage(*m_stageObj);
}

void BaseDance::setStageLight()
{
    const auto preset = std::ranges::find(kStageLights, m_danceParam.StageName, &StageLight::m_stage);
    if (preset == std::end(kStageLights))
        return;
    m_lightObject->SetLocalAngles(preset->m_angles);
    Light& light = m_lightObject->Need<Light>();
    light.m_intensity = preset->m_intensity;
    // The light takes shares of 1, so {208, 208, 255} becomes about {0.82, 0.82, 1}.
    light.m_color = {preset->m_color.x / 255, preset->m_color.y / 255, preset->m_color.z / 255, 1};
    m_isLoadCharShadow = preset->m_hasShadows;
}

Task<> BaseDance::LoadCamera()
{
    SceneObject& camera = DanceCamera().Object();
    // With a baby dancer the camera stands closer, at 4.6 instead of 5.8, and is tilted by 4
    // degrees.
    camera.SetLocalPosition({0, 1.38f, m_hasBabyDancer ? 4.6f : 5.8f});
    camera.SetLocalAngles({m_hasBabyDancer ? 4 : 0, 180, 0});
    DanceCamera().m_fieldOfView = 30;
    // The boss is followed in preference to the local player. If there is neither, Init gets a
    // null transform.
    const DancerController* followed = m_bossCtrl ? m_bossCtrl.get() : Player();
    m_cameraCtrl = New<DanceCameraControl>(DanceCamera());
    return m_cameraCtrl->Init(followed ? followed->ModelTrans() : nullptr, m_song->MusicName());
}

// ---- Effects and windows

Task<> BaseDance::LoadShowTimeEff()
{
    m_showTimeCtrl = New<ShowTimeController>(*this, DanceRoot());
    return m_showTimeCtrl->Init();
}

Task<> BaseDance::LoadFootEff()
{
    m_footEffCtrl = New<FootEffectController>(DanceRoot());
    return m_footEffCtrl->Init(m_danceModel);
}

Task<> BaseDance::LoadBossEffect()
{
    // Both are needed: the controller that Start makes for a star boss round, and the boss as a
    // dancer.
    if (!m_starBossCtrl || !m_bossCtrl)
        co_return;
    std::vector<Ref<SceneObject>> feet;
    for (const Own<DancerController>& dancer : m_dancers)
        feet.emplace_back(dancer->BoneFoot());
    bool isLoaded = false;
    // It is declared after isLoaded and so is destroyed before it. The callback wrapped by it
    // writes to that local through a reference, so keep this order.
    Lifetime waiting;
    m_starBossCtrl->InitData();
    m_starBossCtrl->InitBossEffect(*m_bossCtrl->player, feet, waiting([&] { isLoaded = true; }));
    co_await Until([&] { return isLoaded; });
}

// There are no windows to load here, and true lets LoadScene go on.
Task<bool> BaseDance::LoadUI() { co_return true; }
Task<> BaseDance::LoadExtra() { co_return; }

// Called once the dance is entered, so the vote and start flags are read at that time and not
// during the loading.
void BaseDance::LoadOpeningShow()
{
    m_openingShowCtrl = New<OpeningShowController>(*this, DanceRoot());
    m_openingShowCtrl->Init(m_isOpenVote, m_isStartDancing, {this, &BaseDance::OnLoadOpeningShowFinish});
}

} // namespace Dance
