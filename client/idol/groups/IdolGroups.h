#pragma once
#include "client/config/ConfigTable.h"
#include "client/protocol/idol/IdolRecords.h"

namespace GMClient {
struct GameMsg_S2C_Idol_ChampionInfoRes;
} // namespace GMClient

struct Item_t_music;

namespace Quovella {
struct PinchValues;
}

namespace ClientData {

class ClientItemData;

/// A member of an idol group.
struct ClientIdolMemberInfo : IdolMemberInfo {
    explicit ClientIdolMemberInfo(const IdolMemberInfo& record) : IdolMemberInfo(record) {}

    /// Returns whether the member may not dance in the election, and for how long; that is never less than 0.
    bool IsBan(i32& remainSecond) const;
};
using IdolMembers = std::vector<Shared<ClientIdolMemberInfo>>;

/// The local player as an idol.
struct ClientIdolRoleInfo : IdolRoleInfo {
    bool isHaveGroup() const { return groupId != 0; }
    /// Returns the same for the local player. The seconds are negative once the ban is over.
    bool IsBan(i32& remainSecond) const;
};

/// What every list and window knows of an idol group.
struct ClientIdolBaseGroupInfo {
    static constexpr u16 maxMemberCount = 4;

    u32 groupId = 0;
    std::string groupName;
    bool isCustomLogo = false; // The photo server has its logo.
    i32 m_currentMemberCount = 0;

    virtual ~ClientIdolBaseGroupInfo() = default;
    virtual IdolMembers GetMemberList() const { return {}; }
    bool isFull() const { return m_currentMemberCount >= maxMemberCount; }
};

/// The local player's own group.
struct ClientIdolGroupInfo : ClientIdolBaseGroupInfo {
    OrderedMap<u32, Shared<ClientIdolMemberInfo>> memberDic;
    u32 leaderId = 0;

    void Init(const IdolGroupInfo& record);
    IdolMembers GetMemberList() const override;
    Shared<ClientIdolMemberInfo> Member(u32 roleId) const; // Null for anybody else.

    void AddMember(const IdolMemberInfo& record); // A full group takes nobody.
    void RemoveMember(u32 roleId); // The last member stays.
    void ChangeLeader(u32 oldLeaderId, u32 newLeaderId); // Both must be members.
    void ChangeLeader(u32 newLeaderId) { ChangeLeader(leaderId, newLeaderId); }
    void RefreshMineMessage(const IdolBaseInfo& values);
    void RefreshMineMessage(const IdolRoleInfo& values);
    void RefreshMemberMessage(const IdolMemberInfo& record);
};

/// A group in a list or a search.
struct ClientIdolGroupListInfo : ClientIdolBaseGroupInfo {
    bool isApply = false; // The local player has applied to it.
    IdolMembers memberList;

    explicit ClientIdolGroupListInfo(const IdolGroupListInfo& record);
    IdolMembers GetMemberList() const override { return memberList; }
};

/// A group in the bracket of the playoffs.
struct ClientIdolPlayoffGroupInfo : ClientIdolBaseGroupInfo {
    EIdolBattleStage stage{}; // The last stage that it has reached.
    i32 index = 0; // Its place in the server's list.
};

/// A song of the election.
struct ClientIdolMusicInfo {
    u32 musicId = 0;
    Row<Item_t_music> musicItem; // Null if the table lacks the song.
    i32 mode = 0;
    EIdolBattleStage stage{};
    u32 count = 0; // How often the group has danced it in that stage.
    u8 level = 0;
    u32 star = 0;

    explicit ClientIdolMusicInfo(const IdolBattleMusic& record);
    std::string name() const;
    bool isFinish() const { return count != 0; }
};

/// How a member of a group looks, for the stages and previews.
struct IdolCombinationData {
    u32 roleId = 0;
    u8 sexType = 0;
    u32 modelId = 0;
    std::string roleName;
    u16 roleLevel = 0;
    u16 vipLevel = 0;
    bool isHideVIP = false;
    std::string danceGroupName;
    std::vector<Shared<ClientItemData>> equip;
    Shared<Quovella::PinchValues> DataPinchFace;
};

/// One seat on the throne.
struct IdolThroneBtnsItem {
    u32 roleId = 0;
    u32 worshipCount = 0;
    std::string roleName;
};

/// The last champions, on their throne. The leader has seat 1, and the others follow by their role ids.
struct IdolThroneInfo {
    u8 m_Status = 0; // 0: no champion, 1: there is one, 2: the group was dismissed.
    u32 m_nWorshipID = 0; // Whom the player has worshipped; 0: nobody yet.
    IdolGroupListInfo m_groupInfo;
    OrderedMap<u32, u32> m_dicWorshipCount;
    std::vector<IdolThroneBtnsItem> m_ListIdolThroneBtnsItem; // By seat.
    OrderedMap<u32, i32> m_DicRoleRank; // From a role id to the seat, which counts from 1.

    explicit IdolThroneInfo(const GameMsg_S2C_Idol_ChampionInfoRes& record);
    bool IsWorshiped() const { return m_nWorshipID != 0; }
    void RefreshWorshipCountById(u32 roleId);
};

} // namespace ClientData
