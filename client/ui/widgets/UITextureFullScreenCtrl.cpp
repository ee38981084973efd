/*
 * Chooses which side of a picture follows the screen, so that the other one reaches or overhangs
 * its edges. The anchors are set again only when the screen size changes.
 */
#include "client/ui/widgets/UITextureFullScreenCtrl.h"

#include "engine/draw/Screen.h"
#include "engine/ui/UIRoot.h"

COMPONENT(UITextureFullScreenCtrl)

namespace {

constexpr int kOverlap = 2; // so that no edge ever shows

} // namespace

void UITextureFullScreenCtrl::Awake()
{
    if (!m_Widget)
        m_Widget = Object().Get<UIWidget>();
    if (m_Widget)
        m_Widget->UpdateAnchors(); // finds what they are tied to
    else
        SetEnabled(false);
}

void UITextureFullScreenCtrl::OnEnable() { Update(); } // A window is drawn before its components start.

void UITextureFullScreenCtrl::Update()
{
    const UIRoot* root = m_Widget ? m_Widget->Object().GetAbove<UIRoot>() : nullptr;
    const Vec2 screen = Screen::Size();
    if (!root || screen == m_screen)
        return;
    m_screen = screen;
    // On a screen of 1000 by 1000 a picture of aspect 1.5 counts as narrow: its height follows the
    // screen plus 2 at each end, and its width becomes 1.5 times that.
    const bool isNarrow = screen.x / screen.y < m_Widget->m_aspect;
    const int across = isNarrow ? 0 : kOverlap, up = isNarrow ? kOverlap : 0;
    m_Widget->m_aspectMode = isNarrow ? AspectMode::FromHeight : AspectMode::FromWidth;
    SceneObject* target = m_Widget->m_left.m_object.Get();
    m_Widget->SetAnchor(target ? target : &root->Object(), -across, -up, across, up);
    m_Widget->UpdateAnchors();
}
