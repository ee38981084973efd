#pragma once
#include <optional>
#include <random>
#include <string_view>

#include "engine/base/Types.h"

namespace World {

/// How late the messages of a server arrive. The chance in it is its own, so that a run can be repeated.
class SlowLink {
public:
    SlowLink() = default;
    SlowLink(double least, double most) : m_least(least), m_most(most) {}
    /// Reads "300-800ms". Other texts name no link.
    static std::optional<SlowLink> From(std::string_view text);

    double Most() const { return m_most; } // In seconds.
    double Next() { return m_least + (m_most - m_least) * static_cast<double>(m_chance()) / std::mt19937::max(); }

private:
    double m_least = 0, m_most = 0;
    std::mt19937 m_chance;
};

} // namespace World
