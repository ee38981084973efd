#pragma once
#include "client/ui/requests/Refusals.h"

namespace Modules::UI {

/// What a refusal of the server means, in the player's language. Its key is a result code or the name of a result. One without a
/// text gives a sentence that names it. A sentence that the server has written itself is shown as it is.
std::string RefusalText(std::string_view key);
std::string RefusalText(u32 code);
void TellResult(std::string_view key, Tell tell);

} // namespace Modules::UI
