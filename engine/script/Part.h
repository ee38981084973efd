#pragma once
#include <span>
#include <typeinfo>

// A module that has been taken apart keeps its names. Scripts find the operations and fields of the parts in the whole too:
//
//   PARTS_FOR_SCRIPTS = {PartOf<ClientPlayer, Purse>(), …};

#define PARTS_FOR_SCRIPTS static constinit const engine::script::Part kParts[] __attribute__((section("parts"), used))

namespace engine::script {

struct alignas(32) Part {
    const std::type_info* m_whole;
    const std::type_info* m_class;
    void* (*m_instance)(); // null when all its operations are static

    static std::span<const Part> All();
};
static_assert(sizeof(Part) == 32);

template <class Whole, class T>
constexpr Part PartOf()
{
    if constexpr (requires { T::Singleton(); })
        return {&typeid(Whole), &typeid(T), []() -> void* { return &T::Singleton(); }};
    else
        return {&typeid(Whole), &typeid(T), nullptr};
}

} // namespace engine::script
