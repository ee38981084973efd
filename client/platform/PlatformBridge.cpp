/*
 * Adds the game's own class name to an operation and passes it to the installed bridge.
 */
#include "client/platform/PlatformBridge.h"

#include "client/config/app/GameConfig.h"

void PlatformBridge::Call(std::string_view operation, const Arguments& arguments)
{
    if (PlatformBridge* platform = Singleton())
        platform->CallStatic(GameConfig::BridgeClassName, operation, arguments);
}
