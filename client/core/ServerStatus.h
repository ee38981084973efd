/*
 * Names the server's states, numbered 0, 1, 2 and 10.
 */
#pragma once
#include "client/core/Core.h"

namespace ClientData {

ENUM(ServerStatus, u8, normal, crowded, busy, maintain = 10)

} // namespace ClientData
