/*
 * Runs the same random changes on an OrderedMap, a std::map and a list of keys, then compares
 * them: the std::map vouches for the values, the list for the order.
 */
#include <doctest/doctest.h>

#include <map>

#include "engine/base/OrderedMap.h"
#include "engine/base/Random.h"

using namespace engine;

TEST_CASE("an ordered map finds what was put in, in the order in which keys first appeared")
{
    OrderedMap<int, int> map;
    std::map<int, int> plain;
    std::vector<int> order;
    Random::Seed(3);
    for (int i = 0; i < 4000; ++i) {
        const int key = Random::Range(0, 900) * 1024; // many keys alike in their low bits
        if (i % 3 == 2) {
            CHECK(map.Remove(key) == (plain.erase(key) == 1));
            // A removed key loses its place; when it is set again it goes to the end, as push_back
            // does below.
            std::erase(order, key);
        } else {
            CHECK(map.Set(key, i) == !plain.contains(key));
            if (!plain.contains(key))
                order.push_back(key);
            plain[key] = i;
        }
    }
    REQUIRE(map.size() == plain.size());
    std::vector<int> keys;
    for (const auto& [key, value] : map) {
        keys.push_back(key);
        CHECK(plain.at(key) == value);
        CHECK(map.At(key) == value);
    }
    CHECK(keys == order);
    CHECK_FALSE(map.Contains(1));
    // The second "b" replaces the value and adds no entry, so two are left and "b" holds 3.
    OrderedMap<std::string, int> names{{"b", 1}, {"a", 2}, {"b", 3}};
    CHECK(names.size() == 2);
    CHECK(*names.Find(std::string_view("b")) == 3);
    CHECK_THROWS_AS(names.At("c"), std::out_of_range);
}
