// A round from the first note to its end. Loading is in RoundLoading.cpp, and the dancers are in RoundDancers.cpp.
#include "client/dance/round/BaseDance.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/FootEffectController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DancerPlaces.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/dance/round/RoundEnd.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/show/DanceCameraControl.h"
#include "client/dance/show/OpeningShowController.h"
#include "client/dance/show/ShowTimeController.h"
#include "client/dance/songs/BGMModule.h"
#include "client/figures/clips/AnimationDefine.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/net/GameLink.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/Audience.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/CoupleTeam.h"
#include "client/room/city/hud/UI_QVWorldWnd.h"
#include "client/room/scene/RoomModule.h"
#include "client/settings/ClientSetting.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GuardianGod.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"

namespace Dance {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

namespace {

// Opens the dance group's stage as a room and names, through the extend field, the window to show
// there. GoBack comes here after a round in a dance group room.
void FetaBackToFetaStartWnd()
{
    const std::string stage(ClientDanceRegiment::DanceGroupStageName()), window(GuardianGod::OpenFetaStartWnd);
    AppInterface::GetRoomModule().EnterRoom(Room::eRoomModel::DanceGroup, {.m_StageName = stage, .extend = window});
}

} // namespace

void BaseDance::RegisterMessenger()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::PushRoomReward, {this, &BaseDance::refreshRoomReward});
    // The flag has to arrive before the results do, because HasWon and PlayEndAnim read it while
    // OnEndDancing runs.
    Messenger::AddListener(ClientRoom::str_PushDancingBeatTheTarget, m_life([this] { m_isBeatTarget = true; }));
    Messenger::AddListener(ClientRoom::str_NotifyEnterDancingScene, {this, &BaseDance::OnEnterDancingScene});
    Messenger::AddListener(ClientRoom::str_NotifyStartDancing, {this, &BaseDance::OnStartDancing});
    Messenger::AddListener(ClientRoom::str_NotifyEndDancing, {this, &BaseDance::OnEndDancing});
    Messenger::AddListener(ClientRoom::str_NotifyQuitHalfwayPlayer, {this, &BaseDance::OnQuitHalfwayPlayer});
    Messenger::AddListener(ClientRoom::str_NotifyDancingKickPlayer, {this, &BaseDance::OnDancingKickPlayer});
    Messenger::AddListener(ClientRoom::str_NotifyQuitRoomSucHandle, {this, &BaseDance::QuitRoomSuc});
    Messenger::AddListener(ClientRoom::str_UpdatePlayerPos, {this, &BaseDance::UpdatePlayerPos});
    Messenger::AddListener(ClientRoom::str_NotifyDancingShowNpc, {this, &BaseDance::ShowNpc});
    Messenger::AddListener(ClientRoom::str_NotifyDancingHideNpc, {this, &BaseDance::HideNpc});
    Messenger::AddListener(Events::SwitchCharacterClothOptimize, {this, &BaseDance::OnChangeCharacterClothOptimize});
    Messenger::AddListener(Events::QuitRoomNeedOpenModule, {this, &BaseDance::QuitRoomNeedOpenModule});
    Messenger::AddListener(ClientRoom::str_UpdateCouplePlayerPos, {this, &BaseDance::UpdateCouplePlayerPos});
    Messenger::AddListener(ClientRoom::str_StartGuideBGM, {this, &BaseDance::OnShowGuideAudioDacne});
}

// Drops those who left during loading from the player data, so with four players and one gone
// DanceCount falls from 4 to 3. Their dancers are not touched here: BeginGame has them removed.
void BaseDance::OnEnterDancingScene(bool isVoteOpen)
{
    m_isEnterDancing = true;
    m_isOpenVote = isVoteOpen;
    // From now on the dancers are counted, because a boss grows with them. The server counts them at this moment too.
    std::erase_if(m_danceParam.DancePlayerDataList,
        [this](const Shared<RoomPlayerData>& dancer) { return std::ranges::count(m_delPlayerIDs, dancer->roleId) != 0; });
}

void BaseDance::OnStartDancing()
{
    // The exchange lets a repeated message pass without starting the show twice. The flag is set
    // even when there is no opening show yet, so the start is remembered.
    if (!std::exchange(m_isStartDancing, true) && m_openingShowCtrl)
        m_openingShowCtrl->StartDancing();
}

// ---- Play

void BaseDance::BeginGame()
{
    // NoteJudged can only move the result away from AP, so each song has to begin from AP again.
    mineDanceResult = eDanceResult::AP;
    SetIsUseDanceEmotion(true);
    m_openingShowCtrl.reset();
    DeleteQuitHalfwayPlayer();
    // Removing the last leavers may have ended the round. Dispose has then reset the camera
    // controller, which CameraBeginMove uses without a null check.
    if (m_isDanceEnd)
        return;
    // From here on OnEndDancing accepts results. Before this it ends the round without a
    // settlement.
    m_isBeginDancing = true;

    if (m_starBossCtrl) {
        m_starBossCtrl->ShowBossEnterEffect();
        const i32 count = static_cast<i32>(m_dancers.size());
        // The dancers take ranks 1 and up of count + 1 places, so none of them stands on rank 0 in
        // front. With three dancers the count is 4, and x becomes 2, -1.2 and 0.8.
        for (i32 i = 0; i < count; ++i) {
            m_dancers[i]->SetLocalPosition(GetRankPos(i + 1, count + 1));
            m_dancers[i]->BeginDance();
        }
    } else {
        Messenger::Broadcast(MessengerEventDef::DanceShowLight);
        // The task hangs on m_life, so the places stop being updated when the round ends.
        m_life.Run(StartUpdatePlayerPos());
        if (m_isDanceOnlyMine)
            Messenger::Broadcast(MessengerEventDef::DanceShowNPCToggle);
    }
    CameraBeginMove();
    m_song->Play();
}

void BaseDance::CameraBeginMove()
{
    // Free movement is begun in every round and then switched off again for couples and baby
    // dancers. EnableCameraMove keeps the same rule for later requests.
    m_cameraCtrl->BeginFreeMove();
    if (IsCoupleDance() || m_hasBabyDancer)
        m_cameraCtrl->EnableCameraMove(false);
}

bool BaseDance::IsCoupleDance() const { return Room::IsForCouples(m_teamType, m_danceModel); }
float BaseDance::DanceMusicTime() const { return AudioManager::GetAudioTime(eAudioChannel::BGM); }

void BaseDance::Update()
{
    // The boss is kept outside m_dancers, so whatever concerns everybody on the stage needs a
    // second step for it, here and in SetIsUseDanceEmotion.
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->Update();
    if (m_bossCtrl)
        m_bossCtrl->Update();
}

void BaseDance::SetIsUseDanceEmotion(bool isUse)
{
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->SetIsUseDanceEmotion(isUse);
    if (m_bossCtrl)
        m_bossCtrl->SetIsUseDanceEmotion(isUse);
}

void BaseDance::ShowStage(bool state)
{
    if (m_cameraCtrl)
        m_cameraCtrl->ShowStage(state);
}

void BaseDance::EnableCameraMove(bool enable)
{
    // With a baby dancer the request is ignored, and in a couple round it counts only during a
    // show time. The null check covers calls before the camera is loaded.
    if (m_cameraCtrl && !m_hasBabyDancer && (!IsCoupleDance() || m_isShowTime))
        m_cameraCtrl->ChooseCameraMove(enable);
}

void BaseDance::BeginShowTime()
{
    Messenger::Broadcast(ClientRoom::str_NotifyCheckScoreRank);
    // This is set before the show-time events go out, so a listener that asks for camera movement
    // in a couple round already passes the check in EnableCameraMove.
    m_isShowTime = true;
    Messenger::Broadcast(MessengerEventDef::DanceCameraShowtime, m_firstPlayer ? m_firstPlayer->ModelTrans() : nullptr);
    Messenger::Broadcast(MessengerEventDef::DanceBeginShowTime);
    // Couples get a moving camera for the length of the show time, if the player's setting allows
    // it. QuitShowTime holds the camera still again.
    if (IsCoupleDance() && m_cameraCtrl)
        m_cameraCtrl->ChooseCameraMove(ClientSetting::Singleton().IsOpenCameraMove());
}

void BaseDance::QuitShowTime()
{
    m_isShowTime = false;
    Messenger::Broadcast(MessengerEventDef::DanceCameraQuitShowtime);
    Messenger::Broadcast(MessengerEventDef::DanceEndShowTime);
    if (IsCoupleDance() && m_cameraCtrl)
        m_cameraCtrl->EnableCameraMove(false);
}

// Moves each show time to the nearest bar and gives it one of the drawn clips. With the first bar
// at 2.0 s and beats of 0.5 s a bar lasts 2.0 s, so 9.3 s lies 3.65 bars in, rounds to 4 and
// becomes 10.0 s.
void BaseDance::SetShowTimeAnimBeginTimes(const std::vector<float>& times)
{
    // A show time may begin with the end of a judge window, and the player may have moved the notes. The clips begin with a bar.
    const float firstBar = musicData()->TimeOf(1, 0), bar = 4 * musicData()->BeatSeconds();
    // A song with more show times than drawn clips dances them again, in the same order.
    const std::vector<MusicTool::DanceBeatAnim> drawn = std::exchange(m_showTimeCoupleAnimList, {});
    // With two clips and five times the clips run 0, 1, 0, 1, 0. With fewer times than clips the
    // rest are dropped, and without clips the list stays empty, which also avoids a division by
    // zero in the remainder.
    for (std::size_t i = 0; i < times.size() && !drawn.empty(); ++i)
        m_showTimeCoupleAnimList.emplace_back(drawn[i % drawn.size()]).DanceTime =
            firstBar + std::round((times[i] - firstBar) / bar) * bar;
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->playerDanceCtrl->SetShowTimeAnimData(m_showTimeCoupleAnimList);
}

void BaseDance::OnShowGuideAudioDacne(bool isOpen)
{
    // Opening the guide plays the song and sets the dancers going. Closing it stops the music
    // channel and puts them back to idle. Dancers without a dance controller are passed over.
    isOpen ? m_song->Play() : AudioManager::Stop(eAudioChannel::BGM);
    for (const Own<DancerController>& dancer : m_dancers)
        if (dancer->playerDanceCtrl)
            isOpen ? dancer->BeginDance() : dancer->playerDanceCtrl->SetIdleState();
}

void BaseDance::OnChangeCharacterClothOptimize(bool isOpen)
{
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->SwitchOptimize(isOpen);
}

// ---- The results

void BaseDance::refreshRoomReward(const std::vector<RewardItemElem>& rewardList) { m_rewardList = MergeRewards(rewardList); }

/// Against a target the dancers win or lose together, and else the first one wins.
bool BaseDance::HasWon(const std::vector<DancingResult>& results, bool isFirst) const
{
    // In these two types the marks do not matter: the server's message about the beaten target
    // decides alone.
    if (Type() == eDanceGameType::StarBoss || Type() == eDanceGameType::IdolRoadDance)
        return m_isBeatTarget;
    if (Type() != eDanceGameType::IdolNotice)
        return isFirst;
    i64 total = 0; // Those who have left count no more.
    for (const DancingResult& result : results)
        total += result.m_nMark;
    // The total and the target are stored in ClientIdol first, because the comparison below reads
    // both from there.
    ClientIdol& idol = ClientIdol::Singleton();
    idol.SetNoticeScore(total);
    idol.FindTargetScore(DanceMusicID(), Difficulty(), Mode(), *musicData());
    // The score per remaining dancer is compared, in whole numbers: 1201 for three dancers counts
    // as 400. The lower bound of 1 keeps an empty result list from dividing by zero.
    return idol.noticeScore / std::max<i64>(std::ssize(results), 1) >= idol.targetScore;
}

void BaseDance::OnEndDancing(const std::vector<DancingResult>& results)
{
    // This comes before the early returns, because FinishDance would otherwise make the module
    // tell the server that the player quit halfway.
    isServerWaiting = false;
    if (m_isSongEnd)
        return Log::Warning("the round's results have arrived twice, so the second are ignored");
    if (!m_isBeginDancing) {
        // The others have finished while this client was still loading, and no later message would end its wait.
        Log::Warning("the round's results have arrived before its song began, so the round ends without them");
        return AppInterface::GetDanceModule().FinishDance();
    }
    // The server has answered, so the time limit on waiting for it must not run out during the
    // settlement.
    m_awaitingServer.End();
    m_showTimeCtrl.reset();
    // This makes a second set of results bounce off above, and it tells QuitRoomSuc that an idol
    // round is now showing its settlement.
    m_isSongEnd = true;
    m_occupied.LetPopupsCome();
    SetIsUseDanceEmotion(false);
    ShowResults(results);
}

void BaseDance::ShowResults(const std::vector<DancingResult>& results)
{
    Messenger::Broadcast(MessengerEventDef::DanceEndResult);

    const RoundResults outcome(results, m_danceParam);
    PlayEndAnim(results, outcome.m_isBlueWin);

    const Shared<SettlementInfo>& info = outcome.m_info;
    // The reward list and the win flag are taken as they stand now, so both messages must have
    // come before the results.
    info->isWin = HasWon(results, outcome.m_isFirst);
    info->rewardList = m_rewardList;
    info->musicData = musicData();
    info->isCoupleDance = IsCoupleDance();
    if (ClientRoom::Singleton().CurrRoomInfo().roomType == CreateRoomType::DanceGroupRoom)
        info->rite = GuardianGod::Singleton().tmpGodFetaSettlement;
    OpenSettlementWnd(info);
}

void BaseDance::PlayEndAnim(const std::vector<DancingResult>& results, bool isBlueWin)
{
    // The search for the best place below needs at least one result.
    if (results.empty())
        return;
    const bool hasFailed = !m_bossCtrl && HasFailedAlone(results, m_danceParam);
    // The lowest place number wins: of places 2, 1 and 3 the second dancer is chosen. If the lone
    // player has failed there is no winner, and everyone gets the losing clip.
    const DancerController* winner =
        hasFailed ? nullptr : FindDancer(std::ranges::min(results, {}, &DancingResult::m_nPlace).m_nRoleID);
    // When the target was not beaten, the boss itself takes the winner's clip and all dancers the
    // loser's.
    if (m_bossCtrl && !m_isBeatTarget)
        winner = m_bossCtrl.get();
    const ERoomTeamColor winners = isBlueWin ? ERoomTeamColor::ERoomTeamColor_Blue : ERoomTeamColor::ERoomTeamColor_Red;

    // The running dance is ended before the result clip starts. Couples win or lose by team
    // colour, and the index helps choose the clip. With a boss on stage the single winner counts
    // even in a couple round.
    const auto play = [&](DancerController& dancer, std::size_t index) {
        dancer.playerDanceCtrl->EndDance();
        dancer.PlayDanceOnceAnim(IsCoupleDance() && !m_bossCtrl
                                     ? CoupleResultClip(!hasFailed && dancer.playerData->TeamColor == winners, index)
                                     : SoloResultClip(&dancer == winner));
    };
    for (std::size_t i = 0; i < m_dancers.size(); ++i)
        play(*m_dancers[i], i);
    if (m_bossCtrl)
        play(*m_bossCtrl, 0);
}

// The window opens from a task on m_life, so a round that ends in the meantime no longer opens it.
void BaseDance::OpenSettlementWnd(const Shared<SettlementInfo>& info) { m_life.Run(OpenSettlementLater(info)); }

// ---- The ways out

void BaseDance::QuitRoomNeedOpenModule(UIFlag flag) { Modules::UI::UI_WorldWnd::SetNeedOpenUI(flag); }

void BaseDance::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& res)
{
    isServerWaiting = false;
    m_roomQuitType = static_cast<ERoomQuitType>(res.m_nQuitType);
    // The player is out of the room, so GoBack and LeadOnFromIdolRound must not lead back to its
    // waiting room.
    m_isGoBackWaitRoom = false;
    if (!m_isSongEnd || !IsIdolDance()) // An idol round shows its settlement first.
        QuitRoom();
}

void BaseDance::QuitRoom()
{
    // It must be cleared before FinishDance, which runs LeadOn before it returns. The members read
    // afterwards are still valid, since the module keeps the round's memory until the end of the
    // frame.
    m_isGoBackWaitRoom = false;
    AppInterface::GetDanceModule().FinishDance();
    // The reason comes last, because a settlement that closes takes any message box with it.
    if (m_roomQuitType != ERoomQuitType::ERoomQuitType_Active && !IsIdolDance())
        Modules::UI::TellResult(TextOf(m_roomQuitType), Modules::UI::Tell::Box);
}

void BaseDance::Dispose()
{
    // Code that called something which ended the round, such as BeginGame, checks this flag to
    // stop.
    m_isDanceEnd = true;
    // Tasks and time limits end first, so that none of them wakes up while the dancers and the
    // stage are being taken down.
    m_life.End();
    m_awaitingServer.End();
    ClientRoom::Singleton().ForgetCheckKey(std::exchange(m_checkKey, {}));
    // A round that ends while loading still has its loading window open.
    if (!m_isFinishLoading)
        UIMessageMgr::HideLoadingWnd();
    UIManager::HideUIWnd({UIFlag::ui_dress_select, UIFlag::ui_dance, UIFlag::ui_settlement});
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, true);

    if (m_starBossCtrl)
        m_starBossCtrl->Dispose();
    m_openingShowCtrl.reset();
    m_showTimeCtrl.reset();
    m_footEffCtrl.reset();
    m_cameraCtrl.reset();
    // The list itself is not emptied. Its entries go with the round object, so after Dispose
    // nobody may use them.
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->Destroy();
    if (m_bossCtrl)
        m_bossCtrl->Destroy();
    Destroy(m_stageObj.Get());
    Quovella::QVDanceRoot::Singleton().HideStage();
    AudioManager::Dispose();
}

void BaseDance::LeadOn()
{
    // Without a connection no following screen is chosen here.
    if (!GameLink::IsThere())
        return;
    // The room or stage comes first, then the background music that had made way for the song, and
    // last the idol screens, which GoBack leaves to LeadOnFromIdolRound.
    GoBack();
    AppInterface::GetBGMModule().GetBGM().SetActive(true);
    if (IsIdolDance())
        LeadOnFromIdolRound();
}

void BaseDance::GoBack()
{
    using enum GMClient::ERoomType;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The flag is still true only if the player has not left the room. A dance group room that
    // fails this test leads to the group's stage instead, provided the player still belongs to a
    // group.
    if (room.isInRoom && Room::HasAudience(room.roomType) && m_isGoBackWaitRoom && !IsIdolDance())
        ClientRoom::Singleton().GoBackWaiRoom();
    else if (room.roomType == DanceGroupRoom && ClientDanceRegiment::Singleton().IsJoinDanceGroup())
        FetaBackToFetaStartWnd();
}

void BaseDance::LeadOnFromIdolRound()
{
    ClientIdol& idol = ClientIdol::Singleton();
    // The order of the cases matters. A lost group outranks everything, since its windows have
    // nothing to show, and election rounds go back to the election even if the waiting room is
    // still open.
    if (idol.m_isGroupDismiss || idol.m_isBeRemovedGroup)
        QuitRoomNeedOpenModule(UIFlag::none);
    else if (Type() == eDanceGameType::IdolCompete || Type() == eDanceGameType::IdolPlayoff)
        Quovella::ReturnToElection();
    else if (m_isGoBackWaitRoom)
        ClientRoom::Singleton().GoBackWaiRoom();
    else
        idol.SetWayBack(Type() == eDanceGameType::IdolNotice ? UIFlag::ui_idol_combination : UIFlag::ui_idol_road);
}

} // namespace Dance
