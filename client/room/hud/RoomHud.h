#pragma once

namespace Modules::UI {

/// Shows or hides what accompanies a room's own window: the chat, the upper buttons, the stick, the common controls and the
/// plates above the heads. Companions that are closed stay so. The menu of a figure closes, and does not come back.
void ShowRoomHud(bool isShown);

} // namespace Modules::UI
