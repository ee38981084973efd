#pragma once
#include "client/app/DirectorBase.h"

namespace Quovella {

/// Connects and logs in again after a lost connection; its steps come here.
class Director_ReStartGame : public DirectorBase {};

} // namespace Quovella
