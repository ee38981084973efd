#include "client/ui/requests/Ask.h"

namespace Modules::UI {

void TellCode(u32 code, Tell tell) { TellKey(std::to_string(code), tell); }

} // namespace Modules::UI
