#include "client/config/player/ProfileTables.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/role/room/CoupleTeam.h"
#include "client/social/chat/ChatRecords.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Doings.h"
#include "world/core/Sentence.h"

namespace World {

namespace {

constexpr struct {
    Line m_name;
    std::string_view m_password;
    u8 m_mode, m_level;
    std::size_t m_residents;
    u32 m_boss = 0;
} kRooms[] = {{{"Everybody welcome", "欢迎大家"}, "", 2, 1, 2}, {{"Bubble party", "泡泡派对"}, "", 1, 1, 1},
    {{"Track stars", "轨迹之星"}, "", 4, 2, 1}, {{"Knock with 1234", "暗号是1234"}, "1234", 5, 2, 1},
    {{"Quick feet only", "快脚专场"}, "", 3, 3, 1}, {{"Tame the lion", "驯服狮子"}, "", 2, 1, 1, 1}};

} // namespace

/// The residents' life in rooms. Half of them keep waiting rooms open; the others visit the rooms in which a person is.
class RoomResidentsArea : public Area {
public:
    void Start() override
    {
        Hear<GameMsg_S2C_NotifyInvitee, GameMsg_S2C_NotifyActionInvitee>(this);
        Get<Rooms>().m_onJoined.push_back([this](GameRoom& room, const Player& player) {
            if (!player.IsResident())
                room.State<Pause>().m_lookUntil = Time() + kLook;
        });
        State<Doings>().m_onDone.push_back([this](Player& player, const GameMsgBase& request) {
            GameRoom* room = player.IsResident() ? nullptr : Get<Rooms>().Of(player);
            if (!room || !room->IsWaitingRoom())
                return;
            constexpr double kDeed = 8;
            if (request.Type() == GameMsg_C2S_ChangeRoomRoleState::kType)
                player.State<Guest>().m_talksUntil = 0; // Now she says herself whether she is ready.
            else if (request.Type() == GameMsg_C2S_Chat::kType)
                Talk(*room, player);
            else
                room->State<Pause>().m_busyUntil = Time() + kDeed;
        });
    }

    void Step() override
    {
        if (!std::exchange(m_areRoomsOpen, true))
            OpenStandingRooms();
    }

    void Drive(Player& resident) override
    {
        GameRoom* room = Get<Rooms>().Of(resident);
        if (!room)
            return Visit(resident);
        const bool isWedding = room->m_type == ERoomType::MarryRoom; // After the ceremony, its guests stay to celebrate.
        if (room->m_isDancing && !isWedding)
            return;
        if (!room->HasPerson()) {
            if (!room->m_isStanding || (resident.State<Guest>().m_isVisiting && !Marries(*room, resident)))
                Get<Rooms>().Leave(resident);
            return;
        }
        if (room->IsWaitingRoom()) {
            MakeWay(*room, resident);
            GetReady(*room, resident);
        }
        if (!room->m_isDancing || isWedding)
            Stroll(*room, resident);
    }

    void On(Player& resident, const GameMsg_S2C_NotifyInvitee& invitation)
    {
        GameMsg_C2S_EnterRoom request;
        request.m_nRoomID = invitation.m_info.m_nRoomId;
        request.m_strRoomPwd = invitation.m_info.m_sRoomPwd;
        Later(1, [&resident, request] { resident.State<Guest>().m_isVisiting |= resident.Ask(request); });
    }

    void On(Player& resident, const GameMsg_S2C_NotifyActionInvitee& invitation)
    {
        GameMsg_C2S_ActionInviteeResponse request;
        request.m_nActionID = invitation.m_nAniCardID;
        request.m_nInviter = invitation.m_nInviter;
        request.m_bAccept = true;
        Later(1, [&resident, request] { resident.Ask(request); });
    }

private:
    static constexpr double kLook = 25; // So long a person may look around, after a round and when she has come in.

    struct Guest {
        bool m_isVisiting = false;
        int m_secondsAllReady = 0;
        double m_talksUntil = 0; // Only persons are taken to talk.
    };
    struct Pause {
        double m_lookUntil = 0; // A person has come in, or back from the results, and looks around.
        u32 m_round = 0; // The persons have come back from the results of this round.
        double m_busyUntil = 0; // A person walked, read the mail or did something else that the world hears of.
    };

    static bool Marries(const GameRoom& room, const Player& resident)
    {
        return std::ranges::count(room.m_couple, resident.Id(), &InviterInfo::m_nRoleId) > 0;
    }

    void OpenStandingRooms()
    {
        constexpr i32 kLounge = 10001, kStarChamber = 301;
        std::vector<Player*> residents = Residents();
        for (const auto& plan : kRooms) {
            if (residents.size() < plan.m_residents)
                return;
            const ERoomType type = plan.m_boss ? ERoomType::StarSignRoom : ERoomType::Normal;
            GameRoom& room = Get<Rooms>().Open(type, plan.m_boss ? kStarChamber : kLounge, std::string(plan.m_name.m_english));
            room.m_chineseName = plan.m_name.m_chinese;
            room.m_extend = plan.m_boss;
            room.m_isStanding = true;
            room.m_password = plan.m_password;
            room.m_dance.m_nMusicMode = plan.m_mode;
            room.m_dance.m_nMusicLevel = plan.m_level;
            for (std::size_t count = 0; count < plan.m_residents; ++count) {
                Get<Rooms>().Join(room, *residents.back());
                residents.pop_back();
            }
        }
    }

    /// A resident leaves one dancer's seat free for the person's friends. Couples need him only when somebody has no partner.
    static bool IsWanted(GameRoom& room)
    {
        const std::size_t dancers = room.Dancers().size();
        const bool isForCouples = Room::IsForCouples(room.m_teamType, static_cast<eDanceGameMode>(room.m_dance.m_nMusicMode));
        return isForCouples ? dancers % 2 != 0 : dancers + 1 < GameRoom::kDancerSeats;
    }

    void Visit(Player& resident)
    {
        for (GameRoom& room : Get<Rooms>().All()) {
            const bool hasSpace = room.FreeSeat(true) && (!room.IsWaitingRoom() || IsWanted(room));
            if (room.m_type != ERoomType::Meet && !room.IsForIdols() && room.HasPerson() && hasSpace && !room.m_isDancing &&
                room.m_password.empty() && Get<Rooms>().Admits(room, resident) && Roll(room.IsWaitingRoom() ? 20 : 2) == 0) {
                resident.State<Guest>().m_isVisiting = true;
                return Get<Rooms>().Join(room, resident);
            }
        }
    }

    /// Whoever wants to be a couple is in one team. If that makes three of them, a resident changes to the other.
    void MakeWay(GameRoom& room, Player& resident)
    {
        using enum ERoomTeamColor;
        const ERoomTeamColor team = room.Find(resident.Id())->m_color;
        const Player* partner = Get<Couples>().PartnerOf(resident);
        const auto isInTeam = [team](const RoomMember& member) { return member.m_color == team; };
        const auto isPartner = [&](const RoomMember& member) { return isInTeam(member) && member.m_player == partner; };
        if (team == ERoomTeamColor_None || std::ranges::count_if(room.m_members, isInTeam) <= 2 ||
            std::ranges::any_of(room.m_members, isPartner))
            return;
        GameMsg_C2S_ChangeRoomTeamColor request;
        request.m_nNewColor = team == ERoomTeamColor_Red ? ERoomTeamColor_Blue : ERoomTeamColor_Red;
        resident.Ask(request);
    }

    static bool IsReady(const RoomMember* dancer) { return dancer->m_state == ERoomRoleState::ERoomRoleState_Ready; }
    static bool ArePersonsReady(GameRoom& room)
    {
        return std::ranges::all_of(
            room.Dancers(), [](const RoomMember* dancer) { return dancer->m_player->IsResident() || IsReady(dancer); });
    }

    bool IsTalking(const RoomMember& member) const { return Time() < member.m_player->State<Guest>().m_talksUntil; }

    /// Nobody hears a person type, so a line leaves time for the next one, to its writer and to those who talk with her.
    void Talk(GameRoom& room, Player& writer)
    {
        constexpr double kLine = 30;
        for (const RoomMember& member : room.m_members)
            if (member.m_player == &writer || IsTalking(member))
                member.m_player->State<Guest>().m_talksUntil = Time() + kLine;
    }

    /// Whoever does not talk came to dance, and does not wait for those who do.
    bool DoAllTalk(const GameRoom& room) const
    {
        return std::ranges::all_of(
            room.m_members, [this](const RoomMember& member) { return member.m_player->IsResident() || IsTalking(member); });
    }

    /// Whoever stays in the results for long has some time left, too, when she comes back.
    void NoticeReturn(GameRoom& room) const
    {
        constexpr double kReturn = 12;
        Pause& pause = room.State<Pause>();
        const u32 round = room.State<DanceRound>().m_serial;
        if (pause.m_round == round || !ArePersonsReady(room))
            return;
        pause.m_round = round;
        pause.m_lookUntil = std::max(pause.m_lookUntil, Time() + kReturn);
    }

    /// Only a resident leaves time to look around when he is the host.
    bool IsTimeToLook(GameRoom& room) const
    {
        const double until = std::max(room.State<DanceRound>().m_since + kLook, room.State<Pause>().m_lookUntil);
        return Time() < until && room.Host() && room.Host()->m_player->IsResident();
    }

    void GetReady(GameRoom& room, Player& resident)
    {
        NoticeReturn(room);
        RoomMember& member = *room.Find(resident.Id());
        if (member.m_isHost)
            ThinkOfStart(room, resident);
        else if (!IsTimeToLook(room) && member.m_isDancer && !IsReady(&member) && Roll(2) == 0)
            Get<Rooms>().SetState(room, member, ERoomRoleState::ERoomRoleState_Ready);
    }

    /// He starts when all have been ready for a while. Once he has said so, he waits for nobody who only walks about.
    void ThinkOfStart(GameRoom& room, Player& host)
    {
        constexpr int kPatience = 12;
        int& seconds = host.State<Guest>().m_secondsAllReady;
        const bool isTime = !IsTimeToLook(room) && !DoAllTalk(room) && (seconds > 0 || Time() >= room.State<Pause>().m_busyUntil);
        seconds = isTime && std::ranges::all_of(room.Dancers(), IsReady) ? seconds + 1 : 0;
        if (seconds == 1)
            Announce(room, host);
        if (seconds < kPatience)
            return;
        seconds = 0;
        host.Ask(GameMsg_C2S_RequestToStart());
    }

    /// Whoever reads in a window that covers the room sees the banner.
    void Announce(GameRoom& room, Player& host)
    {
        constexpr u32 kTenSeconds = 21006;
        static constexpr Line kLines[] = {{"All ready? We're dancing in ten seconds #15#", "都准备好了吗？十秒后开始跳舞 #15#"},
            {"Ten seconds! Not ready? Tap \"Wait for me\"", "十秒后开始！还需要时间就点“取消准备”"},
            {"Ten seconds, and the music starts #11#", "还有十秒，音乐就要响起来啦 #11#"}};
        SayNearby(host, {kLines[Roll(std::size(kLines))]});
        GameMsg_S2C_Chat banner;
        banner.m_nChannel = static_cast<u8>(eChatChannel::Admin);
        banner.m_strText = Sentence(kTenSeconds);
        room.Send(banner);
    }

    void Stroll(GameRoom& room, Player& resident)
    {
        const RoomMember& member = *room.Find(resident.Id());
        if (room.ActionOf(resident.Id()) || member.m_isOnStage || member.m_isInHotSpring)
            return;
        const u32 whim = Roll(24);
        if (whim == 2 && !room.m_isDancing)
            Gesture(resident);
        else if (Marries(room, resident))
            return; // Who marries does not walk off.
        else if (whim < 2 && !room.IsWaitingRoom()) // There each has a place where nobody hides the others.
            Get<Rooms>().WalkSomewhere(room, resident);
        else if (room.m_type == ERoomType::MarryRoom)
            return; // A guest stays for the wedding, all the more one who stands beside the couple.
        else if (whim == 3 && !room.IsWaitingRoom() && resident.State<Guest>().m_isVisiting && Roll(5) == 0)
            Get<Rooms>().Leave(resident);
    }

    void Gesture(Player& resident)
    {
        std::vector<u32> cards;
        for (const Item_t_animation_card& card : Table<Config_t_animation_card>().Array)
            if (card.f_type == 1 && card.f_anim_type == 1 && card.f_player_count == 1)
                cards.push_back(card.f_id);
        if (cards.empty())
            return;
        GameMsg_C2S_ExecuteAction request;
        request.m_nAniCardID = cards[Roll(cards.size())];
        resident.Ask(request);
    }

    bool m_areRoomsOpen = false;
};
AREA(RoomResidentsArea)

} // namespace World
