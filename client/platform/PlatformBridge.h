#pragma once
#include <variant>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// The phone's native code: it signs players in, takes payments and photos, and shares pictures. The platform installs it with
/// SetSingleton before the game starts. Without a bridge every call is dropped.
///
/// All calls are made on the main thread. Answers come back by name, with one text each:
///     Single<Loop>().Post([=] { Single<Scene>().Send("VoskSDK", "LoginCallback", answer); });
class PlatformBridge : public CSingletonBase<PlatformBridge> {
public:
    using Argument = std::variant<i16, i32, std::string>; // the platform tells its operations apart by these types
    using Arguments = std::vector<Argument>;

    virtual ~PlatformBridge() = default;

    /// Before the first call of a class the platform makes one instance of it, without arguments.
    virtual void CallStatic(std::string_view className, std::string_view operation, const Arguments& arguments) = 0;

    /// The only call that returns a result directly; the bytes may be null.
    virtual Bytes CallStaticForBytes(std::string_view className, std::string_view operation, const Arguments& arguments) = 0;

    /// Which of the system's own bars lie over the game. Takes effect later, on the platform's interface thread.
    virtual void SetSystemUiVisibility(i32 flags) = 0;

    /// Calls an operation of the game's class on the platform.
    static void Call(std::string_view operation, const Arguments& arguments = {});
};
