#pragma once
#include <optional>

#include "engine/base/Log.h"
#include "engine/script/Show.h"

// Classes whose members scripts reach by name. The build finds them in the client's headers (tools/slotweave) and describes each
// in one place, so the code that uses a record pays nothing for it.

namespace engine::script {

struct Field {
    const char* m_name;
    const char* m_declared; // its type, as the header writes it
    const Type* m_type; // null for a secret, which scripts never read
    u32 m_offset;
    bool m_isReadOnly;
};

struct alignas(32) Record {
    const Type* m_type;
    const Field* m_fields;
    std::size_t m_count;
    void* (*m_renew)(void* old); // frees one that was made, or makes one for null; null when scripts cannot make any

    static std::span<const Record> All();
    static const Record* Find(const std::type_info& type); // null when the class has none
};
static_assert(sizeof(Record) == 32);

template <class T>
constexpr bool kIsSecret = false;
template <class T>
constexpr bool kIsSecret<Secret<T>> = true;

template <class T>
constexpr Field FieldAt(const char* name, const char* declared, std::size_t offset)
{
    if constexpr (kIsSecret<std::remove_cv_t<T>>)
        return {name, declared, nullptr, 0, true};
    else
        return {name, declared, &TypeOf<std::remove_cv_t<T>>::kType, static_cast<u32>(offset), std::is_const_v<T>};
}

/// Scripts write a record as a table where an operation wants one. What only the server sends is never made.
template <class T, bool kIsMade, std::size_t Count>
constexpr Record RecordOf(const Field (&fields)[Count]) // the last one only ends the list
{
    Record record{&TypeOf<T>::kType, fields, Count - 1, nullptr};
    if constexpr (kIsMade && std::is_default_constructible_v<T> && !std::is_base_of_v<Owner, T>)
        record.m_renew = [](void* old) -> void* {
            if (!old)
                return new T();
            delete static_cast<T*>(old);
            return nullptr;
        };
    return record;
}

/// Whether a value of this type can pass here. Its parts may be only declared in some files.
template <class T>
constexpr bool kIsWhole = requires
{
    sizeof(T);
};
template <>
inline constexpr bool kIsWhole<void> = true;
template <class T>
constexpr bool kIsWhole<T&> = true;
template <class T>
constexpr bool kIsWhole<const T> = kIsWhole<T>;
template <class T>
constexpr bool kIsWhole<std::vector<T>> = kIsWhole<T>;
template <class T>
constexpr bool kIsWhole<std::optional<T>> = kIsWhole<T>;

template <class R, class... A>
constexpr bool IsWholeHead(R (*)(A...))
{
    return kIsWhole<R> && (kIsWhole<A> && ...);
}
template <class C, class R, class... A>
constexpr bool IsWholeHead(R (C::*)(A...))
{
    return kIsWhole<R> && (kIsWhole<A> && ...);
}
template <class C, class R, class... A>
constexpr bool IsWholeHead(R (C::*)(A...) const)
{
    return kIsWhole<R> && (kIsWhole<A> && ...);
}

/// An operation that a header declares. It stays without a name, and hidden, where its head names something unknown.
template <auto Function>
constexpr Slot ShowDeclared(const char* name)
{
    if constexpr (IsWholeHead(Function))
        return Show<Function>(name);
    else
        return {};
}

} // namespace engine::script
