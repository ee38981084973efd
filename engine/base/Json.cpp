/*
 * Parses JSON text and moves values between JSON and records through two archives that take the
 * same calls. In both, m_value points at the JSON value for the next read or write: entering a
 * list or a record's fields pushes a level, NextElement or NextField moves m_value to a child, and
 * leaving pops the level. Enter and leave calls must therefore pair up. The reader leaves a field
 * alone when its value is missing, while the writer creates lists and objects as it goes. Both
 * point into the caller's JSON, which must outlive them.
 */
#include "engine/base/Json.h"

#include <span>
#include <unordered_map>

#include <nlohmann/json.hpp>

#include "engine/base/Format.h"

namespace engine {

namespace {

constexpr int kDeepest = 256; // values are copied and written by recursion

/// How deep lists and objects lie in each other. Brackets in texts and comments do not count.
int DepthOf(std::string_view text)
{
    int depth = 0, deepest = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char letter = text[at];
        if (letter == '[' || letter == '{')
            deepest = std::max(deepest, ++depth);
        else if (letter == ']' || letter == '}')
            --depth;
        else if (letter == '"')
            for (++at; at < text.size() && text[at] != '"'; ++at)
                at += text[at] == '\\';
        else if (letter == '/' && text.substr(at, 2) == "/*")
            at = std::min(text.find("*/", at + 2), text.size()) + 1;
        else if (letter == '/')
            at = std::min(text.find_first_of(std::string_view("\r\n\0", 3), at), text.size());
    }
    return deepest;
}

double NumberOf(const void* value, NumberKind kind)
{
    switch (kind) {
    case NumberKind::Bool: return *static_cast<const bool*>(value);
    case NumberKind::U8: return *static_cast<const u8*>(value);
    case NumberKind::I8: return *static_cast<const i8*>(value);
    case NumberKind::U16: return *static_cast<const u16*>(value);
    case NumberKind::I16: return *static_cast<const i16*>(value);
    case NumberKind::U32: return *static_cast<const u32*>(value);
    case NumberKind::I32: return *static_cast<const i32*>(value);
    // A double holds every integer only up to 2^53, which is why JsonWriter::Number stores the
    // 64-bit kinds without coming here.
    case NumberKind::U64: return static_cast<double>(*static_cast<const u64*>(value));
    case NumberKind::I64: return static_cast<double>(*static_cast<const i64*>(value));
    case NumberKind::F32: return *static_cast<const float*>(value);
    case NumberKind::F64: return *static_cast<const double*>(value);
    }
    return 0;
}

void SetNumber(void* value, NumberKind kind, const Json& json)
{
    switch (kind) {
    case NumberKind::Bool: *static_cast<bool*>(value) = json.is_boolean() ? json.get<bool>() : json.get<double>() != 0; break;
    case NumberKind::U8: *static_cast<u8*>(value) = json.get<u8>(); break;
    case NumberKind::I8: *static_cast<i8*>(value) = json.get<i8>(); break;
    case NumberKind::U16: *static_cast<u16*>(value) = json.get<u16>(); break;
    case NumberKind::I16: *static_cast<i16*>(value) = json.get<i16>(); break;
    case NumberKind::U32: *static_cast<u32*>(value) = json.get<u32>(); break;
    case NumberKind::I32: *static_cast<i32*>(value) = json.get<i32>(); break;
    case NumberKind::U64: *static_cast<u64*>(value) = json.get<u64>(); break;
    case NumberKind::I64: *static_cast<i64*>(value) = json.get<i64>(); break;
    case NumberKind::F32: *static_cast<float*>(value) = json.get<float>(); break;
    case NumberKind::F64: *static_cast<double*>(value) = json.get<double>(); break;
    }
}

const Json* Member(const Json& object, std::string_view key)
{
    if (!object.is_object())
        return nullptr;
    for (const auto& [name, value] : object.get_ref<const Json::object_t&>())
        if (name == key)
            return &value;
    return nullptr;
}

/// A window's template meets the same few lists of names a thousand times: each is taken apart once.
std::span<const std::string_view> NamesOf(std::string_view names)
{
    // One cache for each thread, so no lock is needed. Entries are never removed, so a span handed
    // out stays good while its thread runs.
    thread_local std::unordered_map<std::string, std::vector<std::string_view>, TextHash, std::equal_to<>> s_split;
    auto found = s_split.find(names);
    if (found == s_split.end()) {
        found = s_split.try_emplace(std::string(names)).first;
        // The names are taken from the map's own key, which a rehash does not move, so views into
        // it outlast the caller's text.
        found->second = FieldNames(found->first.c_str());
    }
    return found->second;
}

} // namespace

Json ParseJson(std::string_view text)
{
    if (DepthOf(text) > kDeepest)
        throw std::runtime_error("the JSON text is nested too deeply");
    return Json::parse(text, nullptr, true, true);
}

std::string JsonText(const Json& object, std::string_view key, std::string_view fallback)
{
    const Json* member = Member(object, key);
    return member && member->is_string() ? member->get<std::string>() : std::string(fallback);
}

double JsonNumber(const Json& object, std::string_view key, double fallback)
{
    const Json* member = Member(object, key);
    return member && member->is_number() ? member->get<double>() : fallback;
}

// Only true and false count here: a 1 gives the fallback, whereas a Bool field read by JsonReader
// takes it as true.
bool JsonFlag(const Json& object, std::string_view key, bool fallback)
{
    const Json* member = Member(object, key);
    return member && member->is_boolean() ? member->get<bool>() : fallback;
}

// ---- Reading

struct JsonReader::Level {
    const Json* m_value = nullptr; // the object or list
    // Empty for a list, by which Place knows to print a number.
    std::span<const std::string_view> m_names;
    std::size_t m_next = 0;
};

JsonReader::JsonReader(const Json& value) : Archive(Mode::Visiting), m_value(&value) {}
// Stands here because Level is incomplete in the header, and destroying m_levels needs the whole
// type.
JsonReader::~JsonReader() = default;

/// Names the field that is read now. A list's entries count from 1.
std::string JsonReader::Place() const
{
    std::string place;
    // Each open level must have moved to a child before this runs, or m_next - 1 would wrap.
    // Levels standing at Notes, 3 and Beat give "Notes 3 Beat: ".
    for (const Level& level : m_levels)
        place += (place.empty() ? "" : " ") +
                 (level.m_names.empty() ? ToText(level.m_next) : std::string(level.m_names[level.m_next - 1]));
    return place.empty() ? place : place + ": ";
}

// Needs a value, so callers test m_value for null first. It never returns, and the code after a
// call relies on the right kind.
void JsonReader::Refuse(std::string_view wanted) const
{
    throw std::runtime_error(Format("{0}wanted {1}, found {2}", Place(), wanted, m_value->dump()));
}

void JsonReader::Number(void* value, NumberKind kind)
{
    if (!m_value)
        return;
    if (!m_value->is_number() && !(kind == NumberKind::Bool && m_value->is_boolean()))
        Refuse("a number");
    SetNumber(value, kind, *m_value);
}

void JsonReader::Named(void* value, NumberKind kind, const EnumTable& table)
{
    // A plain number is accepted in place of a name, and Number also deals with a missing value.
    if (!m_value || !m_value->is_string())
        return Number(value, kind);
    const std::string& name = m_value->get_ref<const std::string&>();
    const std::optional<long long> number = table.Value(name);
    if (!number)
        throw std::runtime_error(Format("{0}there is no value named '{1}'", Place(), name));
    SetNumber(value, kind, Json(*number));
}

void JsonReader::Text(std::string& value)
{
    if (!m_value)
        return;
    if (!m_value->is_string())
        Refuse("a text");
    value = m_value->get_ref<const std::string&>();
}

void JsonReader::Floats(float* values, int count)
{
    if (!m_value)
        return;
    // All entries are checked before the first is stored, so a refused list changes nothing. A
    // shorter one is fine: [1, 2] for a count of 3 leaves values[2] as it was.
    if (!m_value->is_array() || m_value->size() > static_cast<std::size_t>(count) ||
        !std::ranges::all_of(*m_value, [](const Json& value) { return value.is_number(); }))
        Refuse(Format("a list of {0} numbers", count));
    for (std::size_t i = 0; i < m_value->size(); ++i)
        values[i] = (*m_value)[i].get<float>();
}

void JsonReader::Raw(u8* bytes, std::size_t count)
{
    // Surplus entries are ignored, and bytes beyond the list's end keep their values.
    for (std::size_t i = 0; m_value && i < count && i < m_value->size(); ++i)
        bytes[i] = m_value->at(i).get<u8>();
}

std::size_t JsonReader::EnterList(std::size_t count)
{
    if (m_value && !m_value->is_array())
        Refuse("a list");
    m_levels.push_back({m_value, {}, 0});
    // For a missing list the caller's own count comes back; NextElement then yields null for each
    // entry, and they stay as they are.
    return m_value ? m_value->size() : count;
}

// A value that is not a list counts as missing here instead of being refused.
void JsonReader::EnterFixed(std::size_t) { m_levels.push_back({m_value && m_value->is_array() ? m_value : nullptr, {}, 0}); }

void JsonReader::NextElement()
{
    Level& level = m_levels.back();
    const std::size_t index = level.m_next++;
    m_value = level.m_value && index < level.m_value->size() ? &(*level.m_value)[index] : nullptr;
}

void JsonReader::LeaveList()
{
    m_value = m_levels.back().m_value;
    m_levels.pop_back();
}

void JsonReader::EnterRecord() {}
void JsonReader::LeaveRecord() {}

void JsonReader::EnterFields(const char* names)
{
    if (m_value && !m_value->is_object())
        Refuse("an object");
    // The level is pushed for a missing object too: its fields all become null, and LeaveFields
    // finds a level to pop.
    m_levels.push_back({m_value, NamesOf(names), 0});
}

void JsonReader::NextField()
{
    Level& level = m_levels.back();
    // Allows one call for each name, in order. Keys that the record does not name are never looked
    // up and so pass unnoticed.
    const std::string_view name = level.m_names[level.m_next++];
    m_value = level.m_value ? Member(*level.m_value, name) : nullptr;
}

void JsonReader::LeaveFields() { LeaveList(); }

// ---- Writing

struct JsonWriter::Level {
    Json* m_value = nullptr;
    std::span<const std::string_view> m_names;
    std::size_t m_next = 0;
};

JsonWriter::JsonWriter(Json& value) : Archive(Mode::Visiting), m_value(&value) {}
JsonWriter::~JsonWriter() = default;

void JsonWriter::Number(void* value, NumberKind kind)
{
    if (kind == NumberKind::Bool)
        *m_value = *static_cast<bool*>(value);
    else if (kind == NumberKind::U64)
        *m_value = *static_cast<u64*>(value);
    else if (kind == NumberKind::I64)
        *m_value = *static_cast<i64*>(value);
    else if (const double number = NumberOf(value, kind); kind == NumberKind::F32 || kind == NumberKind::F64)
        *m_value = number;
    else
        *m_value = static_cast<i64>(number);
}

void JsonWriter::Named(void* value, NumberKind kind, const EnumTable& table)
{
    const std::string_view name = table.Name(static_cast<long long>(NumberOf(value, kind)));
    // A value without a name is written as a number, which JsonReader::Named reads back.
    if (name.empty())
        Number(value, kind);
    else
        *m_value = std::string(name);
}

void JsonWriter::Text(std::string& value) { *m_value = value; }
void JsonWriter::View(std::string_view& value) { *m_value = std::string(value); }
void JsonWriter::Floats(float* values, int count) { *m_value = std::vector<float>(values, values + count); }
void JsonWriter::Raw(u8* bytes, std::size_t count) { *m_value = std::vector<u8>(bytes, bytes + count); }

std::size_t JsonWriter::EnterList(std::size_t count)
{
    *m_value = Json::array();
    m_levels.push_back({m_value, {}, 0});
    return count;
}

void JsonWriter::EnterFixed(std::size_t count) { EnterList(count); }
void JsonWriter::NextElement()
{
    Json& list = *m_levels.back().m_value;
    // Adding an entry may move the earlier ones, so m_value is taken anew each time. The list
    // itself stays put, since its parent gains no child until this level is left.
    list.push_back(nullptr);
    m_value = &list.back();
}

void JsonWriter::LeaveList()
{
    m_value = m_levels.back().m_value;
    m_levels.pop_back();
}

void JsonWriter::EnterRecord() {}
void JsonWriter::LeaveRecord() {}

void JsonWriter::EnterFields(const char* names)
{
    // An object that is already there is kept: named fields are overwritten and its other keys
    // remain. EnterList, in contrast, starts afresh.
    if (!m_value->is_object())
        *m_value = Json::object();
    m_levels.push_back({m_value, NamesOf(names), 0});
}

void JsonWriter::NextField()
{
    Level& level = m_levels.back();
    m_value = &(*level.m_value)[std::string(level.m_names[level.m_next++])];
}

void JsonWriter::LeaveFields() { LeaveList(); }

} // namespace engine
