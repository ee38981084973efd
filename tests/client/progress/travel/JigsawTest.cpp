/*
 * Plays the stall, jigsaw, piece exchange and piece gift windows as a player would, by touching
 * widgets through their paths. Each test starts its own InGame, sometimes with a callback that
 * fills the bag first, and compares what the screen shows with the bag counts of game.Me() and the
 * messages that the client has sent. Steps build on earlier ones within a test: amounts given at
 * the start decide the totals expected at the end.
 */
#include "client/config/progress/WorldTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/progress/travel/UI_NPCDialogWnd.h"
#include "client/progress/travel/jigsaw/UI_FashionPuzzleWnd.h"
#include "client/progress/travel/jigsaw/UI_FragmentExchangeWnd.h"
#include "client/progress/travel/jigsaw/UI_FragmentPresentWnd.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

namespace {

constexpr u32 kFirstPiece = 33001, kSakuraCoins = 30, kGown = 58005;

// The position in counts is the offset from kFirstPiece: {5, 2, 9, 1} gives five of 33001, two of
// 33002, nine of 33003 and one of 33004.
void GivePieces(World::Player& player, const std::vector<u32>& counts)
{
    for (u32 piece = 0; piece < counts.size(); ++piece)
        player.Give(kFirstPiece + piece, counts[piece]);
}

void UntilSeen(InGame& game, const std::string& mark)
{
    game.Until(
        "the mark", [&] { return InGame::Sees(mark); }, 3);
}

} // namespace

TEST_CASE("a stall sells each offer once, and changes its offers only as often as the day allows")
{
    // Declared before the game so that it is destroyed after it, because the dialogue is given
    // only its address.
    Item_t_world_npc npc;
    npc.f_NpcFunction = "2";
    InGame game("rich");
    Modules::UI::UI_NPCDialogWnd::Create(&npc);
    game.Touch("ui_npc_dialog/m_grid/2");
    const std::string offer = "ui_sakura_coin_exchange/m_ArryExchangeItem0";
    const u64 coins = game.Me().Count(kSakuraCoins);
    game.Touch(offer);
    game.Touch(offer + "/m_BtnExchange");
    UntilSeen(game, offer + "/m_ExchangedObj");
    CHECK(game.Me().Count(kSakuraCoins) < coins);
    CHECK_FALSE(InGame::Sees(offer + "/m_BtnExchange"));
    // The sale must mark the offer that was bought and leave its neighbour alone.
    CHECK_FALSE(InGame::Sees("m_ArryExchangeItem1/m_ExchangedObj"));

    // The text fixes the limit at 5, so the loop reads 5/5 down to 1/5 before each touch, and 0/5
    // is left for the line after it.
    for (u32 left = ClientWorld::MaxrefreshCount(); left > 0; --left) {
        game.Read(Format("Refreshes left today: {0}/5", left));
        game.Touch("ui_sakura_coin_exchange/m_BtnRefreshItem");
    }
    game.Read("Refreshes left today: 0/5");
    // A refresh also clears the sold mark, which lets the same slot be bought from again below.
    CHECK_FALSE(InGame::Sees(offer + "/m_ExchangedObj"));
    // The sixth touch is answered by the client itself: the number of refresh messages stays at 5.
    game.Touch("ui_sakura_coin_exchange/m_BtnRefreshItem");
    game.ReadKey("ESpriteExchangeRefreshRes_NoCount");
    CHECK(game.Sent<GameMsg_C2S_WorldTour_ExchangeRefresh>().size() == 5);

    // With no coins left the purchase ends in a message, and the one Exchange message counted
    // below is still that of the first sale.
    game.Me().Take(kSakuraCoins, game.Me().Count(kSakuraCoins));
    game.Touch(offer);
    game.Touch(offer + "/m_BtnExchange");
    game.ReadKey("SakuraCoinStoneNotEnouh");
    CHECK(game.Sent<GameMsg_C2S_WorldTour_Exchange>().size() == 1);
}

TEST_CASE("a piece opens its own cell, and the last one brings the outfit")
{
    InGame game("new", [](World::Player& me) { GivePieces(me, std::vector<u32>(25, 1)); });
    // Cells 0 to 22 are opened by asking the world directly. Taking piece 23 afterwards leaves two
    // closed cells, 23 without its piece and 24 with it.
    for (u8 cell = 0; cell < 23; ++cell)
        game.Me().Ask(GameMsg_C2S_WorldTour_JigsawOpen(1, cell));
    game.Me().Take(kFirstPiece + 23);
    CHECK_FALSE(LittleRedPointHelper::Holds(RedDotTopic::Jigsaw)); // The client does not know the jigsaws yet.
    Modules::UI::UI_FashionPuzzleWnd::Create();
    game.Touch("ui_fashion_puzzle/m_gridCells/23");
    game.Read("You don't have Canal at Dusk 24.");
    CHECK_FALSE(InGame::Sees("ui_fashion_puzzle/m_gridCells/22"));
    CHECK_FALSE(LittleRedPointHelper::Holds(RedDotTopic::Jigsaw)); // Only the first closed cell counts.

    // Cells may be opened out of order. Cell 24 goes first, and the gown has to wait because 23 is
    // still closed.
    game.Touch("ui_fashion_puzzle/m_gridCells/24");
    World::TakeReceivedItems(game);
    CHECK_FALSE(InGame::Sees("ui_fashion_puzzle/m_gridCells/24"));
    CHECK(game.Me().Count(kGown) == 0);
    // The piece arrives while the window is open, so the red dot and the cell's flower must follow
    // the bag without reopening anything.
    game.Me().Give(kFirstPiece + 23);
    game.Until(
        "the red dot", [] { return LittleRedPointHelper::Holds(RedDotTopic::Jigsaw); }, 2);
    CHECK(InGame::Sees("ui_fashion_puzzle/m_gridCells/23/Flower"));
    game.Touch("ui_fashion_puzzle/m_gridCells/23");
    World::TakeReceivedItems(game);
    CHECK(game.Me().Count(kGown) == 1);

    game.Touch("ui_fashion_puzzle/m_btnArrowLeft");
    game.Read("Night of Fireworks");
    game.Touch("ui_fashion_puzzle/m_btnUnlock");
    // The flag belongs to the page whose button was touched; going back to the first jigsaw must
    // not show it there.
    UntilSeen(game, "ui_fashion_puzzle/m_objLockedFlag");
    game.Touch("ui_fashion_puzzle/m_btnArrowRight");
    game.Read("Canal at Dusk");
    CHECK_FALSE(InGame::Sees("ui_fashion_puzzle/m_objLockedFlag"));
}

TEST_CASE("an exchange takes three pieces, as often as the bag holds the rarest")
{
    InGame game("new", [](World::Player& me) { GivePieces(me, {5, 2, 9, 1}); });
    Modules::UI::UI_FragmentExchangeWnd::Create();
    const auto touch = [&](int piece) { game.Touch(Format("ui_fragment_exchange/m_gridFrags/{0}", piece)); };
    touch(0);
    touch(1);
    // Two chosen pieces are one too few, so this touch brings a message instead of an exchange.
    game.Touch("ui_fragment_exchange/m_btnExchange");
    game.ReadKey("必须选中3个碎片才能兑换哦");
    touch(2);
    touch(3);
    game.ReadKey("最多只能选择3个碎片");
    // The count is cut to the rarest chosen piece: min(5, 2, 9) = 2 exchanges, shown as X20. Had
    // the fourth touch been accepted in place of another, the single piece 3 would have cut it to
    // one.
    game.Type("ui_fragment_exchange/m_inputExchangeCount", "50");
    CHECK(InGame::TextOf("ui_fragment_exchange/m_labelRewardCount") == "X20");

    const u64 coins = game.Me().Count(kSakuraCoins);
    game.Touch("ui_fragment_exchange/m_btnExchange");
    World::TakeReceivedItems(game);
    CHECK(game.Me().Count(kSakuraCoins) == coins + 20);
    CHECK(game.Me().Count(kFirstPiece + 1) == 0);
    CHECK(InGame::Sees("ui_fragment_exchange/m_slots1/Empty")); // Its piece is spent.
    // Slot 0 keeps its piece, since 5 - 2 = 3 are left.
    CHECK_FALSE(InGame::Sees("ui_fragment_exchange/m_slots0/Empty"));
}

TEST_CASE("each friend may get one piece a day, from the level that allows it on")
{
    // doctest runs the whole case again for each subcase, so the two games never exist together.
    SUBCASE("a newcomer is told the level")
    {
        InGame game("new");
        Modules::UI::UI_FragmentPresentWnd::Create();
        game.Read("You can give pieces from level 10.");
    }
    SUBCASE("a veteran gives one")
    {
        InGame game("rich");
        Modules::UI::UI_FragmentPresentWnd::Create();
        game.Touch("ui_fragment_present/m_gridFrags/0/m_btnPresent");
        game.Touch("ui_select_friend/m_btnConfirm");
        game.ReadKey("赠送成功!");
        game.UntilGone("ui_select_friend");
        const auto sent = game.Sent<GameMsg_C2S_WorldTour_JigsawSend>();
        REQUIRE(sent.size() == 1);
        // Sending the same gift again past the window shows that the world itself refuses a second
        // one, whatever the client would allow.
        CHECK_FALSE(game.Me().Ask(sent.front()));
        CHECK(ClientWorld::Singleton().m_friendsSendedFrag == std::vector<u32>{sent.front().m_nFriendID});
    }
}
