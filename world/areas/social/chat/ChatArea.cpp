#include "client/config/items/ItemTables.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/social/chat/ChatRecords.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/core/Sentence.h"

namespace World {

/// The private lines that were written to a player who was away.
struct OfflineLines {
    std::vector<OfflineChatMsg> m_bySender;
    FIELDS(m_bySender)
};

/// Relays chat lines, takes a horn for each horn line, and lets the residents talk.
class ChatArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Chat>(this);
        Hear<GameMsg_S2C_Chat>(this);
    }

    void Prepare(Player& player, Preset preset) override
    {
        if (preset == Preset::Rich)
            for (const eConsumeItemType horn : kHorns)
                player.Give(horn, 20);
    }

    void OnEnter(Player& player) override
    {
        GameMsg_S2C_SyncAutoChatInfo timing;
        timing.m_nAutoSpeechSendSpace = 5;
        timing.m_nAutoSpeechDoneSpace = 60;
        player.Send(timing);

        constexpr u32 kWelcome = 21001;
        GameMsg_S2C_Chat welcome;
        welcome.m_nChannel = static_cast<u8>(eChatChannel::System);
        welcome.m_strText = Sentence(kWelcome);
        player.Send(welcome);

        if (OfflineLines kept = std::exchange(player.State<OfflineLines>(), {}); !kept.m_bySender.empty()) {
            GameMsg_S2C_Chat_SyncOfflineMsg all;
            all.isEnd = true;
            all.m_chunk = ToBytes(kept);
            player.Send(all);
        }
    }

    void On(Player& player, const GameMsg_C2S_Chat& request)
    {
        using enum eChatChannel;
        const auto channel = static_cast<eChatChannel>(request.m_nChannel);
        const bool isHorn = channel == Global || channel == World;
        const bool isSent = !isHorn || TakeHorn(player, request.m_nHornType);
        if (request.m_bIsAutoSpeech) {
            GameMsg_S2C_AutoSpeechResponse answer;
            answer.m_bSendSuc = isSent;
            player.Send(answer);
        }
        GameMsg_S2C_Chat line;
        line.m_playerSender = player.Info();
        line.m_nChannel = request.m_nChannel;
        line.m_strText = request.m_strText;
        line.m_bIsVoice = request.m_bIsVoice;
        line.m_nHornType = request.m_nHornType;
        if (channel == Private)
            return Whisper(player, request.m_nReceiverRoleID, line);
        const u32 group = line.m_playerSender.m_nDanceGroupId;
        for (Player* other : Players())
            if (isHorn               ? isSent
                : channel == Current ? IsNear(player, *other)
                                     : channel == DanceGroup && group != 0 && other->Info().m_nDanceGroupId == group)
                other->Send(line);
    }

    void On(Player& resident, const GameMsg_S2C_Chat& line)
    {
        static constexpr std::string_view kAnswers[] = {
            "Hi! #11#", "Good to hear from you #13#", "Shall we dance a round?", "Ha, exactly! #12#"};
        const Player* writer = FindPlayer(line.m_playerSender.m_nRoleID);
        if (line.m_nChannel == static_cast<u8>(eChatChannel::Private) && writer && !writer->IsResident())
            Later(1.5, [this, &resident, to = writer->Id()] {
                Say(resident, eChatChannel::Private, kAnswers[Roll(std::size(kAnswers))], to);
            });
    }

    void Drive(Player& resident) override
    {
        static constexpr std::string_view kSmallTalk[] = {"Hello everybody! #11#", "I love this song #15#",
            "Who is up for a round?", "Nice outfit! #13#", "Almost a full combo that time #18#", "One more and then I sleep",
            "Have you been to Palm Beach yet?", "The mall has new outfits #13#", "Sugar Static on Hard is too fast for me",
            "I finally cleared an album in Starlight!", "Try the parachute jump at the beach #12#",
            "Arrows or bubbles? I can never decide", "My feet hurt, but one more song #15#"};
        const GameRoom* room = Get<Rooms>().Of(resident);
        if ((!room || (room->HasPerson() && !room->m_isDancing)) && Roll(room ? 45 : 120) == 0)
            Say(resident, eChatChannel::Current, kSmallTalk[m_linesSaid++ % std::size(kSmallTalk)]);
    }

private:
    static constexpr eConsumeItemType kHorns[] = {
        eConsumeItemType::SmallHorn, eConsumeItemType::BigHorn, eConsumeItemType::GroupHorn};

    std::size_t m_linesSaid = 0; // The residents take the lines in turn, so that none is repeated soon.

    /// Those who are in no room stand in the city together.
    bool IsNear(Player& one, Player& other) { return Get<Rooms>().Of(one) == Get<Rooms>().Of(other); }

    static bool TakeHorn(Player& player, u8 type)
    {
        if (type >= std::size(kHorns) || player.Count(kHorns[type]) == 0)
            return false;
        player.Pay(kHorns[type], 1);
        return true;
    }

    static void Say(Player& resident, eChatChannel channel, std::string_view text, u32 receiver = 0)
    {
        GameMsg_C2S_Chat request;
        request.m_nChannel = static_cast<u8>(channel);
        request.m_strText = text;
        request.m_nReceiverRoleID = receiver;
        resident.Ask(request);
    }

    void Whisper(Player& player, u32 receiverId, const GameMsg_S2C_Chat& line)
    {
        Player* receiver = FindPlayer(receiverId);
        if (!receiver)
            return;
        const bool isBlocked = receiver->State<FriendBook>().Blocks(player.Id());
        if (receiver->IsOnline() || isBlocked) {
            GameMsg_S2C_Chat_PrivateSelf echo;
            echo.m_playerSender = receiver->Info();
            echo.m_strTxt = line.m_strText;
            echo.m_bIsVoice = line.m_bIsVoice;
            player.Send(echo);
            if (!isBlocked)
                receiver->Send(line);
            return;
        }
        const BasePlayerInfo& from = line.m_playerSender;
        const u32 now = Now();
        receiver->State<OfflineLines>().m_bySender.push_back(
            {from.m_nRoleID, from.m_nSex, from.m_nVipLev, from.m_bHideVIP, from.m_strName, {{now, line.m_strText}}});
        GameMsg_S2C_Chat_OfflineMsg kept;
        kept.chatTime = now;
        kept.content = line.m_strText;
        player.Send(kept);
    }
};
AREA(ChatArea)

} // namespace World
