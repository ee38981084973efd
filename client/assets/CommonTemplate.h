#pragma once
#include "client/core/Core.h"

namespace engine {
class Template;
}

namespace Common {

/// Small widgets of the package "common" that windows everywhere copy without waiting for them. They are loaded at the
/// login screen and stay for good.
class CommonTemplate {
public:
    static void Load(std::string_view name); // does nothing while it is loaded or loading
    static Shared<const Template> Get(std::string_view name); // null until it has loaded
};

} // namespace Common
