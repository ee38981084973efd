/*
 * Checks the guide characters in the running game: how they load and play their actions, that the
 * guide starts at login, and that each action has its pictures. The characters load after the call
 * that asks for them and live under a camera of their own, whose texture can be shown in a window.
 * The cases therefore wait for objects and clips by name before they look at them.
 */
#include "client/app/unused/GuiderManager.h"
#include "client/assets/AssetItems.h"
#include "client/config/app/StartupTables.h"
#include "client/guide/novice/GuiderPicture.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UITexture.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"

TEST_CASE("The guide characters take their style on arrival, play an action's clips in order and pass the time")
{
    InGame game("rich");
    GuiderManager& guiders = GuiderManager::Instance();
    // The style is set before the characters exist, so it has to be kept and applied when they
    // arrive. The bear's x of 0.25 below shows that it was.
    guiders.SetStyle(GuiderManager::Style::Both);
    guiders.TryOpenLight();
    const auto find = [](std::string_view name) { return Single<Scene>().Find(Format("Guider_Camera/{0}", name)); };
    game.Until("both characters", [&] { return find("dabai") && find("xiaohuli"); });
    const Animation& bear = find("dabai")->Need<Animation>();
    CHECK(find("dabai")->LocalPosition().x == 0.25f);

    guiders.PlayDabaiAction(GuiderActionType::Happy);
    SceneObject& shown = SceneObject::Create("Guiders", game.Seek("ui_world_up_button"));
    shown.SetLayer(shown.Parent()->Layer());
    // The characters are drawn into a texture, which is put into the interface here so that the
    // picture taken below contains them.
    shown.Add<UITexture>().SetTexture(guiders.GetTexture());
    shown.Need<UITexture>().SetSize(512, 512);
    // The clips are awaited one after another, so a clip that is left out or played out of order
    // makes its wait fail.
    for (const char* clip : {"Happy0", "Happy1", "Happy2", "Idle0"})
        game.Until(
            clip, [&] { return bear.IsPlaying(clip); }, 2);
    game.Picture("guiders");
    // Left alone, the bear must start some clip other than its idle one within the time limit.
    game.Until(
        "a pastime", [&] { return !bear.IsPlaying("Idle0") && bear.IsPlaying(); }, 8);

    guiders.SetStyle(GuiderManager::Style::OnlyXiaohuli);
    CHECK(!find("dabai")->IsActive());
    guiders.Dispose();
    game.Frames(2);
    CHECK(!Single<Scene>().Find("Guider_Camera"));
    CHECK(!GuiderManager::Instance().IsValid());
}

TEST_CASE("the guide begins at a new player's login")
{
    // The switch is set by the function given to InGame and nothing here starts the guide, so the
    // text can appear only if login does it.
    InGame game("new", [](World::Player&) { Config_t_qv_game_config::Singleton().IsOpenNoviceGuide = true; });
    game.ReadKey("novice_1_1_1");
}

TEST_CASE("the guide and the coach have a picture for every action")
{
    for (const char* character : {"guide", "coach"})
        for (int action = 0; !NameOf(static_cast<GuiderActionType>(action)).empty(); ++action) {
            const std::string address = GuiderPicture(character, static_cast<GuiderActionType>(action))->AddressName();
            CAPTURE(address);
            // An address separates its parts with "@" where the file has folders: "a@b" is looked
            // for as "a/b.png".
            CHECK(Files::Exists(Format("{0}/{1}.png", DemoContent::Folder(), Replace(address, "@", "/"))));
        }
}
