/*
 * Runs the live side of a yacht party on the Deck that is attached to its room. Requests check the
 * room, its party and the state of the deck, change it and broadcast the news, while Step ends
 * games and flights whose time is up. A ceremony has to begin before the first game, and a game
 * has to end before the next one starts. The prize is either the pot stored with the party or a
 * stake paid by whoever starts the game, and m_sponsor tells the two apart. Residents act by
 * asking with the same kinds of request that players send.
 */
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/room/SceneTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/party/Parties.h"

namespace World {

/// What happens aboard a yacht: the ceremony, the blessing games, the helicopter and the lines on the screen. Residents
/// who give a party begin all that by themselves, and their guests ride, sit and join in the games.
class PartyDeckArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Party_Storage, GameMsg_C2S_PartyStart, GameMsg_C2S_PartyGameStart, GameMsg_C2S_PartyGameWish,
            GameMsg_C2S_PartyFly, GameMsg_C2S_PartyBulletScreen>(this);
        Get<Rooms>().m_onJoined.push_back([this](GameRoom& room, Player& guest) {
            const Party* party = PartyOf(room);
            if (!party)
                return;
            // A newcomer has missed the earlier broadcasts, so the snapshot brings the game, the
            // flight and the ceremony up to date. The leader follows separately, if a game is
            // running and somebody aboard has a score.
            guest.Send(Snapshot(room, *party));
            if (room.State<Deck>().m_game.m_nGameEndTime != 0 && Leader(room).second != 0)
                guest.Send(NewsOfLeader(room));
        });
        // Both end a flight early.
        Get<Rooms>().m_onCard.push_back([](GameRoom& room, u32 role) { LeaveHelicopter(room, role); });
        Get<Rooms>().m_onLeaving.push_back([](GameRoom& room, const Player& guest) { LeaveHelicopter(room, guest.Id()); });
    }

    void Step() override
    {
        for (GameRoom& room : Get<Rooms>().All())
            if (Party* party = PartyOf(room)) {
                Deck& deck = room.State<Deck>();
                if (deck.m_game.m_nGameEndTime != 0 && Now() >= deck.m_game.m_nGameEndTime)
                    EndGame(room, *party);
                // A flyer of 0 is what marks the helicopter as free. The start time of the last
                // flight may stay behind, since it is read here only together with a flyer.
                if (deck.m_flyer != 0 && Now() >= deck.m_flight + Get<Parties>().Terms().f_HelicopterTime)
                    deck.m_flyer = 0;
            }
    }

    // Residents stay idle until a person is aboard. The owner then leads the party, and guests who
    // are not hosts send wishes while a game runs. A second host takes the last branch even during
    // a game, because On refuses wishes from hosts.
    void Drive(Player& resident) override
    {
        GameRoom* room = Get<Rooms>().Of(resident);
        const Party* party = room ? PartyOf(*room) : nullptr;
        if (!party || !room->HasPerson())
            return;
        const CPartyGameInfo& game = room->State<Deck>().m_game;
        if (party->m_info.m_nOwnerID == resident.Id()) {
            Lead(*room, *party, resident);
        } else if (game.m_nGameEndTime != 0 && !party->IsHost(resident.Id())) {
            if (Roll(4) == 0)
                resident.Ask(Wish(*party, game.m_nTargetID));
        } else {
            Ride(*room, resident);
        }
    }

    GameMsg_S2C_Party_StorageRes On(Player& player, const GameMsg_C2S_Party_Storage& request)
    {
        Party* party = Get<Parties>().Of(player);
        Require(party != nullptr, kNoSuchParty);
        const PartyStorageInfo& added = request.m_storage;
        GameRoom* room = Get<Parties>().RoomOf(party->m_info.m_nPartyID);
        // A sponsor of 0 during a game means that the stored pot itself is being played for.
        // EndGame empties that pot when somebody wins, so gold added meanwhile would vanish
        // unpaid. During a sponsored game the stored pot is untouched, and adding to it prepares a
        // later game.
        if (const Deck* deck = room ? &room->State<Deck>() : nullptr; deck && deck->m_game.m_nGameEndTime != 0)
            Require(party->m_sponsor != 0, kGameIsRunning); // It is about this very pot.
        // The limit applies to the whole pot and not just to the addition: 300 gold stored and 200
        // added are checked as 500. It comes before AddToPot so that a refused amount changes
        // nothing.
        Get<Parties>().RequireReward(Sum(party->m_info.m_nGold, added.m_nGold), Sum(party->m_info.m_nGem, added.m_nGem));
        Parties::AddToPot(*party, player, added.m_nGold, added.m_nGem);
        if (room)
            room->Send(Snapshot(*room, *party));
        return {};
    }

    GameMsg_S2C_PartyStartRes On(Player& player, const GameMsg_C2S_PartyStart&)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        const Party& party = RequirePartyOf(room);
        Require(party.IsHost(player.Id()));
        if (room.State<Deck>().m_ceremony != 0) // The other host was faster.
            return {};
        Require(room.m_members.size() >= kFewest, kTooFewGuests);
        // A second host's id of 0 means that the party has one host. Where there are two, both
        // must be aboard.
        Require(party.m_info.m_nOhterID == 0 || (room.Find(party.m_info.m_nOwnerID) && room.Find(party.m_info.m_nOhterID)));
        room.State<Deck>().m_ceremony = Now();
        GameMsg_S2C_NotifyPartyStart start;
        start.m_nPartyID = party.m_info.m_nPartyID;
        start.m_nStartTime = static_cast<u32>(Now());
        room.Send(start);
        return {};
    }

    /// The host's stored pot pays the first game. Later ones are paid by whoever starts them.
    GameMsg_S2C_PartyGameStartRes On(Player& player, const GameMsg_C2S_PartyGameStart& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        Party& party = RequirePartyOf(room);
        Deck& deck = room.State<Deck>();
        PartyDay& day = player.State<PartyDay>();
        // This really asks whether a pot is stored. It is true again when a host has refilled the
        // pot, and it stays true after a game that nobody won, because EndGame then leaves the pot
        // in place.
        const bool isFirst = party.m_info.m_nGold != 0 || party.m_info.m_nGem != 0;
        Require(deck.m_ceremony != 0, kPartyNotStarted);
        Require(deck.m_game.m_nGameEndTime == 0, kGameIsRunning);
        Require(room.m_members.size() >= kFewest, kTooFewGuests);
        // Residents are exempt from the daily number of games, although the counter below rises
        // for them too.
        Require(player.IsResident() || day.m_games < Get<Parties>().Terms().f_GameTimes, kNoGamesLeft);
        Require(!isFirst || party.IsHost(player.Id()));
        Require(isFirst || request.m_nGold != 0 || request.m_nGem != 0, kWrongReward);
        if (!isFirst) {
            Get<Parties>().RequireReward(request.m_nGold, request.m_nGem);
            Parties::PayPot(player, request.m_nGold, request.m_nGem);
            // The stake is noted on the party, which is saved, because the deck is not. A sponsor
            // other than 0 also tells EndGame whom to repay and that the stored pot was not at
            // stake.
            party.m_sponsor = player.Id();
            party.m_stake = {request.m_nGold, request.m_nGem};
        }
        ++day.m_games;
        // EndGame leaves the scores standing, so they have to go before the new game begins.
        deck.m_wishes.Clear();
        deck.m_game.m_nRewardGold = isFirst ? party.m_info.m_nGold : request.m_nGold;
        deck.m_game.m_nRewardGem = isFirst ? party.m_info.m_nGem : request.m_nGem;
        deck.m_game.m_nPartyID = party.m_info.m_nPartyID;
        deck.m_game.m_nGameStartTime = static_cast<u32>(Now());
        // An end time other than 0 is what the rest of the class takes as a running game.
        deck.m_game.m_nGameEndTime = static_cast<u32>(Now()) + Get<Parties>().Terms().f_GameTime;
        deck.m_game.m_nTargetID = party.m_info.m_nOwnerID;
        deck.m_game.m_nOtherID = party.m_info.m_nOhterID;
        GameMsg_S2C_NotifyPartyGameStart start;
        start.m_PartyGameInfo = deck.m_game;
        room.Send(start);
        GameMsg_S2C_PartyGameStartRes reply;
        reply.m_nPartyID = party.m_info.m_nPartyID;
        return reply;
    }

    GameMsg_S2C_PartyGameWishRes On(Player& player, const GameMsg_C2S_PartyGameWish& request)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        const Party& party = RequirePartyOf(room);
        Deck& deck = room.State<Deck>();
        // Wishes go to a host who is aboard at the moment, and hosts cannot compete for the prize
        // themselves.
        Require(deck.m_game.m_nGameEndTime != 0 && party.IsHost(request.m_nTargetID) && room.Find(request.m_nTargetID) &&
                !party.IsHost(player.Id()));
        const u32 before = Leader(room).second;
        GameMsg_S2C_PartyGameWishRes reply;
        reply.m_nTotalValue = deck.m_wishes[player.Id()] + 1;
        // Removing the entry first puts the guest behind those who already had this score. If A
        // reaches 3 and then B does, A still comes first, and Leader keeps A because it looks for
        // a strictly higher score. Setting the value in place would let an early joiner win ties
        // that he reached late.
        deck.m_wishes.Remove(player.Id());
        deck.m_wishes.Set(player.Id(), reply.m_nTotalValue);
        // Drawing level does not change the leader, so the room hears of a wish only when it beats
        // the best score of those aboard.
        if (reply.m_nTotalValue > before)
            room.Send(NewsOfLeader(room));
        return reply;
    }

    GameMsg_S2C_PartyFlyRes On(Player& player, const GameMsg_C2S_PartyFly&)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        RequirePartyOf(room);
        Deck& deck = room.State<Deck>();
        Require(deck.m_flyer == 0, kHelicopterIsAway);
        deck.m_flyer = player.Id();
        deck.m_flight = Now();
        GameMsg_S2C_NotifyPartyFly flight;
        flight.m_nFlyerID = player.Id();
        flight.m_nFlyerStartTime = static_cast<u32>(Now());
        room.Send(flight);
        return {};
    }

    /// The hosts share the gift that comes with a line.
    GameMsg_S2C_PartyBulletScreenRes On(Player& player, const GameMsg_C2S_PartyBulletScreen& request)
    {
        // The limit counts bytes, so a text in a script with several bytes to a character holds
        // fewer than 240 characters.
        constexpr std::size_t kLongestLine = 240;
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        const Party& party = RequirePartyOf(room);
        Require(!request.m_strContent.empty() && request.m_strContent.size() <= kLongestLine);
        // A line with neither cost nor type is free and skips the daily limit on gifts.
        if (request.m_nCost != 0 || request.m_nType != 0) {
            const CurrencyItem gift{static_cast<MallCurrencyType>(request.m_nType), request.m_nCost};
            const Item_t_partyroom& terms = Get<Parties>().Terms();
            // Currency and amount must both match an entry of the table, so a client cannot make
            // up a gift of its own.
            Require(std::ranges::count(TableText::ParseCurrencyItem(terms.f_CashGift), gift) > 0 && !party.IsHost(player.Id()));
            Require(player.State<PartyDay>().m_gifts < terms.f_CashGiftTimes, kNoGiftsLeft);
            player.Pay(gift.currencyType, gift.count);
            ++player.State<PartyDay>().m_gifts;
            if (gift.currencyType == kGems) {
                // The owner gets the odd gem: of 5 gems the second host receives 5 / 2 = 2 and the
                // owner 3. With a single host the share is 0 and the owner gets all 5. Gifts in
                // other currencies are paid for but not shared out.
                const u32 share = party.m_info.m_nOhterID != 0 ? gift.count / 2 : 0;
                Get<Parties>().PayOut(party.m_info.m_nOwnerID, 0, gift.count - share);
                Get<Parties>().PayOut(party.m_info.m_nOhterID, 0, share);
            }
        }
        GameMsg_S2C_NotifyPartyBulletScreen line;
        line.m_nSenderID = player.Id();
        line.m_strSenderName = player.Name();
        line.m_nSex = static_cast<u8>(player.Sex());
        line.m_nType = request.m_nType;
        line.m_nCost = request.m_nCost;
        line.m_strContent = request.m_strContent;
        room.Send(line);
        GameMsg_S2C_PartyBulletScreenRes reply;
        reply.m_nType = request.m_nType;
        reply.m_nCost = request.m_nCost;
        return reply;
    }

private:
    static constexpr std::size_t kFewest = 3;
    static constexpr MallCurrencyType kGems = MallCurrencyType::MallCurrencyType_Gem;

    // Adds in 64 bits and stops at the largest u32. Wrapping round would turn 4294967295 + 2 into
    // 1, and a huge addition would then pass the reward check as a tiny one.
    static u32 Sum(u32 one, u32 other) { return static_cast<u32>(std::min<u64>(u64{one} + other, UINT32_MAX)); }

    Party* PartyOf(GameRoom& room)
    {
        const bool isYacht = room.m_type == ERoomType::Birthday || room.m_type == ERoomType::WeddingDay;
        return isYacht ? Get<Parties>().Find(room.State<Deck>().m_party) : nullptr;
    }

    Party& RequirePartyOf(GameRoom& room)
    {
        Party* party = PartyOf(room);
        Require(party != nullptr, kNoSuchParty);
        return *party;
    }

    static void LeaveHelicopter(GameRoom& room, u32 role)
    {
        if (u32& flyer = room.State<Deck>().m_flyer; flyer == role)
            flyer = 0;
    }

    static GameMsg_S2C_NotifyPartyPlayer Snapshot(GameRoom& room, const Party& party)
    {
        const Deck& deck = room.State<Deck>();
        GameMsg_S2C_NotifyPartyPlayer snapshot;
        snapshot.m_PartyGameInfo = deck.m_game;
        // The id is set apart from the copy because m_game is blank before the first game and
        // after each one. The stored pot stands in for the prize while no game runs, so that
        // guests see what can be won next.
        snapshot.m_PartyGameInfo.m_nPartyID = party.m_info.m_nPartyID;
        if (deck.m_game.m_nGameEndTime == 0) {
            snapshot.m_PartyGameInfo.m_nRewardGold = party.m_info.m_nGold;
            snapshot.m_PartyGameInfo.m_nRewardGem = party.m_info.m_nGem;
        }
        snapshot.m_nFlyerID = deck.m_flyer;
        snapshot.m_nFlyerStartTime = static_cast<u32>(deck.m_flight);
        snapshot.m_nPartyStartTime = static_cast<u32>(deck.m_ceremony);
        return snapshot;
    }

    /// Whoever has left may come back to his score, but wins nothing meanwhile.
    static std::pair<u32, u32> Leader(GameRoom& room)
    {
        // The pair starts as zeros, and {0, 0} is the answer when nobody aboard has a score.
        std::pair<u32, u32> leader;
        for (const auto& [guest, score] : room.State<Deck>().m_wishes)
            if (score > leader.second && room.Find(guest))
                leader = {guest, score};
        return leader;
    }

    static GameMsg_S2C_NotifyPartyGameWish NewsOfLeader(GameRoom& room)
    {
        GameMsg_S2C_NotifyPartyGameWish news;
        std::tie(news.m_nMaxRoleID, news.m_nMaxValue) = Leader(room);
        return news;
    }

    void EndGame(GameRoom& room, Party& party)
    {
        Deck& deck = room.State<Deck>();
        // The game is taken off the deck at once, which marks it as over, and its prize is paid
        // from this copy. The scores live apart from it, so Leader still works.
        const CPartyGameInfo game = std::exchange(deck.m_game, {});
        const RoomMember* winner = room.Find(Leader(room).first);
        room.Send(NewsOfLeader(room)); // The one whom they know may have left.
        GameMsg_S2C_NotifyPartyGameEnd end;
        end.m_nMsgCode = winner ? 0u : u32{kNobodyWished};
        const u32 sponsor = std::exchange(party.m_sponsor, 0);
        party.m_stake = {};
        // Without a winner a sponsor gets the stake back. If 500 gold were staked, either the
        // winner or the sponsor is paid those 500.
        Get<Parties>().PayOut(winner ? winner->m_player->Id() : sponsor, game.m_nRewardGold, game.m_nRewardGem);
        // The stored pot is emptied only when it has been won. After a sponsored game it was not
        // at stake, and without a winner it waits for another try.
        if (winner && sponsor == 0) {
            party.m_info.m_nGold = party.m_info.m_nGem = 0;
            party.m_added.clear();
        }
        deck.m_lastGame = Now();
        room.Send(end);
    }

    static GameMsg_C2S_PartyGameWish Wish(const Party& party, u32 target)
    {
        GameMsg_C2S_PartyGameWish wish;
        wish.m_nPartyID = party.m_info.m_nPartyID;
        wish.m_nTargetID = target;
        return wish;
    }

    /// A resident who gives a party begins the ceremony when a person has looked around, and then one game after another.
    void Lead(GameRoom& room, const Party& party, Player& host)
    {
        constexpr int kPatience = 40;
        constexpr i64 kCeremony = 80, kBetweenGames = 90;
        Deck& deck = room.State<Deck>();
        if (room.m_members.size() < kFewest || deck.m_game.m_nGameEndTime != 0)
            return;
        if (deck.m_ceremony == 0) {
            // The count rises while enough members are aboard. It is not reset, so once it has
            // reached 40 a refused start is asked for again on the next call.
            if (++deck.m_hostsPatience >= kPatience)
                host.Ask(GameMsg_C2S_PartyStart());
        } else if (Now() >= deck.m_ceremony + kCeremony && Now() >= deck.m_lastGame + kBetweenGames) {
            // With a ceremony begun at 1000 the first game may start at 1080, since m_lastGame is
            // still 0. If that game ends at 1200, the next one waits until 1290.
            GameMsg_C2S_PartyGameStart request;
            request.m_nPartyID = party.m_info.m_nPartyID;
            // These amounts matter when no pot is stored. Otherwise the handler ignores them and
            // plays for the party's own pot.
            request.m_nGold = 500;
            request.m_nGem = 10;
            host.Ask(request);
        }
    }

    /// Now and then a guest sits down on one of the props, and gets up again.
    void Ride(GameRoom& room, Player& guest)
    {
        constexpr u8 kStandUp = 0, kSitDown = 1;
        constexpr u8 kFirstPlace = 32, kPlaces = 12, kFirstGondola = 60, kGondolas = 18;
        const auto seat = std::ranges::find_if(room.m_chairs, [&](const auto& chair) { return chair.second == guest.Id(); });
        const bool isSitting = seat != room.m_chairs.end();
        if (Roll(isSitting ? 40 : 25) != 0 || room.ActionOf(guest.Id())) // Nobody leaves a partner standing.
            return;
        GameMsg_C2S_ObjectInterection request;
        request.m_nType = isSitting ? kStandUp : kSitDown;
        // Standing up has to name the seat that the guest holds. Sitting down picks a place from
        // 32 to 43 or a gondola from 60 to 77, depending on the first roll.
        request.index = isSitting      ? seat->first
                        : Roll(2) == 0 ? static_cast<u8>(kFirstPlace + Roll(kPlaces))
                                       : static_cast<u8>(kFirstGondola + Roll(kGondolas));
        // A taken place is not replaced by another one now. The guest simply waits for a later
        // roll.
        if (!isSitting && room.m_chairs.contains(request.index))
            return;
        guest.Ask(request);
        room.Find(guest.Id())->m_isOnStage = !isSitting; // Whoever sits does not stroll about.
    }
};
AREA(PartyDeckArea)

} // namespace World
