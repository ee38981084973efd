/*
 * Checks how asset items turn folders and names into addresses, and when they report the end of a
 * load. Loading tests file small texts in a content folder, start the items, and run frames until
 * a shared counter shows the expected number of callbacks. The counter carries on through a test,
 * so each check builds on the calls before it.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

#include "client/assets/AssetItems.h"
#include "client/core/UIFlag.h"
#include "engine/ui/Localization.h"

TEST_CASE("asset items form the addresses that the content is filed under")
{
    Game game;
    struct Case {
        std::string m_formed;
        std::string_view m_wanted;
    };
    // Addresses come out in lower case with '@' between their parts. A widget loses its folders
    // and extension, and a run of slashes at the end leaves no empty part. In most items a slash
    // or backslash becomes '@', but audio and camera rig names keep their slashes. An unknown
    // timeline gets the default one.
    const Case cases[] = {
        {WidgetAssetItem(UIFlag::ui_message, UIFlag::ui_login).AddressName(), "ui_message@ui_login"},
        {WidgetAssetItem("Windows/UI_World.prefab", "a\\b/UI_Chat.prefab").AddressName(), "ui_world@ui_chat"},
        {ModelAssetItem(ModelAssetHelp::SubFolder_Char, "Anna").AddressName(), "model@character@anna"},
        {ModelAssetItem(ModelAssetHelp::SubFolder_StageWedding, "Hall").AddressName(), "model@stage@wedding@hall"},
        {EffectAssetItem("UI/Dance///", "Star").AddressName(), "effect@ui@dance@star"},
        {ImageAssetItem("Cloth", "a\\B").AddressName(), "image@cloth@a@b"},
        {AnimAssetItem("Male", "Idle").AddressName(), "animation@maleidle"}, // the slash is the caller's
        {AudioAssetItem(AudioAssetHelp::SubFolder_Music, "Songs/One").AddressName(), "audio_music@songs/one"},
        {CameraRigAssetItem("One", "A/B").AddressName(), "camera_rig@one@a/b"},
        {SceneAssetItem(SceneAssetHelp::PartySceneName).AddressName(), "scene@party_scene"},
        {PlayableAssetItem("Default1").AddressName(), "main@timeline@default1"},
        {PlayableAssetItem("unknown").AddressName(), "main@timeline@default1"},
        {NormalAssetItem("config\\t/Slots").AddressName(), "config@t@slots"},
    };
    for (const Case& one : cases)
        CHECK(one.m_formed == one.m_wanted);
}

TEST_CASE("a localised picture is the one of the language in which its item was made")
{
    Game game;
    Localization::SetLanguage("English");
    const ImageAssetItem english(ImageAssetHelp::Subfolder_Cloth, "N", true, true);
    const ImageAssetItem plain(ImageAssetHelp::Subfolder_Cloth, "N", true, false);
    // The address is fixed when the item is made, so the change to Chinese must not touch the
    // English one. Chinese itself has no prefix.
    Localization::SetLanguage("Chinese");
    CHECK(english.AddressName() == "english@image@cloth@n");
    CHECK(plain.AddressName() == "image@cloth@n");
    CHECK(ImageAssetItem(ImageAssetHelp::Subfolder_Cloth, "N", true, true).AddressName() == "image@cloth@n");
}

TEST_CASE("an item calls back once with or without an asset, and never after its release")
{
    Game game;
    Content content(game.Folder());
    content.Add("a", AssetKind::Text, "a.txt", "A");
    content.Load();
    int calls = 0;
    Owner owner;
    // The callback is bound to the owner's life, not to an item's, so a call that comes after an
    // item's release would still be counted.
    const Callback<> count = owner.GetLife()([&calls] { ++calls; });

    NormalAssetItem item("A"), missing("none");
    item.OnLoadedEvent(nullptr);
    item.Load(count);
    missing.Load(count);
    // Load must not call back before it returns; both calls, one for the asset and one for the
    // failure, come in later frames.
    CHECK(calls == 0);
    REQUIRE(game.Until([&] { return calls == 2; }));
    CHECK(item.AssetObj()->m_text == "A");
    CHECK(item.PercentComplete() == 1);
    CHECK_FALSE(missing.IsLoadComplete());
    CHECK(missing.IsFailed());
    CHECK(missing.PercentComplete() == 0);
    // The asset is already there, so the call comes at once, without a frame in between.
    item.OnLoadedEvent(count);
    CHECK(calls == 3);

    // Destroy gives up only the item's share, so the text stays readable for whoever still holds
    // it.
    const Shared<const TextAsset> kept = item.AssetObj();
    item.Destroy();
    CHECK_FALSE(item.IsLoadComplete());
    CHECK(kept->m_text == "A");
    // Released while its load is under way, the item must drop the callback: the count stays at 3.
    item.Load(count);
    item.Destroy();
    game.Frames(5);
    CHECK(calls == 3);
    item.Load(count); // an item can be used again
    {
        // The item goes out of scope with its load pending, which counts as a release too. Only
        // the other item's load may call back, which makes 4 and not 5.
        NormalAssetItem gone("A");
        gone.Load(count);
    }
    REQUIRE(game.Until([&] { return item.IsLoadComplete(); }));
    game.Frames(3);
    CHECK(calls == 4);
}

TEST_CASE("scripts are found by their files' names; two of one name are refused")
{
    Game game;
    Content content(game.Folder());
    content.Add("lua@main", AssetKind::Text, "lua/Main.txt", "print(1)", {"lua"});
    content.Add("lua@util", AssetKind::Text, "lua/Util.txt", "print(2)", {"lua"});
    content.Load();
    int calls = 0;
    Owner owner;
    LuaAssetItem scripts;
    scripts.Load();
    // The load was begun without a callback, and one that is added while it runs is still called.
    scripts.OnLoadedEvent(owner.GetLife()([&calls] { ++calls; }));
    REQUIRE(game.Until([&] { return calls == 1; }));
    CHECK(scripts.GetLua("Main")->m_text == "print(1)");
    // The name is taken from the file "Main.txt" and not from the address "lua@main", and its case
    // matters.
    CHECK_FALSE(scripts.GetLua("main"));
    CHECK(game.Logged("Lua file is not exist, name main"));

    // The address is new, but the file name is taken: folders do not tell two scripts apart.
    content.Add("lua@other", AssetKind::Text, "other/Main.txt", "print(3)", {"lua"});
    Assets::ClearCatalogs();
    content.Load();
    scripts.Load(owner.GetLife()([&calls] { ++calls; }));
    REQUIRE(game.Until([&] { return game.Logged("two scripts called 'Main'"); }));
    CHECK(calls == 1);
}
