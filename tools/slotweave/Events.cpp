/*
 * Lists the events that a header declares, under their qualified names. EventsOf looks for
 * "Event<" in the raw text before it takes the header apart, so a header without one costs a
 * search and no tokens. Collect then walks from declaration to declaration and calls itself for
 * the body of a namespace or class, with the scope grown by that name.
 */
#include "tools/slotweave/Events.h"

#include "tools/slotweave/Tokens.h"

namespace {

/// Returns where the body of the namespace or class that begins at this keyword opens, or 0 if it has no body.
std::size_t BodyOf(const Tokens& tokens, std::size_t keyword)
{
    std::size_t at = keyword + 1;
    while (tokens.IsName(at) || tokens.Is(at, "::"))
        ++at;
    if (tokens.Is(at, ":"))
        while (at < tokens.Count() && !tokens.Is(at, "{") && !tokens.Is(at, ";"))
            ++at;
    return tokens.Is(at, "{") ? at : 0;
}

void Collect(const Tokens& tokens, std::size_t at, std::size_t end, const std::string& scope, std::vector<std::string>& events)
{
    // GroupEnd steps over whole bracket groups, so what stands inside a function's body is not
    // looked at.
    for (; at < end; at = tokens.GroupEnd(at) + 1) {
        const bool opensScope = tokens.Is(at, "namespace") || tokens.Is(at, "class") || tokens.Is(at, "struct");
        if (const std::size_t body = opensScope ? BodyOf(tokens, at) : 0) {
            std::string name;
            for (++at; at < body && !tokens.Is(at, ":") && !tokens.Is(at, "final"); ++at)
                name += tokens[at].m_text;
            Collect(tokens, body + 1, tokens.GroupEnd(body), name.empty() ? scope : scope + name + "::", events);
            at = body;
        } else if (tokens.Is(at, "constexpr")) {
            const std::size_t type = tokens.Is(at + 1, "Common") ? at + 3 : at + 1;
            if (!tokens.Is(type, "Event") || !tokens.Is(type + 1, "<"))
                continue;
            // In constexpr Common::Event<u32> Str_A; the name is the token behind the closing >. A
            // name with a bracket behind it is a function that returns an event.
            if (const std::size_t name = tokens.AngleEnd(type + 1) + 1; tokens.IsName(name) && !tokens.Is(name + 1, "("))
                events.push_back(scope + std::string(tokens[name].m_text));
        }
    }
}

} // namespace

std::vector<std::string> EventsOf(std::string_view header)
{
    std::vector<std::string> events;
    if (header.find("Event<") == std::string_view::npos)
        return events;
    const Tokens tokens(header);
    Collect(tokens, 0, tokens.Count(), "", events);
    return events;
}
