#pragma once
#include <span>
#include <string>
#include <string_view>

namespace World {

class Visit;

/// Something that is worth doing because others see it. Besides these, the two do all that is in the table of Doings.
struct Act {
    std::string_view m_name;
    void (*m_do)(Visit& visit, int choice); // A number that tells the variants apart.
    std::string_view m_places = ""; // The names of the places that have it. None stands for all.
};
std::span<const Act> Acts();

/// Does what the words say: the name of an act or a doing, and the variant. It throws when that is not possible.
void Perform(Visit& visit, const std::string& name, int choice);

} // namespace World
