#pragma once
#include "client/social/chat/cells/ChatText.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

/// Returns who wrote a line. For the player's own private line that is not its sender, which names the partner.
Person SpeakerOf(const ChatInfo& line);
u32 PlayerBehind(const ChatInfo& line); // It returns 0 for a line of the system.
/// Shows "name : text", after the speaker's VIP badge if there is one. It returns the height of the text.
float ShowSpokenLine(ChatText& text, UI_VIPIcon& badge, const ChatInfo& line);

} // namespace Modules::UI
