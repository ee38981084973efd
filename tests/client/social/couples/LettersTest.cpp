/*
 * Follows love letters from writing to answer, and couples from their first day to their parting,
 * from the side of the writer, the reader and the one who is left. Residents act through Ask,
 * which puts their request to the simulated server, while the player acts through touches on her
 * client. Many cases turn on the moment at which the two disagree, such as a letter still shown on
 * the client that the server has already dropped. The order of blocking, joining, parting and
 * answering is therefore what is being tested, and must be kept.
 */
#include <doctest/doctest.h>

#include "client/config/items/ItemTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/PlayerActions.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILists.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/windows/ProfileSteps.h"

using Modules::UI::UIManager;

namespace {

// Builds a letter for Push, which hands it to the client without the server having taken it from
// the sender. A letter that the server must know of, for instance to accept an answer, has to go
// through WriteToPlayer.
GameMsg_S2C_ReceiveCoupleRequest LetterFrom(World::Player& sender, u8 style)
{
    GameMsg_S2C_ReceiveCoupleRequest letter;
    letter.m_nSenderID = sender.Id();
    letter.m_nSex = static_cast<u8>(sender.Sex());
    letter.m_strSenderName = sender.Name();
    letter.m_nConfessionType = style;
    letter.m_strConfession = "Words of " + sender.Name();
    return letter;
}

void WriteToPlayer(InGame& game, World::Player& writer, const std::string& words)
{
    // Pt is given first so that a lack of it cannot be the reason for a refusal.
    writer.Give(eConsumeItemType::Pt, 500);
    REQUIRE(writer.Ask(GameMSG_C2S_SendCoupleRequest(game.Me().Id(), 0, words)));
}

/// Kai asks the player to dance with him from now on.
World::Player& WriterOfLetter(InGame& game)
{
    World::Player& kai = game.Resident(1);
    WriteToPlayer(game, kai, "Dance with me!");
    // Finding the button shows that the letter has reached the client, so callers can go on to
    // change the world around it.
    game.Find("ui_world_chat_ctrl/m_btnLoveLetter");
    return kai;
}

} // namespace

TEST_CASE("a special letter is paid for and wins a stranger")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::Pt, 60); });
    World::Player& theo = game.Resident(11);
    UIManager::Open(UIFlag::ui_express_love, {.data = theo.Id()});
    game.Touch("ui_express_love/m_specialExpress");
    // Confirming without any words brings a message and leaves the window open, so the text can be
    // typed into it next.
    game.Touch("ui_write_love_letter/m_btnConfirm");
    game.ReadKey("Custom.39");
    game.Type("ui_write_love_letter/m_inputContent", "Dance with me!");
    game.Touch("ui_write_love_letter/m_btnConfirm");
    game.UntilShown(UIFlag::ui_become_lovers);
    CHECK(ClientCouple::Singleton().CoupleId() == theo.Id());
    // This is the balance in the world, not the client's copy. Of the 60 given at the start 10
    // remain, so at least 50 were spent.
    CHECK(game.Me().Count(eConsumeItemType::Pt) == 10);
    game.UntilGone("ui_become_lovers");
}

TEST_CASE("a letter that cannot be paid yet stays written until it is sent or thrown away")
{
    // Pays away whatever the player starts with, so the letter cannot be afforded whatever the
    // "new" world grants.
    InGame game("new", [](World::Player& me) { me.Pay(eConsumeItemType::Pt, me.Count(eConsumeItemType::Pt)); });
    // Opens the window afresh and returns the text it starts with, which shows whether a draft was
    // kept. It is empty at first, holds the words after the failed payment, and is empty again
    // after Cancel.
    const auto write = [&] {
        UIManager::Open(UIFlag::ui_express_love, {.data = game.Resident(11).Id()});
        game.Touch("ui_express_love/m_specialExpress");
        return game.Find("ui_write_love_letter/m_inputContent").Get<UIInput>()->Value();
    };
    CHECK(write().empty());
    game.Type("ui_write_love_letter/m_inputContent", "Dance with me!");
    game.Touch("ui_write_love_letter/m_btnConfirm");
    game.ReadKey("MallReturn_5");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.UntilGone("ui_write_love_letter");
    CHECK(write() == "Dance with me!");
    game.Touch("ui_write_love_letter/m_btnCancel");
    game.UntilGone("ui_write_love_letter");
    CHECK(write().empty());
}

TEST_CASE("a yes drops the other letters once the server agrees, and a blocked sender gets no answer")
{
    InGame game("new");
    // Bound once and checked again after later steps, so it has to follow the client's own list.
    const auto& letters = ClientCouple::Singleton().LoveLetters();
    for (const int sender : {1, 3, 5})
        WriteToPlayer(game, game.Resident(sender), "Words of " + game.Resident(sender).Name());
    const auto block = [&](std::size_t resident) {
        PlayerActions::SendMsgAddInBlackList(game.Resident(resident).Id());
        game.Frames(3);
    };
    // Remy is blocked and unblocked before the letters are opened. The client still shows his
    // letter, but the server no longer has it, which sets up the yes that the server turns down.
    block(5);
    ClientFriend::Singleton().SendMsgRemoveBlackList(game.Resident(5).Id()); // The server has thrown his letter away.
    game.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
    game.Read("Words of Kai");
    // Kai is blocked while his letter is open. The yes is then stopped on the client: his letter
    // goes, leaving two of three, and no answer is sent.
    block(1);
    game.Touch("ui_receive_love_letter/m_btnConfirm");
    game.ReadKey("该玩家在您的黑名单中");
    CHECK(letters.size() == 2);
    CHECK(game.Sent<GameMSG_C2S_ProcessLoveLetter>().empty());

    game.Touch("ui_receive_love_letter/m_btnRight");
    game.Read("Words of Remy");
    game.Touch("ui_receive_love_letter/m_btnConfirm");
    game.UntilGone("ui_receive_love_letter");
    // The first answer sent at all is the one to Remy, so none went out for Kai.
    CHECK(game.Sent<GameMSG_C2S_ProcessLoveLetter>().at(0).m_nTargetID == game.Resident(5).Id());

    // The server did not agree to the yes for Remy, so Dante's letter must still be there.
    // Dropping the others as soon as the answer was sent would have lost it.
    game.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
    game.Read("Words of Dante");
    // A further letter arrives while Dante's is being read. It must be dropped with the rest when
    // his is accepted.
    game.Push(LetterFrom(game.Resident(0), 0));
    game.Touch("ui_receive_love_letter/m_btnConfirm");
    game.UntilShown(UIFlag::ui_become_lovers);
    CHECK(letters.empty());
}

TEST_CASE("each letter of one writer has its own answer")
{
    InGame game("new");
    World::Player& kai = game.Resident(1);
    for (const char* words : {"Dance with me!", "Please?"}) {
        WriteToPlayer(game, kai, words);
        game.Frames(3);
    }
    game.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
    game.Read("Dance with me!");
    // The no must remove this one letter. If it were applied by sender, Kai's second letter would
    // vanish with it.
    game.Touch("ui_receive_love_letter/m_btnCancel");
    game.Read("Please?");
    game.Touch("ui_receive_love_letter/m_btnConfirm");
    game.UntilShown(UIFlag::ui_become_lovers);
    CHECK(ClientCouple::Singleton().CoupleId() == kai.Id());
}

TEST_CASE("a refusal names the one who refused")
{
    InGame game("new");
    // In a reply the sender is the writer of the letter, here the player, and the target is its
    // reader. The message must name the target. The answer itself is left at its default, which
    // counts as a refusal.
    GameMSG_S2C_LoveLetterReply reply;
    reply.m_replyLoveLetter.m_nSenderID = game.Me().Id();
    reply.m_replyLoveLetter.m_nTargetID = game.Resident(3).Id();
    game.Push(reply);
    game.Read("Dante doesn't want");
    CHECK(ClientCouple::Singleton().Single());
}

TEST_CASE("only the right code parts two lovers, in either case of its letters")
{
    InGame game("new", [](World::Player& me) {
        World::Couples& couples = me.GetWorld().Get<World::Couples>();
        couples.Join(me, *me.GetWorld().Residents().at(11));
    });
    UIManager::Open(UIFlag::ui_confirm_break_up);
    const std::string first = game.TextOf("ui_confirm_break_up/m_labelCode");
    game.Type("ui_confirm_break_up/m_input", "?");
    game.Touch("ui_confirm_break_up/m_button");
    game.ReadKey("验证码不正确");
    // A wrong input brings a new code, so the label has to be read again. The code read at the
    // start would no longer do.
    const std::string code = game.TextOf("ui_confirm_break_up/m_labelCode");
    CHECK(code != first);
    game.Type("ui_confirm_break_up/m_input", ToLower(code));
    game.Touch("ui_confirm_break_up/m_button");
    game.ReadKey("分手成功！");
    CHECK(ClientCouple::Singleton().Single());
}

TEST_CASE("for whoever has been left, what belongs to the couple closes")
{
    InGame game("rich");
    World::Player& husband = game.Resident(1);
    husband.Give(eConsumeItemType::Gem, 1000);
    // doctest runs the case anew for each subcase. The first one keeps this window, the others
    // replace it.
    UIFlag window = UIFlag::ui_confirm_break_marriage;
    SUBCASE("The question whether to part") {}
    SUBCASE("The love tree") { window = UIFlag::ui_lovetree; }
    SUBCASE("The children's album, wherever it was opened") { window = UIFlag::ui_baby_album; }
    SUBCASE("The workshop, from which she would come back to the babies' bag")
    {
        window = UIFlag::ui_synthesis;
        game.Open(window, {.previous = UIFlag::ui_baby_bag});
    }
    SUBCASE("The shop in the babies' room")
    {
        // The shop belongs to the room, so the room is opened beneath it first.
        game.Open(UIFlag::ui_baby_house);
        window = UIFlag::ui_baby_mall;
    }
    game.Open(window);
    // The husband files at the server, so the player's client closes the window because of what it
    // is told, not because of a touch of hers.
    REQUIRE(husband.Ask(GameMsg_C2S_ApplyForDivorce()));
    game.UntilGone(std::string(NameOf(window)));
    game.Read("Kai has ended your marriage");
}

TEST_CASE("whoever finds a partner in another way has no letters left to answer")
{
    InGame game("new");
    World::Player& kai = WriterOfLetter(game);
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    const World::Couple& couple = couples.Join(game.Me(), game.Resident(3));
    // She already belongs to Dante at the server when this arrives, and Tell comes only
    // afterwards. The result is not required to be true, since a refusal is expected.
    game.Me().Ask(GameMSG_C2S_ProcessLoveLetter(kai.Id(), true)); // Her yes was already on its way.
    game.ReadKey("Couple_LetterTooLate");
    couples.Tell(couple);
    game.UntilGone("ui_world_chat_ctrl/m_btnLoveLetter");
    // Open letters are sent again after a reconnect, so an empty list now shows that the server
    // has dropped them too.
    game.Reconnect();
    CHECK(ClientCouple::Singleton().LoveLetters().empty());
}

TEST_CASE("whoever has found somebody else since does not come back to an old letter, even when that is over")
{
    InGame game("new");
    World::Player& kai = WriterOfLetter(game);
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // Kai is single again by the time she answers. Looking only at whether he has a partner now
    // would let the old letter through, so the couple in between has to count.
    couples.Join(kai, game.Resident(11));
    couples.Part(kai);
    // Stays empty when she answers the old letter itself. Otherwise it names the button that takes
    // her past the old letter to the new one, which is valid because he wrote it after parting.
    std::string passOver;
    SUBCASE("She says yes") {}
    SUBCASE("She says no, and yes to his next letter") { passOver = "ui_receive_love_letter/m_btnCancel"; }
    SUBCASE("She turns the page, and says yes to his next letter") { passOver = "ui_receive_love_letter/m_btnRight"; }
    const bool writesAgain = !passOver.empty();
    if (writesAgain) {
        WriteToPlayer(game, kai, "I'm single again!");
        game.Frames(3);
    }
    game.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
    if (writesAgain)
        game.Touch(passOver);
    game.Touch("ui_receive_love_letter/m_btnConfirm");
    if (!writesAgain)
        game.ReadKey("Couple_LetterTooLate");
    game.UntilGone("ui_world_chat_ctrl/m_btnLoveLetter");
    // His second letter makes them a couple. The old letter alone leaves him without a partner.
    CHECK(couples.PartnerOf(kai) == (writesAgain ? &game.Me() : nullptr));
}

TEST_CASE("whoever waits for the answer to a letter hears of it when its reader becomes somebody else's partner")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::Pt, 500); });
    World::Player& kai = game.Resident(1);
    REQUIRE(game.Me().Ask(GameMSG_C2S_SendCoupleRequest(kai.Id(), 0, "Dance with me!")));
    game.GetWorld().Get<World::Couples>().Join(kai, game.Resident(2));
    game.Read("Kai doesn't want");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The refusal has already been shown because of the new couple. The wait gives his own answer
    // time to come, and it must not bring a second message.
    game.Wait(5); // He still answers.
    CHECK_FALSE(game.Sees("UI_MessageBox/m_BtnOnlyOK"));
}

TEST_CASE("whoever has written to two who become a couple hears from each of them once")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::Pt, 500); });
    // Four letters go out, two to each reader, but only two messages may follow. The second letter
    // to the same reader must not repeat the refusal.
    for (const std::size_t reader : {1, 2})
        for (const char* words : {"Dance with me!", "Please!"})
            REQUIRE(game.Me().Ask(GameMSG_C2S_SendCoupleRequest(game.Resident(reader).Id(), 0, words)));
    game.GetWorld().Get<World::Couples>().Join(game.Resident(1), game.Resident(2));
    for (const std::size_t reader : {1, 2}) {
        game.Read(game.Resident(reader).Name() + " doesn't want");
        game.Touch("UI_MessageBox/m_BtnOnlyOK");
    }
    game.Wait(5);
    CHECK_FALSE(game.Sees("UI_MessageBox/m_BtnOnlyOK"));
}

TEST_CASE("a letter still waits for its answer after a reconnect, and bears its writer's new name")
{
    InGame game("new");
    World::Player& kai = WriterOfLetter(game);
    game.Reconnect(); // The server sends it again.
    // The letter sent again must replace the one the client already held, not stand beside it.
    REQUIRE(ClientCouple::Singleton().LoveLetters().size() == 1);
    GameMsg_C2S_ChangeRoleName rename;
    rename.m_strRoleName = "Kaito";
    rename.m_bUseCard = true;
    // The rename asks to use a card, so Kai needs one for the request to succeed.
    kai.Give(eConsumeItemType::CardForRename, 1);
    REQUIRE(kai.Ask(rename));
    game.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
    // The old name "Kai" would not satisfy this, since the whole of "Kaito" has to be shown.
    game.Read("Kaito");
    CHECK(ClientCouple::Singleton().LoveLetters().size() == 1);
}

TEST_CASE("when other singles are asked for, their list begins at its start again")
{
    InGame game("new");
    OpenOwnProfile(game);
    game.Touch("ui_personal_info_new/TabCouple/#1");
    game.Touch("m_searchCoupleRoot/m_btnSayLove");
    game.Find("m_singlesGrid/0").GetAbove<UIScrollView>()->SetPosition({0, 1});
    // Makes sure the scroll really took the first entry out of reach. Otherwise the wait at the
    // end would succeed without the list having gone back.
    REQUIRE_FALSE(game.Reaches("m_singlesGrid/0"));
    game.Touch("m_btnSearchAgain");
    game.Until("the first of them", [&] { return game.Reaches("m_singlesGrid/0"); });
}
