/*
 * Opens help windows in a demo interface and reads them as a player would, by their texts, arrows,
 * marks and pictures. The tests write the config tables themselves, so the expected words can be
 * traced to a row. A window is opened through UIManager or through the help button, then frames
 * run until it shows, and touches turn its pages or close it.
 */
#include <doctest/doctest.h>

#include "client/app/messages/UI_FunctionHelp.h"
#include "client/config/ConfigAssetItem.h"
#include "client/config/app/HelpTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/ui/message/help/UI_CommonTipPanelWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITexture.h"
#include "tests/client/ui/DemoInterface.h"

using namespace Modules::UI;

namespace {

struct HelpGame : DemoInterface {
    void Open(UIFlag id, std::any data)
    {
        UIManager::Open(id, {.data = std::move(data)});
        // Opening takes some frames. Until then the window may not exist or may still be inactive,
        // and its widgets could not be read.
        REQUIRE(Until([&] { return UIManager::GetUIWnd(id) && UIManager::GetUIWnd(id)->Object().IsActive(); }));
        Frames(10);
    }
    // One character for each page mark, with 1 for the page that is open: "010" is the second of
    // three.
    static std::string Marks()
    {
        std::string marks;
        for (const UIToggle* mark : Find("ui_help/RedPointGrid").AllBelow<UIToggle>())
            marks += mark->Value() ? '1' : '0';
        return marks;
    }
};

} // namespace

TEST_CASE("the picture help turns its pages, three pictures each, and begins on the first one")
{
    HelpGame game;
    // Seven pictures at three a page make three pages, but there are only two texts, so the third
    // page has none. The row with key 4 has one picture and needs no turning.
    ConfigAssetItem::Singleton().SetConfig("t_help", "a\tb\tc\td\n3\tStarlight\t1|2|3|4|5|6|7\tone|two\n4\tShop\t1\tonly\n");
    game.Open(UIFlag::ui_help, HelpType::StarlightTheatre);
    // Puts the text, the arrows that can be seen and the marks into one string. "two <> 010" is
    // the second page with a way in both directions.
    const auto seen = [&] {
        return Format("{0} {1}{2} {3}", game.TextOf("ui_help/TipLabel"), game.IsSeen("ui_help/BtnLeft") ? "<" : "",
            game.IsSeen("ui_help/BtnRight") ? ">" : "", game.Marks());
    };
    CHECK(seen() == "one > 100");
    CHECK(game.Until([&] { return game.Find("ui_help/texture2").Get<UITexture>()->MainTexture(); }));
    game.Touch("ui_help/BtnRight");
    CHECK(seen() == "two <> 010");
    CHECK(game.Until([&] { return game.Find("ui_help/texture0").Get<UITexture>()->MainTexture(); }));
    game.Touch("ui_help/BtnRight");
    CHECK(seen() == " < 001");
    CHECK_FALSE(game.Find("ui_help/texture0").Get<UITexture>()->MainTexture()); // there are six in this content
    game.Touch("ui_help/BtnLeft");
    CHECK(seen() == "two <> 010");
    game.Touch("ui_help/BtnClose");
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_help));

    // The window was left in the middle of another topic, so this also shows that it begins anew.
    // A single page has neither arrows nor marks.
    game.Open(UIFlag::ui_help, HelpType::Shop);
    CHECK(seen() == "only  ");
    game.Touch("ui_help/BtnClose");
    game.Open(UIFlag::ui_help, HelpType::Aquarium); // the table does not know it
    CHECK(seen() == "  ");
}

TEST_CASE("a help button opens the text of its function; the dialog shrinks before it closes")
{
    HelpGame game;
    // The doubled backslash puts the two characters \n into the table, and the window turns them
    // into a line break. The {0} becomes the number of the player's group.
    ConfigAssetItem::Singleton().SetConfig(
        "t_functional_description", "a\tb\tc\n10\tGroup\tYour group is {0}.\\nWelcome!\n12\tNext\tSign up\n");
    ClientIdol::Singleton().m_groupInfo = MakeShared<ClientIdolGroupInfo>();
    // Must be set before the window opens, as its text is filled with this number.
    ClientIdol::Singleton().m_groupInfo->groupId = 77;
    UI_FunctionHelpListening& button = SceneObject::Create("help").Add<UI_FunctionHelpListening>();
    const auto open = [&](UI_FunctionHelp::eFunctionHelpType type) {
        button.HelpType = type;
        button.OnClick();
        REQUIRE(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_function_help); }));
        game.Frames(10);
    };
    open(UI_FunctionHelp::eFunctionHelpType::FunIdolCombination);
    CHECK(game.TextOf("ui_function_help/lblConent") == "[505050]Your group is 77.\nWelcome![-]");
    game.Touch("ui_function_help/btnTopClose");
    // The touch only starts the closing. The window still counts as showing while it shrinks and
    // is gone within eight frames.
    CHECK(UIManager::IsUIShowing(UIFlag::ui_function_help));
    game.Frames(8);
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_function_help));
    open(UI_FunctionHelp::eFunctionHelpType::FunIdolCompete);
    CHECK(game.TextOf("ui_function_help/lblConent") == "[505050]Sign up[-]");
}

TEST_CASE("the tip panel shows what it is opened with")
{
    HelpGame game;
    const CommonTipPanelExtend data{"Bag", "one", "two"};
    UIManager::Open(UIFlag::ui_common_tip_panel, {.data = data});
    REQUIRE(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_common_tip_panel); }));
    game.Frames(2);
    CHECK(game.TextOf("ui_common_tip_panel/titleLbl") == "Bag");
    // The two texts share one label, divided by a line break, and only the first gets a colour.
    CHECK(game.TextOf("ui_common_tip_panel/contentLbl_01") == "[565656]one[-]\ntwo");
    game.Touch("ui_common_tip_panel/closeBtn");
    // This panel closes with the touch itself, so no frames are run before the check.
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_common_tip_panel));
}
