#pragma once
#include <random>
#include <string>

#include "client/core/Core.h"

namespace World {

/// The monkey's source of chance. It is apart from the client's, so that a seed always gives the same choices.
class Dice {
public:
    explicit Dice(u32 seed) : m_engine(seed) {}

    std::size_t Below(std::size_t count) { return static_cast<std::size_t>(m_engine() % count); }
    bool OneIn(std::size_t count) { return Below(count) == 0; }
    float Between(float low, float high) { return glm::mix(low, high, static_cast<float>(Below(1001)) / 1000); }
    template <class List>
    const auto& Pick(const List& list)
    {
        return std::data(list)[Below(std::size(list))];
    }

    /// An ordinary or a hostile text.
    std::string Text()
    {
        static constexpr const char* kTexts[] = {"", " ", "0", "1", "7", "-1", "123456", "99999999999", "hello", "Mira Vale",
            "跳舞吧", "{0}{1}", "[ff0000]red[-]", "#01#02", "a\nb", "../..", "1|2,3;4", "\xff\xc3", "[url=1]x[/url]", "💃"};
        return OneIn(20) ? std::string(600, 'W') : Pick(kTexts);
    }

private:
    std::mt19937_64 m_engine;
};

} // namespace World
