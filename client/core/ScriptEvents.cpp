// Scripts hear and tell the events of the bus by name: Messenger.AddListener("ShowMsgTips", function(text) … end).

#include "client/core/MessengerEventDef.h"
#include "client/core/QVGameEvent.h"
#include "engine/script/Script.h"
#include "engine/script/Show.h"

namespace {

using script::CallbackUse;
using script::Show;

/// An event as scripts reach it: values come without their C++ types and find them here.
struct EventView {
    std::string_view m_name;
    // How to make and free a callback of this event's type, and which parameters it takes.
    const CallbackUse* m_handlers;
    // The handler must point to a callback of exactly this event's argument types, because the
    // typed side casts it back unchecked.
    void (*m_add)(std::string_view name, const void* handler);
    void (*m_remove)(std::string_view name, const void* handler);
    // One pointer per argument, in the order of the signature.
    void (*m_broadcast)(std::string_view name, void* const* arguments);
};

template <class... A>
struct TypedView {
    static const Callback<A...>& Handler(const void* handler) { return *static_cast<const Callback<A...>*>(handler); }
    static void Add(std::string_view name, const void* handler) { Messenger::AddListener(Event<A...>{name}, Handler(handler)); }
    static void Remove(std::string_view name, const void* handler)
    {
        Messenger::RemoveListener(Event<A...>{name}, Handler(handler));
    }
    static void Broadcast(std::string_view name, void* const* arguments)
    {
        Broadcast(name, arguments, std::index_sequence_for<A...>());
    }

private:
    template <std::size_t... I>
    static void Broadcast(std::string_view name, [[maybe_unused]] void* const* arguments, std::index_sequence<I...>)
    {
        // Unpacks the array by position: for two arguments, arguments[0] and arguments[1] are each
        // handed over as the type the event declares there.
        Messenger::Broadcast(Event<A...>{name}, script::Hand<Passed<A>>(arguments[I])...);
    }
};

template <class... A>
constexpr EventView View(const Event<A...>& event)
{
    using Typed = TypedView<A...>;
    return {event.m_name, &script::TypeOf<Callback<A...>>::kUse, &Typed::Add, &Typed::Remove, &Typed::Broadcast};
}

constexpr EventView kEvents[] = {
#define SCRIPT_EVENT(Name) View(Name),
#include "ScriptEvents.inc" // a line for each shared event; the build writes it
#undef SCRIPT_EVENT
};

/// An event that only scripts know carries their values as they are.
constexpr EventView kOwnEvent = View(Event<ScriptArguments>{});

// Ties a script function to the C++ handler made from it, so that a later removal can give the bus
// an equal handler.
struct ScriptListener {
    std::string m_event;
    ScriptValue m_function;
    std::shared_ptr<void> m_handler;
};

class ScriptEvents {
public:
    ScriptEvents()
    {
        for (const EventView& event : kEvents)
            m_views.emplace(event.m_name, &event);
    }

    const EventView& Find(std::string_view name) const
    {
        const auto found = m_views.find(name);
        // A name outside the shared list is no error: it becomes an event whose one argument is
        // the whole set of script values.
        return found == m_views.end() ? kOwnEvent : *found->second;
    }

    std::vector<ScriptListener> m_listeners;

private:
    // The pointers lead into kEvents, which lives as long as the program.
    std::unordered_map<std::string_view, const EventView*> m_views;
};

void AddListener(const std::string& name, ScriptValue function)
{
    ScriptEvents& events = Single<ScriptEvents>();
    const EventView& event = events.Find(name);
    // A void pointer does not know how to destroy what it points to, so the event's own m_free
    // goes along as the deleter.
    const std::shared_ptr<void> handler(event.m_handlers->m_make(function), event.m_handlers->m_free);
    // The bus comes first: if it refuses the signature and throws, no record is left behind.
    event.m_add(name, handler.get());
    events.m_listeners.push_back({name, std::move(function), handler});
}

void RemoveListener(const std::string& name, ScriptValue function)
{
    ScriptEvents& events = Single<ScriptEvents>();
    // Clears out records whose function is gone before the search.
    std::erase_if(events.m_listeners, [](const ScriptListener& listener) { return !listener.m_function; });
    const auto isIt = [&](const ScriptListener& listener) { return listener.m_event == name && listener.m_function == function; };
    // Searches from the back, so a function added twice for one event loses its latest entry first
    // and needs a second call for the other.
    const auto last = std::find_if(events.m_listeners.rbegin(), events.m_listeners.rend(), isIt);
    if (last == events.m_listeners.rend())
        throw ListenerException(Format("{0}: this function does not listen", name));
    // Holds the handler past the erase below, since the bus still has to compare with it.
    const std::shared_ptr<void> handler = last->m_handler;
    // The base of a reverse iterator lies one place behind its element. With the match at index 2,
    // last.base() is index 3 and next(last).base() is index 2.
    events.m_listeners.erase(std::next(last).base());
    events.Find(name).m_remove(name, handler.get());
}

void Broadcast(const std::string& name, ScriptArguments arguments)
{
    const EventView& event = Single<ScriptEvents>().Find(name);
    // Find returns kOwnEvent itself for unknown names, so comparing addresses is enough. The
    // arguments then travel unconverted, as one value.
    if (&event == &kOwnEvent) {
        void* const all[] = {&arguments};
        return event.m_broadcast(name, all);
    }
    const script::Signature& signature = *event.m_handlers->m_signature;
    if (arguments.size() != signature.m_count)
        throw BroadcastException(Format("{0} carries {1} values, got {2}", name, signature.m_count, arguments.size()));
    // Owns the converted values until the broadcast has returned; the plain pointers in values
    // only refer to them.
    std::vector<std::shared_ptr<void>> kept;
    std::vector<void*> values;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        // Each value is converted to the parameter type at the same position, which is why the
        // count is checked first.
        kept.push_back(arguments[i].Convert(*signature.m_parameters[i]));
        values.push_back(kept.back().get());
    }
    event.m_broadcast(name, values.data());
}

SHOW_TO_SCRIPTS = {
    Show<&AddListener>("Messenger.AddListener"),
    Show<&RemoveListener>("Messenger.RemoveListener"),
    Show<&Broadcast>("Messenger.Broadcast"),
};

} // namespace
