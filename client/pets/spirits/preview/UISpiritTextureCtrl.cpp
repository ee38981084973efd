/*
 * Puts one spirit at a time on the texture widget. ShowSpirit clears the old one and asks for the
 * next, whose callback sets the target and its camera.
 */
#include "client/pets/spirits/preview/UISpiritTextureCtrl.h"

#include "client/app/GUIModule.h"
#include "client/core/AppInterface.h"

COMPONENT(UISpiritTextureCtrl)

void UISpiritTextureCtrl::SetTargetSpirit(UISpirit* value)
{
    // This swaps the target and camera but does not give the earlier spirit back; Clear does that.
    // Null is allowed and takes the camera away.
    targetSpirit = value;
    if (value && value->Root())
        value->Root()->SetLocalAngles(Vec3(0));
    SetCamera(value ? value->SpiritCamera() : nullptr);
}

void UISpiritTextureCtrl::ShowSpirit(u32 spiritID, Callback<> onShown)
{
    Clear();
    AppInterface::GetGUIModule().CreateUISpirit(spiritID, {m_loading, [this, onShown](UISpirit* spirit) {
                                                               SetTargetSpirit(spirit);
                                                               onShown();
                                                           }});
}

void UISpiritTextureCtrl::Clear()
{
    // The pending request is ended first, so that its callback cannot set a target after the
    // clearing.
    m_loading.End();
    if (targetSpirit)
        AppInterface::GetGUIModule().DestroyUISpirit(targetSpirit->number);
    if (Object().Get<UITexture>())
        SetTargetSpirit(nullptr);
}

void UISpiritTextureCtrl::Turn(float pixels)
{
    if (m_CanRotate && targetSpirit)
        TurnAround(targetSpirit->Root(), pixels * m_DragLimit);
}
