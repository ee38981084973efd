#pragma once
#include "client/core/IModule.h"

namespace Dance {

/// Holds the running dance round; rounds come here.
class DanceModule : public IModule {};

} // namespace Dance
