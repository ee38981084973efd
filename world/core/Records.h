#pragma once
#include <map>
#include <memory>
#include <set>
#include <typeinfo>

#include "client/core/Core.h"
#include "engine/base/Json.h"

namespace World {

/// Holds one record of each type, made on first use. A record with FIELDS is saved under the name of its type. A record
/// without them lasts until the world ends. One that cannot be read is an error for whoever asks, and stays in the file.
class Records {
public:
    explicit Records(std::string owner = {}) : m_owner(std::move(owner)) {} // Errors name it.

    template <class T>
    T& Get()
    {
        return static_cast<Holder<T>&>(Find(typeid(T), []() -> Entry* { return new Holder<T>; })).m_record;
    }

    void Load(const Json& saved);
    void Save(Json& saved);
    /// Returns whether another record has turned out to be unreadable since the last call.
    bool TakeNews() { return std::exchange(m_hasNews, false); }

private:
    struct Entry {
        virtual ~Entry() = default;
        virtual void Fields(Archive& archive) = 0;
        const std::type_info* m_type = nullptr;
    };
    template <class T>
    struct Holder final : Entry {
        void Fields(Archive& archive) override
        {
            if constexpr (requires { m_record.Fields(archive); })
                m_record.Fields(archive);
        }
        T m_record{};
    };

    Entry& Find(const std::type_info& type, Entry* (*make)());

    std::string m_owner;
    std::map<std::string, std::unique_ptr<Entry>> m_entries;
    std::map<std::string, std::string> m_unread; // The JSON of saved records that nobody has asked for yet.
    std::set<std::string> m_unreadable;
    bool m_hasNews = false;
};

} // namespace World
