/*
 * Seats the room's guests on chairs, swings and special pieces, and gets them up again. A tap
 * sends the local player walking to a free seat, and Take asks the server for it; the answer
 * arrives in ResObjectInterection, which reads the guest's record and calls Seat. Seat begins an
 * activity whose end gets the avatar up and, for the local player, repeats the request to stand
 * until the record agrees. Update puts other guests back on seats their records still give them,
 * and ends pieces that play once.
 */
#include "client/room/parts/RoomSeats.h"

#include "client/config/room/SceneTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/figures/states/StateEvents.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/activity/Choices.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/scene/RoomProps.h"
#include "client/ui/requests/Refusals.h"
#include "engine/base/Text.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/navigation/NavMesh.h"

namespace Room {

ROOM_PART(RoomSeats)

namespace {

constexpr std::string_view kSeatTag = "Chair", kChairHighlight = "NewEffect/Lightmap/Unlit-SimpleOutLine";
constexpr u8 kSlide = 1; // The type of furniture that plays one clip.

} // namespace

void RoomSeats::OnStage(SceneObject& stage)
{
    // Only children on the Feedback layer get the tag, and OnTap answers to nothing else.
    if (const SceneObject* chairs = stage.Child("Chair"))
        for (SceneObject* seat : chairs->Children())
            if (seat->Layer() == static_cast<int>(CameraLayer::Feedback))
                seat->SetTag(std::string(kSeatTag));
}

void RoomSeats::Listen()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::ResObjectInterection, {this, &RoomSeats::ResObjectInterection});
    Messenger::AddListener(Events::RoomOnceInterection, {this, &RoomSeats::PlayOnceChairInterection});
    Messenger::AddListener(Events::ResetChairShader, {this, &RoomSeats::ResetChairShader});
    // The three swing listeners test the row first, since GetSwingCtrl reads it unchecked.
    Messenger::AddListener(Events::SwingStartSitted, m_life([this](Interaction config) {
        if (config && config->f_Animate == 1)
            GetSwingCtrl(config).Start();
    }));
    Messenger::AddListener(Events::SwingIdleSitted, m_life([this](NewPlayer::Player* character, Interaction config) {
        if (config && config->f_Animate == 1)
            GetSwingCtrl(config).Idle(character, config->f_IdleAction);
    }));
    Messenger::AddListener(Events::SwingEndSitted, m_life([this](Interaction config) {
        if (config && config->f_Animate == 1)
            GetSwingCtrl(config).End();
    }));
}

// ---- The furniture

SpecialFurniture* RoomSeats::Special() const { return m_room.Doings().Find<SpecialFurniture>(); }

Interaction RoomSeats::InteractionOf(u8 index) const
{
    return Config_t_scene_interaction::Singleton().GetConfig(ClientRoom::Singleton().CurrRoomInfo().roomSceneId, index);
}

SceneObject* RoomSeats::GetChairTransformByIndex(u8 index) const
{
    return m_room.StageObject() ? m_room.StageObject()->Child(Format("Chair/{0}", index)) : nullptr;
}

bool RoomSeats::HasSeat(u8 index) const
{
    // A special piece counts even if the stage has no child of that number under "Chair".
    const SpecialFurniture* special = Special();
    return (special && special->ActivityOn(index)) || GetChairTransformByIndex(index);
}

SceneObject* RoomSeats::GetChairModel(u8 index) const
{
    const Interaction row = InteractionOf(index);
    // On a stage named Beach, furniture Sofa is looked for at Beach/Sofa with f_Animate 0 and at
    // Beach/AniFurniture/Sofa with 1. Higher values give null.
    if (!m_room.StageObject() || !row || row->f_Animate > 1)
        return nullptr;
    return m_room.StageObject()->Child(Format(
        "{0}/{1}{2}", m_room.GetRoomParam().m_StageName, row->f_Animate == 1 ? "AniFurniture/" : "", row->f_FurnitureName));
}

SwingController RoomSeats::GetSwingCtrl(Interaction config) const
{
    return SwingController(GetChairModel(static_cast<u8>(config->f_FurnitureIndex)));
}

// ---- Taps

bool RoomSeats::CheckSelfCanUseChair() const { return MayBeginNow(m_room, Activity::Seat); }

bool RoomSeats::OnTap(SceneObject& tapped)
{
    if (tapped.Tag() != kSeatTag)
        return false;
    CheckClickChair(tapped);
    return true;
}

void RoomSeats::CheckClickChair(SceneObject& seat)
{
    RoomPlayer& self = *m_room.LocalPlayer();
    const SceneObject* standAt = seat.Child("MovePoint") ? seat.Child("MovePoint") : seat.Child("BreakPoint");
    std::optional<u8> index = Parse<u8>(seat.Name());
    // The seat's name must parse as a u8, for it is the index. Whoever already sits skips the
    // permission test, so that he can get up.
    if (!standAt || !index || (!Holds(self) && !CheckSelfCanUseChair()))
        return;
    // The seat may be swapped for another here, so the test for a free place below sees the one he
    // will really ask for.
    if (const SpecialFurniture* special = Special())
        index = special->FreeSeat(*index);
    if (Holds(self))
        return self.SendMsgStandUp();
    if (Modules::UI::Refused({{!ClientRoom::Singleton().CurrRoomInfo().CheckPosIsFree(*index), "Room_SelectAnotherPos"}}))
        return;
    // Only a complete path will do. Its last corner, not the stand point itself, is both the goal
    // and the position synced, so the two agree.
    const NavMeshPath path = NavMesh::FindPath(self.Body().Position(), standAt->Position(), kAllAreas);
    if (path.m_status != PathStatus::Complete || !self.MoveToAndSitDown(path.m_corners.back(), *index))
        return;
    m_room.SelfPlayerSyncPosition(path.m_corners.back());
    ChangeChairShader(*index);
}

void RoomSeats::OnSetOff(RoomPlayer& walker, Vec3&)
{
    if (!walker.IsLocal())
        return;
    // If Take's request is still unanswered, ResObjectInterection will see this and give the seat
    // back.
    m_hasWalkedOn = true;
    ResetChairShader();
}

void RoomSeats::Take(u8 index)
{
    m_asked = index;
    m_hasWalkedOn = false;
    ClientRoom::Singleton().SendMsgObjectInterection(index, true);
}

bool RoomSeats::Holds(const RoomPlayer& guest) const
{
    return guest.IsSitDownIng() && m_room.Doings().Of(guest) == ActivityOn(guest.roomPlayer->chairIndex);
}

void RoomSeats::ChangeChairShader(u8 index)
{
    const SceneObject* furniture = GetChairModel(index);
    MeshRenderer* renderer = furniture ? furniture->GetBelow<MeshRenderer>() : nullptr;
    if (const Shared<Material> material = renderer ? renderer->OwnMaterial() : nullptr) {
        m_highlighted.push_back({material, std::string(material->ShaderName())});
        material->SetShader(kChairHighlight);
    }
}

void RoomSeats::ResetChairShader()
{
    // The list is emptied first, so repeated calls, as from Update while the player rests, restore
    // nothing twice.
    for (const ChairData& chair : std::exchange(m_highlighted, {}))
        chair.instanceMat->SetShader(chair.originShader);
}

// ---- Guests

void RoomSeats::KeepSitDownChair(RoomPlayer& guest)
{
    if (guest.IsSitDownIng())
        Seat(guest, Manner::AtOnce);
}

void RoomSeats::ResObjectInterection(u32 roleId, u8 index)
{
    RoomPlayer* guest = m_room.GetRoomPlayer(roleId);
    // An answer is unwanted only if it is the local player's, names the seat he asked for, and he
    // has set off since. Having asked for 4 and walked on, he gives 4 back; an answer for 5 would
    // still seat him if his record says he sits. Any answer to him clears the request.
    const bool isWanted = !(guest && guest->IsLocal() && std::exchange(m_asked, std::nullopt) == index && m_hasWalkedOn);
    // The event does not say whether he sits or stands; the record does, so it must be up to date
    // by now.
    if (guest && guest->IsSitDownIng())
        Seat(*guest, isWanted ? Manner::SitsDown : Manner::WalksOn);
    else if (guest)
        m_room.Doings().End(*guest, ActivityOn(index));
}

Activity RoomSeats::ActivityOn(u8 index) const
{
    const SpecialFurniture* special = Special();
    return special ? special->ActivityOn(index).value_or(Activity::Seat) : Activity::Seat;
}

/// Whatever ends it, the avatar gets up.
void RoomSeats::Seat(RoomPlayer& guest, Manner manner)
{
    const u8 index = guest.roomPlayer->chairIndex;
    SpecialFurniture* special = Special();
    const bool isSpecial = special && special->ActivityOn(index);
    SceneObject* seat = GetChairTransformByIndex(index);
    const Interaction row = InteractionOf(index);
    // True while the record still has the local player on this seat though he is not in its
    // activity. Other guests never pass, so nobody sends a request for them.
    const auto isKept = [this, left = Ref(&guest), index] {
        return left && left->IsLocal() && left->IsSitDownIng() && left->roomPlayer->chairIndex == index && !Holds(*left);
    };
    // No activity begins in these cases; the local player only asks to stand until the record lets
    // go of the seat.
    if (manner == Manner::WalksOn || !HasSeat(index))
        return Tell(isKept, [left = Ref(&guest)] { left->SendMsgStandUp(); });
    // Seat, row and index are captured now, since the record may name another seat, or none, when
    // the activity ends.
    const Callback<> getUp =
        m_life([this, isKept, left = Ref(&guest), place = Ref(seat), row, special = isSpecial ? special : nullptr, index] {
            if (left && special)
                special->Use(*left, index, false);
            else if (left)
                left->player->EndSitDown(place.Get(), row);
            Tell(isKept, [left] { left->SendMsgStandUp(); });
        });
    m_room.Doings().Begin(ActivityOn(index), guest).GetLife().AtEnd([getUp] { getUp(); });
    // The seat is not null here: HasSeat was true and the piece is not special, so the child
    // exists.
    if (!isSpecial)
        return manner == Manner::AtOnce ? guest.KeepSitDown(*seat, row) : guest.ResObjectInterection(*seat, row);
    special->Use(guest, index, true);
    if (guest.IsLocal() && manner == Manner::SitsDown)
        guest.ChangeMoveType(RoomRoleMoveType::Walk);
}

void RoomSeats::Update()
{
    using enum eCharState;
    if (const RoomPlayer* self = m_room.LocalPlayer(); self && self->IsAtRest())
        ResetChairShader(); // Whatever has stopped him.
    // Something may have taken another player off her seat on this screen only, such as a ride that did not begin on hers. While
    // the server has her in a card, she is about to get up.
    const ClientRoomInfo& records = ClientRoom::Singleton().CurrRoomInfo();
    for (const Ref<RoomPlayer>& guest : m_room.Participants())
        if (guest && !guest->IsLocal() && guest->IsSitDownIng() && IsWayToMove(m_room.Doings().Of(*guest)) &&
            !records.IsUseAnimCard(guest->roleId) && HasSeat(guest->roomPlayer->chairIndex))
            KeepSitDownChair(*guest);
    // Slides and the like end by themselves.
    for (const Ref<RoomPlayer>& guest : m_room.Participants())
        if (guest && !guest->IsSitDownIng() && !guest->player->IsIn({OnceInteraction, OnceInteraction2, SitDownCopter}))
            m_room.Doings().End(*guest, Activity::Prop);
}

void RoomSeats::PlayOnceChairInterection(u32 roleId, u8 index)
{
    RoomPlayer* guest = m_room.GetRoomPlayer(roleId);
    const Interaction row = InteractionOf(index);
    SpecialFurniture* special = Special();
    if (!guest || !row)
        return;
    // Unless the record has the guest seated, Update ends this once the avatar is in none of the
    // three one-off states, so it also ends if no clip is played.
    m_room.Doings().Begin(Activity::Prop, *guest, nullptr, index);
    if (!(special && special->PlayOnce(*guest, index)) && row->f_Type == kSlide)
        guest->PlayRoomInterection(GetChairTransformByIndex(index), m_room.StageObject()->Child("BloomEffect"), row);
}

} // namespace Room
