#pragma once
#include "engine/draw/Screen.h"

namespace engine {

/// What a level of Screen::Quality allows.
struct QualityLevel {
    int m_sceneRows; // A taller screen gets its scene drawn at this height and enlarged. 0 sets no limit.
    int m_sceneSamples;
    int m_targetSamples;
    bool m_blendsMipmaps;
    std::size_t m_outlinedTriangles; // A scene whose figures have more shows them without outlines. 0 sets no limit.

    static const QualityLevel& Current();
};

inline const QualityLevel& QualityLevel::Current()
{
    static constexpr QualityLevel kLevels[] = {
        {540, 1, 1, false, 15'000},
        {720, 1, 2, false, 0},
        {0, 1, 4, true, 0},
        {0, 4, 4, true, 0},
    };
    return kLevels[Screen::Quality()];
}

} // namespace engine
