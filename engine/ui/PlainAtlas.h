#pragma once
#include <string_view>

#include "engine/assets/SpriteAtlas.h"

namespace engine {

/// White shapes that need no file: carets and the like. They take their colour from the sprite.
/// box, and to be sliced: round (a panel with round corners), ring (its outline), shadow (its soft surroundings);
/// disc, check, arrow (pointing down).
Shared<const SpriteAtlas> PlainAtlas();

inline constexpr std::string_view kPlainAtlas = "plain"; // its name in templates

} // namespace engine
