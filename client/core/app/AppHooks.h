#pragma once
#include <functional>
#include <string_view>

#include "engine/base/Types.h"

enum class QVFuncJumpType : int;
enum class UIFlag : int;

namespace engine {
class ScriptValue;
}
namespace Modules::UI {
class UIWndBase;
struct OpenOptions;
} // namespace Modules::UI

/// The few calls that lead from the base to the features. The base declares them here and `app/` defines them.
namespace AppHooks {

/// Whether the window needs the city while the player is elsewhere. Then it opens there, if she agrees to leave.
bool OpensInCity(UIFlag id, const Modules::UI::OpenOptions& options);

/// Whether the jump leads into a function that the player's level has not opened yet. She is told so.
bool RefusesJump(QVFuncJumpType target);

void OnWindowShown(Modules::UI::UIWndBase& window);
void OnWindowHidden(UIFlag id);
void OnWindowFailed(UIFlag id); // It could not be loaded.
void OnAllWindowsCleaned();

/// Whether the wait mask is up.
bool IsWaiting();
/// Whether the loading screen stands.
bool IsLoading();
/// It has been up for so long that the connection counts as lost.
void OnWaitExpired();

/// Calls the handler of an answer that refuses something. If it tells the player nothing, he is told the text of this key.
void HandleRefusal(std::string_view refusal, const std::function<void()>& handle);

/// The server that is selected at the login; 0 if there is none.
engine::u32 SelectedServer();
/// Whether the player is in a room.
bool IsInRoom();

/// Returns a global table of the scripts, or nil.
engine::ScriptValue ScriptTable(std::string_view name);

} // namespace AppHooks
