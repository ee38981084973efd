/*
 * Checks that sprites and pictures change with the language and stay hidden while the right one is
 * loading. Each atlas and picture has a width of its own, so a test tells from a width alone which
 * language's version arrived. The content is loaded and the sprite loader joined before a test
 * makes its first sprite. Tests then set the language, wait until the widget is enabled or has its
 * texture, and read the width.
 */
#include "tests/engine/assets/Content.h"
#include "tests/engine/ui/Stage.h"

#include "client/assets/LocalizedArt.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/io/Files.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

namespace {

/// An interface whose atlas "Common" has an English twin with another star, and a Spanish one that is broken.
struct LocalStage : Stage {
    Content m_content{Folder()};

    LocalStage()
    {
        AddAtlas("common", "Common.json", 1);
        AddAtlas("english@common", "english/Common.json", 7);
        AddAtlas("spain@common", "spain/Common.json", 9);
        // The Spanish atlas stays listed, but its picture is gone before the content is loaded, so
        // the attempt to load it fails.
        Files::Remove(Folder() + "/spain/Common.json.png");
        m_content.Add("image@ui_bg@sky", AssetKind::Texture, "sky.png", Picture(2));
        m_content.Add("english@image@ui_bg@sky", AssetKind::Texture, "english/sky.png", Picture(3));
        m_content.Load();
        LocalizedAtlasLoader::JoinAllSprites();
    }

    static std::string Picture(int width)
    {
        const Bytes png = EncodePng(Texture(width, 1));
        return {png.begin(), png.end()};
    }

    void AddAtlas(const std::string& address, const std::string& file, int starWidth)
    {
        // The atlas names its picture relative to its own folder: "english/Common.json" gives
        // "Common.json.png". Without a slash, rfind gives npos, and adding 1 wraps it to 0, which
        // keeps the whole name.
        const std::string picture = file.substr(file.rfind('/') + 1) + ".png";
        m_content.Add(address, AssetKind::Atlas, file,
            Format(R"({ "texture": "{0}", "sprites": { "star": { "m_width": {1}, "m_height": 1 } } })", picture, starWidth));
        m_content.Add(address + "@texture", AssetKind::Texture, file + ".png", Picture(16));
    }

    UISprite& Sprite()
    {
        const auto atlas = Assets::Begin<SpriteAtlas>("common");
        // The sprite begins with the plain atlas in every language; what replaces it later is the
        // loader's doing.
        Until([&] { return atlas->IsDone(); });
        UISprite& sprite = Widget(Panel(0).Object(), {0, 0}, 1, 1);
        sprite.SetAtlas(atlas->Asset());
        sprite.SetSprite("star");
        return sprite;
    }
    static int StarWidth(const UISprite& sprite) { return sprite.Atlas()->Find("star")->m_width; }
};

} // namespace

TEST_CASE("a sprite takes its language's atlas, and keeps the old one where that cannot be had")
{
    LocalStage stage;
    Localization::SetLanguage("English");
    UISprite& sprite = stage.Sprite();
    stage.Frames(1);
    CHECK_FALSE(sprite.IsEnabled()); // no Chinese text flashes up
    REQUIRE(stage.Until([&] { return sprite.IsEnabled(); }));
    CHECK(LocalStage::StarWidth(sprite) == 7);
    // The size follows the new star too, though the widget was made 1 by 1.
    CHECK(sprite.m_width == 7);

    // The sprite hides while the Spanish atlas is tried and comes back with the English star of 7,
    // not with the 9 that the broken atlas describes.
    Localization::SetLanguage("Spain");
    CHECK_FALSE(sprite.IsEnabled());
    REQUIRE(stage.Until([&] { return sprite.IsEnabled(); }));
    CHECK(LocalStage::StarWidth(sprite) == 7);

    // With no atlas to wait for, the sprite must not be hidden even for a moment.
    Localization::SetLanguage("VN"); // which has none
    CHECK(sprite.IsEnabled());
    Localization::SetLanguage("English");
    CHECK(sprite.IsEnabled()); // known already

    sprite.Object().SetActive(false); // hidden ones follow too
    Localization::SetLanguage("Chinese");
    // No frame runs between the change and the check: both atlases are known by now, so the switch
    // is immediate.
    CHECK(LocalStage::StarWidth(sprite) == 1);
    Localization::SetLanguage("English");
    CHECK(LocalStage::StarWidth(sprite) == 7);
}

TEST_CASE("Chinese sprites stay as they are, and a localised picture is shown on its widget or surface")
{
    LocalStage stage;
    Localization::SetLanguage("Chinese");
    const UISprite& sprite = stage.Sprite();
    stage.Frames(5);
    CHECK(LocalStage::StarWidth(sprite) == 1);

    for (const auto& [language, width] : {std::pair("Chinese", 2), std::pair("English", 3)}) {
        Localization::SetLanguage(language);
        SceneObject& object = SceneObject::Create("picture", &stage.m_root);
        // The object is inactive while it is put together, so the loader has its folder and name
        // before it starts.
        object.SetActive(false);
        UITexture& picture = object.Add<UITexture>();
        LocalizedTextureLoader& loader = object.Add<LocalizedTextureLoader>();
        // A slash at the end and capitals make no difference: this pair and the "ui_bg" and "sky"
        // below lead to the same picture.
        loader.m_subFolder = "ui_bg/";
        loader.m_name = "Sky";
        object.SetActive(true);
        REQUIRE(stage.Until([&] { return static_cast<bool>(picture.MainTexture()); }));
        CHECK(picture.MainTexture()->Width() == width);

        SceneObject& wall = SceneObject::Create("wall");
        const auto material = MakeShared<Material>();
        MeshRenderer& drawn = wall.Add<MeshRenderer>();
        drawn.SetMaterials({material});
        wall.SetActive(false);
        LocalizedTextureLoader& surface = wall.Add<LocalizedTextureLoader>();
        surface.m_subFolder = "ui_bg";
        surface.m_name = "sky";
        surface.OnSettings(); // as a template does it, before anybody sees the wall
        CHECK_FALSE(drawn.IsEnabled()); // no bare wall flashes up
        REQUIRE(stage.Until([&] { return drawn.IsEnabled(); }));
        // The texture is read from the material made above, so the loader must have set it on that
        // one and not on a copy.
        CHECK(material->GetTexture("_MainTex")->Width() == width);
    }
}
