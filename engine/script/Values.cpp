/*
 * Carries values between C++ and Lua, choosing the way by the form in their Type. Push turns a
 * Thing into a Lua value; Read goes the other way and returns a pointer that also keeps the C++
 * value alive. Lists, maps, pointers and handles come back to these two for what they contain.
 * Objects cross by reference as a Held inside a userdata, which records what keeps the object and
 * whose life it depends on. Fits tests a Lua value against a type without converting it, and
 * Assign stores a read value in an existing variable.
 */
#include <limits>

#include "engine/scene/SceneObject.h"
#include "engine/script/Border.h"
#include "engine/script/Record.h"
#include "engine/script/Script.h"

namespace engine::script {

namespace {

constexpr const char* kFloatNames[] = {"x", "y", "z", "w"};
// These stand at the same positions as the names above, so r is another name for x when floats are
// read. PushFloats writes x to w for colours too.
constexpr const char* kColorNames[] = {"r", "g", "b", "a"};

/// Calls the function with a value of the C++ type that the kind stands for.
template <class F>
auto WithNumber(NumberKind kind, const F& call)
{
    // The zero that is passed carries nothing but its type, so a callback takes decltype of it.
    // All branches must return the same type, which is why some callbacks name their return type.
    switch (kind) {
    case NumberKind::Bool: return call(bool());
    case NumberKind::U8: return call(u8());
    case NumberKind::I8: return call(i8());
    case NumberKind::U16: return call(u16());
    case NumberKind::I16: return call(i16());
    case NumberKind::U32: return call(u32());
    case NumberKind::I32: return call(i32());
    case NumberKind::U64: return call(u64());
    case NumberKind::I64: return call(i64());
    case NumberKind::F32: return call(float());
    default: return call(double());
    }
}

[[noreturn]] void Refuse(lua_State* lua, int index, const Type& type)
{
    throw ScriptError(Format("wanted {0}, got {1}", Describe(type), Describe(lua, index)));
}

// ---- To the scripts

void PushNumber(lua_State* lua, const Type& type, const void* value)
{
    WithNumber(type.m_kind, [&](auto number) {
        using T = decltype(number);
        // The value may be an enumeration seen through its number kind, so its bytes are copied
        // instead of being read through a pointer to another type.
        std::memcpy(&number, value, sizeof number);
        // Lua integers are signed: the u64 18446744073709551615 arrives as -1, and ReadNumber
        // casts it back to the same u64.
        if constexpr (std::is_same_v<T, bool>)
            lua_pushboolean(lua, number);
        else if constexpr (std::is_floating_point_v<T>)
            lua_pushnumber(lua, number);
        else
            lua_pushinteger(lua, static_cast<lua_Integer>(number));
    });
}

void PushFloats(lua_State* lua, const float* values, int count)
{
    lua_createtable(lua, 0, count);
    for (int i = 0; i < count; ++i) {
        lua_pushnumber(lua, values[i]);
        lua_setfield(lua, -2, kFloatNames[i]);
    }
    // The metatable comes last, so the fields above are set on a bare table and run no metamethod.
    luaL_setmetatable(lua, kFloats);
}

void PushObject(lua_State* lua, const Thing& thing, std::shared_ptr<void> keep, const Life& life)
{
    Held held{thing, WholeOf(thing)};
    // An Owner brings its own life, whatever the caller passed. The given life counts for other
    // objects alone.
    held.m_owner = static_cast<Owner*>(held.m_whole.As(typeid(Owner)));
    held.m_life = held.m_owner ? held.m_owner->Being() : life;
    held.m_keep = std::move(keep);
    PushHeld(lua, std::move(held));
}

/// The function that stands in for an operation takes over the task that this is given.
void PushTask(lua_State* lua, const Thing& thing)
{
    const auto task = std::make_shared<Task<>>(std::move(*static_cast<Task<>*>(thing.m_value)));
    // The shared task is passed twice, as the object and as what keeps it, so it lasts as long as
    // a script value holds it.
    PushObject(lua, {task.get(), thing.m_type}, task, {});
}

/// Records in a list are copied with it: the list may change while a script still holds one.
void PushList(lua_State* lua, const Thing& thing)
{
    const ListUse& use = *thing.m_type->m_list;
    const Type& content = *thing.m_type->m_content;
    // One copy serves the whole list. With three records, three userdata point into the same
    // copied list and share its count, so it stays until the last is gone. Lists that cannot be
    // copied lend out their own elements instead.
    std::shared_ptr<void> copy;
    if (content.m_form == Form::Object && use.m_copy)
        copy = {use.m_copy(thing.m_value), use.m_free};
    void* const list = copy ? copy.get() : thing.m_value;
    const std::size_t count = use.m_count(list);
    lua_createtable(lua, static_cast<int>(count), 0);
    for (std::size_t i = 0; i < count; ++i) {
        const Thing element{use.m_at(list, i), &content};
        if (copy)
            PushPart(lua, element, copy, {});
        else
            Push(lua, element);
        // Element 0 in C++ is element 1 in Lua.
        lua_rawseti(lua, -2, static_cast<lua_Integer>(i) + 1);
    }
}

void PushMap(lua_State* lua, const Thing& thing)
{
    lua_newtable(lua);
    lua_Integer count = 0;
    // A map of a to 1 and b to 2 becomes {{"a", 1}, {"b", 2}}, the shape that ReadMap expects.
    thing.m_type->m_map->m_visit(thing.m_value, [&](const Thing& key, const Thing& value, const std::shared_ptr<void>& keep) {
        lua_createtable(lua, 2, 0);
        Push(lua, key);
        lua_rawseti(lua, -2, 1);
        // A value that comes with its keeper needs no life to limit it. One without a keeper still
        // lies in the map, so it is tied to the current crossing.
        PushPart(lua, value, keep, keep ? Life() : Crossing::Now());
        lua_rawseti(lua, -2, 2);
        lua_rawseti(lua, -2, ++count);
    });
}

/// The types that travel in a std::any; anything else is passed through as it is.
template <class... T>
bool PushKnown(lua_State* lua, std::any& any)
{
    // The fold stops at the first type that matches, and the comma turns the push into true. The
    // match is exact: a pointer to a class derived from SceneObject is not found here and travels
    // as a held std::any.
    return ((any.type() == typeid(T) && (Push(lua, {std::any_cast<T>(&any), &TypeOf<T>::kType}), true)) || ...);
}

void PushAny(lua_State* lua, const Thing& thing)
{
    std::any& any = *static_cast<std::any*>(thing.m_value);
    if (!any.has_value())
        return lua_pushnil(lua);
    if (PushKnown<bool, u8, i8, u16, i16, u32, i32, u64, i64, float, double, std::string, ScriptValue, SceneObject*>(lua, any))
        return;
    // The script gets a copy of its own, marked with the type of the std::any, by which ReadAny
    // knows it again.
    const auto copy = std::make_shared<std::any>(any);
    PushHeld(lua, {{copy.get(), thing.m_type}, {}, nullptr, copy, {}});
}

// ---- From the scripts

template <class T>
std::shared_ptr<void> New(T value)
{
    // The deleter is fixed here while T is known, so the result can be released as a plain void
    // pointer.
    return std::make_shared<T>(std::move(value));
}

std::shared_ptr<void> ReadNumber(lua_State* lua, int index, const Type& type)
{
    // The test is for a real string, since a number must not be looked up as a name. Named
    // enumerations take either; a number goes on to the range check below.
    if (type.m_names && lua_type(lua, index) == LUA_TSTRING) {
        const std::string_view name = lua_tostring(lua, index);
        const std::optional<long long> value = type.m_names().Value(name);
        if (!value)
            throw ScriptError(Format("wanted {0}, got '{1}'", Describe(type), name));
        return WithNumber(type.m_kind, [&](auto number) { return New(static_cast<decltype(number)>(*value)); });
    }
    return WithNumber(type.m_kind, [&](auto number) -> std::shared_ptr<void> {
        using T = decltype(number);
        int isNumber = 0;
        if constexpr (std::is_same_v<T, bool>) {
            // Nil counts as false. Other values are refused, although Lua itself would take a 0 or
            // a text as true.
            if (!lua_isboolean(lua, index) && !lua_isnoneornil(lua, index))
                Refuse(lua, index, type);
            return New(lua_toboolean(lua, index) != 0);
        } else if constexpr (std::is_floating_point_v<T>) {
            // Lua also converts numeric text here, so "1.5" is read as 1.5.
            const lua_Number value = lua_tonumberx(lua, index, &isNumber);
            if (!isNumber)
                Refuse(lua, index, type);
            return New(static_cast<T>(value));
        } else {
            const lua_Integer value = lua_tointegerx(lua, index, &isNumber);
            // A float with a whole value passes, so 3.0 is 3 while 3.5 is refused. For a u8, 300
            // and -1 are refused. A u64 skips the range check, because its upper half arrives as
            // negative integers.
            if (!isNumber || (!std::is_same_v<T, u64> && !std::in_range<T>(value)))
                Refuse(lua, index, type);
            return New(static_cast<T>(value));
        }
    });
}

std::shared_ptr<void> ReadFloats(lua_State* lua, int index, const Type& type)
{
    if (!lua_istable(lua, index))
        Refuse(lua, index, type);
    // A copy of the table on top lets the loop reach it at -2 after pushing a name. Raw access
    // keeps metamethods out.
    lua_pushvalue(lua, index);
    // The result has room for four floats whatever the type is; Assign copies just the first
    // m_count.
    Vec4 values(0);
    for (int i = 0; i < type.m_count; ++i) {
        lua_pushstring(lua, kFloatNames[i]);
        // The colour name is tried when the first name is missing, and what is not a number
        // becomes 0. For a colour, {r = 1, g = 0.5} gives 1, 0.5, 0, 0.
        if (lua_rawget(lua, -2) == LUA_TNIL) {
            lua_pop(lua, 1);
            lua_pushstring(lua, kColorNames[i]);
            lua_rawget(lua, -2);
        }
        values[i] = static_cast<float>(lua_tonumber(lua, -1));
        lua_pop(lua, 1);
    }
    lua_pop(lua, 1);
    return New(values);
}

/// A new record with the fields that a table names.
std::shared_ptr<void> MakeRecord(lua_State* lua, int index, const Type& type)
{
    // A type that was only declared where it was used has no class of its own to search by, so the
    // known one is found by name.
    const Type* const known = type.m_isKnown ? &type : FindType(NameOf(type));
    const Record* const record = known && lua_istable(lua, index) ? Record::Find(*known->m_class) : nullptr;
    // The class must match exactly, so that a record of some other class is not handed over as the
    // wanted one.
    if (!record || !record->m_renew || *record->m_type->m_class != *known->m_class)
        Refuse(lua, index, type);
    // The same function makes and frees: given null it returns a new record, and as the deleter it
    // receives that record again.
    const std::shared_ptr<void> made(record->m_renew(nullptr), record->m_renew);
    // SetMembers works on script values, so the record is pushed for it and popped afterwards. The
    // userdata shares ownership with the result and may outlive this call.
    PushPart(lua, {made.get(), record->m_type}, made, {});
    SetMembers(lua, lua_gettop(lua), index);
    lua_pop(lua, 1);
    return made;
}

/// Scripts can make a secret of a text, such as the one that a player has typed, but they read none.
bool IsSecret(const Type& type) { return type.m_class && *type.m_class == typeid(Secret<std::string>); }

/// The part of a held object that the type wants, with what keeps it.
std::shared_ptr<void> ReadObject(lua_State* lua, int index, const Type& type)
{
    const Held* held = HeldAt(lua, index);
    if (!held && IsSecret(type))
        return New(Secret<std::string>(*static_cast<const std::string*>(Read(lua, index, TypeOf<std::string>::kType).get())));
    if (!held)
        return MakeRecord(lua, index, type);
    // This must come before the object's address is used, because the userdata can outlive the
    // object.
    held->Check();
    // The wanted type may be another part of the whole object than the one that was pushed, so its
    // address has to be looked up and may differ.
    void* part = held->m_whole.As(type);
    if (!part && !held->m_whole.m_class && NameOf(*held->m_thing.m_type) == NameOf(type))
        part = held->m_thing.m_value; // never more than declared
    if (!part)
        Refuse(lua, index, type);
    // The result points at the part but counts on the keeper. For a lent object the keeper is
    // empty, so the pointer is set while its use count is 0; ReadHandle relies on that.
    return {held->m_keep, part};
}

std::shared_ptr<void> ReadHandle(lua_State* lua, int index, const Type& type)
{
    std::shared_ptr<void> content;
    if (!lua_isnoneornil(lua, index)) {
        // A plain value read here would be freed on return, and a handle that does not own its
        // target would be left pointing at it.
        if (type.m_content->m_form != Form::Object && !type.m_handle->m_isOwning)
            Refuse(lua, index, type);
        content = Read(lua, index, *type.m_content);
        // A count of 0 marks a lent object, which an owning handle could not keep alive.
        if (type.m_handle->m_isOwning && content.use_count() == 0)
            throw ScriptError(Format("this {0} is only lent and cannot be kept", Describe(*type.m_content)));
    }
    // Nil leaves the content null, which makes an empty handle.
    return {type.m_handle->m_make(content), type.m_handle->m_free};
}

std::shared_ptr<void> ReadList(lua_State* lua, int index, const Type& type)
{
    const bool isNone = lua_isnoneornil(lua, index);
    if (!isNone && !lua_istable(lua, index))
        Refuse(lua, index, type);
    // Nil reads as an empty list. The raw length ignores a __len metamethod, and the list is made
    // at full size so that elements can be put by index.
    const std::size_t count = isNone ? 0 : lua_rawlen(lua, index);
    const std::shared_ptr<void> list(type.m_list->m_make(count), type.m_list->m_free);
    for (std::size_t i = 0; i < count; ++i) {
        lua_rawgeti(lua, index, static_cast<lua_Integer>(i) + 1);
        // The temporary that Read returns lives until the end of this statement, so the element is
        // still there while m_put takes it over.
        type.m_list->m_put(list.get(), i, Read(lua, lua_gettop(lua), *type.m_content).get());
        lua_pop(lua, 1);
    }
    return list;
}

std::shared_ptr<void> ReadMap(lua_State* lua, int index, const Type& type)
{
    const MapUse& use = *type.m_map;
    const std::shared_ptr<void> map(use.m_make(), use.m_free);
    if (lua_isnoneornil(lua, index))
        return map;
    if (!lua_istable(lua, index))
        Refuse(lua, index, type);
    const int top = lua_gettop(lua);
    // The pair lies at top + 1, its key at top + 2 and its value at top + 3. Reading ends at the
    // first missing index, so a table with named fields alone, such as {a = 1}, gives an empty
    // map.
    for (lua_Integer i = 1; lua_rawgeti(lua, index, i) != LUA_TNIL; ++i) {
        if (!lua_istable(lua, -1))
            Refuse(lua, index, type);
        lua_rawgeti(lua, top + 1, 1);
        lua_rawgeti(lua, top + 1, 2);
        use.m_put(map.get(), Read(lua, top + 2, *use.m_key).get(), Read(lua, top + 3, *use.m_value).get());
        lua_settop(lua, top);
    }
    // The nil that ended the loop is still on the stack.
    lua_settop(lua, top);
    return map;
}

std::shared_ptr<void> ReadPointer(lua_State* lua, int index, const Type& type)
{
    // The operation takes a pointer, so Read must return the address of one. This holds that
    // pointer together with what keeps its target; for nil it stays null.
    struct Pointer {
        std::shared_ptr<void> m_target;
        void* m_address = nullptr;
    };
    const auto pointer = std::make_shared<Pointer>();
    if (!lua_isnoneornil(lua, index)) {
        // Text is copied out of Lua, and the pointer leads into the copy.
        pointer->m_target = IsText(type) ? Read(lua, index, TypeOf<std::string>::kType) : ReadObject(lua, index, *type.m_content);
        pointer->m_address = IsText(type) ? static_cast<std::string*>(pointer->m_target.get())->data() : pointer->m_target.get();
    }
    return {pointer, &pointer->m_address};
}

bool IsTask(lua_State* lua, int index)
{
    const Held* held = HeldAt(lua, index);
    return held && held->m_thing.m_type->m_form == Form::Task;
}

/// It runs as if the script waited for it, so it runs once. None is wanted for its result.
std::shared_ptr<void> ReadTask(lua_State* lua, int index, const Type& type)
{
    // m_content is null for a task without a result, the one kind that is accepted.
    if (!IsTask(lua, index) || type.m_content)
        Refuse(lua, index, type);
    return New(Script::Wait(StackValue::Take(lua, index)));
}

std::shared_ptr<void> ReadAny(lua_State* lua, int index)
{
    switch (lua_type(lua, index)) {
    case LUA_TNONE:
    case LUA_TNIL: return New(std::any());
    case LUA_TBOOLEAN: return New(std::any(lua_toboolean(lua, index) != 0));
    // The length is passed along, so zero bytes inside a text survive.
    case LUA_TSTRING: return New(std::any(std::string(lua_tostring(lua, index), lua_rawlen(lua, index))));
    case LUA_TNUMBER:
        // Casting a std::any back needs the exact type, so the choice matters: 1.5 is stored as a
        // float, 5 as an int and 3000000000 as an i64.
        if (!lua_isinteger(lua, index))
            return New(std::any(static_cast<float>(lua_tonumber(lua, index))));
        if (const lua_Integer number = lua_tointeger(lua, index); std::in_range<int>(number))
            return New(std::any(static_cast<int>(number)));
        else
            return New(std::any(static_cast<i64>(number)));
    default: break;
    }
    // A std::any that PushAny had wrapped comes back as the same one, not as one inside another.
    if (const Held* held = HeldAt(lua, index))
        if (held->m_thing.m_type->m_form == Form::Any)
            return held->m_keep;
    return New(std::any(*static_cast<ScriptValue*>(Read(lua, index, TypeOf<ScriptValue>::kType).get())));
}

} // namespace

// ---- Objects

void Held::Check() const
{
    if (m_life.Now() == Life::State::Gone)
        throw Gone(Format("this {0} was used after its end", Describe(*m_thing.m_type)));
}

// Null for anything that is not a userdata with the kObject metatable. The result points into
// Lua's memory, so it is good while the userdata is reachable.
Held* HeldAt(lua_State* lua, int index) { return static_cast<Held*>(luaL_testudata(lua, index, kObject)); }

void PushHeld(lua_State* lua, Held held)
{
    // One owner is one value to the scripts, so that it can be compared and stand as a key.
    lua_getfield(lua, LUA_REGISTRYINDEX, kOwners);
    // The table maps an owner's address to its userdata. An address can be used again after its
    // owner has ended, so the life must match as well; otherwise a new userdata takes the entry.
    if (held.m_owner) {
        lua_rawgetp(lua, -1, held.m_owner);
        const Held* known = HeldAt(lua, -1);
        if (known && known->m_life == held.m_life)
            return lua_remove(lua, -2);
        lua_pop(lua, 1);
    }
    // Read before held is moved from.
    Owner* const owner = held.m_owner;
    new (lua_newuserdatauv(lua, sizeof(Held), 0)) Held(std::move(held));
    // HeldAt goes by this metatable, so it is set once the Held is complete.
    luaL_setmetatable(lua, kObject);
    if (owner) {
        lua_pushvalue(lua, -1);
        // The stack holds the table of owners, the userdata and its copy, so the table is at -3.
        // The copy is consumed and the userdata stays as the result.
        lua_rawsetp(lua, -3, owner);
    }
    lua_remove(lua, -2);
}

// ---- Any value

void PushPart(lua_State* lua, const Thing& part, const std::shared_ptr<void>& keep, const Life& life)
{
    // Just objects are held by reference and need the keeper and the life; other forms see to
    // their own content in Push.
    if (part.m_type->m_form == Form::Object)
        PushObject(lua, part, keep, life);
    else
        Push(lua, part);
}

void Push(lua_State* lua, const Thing& thing, void (*free)(void*))
{
    // Nested values come through here again, so room is claimed at each level rather than once for
    // the whole value.
    luaL_checkstack(lua, 8, "too many values inside one another");
    const Type& type = *thing.m_type;
    switch (type.m_form) {
    case Form::Number: return PushNumber(lua, type, thing.m_value);
    case Form::Floats: return PushFloats(lua, static_cast<const float*>(thing.m_value), type.m_count);
    case Form::List: return PushList(lua, thing);
    case Form::Map: return PushMap(lua, thing);
    case Form::Any: return PushAny(lua, thing);
    case Form::Script: return StackValue::Push(lua, *static_cast<const ScriptValue*>(thing.m_value));
    // This form can push several values or none, so a caller cannot count on one value for one
    // Thing.
    case Form::Arguments:
        for (const ScriptValue& value : *static_cast<const ScriptArguments*>(thing.m_value))
            StackValue::Push(lua, value);
        return;
    case Form::Text: {
        const std::string& text = *static_cast<const std::string*>(thing.m_value);
        lua_pushlstring(lua, text.data(), text.size());
        return;
    }
    case Form::View: {
        const std::string_view text = *static_cast<const std::string_view*>(thing.m_value);
        lua_pushlstring(lua, text.data(), text.size());
        return;
    }
    case Form::Pointer: {
        void* const target = *static_cast<void* const*>(thing.m_value);
        if (!target)
            return lua_pushnil(lua);
        if (IsText(type)) {
            lua_pushstring(lua, static_cast<const char*>(target));
            return;
        }
        // What the pointer leads to is pushed in its own form: a number is copied, while an object
        // is lent and stays read-only if the pointer was.
        return Push(lua, {target, type.m_content, type.m_isReadOnly});
    }
    case Form::Handle: {
        // The test below is on the address, not on the count: a Ref or Row opens with a count of 0
        // and still has a target.
        std::shared_ptr<void> content = type.m_handle->m_open(thing.m_value);
        if (!content)
            return lua_pushnil(lua);
        // A handle to a plain value vanishes on the way: an optional holding 5 arrives as the
        // number 5.
        if (type.m_content->m_form != Form::Object)
            return Push(lua, {content.get(), type.m_content});
        return PushObject(lua, {content.get(), type.m_content, type.m_isReadOnly}, content, {});
    }
    case Form::Thing: {
        const Thing& whatever = *static_cast<const Thing*>(thing.m_value);
        return whatever.m_value ? PushPart(lua, whatever, {}, {}) : lua_pushnil(lua);
    }
    case Form::Callback: {
        // Copying an empty callback gives null, which scripts see as nil.
        if (const std::shared_ptr<void> copy{type.m_callback->m_copy(thing.m_value), type.m_callback->m_free})
            return PushHeld(lua, {{copy.get(), &type}, {}, nullptr, copy, {}});
        return lua_pushnil(lua);
    }
    case Form::Task:
        // With a function to free it, the task already belongs to the script and is held like an
        // object. Without one it is moved out of the caller's variable.
        if (free)
            break;
        return PushTask(lua, thing);
    case Form::Object: break;
    }
    // Either the script takes ownership and the object is freed with its last holder, or it is
    // lent under the life of the current crossing.
    if (free)
        PushObject(lua, thing, std::shared_ptr<void>(thing.m_value, free), {});
    else
        PushObject(lua, thing, {}, Crossing::Now());
}

void Push(lua_State* lua, const Signature& signature, void* const* arguments)
{
    // Arguments land in the order of the parameters. With m_constants at binary 10, the second is
    // pushed as read-only and the first is not.
    for (int i = 0; i < signature.m_count; ++i)
        Push(lua, {arguments[i], signature.m_parameters[i], signature.IsConstant(i)});
}

// Looks at the outermost value only, so a table fits a list whatever its elements are. It is
// stricter than Read in places: the text "12" does not fit a number, and a table does not fit an
// object, though Read may convert both.
bool Fits(lua_State* lua, int index, const Type& type)
{
    const int given = lua_type(lua, index);
    const bool isNone = given == LUA_TNONE || given == LUA_TNIL;
    // This follows the rule of ReadObject: a whole with a known class is asked for the part, and
    // otherwise the declared names must agree.
    const auto isObject = [&](const Type& wanted) {
        const Held* held = HeldAt(lua, index);
        return held &&
               (held->m_whole.m_class ? held->m_whole.As(wanted) != nullptr : NameOf(*held->m_thing.m_type) == NameOf(wanted));
    };
    switch (type.m_form) {
    case Form::Number:
        if (type.m_kind == NumberKind::Bool)
            return given == LUA_TBOOLEAN || isNone;
        if (type.m_kind == NumberKind::F32 || type.m_kind == NumberKind::F64)
            return given == LUA_TNUMBER;
        return (given == LUA_TNUMBER && lua_isinteger(lua, index)) || (given == LUA_TSTRING && type.m_names);
    case Form::Text:
    case Form::View: return given == LUA_TSTRING;
    case Form::Floats: return given == LUA_TTABLE;
    case Form::List: return given == LUA_TTABLE || isNone;
    case Form::Pointer: return isNone || (IsText(type) ? given == LUA_TSTRING : isObject(*type.m_content));
    case Form::Handle: return isNone || Fits(lua, index, *type.m_content);
    // Whether a held value is a callback of the right type is left to Read.
    case Form::Callback: return isNone || given == LUA_TFUNCTION || HeldAt(lua, index);
    case Form::Task: return IsTask(lua, index);
    case Form::Object: return isObject(type) || (given == LUA_TSTRING && IsSecret(type));
    case Form::Any:
    case Form::Script:
    case Form::Arguments: return true;
    case Form::Map: return given == LUA_TTABLE || isNone;
    case Form::Thing: break;
    }
    return false;
}

// The result points at a value laid out as the type says and keeps it alive where it can, so a
// caller must hold it until the value has been used. Failure throws ScriptError or what Check
// throws.
std::shared_ptr<void> Read(lua_State* lua, int index, const Type& type)
{
    luaL_checkstack(lua, 8, "too many values inside one another");
    // The readers push values of their own, which would shift a relative index.
    index = lua_absindex(lua, index);
    switch (type.m_form) {
    case Form::Number: return ReadNumber(lua, index, type);
    case Form::Floats: return ReadFloats(lua, index, type);
    case Form::List: return ReadList(lua, index, type);
    case Form::Map: return ReadMap(lua, index, type);
    case Form::Any: return ReadAny(lua, index);
    case Form::Pointer: return ReadPointer(lua, index, type);
    case Form::Handle: return ReadHandle(lua, index, type);
    case Form::Script: return New(StackValue::Take(lua, index));
    case Form::Arguments: {
        const auto values = std::make_shared<ScriptArguments>();
        // Takes everything up to the top of the stack, so no temporary value may lie above the
        // arguments.
        for (; index <= lua_gettop(lua); ++index)
            values->push_back(StackValue::Take(lua, index));
        return values;
    }
    case Form::Task: return ReadTask(lua, index, type);
    case Form::Object: return ReadObject(lua, index, type);
    case Form::Text:
    case Form::View: {
        if (lua_type(lua, index) != LUA_TSTRING)
            Refuse(lua, index, type);
        const auto text = std::make_shared<std::string>(lua_tostring(lua, index), lua_rawlen(lua, index));
        if (type.m_form == Form::Text)
            return text;
        struct View {
            std::shared_ptr<std::string> m_text;
            std::string_view m_view;
        };
        // The view must look into the shared string and not into a local one, and the struct holds
        // both so that they end together.
        const auto view = std::make_shared<View>(View{text, *text});
        return {view, &view->m_view};
    }
    case Form::Callback: {
        if (const Held* held = HeldAt(lua, index)) {
            // Comparing the addresses of the Types ensures that the kept callback has the very C++
            // type that the operation will cast it to.
            if (held->m_thing.m_type != &type)
                Refuse(lua, index, type);
            return held->m_keep;
        }
        if (!lua_isfunction(lua, index) && !lua_isnoneornil(lua, index))
            Refuse(lua, index, type);
        // For nil, m_make receives a function that tests as null and returns an empty callback.
        return {type.m_callback->m_make(StackValue::Take(lua, index)), type.m_callback->m_free};
    }
    case Form::Thing: break;
    }
    Refuse(lua, index, type);
}

// Handles the forms that IsPlain names and leaves a variable of any other form untouched. Lists
// and maps are swapped, so the value holds the variable's old content afterwards and should not be
// used as the result again.
void Assign(const Type& type, void* variable, void* value)
{
    if (type.m_form == Form::Number)
        WithNumber(type.m_kind, [&](auto number) { std::memcpy(variable, value, sizeof number); });
    else if (type.m_form == Form::Text)
        *static_cast<std::string*>(variable) = *static_cast<const std::string*>(value);
    else if (type.m_form == Form::Floats)
        std::memcpy(variable, value, sizeof(float) * type.m_count);
    else if (type.m_form == Form::List)
        type.m_list->m_assign(variable, value);
    else if (type.m_form == Form::Map)
        type.m_map->m_assign(variable, value);
}

// ---- Names for errors

std::string Describe(lua_State* lua, int index)
{
    // The class of the whole object tells more than the type it was declared with, so it is
    // preferred when known.
    if (const Held* held = HeldAt(lua, index))
        return held->m_whole.m_class ? NameOf(*held->m_whole.m_class) : Describe(*held->m_thing.m_type);
    if (lua_type(lua, index) == LUA_TNUMBER) {
        // lua_tostring turns a number into a string in place, so it works on a copy and the
        // caller's value stays a number.
        lua_pushvalue(lua, index);
        const std::string text = lua_tostring(lua, -1);
        lua_pop(lua, 1);
        return text;
    }
    return luaL_typename(lua, index);
}

} // namespace engine::script
