/*
 * Demangles a type name, or copies it unchanged when that fails; the malloc'ed buffer is freed
 * here.
 */
#include "engine/base/TypeName.h"

#include <cxxabi.h>
#include <memory>

namespace engine {

std::string TypeName(const char* mangled)
{
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : mangled;
}

} // namespace engine
