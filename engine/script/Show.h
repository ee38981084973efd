#pragma once
#include <functional>

#include "engine/script/Slot.h"

// Classes without slots show scripts a few operations, in a table at the top of a .cpp file:
//
//   SHOW_TO_SCRIPTS = {
//       Show<&UILabel::SetText>("UILabel.SetText"),
//       Show<[](SceneObject& object) { Destroy(&object); }>("SceneObject.Destroy"),
//   };
//
// Scripts call them like any other: label:SetText("…"), SceneObject.Create("…").

#define SHOW_TO_SCRIPTS SHOWN_TABLE(__COUNTER__)
#define SHOWN_TABLE(number) SHOWN_TABLE_NAMED(number) // sources are compiled in groups, so each table needs its own name
#define SHOWN_TABLE_NAMED(number) static constinit engine::script::Slot kShown##number[] __attribute__((section("shown"), used))

namespace engine::script {

template <class R, class... A>
struct ShownHead {
    using Head = SignatureOf<R, A...>;

    template <auto Function, std::size_t... I>
    static void Call(Entry& entry, std::index_sequence<I...>)
    {
        if constexpr (std::is_void_v<R>)
            std::invoke(Function, entry.Take<A>(I)...);
        else
            entry.Give(std::invoke(Function, entry.Take<A>(I)...));
    }
    template <auto Function>
    static void Enter(Entry& entry)
    {
        Call<Function>(entry, std::index_sequence_for<A...>());
    }
};

template <class R, class... A>
ShownHead<R, A...> HeadOf(R (*)(A...));
template <class C, class R, class... A>
ShownHead<R, C&, A...> HeadOf(R (C::*)(A...));
template <class C, class R, class... A>
ShownHead<R, const C&, A...> HeadOf(R (C::*)(A...) const);

template <auto Function>
constexpr Slot Show(const char* name)
{
    if constexpr (std::is_member_function_pointer_v<decltype(Function)>) {
        using Head = decltype(HeadOf(Function));
        return {name, nullptr, &Head::template Enter<Function>, &Head::Head::kSignature};
    } else {
        using Head = decltype(HeadOf(+Function));
        return {name, nullptr, &Head::template Enter<Function>, &Head::Head::kSignature};
    }
}

} // namespace engine::script
