// The dancers of a round: who they are, where they stand and how they leave.
#include "client/assets/Loads.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/AppInterface.h"
#include "client/core/CameraLayer.h"
#include "client/core/TableText.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/dancers/DanceSong.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/dancers/FootEffectController.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DancerPlaces.h"
#include "client/dance/round/RoundEnd.h"
#include "client/dance/show/DanceCameraControl.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/player/avatar/Player.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "engine/base/Random.h"
#include "engine/draw/Camera.h"

namespace Dance {

namespace {

constexpr int kNpcDancers = 3;
constexpr u8 kNpcBoyModel = 1, kNpcGirlModel = 3;
constexpr std::size_t kTeamSize = 2;
constexpr float kNpcDepthAtLoading = 5, kNpcDepthInPlay = 500;
constexpr float kBehindBoss = -1.5f, kFrontRow = 0.5f, kBackRow = -1.3f;

std::vector<std::string> ExtraClips(eDanceGameType type, std::size_t dancers)
{
    using A = AnimationDefine;
    const bool isPlayoff = type == eDanceGameType::IdolPlayoff;
    const std::vector<std::string_view> names =
        isPlayoff ? std::vector{A::idle, A::xiuxian_02, A::idol_End_01, A::idol_End_02, A::idol_End_03, A::idol_End_04}
                  : std::vector{A::idle, A::xiuxian_02, A::xm_victory, A::congratulate};
    std::vector<std::string> clips{names.begin(), names.end()};
    for (std::size_t number = 1; isPlayoff && number <= dancers; ++number)
        clips.push_back(ClientIdol::GetPlayoffDanceStartAnimationName(static_cast<i32>(dancers), static_cast<i32>(number)));
    return clips;
}

bool IsNpcDancer(const Own<DancerController>& dancer) { return dancer->playerData->isNpc; }

} // namespace

DancerController* BaseDance::Player() const
{
    const auto local = std::ranges::find_if(dancers, &DancerController::IsLocal);
    return local != dancers.end() ? local->get() : firstPlayer.Get();
}

DancerController* BaseDance::FindDancer(u32 roleId) const
{
    for (const Own<DancerController>& dancer : dancers)
        if (dancer->RoleId() == roleId && !IsNpcDancer(dancer))
            return dancer.get();
    return nullptr;
}

std::vector<DancerController*> BaseDance::Team(ERoomTeamColor team) const
{
    std::vector<DancerController*> members;
    for (const Own<DancerController>& dancer : dancers)
        if (dancer->playerData->TeamColor == team && !IsNpcDancer(dancer) && members.size() < kTeamSize)
            members.push_back(dancer.get());
    return members;
}

// ---- Loading

void BaseDance::CreateDancers()
{
    for (const Shared<RoomPlayerData>& record : danceParam.DancePlayerDataList)
        dancers.push_back(New<DancerController>(record));

    isDanceOnlyMine = Type() != eDanceGameType::StarBoss && dancers.size() == 1 && !ClientRoom::Singleton().isNewGuid;
    for (int i = 0; isDanceOnlyMine && i < kNpcDancers; ++i) {
        const Shared<RoomPlayerData> record = MakeShared<RoomPlayerData>();
        const bool isGirl = Random::Range(0, 2) == 1;
        record->isNpc = true;
        record->sextype = isGirl ? Sex_Type::Girl : Sex_Type::Boy;
        record->modelIndex = isGirl ? kNpcGirlModel : kNpcBoyModel;
        dancers.push_back(New<DancerController>(record));
    }

    firstPlayer = dancers.front().get();
    firstPlayer = Player();
    if (firstPlayer->IsLocal())
        winTeamColor = firstPlayer->playerData->TeamColor;
    ResetDanceRoleIndex();
}

void BaseDance::CreateBoss()
{
    const Row<Item_t_star_sign_boss> boss = Config_t_star_sign_boss::Singleton().GetConfig(danceParam.BossId);
    const Shared<RoomPlayerData> local = ClientRoom::Singleton().GetSelfRoomData();
    const Shared<RoomPlayerData> record = MakeShared<RoomPlayerData>();
    record->roleName = boss->f_BossName();
    record->sextype = local->sextype;
    record->modelIndex = local->modelIndex;
    record->equipIdList = TableText::ParseUIntArray(local->sextype == Sex_Type::Boy ? boss->f_BossEquipM : boss->f_f_BossEquipF);
    bossCtrl = New<DancerController>(record);
    firstPlayer = bossCtrl.get();
}

/// The local dancer takes the front place. For a spectator the first dancer does, so that it does not stay empty.
void BaseDance::ResetDanceRoleIndex()
{
    i32 next = 1;
    for (const Own<DancerController>& dancer : dancers)
        dancer->playerData->danceRoleRankIndex = firstPlayer == dancer.get() ? 0 : next++;
}

Task<bool> BaseDance::LoadCharacter()
{
    if (danceParam.DancePlayerDataList.empty())
        co_return false;
    CreateDancers();
    if (Type() == eDanceGameType::StarBoss)
        CreateBoss();

    std::vector<DancerController*> all;
    for (const Own<DancerController>& dancer : dancers)
        all.push_back(dancer.get());
    if (bossCtrl)
        all.push_back(bossCtrl.get());
    for (DancerController* dancer : all)
        dancer->InitModel(ExtraClips(Type(), dancers.size()), {}, CanBabyDance && dancer != bossCtrl.get());
    co_await Until([&] { return std::ranges::all_of(all, &DancerController::IsDone); });
    if (!std::ranges::all_of(all, &DancerController::ModelTrans))
        co_return false;
    LoadCharacterFinish();
    co_return true;
}

void BaseDance::LoadCharacterFinish()
{
    const i32 count = static_cast<i32>(dancers.size());
    for (i32 i = 0; i < count; ++i) {
        Vec3 place = bossCtrl          ? GetDancerPosByStarBoss(i, count) + Vec3(0, 0, kBehindBoss)
                     : IsCoupleDance() ? getDueDancerPos(i, count)
                                       : getDancerPos(i, count);
        const bool isPlayoff = Type() == eDanceGameType::IdolPlayoff;
        if (isPlayoff) // The start clips part the dancers.
            place = Vec3(0);
        PutOnStage(*dancers[i], place, i % 2 == 1);
        if (isPlayoff)
            dancers[i]->PlayModelLoopAnim(
                ClientIdol::GetPlayoffDanceStartAnimationName(count, i + 1), std::numeric_limits<float>::max());
        dancers[i]->ModelTrans()->SetName(std::to_string(i));
    }
    if (bossCtrl)
        PutOnStage(*bossCtrl, Vec3(0), false);
    if (!ClientSetting::Singleton().IsOpenNpc())
        SinkNpcs(kNpcDepthAtLoading);
}

void BaseDance::PutOnStage(DancerController& dancer, const Vec3& place, bool isSecDancer)
{
    SceneObject& model = *dancer.ModelTrans();
    model.SetParent(&DanceRoot(), Keep::Local);
    model.SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    dancer.SetLocalPosition(place);
    dancer.playerDanceCtrl = New<DanceAnimController>(teamType, isSecDancer, danceModel);
    dancer.playerDanceCtrl->InitController(*dancer.DancerCtrl(), *m_song);
    if (isLoadCharShadow)
        dancer.DancerCtrl()->LoadShadow();
    dancer.CreateCharacterEmotionCtrl(m_song->Emotions());
}

// ---- Places

Task<> BaseDance::StartUpdatePlayerPos()
{
    co_await Seconds(0.4);
    for (const Own<DancerController>& dancer : dancers) {
        if (!IsCoupleDance())
            dancer->SetLocalPosition(GetRankPos(dancer->playerData->danceRoleRankIndex, static_cast<i32>(dancers.size())));
        dancer->BeginDance();
    }
    if (IsCoupleDance() && dancers.size() > kTeamSize)
        MoveCoupleRows(true);
    SinkNpcs(ClientSetting::Singleton().IsOpenNpc() ? 0 : kNpcDepthInPlay);
}

void BaseDance::UpdatePlayerPos(const std::vector<u32>& rank)
{
    if (!isBeginDancing || IsCoupleDance() || isAllScoreZero || isDanceOnlyMine || m_isShowTime ||
        (IsIdolDance() && m_isSongEnd) || rank.empty())
        return;
    if (bossCtrl) {
        ReorderAroundBoss(rank.front());
    } else {
        i32 place = 0; // A rank list may still name a dancer who has left, whose place the others take.
        for (const u32 roleId : rank) {
            DancerController* dancer = FindDancer(roleId);
            if (!dancer || place == std::ssize(dancers))
                continue;
            if (place == 0)
                firstPlayer = dancer;
            dancer->MoveToNewPos(GetRankPos(place++, static_cast<i32>(dancers.size())));
        }
    }
    FollowFirstPlayer();
}

void BaseDance::ReorderAroundBoss(u32 leaderId)
{
    DancerController* leader = bossCtrl.get();
    if (StarBossController::IsBeatBoss())
        leader = FindDancer(leaderId) ? FindDancer(leaderId) : dancers.front().get();
    if (firstPlayer == leader)
        return;
    if (firstPlayer)
        firstPlayer->MoveToNewPos(leader->Place());
    leader->MoveToNewPos(Vec3(0));
    firstPlayer = leader;
}

void BaseDance::FollowFirstPlayer()
{
    if (CameraCtrl && firstPlayer)
        CameraCtrl->ChangeTarget(firstPlayer->ModelTrans());
}

void BaseDance::UpdateCouplePlayerPos(ERoomTeamColor teamColor)
{
    if (!isBeginDancing || m_isShowTime || m_isSongEnd || teamColor == winTeamColor || dancers.size() <= kTeamSize)
        return;
    winTeamColor = teamColor;
    MoveCoupleRows(false);
}

void BaseDance::MoveCoupleRows(bool isAtOnce)
{
    using enum ERoomTeamColor;
    for (const ERoomTeamColor team : {ERoomTeamColor_Red, ERoomTeamColor_Blue}) {
        const bool isLeading = (team == ERoomTeamColor_Blue) == (winTeamColor == ERoomTeamColor_Blue);
        for (DancerController* dancer : Team(team)) {
            const Vec3 place{dancer->Place().x, 0, isLeading ? kFrontRow : kBackRow};
            isAtOnce ? dancer->SetLocalPosition(place) : dancer->MoveToNewPos(place);
        }
    }
}

Vec3 BaseDance::GetTeamCenterPos(ERoomTeamColor team) const
{
    using enum ERoomTeamColor;
    const std::vector<DancerController*> members = Team(team == ERoomTeamColor_Blue ? team : ERoomTeamColor_Red);
    if (members.empty())
        return DanceRoot().Position();
    return DanceRoot().ToWorld((members.front()->LocalPosition() + members.back()->LocalPosition()) / 2.0f);
}

Vec3 BaseDance::GetPlayerPosByScreenPoint(i32 pos) const
{
    for (const Own<DancerController>& dancer : dancers)
        if (dancer->playerData->rolePos == pos && dancer->ModelTrans())
            return DanceCamera().WorldToScreen(dancer->ModelTrans()->Position());
    return Vec3(0);
}

void BaseDance::ShowNpc() { SinkNpcs(0); }
void BaseDance::HideNpc() { SinkNpcs(kNpcDepthInPlay); }

void BaseDance::SinkNpcs(float depth)
{
    for (const Own<DancerController>& dancer : dancers)
        if (IsNpcDancer(dancer))
            dancer->Sink(depth);
}

// ---- Dancers who leave

void BaseDance::OnQuitHalfwayPlayer(u32 quitPlayerID)
{
    if (quitPlayerID != ClientPlayer::Singleton().RoleID())
        BaseDance::OnDancingKickPlayer({quitPlayerID});
}

void BaseDance::OnDancingKickPlayer(const std::vector<u32>& delList)
{
    QueueLeavers(delPlayerIDs, delList);
    if (isBeginDancing)
        DeleteQuitHalfwayPlayer();
}

void BaseDance::DeleteQuitHalfwayPlayer()
{
    if (IsCoupleDance())
        return;
    RemoveLeavers(delPlayerIDs, [this](u32 roleId) {
        const DancerController* dancer = FindDancer(roleId);
        const Shared<RoomPlayerData> record = dancer ? dancer->playerData : nullptr;
        if (dancer)
            RemoveDancer(*dancer);
        return record;
    });
    if (std::ranges::all_of(dancers, IsNpcDancer))
        AppInterface::GetDanceModule().FinishDance();
}

void BaseDance::RemoveDancer(const DancerController& dancer)
{
    if (FootEffCtrl)
        FootEffCtrl->OnHideFootEff(dancer.RoleId());
    const i32 rank = dancer.playerData->danceRoleRankIndex;
    const Vec3 place = dancer.Place();
    const bool wasFirst = firstPlayer == &dancer;
    std::erase_if(dancers, [&](const Own<DancerController>& other) { return other.get() == &dancer; });
    for (const Own<DancerController>& other : dancers)
        if (other->playerData->danceRoleRankIndex > rank)
            --other->playerData->danceRoleRankIndex;

    if (wasFirst && !dancers.empty()) {
        firstPlayer = bossCtrl ? bossCtrl.get() : Player() ? Player() : dancers.front().get();
        if (isBeginDancing)
            firstPlayer->MoveToNewPos(place);
        FollowFirstPlayer();
    }
}

} // namespace Dance
