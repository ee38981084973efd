#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIRoot.h"

/// Fits the toolkit's root on its own object to the screen, once, when it starts.
class UIRootAutoScale : public Component {
public:
    /// Nothing of the design is cut: wider screens keep its height, narrower ones its width.
    static void Fit(UIRoot& root);

    void Start() override;
};

/// The camera on its object sees in this shape, whatever it draws into.
class ForceAspectRatio : public Component {
public:
    float horizontal = 16;
    float vertical = 9;
    SETTINGS(horizontal, vertical)

    void Update() override;
};
