#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

/// The virtual screen. Its origin is the screen's centre, y points up, and one unit is as large as the fit rule says:
/// with the height fitted the active height is the manual one, with the width fitted the width is.
class UIRoot : public Component {
public:
    int m_manualWidth = 1280;
    int m_manualHeight = 720;
    bool m_fitWidth = false;
    bool m_fitHeight = true;
    SETTINGS(m_manualWidth, m_manualHeight, m_fitWidth, m_fitHeight)

    static UIRoot* Current(); // the active one
    float ActiveHeight() const;
    Vec2 Size() const; // of the whole screen, in units
    float WorldUnit() const { return 2 / ActiveHeight(); } // the object's scale

    void Awake() override; // makes its panel and its camera when it has none
    void OnEnable() override;
    void OnDisable() override;
    void Update() override; // follows the screen's size
};

} // namespace engine
