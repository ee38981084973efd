#pragma once
#include <stdexcept>

#include "client/core/Core.h"

namespace Common {

/// The name of an event with the types of its arguments, so that the compiler checks both ends.
/// Arguments of classes that are only declared here travel as references or pointers.
template <class... A>
struct Event {
    std::string_view m_name;
};

ENUM(MessengerMode, u8, DONT_REQUIRE_LISTENER = 0, REQUIRE_LISTENER = 1)

struct ListenerException : std::runtime_error {
    using std::runtime_error::runtime_error;
};
struct BroadcastException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// The event bus. A broadcast calls the listeners at once, in the order in which they subscribed. It walks the list as it was
/// when it began, and skips listeners whose owner has ended. An error in a listener ends the broadcast and reaches the
/// broadcaster. Main thread only.
class Messenger {
public:
    template <class... A>
    static void AddListener(const Event<A...>& event, std::type_identity_t<Callback<A...>> handler)
    {
        Add(event.m_name, kSignature<A...>, KeptValue(std::move(handler)));
    }

    /// Takes away the last one added that is equal. The event must be known and have this signature.
    template <class... A>
    static void RemoveListener(const Event<A...>& event, const std::type_identity_t<Callback<A...>>& handler)
    {
        Remove(event.m_name, kSignature<A...>, KeptValue(handler));
    }

    template <class... A>
    static void Broadcast(const Event<A...>& event, std::type_identity_t<Passed<A>>... arguments)
    {
        Broadcast(event, MessengerMode::DONT_REQUIRE_LISTENER, static_cast<Passed<A>>(arguments)...);
    }

    template <class... A>
    static void Broadcast(const Event<A...>& event, MessengerMode mode, std::type_identity_t<Passed<A>>... arguments)
    {
        if (const KeptValue listeners = ListenersOf(event.m_name, kSignature<A...>, mode))
            for (const KeptValue& listener : listeners.As<Listeners>())
                listener.As<Callback<A...>>()(static_cast<Passed<A>>(arguments)...);
    }

private:
    // There are hundreds of signatures, and every file that listens would compile a list for each of its own. So the lists are
    // untyped, and this record holds the operations that they need.
    struct Signature {
        const std::type_info* m_function; // A function with the event's parameters, for error messages.
        bool (*m_hears)(const KeptValue& listener);
        bool (*m_isEqual)(const KeptValue& one, const KeptValue& other);
    };
    template <class... A>
    static bool Hears(const KeptValue& listener)
    {
        return bool(listener.As<Callback<A...>>());
    }
    template <class... A>
    static bool IsEqual(const KeptValue& one, const KeptValue& other)
    {
        return one.As<Callback<A...>>() == other.As<Callback<A...>>();
    }
    template <class... A>
    static constexpr Signature kSignature{
        &typeid(void (*)(Passed<A>...)), &Hears<A...>, &IsEqual<A...>}; // told apart by their addresses

    using Listeners = std::vector<KeptValue>; // never changed once it is kept: a broadcast may be walking it
    struct Table;

    // What does not fit the event raises an error.
    static void Add(std::string_view event, const Signature& signature, KeptValue listener);
    static void Remove(std::string_view event, const Signature& signature, const KeptValue& listener);
    static KeptValue ListenersOf(std::string_view event, const Signature& signature, MessengerMode mode);
};

} // namespace Common
