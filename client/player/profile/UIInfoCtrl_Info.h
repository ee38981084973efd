/*
 * Declares the profile page that shows the player's name, experience, mood and signature and leads
 * to the album and the head frames. The profile window calls Reset when this tab is chosen, and
 * again when player data is refreshed while the tab is selected.
 */
#pragma once
#include "client/player/profile/ProfileSheet.h"
#include "client/role/record/ServerText.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// The info tab of the own profile.
class UIInfoCtrl_Info : public ProfileSheet {
    WIDGET(UILabel, my_CrewName);
    WIDGET(SceneObject, m_RingEffect);
    WIDGET(UILabel, m_labelExp);
    WIDGET(UISlider, m_expBar);
    WIDGET(UILabel, m_labelMood);
    WIDGET(UISprite, m_spriteMood);
    WIDGET(UIInput, m_SignInput);
    WIDGET(SceneObject, m_buttonChangeName);
    WIDGET(SceneObject, m_ChangePanel);
    WIDGET(SceneObject, m_SpriteChangeHead);
    WIDGET(SceneObject, m_SpriteChangeHeadFrame);

public:
    // So 30 narrow characters fill the limit, or 15 wide ones, or 10 of each.
    static constexpr i32 m_SignMaxCharLength = 30; // A wide character counts twice.

    void Awake() override;
    void Reset();
    static std::string GetExpStr();
    static float GetExpProgress();

private:
    void ShowValues();
    void ShowMood();
    void OnSignSubmit();
    void OpenAlbum();
    void OpenHeadFrames();

    ServerText m_signature;
    EffectSlot m_effectRing;
};

} // namespace Modules::UI
