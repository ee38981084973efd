/*
 * Keeps the babies that participants carry in step with their carriers. Listeners take in the
 * changes: a new name or new clothes are applied to the existing baby, while other changes remove
 * it and let the room settle the carrier again. Frame updates and departures go straight to one
 * RoomBabyControl, which the whole part shares. Entering or leaving the baby view is a timed task
 * of its own, with effects that cover the swap.
 */
#include "client/room/parts/RoomBabies.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/babies/care/UI_BabyQuickActionWnd.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Masks.h"

namespace Room {

ROOM_PART(RoomBabies)

RoomBabies::RoomBabies(RoomBase& room) : RoomPart(room), m_BabyControl(New<RoomBabyControl>())
{
    m_life.AtEnd([this] { m_BabyControl->Destory(); });
}
RoomBabies::~RoomBabies() = default;

void RoomBabies::Listen()
{
    Messenger::AddListener(ClientRoom::str_UpdateRoomBabyInfo, {this, &RoomBabies::OnUpdateRoomBaby});
    Messenger::AddListener(ClientRoom::str_ChangeCarriedBabyView, {this, &RoomBabies::OnChangeCarriedBabyView});
    Messenger::AddListener(MessengerEventDef::OnChangeLocalBabyMoveType, m_life([this](RoomRoleMoveType type) {
        if (m_room.LocalPlayer())
            m_BabyControl->ChangeBabyMoveType(m_room.LocalPlayer()->roleId, type);
    }));
    Messenger::AddListener(MessengerEventDef::RefreshOtherPlayerTopUI, m_life([this](u32 roleId) {
        if (const RoomBabyInfo* carried = m_BabyControl->GetRoomBabyInfo(roleId))
            carried->ResetOwnerNameUI(); // In the baby view the child's plate names its parent.
    }));
    Messenger::AddListener(
        MessengerEventDef::SwitchCharacterClothOptimize, m_life([this](bool isOpen) { m_BabyControl->SwitchOptimize(isOpen); }));
}

void RoomBabies::OnLeaving(RoomPlayer& leaver) { m_BabyControl->RemoveOneBaby(leaver.roleId); }
void RoomBabies::Update() { m_BabyControl->Update(); }
void RoomBabies::LateUpdate() { m_BabyControl->LateUpdate(); }

bool RoomBabies::OnTap(SceneObject& tapped)
{
    // A tap on any object not named SelfBaby returns false. So does a tap while the baby plays a
    // card, and no window opens then.
    const Shared<BabyInfo> baby = tapped.Name() == "SelfBaby" ? OwnBabies::GetCarriedBaby() : nullptr;
    const bool answers = baby && !m_BabyControl->BabyIsPlayingCardAnim(m_room.LocalPlayer()->roleId);
    if (answers)
        Modules::UI::UI_BabyQuickActionWnd::Create(baby->m_nID);
    return answers;
}

void RoomBabies::OnUpdateRoomBaby(u32 roleID, RoomEvents::eBabyUpdateState state)
{
    using enum RoomEvents::eBabyUpdateState;
    // A message about a role that is not in the room has no effect, and neither has eNone.
    RoomPlayer* carrier = m_room.GetRoomPlayer(roleID);
    if (carrier && state == eChangeName)
        m_BabyControl->ChangeBabyTopUI(roleID);
    else if (carrier && state == eChangeCloth)
        m_BabyControl->BabyChangeCloths(roleID, m_room.IsRoomDancer(roleID));
    else if (carrier && state != eNone)
        RenewBaby(*carrier);
}

/// A card that both play ends first.
void RoomBabies::RenewBaby(RoomPlayer& carrier)
{
    const Ref<Dance::AnimationCard> card = carrier.player->PlayingCard;
    if (card && card->IsForBaby()) {
        // Only the carrier's own client asks the server to stop the card. The other clients just
        // stop it on their screens.
        if (carrier.IsLocal())
            ClientRoom::Singleton().ReqStopAniCard();
        m_BabyControl->StopBabyAnimCard(carrier.roleId);
    }
    // The old baby goes before Settle runs, so that Settle finds the carrier without it.
    m_BabyControl->RemoveOneBaby(carrier.roleId);
    m_room.Doings().Settle(carrier);
}

void RoomBabies::OnChangeCarriedBabyView(u32 roleID, bool isUsing)
{
    // The task keeps a plain pointer to the participant across its waits, so it runs on his
    // lifetime and not on that of the part.
    if (RoomPlayer* participant = m_room.GetRoomPlayer(roleID))
        participant->GetLife().Run(AsyncChangeBabyView(roleID, isUsing));
}

/// The change takes place behind a burst of light.
Task<> RoomBabies::AsyncChangeBabyView(u32 roleID, bool isUsing)
{
    constexpr std::string_view kFolder = EffectAssetHelp::Subfolder_Scene_Spirit;
    RoomPlayer* participant = m_room.GetRoomPlayer(roleID);
    // Input is blocked only on the screen of the player who changes. The mask is a local of the
    // task, so it goes when the task ends.
    std::optional<Modules::UI::EmptyMask> noInput;
    if (participant->IsLocal())
        noInput.emplace();
    EffectSlot bigMask, smallMask;
    // The flag is up for 1.5 seconds: one second until the swap and half a second after it.
    participant->IsInChangeBabyView = true;
    bigMask.Show(kFolder, "SpiritFX_Mask_Big", participant->Body());
    // The second burst needs a baby with a model to sit on, and it appears only on the way into
    // the view.
    if (const RoomBabyInfo* info = m_BabyControl->GetRoomBabyInfo(roleID); isUsing && info && info->baby->gameObject)
        smallMask.Show(kFolder, "SpiritFX_Mask_Small", *info->baby->gameObject);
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
