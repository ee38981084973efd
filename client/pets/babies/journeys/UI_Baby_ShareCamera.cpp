#include "client/pets/babies/journeys/UI_Baby_ShareCamera.h"

#include "client/core/helpers/CommonFunc.h"
#include "engine/io/Files.h"

namespace Modules::UI {

COMPONENT(UI_Baby_ShareCamera)

Task<> UI_Baby_ShareCamera::CaptureCamera(int width, int height, Callback<bool> callback)
{
    constexpr int kSide = 50, kBottom = 30;
    co_await NextFrame();
    const Shared<Texture> picture = CommonFunc::CaptureCamera(kSide, kBottom, width, height);
    const Bytes png = EncodePng(*picture, false);
    const bool isWritten =
        Files::Write(Files::InData(kFile), std::string_view(reinterpret_cast<const char*>(png.data()), png.size()));
    callback(isWritten);
}

} // namespace Modules::UI
