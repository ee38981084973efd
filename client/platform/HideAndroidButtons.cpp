/*
 * Asks the platform to hide the system bars.
 */
#include "client/platform/HideAndroidButtons.h"

#include "client/platform/PlatformBridge.h"

void HideAndroidButtons::Start()
{
    m_isStart = true;
    TurnImmersiveModeOn();
}

void HideAndroidButtons::OnApplicationFocus(bool focused)
{
    // Focus can arrive before Start, which then makes the first call itself.
    if (focused && m_isStart)
        TurnImmersiveModeOn();
}

void HideAndroidButtons::TurnImmersiveModeOn()
{
    // Without an installed platform nothing happens.
    if (PlatformBridge* platform = PlatformBridge::Singleton())
        platform->SetSystemUiVisibility(
            SYSTEM_UI_FLAG_IMMERSIVE_STICKY | SYSTEM_UI_FLAG_HIDE_NAVIGATION | SYSTEM_UI_FLAG_FULLSCREEN);
}
