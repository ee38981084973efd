/*
 * Leads a player through a meeting by moving MeetInfo from state to state: Init, Meeting while the
 * search runs, Executing during the quests, Selecting once they are done, and then Finish.
 * Cancelling a search goes through InCD back to Init. The quests advance by what the matched
 * resident receives, not by requests of the player. Delayed steps can't be called back, so they
 * compare the state, match or end time with the present record before they act.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Line.h"

namespace World {

/// Meetings. A search finds a single resident, who does the three quests together with the player and falls in love at the end.
class MeetingArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Meet_ChangeSex, GameMsg_C2S_Meet_ChangeAuto, GameMsg_C2S_Meet_Match, GameMsg_C2S_Meet_Cancel,
            GameMsg_C2S_Meet_GiveUp, GameMsg_C2S_Meet_Like>(this);
        Hear<GameMsg_S2C_Chat, GameMsg_S2C_NotifyExecuteAction, GameMsg_S2C_EndDancing>(this);
        // The resident must be in a room before the player can join it, so the rooms are opened as
        // soon as somebody comes to the lobby.
        Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType type) {
            if (type == ERoomType::Meet)
                OpenRooms();
        });
    }

    void OnEnter(Player& player) override
    {
        // Makes the same tests as a match request, because Search makes none itself.
        const MeetInfo& info = InfoOf(player);
        if (!player.IsResident() && info.m_nState == EMeetState::EMeetState_Init && info.m_bAuto && info.m_nCount > 0 &&
            !Get<Couples>().Of(player))
            Search(player);
    }

    void OnNewDay(Player& player) override
    {
        // A default Wishes supplies the daily number, 3. Both copies are set because InfoOf reads
        // Wishes only when it makes a new record.
        player.State<Wishes>().m_count = Wishes().m_count;
        InfoOf(player).m_nCount = Wishes().m_count;
    }

    void SendDay(Player& player) override { Sync(player); }

    GameMsg_S2C_Meet_ChangeSexRes On(Player& player, const GameMsg_C2S_Meet_ChangeSex& request)
    {
        // Changes are refused during a search, since Match reads the wanted sex when the search
        // ends. During the quests they are allowed and count for the next search.
        Require(request.m_nSex <= static_cast<u8>(Sex_Type::Both) && IsIdle(player));
        player.State<Wishes>().m_sex = InfoOf(player).m_nLimitSex = request.m_nSex;
        GameMsg_S2C_Meet_ChangeSexRes reply;
        reply.m_nSex = request.m_nSex;
        return reply;
    }

    GameMsg_S2C_Meet_ChangeAutoRes On(Player& player, const GameMsg_C2S_Meet_ChangeAuto& request)
    {
        Require(IsIdle(player));
        player.State<Wishes>().m_isAuto = InfoOf(player).m_bAuto = request.m_nAuto;
        GameMsg_S2C_Meet_ChangeAutoRes reply;
        reply.m_nAuto = request.m_nAuto;
        return reply;
    }

    GameMsg_S2C_Meet_MatchRes On(Player& player, const GameMsg_C2S_Meet_Match&)
    {
        const MeetInfo& info = InfoOf(player);
        Require(!Get<Couples>().Of(player), kHasPartner);
        Require(info.m_nState == EMeetState::EMeetState_Init && info.m_nCount > 0);
        Search(player);
        // Delayed so that the handler returns its reply before the new state is sent.
        Later(0, [this, &player] { Sync(player); });
        return {};
    }

    // Ends a search that has found nobody yet. The try that Search took is not given back.
    GameMsg_S2C_Meet_CancelRes On(Player& player, const GameMsg_C2S_Meet_Cancel&)
    {
        constexpr u32 kCoolDown = 60;
        MeetInfo& info = InfoOf(player);
        Require(info.m_nState == EMeetState::EMeetState_Meeting);
        info.m_nState = EMeetState::EMeetState_InCD;
        info.m_nCDTime = static_cast<u32>(Now()) + kCoolDown;
        // The end time tells this cool-down from a later one. The 60 seconds also outlast the 6 of
        // Search, so the timer of the cancelled search fires during the cool-down and Match does
        // nothing.
        Later(kCoolDown, [this, &player, end = info.m_nCDTime] {
            MeetInfo& present = InfoOf(player);
            if (present.m_nState != EMeetState::EMeetState_InCD || present.m_nCDTime != end)
                return;
            present.m_nState = EMeetState::EMeetState_Init;
            Sync(player);
        });
        GameMsg_S2C_Meet_CancelRes reply;
        reply.m_nCDTime = info.m_nCDTime;
        return reply;
    }

    GameMsg_S2C_Meet_GiveUpRes On(Player& player, const GameMsg_C2S_Meet_GiveUp&)
    {
        MeetInfo& info = InfoOf(player);
        // A match can't be dropped before the time that Match has set.
        Require(info.HadMatch() && Now() >= info.m_nGiveUpTime);
        info.EndMeet();
        return {};
    }

    GameMsg_S2C_Meet_LikeRes On(Player& player, const GameMsg_C2S_Meet_Like&)
    {
        MeetInfo& info = InfoOf(player);
        Require(info.m_nState == EMeetState::EMeetState_Selecting && info.m_nLikedRole != player.Id(), kAlreadyDone);
        // m_nLikedRole holds the last one who pressed the heart: 0 for nobody, the match, or the
        // player. It has to be read before the next line overwrites it.
        const bool isMutual = info.m_nLikedRole == info.m_nMatchRole;
        info.m_nLikedRole = player.Id();
        if (!isMutual)
            Later(0, [this, &player] { Sync(player); });
        // If the resident was first, the two become a couple at once. Otherwise the resident takes
        // three seconds to agree, and the match is compared in case the meeting has ended
        // meanwhile.
        Later(isMutual ? 0 : 3, [this, &player, match = info.m_nMatchRole] {
            if (InfoOf(player).m_nMatchRole == match)
                Finish(player, EMeetRes::EMeetRes_BeCouple);
        });
        return {};
    }

    // What a resident hears tells of the quests that it does with its match.

    void On(Player& resident, const GameMsg_S2C_Chat& msg)
    {
        // A private message to the resident is quest 1. Complete drops senders who are residents
        // themselves.
        if (msg.m_nChannel == static_cast<u8>(eChatChannel::Private))
            Complete(resident, msg.m_playerSender.m_nRoleID, 1);
    }
    void On(Player& resident, const GameMsg_S2C_NotifyExecuteAction& msg) { Complete(resident, msg.m_action.m_nRoleID, 2); }
    void On(Player& resident, const GameMsg_S2C_EndDancing&)
    {
        // Goes through a copy, so that a change of the room's members during the loop can't break
        // it. The resident is among them too and is dropped by Complete.
        if (GameRoom* room = Get<Rooms>().Of(resident))
            for (const RoomMember& member : std::vector(room->m_members))
                Complete(resident, member.m_player->Id(), 3);
    }

private:
    static constexpr u8 kLastQuest = 3; // The quests of t_quest_encounter are numbered from 1.

    /// What a player keeps between meetings.
    struct Wishes {
        // These three are kept twice, here and in MeetInfo, and whatever changes one has to change
        // the other.
        u8 m_sex = static_cast<u8>(Sex_Type::Both);
        bool m_isAuto = false;
        u8 m_count = 3;
        FIELDS(m_sex, m_isAuto, m_count)
    };
    struct Meeting {
        // Empty until InfoOf is first called, which then fills it from Wishes.
        std::optional<MeetInfo> m_info;
    };

    // Go through this for the record and never to the state directly, or the player's wishes may
    // be missing from it.
    MeetInfo& InfoOf(Player& player) const
    {
        std::optional<MeetInfo>& info = player.State<Meeting>().m_info;
        if (!info) {
            const Wishes& wishes = player.State<Wishes>();
            info.emplace();
            info->m_nLimitSex = wishes.m_sex;
            info->m_bAuto = wishes.m_isAuto;
            info->m_nCount = wishes.m_count;
        }
        return *info;
    }

    bool IsIdle(Player& player) const { return InfoOf(player).m_nState != EMeetState::EMeetState_Meeting; }

    void Sync(Player& player) const
    {
        GameMsg_S2C_Meet_Sync msg;
        msg.meetInfo = InfoOf(player);
        player.Send(msg);
    }

    // The caller must have made sure that the state is Init, that a try is left and that the
    // player has no partner. The count is lowered here without a test.
    void Search(Player& player)
    {
        constexpr double kUntilFound = 6;
        MeetInfo& info = InfoOf(player);
        player.State<Wishes>().m_count = --info.m_nCount;
        info.m_nState = EMeetState::EMeetState_Meeting;
        // While the state is Meeting this field holds the end of the search; Cancel uses it again
        // for the end of the cool-down.
        info.m_nCDTime = static_cast<u32>(Now()) + Table<Config_t_system_config>().ComeAcrossKeepTime();
        Later(kUntilFound, [this, &player] { Match(player); });
    }

    void Match(Player& player)
    {
        MeetInfo& info = InfoOf(player);
        std::vector<Player*> choice = Residents();
        // Leaves residents of the wanted sex who have no partner. One who is already another
        // player's match stays in the choice, as the quests are recorded with each player.
        std::erase_if(choice, [&](const Player* resident) {
            const bool isWanted =
                info.m_nLimitSex == static_cast<u8>(Sex_Type::Both) || info.m_nLimitSex == static_cast<u8>(resident->Sex());
            return !isWanted || Get<Couples>().Of(*resident);
        });
        // The search may have been cancelled in the meantime. If nobody is free, the state stays
        // at Meeting, and the player can still cancel.
        if (info.m_nState != EMeetState::EMeetState_Meeting || choice.empty())
            return;
        Player& match = *choice[Roll(choice.size())];
        info.m_nState = EMeetState::EMeetState_Executing;
        info.m_nMatchRole = match.Id();
        info.m_nMatchSex = static_cast<u8>(match.Sex());
        info.m_strMatchName = match.Name();
        info.m_nGiveUpTime = static_cast<u32>(Now()) + Table<Config_t_system_config>().ComeAcrossCanDropInterval();
        // This interval is multiplied by kMinute, while the one above is added as it stands.
        info.m_nEndTime = static_cast<u32>(Now()) + Table<Config_t_system_config>().ComeAcrossAutoStopInterval() * kMinute;
        info.m_nQuestId = 1;
        info.m_bFinished = false;
        // A like left over from an earlier meeting would otherwise make Like refuse the player or
        // keep the resident from pressing the heart.
        info.m_nLikedRole = 0;
        Sync(player);
        // The end time identifies the meeting, so a timer left from an earlier one doesn't end
        // this one.
        Later(info.m_nEndTime - Now(), [this, &player, end = info.m_nEndTime] {
            if (InfoOf(player).m_nEndTime == end)
                Finish(player, EMeetRes::EMeetRes_None);
        });
    }

    // Takes the word of a resident that the player did something with it. It counts only for the
    // player's own match and present quest, so dancing together during quest 1 changes nothing.
    void Complete(Player& resident, u32 roleId, u8 quest)
    {
        Player* player = FindPlayer(roleId);
        if (!player || player->IsResident())
            return;
        MeetInfo& info = InfoOf(*player);
        if (info.m_nState != EMeetState::EMeetState_Executing || info.m_nMatchRole != resident.Id() || info.m_nQuestId != quest ||
            info.m_bFinished)
            return;
        // Set before the reward is given. GoOn clears it later, and a second message in the pause
        // between finds it set and brings no second reward.
        info.m_bFinished = true;
        const Row<Item_t_quest_encounter> row = Table<Config_t_quest_encounter>().GetConfig(quest);
        player->Give(player->Sex() == Sex_Type::Boy ? row->f_MaleReward : row->f_FemaleReward);
        GameMsg_S2C_Meet_NotifyQuestFinished news;
        news.m_bAllFinish = quest == kLastQuest;
        player->Send(news);
        // The player may like the match from this moment, although the state is sent only after
        // the pause of four seconds.
        if (news.m_bAllFinish)
            info.m_nState = EMeetState::EMeetState_Selecting;
        Later(news.m_bAllFinish ? 4 : 2, [this, player, match = info.m_nMatchRole, quest] { GoOn(*player, match, quest); });
    }

    /// The next quest comes, or the resident presses the heart.
    void GoOn(Player& player, u32 match, u8 quest)
    {
        MeetInfo& info = InfoOf(player);
        // The player may have given up or met somebody else during the pause.
        if (info.m_nMatchRole != match || info.m_nQuestId != quest)
            return;
        if (quest == kLastQuest) {
            Sync(player);
            // A player who was faster has set this already and started the timer in Like, so the
            // resident doesn't press the heart as well.
            if (info.m_nLikedRole == 0) {
                info.m_nLikedRole = match;
                player.Send(GameMsg_S2C_Meet_NotifyBeLiked());
            }
            return;
        }
        info.m_nQuestId = quest + 1;
        info.m_bFinished = false;
        GameMsg_S2C_Meet_NotifyNewQuest news;
        news.m_nQuestId = info.m_nQuestId;
        player.Send(news);
    }

    /// Two who have done all quests part as friends at least.
    void Finish(Player& player, EMeetRes outcome)
    {
        MeetInfo& info = InfoOf(player);
        Player* match = FindPlayer(info.m_nMatchRole);
        // Read before EndMeet changes the record, as is the match.
        const bool hasDoneAll = info.m_nState == EMeetState::EMeetState_Selecting;
        info.EndMeet();
        // If time runs out during the quests, the meeting just ends; if it runs out in Selecting,
        // the two become friends.
        if (!match || (outcome == EMeetRes::EMeetRes_None && !hasDoneAll))
            return player.Send(GameMsg_S2C_Meet_NotifyEndMatch());
        Couples& couples = Get<Couples>();
        GameMsg_S2C_Meet_NotifyMeetRes news;
        // Either of the two may have found a partner since the match was made, and then friendship
        // is the most they can get.
        news.m_nRes = outcome == EMeetRes::EMeetRes_BeCouple && !couples.Of(player) && !couples.Of(*match)
                          ? outcome
                          : EMeetRes::EMeetRes_BeFriend;
        if (news.m_nRes == EMeetRes::EMeetRes_BeCouple) {
            couples.Tell(couples.Join(player, *match));
        } else {
            GameMsg_C2S_FriendApplication application;
            application.m_RoleID = player.Id();
            // The request is made in the resident's name, so it is the player who receives it.
            match->Ask(application);
        }
        player.Send(news);
    }

    /// The rooms for two: each player who is on the way there meets the match inside.
    void OpenRooms()
    {
        Rooms& rooms = Get<Rooms>();
        EachPerson([&](Player& player) {
            // A player who is already in a room isn't on the way to this one. A match who waits in
            // a Meet room stays there, so no second room is opened.
            if (rooms.Of(player))
                return;
            Player* match = FindPlayer(InfoOf(player).m_nMatchRole);
            const GameRoom* present = match ? rooms.Of(*match) : nullptr;
            if (!match || (present && present->m_type == ERoomType::Meet))
                return;
            // The match may be in a room of another kind and has to leave it before it joins the
            // new one.
            rooms.Leave(*match);
            rooms.Join(rooms.Open(ERoomType::Meet, kLounge, kRoomName.ForEverybody()), *match);
        });
    }

    static constexpr i32 kLounge = 10001;
    static constexpr Line kRoomName{"Room for two", "二人房间"};
};
AREA(MeetingArea)

} // namespace World
