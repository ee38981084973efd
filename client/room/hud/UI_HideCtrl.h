#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

ENUM(eHideDirection, int, Up, Down)

/// Moves a part of the interface out of sight while the player wants to see the scene alone.
class UI_HideCtrl : public Component {
public:
    eHideDirection hideDirection = eHideDirection::Up;
    float moveLenght = 1000;
    bool IsImmediately = false;
    bool IsByFlightControl = false; // it is not there while the player flies
    SETTINGS(hideDirection, moveLenght, IsImmediately, IsByFlightControl)

    void Awake() override;

private:
    Vec3 Place(bool isShown) const;
    void OnChangeUIDisplayState(bool isShown);
    void OnChangeFlightState(bool isFlying);

    Vec3 m_beginPos{0};
};
