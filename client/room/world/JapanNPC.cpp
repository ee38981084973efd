/*
 * Puts characters into an open-world room and lets the local player walk up and talk to them.
 * InitNPC makes one for each table row of the scene whose object the stage has. Visit brings the
 * avatar near and broadcasts OnSpeakToJapanNPC, upon which the character concerned turns to the
 * player and opens the dialogue. The portrait camera doubles as the sign of a conversation: while
 * it is enabled, the character keeps its facing and stays drawn, and OnSpeakFinished releases
 * both.
 */
#include "client/room/world/JapanNPC.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_ModelName.h"
#include "client/progress/travel/UI_NPCDialogWnd.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/base/Rotation.h"
#include "engine/base/Task.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Animation.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/Clock.h"

namespace Room {

namespace {

/// A mount takes no errands, so its rider speaks when he has come to rest at his goal.
Task<> SpeakOnArrival(Ref<RoomPlayer> rider, Vec3 goal, Callback<> speak)
{
    constexpr float kThere = 1;
    co_await Until([&] { return !rider->player->IsIn({eCharState::RideMove}); });
    // A rider who was sent elsewhere on the way also comes to rest, but farther than this from the
    // goal, and then nothing is said.
    if (glm::distance(rider->Body().Position(), goal) < kThere)
        speak();
}

/// Seen from above: whether a body of this radius stands between the eye and what it looks at.
bool HidesFrom(const Vec3& eye, const Vec3& target, const Vec3& body, float radius)
{
    // Projects the body onto the line of sight and compares its squared distance from that line
    // with the radius. With the eye at (0, 0), the target at (0, 10) and the body at (0.5, 4),
    // along is 4 and the rest is 16.25 - 16 = 0.25, which is below 0.7 squared, so it hides the
    // target. If eye and target coincide, along is 0 and nothing hides.
    const Vec2 way(target.x - eye.x, target.z - eye.z), there(body.x - eye.x, body.z - eye.z);
    const float length = glm::length(way), along = length > 0 ? glm::dot(there, way) / length : 0;
    return along > 0 && along < length && glm::dot(there, there) - along * along < radius * radius;
}

} // namespace

IWorldWideRoom* IWorldWideRoom::Current() { return dynamic_cast<IWorldWideRoom*>(AppInterface::GetRoomModule().GetRoom()); }

void IWorldWideRoom::InitNPC(const SceneObject& stage, u32 sceneId, RoomBase& room)
{
    for (const Item_t_world_npc& row : Config_t_world_npc::Singleton().Array)
        if (JapanNPC* npc = row.f_SceneID == sceneId ? JapanNPC::Init(stage, &row, room) : nullptr)
            m_listNPC.emplace_back(npc);
}

JapanNPC* IWorldWideRoom::FindNPC(Row<Item_t_world_npc> config) const
{
    // The list holds references that do not own, so an entry may be empty by now and is passed
    // over.
    const auto found = std::ranges::find_if(m_listNPC, [&](const Ref<JapanNPC>& npc) { return npc && npc->Config() == config; });
    return found == m_listNPC.end() ? nullptr : found->Get();
}

void IWorldWideRoom::TrySpeakToNPC(Row<Item_t_world_npc> config) const
{
    if (JapanNPC* npc = FindNPC(config))
        npc->Visit();
}

JapanNPC* JapanNPC::Init(const SceneObject& stage, Row<Item_t_world_npc> config, RoomBase& room)
{
    SceneObject* point = stage.Child(Format("NpcPos/{0}", config->f_Resources));
    if (!point)
        return nullptr;
    JapanNPC& npc = point->Add<JapanNPC>();
    npc.m_config = config;
    npc.m_room = &room;
    return &npc;
}

void JapanNPC::Visit()
{
    constexpr float kWithinReach = 2, kStandOff = 1.5f;
    RoomPlayer* self = m_room ? m_room->LocalPlayer() : nullptr;
    if (!self)
        return;
    const Callback<> speak = m_life([this] { Messenger::Broadcast(MessengerEventDef::OnSpeakToJapanNPC, &Object()); });
    const Vec3 here = self->Body().Position(), there = Object().Position();
    // The goal is 1.5 away and so within this reach: a second visit from there speaks at once.
    if (glm::distance(here, there) <= kWithinReach)
        return speak();
    if (Modules::UI::Refused({{self->IsSitDownIng(), TipToEnd(Activity::Seat)}}))
        return;
    Vec3 goal = there + glm::normalize(here - there) * kStandOff;
    // For a character at the origin that faces (0, 0, 1), a player at (0, 0, -5) would stop at (0,
    // 0, -1.5). The dot product is -5, so she is sent to (0, 0, 1.5) instead, provided that the
    // walkable mesh has ground there.
    const bool isBehind = glm::dot(here - there, m_oldFaceDir) < 0; // There a stall leaves the camera no room.
    if (const Vec3 front = there + m_oldFaceDir * kStandOff; isBehind && NavMesh::SurfaceAt(front))
        goal = front;
    goal.y = here.y;
    goal = m_room->FreePlaceNear(goal, there);
    if (!self->MoveTo(goal, speak))
        return;
    m_room->SelfPlayerSyncPosition(goal);
    // The task runs on the player's own lifetime, so it doesn't outlast the avatar that it
    // watches.
    if (self->player->IsRideVehicle())
        self->GetLife().Run(SpeakOnArrival(self, goal, speak));
}

void JapanNPC::Start()
{
    Messenger::AddListener(MessengerEventDef::OnSpeakToJapanNPC, {this, &JapanNPC::OnSpeakToNPC});
    Object().SetTag("NPC");
    m_anim = Object().GetBelow<Animation>();
    // The direction is taken before any conversation turns the character, and Update leads back to
    // it.
    m_oldFaceDir = Object().Forward() * Vec3(1, 0, 1);
}

void JapanNPC::Update()
{
    constexpr float kDegreesPerSecond = 720;
    // The speaking clip gives way to the idle one here, once it has played out.
    if (m_anim && !m_anim->IsPlaying())
        m_anim->CrossFade(IdleAnim);
    if ((m_camera && m_camera->IsEnabled()) || m_oldFaceDir == Vec3(0))
        return;
    const Quat now = Object().Rotation(), rest = LookRotation(m_oldFaceDir);
    // Turns back at a steady speed: 90 degrees off and with a frame of 1/60 s, the step is 12 / 90
    // of the way. The limit of 1 prevents overshooting. The absolute value is needed because a
    // quaternion and its negative are the same rotation, and the inner limit keeps rounding from
    // taking acos out of its range.
    if (const float angle = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(now, rest)), 1.0f))); angle > 0.1f)
        Object().SetRotation(glm::slerp(now, rest, std::min(Clock::Delta() * kDegreesPerSecond / angle, 1.0f)));
}

int JapanNPC::LateOrder() const { return 410; } // after the camera has moved

/// Whoever stands between the camera and the player would hide her, and is not drawn until the view is free.
void JapanNPC::LateUpdate()
{
    const bool isSpeaking = m_camera && m_camera->IsEnabled(); // Its portrait needs it.
    const RoomPlayer* self = m_room && !isSpeaking ? m_room->LocalPlayer() : nullptr;
    // The wider radius applies once the character is hidden. At 0.8 from the line it stays as it
    // is, hidden or drawn, and so doesn't flicker at the edge.
    const bool isInTheWay = self && HidesFrom(m_room->CurrentCamera().Object().Position(), self->Body().Position(),
                                        Object().Position(), m_isInTheWay ? 0.9f : 0.7f);
    if (std::exchange(m_isInTheWay, isInTheWay) != isInTheWay)
        for (MeshRenderer* part : Object().AllBelow<MeshRenderer>(Inactive::Include))
            part->SetEnabled(!isInTheWay);
}

void JapanNPC::OnSpeakToNPC(SceneObject* npc)
{
    // The broadcast reaches all the characters, and the object tells which one is meant.
    if (npc != &Object())
        return;
    if (m_anim)
        m_anim->CrossFade(SpeakAnim);
    if (const RoomPlayer* self = m_room->LocalPlayer()) {
        const Vec3 way = (self->Body().Position() - Object().Position()) * Vec3(1, 0, 1);
        Object().SetRotation(LookRotation(way));
        LookPast(way);
    }
    Modules::UI::UI_NPCDialogWnd::Create(m_config);
}

/// Whoever comes from behind the character would be hidden by it, so the camera then goes behind the visitor.
void JapanNPC::LookPast(const Vec3& visitor) const
{
    constexpr float kHides = 0.5f, kAside = 30;
    Quovella::QVCameraController& camera = Quovella::QVDanceRoot::Singleton().CameraController();
    // A visitor within 60 degrees of the camera's forward direction has the character between her
    // and the camera. The zero test must come first, as a zero vector can't be normalized.
    if (visitor != Vec3(0) && glm::dot(camera.Object().Forward(), glm::normalize(visitor)) > kHides)
        camera.AimAt(-visitor, kAside, camera.MouseY());
}

Shared<const Texture> JapanNPC::Texture()
{
    // The camera is made at the first request and kept. Later conversations merely enable it
    // again.
    if (!m_camera)
        CreateCamera();
    m_camera->SetEnabled(true);
    return m_camera->Target();
}

void JapanNPC::CreateCamera()
{
    // As a child of the character it turns along with it. It stands 2.86 away, turned by 180
    // degrees to look back, which is well within the far plane of 6.
    SceneObject& object = SceneObject::Create("NPCCamera", &Object());
    object.SetLocalPosition(CameraLocalPos);
    object.SetLocalAngles(CameraLocalRot);
    m_camera = &object.Add<Camera>();
    m_camera->m_background = {0, 0, 0, 0};
    m_camera->m_order = -2;
    m_camera->m_layers = LayerMask({CameraLayer::Feedback});
    m_camera->m_fieldOfView = 45;
    m_camera->m_near = 0.1f;
    m_camera->m_far = 6;
    const Shared<engine::Texture> portrait = engine::Texture::Target(ImageWidth, ImageHeight);
    portrait->SetSamples(2);
    m_camera->SetTarget(portrait);
}

void JapanNPC::OnSpeakFinished()
{
    // There is no camera if the portrait was not asked for.
    if (m_camera)
        m_camera->SetEnabled(false);
}

void JapanNPC::CreateTopUI()
{
    if (!m_modelTop)
        m_modelTop = &AppInterface::GetGUIModule().BillboardUI().GetModelTopUI(&Object(), &m_room->CurrentCamera(), TopUIOffset);
    m_modelTop->Show(m_config->f_NpcName, m_config->f_NpcSex == Sex_Type::Boy ? "[1f9ff2]{0}" : "[ff58cf]{0}");
}

void JapanNPC::OnDestroy()
{
    // The plate came from the billboard UI and goes back there, since the character doesn't own
    // it.
    if (m_modelTop)
        AppInterface::GetGUIModule().BillboardUI().RecycleModelUI(m_modelTop);
}

} // namespace Room
