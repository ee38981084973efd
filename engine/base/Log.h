#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Format.h"

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// The engine's log. Any thread may write; lines come out whole and in order.
/// Secrets never reach it: a Secret<T> is written as ***.
class Log {
public:
    using Sink = std::function<void(LogLevel, const std::string&)>;

    template <class... T>
    static void Info(std::string_view text, const T&... args)
    {
        Write(LogLevel::Info, Format(text, args...));
    }
    template <class... T>
    static void Warning(std::string_view text, const T&... args)
    {
        Write(LogLevel::Warning, Format(text, args...));
    }
    template <class... T>
    static void Error(std::string_view text, const T&... args)
    {
        Write(LogLevel::Error, Format(text, args...));
    }

    /// The text unchanged, braces included: for what comes from outside.
    static void Write(LogLevel level, const std::string& text);

    /// Redirects the lines from the standard error stream to a sink; an empty sink restores the stream.
    static void SetSink(Sink sink);
};

/// A value that is masked in logs and must be asked for explicitly: passwords, tokens, keys.
template <class T>
class Secret {
public:
    Secret() = default;
    Secret(T value) : m_value(std::move(value)) {}

    const T& Reveal() const { return m_value; }
    T& Reveal() { return m_value; }
    bool IsEmpty() const { return m_value == T{}; }

    template <class Archive>
    void Fields(Archive& archive)
    {
        archive(m_value);
    } // peers get the value itself
    bool operator==(const Secret&) const = default;

private:
    T m_value{};
};
template <class T>
std::string ToText(const Secret<T>&)
{
    return "***";
}

} // namespace engine
