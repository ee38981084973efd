#pragma once
#include "client/pets/aquarium/AquariumFishCtrl.h"

namespace Modules::UI {

/// Follows a fish on the screen. It shows that the fish is hungry, offers its gift, and lets the owner hold and remove it.
class UI_Aquarium_FishOpObj : public Component {
    WIDGET(SceneObject, m_ObjRoot);
    WIDGET(SceneObject, m_BtnDel);
    WIDGET(SceneObject, m_Btn_Gif);
    WIDGET(SceneObject, m_Sprite_Hanger);

public:
    /// The owner's id is 0 for the own aquarium.
    void Init(AquariumFishCtrl& fish, u32 ownerID);
    void UpdateFishHangerInfo();
    void UpdateFishGiftInfo();
    void EatFoodRes(u32 hunger);

    void Update() override;

private:
    bool HasGift() const;
    void OnPressStart(bool isDown);
    void OnClickDel();
    void OnClickGif();

    Ref<AquariumFishCtrl> m_fishCtrl;
    u32 m_familyID = 0;
    float m_pressTime = 0; // Since the finger came down.
    bool m_isStartPress = false;
    bool m_isCounting = false; // also after the finger has left
    bool m_isHovered = false; // The fish is held.
};

} // namespace Modules::UI
