#pragma once
#include "client/dance/charts/ArrowGroups.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

ENUM(AuditionBeatType, u8, Up = 1, Down, Left, Right, Beat)

namespace Modules::UI {

/// One cell of a row of arrows.
class UI_AuditionArrows : public Component {
    WIDGET(UISprite, spArrows);
    OPTIONAL_WIDGET(UISprite, spLove);

public:
    static constexpr std::string_view arrowName = "arrow_{0}{1}"; // A style and a direction fill it.

    AuditionArrowType arrowType{};
    AuditionArrowsDirection arrowDir = AuditionArrowsDirection::Up;

    virtual void SetState(bool isHit, bool isCoupleLove);
    virtual void Reset();
    /// Returns where the cell's heart is, if it shows one.
    std::optional<Vec3> HeartPosition() const;

protected:
    void ShowStyle(i32 style, bool hasHeart);
};

class IAuditionDrumDown {
public:
    virtual ~IAuditionDrumDown() = default;
    virtual void OnDrumDown(AuditionBeatType beatType) = 0;
};

/// A direction key or the beat key. It tells the window above it of each press.
class UI_AuditionDrumBeat : public Component, public UITouchHandler {
public:
    AuditionBeatType beatType = AuditionBeatType::Up;
    SETTINGS(beatType)

    void OnPress(bool isDown) override;
};

} // namespace Modules::UI
