/*
 * Takes a round from loading to settlement, with flags that the loading task and the server's
 * notices both consult. Start registers the listeners and runs EtorLoadAsset; notices that come
 * before m_isLoaded is set are merely remembered, and the task acts on them when it is done.
 * Players who leave are queued and taken out of the scene when it opens, when the song starts, or
 * at once during the song. Any removal may end the round, so m_isDanceEnd is read again after it.
 * Dispose clears the scene, and LeadOn goes back to the room and its music.
 */
#include "client/dance/riding/QVDance.h"

#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/dance/round/RoundEnd.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/songs/BGMModule.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/net/GameLink.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Template.h"

namespace Quovella {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

namespace {

constexpr u8 kFullyLoaded = 100;

} // namespace

QVDance::QVDance() : m_song(New<Dance::DanceSong>()) {}
QVDance::~QVDance() = default;

Camera* QVDance::MainCamera() const { return &DanceCamera(); }
Camera& QVDance::DanceCamera() const { return QVDanceRoot::Singleton().MainCamera(); }
float QVDance::DanceMusicTime() const { return AudioManager::GetAudioTime(eAudioChannel::BGM); }
const Shared<Dance::MusicTool::MusicData>& QVDance::musicData() const { return m_song->Chart(); }

void QVDance::RegisterPlayer(QVPlayer& player)
{
    // The cast is not checked, so every player registered here must be a RidingPlayer.
    const Ref<RidingPlayer>& rider = m_players.emplace_back(&static_cast<RidingPlayer&>(player));
    if (player.IsSelf())
        m_localPlayer = rider;
}

void QVDance::Start(const Dance::DanceParameter& param)
{
    m_param = param;
    // Dispose needs the key of this round, whatever the room's record holds by then.
    m_checkKey = ClientRoom::Singleton().CurrRoomInfo().checkKey;
    // The listeners come before the loading, so that a notice arriving meanwhile is remembered in
    // its flag.
    RegisterMessenge();
    UIManager::CleanLuaWnd();
    UIManager::CleanAllWnd();
    AppInterface::GetGUIModule().DestroyWorldMap();
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(true);
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, true);
    // DanceMusicTime reads this same channel, so the earlier music must not go on there.
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetBGMModule().GetBGM().SetActive(false);
    QVDanceRoot::Singleton().Object().SetActive(true);
    QVDanceRoot::Singleton().CameraController().Target = nullptr;
    m_life.Run(EtorLoadAsset());
}

void QVDance::RegisterMessenge()
{
    Messenger::AddListener(ClientRoom::str_NotifyEnterDancingScene, {this, &QVDance::NoteEnterDancingScene});
    Messenger::AddListener(ClientRoom::str_NotifyStartDancing, {this, &QVDance::NoteStartDancing});
    Messenger::AddListener(ClientRoom::str_NotifyEndDancing, {this, &QVDance::OnEndDancing});
    Messenger::AddListener(MessengerEventDef::PushRoomReward, {this, &QVDance::OnGetDanceReward});
    Messenger::AddListener(ClientRoom::str_NotifyQuitHalfwayPlayer, {this, &QVDance::OnQuitHalfwayPlayer});
    Messenger::AddListener(ClientRoom::str_NotifyDancingKickPlayer, {this, &QVDance::OnDancingKickPlayer});
    Messenger::AddListener(ClientRoom::str_NotifyQuitRoomSucHandle, {this, &QVDance::QuitRoomSuc});
}

// ---- Loading

Task<> QVDance::EtorLoadAsset()
{
    try {
        // An exception leaves m_isLoaded false, so it ends the round in the same way as a step
        // that returns false.
        m_isLoaded = co_await LoadScene();
    } catch (const std::exception& error) {
        Log::Error("the race cannot be loaded: {0}", error.what());
    }
    if (!m_isLoaded) {
        Log::Error("the race to song {0} did not load, so it ends", DanceMusicID());
        co_return Dance::AbandonRound(m_song->WhyFailed());
    }
    UIMessageMgr::ShowLoadingWnd(100, true);
    OnLoadComplete();
    // If both notices came during the loading, the start wins and the entrance is left out.
    if (m_isStartNoted)
        OnStartDancing();
    else if (m_isEnterNoted)
        OpenScene();
}

Task<bool> QVDance::LoadScene()
{
    UIMessageMgr::ShowLoadingWnd(0, true);
    ClientRoom::Singleton().SendMsgDancePreparingProgress(1); // The others can then tell a slow player from a silent server.
    const bool hasChart = co_await m_song->LoadChart(DanceMusicID());
    if (!hasChart)
        co_return false;
    UIMessageMgr::ShowLoadingWnd(10, true);
    const bool hasSound = co_await m_song->LoadAudio();
    if (!hasSound)
        co_return false;
    const bool hasStage = co_await LoadStage();
    if (!hasStage)
        co_return false;
    UIMessageMgr::ShowLoadingWnd(80, true);
    // The players come before InitCamera, so they are there when the camera is set up.
    const bool hasPlayers = co_await LoadPlayers();
    if (!hasPlayers)
        co_return false;
    UIMessageMgr::ShowLoadingWnd(90, true);
    InitCamera(DanceCamera());
    const bool hasRest = co_await LoadOther();
    // This waits until stage, players and the rest have been loaded, so that their shaders can be
    // prepared too.
    if (Renderer* renderer = Renderer::Current())
        renderer->PrepareShaders();
    co_return hasRest;
}

Task<bool> QVDance::LoadStage()
{
    m_assetScene = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Stage, ConfigScene()->f_Resources);
    m_assetScene->Load();
    while (!m_assetScene->IsDone()) {
        // The stage takes the bar from 20 to 80: a share of 0.5 shows 50.
        UIMessageMgr::ShowLoadingWnd(20 + 60 * m_assetScene->PercentComplete(), true);
        co_await NextFrame();
    }
    // This has to be tested before the prefab is dereferenced below.
    if (m_assetScene->IsFailed())
        co_return false;
    m_transScene = &Instantiate(*m_assetScene->Prefab(), &QVDanceRoot::Singleton().Object());
    m_transScene->SetName(m_assetScene->Name());
    m_transScene->SetLocalPosition(Vec3(0));
    m_transScene->SetLocalScale(Vec3(1));
    QVDanceRoot::Singleton().ShowStage(*m_transScene);
    CreateLight();
    co_return true;
}

void QVDance::CreateLight()
{
    m_light = &SceneObject::Create("Light", &QVDanceRoot::Singleton().Object());
    m_light->SetLocalPosition({5, 5, 0});
    m_light->SetLocalAngles({0, 145, 0});
    Light& light = m_light->Add<Light>();
    // The light reaches these two layers and leaves objects on others as they are.
    light.m_layers = LayerMask({CameraLayer::Feedback, CameraLayer::Character});
    light.m_intensity = 0.8f;
}

// ---- The start

void QVDance::SendMsgWaitToStart()
{
    ClientRoom::Singleton().SendMsgDancePreparingProgress(kFullyLoaded);
    ClientRoom::Singleton().SendMsgWaitToStart();
    // OnStartDancing ends this time limit.
    AwaitAnswer();
}

void QVDance::SendMsgWaitToEnd()
{
    if (!IsAudience())
        ClientRoom::Singleton().SendMsgWaitToEnd();
    // The results may have come before this request. No further answer would end the time limit
    // then, so none is set.
    if (!m_hasResults)
        AwaitAnswer();
}

void QVDance::AwaitAnswer() { Dance::LimitWaitForServer(m_awaitedAnswer); }

void QVDance::NoteEnterDancingScene(bool isOpenVote)
{
    m_isOpenVote = isOpenVote;
    // A repeated notice does nothing, and neither does one that the start has overtaken. Before
    // the loading is done only the flag is set, and EtorLoadAsset opens the scene later.
    if (!std::exchange(m_isEnterNoted, true) && m_isLoaded && !m_isBeginDancing)
        OpenScene();
}

void QVDance::OpenScene()
{
    DeleteQuitHalfwayPlayer();
    if (!m_isDanceEnd)
        OnEnterDancingScene();
}

void QVDance::NoteStartDancing()
{
    if (!std::exchange(m_isStartNoted, true) && m_isLoaded)
        OnStartDancing();
}

void QVDance::OnStartDancing()
{
    // The answer has come, so the time limit must not end the round during the song.
    m_awaitedAnswer.End();
    // From now on OnDancingKickPlayer removes leavers at once and no longer just queues them.
    m_isBeginDancing = true;
    DeleteQuitHalfwayPlayer();
    if (!m_isDanceEnd)
        m_song->Play();
}

// ---- Players who leave

bool QVDance::HasLeft(u32 roleId) const
{
    const auto isRole = [roleId](const Ref<RidingPlayer>& player) {
        return player->GetRoomPlayerData() && player->RoleID() == roleId;
    };
    // A missing rider proves nothing while the players are still loading, so before that only the
    // queue counts. After it, a role that was never in the list is also reported as gone.
    return std::ranges::count(m_delPlayerIDs, roleId) != 0 || (m_isLoaded && std::ranges::none_of(m_players, isRole));
}

void QVDance::OnQuitHalfwayPlayer(u32 quitPlayerID) { OnDancingKickPlayer({quitPlayerID}); }

void QVDance::OnDancingKickPlayer(std::vector<u32> delList)
{
    std::erase(delList, ClientPlayer::Singleton().RoleID()); // The local player leaves only with the room.
    Dance::QueueLeavers(m_delPlayerIDs, delList);
    // The round's parameters list the participants even before their riders exist, so a deserted
    // round can end during the loading. If it ends here, nobody needs to be removed one by one.
    if (!Dance::EndIfDeserted(*this, m_param.DancePlayerDataList, m_delPlayerIDs) && m_isBeginDancing)
        DeleteQuitHalfwayPlayer();
}

void QVDance::DeleteQuitHalfwayPlayer()
{
    Dance::RemoveLeavers(m_delPlayerIDs, [this](u32 roleId) -> Shared<RoomPlayerData> {
        const auto found = std::ranges::find_if(m_players,
            [roleId](const Ref<RidingPlayer>& player) { return player->GetRoomPlayerData() && player->RoleID() == roleId; });
        if (found == m_players.end())
            return nullptr;
        RidingPlayer& player = **found;
        // The record is taken first, because RemovePlayer destroys the rider. The rider also
        // leaves the list before that, so AllPlayers does not show one that is being destroyed.
        const Shared<RoomPlayerData> record = player.GetRoomPlayerData();
        m_players.erase(found);
        RemovePlayer(player);
        return record;
    });
    const auto isNpc = [](const Ref<RidingPlayer>& player) {
        return !player->GetRoomPlayerData() || player->GetRoomPlayerData()->isNpc;
    };
    // A rider without a record counts as an NPC, and an empty list passes the test as well. So the
    // round ends as soon as no real player is left in it.
    if (std::ranges::all_of(m_players, isNpc))
        AppInterface::GetDanceModule().FinishDance();
}

void QVDance::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& res)
{
    isServerWaiting = false;
    const auto quitType = static_cast<ERoomQuitType>(res.m_nQuitType);
    // LeadOn reads this flag. It is cleared before the round finishes, so that LeadOn does not
    // send a player who has quit the room back to it.
    m_isGoBackWaitRoom = false;
    AppInterface::GetDanceModule().FinishDance();
    // The reason comes last, because a settlement that closes takes any message box with it.
    if (quitType != ERoomQuitType::ERoomQuitType_Active)
        Modules::UI::TellResult(TextOf(quitType), Modules::UI::Tell::Box);
}

// ---- The end

void QVDance::OnGetDanceReward(const std::vector<RewardItemElem>& rewards) { m_listReward = Dance::MergeRewards(rewards); }

void QVDance::OnEndDancing(const std::vector<DancingResult>& list)
{
    isServerWaiting = false;
    // The flag is set even when the results come too early, and SendMsgWaitToEnd then sets no time
    // limit.
    if (std::exchange(m_hasResults, true))
        return Log::Warning("the race's results have arrived twice, so the second are ignored");
    if (!m_isBeginDancing) {
        Log::Warning("the race's results have arrived before its start, so it ends without them");
        return AppInterface::GetDanceModule().FinishDance();
    }
    m_awaitedAnswer.End();
    m_occupied.LetPopupsCome();
    Messenger::Broadcast(MessengerEventDef::DanceEndResult);
    const Dance::RoundResults results(list, m_param);
    // This comes before PlayEndAnim, so that the animation can ask IsWin.
    m_isWin = results.m_isFirst;
    PlayEndAnim();

    // The virtual IsWin is asked here and not m_isWin, because a derived round may decide the win
    // by its own rule.
    results.m_info->isWin = IsWin();
    results.m_info->rewardList = m_listReward;
    results.m_info->musicData = musicData();
    m_life.Run(Dance::OpenSettlementLater(results.m_info));
}

void QVDance::Dispose()
{
    // It is set first, so that code which resumes after a removal sees that the round is over.
    m_isDanceEnd = true;
    m_awaitedAnswer.End();
    ClientRoom::Singleton().ForgetCheckKey(m_checkKey);
    // A round that ends during the loading still has its progress window open.
    if (!m_isLoaded)
        UIMessageMgr::HideLoadingWnd();
    UIManager::HideUIWnd({UIFlag::ui_dance, UIFlag::ui_settlement});
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, true);
    // The list is emptied before the first rider is destroyed, so nothing called meanwhile finds a
    // destroyed rider in it. A reference may already be null if its rider went earlier.
    for (const Ref<RidingPlayer>& player : std::exchange(m_players, {}))
        if (player)
            player->Destroy();
    Destroy(m_transScene.Get());
    Destroy(m_light.Get());
    QVDanceRoot::Singleton().HideStage();
    AudioManager::Dispose();
}

void QVDance::LeadOn()
{
    // Without a connection there is no room to return to, and the room's music stays off too.
    if (!GameLink::IsThere())
        return;
    if (ClientRoom::Singleton().CurrRoomInfo().isInRoom && m_isGoBackWaitRoom)
        ClientRoom::Singleton().GoBackWaiRoom();
    // This undoes the SetActive(false) in Start.
    AppInterface::GetBGMModule().GetBGM().SetActive(true);
}

} // namespace Quovella
