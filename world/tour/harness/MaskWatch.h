#pragma once
#include <map>
#include <string>

#include "client/dance/round/ICoreGame.h"

namespace World {

/// Knows how long the wait mask and the loading screen may stay up.
class MaskWatch {
public:
    void AfterFrame(); // It throws when one of them outlasts its time.

private:
    std::map<std::string, int> m_framesUp; // By mask.
    Ref<Dance::ICoreGame> m_round;
};

} // namespace World
