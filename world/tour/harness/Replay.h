#pragma once

namespace World {

/// A load that a touch begins races with the arrivals of the same frame. After this call the load always wins, so that a
/// run can be repeated. It lasts until the client ends.
void AwaitLoadsAfterInput();

} // namespace World
