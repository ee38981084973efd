#pragma once
#include "client/core/Core.h"

namespace GMClient::Network {

/// Every message has an id: its family times 256 plus its place there. Peers know the numbers, logs show the names. The names
/// stand beside the messages, in an enumeration for each family, such as ChatMsgType.
enum class GameMsgType : u16 {};

/// The enumerations of all families as one, so that NameOf knows every id.
std::string_view EnumText(GameMsgType);

} // namespace GMClient::Network
