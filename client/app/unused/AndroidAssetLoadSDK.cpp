#include "client/app/unused/AndroidAssetLoadSDK.h"

#include "client/platform/PlatformBridge.h"
#include "engine/base/Text.h"

Bytes AndroidAssetLoadSDK::LoadFile(std::string_view path)
{
    PlatformBridge* platform = PlatformBridge::Singleton();
    return platform ? platform->CallStaticForBytes("com.orlek.assetloadsdk.AssetLoad", "loadFile", {std::string(path)}) : Bytes();
}

std::string AndroidAssetLoadSDK::LoadTextFile(std::string_view path)
{
    const Bytes bytes = LoadFile(path);
    return ValidUtf8(std::string(bytes.begin(), bytes.end()));
}
