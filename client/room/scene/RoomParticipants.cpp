// How RoomBase loads, places and removes its participants.

#include "client/config/items/ShopTables.h"
#include "client/core/events/Messenger.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/parts/RoomCards.h"
#include "client/room/parts/RoomFlights.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/couples/ClientCouple.h"
#include "engine/base/Rotation.h"
#include "engine/physics/Colliders.h"

namespace Room {

namespace {

/// Takes the participant of a role out of a list, or returns null.
Own<RoomPlayer> TakeParticipant(std::vector<Own<RoomPlayer>>& players, u32 roleId)
{
    // The entry is erased as soon as it has been emptied, since the loops over these lists use
    // each entry without a null test.
    const auto found = std::ranges::find_if(players, [&](const Own<RoomPlayer>& player) { return player->roleId == roleId; });
    if (found == players.end())
        return nullptr;
    Own<RoomPlayer> taken = std::move(*found);
    players.erase(found);
    return taken;
}

// Null is accepted, so the result of TakeParticipant can be handed over unchecked.
void Dismiss(Own<RoomPlayer> player)
{
    if (player)
        player->Dispose();
    Retire(std::move(player));
}

/// Nobody enters with a pose who is in the water or plays a card already.
bool MayPlayEntrance(const RoomPlayer& player)
{
    const NewPlayer::Player& avatar = *player.player;
    return avatar.IsIn({eCharState::Idle}) && !avatar.IsInSea && !avatar.IsInHotSpring &&
           !ClientRoom::Singleton().CurrRoomInfo().IsUseAnimCard(player.roleId);
}

std::string VipEntranceOf(const RoomPlayerData& record)
{
    // The player's cards are the outer loop, so their order decides: the first card with a
    // matching row of type 0 wins. Without one the result is empty.
    for (const u16 card : record.listVIPCards)
        for (const Item_t_vip_animation& row : Config_t_vip_animation::Singleton().Array)
            if (row.f_Type == 0 && row.f_Index == card)
                return std::string(row.f_Resource);
    return {};
}

} // namespace

RoomPlayers RoomBase::GetAllRoomPlayers() const { return ClientRoom::Singleton().CurrRoomInfo().AllPlayer(); }

Shared<RoomPlayerData> RoomBase::GetSelfPlayerData()
{
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().GetSelfRoomData();
    // Relative to RoomRoot, as Place sets it as a local position.
    self->spwanPosition = {1, 0, 11};
    return self;
}

RoomPlayer* RoomBase::GetRoomPlayer(u32 roleId) const
{
    // Searches only those who are placed. A role that is still loading gives null, so moves
    // relayed for it change no avatar.
    for (const Own<RoomPlayer>& participant : m_placed)
        if (participant->roleId == roleId)
            return participant.get();
    return nullptr;
}

RoomPlayer* RoomBase::GetRoomPlayer(const NewPlayer::Player* avatar) const
{
    return avatar ? GetRoomPlayer(avatar->RoleId) : nullptr;
}

bool RoomBase::IsRoomDancer(u32 roleId) const
{
    const RoomPlayer* participant = GetRoomPlayer(roleId);
    return participant && Doings().Of(*participant) == Activity::Dance;
}

std::vector<Ref<RoomPlayer>> RoomBase::Participants() const
{
    // A copy, so that placing or removing somebody does not disturb a caller's loop over it.
    std::vector<Ref<RoomPlayer>> all;
    for (const Own<RoomPlayer>& participant : m_placed)
        all.emplace_back(participant.get());
    return all;
}

// ---- Arrivals

/// Starts loading everybody whom the room model has and the scene lacks, and removes those whom it no longer has.
void RoomBase::MatchRoomModel()
{
    const RoomPlayers records = GetAllRoomPlayers();
    // The ids are collected first because OnQuitPlayer erases from both lists. With 1 and 2 known
    // and records for 2 and 3, 1 is removed, 3 starts to load and 2 is left alone. A failed load
    // counts as known, so it is not started again here.
    std::vector<u32> known;
    for (const std::vector<Own<RoomPlayer>>* players : {&m_placed, &m_loadingPlayers})
        for (const Own<RoomPlayer>& player : *players)
            known.push_back(player->roleId);
    for (const u32 roleId : known)
        if (std::ranges::none_of(records, [&](const Shared<RoomPlayerData>& record) { return record->roleId == roleId; }))
            OnQuitPlayer(roleId);
    for (const Shared<RoomPlayerData>& record : records)
        if (std::ranges::count(known, record->roleId) == 0)
            LoadEnterPlayer(record);
}

Task<> RoomBase::LoadCharacter()
{
    // The room model is matched anew at each check, so whoever joins or leaves during the loading
    // is taken into account before anybody is placed.
    co_await Until([this] {
        MatchRoomModel();
        return std::ranges::all_of(m_loadingPlayers, [](const Own<RoomPlayer>& loading) { return loading->player->IsDone(); });
    });
    // The exchange empties the member first, so that failed loads can be put back into it while
    // the loop runs over the old list.
    for (Own<RoomPlayer>& loaded : std::exchange(m_loadingPlayers, {})) {
        if (loaded->player->IsFailed())
            m_loadingPlayers.push_back(std::move(loaded));
        else
            Place(std::move(loaded));
    }
    // A separate pass, so that everybody stands in the scene before mounts, flights and running
    // cards are restored.
    for (const Own<RoomPlayer>& participant : m_placed)
        RestoreMoveType(*participant);
    Doings().Part<RoomCards>().ShowRunning();
    co_await Until([this] { return !BabyControl().isLoading(); });
    m_isLoadCharacterComplete = true;
    // LoadMissing loops without end, so it is handed to m_life and not awaited.
    m_life.Run(LoadMissing());
    LoadCharacterComplete();
}

/// Whoever could not be loaded stays out of the scene, and is tried again after a while.
Task<> RoomBase::LoadMissing()
{
    constexpr double kPause = 5;
    while (true) {
        co_await Seconds(kPause);
        // The records are gathered first because dismissing and loading both change
        // m_loadingPlayers. Holding them here also keeps them alive when the participant that held
        // them is gone.
        std::vector<Shared<const RoomPlayerData>> missing;
        for (const Own<RoomPlayer>& loading : m_loadingPlayers)
            if (loading->player->IsFailed())
                missing.push_back(loading->roomPlayer);
        for (const Shared<const RoomPlayerData>& record : missing) {
            Dismiss(TakeParticipant(m_loadingPlayers, record->roleId));
            LoadEnterPlayer(record);
        }
    }
}

void RoomBase::LoadEnterPlayer(const Shared<const RoomPlayerData>& playerInfo)
{
    if (playerInfo->roleId == ClientPlayer::Singleton().m_RoleInfo->m_RoleID)
        m_loadingPlayers.push_back(New<LocalRoomPlayer>(*this, playerInfo));
    else
        m_loadingPlayers.push_back(New<RemoteRoomPlayer>(*this, playerInfo));
    m_loadingPlayers.back()->BeginLoad();
}

void RoomBase::OnEnterPlayer(const Shared<RoomPlayerData>& playerInfo)
{
    if (GetRoomPlayer(playerInfo->roleId))
        OnQuitPlayer(playerInfo->roleId); // A player who enters again is built anew.
    // OnQuitPlayer covers a role that was placed, this line one that was only loading. Without it,
    // two entries could exist for one role.
    Dismiss(TakeParticipant(m_loadingPlayers, playerInfo->roleId));
    LoadEnterPlayer(playerInfo);
}

/// Places one participant a frame at most, which keeps the frame short when many arrive together.
void RoomBase::PlaceNewcomer()
{
    for (const Own<RoomPlayer>& loading : m_loadingPlayers) {
        if (loading->player->IsDone() && !loading->player->IsFailed()) {
            // Taking him out changes the list that the loop runs over, so the method has to return
            // after this and not look for another.
            RoomPlayer& newcomer = Place(TakeParticipant(m_loadingPlayers, loading->roleId));
            RestoreMoveType(newcomer);
            Doings().Part<RoomCards>().ShowRunning(&newcomer);
            PlayEnterRoomAction(newcomer);
            return;
        }
    }
}

RoomPlayer& RoomBase::Place(Own<RoomPlayer> loaded)
{
    // The reference is to the participant and not to the list's slot, so it stays valid when
    // m_placed grows.
    RoomPlayer& participant = *m_placed.emplace_back(std::move(loaded));
    const RoomPlayerData& record = *participant.roomPlayer;
    if (participant.IsLocal())
        m_local = &participant;

    SceneObject& body = participant.Body();
    // The parent comes before the position, because the record's position is relative to RoomRoot.
    body.SetParent(&RoomRoot(), Keep::Local);
    body.SetLocalPosition(record.spwanPosition);
    // Only the horizontal part counts, so that he stands upright. Without a last step there is no
    // direction to look in, and the rotation stays.
    if (const Vec3 ahead = record.m_lastStep * Vec3(1, 0, 1); ahead != Vec3(0))
        body.SetLocalRotation(LookRotation(ahead));
    // OnClickFigure reads the role id back from this name.
    body.SetName(std::to_string(participant.roleId));
    body.SetLayerOfTree(static_cast<int>(CameraLayer::Character));
    CapsuleCollider& capsule = body.Need<CapsuleCollider>();
    // The centre at two radii and the height of four make the capsule reach from 0 to 4 radii, so
    // it stands on the body's origin. With a radius of 0.3 it would span 0 to 1.2.
    capsule.m_center = {0, 2 * kAvatarRadius, 0};
    capsule.m_radius = kAvatarRadius;
    capsule.m_height = 4 * kAvatarRadius;
    // BeginLoad had the body hidden. It appears only now, when place, direction and layer are set.
    body.SetActive(true);

    if (participant.IsNeedChangeCloth)
        participant.RefreshClothAndEquip();
    participant.ResetPinchFace(); // It may have changed since the avatar began to load,
    participant.ResetAnimCards(); // and so may these.
    // The local player's ring comes from the couple data, everybody else's from the room record.
    const u32 ring = participant.IsLocal() ? ClientCouple::Singleton().ringManager.GetUsedRingIndex() : record.m_nRingID;
    participant.ShowTopUI(CurrentCamera(), ring, IsWaitRoom());
    participant.player->LoadShadow();
    participant.InitAgent();
    participant.player->PlayIdleAnim();
    participant.PlaceSpirit();
    // He has to join before RestoreMoveType runs, since that asks Doings for his activity.
    Doings().Join(participant);
    if (participant.IsLocal())
        Quovella::QVDanceRoot::Singleton().CameraController().Follow(body);
    OnPlayerPlaced(participant);
    return participant;
}

void RoomBase::RestoreMoveType(RoomPlayer& player)
{
    const RoomPlayerData& record = *player.roomPlayer;
    // Seats and the hot spring have their own poses, which a mount or a walk would replace.
    if (record.isSitDown || player.player->IsInHotSpring)
        return;
    if (record.IsFlight())
        Doings().Part<RoomFlights>().Rise(player);
    else
        player.FollowMoveType();
}

void RoomBase::InitCharacterRoomStatus()
{
    for (const Own<RoomPlayer>& participant : m_placed)
        PlayEnterRoomAction(*participant);
}

bool RoomBase::PlayEnterRoomAction(RoomPlayer& player)
{
    constexpr float kHoldSeconds = 3;
    if (!MayPlayEntrance(player))
        return false;
    // The first that exists is played: the costume's entrance, then the avatar's own entrance
    // card, then a VIP card. The result tells whether anything was played.
    if (PlayCostumeEntrance(player))
        return true;
    NewPlayer::Player& avatar = *player.player;
    const std::string clip =
        avatar.m_animCard_EnterRoom.empty() ? VipEntranceOf(*player.roomPlayer) : avatar.m_animCard_EnterRoom;
    if (!clip.empty())
        avatar.PlayLoopAnim(clip, kHoldSeconds);
    return !clip.empty();
}

bool RoomBase::PlayCostumeEntrance(RoomPlayer& player)
{
    NewPlayer::Player& avatar = *player.player;
    // Tested here as well, so that the rule also holds for a direct call.
    if (!MayPlayEntrance(player) || !avatar.IsUsingCostumesAnim(NewPlayer::eCostumesAnimType::CostumeAnim_Enter))
        return false;
    avatar.PlayEnterCostumesAnim();
    return true;
}

// ---- Departures

void RoomBase::OnQuitPlayer(u32 roleId)
{
    if (RoomPlayer* leaver = GetRoomPlayer(roleId)) {
        // Partners are released first, then the activity ends. Both need the participant, so they
        // come before he is taken out and disposed of.
        Doings().Part<RoomCards>().PartFromOthers(*leaver);
        Doings().Leave(*leaver);
    }
    Dismiss(TakeParticipant(m_placed, roleId));
    if (Own<RoomPlayer> loading = TakeParticipant(m_loadingPlayers, roleId)) {
        Log::Info("Role {0} left the room before its avatar was placed", roleId);
        Dismiss(std::move(loading));
    }
}

} // namespace Room
