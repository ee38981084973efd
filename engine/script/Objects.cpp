/*
 * Defines how C++ objects behave in Lua, through the one metatable that OpenObjects sets up.
 * Reading a name tries operations, then what the component's template bound, then recorded
 * members, then visited fields. Writing tries a recorded member first, then a component's Set
 * operation, then visited fields. The steps work on the fixed argument slots of a metamethod: the
 * object at 1, the key at 2 and a new value at 3. Failures leave the handlers as ScriptError, and
 * each handler is registered through Guarded.
 */
#include "engine/script/Objects.h"

#include "engine/scene/SceneObject.h"
#include "engine/script/Operations.h"

namespace engine::script {

namespace {

Held& Object(lua_State* lua, int index)
{
    Held* const held = HeldAt(lua, index);
    if (!held)
        throw ScriptError(Format("wanted an object, got {0}", Describe(lua, index)));
    return *held;
}

std::string Key(lua_State* lua)
{
    // The exact type is asked for, since lua_isstring would also accept a number.
    if (lua_type(lua, 2) != LUA_TSTRING)
        throw ScriptError(Format("{0} has no element {1}", Describe(lua, 1), Describe(lua, 2)));
    return lua_tostring(lua, 2);
}

/// The operation of the nearest class that has one of this name, as in C++. Found ones are kept for the next time.
bool PushOperation(lua_State* lua, const Held& held, const std::string& key)
{
    if (!held.m_whole.m_class)
        return false;
    // Upvalue 1 belongs to the closure made in OpenObjects, so this works only when called from
    // Index. It holds one table per class, under the address of its type_info.
    if (lua_rawgetp(lua, lua_upvalueindex(1), held.m_whole.m_class) == LUA_TNIL) {
        lua_pop(lua, 1);
        lua_newtable(lua);
        lua_pushvalue(lua, -1);
        lua_rawsetp(lua, lua_upvalueindex(1), held.m_whole.m_class);
    }
    lua_pushvalue(lua, 2);
    if (lua_rawget(lua, -2) != LUA_TNIL)
        return true;
    for (const Base& base : BasesOf(*held.m_whole.m_class))
        if (const Overloads* overloads = FindOperations(base.m_name + "." + key)) {
            PushFunction(lua, *overloads);
            lua_pushvalue(lua, 2);
            lua_pushvalue(lua, -2);
            // The stack is class table, nil from the failed lookup, function, key, function, which
            // puts the table at -5. The store takes the upper two, and the first function stays on
            // top as the result.
            lua_rawset(lua, -5);
            return true;
        }
    return false;
}

void PushOwner(lua_State* lua, Owner* owner) { Push(lua, {&owner, &TypeOf<Owner*>::kType}); }

/// A member that the component's template fills.
bool PushBound(lua_State* lua, const Component& component, const std::string& key)
{
    for (const BoundBase* bound : component.Bindings()) {
        if (bound->Name() != key)
            continue;
        // One place named like the member itself is a plain member and gives its owner. Anything
        // else is a list, even with one place or none, and place 0 becomes element 1.
        if (bound->Count() == 1 && bound->PlaceName(0) == key) {
            PushOwner(lua, bound->BoundOwner(0));
            return true;
        }
        lua_newtable(lua);
        for (int i = 0; i < bound->Count(); ++i) {
            PushOwner(lua, bound->BoundOwner(i));
            lua_rawseti(lua, -2, i + 1);
        }
        return true;
    }
    return false;
}

VisitFields FieldsOf(const Held& held)
{
    Thing thing = held.m_thing;
    if (!thing.m_type->m_fields && held.m_whole.m_class) // it crossed as a base or was only declared
        for (const Base& base : BasesOf(*held.m_whole.m_class))
            if (const Type* type = FindType(base.m_name); type && type->m_fields) {
                thing = {base.In(held.m_whole.m_object), type};
                break;
            }
    // The Thing is copied into the function, so a replacement found above lives on after this
    // returns. Without fields the visit does nothing and the name counts as not found.
    return [thing](Archive& archive) {
        if (thing.m_type && thing.m_type->m_fields)
            thing.m_type->m_fields(thing.m_value, archive);
    };
}

VisitFields SettingsOf(Component& component)
{
    // Holds only a reference, so the component must outlive the function that is returned.
    return [&component](Archive& archive) { component.Settings(archive); };
}

int Index(lua_State* lua)
{
    const Held& held = Object(lua, 1);
    held.Check();
    const std::string key = Key(lua);
    auto* const component = dynamic_cast<Component*>(held.m_owner);
    // The order decides which wins when names clash: an operation hides a field of the same name.
    // Each step that succeeds leaves its value on top, and Lua takes just that one, whatever
    // failed steps left below.
    if (PushOperation(lua, held, key) || (component && PushBound(lua, *component, key)) || PushMember(lua, held, key) ||
        PushField(lua, component ? SettingsOf(*component) : FieldsOf(held), key))
        return 1;
    throw ScriptError(Format("{0} has no member {1}", Describe(lua, 1), key));
}

/// label.m_text = 'x' is label:SetText('x'): an operation that sets a member knows what else changes with it.
bool CallSetter(lua_State* lua, const Held& held, const std::string& key)
{
    if (!key.starts_with("m_") || key.size() < 3)
        return false;
    // With m_text this gives .Settext. The first four characters are .Set, so name[4] is the t,
    // which becomes T: .SetText. The length check above makes sure that there is such a letter.
    std::string name = ".Set" + key.substr(2);
    name[4] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[4])));
    for (const Base& base : BasesOf(*held.m_whole.m_class))
        if (const Overloads* overloads = FindOperations(base.m_name + name)) {
            PushFunction(lua, *overloads);
            lua_pushvalue(lua, 1);
            lua_pushvalue(lua, 3);
            lua_call(lua, 2, 0);
            return true;
        }
    return false;
}

int NewIndex(lua_State* lua)
{
    const Held& held = Object(lua, 1);
    held.Check();
    const std::string key = Key(lua);
    auto* const component = dynamic_cast<Component*>(held.m_owner);
    if (held.m_thing.m_isReadOnly && !held.m_owner)
        throw ScriptError(Format("this {0} is only there to be read", Describe(lua, 1)));
    if (SetMember(lua, held, key, 3) || (component && CallSetter(lua, held, key)))
        return 0;
    if (!SetField(lua, component ? SettingsOf(*component) : FieldsOf(held), key, 3))
        throw ScriptError(Format("{0} has no field {1} that scripts can set", Describe(lua, 1), key));
    // Only values set through Settings are announced here; the two ways above have returned
    // already.
    if (component)
        component->OnSettings();
    return 0;
}

/// A C++ callback that a script was given.
int CallCallback(lua_State* lua)
{
    const Held& held = Object(lua, 1);
    if (held.m_thing.m_type->m_form != Form::Callback)
        throw ScriptError(Format("{0} cannot be called", Describe(lua, 1)));
    const CallbackUse& use = *held.m_thing.m_type->m_callback;
    // Keeps the converted arguments alive until the call is over, as the other vector only points
    // at them.
    std::vector<std::shared_ptr<void>> kept;
    std::vector<void*> arguments;
    for (int i = 0; i < use.m_signature->m_count; ++i) {
        // Slot 1 is the callback itself, so argument 0 lies at 2.
        kept.push_back(Read(lua, i + 2, *use.m_signature->m_parameters[i]));
        arguments.push_back(kept.back().get());
    }
    use.m_call(held.m_thing.m_value, arguments.data());
    return 0;
}

int IsSame(lua_State* lua)
{
    const Held *a = HeldAt(lua, 1), *b = HeldAt(lua, 2);
    // Compares whole objects, so one object reached through two of its bases is equal to itself.
    // The life is compared too, because a new object can lie at the address of one that is gone.
    lua_pushboolean(lua, a && b && a->m_whole.m_object == b->m_whole.m_object && a->m_life == b->m_life);
    return 1;
}

int ToString(lua_State* lua)
{
    const std::string text = Describe(lua, 1) + (Object(lua, 1).IsAlive() ? "" : " (gone)");
    lua_pushlstring(lua, text.data(), text.size());
    return 1;
}

int Free(lua_State* lua)
{
    // Only the destructor runs, since the memory is Lua's and its collector frees it.
    Object(lua, 1).~Held();
    return 0;
}

int IsAlive(lua_State* lua)
{
    // Anything that is not an object gives false, not an error, so scripts can ask alive(nil).
    const Held* held = HeldAt(lua, 1);
    lua_pushboolean(lua, held && held->IsAlive());
    return 1;
}

} // namespace

void OpenObjects(lua_State* lua)
{
    lua_newtable(lua); // owners by address, as long as scripts hold them
    lua_newtable(lua);
    // Weak values: being in this table does not keep an entry from being collected.
    lua_pushstring(lua, "v");
    lua_setfield(lua, -2, "__mode");
    lua_setmetatable(lua, -2);
    lua_setfield(lua, LUA_REGISTRYINDEX, kOwners);

    luaL_newmetatable(lua, kObject);
    static constexpr luaL_Reg kOperations[] = {{"__newindex", Guarded<NewIndex>}, {"__call", Guarded<CallCallback>},
        {"__eq", Guarded<IsSame>}, {"__tostring", Guarded<ToString>}, {"__gc", Guarded<Free>}, {nullptr, nullptr}};
    luaL_setfuncs(lua, kOperations, 0);
    // Becomes upvalue 1 of Index, which is why __index is set apart from the functions above,
    // registered with no upvalues.
    lua_newtable(lua); // operations that were found, by class
    lua_pushcclosure(lua, Guarded<Index>, 1);
    lua_setfield(lua, -2, "__index");
    // With this field set, getmetatable returns false and setmetatable raises an error.
    lua_pushboolean(lua, false); // scripts get no hand on this table
    lua_setfield(lua, -2, "__metatable");
    lua_pop(lua, 1);

    lua_register(lua, "alive", Guarded<IsAlive>);
}

} // namespace engine::script
