// What a room does with the babies that its participants carry.

#include "client/core/MessengerEventDef.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/player/states/AnimationCard.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"

namespace Room {

void RoomBase::RegisterBabies()
{
    const auto onChange = [this](u32 roleID, ClientRoom::eBabyUpdateState change) {
        using enum ClientRoom::eBabyUpdateState;
        RoomPlayer* carrier = GetRoomPlayer(roleID);
        if (carrier && change == eChangeName)
            m_babies->ChangeBabyTopUI(roleID);
        else if (carrier && change == eChangeCloth)
            m_babies->BabyChangeCloths(roleID, IsRoomDancer(roleID));
        else if (carrier && change != eNone)
            RenewBaby(*carrier);
    };
    const auto onView = [this](u32 roleID, bool isUsed) {
        if (RoomPlayer* participant = GetRoomPlayer(roleID))
            participant->GetLife().Run(AsyncChangeBabyView(roleID, isUsed));
    };
    const auto onMoveType = [this](RoomRoleMoveType type) {
        if (m_local)
            m_babies->ChangeBabyMoveType(m_local->roleId, type);
    };
    Messenger::AddListener(ClientRoom::str_UpdateRoomBabyInfo, {m_life, onChange});
    Messenger::AddListener(ClientRoom::str_ChangeCarriedBabyView, {m_life, onView});
    Messenger::AddListener(MessengerEventDef::OnChangeLocalBabyMoveType, {m_life, onMoveType});
}

/// A card that both play ends first.
void RoomBase::RenewBaby(RoomPlayer& carrier)
{
    const Ref<Dance::AnimationCard> card = carrier.player->PlayingCard;
    if (card && card->IsForBaby()) {
        if (carrier.IsLocal())
            ClientRoom::Singleton().ReqStopAniCard();
        m_babies->StopBabyAnimCard(carrier.roleId);
    }
    m_babies->InitOneBaby(carrier);
}

/// The change takes place behind a burst of light.
Task<> RoomBase::AsyncChangeBabyView(u32 roleID, bool isUsed)
{
    EffectSlot mask;
    RoomPlayer* participant = GetRoomPlayer(roleID);
    participant->IsInChangeBabyView = true;
    mask.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "SpiritFX_Mask_Big", participant->Body());
    co_await Seconds(1);
    participant->player->UsingBabyView(isUsed);
    m_babies->UseBabyView(roleID, isUsed);
    participant->ChangeTopUIState(!isUsed);
    co_await Seconds(0.5);
    participant->IsInChangeBabyView = false;
}

} // namespace Room
