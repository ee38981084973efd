/*
 * Turns the text of a layout into a JSON tree and checks the settings in such a tree. ExpandLayout
 * is a chain in a fixed order: Parse makes nodes, the definitions among them move into a kit that
 * falls back on the built-in one, and Unfold, Arrange and Emit work on what remains. CheckSettings
 * is separate from that chain: it walks a finished tree and collects the faults in one list.
 */
#include "engine/layout/Layout.h"

#include <nlohmann/json.hpp>

#include "engine/base/Text.h"
#include "engine/layout/Node.h"
#include "engine/scene/Component.h"

namespace engine {

namespace {

/// Compares the given names with those that the component writes, in nested records too.
void FindUnknown(const Json& given, const Json& known, const std::string& prefix, std::vector<std::string>& faults)
{
    for (const auto& [key, value] : given.items()) {
        if (!known.contains(key))
            faults.push_back(Format("{0} has no setting '{1}'", prefix, key));
        else if (value.is_object() && known[key].is_object())
            FindUnknown(value, known[key], prefix + "." + key, faults);
    }
}

void CheckComponent(const Json& settings, const std::string& where, std::vector<std::string>& faults)
{
    const std::string prefix = where + ": " + JsonText(settings, "kind");
    const Kind* kind = Kind::Find(JsonText(settings, "kind"));
    if (!kind)
        return faults.push_back(prefix + " is no component; it needs COMPONENT or WINDOW in its .cpp file");
    const Own<Component> component(kind->m_make());
    // These three keys are accepted for every kind; the writer then adds what a newly made
    // component writes.
    Json known{{"kind", ""}, {"enabled", true}, {"bind", Json::object()}};
    JsonWriter writer(known);
    component->Settings(writer);
    for (const BoundBase* member : component->Bindings())
        for (int i = 0; i < member->Count(); ++i)
            known["bind"][member->PlaceName(i)] = "";
    FindUnknown(settings, known, prefix, faults);
    // An exception from the reader becomes one more fault, so the walk goes on to the next
    // component.
    try {
        JsonReader reader(settings);
        component->Settings(reader);
    } catch (const std::exception& error) {
        faults.push_back(Format("{0}: {1}", prefix, error.what()));
    }
}

void CheckTree(const Json& tree, std::vector<std::string>& faults)
{
    const std::string where = tree.contains("note") ? JsonText(tree["note"], "m_where") : JsonText(tree, "name");
    if (tree.contains("components"))
        for (const Json& settings : tree["components"])
            CheckComponent(settings, where, faults);
    if (tree.contains("children"))
        for (const Json& child : tree["children"])
            CheckTree(child, faults);
}

} // namespace

// The trimmed characters include the bytes of a UTF-8 byte order mark, which may stand before the
// first '<'.
bool IsLayout(std::string_view text) { return Trim(text, " \t\r\n\xEF\xBB\xBF").starts_with('<'); }

Json ExpandLayout(std::string_view name, std::string_view text, LayoutNotes notes)
{
    layout::Node source = layout::Parse(Format("{0}.xml", name), text);
    layout::Kit kit{.m_base = &layout::Kit::Builtin()};
    // Define both stores a definition and tells whether to remove it. All are stored before Unfold
    // runs, so an element may use a part that is defined below it.
    std::erase_if(source.m_children, [&](const layout::Node& child) { return kit.Define(child); });
    layout::Node root = layout::Unfold(kit, source);
    // Asks the source, not the root, so a name that came only from a part or a style is replaced.
    if (!source.Has("name"))
        root.m_attributes["name"] = name;
    layout::Arrange(root);
    return layout::Emit(kit, root, notes);
}

std::vector<std::string> CheckSettings(const Json& tree)
{
    std::vector<std::string> faults;
    CheckTree(tree, faults);
    return faults;
}

} // namespace engine
