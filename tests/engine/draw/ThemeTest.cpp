#include <doctest/doctest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/SpriteAtlas.h"
#include "engine/sound/Sound.h"
#include "tests/Game.h"

using namespace engine;

TEST_CASE("the look and the login music ship with the program and load by address without a catalog")
{
    Game game;
    const Shared<Load<SpriteAtlas>> theme = Assets::Begin<SpriteAtlas>("ui/theme");
    REQUIRE(game.Until([&] { return theme->IsDone(); }));
    const SpriteAtlas& atlas = *theme->Asset();
    for (const char* name : {"panel", "button", "button_pressed", "input", "icon_close", "icon_spinner", "new/gem", "starStone"})
        CHECK(atlas.Find(name));
    for (const auto& [name, sprite] : atlas.m_sprites) {
        CAPTURE(name);
        CHECK(sprite.m_x + sprite.m_width <= atlas.m_texture->Width());
        CHECK(sprite.m_y + sprite.m_height <= atlas.m_texture->Height());
        CHECK(sprite.m_left + sprite.m_right < sprite.m_width);
    }
    CHECK(Assets::Builtin<Texture>("ui/backdrop"));
    CHECK(Assets::Builtin<SoundClip>("Music/login")->Length() == doctest::Approx(64 * 60.0 / 104).epsilon(0.001));
}
