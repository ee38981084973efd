/*
 * Keeps one diary for each couple, filled through game messages and read and written through two
 * web routes. Publishing takes two steps: the game message uses up one of the couple's turns for
 * the day and gives the player an allowance, then the web post spends that allowance and stores
 * the text. A check-in needs no web request and changes the couple's record directly. Diaries are
 * found by the couple's m_nDBIndexID and made at the first read or write, so both paths go through
 * DiaryOf.
 */
#include <nlohmann/json.hpp>

#include "client/config/social/CoupleTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Line.h"
#include "world/data/DataServer.h"

namespace World {

/// The diaries of the lovers: the daily check-in, and the entries on the photo server. A resident who is somebody's partner
/// checks in too, and answers an entry.
class LoverDiaryArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_CoupleDiary_CheckIn, GameMsg_C2S_CoupleDiary_Publish>(this);
        Route("/api/v1/diary", [this](const WebRequest& request) { return Post(request); });
        Route("/api/v1/diary/*", [this](const WebRequest& request) { return Page(request); });
    }

    void On(Player& player, const GameMsg_C2S_CoupleDiary_CheckIn&)
    {
        CheckIn(player);
        // CheckIn looks the couple up again when the two seconds are over, so a pair that has
        // parted by then gets the refusal there. If the resident has already checked in today, the
        // repeated call ends at its own time stamp.
        if (Player* partner = Get<Couples>().PartnerOf(player); partner && partner->IsResident())
            Later(2, [this, partner] { CheckIn(*partner); });
    }

    GameMsg_S2C_CoupleDiary_PublishRes On(Player& player, const GameMsg_C2S_CoupleDiary_Publish&)
    {
        Couple* couple = Get<Couples>().Of(player);
        Require(couple != nullptr);
        // The count belongs to the couple, not to the player. With a frequency of 1 the first
        // request passes as 0 < 1, and the next one from either of the two is refused as 1 < 1.
        Require(couple->m_published < Table<Config_t_lovers_diary>().FirstRow()->f_Frequency, kDoneByPartner);
        GameMsg_S2C_CoupleDiary_PublishRes reply;
        reply.m_nPublishCount = ++couple->m_published;
        // The allowance belongs to the player who asked, so the partner can't post with it. It
        // remains until Post spends it.
        player.State<Allowance>().m_entries++;
        Get<Couples>().SendDay(*Get<Couples>().PartnerOf(player)); // The two share what the day allows.
        return reply;
    }

private:
    // Measured with std::string::size, so in bytes. A Chinese character takes three of them in
    // UTF-8, which leaves room for 133.
    static constexpr std::size_t kLongestEntry = 400;

    struct Entry {
        u32 m_author = 0;
        i64 m_time = 0;
        std::string m_text;
        FIELDS(m_author, m_time, m_text)
    };
    struct Diary {
        std::vector<Entry> m_entries; // The newest comes last.
        FIELDS(m_entries)
    };
    /// All diaries by the couple's id.
    struct Diaries {
        OrderedMap<u32, Diary> m_byCouple;
        FIELDS(m_byCouple)
    };
    /// The entries that the player has been allowed to write and has not sent yet.
    struct Allowance {
        u32 m_entries = 0;
        FIELDS(m_entries)
    };

    // The order counts: DiaryOf deals the lines out by index, even ones to the woman and odd ones
    // to the man, with later dates for later lines. Page also uses the list to recognise them in
    // stored entries.
    static constexpr Line kLines[] = {
        {"Our first dance. I forgot every step and you only laughed.", "第一次一起跳舞，我把舞步全忘了，你只是笑。"},
        {"We tried the waltz. Your feet forgive me, I hope!", "我们试了华尔兹，希望你的脚原谅我！"},
        {"Ice cream on the beach after the last round.", "跳完最后一局，我们去海边吃了冰淇淋。"},
        {"The lights went out and we danced on.", "灯都关了，我们还在跳。"},
        {"You saved me the seat by the window again.", "你又给我留了靠窗的位置。"},
        {"Rain all day, so we danced in the courtyard.", "下了一整天雨，我们就在院子里跳舞。"},
        {"A full combo for two. Nobody saw it but us.", "两个人的全连击，只有我们看到了。"},
        {"Next time, let's look at the stars.", "下次去看星星吧。"},
        {"I found the song that played when we met.", "我找到了我们相遇时放的那首歌。"},
        {"You wore the blue jacket. I noticed.", "你今天穿了那件蓝外套，我注意到了。"},
        {"Practised the lift. Nearly!", "练了托举，差一点就成功了！"},
        {"A hundred days, and I still want to dance with you.", "一百天了，我还是想和你跳舞。"}};
    static constexpr Line kAnswer{"I read what you wrote and smiled all evening.", "读了你写的话，我笑了一整晚。"};

    // Serves the player's request and the resident's delayed one alike. A refusal goes to the one
    // who checks in, a success to both partners, with m_nRoleID telling whose it was.
    void CheckIn(Player& player)
    {
        GameMsg_S2C_CoupleDiary_CheckInRes news;
        Couple* couple = Get<Couples>().Of(player);
        if (!couple) {
            news.m_nMsgCode = kNotPossible;
            return player.Send(news);
        }
        CoupleDiary& diary = couple->m_diary;
        // A reference, so that the new time lands in the right one of the two fields. Separate
        // times let each partner check in once a day.
        u32& last = couple->m_info.IsMale(player.Id()) ? diary.m_nMaleCheckInTime : diary.m_nFemaleCheckInTime;
        if (GetWorld().IsToday(last)) {
            news.m_nMsgCode = kAlreadyDone;
            return player.Send(news);
        }
        const u32 gain = Table<Config_t_lovers_diary>().FirstRow()->f_LoversValue;
        last = static_cast<u32>(Now());
        ++diary.m_nCheckInCount;
        // The diary keeps its own total of what check-ins brought. The couple's intimacy is raised
        // separately by AddIntimacy below, so both steps are needed.
        diary.m_nAccumIntimacy += gain;
        news.m_nRoleID = player.Id();
        news.m_bCheckInTime = last;
        news.m_nCheckInCount = diary.m_nCheckInCount;
        news.m_nAccumIntimacy = diary.m_nAccumIntimacy;
        player.Send(news);
        Get<Couples>().PartnerOf(player)->Send(news);
        Get<Couples>().AddIntimacy(player, static_cast<i32>(gain));
    }

    static WebAnswer Reply(const Json& json) { return {json.dump(), 200, "application/json"}; }
    // A refusal is still sent with HTTP status 200; the client has to look at the code in the
    // body, 1 here and 0 on success.
    static WebAnswer Refuse(const char* message) { return Reply({{"code", 1}, {"msg", message}, {"totalPages", 0}}); }

    /// The partner may have the diary open.
    void Write(Player& author, const Couple& couple, const std::string& text)
    {
        // At the first write DiaryOf puts in the older entries before it returns, so this one
        // still comes last.
        DiaryOf(couple).m_entries.push_back({author.Id(), Now(), text});
        Get<Couples>().SendDay(*Get<Couples>().PartnerOf(author));
    }

    WebAnswer Post(const WebRequest& request)
    {
        Player* author = FindPlayer(ParseOrZero<u32>(request.Field("author")));
        const Couple* couple = author ? Get<Couples>().Of(*author) : nullptr;
        const std::string text = request.Field("content");
        // The tests run from left to right, and the first keeps the others from using a null
        // couple or author. Comparing the id stops a page opened for an earlier couple from
        // writing into the diary of the present one.
        if (!couple || couple->m_info.m_nDBIndexID != ParseOrZero<u32>(request.Field("coupleid")) || text.empty() ||
            text.size() > kLongestEntry || author->State<Allowance>().m_entries == 0)
            return Refuse("日记提交失败");
        author->State<Allowance>().m_entries--;
        const u32 id = couple->m_info.m_nDBIndexID;
        Write(*author, *couple, text);
        // The answer calls Write directly and so costs neither an allowance nor a turn of the day.
        // After 20 seconds the couple may have parted or the resident may have another partner, so
        // the couple is looked up anew and compared by id instead of keeping the pointer.
        if (Player* partner = Get<Couples>().PartnerOf(*author); partner->IsResident())
            Later(20, [this, partner, id] {
                const Couple* now = Get<Couples>().Of(*partner);
                if (now && now->m_info.m_nDBIndexID == id)
                    Write(*partner, *now, kAnswer.ForEverybody());
            });
        return Reply({{"code", 0}, {"msg", ""}});
    }

    /// The path ends in the server's id and the couple's.
    WebAnswer Page(const WebRequest& request)
    {
        // For a path ending in "/3/57" this reads "57".
        const u32 id = ParseOrZero<u32>(std::string_view(request.m_path).substr(request.m_path.rfind('/') + 1));
        // A size that parses to 0 becomes 1 and one of 500 becomes 50, so the divisor for
        // totalPages is never 0. Pages count from 1.
        const std::size_t size = std::clamp<std::size_t>(ParseOrZero<u32>(request.Field("size")), 1, 50);
        const std::size_t page = std::max<u32>(ParseOrZero<u32>(request.Field("page")), 1);
        const Couple* couple = nullptr;
        // The couple is reached through its members. Both partners lead to the same id, so it
        // doesn't matter which of them is met last.
        for (const Player* player : Players())
            if (const Couple* own = Get<Couples>().Of(*player); own && own->m_info.m_nDBIndexID == id)
                couple = own;
        if (!couple)
            return Refuse("Couple_NoDiary");
        const std::vector<Entry>& entries = DiaryOf(*couple).m_entries;
        Json list = Json::array();
        // Counts back from the newest. With 23 entries and a size of 10, page 3 takes i from 20 to
        // 22, which are the entries 2, 1 and 0; page 4 starts at 30 and gives an empty list. The
        // total rounds up: (23 + 9) / 10 is 3.
        for (std::size_t i = (page - 1) * size; i < std::min(page * size, entries.size()); ++i) {
            const Entry& entry = entries[entries.size() - 1 - i];
            std::string text = entry.m_text;
            KeepForEverybody(text, kLines); // Old diaries have them in English only.
            list.push_back({{"author", entry.m_author}, {"content", InTongue(text, request.m_language.starts_with("zh"))},
                {"createdAt", entry.m_time}});
        }
        return Reply({{"code", 0}, {"msg", ""}, {"totalPages", (entries.size() + size - 1) / size}, {"list", list}});
    }

    /// Couples who belong together from the start have written now and then.
    Diary& DiaryOf(const Couple& couple)
    {
        Diaries& all = State<Diaries>();
        if (Diary* known = all.m_byCouple.Find(couple.m_info.m_nDBIndexID))
            return *known;
        // Made even when no lines are added, so the filling happens at most once for a couple.
        Diary& diary = all.m_byCouple[couple.m_info.m_nDBIndexID];
        const i64 begin = couple.m_info.m_nCoupleDate, days = (Now() - begin) / kDay;
        if (days > std::ssize(kLines))
            for (i64 i = 0; i < std::ssize(kLines); ++i)
                diary.m_entries.push_back({i % 2 == 0 ? couple.m_info.m_nFemaleID : couple.m_info.m_nMaleID,
                    begin + i * days / std::ssize(kLines) * kDay + 68000 + i * 311, kLines[i].ForEverybody()});
        return diary;
    }
};
AREA(LoverDiaryArea)

} // namespace World
