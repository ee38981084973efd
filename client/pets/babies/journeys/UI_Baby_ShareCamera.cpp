/*
 * Saves a part of the screen to a file in the data folder, waits for that to end, and passes the
 * result to the callback.
 */
#include "client/pets/babies/journeys/UI_Baby_ShareCamera.h"

#include "client/views/share/ScreenPicture.h"
#include "engine/io/Files.h"

namespace Modules::UI {

COMPONENT(UI_Baby_ShareCamera)

Task<> UI_Baby_ShareCamera::CaptureCamera(int width, int height, Callback<bool> callback)
{
    constexpr int kSide = 50, kBottom = 30;
    const bool isWritten = co_await SaveScreen(Files::InData(kFile), kSide, kBottom, width, height);
    callback(isWritten);
}

} // namespace Modules::UI
