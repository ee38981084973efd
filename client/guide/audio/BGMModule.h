#pragma once
#include "client/core/IModule.h"

namespace BGM {

/// Plays music outside of dance rounds; the player comes here.
class BGMModule : public IModule {
public:
    void Dispose() {}
};

} // namespace BGM
