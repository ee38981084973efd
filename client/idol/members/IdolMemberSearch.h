#pragma once
#include "client/core/Core.h"

enum class UIFlag : int;

namespace Modules::UI {

/// Looks for an idol group by its number and shows its members. Only the newest search counts.
class IdolMemberSearch : public Owner {
public:
    void Show(u32 groupId, UIFlag preID);
};

} // namespace Modules::UI
