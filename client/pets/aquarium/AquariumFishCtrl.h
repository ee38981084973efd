#pragma once
#include "client/protocol/pets/FishRecords.h"
#include "engine/scene/SceneObject.h"

namespace Common {
class ModelAssetItem;
}
namespace Modules::UI {
class UI_Aquarium_FishOpObj;
}

class AquariumCtrl;

ENUM(eFishState, i32, idle, move, eat)

/// What drives a fish: its own mind, a crumb of food, or the player who holds it.
ENUM(eFishChangeState, i32, AutoMove, FindFood, KeepHold)

/// A fish of the aquarium. It swims from one random point to the next, rests now and then, and chases food within its reach.
/// Places are units of the interface around the middle of the tank.
class AquariumFishCtrl : public Component {
public:
    FishInfo fishInfo;

    AquariumFishCtrl();
    ~AquariumFishCtrl() override;

    /// The callback also runs if the model cannot be loaded.
    void Init(AquariumCtrl& tank, const FishInfo& info, Callback<> onLoaded);
    bool HasModel() const { return static_cast<bool>(m_model); }
    void SetUICtrl(Modules::UI::UI_Aquarium_FishOpObj* control);
    Modules::UI::UI_Aquarium_FishOpObj* UICtrl() const { return m_uiCtrl.Get(); }

    Vec3 Pos() const { return Object().LocalPosition(); }
    void StopMove(bool isHold);
    void ChangeNextState(); // It leaves for another place at once.

    void Update() override;

private:
    static Vec3 RandomPlace();
    void SetState(eFishState next);
    void TurnTo(const Vec3& direction, float share);
    void BeginTrip();
    void BeginPeriod();
    void AotoMove();
    void FindFood();
    void GoToEat();

    Ref<AquariumCtrl> m_aCtrl;
    Ref<Modules::UI::UI_Aquarium_FishOpObj> m_uiCtrl;
    Own<ModelAssetItem> m_asset;
    Ref<SceneObject> m_model;
    eFishState m_state = eFishState::idle;
    eFishChangeState m_curState = eFishChangeState::AutoMove;
    float m_timer = 0; // Since the present trip, rest or chase began.
    float m_curTimer = 0; // How long the trip or the rest takes.
    bool m_isMove = false;
    bool m_mustLeave = false; // whatever lies there to eat
    bool m_isLeaving = false;
    Vec3 m_oldPos{0}, m_nextPos{0}, m_nextPosDir{1, 0, 0};
    Ref<SceneObject> m_foodObj;
    float m_distance = 0; // To the crumb that it looked at last. It sets the time of the approach.
};
