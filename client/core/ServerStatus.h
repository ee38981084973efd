#pragma once
#include "engine/base/Enum.h"

namespace ClientData {

ENUM(ServerStatus, u8, normal, crowded, busy, maintain = 10)

} // namespace ClientData
