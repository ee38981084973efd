#include "client/player/preview/UIPlayerManager.h"

namespace NewPlayer {

COMPONENT(UIPlayerManager)

} // namespace NewPlayer
