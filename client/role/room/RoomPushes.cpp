// The pushes that ClientRoom listens to.

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/QVGameEvent.h"
#include "client/net/requests/progress/QuestRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/protocol/progress/QuestMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/bag/ClothSlot.h"
#include "client/role/look/PinchValues.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/RoomEvents.h"
#include "client/role/room/RoomWire.h"
#include "client/role/spirits/ClientSpiritData.h"

namespace ClientData {

namespace {

namespace Events = MessengerEventDef;

/// Registers the handlers of pushes for as long as a lifetime lasts.
struct PushListener {
    // Only a reference, so the lifetime has to outlive the listener. The listeners below are
    // locals of methods whose lifetime is a member.
    Lifetime& m_life;

    template <class Msg, class Handler>
    void operator()(const PushLine<Msg>& listen, Handler handler) const
    {
        AppInterface::GetNetworkModule(); // Its start would empty the slot.
        listen(m_life(std::move(handler)));
    }
};

/// A round against a boss begins when the server has sent its dance and its script, in whichever order.
class BossRound {
public:
    enum class Part : u8 { Dance, Script };

    // Keeps the first part together with its room and waits. Dance for room 7 and then Script for
    // room 7 start the fight. A second Dance for room 7, or a Script for room 8, merely replaces
    // what was kept, so parts of two rooms are never combined.
    void Take(Part part, u32 room)
    {
        const bool hasBoth = m_first && m_first->first == room && m_first->second != part;
        // The pair is cleared before the broadcast, so the next round in the same room needs both
        // parts again.
        m_first = hasBoth ? std::nullopt : std::optional(std::pair(room, part));
        if (hasBoth)
            Messenger::Broadcast(ClientRoom::str_StarSignBossDanceBegin);
    }

private:
    std::optional<std::pair<u32, Part>> m_first; // It waits for the other one.
};

// Checks a position from the server before it reaches a record or a scene. Callers drop the whole
// message on an empty result, so the role stays where it was last known to be.
std::optional<Vec3> FinitePosition(u32 roleId, float x, float y, float z)
{
    // Adding first saves two tests: a NaN or an infinity in one coordinate cannot be cancelled by
    // the others.
    if (std::isfinite(x + y + z))
        return Vec3(x, y, z);
    Log::Warning("a position of role {0} is not finite and is ignored", roleId);
    return std::nullopt;
}

} // namespace

// Registers what concerns the people in the room: who comes and goes, and how they look. A role
// that is not in the room has no record to update. Most handlers then still broadcast, so
// listeners have to cope with an unknown id, while a new name or level is told only for a role
// that was found.
void ClientRoom::ListenToParticipants()
{
    const PushListener on{m_life};
    // This names the member, not a copy. Handlers that capture it therefore go on seeing the
    // current room after this method has returned.
    ClientRoomInfo& room = m_currRoomInfo;
    on(RoomRequests::RegisterNotifyEnterPlayerHandle,
        [this](const GameMsg_S2C_NotifyEnterPlayer& msg) { OnPlayerEntered(msg.m_playerInfo); });
    on(RoomRequests::RegisterNotifyPushQuitPlayer, [this](const GameMsg_S2C_NotifyQuitePlayer& msg) { OnPlayerLeft(msg); });
    on(RoomRequests::RegisterNotifyQuitRoomSucHandle, [this](const GameMsg_S2C_QuitRoomSuc& msg) {
        for (std::shared_ptr<Endable>* mask :
            {&m_quitting, &m_changingRole, &m_changingColor, &m_changingDance, &m_startingWedding})
            mask->reset(); // No push for these requests will come now.
        // The model is emptied before the news goes out, so a listener already finds the room
        // left. What it needs to know about the departure is in the message.
        m_currRoomInfo.QuitRoom();
        Messenger::Broadcast(str_NotifyQuitRoomSucHandle, msg);
        Messenger::Broadcast(Events::ResetCamState);
    });
    // The list is the complete outfit: Wear drops the clothes and dyes that are not in it.
    on(RoomSyncRequests::RefreshItemForOtherPlayer, [&room](const GameMsg_S2C_RefreshItemForOther& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            player->Wear(msg.m_listItems);
        Messenger::Broadcast(Events::RefreshRoomRoleEquip, msg.m_nRoleID);
    });
    on(RoomSyncRequests::RegisterRoleVipInfoChangedNewHandle, [&room](const GameMsg_S2C_NotifyRoleVIPInfoChanged& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID)) {
            player->vipLevel = msg.m_nVIPLevel;
            player->isHideVip = msg.m_bHideVIP;
        }
        Messenger::Broadcast(Events::RefreshOtherPlayerTopUI, msg.m_nRoleID);
    });
    on(RoomSyncRequests::RegisterUpdateRoomRoleName, [&room](const GameMsg_S2C_UpdateRoleName& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID)) {
            player->roleName = msg.m_strName;
            Messenger::Broadcast(Events::RefreshOtherPlayerTopUI, msg.m_nRoleID);
        }
    });
    on(RoomSyncRequests::RegisterUpdateRoomRoleLevel, [&room](const GameMsg_S2C_UpdateRoleLevel& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID)) {
            player->roleLevel = msg.m_nLevel;
            Messenger::Broadcast(Events::RefreshOtherPlayerTopUI, msg.m_nRoleID);
        }
    });
    on(RoomSyncRequests::SyncEquipedTitle, [&room](const GameMsg_S2C_NotifyEquipedTitle& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            player->titleId = msg.m_nCurTitleID;
        Messenger::Broadcast(Events::RefreshOtherPlayerTopUI, msg.m_nRoleID);
    });
    on(RoomSyncRequests::RegistUpdateEquipedRingEffect, [&room](const GameMsg_S2C_UpdateEquipedRingEffect& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            player->m_nRingEffectID = msg.m_nRingEffectID;
        Messenger::Broadcast(str_UpdateEquipedRingEffect, msg.m_nRoleID, msg.m_nRingEffectID);
    });
    on(RoomSyncRequests::RegistUpdateEquipedRing, [&room](const GameMsg_S2C_UpdateEquipedRing& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            player->m_nRingID = msg.m_nRingID;
        Messenger::Broadcast(str_UpdateEquipedRing, msg.m_nRoleID, msg.m_nRingID);
    });
    // This comes from within the client and not from a push, hence the Messenger. It changes the
    // local player's record alone, and outside a room there is none to change.
    Messenger::AddListener(str_RingNotifyEquipEffect, m_life([&room](u32 effectId) {
        if (room.meInfo)
            room.meInfo->m_nRingEffectID = static_cast<u8>(effectId);
    }));
    // Without a leading spirit there is nothing that could use the skill, so the message ends here
    // and nobody is told.
    on(RoomSyncRequests::RegisterNotifySpriteUsingStarSkill, [&room](const GameMsg_S2C_SyncSpriteStarSkill& msg) {
        const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID);
        if (!player || !player->leadingSpirit)
            return;
        // Read before SetUseSkill, because listeners get the old skill along with the new one and
        // may have to undo its effect.
        const eSpiritSkillType before = player->leadingSpirit->GetUsedSkillType();
        const auto now = static_cast<eSpiritSkillType>(msg.m_nUsingStarSkill);
        player->leadingSpirit->SetUseSkill(now);
        Messenger::Broadcast(str_NotifyPlayerChangeSpriteUseSkill, msg.m_nRoleID, before, now);
    });
    // Serves a change of spirit and a mere renaming alike. If the type stays the same, the skill
    // in use is carried over to the new object; a different type starts with none, and type 0
    // leaves the player without a spirit.
    on(RoomSyncRequests::RegisterNotifySpriteInfo, [&room](const GameMsg_S2C_SyncSpriteInfo& msg) {
        const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleId);
        if (!player)
            return;
        const bool isChanged = !player->leadingSpirit || player->leadingSpirit->configID != msg.m_nTypeID;
        // SetSpirit replaces the object that knows the skill, so the skill is fetched first.
        const eSpiritSkillType skill = isChanged ? eSpiritSkillType::None : player->leadingSpirit->GetUsedSkillType();
        player->SetSpirit(msg.m_nTypeID, msg.m_strSpriteName);
        if (player->leadingSpirit)
            player->leadingSpirit->SetUseSkill(skill); // A new name ends nothing.
        Messenger::Broadcast(str_NotifyPlayerChangeLeadingSprite, msg.m_nRoleId, isChanged);
    });
    on(RoomSyncRequests::RegNotifyUpdateCarriedBaby,
        [this](const GameMsg_S2C_UpdateCarriedBaby& msg) { OnBabyChanged(msg.m_nRoleID, msg.m_baby); });
    Messenger::AddListener(str_UpdateRoomMyBabyInfo, {this, &ClientRoom::OnOwnBabyGrown});
    // The message also answers failed requests; a code other than 0 changes nothing. A player
    // without a baby has no view to switch.
    on(RoomRequests::RegNotifyChangeBabyView, [&room](const GameMsg_S2C_ChangeBabyViewRes& msg) {
        const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID);
        if (msg.m_nMsgCode != 0 || !player || !player->roomBaby)
            return;
        player->roomBaby->m_bBabyView = msg.m_bBabyView;
        Messenger::Broadcast(str_ChangeCarriedBabyView, msg.m_nRoleID, msg.m_bBabyView);
    });
    on(RoomRequests::RegMsg_OnPlayerChangeBeautyInfo, [&room](const GameMsg_S2C_OnPlayerChangeBeautyInfo& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.RoleID))
            player->ChangeAnimCards(msg.BeautyInfo);
        Messenger::Broadcast(str_NotifyChangePlayerBeautyInfo, msg);
    });
    on(RoomSyncRequests::RegSyncPinchFace, [&room](const GameMsg_S2C_UpdatePinchFace& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            player->DataPinchFace = Quovella::PinchValues(msg.m_mapPinchFace);
        Messenger::Broadcast(QVGameEvent::Event_OnRoomPlayerChangePinchFace, msg.m_nRoleID, msg.m_mapPinchFace);
    });
    // Unlike a new outfit, this is a partial update: the dyes of items that are not in the map
    // remain, and the list of clothes is not touched.
    on(RoomSyncRequests::RegSyncDiscolor, [&room](const GameMsg_S2C_UpdateDiscolor& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            for (const auto& [itemId, dye] : msg.m_mapItemDiscolor)
                player->equipDiscolors[itemId] = dye;
        Messenger::Broadcast(QVGameEvent::Event_OnRoomPlayerChangeDiscolor, msg.m_nRoleID, msg.m_mapItemDiscolor);
    });
}

// Adds the newcomer and settles how he moves. What he uses or wears outranks the move type in the
// message: a spirit mount makes it Sprite, and otherwise a worn mount makes it DriveCar. With the
// Avatar skill in use the worn mount does not count, and the type from the message stays.
void ClientRoom::OnPlayerEntered(const RoomPlayerInfo& info)
{
    const Shared<RoomPlayerData> player = m_currRoomInfo.EnterPlayer(info);
    if (player->IsUseSpriteSkill(eSpiritSkillType::SpiritMount))
        player->moveType = RoomRoleMoveType::Sprite;
    else if (!player->IsUseSpriteSkill(eSpiritSkillType::Avatar) && std::ranges::any_of(player->equipIdList, IsMount))
        player->moveType = RoomRoleMoveType::DriveCar;
    // The move type must be final by now, since listeners receive this very record.
    Messenger::Broadcast(str_NotifyEnterPlayer, player);
}

// Empties a seat and, if its owner was the host, installs the successor that the message names.
// The message identifies the leaver by seat, so his record has to be fetched before QuitPlayer
// clears that seat.
void ClientRoom::OnPlayerLeft(const GameMsg_S2C_NotifyQuitePlayer& msg)
{
    const Shared<RoomPlayerData> leaver = m_currRoomInfo.GetPlayerByPos(msg.m_nPlayerPos);
    if (leaver && leaver == m_currRoomInfo.meInfo) // The local player leaves by a message of its own.
        return Log::Warning("the local player's seat {0} was reported as left, which is ignored", msg.m_nPlayerPos);
    const u32 roleId = m_currRoomInfo.QuitPlayer(msg.m_nPlayerPos);
    // The shared pointer keeps the record alive after the player has been removed, so his host
    // flag can still be read. If somebody else leaves, the host fields of the message are ignored.
    if (leaver && leaver->isHost) {
        m_currRoomInfo.ReassignHost(msg.m_nHostPos, static_cast<RoleRoomState>(msg.m_nHostState), msg.m_strPassword);
        Messenger::Broadcast(str_NotifyChangeRoomHostSucHandle);
    }
    // Sent last, so that a listener finds the seat empty and the new host in place.
    Messenger::Broadcast(str_NotifyQuitPlayerSuc, roleId);
}

// Compares the baby carried so far with the one reported and tells the smallest change that
// explains the difference. No baby carried now gives eRest, none before gives eCarried, and
// another id or model gives eChangeModel. With both equal, the name and the clothes are compared,
// and if they match as well nothing is sent.
void ClientRoom::OnBabyChanged(u32 roleId, RoomBaby baby)
{
    using enum eBabyUpdateState;
    const Shared<RoomPlayerData> player = m_currRoomInfo.GetPlayerById(roleId);
    if (!player)
        return;
    // Held separately because the next line replaces the record's baby while the old one is still
    // needed for the comparison. A baby that was there but not carried counts as none.
    const Shared<RoomBaby> old = player->IsCarryBaby() ? player->roomBaby : nullptr;
    player->roomBaby = baby.IsCarried() ? MakeShared<RoomBaby>(baby) : nullptr;
    eBabyUpdateState change = !baby.IsCarried() ? eRest : !old ? eCarried : eChangeModel;
    // eChangeModel was only assumed above. It holds if the id or the model differs; otherwise the
    // change is narrowed down here.
    if (change == eChangeModel && old->m_nBabyID == baby.m_nBabyID && old->m_nModelID == baby.m_nModelID) {
        // The name has a broadcast of its own, because the single value in change could not report
        // a new name and new clothes together.
        if (old->m_strName != baby.m_strName)
            Messenger::Broadcast(str_UpdateRoomBabyInfo, roleId, eChangeName);
        change = old->IsChangeCloth(baby.m_listCothType) ? eChangeCloth : eNone;
    }
    if (change != eNone)
        Messenger::Broadcast(str_UpdateRoomBabyInfo, roleId, change);
    // Putting the baby down ends its view too, and no separate message is awaited for that.
    if (old && old->IsBabyView() && !baby.IsBabyView())
        Messenger::Broadcast(str_ChangeCarriedBabyView, roleId, false);
}

// Gives the local player's carried baby its new model. Nothing happens outside a room or while no
// baby is carried. The baby object is edited in place, so its name and clothes remain.
void ClientRoom::OnOwnBabyGrown(i32 babyModelId)
{
    const Shared<RoomPlayerData> self = m_currRoomInfo.meInfo;
    if (!self || !self->IsCarryBaby())
        return;
    self->roomBaby->m_nModelID = static_cast<u8>(babyModelId);
    Messenger::Broadcast(str_UpdateRoomBabyInfo, self->roleId, eBabyUpdateState::eChangeModel);
}

// Registers what concerns the room's settings and seats. Most of these pushes report the changes
// of any participant and also complete the local player's own request. Where a request is pending,
// its mask or flag is therefore released here, in some cases only if the seat is the local
// player's.
void ClientRoom::ListenToSettings()
{
    const PushListener on{m_life};
    ClientRoomInfo& room = m_currRoomInfo;
    on(RoomRequests::RegisterNotifyChangeRoomInfoSuc, [&room](const GameMsg_S2C_ChangeRoomInfoSuc& msg) {
        room.roomName = msg.m_strRoomName;
        room.roomPwd = msg.m_strRoomPwd;
        room.roomHasPwd = msg.m_bHasPwd;
        Messenger::Broadcast(Events::NotifyRoomNameAndPwd);
    });
    on(RoomRequests::RegisterNotifyChangeRoomHostSuc, [&room](const GameMsg_S2C_ChangeRoomHostSuc& msg) {
        // With the state None the message names no new host to install, so the model and the seats
        // stay as they are; only the closing broadcast is sent.
        if (msg.m_nNewHostState != ERoomRoleState::ERoomRoleState_None) {
            room.ReassignHost(msg.m_nNewHostPos, static_cast<RoleRoomState>(msg.m_nNewHostState), msg.m_strPassword);
            room.DismissOldHost(msg.m_nOldHostPos, static_cast<RoleRoomState>(msg.m_nOldHostState));
            Messenger::Broadcast(m_PromoteHost);
            Messenger::Broadcast(str_RefreshRoomPosStatus);
        }
        Messenger::Broadcast(str_NotifyChangeRoomHostSucHandle);
    });
    on(RoomRequests::RegisterNotifyRoomPosStateSuc, [&room](const GameMsg_S2C_ChangeRoomPosStateSuc& msg) {
        room.ChangeRoomPosState(msg.m_nPos, msg.m_bOpen ? RoomPosState::Open : RoomPosState::Close);
        Messenger::Broadcast(str_RefreshRoomPosStatus);
    });
    on(RoomRequests::RegisterNotifyDanceInfoSuc, [this](const GameMsg_S2C_ChangeDanceInfoSuc& msg) {
        // Changes of the dance and of the team type share this mask, so either push releases it.
        // Resetting it while no request is pending does nothing.
        m_changingDance.reset();
        m_currRoomInfo.Choose(msg.m_danceInfo);
        Messenger::Broadcast(str_CallbackChangeDanceInfoSuc);
        Messenger::Broadcast(Events::RefreshWaiteRoomBaseInfo);
    });
    on(RoomRequests::RegisterNotifyChangeTeamTypeSuc, [this, &room](const GameMsg_S2C_ChangeTeamTypeSuc& msg) {
        m_changingDance.reset();
        // The map goes from seat to colour. It is applied before the broadcast below, whose
        // listeners read the colours from the records.
        for (const auto& [seat, color] : msg.m_mapTeamColors)
            room.ChangeRoomPlayerTeamColor(seat, static_cast<ERoomTeamColor>(color));
        // The exchange stores the new type and returns the old one. If both are equal, the type
        // has not changed and neither the event nor the warning follows.
        if (std::exchange(room.teamType, msg.m_nTeamType) == msg.m_nTeamType)
            return;
        Messenger::Broadcast(str_CallbackChangeTeamColorRes);
        if (room.meInfo && room.meInfo->IsBabyView())
            WarnOfBabyViewInCouples();
    });
    on(RoomRequests::RegisterNotifyChangeRoomRoleTypeSuc, [this](const GameMsg_S2C_ChangeRoomRoleTypeSuc& msg) {
        // Asked before the move: afterwards the local player no longer sits on the old seat, and
        // the answer would be wrong. The broadcast needs it as well.
        const bool isMine = IsMySeat(msg.m_nOldPos);
        if (isMine)
            m_changingRole.reset();
        m_currRoomInfo.ChangeRoleType(
            msg.m_nNewPos, msg.m_nOldPos, static_cast<RoleRoomState>(msg.m_nRoomRoleState), msg.m_nRoomTeamColor);
        Messenger::Broadcast(str_CallbackChangeRoleTypeRes, isMine, EChangeRoomRoleTypeRes::EChangeRoomRoleTypeRes_Success);
    });
    on(RoomRequests::RegisterNotifyChangeRoomTeamColorSuc, [this](const GameMsg_S2C_ChangeRoomTeamColorSuc& msg) {
        if (IsMySeat(msg.m_nPos))
            m_changingColor.reset();
        m_currRoomInfo.ChangeRoomPlayerTeamColor(msg.m_nPos, msg.m_nNewColor);
        Messenger::Broadcast(str_CallbackChangeTeamColorRes);
    });
    on(RoomRequests::RegisterNotifyChangeRoomRoleStateSuc, [this](const GameMsg_S2C_ChangeRoomRoleStateSuc& msg) {
        m_currRoomInfo.ChangeRoomOtherRoleState(msg.m_nRolePos, static_cast<RoleRoomState>(msg.m_nNewState));
        Messenger::Broadcast(str_RefreshRoomPosStatus);
        // The seat is tested first, so another player's change leaves the flag standing. For the
        // local seat the exchange clears it, and a later change that she did not request sends no
        // second Success.
        if (IsMySeat(msg.m_nRolePos) && std::exchange(m_isChangeRoleState, false))
            Messenger::Broadcast(str_CallbackChangeRoleStateRes, EChangeRoomRoleStateRes::EChangeRoomRoleStateRes_Success);
    });
    on(RoomRequests::RegNotifyChangeRoomRolePosLevelSuc, [&room](const GameMsg_S2C_ChangeRoomRolePosLevelSuc& msg) {
        room.MarryRoomLevelUpPos(msg.m_nOldPos, msg.m_nNewPos);
        Messenger::Broadcast(str_NotifyChangeRolePosLevelSuc);
    });
    on(RoomRequests::RegNotifyStartWeddingSuc, [this](const GameMsg_S2C_StartWeddingSuc& msg) {
        m_startingWedding.reset();
        // Guests see the wedding start too, but the wedding day is recorded only for the players
        // on seats 0 and 1.
        if (const Shared<RoomPlayerData> me = m_currRoomInfo.meInfo; me && (me->rolePos == 0 || me->rolePos == 1))
            Relation::SetWeddingDay(msg.marryData); // The couple has the first two seats.
        // The star sign push below keeps its boss id in this same field, so a reader has to take
        // the room's type into account.
        m_currRoomInfo.bossId = 1;
        Messenger::Broadcast(str_NotifyStartWeddingSuc);
    });
    on(RoomRequests::RegNotifyStarSignBossSuc, [&room](const GameMsg_S2C_ChangeStarSignBossSuc& msg) {
        room.bossId = msg.m_nBossID;
        Messenger::Broadcast(str_NotifyChangeStarSignBossSuc, msg.m_nBossID);
    });
}

// Registers the course of a round: the match, the preparation, the loading, the dance with its
// votes and marks, and the end with its rewards. Much of it is passed straight on to the dance
// scene, and only what has to last is stored in the room or in ClientRoom.
void ClientRoom::ListenToRound()
{
    const PushListener on{m_life};
    ClientRoomInfo& room = m_currRoomInfo;
    // Two handlers share this object and must see the same first part. Each holds a shared
    // pointer, because a plain local would be gone when this method returns.
    const auto bossRound = std::make_shared<BossRound>();
    on(RoomRequests::PushMsgMatchDanPartyPlayerSucHandle, [this, &room](const GameMsg_S2C_DancePartyPrepareMatch& msg) {
        // Reading the wish also clears it, so one search accepts one match. A result nobody wants
        // any more is answered by quitting, and the room model is left alone.
        if (!std::exchange(m_isMatchWanted, false)) // The search was cancelled while its result was on the way.
            return SendMsgQuitHalfway();
        room.checkKey = msg.m_strCheckKey;
        room.Serialize(msg.m_RoomInfo);
        Messenger::Broadcast(Events::AutoMatchDanPartyPlayerSuc);
    });
    on(RoomRequests::RegisterNotifyDancePreparing, [this, &room, bossRound](const GameMsg_S2C_Preparing& msg) {
        room.checkKey = msg.m_strCheckCode;
        room.BeginRound(msg.m_info);
        // Must follow BeginRound, which brings the round's data into the room; the records then
        // start loading from 0 and not from the last round's 100.
        for (const Shared<RoomPlayerData>& player : room.AllPlayer())
            player->progressRate = 0;
        // Leaving early is free for a lone dancer and for the audience. With two dancers it is
        // false for both of them and true for a spectator.
        canQuitHalfwayInDance =
            room.GetDancerCount() <= 1 || (room.meInfo && room.meInfo->roleRoomType == RoleRoomType::Audience);
        Messenger::Broadcast(str_CallbackRequestToStartRes, ERequestToStartRes::ERequestToStartRes_Success);
        Messenger::Broadcast(Events::RecardCamState);
        // In other rooms no script is awaited, so a dance noted there would only wait in vain.
        if (room.roomType == CreateRoomType::StarSignRoom)
            bossRound->Take(BossRound::Part::Dance, room.roomNum);
    });
    // No event goes out here; the percentage lies in the record until somebody reads it.
    on(RoomRequests::RegisterNotifyPreparingProgress, [&room](const GameMsg_S2C_PreparingProgress& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            player->progressRate = msg.m_nRate;
    });
    on(RoomRequests::RegisterNotifyEnterDancingScene, [this](const GameMsg_S2C_EnterDancingScene& msg) {
        // Votes count per round, so the totals of the last one are dropped before the new scene
        // opens.
        DicVoteCount.clear();
        Messenger::Broadcast(str_NotifyEnterDancingScene, msg.m_bVoteOpen);
    });
    on(RoomRequests::RegisterNotifyStartDancing, [] { Messenger::Broadcast(str_NotifyStartDancing); });
    on(RoomRequests::RegisterNotifyDancingVote, [this](const GameMsg_S2C_NotifyDancingVote& msg) {
        GameMsg_C2S_QuestAction voted; // The quest counts a vote even if that dancer has left meanwhile.
        voted.m_nQuestAction = EQuestAction::EQuestAction_DanceVote;
        AppInterface::Requests<QuestRequests>().SendMsgGetQuestAction(voted);
        // A role without an entry starts at 0, so its first vote yields 1. Totals are kept by role
        // but announced by seat, which is why a dancer who has left is counted and not shown.
        const i32 votes = ++DicVoteCount[msg.m_nUpdateRoleID];
        if (const Shared<RoomPlayerData> player = m_currRoomInfo.GetPlayerById(msg.m_nUpdateRoleID))
            Messenger::Broadcast(str_NotifyDancingVote, player->rolePos, votes);
    });
    // A round's mark goes to the score, the grade and the love value by way of the player's
    // record. The last two broadcasts do not depend on it and are sent even for a role that is not
    // in the room.
    on(RoomRequests::RegisterNotifySyncRoundMark, [&room](const GameMsg_S2C_SyncRoundMark& msg) {
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID)) {
            Messenger::Broadcast(Events::SyncRoomPlayerRoundScore, static_cast<u8>(player->rolePos), msg.m_nMark, msg.m_nRound);
            Messenger::Broadcast(Events::ShowOtherPlayerGrade, msg.m_nRoleID, msg.m_nKeyRank);
            // A love value of 0 means there is nothing to show.
            if (msg.m_nLoveHeart != 0)
                Messenger::Broadcast(Events::SyncPlayerLoveValue, msg.m_nRoleID, msg.m_nLoveHeart);
        } else {
            Log::Warning("A mark has arrived for the role {0}, who is not in the room, so no score shows it", msg.m_nRoleID);
        }
        Messenger::Broadcast(Events::OnDanceScoreSyncToServer, msg.m_nMark);
        Messenger::Broadcast(QVGameEvent::Event_RidingPlayerAI_OnSyncRound, msg);
    });
    on(RoomRequests::RegisterNotifyUpdateEffect, [](const GameMsg_S2C_UpdateEffect& msg) {
        Messenger::Broadcast(str_NotifyDancingUpdateEffect, msg.m_nRoleID, msg.m_nEffectLv);
    });
    on(RoomRequests::RegisterNotifyDropStar,
        [&room](const GameMsg_S2C_NotifyDropStars& msg) { room.SetRoomStarDrop(msg.m_listDropStars); });
    // Two kinds of reward are announced at once. That of a star sign boss is merely stored in
    // ListStarBossReward for later use, and a type that is not listed here is dropped.
    on(RoomRequests::RegisterNotifyDancingReward, [this](const GameMsg_S2C_DancingReward& msg) {
        if (msg.m_nType == EDancingRewardType::EDancingRewardType_Stars)
            Messenger::Broadcast(Events::PushRoomReward, msg.m_listItems);
        else if (msg.m_nType == EDancingRewardType::EDancingRewardType_StarSign)
            ListStarBossReward = msg.m_listItems;
        else if (msg.m_nType == EDancingRewardType::EDancingRewardType_Sprite)
            Messenger::Broadcast(Events::PushSpiritOrdealReward, msg.m_listItems);
    });
    on(RoomRequests::RegisterNotifyEndDancing,
        [](const GameMsg_S2C_EndDancing& msg) { Messenger::Broadcast(str_NotifyEndDancing, msg.m_listResult); });
    on(RoomRequests::RegisterNotifyQuitHalfway,
        [](const GameMsg_S2C_QuitHalfway& msg) { Messenger::Broadcast(str_NotifyQuitHalfwayPlayer, msg.m_nRoleID); });
    on(RoomRequests::RegisterNotifyDancingKick,
        [](const GameMsg_S2C_NotifyDancingKick& msg) { Messenger::Broadcast(str_NotifyDancingKickPlayer, msg.m_listPlayers); });
    on(RoomRequests::RegisterNotifyDancingTargetResult, [](const GameMsg_S2C_DancingTargetResult& msg) {
        // Only a beaten target is announced; a missed one passes in silence.
        if (msg.m_bOverTarget)
            Messenger::Broadcast(str_PushDancingBeatTheTarget);
    });
    on(RoomRequests::RegPushMsgRoomBossRoundMarkInfoHandle,
        [this, &room, bossRound](const GameMsg_S2C_SyncStarSignBossInfo& msg) {
            // Stored before Take, since that call may start the fight at once, and its listeners
            // should find the marks and the reward rate in place.
            listBossRank = msg.listRankMark;
            CurBossRewardRatio = msg.m_nRewardRate;
            bossRound->Take(BossRound::Part::Script, room.roomNum);
        });
}

// Registers what participants do in the room: walking, changing how they move, bathing, using
// chairs and playing animation cards.
void ClientRoom::ListenToActions()
{
    const PushListener on{m_life};
    ClientRoomInfo& room = m_currRoomInfo;
    on(RoomRequests::RegisterNotifyPlayerMoveTo, [&room](const GameMsg_S2C_PlayerMoveTo& msg) {
        const std::optional<Vec3> position = FinitePosition(msg.m_nRoleID, msg.m_fPosX, msg.m_fPosY, msg.m_fPosZ);
        if (!position)
            return;
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID))
            SendTo(*player, *position);
        Messenger::Broadcast(Events::RoomPlayerMove, msg.m_nRoleID, *position);
    });
    on(RoomRequests::RegisterNotifyChangeRoomMoveType, [this](const GameMsg_S2C_ChangeRoomMoveType& msg) {
        OnMoveTypeChanged(msg.m_nRoleID, RoomCommonDef::MoveTypeOf(msg.m_nMoveType));
    });
    on(RoomRequests::RegNotifyEnterHotSpring, [&room](const GameMsg_S2C_NotifyEnterHotSpring& msg) {
        const std::optional<Vec3> position = FinitePosition(msg.m_nRoleID, msg.m_nPosX, msg.m_nPosY, msg.m_nPosZ);
        if (!position)
            return;
        if (const Shared<RoomPlayerData> player = room.GetPlayerById(msg.m_nRoleID)) {
            // Entering and leaving the bath both bring a position, so the record follows in either
            // case. isOldPlayer is the flag that IsInHotSpring reads.
            player->spwanPosition = *position;
            player->isOldPlayer = msg.m_bEnter;
        }
        Messenger::Broadcast(str_NotifyEnterHotSpring, msg.m_nRoleID, msg.m_bEnter, *position);
    });
    on(RoomRequests::ResMsgObjectInterection, [this, &room](const GameMsg_S2C_NotifyObjectInterection& msg) {
        if (msg.roleId == ClientPlayer::Singleton().RoleID())
            m_lastInterectionTime.reset(); // Only a request without an answer has to wait.
        // A single use occupies no chair, so it is announced without touching the room's seats.
        if (msg.m_nType == kUseOnce)
            return Messenger::Broadcast(Events::RoomOnceInterection, msg.roleId, msg.index);
        // Any type other than kSitDown that gets this far counts as getting up.
        room.RefreshPosState(msg.index, msg.roleId, msg.m_nType == kSitDown);
        Messenger::Broadcast(Events::ResObjectInterection, msg.roleId, msg.index);
    });
    on(RoomRequests::RegPushMsgRoomNotifyExecAniCard, [&room](const GameMsg_S2C_NotifyExecuteAction& msg) {
        constexpr u8 kPlaysOnce = 1;
        const ExecuteActionInfo& action = msg.m_action;
        // A card that the tables do not know cannot be played, so the message is dropped before
        // anything is stored or told.
        const Row<Item_t_animation_card> card = Config_t_animation_card::Singleton().GetConfig(action.m_nActionID);
        if (!card)
            return;
        // A card that plays once ends by itself and is not kept. Others are noted in the room
        // until the push for the end of an action removes them.
        if (card->f_anim_type != kPlaysOnce)
            room.SetAnimCardInfo(action);
        Messenger::Broadcast(Events::RoomPlayerUseAniCard, action.m_nActionID, action.m_nRoleID, action.m_nTargetRoleID);
    });
    on(RoomRequests::RegPushMsgRecvAniCardInvite, [](const GameMsg_S2C_NotifyActionInvitee& msg) {
        Messenger::Broadcast(Events::AniCardInvite, msg.m_nAniCardID, msg.m_nInviter);
    });
    on(RoomRequests::RegPushMsgRemoveAniCard, [&room](const GameMsg_S2C_NotifyEndAction& msg) {
        const ExecuteActionInfo& action = msg.m_action;
        room.StopAnimCard(action);
        Messenger::Broadcast(Events::AniCardStop, action.m_nActionID, action.m_nRoleID, action.m_nTargetRoleID);
        Messenger::Broadcast(Events::RefreshPlayerActionState);
    });
}

// Stores the new way of moving and picks one of two events. From Walk to DriveFlight flying
// begins, so the flight event goes out with true. From Walk to DriveCar, or from Flight to
// SpriteFlight, the flying state is unchanged and the plain event is used, unless the role is busy
// with an animation card. The record is updated in any case.
void ClientRoom::OnMoveTypeChanged(u32 roleId, RoomRoleMoveType type)
{
    const Shared<RoomPlayerData> player = m_currRoomInfo.GetPlayerById(roleId);
    if (!player)
        return;
    // Has to be read before the type is overwritten, as IsFlight is derived from it.
    const bool wasFlying = player->IsFlight();
    player->moveType = type;
    if (player->IsFlight() != wasFlying)
        Messenger::Broadcast(str_ChangeOtherFlightState, roleId, !wasFlying, player->spwanPosition);
    else if (!m_currRoomInfo.IsUseAnimCard(roleId))
        Messenger::Broadcast(Events::RoomRemotePlayerChangeMoveType, roleId, type);
}

} // namespace ClientData
