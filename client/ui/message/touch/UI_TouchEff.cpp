/*
 * Plays one effect object at the point of a click. Awake registers for clicks and starts loading
 * the effect; OnLoaded makes a single hidden copy, which OnClickAnywhere then moves and shows
 * again.
 */
#include "client/ui/message/touch/UI_TouchEff.h"

#include "client/assets/AssetItems.h"
#include "client/ui/message/LiveWindow.h"
#include "engine/scene/Template.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_TouchEff)

UI_TouchEff::UI_TouchEff() = default;
// Defined here because the header only declares EffectAssetItem, whose full type is known in this
// file.
UI_TouchEff::~UI_TouchEff() = default;

/* static */ UI_TouchEff* UI_TouchEff::Ins() { return LiveWindow<UI_TouchEff>().Get(); }

void UI_TouchEff::Awake()
{
    LiveWindow<UI_TouchEff>() = this;
    UITouches::OnClick().Add({this, &UI_TouchEff::OnClickAnywhere});
    m_touchAsset = New<EffectAssetItem>(EffectAssetHelp::Subfolder_UI, "UIFX_Touch");
    m_touchAsset->Load({this, &UI_TouchEff::OnLoaded});
}

void UI_TouchEff::OnLoaded()
{
    // Without a prefab m_touchObj stays null and clicks are ignored, as they are before loading
    // ends.
    if (!m_touchAsset->Prefab())
        return;
    m_touchObj = &Instantiate(*m_touchAsset->Prefab(), &Object());
    HideTouchEff();
}

void UI_TouchEff::HideTouchEff()
{
    if (m_touchObj)
        m_touchObj->SetActive(false);
}

void UI_TouchEff::OnClickAnywhere()
{
    if (!m_touchObj)
        return;
    HideTouchEff(); // it plays again from its start
    m_touchObj->SetPosition(Single<UISystem>().ToWorld(UITouches::LastPosition()));
    m_touchObj->SetActive(true);
}

} // namespace Modules::UI
