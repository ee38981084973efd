/*
 * Keeps one list of untyped listeners per event name, for the typed templates in the header. The
 * first listener of a name fixes its signature, and a different one raises an exception until the
 * entry is gone. Add and Remove never edit a stored list: they build a new one and let Table::Set
 * swap it in, while a broadcast walks the value that ListenersOf gave it. So a handler may
 * subscribe or unsubscribe during a broadcast, which takes effect from the next one.
 */
#include "client/core/events/Messenger.h"

#include "engine/base/Census.h"
#include "engine/base/Singleton.h"
#include "engine/base/Text.h"
#include "engine/base/TypeName.h"

namespace Common {

namespace {

std::string KindOfCallback(const std::type_info* function)
{
    // For "void (*)(unsigned int, float)" the first ')' is at index 7, so the text from index 8
    // gives "Callback(unsigned int, float)". Without a ')' the npos wraps to 0 and the whole name
    // stays.
    const std::string name = Replace(TypeName(function->name()), TypeName(typeid(std::string).name()), "string");
    return "Callback" + name.substr(name.find(')') + 1); // This drops "void (*)".
}

} // namespace

struct Messenger::Table {
    struct Entry {
        const Signature* m_signature = nullptr;
        KeptValue m_listeners;
    };

    Table()
    {
        Census::Offer(Census::Kind::Listeners, [this] {
            std::ptrdiff_t count = 0;
            // Entries may still hold listeners whose owner has ended, so only those that hear are
            // counted.
            for (const auto& [event, entry] : m_events)
                count += std::ranges::count_if(entry.m_listeners.As<Listeners>(), entry.m_signature->m_hears);
            return count;
        });
    }

    static Entry* Find(std::string_view event) { return Single<Table>().m_events.Find(event); }

    /// Gives the event a new list; without listeners it is forgotten.
    static void Set(std::string_view event, const Signature& signature, Listeners listeners)
    {
        OrderedMap<std::string, Entry>& events = Single<Table>().m_events;
        Entry& entry = events[std::string(event)];
        const KeptValue old = std::move(entry.m_listeners); // goes last: what its handlers hold may use the bus as it goes
        if (listeners.empty())
            events.Remove(event);
        else
            entry = {&signature, KeptValue(std::move(listeners))};
    }

    OrderedMap<std::string, Entry> m_events;
};

void Messenger::Add(std::string_view event, const Signature& signature, KeptValue listener)
{
    Listeners listeners;
    if (const Table::Entry* entry = Table::Find(event)) {
        // Signatures are compared by address. Ended listeners keep their entry and so its
        // signature.
        if (entry->m_signature != &signature)
            throw ListenerException(Format("Attempting to add listener with inconsistent signature for event type {0}. Current "
                                           "listeners have type {1} and listener being added has type {2}",
                event, KindOfCallback(entry->m_signature->m_function), KindOfCallback(signature.m_function)));
        // Ended listeners are dropped here, when somebody else subscribes to the same event;
        // Remove leaves them in the list.
        std::ranges::copy_if(entry->m_listeners.As<Listeners>(), std::back_inserter(listeners), signature.m_hears);
    }
    // Duplicates are not filtered: a handler added twice is called twice and must be removed
    // twice.
    listeners.push_back(std::move(listener));
    Table::Set(event, signature, std::move(listeners));
}

void Messenger::Remove(std::string_view event, const Signature& signature, const KeptValue& listener)
{
    const Table::Entry* entry = Table::Find(event);
    if (!entry)
        throw ListenerException(
            Format("Attempting to remove listener for type {0} but Messenger doesn't know about this event type.", event));
    if (entry->m_signature != &signature)
        throw ListenerException(Format("Attempting to remove listener with inconsistent signature for event type {0}. Current "
                                       "listeners have type {1} and listener being removed has type {2}",
            event, KindOfCallback(entry->m_signature->m_function), KindOfCallback(signature.m_function)));
    Listeners listeners = entry->m_listeners.As<Listeners>();
    const auto isIt = [&](const KeptValue& other) { return signature.m_isEqual(other, listener); };
    // With A, B, A the search from the back finds index 2, and next(last).base() points at that
    // same element, which leaves A, B. If nothing is equal, the list stays as it was and no error
    // is raised.
    if (const auto last = std::find_if(listeners.rbegin(), listeners.rend(), isIt); last != listeners.rend())
        listeners.erase(std::next(last).base());
    Table::Set(event, signature, std::move(listeners));
}

KeptValue Messenger::ListenersOf(std::string_view event, const Signature& signature, MessengerMode mode)
{
    const Table::Entry* entry = Table::Find(event);
    if (!entry) {
        // Only a missing entry counts as no listener. One whose listeners have all ended passes
        // even in this mode.
        if (mode == MessengerMode::REQUIRE_LISTENER)
            throw BroadcastException(Format("Broadcasting message {0} but no listener found.", event));
        return {};
    }
    if (entry->m_signature != &signature)
        throw BroadcastException(
            Format("Broadcasting message {0} but listeners have a different signature than the broadcaster. They have {1}, "
                   "not {2}.",
                event, KindOfCallback(entry->m_signature->m_function), KindOfCallback(signature.m_function)));
    return entry->m_listeners;
}

} // namespace Common
