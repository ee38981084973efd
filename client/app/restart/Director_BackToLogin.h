#pragma once
#include "client/app/DirectorBase.h"

namespace Quovella {

/// Takes the game down and shows the login again; the taking down comes here.
class Director_BackToLogin : public DirectorBase {};

} // namespace Quovella
