/*
 * Tests role creation from the loading of its stage to the new role's arrival in the city,
 * including lost assets, lost connections and leaving halfway. Creation registers an account,
 * after which the client loads the stage, plays the opening dance and then opens the window; tests
 * that need the window call Open first. Cells and Worn turn the state of the window and of the
 * figures into values that can be compared at once. The last two tests open the window in a
 * DemoInterface without the stage, and reach it through the static helpers of Creation.
 */
#include <set>

#include <doctest/doctest.h>

#include "client/app/role/Director_CreateRole.h"
#include "client/config/ConfigAssetItem.h"
#include "client/core/app/GameApp.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/figures/avatar/Player.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/city/QVMainCityCameraEffect.h"
#include "client/ui/widgets/effects/BlurEffects.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"
#include "tests/client/app/role/RoleScene.h"
#include "tests/client/config/DemoContent.h"

using Modules::UI::UI_QVNewCreateRoleWnd;
using Modules::UI::UIManager;
using Quovella::Director_CreateRole;
using Quovella::QVCameraController;
using Items = std::set<std::string>;

namespace {

constexpr Vec3 kMiddle{456.02f, 1.1f, 22.621f}; // of the stage, where the chosen figure stands

/// A new account, on its way to a role.
struct Creation : RoleScene {
    // Returns while role creation may still be loading, so a test can spoil an asset or watch the
    // progress before calling Open.
    Creation() { Register("midnight", "secret1"); }

    static bool HasWindow() { return UIManager::IsUIShowing(UIFlag::ui_qv_create_role); }
    static UI_QVNewCreateRoleWnd& Window() { return *UIManager::GetUIWnd<UI_QVNewCreateRoleWnd>(UIFlag::ui_qv_create_role); }
    static UIInput& Name() { return *Find("ui_qv_create_role/m_inputName").Get<UIInput>(); }
    // The figures are found here once the dance is over; during it they hang below "woman" and
    // "man".
    static SceneObject& Girl() { return At("createrolescene/D_woman"); }
    static SceneObject& Boy() { return At("createrolescene/D-man"); }

    // The window may open behind the loading screen, so both are waited for, and a few frames more
    // let the layout settle.
    void Open()
    {
        REQUIRE(Until([] { return HasWindow() && !IsSeen("UI_Loading/m_Root"); }, 30));
        Frames(3);
    }
    void Choose(int card) { Touch(*Find(Format("ui_qv_create_role/{0}", card)).Child("Icon")); }
    void Create(std::string_view name)
    {
        Name().SetValue(name);
        Touch("ui_qv_create_role/m_btnOK");
    }
    // Calls the handler of the background directly, so the distance is exactly the given one and
    // no finger has to move.
    static void Drag(const Vec2& delta)
    {
        SceneObject& background = Find("ui_qv_create_role/m_btnBg");
        UIEventListener::Get(background).m_onDrag(&background, delta);
    }

    /// The cells of both columns; a star marks those that are lit.
    static std::string Cells()
    {
        std::string cells;
        for (const char* grid : {"ui_qv_create_role/m_gridMale", "ui_qv_create_role/m_gridFemale"}) {
            for (const SceneObject* cell : Find(grid).Children()) {
                const bool isLit = cell->Child("bg")->Get<UISprite>()->m_spriteName == "bg2";
                // Sprite and size have to agree: a lit cell is also enlarged by a fifth.
                CHECK(cell->LocalScale() == (isLit ? Vec3(1.2f, 1.2f, 1) : Vec3(1)));
                cells += cell->Name() + (isLit ? "*" : "") + " ";
            }
            cells += "| ";
        }
        return cells;
    }
};

/// Returns the worn garments, whose models are called "item_" and their id. Bare hands do not count.
Items Worn(const SceneObject& figure)
{
    Items items;
    for (const SceneObject* garment : figure.Children())
        if (garment->Name().starts_with("item_") && !garment->Child("gloves"))
            items.insert(garment->Name().substr(5));
    return items;
}

} // namespace

// The checks before the loop look at the moment when loading reaches 100, which is when the dance
// starts, so no frames may be run between the two.
TEST_CASE("role creation begins with a dance under a flying camera, and its window waits for the end of that")
{
    Creation scene;
    REQUIRE(scene.Until([&] { return !scene.m_rates.empty() && scene.m_rates.back() == 100; }));
    CHECK(scene.m_rates.front() == 0);
    // The value before the last is 80, so the final step covers the work from 80 to 100 in one go.
    CHECK(scene.m_rates.end()[-2] == 80);
    CHECK(std::ranges::is_sorted(scene.m_rates));

    const SceneObject& girl = scene.At("createrolescene/woman/D_woman");
    const SceneObject& boy = scene.At("createrolescene/man/D-man");
    CHECK(Worn(girl) == Items{"50002", "58001", "58002"});
    CHECK(Worn(boy) == Items{"10002", "12002", "13001", "14001"});
    const SceneObject& camera = scene.At("createrolescene/cam/Camera");
    CHECK(!camera.Get<GaussianBlurRenderer>()->IsEnabled());
    CHECK(Light::For(boy.FindBelow("hair")->Layer()) == scene.At("createrolescene/light").Get<Light>());

    Animation& flight = scene.ClipsAt("createrolescene/cam");
    // The clip plays at 1.3 times its speed, so 1.3 seconds of clip would take one second.
    const float seconds = flight.State("camera")->Length() / 1.3f;
    float highest[2] = {};
    int frames = 0;
    // The limit of 300 frames, ten seconds at 30 a second, keeps a flight that does not end from
    // hanging the test; the count is then compared with the expected time, with 3% allowed for
    // whole frames.
    for (; flight.IsPlaying() && frames < 300; ++frames) {
        REQUIRE(!scene.HasWindow());
        // Keeps the greatest height of each left foot above the floor of the stage: index 0 is the
        // girl, 1 the boy.
        for (const int who : {0, 1})
            highest[who] = std::max(highest[who], (who ? girl : boy).FindBelow("Bip001 L Foot")->Position().y - kMiddle.y);
        scene.Frames(1);
    }
    CHECK(frames / 30.0f == doctest::Approx(seconds).epsilon(0.03));
    CHECK(highest[0] > 0.4f); // both have left the floor
    CHECK(highest[1] > 0.4f);
    scene.Frames(1);
    // The camera is moved from the flying parent to the stage itself, so later tests find it as
    // "createrolescene/Camera".
    CHECK(camera.Parent() == &scene.At("createrolescene"));

    scene.Open();
    scene.Frames(240);
    // At rest the camera stands at about (456.02, 2.51, 26.121) and looks along negative z,
    // towards the chosen figure, which faces it.
    CHECK(IsNear(camera.Position(), kMiddle + Vec3(0, 1.41f, 3.5f)));
    CHECK(IsNear(camera.Forward(), {0, 0, -1}));
    CHECK(scene.Logged("action: 8"));
    CHECK(scene.Logged("action: 9"));
}

TEST_CASE("a card brings the figure of its sex to the middle, in its outfit, and only its cell is lit")
{
    Creation scene;
    scene.Open();
    CHECK(scene.Cells() == "1 3 | 2* 4 | ");
    struct Case {
        int m_card;
        bool m_isGirl;
        const char* m_cells;
        Items m_worn, m_wornByHidden;
    };
    // What a figure wears while its card is not chosen. The hidden figure must be back in these
    // clothes, or it would carry the last card's outfit into its next appearance.
    const Items boysOwn{"10001", "12001", "13001", "14001"}, girlsOwn{"50001", "52001", "53001", "54001"};
    // The order of the cards covers both kinds of change: 4 dresses the girl who is already shown,
    // 3 swaps her for the boy, 1 dresses him anew, and 2 swaps back.
    for (const Case& c : {Case{4, true, "1 3 | 2 4* | ", {"50002", "58001", "58002", "20001"}, boysOwn},
             Case{3, false, "1 3* | 2 4 | ", {"10002", "12002", "13001", "14001", "20001"}, girlsOwn},
             Case{1, false, "1* 3 | 2 4 | ", boysOwn, girlsOwn}, Case{2, true, "1 3 | 2* 4 | ", girlsOwn, boysOwn}}) {
        CAPTURE(c.m_card);
        // Turns the present figure away, so that the check of its direction below proves that a
        // choice sets it straight again.
        scene.Drag({40, 0});
        const SceneObject& shown = c.m_isGirl ? scene.Girl() : scene.Boy();
        const SceneObject& hidden = c.m_isGirl ? scene.Boy() : scene.Girl();
        // Has to be read before the choice, which makes the figure active. A figure that appears
        // must be dressed in its first visible frame, while one already on the stage may change
        // its clothes a little later.
        const bool takesOver = !shown.IsActive();
        scene.Choose(c.m_card);
        CHECK(scene.Cells() == c.m_cells);
        REQUIRE(scene.Until([&] { return shown.IsActive(); }));
        CHECK(!hidden.IsActive());
        CHECK((!takesOver || Worn(shown) == c.m_worn)); // No frame shows it in other clothes.
        CHECK(scene.Until([&] { return Worn(shown) == c.m_worn; }));
        CHECK(Worn(hidden) == c.m_wornByHidden);
        CHECK(IsNear(shown.Position(), kMiddle));
        CHECK(IsNear(shown.Scale(), Vec3(1.5f)));
        CHECK(IsNear(shown.Forward(), {0, 0, 1}));
        CHECK(scene.At("createrolescene/Camera").Get<QVCameraController>()->Target == &shown);
    }
}

TEST_CASE("each choice is greeted with one of three clips, after which the figure idles")
{
    Creation scene;
    scene.Open();
    const Animation& clips = *scene.Girl().Get<Animation>();
    // Gives the number of the greeting being played, or 0 for none, which Until takes for not yet.
    const auto greeting = [&] {
        for (const int number : {1, 2, 3})
            if (clips.IsPlaying(Format("create_role_{0}", number)))
                return number;
        return 0;
    };
    REQUIRE(scene.Until(greeting));
    // A fixed seed makes the random greetings the same at each run. The loop ends as soon as all
    // three were seen, and its bound of 40 makes a missing clip fail the test.
    Random::Seed(1);
    std::set<int> seen;
    for (int choice = 0; choice < 40 && seen.size() < 3; ++choice) {
        // Three seconds are enough for a greeting to end, so that the next one found must come
        // from the new choice.
        scene.Frames(90);
        REQUIRE(greeting() == 0);
        CHECK(scene.Until([&] { return clips.IsPlaying("daiji"); })); // A rest clip may be playing just now.
        scene.Choose(2);
        REQUIRE(scene.Until(greeting));
        seen.insert(greeting());
    }
    CHECK(seen == std::set{1, 2, 3});
}

TEST_CASE("a drag across turns the figure; any other moves the camera's height, within bounds")
{
    Creation scene;
    scene.Open();
    const SceneObject& camera = scene.At("createrolescene/Camera");
    struct Case {
        Vec2 m_drag;
        float m_yaw, m_height; // after it, and all before it
    };
    // Sideways, one unit turns the figure by minus half a degree: 10 gives 355, then -30 gives
    // 370, which is 10. Otherwise one unit lowers the camera by 0.00175: 100 takes 1.41 to 1.235,
    // and -200 raises it to 1.585. That case is as wide as it is high, so a tie goes to the
    // height. The last two would reach 3.16 and 0.425 and are held at 2 and 0.8.
    for (const Case& c : {Case{{10, 3}, 355, 1.41f}, Case{{-30, 0}, 10, 1.41f}, Case{{3, 100}, 10, 1.235f},
             Case{{-200, -200}, 10, 1.585f}, Case{{0, -900}, 10, 2}, Case{{0, 900}, 10, 0.8f}}) {
        CAPTURE(c.m_drag.y);
        scene.Drag(c.m_drag);
        // The camera glides to its new height, so it gets eight seconds to arrive.
        scene.Frames(240);
        CHECK(scene.Girl().LocalAngles().y == doctest::Approx(c.m_yaw));
        CHECK(IsNear(camera.Position(), kMiddle + Vec3(0, c.m_height, 3.5f)));
    }
}

TEST_CASE("a name is checked for being empty, then too long, then offensive; a good one goes out as it was typed")
{
    Creation scene;
    std::vector<std::string> asked;
    // The server refuses each name that reaches it, which keeps the client in role creation for
    // the next case and records what was really sent.
    scene.m_world.Game().On<GameMsg_C2S_CreateRole>(
        scene.GetLife()([&](World::Session& session, const GameMsg_C2S_CreateRole& msg) {
            asked.push_back(Format("'{0}' {1}", msg.m_strName, msg.m_ModelIndex));
            GameMsg_S2C_CreateRoleFail refusal;
            refusal.m_strError = "CreateRole_NameTaken";
            session.Send(refusal);
        }));
    scene.Open();
    FilterSensitiveWords::TakeWords("idiot");
    const char *tooLong = "A name can have up to 12 characters.", *taken = "Another dancer already has this name.";
    struct Case {
        int m_card;
        const char *m_name, *m_tip;
    };
    // Blanks and invisible direction marks count as empty. Twelve letters and a blank make 13
    // characters, so outer blanks count for the length, and the long name with the bad word shows
    // that length is checked before offence. " Mira Vale  " has exactly 12 characters and passes,
    // as do twelve Chinese ones, although they take more bytes.
    for (const Case& c : {Case{2, "             ", "Your dancer needs a name."},
             Case{2, "\u200e\u200f", "Your dancer needs a name."}, Case{2, "abcdefghijkl ", tooLong},
             Case{2, "a long idiot name", tooLong}, Case{2, "An Idiot", "\"idiot\" can't be part of a name."},
             Case{2, " Mira Vale  ", taken}, Case{3, "一二三四五六七八九十百千", taken}}) {
        CAPTURE(c.m_name);
        // Two cases in a row can expect the same tip, so the old one must be cleared or it would
        // satisfy the next check.
        scene.m_tip.clear();
        scene.Choose(c.m_card);
        scene.Create(c.m_name);
        CHECK(scene.Tells(c.m_tip));
        CHECK(scene.Name().Value() == c.m_name);
        scene.Frames(3);
    }
    // Two names out of seven reached the server, blanks included. The number after each is the
    // model index and not the card: card 2 sends 3, card 3 sends 1.
    CHECK(asked == std::vector<std::string>{"' Mira Vale  ' 3", "'一二三四五六七八九十百千' 1"});
    CHECK(scene.Director() == "CreateRole");
}

TEST_CASE("the new role arrives in the city without the stage and its window, and asks for its card's outfit until it comes")
{
    Creation scene;
    std::vector<GameMsg_C2S_RequestGiveFirstLoginGift> gifts;
    // The first request is answered by breaking the session, so the client has to log in again and
    // ask once more; the second gets its reply.
    scene.m_world.Game().On<GameMsg_C2S_RequestGiveFirstLoginGift>(
        scene.GetLife()([&](World::Session& session, const GameMsg_C2S_RequestGiveFirstLoginGift& msg) {
            gifts.push_back(msg);
            if (gifts.size() == 1)
                session.Break();
            else
                session.Send(GameMsg_S2C_GiveFirstLoginGiftRet());
        }));
    scene.Open();
    scene.Choose(3);
    // The delay opens a gap in which the role already exists on the server while the client has
    // not been told. The link is cut inside that gap.
    scene.m_world.Game().Delay(5);
    scene.Create("Leo");
    REQUIRE(scene.Until([&] { return scene.m_world.FindPlayer("Leo") != nullptr; }));
    scene.CutLink(); // Her data has not come yet.
    scene.m_world.Game().Delay(0);
    // Two losses are expected: the link cut above, and the session that the handler breaks at the
    // first request for the gift.
    for (int loss = 0; loss < 2; ++loss) {
        REQUIRE(scene.AsksInBox("The connection to the server was lost."));
        scene.Answer("m_BtnOK");
        REQUIRE(scene.ComesTo("MainCityOffline"));
    }
    CHECK(!scene.Seek("createrolescene"));
    CHECK(!scene.HasWindow());
    CHECK(scene.Until([&] {
        return Quovella::QVMainCityCameraEffect::SelfPlayer() && !Quovella::QVMainCityCameraEffect::SelfPlayer()->IsGirl();
    }));

    REQUIRE(scene.Until([&] { return scene.Logged("Give clothes when first login!"); }));
    Director_CreateRole::SendMsg_RequestFirstLoginGift(); // as another account's first login would
    scene.BackToLogin();
    // Once the server has no session left, no further request can arrive, so the count of two
    // below is final.
    REQUIRE(scene.Until([&] { return scene.m_world.Game().Sessions().empty(); }));
    REQUIRE(gifts.size() == 2);
    // The request names the whole outfit of card 3. It holds 15001, 16001 and 17001 as well, which
    // are not among the garments seen on the figure on the stage.
    CHECK(gifts[1].m_itemIDs == std::vector<u32>{13001, 15001, 14001, 17001, 10002, 16001, 12002, 20001});
    CHECK(std::vector(gifts[1].m_dicSomato.begin(), gifts[1].m_dicSomato.end()) ==
          std::vector<std::pair<u32, u32>>{{1, 55}, {2, 45}});
}

TEST_CASE("role creation without its stage, a figure or its window ends at the login, and works at the next try")
{
    for (const std::string address :
        {"model@stage@createrolescene", "model@character@boy", "model@character@girl", "ui_create_role@ui_qv_create_role"}) {
        CAPTURE(address);
        Creation scene;
        // The loss has to be set after the account is registered and before the stage has loaded.
        // The empty address further down ends it, so the second try finds everything.
        scene.Lose(address);
        REQUIRE(scene.IsSentBackToLogin());
        CHECK(!scene.Seek("createrolescene"));
        scene.Lose({});
        scene.Press("m_BtnLogin");
        scene.Open();
    }
}

TEST_CASE("a clip that cannot be loaded keeps nobody from creating a role")
{
    Creation scene;
    scene.Lose("animation@female@daiji");
    scene.Open();
    scene.Create("Mira");
    CHECK(scene.ComesTo("MainCityOffline"));
}

TEST_CASE("who leaves role creation while it loads or dances takes nothing of it along")
{
    // The three rates stand for leaving at the start of loading, near its end, and during the
    // dance.
    for (const float rate : {0.0f, 80.0f, 100.0f}) {
        CAPTURE(rate);
        Creation scene;
        REQUIRE(scene.Until([&] { return !scene.m_rates.empty() && scene.m_rates.back() >= rate; }));
        Quovella::GameApp::Singleton().ForceToDir(New<Quovella::DirectorBase>());
        // Five seconds give loads that were under way time to finish, so anything they still put
        // into the scene would be found below.
        scene.Frames(150);
        CHECK(!scene.Seek("createrolescene"));
        CHECK(!scene.Seek("girl"));
        CHECK(!scene.HasWindow());
        CHECK(!scene.IsSeen("UI_Loading/m_Root"));
    }
}

TEST_CASE("the creation window works without a handler: cells, random names, the cut of a submitted name")
{
    DemoInterface game;
    UIManager::Open(UIFlag::ui_qv_create_role);
    // The helper is static and needs no Creation, which would log in and bring the director that
    // handles the window.
    REQUIRE(game.Until(&Creation::HasWindow));
    game.Frames(3);
    game.Touch(*game.Find("ui_qv_create_role/3").Child("Icon"));
    CHECK(Creation::Cells() == "1 3* | 2 4 | ");
    CHECK(Creation::Window().ModelIndex() == 1);
    // Showing the window anew drops the choice of card 3 and returns to card 2.
    Creation::Window().OnShowWnd({UIFlag::none, false, {}});
    CHECK(Creation::Cells() == "1 3 | 2* 4 | ");

    // Empties the log, so that whatever the drag or the button writes without a handler would be
    // seen.
    game.TakeLog();
    Creation::Drag({10, 0});
    game.Touch("ui_qv_create_role/m_btnOK");
    CHECK(game.TakeLog().empty());

    std::set<std::string> names;
    for (int press = 0; press < 40; ++press) {
        game.Touch("ui_qv_create_role/m_btnRandomName");
        names.insert(Creation::Name().Value());
        CHECK(Utf16Length(Creation::Name().Value()) <= 12); // the demo world offers no name that would be refused
    }
    CHECK(names.size() > 5);

    // Submitting the field cuts seven of these characters to six. The longer names of the earlier
    // test were set without being submitted, which is why they stayed whole.
    Creation::Name().SetValue("一二三四五六七");
    Creation::Name().Submit();
    CHECK(Creation::Name().Value() == "一二三四五六");
}

TEST_CASE("without a girl's card the first card is chosen")
{
    DemoInterface game;
    const DemoContent::Sheet cards = DemoContent::Read("t_america_create_role_clothes");
    // Builds a sheet of the heading and two boys' cards, the third row before the first. The cells
    // keep this order, so the lit card is the first of the sheet and not the one with the lowest
    // number.
    const std::string boys =
        Join(cards.m_columns, "\t") + "\n" + Join(cards.m_rows[2], "\t") + "\n" + Join(cards.m_rows[0], "\t");
    // The sheet must be replaced before the window opens, since the window builds its cells from
    // it.
    ConfigAssetItem::Singleton().SetConfig("t_america_create_role_clothes", boys);
    UIManager::Open(UIFlag::ui_qv_create_role);
    REQUIRE(game.Until(&Creation::HasWindow));
    CHECK(Creation::Cells() == "3* 1 | | ");
}
