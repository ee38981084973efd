/*
 * Presses an icon and reads the small tip window that opens for it: title, amount, height, place
 * and opacity. The fixture fills the player's gold, the bag and the idol energy, then adds the tip
 * component to an icon under the UI root. A simulated touch at the icon's place on the screen
 * opens the tip, and letting go fades it out.
 */
#include <doctest/doctest.h>

#include "client/config/items/ItemTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/items/tips/LittleTipsComponet.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UITouch.h"
#include "tests/client/role/bag/PutInBag.h"
#include "tests/client/ui/DemoInterface.h"

namespace {

struct IconGame : DemoInterface {
    UISprite& m_icon = SceneObject::Create("icon", &Quovella::QVUIRoot::Singleton().Object()).Add<UISprite>();

    IconGame()
    {
        // The role record has to exist before its gold can be set. Each stock gets a different
        // number, so that a sprite which reads the wrong one is noticed.
        ClientPlayer::Singleton().m_RoleInfo = MakeShared<RoleInfoData>();
        ClientPlayer::Singleton().m_RoleInfo->m_nGold = 1234;
        const Config_t_consume& kinds = Config_t_consume::Singleton();
        PutInBag({{1, kinds.GetConsumeItemID(eConsumeItemType::IllustrationCion), 7},
            {2, kinds.GetConsumeItemID(eConsumeItemType::IdolCoin), 8}, {3, kinds.GetConsumeItemID(eConsumeItemType::Family), 9},
            {4, kinds.GetConsumeItemID(eConsumeItemType::RainbowCoin), 10}});
        ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nLeftPoint = 40;
        // The icon takes the layer of the UI root, so that it belongs to the same camera that
        // Press uses to find its place.
        m_icon.Object().SetLayer(Quovella::QVUIRoot::Singleton().Object().Layer());
        m_icon.SetSize(60, 30);
        m_icon.Object().Add<LittleTipsComponet>();
        Frames(1);
    }
    // The place is worked out at each call, because tests move the icon in between. Eight frames
    // let the fade come to its end, so that the opacity can be compared with exactly 1 or 0.
    void Press(bool isDown)
    {
        const Vec2 place(Quovella::QVUIRoot::Singleton().UICamera()->WorldToScreen(m_icon.Object().Position()));
        isDown ? UITouches::Press(-1, place) : UITouches::Release(-1, place);
        Frames(8);
    }
    static float Alpha() { return Find("UI_LittleTips/m_body").Get<UIPanel>()->m_alpha; }
};

} // namespace

TEST_CASE("an icon under the finger tells its name, its use and how many there are")
{
    IconGame game;
    // The sprite's name decides title and amount. The line break belongs to the amount: without it
    // a text that begins with 10 would also pass for 1. Contribution is 0 since the fixture gives
    // none.
    const struct {
        const char* m_sprite;
        const char* m_title;
        const char* m_amount;
    } cases[] = {
        {"new/gold", "Gold", "1234\n"},
        {"keycoin", "Key coins", "7\n"},
        {"Idol_icon", "Idol coins", "8\n"},
        {"new/family", "Family tokens", "9\n"},
        {"rainbowCoin", "Rainbow coins", "10\n"},
        {"energy", "Idol energy", "40\n"},
        {"new/contribution", "Contribution", "0\n"},
    };
    for (const auto& one : cases) {
        CAPTURE(std::string(one.m_sprite));
        game.m_icon.SetSprite(one.m_sprite);
        // AutoAdd goes by the sprite that is set at the time of the call, so it must follow each
        // SetSprite.
        game.m_icon.Object().Get<LittleTipsComponet>()->AutoAdd();
        game.Press(true);
        CHECK(game.Alpha() == 1);
        CHECK(game.TextOf("UI_LittleTips/m_LabelTitle") == one.m_title);
        CHECK(game.TextOf("UI_LittleTips/m_LabelTips").starts_with(one.m_amount));
        game.Press(false);
        CHECK(game.Alpha() == 0);
    }
    CHECK(game.m_icon.Object().Get<BoxCollider>()->m_size == Vec3(130, 60, 1));
    const UISprite& copy = *game.Find("UI_LittleTips/m_SpriteIcon").Get<UISprite>();
    // The copy in the tip keeps the icon's shape: 60 by 30 and 76 by 38 are both two to one.
    CHECK(copy.m_width == 76);
    CHECK(copy.m_height == 38);
    game.m_icon.SetSprite("unknown");
    game.m_icon.Object().Get<LittleTipsComponet>()->AutoAdd();
    CHECK(game.Logged("_us.spriteName==unknown"));
}

TEST_CASE("the tip stands below its icon, as high as its text asks, and never leaves the screen")
{
    IconGame game;
    game.m_icon.Object().Get<LittleTipsComponet>()->SetTitle("Title").SetTips("one\ntwo\nthree");
    game.Press(true);
    const SceneObject& body = game.Find("UI_LittleTips/m_body");
    const UIWidget& back = *game.Find("UI_LittleTips/m_SpriteBack").Get<UIWidget>();
    // The body stands 50 below its icon: 0 gives -50, and 90 gives 40 further down. The back is 60
    // higher than the text, whatever the number of lines.
    CHECK(body.LocalPosition().y == doctest::Approx(-50));
    CHECK(back.m_height == game.Find("UI_LittleTips/m_LabelTips").Get<UIWidget>()->m_height + 60);
    // The finger is still down, so the open tip has to follow its icon within a frame.
    game.m_icon.Object().SetLocalPosition({0, 90, 0}); // As when the window is resized.
    game.Frames(1);
    CHECK(body.LocalPosition().y == doctest::Approx(40));
    game.Press(false);
    // In this corner the rule of 50 below would put the body at -370, under the lower edge at
    // -360. The tip has to be pushed back inside, at the right edge of 640 as well.
    game.m_icon.Object().SetLocalPosition({600, -320, 0});
    game.Press(true);
    CHECK(body.LocalPosition().x + back.LocalMax().x <= 640);
    CHECK(body.LocalPosition().y + back.LocalMin().y >= -360);
}

TEST_CASE("the tip goes with an icon that is closed under the finger")
{
    IconGame game;
    game.Press(true);
    REQUIRE(game.Alpha() == 1);
    // No release is sent. The tip has to notice by itself that its icon is gone, and then fade as
    // usual.
    Destroy(&game.m_icon.Object());
    game.Frames(8);
    CHECK(game.Alpha() == 0);
}
