#include "client/config/items/ItemTables.h"
#include "client/social/mail/ClientMail.h"
#include "client/social/society/SocietyParam.h"
#include "client/ui/UIFlag.h"
#include "tests/InGame.h"
#include "world/areas/social/mail/Mailbox.h"

TEST_CASE("a mail cannot be deleted until its attachments are taken, and they are taken once")
{
    InGame game("new");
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
    ClientMail::Singleton().SendMsgMailGetAll();
    game.ReadKey("Mail_HasNotItem");
    CHECK(game.Me().Count(eConsumeItemType::Gold) == gold + 2000);
}

TEST_CASE("deleting read mail keeps what is unread or still holds something, also when the server refuses")
{
    InGame game("rich");
    ClientMail& mail = ClientMail::Singleton();
    World::SendMail(game.Me(), "unread", "");
    for (const i64 id : {1, 2}) {
        mail.SendMsgMailOpen(id);
        game.Frames(2);
    }
    game.RefuseNext<GameMsg_C2S_Mail_Delete>(World::kNotPossible);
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
    game.Open(UIFlag::ui_society, SocietyParam{SocietyTagType::Mail});
    game.Read("ff0000]Prize");
}
