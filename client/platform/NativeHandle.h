#pragma once
#include "client/core/Core.h"

/// How the platform's asking for a picture ended; it answers with the name.
ENUM(ENUM_AVATAR_RESULT, int, eResult_Failed, eResult_Camera, eResult_Picture, eResult_Cancel, eResult_Success, eResult_Finish)

/// Lets the player pick or take a picture. The platform writes it, so many pixels wide and high, into the named file in
/// the named folder of the client's data, then calls the operation of the scene object with an ENUM_AVATAR_RESULT.
class NativeHandle {
public:
    void SetAvaterFromPhotoLibrary(std::string_view strObjectName, std::string_view strFuncName, std::string_view folderName,
        std::string_view strFileName, i32 size);
    void SetAvaterFromCamera(std::string_view strObjectName, std::string_view strFuncName, std::string_view folderName,
        std::string_view strFileName, i32 size);
};
