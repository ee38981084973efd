/*
 * Compares two tallies of operations by dotted name: the slots that the script engine lists, and
 * the definitions found by reading the C++ sources as text. A line scanner keeps a stack of open
 * namespaces and puts it before each name it finds. The test then reports names whose numbers of
 * overloads differ, in either direction.
 */
#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "engine/base/Text.h"
#include "engine/script/Slot.h"

using namespace engine;

namespace {

/// Operations by name, with their number of overloads: "Modules.UI.UI_BagWnd.Price" → 2.
using Operations = std::map<std::string, int>;

/// The operation whose definition begins on this line; empty when none does.
std::string_view OperationOn(std::string_view line)
{
    if (line.empty() || std::string_view(" }/#").find(line.front()) != std::string_view::npos || line.ends_with("= default;"))
        return {};
    int depth = 0; // of template arguments
    for (std::size_t at = 0; at < line.size(); ++at) {
        depth += (line[at] == '<') - (line[at] == '>');
        // An equals sign or semicolon before the first parenthesis outside template arguments
        // means a variable or an alias, so a call in its initial value is not taken for a
        // definition.
        if (line[at] == '=' || line[at] == ';')
            return {};
        if (line[at] != '(' || depth != 0)
            continue;
        // In "void A::B(int x)" the space comes last before the parenthesis, which leaves "A::B".
        // A constructor at the first column has no separator: npos + 1 wraps to 0, and the name
        // starts with the line.
        const std::size_t space = line.find_last_of(" *&>", at);
        const std::string_view name = line.substr(space + 1, at - space - 1);
        return name.find("::") != std::string_view::npos && name.find('~') == std::string_view::npos ? name : std::string_view();
    }
    return {};
}

/// Goes by the house's style alone: definitions begin at the first column, and namespaces are closed by name.
void CountOperations(const std::filesystem::path& path, Operations& operations)
{
    std::ifstream file(path);
    std::vector<std::string> spaces;
    std::string before;
    for (std::string line; std::getline(file, line); before = line) {
        // OperationOn refuses a line that begins with a slash, so these 13 characters have to go
        // first.
        if (line.starts_with("/* static */ "))
            line.erase(0, 13);
        // "namespace Modules::UI {" adds the single entry "Modules::UI::", since one closing line
        // takes it off again.
        if (line.starts_with("namespace "))
            spaces.push_back(line == "namespace {" ? "(hidden)::" : line.substr(10, line.find(' ', 10) - 10) + "::");
        else if (line.starts_with("} // namespace"))
            spaces.pop_back();
        else if (const std::string_view name = OperationOn(line); !name.empty() && !before.starts_with("template"))
            ++operations[Replace(Join(spaces, "") + std::string(name), "::", ".")];
    }
}

} // namespace

TEST_CASE("every operation that scripts may replace has its slot")
{
    Operations slots;
    for (const script::Slot& slot : script::Slot::All()) {
        const std::string_view name = slot.m_name;
        ++slots[std::string(name.substr(0, name.find('(')))];
    }

    Operations found;
    for (const char* folder : {SOURCE_FOLDER "/client", SOURCE_FOLDER "/tests/engine/script"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".cpp")
                CountOperations(entry.path(), found);
    std::erase_if(found, [](const auto& operation) {
        const std::string& name = operation.first;
        return !name.starts_with("Modules.UI.") && !name.starts_with("Quovella.") && !name.starts_with("ScriptManager.");
    });

    CHECK(found.size() > 300);
    std::string differences;
    // Indexing slots adds a zero for a name that has none. The second loop passes over it, as
    // found contains it, so nothing is reported twice.
    for (const auto& [name, count] : found)
        if (slots[name] != count)
            differences += Format("{0}: {1} operations, {2} slots\n", name, count, slots[name]);
    for (const auto& [name, count] : slots)
        if (!found.contains(name))
            differences += Format("{0}: no operation, {1} slots\n", name, count);
    CHECK(differences == "");
}
