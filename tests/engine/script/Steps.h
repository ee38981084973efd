#pragma once

// The same operation with a slot and without: only the first namespace has them.

namespace Modules::UI {
struct Steps {
    void Step(int number);
    unsigned m_sum = 1;
};
} // namespace Modules::UI

namespace Unscripted {
struct Steps {
    void Step(int number);
    unsigned m_sum = 1;
};
} // namespace Unscripted
