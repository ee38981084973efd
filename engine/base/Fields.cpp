/*
 * Supplies the default handling of views and floats for archives, and splits the text of a FIELDS
 * list into member names.
 */
#include "engine/base/Fields.h"

#include <stdexcept>

namespace engine {

void Archive::View(std::string_view&) { throw std::logic_error("this archive has no text that a view could point to"); }

void Archive::Floats(float* values, int count)
{
    for (int i = 0; i < count; ++i)
        One(values[i]);
}

std::vector<std::string_view> FieldNames(const char* names)
{
    std::vector<std::string_view> result;
    const std::string_view text = names;
    std::size_t begin = 0;
    int depth = 0;
    for (std::size_t i = 0; i <= text.size(); ++i) {
        // The end of the text counts as a comma, so the last field is closed like the others.
        const char c = i < text.size() ? text[i] : ',';
        // A comma inside brackets does not split, so a wire type with several template arguments
        // stays in one field.
        depth += (c == '(' || c == '<') - (c == ')' || c == '>');
        if (c != ',' || depth != 0)
            continue;
        std::string_view field = text.substr(begin, i - begin);
        begin = i + 1;
        // The member stands behind the last opening bracket: "As<u8>(m_bOpen)" is cut to
        // "m_bOpen".
        if (const std::size_t open = field.rfind('('); open != std::string_view::npos)
            field = field.substr(open + 1, field.find(')', open) - open - 1);
        const std::size_t first = field.find_first_not_of(" \n\t");
        if (first != std::string_view::npos)
            result.push_back(field.substr(first, field.find_last_not_of(" \n\t") - first + 1));
    }
    return result;
}

} // namespace engine
