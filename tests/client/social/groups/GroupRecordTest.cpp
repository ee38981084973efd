/*
 * Feeds the client's record of its group with server messages and checks the rights, the order of
 * titles and the leadership that it derives from them, up to the point where the player's removal
 * empties it.
 */
#include <doctest/doctest.h>

#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "tests/InGame.h"

TEST_CASE("rights come from the table or from a custom title, and end with the membership")
{
    InGame game;
    ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    const u32 me = game.Me().Id();
    GameMsg_S2C_DanceGroup_SyncInfo sync;
    // The mask 16 is the single bit 1 << 4. It grants ReplyApply and not Rename, while member 7
    // has title 1, which isn't in this list, and gets his rights from the table.
    sync.m_info.m_ListTitle = {{.m_nID = 42, .m_nLevel = 9, .m_nRight = 16}};
    for (const auto& [role, title] : {std::pair(me, 42u), {7u, 1u}}) {
        sync.m_info.m_ListMember.emplace_back().m_nRoleID = role;
        sync.m_info.m_ListMember.back().m_nTitleId = title;
    }
    game.Push(sync);
    CHECK(group.HasRight(me, ePosJurisdiction::ReplyApply));
    CHECK_FALSE(group.HasRight(me, ePosJurisdiction::Rename));
    CHECK_FALSE(group.HasRight(7, ePosJurisdiction::None));
    CHECK(group.HasRight(7, ePosJurisdiction::Rename));

    std::vector<u32> titles;
    for (const RedefineDanceGroupTitle& cell : group.GetTitleList())
        titles.push_back(cell.isLastItem ? 0 : cell.titleInfo.m_nID);
    CHECK(titles == std::vector<u32>{1, 2, 42, 3, 0}); // Members rank below every custom title.

    GameMsg_S2C_DanceGroup_NotifyChangeLeader handOver;
    handOver.m_nOldLeader = 7;
    handOver.m_nNewLeader = me;
    game.Push(handOver);
    CHECK(group.IsLeader());

    GameMsg_S2C_DanceGroup_NotifyMemberOut out;
    out.m_nRoleID = me;
    // The player's own removal ends the whole record, so member 7 loses the right that he held
    // above.
    game.Push(out);
    CHECK_FALSE(group.IsJoinDanceGroup());
    CHECK_FALSE(group.HasRight(7, ePosJurisdiction::Rename));
}
