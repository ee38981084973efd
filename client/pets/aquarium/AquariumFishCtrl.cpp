/*
 * Moves one fish with a single timer that serves trips, rests and chases. AotoMove blends its
 * place between two random points over a period, and FindFood takes over when a crumb comes near.
 * While m_mustLeave is set, food is ignored until the period is over; m_isLeaving tells that this
 * departure has already begun. Holding suspends both ways of moving until ChangeNextState. The
 * fish stays still until it has been given a control.
 */
#include "client/pets/aquarium/AquariumFishCtrl.h"

#include "client/assets/AssetItems.h"
#include "client/config/pets/AquariumTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/pets/aquarium/AquariumCtrl.h"
#include "client/pets/aquarium/AquariumDef.h"
#include "client/pets/aquarium/UI_Aquarium_FishOpObj.h"
#include "client/ui/helpers/GameHelper.h"
#include "engine/base/Random.h"
#include "engine/base/Rotation.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

COMPONENT(AquariumFishCtrl)

namespace {

constexpr float kScale = 150;
constexpr float kReach = 400; // They notice food so near.
constexpr float kMouth = 3;

} // namespace

/* static */ Vec2 AquariumDef::HalfTank()
{
    // In an interface 1000 units high, the fish keep within 400 above and below the middle.
    constexpr float kRim = 100;
    return GameHelper::GetWidgetSize() / 2.0f - kRim;
}

AquariumFishCtrl::AquariumFishCtrl() = default;
AquariumFishCtrl::~AquariumFishCtrl() = default;

void AquariumFishCtrl::SetUICtrl(Modules::UI::UI_Aquarium_FishOpObj* control) { m_uiCtrl = control; }

Vec3 AquariumFishCtrl::RandomPlace()
{
    const glm::ivec2 half(AquariumDef::HalfTank());
    const i32 x = Random::Range(-half.x, half.x);
    return {x, Random::Range(-half.y, half.y), 0};
}

void AquariumFishCtrl::Init(AquariumCtrl& tank, const FishInfo& info, Callback<> onLoaded)
{
    m_aCtrl = &tank;
    fishInfo = info;
    Object().SetLocalPosition(RandomPlace());
    Object().SetLocalAngles({0, 90, 0});
    Object().SetLocalScale(Vec3(kScale));
    const Row<Item_t_fishing_handbook> row = Config_t_fishing_handbook::Singleton().GetConfig(info.m_nFishType);
    if (!row) {
        Log::Error("the fish {0} has no row in the handbook, so it is not shown", info.m_nFishType);
        // It reports all the same, or the count in AquariumCtrl::Show would never reach 0.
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
    // Indexed by eFishState, so the order has to match that of the enum.
    static constexpr std::string_view kClips[] = {AquariumActionDef::idle, AquariumActionDef::move, AquariumActionDef::eat};
    m_state = next;
    if (Animation* animation = m_model ? m_model->Get<Animation>() : nullptr)
        animation->CrossFade(kClips[static_cast<int>(next)]);
}

void AquariumFishCtrl::TurnTo(const Vec3& direction, float share)
{
    Object().SetLocalRotation(glm::slerp(Object().LocalRotation(), LookRotation(direction), std::clamp(share, 0.0f, 1.0f)));
}

void AquariumFishCtrl::StopMove(bool isHold)
{
    if (!isHold)
        return ChangeNextState();
    m_curState = eFishChangeState::KeepHold;
    m_isLeaving = false; // It sets off from here again.
}

void AquariumFishCtrl::ChangeNextState()
{
    m_curState = eFishChangeState::AutoMove;
    m_mustLeave = true;
}

void AquariumFishCtrl::Update()
{
    // A fish whose model did not load gets no control and never swims.
    if (!m_uiCtrl)
        return;
    m_timer += Clock::Delta();
    m_uiCtrl->Object().SetLocalPosition(Pos());
    if (m_curState == eFishChangeState::KeepHold) {
        if (m_state != eFishState::idle)
            SetState(eFishState::idle);
        return TurnTo({m_nextPosDir.x > 0 ? 1 : -1, 0, 0}, Clock::Delta() * 4);
    }
    if (m_curState == eFishChangeState::AutoMove)
        AotoMove();
    if (!m_mustLeave)
        FindFood();
}

// ---- Swimming

void AquariumFishCtrl::BeginTrip()
{
    m_nextPos = RandomPlace();
    m_oldPos = Pos();
    m_nextPosDir = m_nextPos - m_oldPos;
    m_isMove = true;
    SetState(eFishState::move);
}

void AquariumFishCtrl::BeginPeriod()
{
    m_timer = 0;
    m_curTimer = static_cast<float>(Random::Range(3, 10));
}

void AquariumFishCtrl::AotoMove()
{
    constexpr float kTurningTime = 3, kTilt = 0.45f; // A fish hardly points where it rises or sinks to.
    // The exchange lets the departure begin just once. Without it each frame would reset the timer
    // and pick another goal, and the fish would never get away.
    if (m_mustLeave && !std::exchange(m_isLeaving, true)) {
        BeginPeriod();
        BeginTrip();
    }
    // Timer and period both start at 0, so a new fish chooses its first trip or rest as soon as it
    // may move. A draw of 0 below means a rest.
    if (m_timer > m_curTimer) {
        m_mustLeave = m_isLeaving = false;
        BeginPeriod();
        if (Random::Range(0, 4) > 0) {
            BeginTrip();
        } else {
            m_isMove = false;
            SetState(eFishState::idle);
        }
    }
    if (!m_isMove)
        return TurnTo({m_nextPosDir.x > 0 ? 1 : -1, 0, 0}, m_timer / kTurningTime);
    // For a way of 100 across and 100 up, the fish looks along 100 and 45, about 24 degrees
    // instead of 45. Its place still follows the real way.
    TurnTo(m_nextPosDir * Vec3(1, kTilt, 1), m_timer / kTurningTime);
    Object().SetLocalPosition(glm::mix(m_oldPos, m_nextPos, std::clamp(m_timer / m_curTimer, 0.0f, 1.0f)));
    m_isMove = Pos() != m_nextPos;
}

// ---- Food

void AquariumFishCtrl::FindFood()
{
    const std::vector<Ref<SceneObject>>& foods = m_aCtrl->Foods();
    if (foods.empty()) {
        if (!m_foodObj && m_curState == eFishChangeState::FindFood) { // Another fish was faster.
            m_curState = eFishChangeState::AutoMove;
            m_oldPos = m_nextPos = Pos();
            m_timer = m_curTimer + 1;
        }
        return;
    }
    for (const Ref<SceneObject>& food : foods) {
        // A crumb starts 100 units above the upper edge. With a height of 1000 it is noticed only
        // after it has sunk from 600 to 400.
        if (!food || food->LocalPosition().y > AquariumDef::HalfTank().y)
            continue;
        m_distance = glm::distance(food->LocalPosition(), Pos());
        // Only a strictly nearer crumb replaces the present one, so the timer restarts for a new
        // target and not in each frame of the same chase.
        if (m_distance < kReach && (!m_foodObj || m_distance < glm::distance(m_foodObj->LocalPosition(), Pos()))) {
            m_foodObj = food;
            m_timer = 0;
        }
    }
    // When a chase ends without a crumb, the timer is put past the period, so that AotoMove starts
    // a new one from here. Blending on between the points of the interrupted trip would make the
    // fish jump.
    if (m_foodObj)
        GoToEat();
    else if (std::exchange(m_curState, eFishChangeState::AutoMove) == eFishChangeState::FindFood)
        m_timer = m_curTimer + 1;
}

void AquariumFishCtrl::GoToEat()
{
    constexpr float kSpeed = 50;
    m_curState = eFishChangeState::FindFood;
    const Vec3 way = m_foodObj->LocalPosition() - Pos();
    if (glm::length(way) > kMouth)
        TurnTo(way, m_timer * 0.5f);
    // The share applies to the way still left. At a distance of 200 the approach is reckoned at 4
    // seconds, so with the timer at 1 a frame covers a quarter of the rest. The lower limit of
    // 0.01 keeps the divisor away from 0.
    Object().SetLocalPosition(Pos() + way * std::clamp(m_timer / std::max(m_distance / kSpeed, 0.01f), 0.0f, 1.0f));
    if (m_state != eFishState::eat)
        SetState(eFishState::eat);
    if (glm::distance(m_foodObj->LocalPosition(), Pos()) >= kMouth)
        return;
    m_curState = eFishChangeState::AutoMove;
    m_mustLeave = true;
    m_aCtrl->HaveEat(*m_foodObj, fishInfo.m_nFishID);
}
