#pragma once
#include <atomic>
#include <ctime>
#include <deque>
#include <mutex>
#include <tuple>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace GMClient::Network::Utility {

ENUM(ETracerLevel, i32, DEBUG, TRACE, WARN, INFOR, ERROR, FATAL, MAX)

/// Takes (a_dataTime, a_level, a_context, a_file, a_line).
using TraceUpdateCallback = Callback<std::time_t, ETracerLevel, const std::string&, const char*, i32>;

/// The log of the network layer. Any thread writes; the main thread takes the lines out once a frame.
class CTrace : public CSingleton<CTrace> {
public:
    /// A text with places like "{0}", and the line of code that logs it.
    struct Line {
        Line(const char* format, const char* file = __builtin_FILE(), i32 line = __builtin_LINE())
            : m_format(format), m_file(file), m_line(line)
        {}
        const char* m_format;
        const char* m_file;
        i32 m_line;
    };

    ETracerLevel Level() const { return m_tracerLevel; } // the lowest that is recorded
    void SetLevel(ETracerLevel level) { m_tracerLevel = level; }

    template <class... A>
    void debug(const Line& a_format, const A&... a_args)
    {
        Write(ETracerLevel::DEBUG, a_format, a_args...);
    }
    template <class... A>
    void trace(const Line& a_format, const A&... a_args)
    {
        Write(ETracerLevel::TRACE, a_format, a_args...);
    }
    template <class... A>
    void warn(const Line& a_format, const A&... a_args)
    {
        Write(ETracerLevel::WARN, a_format, a_args...);
    }
    template <class... A>
    void infor(const Line& a_format, const A&... a_args)
    {
        Write(ETracerLevel::INFOR, a_format, a_args...);
    }
    template <class... A>
    void error(const Line& a_format, const A&... a_args)
    {
        Write(ETracerLevel::ERROR, a_format, a_args...);
    }
    template <class... A>
    void fatal(const Line& a_format, const A&... a_args)
    {
        Write(ETracerLevel::FATAL, a_format, a_args...);
    }

    /// Takes every line out, the oldest first. An empty callback throws them away.
    void update(const TraceUpdateCallback& a_traceUpdateCb);

private:
    /// Its text is put together when it is read: every message logs a line, and most lines are thrown away.
    struct CTracerItem {
        std::time_t m_dataTime;
        ETracerLevel m_level;
        const char* m_file;
        i32 m_line;
        std::function<std::string()> m_context;
    };

    template <class T>
    using Kept = std::conditional_t<std::is_convertible_v<const T&, std::string_view>, std::string, T>;

    template <class... A>
    void Write(ETracerLevel level, const Line& line, const A&... args)
    {
        if (m_tracerLevel > level)
            return;
        _trace(level, line, [format = line.m_format, kept = std::tuple<Kept<A>...>(args...)] {
            return std::apply([&](const auto&... values) { return Format(format, values...); }, kept);
        });
    }
    void _trace(ETracerLevel a_level, const Line& where, std::function<std::string()> a_context);

    std::mutex m_lock;
    std::deque<CTracerItem> m_traceQueue;
    std::atomic<ETracerLevel> m_tracerLevel = ETracerLevel::DEBUG;
};

} // namespace GMClient::Network::Utility
