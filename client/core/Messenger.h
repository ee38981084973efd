#pragma once
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "client/core/Core.h"
#include "engine/base/Singleton.h"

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
    virtual std::type_index Signature() const = 0;
    virtual int ArgumentCount() const = 0;
};

template <class... A>
class TypedListenerList final : public ListenerList {
public:
    using List = std::vector<Callback<A...>>;

    std::type_index Signature() const override { return typeid(Callback<A...>); }
    int ArgumentCount() const override { return sizeof...(A); }

    Shared<const List> m_listeners = MakeShared<const List>(); // never changed: a running broadcast keeps its own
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
        std::unique_ptr<ListenerList>& place = Table()[std::string(event.m_name)];
        if (!place)
            place = std::make_unique<List>();
        else if (place->Signature() != typeid(Callback<A...>))
            RefuseAdding(event.m_name, place->ArgumentCount(), sizeof...(A));
        List& list = static_cast<List&>(*place);
        auto changed = MakeShared<typename List::List>();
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
        const auto place = Table().find(event.m_name);
        if (place == Table().end())
            RefuseUnknown(event.m_name);
        if (place->second->Signature() != typeid(Callback<A...>))
            RefuseRemoving(event.m_name, place->second->ArgumentCount(), sizeof...(A));
        List& list = static_cast<List&>(*place->second);
        auto changed = MakeShared<typename List::List>(*list.m_listeners);
        for (std::size_t i = changed->size(); i-- > 0;)
            if ((*changed)[i] == handler) {
                changed->erase(changed->begin() + static_cast<std::ptrdiff_t>(i));
                break;
            }
        if (changed->empty())
            Table().erase(place);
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
        const auto place = Table().find(event.m_name);
        if (place == Table().end()) {
            if (mode == MessengerMode::REQUIRE_LISTENER)
                RefuseUnheard(event.m_name);
            return;
        }
        if (place->second->Signature() != typeid(Callback<A...>))
            RefuseBroadcast(event.m_name);
        const auto listeners = static_cast<TypedListenerList<A...>&>(*place->second).m_listeners;
        for (const Callback<A...>& listener : *listeners)
            listener(static_cast<Passed<A>>(arguments)...);
    }

private:
    using EventTable = std::unordered_map<std::string, std::unique_ptr<ListenerList>, TextHash, std::equal_to<>>;
    struct State {
        EventTable m_table;
    };
    static EventTable& Table() { return Single<State>().m_table; }

    [[noreturn]] static void RefuseAdding(std::string_view event, int present, int added);
    [[noreturn]] static void RefuseUnknown(std::string_view event);
    [[noreturn]] static void RefuseRemoving(std::string_view event, int present, int removed);
    [[noreturn]] static void RefuseUnheard(std::string_view event);
    [[noreturn]] static void RefuseBroadcast(std::string_view event);
};

} // namespace Common
