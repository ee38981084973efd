#include "client/pets/aquarium/AquariumFishCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/config/pets/AquariumTables.h"
#include "client/core/CameraLayer.h"
#include "client/pets/aquarium/AquariumCtrl.h"
#include "client/pets/aquarium/AquariumDef.h"
#include "client/pets/aquarium/UI_Aquarium_FishOpObj.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/draw/Screen.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

COMPONENT(AquariumFishCtrl)

namespace {

constexpr float kTop = 260, kRimX = 100; // The fish keep so far from the sides.
constexpr float kScale = 150;
constexpr float kReach = 400; // They notice food so near.
constexpr float kMouth = 3;

} // namespace

/* static */ float AquariumDef::ScreenRate()
{
    const Vec2 screen = Screen::Size();
    return screen.y > 0 ? screen.x / screen.y : 16.0f / 9;
}

AquariumFishCtrl::AquariumFishCtrl() = default;
AquariumFishCtrl::~AquariumFishCtrl() = default;

/* static */ Vec3 AquariumFishCtrl::RandomPlace()
{
    const i32 side = static_cast<i32>(AquariumDef::ScreenRate() * 360 - kRimX), top = static_cast<i32>(kTop);
    const i32 x = Random::Range(-side, side);
    return {x, Random::Range(-top, top), 0};
}

void AquariumFishCtrl::Init(AquariumCtrl& tank, const FishInfo& info, Callback<> onLoaded)
{
    aCtrl = &tank;
    fishInfo = info;
    Object().SetLocalPosition(RandomPlace());
    Object().SetLocalAngles({0, 90, 0});
    Object().SetLocalScale(Vec3(kScale));
    const Row<Item_t_fishing_handbook> row = Config_t_fishing_handbook::Singleton().GetConfig(info.m_nFishType);
    if (!row) {
        Log::Error("the fish {0} has no row in the handbook, so it is not shown", info.m_nFishType);
        return onLoaded();
    }
    m_asset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_ModelOther, row->f_Fish_Res);
    m_asset->Load(m_life([this, onLoaded] {
        if (m_asset->Prefab()) {
            m_model = &Instantiate(*m_asset->Prefab(), &Object());
            Object().SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
            SetState(eFishState::idle);
        }
        onLoaded();
    }));
}

void AquariumFishCtrl::SetState(eFishState next)
{
    static constexpr std::string_view kClips[] = {AquariumActionDef::idle, AquariumActionDef::move, AquariumActionDef::eat};
    state = next;
    if (Animation* animation = m_model ? m_model->Get<Animation>() : nullptr)
        animation->CrossFade(kClips[static_cast<int>(next)]);
}

void AquariumFishCtrl::TurnTo(const Vec3& direction, float share)
{
    Object().SetLocalRotation(glm::slerp(Object().LocalRotation(), LookRotation(direction), std::clamp(share, 0.0f, 1.0f)));
}

void AquariumFishCtrl::StopMove(bool isHold)
{
    if (isHold)
        curState = eFishChangeState::KeepHold;
    else
        ChangeNextState();
}

void AquariumFishCtrl::ChangeNextState()
{
    curState = eFishChangeState::AutoMove;
    mustNeedMove = true;
}

void AquariumFishCtrl::Update()
{
    if (!uiCtrl)
        return;
    timer += Clock::Delta();
    uiCtrl->Object().SetLocalPosition(Pos());
    if (curState == eFishChangeState::KeepHold) {
        if (state != eFishState::idle)
            SetState(eFishState::idle);
        return TurnTo({nextPosDir.x > 0 ? 1 : -1, 0, 0}, Clock::Delta() * 4);
    }
    if (curState == eFishChangeState::AutoMove)
        AotoMove();
    if (!mustNeedMove)
        FindFood();
}

// ---- Swimming

void AquariumFishCtrl::BeginTrip()
{
    nextPos = RandomPlace();
    oldPos = Pos();
    nextPosDir = nextPos - oldPos;
    isMove = true;
    SetState(eFishState::move);
}

void AquariumFishCtrl::BeginPeriod()
{
    timer = 0;
    curTimer = static_cast<float>(Random::Range(3, 10));
}

void AquariumFishCtrl::AotoMove()
{
    constexpr float kTurningTime = 3, kTilt = 0.45f; // A fish hardly points where it rises or sinks to.
    if (mustNeedMove && !std::exchange(m_isLeaving, true)) {
        BeginPeriod();
        BeginTrip();
    }
    if (timer > curTimer) {
        mustNeedMove = m_isLeaving = false;
        BeginPeriod();
        if (Random::Range(0, 4) > 0) {
            BeginTrip();
        } else {
            isMove = false;
            SetState(eFishState::idle);
        }
    }
    if (!isMove)
        return TurnTo({nextPosDir.x > 0 ? 1 : -1, 0, 0}, timer / kTurningTime);
    TurnTo(nextPosDir * Vec3(1, kTilt, 1), timer / kTurningTime);
    Object().SetLocalPosition(glm::mix(oldPos, nextPos, std::clamp(timer / curTimer, 0.0f, 1.0f)));
    isMove = Pos() != nextPos;
}

// ---- Food

void AquariumFishCtrl::FindFood()
{
    const std::vector<Ref<SceneObject>>& foods = aCtrl->Foods();
    if (foods.empty()) {
        if (!foodObj && curState == eFishChangeState::FindFood) { // Another fish was faster.
            curState = eFishChangeState::AutoMove;
            oldPos = nextPos = Pos();
            timer = curTimer + 1;
        }
        return;
    }
    for (const Ref<SceneObject>& food : foods) {
        if (!food || food->LocalPosition().y > kTop)
            continue;
        m_distance = glm::distance(food->LocalPosition(), Pos());
        if (m_distance < kReach && (!foodObj || m_distance < glm::distance(foodObj->LocalPosition(), Pos()))) {
            foodObj = food;
            timer = 0;
        }
    }
    if (foodObj)
        GoToEat();
    else if (std::exchange(curState, eFishChangeState::AutoMove) == eFishChangeState::FindFood)
        timer = curTimer + 1;
}

void AquariumFishCtrl::GoToEat()
{
    constexpr float kSpeed = 50;
    curState = eFishChangeState::FindFood;
    const Vec3 way = foodObj->LocalPosition() - Pos();
    if (glm::length(way) > kMouth)
        TurnTo(way, timer * 0.5f);
    Object().SetLocalPosition(Pos() + way * std::clamp(timer / std::max(m_distance / kSpeed, 0.01f), 0.0f, 1.0f));
    if (state != eFishState::eat)
        SetState(eFishState::eat);
    if (glm::distance(foodObj->LocalPosition(), Pos()) >= kMouth)
        return;
    curState = eFishChangeState::AutoMove;
    mustNeedMove = true;
    aCtrl->HaveEat(*foodObj, fishInfo.m_nFishID);
}
