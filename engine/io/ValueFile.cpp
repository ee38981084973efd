/*
 * Holds a JSON object in memory, filled from the file at construction and written back when
 * something has changed. Set and Remove raise m_isChanged, and it stays raised until Save has
 * brought the file up to date. The Loop calls SaveWhenDue, which pauses after a failed try, while
 * a direct Save tries at once.
 */
#include "engine/io/ValueFile.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace engine {

namespace {

constexpr double kPauseAfterFailure = 5; // seconds

Json ObjectIn(const std::string& text)
{
    try {
        return ParseJson(text);
    } catch (const std::exception&) { // whose text could show a part of a secret
        return {};
    }
}

} // namespace

ValueFile::ValueFile(std::string path) : m_path(std::move(path)), m_values(std::make_unique<Json>(Json::object()))
{
    Single<Loop>().Join(Phase::Destruction, {this, &ValueFile::SaveWhenDue});
    const std::optional<std::string> text = Files::Read(m_path);
    if (!text) {
        // A file that does not exist is a plain first start. One that exists but cannot be read
        // blocks Save, which would overwrite it.
        m_isUnread = Files::Exists(m_path);
        if (m_isUnread)
            Log::Error("'{0}' cannot be read: it stays as it is, and what changes in this run is not kept", m_path);
    } else if (Json values = ObjectIn(*text); values.is_object()) {
        *m_values = std::move(values);
    } else {
        Log::Error("the values in '{0}' cannot be read and begin anew", m_path);
        // Text that is valid JSON but no object, such as [1, 2], ends here too. The copy is made
        // before a later Save replaces the file.
        Files::Write(m_path + ".unreadable", *text);
    }
}

ValueFile::~ValueFile() { Save(); }

const Json* ValueFile::Find(std::string_view name) const
{
    const auto found = m_values->find(std::string(name));
    return found == m_values->end() ? nullptr : &*found;
}

void ValueFile::Set(std::string_view name, Json value)
{
    Json& place = (*m_values)[std::string(name)];
    // Setting an equal value causes no write, and an earlier change that is still unsaved stays
    // marked.
    m_isChanged |= place != value;
    place = std::move(value);
}

void ValueFile::Remove(std::string_view name) { m_isChanged |= m_values->erase(std::string(name)) > 0; }

bool ValueFile::Save()
{
    // Without values the file is deleted instead of written, and a file that is already gone
    // counts as done. Broken UTF-8 is replaced, because dump would otherwise throw.
    if (m_isChanged && !m_isUnread)
        m_isChanged = m_values->empty() ? Files::Exists(m_path) && !Files::Remove(m_path)
                                        : !Files::Write(m_path, m_values->dump(1, ' ', false, Json::error_handler_t::replace));
    return !m_isChanged;
}

void ValueFile::SaveWhenDue()
{
    // After a failure at 12 s the next try comes at 17 s.
    if (Clock::UnscaledTime() >= m_nextTry && !Save())
        m_nextTry = Clock::UnscaledTime() + kPauseAfterFailure;
}

} // namespace engine
