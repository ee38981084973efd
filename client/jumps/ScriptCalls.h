#pragma once
#include "client/core/Core.h"

/// Calls into the windows and tables that exist only as scripts. A missing table or function is no error.
struct ScriptCalls {
    static bool Has(std::string_view table, std::string_view function);
    /// Calls the window's "Show". Without one it tells the player that the function is not open.
    static void Show(std::string_view window);
    /// Returns the function's answer. It is false if the function is missing, fails or returns anything but a flag.
    static bool Holds(std::string_view table, std::string_view function, std::optional<i32> argument = {});
};
