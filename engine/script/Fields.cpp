/*
 * Reads and writes one named field of a C++ object for scripts, in two ways. PushField and
 * SetField run the object's own visitor with an archive that passes over every field but the
 * wanted one, while a stack of levels keeps the Lua stack in step with the nesting. PushMember and
 * SetMember look the name up in the records of the object's class and its bases and go straight to
 * the member. All four return false for a name they do not find, so that a caller can try the next
 * way.
 */
#include "engine/script/Border.h"

#include <typeindex>
#include <unordered_map>

#include "engine/script/Record.h"

// Bounds of the section named records, set by the linker. Being weak, they are null when the
// program has no records, and Record::All is then empty.
extern "C" const engine::script::Record __start_records[] __attribute__((weak));
extern "C" const engine::script::Record __stop_records[] __attribute__((weak));

namespace engine::script {

namespace {

struct Level {
    std::vector<std::string_view> m_names; // of a record's fields; a list has none
    // How many fields or elements have been begun. During one it is therefore its index counted
    // from 1, as Lua counts, and its name is m_names[m_next - 1].
    std::size_t m_next = 0;
    int m_top = 0; // of the stack, with this level's table on it
    bool m_isThere = true;
};

/// Turns the one wanted field into a value on the stack. Records and lists inside it become tables.
class FieldPusher final : public Archive {
public:
    FieldPusher(lua_State* lua, std::string_view wanted) : Archive(Mode::Visiting), m_lua(lua), m_wanted(wanted) {}

    bool IsFound() const { return m_isFound; }

    void Number(void* value, NumberKind kind) override { Put(Type{.m_form = Form::Number, .m_kind = kind}, value); }
    void Text(std::string& value) override { Put(Type{.m_form = Form::Text}, &value); }
    void View(std::string_view& value) override { Put(Type{.m_form = Form::View}, &value); }
    void Floats(float* values, int count) override
    {
        Put(Type{.m_form = Form::Floats, .m_count = static_cast<u8>(count)}, values);
    }
    void Raw(u8* bytes, std::size_t count) override
    {
        if (m_isIgnored)
            return;
        // Bytes may arrive as the content of a list that was just entered. Its table is then
        // already on the stack and LeaveList will store it. Otherwise the bytes are a value of
        // their own and need a table and a Store here.
        const bool isBegun = !m_levels.empty() && m_levels.back().m_names.empty() && m_levels.back().m_next == 0;
        if (!isBegun)
            lua_newtable(m_lua);
        for (std::size_t i = 0; i < count; ++i) {
            lua_pushinteger(m_lua, bytes[i]);
            lua_rawseti(m_lua, -2, static_cast<lua_Integer>(i) + 1);
        }
        if (!isBegun)
            Store();
    }

    std::size_t EnterList(std::size_t count) override
    {
        Enter({});
        return count;
    }
    void EnterFixed(std::size_t) override { Enter({}); }
    void NextElement() override { ++m_levels.back().m_next; }
    void LeaveList() override { Leave(); }
    void EnterFields(const char* names) override { Enter(FieldNames(names)); }
    void NextField() override
    {
        // Only the outermost level chooses; what lies inside the wanted field is taken whole.
        // Names go by position, so a visitor must visit its fields in the order of its names, and
        // at() throws if it visits more than it named. Once a value is found the rest is ignored.
        if (m_levels.size() == 1)
            m_isIgnored = m_levels[0].m_names.at(m_levels[0].m_next) != m_wanted || m_isFound;
        ++m_levels.back().m_next;
    }
    void LeaveFields() override { Leave(); }

private:
    void Enter(std::vector<std::string_view> names)
    {
        m_levels.push_back({std::move(names)});
        // The outermost level is the object itself and gets no table. Ignored levels are still
        // counted, so that each Leave meets its Enter.
        if (!m_isIgnored && m_levels.size() > 1)
            lua_newtable(m_lua);
    }
    void Leave()
    {
        m_levels.pop_back();
        // The finished table is on top of the stack now and becomes a value of the level around
        // it.
        if (!m_isIgnored && !m_levels.empty())
            Store();
    }
    void Put(const Type& type, void* value)
    {
        if (m_isIgnored)
            return;
        Push(m_lua, {value, &type});
        Store();
    }
    void Store()
    {
        const Level& level = m_levels.back();
        // A value at the outermost level is the result and simply stays on the stack.
        if (m_levels.size() == 1) {
            if (std::exchange(m_isFound, true))
                lua_pop(m_lua, 1); // a record without names shows its first value
        } else if (level.m_names.empty()) {
            lua_rawseti(m_lua, -2, static_cast<lua_Integer>(level.m_next));
        } else {
            const std::string_view name = level.m_names[level.m_next - 1];
            lua_pushlstring(m_lua, name.data(), name.size());
            // The name must lie below the value for lua_rawset: table, value, name becomes table,
            // name, value.
            lua_insert(m_lua, -2);
            lua_rawset(m_lua, -3);
        }
    }

    lua_State* m_lua;
    std::string_view m_wanted;
    std::vector<Level> m_levels;
    bool m_isIgnored = true; // a field that nobody asked for
    bool m_isFound = false;
};

/// Sets the one wanted field from the value on top of the stack. What a table does not name stays as it is.
class FieldSetter final : public Archive {
public:
    FieldSetter(lua_State* lua, std::string_view wanted)
        : Archive(Mode::Visiting), m_lua(lua), m_wanted(wanted), m_top(lua_gettop(lua))
    {}

    bool IsFound() const { return m_isFound; }

    void Number(void* value, NumberKind kind) override { Set(Type{.m_form = Form::Number, .m_kind = kind}, value); }
    void Named(void* value, NumberKind kind, const EnumTable& table) override
    {
        // An enumeration's value may be given by name. Its number is laid on top for Number to
        // read and taken off afterwards. The test is for a real string, so the text '3' is looked
        // up as a name too.
        if (const char* name = m_isThere && lua_type(m_lua, -1) == LUA_TSTRING ? lua_tostring(m_lua, -1) : nullptr) {
            const std::optional<long long> number = table.Value(name);
            if (!number)
                throw ScriptError(Format("there is no value named '{0}'", name));
            lua_pushinteger(m_lua, *number);
            Number(value, kind);
            lua_pop(m_lua, 1);
        } else {
            Number(value, kind);
        }
    }
    void Text(std::string& value) override { Set(Type{.m_form = Form::Text}, &value); }
    void View(std::string_view&) override
    {
        if (m_isThere)
            throw ScriptError(Format("{0} is a row's text and cannot be changed", m_wanted));
    }
    void Floats(float* values, int count) override
    {
        Set(Type{.m_form = Form::Floats, .m_count = static_cast<u8>(count)}, values);
    }
    void Raw(u8* bytes, std::size_t count) override
    {
        if (!m_isThere)
            return;
        const std::shared_ptr<void> list = script::Read(m_lua, -1, TypeOf<Bytes>::kType);
        const Bytes& given = *static_cast<const Bytes*>(list.get());
        // The shorter of the two decides. Given {1, 2} for four bytes, the first two change and
        // the others stay.
        std::copy_n(given.begin(), std::min(count, given.size()), bytes);
    }

    std::size_t EnterList(std::size_t count) override
    {
        if (m_isThere)
            WantTable();
        // The script's own length is the answer when it gave a list, else the present count, so
        // that a list it did not name keeps its size.
        const std::size_t given = m_isThere ? lua_rawlen(m_lua, -1) : count;
        m_levels.push_back({{}, 0, lua_gettop(m_lua), m_isThere});
        return given;
    }
    // The length is dropped here: a fixed array keeps its own count, and elements that the
    // script's table lacks are nil and stay as they are.
    void EnterFixed(std::size_t count) override { EnterList(count); }
    void NextElement() override
    {
        Level& level = Back();
        if (level.m_isThere)
            lua_rawgeti(m_lua, -1, static_cast<lua_Integer>(++level.m_next));
        // A nil element counts as not given. If the list itself is not there, nothing was pushed
        // and the stack is not looked at.
        m_isThere = level.m_isThere && !lua_isnil(m_lua, -1);
    }
    void LeaveList() override
    {
        // The last element may have been nil, so the flag goes back to what it was when this level
        // was entered.
        m_isThere = Back().m_isThere;
        m_levels.pop_back();
    }

    void EnterFields(const char* names) override
    {
        if (!m_levels.empty() && m_isThere)
            WantTable();
        m_levels.push_back({FieldNames(names), 0, lua_gettop(m_lua), m_isThere});
    }
    void NextField() override
    {
        Level& level = Back();
        const std::string_view name = level.m_names.at(level.m_next++);
        if (m_levels.size() == 1) {
            m_isThere = name == m_wanted;
            m_isFound |= m_isThere;
            // A copy of the new value goes on top, where Set and the nested levels look for it.
            if (m_isThere)
                lua_pushvalue(m_lua, m_top);
        } else if (level.m_isThere) {
            // A key missing from the table gives nil and leaves its field alone: {x = 1} for a
            // record of x and y changes only x. If the level is not there, the flag is already
            // false from entering it.
            lua_pushlstring(m_lua, name.data(), name.size());
            lua_rawget(m_lua, -2);
            m_isThere = !lua_isnil(m_lua, -1);
        }
    }
    void LeaveFields() override { LeaveList(); }

private:
    Level& Back()
    {
        // Cuts the stack back to this level's table, which drops whatever the field or element
        // before left on it.
        lua_settop(m_lua, m_levels.back().m_top);
        return m_levels.back();
    }
    void WantTable() const
    {
        if (!lua_istable(m_lua, -1))
            throw ScriptError(Format("wanted a table, got {0}", Describe(m_lua, -1)));
    }
    void Set(const Type& type, void* variable)
    {
        // The value that Read returns lives until the end of this statement, long enough for
        // Assign to use the bare pointer.
        if (m_isThere)
            Assign(type, variable, script::Read(m_lua, -1, type).get());
    }

    lua_State* m_lua;
    std::string_view m_wanted;
    int m_top; // where the new value lies
    std::vector<Level> m_levels;
    bool m_isThere = false; // the value for the next field lies on top
    bool m_isFound = false;
};

} // namespace

bool PushField(lua_State* lua, const VisitFields& visit, std::string_view name)
{
    FieldPusher pusher(lua, name);
    visit(pusher);
    return pusher.IsFound();
}

bool SetField(lua_State* lua, const VisitFields& visit, std::string_view name, int index)
{
    // The setter takes the top of the stack as the new value, so the copy must be made before it
    // is constructed.
    lua_pushvalue(lua, index);
    const int top = lua_gettop(lua);
    FieldSetter setter(lua, name);
    visit(setter);
    // Takes off the copy and all that the visit left above it.
    lua_settop(lua, top - 1);
    return setter.IsFound();
}

// ---- Members that the build has described

std::span<const Record> Record::All() { return {__start_records, __stop_records}; }

const Record* Record::Find(const std::type_info& type)
{
    static const auto records = [] { // the program's types never change
        std::unordered_map<std::type_index, const Record*> all;
        for (const Record& record : All())
            all.emplace(*record.m_type->m_class, &record);
        return all;
    }();
    const auto found = records.find(type);
    return found == records.end() ? nullptr : found->second;
}

namespace {

/// Anything else is known by its name alone; some of it travels in FIELDS.
bool IsSeen(const Type& type) { return type.m_form != Form::Object || !type.m_isKnown || Record::Find(*type.m_class); }

// Has three outcomes: a type means found, the flag means secret, and neither means that there is
// no such member.
struct Member {
    Thing m_value;
    bool m_isSecret = false;
};

Member FindMember(const Held& held, std::string_view name)
{
    if (!held.m_whole.m_class)
        return {};
    // Nearest class first, so a field hides one of the same name in a base. A field without a type
    // is secret and ends the search at once.
    for (const Base& base : BasesOf(*held.m_whole.m_class))
        if (const Record* record = Record::Find(*base.m_class))
            for (const Field& field : std::span(record->m_fields, record->m_count)) {
                if (field.m_name != name)
                    continue;
                if (!field.m_type)
                    return {.m_isSecret = true};
                // A field of a type that is not seen is passed over and the search goes on. A
                // found one is read-only if either the field or the object it was reached through
                // is.
                if (IsSeen(*field.m_type))
                    return {{static_cast<std::byte*>(held.m_whole.m_object) + base.m_offset + field.m_offset, field.m_type,
                        field.m_isReadOnly || held.m_thing.m_isReadOnly}};
            }
    return {};
}

} // namespace

bool PushMember(lua_State* lua, const Held& held, std::string_view name)
{
    const auto [member, isSecret] = FindMember(held, name);
    if (isSecret)
        throw ScriptError(Format("{0} is secret", name));
    // The part shares the keep and life of the object it lies in. Without a type nothing is
    // pushed.
    if (member.m_type)
        PushPart(lua, member, held.m_keep, held.m_life);
    return member.m_type != nullptr;
}

bool SetMember(lua_State* lua, const Held& held, std::string_view name, int index)
{
    const Thing member = FindMember(held, name).m_value;
    if (!member.m_type)
        return false;
    // A table given for an object sets its members one by one. Those it does not name keep their
    // values, and the object itself is not replaced.
    if (!member.m_isReadOnly && member.m_type->m_form == Form::Object && lua_istable(lua, index)) {
        PushPart(lua, member, held.m_keep, held.m_life);
        SetMembers(lua, lua_gettop(lua), lua_absindex(lua, index));
        lua_pop(lua, 1);
        return true;
    }
    if (member.m_isReadOnly || !IsPlain(member.m_type->m_form))
        throw ScriptError(Format("{0} cannot be changed by scripts", name));
    Assign(*member.m_type, member.m_value, Read(lua, index, *member.m_type).get());
    return true;
}

void SetMembers(lua_State* lua, int object, int table)
{
    // Both indices must be absolute, because the stack grows during the loop.
    lua_pushnil(lua);
    while (lua_next(lua, table) != 0) {
        // lua_settable takes a key and a value, but lua_next needs the key again. From key, value
        // the stack becomes key, key, value, and one key is left for the next round. lua_settable
        // also honours __newindex, so each member goes through NewIndex.
        lua_pushvalue(lua, -2);
        lua_insert(lua, -2);
        lua_settable(lua, object);
    }
}

} // namespace engine::script
