#pragma once
#include <stdexcept>
#include <typeinfo>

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

/// The listeners of one event, all of one signature.
class ListenerList {
public:
    virtual ~ListenerList() = default;
    virtual const std::type_info& Signature() const = 0;
    virtual int ArgumentCount() const = 0;
};

template <class... A>
class TypedListenerList final : public ListenerList {
public:
    using List = std::vector<Callback<A...>>;

    const std::type_info& Signature() const override { return typeid(Callback<A...>); }
    int ArgumentCount() const override { return sizeof...(A); }

    std::shared_ptr<const List> m_listeners = std::make_shared<const List>();   // never changed: a running broadcast keeps its own
};

/// The event bus: modules tell by name what happened, and whoever listens hears it at once, in the order in which
/// they began to listen. A broadcast walks the list as it was when it began; a listener whose owner is gone is
/// skipped. An error in a listener ends the broadcast and reaches the broadcaster. Main thread only.
class Messenger {
public:
    template <class... A>
    static void AddListener(const Event<A...>& event, std::type_identity_t<Callback<A...>> handler)
    {
        using List = TypedListenerList<A...>;
        std::unique_ptr<ListenerList>& place = PlaceToAdd(event.m_name, typeid(Callback<A...>), sizeof...(A));
        if (!place)
            place = std::make_unique<List>();
        List& list = static_cast<List&>(*place);
        auto changed = std::make_shared<typename List::List>();
        changed->reserve(list.m_listeners->size() + 1);
        for (const Callback<A...>& old : *list.m_listeners)
            if (old)
                changed->push_back(old);
        changed->push_back(std::move(handler));
        list.m_listeners = std::move(changed);
    }

    /// Takes away the last one added that is equal. The event must be known and have this signature.
    template <class... A>
    static void RemoveListener(const Event<A...>& event, const std::type_identity_t<Callback<A...>>& handler)
    {
        using List = TypedListenerList<A...>;
        List& list = static_cast<List&>(PlaceToRemove(event.m_name, typeid(Callback<A...>), sizeof...(A)));
        auto changed = std::make_shared<typename List::List>(*list.m_listeners);
        for (std::size_t i = changed->size(); i-- > 0;)
            if ((*changed)[i] == handler) {
                changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
                break;
            }
        if (changed->empty())
            Drop(event.m_name);
        else
            list.m_listeners = std::move(changed);
    }

    template <class... A>
    static void Broadcast(const Event<A...>& event, std::type_identity_t<Passed<A>>... arguments)
    {
        Broadcast(event, MessengerMode::DONT_REQUIRE_LISTENER, static_cast<Passed<A>>(arguments)...);
    }

    template <class... A>
    static void Broadcast(const Event<A...>& event, MessengerMode mode, std::type_identity_t<Passed<A>>... arguments)
    {
        const ListenerList* list = PlaceToBroadcast(event.m_name, mode, typeid(Callback<A...>));
        if (!list)
            return;
        const auto listeners = static_cast<const TypedListenerList<A...>&>(*list).m_listeners;
        for (const Callback<A...>& listener : *listeners)
            listener(static_cast<Passed<A>>(arguments)...);
    }

private:
    // The table of events, each with the checks that its use asks for. What does not fit raises an error.
    static std::unique_ptr<ListenerList>& PlaceToAdd(std::string_view event, const std::type_info& signature, int arguments);
    static ListenerList& PlaceToRemove(std::string_view event, const std::type_info& signature, int arguments);
    static const ListenerList* PlaceToBroadcast(std::string_view event, MessengerMode mode, const std::type_info& signature);
    static void Drop(std::string_view event);
};

} // namespace Common
