/*
 * Finds the operation that a script names, picks the overload that suits the values on the Lua
 * stack and runs it. A table built on first use sorts the slots of two linker sections by name,
 * and a lookup that fails in a module goes on to its parts. Calls from Lua enter at CallFitting,
 * which chooses with Fits and Distance, while CallExactly skips the choice. Both end in CallSlot,
 * which reads the arguments, enters the slot and counts what was pushed. Slot::s_passed is shared
 * state, which PassedSlot sets for a scope and then puts back.
 */
#include "engine/script/Operations.h"

#include <unordered_map>
#include <unordered_set>

#include "engine/base/Singleton.h"
#include "engine/script/Part.h"
#include "engine/script/Script.h"

// The linker defines these bounds for a section whose name is a C identifier. Being weak, they are
// null when no object file has the section, which makes the spans below empty instead of failing
// the link.
extern "C" engine::script::Slot __start_slots[] __attribute__((weak));
extern "C" engine::script::Slot __stop_slots[] __attribute__((weak));
extern "C" engine::script::Slot __start_shown[] __attribute__((weak));
extern "C" engine::script::Slot __stop_shown[] __attribute__((weak));

namespace engine::script {

namespace {

std::string_view WithoutParameters(std::string_view name) { return name.substr(0, name.find('(')); }

std::string_view ClassOf(const Slot& slot)
{
    // The parameters go first, because a type among them may have dots of its own:
    // "Modules.UI.UI_BagWnd.Price(…)" gives "Modules.UI.UI_BagWnd".
    const std::string_view name = WithoutParameters(slot.m_name);
    return name.substr(0, name.rfind('.'));
}

class OperationTable {
public:
    OperationTable()
    {
        for (Slot& slot : Slot::All())
            Add(slot);
        for (Slot& slot : Slot::Shown())
            Add(slot);
    }

    const Overloads* Find(std::string_view name) const
    {
        const auto found = m_overloads.find(name);
        return found == m_overloads.end() ? nullptr : &found->second;
    }
    const std::unordered_set<std::string_view>& Spaces() const { return m_spaces; }

private:
    void Add(Slot& slot)
    {
        if (!slot.m_name)
            return; // its head names what is not known there
        const std::string_view name = WithoutParameters(slot.m_name);
        Overloads& overloads = m_overloads[name]; // by name: the order in the section depends on the compiler
        const auto nameOf = [](const Slot* one) { return std::string_view(one->m_name); };
        // Sorted by full name, so that front() and the choice between equally good overloads are
        // the same in every build.
        overloads.insert(std::ranges::upper_bound(overloads, nameOf(&slot), {}, nameOf), &slot);
        // From the longest prefix to the shortest: "Modules.UI.UI_BagWnd.Price" adds
        // "Modules.UI.UI_BagWnd", "Modules.UI" and "Modules". A prefix that is already known ends
        // the walk, since its own prefixes came in with it.
        for (std::size_t dot = name.rfind('.'); dot != std::string_view::npos; dot = name.rfind('.', dot - 1))
            if (!m_spaces.insert(name.substr(0, dot)).second)
                break;
    }

    // The keys here and in m_spaces are views into the slots' names, which must outlive the table.
    std::unordered_map<std::string_view, Overloads> m_overloads;
    std::unordered_set<std::string_view> m_spaces;
};

/// Never changes: the program is what it is.
const OperationTable& Operations()
{
    static const OperationTable table;
    return table;
}

std::string NamesOf(const Overloads& overloads)
{
    std::string names;
    for (const Slot* slot : overloads)
        names += (names.empty() ? "" : " or ") + std::string(slot->m_name);
    return names;
}

int FirstArgument(const Slot& slot) { return slot.m_signature->m_hasSelf ? 2 : 1; }

bool Fits(lua_State* lua, const Slot& slot)
{
    // With an object in front, three values on the stack are 3 - 2 + 1 = 2 arguments. Too many are
    // refused here; whether a missing one is acceptable is up to the parameter's type.
    const int first = FirstArgument(slot);
    if (lua_gettop(lua) - first + 1 > slot.m_signature->m_count)
        return false;
    for (int i = 0; i < slot.m_signature->m_count; ++i)
        if (!Fits(lua, first + i, *slot.m_signature->m_parameters[i]))
            return false;
    return true;
}

/// Of several that fit, the one that leaves least out is best, then the one that makes fewest whole numbers fractions.
std::pair<int, int> Distance(lua_State* lua, const Slot& slot)
{
    int fractions = 0;
    for (int i = 0; i < slot.m_signature->m_count; ++i) {
        const Type& type = *slot.m_signature->m_parameters[i];
        const bool isFraction = type.m_form == Form::Number && (type.m_kind == NumberKind::F32 || type.m_kind == NumberKind::F64);
        fractions += isFraction && lua_isinteger(lua, FirstArgument(slot) + i);
    }
    // Pairs compare by count first. For one whole number, a single integer parameter gives {1, 0},
    // a single F32 gives {1, 1} and two integer parameters give {2, 0}, so the first wins.
    return {slot.m_signature->m_count, fractions};
}

void* SelfOf(lua_State* lua, const Slot& slot)
{
    const Held* held = HeldAt(lua, 1);
    if (held)
        held->Check();
    void* self = held ? held->m_whole.As(ClassOf(slot)) : nullptr;
    if (!self)
        throw ScriptError(Format("{0}: wanted a {1} first, got {2}", slot.m_name, ClassOf(slot), Describe(lua, 1)));
    return self;
}

/// Parameters are counted as the operation's name lists them, without the object on which it is called.
std::string NameOfArgument(const Slot& slot, int index)
{
    // Such a slot gets its object as parameter 0, so parameter 1 is "argument 1" to the script.
    // Without an object, parameter 0 is. The caller has at least one parameter when it asks.
    const bool hasObject = !slot.m_signature->m_hasSelf && Describe(*slot.m_signature->m_parameters[0]) == ClassOf(slot);
    return index == 0 && hasObject ? "the object" : Format("argument {0}", index + (hasObject ? 0 : 1));
}

int CallSlot(lua_State* lua, const Slot& slot, bool isExact)
{
    const Signature& signature = *slot.m_signature;
    void* const self = signature.m_hasSelf ? SelfOf(lua, slot) : nullptr;
    // Owns the converted values until the outputs have been pushed; the pointers in arguments lead
    // into it.
    std::vector<std::shared_ptr<void>> kept;
    std::vector<void*> arguments;
    for (int i = 0; i < signature.m_count; ++i) {
        try {
            kept.push_back(Read(lua, FirstArgument(slot) + i, *signature.m_parameters[i]));
        } catch (const ScriptError& error) {
            throw ScriptError(Format("{0}: {1}: {2}", slot.m_name, NameOfArgument(slot, i), error.what()));
        }
        arguments.push_back(kept.back().get());
    }

    // Taken after the arguments are read, so that the difference at the end counts the result and
    // the outputs and nothing else.
    const int top = lua_gettop(lua);
    // A null slot matters too: it hides a mark set by an outer scope from this call.
    const PassedSlot passed(isExact && slot.m_replacement ? &slot : nullptr);
    Entry entry(lua, self, arguments.data(), isExact);
    try {
        slot.m_enter(entry);
    } catch (const std::exception& error) {
        if (HasTrace(error.what())) // a script that it called has failed, and says where
            throw;
        throw ScriptError(Format("{0}: {1}", slot.m_name, error.what()));
    }
    // The mark is still unused, and the end of this scope withdraws it, so the task on top of the
    // stack has to remember the slot itself.
    if (passed.IsPending()) // a task: its body has yet to begin
        if (Held* task = HeldAt(lua, -1))
            task->m_passed = &slot;
    // Outputs follow the result in the order of the parameters: one result and two outputs return
    // three values.
    for (int i = 0; i < signature.m_count; ++i)
        if (signature.IsOutput(i))
            Push(lua, {arguments[static_cast<std::size_t>(i)], signature.m_parameters[i]});
    return lua_gettop(lua) - top;
}

} // namespace

std::span<Slot> Slot::All() { return {__start_slots, __stop_slots}; }
std::span<Slot> Slot::Shown() { return {__start_shown, __stop_shown}; }
bool Slot::IsReplaceable() const { return this >= __start_slots && this < __stop_slots; }

// Nothing restores the former value here, unlike in PassedSlot.
void PassNext(const Slot* slot) { Slot::s_passed = slot; }

// Keeping the outer mark lets these scopes nest, provided that they end in reverse order.
PassedSlot::PassedSlot(const Slot* slot) : m_slot(slot), m_outer(std::exchange(Slot::s_passed, slot)) {}
PassedSlot::~PassedSlot() { Slot::s_passed = m_outer; }
bool PassedSlot::IsPending() const { return m_slot && Slot::s_passed == m_slot; }

void Entry::Put(Thing result, void (*free)(void*)) { Push(m_lua, result, free); }

void Entry::RefuseToMake(const Type& type)
{
    throw ScriptError(Format("scripts cannot make a {0}: it belongs to an owner", Describe(type)));
}

const Overloads* FindOperations(std::string_view name)
{
    const Overloads* found = Operations().Find(name);
    // A name without a dot gives its full length here, so that substr(dot) below is empty instead
    // of throwing.
    const std::size_t dot = std::min(name.rfind('.'), name.size());
    // The whole's own operation goes before those of its parts, and among parts the first that has
    // the name wins. For PartOf<ClientPlayer, Purse>, an operation missing in ClientPlayer is
    // looked up under Purse.
    for (const Part& part : Part::All())
        if (!found && NameOf(*part.m_whole) == name.substr(0, dot))
            found = Operations().Find(NameOf(*part.m_class) + std::string(name.substr(dot)));
    return found;
}

/// A module whose operations all belong to its parts is one, too.
bool IsSpace(std::string_view name)
{
    return Operations().Spaces().contains(name) ||
           std::ranges::any_of(Part::All(), [&](const Part& part) { return NameOf(*part.m_whole) == name; });
}

} // namespace engine::script

namespace engine {

std::vector<std::string> Script::ReplacedOperations(Owner& object, std::string_view operation)
{
    std::vector<std::string> names;
    for (const script::Base& base : script::BasesOf(typeid(object)))
        if (const script::Overloads* overloads = script::FindOperations(Format("{0}.{1}", base.m_name, operation)))
            for (const script::Slot* slot : *overloads)
                if (slot->m_replacement)
                    names.emplace_back(slot->m_name);
    return names;
}

} // namespace engine

namespace engine::script {

std::vector<std::string> OutermostSpaces()
{
    std::vector<std::string> outermost;
    for (const std::string_view space : Operations().Spaces())
        if (space.find('.') == std::string_view::npos)
            outermost.emplace_back(space);
    return outermost;
}

Slot& FindOperation(std::string_view name)
{
    const Overloads* overloads = FindOperations(WithoutParameters(name));
    if (!overloads)
        throw ScriptError(Format("there is no operation {0}", name));
    if (overloads->size() == 1 && name == WithoutParameters(name))
        return *overloads->front();
    // Compares from the last dot before the parameters, "Price(…)", because a slot found through a
    // part has another class in its name. A bare name matches just an overload that lists no
    // parameters.
    for (Slot* slot : *overloads)
        if (std::string_view(slot->m_name).ends_with(name.substr(name.rfind('.', name.find('(')) + 1)))
            return *slot;
    throw ScriptError(Format("{0} could be {1}", name, NamesOf(*overloads)));
}

namespace {

/// What the engine shows of its classes takes its object as the first argument.
bool TakesObject(lua_State* lua, const Slot& slot)
{
    return !slot.IsReplaceable() && slot.m_signature->m_count > 0 && Fits(lua, 1, *slot.m_signature->m_parameters[0]);
}

int CallFitting(lua_State* lua)
{
    const Overloads& overloads = *static_cast<const Overloads*>(lua_touserdata(lua, lua_upvalueindex(1)));
    const Signature& head = *overloads.front()->m_signature;
    // For a static operation with two parameters, obj:F(a, b) leaves three values, so the object
    // goes. The first overload decides this for the whole set.
    if (!head.m_hasSelf && HeldAt(lua, 1) && lua_gettop(lua) == head.m_count + 1 && !TakesObject(lua, *overloads.front()))
        lua_remove(lua, 1); // As in C++, an object may stand before a static operation.
    // A lone overload is not tested for fit, so that the error from CallSlot can name the argument
    // that is wrong.
    if (overloads.size() == 1)
        return CallSlot(lua, *overloads.front(), false);
    const Slot* fitting = nullptr;
    // The strict comparison leaves a tie to the overload that comes first by name.
    for (const Slot* slot : overloads)
        if (Fits(lua, *slot) && (!fitting || Distance(lua, *slot) < Distance(lua, *fitting)))
            fitting = slot;
    if (fitting)
        return CallSlot(lua, *fitting, false);
    std::string given;
    for (int i = 1; i <= lua_gettop(lua); ++i)
        given += (i == 1 ? "" : ", ") + Describe(lua, i);
    throw ScriptError(Format("wanted {0}, got ({1})", NamesOf(overloads), given));
}

} // namespace

void PushFunction(lua_State* lua, const Overloads& overloads)
{
    // Lua keeps the bare address, so the list must outlive the closure. Lists in the operation
    // table do, as it is never changed or freed while scripts run.
    lua_pushlightuserdata(lua, const_cast<Overloads*>(&overloads));
    lua_pushcclosure(lua, Guarded<CallFitting>, 1);
}

int CallExactly(lua_State* lua, Slot& slot) { return CallSlot(lua, slot, true); }

} // namespace engine::script
