/*
 * Takes the rename window through acceptance, a refusal in the client and a refusal by the world.
 * Each case compares what is told on screen with what the name has cost.
 */
#include "client/config/items/ItemTables.h"
#include "client/player/rename/UI_FixNameWnd.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

namespace {

void AskForName(InGame& game, const std::string& name)
{
    game.Type("ui_fix_name/m_NewNickName", name);
    game.Touch("ui_fix_name/m_ConfirmBtn");
}

} // namespace

TEST_CASE("a rename card in the bag pays for a name that is cut to its width and keeps its spaces")
{
    // Width counts, not the number of characters: of seven wide ones six remain, while the seven
    // of "Ann Lee" all fit.
    std::string typed = "一二三四五六七", name = "一二三四五六";
    SUBCASE("wide") {}
    SUBCASE("of two words") { typed = name = "Ann Lee"; }
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::CardForRename, 1); });
    OpenBag(game);
    ChooseBagTab(game, "m_Item");
    TouchBagItem(game, Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::CardForRename), "m_BtnUse");
    AskForName(game, typed);
    game.UntilGone("ui_fix_name");
    CHECK(ClientPlayer::Singleton().m_RoleInfo->RoleName() == name);
    CHECK(game.Me().Count(eConsumeItemType::CardForRename) == 0);
}

TEST_CASE("a blank name and a missing card are told without a request")
{
    InGame game("new");
    Modules::UI::UI_FixNameWnd::CreateUI(true);
    // She has no card either, so the blank name must be noticed first for this text to appear.
    AskForName(game, "  ");
    game.ReadKey("输入不能为空。");
    AskForName(game, "Nova");
    game.ReadKey("您当前没有改名卡，可选择其他方式进行改名。改名不成功。");
    CHECK(game.Sent<GameMsg_C2S_ChangeRoleName>().empty());
}

TEST_CASE("a name that is taken costs nothing and leaves the window open")
{
    InGame game("rich");
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    Modules::UI::UI_FixNameWnd::CreateUI(false);
    AskForName(game, game.Resident(0).Name());
    // The world refuses the name, and its code is the key of the text. The gems are compared with
    // the amount from before.
    game.ReadKey(std::to_string(World::kNameTaken));
    CHECK(game.Sees("ui_fix_name"));
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems);
}
