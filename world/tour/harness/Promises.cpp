/*
 * Compares what the open room shows with what its records say and turns each disagreement into a
 * sentence. BrokenPromises makes a Findings object for a single pass: first each participant with
 * his companions, then the local player's controls, then the room as a whole. Every check adds to
 * the same list, which is handed over at the end. The table kWaysBack serves two sides:
 * CheckControls reads from it whether an activity needs a control at all, and WayBack searches it
 * for the one to touch. A new activity that only a control can end therefore needs a row there.
 */
#include "world/tour/harness/Promises.h"

#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/ClientSpiritData.h"
#include "client/room/parts/RoomSea.h"
#include "client/room/parts/RoomSpirits.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/UIManager.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/Scene.h"
#include "world/tour/harness/Reach.h"

namespace World {

namespace {

using namespace Room;
using enum Activity;

// Null stands for three cases alike: the window is not there, it has no object of that name, or
// the object is inactive. Whether a finger could get to the control is not asked here, so callers
// add IsInReach.
SceneObject* Control(UIFlag window, std::string_view name)
{
    const Modules::UI::UIWndBase* shown = Modules::UI::UIManager::GetUIWnd(window);
    SceneObject* control = shown ? shown->Object().FindBelow(name) : nullptr;
    return control && control->IsActive() ? control : nullptr;
}

/// The controls that end an activity, the best one first.
constexpr struct {
    // An activity may have several rows, and WayBack takes the first whose control is active and
    // in reach: for Ride it tries "Remove", then "Ride". An activity without a row, such as Walk
    // or Swim, counts as one that needs no control.
    Activity m_activity;
    UIFlag m_window;
    std::string_view m_control;
} kWaysBack[] = {{Ride, UIFlag::ui_room_common, "Remove"}, {Ride, UIFlag::ui_room_common, "Ride"},
    {Hover, UIFlag::ui_room_common, "Fly"}, {SpiritRide, UIFlag::ui_room_common, "Spirit"},
    {Flight, UIFlag::ui_room_common, "Flight"}, {RideFlight, UIFlag::ui_room_common, "Flight"},
    {SpiritFlight, UIFlag::ui_room_common, "Flight"}, {PairFlight, UIFlag::ui_room_common, "Remove"},
    {Passenger, UIFlag::ui_room_common, "Remove"}, {Card, UIFlag::ui_room_common, "Remove"},
    {BabyCard, UIFlag::ui_room_common, "Remove"}, {Seat, UIFlag::ui_yacht_partyroom, "m_StandUpBtn"},
    {Seat, UIFlag::ui_joy_stick, "pad"}, {Prop, UIFlag::ui_yacht_partyroom, "m_StandUpBtn"},
    {Fish, UIFlag::ui_fishing_common, "m_Close"}, {Fish, UIFlag::ui_fish_endfishreward, "m_stop"},
    {Dance, UIFlag::ui_dance_onhook, "btnClose"}, {Dance, UIFlag::ui_dance_taiko, "btnClose"},
    {Dance, UIFlag::ui_dance_regiment, "btnRemove"}, {Card, UIFlag::ui_dance_regiment, "btnRemove"},
    {BabyCard, UIFlag::ui_dance_regiment, "btnRemove"}, {PairFlight, UIFlag::ui_dance_regiment, "btnRemove"},
    {Passenger, UIFlag::ui_dance_regiment, "btnRemove"}, {Dance, UIFlag::ui_spirit, "btnDancing"},
    {Dance, UIFlag::ui_hawaii, "btnDancing"}};

/// Collects what is wrong, with the name of whom it concerns.
class Findings {
public:
    // The room is kept by reference and must outlive this object.
    explicit Findings(const RoomBase& room) : m_room(room) {}

    // Good for one call, since the list is moved out at the end.
    std::vector<std::string> All()
    {
        for (const Ref<RoomPlayer>& participant : m_room.Participants()) {
            CheckAvatar(*participant);
            CheckCompany(*participant);
        }
        // The room may have no local player yet, and then there are no controls to judge.
        if (m_room.LocalPlayer())
            CheckControls(*m_room.LocalPlayer());
        CheckPresence();
        CheckRemains();
        return std::move(m_found);
    }

private:
    // Takes the promise, not its breach: the fault is written down when holds is false. The
    // brackets give activity, avatar state and move type, so that a message shows which of them
    // disagree.
    void Expect(const RoomPlayer& who, bool holds, std::string_view fault)
    {
        if (!holds)
            m_found.push_back(Format("{0} ({1}, {2}, {3}): {4}", who.IsLocal() ? "the player" : who.roomPlayer->roleName,
                NameOf(m_room.Doings().Of(who)), who.player->CurrentState(), who.roomPlayer->moveType, fault));
    }

    void CheckAvatar(const RoomPlayer& who)
    {
        constexpr float kHighestStep = 1.2f;
        const NewPlayer::Player& avatar = *who.player;
        const Activity activity = m_room.Doings().Of(who);
        const bool isInAir = TraitsOf(activity).m_isInAir;
        // Something other than the ground holds these up, be it a seat, another's mount or the
        // water, so their height says nothing.
        const bool isCarried =
            activity == Seat || activity == Prop || activity == Passenger || activity == Swim || avatar.IsInSea;
        const bool plays = activity == Card || activity == BabyCard || activity == PairFlight || activity == Passenger;
        const std::optional<RoomPlayerAniCardInfo> card = ClientRoom::Singleton().CurrRoomInfo().GetAnimCardInfo(who.roleId);
        Expect(who, avatar.IsInFlight == isInAir, "avatar and activity disagree about the air");
        Expect(who, activity != Landing, "a landing does not end");
        // With no ground to compare, the next promise holds by itself. Otherwise a body at height
        // 3.0 over ground at 2.0 passes with 1.0, and one at 3.5 fails with 1.5.
        const std::optional<Vec3> ground = isInAir || isCarried ? std::nullopt : who.CanLanding();
        Expect(who, !ground || who.Body().Position().y - ground->y < kHighestStep, "he hangs above the ground");
        // Seat demands that he sits for the server too, and every other activity but Prop demands
        // that he does not. For Prop the right side repeats the left, so either answer passes.
        Expect(who, who.IsSitDownIng() == (activity == Seat || (activity == Prop && who.IsSitDownIng())),
            "the server's seat is not his activity");
        // The same pattern: Passenger requires it, PairFlight allows both, and all others forbid
        // it.
        Expect(who, avatar.IsPassenger() == (activity == Passenger || (activity == PairFlight && avatar.IsPassenger())),
            "he is on another's mount without a ride");
        Expect(who, !plays || card, "he plays a card of which the server knows nothing");
        // A card may remain while he does something else if he is its asker. If another asked, he
        // has to be playing it.
        Expect(who, plays || !card || card->AskerID == who.roleId, "the server's card keeps him, and he does not play it");
        // The link between partners must run both ways: if A names B, then B must name A. Without
        // a partner there is nothing to compare.
        Expect(who, !avatar.PlayingCardPartner || avatar.PlayingCardPartner->PlayingCardPartner == &avatar,
            "his partner plays something else");
        // Not every room has a sea, and without one the promise holds.
        const RoomSea* sea = m_room.Doings().Find<RoomSea>();
        Expect(who, isInAir || activity == Swim || !sea || !sea->IsInWater(who), "he walks on the sea bed");
        const NewPlayer::PlayerVehicle* mount = avatar.CurrentVehicle();
        const bool isHidden = who.roomPlayer->IsBabyView(); // His child is seen instead, and he mounts afterwards.
        // These two promises are converses. The first wants a rider to sit on the mount he has,
        // and the second wants a mount whose figure exists to be ridden.
        Expect(who, activity != Ride || !mount || avatar.IsRideVehicle() || isHidden, "he rides without his mount");
        Expect(who, !mount || !mount->CostumeObj || avatar.IsRideVehicle(), "his mount stands there without him");
    }

    void CheckCompany(const RoomPlayer& who)
    {
        constexpr float kBeside = 6;
        const ActivityTraits& traits = TraitsOf(m_room.Doings().Of(who));
        // Where nobody can walk, as on a ride, they wait for him.
        const Vec3 place = who.Body().Position();
        // Tests only the distance: a companion that is absent passes, because the promises about
        // presence below report it. On walkable ground one at a distance of 5 passes and one at 6
        // does not.
        const auto isBeside = [&](const Ref<SceneObject>& companion) {
            return !companion || !NavMesh::SurfaceAt(place) || glm::distance(companion->Position(), place) < kBeside;
        };
        const RoomBabyInfo* baby = m_room.BabyControl().GetRoomBabyInfo(who.roleId);
        const Shared<Dance::CharacterSpirit> spirit = who.player->CurrSpirit;
        // Fails in both directions, and the fault tells which: a baby without a reason to be here,
        // or a reason without a baby.
        Expect(who, static_cast<bool>(baby) == (traits.m_hasBaby && who.roomPlayer->IsCarryBaby()),
            baby ? "a baby is here that should not be" : "his baby is missing");
        Expect(who, !baby || isBeside(baby->baby->gameObject), "his baby is far away");
        // RoomSpirits decides whether a spirit is due, and the avatar's own spirit must agree with
        // it.
        Expect(who, static_cast<bool>(spirit) == m_room.Doings().Part<RoomSpirits>().Accompanies(who),
            spirit ? "a spirit is here that should not be" : "his spirit is missing");
        // While he is the spirit's avatar the distance is not judged.
        Expect(who, !spirit || who.player->IsSpiritAvatar() || isBeside(spirit->gameObject), "his spirit is far away");
        // An avatar without a shadow object passes. If there is one, it must be switched on
        // exactly when the activity has a shadow.
        const SceneObject* shadow = who.player->ShadowObj();
        Expect(who, !shadow || shadow->ActiveSelf() == traits.m_hasShadow, "his shadow is wrong");
    }

    /// While the stick is in reach, only the action cards cover other controls.
    void CheckControls(const RoomPlayer& self)
    {
        const SceneObject* stick = Control(UIFlag::ui_joy_stick, "stick");
        const Activity activity = m_room.Doings().Of(self);
        // One row in the table is enough to make a control necessary.
        const bool needsControl = std::ranges::count(kWaysBack, activity, [](const auto& way) { return way.m_activity; }) > 0;
        // A prop on which the server has not seated him is let off, as no button is expected for
        // it.
        const bool endsByItself = activity == Prop && !self.IsSitDownIng();
        // If something covers the stick, it would cover the other controls as well, and their
        // absence would prove nothing.
        if (!stick || !IsInReach(*stick) || Modules::UI::UIManager::IsUIShowing(UIFlag::ui_actioncard))
            return;
        // WayBack finds the local player by itself and judges reach too, so a control that is
        // visible but covered does not count.
        Expect(self, !needsControl || endsByItself || WayBack(), "no control ends it");
        const bool isFree = activity == Walk || activity == Ride || activity == Hover || activity == Swim || activity == Pool;
        Expect(self, !isFree || self.player->CanMove(), "he cannot move");
        // Outside the child's view this falls back on the stick, which has just proved to be in
        // reach, so the promise can fail only in that view.
        const SceneObject* view = self.roomPlayer->IsBabyView() ? Control(UIFlag::ui_room_common, "BabyView") : stick;
        Expect(self, view && IsInReach(*view), "no control ends the child's view");
    }

    // Goes from the records to the figures, the opposite way to the other checks. Expect cannot
    // serve here, because it needs the very RoomPlayer that is missing.
    void CheckPresence()
    {
        for (const Shared<RoomPlayerData>& record : m_room.GetAllRoomPlayers())
            if (!m_room.GetRoomPlayer(record->roleId))
                m_found.push_back(Format("{0} is in the room, and nobody sees him", record->roleName));
    }

    /// Bodies, mounts, babies and spirits stand side by side below the room's root.
    void CheckRemains()
    {
        // Gathers every figure that has an owner. They are compared by address, so two figures of
        // the same name stay distinct.
        std::vector<const SceneObject*> known;
        for (const Ref<RoomPlayer>& participant : m_room.Participants()) {
            known.push_back(&participant->Body());
            if (const NewPlayer::PlayerVehicle* mount = participant->player->CurrentVehicle())
                known.push_back(mount->CostumeObj.Get());
            if (const Shared<Dance::CharacterSpirit> spirit = participant->player->CurrSpirit)
                known.push_back(spirit->gameObject.Get());
            if (const RoomBabyInfo* baby = m_room.BabyControl().GetRoomBabyInfo(participant->roleId))
                known.push_back(baby->baby->gameObject.Get());
        }
        // Only active children on the character layer count, since furniture and hidden figures
        // may stand below the same root without an owner.
        for (const SceneObject* figure : m_room.RoomRoot().Children())
            if (figure->ActiveSelf() && figure->Layer() == static_cast<int>(CameraLayer::Character) &&
                std::ranges::count(known, figure) == 0)
                m_found.push_back(Format("{0} belongs to nobody in the room", figure->Name()));
        // Plates are searched in the whole scene, not below the room's root. An active one that
        // has lost its target was left behind.
        for (const UIFollow3DPosition* plate : Single<Scene>().FindComponents<UIFollow3DPosition>())
            if (plate->Object().IsActive() && !plate->targetTrans)
                m_found.push_back(Format("the plate {0} floats over nobody", plate->Object().Name()));
    }

    const RoomBase& m_room;
    std::vector<std::string> m_found;
};

} // namespace

// An empty list also comes back while the room still loads, so it proves order only once loading
// is complete.
std::vector<std::string> BrokenPromises()
{
    const RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    return room && room->IsAllLoadComplete() ? Findings(*room).All() : std::vector<std::string>();
}

SceneObject* WayBack()
{
    const RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer();
    if (!self)
        return nullptr;
    // Turns a control that is out of reach into null, so that the search goes on to the next row.
    const auto reached = [](SceneObject* control) { return control && IsInReach(*control) ? control : nullptr; };
    const Activity now = AppInterface::GetRoomModule().GetRoom()->Doings().Of(*self);
    // The child's view is looked at before the table, and if its button is out of reach the table
    // is not tried.
    if (self->roomPlayer->IsBabyView() && IsWayToMove(now)) // The child's parent has no wings and no mount to leave.
        return reached(Control(UIFlag::ui_room_common, "BabyView"));
    for (const auto& [activity, window, name] : kWaysBack)
        if (SceneObject* control = activity == now ? reached(Control(window, name)) : nullptr)
            return control;
    return nullptr;
}

} // namespace World
