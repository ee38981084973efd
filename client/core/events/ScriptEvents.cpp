// Scripts hear and tell the events of the bus by name: Messenger.AddListener("ShowMsgTips", function(text) … end).

#include "client/core/events/ScriptEvents.h"

namespace Common {

namespace {
// It must be null before any constructor of a KnownEvent runs, and those run in other files during
// static initialisation in no fixed order. The constinit guarantees that.
constinit const KnownEvent* s_firstEvent = nullptr;
}

// Puts itself at the head: after A and then B the list reads B, A.
KnownEvent::KnownEvent(const EventView& view) : m_view(view), m_next(std::exchange(s_firstEvent, this)) {}
const KnownEvent* KnownEvent::First() { return s_firstEvent; }

} // namespace Common

namespace {

using script::Show;

/// An event that only scripts know carries their values as they are.
constexpr EventView kOwnEvent = ViewOf(Event<ScriptArguments>{});

/// The events of scripts have names of their own on the bus, so they can never clash with a signature of C++.
std::string NameOnBus(const EventView& event, const std::string& name) { return &event == &kOwnEvent ? "script " + name : name; }

struct ScriptListener {
    std::string m_event;
    ScriptValue m_function;
    // The very handler that was given to the bus. Removal needs it, since the bus compares
    // handlers and knows nothing of the script's function.
    std::shared_ptr<void> m_handler;
};

class ScriptEvents {
public:
    ScriptEvents()
    {
        // Runs once, on first use. If two events had the same text, emplace would keep the one met
        // first.
        for (const KnownEvent* event = KnownEvent::First(); event; event = event->m_next)
            m_views.emplace(event->m_view.m_name, &event->m_view);
    }

    const EventView& Find(std::string_view name) const
    {
        const auto found = m_views.find(name);
        return found == m_views.end() ? kOwnEvent : *found->second;
    }

    std::vector<ScriptListener> m_listeners;

private:
    std::unordered_map<std::string_view, const EventView*> m_views;
};

void AddListener(const std::string& name, ScriptValue function)
{
    ScriptEvents& events = Single<ScriptEvents>();
    const EventView& event = events.Find(name);
    // An error in a script must not keep the event from the client's own listeners.
    const ScriptValue guarded = Script::WithErrorsLogged(function, Format("a listener of {0}", name));
    const std::shared_ptr<void> handler(event.m_handlers->m_make(guarded), event.m_handlers->m_free);
    // The bus comes before the record, so if it throws, no record is left behind.
    event.m_add(NameOnBus(event, name), handler.get());
    events.m_listeners.push_back({name, std::move(function), handler});
}

void RemoveListener(const std::string& name, ScriptValue function)
{
    ScriptEvents& events = Single<ScriptEvents>();
    std::erase_if(events.m_listeners, [](const ScriptListener& listener) { return !listener.m_function; });
    // Compares the function as the script passed it, because the bus only has the guarded one.
    const auto isIt = [&](const ScriptListener& listener) { return listener.m_event == name && listener.m_function == function; };
    const auto last = std::find_if(events.m_listeners.rbegin(), events.m_listeners.rend(), isIt);
    if (last == events.m_listeners.rend())
        throw ListenerException(Format("{0}: this function does not listen", name));
    // Keeps the handler alive past the erase, which destroys the record, until the bus has
    // compared it.
    const std::shared_ptr<void> handler = last->m_handler;
    events.m_listeners.erase(std::next(last).base());
    const EventView& event = events.Find(name);
    event.m_remove(NameOnBus(event, name), handler.get());
}

void Broadcast(const std::string& name, ScriptArguments arguments)
{
    const EventView& event = Single<ScriptEvents>().Find(name);
    if (&event == &kOwnEvent) {
        // All values travel as one argument: Broadcast("Foo", 1, 2) hands the listeners of "script
        // Foo" a single list of two.
        void* const all[] = {&arguments};
        return event.m_broadcast(NameOnBus(event, name), all);
    }
    const script::Signature& signature = *event.m_handlers->m_signature;
    if (arguments.size() != signature.m_count)
        throw BroadcastException(Format("{0} carries {1} values, got {2}", name, signature.m_count, arguments.size()));
    // Owns the converted values until the broadcast has returned; the bus gets only the bare
    // pointers in values. Everything is converted before the first listener is called.
    std::vector<std::shared_ptr<void>> kept;
    std::vector<void*> values;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        kept.push_back(arguments[i].Convert(*signature.m_parameters[i]));
        values.push_back(kept.back().get());
    }
    // A known event needs no prefix. If nobody listens, nothing happens, since the default mode
    // requires no listener.
    event.m_broadcast(name, values.data());
}

SHOW_TO_SCRIPTS = {
    Show<&AddListener>("Messenger.AddListener"),
    Show<&RemoveListener>("Messenger.RemoveListener"),
    Show<&Broadcast>("Messenger.Broadcast"),
};

} // namespace
