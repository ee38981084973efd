#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIPanel.h"

/// Moves a clipped panel and puts it back. Its home is the origin, without an offset, wherever the template had it.
class GUIPanelHelper : public Component {
public:
    OPTIONAL_WIDGET(UIPanel, panel);

    void RefreshPosition(const Vec2& newPos, const Vec2& newClipOff);
    void ResetPosition();
};

/// Brings a scrolled panel back to where its template says that it begins.
class CUIPanelResetHelper : public Component {
public:
    OPTIONAL_WIDGET(UIPanel, panel);
    Vec2 initPanelClipOffset{0};
    Vec3 initPanelLocalPos{0};
    SETTINGS(initPanelClipOffset, initPanelLocalPos)

    void ResetScroll();
    void SetPanelClipOff(const Vec2& vec2); // the content shifts sideways only
};
