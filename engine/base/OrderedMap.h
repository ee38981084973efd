#pragma once
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

/// Lets text maps be searched with a std::string_view.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
};

enum class OnRepeat {
    Replace,                                                   // the later value wins and keeps the earlier place
    Reject,                                                    // a message that repeats a key is broken
};

/// A map that keeps the order in which its keys first appeared: players and peers see that order.
template <class K, class V, OnRepeat Policy = OnRepeat::Replace>
class OrderedMap {
public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<K, V>;
    static constexpr OnRepeat kOnRepeat = Policy;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries)
    {
        for (const value_type& entry : entries)
            Set(entry.first, entry.second);
    }

    /// Puts the value under the key; false when the key was there already and now has the new value.
    bool Set(K key, V value)
    {
        const auto [place, isNew] = m_index.try_emplace(key, m_entries.size());
        if (isNew)
            m_entries.emplace_back(std::move(key), std::move(value));
        else
            m_entries[place->second].second = std::move(value);
        return isNew;
    }

    V& operator[](const K& key)
    {
        const auto [place, isNew] = m_index.try_emplace(key, m_entries.size());
        if (isNew)
            m_entries.emplace_back(key, V{});
        return m_entries[place->second].second;
    }

    /// The value, or none.
    template <class Q>
    V* Find(const Q& key)
    {
        const auto place = m_index.find(key);
        return place == m_index.end() ? nullptr : &m_entries[place->second].second;
    }
    template <class Q>
    const V* Find(const Q& key) const
    {
        return const_cast<OrderedMap*>(this)->Find(key);
    }

    template <class Q>
    const V& At(const Q& key) const
    {
        if (const V* value = Find(key))
            return *value;
        throw std::out_of_range("no entry under this key");
    }
    template <class Q>
    bool Contains(const Q& key) const { return m_index.find(key) != m_index.end(); }

    template <class Q>
    bool Remove(const Q& key)
    {
        const auto place = m_index.find(key);
        if (place == m_index.end())
            return false;
        const std::size_t gone = place->second;
        m_index.erase(place);
        m_entries.erase(m_entries.begin() + static_cast<std::ptrdiff_t>(gone));
        for (auto& [name, at] : m_index)
            at -= at > gone;
        return true;
    }

    void Clear()
    {
        m_entries.clear();
        m_index.clear();
    }
    void Reserve(std::size_t count)
    {
        m_entries.reserve(count);
        m_index.reserve(count);
    }

    std::size_t size() const { return m_entries.size(); }
    bool empty() const { return m_entries.empty(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

    /// Entries in order, to change values in place; the keys must stay as they are.
    std::vector<value_type>& Entries() { return m_entries; }

    bool operator==(const OrderedMap& other) const { return m_entries == other.m_entries; }

private:
    using Hash = std::conditional_t<std::is_same_v<K, std::string>, TextHash, std::hash<K>>;

    std::vector<value_type> m_entries;
    std::unordered_map<K, std::size_t, Hash, std::equal_to<>> m_index;
};

} // namespace engine
