#pragma once
#include "engine/script/Type.h"

namespace engine {

/// A script raised an error, or a value that crossed the border was not what the other side wanted.
struct ScriptError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Script;

namespace script {

struct StackValue;

/// A value that came out of a script, as C++ has it. It lives as long as this.
class Converted {
public:
    explicit Converted(std::shared_ptr<void> value);
    Converted(const Converted&) = delete;
    ~Converted();
    void* Get() const { return m_value.get(); }
    const std::shared_ptr<void>& Keep() const { return m_value; }

private:
    std::shared_ptr<void> m_value;
};

} // namespace script

/// A reference to a script value, such as a table, a function or a text. Copies share it, and the last one releases it. It tests
/// as null after its environment has ended.
class ScriptValue {
public:
    // Nothing here is inline, because it would be compiled into every callback that a script can supply.
    ScriptValue();
    ScriptValue(const ScriptValue& other);
    ScriptValue(ScriptValue&& other) noexcept;
    ScriptValue& operator=(ScriptValue other) noexcept;
    ~ScriptValue();

    explicit operator bool() const;
    bool IsTable() const;
    bool operator==(const ScriptValue& other) const; // the very same one

    /// A field of a table, or one of its elements, counted from 1. Returns null when it is missing.
    ScriptValue Get(std::string_view field) const;
    ScriptValue Get(int index) const;
    int Count() const;
    template <class T>
    void Set(std::string_view field, const T& value) const
    {
        SetThing(field, {script::AddressOf(value), &script::TypeOf<T>::kType});
    }

    /// The value as a C++ type; an error when it is something else.
    template <class T>
    T As() const
    {
        return script::Hand<T>(Convert(script::TypeOf<T>::kType).get());
    }

    /// Calls a function. An error in it arrives as a ScriptError.
    template <class R = void, class... A>
    R Call(const A&... arguments) const
    {
        void* const values[] = {script::AddressOf(arguments)..., nullptr};
        const script::Converted result = CallWith(script::SignatureOf<R, A...>::kSignature, values);
        if constexpr (!std::is_void_v<R>)
            return script::Hand<R>(result.Get());
    }
    script::Converted CallWith(const script::Signature& signature, void* const* arguments) const;
    std::shared_ptr<void> Convert(const script::Type& type) const;

    /// Ends with the environment: callbacks that lead here hang on it.
    Lifetime& GetLife() const;

private:
    friend struct script::StackValue;
    struct Reference;

    Script& Home() const;
    void PushTable() const;
    void SetThing(std::string_view field, script::Thing value) const;

    std::shared_ptr<const Reference> m_reference;
};

/// All further values of a call, as the last parameter of an operation that scripts call.
class ScriptArguments : public std::vector<ScriptValue> {};

namespace script {

template <>
struct TypeOf<ScriptValue, true> {
    static constexpr Type kType{.m_form = Form::Script};
};
template <>
struct TypeOf<ScriptArguments, true> {
    static constexpr Type kType{.m_form = Form::Arguments};
};

template <class... A>
struct TypeOf<Callback<A...>, true> {
    using Handler = Callback<A...>;

    template <std::size_t... I>
    static void Call(const Handler& callback, void* const* arguments, std::index_sequence<I...>)
    {
        callback(Hand<Passed<A>>(arguments[I])...);
    }

    static constexpr CallbackUse kUse{[](const void* callback, void* const* arguments) {
                                          Call(
                                              *static_cast<const Handler*>(callback), arguments, std::index_sequence_for<A...>());
                                      },
        [](const ScriptValue& function) -> void* {
            return !function ? new Handler : new Handler(function.GetLife()([function](Passed<A>... arguments) {
                void* const values[] = {AddressOf(arguments)..., nullptr};
                function.CallWith(SignatureOf<void, A...>::kSignature, values);
            }));
        },
        [](const void* callback) -> void* {
            const Handler& handler = *static_cast<const Handler*>(callback);
            return handler ? new Handler(handler) : nullptr;
        },
        &Free<Handler>, &SignatureOf<void, A...>::kSignature};
    static constexpr Type kType{.m_form = Form::Callback, .m_callback = &kUse};
};

} // namespace script

} // namespace engine
