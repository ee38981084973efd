/*
 * Checks what the client knows and concludes about idol groups and their election: membership,
 * whether the group may dance, red dots, notices, levels and the throne. ClientIdol is a singleton
 * that holds this state. Its SendMsg methods put requests to the world, where IdolGroups keeps the
 * server's record, and the replies change the singleton some frames later. A case therefore sends,
 * lets frames pass and then reads the client, the world or both. Where only the client's
 * conclusions matter, its fields are set by hand or the world's reply is scripted.
 */
#include "client/idol/groups/ClientIdol.h"
#include "client/protocol/idol/IdolBattleMessages.h"

#include "client/core/time/DateTime.h"
#include "client/idol/groups/IdolTables.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/areas/idol/groups/IdolGroups.h"

namespace {

using enum EIdolBattleStage;

// The name must belong to a player of the world, because the result is dereferenced at once.
u32 IdOf(InGame& game, std::string_view resident) { return game.GetWorld().FindPlayer(resident)->Id(); }

World::IdolGroups& GroupsOf(InGame& game) { return game.GetWorld().Get<World::IdolGroups>(); }

// Waits until the box has gone, so that a later look for a box cannot find this one again.
void SkipBox(InGame& game)
{
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.UntilGone("UI_MessageBox/m_BtnOnlyOK");
}

} // namespace

TEST_CASE("an idol group grows by applications, and its record follows every change")
{
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    REQUIRE(idol.IsHadGroup());
    CHECK(idol.isLeader());
    CHECK(idol.m_groupInfo->m_currentMemberCount == 3);
    CHECK(idol.CurrApplyList.size() == 2);
    CHECK(idol.IsShowApplyRedPoint());

    // Ivy takes the fourth place, which fills the group. That leaves one applicant for the batch
    // reply below, and it has to empty the list without raising the count above 4.
    idol.SendMsgReplyApply(IdOf(game, "Ivy"), true);
    game.Frames(3);
    CHECK(idol.m_groupInfo->isFull());
    CHECK(idol.m_groupInfo->Member(IdOf(game, "Ivy"))->name() == "Ivy");
    idol.SendMsgBatchReplyApply(true); // There is no place for Remy any more.
    game.Frames(3);
    CHECK(idol.CurrApplyList.empty());
    CHECK(idol.m_groupInfo->m_currentMemberCount == 4);

    // With Ivy out again, the leadership goes to Mochi. This time the world's record is read,
    // which shows that the change has reached the server and not just the client's copy.
    idol.SendMsgRemoveMember(IdOf(game, "Ivy"));
    game.Frames(3);
    CHECK(!idol.m_groupInfo->Member(IdOf(game, "Ivy")));
    idol.SendMsgChangeLeader(IdOf(game, "Mochi"));
    game.Frames(3);
    CHECK(GroupsOf(game).Of(game.Me())->Leader() == IdOf(game, "Mochi"));
}

TEST_CASE("who is removed from an idol group is told, and who leaves it is not")
{
    InGame game("new");
    ClientIdol& idol = ClientIdol::Singleton();
    // The group is found through one of its members, so the test does not depend on its number.
    const u32 group = GroupsOf(game).Of(*game.GetWorld().FindPlayer("Pixel"))->m_id;
    idol.SendMsgApplyGroup(group);
    game.Wait(5);
    REQUIRE(idol.mineGroupId() == group);
    SkipBox(game); // The welcome

    // The request is put in Pixel's name, as a player cannot be removed by her own client here.
    // REQUIRE stops the case if the world refuses it, since the checks that follow would then mean
    // nothing.
    GMClient::GameMsg_C2S_Idol_KickMember kick;
    kick.roleId = game.Me().Id();
    REQUIRE(game.GetWorld().FindPlayer("Pixel")->Ask(kick));
    game.Frames(3);
    CHECK(!idol.IsHadGroup());
    SkipBox(game);

    // Joins the same group a second time, now to leave it of her own will. The welcome has to be
    // closed first, or the last check would take it for a notice of removal.
    idol.SendMsgApplyGroup(group);
    game.Wait(5);
    SkipBox(game);
    idol.SendMsgQuitGroup();
    game.Frames(3);
    CHECK(!GroupsOf(game).Of(game.Me()));
    CHECK(!idol.m_isBeRemovedGroup);
    CHECK(!game.Sees("UI_MessageBox/m_BtnOnlyOK"));
}

TEST_CASE("the next account inherits no idol group")
{
    // No account is logged in here. The fields are filled by hand, because the singleton lives on
    // from one account to the next and ClearData has to empty it.
    Game game;
    ClientIdol& idol = ClientIdol::Singleton();
    idol.m_groupInfo = MakeShared<ClientIdolGroupInfo>();
    idol.CurrApplyList.emplace_back();
    idol.ClearData();
    CHECK(!idol.IsHadGroup());
    CHECK(idol.CurrApplyList.empty());
    CHECK(idol.isIncludeMineWithGetGroup);
}

TEST_CASE("an election that waits for the group lights the dot of the challenges")
{
    Game game;
    ClientIdol& idol = ClientIdol::Singleton();
    idol.m_groupInfo = MakeShared<ClientIdolGroupInfo>();
    idol.m_competeType = IdolCompeteType::SignUp;
    // The same sign-up stage is tried before and after the election's message is known, and the
    // dot must wait for the message. The order also leaves the flag true, so that in the last
    // check it is NoteSignUpSeen that puts the dot out.
    for (const bool isKnown : {false, true}) {
        idol.m_isGetCompeteMessage = isKnown;
        CHECK(LittleRedPointHelper::ShowRedPoint_Challenge() == isKnown);
    }
    idol.NoteSignUpSeen();
    CHECK_FALSE(LittleRedPointHelper::ShowRedPoint_Challenge());
}

TEST_CASE("the election's stage and the group's way so far decide whether it may dance")
{
    struct Case {
        EIdolBattleStage m_previous, m_current;
        bool m_isJoin;
        EIdolBattleStage m_reached; // Reset: the group is outside the best sixteen.
        IdolCompeteType m_type;
        bool m_canCompete;
        const char* m_hint;
    };
    // The type follows from both stages and not from the current one alone: Settlement after
    // Sixteen is PlayoffEnd_8, but Settlement after Settlement is PlayoffEnd. Likewise Eight after
    // Sixteen is Playoff_4, where a group that has reached Eight may dance and one still at
    // Sixteen gets the hint IdolNot16. An empty hint means that none may be shown, even where the
    // group cannot dance.
    const Case cases[] = {
        {EIdolBattleStage_Reset, EIdolBattleStage_Apply, false, {}, IdolCompeteType::SignUp, false, "IdolCompeteNotSignUp"},
        {EIdolBattleStage_Apply, EIdolBattleStage_WeedOut, true, {}, IdolCompeteType::Compete, true, ""},
        {EIdolBattleStage_WeedOut, EIdolBattleStage_Sixteen, true, {}, IdolCompeteType::Playoff_8, false, "IdolNotPlayoff"},
        {EIdolBattleStage_Sixteen, EIdolBattleStage_Eight, true, EIdolBattleStage_Sixteen, IdolCompeteType::Playoff_4, false,
            "IdolNot16"},
        {EIdolBattleStage_Sixteen, EIdolBattleStage_Eight, true, EIdolBattleStage_Eight, IdolCompeteType::Playoff_4, true, ""},
        {EIdolBattleStage_Four, EIdolBattleStage_Two, true, EIdolBattleStage_Four, IdolCompeteType::Playoff_1, false, "IdolNot4"},
        {EIdolBattleStage_Sixteen, EIdolBattleStage_Settlement, true, EIdolBattleStage_Eight, IdolCompeteType::PlayoffEnd_8,
            false, ""},
        {EIdolBattleStage_Settlement, EIdolBattleStage_Settlement, true, EIdolBattleStage_Two, IdolCompeteType::PlayoffEnd, false,
            ""},
    };
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    for (const Case& one : cases) {
        CAPTURE(one.m_type);
        GameMsg_S2C_Idol_BattleInfoRes reply;
        reply.preStage = one.m_previous;
        reply.currentStage = one.m_current;
        // Far enough ahead that the stage does not end within the case, which would make the
        // client ask again by itself.
        reply.endTime = static_cast<u32>(game.GetWorld().Now() + 100);
        reply.isJoin = one.m_isJoin;
        // A group outside the best sixteen is entered under kNotInPlayoff and gets no playoff
        // stage below; any other stands at rank 3 and carries the stage it has reached.
        reply.groupRankDic.Set(one.m_reached == EIdolBattleStage{} ? ClientIdol::kNotInPlayoff : 3,
            {idol.mineGroupId(), "Stardust", false, 10, 20, {}});
        if (one.m_reached != EIdolBattleStage{})
            reply.playoffGroupStage = {{idol.mineGroupId(), one.m_reached}};
        game.GetWorld().Answer<GameMsg_C2S_Idol_BattleInfo>(reply);
        idol.SendMsgGetCompeteMessage();
        game.Frames(3);
        CHECK(idol.m_competeType == one.m_type);
        CHECK(idol.m_isCanCompete == one.m_canCompete);
        // The first character tells an empty hint from a key. An empty one is compared as it is
        // and not looked up.
        CHECK(idol.cantCompeteHint == (*one.m_hint ? Localization::Get(one.m_hint) : ""));
    }
}

TEST_CASE("the client asks for the election once when its stage ends")
{
    InGame game("rich");
    GameMsg_S2C_Idol_BattleInfoRes reply;
    reply.currentStage = EIdolBattleStage_Apply;
    reply.endTime = static_cast<u32>(game.GetWorld().Now() + 10);
    game.GetWorld().Answer<GameMsg_C2S_Idol_BattleInfo>(reply);
    ClientIdol::Singleton().SendMsgGetCompeteMessage();
    game.Frames(3);
    // Counted after the first request, so the checks below measure just what the client sends by
    // itself. Eight seconds on, the stage of ten seconds still runs and nothing may be added.
    const std::size_t sent = game.Sent<GameMsg_C2S_Idol_BattleInfo>().size();
    game.Wait(8);
    CHECK(game.Sent<GameMsg_C2S_Idol_BattleInfo>().size() == sent);
    // The next answer needs a later end. With the old one the stage would already be over when the
    // answer came, and the test could not tell one request from a series. After 16 seconds in all,
    // exactly one has been added.
    reply.endTime += 1000;
    game.GetWorld().Answer<GameMsg_C2S_Idol_BattleInfo>(reply);
    game.Wait(8);
    CHECK(game.Sent<GameMsg_C2S_Idol_BattleInfo>().size() == sent + 1);
}

TEST_CASE("the world's election follows the calendar up to the champion")
{
    struct Case {
        const char* m_date; // In the server's zone.
        IdolCompeteType m_type;
        i32 m_stillIn; // Groups that have reached the newest stage of the playoffs.
        EIdolBattleStage m_stage;
    };
    // The dates run forward through one week, Monday to Saturday, and must stay in that order, as
    // the world plays its election on from row to row. Until the playoffs no group has a stage, so
    // the count is 0; then it halves from 16 down to the one champion.
    const Case cases[] = {
        {"2026-06-08 12:00:00", IdolCompeteType::SignUp, 0, EIdolBattleStage_Sixteen},
        {"2026-06-10 09:00:00", IdolCompeteType::SignUp, 0, EIdolBattleStage_Sixteen},
        {"2026-06-10 12:00:00", IdolCompeteType::Compete, 0, EIdolBattleStage_Sixteen},
        {"2026-06-12 12:00:00", IdolCompeteType::CompeteEnd, 16, EIdolBattleStage_Sixteen},
        {"2026-06-12 19:10:00", IdolCompeteType::Playoff_8, 16, EIdolBattleStage_Sixteen},
        {"2026-06-12 19:40:00", IdolCompeteType::PlayoffEnd_8, 8, EIdolBattleStage_Eight},
        {"2026-06-13 12:00:00", IdolCompeteType::PlayoffEnd_4, 4, EIdolBattleStage_Four},
        {"2026-06-13 20:10:00", IdolCompeteType::Playoff_1, 2, EIdolBattleStage_Two},
        {"2026-06-13 21:00:00", IdolCompeteType::PlayoffEnd, 1, EIdolBattleStage_Champion},
    };
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    for (const Case& one : cases) {
        CAPTURE(one.m_date);
        game.GetWorld().SetTime(static_cast<i64>(DateTime::ParseStrict(one.m_date).Seconds()) - 8 * 3600);
        game.Frames(3);
        idol.SendMsgGetCompeteMessage();
        game.Frames(3);
        CHECK(idol.m_competeType == one.m_type);
        CHECK(idol.GetPlayoffGroupCount(one.m_stage) == one.m_stillIn);
    }

    // Searches by the stage of each entry. The result is tested against the end before it is
    // dereferenced, and its id is kept for the comparison with Sunday's throne.
    const auto winner = std::ranges::find(idol.m_playoffGroupList, EIdolBattleStage_Champion, &ClientIdolPlayoffGroupInfo::stage);
    REQUIRE(winner != idol.m_playoffGroupList.end());
    const u32 champion = winner->groupId;
    game.GetWorld().SetTime(static_cast<i64>(DateTime::ParseStrict("2026-06-14 12:00:00").Seconds()) - 8 * 3600);
    game.Frames(3);
    idol.SendMsgGetThroneChampionInfo();
    game.Frames(3);
    CHECK(idol.throneInfo->m_groupInfo.groupId == champion);
}

TEST_CASE("a long winning streak is told with the last row that it reaches")
{
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    std::string icon;
    // Asked for 7, the client finds the streak and names debuff_2. Asked for 8, it finds none and
    // must also empty the icon, which still holds the name from the call before.
    idol.battleDebuff = {7, 2};
    CHECK(idol.IsConsecutiveWin(7, icon));
    CHECK(icon == "debuff_2");
    CHECK(!idol.IsConsecutiveWin(8, icon));
    CHECK(icon.empty());
    idol.ShowDebuffTipsUI(8);
    game.Frames(3);
    CHECK(!game.Sees("UI_MessageBox/m_BtnOnlyOK"));
    idol.ShowDebuffTipsUI(7);
    SkipBox(game);
}

TEST_CASE("an idol's level shows how far the next one is")
{
    InGame game("new");
    u32 done = 0, whole = 0;
    // The bar counts within the level and not from the start: 250 of the 650 fall into level 2, so
    // 400 were needed to reach it, and 250 / 500 gives 0.5.
    CHECK(ClientIdol::GetExpBarValLevel(2, 650, done, whole) == 0.5f);
    CHECK(done == 250);
    CHECK(whole == 500);
    // Nothing comes after the top level, so its bar must be full even with 0 experience. The level
    // is read from the table's last row, which keeps the test valid when rows are added.
    const u32 top = Config_t_idollevel::Singleton().Array.back().f_IdolLevel;
    CHECK(ClientIdol::GetExpBarValLevel(top, 0, done, whole) == 1);
    CHECK(done == whole);
}

TEST_CASE("notices show on which side a reward waits, as long as more can be had today")
{
    InGame game("rich");
    ClientIdol& idol = ClientIdol::Singleton();
    const auto finished = EIdolNoticeState::EIdolNoticeState_Finished;
    // Seen from notice 7, the finished 9 lies to the left and 5 to the right. Once 5 is finished
    // too, the answer changes from Left to Double.
    idol.CurrNoticeList = {{9, finished}, {7, {}}, {5, {}}};
    CHECK(idol.CheckNoticeRedPointById(7) == ClientIdol::Left);
    idol.SetNoticeFinishStatusById(5);
    CHECK(idol.CheckNoticeRedPointById(7) == ClientIdol::Double);
    CHECK(idol.IsShowNoticeRedPoint());
    // With the day's rewards used up, the dot goes out although two finished notices are still in
    // the list.
    idol.CurrDayGotRewardCount = 200;
    CHECK(!idol.IsShowNoticeRedPoint());
}

TEST_CASE("the leader sits first on the throne, and a member can be worshipped once a week")
{
    GameMsg_S2C_Idol_ChampionInfoRes record;
    // The leader is neither first in the record nor lowest in number, so rank 1 can come only from
    // isLeader. Of the others, 300 must come before 700 although the record has them the other way
    // round.
    for (const u32 roleId : {700, 900, 300}) {
        IdolMemberInfo& member = record.m_groupInfo.memberList.emplace_back();
        member.playerInfo.m_nRoleID = roleId;
        member.isLeader = roleId == 900;
    }
    const IdolThroneInfo throne(record);
    CHECK(throne.m_DicRoleRank == OrderedMap<u32, i32>{{900, 1}, {300, 2}, {700, 3}});

    InGame game("new");
    ClientIdol& idol = ClientIdol::Singleton();
    idol.SendMsgGetThroneChampionInfo();
    game.Frames(3);
    REQUIRE(idol.throneInfo->m_ListIdolThroneBtnsItem.size() == 4);
    // These are copies, so before keeps the old count while the list changes. Both rounds of the
    // loop expect before + 1: the first worship adds one, and the second in the same week adds
    // nothing.
    const auto [member, before, name] = idol.throneInfo->m_ListIdolThroneBtnsItem[1];
    for (int i = 0; i < 2; ++i) {
        idol.SendMsgWorshipChampion(member);
        game.Frames(3);
        CHECK(idol.throneInfo->m_nWorshipID == member);
        CHECK(idol.throneInfo->m_ListIdolThroneBtnsItem[1].worshipCount == before + 1);
    }
    game.GetWorld().SetTime(static_cast<i64>(DateTime::ParseStrict("2024-05-15 10:00:00").Seconds()) - 8 * 3600);
    game.Frames(3);
    // The 15th is a Wednesday, and the range runs from the Sunday before it to the Sunday after,
    // with no leading zeros.
    CHECK(ClientIdol::GetCurrWeekSeequallyonRange() == "2024.5.12 - 2024.5.19");
}
