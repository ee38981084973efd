#pragma once

// The same operation with a slot and without: only the first namespace has them. Both begin a cache line, so that
// their places make no difference to their speed.

namespace Modules::UI {
struct Steps {
    [[gnu::aligned(64)]] void Step(int number);
    unsigned m_sum = 1;
};
} // namespace Modules::UI

namespace Unscripted {
struct Steps {
    [[gnu::aligned(64)]] void Step(int number);
    unsigned m_sum = 1;
};
} // namespace Unscripted
