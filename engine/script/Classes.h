#pragma once
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/script/Type.h"

// What the running program knows of its classes. Scripts name a class and the program finds it in an object, however
// that came over the border: by its own class, a base, or a name that was only declared where it was used.

namespace engine::script {

struct Base {
    const std::type_info* m_class;
    std::ptrdiff_t m_offset; // where it lies in the whole object
    std::string m_name; // "Modules.UI.UI_BagWnd"; the engine's own have no space
    void* (*m_instance)() = nullptr; // of a part, which lies elsewhere

    std::byte* In(void* whole) const { return static_cast<std::byte*>(m_instance ? m_instance() : whole) + m_offset; }
};

/// The class itself, then its bases, nearest first, then its parts (Part.h).
const std::vector<Base>& BasesOf(const std::type_info& type);

/// The name that scripts use for a class.
std::string NameOf(const std::type_info& type);
std::string NameOf(const Type& type);
bool IsText(const Type& pointer); // a const char*
std::string Describe(const Type& type); // "a text", "UIFlag", "Modules.UI.UI_BagWnd"

/// An object as a whole: what it was made as.
struct Whole {
    void* m_object = nullptr;
    const std::type_info* m_class = nullptr; // null when nothing in the program says more than its name

    /// The part that is of this class; null when it has no such part.
    void* As(const Type& type) const;
    void* As(const std::type_info& type) const;
    void* As(std::string_view name) const; // as scripts call the class

private:
    template <class IsWanted>
    void* Part(const IsWanted& isWanted) const;
};
Whole WholeOf(const Thing& thing);

/// The full Type of a class that was only declared where it crossed, and of an enumeration by its name.
const Type* FindType(std::string_view name);
std::vector<const Type*> Enumerations();

} // namespace engine::script
