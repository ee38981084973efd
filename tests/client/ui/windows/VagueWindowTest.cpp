/*
 * Opens a small blurred window twice over a white one, and judges from one pixel of its background
 * whether the picture was taken afresh. The window class and its template are made up here and
 * loaded as content before the first opening. One lambda takes the window through its whole life,
 * so the first letter is gone before the second opens.
 */
#include <doctest/doctest.h>

#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/window/Application.h"
#include "tests/client/ui/DemoInterface.h"
#include "tests/engine/assets/Content.h"

namespace Modules::UI {

namespace {

constexpr UIFlag kLetter{9001}; // No real window has this identifier.

struct TestLetterWnd : UI_VagueBackgroundWnd {
    const Shared<const Texture>& Background() const { return m_vagueBG->MainTexture(); }
};
COMPONENT_KIND(TestLetterWnd, kLetter)

} // namespace

TEST_CASE("a blurred window shows what lies behind it at that very moment, and frees the picture when it has shrunk away")
{
    DemoInterface game;
    Content content(game.Folder() + "/letter");
    content.Add("9001@9001", AssetKind::Template, "letter.xml",
        R"(<window class="TestLetterWnd"><picture id="m_vagueBG"/><box id="m_tweenRoot"><TweenScale m_duration="0.2"/></box></window>)");
    content.Load();
    Application::Open({"test", 1280, 720});
    const auto brightnessBehind = [&](UIFlag hideID) {
        UIManager::Open(kLetter, {.hides = hideID});
        REQUIRE(game.Until([] { return UIManager::IsUIShowing(kLetter); }));
        const Ref<TestLetterWnd> letter(UIManager::GetUIWnd<TestLetterWnd>(kLetter));
        // Held weakly, so that the test itself does not keep the picture alive and expired() can
        // prove its release.
        const std::weak_ptr<const Texture> picture = letter->Background();
        // The middle pixel, row 360 and column 640, at four bytes each; the index relies on a
        // picture of 1280 x 720.
        const int red = letter->Background()->Pixels().at((360 * 1280 + 640) * 4);
        game.Frames(15);
        letter->CloseWindow();
        game.Frames(1);
        // One frame after closing, the window must still exist, because it is shrinking.
        CHECK(letter);
        game.Frames(10);
        CHECK_FALSE(letter);
        CHECK(picture.expired());
        return red;
    };
    UIManager::Open(UIFlag::ui_function_help); // its middle is white
    REQUIRE(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_function_help); }));
    game.Frames(10);
    CHECK(brightnessBehind(UIFlag::none) > 200);
    // This call comes last because it hides the white window, which the first call needs in view.
    CHECK(brightnessBehind(UIFlag::ui_function_help) < 100);
}

} // namespace Modules::UI
