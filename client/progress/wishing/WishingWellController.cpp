/*
 * Owns the three-dimensional well: its model, camera, two coins and lights. LoadModel starts the
 * loading, and the coins follow once the model stands, because they are hung below it. A wish then
 * runs InsertCoin, which flies the current coin along a curve and calls back, and ShowEff, which
 * swaps the coin for the light. The flight and the camera move are separate tasks in m_throw and
 * m_cameraMove, and whatever places the coin or camera by hand ends the task first. m_Type and
 * countType select the light.
 */
#include "client/progress/wishing/WishingWellController.h"

#include "client/core/scene/CameraLayer.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/Refusals.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace {

constexpr Vec3 kCoinOriginPos{0, 3.9f, 6.5f}; // Above the picture.
constexpr Vec3 kCaOriginPos{0, 2.6f, 10}, kCaOriginAngle{5.4f, 180, 0};
constexpr Vec3 kCaTargetPos{0, 6.65f, 9.31f}, kCaTargetAngle{32, 180, 0};
constexpr std::string_view kCoinNames[] = {"XuYuanChi_Jinbi01", "XuYuanChi_Jinbi02"};
constexpr std::string_view kLightNames[2][2] = {{"TS_Light_one", "TS_Light_ten"}, {"JL_Light_one", "JL_Light_ten"}};

/// A curve through three points, which it passes at 0, a half and 1.
Vec3 AlongPath(const std::array<Vec3, 3>& path, float t)
{
    // The three weights add up to 1. At t = 0.5 they are 0, 1 and 0, so the middle point is really
    // touched; at 0.25 they are 0.375, 0.75 and -0.125.
    return path[0] * ((2 * t - 1) * (t - 1)) + path[1] * (4 * t * (1 - t)) + path[2] * (t * (2 * t - 1));
}

} // namespace

// ---- Loading

void WishingWellController::LoadModel()
{
    // The asset doubles as the mark of a load that is running or done, so a repeated call just
    // resets the camera.
    if (!m_ModelAsset) {
        m_IsLoadModelFinished = m_IsLoadCoinFinished = false;
        m_ModelAsset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Wishing, "XuYuanChi");
        m_ModelAsset->Load({this, &WishingWellController::OnLoadModelHandel});
    } else {
        ResetCamera();
    }
}

void WishingWellController::OnLoadModelHandel()
{
    constexpr Vec3 kPlace{-200, 0, 0}; // Far from every other scene.
    m_IsLoadModelFinished = true;
    if (!m_ModelAsset->Prefab()) {
        // No coins will be requested now, so their flag is set here too; otherwise whoever waits
        // for the loading would wait forever.
        m_IsLoadCoinFinished = true;
        Retire(std::move(m_ModelAsset)); // The next opening tries again.
        return Modules::UI::TellKey("Window_LoadFailed", Modules::UI::Tell::Tip);
    }
    m_ModelRoot = &Instantiate(*m_ModelAsset->Prefab());
    m_ModelRoot->SetLocalPosition(kPlace);
    SceneObject& eye = SceneObject::Create("ModelCamera", m_ModelRoot.Get());
    // Done after the camera object is created below the root, so that it is included. The coins
    // arrive later and set their layer themselves.
    m_ModelRoot->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    m_Ca = &eye.Add<Camera>();
    m_Ca->m_layers = LayerMask({CameraLayer::UIModel});
    m_Ca->m_order = -1;
    m_Ca->m_fieldOfView = 40;
    m_Ca->m_near = 0.1f;
    m_Ca->m_far = 300;
    eye.SetActive(false);
    ResetCamera();
    // Applies the choice that Dress remembered, which may have been made before there was a model.
    Dress(m_isForSpirits);
    LoadCoinModel();
}

void WishingWellController::LoadCoinModel()
{
    for (std::size_t i = 0; i < m_Coins.size(); ++i) {
        Coin& coin = m_Coins[i];
        coin.m_asset = New<ModelAssetItem>(ModelAssetHelp::SubFolder_Wishing, kCoinNames[i]);
        coin.m_asset->Load(m_life([this, &coin] { OnLoadCoinModelHandel(coin); }));
    }
}

void WishingWellController::OnLoadCoinModelHandel(Coin& coin)
{
    // Set before the checks, so a coin that cannot be loaded does not hold up the opening.
    m_IsLoadCoinFinished = true;
    if (!coin.m_asset || !coin.m_asset->Prefab() || !m_ModelRoot)
        return; // Without its coin a wish has only the light.
    coin.m_object = &Instantiate(*coin.m_asset->Prefab(), m_ModelRoot.Get());
    coin.m_object->SetLocalPosition(kCoinOriginPos);
    coin.m_object->SetLayerOfTree(static_cast<int>(CameraLayer::UIModel));
    coin.m_object->SetActive(false);
}

void WishingWellController::Dispose()
{
    // The tasks go first because they move the objects that are given up below. The coins hang
    // under the root, so destroying it removes them as well, and their references are merely
    // cleared.
    m_throw.End();
    m_cameraMove.End();
    for (Coin& coin : m_Coins) {
        Retire(std::move(coin.m_asset));
        coin.m_object = nullptr;
    }
    Retire(std::move(m_ModelAsset));
    m_Ca = nullptr;
    engine::Destroy(std::exchange(m_ModelRoot, nullptr).Get());
    m_IsLoadModelFinished = m_IsLoadCoinFinished = false;
}

// ---- The scene

void WishingWellController::ResetCamera()
{
    // A move still running would put the camera back on its path in the next frame.
    m_cameraMove.End();
    if (!m_Ca)
        return;
    m_Ca->Object().SetLocalPosition(kCaOriginPos);
    m_Ca->Object().SetLocalAngles(kCaOriginAngle);
}

SceneObject* WishingWellController::Eye() const { return m_Ca ? &m_Ca->Object() : nullptr; }

void WishingWellController::ResetAll()
{
    m_throw.End();
    if (CurrentCoin().m_object)
        CurrentCoin().m_object->SetActive(false);
    // The light is looked up by the present m_Type and countType, so reset while these still
    // describe the light that is on.
    if (SceneObject* light = EffObj())
        light->SetActive(false);
    ResetCamera();
}

void WishingWellController::Dress(bool isForSpirits)
{
    m_isForSpirits = isForSpirits;
    for (const auto& [name, isShown] : {std::pair("JL", isForSpirits), std::pair("TS", !isForSpirits)})
        if (SceneObject* decor = m_ModelRoot ? m_ModelRoot->Child(name) : nullptr)
            decor->SetActive(isShown);
}

SceneObject* WishingWellController::EffObj() const
{
    // Ten and a hundred wishes share the greater light. The first index relies on the order of
    // eWishingWellType: Sprite with Hundred gives "JL_Light_ten".
    const bool isGreat = countType != eWishingWellCallType::One;
    return m_ModelRoot ? m_ModelRoot->FindBelow(kLightNames[static_cast<std::size_t>(m_Type)][isGreat]) : nullptr;
}

void WishingWellController::ShowEff()
{
    m_throw.End();
    if (CurrentCoin().m_object)
        CurrentCoin().m_object->SetActive(false);
    if (SceneObject* light = EffObj())
        light->SetActive(true);
    AudioManager::PlayAudio(AudioDefine::Effect_WishingWellLight, eAudioChannel::Sound_UI);
}

void WishingWellController::DoMoveCamera(Callback<> onFinished)
{
    m_cameraMove.End();
    // Without a camera nothing is started and onFinished is not called, unlike InsertCoin, which
    // calls back even without a coin.
    if (m_Ca)
        m_cameraMove.Run(MoveCamera(std::move(onFinished)));
}

Task<> WishingWellController::MoveCamera(Callback<> onFinished)
{
    for (float share = 0; share < 1 && m_Ca;) {
        co_await NextFrame();
        // The share grows by the elapsed time, so the move takes one second. The cap makes the
        // last step land exactly on the target.
        share = std::min(share + Clock::Delta(), 1.0f);
        m_Ca->Object().SetLocalPosition(glm::mix(kCaOriginPos, kCaTargetPos, share));
        m_Ca->Object().SetLocalAngles(glm::mix(kCaOriginAngle, kCaTargetAngle, share));
    }
    onFinished();
}

// ---- The coin

void WishingWellController::SetCoinPos(const Vec2& screenPosition)
{
    constexpr float kDistance = 4;
    const Ref<SceneObject>& coin = CurrentCoin().m_object;
    if (!coin || !m_Ca)
        return;
    // Takes the coin out of a flight, so dragging and flying do not both place it.
    m_throw.End();
    coin->SetActive(true);
    coin->SetPosition(m_Ca->ScreenToWorld(Vec3(screenPosition, kDistance)));
}

/* static */ std::array<Vec3, 3> WishingWellController::ThrowPath(const Vec3& from, const Vec3& direction)
{
    constexpr float kRadius = 2.4f, kFarThrow = 0.2f, kWater = -0.5f, kBend = 15, kRise = 0.8f;
    const float length = glm::length(direction);
    // The angle to the x axis, from 0 to 180 degrees. It decides between the two halves of the
    // well: a direction with positive x lands below from.x, one with negative x above it.
    const float angle = length > 0 ? glm::degrees(std::acos(std::clamp(direction.x / length, -1.0f, 1.0f))) : 0;
    const float share = std::fmod(angle, 90.0f) / 90;
    const float x = angle < 90 ? glm::mix(-kRadius, from.x, share) : glm::mix(from.x, kRadius, share);
    const float reach = kRadius * kRadius - x * x;
    // Keeps the landing point on the circle of the water. An x outside the radius has no root and
    // gets a small fixed edge.
    const float edge = reach >= 0 ? std::sqrt(reach) : 0.1f;
    // The stronger the upward part, the farther the coin goes. The default drop of (0, 0.1, 0)
    // from the resting place is half of kFarThrow, so z becomes 0 and the coin lands at (0, -0.5,
    // 0), the middle.
    const float z = glm::mix(edge, -edge, std::min(std::abs(direction.y) / kFarThrow, 1.0f));
    const Vec3 middle(from.x + (x - from.x) / 2 - kBend * direction.x, from.y + kRise, from.z + (z - from.z) / 2);
    return {from, middle, Vec3(x, kWater, z)};
}

void WishingWellController::InsertCoin(const Vec3& direction, Callback<> onFinished)
{
    m_throw.End();
    const Ref<SceneObject>& coin = CurrentCoin().m_object;
    // Calls back at once, so the light still follows when there is no coin model.
    if (!coin)
        return onFinished();
    // A coin that was dragged is active and starts from where it was let go; a hidden one starts
    // from its resting place.
    if (!coin->ActiveSelf())
        coin->SetLocalPosition(kCoinOriginPos);
    coin->SetActive(true);
    m_throw.Run(Fly(ThrowPath(coin->LocalPosition(), direction), std::move(onFinished)));
    AudioManager::PlayAudio("gold_popup", eAudioChannel::Sound_UI);
}

Task<> WishingWellController::Fly(std::array<Vec3, 3> path, Callback<> onFinished)
{
    constexpr float kSeconds = 0.5f; // For the flight, and for each turn.
    const Ref<SceneObject> coin = CurrentCoin().m_object;
    for (float share = 0; share < 1 && coin;) {
        co_await NextFrame();
        share = std::min(share + Clock::Delta() / kSeconds, 1.0f);
        // A quarter circle, fast at first and slowing down: at half the time the coin has covered
        // 0.87 of the curve's parameter. The turn below uses the plain share and so stays even.
        const float eased = std::sqrt(1 - (share - 1) * (share - 1));
        coin->SetLocalPosition(AlongPath(path, eased));
        coin->SetLocalAngles(Vec3(-360 * share, 0, 0));
    }
    onFinished();
}
