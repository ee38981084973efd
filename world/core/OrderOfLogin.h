#pragma once

namespace World {

/// Other servers send the role after its bag, its outfits and its lists. A test may let this one do so too.
struct OrderOfLogin {
    bool m_isRoleLast = false;
};

} // namespace World
