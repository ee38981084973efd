/*
 * Hosts one Lua state and carries values between it and C++. The constructor opens the libraries,
 * sets the global functions and then runs the prelude, which gets the other host functions in a
 * table. C++ keeps a Lua value as a ScriptValue, a shared key into the state's registry; to use
 * one, the code pushes it on the stack under a StackTop and works there. The registry also holds
 * each replacing function under the address of its slot, while the slot points back to its Script.
 * That is why the destructor detaches values and slots before it closes the state.
 */
#include "engine/script/Script.h"

#include "engine/script/Objects.h"
#include "engine/script/Operations.h"
#include "engine/script/Prelude.h"

namespace engine {

using namespace script;

namespace {

// ---- What the prelude and the scripts ask the host for

std::string TextAt(lua_State* lua, int index)
{
    // The text is copied out before the converted value that Read returned goes away at the end of
    // the statement.
    return *static_cast<const std::string*>(Read(lua, index, TypeOf<std::string>::kType).get());
}

int PushOperation(lua_State* lua)
{
    const Overloads* overloads = FindOperations(TextAt(lua, 1));
    if (!overloads)
        return 0;
    PushFunction(lua, *overloads);
    return 1;
}

int IsSpaceName(lua_State* lua)
{
    lua_pushboolean(lua, IsSpace(TextAt(lua, 1)));
    return 1;
}

int PushSpaces(lua_State* lua)
{
    const std::vector<std::string> spaces = OutermostSpaces();
    Push(lua, {AddressOf(spaces), &TypeOf<std::vector<std::string>>::kType});
    return 1;
}

int PushEnumeration(lua_State* lua)
{
    const Type* type = FindType(TextAt(lua, 1));
    if (!type || !type->m_names)
        return 0;
    lua_newtable(lua);
    for (const EnumTable::Entry& entry : type->m_names().Entries()) {
        lua_pushlstring(lua, entry.m_name.data(), entry.m_name.size());
        // One copy of the name becomes the value under the number, the other stays as the key for
        // the way back. An entry A of value 3 gives t[3] = "A" and t["A"] = 3. Where two names
        // share a number, both lead to it, but the number leads to the later one.
        lua_pushvalue(lua, -1);
        lua_rawseti(lua, -3, entry.m_value);
        lua_pushinteger(lua, entry.m_value);
        lua_rawset(lua, -3);
    }
    return 1;
}

/// Null, and a line in the log, where there is no such operation to replace.
Slot* FindReplaceable(lua_State* lua, const std::string& name)
{
    try {
        if (Slot& slot = FindOperation(name); slot.IsReplaceable())
            return &slot;
        // Caught just below, so an operation that may not be replaced ends like a failed lookup:
        // one line in the log and null.
        throw ScriptError(Format("{0} belongs to the engine and cannot be replaced", name));
    } catch (const ScriptError& error) {
        Log::Error("a hotfix is left out: {0}", WithPlace(lua, error.what()));
        return nullptr;
    }
}

/// hotfix(name, function): the function stands in for the operation from now on; nil lets it run again. One patch serves clients
/// of several versions, so an operation that this one lacks does not keep the rest of the patch from them.
int Hotfix(lua_State* lua)
{
    const std::string name = TextAt(lua, 1);
    // This comes before the lookup, so a wrong second argument is an error even where the client
    // lacks the operation.
    if (!lua_isnoneornil(lua, 2) && !lua_isfunction(lua, 2))
        throw ScriptError(Format("{0}: wanted a function, got {1}", name, Describe(lua, 2)));
    Slot* const slot = FindReplaceable(lua, name);
    if (!slot)
        return 0;
    // Makes a missing second argument an explicit nil and drops extra ones, so that the value to
    // store is on top for lua_rawsetp.
    lua_settop(lua, 2);
    slot->m_replacement = lua_isnil(lua, 2) ? nullptr : &Script::Of(lua);
    // PushCall fetches the function by this same key, so the entry and m_replacement must change
    // together. Storing nil removes the entry, and the old function can be collected.
    lua_rawsetp(lua, LUA_REGISTRYINDEX, slot);
    return 0;
}

/// call(name, …): exactly this body, whatever replaces or overrides it.
int CallBody(lua_State* lua)
{
    Slot& slot = FindOperation(TextAt(lua, 1));
    // Without the name, the operation's own arguments begin at index 1.
    lua_remove(lua, 1);
    return CallExactly(lua, slot);
}

/// run(function, object): the function may wait. It ends with the object, or with the scripts when there is none.
int RunTask(lua_State* lua)
{
    const ScriptValue function = StackValue::Take(lua, 1);
    const Held* held = HeldAt(lua, 2);
    // A held object that has no owner counts as no object here, and the task then lives as long as
    // the scripts.
    Lifetime& life = held && held->m_owner ? held->m_owner->GetLife() : Script::Of(lua).GetLife();
    life.Run(Script::AsTask(function));
    return 0;
}

void OpenLibraries(lua_State* lua)
{
    static constexpr luaL_Reg kLibraries[] = {{LUA_GNAME, luaopen_base}, {LUA_LOADLIBNAME, luaopen_package},
        {LUA_COLIBNAME, luaopen_coroutine}, {LUA_TABLIBNAME, luaopen_table}, {LUA_STRLIBNAME, luaopen_string},
        {LUA_MATHLIBNAME, luaopen_math}, {LUA_UTF8LIBNAME, luaopen_utf8}, {LUA_OSLIBNAME, luaopen_os}};
    for (const luaL_Reg& library : kLibraries) {
        // The last argument also makes the library a global. A copy of it stays on the stack and
        // is popped, so the constructor still finds the stack empty when it loads the prelude.
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
}

} // namespace

// ---- The environment

Script::Script() : m_lua(OpenState())
{
    *static_cast<Script**>(lua_getextraspace(m_lua)) = this;
    OpenLibraries(m_lua);
    WatchLibraries(m_lua);
    OpenPatterns(m_lua);
    OpenObjects(m_lua);
    static constexpr luaL_Reg kFunctions[] = {
        {"hotfix", Guarded<Hotfix>}, {"call", Guarded<CallBody>}, {"run", Guarded<RunTask>}, {nullptr, nullptr}};
    lua_pushglobaltable(m_lua);
    luaL_setfuncs(m_lua, kFunctions, 0);
    lua_pop(m_lua, 1);

    // The chunk lands at index 1 and the host table above it, so the call at index 1 passes that
    // table as the only argument.
    luaL_loadbufferx(m_lua, kPrelude, std::strlen(kPrelude), "=prelude", "t");
    static constexpr luaL_Reg kHost[] = {{"operation", Guarded<PushOperation>}, {"isSpace", Guarded<IsSpaceName>},
        {"spaces", Guarded<PushSpaces>}, {"enumeration", Guarded<PushEnumeration>}, {"findModule", Guarded<Script::FindModule>},
        {nullptr, nullptr}};
    luaL_newlib(m_lua, kHost);
    // The registry keeps this metatable under kFloats and the prelude gets the same table, so what
    // it sets there holds for every value that carries the metatable.
    luaL_newmetatable(m_lua, kFloats);
    lua_setfield(m_lua, -2, "floats");
    Call(m_lua, 1, 0, "prelude"); // the stack was empty
}

Script::~Script()
{
    // Comes first, while the state is still open, because tasks given to this life by run() hold
    // threads and values in it.
    m_life.End();
    Leave(); // from now on nobody lets go of values one by one
    // Other scripts may have taken over a slot since, so only those that still point here are
    // cleared. One left behind would send CallReplacement into a closed state.
    for (Slot& slot : Slot::All())
        if (slot.m_replacement == this)
            slot.m_replacement = nullptr;
    Slot::s_passed = nullptr;
    CloseState(m_lua);
}

// The constructor stores the pointer before it opens anything. Lua copies the main thread's extra
// space into each new thread, so this works inside coroutines too.
Script& Script::Of(lua_State* lua) { return **static_cast<Script**>(lua_getextraspace(lua)); }

void Script::Run(std::string_view text, std::string_view chunk)
{
    const Crossing crossing;
    const StackTop top(m_lua);
    // The mode "t" refuses precompiled chunks, and the leading "=" makes Lua show the name as it
    // stands in its messages.
    if (luaL_loadbufferx(m_lua, text.data(), text.size(), ("=" + std::string(chunk)).c_str(), "t") != LUA_OK)
        throw ScriptError(lua_tostring(m_lua, -1));
    Call(m_lua, top.m_top + 1, 0, {});
}

ScriptValue Script::Require(std::string_view module) { return Global("require").Call<ScriptValue>(module); }

namespace {

int CallGuarded(lua_State* lua)
{
    const std::string name = lua_tostring(lua, lua_upvalueindex(2));
    lua_pushvalue(lua, lua_upvalueindex(1));
    // Moves the function below its arguments: a, b, f becomes f, a, b, as Call expects.
    lua_insert(lua, 1);
    try {
        Call(lua, 1, 0, name);
    } catch (const ScriptError& error) {
        Log::Write(LogLevel::Error, error.what());
    }
    return 0;
}

} // namespace

ScriptValue Script::WithErrorsLogged(const ScriptValue& function, std::string_view name)
{
    const StackTop top(StackValue::Lua(function));
    StackValue::Push(top.m_lua, function);
    lua_pushlstring(top.m_lua, name.data(), name.size());
    // Takes both values off the stack as upvalues: 1 is the function, 2 the name, which
    // CallGuarded reads by these numbers.
    lua_pushcclosure(top.m_lua, CallGuarded, 2);
    return StackValue::Take(top.m_lua, -1);
}

ScriptValue Script::Global(std::string_view name) const
{
    const StackTop top(m_lua);
    lua_pushglobaltable(m_lua);
    lua_pushlstring(m_lua, name.data(), name.size());
    // A raw read, so a name that only a metatable of the globals would supply comes back as null.
    lua_rawget(m_lua, -2);
    return StackValue::Take(m_lua, -1);
}

void Script::Step() { lua_gc(m_lua, LUA_GCSTEP, 0); }
void Script::Collect() { lua_gc(m_lua, LUA_GCCOLLECT); }

// Answers in the way of Lua's package searchers: the loaded chunk and a value to pass to it, or a
// string that says why nothing was found. The first loader with a text wins, even if that text is
// empty.
int Script::FindModule(lua_State* lua)
{
    const std::string module = TextAt(lua, 1);
    for (const Loader& loader : Of(lua).m_loaders)
        if (const std::optional<std::string> text = loader(module)) {
            if (luaL_loadbufferx(lua, text->data(), text->size(), ("=" + module).c_str(), "t") != LUA_OK)
                throw ScriptError(lua_tostring(lua, -1));
            lua_pushlstring(lua, module.data(), module.size());
            return 2;
        }
    lua_pushfstring(lua, "no script asset '%s'", module.c_str());
    return 1;
}

// ---- Values that live there

struct ScriptValue::Reference {
    // Owns one key of the registry. Copies of a ScriptValue share it, so the key is freed once,
    // with the last of them; freeing it twice could hit a value that got the key in the meantime.
    Reference(Script& script, int key) : m_script(&script), m_key(key) {}
    Reference(const Reference&) = delete;
    ~Reference()
    {
        if (m_script)
            luaL_unref(m_script->Lua(), LUA_REGISTRYINDEX, m_key);
    }

    Ref<Script> m_script;
    int m_key;
};

// A key has meaning only in the registry it came from, so the state must belong to the value's own
// Script. An empty value becomes nil.
void StackValue::Push(lua_State* lua, const ScriptValue& value)
{
    if (value)
        lua_rawgeti(lua, LUA_REGISTRYINDEX, value.m_reference->m_key);
    else
        lua_pushnil(lua);
}

ScriptValue StackValue::Take(lua_State* lua, int index)
{
    ScriptValue value;
    if (lua_isnoneornil(lua, index))
        return value;
    // luaL_ref pops what it stores, so it gets a copy and the caller's stack stays as it was. Nil
    // never gets this far: it is the empty ScriptValue, without a key.
    lua_pushvalue(lua, index);
    const int key = luaL_ref(lua, LUA_REGISTRYINDEX);
    value.m_reference = std::make_shared<const ScriptValue::Reference>(Script::Of(lua), key);
    return value;
}

ScriptValue::ScriptValue() = default;
ScriptValue::ScriptValue(const ScriptValue& other) = default;
ScriptValue::ScriptValue(ScriptValue&& other) noexcept = default;
// Taking the other by value serves copies and moves alike. The old reference leaves with the
// parameter, which also makes assigning a value to itself harmless.
ScriptValue& ScriptValue::operator=(ScriptValue other) noexcept
{
    m_reference.swap(other.m_reference);
    return *this;
}
ScriptValue::~ScriptValue() = default;

ScriptValue::operator bool() const { return m_reference && m_reference->m_script; }

Script& ScriptValue::Home() const
{
    if (!m_reference)
        throw Gone("wanted a script's value, but there is none");
    return *m_reference->m_script;
}

lua_State* StackValue::Lua(const ScriptValue& value) { return value.Home().Lua(); }
Lifetime& ScriptValue::GetLife() const { return Home().GetLife(); }

bool ScriptValue::operator==(const ScriptValue& other) const
{
    // Two empty values are equal, and an empty one differs from any other. The rest compare by
    // identity, without __eq, so two tables with the same content differ.
    if (!*this || !other)
        return !*this && !other;
    const StackTop top(Home().Lua());
    StackValue::Push(top.m_lua, *this);
    StackValue::Push(top.m_lua, other);
    return lua_rawequal(top.m_lua, -1, -2);
}

bool ScriptValue::IsTable() const
{
    if (!*this)
        return false;
    const StackTop top(Home().Lua());
    StackValue::Push(top.m_lua, *this);
    return lua_istable(top.m_lua, -1);
}

// Leaves the table on the stack, and on an error the wrong value, so callers open a StackTop
// first.
void ScriptValue::PushTable() const
{
    lua_State* const lua = Home().Lua();
    StackValue::Push(lua, *this);
    if (!lua_istable(lua, -1))
        throw ScriptError(Format("wanted a table, got {0}", Describe(lua, -1)));
}

ScriptValue ScriptValue::Get(std::string_view field) const
{
    const StackTop top(Home().Lua());
    PushTable();
    lua_pushlstring(top.m_lua, field.data(), field.size());
    lua_rawget(top.m_lua, -2);
    return StackValue::Take(top.m_lua, -1);
}

ScriptValue ScriptValue::Get(int index) const
{
    const StackTop top(Home().Lua());
    PushTable();
    // The index is Lua's own: the first element is 1.
    lua_rawgeti(top.m_lua, -1, index);
    return StackValue::Take(top.m_lua, -1);
}

int ScriptValue::Count() const
{
    const StackTop top(Home().Lua());
    PushTable();
    // Counts only the list part, without __len: {10, 20, x = 5} gives 2.
    return static_cast<int>(lua_rawlen(top.m_lua, -1));
}

void ScriptValue::SetThing(std::string_view field, Thing value) const
{
    const StackTop top(Home().Lua());
    PushTable();
    lua_pushlstring(top.m_lua, field.data(), field.size());
    Push(top.m_lua, value);
    lua_rawset(top.m_lua, -3);
}

std::shared_ptr<void> ScriptValue::Convert(const Type& type) const
{
    const StackTop top(Home().Lua());
    StackValue::Push(top.m_lua, *this);
    return Read(top.m_lua, -1, type);
}

Converted ScriptValue::CallWith(const Signature& signature, void* const* arguments) const
{
    const Crossing crossing;
    const StackTop top(Home().Lua());
    StackValue::Push(top.m_lua, *this);
    script::Push(top.m_lua, signature, arguments);
    // Asking for exactly one result drops extra ones and turns a missing one into nil, so the
    // result is on top for Read.
    script::Call(top.m_lua, top.m_top + 1, signature.m_result ? 1 : 0, {});
    return Converted(signature.m_result ? Read(top.m_lua, -1, *signature.m_result) : nullptr);
}

} // namespace engine
