#pragma once
#include "client/core/Core.h"

namespace Modules::UI {

/// How the player learns of a refusal: by a tip, by a box with an OK button, or not at all.
enum class Tell : u8 { Tip, Box, Silent };

void TellText(std::string_view text, Tell tell);
void TellKey(std::string_view key, Tell tell);

/// One reason to refuse an action. A condition that is safe only after the earlier ones is written as a lambda.
struct Refusal {
    Refusal(bool holds, std::string_view key, Tell tell = Tell::Tip) : m_holds(holds), m_key(key), m_tell(tell) {}
    template <std::invocable Condition>
    Refusal(Condition condition, std::string_view key, Tell tell = Tell::Tip)
        : m_condition(std::move(condition)), m_key(key), m_tell(tell)
    {}

    bool m_holds = false;
    std::function<bool()> m_condition;
    std::string_view m_key;
    Tell m_tell;
};

/// Goes through the reasons in order, tells the player the first one that holds, and returns whether one did:
///   if (Refused({{!room, "Room_Gone"}, {[&] { return room->IsFull(); }, "Room_Full", Tell::Box}})) return;
[[nodiscard]] bool Refused(std::initializer_list<Refusal> reasons);

} // namespace Modules::UI
