#pragma once

namespace Modules::UI {

/// Shows or hides what accompanies a room's own window: the chat, the upper buttons, the stick, the common controls and the
/// plates above the heads. Companions that are closed stay so.
void ShowRoomHud(bool isShown);

} // namespace Modules::UI
