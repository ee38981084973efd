/*
 * Both requests go through AskForPicture, which checks the names and passes them to
 * PlatformBridge; they differ only in the operation they name.
 */
#include "client/platform/NativeHandle.h"

#include "client/platform/PlatformBridge.h"
#include "engine/io/Files.h"

namespace {

// A refused request is logged and nothing reaches the platform, so the scene object gets no answer
// for it.
void AskForPicture(std::string_view source, std::string_view object, std::string_view operation, std::string_view folder,
    std::string_view file, i32 size)
{
    // The platform joins folder and file into a path.
    if (object.empty() || operation.empty() || !Files::IsPlainName(folder) || !Files::IsPlainName(file))
        return Log::Error("NativeHandle::SettingAvaterFormMobile params is invalid");
    // The platform receives four texts and then the i32 size, in this order.
    PlatformBridge::Call(source, {std::string(object), std::string(operation), std::string(folder), std::string(file), size});
}

} // namespace

void NativeHandle::SetAvaterFromPhotoLibrary(std::string_view strObjectName, std::string_view strFuncName,
    std::string_view folderName, std::string_view strFileName, i32 size)
{
    AskForPicture("SettingAvaterFromPhotoLibrary", strObjectName, strFuncName, folderName, strFileName, size);
}

void NativeHandle::SetAvaterFromCamera(std::string_view strObjectName, std::string_view strFuncName, std::string_view folderName,
    std::string_view strFileName, i32 size)
{
    AskForPicture("SettingAvaterFromCamera", strObjectName, strFuncName, folderName, strFileName, size);
}
