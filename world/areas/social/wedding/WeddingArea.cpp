/*
 * Runs wedding gardens from their opening to the party after the ceremony. The founder hook checks
 * the couple, writes both names into the room and calls the partner. Starting the wedding then
 * needs both of them on seats 0 and 1 with rings, records those rings, marries the couple and
 * marks the room as held. That mark, together with the couple's names and seats, decides in Step
 * whether a garden stays open. Residents propose, wait for guests and start weddings through
 * ordinary requests, and their everyday clothes are kept aside until they leave.
 */
#include <set>

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/bag/ClothSlot.h"
#include "engine/base/Text.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/couples/Couples.h"
#include "world/areas/social/family/Kinship.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/core/Doings.h"
#include "world/core/Inventory.h"

namespace World {

/// The rings with which a player has married. They are spent, whatever has become of the marriage.
struct SpentRings {
    // The names in these entries are left empty. TellSpentRings fills them in when it sends the
    // list, so a renamed partner needs no change here.
    std::vector<CoupleUsedRing> m_rings;
    FIELDS(m_rings)
};

/// What a resident wears on other days than the wedding.
struct EverydayClothes {
    std::vector<ClothGroupInfo> m_outfit; // It is empty on other days.
    FIELDS(m_outfit)
};

constexpr double kCeremonySeconds = 72; // Nobody is back in the garden before.

/// Wedding rooms. A couple that is close enough creates one, and the host starts the wedding when both are there with a ring.
/// Residents come as partners and guests, and take the attendants' places when the host asks them to. Those who marry dress
/// up and invite their friends.
class WeddingArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_StartWedding, GameMsg_C2S_ChangeRoomRolePosLevel>(this);
        // Without a room the hook decides whether the founder may have one, and with a room it
        // announces it.
        Get<Rooms>().m_founders[ERoomType::MarryRoom] = [this](Player& founder, GameRoom* room) {
            if (room)
                return Announce(founder, *room);
            RequireReady(founder);
            GameRoom* garden = GardenFor(founder);
            // GardenFor also finds a garden that the founder opened. Announce puts whoever opened
            // it first in the couple, so another id at the front means that it is the partner's.
            const bool isPartners = garden && garden->m_couple.front().m_nRoleId != founder.Id();
            if (isPartners && !Get<Couples>().PartnerOf(founder)->IsResident()) // Both wanted one, and the partner was faster.
                Get<Rooms>().Join(*garden, founder);
        };
        // The type is tested first, so that entering another lobby does not use up the flag.
        Get<Rooms>().m_onLobbyEntered.push_back([this](ERoomType type) {
            if (type == ERoomType::MarryRoom && !std::exchange(m_hasOpened, true))
                OpenResidentsWedding();
        });
        // Ordinary guests pass through here as well. ChangeBack does nothing for them, since no
        // everyday outfit has been put aside.
        Get<Rooms>().m_onLeaving.push_back([](const GameRoom& room, Player& player) {
            if (room.m_type == ERoomType::MarryRoom)
                ChangeBack(player);
        });
        State<Doings>().After<GameMsg_C2S_ChangeRoleName>([this](Player& player, const auto&) {
            EachPlayer([&](Player& other) {
                if (std::ranges::count(other.State<SpentRings>().m_rings, player.Id(), &CoupleUsedRing::m_nCoupleID) > 0)
                    TellSpentRings(other); // Her name is engraved.
            });
            // Rooms hold copies of the couple's names, so these must be rewritten one by one.
            for (GameRoom& room : Get<Rooms>().All())
                for (InviterInfo& partner : room.m_couple)
                    if (partner.m_nRoleId == player.Id())
                        partner.m_strName = player.Name();
        });
    }

    void OnEnter(Player& player) override
    {
        TellSpentRings(player);
        // Whoever was away when the garden was opened gets the call on entering, as long as the
        // wedding is still ahead.
        if (const GameRoom* garden = GardenFor(player))
            Call(player, *garden);
    }

    /// A wedding is called off when its couple has left or has parted.
    void Step() override
    {
        // Rooms and guests are gathered before anybody leaves, because Leave changes the lists
        // that these loops would be walking through.
        std::vector<GameRoom*> cancelled;
        for (GameRoom& room : Get<Rooms>().All())
            if (room.m_type == ERoomType::MarryRoom && !IsStillWanted(room))
                cancelled.push_back(&room);
        for (GameRoom* room : cancelled) {
            std::vector<Player*> guests;
            for (const RoomMember& member : room->m_members)
                guests.push_back(member.m_player);
            for (Player* guest : guests)
                Get<Rooms>().Leave(*guest, ERoomQuitType::ERoomQuitType_WeddingCancelled);
        }
    }

    void Drive(Player& resident) override
    {
        GameRoom* room = Get<Rooms>().Of(resident);
        // A resident who is in no room, or in one of another kind, may still be working up to a
        // proposal.
        if (!room || room->m_type != ERoomType::MarryRoom)
            return Propose(resident);
        if (room->IsHost(resident) && !IsMarried(*room))
            WaitForGuests(*room, resident);
    }

    std::optional<GameMsg_S2C_StartWeddingFail> On(Player& player, const GameMsg_C2S_StartWedding&)
    {
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        Require(room.m_type == ERoomType::MarryRoom && room.IsHost(player) && !room.m_isDancing);
        Couple* couple = Get<Couples>().Of(player);
        Require(couple && !couple->IsMarried(), kAlreadyDone);
        Player* const partners[] = {PlayerAt(room, 0), PlayerAt(room, 1)};
        // Both partners are checked before either ring is recorded. Otherwise one could lose a
        // ring to a wedding that fails for want of the other.
        for (Player* partner : partners)
            Require(partner && WornRing(*partner) != 0);
        for (Player* partner : partners)
            SpendRing(*partner, *couple);
        Get<Couples>().Marry(*couple);
        for (Player* partner : partners)
            Get<Couples>().TellRings(*partner);
        room.m_extend = kHeld;
        room.m_isDancing = true; // Nobody comes in during the ceremony. After it the garden is open for the party.
        // The room may close during the ceremony, so the delayed step keeps its id and looks it up
        // again instead of holding a reference.
        Later(kCeremonySeconds, [this, id = room.m_id] {
            if (GameRoom* garden = Get<Rooms>().Find(id))
                garden->m_isDancing = false;
        });
        GameMsg_S2C_StartWeddingSuc start;
        start.marryData = couple->m_info.m_nMarriageDate;
        room.Send(start);
        // The empty result means that there is no failure to report. Success reaches the host with
        // the broadcast to the room.
        return {};
    }

    std::optional<GameMsg_S2C_ChangeRoomRolePosLevelFail> On(Player& player, const GameMsg_C2S_ChangeRoomRolePosLevel& request)
    {
        constexpr i16 kAttendants[] = {2, 3};
        GameRoom& room = Get<Rooms>().Require(player, kNotPossible);
        RoomMember* moved = room.AtSeat(request.m_nPos);
        Require(room.m_type == ERoomType::MarryRoom && room.IsHost(player) && !IsMarried(room) && moved);
        std::optional<i16> seat;
        // Moving up leads from a guest's seat to the first free attendant's place: with 2 taken
        // and 3 free it is 3. Moving down leads from 2 or 3 to a free seat that the room names. In
        // other cases, such as both places being taken, the seat stays empty and the request is
        // refused.
        if (request.m_bUp && request.m_nPos >= GameRoom::kFirstWeddingGuest) {
            const auto* free = std::ranges::find_if(kAttendants, [&](i16 place) { return !room.AtSeat(place); });
            seat = free == std::end(kAttendants) ? std::nullopt : std::optional(*free);
        } else if (!request.m_bUp && request.m_nPos >= kAttendants[0] && request.m_nPos <= kAttendants[1]) {
            seat = room.FreeSeat(true);
        }
        Require(seat.has_value());
        GameMsg_S2C_ChangeRoomRolePosLevelSuc change;
        change.m_nOldPos = std::exchange(moved->m_seat, *seat);
        change.m_nNewPos = *seat;
        // The gap can be closed only after the member has been given the new seat, as until then
        // the old one is still occupied.
        room.CloseGap(change.m_nOldPos);
        room.Send(change);
        return {};
    }

private:
    struct GuestWait {
        int m_seconds = 0;
        bool m_hasPerson = false;
        // Remembers who has been written to from this room, so that repeated rounds do not invite
        // the same friend twice.
        std::set<u32> m_invited;
    };
    struct Courage {
        int m_seconds = 0;
    };

    /// Residents begin when a guest has had time to look around. Until one comes, they write to their friends.
    void WaitForGuests(GameRoom& room, Player& host)
    {
        constexpr int kPatience = 30;
        GuestWait& wait = room.State<GuestWait>();
        // The exchange returns the earlier answer, so the wait starts again both when the first
        // person comes and when the last one goes.
        if (std::exchange(wait.m_hasPerson, room.HasPerson()) != room.HasPerson())
            wait.m_seconds = 0;
        if (++wait.m_seconds < kPatience)
            return;
        // Starting over spaces out the rounds. After a refused start or an invitation, another 30
        // calls pass before the next attempt.
        wait.m_seconds = 0;
        if (room.HasPerson())
            host.Ask(GameMsg_C2S_StartWedding());
        else
            InviteFriends(host, wait.m_invited);
    }

    void InviteFriends(Player& host, std::set<u32>& invited)
    {
        GameMsg_C2S_InvitePlayer request;
        for (Player* guest : Players()) {
            const bool isClose = host.State<FriendBook>().m_friends.contains(guest->Id()) || IsRelative(host, guest->Id());
            // The insertion has to stay last in this condition. A friend who is offline or in a
            // room now is then not marked as invited, and a later round can still reach him.
            if (isClose && !guest->IsResident() && guest->IsOnline() && !Get<Rooms>().Of(*guest) &&
                invited.insert(guest->Id()).second)
                request.mInviteList.push_back(guest->Id());
        }
        if (!request.mInviteList.empty())
            host.Ask(request);
    }

    /// A resident whose partner has all that a wedding needs, and does not open a room, does it in the end.
    void Propose(Player& resident)
    {
        constexpr int kPatience = 60;
        Player* partner = Get<Couples>().PartnerOf(resident);
        if (!partner || partner->IsResident())
            return;
        int& seconds = resident.State<Courage>().m_seconds;
        // One unmet condition sets the count back to 0, so the partner must be online, ready and
        // outside any room for 60 calls in a row.
        seconds = partner->IsOnline() && !Get<Rooms>().Of(*partner) && IsReady(*partner) ? seconds + 1 : 0;
        // Testing for equality makes this a single attempt. At 61 and beyond the resident keeps
        // quiet until the count has been reset.
        if (seconds != kPatience)
            return;
        Get<Rooms>().Leave(resident, ERoomQuitType::ERoomQuitType_SwitchRoom);
        // The clothes include a ring, and the founder hook refuses a room to anybody who wears
        // none. Dressing therefore comes before the request.
        DressUp(resident);
        GameMsg_C2S_EnterLobby lobby;
        lobby.m_nRoomType = ERoomType::MarryRoom;
        resident.Ask(lobby);
        GameMsg_C2S_CreateRoom request;
        request.m_info.m_strName = kResidentsWedding.m_english;
        request.m_info.m_nScene = kChapel;
        if (!resident.Ask(request))
            return;
        Get<Rooms>().Of(resident)->m_chineseName = kResidentsWedding.m_chinese;
        // IsStillWanted lets such a room close once the ceremony has been held and no person is
        // left in it.
        Get<Rooms>().Of(resident)->m_isStanding = true;
    }

    // ---- Clothes

    static void DressUp(Player& resident)
    {
        std::vector<ClothGroupInfo>& everyday = resident.State<EverydayClothes>().m_outfit;
        // An outfit that is already put aside is kept. Dressing up twice would otherwise store the
        // wedding clothes as the everyday ones.
        if (everyday.empty())
            everyday = {resident.State<Inventory>().CurrentOutfit()};
        if (resident.Sex() == Sex_Type::Girl)
            resident.Wear({kPartnersRing, kGown, kVeil, kSlippers});
        else
            resident.Wear({kPartnersRing, kTuxedo, kEveningShoes});
    }

    static void ChangeBack(Player& resident)
    {
        // Taking the outfit out also empties the store, so a second call finds nothing to restore
        // and the next wedding can save afresh.
        const std::vector<ClothGroupInfo> everyday = std::exchange(resident.State<EverydayClothes>().m_outfit, {});
        if (everyday.empty())
            return;
        resident.State<Inventory>().CurrentOutfit() = everyday.front();
        WearOutfit(resident);
        SendOutfits(resident);
    }

    // ---- The couple

    static Player* PlayerAt(GameRoom& room, i32 seat)
    {
        const RoomMember* member = room.AtSeat(seat);
        return member ? member->m_player : nullptr;
    }

    u32 WornRing(Player& player) const
    {
        // Gives the first worn item that the table lists as a ring. Items without a row are passed
        // over, and 0 means that no ring is worn.
        for (const auto& [id, dye] : player.Worn())
            if (const Row<Item_t_item> item = Table<Config_t_item>().GetConfig(id);
                item && item->f_Type2 == static_cast<u32>(ItemCloth_3rdType::Ring))
                return id;
        return 0;
    }

    void RequireReady(Player& player) const { Require(IsReady(player), ECreateRoomRes::ECreateRoomRes_NoSupport); }

    /// Whether the player may hold a wedding.
    bool IsReady(Player& player) const
    {
        const Couple* couple = Get<Couples>().Of(player);
        if (!couple || couple->IsMarried() || WornRing(player) == 0)
            return false;
        // A negative intimacy is raised to 0 before the cast, since -1 would become 4294967295 and
        // count as a very high level.
        const u32 level =
            Table<Config_t_lovers_level>().GetProgress(static_cast<u32>(std::max(couple->m_info.m_nIntimacy, 0))).m_level;
        const Row<Item_t_system_config> needed = Table<Config_t_system_config>().GetConfig(SystemSetting::kWeddingLoverLevel);
        // Without a configured level any couple is close enough.
        return !needed || level >= ParseOrZero<u32>(needed->f_value);
    }

    static void Call(Player& partner, const GameRoom& room)
    {
        GameMsg_S2C_NotifyCreateWeddingRoom news;
        news.m_nRoomID = room.m_id;
        news.m_strPassword = room.m_password;
        partner.Send(news);
    }

    /// The room gets the couple's names, and the partner hears of it. A resident follows at once.
    void Announce(Player& founder, GameRoom& room)
    {
        // The founder must have a partner here, because the pointer is followed unchecked. IsReady
        // has made sure of a couple when the room was asked for.
        Player& partner = *Get<Couples>().PartnerOf(founder);
        // The founder goes in first, and the founder hook relies on that order to tell whose
        // garden it is.
        for (Player* one : {&founder, &partner})
            room.m_couple.push_back({one->Id(), one->Name(), static_cast<u8>(one->Sex()), one->Info().m_nVipLev});
        Call(partner, room);
        if (partner.IsResident())
            Later(2, [this, &partner, id = room.m_id] {
                GameRoom* open = Get<Rooms>().Find(id);
                if (!open)
                    return;
                // Leaving comes before dressing. If the partner were in another wedding room,
                // leaving it would run ChangeBack and take the new clothes off again.
                Get<Rooms>().Leave(partner, ERoomQuitType::ERoomQuitType_SwitchRoom);
                DressUp(partner);
                Get<Rooms>().Join(*open, partner);
            });
    }

    /// Whether the couple that has opened this garden has had its ceremony. Whoever comes later is told so with the room.
    static bool IsMarried(const GameRoom& room) { return room.m_extend == kHeld; }

    /// The garden in which the player's partner waits, or null.
    GameRoom* GardenFor(const Player& player)
    {
        // Either name of the couple matches, so this finds the player's own garden as well as the
        // partner's. Gardens whose wedding is held or called off are skipped.
        for (GameRoom& room : Get<Rooms>().All())
            if (std::ranges::count(room.m_couple, player.Id(), &InviterInfo::m_nRoleId) > 0 && !IsMarried(room) &&
                IsStillWanted(room))
                return &room;
        return nullptr;
    }

    bool IsStillWanted(GameRoom& room)
    {
        if (room.m_couple.empty())
            return false;
        const Player* one = FindPlayer(room.m_couple.front().m_nRoleId);
        const Player* partner = one ? Get<Couples>().PartnerOf(*one) : nullptr;
        // After the ceremony a residents' garden stays open while a person is still there. Before
        // it, an empty garden is kept for visitors.
        const bool isOver = room.m_isStanding && IsMarried(room) && !room.HasPerson();
        // One of the two on their seats is enough, so a founder can wait alone. If the couple has
        // parted there is no partner, and the garden is given up.
        return partner && !isOver && (PlayerAt(room, 0) || PlayerAt(room, 1));
    }

    void SpendRing(Player& partner, const Couple& couple)
    {
        u32 otherId = 0;
        couple.m_info.TryGetCoupleId(partner.Id(), otherId);
        // The entry of the outfit's ring slot is what goes on record, or 0 if that slot is empty.
        const i64* stack = partner.State<Inventory>().CurrentOutfit().m_mapClothes.Find(static_cast<u8>(ItemCloth_3rdType::Ring));
        partner.State<SpentRings>().m_rings.push_back({stack ? *stack : 0, otherId, {}});
        TellSpentRings(partner);
    }

    void TellSpentRings(Player& player) const
    {
        GameMsg_S2C_SyncUsedRing spent;
        spent.m_listRing = player.State<SpentRings>().m_rings;
        // The names go into the copy that is sent. A partner who cannot be found leaves the stored
        // name as it is.
        for (CoupleUsedRing& ring : spent.m_listRing)
            if (const Player* partner = FindPlayer(ring.m_nCoupleID))
                ring.m_strCoupleName = partner->Name();
        player.Send(spent);
    }

    /// Two residents are about to marry, so that the lobby has a wedding to visit.
    void OpenResidentsWedding()
    {
        for (Player* resident : Residents()) {
            const Couple* couple = Get<Couples>().Of(*resident);
            Player* partner = Get<Couples>().PartnerOf(*resident);
            // Couples that include a person are passed over, so no player is drawn into a wedding
            // unasked.
            if (!couple || couple->IsMarried() || !partner || !partner->IsResident())
                continue;
            GameRoom& room = Get<Rooms>().Open(ERoomType::MarryRoom, kChapel, std::string(kResidentsWedding.m_english));
            room.m_chineseName = kResidentsWedding.m_chinese;
            room.m_isStanding = true;
            // The names have to be in the room before the next Step, which clears out a wedding
            // room without a couple.
            for (Player* one : {resident, partner})
                room.m_couple.push_back({one->Id(), one->Name(), static_cast<u8>(one->Sex()), one->Info().m_nVipLev});
            for (Player* one : {resident, partner}) {
                Get<Rooms>().Leave(*one, ERoomQuitType::ERoomQuitType_SwitchRoom);
                DressUp(*one);
                Get<Rooms>().Join(room, *one);
            }
            // One wedding is enough, so the search ends with the first couple that fits.
            return;
        }
    }

    static constexpr u32 kHeld = 1; // The wedding room's mark after its ceremony has begun.
    static constexpr i32 kChapel = 501;
    static constexpr Line kResidentsWedding{"Say yes!", "快说我愿意！"}; // The name of its room.
    static constexpr u32 kPartnersRing = 24002, kGown = 58006, kVeil = 20017, kSlippers = 54006, kTuxedo = 18002,
                         kEveningShoes = 14004;
    // Set on the first visit to the wedding lobby even if no couple of residents was found, so the
    // search is not repeated.
    bool m_hasOpened = false;
};
AREA(WeddingArea)

} // namespace World
