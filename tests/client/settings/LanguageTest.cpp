/*
 * Checks that text and pictures already on the screen change when the language is switched. The
 * windows are opened and a picture is loaded first; then the language is set, a frame passes, and
 * the labels and pixels are compared with what was there before. A second test does the same for
 * the hint of an input field.
 */
#include <doctest/doctest.h>

#include "client/app/unused/UILocalizeHelper.h"
#include "client/assets/LocalizedArt.h"
#include "client/config/app/HelpTables.h"
#include "client/settings/LanguageSetting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/script/Script.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UITexture.h"
#include "tests/client/config/DemoContent.h"
#include "tests/client/ui/DemoInterface.h"

using namespace Modules::UI;

TEST_CASE("open windows follow a switch of the language, there and back: labels, texts from tables and pictures")
{
    DemoInterface game;
    UIManager::Open(UIFlag::ui_help, {.data = HelpType::StarlightTheatre});
    UIManager::Open(UIFlag::ui_function_help, {.data = u16{1}});
    UIMessageMgr::ShowMessageBoxOKCancel("?");
    UIMessageMgr::ShowLoadingWnd(10, true);
    SceneObject& object = SceneObject::Create("picture", &Quovella::QVUIRoot::Singleton().Object());
    // The object stays inactive until the loader has its folder and name, so that it does not
    // start without them.
    object.SetActive(false);
    const UITexture& picture = object.Add<UITexture>();
    LocalizedTextureLoader& loader = object.Add<LocalizedTextureLoader>();
    loader.m_subFolder = "ui_bg";
    loader.m_name = "CompleteBuy";
    object.SetActive(true);
    // The picture must have loaded before the first switch, because switchTo reads its pixels at
    // once.
    REQUIRE(game.Until([&] { return UIManager::GetAllShowingUI().size() == 2 && picture.MainTexture(); }));

    const char* labels[] = {
        "ui_help/Title", "ui_help/TipLabel", "ui_function_help/lblConent", "UI_MessageBox/m_Tip", "UI_Loading/m_lblTips"};
    const auto switchTo = [&](Language language) {
        // The pixels are copied, since the texture is replaced or refilled by the switch and there
        // would be nothing left to compare with.
        const Bytes before = picture.MainTexture()->Pixels();
        LanguageSetting::SetCurrentLanguage(language);
        game.Frames(1);
        for (const char* label : labels) {
            const std::string text = game.TextOf(label);
            CAPTURE(text);
            CHECK_FALSE(text.empty());
            CHECK(UILocalizeHelper::ContainChinese(text) == (language == Language::Chinese));
        }
        // Labels are checked after one frame, but the picture may take longer, so this waits for
        // its pixels to differ.
        CHECK(game.Until([&] { return picture.MainTexture()->Pixels() != before; }));
    };
    switchTo(Language::Chinese);
    switchTo(Language::English);

    Script().Run("LanguageSetting.SetCurrentLanguage('Chinese')", "test");
    // A number that names no language must leave Chinese in place, which the button's text below
    // shows.
    Script().Run("LanguageSetting.SetCurrentLanguage(5000000)", "test"); // There is none, so the last one stays.
    UIMessageMgr::ShowMessageBoxOnlyOK("!"); // its button was hidden meanwhile
    CHECK(game.Find("UI_MessageBox/m_BtnOnlyOK").GetBelow<UILabel>()->Text() == "确定");
}

TEST_CASE("an empty field's hint follows the language; what was typed stays")
{
    DemoInterface game;
    SceneObject& object = SceneObject::Create("field", &Quovella::QVUIRoot::Singleton().Object());
    const UILabel& label = SceneObject::Create("text", &object).Add<UILabel>();
    UIInput& field = object.Add<UIInput>();
    field.m_hint = "Login_Account";
    field.OnSettings();
    LanguageSetting::SetCurrentLanguage(Language::Chinese);
    game.Frames(1);
    CHECK(label.Text() == "账号");
    // The typed text equals a key of the language tables. It must still read "Hint" after the
    // switch, so the field may translate only its hint and not its value.
    field.SetValue("Hint"); // a key, by chance
    LanguageSetting::SetCurrentLanguage(Language::English);
    game.Frames(1);
    CHECK(label.Text() == "Hint");
}
