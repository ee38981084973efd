/*
 * Turns the server's description of a participant into the record that the room keeps, and applies
 * later changes to it. Serialize fills the whole record, using the same small steps that single
 * updates use: ChangeType for the seat, Wear for the clothes, SetSpirit for the spirit. For the
 * local player FollowOwnLook then has the last word over face and clothes. The seat, the host flag
 * and the sort key depend on each other, so they are changed through the methods that keep them in
 * step.
 */
#include "client/role/room/RoomPlayerData.h"

#include "client/config/items/KnownModel.h"
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/spirits/ClientSpiritData.h"

namespace ClientData {

void RoomPlayerData::Serialize(const RoomPlayerInfo& info)
{
    constexpr float kAboveGround = 0.05f;
    const BasePlayerInfo& person = info.playerInfo;
    roleId = person.m_nRoleID;
    RefreshPerson(person);
    sextype = static_cast<Sex_Type>(person.m_nSex);
    danceGroupId = person.m_nDanceGroupId;
    danceGroupName = person.m_strDanceGroupName;
    FrameID = person.m_nHeadFrame;

    isHost = info.m_bHost;
    // The host flag has to be set before this, because MoveToSeat derives the sort key from it: a
    // host on seat 2 gets -1, another player there gets 2.
    ChangeType(static_cast<RoleRoomType>(info.m_nRoomRoleType), info.m_nRoomPos);
    roleState = static_cast<RoleRoomState>(info.m_nRoomRoleState);
    moveType = RoomCommonDef::MoveTypeOf(info.m_nMoveType);
    modelIndex = KnownModel(info.m_nModelID, sextype);
    listVIPCards = info.m_listVIPCards;
    titleId = info.titleId;
    isOldPlayer = info.m_bOldPlayer;
    m_nRingID = info.m_nRingID;
    m_nRingEffectID = info.m_nRingEffectID;
    m_nCouplePairID = info.m_nCouplePairID;
    TeamColor = info.m_nTeamColor;
    roomBaby = MakeShared<RoomBaby>(info.m_babyInfo);
    m_nAnimCardIndexStand = info.m_nAnimCardIndexStand;
    m_nAnimCardIndexIdle = info.m_nAnimCardIndexIdle;
    m_nAnimCardIndexWalk = info.m_nAnimCardIndexWalk;
    m_nAnimCardIndexRun = info.m_nAnimCardIndexRun;
    m_nAnimCardIndexDanceStart = info.m_nAnimCardIndexDanceStart;
    m_nAnimCardIndexEnterRoom = info.m_nAnimCardIndexEnterRoom;

    spwanPosition = {info.m_position.m_fPosX, info.m_position.m_fPosY + kAboveGround, info.m_position.m_fPosZ};
    // One check covers three numbers, since a NaN or an infinity in any of them makes the sum NaN
    // or infinite.
    if (!std::isfinite(spwanPosition.x + spwanPosition.y + spwanPosition.z)) {
        Log::Warning("role {0} came with a position that is not finite; it stands at the room's origin", roleId);
        spwanPosition = {0, kAboveGround, 0};
    }
    Wear(info.m_listClothes);
    SetSpirit(info.m_nSpriteTypeID, info.m_strSpriteName);
    // The skill belongs to the spirit object, which SetSpirit has just created anew, so it can
    // only be set afterwards.
    if (leadingSpirit)
        leadingSpirit->SetUseSkill(static_cast<eSpiritSkillType>(info.m_nUsingStarSkill));

    DataPinchFace = Quovella::PinchValues(person.m_dataPinchFace);
    // This comes last so that the server's face and clothes do not overwrite the local player's
    // own.
    FollowOwnLook();
}

void RoomPlayerData::FollowOwnLook()
{
    const Shared<RoleInfoData>& self = ClientPlayer::Singleton().m_RoleInfo;
    if (!self || self->m_RoleID != roleId)
        return;
    DataPinchFace = *self->DataPinchFace();
    // With nothing known to be worn yet, the clothes from the server's record stay.
    if (const OrderedMap<u32, ItemDiscolor> worn = ClientDiscolor::Singleton().WornItems(); !worn.empty())
        Wear(worn); // During a login the outfits may come after the room.
}

void RoomPlayerData::RefreshPerson(const BasePlayerInfo& person)
{
    roleName = person.m_strName;
    roleLevel = person.m_nLev;
    vipLevel = person.m_nVipLev;
    isHideVip = person.m_bHideVIP;
}

void RoomPlayerData::RefreshData(const RoomPlayerData& data)
{
    // The tuple holds references, so assigning one to another copies the fields themselves from
    // this record into the fresh one.
    const auto kept = [](RoomPlayerData& of) {
        return std::tie(
            of.isHideVip, of.equipDiscolors, of.progressRate, of.m_nRingID, of.m_nRingEffectID, of.m_nCouplePairID, of.roomBaby);
    };
    // Working on a copy leaves the caller's record untouched, and whoever holds this object sees
    // the new values in it.
    RoomPlayerData fresh = data;
    kept(fresh) = kept(*this);
    *this = std::move(fresh);
}

void RoomPlayerData::SetSpirit(u32 typeId, const std::string& name)
{
    leadingSpirit = typeId == 0 ? nullptr : ClientSpiritData::CreateSpiritData(typeId);
    if (leadingSpirit && !name.empty())
        leadingSpirit->m_srcSpriteName = name;
}

void RoomPlayerData::ChangeAnimCards(const OrderedMap<u8, u16>& cards)
{
    using enum EBeautifySetting;
    // A setting that the map does not mention keeps its card; one that is present with 0 is set to
    // 0.
    for (const auto& [setting, card] : {std::pair(StandAnim, &m_nAnimCardIndexStand), std::pair(IdleAnim, &m_nAnimCardIndexIdle),
             std::pair(WalkAnim, &m_nAnimCardIndexWalk), std::pair(RunAnim, &m_nAnimCardIndexRun),
             std::pair(DanceStartAnim, &m_nAnimCardIndexDanceStart), std::pair(EnterRoomAnim, &m_nAnimCardIndexEnterRoom)})
        if (const u16* index = cards.Find(static_cast<u8>(setting)))
            *card = *index;
}

void RoomPlayerData::SetAsHost()
{
    isHost = true;
    // Seats count from 0, so -1 sorts the host before them all without changing the seat itself.
    sortKey = -1;
}

void RoomPlayerData::DismissOldHost()
{
    isHost = false;
    sortKey = rolePos;
}

void RoomPlayerData::ChangeType(RoleRoomType type, i32 pos)
{
    roleRoomType = type;
    MoveToSeat(pos);
}

void RoomPlayerData::MoveToSeat(i32 pos)
{
    rolePos = pos;
    sortKey = isHost ? -1 : pos;
}

void RoomPlayerData::RefreshObjectInterectionState(bool sitDown, u8 index)
{
    isSitDown = sitDown;
    // Chair 0 does not exist, so it stands for no chair once the player has got up.
    chairIndex = sitDown ? index : 0;
}

bool RoomPlayerData::IsUseSpriteSkill(eSpiritSkillType skillType) const
{
    return leadingSpirit && leadingSpirit->IsUseSkillByType(skillType);
}

bool RoomPlayerData::IsUsingSpriteSkill() const { return leadingSpirit && leadingSpirit->isUseSkill(); }

} // namespace ClientData
