/*
 * Lets avatars jump into a hot spring and out of it at the links of the walkable mesh. CreateAll
 * gives every link below the stage a component, whose Start puts a trigger at both ends. A walking
 * avatar that enters one is handed to JumpAcross, which checks whether it is free to jump,
 * prepares its cached jump state and enters it. The avatar's IsInHotSpring flag records the side
 * and decides which direction is allowed.
 */
#include "client/room/world/QVHotSpringCollider.h"

#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/states/CharacterStateController.h"
#include "client/figures/states/kinds/MoveStates.h"
#include "client/room/scene/RoomBase.h"
#include "engine/base/Text.h"
#include "engine/navigation/NavMesh.h"
#include "engine/physics/TriggerListener.h"
#include "engine/scene/BoxCollider.h"

namespace Quovella {

/* static */ void QVHotSpringCollider::JumpAcross(const Room::RoomPlayer& visitor, const Vec3& from, const Vec3& to)
{
    using enum eCharState;
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    if (!room || !visitor.player->stateController)
        return;
    NewPlayer::Player& avatar = *visitor.player;
    const auto& jump = avatar.CachedState_JumpHotSpring();
    const bool isDown = to.y < from.y;
    // The last test compares direction and side. From height 1 to 0.2 is down, so it needs an
    // avatar outside the spring; one that is in it already is refused, and likewise for the way
    // up.
    if (avatar.IsFly() || avatar.IsRideVehicle() || avatar.IsPlayingAnimCard() || avatar.IsIn({Jump}) || !jump->CanEnter() ||
        isDown == avatar.IsInHotSpring)
        return;
    jump->PlayerCtrl = &avatar; // The state measures the way on from the avatar, before it is entered.
    // The end is kept relative to the room's root, whereas the parameter is a point of the world.
    jump->JumpEndPos = room->RoomRoot().ToLocal(to);
    // The state object is reused, so a destination from an earlier jump is cleared first. That of
    // the present walk has to be read before ChangeState replaces the state that holds it.
    jump->SetMoveDestPos({});
    if (avatar.IsIn({Run, Walk, HotSpringMove}))
        jump->SetMoveDestPos(avatar.stateController->CurrAs<Dance::Behavior::GoToState>()->DestPosition);
    avatar.IsInHotSpring = isDown;
    avatar.ChangeState(jump);
}

/* static */ QVHotSpringCollider& QVHotSpringCollider::Create(NavMeshLink& link)
{
    // Paths must not lead over the link itself, since the jump is what takes an avatar across.
    link.SetArea(kNotWalkableArea);
    auto& made = SceneObject::Create("collider_" + link.Object().Name(), &link.Object()).Add<QVHotSpringCollider>();
    // Start reads the link's ends, so this has to be set before it runs.
    made.m_link = &link;
    return made;
}

/* static */ void QVHotSpringCollider::CreateAll(const SceneObject& stage)
{
    for (NavMeshLink* link : stage.AllBelow<NavMeshLink>(Inactive::Include))
        Create(*link);
}

void QVHotSpringCollider::Start()
{
    GenerateCollider(m_link->m_startPoint, m_link->m_endPoint, "1");
    GenerateCollider(m_link->m_endPoint, m_link->m_startPoint, "2");
}

void QVHotSpringCollider::GenerateCollider(const Vec3& point, const Vec3& otherEnd, std::string name)
{
    SceneObject& trigger = SceneObject::Create(std::move(name), &Object());
    trigger.SetLocalPosition(point);
    trigger.SetLayer(static_cast<int>(CameraLayer::TempCast)); // Neither taps nor the camera collide with this layer.
    BoxCollider& box = trigger.Add<BoxCollider>();
    box.m_size = {m_link->m_width, ColliderSize, ColliderSize};
    box.m_isTrigger = true;
    TriggerListener& listener = trigger.Add<TriggerListener>();
    listener.m_layers = LayerMask({CameraLayer::Character, CameraLayer::Special});
    // The points are relative to this object and become world points on entry, wherever the link
    // is then. The visitor is found by the collider's object name, read as a role id. An avatar
    // that reaches the far trigger while still in the jump state is in none of the three moving
    // states, and so isn't sent straight back.
    listener.m_onEnter.Set(m_life([this, point, otherEnd](Collider* other) {
        using enum eCharState;
        const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
        const Room::RoomPlayer* visitor = room ? room->GetRoomPlayer(ParseOrZero<u32>(other->Object().Name())) : nullptr;
        // Those who stand here come in anew whenever a large window has hidden them.
        if (visitor && visitor->player->IsIn({Run, Walk, HotSpringMove}))
            JumpAcross(*visitor, Object().ToWorld(point), Object().ToWorld(otherEnd));
    }));
}

} // namespace Quovella
