/*
 * Carries chat lines from their writers to those who may read them, and gives the residents a
 * voice. Requests on all channels go through one handler, which takes a horn if one is needed and
 * then sends to the fitting players or hands over to the private path. Residents speak by asking
 * the same request, so their lines travel like a person's. What they reply nearby first waits in
 * m_remarks until Drive comes to a resident who may say it, while private lines are answered by a
 * timer. Private lines that cannot be delivered stay in the receiver's state until the next entry.
 */
#include "client/config/items/ItemTables.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/social/chat/ChatRecords.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/idol/groups/IdolGroups.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/core/FairShare.h"
#include "world/core/Sentence.h"
#include "world/data/DataServer.h"

namespace World {

namespace {

using Lines = std::span<const Line>;

/// What residents say of their own accord, by the place in which they are.
constexpr Line kInCity[] = {{"Hello everybody! #11#", "大家好呀！#11#"}, {"The mall has new outfits #13#", "商城上新衣服啦 #13#"},
    {"Have you been to Palm Beach yet?", "你们去过棕榈海滩了吗？"},
    {"I finally cleared an album in Starlight!", "我终于通关了星光剧场的一张专辑！"},
    {"One more song, then I'm off to bed", "再跳一首，我就去睡觉"}, {"Who's coming to the dance hall?", "有人一起去舞蹈大厅吗？"},
    {"My wish came true at the well today #11#", "今天在许愿池许的愿实现了 #11#"},
    {"Sugar Static on Hard is too fast for me", "困难的《糖果电流》对我来说太快了"},
    {"Has anybody seen the fox in the Spirit City?", "有人在精灵城见过那只狐狸吗？"},
    {"I love how the lights come on in the evening", "傍晚灯一盏盏亮起来，真好看"}};
constexpr Line kInWaitingRoom[] = {{"I love this song #15#", "我好喜欢这首歌 #15#"}, {"Who's up for a round?", "谁来跳一局？"},
    {"Nice outfit! #13#", "衣服真好看！#13#"}, {"Arrows or bubbles? I can never decide", "箭头还是泡泡？我总是选不好"},
    {"My feet hurt, but one more song #15#", "脚都酸了，不过再来一首 #15#"},
    {"No rush, we'll start when everybody's ready", "不着急，大家都准备好了再跳"},
    {"Is the stage new? It looks good", "舞台是新的吗？真漂亮"},
    {"I practised all morning for this #18#", "为了这个我练了一上午 #18#"}, {"Wait, I have to stretch first", "等等，我先热个身"},
    {"If you love the music, be the host next time and pick the songs", "喜欢音乐的话，当上房主就能自己选歌"}};
constexpr Line kAtBeach[] = {{"The water is lovely today #11#", "今天的海水真舒服 #11#"},
    {"Try the parachute jump #12#", "去试试跳伞吧 #12#"}, {"I could listen to the waves all day", "海浪声我能听一整天"},
    {"Found a treasure chest yet?", "你找到宝箱了吗？"}, {"Sand in my dancing shoes again", "舞鞋里又进沙子了"},
    {"The fish bite best by the pier", "码头边的鱼最容易上钩"},
    {"Palm trees and music, what more do you need? #15#", "有椰树有音乐，还要什么呢？#15#"}};
constexpr Line kAtWedding[] = {{"They look so happy #13#", "他们看起来好幸福 #13#"},
    {"I always cry at weddings", "我一参加婚礼就会哭"}, {"What a beautiful gown!", "婚纱好美！"},
    {"To the happy couple! #11#", "祝福新人！#11#"}, {"Save a dance for me later", "等会儿留一支舞给我"},
    {"I hope I catch the bouquet", "希望我能接到捧花"}};
constexpr Line kMarrying[] = {{"Thank you all for coming! #11#", "谢谢大家来参加！#11#"},
    {"I could hug the whole world today #13#", "今天我想拥抱全世界 #13#"},
    {"My heart beats faster than any song", "我的心跳得比哪首歌都快"},
    {"Stay for the cake, everybody! #12#", "大家别走，还有蛋糕呢！#12#"}};
constexpr Line kOutdoors[] = {{"What a view #11#", "风景真好 #11#"},
    {"Want to do an action card together?", "一起用张双人动作卡吧？"}, {"I come here after every song", "每次跳完舞我都来这儿"},
    {"Nice outfit! #13#", "衣服真好看！#13#"}, {"The fish are lively today", "今天的鱼真活泼"},
    {"Do you know a quiet place to sit?", "哪里有安静的地方可以坐坐？"},
    {"Let's take a picture here #12#", "在这儿拍张照吧 #12#"}};

/// What they answer.
constexpr Line kToGreeting[] = {{"Hi {0}! Good to see you #11#", "{0}你好呀！#11#"},
    {"Hello {0}! How are you today?", "嗨，{0}！今天过得怎么样？"}, {"Hey {0} #13#", "{0}，见到你真高兴 #13#"}};
constexpr Line kToQuestion[] = {{"Good question, {0}! Let's find out together #12#", "好问题，{0}！我们一起去看看吧 #12#"},
    {"Let me think about that during the next song, {0}", "{0}，让我跳完下一首再想想"},
    {"Hm, {0}, I'd just try it and see #11#", "{0}，试试看就知道啦 #11#"},
    {"Everybody asks that, {0}! Try the question marks in the corners", "{0}，角落里的问号按钮会告诉你很多哦"}};
constexpr Line kToName[] = {
    {"Yes, {0}? #11#", "{0}，叫我吗？#11#"}, {"Here I am, {0}!", "我在这儿，{0}！"}, {"{0}, you called? #12#", "来啦，{0} #12#"}};
constexpr Line kToLetter[] = {{"Hi! #11#", "你好！#11#"}, {"Good to hear from you #13#", "收到你的消息真开心 #13#"},
    {"Want to dance a round?", "要不要一起跳一局？"}, {"Ha, exactly! #12#", "哈哈，没错！#12#"}};

constexpr Line kWelcomes[] = {
    {"Welcome, {0}! Take your time, we're not starting yet #11#", "欢迎{0}！别着急，我们不会马上开始 #11#"},
    {"Hi {0}, glad you made it #13#", "嗨{0}，你来啦，太好了 #13#"},
    {"{0}! There's a free spot next to me", "{0}！我旁边还有位置"}};
constexpr Line kAfterSong[] = {{"Great dancing, {0}! #13#", "{0}跳得真好！#13#"},
    {"{0}, you were on fire in that one #15#", "{0}，这首你跳得太棒了 #15#"},
    {"First place for {0}! I'll get you next time #12#", "第一名是{0}！下次我一定赢你 #12#"}};

// The order of the checks matters: the couple is looked for before the type of the room, or the
// two would talk like their own guests.
Lines LinesIn(const GameRoom* room, const Player& speaker)
{
    if (!room)
        return kInCity;
    if (room->IsWaitingRoom())
        return kInWaitingRoom;
    if (std::ranges::find(room->m_couple, speaker.Id(), &InviterInfo::m_nRoleId) != room->m_couple.end())
        return kMarrying;
    return room->m_type == ERoomType::Hawaii      ? Lines(kAtBeach)
           : room->m_type == ERoomType::MarryRoom ? Lines(kAtWedding)
                                                  : kOutdoors;
}

bool IsChinese(std::string_view text)
{
    // In UTF-8 the lead bytes E4 to E9 cover U+4000 to U+9FFF. Japanese kana begin with E3 and the
    // full-width question mark with EF, so neither makes a text Chinese. The later bytes of a
    // character lie between 80 and BF and cannot be mistaken for a lead byte.
    return std::ranges::any_of(text, [](char byte) { return byte >= '\xE4' && byte <= '\xE9'; }); // They begin its characters.
}

/// Whether the text has one of these words. In English it must stand alone, as "hi" does not in "this".
bool HasWord(std::string_view text, std::initializer_list<std::string_view> words)
{
    // Blanks at both ends let a word at the very start or end match too. From "Hi, you!" the blank
    // before "hi" and the one that replaces the comma make it stand alone.
    std::string spaced = " " + ToLower(text) + " ";
    for (char& letter : spaced)
        if (std::ispunct(static_cast<unsigned char>(letter)))
            letter = ' ';
    return std::ranges::any_of(words, [&](std::string_view word) {
        // Chinese is written without blanks between words, so a Chinese word is looked for as it
        // is, anywhere in the text.
        return spaced.find(IsChinese(word) ? std::string(word) : Format(" {0} ", ToLower(word))) != spaced.npos;
    });
}

/// Returns nothing when the text wants no answer: it is no greeting and no question, and names no resident.
Lines AnswersTo(const std::string& text, bool isNamed)
{
    // The first match decides. "Hello, how are you?" is a greeting and not a question, and a
    // resident's name counts only when neither of the two applies.
    return HasWord(text, {"hi", "hello", "hey", "good morning", "good evening", "你好", "大家好", "嗨"}) ? Lines(kToGreeting)
           : text.find('?') != text.npos || text.find("？") != text.npos                                 ? Lines(kToQuestion)
           : isNamed                                                                                     ? Lines(kToName)
                                                                                                         : Lines();
}

} // namespace

// The chat handler reads the speech from the resident's state and words it for each listener, so
// it has to be there while the request is asked. It is cleared afterwards, or it would replace the
// text of the next line that this resident says aloud.
void SayNearby(Player& resident, const Speech& speech)
{
    GameMsg_C2S_Chat request;
    request.m_nChannel = static_cast<u8>(eChatChannel::Current);
    request.m_strText = speech.For(resident);
    resident.State<Speech>() = speech;
    resident.Ask(request);
    resident.State<Speech>() = {};
}

/// The private lines that have not reached a player yet, because she was away or her link was dead.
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
        Get<Rooms>().m_onJoined.push_back([this](GameRoom& room, Player& player) {
            if (room.IsWaitingRoom() && !player.IsResident() && !room.IsHost(player))
                SayLater(3, player, kWelcomes);
        });
        // A single result is no contest and brings no praise. The winner may be a resident too;
        // SayRemark then lets another one speak.
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
            const auto first = std::ranges::find(results, 1, &DancingResult::m_nPlace);
            if (room.IsWaitingRoom() && results.size() > 1 && first != results.end())
                if (Player* winner = FindPlayer(first->m_nRoleID))
                    SayLater(14, *winner, kAfterSong); // By then the others have read their results.
        });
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
        player.State<Tongue>() = {GetWorld().Data().LastLanguage().starts_with("zh")};

        constexpr u32 kWelcome = 21001;
        GameMsg_S2C_Chat welcome;
        welcome.m_nChannel = static_cast<u8>(eChatChannel::System);
        welcome.m_strText = Sentence(kWelcome);
        player.Send(welcome);

        // The kept lines leave the state before they are sent, so a second entry does not bring
        // them again. The function given to SendOr holds a copy and puts it back.
        if (OfflineLines kept = std::exchange(player.State<OfflineLines>(), {}); !kept.m_bySender.empty()) {
            for (OfflineChatMsg& line : kept.m_bySender)
                if (const Player* sender = FindPlayer(line.senderRoleId))
                    line.senderName = sender->Name();
            GameMsg_S2C_Chat_SyncOfflineMsg all;
            all.isEnd = true;
            all.m_chunk = ToBytes(kept);
            player.SendOr(all, [&player, kept] { player.State<OfflineLines>() = kept; });
        }
    }

    // Without a horn, a Global or World line reaches nobody, though the function runs on to its
    // end. A channel that fits none of the tests below is sent to nobody either.
    void On(Player& player, const GameMsg_C2S_Chat& request)
    {
        using enum eChatChannel;
        const auto channel = static_cast<eChatChannel>(request.m_nChannel);
        const bool isHorn = channel == Global || channel == World;
        // The horn is taken before anything is sent, and only on the two horn channels, as the
        // left side of the test spares the others.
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
        if (const u16* bubble = player.State<Profile>().m_cards.m_decoratedDic.Find(EBeautifySetting::ChatBubble))
            line.m_nChatBubbleID = *bubble;
        if (channel == Private)
            return Whisper(player, request.m_nReceiverRoleID, line);
        const u32 group = line.m_playerSender.m_nDanceGroupId;
        const IdolGroup* const idols = channel == Idol ? Get<IdolGroups>().Of(player) : nullptr;
        const Speech& speech = player.State<Speech>();
        // A group of 0 means none; without that test, players who are in no dance group would read
        // each other's group lines. The idol pointer is tested before its use because it is null
        // on the other channels.
        for (Player* other : Players())
            if (isHorn               ? isSent
                : channel == Current ? IsNear(player, *other)
                : channel == Idol    ? idols && std::ranges::count(idols->m_members, other->Id()) != 0
                                     : channel == DanceGroup && group != 0 && other->Info().m_nDanceGroupId == group) {
                // The same message is reused for all, so a speech must overwrite the text for each
                // listener; otherwise one would read what was worded for the one before. An empty
                // English line means that no speech is set.
                if (!speech.m_line.m_english.empty())
                    line.m_strText = speech.For(*other);
                other->Send(line);
            }
        // Residents are left out: their own greetings and questions would otherwise call forth
        // answers without end.
        if (channel == Current && !player.IsResident())
            Answer(player, request.m_strText);
    }

    void On(Player& resident, const GameMsg_S2C_Chat& line)
    {
        const Player* writer = FindPlayer(line.m_playerSender.m_nRoleID);
        // Only persons are answered, or two residents could write to each other forever. The
        // writer's id and name and the text are copied, because the answer is made one and a half
        // seconds later.
        if (line.m_nChannel == static_cast<u8>(eChatChannel::Private) && writer && !writer->IsResident())
            Later(1.5, [this, &resident, to = writer->Id(), name = writer->Name(), text = line.m_strText] {
                const Lines fitting = AnswersTo(text, false);
                const Line& answer = Next(fitting.empty() ? kToLetter : fitting);
                Write(resident, Format(answer.In(IsChinese(text)), name), to);
            });
    }

    void Drive(Player& resident) override
    {
        const GameRoom* room = Get<Rooms>().Of(resident);
        // Nobody talks in a room without a person or during a dance. In the city, where the room
        // is null, this test never stops them.
        if (room && (!room->HasPerson() || room->m_isDancing))
            return;
        if (!SayRemark(resident) && Roll(room ? 45 : 120) == 0)
            SayNearby(resident, {Next(LinesIn(room, resident))});
    }

private:
    // The position is the horn type that the client sends, and TakeHorn uses it as an index, so
    // the order must stay.
    static constexpr eConsumeItemType kHorns[] = {
        eConsumeItemType::SmallHorn, eConsumeItemType::BigHorn, eConsumeItemType::GroupHorn};

    std::map<const Line*, std::size_t> m_linesSaid; // Of each list.

    /// The residents take the lines in turn, so that none is repeated soon.
    const Line& Next(Lines lines) { return lines[m_linesSaid[lines.data()]++ % lines.size()]; }

    /// What a resident near the player is about to say.
    struct Remark {
        double m_time = 0;
        u32 m_listener = 0, m_speaker = 0; // A speaker of 0 stands for any of them.
        Lines m_lines;
        std::string m_name; // It goes into the line.
        bool m_answersChinese = false;
    };
    // It holds at most one remark for each listener, because SayLater removes the older one.
    std::vector<Remark> m_remarks;

    void SayLater(double delay, const Player& listener, Lines lines, u32 speaker = 0, bool answersChinese = false)
    {
        // A new remark pushes out the one that still waits for the same listener. Whoever joins a
        // waiting room and says "hello" before the welcome has come is answered, not welcomed.
        std::erase_if(m_remarks, [&](const Remark& remark) { return remark.m_listener == listener.Id(); });
        m_remarks.push_back({Time() + delay, listener.Id(), speaker, lines, listener.Name(), answersChinese});
    }

    /// Returns whether this resident has said one of the remarks that are due.
    bool SayRemark(Player& resident)
    {
        constexpr double kLatest = 20;
        // A remark due at 100 may be said until 120; after that it is dropped, for example when no
        // resident was near.
        std::erase_if(m_remarks, [this](const Remark& remark) { return remark.m_time + kLatest < Time(); });
        const auto due = std::ranges::find_if(m_remarks, [&](const Remark& remark) {
            Player* listener = FindPlayer(remark.m_listener);
            return remark.m_time <= Time() && listener && listener != &resident && IsNear(*listener, resident) &&
                   (remark.m_speaker == 0 || remark.m_speaker == resident.Id());
        });
        if (due == m_remarks.end() || Roll(2) == 0) // Otherwise the same one would always be the first.
            return false;
        // The copy is needed because erase ends the element, whose lines and name go into the
        // speech.
        const Remark remark = *due;
        m_remarks.erase(due);
        // With the listener's id as the Chinese writer, that one player hears Chinese whatever
        // their client reads; the bystanders keep their own language.
        SayNearby(resident, {Next(remark.m_lines), remark.m_name, remark.m_answersChinese ? remark.m_listener : 0});
        return true;
    }

    /// A greeting, a question or a resident's name gets one answer, from who is named if anybody is. Whoever writes Chinese is
    /// answered so.
    void Answer(Player& writer, const std::string& text)
    {
        // If several residents nearby are named, the last one found answers.
        u32 named = 0;
        for (Player* resident : Residents())
            if (IsNear(writer, *resident) && HasWord(text, {resident->Name()}))
                named = resident->Id();
        if (const Lines answers = AnswersTo(text, named != 0); !answers.empty())
            SayLater(2, writer, answers, named, IsChinese(text));
    }

    /// Those who are in no room stand in the city together.
    bool IsNear(Player& one, Player& other) { return Get<Rooms>().Of(one) == Get<Rooms>().Of(other); }

    static bool TakeHorn(Player& player, u8 type)
    {
        // The range is checked first, since the type comes from the message and indexes the array.
        if (type >= std::size(kHorns) || player.Count(kHorns[type]) == 0)
            return false;
        player.Pay(kHorns[type], 1);
        return true;
    }

    static void Write(Player& resident, std::string_view text, u32 receiver)
    {
        GameMsg_C2S_Chat request;
        request.m_nChannel = static_cast<u8>(eChatChannel::Private);
        request.m_strText = text;
        request.m_nReceiverRoleID = receiver;
        resident.Ask(request);
    }

    void Whisper(Player& player, u32 receiverId, const GameMsg_S2C_Chat& line)
    {
        Player* receiver = FindPlayer(receiverId);
        if (!receiver)
            return;
        const BasePlayerInfo& from = line.m_playerSender;
        const u32 now = Now();
        // SendOr may call this after Whisper has returned, so it carries its own copy of the line
        // and of the sender's details.
        const auto keep = [receiver, kept = OfflineChatMsg{from.m_nRoleID, from.m_nSex, from.m_nVipLev, from.m_bHideVIP,
                                         from.m_strName, {{now, line.m_strText}}}] {
            constexpr std::size_t kMostKept = 100; // With the longest texts they still fit a frame.
            std::vector<OfflineChatMsg>& lines = receiver->State<OfflineLines>().m_bySender;
            MakeRoom(lines, kMostKept, &OfflineChatMsg::senderRoleId);
            lines.push_back(kept);
        };
        // A blocked writer sees the usual echo, but the line is neither sent nor kept.
        const bool isBlocked = receiver->State<FriendBook>().Blocks(player.Id());
        if (receiver->IsOnline() || isBlocked) {
            GameMsg_S2C_Chat_PrivateSelf echo;
            echo.m_playerSender = receiver->Info();
            echo.m_strTxt = line.m_strText;
            echo.m_bIsVoice = line.m_bIsVoice;
            player.Send(echo);
            // If the link turns out to be dead, keep stores the line for the next entry.
            if (!isBlocked)
                receiver->SendOr(line, keep);
            return;
        }
        keep();
        GameMsg_S2C_Chat_OfflineMsg echo;
        echo.chatTime = now;
        echo.content = line.m_strText;
        player.Send(echo);
    }
};
AREA(ChatArea)

} // namespace World
