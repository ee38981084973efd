#pragma once
#include <string>

namespace engine {
class Lifetime;
class UIInput;
} // namespace engine

/// What the player has written under this name, and neither sent nor thrown away. It is kept until the program ends, and only the
/// role that has written it gets it.
std::string& UnfinishedText(const std::string& name);

/// Keeps a longer text that the player is writing. If a lost link or another scene closes its window, the text is there again
/// when the window opens next. If she closes it herself, she begins anew. A text that belongs to a group or a couple has its
/// number in the name.
void KeepUnfinished(engine::Lifetime& shown, engine::UIInput& field, const std::string& name);
