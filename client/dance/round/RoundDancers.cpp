// The dancers of a round: who they are, where they stand and how they leave.

#include <random>

#include "client/assets/Loads.h"
#include "client/config/TableText.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/progress/StarSignTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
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
#include "client/figures/avatar/Player.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/settings/ClientSetting.h"
#include "engine/draw/Camera.h"

namespace Dance {

namespace {

constexpr int kNpcDancers = 3;
constexpr u8 kNpcBoyModel = 1, kNpcGirlModel = 3;
constexpr std::size_t kTeamSize = 2;
// How far the extras are sunk when they are not to be seen. A depth of zero shows them.
constexpr float kNpcDepthAtLoading = 5, kNpcDepthInPlay = 500;
// Depths on the stage's z axis. The boss stands at zero with the dancers behind him, and the
// leading pair of a couple dance stands at the larger z.
constexpr float kBehindBoss = -1.5f, kFrontRow = 0.5f, kBackRow = -1.3f;

// Lists the clips that the models load in addition. A playoff with 3 dancers gets the six fixed
// names and then the start clips for 1, 2 and 3 of 3. Other types get four fixed names.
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

// This is a range test, so it relies on the lesson modes staying next to each other in the enum.
bool IsLesson(eDanceGameMode mode) { return mode >= eDanceGameMode::BubbleGuide && mode <= eDanceGameMode::TrackGuide; }

/// The table of partners holds pairs of rows, the boy's first. A girl behind them is the coach, who dances along in the lessons.
void DressAsCoach(RoomPlayerData& record)
{
    // The loop does not stop at a match, so the last matching row decides. Without a match the
    // outfit stays as it was.
    for (const Item_t_dance_partner& row : Config_t_dance_partner::Singleton().Array)
        if (row.f_Index % 2 == 1 && row.f_Sex == Sex_Type::Girl)
            record.equipIdList = TableText::ParseUIntArray(row.f_Fashion);
}

bool IsNpcDancer(const Own<DancerController>& dancer) { return dancer->playerData->isNpc; }

} // namespace

// Returns the local dancer. A spectator has none and gets the first player instead, which can be
// the boss, or null before the dancers are made.
DancerController* BaseDance::Player() const
{
    const auto local = std::ranges::find_if(m_dancers, &DancerController::IsLocal);
    return local != m_dancers.end() ? local->get() : m_firstPlayer.Get();
}

DancerController* BaseDance::FindDancer(u32 roleId) const
{
    // The extras are given no role id when they are made, so they are skipped rather than matched
    // by whatever id they hold.
    for (const Own<DancerController>& dancer : m_dancers)
        if (dancer->RoleId() == roleId && !IsNpcDancer(dancer))
            return dancer.get();
    return nullptr;
}

bool BaseDance::HasLeft(u32 roleId) const
{
    // A player counts as gone while still queued, and also once taken off the stage. While
    // m_dancers is empty, as before loading, a missing dancer proves nothing and only the queue
    // counts.
    return std::ranges::count(m_delPlayerIDs, roleId) != 0 || (!m_dancers.empty() && !FindDancer(roleId));
}

// Returns at most two members, in the order of m_dancers, and leaves out the extras.
std::vector<DancerController*> BaseDance::Team(ERoomTeamColor team) const
{
    std::vector<DancerController*> members;
    for (const Own<DancerController>& dancer : m_dancers)
        if (dancer->playerData->TeamColor == team && !IsNpcDancer(dancer) && members.size() < kTeamSize)
            members.push_back(dancer.get());
    return members;
}

// ---- Loading

void BaseDance::CreateDancers()
{
    // The list must not be empty, because the front dancer is used below. LoadCharacter tests this
    // first.
    for (const Shared<RoomPlayerData>& record : m_danceParam.DancePlayerDataList)
        m_dancers.push_back(New<DancerController>(record));

    // This is decided before the extras join, so it means one real dancer. It keeps its value
    // although m_dancers then grows to four, and UpdatePlayerPos reads it later.
    m_isDanceOnlyMine = Type() != eDanceGameType::StarBoss && m_dancers.size() == 1 && !ClientRoom::Singleton().isNewGuid;
    // The standard fixes the sequence of minstd_rand, so equal seeds give equal dancers on each
    // client. The draws below must keep their number and order for that.
    std::minstd_rand dice(m_dancers.front()->RoleId() + DanceMusicID()); // Spectators see the same dancers.
    const u32 firstLook = dice();
    for (int i = 0; m_isDanceOnlyMine && i < kNpcDancers; ++i) {
        const Shared<RoomPlayerData> record = MakeShared<RoomPlayerData>();
        // The dice stand on the left of the "or", so a coach uses up a draw like the others and
        // the extras after her do not change.
        const bool isCoach = i == 0 && IsLesson(Mode()), isGirl = dice() % 2 == 1 || isCoach;
        record->isNpc = true;
        record->sextype = isGirl ? Sex_Type::Girl : Sex_Type::Boy;
        record->modelIndex = isGirl ? kNpcGirlModel : kNpcBoyModel;
        m_dancers.push_back(New<DancerController>(record));
        if (isCoach)
            DressAsCoach(*record);
        else
            m_dancers.back()->DressAsPartner(firstLook + i); // No two are dressed alike.
    }

    // Player falls back to m_firstPlayer, so the front dancer is set first. The next line then
    // replaces it with the local dancer, or leaves it as it is for a spectator.
    m_firstPlayer = m_dancers.front().get();
    m_firstPlayer = Player();
    // The local dancer's team starts as the leading one, which puts it in the front row of a
    // couple dance with two teams.
    if (m_firstPlayer->IsLocal())
        m_winTeamColor = m_firstPlayer->playerData->TeamColor;
    ResetDanceRoleIndex();
}

// Makes an opponent with the sex and model of the local player, dressed and named from the boss
// table. It must run after CreateDancers, which would otherwise overwrite m_firstPlayer.
void BaseDance::CreateBoss()
{
    const Row<Item_t_star_sign_boss> boss = Config_t_star_sign_boss::Singleton().GetConfig(m_danceParam.BossId);
    const Shared<RoomPlayerData> local = ClientRoom::Singleton().GetSelfRoomData();
    const Shared<RoomPlayerData> record = MakeShared<RoomPlayerData>();
    record->sextype = local->sextype;
    record->modelIndex = local->modelIndex;
    m_bossCtrl = New<DancerController>(record);
    if (boss) {
        record->roleName = boss->f_BossName();
        record->equipIdList = TableText::ParseUIntArray(BySex(record->sextype, boss->f_BossEquipM, boss->f_f_BossEquipF));
    } else {
        // The table has no such boss, so he gets the look of a partner and no name.
        m_bossCtrl->DressAsPartner(0);
    }
    m_firstPlayer = m_bossCtrl.get();
}

/// The local dancer takes the front place. For a spectator the first dancer does, so that it does not stay empty.
void BaseDance::ResetDanceRoleIndex()
{
    // With three dancers of whom the second is the first player, the indices become 1, 0 and 2.
    i32 next = 1;
    for (const Own<DancerController>& dancer : m_dancers)
        dancer->playerData->danceRoleRankIndex = m_firstPlayer == dancer.get() ? 0 : next++;
}

Task<bool> BaseDance::LoadCharacter()
{
    if (m_danceParam.DancePlayerDataList.empty())
        co_return false;
    CreateDancers();
    if (Type() == eDanceGameType::StarBoss)
        CreateBoss();

    // These plain pointers are held across the wait below. OnDancingKickPlayer only queues leavers
    // until the dance has begun, so it does not take a single dancer away from under them.
    std::vector<DancerController*> all;
    for (const Own<DancerController>& dancer : m_dancers)
        all.push_back(dancer.get());
    if (m_bossCtrl)
        all.push_back(m_bossCtrl.get());
    // The clip count takes in the extras but not the boss, who is kept out of m_dancers and never
    // gets the baby dance.
    for (DancerController* dancer : all)
        dancer->InitModel(ExtraClips(Type(), m_dancers.size()), {}, m_canBabyDance && dancer != m_bossCtrl.get());
    co_await Until([&] { return std::ranges::all_of(all, &DancerController::IsDone); });
    // A dancer can be done and still have no model. One missing model fails the load, because
    // PutOnStage uses the model without a test.
    if (!std::ranges::all_of(all, &DancerController::ModelTrans))
        co_return false;
    LoadCharacterFinish();
    co_return true;
}

void BaseDance::LoadCharacterFinish()
{
    const i32 count = static_cast<i32>(m_dancers.size());
    for (i32 i = 0; i < count; ++i) {
        // A boss decides the places before the couple layout is considered. The dancers then stand
        // 1.5 behind him.
        Vec3 place = m_bossCtrl        ? GetDancerPosByStarBoss(i, count) + Vec3(0, 0, kBehindBoss)
                     : IsCoupleDance() ? getDueDancerPos(i, count)
                                       : getDancerPos(i, count);
        const bool isPlayoff = Type() == eDanceGameType::IdolPlayoff;
        if (isPlayoff) // The start clips part the dancers.
            place = Vec3(0);
        PutOnStage(*m_dancers[i], place, i % 2 == 1);
        if (isPlayoff)
            m_dancers[i]->PlayModelLoopAnim(
                ClientIdol::GetPlayoffDanceStartAnimationName(count, i + 1), std::numeric_limits<float>::max());
        m_dancers[i]->ModelTrans()->SetName(std::to_string(i));
    }
    if (m_bossCtrl)
        PutOnStage(*m_bossCtrl, Vec3(0), false);
    // The extras are sunk only after they have their places.
    if (!ClientSetting::Singleton().IsOpenNpc())
        SinkNpcs(kNpcDepthAtLoading);
}

void BaseDance::PutOnStage(DancerController& dancer, const Vec3& place, bool isSecDancer)
{
    SceneObject& model = *dancer.ModelTrans();
    // The model gets its parent before its position, because places are measured from the stage
    // root.
    model.SetParent(&DanceRoot(), Keep::Local);
    model.SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    dancer.SetLocalPosition(place);
    dancer.playerDanceCtrl = New<DanceAnimController>(m_teamType, isSecDancer, m_danceModel);
    dancer.playerDanceCtrl->InitController(*dancer.DancerCtrl(), *m_song);
    if (m_isLoadCharShadow)
        dancer.DancerCtrl()->LoadShadow();
    dancer.CreateCharacterEmotionCtrl(m_song->Emotions());
}

// ---- Places

Task<> BaseDance::StartUpdatePlayerPos()
{
    co_await Seconds(0.4);
    for (const Own<DancerController>& dancer : m_dancers) {
        // Couples keep the x they got at loading, and only MoveCoupleRows changes their depth.
        if (!IsCoupleDance())
            dancer->SetLocalPosition(GetRankPos(dancer->playerData->danceRoleRankIndex, static_cast<i32>(m_dancers.size())));
        dancer->BeginDance();
    }
    // A single pair has no second row to trade with, so it stays where it is.
    if (IsCoupleDance() && m_dancers.size() > kTeamSize)
        MoveCoupleRows(true);
    // The setting is read again here, so a change made since loading takes effect. Hidden extras
    // now sink from 5 to 500.
    SinkNpcs(ClientSetting::Singleton().IsOpenNpc() ? 0 : kNpcDepthInPlay);
}

void BaseDance::UpdatePlayerPos(const std::vector<u32>& rank)
{
    // The ranking moves nobody before the dance begins, while all scores are zero, beside the
    // extras, during show time, or once an idol song has ended. Couples are moved by team in
    // UpdateCouplePlayerPos instead.
    if (!m_isBeginDancing || IsCoupleDance() || isAllScoreZero || m_isDanceOnlyMine || m_isShowTime ||
        (IsIdolDance() && m_isSongEnd) || rank.empty())
        return;
    if (m_bossCtrl) {
        ReorderAroundBoss(rank.front());
    } else {
        // If the rank is 7, 9, 4 and 9 has left, then 7 gets place 0 and 4 gets place 1.
        i32 place = 0; // A rank list may still name a dancer who has left, whose place the others take.
        for (const u32 roleId : rank) {
            DancerController* dancer = FindDancer(roleId);
            // The second test keeps the place within the number of dancers, even if the list names
            // someone twice.
            if (!dancer || place == std::ssize(m_dancers))
                continue;
            if (place == 0)
                m_firstPlayer = dancer;
            dancer->MoveToNewPos(GetRankPos(place++, static_cast<i32>(m_dancers.size())));
        }
    }
    FollowFirstPlayer();
}

void BaseDance::ReorderAroundBoss(u32 leaderId)
{
    // The boss holds the centre until he is beaten. After that the leading dancer takes it, or the
    // front dancer if the leader is no longer there.
    DancerController* leader = m_bossCtrl.get();
    if (StarBossController::IsBeatBoss())
        leader = FindDancer(leaderId) ? FindDancer(leaderId) : m_dancers.front().get();
    if (m_firstPlayer == leader)
        return;
    // The two trade places. The leader's place is read before he is sent to the centre, or the
    // other dancer would be told to stay there.
    if (m_firstPlayer)
        m_firstPlayer->MoveToNewPos(leader->Place());
    leader->MoveToNewPos(Vec3(0));
    m_firstPlayer = leader;
}

void BaseDance::FollowFirstPlayer()
{
    // There may be no camera control or no first player yet, and then nothing is followed.
    if (m_cameraCtrl && m_firstPlayer)
        m_cameraCtrl->ChangeTarget(m_firstPlayer->ModelTrans());
}

void BaseDance::UpdateCouplePlayerPos(ERoomTeamColor teamColor)
{
    // The rows change only when the lead passes to the other team, and only if there is more than
    // one pair.
    if (!m_isBeginDancing || m_isShowTime || m_isSongEnd || teamColor == m_winTeamColor || m_dancers.size() <= kTeamSize)
        return;
    m_winTeamColor = teamColor;
    MoveCoupleRows(false);
}

void BaseDance::MoveCoupleRows(bool isAtOnce)
{
    using enum ERoomTeamColor;
    for (const ERoomTeamColor team : {ERoomTeamColor_Red, ERoomTeamColor_Blue}) {
        // Any colour other than blue counts as a lead for red. If blue leads, the test is false
        // for red and true for blue, so blue goes to 0.5 and red to -1.3.
        const bool isLeading = (team == ERoomTeamColor_Blue) == (m_winTeamColor == ERoomTeamColor_Blue);
        for (DancerController* dancer : Team(team)) {
            // The x is kept, so the rows pass each other without the partners changing sides.
            const Vec3 place{dancer->Place().x, 0, isLeading ? kFrontRow : kBackRow};
            isAtOnce ? dancer->SetLocalPosition(place) : dancer->MoveToNewPos(place);
        }
    }
}

Vec3 BaseDance::GetTeamCenterPos(ERoomTeamColor team) const
{
    using enum ERoomTeamColor;
    // A colour other than blue is read as red.
    const std::vector<DancerController*> members = Team(team == ERoomTeamColor_Blue ? team : ERoomTeamColor_Red);
    if (members.empty())
        return DanceRoot().Position();
    // The centre lies halfway between the first and last member: x of -1 and 2 gives 0.5. A lone
    // member is both, so the result is that dancer's own position.
    return DanceRoot().ToWorld((members.front()->LocalPosition() + members.back()->LocalPosition()) / 2.0f);
}

Vec3 BaseDance::GetPlayerPosByScreenPoint(i32 pos) const
{
    for (const Own<DancerController>& dancer : m_dancers)
        if (dancer->playerData->rolePos == pos && dancer->ModelTrans())
            return DanceCamera().WorldToScreen(dancer->ModelTrans()->Position());
    // Nobody with a model stands at that position, so the caller gets a zero vector.
    return Vec3(0);
}

void BaseDance::ShowNpc() { SinkNpcs(0); }
void BaseDance::HideNpc() { SinkNpcs(kNpcDepthInPlay); }

void BaseDance::SinkNpcs(float depth)
{
    for (const Own<DancerController>& dancer : m_dancers)
        if (IsNpcDancer(dancer))
            dancer->Sink(depth);
}

// ---- Dancers who leave

void BaseDance::OnQuitHalfwayPlayer(u32 quitPlayerID)
{
    // The local player's own exit is ignored here. The qualified call runs this class's version
    // even where a subclass overrides it.
    if (quitPlayerID != ClientPlayer::Singleton().RoleID())
        BaseDance::OnDancingKickPlayer({quitPlayerID});
}

void BaseDance::OnDancingKickPlayer(const std::vector<u32>& delList)
{
    QueueLeavers(m_delPlayerIDs, delList);
    // A deserted round ends at once, even while it loads. Otherwise leavers wait in the queue
    // until the dance has begun, and AsynBeginGame in ModeDance clears what has gathered by then.
    if (!EndIfDeserted(*this, m_danceParam.DancePlayerDataList, m_delPlayerIDs) && m_isBeginDancing)
        DeleteQuitHalfwayPlayer();
}

void BaseDance::DeleteQuitHalfwayPlayer()
{
    // Couples stay complete on stage. The leavers remain in the queue, so HasLeft still reports
    // them.
    if (IsCoupleDance())
        return;
    RemoveLeavers(m_delPlayerIDs, [this](u32 roleId) {
        const DancerController* dancer = FindDancer(roleId);
        // The shared record is taken before RemoveDancer destroys the dancer, because its name is
        // still needed for the tip.
        const Shared<RoomPlayerData> record = dancer ? dancer->playerData : nullptr;
        if (dancer)
            RemoveDancer(*dancer);
        return record;
    });
    // This is also true for an empty list. The boss is not in m_dancers, so he does not keep the
    // round going.
    if (std::ranges::all_of(m_dancers, IsNpcDancer))
        AppInterface::GetDanceModule().FinishDance();
}

void BaseDance::RemoveDancer(const DancerController& dancer)
{
    if (m_footEffCtrl)
        m_footEffCtrl->OnHideFootEff(dancer.RoleId());
    // The rank, the place and the comparison are taken now, because erasing destroys the dancer
    // and the reference is dead afterwards.
    const i32 rank = dancer.playerData->danceRoleRankIndex;
    const Vec3 place = dancer.Place();
    const bool wasFirst = m_firstPlayer == &dancer;
    std::erase_if(m_dancers, [&](const Own<DancerController>& other) { return other.get() == &dancer; });
    // The gap in the ranks is closed: if rank 1 leaves 0, 1, 2 and 3, then 2 and 3 become 1 and 2.
    for (const Own<DancerController>& other : m_dancers)
        if (other->playerData->danceRoleRankIndex > rank)
            --other->playerData->danceRoleRankIndex;

    if (wasFirst && !m_dancers.empty()) {
        // The boss comes first if there is one, then the choice of Player, then the front dancer.
        m_firstPlayer = m_bossCtrl ? m_bossCtrl.get() : Player() ? Player() : m_dancers.front().get();
        if (m_isBeginDancing)
            m_firstPlayer->MoveToNewPos(place);
        FollowFirstPlayer();
    }
}

} // namespace Dance
