#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

namespace engine {

/// A fault in a layout. The text begins with the file and the line.
class LayoutError : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

/// With notes, each object of the tree has a member "note" with its source line and what the gallery shows on it.
enum class LayoutNotes : bool { Without, With };

bool IsLayout(std::string_view text);

/// Expands a layout (docs/layouts.md) into the tree of a Template, whose root gets the given name. It depends only on
/// the text and the built-in kit, so any thread may call it. It throws a LayoutError.
Json ExpandLayout(std::string_view name, std::string_view text, LayoutNotes notes = LayoutNotes::Without);

/// Returns a line for each unknown component, setting or binding in the tree, and for each value of the wrong type.
/// It creates components, so only the main thread may call it.
std::vector<std::string> CheckSettings(const Json& tree);

} // namespace engine
