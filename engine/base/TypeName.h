#pragma once
#include <string>

namespace engine {

/// Turns the result of type_info::name() into the name as the source writes it.
std::string TypeName(const char* mangled);

} // namespace engine
