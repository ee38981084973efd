/*
 * Runs a ranked one-on-one dance against a resident, with the stars, chests, exchange offers and
 * season rewards that hang on it. A search waits in MatchQueue until a delayed call takes it out
 * and Match opens a room marked as ranked. The round's results go to Settle, an early leave goes
 * straight to Score, and both end in Dissolve. What a player has won or used up lies in
 * ChallengeRecord, which the request handlers change and SendInfo reports. EndSeason pays a
 * finished season on entering, on a change of season or at the next score.
 */
#include "client/config/RowParts.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/ChallengeTables.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/DancePartyMessages.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/progress/quests/QuestArea.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"

namespace World {

/// A player's standing in the ranked challenge.
struct ChallengeRecord {
    u16 m_stars = 0;
    u16 m_refreshes = 0; // Of the exchange, today.
    u32 m_matches = 0; // Danced today.
    std::vector<u32> m_opened; // Today's chests.
    // Unlocked offers stay open from day to day, while exchanged ones are forgotten on a new day
    // or a paid refresh.
    std::vector<u32> m_unlocked, m_exchanged;
    u16 m_lostStars = 0; // What keeping the last grade gives back.
    i64 m_season = 0; // The first day of the season in which she danced last, until that has been paid.
    FIELDS(m_stars, m_refreshes, m_matches, m_opened, m_unlocked, m_exchanged, m_lostStars, m_season)
};

/// The role ids of those who look for an opponent.
struct MatchQueue {
    std::set<u32> m_searching;
};

/// What a room of two keeps.
struct RankedMatch {
    bool m_isOn = false; // Other rooms have none.
    // Set by the first of Settle or an early leave, so that the departures which Dissolve brings
    // about are not scored as lost matches.
    bool m_isSettled = false;
};

/// The ranked challenge. A resident answers each search after some seconds, and the two dance a round of their own.
class ChallengeArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_DancePartyApplyMatch, GameMsg_C2S_DancePartyCancelMatch, GameMsg_C2S_RetainDanceGradeReq,
            GameMsg_C2S_OpenDancePartyTreasure, GameMsg_C2S_UnlockDancePartyExchangeID, GameMsg_C2S_ExchangeDancePartyExchangeID,
            GameMsg_C2S_RefreshDancePartyExchangeList>(this);
        Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
            if (room.State<RankedMatch>().m_isOn)
                Settle(room, results);
        });
        Get<Rooms>().m_onLeaving.push_back([this](GameRoom& room, Player& player) {
            if (!room.State<RankedMatch>().m_isOn || player.IsResident())
                return;
            // The exchange returns the old flag, so a loss is scored just once and only if no
            // result came first. The resident who is left behind gets no win.
            if (!std::exchange(room.State<RankedMatch>().m_isSettled, true))
                Score(player, false); // Whoever runs away has lost.
            Dissolve(room);
        });
    }

    void Prepare(Player& player, Preset preset) override
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        if (preset == Preset::Rich)
            record = {.m_stars = 14, .m_matches = 3, .m_season = GetWorld().ThisSeason()};
        else if (preset == Preset::Resident)
            record.m_stars = static_cast<u16>(player.Level() / 4);
    }

    void OnEnter(Player& player) override
    {
        if (!player.IsResident())
            EndSeason(player);
    }

    void Step() override
    {
        // m_season starts at 0, so the first step also counts as a change. That does no harm,
        // because EndSeason passes over records of the running season and those with none.
        if (std::exchange(m_season, GetWorld().ThisSeason()) != GetWorld().ThisSeason())
            EachPerson([this](Player& player) { EndSeason(player); });
    }

    void OnNewDay(Player& player) override
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        record.m_refreshes = 0;
        record.m_matches = 0;
        record.m_opened.clear();
        record.m_exchanged.clear();
    }

    void SendDay(Player& player) override { SendInfo(player); }

    void On(Player& player, const GameMsg_C2S_DancePartyApplyMatch&)
    {
        constexpr double kShortestSearch = 3;
        State<MatchQueue>().m_searching.insert(player.Id());
        // The id in the set is the token of a running search. If a player applies twice, the set
        // still holds one id, so the first call to fire starts the match and the second finds
        // nothing to erase.
        Later(kShortestSearch + Roll(3), [this, &player] {
            if (State<MatchQueue>().m_searching.erase(player.Id()) != 0 && player.IsOnline())
                Match(player);
        });
    }

    // The delayed call still fires, but without the id it does nothing.
    void On(Player& player, const GameMsg_C2S_DancePartyCancelMatch&) { State<MatchQueue>().m_searching.erase(player.Id()); }

    GameMsg_S2C_RetainDanceGradeRes On(Player& player, const GameMsg_C2S_RetainDanceGradeReq&)
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        Require(record.m_lostStars != 0);
        // The price goes by the grade after the fall: grade 3 takes the third price of the list,
        // or the last one if the list is shorter.
        player.Pay(eConsumeItemType::Gem,
            Price(SystemSetting::kDanGradeKeepPrices, ClientData::ClientChallenge::GradeOf(record.m_stars) - 1));
        // Taking the star out of m_lostStars as it is given back makes a second request fail the
        // check above.
        record.m_stars += std::exchange(record.m_lostStars, u16(0));
        SendInfo(player);
        return {};
    }

    GameMsg_S2C_OpenDancePartyTreasure On(Player& player, const GameMsg_C2S_OpenDancePartyTreasure& request)
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        const Row<Item_t_challenge_treasure> row = Table<Config_t_challenge_treasure>().GetConfig(request.m_nTreasureID);
        Require(row && record.m_matches >= row->f_Matches);
        Require(std::ranges::count(record.m_opened, row->f_TreasureID) == 0, kAlreadyDone);
        GameMsg_S2C_OpenDancePartyTreasure reply;
        reply.m_nTreasureID = record.m_opened.emplace_back(row->f_TreasureID);
        reply.m_listRewardItem = player.Give(BySex(player.Sex(), row->f_RewardM, row->f_RewardF));
        SendInfo(player);
        return reply;
    }

    GameMsg_S2C_UnlockDancePartyExchangeID On(Player& player, const GameMsg_C2S_UnlockDancePartyExchangeID& request)
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        const Row<Item_t_challenge_exchange> row = Table<Config_t_challenge_exchange>().GetConfig(request.m_nExchangeID);
        // An unknown id, an offer without an unlock price and one already unlocked all fail with
        // the same answer.
        Require(row && IsLocked(record, *row), kAlreadyDone);
        player.Pay(eConsumeItemType::Gem, row->f_UnlockPrice);
        GameMsg_S2C_UnlockDancePartyExchangeID reply;
        reply.m_nExchangeID = record.m_unlocked.emplace_back(row->f_ExchangeID);
        SendInfo(player);
        return reply;
    }

    GameMsg_S2C_ExchangeDancePartyExchangeID On(Player& player, const GameMsg_C2S_ExchangeDancePartyExchangeID& request)
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        const Row<Item_t_challenge_exchange> row = Table<Config_t_challenge_exchange>().GetConfig(request.m_nExchangeID);
        Require(row && !IsLocked(record, *row));
        Require(std::ranges::count(record.m_exchanged, row->f_ExchangeID) == 0, kAlreadyDone);
        player.Pay(eConsumeItemType::PartyPoints, row->f_Price);
        GameMsg_S2C_ExchangeDancePartyExchangeID reply;
        reply.m_nExchangeID = record.m_exchanged.emplace_back(row->f_ExchangeID);
        reply.m_listItem = player.Give(BySex(player.Sex(), row->f_RewardM, row->f_RewardF));
        SendInfo(player);
        return reply;
    }

    /// The offers stand in the table, so what was taken can be had again.
    GameMsg_S2C_RefreshDancePartyExchangeList On(Player& player, const GameMsg_C2S_RefreshDancePartyExchangeList&)
    {
        ChallengeRecord& record = player.State<ChallengeRecord>();
        // The count is read before it grows, so the first refresh of a day pays the first price
        // and later ones move along the list.
        player.Pay(eConsumeItemType::Gem, Price(SystemSetting::kChallengeRefreshPrices, record.m_refreshes));
        ++record.m_refreshes;
        record.m_exchanged.clear();
        SendInfo(player);
        return {};
    }

private:
    static bool IsLocked(const ChallengeRecord& record, const Item_t_challenge_exchange& row)
    {
        // An offer with an unlock price of 0 is open from the start and needs no entry in
        // m_unlocked.
        return row.f_UnlockPrice != 0 && std::ranges::count(record.m_unlocked, row.f_ExchangeID) == 0;
    }

    // Reads one price from a setting that lists them with bars between. Places past the end take
    // the last price: for "5|10|20" place 0 gives 5 and place 4 is cut to 2, which gives 20. A
    // list with no entries makes at() throw.
    u32 Price(u32 setting, i32 place) const
    {
        const std::vector<std::string_view> prices =
            Split(Table<Config_t_system_config>().GetConfig(setting)->f_value, "|", Empty::Drop);
        return ParseOrZero<u32>(prices.at(std::min<std::size_t>(static_cast<std::size_t>(place), prices.size() - 1)));
    }

    void SendInfo(Player& player)
    {
        // The record is read when the delayed call runs, so the message shows what it holds by
        // then and not at the moment SendInfo was called.
        Later(0, [this, &player] {
            const ChallengeRecord& record = player.State<ChallengeRecord>();
            GameMsg_S2C_GetDancePartyInfo info;
            info.m_nCurrDancePartyStars = record.m_stars;
            info.m_nDancePartyRefreshExchangeCount = record.m_refreshes;
            for (const Item_t_challenge_treasure& row : Table<Config_t_challenge_treasure>().Array)
                info.m_listDancePartyDailyTreasure.push_back(
                    {row.f_TreasureID, std::ranges::count(record.m_opened, row.f_TreasureID) > 0, row.f_Matches});
            for (const Item_t_challenge_exchange& row : Table<Config_t_challenge_exchange>().Array)
                info.m_listDancePartyPointExchange.push_back(
                    {row.f_ExchangeID, IsLocked(record, row), std::ranges::count(record.m_exchanged, row.f_ExchangeID) > 0});
            player.Send(info);
        });
    }

    /// Mails the reward of the season in which the player has danced, once that has ended.
    void EndSeason(Player& player)
    {
        constexpr u32 kTitle = 21011, kText = 21012;
        ChallengeRecord& record = player.State<ChallengeRecord>();
        if (record.m_season == 0 || record.m_season == GetWorld().ThisSeason())
            return;
        // Cleared before the mail goes out, so a season is paid once, and is closed even if its
        // grade has no row.
        record.m_season = 0;
        const auto grade = static_cast<u32>(ClientData::ClientChallenge::GradeOf(record.m_stars));
        if (const Row<Item_t_challenge_grade> row = Table<Config_t_challenge_grade>().GetConfig(grade))
            SendMail(player, Sentence(kTitle), Sentence(kText),
                TableText::ParseRewardItems(BySex(player.Sex(), row->f_SeasonRewardM, row->f_SeasonRewardF)));
    }

    /// The opponent is the free resident whose standing is the nearest.
    void Match(Player& player)
    {
        std::vector<Player*> residents = Residents();
        const i32 stars = player.State<ChallengeRecord>().m_stars;
        // Residents who sit in a room without dancing stay in the choice and are taken out of that
        // room below.
        std::erase_if(residents, [this](Player* resident) {
            const GameRoom* room = Get<Rooms>().Of(*resident);
            return room && room->m_isDancing;
        });
        if (residents.empty())
            return; // The search ends by itself.
        // With 10 stars against residents of 7 and 12, the distances are 3 and 2, so the second is
        // chosen. On a tie the first in the list wins.
        Player& rival = **std::ranges::min_element(
            residents, {}, [&](Player* resident) { return std::abs(resident->State<ChallengeRecord>().m_stars - stars); });

        Get<Rooms>().Leave(player, ERoomQuitType::ERoomQuitType_SwitchRoom);
        Get<Rooms>().Leave(rival, ERoomQuitType::ERoomQuitType_SwitchRoom);
        // No waiting room opens for this type, so the players part after the round.
        GameRoom& room = Get<Rooms>().Open(ERoomType::ERoomType_None, 0);
        // Marked before the round begins, as the hooks from Start pass over rooms without this
        // flag.
        room.State<RankedMatch>().m_isOn = true;
        room.m_members.push_back({.m_player = &player, .m_seat = 0, .m_isHost = true});
        room.m_members.push_back({.m_player = &rival, .m_seat = 1, .m_color = ERoomTeamColor::ERoomTeamColor_Blue});
        room.m_dance = {GameRoom::kRandomStage, 0, 0, 0};
        Get<DanceRounds>().Begin(room);

        // Begin must have run by now: scene, music and key are taken from the round's state, while
        // room.m_dance was set to ask for a random stage.
        const DanceRound& round = room.State<DanceRound>();
        GameMsg_S2C_DancePartyPrepareMatch found;
        found.m_RoomInfo = Get<Rooms>().InfoOf(room);
        found.m_chPlayScene = static_cast<u8>(round.m_dance.m_nScene);
        found.m_nPlayMusic = static_cast<i16>(round.m_dance.m_nMusicID);
        found.m_chPlayMode = round.m_dance.m_nMusicMode;
        found.m_chPlayLevel = round.m_dance.m_nMusicLevel;
        found.m_strCheckKey = round.m_key;
        player.Send(found);
    }

    void Settle(GameRoom& room, const std::vector<DancingResult>& results)
    {
        constexpr u32 kPointsForWin = 20, kPointsForDance = 10;
        room.State<RankedMatch>().m_isSettled = true;
        EachOf(results, [&](const DancingResult& result) {
            Player& player = RequirePlayer(result.m_nRoleID);
            const bool hasWon = result.m_nPlace == 1;
            Score(player, hasWon);
            if (player.IsResident())
                return;
            player.Give(eConsumeItemType::PartyPoints, hasWon ? kPointsForWin : kPointsForDance);
            Get<QuestArea>().Advance(player, EQuest_Complete_Type::EQuest_Complete_DanceParty);
        });
        Dissolve(room);
    }

    void Score(Player& player, bool hasWon)
    {
        using ClientData::ClientChallenge;
        constexpr i32 kMostStars = ClientChallenge::kStarsOfGrade * ClientChallenge::kHighestGrade;
        ChallengeRecord& record = player.State<ChallengeRecord>();
        const i32 oldGrade = ClientChallenge::GradeOf(record.m_stars);
        // The sum is made in int, so a loss at 0 stars gives -1 and is clamped back to 0 instead
        // of wrapping round. A win at the top stays at kMostStars.
        record.m_stars = static_cast<u16>(std::clamp(record.m_stars + (hasWon ? 1 : -1), 0, kMostStars));
        // A match that was run away from counts for the daily chests as well.
        ++record.m_matches;
        const i32 grade = ClientChallenge::GradeOf(record.m_stars);
        if (player.IsResident())
            return;
        EndSeason(player); // It may have ended during the match.
        // Set after EndSeason, which needs the old value to see that a reward is due.
        record.m_season = GetWorld().ThisSeason();
        if (grade > oldGrade) {
            const Row<Item_t_challenge_grade> row = Table<Config_t_challenge_grade>().GetConfig(static_cast<u32>(grade));
            MSG_S2C_UpgradeDanceGrade push;
            push.m_listRewardItem = player.Give(BySex(player.Sex(), row->f_GradeRewardM, row->f_GradeRewardF));
            player.Send(push);
        }
        // The comparison gives 1 or 0: a fall in grade offers back the one star it cost, and any
        // other result withdraws an older offer.
        record.m_lostStars = grade < oldGrade;
        if (grade < oldGrade)
            player.Send(GameMsg_S2C_RetainDanceGrade());
        SendInfo(player);
    }

    void Dissolve(const GameRoom& room)
    {
        // The id is kept instead of the reference, because the room may be gone when the call
        // runs. The call is delayed since Dissolve is also reached from the leaving hook, while a
        // departure is still under way. Each pass removes the first member, until Find no longer
        // knows the room.
        Later(0, [this, id = room.m_id] {
            while (GameRoom* room = Get<Rooms>().Find(id))
                Get<Rooms>().Leave(*room->m_members.front().m_player, ERoomQuitType::ERoomQuitType_SwitchRoom);
        });
    }

    i64 m_season = 0;
};
AREA(ChallengeArea)

} // namespace World
