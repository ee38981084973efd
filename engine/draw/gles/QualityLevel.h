#pragma once

namespace engine {

class Camera;

/// What a level of Screen::Quality allows.
struct QualityLevel {
    int m_sceneRows; // A taller screen gets its scene drawn at this height and enlarged. 0 sets no limit.
    int m_crowdRows; // Unless it is 0, a scene with a crowd has this limit instead, and its figures have no outlines.
    int m_sceneSamples;
    int m_targetSamples;
    bool m_blendsMipmaps;

    static const QualityLevel& Current();
    /// Whether this level saves on crowds and the camera draws one onto the screen. A crowd is more than about two figures.
    bool SavesOnCrowd(const Camera& camera) const;
};

} // namespace engine
