#pragma once
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomPartyMessages.h"
#include "world/Area.h"

struct Item_t_partyroom;

namespace World {

struct GameRoom;

/// The result codes of the yacht parties (text/party.txt).
enum PartyCode : u32 {
    kNoSuchParty = 22001,
    kPartyNotBegun,
    kNoPartyUnderWay,
    kNotInvited,
    kYachtFull,
    kHasPartyAlready,
    kNotMarried,
    kWrongPartyTime,
    kWrongReward,
    kNoChangeLeft,
    kPartyNotStarted,
    kTooFewGuests,
    kGameIsRunning,
    kNoGamesLeft,
    kNoGiftsLeft,
    kHelicopterIsAway,
    kNobodyWished,
};

struct PotShare {
    u32 m_gold = 0, m_gems = 0;
    FIELDS(m_gold, m_gems)
};

/// A party as the world keeps it, from its announcement to its end.
struct Party {
    PartyInfo m_info; // Its gold and gems are the pot of the first game.
    std::vector<u32> m_invited;
    std::map<u32, PotShare> m_added; // What each host has added to the pot. The rest is from whoever gives the party.
    u32 m_sponsor = 0; // Who has paid the pot of the game that is being played, when it is not the first one.
    PotShare m_stake; // That pot.
    FIELDS(m_info, m_invited, m_added, m_sponsor, m_stake)

    bool IsHost(u32 roleId) const { return roleId != 0 && (roleId == m_info.m_nOwnerID || roleId == m_info.m_nOhterID); }
};

/// What a player has done for parties today, and whether the yacht is theirs.
struct PartyDay {
    u8 m_games = 0, m_gifts = 0;
    bool m_ownsYacht = false;
    FIELDS(m_games, m_gifts, m_ownsYacht)
};

/// What goes on aboard. It belongs to the party's room, and it is not saved.
struct Deck {
    u32 m_party = 0;
    i64 m_ceremony = 0; // When it has begun, or 0.
    CPartyGameInfo m_game; // Its pot counts only while a game runs.
    OrderedMap<u32, u32> m_wishes; // Each guest's score. Of two equal ones, the first was reached earlier.
    i64 m_lastGame = 0;
    u32 m_flyer = 0;
    i64 m_flight = 0;
    int m_hostsPatience = 0;
};

/// The yacht parties: who gives one, who is invited, and who comes aboard. Other areas reach it with Get<Parties>().
class Parties : public Area {
public:
    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnNewDay(Player& player) override;
    void Step() override;

    Party* Find(u32 partyId); // Both return null when there is no such party.
    Party* Of(const Player& host);
    Party& RequireParty(u32 partyId);
    GameRoom* RoomOf(u32 partyId); // Null while nobody is aboard.
    const Item_t_partyroom& Terms() const;
    /// Refuses an amount of a reward that the table does not allow.
    void RequireReward(u32 gold, u32 gems) const;
    /// Takes what a game's winner is to get. Residents pay nothing, and get nothing out of it.
    static void PayPot(Player& player, u32 gold, u32 gems);
    void PayOut(u32 roleId, u32 gold, u32 gems) const;
    static void AddToPot(Party& party, Player& host, u32 gold, u32 gems);
    void TellHosts(const Party& party);

    GameMsg_S2C_Party_InfoRes On(Player& player, const GameMsg_C2S_Party_Info& request);
    GameMsg_S2C_Party_ListRes On(Player& player, const GameMsg_C2S_Party_List& request);
    GameMsg_S2C_Party_SearchRes On(Player& player, const GameMsg_C2S_Party_Search& request);
    GameMsg_S2C_Party_QuickEnterRes On(Player& player, const GameMsg_C2S_Party_QuickEnter& request);
    GameMsg_S2C_Party_JoinRes On(Player& player, const GameMsg_C2S_Party_Join& request);
    GameMsg_S2C_Party_BuyRes On(Player& player, const GameMsg_C2S_Party_Buy& request);
    GameMsg_S2C_Party_CreateRes On(Player& player, const GameMsg_C2S_Party_Create& request);
    GameMsg_S2C_Party_SetRes On(Player& player, const GameMsg_C2S_Party_Set& request);
    GameMsg_S2C_Party_InviteListRes On(Player& player, const GameMsg_C2S_Party_InviteList& request);
    GameMsg_S2C_Party_InviteRoleRes On(Player& player, const GameMsg_C2S_Party_InviteRole& request);
    void On(Player& resident, const GameMsg_S2C_Party_NotifyInviteRole& invitation);

private:
    std::vector<Party>& All(); // In the order of their beginning.
    void AnnounceResidentsParties();
    void GatherResidents(const Party& party);
    bool IsBlocked(const Party& party, Player& guest) const;
    bool MayBoard(const Party& party, Player& guest) const;
    void Board(u32 partyId, Player& guest);
    void End(const Party& party);
    void ReturnLostStakes();
    void ReturnPot(const Party& party) const;
    PartyBriefInfo BriefOf(const Party& party);
    PartyInviteInfo InvitationTo(const Party& party) const;
    void RequireStart(u32 time) const; // A party begins today or on one of the next two days.
    void PayRoom(Player& payer, const PartySetting& setting) const;
};

} // namespace World
