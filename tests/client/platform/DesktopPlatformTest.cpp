/*
 * Has the desktop platform pick a picture through external chooser commands, then checks the
 * answer sent to a scene object and the picture stored in the data folder. A request names the
 * receiving object and operation, and PhotoAnswers on that object records the message that comes
 * back. Its text is emptied before a request and polled afterwards, because the answer may take
 * some frames. The test ends with a permission request on the same platform.
 */
#include <doctest/doctest.h>

#include "client/core/events/MessengerEventDef.h"
#include "client/platform/DesktopPlatform.h"
#include "client/platform/NativeHandle.h"
#include "client/platform/VoskSDKManager.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"
#include "engine/scene/SceneObject.h"
#include "tests/Game.h"

namespace {

struct PhotoAnswers : Component {
    bool Receive(std::string_view operation, std::string_view argument) override
    {
        m_answer = Format("{0} {1}", operation, argument);
        return true;
    }
    std::string m_answer;
};

} // namespace

TEST_CASE("the desktop stores the middle of a chosen picture at the asked size, and answers by name")
{
    Game game;
    DesktopPlatform::Install();
    Bytes pixels;
    for (int i = 0; i < 120 * 40; ++i) // white, with black sides that the square leaves out
        pixels.insert(pixels.end(), 4, i % 120 / 40 == 1 ? 255 : 0);
    const Bytes png = EncodePng(Texture(120, 40, pixels), false);
    const std::string photo = game.Folder() + "/my photo.png", letter = game.Folder() + "/letter.png";
    Files::Write(photo, std::string(png.begin(), png.end()));
    Files::Write(letter, "no picture");

    PhotoAnswers& answers = SceneObject::Create("PhotoHelp").Add<PhotoAnswers>();
    // The successful case has to stay last, since a round starts by checking that no picture is
    // stored yet. With "echo" the chooser prints the path it was given, blank included, and that
    // path counts as the choice.
    const std::pair<std::vector<std::string>, std::string> cases[] = {{{"false"}, "eResult_Cancel"},
        {{"echo", letter}, "eResult_Failed"}, {{"no-such-chooser"}, "eResult_Cancel"}, {{"echo", photo}, "eResult_Success"}};
    std::string told;
    Messenger::AddListener(MessengerEventDef::ShowMsgTipsById, answers.GetLife()([&](const std::string& key) { told += key; }));
    for (const auto& [chooser, result] : cases) {
        CHECK(!Files::Exists(Files::InData("7/head")));
        Single<DesktopPlatform>().m_choosers = {chooser};
        answers.m_answer.clear();
        NativeHandle().SetAvaterFromPhotoLibrary("PhotoHelp", "OnPicked", "7", "head", 16);
        REQUIRE(game.Until([&] { return !answers.m_answer.empty(); }));
        CHECK(answers.m_answer == "OnPicked " + result);
    }
    // The text gathers over all four rounds, so this equality also means that only one of them
    // showed a tip.
    CHECK(told == "Photo_NoChooser");
    const Shared<Texture> stored = DecodePicture(Files::Read(Files::InData("7/head")).value());
    CHECK(stored->Width() == 16);
    CHECK(stored->Height() == 16);
    // Columns 40 to 79 are white, which is exactly the middle 40 by 40 square. Any strip of the
    // sides would pull the minimum down, while 240 leaves room for rounding.
    CHECK(std::ranges::min(stored->Pixels()) > 240);

    bool isGranted = false;
    VoskSDKManager::Singleton().CheckPermissionToAndroid(
        GameConfig::Permissions::CAMERA, answers.GetLife()([&] { isGranted = true; }));
    game.Frames(1);
    CHECK(isGranted);
}
