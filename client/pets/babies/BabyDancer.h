#pragma once
#include "client/dance/dancers/IDancerController.h"

class Baby;

namespace Dance {

/// Returns a baby as a dancing figure. Its operations do nothing once the baby is gone.
Own<IDancerController> AsDancer(Baby& baby);

} // namespace Dance
