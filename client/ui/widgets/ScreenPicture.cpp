/*
 * Gives the camera a new temporary target whenever the screen's size changes, and passes it on to
 * the widget.
 */
#include "client/ui/widgets/ScreenPicture.h"

#include "engine/draw/ImageEffect.h"
#include "engine/draw/Screen.h"

COMPONENT(ScreenPicture)

void ScreenPicture::ShowOn(UITexture& widget)
{
    m_widget = &widget;
    // The widget needs the present target at once, because Update() hands one over only when the
    // size changes.
    widget.SetTexture(Object().Need<Camera>().Target());
}

void ScreenPicture::Update()
{
    // The size starts at 0, so the call from Awake() already makes the first target.
    if (m_size == Screen::Size())
        return;
    m_size = Screen::Size();
    Camera& camera = Object().Need<Camera>();
    camera.SetTarget(nullptr); // The texture before it may be used again.
    const Shared<Texture> target = TemporaryTarget(Screen::Width(), Screen::Height());
    target->SetSamples(2);
    camera.SetTarget(target);
    if (m_widget)
        m_widget->SetTexture(target);
}
