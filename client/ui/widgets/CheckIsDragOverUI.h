#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

/// Lets go of a dragged list when the mouse leaves the interface. Fingers cannot.
class CheckIsDragOverUI : public Component, public UITouchHandler {
public:
    Ref<UIDragScrollView> dragSV; // the one on its object unless set

    void Start() override;
    void Update() override;
    void OnPress(bool isDown) override;

private:
    bool m_isPressing = false;
};
