#pragma once
#include "client/core/Core.h"
#include "engine/ui/UITouch.h"

ENUM(BtnNum, int, btn1 = 1, btn2, btn3, btn4)

/// One of the buttons that show how the lane mode is played.
class UI_BtnClick : public Component, public UITouchHandler {
public:
    BtnNum btnNum = BtnNum::btn1;
    SETTINGS(btnNum)

    void OnClick() override;
};
