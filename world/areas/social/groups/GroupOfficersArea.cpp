/*
 * Carries out the officers' requests on the groups that DanceGroups keeps. A handler first finds
 * the sender's group and checks a right or the leader's title, then checks the request, changes
 * the group and tells the members, so a refused request changes nothing in the group. Leaving and
 * the change of the leader are passed on to DanceGroups, which also keeps the votes and the news
 * in order. The area itself holds only the last renaming and the last announcement of each group,
 * to settle two officers who act at the same time.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/social/DanceGroupTables.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "engine/base/Letters.h"
#include "world/areas/social/groups/Groups.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/LastChange.h"

namespace World {

/// What the officers of a dance group may do, each with the right that it takes.
class GroupOfficersArea : public Area {
    using enum EDanceGroupRight;

public:
    void Start() override
    {
        Handle<GameMsg_C2S_DanceGroup_Rename, GameMsg_C2S_DanceGroup_UpdateAnnouncement, GameMsg_C2S_DanceGroup_AddTitle,
            GameMsg_C2S_DanceGroup_UpdateTitle, GameMsg_C2S_DanceGroup_RemoveTitle, GameMsg_C2S_DanceGroup_AssignTitle,
            GameMsg_C2S_DanceGroup_KickMember, GameMsg_C2S_DanceGroup_ChangeLeader, GameMsg_C2S_DanceGroup_Dismiss,
            GameMsg_C2S_DanceGroup_SendMail, GameMsg_C2S_DanceGroup_ChangedPhoto>(this);
    }

    GameMsg_S2C_DanceGroup_RenameRes On(Player& player, const GameMsg_C2S_DanceGroup_Rename& request)
    {
        DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_Rename);
        Require(IsSeen(request.m_strNewName));
        LastChange& renaming = m_renamings[group.m_base.m_nID];
        // When this request crosses another member's, the same name counts as success and is not
        // paid twice. A different name is refused, so that it does not silently replace the first.
        if (renaming.Crosses(player)) {
            Require(group.m_base.m_strName == request.m_strNewName, kDoneByMember);
            return {}; // The two have had the same idea.
        }
        // The comparison is exact and includes the group itself, so its present name is refused as
        // well.
        Require(std::ranges::none_of(
                    Groups().All(), [&](const auto& entry) { return entry.second.m_base.m_strName == request.m_strNewName; }),
            kNameTaken);
        const Row<Item_t_sundry> price = Table<Config_t_sundry>().GetConfig(SundryType::ChangeDRNamePrice);
        // Payment comes after the checks, so a refused name costs nothing, and before the change,
        // so that the name is not given first.
        player.Pay(price->f_CurrencyType, ParseOrZero<u32>(price->f_Value));
        group.m_base.m_strName = request.m_strNewName;
        renaming = LastChange::By(player);
        Groups().Note(group, GroupNews::Renamed, {player.Name(), request.m_strNewName});
        GameMsg_S2C_DanceGroup_NotifyRename news;
        news.m_strNewName = request.m_strNewName;
        Groups().Tell(group, news);
        return {};
    }

    GameMsg_S2C_DanceGroup_UpdateAnnouncementRes On(Player& player, const GameMsg_C2S_DanceGroup_UpdateAnnouncement& request)
    {
        DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_UpdateAnnouncement);
        LastChange& announcement = m_announcements[group.m_base.m_nID];
        Require(!announcement.Crosses(player), kDoneByMember); // Her text stays in its field.
        announcement = LastChange::By(player);
        GameMsg_S2C_DanceGroup_NotifyUpdateAnnouncement news;
        news.m_strAnnouncement = group.m_base.m_strAnno = request.m_strAnnouncement;
        Groups().Tell(group, news);
        return {};
    }

    GameMsg_S2C_DanceGroup_AddTitleRes On(Player& player, const GameMsg_C2S_DanceGroup_AddTitle& request)
    {
        DanceGroup& group = Groups().RequireGroup(player);
        Require(group.Find(player.Id())->m_title == kLeader, kNoGroupRight);
        DanceGroupTitle title = request.m_title;
        // The id in the request is ignored. The new one is one above the highest in use and at
        // least 4: with titles 4 and 6 it is 7, with none it is 4. A removed highest id can come
        // back, which is harmless because RemoveTitle has taken it from its holders.
        title.m_nID = kFirstCustomTitle;
        for (const DanceGroupTitle& other : group.m_titles)
            title.m_nID = std::max(title.m_nID, other.m_nID + 1);
        group.m_titles.push_back(title);
        TellTitle(group, title);
        return {};
    }

    GameMsg_S2C_DanceGroup_UpdateTitleRes On(Player& player, const GameMsg_C2S_DanceGroup_UpdateTitle& request)
    {
        DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_ModifyTitle);
        const auto found = std::ranges::find(group.m_titles, request.m_title.m_nID, &DanceGroupTitle::m_nID);
        DanceGroupTitle title = request.m_title;
        // Of a fixed title only the name, the icon and the number of its holders can be changed.
        if (const auto fixed = Table<Config_t_dance_company_jurisdiction>().GetConfig(title.m_nID)) {
            // Level and rights of a fixed title come from the table, whatever the request says.
            // The rights become a bit mask: a list of 1 and 3 gives 2 | 8 = 10.
            title.m_nLevel = static_cast<u8>(fixed->f_PositionLevel);
            title.m_nRight = 0;
            for (const i32 right : TableText::ParseIntArray(fixed->f_PositionJurisdiction))
                title.m_nRight |= 1u << right;
        } else {
            // A custom title must exist already, since only AddTitle may create one.
            Require(found != group.m_titles.end());
        }
        // A fixed title may have no entry in the group yet, because its rank and rights are read
        // from the table. Its first edit adds the entry.
        if (found != group.m_titles.end())
            *found = title;
        else
            group.m_titles.push_back(title);
        TellTitle(group, title);
        return {};
    }

    GameMsg_S2C_DanceGroup_RemoveTitleRes On(Player& player, const GameMsg_C2S_DanceGroup_RemoveTitle& request)
    {
        DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_ModifyTitle);
        // The fixed titles below 4 cannot be removed; members fall back on one of them.
        Require(request.m_nTitleID >= kFirstCustomTitle);
        std::erase_if(group.m_titles, [&](const auto& title) { return title.m_nID == request.m_nTitleID; }); // It may be gone.
        // This must go with the removal, also when the title is gone already. A member who kept
        // the id would gain a later title that is given the same number.
        for (GroupMember& member : group.m_members)
            if (member.m_title == request.m_nTitleID)
                member.m_title = kMember;
        GameMsg_S2C_DanceGroup_NotifyRemoveTitle news;
        news.m_nTitleID = request.m_nTitleID;
        Groups().Tell(group, news);
        return {};
    }

    GameMsg_S2C_DanceGroup_AssignTitleRes On(Player& player, const GameMsg_C2S_DanceGroup_AssignTitle& request)
    {
        DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_AssignTitle);
        GroupMember* member = group.Find(request.m_nRoleId);
        Require(member != nullptr, kHasLeft);
        // The leader's title can be neither taken nor given here, which keeps one leader in the
        // group. ChangeLeader moves it.
        Require(member->m_title != kLeader && request.m_nTitleId != kLeader, kNoGroupRight);
        if (member->m_title == request.m_nTitleId) // Another officer was faster.
            return {};
        const auto title = std::ranges::find(group.m_titles, request.m_nTitleId, &DanceGroupTitle::m_nID);
        // A fixed title without an entry is accepted, and then no number of holders is checked. A
        // custom title must be in the list.
        Require(title != group.m_titles.end() || request.m_nTitleId <= kMember);
        // The member does not hold the title yet, as that case has returned above, so the count
        // must be below the limit: with 2 places and 2 holders the request fails. The plain member
        // title has no limit.
        Require(title == group.m_titles.end() || request.m_nTitleId == kMember ||
                    std::ranges::count(group.m_members, request.m_nTitleId, &GroupMember::m_title) < title->m_nCount,
            kTitleFull);
        member->m_title = request.m_nTitleId;
        GameMsg_S2C_DanceGroup_NotifyAssignTitle news;
        news.m_nRoleID = request.m_nRoleId;
        news.m_nTitleID = request.m_nTitleId;
        news.m_nTitleLevel = Groups().RankOf(group, request.m_nTitleId);
        Groups().Tell(group, news);
        return {};
    }

    GameMsg_S2C_DanceGroup_KickMemberRes On(Player& player, const GameMsg_C2S_DanceGroup_KickMember& request)
    {
        DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_KickMember);
        const GroupMember* member = group.Find(request.m_nKickedRoleID);
        if (!member) // Another officer was faster, or the member has left.
            return {};
        Require(member->m_role != player.Id());
        Require(member->m_title != kLeader, kNoGroupRight);
        // The player is looked up before Leave changes anything. Leave erases the entry that
        // member points to, so the pointer must not be used after it.
        Player& removed = RequirePlayer(request.m_nKickedRoleID);
        Groups().Leave(group, removed, &player);
        SendMail(removed, MailAbout::RemovalFromGroup, {group.m_base.m_strName}); // Outside the hall her client says nothing.
        return {};
    }

    GameMsg_S2C_DanceGroup_ChangeLeaderRes On(Player& player, const GameMsg_C2S_DanceGroup_ChangeLeader& request)
    {
        DanceGroup& group = Groups().RequireGroup(player);
        Require(group.Find(player.Id())->m_title == kLeader, kNoGroupRight);
        Require(request.m_nNewLeader != player.Id() && group.Find(request.m_nNewLeader), kHasLeft);
        // The former leader becomes a plain member and keeps no officer's right.
        Groups().ChangeLeader(group, request.m_nNewLeader);
        return {};
    }

    GameMsg_S2C_DanceGroup_DismissRes On(Player& player, const GameMsg_C2S_DanceGroup_Dismiss&)
    {
        DanceGroup& group = Groups().RequireGroup(player);
        Require(group.Find(player.Id())->m_title == kLeader, kNoGroupRight);
        Groups().On(player, GameMsg_C2S_DanceGroup_BatchReplyApply()); // Nobody is admitted any more.
        // The news and the mails need the member list, so they go out before the group is erased.
        Groups().Tell(group, GameMsg_S2C_DanceGroup_NotifyDismiss());
        for (Player* member : Groups().MembersOf(group))
            if (member != &player)
                SendMail(*member, MailAbout::EndOfGroup, {group.m_base.m_strName});
        // The braces copy the id. Otherwise erase would get a reference into the very element that
        // it destroys. From here on group is dangling.
        Groups().All().erase(u32{group.m_base.m_nID});
        return {};
    }

    GameMsg_S2C_DanceGroup_SendMailRes On(Player& player, const GameMsg_C2S_DanceGroup_SendMail& request)
    {
        const DanceGroup& group = Groups().RequireRight(player, EDanceGroupRight_SendMail);
        Require(!request.m_strMailTitle.empty() && !request.m_strMailContent.empty());
        // An empty list of titles means the whole group, the sender included. Members whose player
        // cannot be found are skipped.
        for (const GroupMember& member : group.m_members)
            if (Player* other = FindPlayer(member.m_role);
                other && (request.m_listTitleID.empty() || std::ranges::count(request.m_listTitleID, member.m_title) != 0))
                SendMail(*other, request.m_strMailTitle, request.m_strMailContent, {}, &player);
        return {};
    }

    void On(Player& player, const GameMsg_C2S_DanceGroup_ChangedPhoto& request)
    {
        // There is no reply to this message, so a sender who does not lead a group is ignored
        // without an error.
        DanceGroup* group = Groups().Of(player);
        if (group && group->Leader() && group->Leader()->m_role == player.Id())
            group->m_base.m_nIsCustomPhoto = request.isCustomDef;
    }

private:
    // These must equal the ids in the jurisdiction table and the default titles in Groups.cpp, as
    // both write the same m_title field.
    static constexpr u32 kLeader = 1, kMember = 3, kFirstCustomTitle = 4;

    DanceGroups& Groups() const { return Get<DanceGroups>(); }

    void TellTitle(const DanceGroup& group, const DanceGroupTitle& title)
    {
        GameMsg_S2C_DanceGroup_NotifyUpdateTitle news;
        news.m_title = title;
        Groups().Tell(group, news);
    }

    // Entries stay after a group has ended. They cannot touch a new group, because DanceGroups
    // counts its ids upwards and does not use one again.
    std::map<u32, LastChange> m_renamings, m_announcements; // By group.
};
AREA(GroupOfficersArea)

} // namespace World
