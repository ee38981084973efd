#pragma once
#include "client/config/SexType.h"
#include "client/role/look/PinchValues.h"
#include "client/role/room/RoomCommonDef.h"

namespace ClientData {
enum class eSpiritSkillType : int;
}
struct Item_t_animation_card;

namespace ClientData {

class ClientSpiritData;

/// One participant of a room. The record is updated in place while the participant stays, so others may keep it.
class RoomPlayerData {
public:
    u32 roleId = 0;
    std::string roleName;
    u8 modelIndex = 0;
    Sex_Type sextype{};
    u16 vipLevel = 0;
    bool isHideVip = false;
    u16 roleLevel = 0;
    u32 FrameID = 0;
    u32 titleId = 0;
    u32 danceGroupId = 0;
    std::string danceGroupName;

    bool isHost = false;
    RoleRoomState roleState{};
    RoleRoomType roleRoomType{};
    i32 rolePos = -1;
    i32 sortKey = 0; // -1 for the host, else the seat.
    ERoomTeamColor TeamColor = ERoomTeamColor::ERoomTeamColor_Red;

    Vec3 spwanPosition{0}; // The last known position, in the space of the room's root.
    Vec3 m_lastStep{0}; // The way there. No record of the server says which way anybody faces.
    RoomRoleMoveType moveType{};
    bool isSitDown = false;
    u8 chairIndex = 0; // Chairs count from 1.
    bool isOldPlayer = false; // It marks a veteran in a waiting room, and a bather in the dance group's room.

    std::vector<u32> equipIdList;
    OrderedMap<u32, ItemDiscolor> equipDiscolors;
    Quovella::PinchValues DataPinchFace;
    Shared<ClientSpiritData> leadingSpirit;
    Shared<RoomBaby> roomBaby;
    u16 m_nRingID = 0;
    u8 m_nRingEffectID = 0;
    u32 m_nCouplePairID = 0;
    std::vector<u16> listVIPCards;
    u16 m_nAnimCardIndexStand = 0, m_nAnimCardIndexIdle = 0, m_nAnimCardIndexWalk = 0, m_nAnimCardIndexRun = 0,
        m_nAnimCardIndexDanceStart = 0, m_nAnimCardIndexEnterRoom = 0;

    // The dance round reads and writes these.
    u8 progressRate = 0; // Its loading, in percent.
    bool isNpc = false;
    i32 danceRoleRankIndex = 0;

    void Serialize(const RoomPlayerInfo& info);
    void RefreshPerson(const BasePlayerInfo& person); // The name, the level and the VIP mark can change in a room.
    /// Takes over another record, but for the VIP mark's visibility, the dyes, the progress, the ring and the baby.
    void RefreshData(const RoomPlayerData& data);
    Shared<RoomPlayerData> Clone() const { return MakeShared<RoomPlayerData>(*this); }

    /// The keys are those of the profile's settings.
    void ChangeAnimCards(const OrderedMap<u8, u16>& cards);

    void SetAsHost();
    void DismissOldHost();
    void SetAsState(RoleRoomState state) { roleState = state; }
    void ChangeType(RoleRoomType type, i32 pos);
    void MoveToSeat(i32 pos);
    void AddNewEquipId(u32 equipId) { equipIdList.push_back(equipId); }
    void RefreshObjectInterectionState(bool sitDown, u8 index);

    /// Replaces the clothes and their dyes.
    template <class Worn>
    void Wear(const Worn& items)
    {
        equipIdList.clear();
        equipDiscolors.Clear();
        for (const auto& [id, dye] : items) {
            AddNewEquipId(id);
            equipDiscolors.Set(id, dye);
        }
    }
    /// The local player's record follows her own look, because the server tells only the others what she puts on.
    void FollowOwnLook();
    /// Replaces the leading spirit. Type 0 removes it, and an empty name stands for the type's own.
    void SetSpirit(u32 typeId, const std::string& name);

    bool isVip() const { return vipLevel != 0; }
    bool IsCarryBaby() const { return roomBaby && roomBaby->IsCarried(); }
    bool IsBabyView() const { return roomBaby && roomBaby->IsBabyView(); }
    bool IsFlight() const { return RoomCommonDef::IsFlightMoveType(moveType); }
    bool IsInHotSpring() const { return isOldPlayer; }
    bool IsUseSpriteSkill(eSpiritSkillType skillType) const;
    bool IsUsingSpriteSkill() const;
};

/// An animation card that is playing.
struct RoomPlayerAniCardInfo {
    u32 CardID = 0;
    u32 AskerID = 0;
    u32 RecvID = 0; // 0 if the card is played alone.

    void Serialize(const ExecuteActionInfo& info) { *this = {info.m_nActionID, info.m_nRoleID, info.m_nTargetRoleID}; }
    bool Involves(u32 roleId) const { return roleId != 0 && (AskerID == roleId || RecvID == roleId); }
    bool operator==(const RoomPlayerAniCardInfo&) const = default;
};

/// A pending invitation to play an animation card.
struct ActionAskTipStruct {
    u32 inviteRoleId = 0;
    Row<Item_t_animation_card> config;
};

} // namespace ClientData
