#pragma once
#include <string>
#include <vector>

namespace engine {
class SceneObject;
}

namespace World {

/// Names what is wrong with the avatars of the open room, in a sentence for each fault. It returns nothing if all is well, or if
/// no room is open. What every room promises:
///
///   - Everybody does one thing: avatar, record and server's messages agree about it.
///   - The local player can always go on: he walks, or a control in reach leads back to that.
///   - Whoever is in the room is seen there.
///   - Each companion is there once, and beside its person.
///   - Nothing of anybody who has left remains.
///
/// Between two activities an avatar may be neither here nor there for a few seconds, so ask when all has come to rest.
std::vector<std::string> BrokenPromises();

/// The control that ends what the local player does now, or his child's view. It is null if he walks, if only time ends it, or if
/// it is out of reach.
/// Only a touch shows whether it answers, so testers touch it.
engine::SceneObject* WayBack();

} // namespace World
