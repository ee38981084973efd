/*
 * Keeps one object per record type and moves it to and from JSON under the type's name. Load only
 * stores the text of each record; Find turns it into an object when somebody first asks for that
 * type. Save writes back the texts nobody has asked for along with the live records, so that they
 * are not lost.
 */
#include "world/core/Records.h"

#include <cxxabi.h>

#include <nlohmann/json.hpp>

namespace World {

namespace {

/// The name of a type without its namespaces, but with the class that it is nested in.
std::string RecordName(const std::type_info& type)
{
    const std::unique_ptr<char, void (*)(void*)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    // This name is the key in the saved state, so renaming a record's class cuts it off from what
    // was saved. World::RankArea::Standing becomes RankArea::Standing.
    std::string_view name = full.get();
    for (const std::string_view prefix : {"World::", "(anonymous namespace)::"})
        if (name.starts_with(prefix))
            name.remove_prefix(prefix.size());
    return std::string(name);
}

} // namespace

Records::Entry& Records::Find(const std::type_info& type, Entry* (*make)())
{
    for (const auto& [name, entry] : m_entries)
        if (entry->m_type == &type)
            return *entry;
    // Without their namespaces two types can have the same name, and one would overwrite the other
    // when saved.
    const std::string name = RecordName(type);
    if (m_entries.contains(name))
        throw std::logic_error(Format("two areas have a record named {0}", name));
    std::unique_ptr<Entry> entry(make());
    entry->m_type = &type;
    if (const auto saved = m_unread.find(name); saved != m_unread.end()) {
        try {
            FromJson(ParseJson(saved->second), *entry);
        } catch (const std::exception& error) {
            // Each request for a broken record throws, but only the first one counts as news. Its
            // text stays in m_unread, from where Save writes it back.
            m_hasNews |= m_unreadable.insert(name).second;
            throw std::runtime_error(Format("the record {0} of {1} cannot be read: {2}", name, m_owner, error.what()));
        }
        m_unread.erase(saved);
    }
    return *(m_entries[name] = std::move(entry));
}

void Records::Load(const Json& saved)
{
    for (const auto& [name, record] : saved.items())
        m_unread[name] = record.dump();
}

void Records::Save(Json& saved)
{
    saved = Json::object();
    for (const auto& [name, text] : m_unread)
        saved[name] = ParseJson(text);
    for (const auto& [name, entry] : m_entries) {
        Json record;
        {
            JsonWriter writer(record);
            entry->Fields(writer);
        }
        // A record without fields has written nothing and is still null, so it is left out.
        if (!record.is_null())
            saved[name] = std::move(record);
    }
}

} // namespace World
