/*
 * Describes in sorted lines of text what the script registries hold: operations, events, records,
 * tables, parts and enumerations. Each kind has its own wording, and Joined strings the inner
 * lists together. ScriptNames walks the registries one after another, then sorts, so the order of
 * the walk does not show in the result.
 */
#include "client/app/script/ScriptNames.h"

#include <algorithm>

#include "client/config/TableRows.h"
#include "client/core/events/ScriptEvents.h"
#include "engine/script/Classes.h"
#include "engine/script/Part.h"

namespace {

using namespace engine::script;

// An empty part is left out together with its separator: "a", "" and "b" give "a, b".
std::string Joined(const auto& all, const auto& textOf, std::string_view between = ", ")
{
    std::string text;
    for (const auto& one : all)
        if (const std::string part = textOf(one); !part.empty())
            text += (text.empty() ? "" : std::string(between)) + part;
    return text;
}

std::string Operation(const Slot& slot)
{
    const Signature& head = *slot.m_signature;
    const std::span parameters(head.m_parameters, head.m_count);
    const std::string_view name = slot.m_name;
    std::string text = (slot.IsReplaceable() ? "replaceable " : "operation ") + std::string(name);
    // A name may bring its own parameter list, as "ClientData.ClientPlayer.IsInWordMap()" does.
    // Adding the types of the signature would then give it a second pair of brackets.
    if (!name.ends_with(")"))
        text += "(" + Joined(parameters, [](const Type* type) { return Describe(*type); }) + ")";
    return text + (head.m_result ? " returns " + Describe(*head.m_result) : "");
}

std::string EventLine(const Common::KnownEvent& event)
{
    const Signature& head = *event.m_view.m_handlers->m_signature;
    const std::span parameters(head.m_parameters, head.m_count);
    return Format("event {0}({1})", event.m_view.m_name, Joined(parameters, [](const Type* type) { return Describe(*type); }));
}

std::string RecordLine(const Record& record)
{
    const std::span fields(record.m_fields, record.m_count);
    // A field without a type gives an empty text, which Joined leaves out.
    const auto text = [](const Field& field) {
        return field.m_type ? std::string(field.m_declared) + " " + field.m_name : std::string();
    };
    // A record without fields gives an empty line, which ScriptNames removes at the end.
    return fields.empty() ? "" : Format("record {0} has {1}", NameOf(*record.m_type), Joined(fields, text));
}

std::string TableLine(const config::KnownTable& table)
{
    return Format("table {0} has {1}", table.m_name,
        Joined(table.m_columns().Names(), [](std::string_view name) { return std::string(name); }));
}

std::string EnumerationLine(const Type& type)
{
    const auto text = [](const EnumTable::Entry& entry) { return Format("{0} {1}", entry.m_name, entry.m_value); };
    return Format("enumeration {0} has {1}", NameOf(type), Joined(type.m_names().Entries(), text));
}

} // namespace

std::vector<std::string> ScriptNames()
{
    std::vector<std::string> lines;
    // Slots without a name are skipped here because Operation makes a string of the name, which
    // must not be null.
    for (const std::span<Slot> slots : {Slot::All(), Slot::Shown()})
        for (const Slot& slot : slots)
            if (slot.m_name)
                lines.push_back(Operation(slot));
    for (const Common::KnownEvent* event = Common::KnownEvent::First(); event; event = event->m_next)
        lines.push_back(EventLine(*event));
    for (const Record& record : Record::All())
        lines.push_back(RecordLine(record));
    for (const config::KnownTable& table : config::KnownTable::All())
        lines.push_back(TableLine(table));
    for (const Part& part : Part::All())
        lines.push_back(Format("part {0} is found in {1} too", NameOf(*part.m_class), NameOf(*part.m_whole)));
    for (const Type* type : Enumerations())
        lines.push_back(EnumerationLine(*type));
    std::ranges::sort(lines);
    // unique only finds equal neighbours, so it has to follow the sort. It moves the leftovers to
    // the end, and the erase cuts them off.
    const auto [first, last] = std::ranges::unique(lines);
    lines.erase(first, last);
    std::erase(lines, "");
    return lines;
}
