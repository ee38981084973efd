#pragma once
#include "client/pets/aquarium/UI_Aquarium_FishOpObj.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
struct GameMsg_S2C_EatRes;
} // namespace GMClient

/// A tank full of fish, the player's own or somebody else's. Its camera draws the fish into a texture, and their controls and the
/// food lie over that texture, in the same places. It feeds the fish and follows the server's answers by itself.
/// The kit part is <aquarium>.
class AquariumCtrl : public Component {
    WIDGET(SceneObject, m_FishsContent);
    WIDGET(UITexture, m_ShowTexture);
    WIDGET(SceneObject, m_FishOpRoot);
    WIDGET(Modules::UI::UI_Aquarium_FishOpObj, m_FishOpObj); // The pattern of the controls.
    WIDGET(UITexture, m_FoodPreObj); // The pattern of a crumb.
    WIDGET(SceneObject, m_Btn_Feed);
    WIDGET(UISprite, m_feedFill); // It grows until the next crumb may fall.
    WIDGET(UILabel, m_Label_AllFoodCount);

public:
    static constexpr float feedCD = 1.5f;

    void Awake() override;
    void Update() override;

    /// Fills the tank. The owner's id is 0 for the player's own aquarium.
    void Show(const OrderedMap<i64, FishInfo>& fish, u32 ownerID, Callback<> onLoaded = {});
    void OnDispose();

    void AddFish(const FishInfo& info, Callback<> onLoaded = {});
    void DelFish(i64 fishID);
    /// Takes over new records, adds the fish that it lacks and removes those that are gone.
    void Refresh(const OrderedMap<i64, FishInfo>& fish);
    void UpdateGifts();

    const std::vector<Ref<AquariumFishCtrl>>& AllFish() const { return m_allFishObj; }
    const std::vector<Ref<SceneObject>>& Foods() const { return m_foodObjs; }
    /// A fish has reached the crumb.
    void HaveEat(SceneObject& food, i64 fishID);

private:
    u32 OwnerID() const; // Also of the own aquarium.
    AquariumFishCtrl* Find(i64 fishID) const;
    void OpenCamera();
    void Feed();
    void AddFoodRes(u32 ownerID);
    void FishEatRes(const GameMsg_S2C_EatRes& reply);
    void UpdateFoodCount();
    Vec3 GetFoodStartPos() const;

    Lifetime m_visit;
    u32 m_familyID = 0;
    std::vector<Ref<AquariumFishCtrl>> m_allFishObj;
    std::vector<Ref<SceneObject>> m_foodObjs;
    Ref<Camera> m_FishCamera;
    int m_lane = 0;
    float m_clickTime = feedCD; // Since the last feeding.
};
