/*
 * Lets off the fireworks that stand about the stage and takes them away afterwards. Begin finds
 * the models and listens for two messages, one for the player's own firework and one for the
 * others; both end in Light, which takes the firework from its point and starts a task. For the
 * player's own one the task also leads the camera and then opens the reward window. The tasks run
 * over many frames and therefore hold the objects by Ref.
 */
#include "client/pets/city/Fireworks.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Masks.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/base/Rotation.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace Room {

namespace {

/// Takes the camera for a shot, and puts everything back afterwards.
class CameraShot {
public:
    explicit CameraShot(Camera& camera)
        : m_camera(&camera), m_view(camera.m_fieldOfView), m_place(camera.Object().Position()), m_turn(camera.Object().Rotation())
    {
        // The initializers have already noted the camera's view, place and rotation, which the
        // destructor needs.
        Show(false);
    }
    // Runs however the shot ends, even if the waiting task is destroyed halfway. The UI and the
    // camera control come back even when the camera itself has gone.
    ~CameraShot()
    {
        if (m_camera) {
            m_camera->m_fieldOfView = m_view;
            m_camera->Object().SetPosition(m_place);
            m_camera->Object().SetRotation(m_turn);
        }
        Show(true);
    }
    // A copy would put the camera back and show the UI a second time, at its own end.
    CameraShot(const CameraShot&) = delete;

    /// Backs away from the target and looks up to the sky above it.
    void Follow(const Vec3& target, float seconds)
    {
        constexpr float kDelay = 0.5f, kWidening = 2, kWideView = 55, kRising = 2.2f, kTurning = 8;
        const auto eased = [](float share) { return glm::smoothstep(0.0f, 1.0f, share); };
        SceneObject& object = m_camera->Object();
        // Smoothstep clamps its share, so nothing widens during the first 0.5 seconds. At 1.5
        // seconds the share is (1.5 - 0.5) / 2 = 0.5, halfway to 55, and from 2.5 seconds on the
        // view stays there.
        m_camera->m_fieldOfView = glm::mix(m_view, kWideView, eased((seconds - kDelay) / kWidening));
        // Reckoned from the place at the start, not from the last frame, so the steps do not add
        // up. It must come before the look to the sky, which starts from the new position.
        object.SetPosition(m_place + glm::normalize(m_place - target) * Fireworks::LookFireworkDis * eased(seconds / kWidening));
        const Vec3 sky = target + Vec3(0, Fireworks::LookFireworkH * eased(seconds / kRising), 0) - object.Position();
        // At 60 frames per second the camera turns by about 0.13 of the remaining angle per frame.
        // The limit of 1 keeps frames longer than 0.125 seconds from turning past the goal.
        object.SetRotation(glm::slerp(object.Rotation(), LookRotation(sky), std::min(Clock::Delta() * kTurning, 1.0f)));
    }

private:
    static void Show(bool isShown)
    {
        Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, isShown);
        Quovella::CameraOperationController::SetCanUsed(isShown);
    }

    const Ref<Camera> m_camera;
    const float m_view;
    const Vec3 m_place;
    const Quat m_turn;
    const Modules::UI::EmptyMask m_mask;
};

} // namespace

void Fireworks::Begin(const SceneObject& stage)
{
    m_models = stage.Child("FireworksPrefab");
    m_salutes = stage.Child("FireworksEffectPrefab");
    SceneObject *points = stage.Child("FireworksPos"), *parent = stage.Child("InitFireworkPos");
    // If one of the four is lacking, no listener is added, so no message leads to code that uses
    // the models or the salutes.
    if (!m_models || !m_salutes || !points || !parent)
        return;
    Messenger::AddListener(ClientWorld::Str_NotifyLightFirework, m_life([this](u16 point, u8 id) { Light(point, id, false); }));
    Messenger::AddListener(ClientWorld::Str_LightFireworkRes, m_life([this](u16 point, u8 id) { Light(point, id, true); }));
    WorldFinds::Begin(*points, *parent);
}

SceneObject* Fireworks::ModelOf(const Item_t_world_firework& row) const
{
    // Qualities count from 1 and children from 0, so quality 1 takes the first child. A quality of
    // 0 or beyond the last child gives null.
    const int number = row.f_Quality - 1;
    return number >= 0 && number < m_models->ChildCount() ? &m_models->ChildAt(number) : nullptr;
}

void Fireworks::Light(u16 point, u8 id, bool isOwn)
{
    const Row<Item_t_world_firework> row = Config_t_world_firework::Singleton().GetConfig(id);
    // The point is emptied only for a known id; an unknown one leaves its firework standing.
    SceneObject* firework = row ? Take(point) : nullptr;
    if (!firework)
        return;
    if (isOwn)
        m_life.Run(
            PlaySelfLightFireworkEffect(firework, row, Modules::UI::UnseenRewards(TableText::ParseRewardItems(row->f_Reward))));
    else
        m_life.Run(PlayOneFireworkEffect(firework, row));
}

SceneObject* Fireworks::BeginSalute(const SceneObject& firework, const Item_t_world_firework& row) const
{
    const int number = row.f_Quality - 1;
    // The same counting as in ModelOf, but here null means that the firework goes off without a
    // salute.
    if (number < 0 || number >= m_salutes->ChildCount())
        return nullptr;
    SceneObject& salute = Instantiate(m_salutes->ChildAt(number), m_room.StageObject());
    salute.SetPosition(firework.Position());
    salute.SetActive(true);
    return &salute;
}

Task<> Fireworks::PlayOneFireworkEffect(Ref<SceneObject> firework, Row<Item_t_world_firework> row)
{
    constexpr float kDuration = 5;
    const Ref<SceneObject> salute = BeginSalute(*firework, *row);
    // The wait does not depend on the salute: without one the firework still stands for 5 seconds
    // before it is removed.
    co_await Seconds(kDuration);
    Destroy(salute.Get());
    Destroy(firework.Get());
}

Task<> Fireworks::PlaySelfLightFireworkEffect(
    Ref<SceneObject> firework, Row<Item_t_world_firework> row, Modules::UI::UnseenRewards present)
{
    const Ref<SceneObject> salute = BeginSalute(*firework, *row);
    // Without a salute there is nothing for the camera to follow, and the reward is shown at once.
    if (salute)
        co_await PlayCameraEffectOfLightFirework(salute);
    Destroy(salute.Get());
    Destroy(firework.Get());
    // Waits for the shot to be over, since the UI is hidden until then.
    Modules::UI::UI_ItemRewardWnd::Create(present.Take());
}

Task<> Fireworks::PlayCameraEffectOfLightFirework(Ref<SceneObject> target)
{
    // Lives as long as this task's body, so leaving the loop gives the camera back.
    CameraShot shot(m_room.CurrentCamera());
    // Ends early if the salute disappears during the shot.
    for (float seconds = 0; seconds < LookFireworkTimeDis && target; seconds += Clock::Delta()) {
        shot.Follow(target->Position(), seconds);
        co_await NextFrame();
    }
}

} // namespace Room
