/*
 * Keeps the open cells of each player's jigsaws and handles the trade in pieces, which are
 * ordinary items. Opening a cell uses up its piece and gives a reward, and the last cell adds an
 * outfit. Pieces can also be exchanged three at a time for another reward, or sent to friends.
 * Cells are kept as one bit mask for each jigsaw in Jigsaws, while today's gifts lie in
 * FragmentGifts, so that the new day can clear them without touching the jigsaws.
 */
#include <set>

#include "client/config/TableText.h"
#include "client/config/progress/WorldTables.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "world/Area.h"
#include "world/areas/progress/travel/FragmentGifts.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/mail/Mailbox.h"

namespace World {

/// The fashion jigsaws: their open cells, and the trade in pieces.
class JigsawArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_WorldTour_Jigsaw, GameMsg_C2S_WorldTour_JigsawOpen, GameMsg_C2S_WorldTour_JigsawLock,
            GameMsg_C2S_WorldTour_JigsawExchange, GameMsg_C2S_WorldTour_JigsawSend>(this);
    }

    /// A veteran has nearly solved the first jigsaw, has begun the second, and holds some pieces of each.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        for (const Item_t_world_jigsaw_piece& piece : Table<Config_t_world_jigsaw_piece>().Array) {
            // A fixed mixture instead of chance, so the same table gives the same start. Piece 1
            // of jigsaw 1 has the number 12: 12 % 8 = 4 is at least 2, so the cell is open, and 12
            // % 4 = 0 gives 1 + 1 % 5 = 2 pieces. The bound rises with the jigsaw's id, so later
            // ones have fewer open cells, and none from id 4 on.
            const u32 number = piece.f_RelationJigsawID * 7 + piece.f_PieceID * 5;
            const bool isOpen = number % 8 >= piece.f_RelationJigsawID * 2;
            if (isOpen)
                Cells(player, piece.f_RelationJigsawID) |= 1u << piece.f_PieceID;
            // What the player already holds of this piece is taken away first, so that the count
            // is just what the next lines give.
            player.Take(piece.f_RelationItemID, player.Count(piece.f_RelationItemID));
            if (number % 4 == 0)
                player.Give(piece.f_RelationItemID, 1 + piece.f_PieceID % 5);
        }
        player.State<Jigsaws>().m_locked = 1;
    }

    void OnNewDay(Player& player) override { player.State<FragmentGifts>() = {}; }

    GameMsg_S2C_WorldTour_JigsawRes On(Player& player, const GameMsg_C2S_WorldTour_Jigsaw&)
    {
        GameMsg_S2C_WorldTour_JigsawRes reply;
        reply.m_lockID = player.State<Jigsaws>().m_locked;
        reply.m_mapJigsaw = player.State<Jigsaws>().m_cells;
        return reply;
    }

    GameMsg_S2C_WorldTour_JigsawOpenRes On(Player& player, const GameMsg_C2S_WorldTour_JigsawOpen& request)
    {
        const auto& pieces = Table<Config_t_world_jigsaw_piece>().Array;
        // Both ids have to match, as a cell's number alone does not tell the jigsaw.
        const auto piece = std::ranges::find_if(pieces, [&](const Item_t_world_jigsaw_piece& row) {
            return row.f_RelationJigsawID == request.m_nJigsaw && row.f_PieceID == request.m_nPiece;
        });
        Require(piece != pieces.end());
        // Cells adds a missing entry, so it is called after the piece is found and an unknown
        // jigsaw leaves no trace.
        u32& cells = Cells(player, request.m_nJigsaw);
        const u32 cell = 1u << piece->f_PieceID;
        // Tested before the piece is taken, so a cell that is already open costs nothing.
        Require((cells & cell) == 0, kAlreadyDone);
        player.Take(piece->f_RelationItemID);

        GameMsg_S2C_WorldTour_JigsawOpenRes reply;
        reply.m_nJigsaw = request.m_nJigsaw;
        // The reference leads into the player's state, so this stores the open cell and reports
        // the new mask at once.
        reply.m_nRecord = cells |= cell;
        reply.m_listRewards = player.Give(piece->f_LightReward);
        // The cell was closed until now, so the mask can become full just once for each jigsaw and
        // the outfit is not given twice.
        if (cells == kSolved)
            for (const RewardItemElem& outfit : player.Give(OutfitOf(player, request.m_nJigsaw)))
                reply.m_listRewards.push_back(outfit);
        return reply;
    }

    GameMsg_S2C_WorldTour_JigsawLockRes On(Player& player, const GameMsg_C2S_WorldTour_JigsawLock& request)
    {
        // Called for its check alone: an id without a jigsaw is refused before anything is stored.
        JigsawOf(request.m_nLockID);
        GameMsg_S2C_WorldTour_JigsawLockRes reply;
        reply.m_nLockID = player.State<Jigsaws>().m_locked = request.m_nLockID;
        return reply;
    }

    GameMsg_S2C_WorldTour_JigsawExchangeRes On(Player& player, const GameMsg_C2S_WorldTour_JigsawExchange& request)
    {
        constexpr std::size_t kPieces = 3;
        // The set drops repeated ids, and both sizes must be 3. The ids 5, 5, 7 fail with two in
        // the set, and 5, 5, 7, 9 fail with four in the request.
        const std::set<u32> items(request.m_setItemID.begin(), request.m_setItemID.end());
        Require(request.m_nNum > 0 && items.size() == kPieces && request.m_setItemID.size() == kPieces);
        std::vector<RewardItemElem> costs;
        // All three items are checked before any is taken. Each costs as many pieces as there are
        // exchanges.
        for (const u32 item : items) {
            RequirePiece(item);
            costs.push_back({item, request.m_nNum});
        }
        player.Take(costs);

        GameMsg_S2C_WorldTour_JigsawExchangeRes reply;
        reply.m_nNum = request.m_nNum;
        reply.m_setItemID = request.m_setItemID;
        reply.m_reward = TableText::ParseRewardItem(Table<Config_t_world_constant>().Array.at(0).f_ExchangeReward);
        // The table's reward is for one exchange: a count of 2 becomes 6 for three exchanges.
        reply.m_reward.m_nCount *= request.m_nNum;
        player.Give(std::vector<RewardItemElem>(1, reply.m_reward));
        return reply;
    }

    GameMsg_S2C_WorldTour_JigsawSendRes On(Player& player, const GameMsg_C2S_WorldTour_JigsawSend& request)
    {
        Player& other = RequirePlayer(request.m_nFriendID);
        std::vector<u32>& served = player.State<FragmentGifts>().m_friends;
        RequirePiece(request.m_nItemID);
        Require(player.Level() >= Table<Config_t_world_constant>().Array.at(0).f_LevelLimits, kLevelTooLow);
        Require(player.State<FriendBook>().m_friends.contains(other.Id()), kNotFriends);
        // One piece a day for each friend, whichever piece it is.
        Require(std::ranges::count(served, other.Id()) == 0, kAlreadyDone);
        player.Take(request.m_nItemID);
        GivePresent(player, other, {{request.m_nItemID, 1}});
        // Noted last, so a request that ends earlier does not use up the friend's turn for today.
        served.push_back(other.Id());

        GameMsg_S2C_WorldTour_JigsawSendRes reply;
        reply.m_nItemID = request.m_nItemID;
        reply.m_nFriendID = other.Id();
        return reply;
    }

private:
    // The lowest 25 bits, 33554431. A jigsaw is solved when the cells 0 to 24 are open, so piece
    // ids in the table have to lie in that range.
    static constexpr u32 kSolved = (1u << 25) - 1;

    struct Jigsaws {
        OrderedMap<u8, u32> m_cells; // The open cells of each jigsaw, one bit each.
        u8 m_locked = 0;
        FIELDS(m_cells, m_locked)
    };

    const Item_t_world_jigsaw& JigsawOf(u32 id) const
    {
        const Row<Item_t_world_jigsaw> row = Table<Config_t_world_jigsaw>().FirstRow(&Item_t_world_jigsaw::f_JigsawID, id);
        Require(static_cast<bool>(row));
        return *row;
    }

    // The text is borrowed from the table's row and is not a copy.
    std::string_view OutfitOf(const Player& player, u32 jigsaw) const
    {
        const Item_t_world_jigsaw& row = JigsawOf(jigsaw);
        return player.Sex() == Sex_Type::Boy ? row.f_MReward : row.f_FReward;
    }

    // Gives a reference to the mask that callers can change, adding an empty one first if needed.
    // The key is one byte wide, so jigsaw ids have to stay below 256.
    static u32& Cells(Player& player, u32 jigsaw)
    {
        auto& cells = player.State<Jigsaws>().m_cells;
        const auto id = static_cast<u8>(jigsaw);
        if (!cells.Find(id))
            cells.Set(id, 0);
        return *cells.Find(id);
    }

    // Refuses items that are no jigsaw piece, so that the trade cannot be used for other
    // belongings.
    void RequirePiece(u32 item) const
    {
        Require(
            static_cast<bool>(Table<Config_t_world_jigsaw_piece>().FirstRow(&Item_t_world_jigsaw_piece::f_RelationItemID, item)));
    }
};
AREA(JigsawArea)

} // namespace World
