/*
 * Runs the babies that players carry in a room, from loading to removal. InitOneBaby lists a
 * RoomBabyInfo and begins the load; OnLoadComplete then places the baby beside its owner, gives it
 * a name plate and makes it follow. A card asked for during the load waits in m_needUseCard, while
 * changes of movement or view are skipped and made up for in OnLoadComplete from the owner's
 * current state. Entries are found by the owner's role ID, one for each owner.
 */
#include "client/pets/babies/room/RoomBabyControl.h"

#include "client/config/pets/BabyTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/babies/costume/BabyAnimationCard.h"
#include "client/figures/babies/states/BabyStateController.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/plates/UI_Billboard_Baby.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"

namespace Room {

// ---- One baby

RoomBabyInfo::RoomBabyInfo(RoomPlayer& carrier)
    : owner(&carrier), ownerID(carrier.roleId), baby(New<Baby>(carrier.roomPlayer->roomBaby->m_nModelID, carrier.roleId))
{
    // The carrier must have a roomBaby by now, which InitOneBaby checks. ownerID is kept apart
    // from owner so that the entry can still be found after the owner has gone.
    baby->IsOpenOptimize = ClientSetting::Singleton().IsOpenClothOptimize();
}

RoomBabyInfo::~RoomBabyInfo()
{
    baby->Destroy();
    // The plate exists only once ResetParent has run, so a baby removed while loading has none to
    // give back.
    if (m_babyTopUI)
        AppInterface::GetGUIModule().BillboardUI().RecycleBabyUI(std::exchange(m_babyTopUI, nullptr));
}

void RoomBabyInfo::ResetPos()
{
    if (!baby->gameObject || !owner || !owner->player->gameObject)
        return;
    baby->gameObject->SetParent(owner->Body().Parent(), Keep::World);
    baby->gameObject->SetPosition(BabyFollowState::PlaceBeside(owner->Body()));
}

void RoomBabyInfo::ResetParent()
{
    if (!baby->gameObject || !owner || !owner->player->gameObject)
        return;
    // Changes the parent first, so that the rotation and the local scale of 1 apply under the new
    // one.
    ResetPos();
    baby->gameObject->SetRotation(owner->Body().Rotation());
    baby->gameObject->SetLocalScale(Vec3(1));
    Camera& camera = Quovella::QVDanceRoot::Singleton().MainCamera();
    m_babyTopUI = &AppInterface::GetGUIModule().BillboardUI().GetBabyTopUI(baby->GetHeadTopBone(), &camera);
    m_babyTopUI->Show(owner->roomPlayer->roomBaby->m_strName, baby->BabySex());
}

void RoomBabyInfo::ResetBabyNameUI() const
{
    // A name changed during the load needs no plate here: ResetParent reads the current name when
    // it fetches one.
    if (m_babyTopUI && owner && owner->roomPlayer->roomBaby)
        m_babyTopUI->ResetName(owner->roomPlayer->roomBaby->m_strName);
}

void RoomBabyInfo::ResetOwnerNameUI() const
{
    if (m_babyTopUI && owner)
        m_babyTopUI->ResetOwnerName(owner->roomPlayer->roleName);
}

void RoomBabyInfo::Update()
{
    const Ref<RoomBabyInfo> self(this); // A step may remove it.
    baby->Update();
    if (self && baby->IsLoadComplete() && baby->gameObject)
        Speak();
}

/// It says something now and then.
void RoomBabyInfo::Speak()
{
    m_silence += Clock::Delta();
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    if (!rules || m_silence < static_cast<float>(rules->f_TalkInterval))
        return;
    // Restarts the wait before asking for a word, so an empty word costs a whole interval of
    // silence instead of a new try each frame.
    m_silence = 0;
    if (const std::string word = ClientBaby::Singleton().GetRandomWord(ownerID, baby->BabyStage()); !word.empty())
        Messenger::Broadcast(RoomEvents::str_ShowBabyWord, ownerID, word);
}

// ---- All of them

RoomBabyControl::RoomBabyControl() = default;
RoomBabyControl::~RoomBabyControl() { m_life.End(); }

// The list owns the entry, so the pointer must not be kept past a RemoveOneBaby. Null means that
// the owner has no baby listed.
RoomBabyInfo* RoomBabyControl::GetRoomBabyInfo(u32 ownerID) const
{
    const auto found = std::ranges::find(m_listBaby, ownerID, [](const Own<RoomBabyInfo>& info) { return info->ownerID; });
    return found == m_listBaby.end() ? nullptr : found->get();
}

void RoomBabyControl::InitOneBaby(RoomPlayer& roomPlayer)
{
    // Comes before the checks: a role that no longer carries a baby loses the old one, and a role
    // that changes its baby never has two entries.
    RemoveOneBaby(roomPlayer.roleId);
    const Shared<RoomBaby> carried = roomPlayer.roomPlayer->roomBaby;
    if (!carried || !carried->IsCarried())
        return;
    RoomBabyInfo& info = *m_listBaby.emplace_back(New<RoomBabyInfo>(roomPlayer));
    // The entry is already listed, so OnLoadComplete can find it by ID even if the load ends at
    // once.
    info.baby->BeginLoad(carried->m_listCothType, {this, &RoomBabyControl::OnLoadComplete});
}

void RoomBabyControl::RemoveOneBaby(u32 ownerID)
{
    m_needUseCard.erase(ownerID);
    m_playedCards.erase(ownerID);
    const auto found = std::ranges::find(m_listBaby, ownerID, [](const Own<RoomBabyInfo>& info) { return info->ownerID; });
    if (found == m_listBaby.end())
        return;
    // Moved out first, because erasing the slot would otherwise destroy the baby on the spot.
    Own<RoomBabyInfo> leaving = std::move(*found);
    m_listBaby.erase(found);
    Retire(std::move(leaving)); // Its own load may be what has called us.
}

void RoomBabyControl::Destory()
{
    while (!m_listBaby.empty())
        RemoveOneBaby(m_listBaby.back()->ownerID);
}

void RoomBabyControl::OnLoadComplete(u32 ownerID)
{
    RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    if (!info || !info->baby->IsLoadComplete())
        return;
    if (!info->owner || !info->owner->player->gameObject)
        return RemoveOneBaby(ownerID);
    Baby& baby = *info->baby;
    baby.LoadShadow();
    info->ResetParent();
    baby.BabyFollow(*info->owner->player);
    baby.gameObject->SetLayerOfTree(info->owner->Body().Layer());
    if (info->owner->IsLocal())
        baby.AddSelfCollider();
    // Extracting takes the card off the waiting list. The baby is loaded now, so the call plays
    // the card instead of storing it again.
    if (const auto waiting = m_needUseCard.extract(ownerID))
        UseBabyAnimCard(ownerID, waiting.mapped());
    // Changes of movement and view were ignored during the load, so the owner's present state is
    // applied here.
    ChangeBabyMoveType(ownerID, info->owner->roomPlayer->moveType);
    if (info->owner->roomPlayer->IsBabyView()) {
        info->owner->player->UsingBabyView(true);
        info->owner->ChangeTopUIState(false);
        UseBabyView(ownerID, true);
    }
}

bool RoomBabyControl::isLoading() const
{
    return std::ranges::any_of(m_listBaby, [](const Own<RoomBabyInfo>& info) { return !info->baby->IsDone(); });
}

// ---- Cards

BabyAnimationCard& RoomBabyControl::CardOf(u32 cardID)
{
    Own<BabyAnimationCard>& card = m_cards[cardID];
    if (!card)
        card = New<BabyAnimationCard>(cardID);
    return *card;
}

void RoomBabyControl::UseBabyAnimCard(u32 ownerID, u32 cardID)
{
    RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    if (!info)
        return;
    if (!info->baby->IsLoadComplete()) {
        // A later card replaces the one that waits, so a single card plays after the load.
        m_needUseCard[ownerID] = cardID;
        return;
    }
    m_playedCards[ownerID] = cardID;
    info->baby->PlayCardAnimation(CardOf(cardID), info->owner ? info->owner->player.get() : nullptr);
}

void RoomBabyControl::StopBabyAnimCard(u32 ownerID)
{
    // Drops the waiting card before the checks, so a stop during the load still keeps it from
    // playing, though it also logs an error.
    m_needUseCard.erase(ownerID);
    const RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    const auto played = m_playedCards.extract(ownerID);
    if (!info)
        return;
    if (!info->baby->IsLoadComplete())
        return Log::Error("StopBabyCardAnim RoleID: {0}  Baby Not LoadComplete!", ownerID);
    if (played)
        info->baby->StopCardAnimation(CardOf(played.mapped()), info->owner ? info->owner->player.get() : nullptr);
}

bool RoomBabyControl::BabyIsPlayingCardAnim(u32 ownerID) const
{
    const RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    return info && info->baby->IsPlayCardAnim();
}

// ---- Changes

void RoomBabyControl::ChangeBabyMoveType(u32 ownerID, RoomRoleMoveType moveType) const
{
    const RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    if (!info || !info->baby->IsLoadComplete())
        return;
    // A baby that cannot fly lands even when its owner flies.
    if (moveType == RoomRoleMoveType::Fly && info->baby->IsCanFly())
        info->baby->Fly();
    else
        info->baby->Land();
}

void RoomBabyControl::BabyChangeCloths(u32 ownerID, bool isRoomDancer) const
{
    const RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    if (!info || !info->owner || !info->owner->roomPlayer->roomBaby)
        return;
    info->baby->ChangeAllCostume(info->owner->roomPlayer->roomBaby->m_listCothType);
    if (isRoomDancer && info->IsUsingBabyView)
        info->baby->ChangeRideState(false); // Nobody dances on a vehicle.
    else
        ChangeBabyMoveType(ownerID, info->owner->roomPlayer->moveType);
}

void RoomBabyControl::BabyPlayAnim(u32 ownerID, std::string_view animName) const
{
    if (const RoomBabyInfo* info = GetRoomBabyInfo(ownerID))
        info->baby->PlayOnceAnim(animName);
}

void RoomBabyControl::ChangeBabyTopUI(u32 ownerID) const
{
    if (const RoomBabyInfo* info = GetRoomBabyInfo(ownerID))
        info->ResetBabyNameUI();
}

/// A baby that is still loading enters the view afterwards.
void RoomBabyControl::UseBabyView(u32 ownerID, bool isUsed) const
{
    RoomBabyInfo* info = GetRoomBabyInfo(ownerID);
    if (!info || !info->owner || !info->baby->IsLoadComplete())
        return;
    info->IsUsingBabyView = isUsed;
    info->baby->UsingBabyView(*info->owner->player, isUsed);
    if (info->Plate())
        info->Plate()->UsingBabyView(isUsed, info->owner->roomPlayer->roleName);
    if (!isUsed)
        info->ResetPos();
}

void RoomBabyControl::SwitchOptimize(bool isOpen) const
{
    for (const Own<RoomBabyInfo>& info : m_listBaby)
        info->baby->SwitchOptimize(isOpen);
}

void RoomBabyControl::Update() const
{
    // Removing a baby changes m_listBaby, which would break a loop over it; a Ref to a baby that
    // is gone tests false and is passed over.
    std::vector<Ref<RoomBabyInfo>> babies; // A step may remove one.
    for (const Own<RoomBabyInfo>& info : m_listBaby)
        babies.emplace_back(info.get());
    for (const Ref<RoomBabyInfo>& info : babies)
        if (info)
            info->Update();
}

void RoomBabyControl::LateUpdate() const
{
    // Walks the list itself, unlike Update, so a baby's LateUpdate must not add or remove one.
    for (const Own<RoomBabyInfo>& info : m_listBaby)
        info->baby->LateUpdate();
}

} // namespace Room
