/*
 * Sends too much of something to the world: long names, many mails and chat lines, lists beyond a
 * frame, large photos. The tests check what is left after cutting or which status refuses it. What
 * remains must be whole, down to single letters and list elements, because the client has to read
 * it.
 */
#include "world/net/Limits.h"

#include <doctest/doctest.h>

#include "client/config/items/ItemTables.h"
#include "client/net/CGameClient.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/MailMessages.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/mail/ClientMail.h"
#include "engine/base/Text.h"
#include "engine/draw/Texture.h"
#include "engine/io/Digest.h"
#include "engine/io/Http.h"
#include "tests/InGame.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Line.h"
#include "world/data/DataServer.h"

namespace {

std::string Repeated(std::string_view part, std::size_t count)
{
    std::string text;
    while (count-- > 0)
        text += part;
    return text;
}

} // namespace

TEST_CASE("a player has the same name for everybody, whatever language they read")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::CardForRename, 1); });
    GameMsg_C2S_ChangeRoleName request;
    // ForEverybody puts both languages into one text. Taken as it is, the name would read Luna for
    // one player and Kai for another.
    request.m_strRoleName = World::Line{"Luna", "Kai"}.ForEverybody();
    request.m_bUseCard = true;
    CGameClient::Request(std::move(request));
    game.Until("the answer", [&] { return game.Me().Name() != "Nova"; });
    CHECK(World::InTongue(game.Me().Name(), false) == World::InTongue(game.Me().Name(), true));
}

TEST_CASE("a name of many thousand letters comes in short, whole letters are left of it, and nobody is called nothing")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::CardForRename, 1); });
    GameMsg_C2S_ChangeRoleName request;
    request.m_bUseCard = true;
    // Both characters are invisible, so the name is not empty and yet shows nothing.
    request.m_strRoleName = "\u200e\u3164";
    CHECK_FALSE(game.Me().Ask(request));
    // The sign takes three bytes, so the name has 60,001 bytes. A cut that counts bytes could
    // split a letter, which the last check would notice.
    request.m_strRoleName = "A" + Repeated("舞", 20'000);
    CGameClient::Request(std::move(request));
    game.Until("the new name", [&] { return game.Me().Name().starts_with("A舞"); });
    CHECK(game.Me().Name().size() <= 256);
    CHECK(IsUtf8(game.Me().Name()));
}

TEST_CASE("long mails and many lines reach a player who was away")
{
    const std::string letter = Repeated("x", 2000);
    InGame game("new", [&](World::Player& me) {
        for (int i = 0; i < 70; ++i)
            World::SendMail(me, "Rehearsal", letter);
        GameMsg_C2S_Chat line;
        line.m_nChannel = static_cast<u8>(eChatChannel::Private);
        line.m_nReceiverRoleID = me.Id();
        for (int i = 0; i < 300; ++i) {
            // 300 lines of more than 250 letters are over 75,000 bytes, and the mails above hold
            // another 140,000. The number in front tells which lines survive.
            line.m_strText = Format("{0} {1}", i, Repeated("y", 250));
            me.GetWorld().Residents().front()->Ask(line);
        }
    });
    CHECK(ClientMail::Singleton().ListMailData().size() > 70);
    const Shared<PrivChatInfo> chat = ClientChat::Singleton().GetPrivChatInfoByID(game.Resident(0).Id());
    // The newest line must be there, whatever became of older ones.
    CHECK(chat->m_ListChat.back()->OriginContent.starts_with("299 "));
}

TEST_CASE("a list that does not fit a frame is cut, and its elements stay whole")
{
    GameMsg_S2C_Mail_Sync sync;
    sync.list.resize(100);
    for (CMailInfo& mail : sync.list)
        mail.m_strContent = Repeated("x", 2000);
    // The contents alone are 200,000 bytes. More than 15 mails must still arrive, so the cut may
    // not be much too early either.
    const Bytes frame = World::FrameOf(sync);
    GameMsg_S2C_Mail_Sync read;
    REQUIRE(FromBytes(std::span(frame).subspan(kFrameHeader), read));
    CHECK(read.list.size() > 15);
    CHECK(read.list.back().m_strContent.size() == 2000);
}

TEST_CASE("the photo server takes pictures of a moderate size, and only from players who are in the game")
{
    InGame game("new");
    World::Player& away = game.GetWorld().Prepare("rich", "secret1");
    const Bytes small = EncodeJpeg(Texture(8, 8)), wide = EncodeJpeg(Texture(3000, 8));
    Bytes heavy = small;
    // The picture is followed by zeros up to 2,097,152 bytes. It has the same few pixels as the
    // small one, so only the weight can matter.
    heavy.resize(2 << 20);
    struct {
        const char* m_what;
        u32 m_player;
        const Bytes& m_file;
        long m_status;
    } const cases[] = {{"a photo", game.Me().Id(), small, 200}, {"a wide photo", game.Me().Id(), wide, 400},
        {"a heavy file", game.Me().Id(), heavy, 413}, {"nobody's photo", away.Id(), small, 400}};
    for (const auto& upload : cases) {
        CAPTURE(upload.m_what);
        // The digest fits the file in each case, so a wrong digest is never the reason for a
        // refusal.
        const std::string digest = Md5Hex({reinterpret_cast<const char*>(upload.m_file.data()), upload.m_file.size()});
        std::optional<long> status;
        Lifetime life;
        Http::PostMultipart(game.GetWorld().Data().Url() + "/photo/upload",
            {{"playerid", upload.m_player}, {"index", 1}, {"textureMD5", digest}},
            {{"file", "file.dat", "image/jpeg", upload.m_file}},
            life([&](const HttpResult& answer) { status = answer.m_status; }));
        game.Until("the answer", [&] { return status.has_value(); });
        CHECK(*status == upload.m_status);
    }
}
