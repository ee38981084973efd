#pragma once
#include <memory>

#include "client/core/Core.h"

enum class UIFlag : int;

namespace Modules::UI {

/// The token of a window that makes way for something else. The window, with all that accompanies it, is out of sight while
/// anybody holds a token for it, and comes back with the last one. Take it when the other thing stands, not before: then a
/// load that fails costs the player nothing.
class Aside final : public Endable {
public:
    explicit Aside(UIFlag window);
    ~Aside() override { End(); }
    Aside(const Aside&) = delete;

    /// Keeps the window aside until the lifetime ends.
    static void During(Lifetime& life, UIFlag window);

    void End() override; // A second call does nothing.

private:
    UIFlag m_window; // None after the end.
};

} // namespace Modules::UI
