#pragma once
#include <any>
#include <typeinfo>

#include "engine/base/Fields.h"
#include "engine/base/Life.h"
#include "engine/base/Task.h"

// How C++ values look to scripts. Every type that stands in an operation's head has one constant Type, so the
// crossing itself is ordinary code: a new operation costs the compiler a few pointers. No Lua header in here.

namespace engine {
class ScriptValue;
}

namespace engine::script {

struct Signature;
struct Type;

/// A value together with its type, on its way over the border.
struct Thing {
    void* m_value = nullptr;
    const Type* m_type = nullptr;
    bool m_isReadOnly = false;
};

enum class Form : u8 {
    Number, // flags and enumerations too
    Text,
    View, // a std::string_view
    Floats, // vectors, colours and rotations
    Any,
    Pointer,
    Handle, // a Ref, Shared or Row
    List,
    Map, // scripts get a list of pairs, which keeps the order
    Callback,
    Task,
    Script, // a ScriptValue, which passes back unchanged
    Arguments, // all that follow
    Thing, // whatever it says it is
    Object, // anything else: it is passed by reference
};

/// Takes a handle apart and makes one. A handle that does not own its target has an empty count.
struct HandleUse {
    std::shared_ptr<void> (*m_open)(const void* handle);
    void* (*m_make)(const std::shared_ptr<void>& content);
    void (*m_free)(void* handle);
    bool m_isOwning;
};

struct ListUse {
    std::size_t (*m_count)(const void* list);
    void* (*m_at)(void* list, std::size_t index);
    void* (*m_make)(std::size_t count);
    void (*m_put)(void* list, std::size_t index, void* value);
    void (*m_assign)(void* list, void* other);
    void (*m_free)(void* list);
    void* (*m_copy)(const void* list); // null when its elements cannot be copied
};

/// Gives each key with its value. A value that scripts would hold by reference is a copy, and comes with what keeps it.
using VisitPair = std::function<void(const Thing& key, const Thing& value, const std::shared_ptr<void>& keep)>;
struct MapUse {
    void (*m_visit)(void* map, const VisitPair& visit);
    void* (*m_make)();
    void (*m_put)(void* map, void* key, void* value);
    void (*m_assign)(void* map, void* other);
    void (*m_free)(void* map);
    const Type* m_key;
    const Type* m_value;
};

struct CallbackUse {
    void (*m_call)(const void* callback, void* const* arguments);
    void* (*m_make)(const ScriptValue& function);
    void* (*m_copy)(const void* callback);
    void (*m_free)(void* callback);
    const Signature* m_signature;
};

/// Runs a task that a script holds, and hands its result over.
using RunHeldTask = Task<> (*)(std::shared_ptr<void> task, std::function<void(void* result)> done);

struct Type {
    Form m_form;
    NumberKind m_kind{};
    u8 m_count = 0; // of floats
    bool m_isKnown = true; // false: only declared where it was used
    bool m_isPolymorphic = false;
    bool m_isReadOnly = false; // what a pointer or handle leads to
    const std::type_info* m_class = nullptr; // of an object; of a pointer to it when it is not known
    const Type* m_content = nullptr; // what a pointer, handle, list or task holds
    const EnumTable& (*m_names)() = nullptr;
    void (*m_fields)(void* record, Archive& archive) = nullptr;
    const HandleUse* m_handle = nullptr;
    const ListUse* m_list = nullptr;
    const MapUse* m_map = nullptr;
    const CallbackUse* m_callback = nullptr;
    RunHeldTask m_task = nullptr;
};

/// Whether scripts get a copy of such a value. They hold everything else by reference.
constexpr bool IsPlain(Form form)
{
    return form == Form::Number || form == Form::Text || form == Form::Floats || form == Form::List || form == Form::Map;
}

/// An operation's head.
struct Signature {
    const Type* m_result; // null for void
    const Type* const* m_parameters;
    u8 m_count;
    bool m_hasSelf; // it is called on an object
    u64 m_outputs; // a bit for each plain parameter that it may change
    u64 m_constants; // a bit for each parameter that nobody may change

    bool IsOutput(int parameter) const { return (m_outputs >> parameter & 1) != 0; }
    bool IsConstant(int parameter) const { return (m_constants >> parameter & 1) != 0; }
};

/// The value as an operation wants it. By value that is a copy, or the thing itself where it cannot be copied.
template <class T>
T Hand(void* value)
{
    if constexpr (std::is_reference_v<T>)
        return static_cast<T>(*static_cast<std::remove_reference_t<T>*>(value));
    else if constexpr (std::is_copy_constructible_v<T>)
        return *static_cast<const T*>(value);
    else
        return std::move(*static_cast<T*>(value));
}

template <class T>
void* AddressOf(T& value)
{
    return const_cast<void*>(static_cast<const volatile void*>(std::addressof(value)));
}

template <class T>
void Free(void* value)
{
    delete static_cast<T*>(value);
}

// What is only declared in one file may be known in the next. The answer is a part of each Type's name, so that
// the linker never takes the one for the other.
template <class T>
struct Innermost {
    using type = T;
};
template <class T>
struct Innermost<const T> : Innermost<T> {};
template <class T>
struct Innermost<T*> : Innermost<T> {};
template <class T>
struct Innermost<Ref<T>> : Innermost<T> {};
template <class T>
struct Innermost<Shared<T>> : Innermost<T> {};
template <class T>
struct Innermost<Row<T>> : Innermost<T> {};
template <class T>
struct Innermost<std::vector<T>> : Innermost<T> {};
template <class T>
struct Innermost<std::optional<T>> : Innermost<T> {};
template <class K, class V, OnRepeat Policy>
struct Innermost<OrderedMap<K, V, Policy>> : Innermost<V> {};
template <class K, class V>
struct Innermost<std::map<K, V>> : Innermost<V> {};

template <class T, bool IsKnown = requires { sizeof(typename Innermost<T>::type); }
> struct TypeOf {
    static constexpr Type Make()
    {
        Type type{.m_form = Form::Object, .m_isKnown = IsKnown};
        if constexpr (IsKnown) {
            type.m_class = &typeid(T);
            type.m_isPolymorphic = std::is_polymorphic_v<T>;
        } else {
            type.m_class = &typeid(T*);
        }
        if constexpr (IsKnown && requires(T & record, Archive & archive) { record.Fields(archive); })
            type.m_fields = [](void* record, Archive& archive) { static_cast<T*>(record)->Fields(archive); };
        return type;
    }
    static constexpr Type kType = Make();
};

template <Scalar T>
struct TypeOf<T, true> {
    static constexpr Type Make()
    {
        Type type{.m_form = Form::Number, .m_kind = KindOf<T>()};
        if constexpr (NamedEnum<T>) {
            type.m_class = &typeid(T);
            type.m_names = &TableOf<T>;
        }
        return type;
    }
    static constexpr Type kType = Make();
};

template <>
struct TypeOf<std::string, true> {
    static constexpr Type kType{.m_form = Form::Text};
};
template <>
struct TypeOf<std::string_view, true> {
    static constexpr Type kType{.m_form = Form::View};
};
template <>
struct TypeOf<std::any, true> {
    static constexpr Type kType{.m_form = Form::Any};
};
template <>
struct TypeOf<Thing, true> {
    static constexpr Type kType{.m_form = Form::Thing};
};

template <class T, int Count>
struct FloatsType {
    static constexpr Type kType{.m_form = Form::Floats, .m_count = Count, .m_class = &typeid(T)};
};
template <>
struct TypeOf<Vec2, true> : FloatsType<Vec2, 2> {};
template <>
struct TypeOf<Vec3, true> : FloatsType<Vec3, 3> {};
template <>
struct TypeOf<Vec4, true> : FloatsType<Vec4, 4> {};
template <>
struct TypeOf<Quat, true> : FloatsType<Quat, 4> {};
template <>
struct TypeOf<Color, true> : FloatsType<Color, 4> {};

template <class T, bool IsKnown>
struct TypeOf<T*, IsKnown> {
    static constexpr Type kType{
        .m_form = Form::Pointer, .m_isReadOnly = std::is_const_v<T>, .m_content = &TypeOf<std::remove_cv_t<T>, IsKnown>::kType};
};

template <class T, bool IsKnown>
struct TypeOf<Row<T>, IsKnown> {
    static constexpr HandleUse kUse{[](const void* row) {
                                        return std::shared_ptr<void>(
                                            std::shared_ptr<void>(), const_cast<T*>(static_cast<const Row<T>*>(row)->Get()));
                                    },
        [](const std::shared_ptr<void>& content) -> void* { return new Row<T>(static_cast<const T*>(content.get())); },
        &Free<Row<T>>, false};
    static constexpr Type kType{
        .m_form = Form::Handle, .m_isReadOnly = true, .m_content = &TypeOf<T, IsKnown>::kType, .m_handle = &kUse};
};

template <class T, bool IsKnown>
struct TypeOf<Shared<T>, IsKnown> {
    using Plain = std::remove_const_t<T>;
    static constexpr HandleUse kUse{[](const void* shared) -> std::shared_ptr<void> {
                                        return std::const_pointer_cast<Plain>(
                                            static_cast<const std::shared_ptr<T>&>(*static_cast<const Shared<T>*>(shared)));
                                    },
        [](const std::shared_ptr<void>& content) -> void* { return new Shared<T>(std::static_pointer_cast<T>(content)); },
        &Free<Shared<T>>, true};
    static constexpr Type kType{.m_form = Form::Handle,
        .m_isReadOnly = std::is_const_v<T>,
        .m_content = &TypeOf<Plain, IsKnown>::kType,
        .m_handle = &kUse};
};

template <class T>
struct TypeOf<Ref<T>, true> {
    static constexpr HandleUse kUse{
        [](const void* ref) { return std::shared_ptr<void>(std::shared_ptr<void>(), static_cast<const Ref<T>*>(ref)->Get()); },
        [](const std::shared_ptr<void>& content) -> void* { return new Ref<T>(static_cast<T*>(content.get())); }, &Free<Ref<T>>,
        false};
    static constexpr Type kType{.m_form = Form::Handle, .m_content = &TypeOf<T, true>::kType, .m_handle = &kUse};
};

template <class T>
requires(!std::is_same_v<T, bool> && std::is_default_constructible_v<T> &&
         std::is_move_assignable_v<T>) struct TypeOf<std::vector<T>, true> {
    using List = std::vector<T>;
    static constexpr auto Copy() -> void* (*)(const void*)
    {
        if constexpr (std::is_copy_constructible_v<T>)
            return [](const void* list) -> void* { return new List(*static_cast<const List*>(list)); };
        else
            return nullptr;
    }
    static constexpr ListUse kUse{[](const void* list) { return static_cast<const List*>(list)->size(); },
        [](void* list, std::size_t index) { return AddressOf((*static_cast<List*>(list))[index]); },
        [](std::size_t count) -> void* { return new List(count); },
        [](void* list, std::size_t index, void* value) { (*static_cast<List*>(list))[index] = Hand<T>(value); },
        [](void* list, void* other) { static_cast<List*>(list)->swap(*static_cast<List*>(other)); }, &Free<List>, Copy()};
    static constexpr Type kType{.m_form = Form::List, .m_content = &TypeOf<T, true>::kType, .m_list = &kUse};
};

template <class Map>
struct MapType {
    using Key = typename Map::key_type;
    using Value = typename Map::mapped_type;

    static void Visit(void* map, const VisitPair& visit)
    {
        for (auto&& [key, value] : *static_cast<Map*>(map)) {
            constexpr const Type& type = TypeOf<Value>::kType;
            std::shared_ptr<void> copy;
            if constexpr (type.m_form == Form::Object)
                copy = std::make_shared<Value>(value);
            visit({AddressOf(key), &TypeOf<Key>::kType}, {copy ? copy.get() : AddressOf(value), &type}, copy);
        }
    }
    static constexpr MapUse kUse{&Visit, []() -> void* { return new Map; },
        [](void* map, void* key, void* value) { (*static_cast<Map*>(map))[Hand<Key>(key)] = Hand<Value>(value); },
        [](void* map, void* other) { std::swap(*static_cast<Map*>(map), *static_cast<Map*>(other)); }, &Free<Map>,
        &TypeOf<Key>::kType, &TypeOf<Value>::kType};
    static constexpr Type kType{.m_form = Form::Map, .m_map = &kUse};
};
template <class T>
concept Copied = std::is_default_constructible_v<T> && std::is_copy_constructible_v<T> && std::is_copy_assignable_v<T>;
template <class K, Copied V, OnRepeat Policy>
struct TypeOf<OrderedMap<K, V, Policy>, true> : MapType<OrderedMap<K, V, Policy>> {};
template <class K, Copied V>
struct TypeOf<std::map<K, V>, true> : MapType<std::map<K, V>> {};

template <Copied T>
struct TypeOf<std::optional<T>, true> {
    using Optional = std::optional<T>;
    static constexpr HandleUse kUse{[](const void* optional) -> std::shared_ptr<void> {
                                        const Optional& value = *static_cast<const Optional*>(optional);
                                        return value ? std::make_shared<T>(*value) : nullptr;
                                    },
        [](const std::shared_ptr<void>& content) -> void* {
            return content ? new Optional(*static_cast<const T*>(content.get())) : new Optional();
        },
        &Free<Optional>, true};
    static constexpr Type kType{.m_form = Form::Handle, .m_content = &TypeOf<T>::kType, .m_handle = &kUse};
};

template <class T>
Task<> RunTask(std::shared_ptr<void> task, std::function<void(void* result)> done)
{
    T result = co_await *static_cast<Task<T>*>(task.get());
    done(&result);
}
template <>
Task<> RunTask<void>(std::shared_ptr<void> task, std::function<void(void* result)> done);

template <class T>
struct TypeOf<Task<T>, true> {
    static constexpr const Type* Content()
    {
        if constexpr (std::is_void_v<T>)
            return nullptr;
        else
            return &TypeOf<T>::kType;
    }
    static constexpr Type kType{.m_form = Form::Task, .m_content = Content(), .m_task = &RunTask<T>};
};

/// A parameter that the operation may change.
template <class T>
constexpr bool kIsOutput = false;
template <class T>
constexpr bool kIsOutput<T&> = IsPlain(TypeOf<T>::kType.m_form);
template <class T>
constexpr bool kIsOutput<const T&> = false;

template <class R, class... A>
struct SignatureOf {
    static constexpr const Type* Result()
    {
        if constexpr (std::is_void_v<R>)
            return nullptr;
        else
            return &TypeOf<std::remove_cvref_t<R>>::kType;
    }
    static constexpr u64 Outputs()
    {
        u64 outputs = 0, bit = 1;
        ((outputs |= kIsOutput<A> ? bit : 0, bit <<= 1), ...);
        return outputs;
    }
    static constexpr u64 Constants()
    {
        u64 constants = 0, bit = 1;
        ((constants |= std::is_const_v<std::remove_reference_t<A>> ? bit : 0, bit <<= 1), ...);
        return constants;
    }
    static constexpr const Type* kParameters[] = {&TypeOf<std::remove_cvref_t<A>>::kType..., nullptr};
    static constexpr Signature kSignature{Result(), kParameters, sizeof...(A), false, Outputs(), Constants()};
};

/// The same for an operation that is called on an object.
template <class R, class... A>
struct MethodSignatureOf {
    using Head = SignatureOf<R, A...>;
    static constexpr Signature kSignature{
        Head::Result(), Head::kParameters, sizeof...(A), true, Head::Outputs(), Head::Constants()};
};

} // namespace engine::script
