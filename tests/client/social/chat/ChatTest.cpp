/*
 * Plays the chat from both ends: lines are pushed as if the server had sent them, or typed and
 * sent through the windows, and the tests then look at what is shown, stored or sent. Every test
 * builds its own InGame, so unread counts, horns and half-written lines start afresh. The order of
 * steps matters in many of them, because a line that arrives, a partner who is chosen or a tab
 * that is opened changes where the next text goes. Waiting some frames or seconds lets requests,
 * answers and timers run before the result is checked.
 */
#include "client/config/app/StartupTables.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/GameLogic.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/ClientChat.h"
#include "client/social/chat/cells/ChatText.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "client/social/chat/windows/UI_WorldChat_Ctrl.h"
#include "client/social/chat/windows/VoiceWidgets.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/PlayerActions.h"
#include "client/social/groups/GroupApplications.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/TextMetrics.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UISprite.h"
#include "tests/InGame.h"
#include "tests/client/config/TableFixture.h"
#include "world/areas/player/record/Profile.h"
#include "world/areas/social/chat/Talk.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

/// What others say to the player by name.
struct Greetings {
    std::string m_text;
    Lifetime m_life;

    explicit Greetings(InGame& game)
    {
        // The listener keeps the addresses of this object and of the game. A Greetings must
        // therefore stay where it was made, and the game must outlive it, which holds when it is
        // declared after the game.
        Messenger::AddListener(ClientChat::Str_OnRefreshChat, m_life([this, &game](const Shared<ChatInfo>& line, bool) {
            // A line counts only if it comes from somebody else and contains the player's name, so
            // general talk among the residents leaves m_text empty.
            if (line->SenderRoleID != game.Me().Id() && line->OriginContent.find(game.Me().Name()) != std::string::npos)
                m_text += line->OriginContent;
        }));
    }
};

// Pushes the line straight to the client as a message of the server, with the resident as its
// sender. The resident does not act, so the channel and the horn can be chosen freely.
void Hear(InGame& game, std::size_t resident, eChatChannel channel, const std::string& text, HornType horn = {})
{
    GameMsg_S2C_Chat line;
    line.m_playerSender = game.Resident(resident).Info();
    line.m_nChannel = static_cast<u8>(channel);
    line.m_nHornType = static_cast<u8>(horn);
    line.m_strText = text;
    game.Push(line);
}

void SayInWindow(InGame& game, const std::string& text)
{
    game.Type("ui_chat/m_InputContent", text);
    game.Touch("ui_chat/m_BtnSendContent");
    // The two frames give the send time to take effect, so callers can look at Sent or at the
    // field directly afterwards.
    game.Frames(2);
}

} // namespace

TEST_CASE("a line breaks between words, and only valid tokens become emoji")
{
    InGame game;
    const TextMetrics metrics{[](char32_t, char32_t) { return 10.0f; }, {}, 25, 20};
    // An emoji becomes two wide spaces, 20 together, and its place is their middle: behind one
    // letter that is 10 + 10 = 20, behind the six characters of "#9#10#" it is 70. After nine
    // letters only 10 are left, so the emoji moves to the next line. In the last case the tenth
    // character goes along with the comma, which may not begin a line.
    const struct {
        const char *m_text, *m_laidOut;
        std::vector<Vec2> m_places;
    } cases[] = {
        {"hello big world", "hello big \nworld", {}},
        {"abcdefghijkl", "abcdefghij\nkl", {}},
        {"a#11#b", "a　　b", {{20, -12.5f}}},
        {"#9#10##11#", "#9#10#　　", {{70, -12.5f}}},
        {"123456789#112#", "123456789\n　　", {{10, -37.5f}}},
        {"a\n#11#", "a\n　　", {{10, -37.5f}}},
        {"一二三四五六七八九十，好", "一二三四五六七八九\n十，好", {}},
    };
    for (const auto& expected : cases) {
        INFO(expected.m_text);
        std::vector<SymbolInfo> symbols;
        CHECK(ChatCommonDef::CalculateSymbolSize(metrics, 100, expected.m_text, symbols) == expected.m_laidOut);
        // The comparison also fails if the number of emojis differs, so the cases with an empty
        // list prove that none was found.
        CHECK(std::ranges::equal(symbols, expected.m_places, {}, &SymbolInfo::pos));
    }

    // A Hebrew line, too, has the gap of the VIP badge and the name at the left, and its last emoji behind the last word.
    GameMsg_S2C_Chat line;
    line.m_playerSender = game.Resident(0).Info();
    line.m_playerSender.m_strName = "נעה";
    line.m_playerSender.m_nVipLev = 3;
    line.m_nChannel = static_cast<u8>(eChatChannel::Current);
    line.m_strText = "שלום\n#11#";
    game.Push(line);
    // In a fresh game the first pushed line is row #3 of the strip, and the one pushed further
    // down is row #4.
    UILabel& label = *game.Find("ui_world_chat_ctrl/m_chatView/#3/m_chatLabel").Get<UILabel>();
    const float emoji =
        label.Object().GetBelow<Modules::UI::UI_Cell_ChatSymbol>()->Object().LocalPosition().x - label.TextOrigin().x;
    const std::vector<Glyph>& glyphs = label.Layout().m_glyphs;
    // Three letters of the name, the colon and four letters of the word make eight; the emoji's
    // spaces have no glyph. The indices below rely on this number.
    REQUIRE(glyphs.size() == 8);
    CHECK(glyphs[0].m_min.x > 50);
    CHECK(label.Text()[static_cast<std::size_t>(glyphs[3].m_index)] == ':');
    // The word is read from right to left, so "behind the last word" means to its left: the emoji
    // stands between the colon and the word's leftmost letter.
    CHECK(emoji > glyphs[3].m_max.x);
    CHECK(emoji < glyphs[4].m_min.x);

    // Letters that no font has are not measured. An emoji behind them follows the label into its last line.
    line.m_strText = Format("{0}{0}{0}{0}{0}{0} #11#", "สวัสดีสวัสดี");
    game.Push(line);
    UILabel& tall = *game.Find("ui_world_chat_ctrl/m_chatView/#4/m_chatLabel").Get<UILabel>();
    const float place = tall.Object().GetBelow<Modules::UI::UI_Cell_ChatSymbol>()->Object().LocalPosition().y;
    CHECK(tall.Layout().m_lines > 1);
    // Heights grow downwards as negative numbers. The origin less the printed height is the lower
    // edge of the text, and one line height above it begins the last line, so the emoji has to lie
    // below that.
    CHECK(place < tall.TextOrigin().y - tall.PrintedSize().y + static_cast<float>(tall.m_fontSize) * kLineHeight);
}

TEST_CASE("another player's text cannot use colours or the system's codes, and a blocked player is not heard")
{
    InGame game;
    // The colour code must vanish while "@@1{}" stays readable as plain text, neither looked up as
    // a code nor filled in as a format.
    Hear(game, 0, eChatChannel::Current, "[fe6476]@@1{}[-]");
    game.Read("@@1{}");
    CHECK(Ref<UILabel>(game.Seek("ui_world_chat_ctrl/m_chatView/1/m_chatLabel")->Get<UILabel>())->Text().find("[fe6476]") ==
          std::string::npos);

    PlayerActions::SendMsgAddInBlackList(game.Resident(1).Id());
    game.Frames(2);
    Hear(game, 1, eChatChannel::Private, "unwanted");
    CHECK(!game.Reads("unwanted"));
    // The blocked player must not appear among the private partners either, even though no text is
    // shown.
    CHECK(ClientChat::Singleton().GetPrivRoleInfo().empty());
}

TEST_CASE("the contacts give up on recent partners who never come, and stay usable")
{
    InGame game;
    // The world leaves this request without an answer, so the window has to end its waiting by
    // itself.
    game.GetWorld().Ignore<GameMsg_C2S_GetRecentlyDanceMate>();
    Hear(game, 0, eChatChannel::Private, "hello");
    game.Touch("ui_world_chat_ctrl/m_BtnPrivate");
    game.Touch("ui_chat/m_BtnOpenExtend");
    game.Touch("ui_chat/m_contactTabs/#6");
    game.Wait(10.5);
    // A single request shows that giving up does not lead to asking again, and the close button
    // must be within reach once the mask is gone.
    CHECK(game.Sent<GameMsg_C2S_GetRecentlyDanceMate>().size() == 1);
    CHECK_FALSE(game.Sees(game.kWaitMask));
    CHECK(game.Reaches("ui_chat/m_ChatExtend/btnClose"));
}

TEST_CASE("the unread button opens the newest writer, and an answer goes to that partner")
{
    InGame game;
    Hear(game, 0, eChatChannel::Private, "first");
    Hear(game, 1, eChatChannel::Private, "second");
    // The two lines come from different writers, and the button counts both.
    CHECK(game.TextOf("ui_world_chat_ctrl/m_BtnPrivate") == "2");
    game.Touch("ui_world_chat_ctrl/m_BtnPrivate");
    SayInWindow(game, "hello");
    // Resident 1 wrote last, so the window opens with them, and the answer carries their id
    // without a partner having been chosen.
    CHECK(game.Sent<GameMsg_C2S_Chat>().at(0).m_nReceiverRoleID == game.Resident(1).Id());
    CHECK(game.TextOf("ui_chat/priveDFSScrollView").find("hello") != std::string::npos);
    CHECK(game.TextOf("ui_chat/priveDFSScrollView").find("first") == std::string::npos);
    CHECK(!game.Sees("ui_world_chat_ctrl/m_BtnPrivate"));
}

TEST_CASE("the player's own lines are not unread, also when they come back after the chat has been closed")
{
    InGame game;
    Hear(game, 0, eChatChannel::Private, "first");
    game.Touch("ui_world_chat_ctrl/m_BtnPrivate");
    game.Touch("ui_chat/m_BtnClose");
    game.UntilGone("ui_chat");
    // This message brings back a private line that the player wrote. Its m_playerSender holds the
    // partner, unlike the group line below, where the player herself is the sender.
    GameMsg_S2C_Chat_PrivateSelf written;
    written.m_playerSender = game.Resident(0).Info();
    written.m_strTxt = "hello";
    game.Push(written);
    GameMsg_S2C_Chat said;
    said.m_playerSender = game.Me().Info();
    said.m_nChannel = static_cast<u8>(eChatChannel::DanceGroup);
    said.m_strText = "hello, group";
    game.Push(said);
    CHECK_FALSE(game.Sees("ui_world_chat_ctrl/m_BtnPrivate"));
    CHECK_FALSE(game.Sees("ui_world_chat_ctrl/m_BtnGroup"));
    // The group line is shown although it raised no unread mark, so the missing button does not
    // come from a lost line.
    game.Read("hello, group");
}

TEST_CASE("a long history has few rows, and a reader who scrolls back is not pulled down")
{
    InGame game;
    for (int i = 0; i < 230; ++i)
        Hear(game, 0, eChatChannel::Current, Format("line {0}.", i));
    // Of the 230 lines the oldest 30 are dropped, because the list keeps 200.
    CHECK(ClientChat::Singleton().GetChatInfoByTag(eChatTagType::Total).size() == 200);
    Modules::UI::UI_ChatWnd::Create();
    const std::string list = "ui_chat/commonDFSScrollView";
    for (int drag = 0; drag < 4; ++drag)
        game.Drag(list + "/Scroll", {0, -250});
    game.Wait(2);
    // The kept lines far outnumber the rows, so rows have to be used again for other lines while
    // scrolling.
    CHECK(game.Seek(list + "/m_chatView")->ChildCount() < 30);

    Hear(game, 1, eChatChannel::Current, "the newest");
    // This event concerns another chat. It must neither move the list to its end nor be counted as
    // a new line, so the tip shows 1 and not 2.
    Messenger::Broadcast(ClientFriend::Str_CleanPrvChatDataCallback, game.Resident(2).Id()); // Their private chat has gone.
    CHECK(game.TextOf(list).find("the newest") == std::string::npos);
    game.Frames(1);
    CHECK(game.TextOf("ui_chat/btnMsgTip") == "1");
    game.Touch("ui_chat/btnMsgTip");
    CHECK(game.TextOf(list).find("the newest") != std::string::npos);
}

TEST_CASE("of a line that is higher than the strip, the beginning is seen, and the end of none")
{
    InGame game;
    Hear(game, 0, eChatChannel::Current,
        "Welcome to my room! Take your time and look around, we start as soon as all of you are ready.");
    game.Frames(2);
    const UIPanel& panel = game.Find("ui_world_chat_ctrl/m_chatView").Get<UIScrollView>()->Panel();
    // Gives the upper edge of the visible strip for 1 and the lower one for -1, in the panel's own
    // coordinates, the same in which BoundsOf measures the labels.
    const auto edge = [&](float side) { return panel.m_clipCenter.y + panel.m_clipOffset.y + side * panel.m_clipSize.y / 2; };
    const std::vector<UILabel*> labels = panel.Object().AllBelow<UILabel>();
    const auto line = std::ranges::find_if(
        labels, [](const UILabel* label) { return label->Text().find("Welcome to my") != std::string::npos; });
    REQUIRE(line != labels.end());
    // Without this the next check would prove little, since a line that fits shows its beginning
    // anyway.
    CHECK(BoundsOf((*line)->Object(), panel.Object()).Size().y > panel.m_clipSize.y);
    CHECK(BoundsOf((*line)->Object(), panel.Object()).m_max.y <= edge(1));

    Hear(game, 1, eChatChannel::Current, "Hello!");
    // After a new line and a drag past the end, the list has to settle with the short line in view
    // and nothing left of the long one.
    game.Drag("ui_world_chat_ctrl/m_chatView", {0, 20}); // It springs back.
    game.Wait(1);
    std::string seen;
    // A label counts as seen if it reaches into the strip. At the upper edge 5 units are allowed
    // for, so a label that only just touches it is not counted.
    for (const UILabel* label : panel.Object().AllBelow<UILabel>())
        if (const auto [low, high, isEmpty] = BoundsOf(label->Object(), panel.Object()); low.y < edge(1) - 5 && high.y > edge(-1))
            seen += label->Text();
    CHECK(seen.find("Hello!") != std::string::npos);
    CHECK(seen.find("Welcome to my") == std::string::npos);
}

TEST_CASE("the banner of a horn is as high as its text")
{
    InGame game;
    const auto height = [](const char* name) {
        return Ref<UIWidget>(InGame::Seek(Format("ui_world_chat_ctrl/m_SpriteHornBG{0}", name))->Get<UIWidget>())->m_height;
    };
    // The long text comes first, so the banner has to grow for several lines and then shrink again
    // for two letters. The margin of 10 to 50 units holds for both.
    for (const std::size_t letters : {85, 2}) {
        Hear(game, 0, eChatChannel::Global, std::string(letters, 'W'));
        CHECK(height("") > height("/m_chatLabel") + 10);
        CHECK(height("") < height("/m_chatLabel") + 50);
    }
}

TEST_CASE("a horn shows in the banner, unless it seeks members for a group")
{
    InGame game;
    // The group's horn has to come first. After a big horn the banner would still be up, and the
    // check that it is hidden would fail.
    for (const HornType horn : {HornType::GroupHorn, HornType::BigHorn}) {
        Hear(game, 0, eChatChannel::World, "Dancers wanted", horn);
        CHECK(game.Sees("ui_world_chat_ctrl/m_SpriteHornBG") == (horn == HornType::BigHorn));
    }
}

TEST_CASE("the emoji picker closes with a click beside it, and the click still does what it is for")
{
    InGame game;
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Current);
    // The same button is touched three times. The second touch lies outside the picker and closes
    // it, and the button must not open it again with that very touch.
    for (const bool isShown : {true, false, true}) {
        game.Touch("ui_chat/m_BtnSymbol");
        game.Frames(3);
        CHECK(game.Sees("ui_chat_symbol") == isShown);
    }
    // Choosing an emoji leaves the picker open, so several can be chosen in a row. The touch on
    // the send button then closes it and sends the line as well.
    game.Touch("ui_chat_symbol/m_symbolGrid/3");
    CHECK(game.Sees("ui_chat_symbol"));
    game.Touch("ui_chat/m_BtnSendContent");
    game.UntilGone("ui_chat_symbol");
    CHECK(game.Sent<GameMsg_C2S_Chat>().at(0).m_strText.starts_with("#1"));
}

TEST_CASE("another set of emojis is shown from its beginning")
{
    InGame game;
    // Two sets of 80 are enough to make the grid scroll and to give a second tab.
    GiveTable("t_symbol", "f_ID f_Name_old f_MaxNum", {"1 Faces 80", "3 Animals 80"});
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Current);
    game.Touch("ui_chat/m_BtnSymbol");
    game.Find("ui_chat_symbol/m_symbolGrid").GetAbove<UIScrollView>()->SetPosition({0, 1});
    // Makes sure that the first emoji really is scrolled out of reach; otherwise the last check
    // would pass without any reset.
    CHECK_FALSE(game.Reaches("ui_chat_symbol/m_symbolGrid/0"));
    game.Touch("ui_chat_symbol/m_tabGrid/1");
    CHECK(game.Reaches("ui_chat_symbol/m_symbolGrid/0"));
}

TEST_CASE("the last line is written again at a touch, and a half-written one stays when there is none yet")
{
    InGame game;
    game.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
    game.Type("ui_chat/m_InputContent", "Hello");
    // Nothing has been sent yet, so the button only shows a message. It must not replace the word
    // in the field with an empty line.
    game.Touch("ui_chat/m_BtnShowRecordingChat");
    game.Read("You haven't sent a message yet.");
    CHECK(game.TextOf("ui_chat/m_InputContent") == "Hello");
    game.Touch("ui_chat/m_BtnSendContent");
    game.Touch("ui_chat/m_BtnShowRecordingChat");
    // Sending has made "Hello" the last line, and the touch puts it back into the field.
    CHECK(game.TextOf("ui_chat/m_InputContent") == "Hello");
}

TEST_CASE("a resident is heard in the language that each player reads")
{
    InGame game;
    // The speech holds an English and a Chinese text with one shared argument. The place of {0}
    // differs between them, so the name is filled in after the language has been chosen.
    const World::Speech speech{{"The fish bite, {0}", "{0}，鱼上钩了"}, "Nova"};
    World::SayNearby(game.Resident(0), speech);
    game.Read("The fish bite, Nova");
    game.Me().State<World::Tongue>().m_isChinese = true;
    World::SayNearby(game.Resident(0), speech);
    game.Read("Nova，鱼上钩了");
}

TEST_CASE("a horn that the player lacks is offered, and the text stays")
{
    InGame game("new");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Horn);
    SayInWindow(game, "hello world");
    game.Read("Big horn. Buy");
    // Nothing may go out while the purchase is only offered, and the text must still be there for
    // a second try.
    CHECK(game.Sent<GameMsg_C2S_Chat>().empty());
    CHECK(game.Reads("hello world"));
}

TEST_CASE("the automatic horn counts the horns that she buys there")
{
    InGame game("rich");
    // One more than she owns, so exactly one is missing and the purchase cannot be skipped.
    const std::string wanted = std::to_string(ClientChat::OwnedHorns(HornType::SmallHorn) + 1);
    game.Open(UIFlag::ui_chat_auto_horn);
    game.Type("ui_chat_auto_horn/m_InputContent", "hi");
    game.Type("ui_chat_auto_horn/m_InputSendCount", wanted);
    game.Touch("ui_chat_auto_horn/m_BtnOK");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Touch("ui_quick_buy/m_BtnOK");
    game.UntilGone("ui_quick_buy");
    // The window stays open during the purchase, so its count has to follow the new stock without
    // being opened again.
    CHECK(game.TextOf("ui_chat_auto_horn/m_LabelLeftCount").find(wanted) != std::string::npos);
}

TEST_CASE("whoever has only small horns sends one of them")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SmallHorn, 5); });
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Horn);
    SayInWindow(game, "hello world");
    REQUIRE(game.Sent<GameMsg_C2S_Chat>().size() == 1);
    // The tab is the same for both horns, but a small one sends on the Global channel, while a big
    // one uses World.
    CHECK(game.Sent<GameMsg_C2S_Chat>().at(0).m_nChannel == static_cast<u8>(eChatChannel::Global));
}

TEST_CASE("a line of the strip leads to its speaker, and one of the system to the chat")
{
    InGame game;
    // Row #2 is already there when the game starts and comes from the system, so the touch opens
    // the chat instead of a player's board.
    game.Touch("ui_world_chat_ctrl/m_chatView/#2");
    game.UntilShown(UIFlag::ui_chat);
    game.Touch("ui_chat/m_BtnClose");
    game.UntilGone("ui_chat");
    Hear(game, 0, eChatChannel::Current, "hello world");
    game.Touch("ui_world_chat_ctrl/m_chatView/#3");
    game.UntilShown(UIFlag::ui_chat_player_board);
    game.Read(game.Resident(0).Name());
}

TEST_CASE("a notice of the server keeps its lines, and a player's words are one paragraph")
{
    InGame game;
    // With no sender the text keeps its line break, and the one at its end adds no empty line,
    // which makes 2. With a sender the break is taken out, which makes 1. Both lines stay in the
    // strip, so the second is row #4.
    for (const bool isNotice : {true, false}) {
        GameMsg_S2C_Chat line;
        if (!isNotice)
            line.m_playerSender = game.Resident(0).Info();
        line.m_nChannel = static_cast<u8>(isNotice ? eChatChannel::System : eChatChannel::Current);
        line.m_strText = "Tonight\nwe tidy up.\n";
        game.Push(line);
        const std::string row = Format("ui_world_chat_ctrl/m_chatView/#{0}/m_chatLabel", isNotice ? 3 : 4);
        CHECK(game.Find(row).Get<UILabel>()->Layout().m_lines == (isNotice ? 2 : 1));
    }
}

TEST_CASE("a notice of the group, which nobody has written, has no speaker")
{
    InGame game;
    GameMsg_S2C_Chat notice;
    // The sender is left at its default. The exact comparison would fail if a name or a colon were
    // put before the text.
    notice.m_nChannel = static_cast<u8>(eChatChannel::DanceGroup);
    notice.m_strText = "Practice tonight";
    game.Push(notice);
    CHECK(game.TextOf("ui_world_chat_ctrl/m_chatView/#3/m_LabelContent") == "Practice tonight");
}

TEST_CASE("after a horn the chat opens for those nearby")
{
    // There is a single big horn. If the reopened window still stood on the horn tab, the second
    // line would need another one and would not be sent as a plain line.
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::BigHorn, 1); });
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Horn);
    SayInWindow(game, "Who dances?");
    game.HoldKey("Escape");
    game.UntilGone("ui_chat");
    // No tab is named here, so the window chooses one itself, and that has to be Current rather
    // than the horn tab used last.
    Modules::UI::UI_ChatWnd::Create();
    SayInWindow(game, "Only you");
    game.Frames(2);
    const auto lines = game.Sent<GameMsg_C2S_Chat>();
    REQUIRE(lines.size() == 2);
    CHECK(lines[0].m_nChannel == static_cast<u8>(eChatChannel::World));
    CHECK(lines[1].m_nChannel == static_cast<u8>(eChatChannel::Current));
}

TEST_CASE("a private line for nobody stays in the field, also while the chat is closed, and is not offered to everybody")
{
    InGame game("new");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Priv);
    SayInWindow(game, "only for you");
    CHECK(game.Sent<GameMsg_C2S_Chat>().empty());
    // An empty tab leaves the choice to the window, which returns to the private chats and their
    // text.
    const auto reopen = [&](std::any tab) {
        game.Touch("ui_chat/m_BtnClose");
        game.UntilGone("ui_chat");
        Modules::UI::UI_ChatWnd::Create(std::move(tab));
        game.UntilShown(UIFlag::ui_chat);
    };
    reopen({});
    game.Read("only for you");
    reopen(eChatTagType::Current);
    // The half-written line belongs to the private tab. In the field for everybody it could be
    // sent to all by mistake, so it must be absent there and return with the private tab.
    CHECK(InGame::TextOf("ui_chat/m_InputContent").find("only for you") == std::string::npos);
    reopen(eChatTagType::Priv);
    game.Read("only for you");
}

TEST_CASE("what is written for one partner reaches nobody else, whichever way leads to another")
{
    InGame game;
    Hear(game, 0, eChatChannel::Private, "first");
    Hear(game, 1, eChatChannel::Private, "second");
    const auto chatWith = [&](std::size_t resident) {
        const World::Player& partner = game.Resident(resident);
        Messenger::Broadcast(ChatCommonDef::Str_OnShowPrivChatWnd, ChatParam{partner.Id(), partner.Name()});
    };
    const auto clean = [&] {
        game.Touch("ui_chat/m_BtnCleanScreen");
        game.Touch("UI_MessageBox/m_BtnOK");
        game.Frames(2);
    };
    // Four ways to leave the partner: another tab, another partner, blocking the partner, and
    // clearing the chat after a confirmation.
    const std::function<void()> ways[] = {
        [&] { game.Touch("ui_chat/m_tabs/#2"); },
        [&] { chatWith(0); },
        [&] { PlayerActions::SendMsgAddInBlackList(game.Resident(1).Id()); },
        clean,
    };
    Modules::UI::UI_ChatWnd::Create();
    game.UntilShown(UIFlag::ui_chat);
    // Reads the value of the field and not its label, because the label of an empty field shows
    // the hint.
    const auto written = [] { return Ref<UIInput>(InGame::Seek("ui_chat/m_InputContent")->Get<UIInput>())->Value(); };
    for (const std::function<void()>& leave : ways) {
        INFO("the way ", &leave - ways);
        chatWith(1);
        game.Type("ui_chat/m_InputContent", "only for you");
        leave();
        game.Frames(3);
        // An empty field alone would also pass if the text had been thrown away. Going back to the
        // partner shows that it was kept for them.
        CHECK(written().empty());
        chatWith(1);
        CHECK(written() == "only for you");
    }
}

TEST_CASE("a private line that was written first goes to whoever is chosen then, not to a stranger who writes")
{
    InGame game("new");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Priv);
    SayInWindow(game, "see you at eight");
    // With nobody chosen, a private line that arrives would be a natural partner to open. As the
    // field already holds text, the writer must not be chosen, or the second try would send it to
    // them.
    Hear(game, 0, eChatChannel::Private, "hello");
    SayInWindow(game, "see you at eight");
    CHECK(game.Sent<GameMsg_C2S_Chat>().empty());
    // Only this touch chooses a partner. The text is still in the field, so it can be sent without
    // being typed again.
    game.Touch("ui_chat/m_WrapPrivRole/#1");
    game.Touch("ui_chat/m_BtnSendContent");
    game.Frames(2);
    REQUIRE(game.Sent<GameMsg_C2S_Chat>().size() == 1);
    CHECK(game.Sent<GameMsg_C2S_Chat>()[0].m_nReceiverRoleID == game.Resident(0).Id());
}

TEST_CASE("a private chat that opens with a new line shows the earlier ones, too")
{
    InGame game("new");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Priv);
    game.Type("ui_chat/m_InputContent", "for whom?"); // Nobody is chosen meanwhile.
    Hear(game, 0, eChatChannel::Private, "hello");
    // While the field held text, the first line chose nobody. Once it is empty the next line from
    // the same writer opens their chat, which then has to be filled with the stored "hello" as
    // well.
    game.Type("ui_chat/m_InputContent", "");
    Hear(game, 0, eChatChannel::Private, "are you there?");
    game.Read("are you there?");
    CHECK(InGame::TextOf("ui_chat/priveDFSScrollView").find("hello") != std::string::npos);
}

TEST_CASE("a lost link leaves the private chats, the half-written line and the automatic horn")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SmallHorn, 9); });
    Hear(game, 0, eChatChannel::Private, "first");
    game.Touch("ui_world_chat_ctrl/m_BtnPrivate");
    game.Type("ui_chat/m_InputContent", "half a line");
    ClientChat::Singleton().StartAutoSpeech("hi", 9, HornType::SmallHorn);
    // Six seconds are enough for the first automatic line but not for the second.
    game.Wait(6);
    REQUIRE(game.Sent<GameMsg_C2S_Chat>().size() == 1);
    game.Reconnect();
    game.Wait(6);
    // The number 2 shows that the series goes on after the new link; a restart would not have
    // reached the second line.
    CHECK(game.Sent<GameMsg_C2S_Chat>().back().m_strText == "hi(2)");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Priv);
    game.Read("first");
    game.Read("half a line");

    // Going back to the login differs from a lost link: here the private partners and the
    // automatic horn have to be gone.
    Quovella::GameApp::Singleton().BackToLogin();
    game.Frames(3);
    CHECK(ClientChat::Singleton().GetPrivRoleInfo().empty());
    CHECK(ClientChat::Singleton().CurrentState() == AutoSpeechState::Stop);
}

TEST_CASE("a resident nearby answers a greeting, in the writer's language, but not every line")
{
    InGame game("new");
    const Greetings heard(game);
    game.GetWorld().SetResidentsActive(true);
    const auto say = [](const std::string& text) {
        ClientChat::Singleton().SendChatContent(text, 0, eChatChannel::Current, false, HornType::BigHorn);
    };
    say("This is a nice place.");
    game.Wait(8);
    // The residents are active but get no greeting, so for eight seconds none of them may speak to
    // the player by name.
    CHECK(heard.m_text.empty());
    say("大家好！");
    game.Until(
        "an answer", [&] { return !heard.m_text.empty(); }, 20);
    // The greeting was in Chinese, so an answer with the English "Hi" would be in the wrong
    // language.
    CHECK(heard.m_text.find("Hi") == std::string::npos);
}

TEST_CASE("the residents of a waiting room welcome a guest, but not the host")
{
    for (const bool isHost : {true, false}) {
        InGame game("new");
        const Greetings heard(game);
        game.GetWorld().SetResidentsActive(true);
        if (isHost) {
            World::HostRoom(game, 2);
        } else {
            World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
            // Looks for a room that a guest can enter without further steps: a normal one with a
            // host, no password and a free seat.
            const auto open = std::ranges::find_if(rooms.All(), [](World::GameRoom& room) {
                return room.m_type == ERoomType::Normal && room.m_password.empty() && room.Host() && room.FreeSeat(true);
            });
            REQUIRE(open != rooms.All().end());
            ClientRoom::Singleton().SendMsgEnterRoom(open->m_id, {});
        }
        game.Wait(25);
        // One comparison covers both rounds: the host hears nothing by name within the 25 seconds,
        // and the guest hears something.
        CHECK(heard.m_text.empty() == isHost);
    }
}

TEST_CASE("the automatic horn numbers its lines and pauses when the horns run out")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::SmallHorn, 2); });
    // Two horns for three lines, so the series has to halt before its end. The {1} in the text
    // must come out unchanged, since the number is added behind it and not filled in.
    ClientChat::Singleton().StartAutoSpeech("hi {1}", 3, HornType::SmallHorn);
    game.Wait(20);
    const std::vector<GameMsg_C2S_Chat> sent = game.Sent<GameMsg_C2S_Chat>();
    REQUIRE(sent.size() == 2);
    CHECK(sent[1].m_strText == "hi {1}(2)");
    CHECK(ClientChat::Singleton().CurrentState() == AutoSpeechState::Pause);
    // The pause is not endless: if no horn is added, the series is given up within another minute.
    game.Wait(60);
    CHECK(ClientChat::Singleton().CurrentState() == AutoSpeechState::Stop);
}

TEST_CASE("a line in a room shows in a bubble, which goes after five seconds")
{
    InGame game;
    World::HostRoom(game, 2);
    // The room needs some seconds before the players stand in it and a bubble can appear above one
    // of them.
    game.Wait(4);
    Hear(game, 1, eChatChannel::Current, "Shall we dance? #11##15#");
    game.Picture("chat_bubble");
    CHECK(game.TextOf("ui_chat_bubble").find("Shall we dance?") != std::string::npos);
    game.Wait(6);
    CHECK(game.TextOf("ui_chat_bubble").empty());
}

TEST_CASE("what a player says shows in the bubble that she has chosen")
{
    InGame game;
    // The chosen 2 comes back at the end of the sprite's name, which shows that the choice reaches
    // the bubble.
    game.Me().State<World::Profile>().m_cards.m_decoratedDic.Set(EBeautifySetting::ChatBubble, 2);
    World::HostRoom(game, 2);
    game.Wait(4);
    ClientChat::Singleton().SendChatContent("Look at this!", 0, eChatChannel::Current, false, {});
    game.Until("the bubble", [&] { return game.TextOf("ui_chat_bubble") == "Look at this!"; });
    CHECK(game.Seek("ui_chat_bubble/m_body")->Get<UISprite>()->m_spriteName == "chat_bubble_2");
}

TEST_CASE("the members of an idol group hear each other, and nobody else does")
{
    InGame game("rich");
    Modules::UI::UI_ChatWnd::Create(eChatTagType::Idol);
    SayInWindow(game, "Who rehearses tonight?");
    game.Read("Who rehearses tonight?");
    // The stranger speaks before the member. When the member's line has arrived, the stranger's
    // would have been shown too, so its absence means something.
    for (const auto& [name, text] : {std::pair("Ivy", "A stranger's word"), {"Mochi", "I'll be there"}}) {
        GameMsg_C2S_Chat line;
        line.m_nChannel = static_cast<u8>(eChatChannel::Idol);
        line.m_strText = text;
        game.GetWorld().FindPlayer(name)->Ask(line);
    }
    game.Read("I'll be there");
    CHECK(!game.Reads("A stranger's word"));
}

TEST_CASE("hostile names and lines show as text, are cut, and leave the chat usable")
{
    InGame game;
    Modules::UI::UI_ChatWnd::Create();
    // The cases are format placeholders, broken UTF-8, markup codes and very long text. The
    // literal with the broken bytes is split, because the b of "bytes" is a hexadecimal digit and
    // would otherwise belong to \xFF.
    const struct {
        std::string m_sent, m_shown;
    } cases[] = {
        {"{0}{1:D2}{", "{0}{1:D2}{"},
        {"bad\xC3(\xFF"
         "bytes",
            "bytes"},
        {"[url=x][b][ff0000]loud", "loud"},
        {std::string(60'000, 'w'), "wwww"},
        {std::string(60'000, '#'), "####"},
    };
    for (const auto& hostile : cases) {
        INFO(hostile.m_shown);
        GameMsg_S2C_Chat line;
        line.m_playerSender = game.Resident(0).Info();
        line.m_nChannel = static_cast<u8>(eChatChannel::Current);
        (hostile.m_sent.size() > 30'000 ? line.m_strText : line.m_playerSender.m_strName) = hostile.m_sent;
        game.Push(line);
        std::swap(line.m_strText, line.m_playerSender.m_strName);
        game.Push(line);
        CHECK(game.TextOf("ui_chat/commonDFSScrollView").find(hostile.m_shown) != std::string::npos);
    }
    for (const Shared<ChatInfo>& kept : ClientChat::Singleton().GetChatInfoByTag(eChatTagType::Total))
        CHECK(kept->OriginContent.size() + kept->SenderRoleName.size() < 700);
    SayInWindow(game, "still here");
    game.Read("still here");
}

TEST_CASE("private lines reach no log")
{
    InGame game;
    // With the network log switched on, messages would be written out. Otherwise the check at the
    // end could pass simply because nothing is logged.
    Config_t_qv_game_config::Singleton().IsShowNetworkLog = true;
    Hear(game, 0, eChatChannel::Private, "her whisper");
    game.Touch("ui_world_chat_ctrl/m_BtnPrivate");
    SayInWindow(game, "my whisper");
    game.Read("my whisper");
    // The word occurs in both lines, so one search covers the received and the sent one.
    CHECK_FALSE(game.Logged("whisper"));
}

TEST_CASE("family invitations are asked one after the other, and only an accepted one is sent")
{
    InGame game;
    game.Answer<GameMsg_C2S_ProcessFamilyApplication>(GameMsg_S2C_ProcessFamilyApplicationRes());
    // The third invitation repeats the first. Only two questions may follow, because the button
    // has to be gone after the second answer.
    for (const std::size_t resident : {0, 1, 0}) {
        GameMsg_S2C_RecvFamilyApplication invitation;
        invitation.m_playerInfo = game.Resident(resident).Info();
        game.Push(invitation);
    }
    game.Touch("ui_world_chat_ctrl/m_BtnRecvFamilyApply");
    game.Read("Luna invites you");
    game.Touch("UI_MessageBox_Accept/m_BtnCancel");
    game.Read("Kai invites you");
    game.Touch("UI_MessageBox_Accept/m_BtnOK");
    game.Read("You and Kai are family");
    // Refusing Luna sends nothing; the only message is the acceptance for Kai.
    REQUIRE(game.Sent<GameMsg_C2S_ProcessFamilyApplication>().size() == 1);
    CHECK(game.Sent<GameMsg_C2S_ProcessFamilyApplication>()[0].m_nRoleID == game.Resident(1).Id());
    CHECK_FALSE(game.Sees("ui_world_chat_ctrl/m_BtnRecvFamilyApply"));
}

TEST_CASE("the strip's plane counts the events that are on, and its group button shows only on the map")
{
    InGame game;
    CHECK(game.TextOf("ui_world_chat_ctrl/ActivitiesCount") == "1");
    // Announces whether groups are waiting and returns whether the button is then seen, so each
    // call tests one state in one place.
    const auto announce = [](bool areWaiting) {
        Messenger::Broadcast(GroupApplications::Str_DGQuickApplyShowOrHide, areWaiting);
        return InGame::Sees("ui_world_chat_ctrl/m_BtnDGQuickApply");
    };
    // Groups are waiting, but the player is not on the map yet, so the button stays hidden.
    CHECK_FALSE(announce(true));
    game.Touch("ui_world/m_btnMap");
    game.Until("the map", GameLogic::IsInWordMap);
    CHECK(announce(true));
    CHECK_FALSE(announce(false));
}

TEST_CASE("the recording tip closes when the recording stops, and after thirty seconds at the latest")
{
    InGame game;
    game.Open(UIFlag::ui_mic_voice_tip);
    Messenger::Broadcast(StopRecordVoiceMsg);
    game.UntilGone("ui_mic_voice_tip");

    game.Open(UIFlag::ui_mic_voice_tip);
    // After 28 seconds the tip must still be there, and 3 more take it past thirty. Nothing stops
    // the recording this time, so its own limit has to close it.
    game.Wait(28);
    game.Picture("mic_tip");
    CHECK(game.Sees("ui_mic_voice_tip"));
    game.Wait(3);
    CHECK_FALSE(game.Sees("ui_mic_voice_tip"));
}

TEST_CASE("the bars of a voice message go out and light again one after the other while it plays")
{
    InGame game;
    Modules::UI::UI_ChatWnd::Create();
    GameMsg_S2C_Chat line;
    line.m_playerSender = game.Resident(0).Info();
    line.m_nChannel = static_cast<u8>(eChatChannel::Current);
    line.m_bIsVoice = true;
    game.Push(line);
    game.Until("the bars", [&] { return game.Sees("ui_chat/m_voiceSign"); });
    // The flag is set directly, so the bars move without any sound being played.
    game.Seek("ui_chat/m_voiceSign")->Get<Modules::UI::UI_Chat_VoiceMsgBtnCtrl>()->isPlaying = true;
    std::string lit;
    for (int frame = 0; frame < 70; ++frame, game.Frames(1)) {
        const auto bars = std::ranges::count_if(game.Seek("ui_chat/m_voiceSign")->Children(), &SceneObject::ActiveSelf);
        // Adds a digit only when the number of lit bars changes, so the text lists the steps
        // however many frames one of them lasts. This works because the counts have a single
        // digit.
        if (!lit.ends_with(std::to_string(bars)))
            lit += std::to_string(bars);
    }
    // Three bars are lit at first, then none, then one, two and three.
    CHECK(lit.starts_with("30123"));
}

TEST_CASE("a strip without the voice switches has the two voice buttons, and the group's asks for a group")
{
    InGame game("new");
    CHECK_FALSE(game.Sees("ui_world_chat_ctrl/m_BtnVoicUnion"));
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_world_chat_ctrl);
    game.Frames(2);
    // The strip is opened anew with ui_world as the window before it. In this form it has the two
    // voice buttons that the first check did not find.
    Modules::UI::UIManager::Open(UIFlag::ui_world_chat_ctrl, {.previous = UIFlag::ui_world});
    game.Touch("ui_world_chat_ctrl/m_BtnVoicUnion");
    game.ReadKey("DanceGroup_Join");
    game.Picture("strip_voice");
    CHECK_FALSE(game.Sees("ui_world_chat_ctrl/m_Mic"));
}

TEST_CASE("a running notice covers no line of the open chat window")
{
    InGame game;
    const SceneObject& notice = *Modules::UI::UIManager::SingleUIMgr().MarqueeObj->FindBelow("root");
    // Positions count from the middle of the screen, so its left edge is -640 and the window ends
    // at 700 - 640 = 60. The notice covers lines if its left edge, the middle less half its width,
    // is smaller than that.
    const auto isOverTheLines = [&] { // The window takes the left 700 of the screen's 1280 units.
        return notice.LocalPosition().x - notice.FindBelow("panel")->Get<UIPanel>()->ViewSize().x / 2 < 700 - 640;
    };
    // Before the window opens the notice lies over this area. This shows that opening moves it and
    // that it did not merely happen to be out of the way.
    CHECK(isOverTheLines());
    Modules::UI::UI_ChatWnd::Create();
    game.Find("ui_chat/m_BtnClose");
    CHECK_FALSE(isOverTheLines());
    game.Touch("ui_chat/m_BtnClose");
    game.Wait(1);
    CHECK(isOverTheLines());
}
