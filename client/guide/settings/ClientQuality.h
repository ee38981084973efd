#pragma once
#include "client/core/Singleton.h"

/// How finely the scene is drawn. The levels come with the settings; the engine has one until then.
class ClientQuality : public CSingleton<ClientQuality> {
public:
    void Initial() {}
};
