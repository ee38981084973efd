#pragma once
#include "client/app/DirectorBase.h"

namespace Quovella {

/// The main city; its scene comes here.
class Director_QVMainCity : public DirectorBase {};

} // namespace Quovella
