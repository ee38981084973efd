#pragma once
#include "engine/base/Types.h"
#include "engine/draw/Texture.h"

namespace engine {

/// The window, or the picture that stands for it where there is none.
class Screen {
public:
    static int Width();
    static int Height();
    static Vec2 Size() { return {static_cast<float>(Width()), static_cast<float>(Height())}; }
    static void SetSize(int width, int height); // tests, and the window when it is resized

    static int TargetFrameRate();
    static void SetTargetFrameRate(int framesPerSecond);
    /// 0 to 3. QualityLevel says what each level allows.
    static int Quality();
    static void SetQuality(int level);
    static void KeepAwake(bool awake); // no screen saver
    static bool IsKeptAwake();

    /// A picture of what the screen's cameras see now, drawn inside this call. The interface is as it was last laid
    /// out. Blank, in the right size, without a renderer.
    static Shared<Texture> Capture();
    static Shared<Texture> Capture(int x, int y, int width, int height); // from the bottom left
};

} // namespace engine
