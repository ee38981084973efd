#pragma once
#include <string>

namespace engine {
class Lifetime;
class UIInput;
} // namespace engine

/// Keeps a longer text that the player is writing. If a lost link or another scene closes its window, the text is there again
/// when the window opens next. If she closes it herself, she begins anew.
void KeepUnfinished(engine::Lifetime& shown, engine::UIInput& field, const std::string& name);
