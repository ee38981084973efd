#pragma once
#include "client/core/GameBehaviour.h"

namespace Quovella {

/// The lasting root of the dance scene. Stages and dancers stand below it; its cameras come with the rooms.
class QVDanceRoot : public GameBehaviour {
public:
    static QVDanceRoot& Singleton(); // made on first use
    static QVDanceRoot& Create();
};

} // namespace Quovella
