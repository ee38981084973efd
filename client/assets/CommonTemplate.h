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
    static void Load(std::string_view name); // nothing while it is there or under way
    static Shared<const Template> Get(std::string_view name); // none until it is there
};

} // namespace Common
