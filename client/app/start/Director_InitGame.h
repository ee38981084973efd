#pragma once
#include "client/app/DirectorBase.h"

namespace Quovella {

/// The start of the client; update information, version gate, catalog and first patch come here.
class Director_InitGame : public DirectorBase {};

} // namespace Quovella
