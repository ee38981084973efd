/*
 * An ordered map that goes through an archive as two parallel lists, matched by index; Add refuses
 * a key that is already present.
 */
#pragma once
#include "client/core/Core.h"

namespace DravikUISystem {

/// A map that templates keep as two lists, "keys" and "values". A key comes once.
template <class K, class V>
class SerializableDictionary : public OrderedMap<K, V, OnRepeat::Reject> {
public:
    void Add(K key, V value)
    {
        if (this->Contains(key))
            throw std::invalid_argument("an entry with this key is there already");
        this->Set(std::move(key), std::move(value));
    }

    void Fields(Archive& archive)
    {
        std::vector<K> keys;
        std::vector<V> values;
        for (const auto& [key, value] : *this) {
            keys.push_back(key);
            values.push_back(value);
        }
        archive.Record("keys, values", keys, values);
        // The map is rebuilt from whatever the lists hold after Record. Lists of unequal length
        // leave it empty, and a repeated key makes Add throw.
        this->Clear();
        if (keys.size() != values.size())
            throw std::runtime_error("The count of keys doesn't match that of values");
        for (std::size_t i = 0; i < keys.size(); ++i)
            Add(std::move(keys[i]), std::move(values[i]));
    }
};

} // namespace DravikUISystem
