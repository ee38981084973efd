#pragma once
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

/// Lets text maps be searched with a std::string_view.
struct TextHash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
};

enum class OnRepeat {
    Replace, // the later value wins and keeps the earlier place
    Reject, // a message that repeats a key is broken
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
        if (V* present = Find(key)) {
            *present = std::move(value);
            return false;
        }
        Append(std::move(key), std::move(value));
        return true;
    }

    V& operator[](const K& key)
    {
        V* present = Find(key);
        return present ? *present : Append(key, V{});
    }

    /// The value, or null.
    template <class Q>
    V* Find(const Q& key)
    {
        const std::size_t index = IndexOf(key);
        return index == kNone ? nullptr : &m_entries[index].second;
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
    bool Contains(const Q& key) const
    {
        return IndexOf(key) != kNone;
    }

    template <class Q>
    bool Remove(const Q& key)
    {
        const std::size_t index = IndexOf(key);
        if (index == kNone)
            return false;
        m_entries.erase(m_entries.begin() + static_cast<std::ptrdiff_t>(index));
        FillSlots(m_slots.size());
        return true;
    }

    void Clear()
    {
        m_entries.clear();
        m_slots.clear();
    }
    void Reserve(std::size_t count) { m_entries.reserve(count); }

    std::size_t size() const { return m_entries.size(); }
    bool empty() const { return m_entries.empty(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

    /// Entries in order, to change values in place; the keys must stay as they are.
    std::vector<value_type>& Entries() { return m_entries; }

    bool operator==(const OrderedMap& other) const { return m_entries == other.m_entries; }

private:
    static constexpr std::size_t kNone = static_cast<std::size_t>(-1);
    static constexpr std::size_t kSearched = 8; // so few entries are simply looked through

    template <class Q>
    static std::size_t HashOf(const Q& key)
    {
        std::size_t hash;
        if constexpr (std::is_convertible_v<const Q&, std::string_view>)
            hash = std::hash<std::string_view>{}(key);
        else if constexpr (std::is_enum_v<Q> || std::is_integral_v<Q>)
            hash = static_cast<std::size_t>(key);
        else
            hash = std::hash<Q>{}(key);
        hash *= 0x9E3779B97F4A7C15u; // neighbouring numbers go to distant slots
        return hash ^ (hash >> 32);
    }

    template <class Q>
    std::size_t IndexOf(const Q& key) const
    {
        if (m_slots.empty()) {
            for (std::size_t i = 0; i < m_entries.size(); ++i)
                if (m_entries[i].first == key)
                    return i;
            return kNone;
        }
        const std::size_t mask = m_slots.size() - 1;
        for (std::size_t slot = HashOf(key) & mask; m_slots[slot] != 0; slot = (slot + 1) & mask)
            if (m_entries[m_slots[slot] - 1].first == key)
                return m_slots[slot] - 1;
        return kNone;
    }

    V& Append(K key, V value)
    {
        m_entries.emplace_back(std::move(key), std::move(value));
        if (m_entries.size() * 2 > m_slots.size() && m_entries.size() > kSearched)
            FillSlots(m_slots.empty() ? 4 * kSearched : m_slots.size() * 2);
        else if (!m_slots.empty())
            TakeSlot(m_entries.size() - 1);
        return m_entries.back().second;
    }

    void FillSlots(std::size_t count)
    {
        m_slots.assign(count, 0);
        for (std::size_t i = 0; i < m_entries.size() && count > 0; ++i)
            TakeSlot(i);
    }

    void TakeSlot(std::size_t index)
    {
        const std::size_t mask = m_slots.size() - 1;
        std::size_t slot = HashOf(m_entries[index].first) & mask;
        while (m_slots[slot] != 0)
            slot = (slot + 1) & mask;
        m_slots[slot] = static_cast<std::uint32_t>(index + 1);
    }

    std::vector<value_type> m_entries;
    std::vector<std::uint32_t> m_slots; // index + 1 of the entry that hashes here; 0: free
};

} // namespace engine
