#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Something in a source that must be written differently.
struct Fault {
    int m_line;
    std::string m_text;
};

struct Woven {
    std::string m_text; // the source with its slots; lines stay where they were
    std::vector<std::string> m_slots; // their names: "Modules.UI.UI_BagWnd.Price(int)"
    std::vector<Fault> m_faults;
};

/// Adds a replacement slot at the opening brace of each operation whose class scripts may change, and finds what the
/// compiler would translate wrongly without a word: what it makes or destroys wrongly beside a co_await, conditions that
/// wait, and task parameters that refer to something gone.
Woven Weave(std::string_view source);
