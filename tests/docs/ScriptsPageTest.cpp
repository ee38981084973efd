/*
 * Runs code blocks of the scripts page in a live game and checks their effects on windows, the
 * log, network messages and Lua globals. Example finds a block by a piece of text inside it, and
 * Run executes that block in the client's Lua environment. The page is read anew for each lookup,
 * so rewording such a piece of text there makes the case that names it fail.
 */
#include <nlohmann/json.hpp>

#include "client/app/script/ScriptManager.h"
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/protocol/social/FriendMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/io/Files.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Template.h"
#include "tests/InGame.h"
#include "tests/client/net/ServerLink.h"

// The examples of docs/scripts.md do what the page says.

namespace {

/// The code block that contains this.
std::string Example(std::string_view part)
{
    const std::string page = Files::Read(SOURCE_FOLDER "/docs/scripts.md").value();
    const std::size_t inside = page.find(part);
    REQUIRE(inside != std::string::npos);
    // Steps back to the last fence before the hit, then past the end of that fence's line, which
    // drops a language name behind the backticks. The block ends before the next fence. The first
    // occurrence of the part has to lie inside a block, because a hit in the prose would cut out
    // the wrong text.
    const std::size_t begin = page.find('\n', page.rfind("\n```", inside) + 1) + 1;
    return page.substr(begin, page.find("\n```", inside) - begin);
}

Script& Scripts() { return *ScriptManager::Singleton().LuaEnv(); }
void Run(std::string_view part) { Scripts().Run(Example(part), "example"); }

} // namespace

TEST_CASE("the example of a replaced operation fills in the search, whose own code runs too")
{
    InGame game("new");
    Run("hotfix('Modules.UI.UI_SearchFriendWnd");
    // The replacement has to be in place before the window opens: the text and the one search
    // message are expected without any touch.
    game.Open(UIFlag::ui_search_friend);
    CHECK(game.TextOf("ui_search_friend/m_Input") == "Luna");
    CHECK(game.Sent<GameMsg_C2S_FindPlayer>().size() == 1);
    game.Touch("ui_search_friend/m_BtnChange");
    CHECK(game.TextOf("ui_search_friend/m_Input") == "Who are you looking for?");
}

TEST_CASE("the example of the game's data tells the friends and an item")
{
    InGame game("rich");
    Run("Tables.Row(");
    CHECK(game.Logged(game.Resident(0).Name()));
    CHECK(game.Logged(Config_t_item::Singleton().GetConfig(1)->f_Name()));
}

TEST_CASE("the example of a request tells who belongs to a player")
{
    InGame game("rich");
    Run("SendMsg_Couple_GetCoupleInfo");
    game.Wait(1);
    CHECK(game.Logged(game.Me().Name() + " and " + game.Resident(1).Name()));
}

TEST_CASE("the example of a window lists the friends and shows the answer to its request")
{
    InGame game("rich");
    Run("UI_OnlineFriendsWnd = {}");
    // The window comes from two blocks of the page: the script above, which defines its Lua table,
    // and this layout, which is expanded to JSON and parsed as a template.
    const Json layout = ExpandLayout("ui_online_friends", Example("<LuaComponentLoader"));
    Instantiate(*Template::Parse(layout.dump()), &Quovella::QVUIRoot::Singleton().Object()).SetName("ui_online_friends");
    game.Frames(2);
    CHECK(game.TextOf("ui_online_friends/Rows").find(game.Resident(0).Name()) != std::string::npos);
    game.Type("ui_online_friends/Wanted", game.Resident(3).Name());
    game.Touch("ui_online_friends/Find");
    game.Until("the answer", [] { return InGame::TextOf("ui_online_friends/Found") == "1 found"; });
    game.Picture("online_friends");
    game.Touch("ui_online_friends/Close");
    game.UntilGone("ui_online_friends");
}

TEST_CASE("the example of a listener hears new levels, also after the next login")
{
    InGame game("new");
    Run("Messenger.AddListener('OnRefreshLevel'");
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, u16{1}, u16{2});
    // The script is not run a second time, so "2 to 3" can arrive only if its listener outlasts
    // the new login or is added again by it.
    game.LogInAgain("new");
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, u16{2}, u16{3});
    const auto levels = Scripts().Global("levels").As<std::vector<std::string>>(); // The city also tells them when it opens.
    CHECK(levels.front() == "1 to 2");
    CHECK(levels.back() == "2 to 3");
}

TEST_CASE("the example of a family of messages asks and gets its answer")
{
    // The C++ side of the two messages; the numbers and the fields have to agree with what the
    // page's script sends and reads.
    struct Question : ClientMsg<GameMsgType{0x7D01}> {
        u32 m_item{};
        FIELDS(m_item)
    };
    struct Answer : ServerMsg<GameMsgType{0x7D02}> {
        u32 m_price{};
        FIELDS(m_price)
    };
    ServerLink link;
    Run("ScriptMsgProgresser = {}");
    // Comes after the script, which creates the ScriptMsgProgresser table, and before the
    // connection.
    link.m_client.InitScriptProgresser();
    link.m_client.Init();
    link.Connected();
    link.m_server.On<Question>(link.GetLife()([](World::Session& session, const Question& question) {
        Answer answer;
        answer.m_price = question.m_item * 2;
        session.Send(answer);
    }));
    // The server doubles the item number, so 21 comes back as a price of 42. The global stays
    // unset until the answer is handled.
    Scripts().Global("AskPrice").Call(21);
    CHECK(link.m_game.Until([] { return static_cast<bool>(Scripts().Global("price")); }));
    CHECK(Scripts().Global("price").As<int>() == 42);
}
