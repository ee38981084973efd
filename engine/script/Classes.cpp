/*
 * Works out from C++ runtime type information which classes an object consists of, where each lies
 * in it and what scripts call them. BasesOf walks the ABI's type records once per class and keeps
 * the list, and NameOf and the Whole::As lookups search that list. A second table, gathered on
 * first use from the signatures of operations and from the records, leads from a readable name to
 * a full Type. WholeOf needs it when a type was only declared where it crossed, before it can find
 * what the object was made as.
 */
#include "engine/script/Classes.h"

#include <cxxabi.h>
#include <typeindex>
#include <unordered_map>
#include <unordered_set>

#include "engine/base/Singleton.h"
#include "engine/base/Text.h"
#include "engine/base/TypeName.h"
#include "engine/script/Part.h"
#include "engine/script/Record.h"

// The linker defines these two as the bounds of the section named parts. They are weak so that a
// program with no parts still links; both addresses are then null and Part::All is an empty span.
extern "C" const engine::script::Part __start_parts[] __attribute__((weak));
extern "C" const engine::script::Part __stop_parts[] __attribute__((weak));

namespace engine::script {

namespace {

std::string ReadableName(const char* mangled)
{
    const std::string readable = engine::Replace(TypeName(mangled), "::", ".");
    // The engine's own prefix goes: engine::script::Type becomes engine.script.Type, then
    // script.Type.
    return readable.starts_with("engine.") ? readable.substr(7) : readable;
}

/// As the compiler wrote it. A pointer's name is a P before that of what it points to.
std::string_view MangledName(const Type& type) { return type.m_isKnown ? type.m_class->name() : type.m_class->name() + 1; }

struct ClassTable {
    std::unordered_map<std::type_index, std::vector<Base>> m_bases;
};

// The C++ ABI keeps with every class where its bases are.
void AddBases(const std::type_info& type, std::ptrdiff_t offset, std::vector<Base>& bases)
{
    // The class goes in before its bases, so front() of a finished list is the class itself.
    bases.push_back({&type, offset, ReadableName(type.name())});
    if (const auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type)) {
        // This ABI record stands for one public, non-virtual base at offset zero, so the offset
        // passes on unchanged.
        AddBases(*single->__base_type, offset, bases);
    } else if (const auto* several = dynamic_cast<const abi::__vmi_class_type_info*>(&type)) {
        for (unsigned i = 0; i < several->__base_count; ++i) {
            // Offsets add up on the way down: a base 8 bytes into one that lies at 16 is entered
            // at 24. Virtual bases are left out, because their distance is not fixed but depends
            // on the whole object.
            const abi::__base_class_type_info& base = several->__base_info[i];
            if (!base.__is_virtual_p())
                AddBases(*base.__base_type, offset + base.__offset(), bases);
        }
    }
}

/// Every type that an operation's head names, by its readable name.
class TypeTable {
public:
    TypeTable()
    {
        for (const Slot& slot : Slot::All())
            Add(*slot.m_signature);
        for (const Slot& slot : Slot::Shown())
            if (slot.m_signature)
                Add(*slot.m_signature);
        for (const Record& record : Record::All())
            Add(record.m_type);
        // Only the walk needs this set; lookups use m_types alone.
        m_seen.clear();
    }

    const Type* Find(std::string_view name) const
    {
        const auto found = m_types.find(std::string(name));
        return found == m_types.end() ? nullptr : found->second;
    }

    std::vector<const Type*> Enumerations() const
    {
        std::vector<const Type*> found;
        for (const auto& [name, type] : m_types)
            if (type->m_names)
                found.push_back(type);
        return found;
    }

private:
    void Add(const Signature& signature)
    {
        Add(signature.m_result);
        for (int i = 0; i < signature.m_count; ++i)
            Add(signature.m_parameters[i]);
    }
    void Add(const Type* type)
    {
        // Types can refer to one another in a circle. Marking a type before going into its content
        // ends the recursion.
        if (!type || !m_seen.insert(type).second)
            return;
        Add(type->m_content);
        if (type->m_callback)
            Add(*type->m_callback->m_signature);
        if (type->m_isKnown && type->m_class)
            m_types.emplace(ReadableName(type->m_class->name()), type);
    }

    std::unordered_set<const Type*> m_seen;
    std::unordered_map<std::string, const Type*> m_types;
};

} // namespace

std::span<const Part> Part::All() { return {__start_parts, __stop_parts}; }

const std::vector<Base>& BasesOf(const std::type_info& type)
{
    // An empty list means not built yet, as a built one holds at least the class. The reference
    // stays good when other classes are added, since an unordered_map does not move its elements.
    std::vector<Base>& bases = Single<ClassTable>().m_bases[type];
    if (!bases.empty())
        return bases;
    AddBases(type, 0, bases);
    for (const script::Part& part : script::Part::All())
        if (*part.m_whole == type)
            bases.push_back({part.m_class, 0, ReadableName(part.m_class->name()), part.m_instance});
    return bases;
}

std::string NameOf(const std::type_info& type) { return BasesOf(type).front().m_name; }
std::string NameOf(const Type& type) { return ReadableName(std::string(MangledName(type)).c_str()); }

bool IsText(const Type& pointer)
{
    return pointer.m_content->m_form == Form::Number && pointer.m_content->m_kind == KindOf<char>();
}

std::string Describe(const Type& type)
{
    // Indexed by the number of the NumberKind, so the order here must follow that enumeration.
    static constexpr const char* kNumbers[] = {"a flag", "a number from 0 to 255", "a small number", "a number from 0 to 65535",
        "a small number", "a whole number from 0", "a whole number", "a whole number", "a whole number", "a number", "a number"};
    switch (type.m_form) {
    case Form::Number: return type.m_class ? NameOf(type) : kNumbers[static_cast<int>(type.m_kind)];
    case Form::Text:
    case Form::View: return "a text";
    case Form::Floats: return "a vector or colour";
    case Form::Any:
    case Form::Thing: return "a value";
    case Form::Pointer: return IsText(type) ? "a text" : Describe(*type.m_content);
    case Form::Handle: return Describe(*type.m_content);
    case Form::List: return "a list of " + Describe(*type.m_content);
    case Form::Map: return "a list of pairs";
    case Form::Callback: return "a function";
    case Form::Task: return "a task";
    case Form::Script:
    case Form::Arguments: return "a value";
    case Form::Object: return NameOf(type);
    }
    return {};
}

namespace {

const TypeTable& Types()
{
    static const TypeTable table; // the program's types never change
    return table;
}

} // namespace

const Type* FindType(std::string_view name) { return Types().Find(name); }
std::vector<const Type*> Enumerations() { return Types().Enumerations(); }

template <class IsWanted>
void* Whole::Part(const IsWanted& isWanted) const
{
    // The first match wins, which makes the nearest class the answer. Without a class there is
    // nothing to search and the result is null.
    if (m_class)
        for (const Base& base : BasesOf(*m_class))
            if (isWanted(base))
                return base.In(m_object);
    return nullptr;
}

void* Whole::As(const std::type_info& type) const
{
    return Part([&](const Base& base) { return *base.m_class == type; });
}
void* Whole::As(const Type& type) const
{
    // Compared as text, because a type that was only declared has just the type_info of a pointer
    // to it.
    return Part([&](const Base& base) { return base.m_class->name() == MangledName(type); });
}
void* Whole::As(std::string_view name) const
{
    return Part([&](const Base& base) { return base.m_name == name; });
}

Whole WholeOf(const Thing& thing)
{
    const Type* type = thing.m_type;
    if (!type->m_isKnown) {
        type = FindType(NameOf(*type));
        if (!type)
            return {thing.m_value, nullptr};
    }
    if (!type->m_isPolymorphic)
        return {thing.m_value, type->m_class};
    // Any object with virtual operations begins with what says its class.
    const Owner* object = static_cast<const Owner*>(thing.m_value);
    // The cast to void gives the start of the most derived object, from which the offsets in
    // BasesOf count. The value must not be null, as typeid would throw std::bad_typeid.
    return {const_cast<void*>(dynamic_cast<const void*>(object)), &typeid(*object)};
}

} // namespace engine::script
