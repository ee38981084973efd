/*
 * Applies COMPONENT to UIPlayerManager, inside its namespace, and nothing more.
 */
#include "client/player/UIPlayerManager.h"

namespace NewPlayer {

COMPONENT(UIPlayerManager)

} // namespace NewPlayer
