#pragma once
#include "engine/draw/TextLayout.h"

namespace engine {

/// The opposite of CaretPlace: the byte before which a caret is nearest to this place. It stands in no emoji.
std::size_t NearestCaret(std::string_view text, const TextStyle& style, const Vec2& place);

} // namespace engine
