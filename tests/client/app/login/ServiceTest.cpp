/*
 * Drives two windows through the running client: one sends a suggestion to a web page, the other
 * shares a picture of the screen. A LoginScreen supplies the client and the web server whose
 * answers a test can spoil, and frames must be run between an action and its check because windows
 * and answers take time to come. The sharing test feeds the client a role message directly and
 * records what is handed to the platform.
 */
#include "tests/client/app/login/LoginScreen.h"

#include <doctest/doctest.h>

#include "client/app/script/ScriptManager.h"
#include "client/core/app/GameApp.h"
#include "client/net/CGameClient.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/ui/message/touch/UI_TouchEff.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/share/UI_CommonShareWnd.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"
#include "engine/ui/UITexture.h"

using namespace engine;
using namespace Modules::UI;
using Quovella::QVUIRoot;

TEST_CASE("a suggestion that could not be sent stays in its window")
{
    LoginScreen screen;
    screen.m_world.Data().Trouble("/feedback/post", {.m_status = 500});
    UIManager::Open(UIFlag::ui_service);
    REQUIRE(screen.Until([] { return UIManager::IsUIShowing(UIFlag::ui_service); }));
    screen.Frames(3);
    // Yields true just when the tip appeared and the window is still open, so a true result means
    // that the suggestion was refused or lost, and a false one alone does not prove success.
    const auto send = [&](std::string_view text, std::string_view tip) {
        screen.Find("ui_service/m_InputSuggestion").Get<UIInput>()->SetValue(text);
        screen.Touch("ui_service/m_ButtonCommit");
        return screen.Tells(tip) && UIManager::IsUIShowing(UIFlag::ui_service);
    };
    CHECK(send("", "You haven't written anything!"));
    CHECK(send("More lanterns!", "Your message couldn't be sent. Please try again later!"));
    CHECK(screen.TextOf("ui_service/m_LabelCount") == "14/300");
    CHECK(screen.Find("ui_service/m_InputSuggestion").Get<UIInput>()->Value() == "More lanterns!");

    screen.m_world.Data().Mend("/feedback/post");
    // A single blank is not taken for an empty text. The window closes here, which makes send
    // false; the next line then proves that the blank itself went out, because the last request
    // before it carried "More lanterns!".
    CHECK_FALSE(send(" ", "Thank you! Your message is on its way."));
    CHECK(screen.m_world.Data().Requests("/feedback/post").back().Field("message") == " ");
}

TEST_CASE("sharing is offered where the server allows it, and captures the screen without its own button")
{
    LoginScreen screen;
    RecordingPlatform platform;
    Lifetime shown;
    // Without a role there are no switches yet, so this call must show nothing. The identical call
    // further down succeeds once function 8 is listed.
    UI_CommonShareWnd::CreateUI(shown, UIFlag::ui_wedding);
    screen.Frames(5);
    REQUIRE_FALSE(UIManager::IsUIShowing(UIFlag::ui_common_share));

    RoleSwitches switches;
    switches.m_listFunction = {8};
    GameMsg_S2C_CreateRoleSuc role;
    RoleAttribute attribute;
    attribute.m_nModelIndex = 1;
    role.m_RolePacketDatas[std::string(RoleAttribute::kPacket)] = ToBytes(attribute);
    role.m_RolePacketDatas[std::string(RoleSwitches::kPacket)] = ToBytes(switches);
    // The message enters the client as if it had been received, with both packets stored under
    // their own names, and leads on to the city.
    CGameClient::Singleton().Receive(role.ToFrame());
    REQUIRE(screen.ComesTo("MainCityOffline"));
    REQUIRE(screen.Until([&] { return !screen.IsSeen("UI_Loading/m_Root"); }));
    UI_CommonShareWnd::CreateUI(shown, UIFlag::ui_wedding);
    REQUIRE(screen.Until([] { return UIManager::IsUIShowing(UIFlag::ui_common_share); }));
    screen.Frames(2);
    SceneObject& button = screen.Find("ui_common_share/btnShare");
    CHECK(Vec2(button.LocalPosition()) == Vec2(530, -300));

    const SceneObject& logo = screen.Find("ui_common_share/txShareLogo");
    // The logo's picture and the touch effect may arrive later than the window. Both must exist
    // before the press, or their hiding could not be tested and the reference below would have
    // nothing to refer to.
    REQUIRE(screen.Until(
        [&] { return logo.Get<UITexture>()->MainTexture() && UI_TouchEff::Ins()->Object().FindBelow("UIFX_Touch"); }));
    const SceneObject& spark = *UI_TouchEff::Ins()->Object().FindBelow("UIFX_Touch");

    World::Finger::Press(World::Finger::PlaceOf(button)); // The button is hidden for one frame only.
    World::Finger::Release(World::Finger::PlaceOf(button));
    screen.Frames(1);
    CHECK_FALSE(button.IsActive());
    CHECK(screen.IsSeen("ui_common_share/txShareLogo"));
    CHECK(glm::distance(Vec2(QVUIRoot::Singleton().UICamera()->WorldToScreen(logo.Position())), Vec2(190, 720 - 75)) < 1);
    REQUIRE(screen.Until([&] { return button.IsActive(); }));
    CHECK_FALSE(spark.IsActive());
    CHECK_FALSE(screen.IsSeen("ui_common_share/txShareLogo"));
    // A missing file becomes an empty text, so the test stops at the check of the picture instead
    // of reading a value that is not there.
    const Shared<Texture> picture = DecodePicture(Files::Read(Files::InData("CutImage.png")).value_or(""));
    REQUIRE(picture);
    CHECK(picture->Width() == 1280);
    // Just the end is compared, since other platform calls may have been recorded earlier.
    CHECK(platform.TakeCalls().ends_with(Format("share(i16 2, '{0}') ", Files::InData("CutImage.png"))));

    ScriptManager::Singleton().LuaEnv()->Run("VoskSDKManager.BroadcastShareListener()", "test");
    CHECK(screen.m_tip == "Shared!");
}
