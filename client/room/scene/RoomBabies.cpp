// What a room does with the babies that its participants carry.

#include "client/core/events/MessengerEventDef.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/player/states/AnimationCard.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Masks.h"

namespace Room {

void RoomBase::RegisterBabies()
{
    Messenger::AddListener(ClientRoom::str_UpdateRoomBabyInfo, {this, &RoomBase::OnUpdateRoomBaby});
    Messenger::AddListener(ClientRoom::str_UpdateRoomMyBabyInfo, {this, &RoomBase::OnUpdateMyRoomBaby});
    Messenger::AddListener(ClientRoom::str_ChangeCarriedBabyView, {this, &RoomBase::OnChangeCarriedBabyView});
    // This event names no role, so the handler supplies the local player's and drops the event
    // while there is none.
    Messenger::AddListener(MessengerEventDef::OnChangeLocalBabyMoveType, m_life([this](RoomRoleMoveType type) {
        if (m_local)
            m_BabyControl->ChangeBabyMoveType(m_local->roleId, type);
    }));
}

// Picks the smallest refresh that covers the change: a name renews the plate, clothes the clothes,
// and whatever else is not eNone rebuilds the baby. A role without a participant is ignored.
void RoomBase::OnUpdateRoomBaby(u32 roleID, RoomEvents::eBabyUpdateState state)
{
    using enum RoomEvents::eBabyUpdateState;
    RoomPlayer* carrier = GetRoomPlayer(roleID);
    if (carrier && state == eChangeName)
        m_BabyControl->ChangeBabyTopUI(roleID);
    else if (carrier && state == eChangeCloth)
        m_BabyControl->BabyChangeCloths(roleID, IsRoomDancer(roleID));
    else if (carrier && state != eNone)
        RenewBaby(*carrier);
}

/// The local player's baby has grown.
void RoomBase::OnUpdateMyRoomBaby(i32 babyModleId)
{
    if (!m_local || !m_local->roomPlayer->IsCarryBaby())
        return;
    // The record must hold the new model before the rebuild. eChangeModel is neither a name nor
    // clothes, so it ends in RenewBaby.
    m_local->roomPlayer->roomBaby->m_nModelID = static_cast<u8>(babyModleId);
    OnUpdateRoomBaby(m_local->roleId, RoomEvents::eBabyUpdateState::eChangeModel);
}

/// A card that both play ends first.
void RoomBase::RenewBaby(RoomPlayer& carrier)
{
    const Ref<Dance::AnimationCard> card = carrier.player->PlayingCard;
    if (card && card->IsForBaby()) {
        // The server is asked to end the card for the local player only; the stop below is made
        // for whoever carries the baby.
        if (carrier.IsLocal())
            ClientRoom::Singleton().ReqStopAniCard();
        m_BabyControl->StopBabyAnimCard(carrier.roleId);
    }
    m_BabyControl->RemoveOneBaby(carrier.roleId);
    // Settle comes last, so that it judges the carrier without the old baby.
    Doings().Settle(carrier);
}

void RoomBase::OnChangeCarriedBabyView(u32 roleID, bool isUsing)
{
    // The task runs on the participant's own lifetime and ends with it, which lets it keep a plain
    // pointer to him across its waits.
    if (RoomPlayer* participant = GetRoomPlayer(roleID))
        participant->GetLife().Run(AsyncChangeBabyView(roleID, isUsing));
}

/// The change takes place behind a burst of light.
Task<> RoomBase::AsyncChangeBabyView(u32 roleID, bool isUsing)
{
    constexpr std::string_view kFolder = EffectAssetHelp::Subfolder_Scene_Spirit;
    RoomPlayer* participant = GetRoomPlayer(roleID);
    // Held by the coroutine, this lasts through both waits and goes with it even if it is cut
    // short.
    std::optional<Modules::UI::EmptyMask> noInput;
    if (participant->IsLocal())
        noInput.emplace();
    EffectSlot bigMask, smallMask;
    participant->IsInChangeBabyView = true;
    bigMask.Show(kFolder, "SpiritFX_Mask_Big", participant->Body());
    if (const RoomBabyInfo* info = m_BabyControl->GetRoomBabyInfo(roleID); isUsing && info && info->baby->gameObject)
        smallMask.Show(kFolder, "SpiritFX_Mask_Small", *info->baby->gameObject);
    // The switch comes one second into the light and half a second more covers it, so
    // IsInChangeBabyView stays set for about 1.5 seconds.
    co_await Seconds(1);
    participant->player->UsingBabyView(isUsing);
    m_BabyControl->UseBabyView(roleID, isUsing);
    participant->ChangeTopUIState(!isUsing);
    if (!isUsing)
        participant->RefreshClothAndEquip(); // Clothes that were changed during the view are put on only now.
    co_await Seconds(0.5);
    participant->IsInChangeBabyView = false;
}

} // namespace Room
