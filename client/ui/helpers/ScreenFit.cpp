/*
 * Fits the interface root once at its start, but sets the camera's aspect anew in each update.
 */
#include "client/ui/helpers/ScreenFit.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"

COMPONENT(UIRootAutoScale)
COMPONENT(ForceAspectRatio)

void UIRootAutoScale::Fit(UIRoot& root)
{
    const Vec2 screen = Screen::Size(), design(root.m_manualWidth, root.m_manualHeight);
    // For a 1280 by 720 design, a 2400 by 1080 screen keeps the height and a 1024 by 768 one the
    // width.
    root.m_fitHeight = screen.x / screen.y >= design.x / design.y;
    root.m_fitWidth = !root.m_fitHeight;
}

void UIRootAutoScale::Start()
{
    if (UIRoot* root = Object().Get<UIRoot>())
        Fit(*root);
}

void ForceAspectRatio::Update()
{
    if (Camera* camera = Object().Get<Camera>(); camera && horizontal > 0 && vertical > 0)
        camera->SetAspect(horizontal / vertical);
}
