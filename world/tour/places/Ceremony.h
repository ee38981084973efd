#pragma once
#include "world/tour/Chapter.h"

namespace World {

/// Waits until the film of a ceremony, which is a wedding or a party's, has come to this second.
void UntilFilmed(Finger& finger, double second);
/// A station that waits for such a moment.
Station Filmed(const char* name, const char* what, double second);

} // namespace World
