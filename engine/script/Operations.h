#pragma once
#include "engine/script/Border.h"

namespace engine::script {

/// Operations that share a name: the overloads of one class.
using Overloads = std::vector<Slot*>;

/// By full name without parameters: "Modules.UI.UI_BagWnd.Price". Returns null when there is no such operation.
const Overloads* FindOperations(std::string_view name);

/// By full name, with parameters where it takes them to tell overloads apart. An error says what there is.
Slot& FindOperation(std::string_view name);

std::vector<std::string> OutermostSpaces();
/// Whether any operation is declared below this name: "Modules", "Modules.UI", "Modules.UI.UI_BagWnd".
bool IsSpace(std::string_view name);

/// Puts a function on the stack that calls whichever of these fits its arguments.
void PushFunction(lua_State* lua, const Overloads& overloads);
/// Calls exactly this body, past its slot.
int CallExactly(lua_State* lua, Slot& slot);

/// Makes the next call of the operation run its own body, although its slot is filled. Null is allowed.
void PassNext(const Slot* slot);

/// The same for the calls in this scope.
class PassedSlot {
public:
    explicit PassedSlot(const Slot* slot);
    ~PassedSlot();
    bool IsPending() const; // the body has not begun yet

private:
    const Slot* m_slot;
    const Slot* m_outer;
};

} // namespace engine::script
