/*
 * Presents one fixed dance group, put together from the constants at the end of the class, to
 * clients that search for it, apply to it or list their own applications. All it stores is a flag
 * per player: the apply request sets it and the list request reads it.
 */
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "world/Area.h"

namespace World {

/// Some residents have a dance group, which their profiles show and to which a person can apply. Applications stay pending.
class ResidentGroupsArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_DanceGroup_SearchGroup, GameMsg_C2S_DanceGroup_GetSelfApplyList, GameMsg_C2S_DanceGroup_Apply>(this);
    }

    void Describe(Player& player, BasePlayerInfo& info) override
    {
        // The resident check is needed as well as the name, since a person could bear the name of
        // a member.
        if (!player.IsResident() || std::ranges::count(kMembers, player.Name()) == 0)
            return;
        info.m_nDanceGroupId = kGroup;
        info.m_strDanceGroupName = kName;
    }

    GameMsg_S2C_DanceGroup_SearchGroupRes On(Player&, const GameMsg_C2S_DanceGroup_SearchGroup& request)
    {
        GameMsg_S2C_DanceGroup_SearchGroupRes reply;
        // The listing goes out even when the id does not match, so m_bFound alone tells a hit from
        // a miss.
        reply.m_bFound = request.m_nDanceGroupID == kGroup;
        reply.m_nRank = 1;
        reply.m_info = Listing();
        return reply;
    }

    GameMsg_S2C_DanceGroup_GetSelfApplyListRes On(Player& player, const GameMsg_C2S_DanceGroup_GetSelfApplyList&)
    {
        GameMsg_S2C_DanceGroup_GetSelfApplyListRes reply;
        if (player.State<GroupApplication>().m_isPending)
            reply.m_listInfo.push_back(Listing());
        return reply;
    }

    GameMsg_S2C_DanceGroup_ApplyRes On(Player& player, const GameMsg_C2S_DanceGroup_Apply& request)
    {
        Require(request.m_nDanceGroupID == kGroup);
        Require(player.Level() >= kLowestLevel, kLevelTooLow);
        // The exchange sets the flag and returns its old value: a first application finds false
        // and passes, a second finds true and gets kAlreadyDone. It has to come after the other
        // checks, or a request refused for its level would still count as pending.
        Require(!std::exchange(player.State<GroupApplication>().m_isPending, true), kAlreadyDone);
        return {};
    }

private:
    static constexpr u32 kGroup = 12;
    static constexpr u16 kLowestLevel = 4;
    static constexpr std::string_view kName = "Night Owls";
    static constexpr std::string_view kMembers[] = {"Saffron", "Orion", "Pixel", "Dante"}; // The first is the leader.

    struct GroupApplication {
        bool m_isPending = false;
        FIELDS(m_isPending)
    };

    DanceGroupListInfo Listing() const
    {
        DanceGroupListInfo group;
        group.m_leaderPlayer = FindPlayer(kMembers[0])->Info();
        group.m_nDanceGroupID = kGroup;
        group.m_strName = kName;
        group.m_nLevel = 2;
        group.m_nMemberCount = std::size(kMembers);
        group.m_bCanApply = true;
        group.m_nApplyType = EDanceGroupApplyType::EDanceGroupApplyType_Reply;
        // This is the limit that the apply request enforces, so what the client shows and what is
        // checked stay equal.
        group.m_nApplyLevel = kLowestLevel;
        group.m_strAnnouncement =
            "We practise every evening at eight. Beginners are welcome, as long as they stay for the last song!";
        return group;
    }
};
AREA(ResidentGroupsArea)

} // namespace World
