#pragma once
#include "client/core/DirectorBase.h"

namespace Quovella {

/// Shows the download of a patch, then goes to the login. Only scripts start it:
/// Quovella.Director_HotPatching.Begin().
class Director_HotPatching : public DirectorBase {
public:
    static void Begin();

    void Enter() override;

private:
    void Finished();
    void Cancelled();
};

} // namespace Quovella
