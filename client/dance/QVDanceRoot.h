#pragma once

namespace Quovella {

/// The lasting root of the dance scene. Stages and dancers come below it.
class QVDanceRoot {
public:
    static void Create() {}
};

} // namespace Quovella
