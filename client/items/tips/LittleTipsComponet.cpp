/*
 * Turns presses on an icon into events that show and hide a tip. Start registers for presses; a
 * press broadcasts the texts and a place, while release or disabling broadcasts the end. m_shownAt
 * links these steps: it is set while a tip is showing and lets Update notice that the icon has
 * moved.
 */
#include "client/items/tips/LittleTipsComponet.h"

#include "client/items/tips/CurrencyTip.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

COMPONENT(LittleTipsComponet)

LittleTipsComponet& LittleTipsComponet::SetTitle(std::string_view key)
{
    m_Title = key;
    return *this;
}

LittleTipsComponet& LittleTipsComponet::SetTips(std::string_view key)
{
    m_Tips = key;
    return *this;
}

LittleTipsComponet& LittleTipsComponet::SetSprite(UISprite* sprite)
{
    m_SpriteIcon = sprite;
    return *this;
}

void LittleTipsComponet::AutoAdd()
{
    BoxCollider& collider = Object().Need<BoxCollider>();
    collider.m_isTrigger = true;
    // Around a centre at 45, a width of 130 reaches from -20 to 110, so the place to press extends
    // further to the right.
    collider.m_center = {45, 0, 0};
    collider.m_size = {130, 60, 1};
    m_SpriteIcon = Object().Get<UISprite>();
    if (!m_SpriteIcon)
        return;
    // Keeps the sprite from replacing the size set above.
    m_SpriteIcon->m_resizesCollider = false;
    if (const CurrencyTip* tip = CurrencyTip::Find(m_SpriteIcon->m_spriteName))
        SetTitle(tip->titleKey).SetTips(tip->tipsKey);
    else
        Log::Write(LogLevel::Error, "_us.spriteName==" + m_SpriteIcon->m_spriteName);
}

void LittleTipsComponet::Start()
{
    if (!m_SpriteIcon)
        m_SpriteIcon = Object().Get<UISprite>();
    UIEventListener::Get(Object()).m_onPress.Add({this, &LittleTipsComponet::OnPressIcon});
}

void LittleTipsComponet::OnPressIcon(SceneObject* /*pressed*/, bool isDown)
{
    if (isDown)
        ShowTips();
    else
        HideTips();
}

void LittleTipsComponet::ShowTips()
{
    const SceneObject& icon = Icon();
    const Camera* camera = UITouches::CameraForLayer(icon.Layer());
    if (!camera)
        return;
    // Set only once a camera is found, so no end is broadcast for a tip that was not shown.
    m_shownAt = icon.Position();
    const Vec3 place = camera->ScreenToWorld(camera->WorldToScreen(*m_shownAt) + m_Offset);
    Messenger::Broadcast(
        MessengerEventDef::ShowLittleTips, m_SpriteIcon.Get(), Localization::Get(m_Title), Localization::Get(m_Tips), place);
}

/// The window may be resized while the finger rests on the icon.
void LittleTipsComponet::Update()
{
    if (m_shownAt && *m_shownAt != Icon().Position())
        ShowTips();
}

/// An icon that goes while the finger rests on it hears of no release.
void LittleTipsComponet::OnDisable() { HideTips(); }

void LittleTipsComponet::HideTips()
{
    // The exchange clears the place, so a release followed by disabling broadcasts the end once.
    if (std::exchange(m_shownAt, std::nullopt))
        Messenger::Broadcast(MessengerEventDef::HideLittleTips);
}
