#pragma once
#include "client/core/events/Messenger.h"
#include "engine/script/Record.h"
#include "engine/script/Script.h"

// The build finds every event that a header of the client declares and instantiates ScriptEvent for it.

namespace Common {

/// An event as scripts see it. These functions give a script's untyped values their C++ types.
struct EventView {
    std::string_view m_name;
    const script::CallbackUse* m_handlers;
    void (*m_add)(std::string_view name, const void* handler);
    void (*m_remove)(std::string_view name, const void* handler);
    void (*m_broadcast)(std::string_view name, void* const* arguments);
};

template <class... A>
struct TypedEventView {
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
        Messenger::Broadcast(Event<A...>{name}, script::Hand<Passed<A>>(arguments[I])...);
    }
};

template <class... A>
constexpr EventView ViewOf(const Event<A...>& event)
{
    using Typed = TypedEventView<A...>;
    return {event.m_name, &script::TypeOf<Callback<A...>>::kUse, &Typed::Add, &Typed::Remove, &Typed::Broadcast};
}

/// A link in the list of all declared events. The list is complete before main begins.
struct KnownEvent {
    explicit KnownEvent(const EventView& view);
    static const KnownEvent* First();

    const EventView m_view;
    const KnownEvent* const m_next;
};

/// An explicit instantiation may name a private member, so the events of a class need not be public.
template <const auto& event>
struct ScriptEvent {
    static inline const KnownEvent kKnown{ViewOf(event)};
};

} // namespace Common
