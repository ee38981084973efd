#pragma once
#include "client/core/Core.h"

namespace NewPlayer {
class ICharacterCostumeFun;
}

namespace Quovella {

/// TODO(player): the skin colour and the skin textures of one character.
class SkinManager : public Owner {
public:
    explicit SkinManager(NewPlayer::ICharacterCostumeFun&) {}
    void Default() {}
    void ReApply() {}
};

} // namespace Quovella
