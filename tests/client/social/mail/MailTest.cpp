/*
 * Drives the mail client and its window against a game world that runs inside the test. Mail comes
 * from the starting state, from World::SendMail on the server's side, or from a sync message
 * pushed straight at the client. The cases act through touches on ui_society or through
 * ClientMail's SendMsg calls, let the answer arrive during some frames or a wait for a text, and
 * then compare ClientMail, the player's goods or the shown text. Each case starts an InGame of its
 * own, so no mail carries over between cases.
 */
#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/protocol/social/MailMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/LanguageSetting.h"
#include "client/social/mail/ClientMail.h"
#include "client/social/mail/UI_Society_Mail.h"
#include "client/social/society/SocietyParam.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIPanel.h"
#include "tests/InGame.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"
#include "world/net/GameServer.h"

TEST_CASE("a mail cannot be deleted until its attachments are taken, and they are taken once")
{
    InGame game("new");
    // Noted before anything is claimed, so that the last check measures the gain: 2000 once.
    // Attachments paid out twice would end at gold + 4000.
    const u64 gold = game.Me().Count(eConsumeItemType::Gold);
    game.Touch("ui_world_chat_ctrl/m_BtnNewMail");
    game.Touch("ui_society/m_MailGrid/0");
    game.Touch("ui_society/m_DetailView/m_BtnDelete");
    game.ReadKey("Mail_Delete_HasItem");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    CHECK(ClientMail::Singleton().ShowRedPoint());

    game.Touch("ui_society/m_DetailView/m_BtnGetGoods");
    game.Frames(2);
    CHECK(!ClientMail::Singleton().ShowRedPoint());
    // Asks again after the button has already taken the goods. The client has to find nothing left
    // and say so, and the gold must not move.
    ClientMail::Singleton().SendMsgMailGetAll();
    game.ReadKey("Mail_HasNotItem");
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold + 2000);
}

TEST_CASE("deleting read mail keeps what is unread or still holds something, also when the server refuses")
{
    InGame game("rich");
    ClientMail& mail = ClientMail::Singleton();
    World::SendMail(game.Me(), "unread", "");
    // Opening makes both mails read, yet only one of them may go: of the two, the list loses mail
    // 1 alone.
    for (const i64 id : {1, 2}) {
        mail.SendMsgMailOpen(id);
        game.Frames(2);
    }
    // Holds for the next delete request only, so the first round of the loop is refused and the
    // second goes through.
    game.RefuseNext<GameMsg_C2S_Mail_Delete>(World::kNotPossible);
    // Expected sizes after each round: the refused request leaves all 4 mails in the list, the
    // accepted one leaves 3. A client that removed mails before the answer came would fail in the
    // first round.
    for (const std::size_t left : {4, 3}) {
        mail.SendMsgMailDeleteAll();
        game.Frames(2);
        CHECK(mail.ListMailData().size() == left);
    }
    CHECK(!mail.GetMail(1));
}

TEST_CASE("a player's mail shows its markup as text")
{
    InGame game("new");
    World::SendMail(game.Me(), "[ff0000]Prize[-]", "", {}, &game.Resident(0));
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    // The match includes part of the colour code, which is what proves that the code is shown as
    // text and not used up as a colour.
    game.Read("ff0000]Prize");
}

TEST_CASE("what the server says in a player's name is put into words, and his own part stays plain")
{
    InGame game("new");
    // The title is a numbered sentence with a name as its argument, and the body is the sender's
    // own writing. The body begins like a code on purpose, and must neither be translated nor
    // complained about in the log.
    World::SendMail(game.Me(), World::Sentence(24102, {"[ff0000]Luna[-]"}), "@@1 is no code", {}, &game.Resident(0));
    World::SendMail(game.Me(), World::Sentence(24102, {"[00ff00]Kai[-]"}), ""); // The system may name players too.
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    game.Read("ff0000]Luna");
    CHECK(game.Reads("00ff00]Kai"));
    CHECK(game.Reads("joined the group."));
    CHECK_FALSE(game.Logged("is no code"));
}

TEST_CASE("the letters of residents follow a switch of the language")
{
    InGame game("rich");
    // Exactly one mail may carry the title, so a letter that is missing and one that is listed
    // twice both fail.
    const auto reads = [](std::string_view title) {
        return std::ranges::count(ClientMail::Singleton().ListMailData(), title, &ClientMailData::Title) == 1;
    };
    CHECK(reads("A horn for you"));
    // No frame passes between the switch and the next look, so the titles have to follow at once,
    // without a new list from the server.
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    CHECK(reads("送你一个喇叭"));
}

TEST_CASE("a mail at the list's lower edge unfolds in sight, and its long text scrolls")
{
    InGame game("new");
    for (int i = 0; i < 8; ++i)
        World::SendMail(game.Me(), Format("Letter {0}", i), "One\nTwo\nThree\nFour\nFive\nSix", {});
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    game.Touch("ui_society/m_MailGrid/4");
    // Lets the mail finish unfolding before the picture is taken.
    game.Wait(1);
    game.Picture("long_mail");
    // These touches are part of the check: the button of the unfolded mail has to be reachable. As
    // the mail holds no attachment, it leads to the question with m_BtnOK instead of the refusal
    // with m_BtnOnlyOK.
    game.Touch("ui_society/m_DetailView/m_BtnDelete");
    game.Touch("UI_MessageBox/m_BtnOK");
}

TEST_CASE("a hostile mail is cut, shows its codes as text, and reaches no log")
{
    InGame game("new");
    // Title and text are both far too long and hold placeholders of the formatter. The byte 0xFF
    // occurs nowhere in valid UTF-8, so the title also tests how broken text is handled.
    World::SendMail(
        game.Me(), "{0} \xFF" + std::string(5'000, 't'), "whisper @@1{} " + std::string(55'000, 'x'), {}, &game.Resident(0));
    game.Touch("ui_world_chat_ctrl/m_BtnNewMail");
    // The row is found by the sender's name, which does not depend on where the title is cut.
    game.TouchText("Luna");
    game.Find("ui_society/m_DetailView/m_BtnDelete");
    game.Picture("mail_hostile");
    const std::string shown = game.TextOf("ui_society/m_DetailView/m_LabelContent");
    CHECK(shown.starts_with("whisper @@1{} xxx"));
    // The text was sent with more than 55,000 characters, so this bound holds only if it has been
    // cut. It counts bytes, not letters.
    CHECK(shown.size() <= 6000);
    CHECK_FALSE(game.Logged("whisper"));
}

TEST_CASE("the page reader opens a mail, and goes back when the mail is deleted")
{
    InGame game("new");
    World::SendMail(game.Me(), "A letter", "Read me", {}, &game.Resident(0));
    const i64 id = game.Me().State<World::Mailbox>().m_lastId;
    Modules::UI::UIManager::CleanAllWnd();
    // The page is loaded as an asset of its own and not opened as a window. All windows are
    // cleared before that, so text read later comes from the page.
    const Own<WidgetAssetItem> page = New<WidgetAssetItem>("ui_society", "ui_mail_info");
    page->Load();
    // Both arrive on their own time, and Show needs both: the loaded page and the mail that its id
    // names.
    game.Until("the page and the mail", [&] { return page->IsDone() && ClientMail::Singleton().GetMail(id); });
    SceneObject& holder = SceneObject::Create("Reader", &WidgetAssetItem::WidgetRoot());
    // The holder takes the layer of the widget root and gets a panel before the page is created
    // under it, as the page brings up its widgets inside this holder.
    holder.SetLayer(WidgetAssetItem::WidgetRoot().Layer());
    holder.Add<UIPanel>();
    page->Instantiate(holder);
    auto& reader = *holder.GetBelow<Modules::UI::UI_MailInfoView>();
    Lifetime life;
    bool isBack = false;
    reader.callBack = life([&] { isBack = true; });
    reader.Show(id);
    game.Read("Read me");
    game.Picture("mail_page");
    // Show alone has to mark the mail as read, since no row of the list was touched here.
    CHECK(ClientMail::Singleton().GetMail(id)->IsRead());

    game.Touch("Reader/m_BtnDelete");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.ReadKey("Mail_Delete_Suc");
    CHECK(isBack);
    CHECK_FALSE(game.Reads("Read me"));
}

TEST_CASE("a mail whose attachment the tables lack still counts as holding something")
{
    InGame game("new");
    GameMsg_S2C_Mail_Sync sync;
    // Mail 71 follows the odd one in the same message, and shows that an unknown item does not
    // stop the rest of the list from arriving.
    sync.list = {{.m_nID = 70}, {.m_nID = 71}};
    sync.list[0].m_listItems = {{999'999, 1}};
    // Mail 70 counts as read already, so only its attachment can stand in the way of deleting it.
    sync.list[0].m_nState = static_cast<u8>(eMailState::EMailState_Read);
    game.Push(sync);
    CHECK(ClientMail::Singleton().GetMail(70)->HasItemToTake());
    CHECK(ClientMail::Singleton().GetMail(71));
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    game.Touch("ui_society/m_MailGrid/2");
    game.Touch("ui_society/m_DetailView/m_BtnDelete");
    game.ReadKey("Mail_Delete_HasItem");
}

TEST_CASE("a full mailbox shows its oldest mails when its list has been scrolled to the end")
{
    InGame game("new");
    GameMsg_S2C_Mail_Sync sync;
    // Makes 60 mails, with the ids 70 to 129, on top of what the player already has.
    for (i64 id = 70; id < 130; ++id)
        sync.list.push_back({.m_nID = id, .m_strTitle = Format("Mail {0}", id)});
    game.Push(sync);
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    // Row 49 is the last one at first. Row 60 can exist only when at least 61 mails are listed, so
    // finding it later means the rest was added after scrolling.
    CHECK_FALSE(game.Seek("ui_society/m_MailGrid/50"));
    game.Find("ui_society/m_MailGrid").GetAbove<UIScrollView>()->SetPosition({0, 1});
    game.Drag("ui_society/m_MailGrid/49", {0, -60});
    game.Until("the oldest mails", [&] { return game.Seek("ui_society/m_MailGrid/60") != nullptr; });
}

TEST_CASE("a mail, its state and its taken attachment outlast a new login")
{
    InGame game("new");
    const u64 gold = game.Me().Count(eConsumeItemType::Gold);
    // Only the id is carried over the restart; the mail itself is looked up again in what the new
    // login brings.
    const i64 welcome = ClientMail::Singleton().ListMailData().at(0)->MailID();
    game.Touch("ui_world_chat_ctrl/m_BtnNewMail");
    game.Touch("ui_society/m_MailGrid/0");
    game.Touch("ui_society/m_DetailView/m_BtnGetGoods");
    game.Frames(2);

    game.Restart("new");
    const Shared<ClientMailData> mail = ClientMail::Singleton().GetMail(welcome);
    REQUIRE(mail);
    CHECK(mail->IsRead());
    CHECK(mail->IsGetItem());
    // The attachment was taken before the restart, so asking for everything again must add nothing
    // to the 2000.
    ClientMail::Singleton().SendMsgMailGetAll();
    game.Frames(3);
    CHECK(ClientPlayer::Singleton().RoleInfo()->GoldCount() == gold + 2000);
}

TEST_CASE("the check-all box ticks every mail, a row's box only its own, and taking everything clears the ticks")
{
    InGame game("rich");
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    // Writes the boxes of the first three rows as one word: "x-x" means that the middle row alone
    // is not ticked. Those rows must exist, since the result of Seek is used unchecked.
    const auto ticks = [&] {
        std::string marks;
        for (int row = 0; row < 3; ++row)
            marks += game.Seek(Format("ui_society/m_MailGrid/{0}/m_CheckBox", row))->Need<UIToggle>().Value() ? 'x' : '-';
        return marks;
    };
    game.Touch("ui_society/m_CheckAll");
    CHECK(ticks() == "xxx");
    game.Touch("ui_society/m_MailGrid/1/m_CheckBox");
    // Unfolding a mail must leave the ticks alone, so the expected word after this touch is still
    // "x-x".
    game.Touch("ui_society/m_MailGrid/0");
    game.Wait(0.5);
    game.Picture("mail_ticks");
    CHECK(ticks() == "x-x");
    game.Touch("ui_society/m_BtnGetAll");
    game.ReadKey("Mail_GetItemSuc");
    CHECK(ticks() == "---");
}

TEST_CASE("the list scrolls under a finger on the text of an unfolded mail")
{
    InGame game("new");
    for (int i = 0; i < 8; ++i)
        World::SendMail(game.Me(), Format("Letter {0}", i), "Hello", {});
    game.Open(UIFlag::ui_society, {.data = SocietyParam{SocietyTagType::Mail}});
    game.Touch("ui_society/m_MailGrid/1");
    // The list must have come to rest, or the unfolding itself would move the grid and pass for
    // scrolling.
    game.Wait(1);
    const auto place = [] { return InGame::Seek("ui_society/m_MailGrid")->Position().y; };
    const float before = place();
    game.Drag("ui_society/m_DetailView/m_LabelContent", {0, 200});
    game.Wait(1);
    CHECK(place() > before + 0.2f);
}

TEST_CASE("a mail that is written while its player comes in arrives once")
{
    InGame game("rich");
    const std::size_t before = ClientMail::Singleton().ListMailData().size();
    // Nobody is connected while the clock jumps, so the mail about the season is written during
    // the reconnect, when the mailbox is being sent as well.
    for (const Own<World::Session>& session : game.GetWorld().Game().Sessions())
        session->Close();
    game.GetWorld().SetTime(game.GetWorld().TimeOf({2027, 6, 1, 12})); // The season has ended, and she has earned something.
    game.Reconnect();
    CHECK(ClientMail::Singleton().ListMailData().size() > before);
    // The larger list shows that the mail came; the missing complaint shows that it did not come a
    // second time under the same id.
    CHECK_FALSE(game.Logged("have same MailID"));
}
