/*
 * Waits until the next frame has ended, hides the tap's spark, then captures the rectangle,
 * encodes it as PNG and writes it to the file.
 */
#include "client/views/share/ScreenPicture.h"

#include "client/ui/message/touch/UI_TouchEff.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"

Task<bool> SaveScreen(std::string file, int x, int y, int width, int height)
{
    co_await NextFrame();
    co_await EndOfFrame();
    if (Modules::UI::UI_TouchEff* spark = Modules::UI::UI_TouchEff::Ins()) // only now: it begins after the click's handler
        spark->HideTouchEff();
    const Bytes picture = EncodePng(*Screen::Capture(x, y, width, height), false);
    co_return Files::Write(file, {reinterpret_cast<const char*>(picture.data()), picture.size()});
}
