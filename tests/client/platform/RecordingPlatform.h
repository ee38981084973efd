#pragma once
#include <string>

#include "client/platform/PlatformBridge.h"

/// Stands for the platform while it lives, and writes down what the client asks of it: "share(i16 2, 'a.png') ".
class RecordingPlatform : public PlatformBridge {
public:
    RecordingPlatform() { SetSingleton(this); }
    ~RecordingPlatform() override { SetSingleton(nullptr); }

    void CallStatic(std::string_view className, std::string_view operation, const Arguments& arguments) override
    {
        m_class = className;
        std::string list;
        for (const Argument& argument : arguments)
            list += (list.empty() ? "" : ", ") + std::visit([](const auto& value) { return Written(value); }, argument);
        m_calls += Format("{0}({1}) ", operation, list);
    }
    Bytes CallStaticForBytes(std::string_view className, std::string_view operation, const Arguments& arguments) override
    {
        CallStatic(className, operation, arguments);
        return m_bytes;
    }
    void SetSystemUiVisibility(i32 flags) override { m_calls += Format("bars {0} ", flags); }

    std::string TakeCalls() { return std::exchange(m_calls, {}); }

    std::string m_class; // of the last call
    Bytes m_bytes; // for calls that want some

private:
    static std::string Written(i16 value) { return Format("i16 {0}", value); }
    static std::string Written(i32 value) { return Format("i32 {0}", value); }
    static std::string Written(const std::string& value) { return "'" + value + "'"; }

    std::string m_calls;
};
