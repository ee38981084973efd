// What a room shows of its participants' companions: the rings of couples and the skills of spirits.

#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/items/goods/UI_ItemRewardWnd.h"
#include "client/pets/spirits/CharacterSpirit.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/plates/BillboardUIManager.h"
#include "client/protocol/SharedRecords.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/GUIModule.h"

namespace Room {

namespace {

// Keeps the ring effects of couples and the appearance of spirits in step with events.
// RegisterCompanions ties the events to handlers, which look up the participant and do nothing if
// he is not in the scene. Couples live in m_couplePlayer: pairing only enters them, and
// CountPartnerDis later loads, moves and hides the effect according to their distance. A change of
// spirit skill runs as a timed task on the participant, which ends the old skill and begins the
// new one behind masks of light. The local player has his own version of that task, which adds an
// input mask and interface updates.
void HideOwnSpiritBubble() { AppInterface::GetGUIModule().BillboardUI().HideSpiritBubble(); }

} // namespace

void RoomBase::RegisterCompanions()
{
    using ClientData::ClientCouple;
    using ClientData::ClientSpirit;
    Messenger::AddListener(ClientCouple::str_RingNotifyEquipEffect, {this, &RoomBase::RingNotifyEquipEffect});
    Messenger::AddListener(ClientCouple::str_UpdateEquipedRingEffect, {this, &RoomBase::UpdateEquipedRingEffect});
    Messenger::AddListener(ClientCouple::str_UpdateEquipedRing, {this, &RoomBase::UpdateEquipedRing});
    Messenger::AddListener(ClientCouple::str_ApplyForDivorceRes, m_life([this](u32) { RefreshRoomRingCallback(); }));
    Messenger::AddListener(MessengerEventDef::RefreshRoomRing, {this, &RoomBase::RefreshRoomRingCallback});

    Messenger::AddListener(ClientSpirit::Str_OnSelfUseSpiritSkill, {this, &RoomBase::OnSelfUseSpiritSkill});
    Messenger::AddListener(
        ClientSpirit::Str_OnSpiritGetCarrySkillRewardRes, {this, &RoomBase::OnSelfSpiritGetCarrySkillRewardRes});
    Messenger::AddListener(ClientRoom::str_NotifyPlayerChangeSpriteUseSkill, {this, &RoomBase::OnPlayerSpriteUseSkill});
    Messenger::AddListener(ClientRoom::str_NotifyPlayerChangeLeadingSprite, {this, &RoomBase::OnPlayerChangeLeadingSprite});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritCarrySkillReward, {this, &RoomBase::OnSelfSpiritCarrySkillReward});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeCarriedSucceed, {this, &RoomBase::OnSpiritChangeCarriedSucceed});
    // Only the leading spirit is visible in the room, so the evolution of another one changes
    // nothing here.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritEvolutionSucceed, m_life([this](const std::string& id) {
        const auto spirit = ClientSpirit::Singleton().LeadingSpirit();
        if (spirit && spirit->SingleID() == id)
            OnSpiritChangeCarriedSucceed();
    }));
    // The name can change before the local player has been placed, hence the test.
    Messenger::AddListener(ClientSpirit::Str_OnChangeLeadingSpiritName, m_life([this] {
        if (m_local)
            m_local->ShowSpiritName();
    }));
}

// The local player is left out because his changes reach the room through events of their own, and
// handling both would apply them twice.
RoomPlayer* RoomBase::GetRemotePlayer(u32 roleId) const
{
    RoomPlayer* participant = GetRoomPlayer(roleId);
    return participant && !participant->IsLocal() ? participant : nullptr;
}

// ---- Couples

void RoomBase::PairUp(RoomPlayer& newcomer)
{
    const u32 pairId = newcomer.roomPlayer->m_nCouplePairID;
    // A pair id of 0 means no partner. The newcomer may already be in the list, so he is skipped,
    // and the search ends with the first match.
    for (const Own<RoomPlayer>& partner : m_placed) {
        if (pairId == 0 || partner.get() == &newcomer || partner->roomPlayer->m_nCouplePairID != pairId)
            continue;
        // The second partner's ring effect is the one that shows, and the local player is always the second.
        RoomPlayer* second = partner->IsLocal() ? partner.get() : &newcomer;
        // The slot starts empty. CountPartnerDis fills it when the two first come close.
        m_couplePlayer.push_back({second == &newcomer ? partner.get() : &newcomer, second, New<EffectSlot>()});
        return;
    }
}

// The entry owns its effect slot, which goes with it. Other code uses both partners of an entry
// without a null test, so a couple must be removed before either of them leaves the scene.
void RoomBase::Unpair(u32 roleId)
{
    std::erase_if(m_couplePlayer, [&](const AllCoupleInfo& couple) { return couple.IsCouple(roleId); });
}

void RoomBase::CountPartnerDis(AllCoupleInfo& couple)
{
    constexpr float CoupleDis = 1.5f;
    const u32 effectId = couple.role2->roomPlayer->m_nRingEffectID;
    const Vec3 one = couple.role1->Body().Position(), other = couple.role2->Body().Position();
    const bool isClose = glm::distance(one, other) < CoupleDis;
    // The exchange runs only while they are close, so a new ring is not used up at a distance. If
    // the id goes from 5 to 8 while they are 3 apart, 5 stays stored; at 1.2 the exchange returns
    // 5, which differs from 8, and the new effect loads. An id without a row clears the old effect
    // and is not looked up again.
    if (isClose && std::exchange(couple.effectId, effectId) != effectId) {
        couple.m_effect->Clear();
        if (const Row<Item_t_marry_ring_effect> row = Config_t_marry_ring_effect::Singleton().GetConfig(effectId))
            couple.m_effect->Show(EffectAssetHelp::Subfolder_UI_Ring, row->f_EffectResource, RoomRoot());
    }
    // When the two part, the effect is hidden and not cleared, so it returns without loading. It
    // sits halfway between them.
    if (SceneObject* effect = couple.m_effect->Shown()) {
        effect->SetActive(isClose);
        effect->SetPosition((one + other) * 0.5f);
    }
}

// Writing the record is enough. The local player is the second of his couple, and CountPartnerDis
// compares the second one's effect id when they are close.
void RoomBase::RingNotifyEquipEffect(u32 effectId)
{
    if (m_local)
        m_local->roomPlayer->m_nRingEffectID = effectId;
}

void RoomBase::UpdateEquipedRingEffect(u32 roleId, u32 effectId)
{
    // The old entry goes first, or the couple would be listed twice. Pairing again also makes a
    // remote wearer the second partner, whose effect shows, unless his partner is the local
    // player. Effect 0 leaves them unpaired.
    Unpair(roleId);
    if (RoomPlayer* wearer = GetRoomPlayer(roleId)) {
        wearer->roomPlayer->m_nRingEffectID = effectId;
        if (effectId != 0)
            PairUp(*wearer);
    }
}

/// A ring that is put on shows when the plate is made next.
void RoomBase::UpdateEquipedRing(u32 roleId, u32 ringId)
{
    if (ringId != 0)
        return;
    if (RoomPlayer* wearer = GetRemotePlayer(roleId))
        wearer->ShowTopUI(0, IsWaitRoom());
    // Taking off a ring changes the plates of both partners. A local wearer is reached only
    // through this loop, since the lookup above returns remote players.
    for (const AllCoupleInfo& couple : m_couplePlayer)
        if (couple.IsCouple(roleId))
            for (const Ref<RoomPlayer>& partner : {couple.role1, couple.role2})
                partner->ShowTopUI(0, IsWaitRoom());
}

void RoomBase::RefreshRoomRingCallback()
{
    if (m_local)
        m_local->ShowTopUI(0, IsWaitRoom());
}

// ---- Spirits

void RoomBase::OnSelfUseSpiritSkill(eSpiritSkillType origin, eSpiritSkillType current)
{
    if (m_local)
        m_local->SwitchSpiritSkill(origin, current);
}

void RoomBase::OnPlayerSpriteUseSkill(u32 roleID, eSpiritSkillType origin, eSpiritSkillType current)
{
    if (RoomPlayer* leader = GetRemotePlayer(roleID))
        leader->SwitchSpiritSkill(origin, current);
}

void RoomBase::OnPlayerChangeLeadingSprite(u32 roleID, bool isChangeSprite)
{
    RoomPlayer* leader = GetRemotePlayer(roleID);
    // The flag separates a different spirit, which has to be brought out, from a change that
    // touches only the name.
    if (leader && isChangeSprite)
        leader->LeadingSpirit();
    else if (leader)
        leader->ShowSpiritName();
}

void RoomBase::OnSpiritChangeCarriedSucceed()
{
    if (!m_local)
        return;
    // The bubble hangs over the spirit that is about to be replaced, so it is hidden first.
    HideOwnSpiritBubble();
    m_local->LeadingSpirit();
}

/// What the spirit has found waits over its head.
void RoomBase::OnSelfSpiritCarrySkillReward()
{
    const Shared<Dance::CharacterSpirit> spirit = m_local ? m_local->player->CurrSpirit : nullptr;
    // A spirit can be present without a scene object, and then there is no top for the bubble to
    // follow.
    if (spirit && spirit->gameObject && ClientData::ClientSpirit::Singleton().IsSkillTrigger())
        AppInterface::GetGUIModule().BillboardUI().ShowSpiritBubble(spirit->TopTrans(), &CurrentCamera());
}

void RoomBase::OnSelfSpiritGetCarrySkillRewardRes(u32 id, u16 count)
{
    if (!m_local || !m_local->player->CurrSpirit)
        return;
    HideOwnSpiritBubble();
    Modules::UI::UI_ItemRewardWnd::Create(ClientData::ClientSpirit::Singleton().GetCarrySkillRewardItem(id, count));
}

void RoomPlayer::SwitchSpiritSkill(eSpiritSkillType origin, eSpiritSkillType current)
{
    // The task belongs to the participant, so the change of skill does not outlive him if he
    // leaves halfway.
    m_life.Run(AsyncUseSpiritSkill(origin, current));
}

void LocalRoomPlayer::SwitchSpiritSkill(eSpiritSkillType origin, eSpiritSkillType current)
{
    m_life.Run(AsyncUseSelfSpiritSkill(origin, current));
}

Task<> LocalRoomPlayer::AsyncUseSelfSpiritSkill(eSpiritSkillType origin, eSpiritSkillType current)
{
    // The mask is a local of the coroutine, so it lasts through the waits and goes when the task
    // finishes or is dropped.
    const Modules::UI::EmptyMask noInput;
    if (origin == eSpiritSkillType::Avatar || current == eSpiritSkillType::Avatar)
        Messenger::Broadcast(MessengerEventDef::RefreshFlightState);
    // Below Level2 there is no change to show, and only the buttons are refreshed. The broadcast
    // at the end waits for the whole change, so that listeners see its result.
    if (Spirit() && Spirit()->StarLevel() >= eSpiritStarLevel::Level2)
        co_await AsyncUseSpiritSkill(origin, current);
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

/// Each change takes place behind a burst of light, a second after that has begun.
Task<> RoomPlayer::AsyncUseSpiritSkill(eSpiritSkillType origin, eSpiritSkillType current)
{
    constexpr std::string_view kFolder = EffectAssetHelp::Subfolder_Scene_Spirit;
    // Each half takes 1 second and then this time. Going from Illusion to Avatar takes 3 seconds
    // for the local player and 4 for others; starting from None it takes 1.5 and 2.
    const double secondsAfter = IsLocal() ? 0.5 : 1;
    if (!Spirit())
        co_return;
    EffectSlot bigMask, smallMask;
    if (origin != eSpiritSkillType::None) {
        bigMask.Show(kFolder, "SpiritFX_Mask_Big", Body());
        co_await Seconds(1);
        EndSpiritSkill(origin);
        co_await Seconds(secondsAfter);
        bigMask.Clear();
    }
    if (current == eSpiritSkillType::None)
        co_return;
    // The spirit is looked up after the waits, because ending the old skill may have brought it
    // out again.
    if (player->CurrSpirit && player->CurrSpirit->gameObject)
        smallMask.Show(kFolder, "SpiritFX_Mask_Small", *player->CurrSpirit->gameObject);
    bigMask.Show(kFolder, "SpiritFX_Mask_Big", Body());
    co_await Seconds(1);
    BeginSpiritSkill(current);
    // Both slots are locals, so this last wait keeps the light on until the change beneath it is
    // over.
    co_await Seconds(secondsAfter);
}

/// The spirit's outfit may take the wings away, or give them.
void RoomPlayer::RedressForSpirit()
{
    // The clothes are refreshed first. A local player who flies is then put on foot, whether or
    // not the new outfit has wings.
    RefreshClothAndEquip();
    if (IsLocal() && roomPlayer->moveType == RoomRoleMoveType::Fly)
        ChangeMoveType(RoomRoleMoveType::Walk);
}

void RoomPlayer::EndSpiritSkill(eSpiritSkillType skill)
{
    switch (skill) {
    case eSpiritSkillType::Zoarium: RedressForSpirit(); break;
    case eSpiritSkillType::SpiritMount: RideDownSpiritVehicle(); break;
    case eSpiritSkillType::Illusion: player->SpiritEndIllusion(); break;
    case eSpiritSkillType::Avatar:
        // The plate was moved to the spirit when the avatar began, so it has to go back to the
        // player's own head once his figure is restored. The spirit then only returns to
        // following, which is why LeadingSpirit below is skipped.
        player->SpiritEndAvatar();
        ChangeTopUIFollowTrans(player->BipHead());
        player->ChangeSpiritStateFollow();
        return RefreshClothAndEquip();
    default: return;
    }
    // The other skills sent the spirit to rest when they began, and this brings it out again.
    LeadingSpirit();
}

void RoomPlayer::BeginSpiritSkill(eSpiritSkillType skill)
{
    if (!Spirit()) // It was sent home behind the mask.
        return;
    switch (skill) {
    case eSpiritSkillType::Zoarium: RedressForSpirit(); break;
    case eSpiritSkillType::SpiritMount: RideOnSpiritVehicle(Spirit()->ConfigID()); break;
    case eSpiritSkillType::Illusion: player->SpiritBeginIllusion(); break;
    case eSpiritSkillType::Avatar:
        player->SpiritBeginAvatar();
        // The spirit's figure now stands for the player, so the plate follows its top. Returning
        // here keeps the spirit from being sent to rest below.
        if (player->CurrSpirit)
            ChangeTopUIFollowTrans(player->CurrSpirit->TopTrans());
        return;
    default: return;
    }
    // For the remaining skills the spirit leaves the scene while the skill lasts, and the local
    // player's bubble must not stay behind without it.
    player->SpiritRest();
    if (IsLocal())
        HideOwnSpiritBubble();
}

} // namespace Room
