/*
 * Listens for the show and hide events and presents one tip for whichever icon is pressed. Showing
 * places the body, fills in the texts and the amount, fits the background to them and only then
 * corrects the position. Hiding just plays the alpha tween backwards.
 */
#include "client/items/tips/UI_LittleTipsWnd.h"

#include <algorithm>

#include "client/items/tips/CurrencyTip.h"
#include "client/items/tips/LittleTipsComponet.h"
#include "client/ui/windows/QVUIRoot.h"

namespace Modules::UI {

COMPONENT(UI_LittleTipsWnd)

namespace {

constexpr int kIconHeight = 38;
constexpr int kRoomAroundTips = 60;
constexpr float kMargin = 12; // to the edges of the screen

/// Icons stand at the edges too: the tip moves aside until all of it can be read.
void KeepOnScreen(SceneObject& body, const UIWidget& back)
{
    const Vec2 screen = Quovella::QVUIRoot::Singleton().WidgetSize() * 0.5f - kMargin;
    const Vec3 place = body.LocalPosition();
    // With a half width of 628 after the margin and a left edge at -150, right is 478, so an x of
    // 600 becomes 478. A tip wider than the screen gives 0 and is centred.
    const float right = std::max(screen.x + back.LocalMin().x, 0.0f);
    body.SetLocalPosition({std::clamp(place.x, -right, right), std::max(place.y, -screen.y - back.LocalMin().y), place.z});
}

} // namespace

void UI_LittleTipsWnd::Awake()
{
    m_body->SetActive(false);
    Messenger::AddListener(MessengerEventDef::ShowLittleTips, {this, &UI_LittleTipsWnd::OnShowLittleTips});
    Messenger::AddListener(MessengerEventDef::HideLittleTips, {this, &UI_LittleTipsWnd::OnHideLittleTips});
}

void UI_LittleTipsWnd::OnShowLittleTips(UISprite* icon, const std::string& title, const std::string& tips, const Vec3& position)
{
    m_body->SetActive(true);
    m_body->SetPosition(position);
    m_LabelTitle->SetText(title);
    m_LabelTips->SetText(Format("{0}\n{1}", icon ? CurrencyTip::AmountOf(icon->m_spriteName) : 0, tips));
    // The label's height depends on the text just set, and KeepOnScreen needs the new background.
    m_SpriteBack->SetHeight(m_LabelTips->m_height + kRoomAroundTips);
    KeepOnScreen(*m_body, *m_SpriteBack);
    if (icon)
        CopyIcon(*icon);
    m_TweenAlpha->PlayForward();
}

void UI_LittleTipsWnd::CopyIcon(const UISprite& icon)
{
    m_SpriteIcon->SetAtlas(icon.Atlas());
    m_SpriteIcon->SetSprite(icon.m_spriteName);
    // An icon of 60 by 50 becomes 45 by 38. One without height becomes a square, which avoids
    // dividing by zero.
    const int width = icon.m_height > 0 ? icon.m_width * kIconHeight / icon.m_height : kIconHeight;
    m_SpriteIcon->SetSize(width, kIconHeight);
}

void UI_LittleTipsWnd::OnHideLittleTips() { m_TweenAlpha->PlayReverse(); }

} // namespace Modules::UI
