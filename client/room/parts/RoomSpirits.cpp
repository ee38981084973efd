/*
 * Keeps the spirits of the room's players in step with their data: which one follows, its name,
 * and the skill in use. Skill events about the local player and about others come in separately,
 * and both end in SwitchSkill, which starts a task on the leader's own life. That task ends the
 * old skill and begins the new one behind bursts of light; the local player's version adds a mask
 * and messages to the interface. For a newcomer, OnPlaced catches up with a skill already in use.
 */
#include "client/room/parts/RoomSpirits.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/spirits/CarriedSpirit.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/GUIModule.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Clock.h"

namespace Room {

ROOM_PART(RoomSpirits)

namespace {

void HideOwnSpiritBubble() { AppInterface::GetGUIModule().BillboardUI().HideSpiritBubble(); }

/// The spirit's outfit may take the wings away, or give them.
void RedressForSpirit(RoomPlayer& leader)
{
    leader.RefreshClothAndEquip();
    // Flight is given up whatever the new outfit holds, since the wings may just have gone. Other
    // players' move types are not touched here.
    if (leader.IsLocal() && leader.roomPlayer->moveType == RoomRoleMoveType::Fly)
        leader.ChangeMoveType(RoomRoleMoveType::Walk);
}

void EndSpiritSkill(RoomPlayer& leader, eSpiritSkillType skill)
{
    NewPlayer::Player& avatar = *leader.player;
    switch (skill) {
    case eSpiritSkillType::Zoarium: RedressForSpirit(leader); break;
    case eSpiritSkillType::SpiritMount: leader.RideDownPrivilegeVehicle(); break;
    case eSpiritSkillType::Illusion: avatar.SpiritEndIllusion(); break;
    // This case uses PlaceSpirit and redresses last, so it returns before the LeadingSpirit that
    // the other three share.
    case eSpiritSkillType::Avatar:
        avatar.SpiritEndAvatar();
        leader.FollowHead();
        leader.PlaceSpirit();
        return leader.RefreshClothAndEquip();
    default: return;
    }
    leader.LeadingSpirit();
}

void BeginSpiritSkill(RoomPlayer& leader, eSpiritSkillType skill)
{
    NewPlayer::Player& avatar = *leader.player;
    if (!leader.Spirit()) // It was sent home behind the mask.
        return;
    switch (skill) {
    case eSpiritSkillType::Zoarium: RedressForSpirit(leader); break;
    case eSpiritSkillType::SpiritMount: leader.RideOnSpiritVehicle(leader.Spirit()->ConfigID()); break;
    case eSpiritSkillType::Illusion: avatar.SpiritBeginIllusion(); break;
    // The spirit is not put to rest here, nor the bubble hidden. This matches Accompanies, by
    // which it may still come along under this skill.
    case eSpiritSkillType::Avatar: avatar.SpiritBeginAvatar(); return leader.FollowHead();
    default: return;
    }
    avatar.SpiritRest();
    if (leader.IsLocal())
        HideOwnSpiritBubble();
}

} // namespace

void RoomSpirits::Listen()
{
    using ClientData::ClientSpirit;
    // This listener passes over the local player, whose switch comes from
    // Str_OnSelfUseSpiritSkill; handled in both, it could run twice.
    Messenger::AddListener(ClientRoom::str_NotifyPlayerChangeSpriteUseSkill,
        m_life([this](u32 roleID, eSpiritSkillType origin, eSpiritSkillType current) {
            if (RoomPlayer* leader = m_room.GetRoomPlayer(roleID); leader && !leader->IsLocal())
                SwitchSkill(*leader, origin, current);
        }));
    Messenger::AddListener(ClientRoom::str_NotifyPlayerChangeLeadingSprite, {this, &RoomSpirits::OnPlayerChangeLeadingSprite});
    Messenger::AddListener(
        ClientSpirit::Str_OnSelfUseSpiritSkill, m_life([this](eSpiritSkillType origin, eSpiritSkillType current) {
            if (m_room.LocalPlayer())
                SwitchSkill(*m_room.LocalPlayer(), origin, current);
        }));
    Messenger::AddListener(ClientSpirit::Str_OnSpiritGetCarrySkillRewardRes, {this, &RoomSpirits::OnFindTaken});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritCarrySkillReward, {this, &RoomSpirits::ShowFind});
    Messenger::AddListener(ClientSpirit::Str_OnLeadingSpiritKnown, {this, &RoomSpirits::RenewOwnSpirit});
    Messenger::AddListener(ClientSpirit::Str_OnSpiritChangeCarriedSucceed, {this, &RoomSpirits::RenewOwnSpirit});
    // An evolved spirit that is not the carried one changes nothing in the room.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritEvolutionSucceed, m_life([this](const std::string& id) {
        const auto spirit = CarriedSpirit::Data();
        if (spirit && spirit->SingleID() == id)
            RenewOwnSpirit();
    }));
    Messenger::AddListener(ClientSpirit::Str_OnChangeLeadingSpiritName, m_life([this] {
        if (m_room.LocalPlayer())
            m_room.LocalPlayer()->ShowSpiritName();
    }));
}

void RoomSpirits::OnPlaced(RoomPlayer& leader)
{
    const Shared<ClientSpiritData> spirit = leader.Spirit();
    const Shared<Dance::CharacterSpirit> loaded = leader.player->CurrSpirit;
    // Configs are compared, and null stands for no spirit, so having none and having loaded none
    // count as equal.
    if ((loaded ? loaded->config : nullptr) != (spirit ? spirit->configData : nullptr)) // It has changed since the load began.
        leader.LeadingSpirit();
    // Starting from None skips the half that ends a skill, so only the current one is begun.
    if (spirit && spirit->isUseSkill())
        SwitchSkill(leader, eSpiritSkillType::None, spirit->GetUsedSkillType());
}

bool RoomSpirits::Accompanies(const RoomPlayer& leader) const
{
    const Shared<ClientSpiritData> spirit = leader.Spirit();
    // The Avatar skill does not count as in use here. With Illusion the answer is no; with Avatar,
    // or no skill, the traits decide.
    const bool isInUse = spirit && spirit->isUseSkill() && !spirit->IsUseSkillByType(eSpiritSkillType::Avatar);
    return spirit && !isInUse && m_room.Doings().TraitsFor(leader).m_hasSpirit;
}

bool RoomSpirits::OnTap(SceneObject& tapped)
{
    const Shared<Dance::CharacterSpirit> spirit = m_room.LocalPlayer() ? m_room.LocalPlayer()->player->CurrSpirit : nullptr;
    return spirit && spirit->OnTap(tapped);
}

/// The others hear that he rides his spirit before the server has lent him the skill. If it never answers, he walks.
void RoomSpirits::Update()
{
    constexpr float kLongestAnswer = 8;
    RoomPlayer* self = m_room.LocalPlayer();
    const bool isWaiting = self && m_room.Doings().Of(*self) == Activity::SpiritRide &&
                           !ClientData::CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount);
    // The time adds up only while the wait goes on and falls to 0 in the first frame it does not.
    // Above 8 s, self cannot be null, as isWaiting needs it.
    m_mountAskedFor = isWaiting ? m_mountAskedFor + Clock::Delta() : 0;
    if (m_mountAskedFor > kLongestAnswer)
        self->ChangeMoveType(RoomRoleMoveType::Walk);
}

void RoomSpirits::OnPlayerChangeLeadingSprite(u32 roleID, bool isChangeSprite)
{
    RoomPlayer* leader = m_room.GetRoomPlayer(roleID);
    if (!leader || leader->IsLocal())
        return;
    if (isChangeSprite)
        leader->LeadingSpirit();
    else
        leader->ShowSpiritName();
}

void RoomSpirits::RenewOwnSpirit()
{
    if (!m_room.LocalPlayer())
        return;
    HideOwnSpiritBubble();
    m_room.LocalPlayer()->LeadingSpirit();
}

void RoomSpirits::ShowFind()
{
    const Shared<Dance::CharacterSpirit> spirit = m_room.LocalPlayer() ? m_room.LocalPlayer()->player->CurrSpirit : nullptr;
    if (spirit && spirit->gameObject && ClientData::ClientSpirit::Singleton().IsSkillTrigger())
        AppInterface::GetGUIModule().BillboardUI().ShowSpiritBubble(spirit->TopTrans(), &m_room.CurrentCamera());
}

void RoomSpirits::OnFindTaken(u32 id, u16 count)
{
    if (!m_room.LocalPlayer() || !m_room.LocalPlayer()->player->CurrSpirit)
        return;
    HideOwnSpiritBubble();
    Modules::UI::UI_ItemRewardWnd::Create(ClientData::ClientSpirit::Singleton().GetCarrySkillRewardItem(id, count));
}

// ---- The change of skills

void RoomSpirits::SwitchSkill(RoomPlayer& leader, eSpiritSkillType origin, eSpiritSkillType current)
{
    // It runs on the leader's life, since the tasks follow the leader unchecked after each wait
    // and must not outlast him.
    leader.GetLife().Run(
        leader.IsLocal() ? SwitchOwnSkill(&leader, origin, current) : SwitchBehindMask(&leader, origin, current));
}

Task<> RoomSpirits::SwitchOwnSkill(Ref<RoomPlayer> self, eSpiritSkillType origin, eSpiritSkillType current)
{
    // Held to the end of the task, through all the waits below.
    const Modules::UI::EmptyMask noInput;
    if (origin == eSpiritSkillType::Avatar || current == eSpiritSkillType::Avatar)
        Messenger::Broadcast(MessengerEventDef::RefreshFlightState);
    // Below Level2, or without a spirit, no skill is ended or begun here, but the steps after it
    // still run.
    if (self->Spirit() && self->Spirit()->StarLevel() >= eSpiritStarLevel::Level2)
        co_await SwitchBehindMask(self, origin, current);
    ShowFind(); // It floats over the new shape.
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerActionState);
}

/// Each change takes place behind a burst of light, a second after that has begun.
/* static */ Task<> RoomSpirits::SwitchBehindMask(Ref<RoomPlayer> leader, eSpiritSkillType origin, eSpiritSkillType current)
{
    constexpr std::string_view kFolder = EffectAssetHelp::Subfolder_Scene_Spirit;
    // Between two skills both halves run: 1 + 0.5 + 1 + 0.5 = 3 s for the local player and 4 s for
    // others. To or from None it is half of that.
    const double secondsAfter = leader->IsLocal() ? 0.5 : 1;
    if (!leader->Spirit())
        co_return;
    EffectSlot bigMask, smallMask;
    if (origin != eSpiritSkillType::None) {
        bigMask.Show(kFolder, "SpiritFX_Mask_Big", leader->Body());
        co_await Seconds(1);
        EndSpiritSkill(*leader, origin);
        co_await Seconds(secondsAfter);
        bigMask.Clear();
    }
    if (current == eSpiritSkillType::None)
        co_return;
    // Looked up only now, since the spirit may have changed while the old skill was being ended.
    if (const Shared<Dance::CharacterSpirit> spirit = leader->player->CurrSpirit; spirit && spirit->gameObject)
        smallMask.Show(kFolder, "SpiritFX_Mask_Small", *spirit->gameObject);
    bigMask.Show(kFolder, "SpiritFX_Mask_Big", leader->Body());
    co_await Seconds(1);
    // A second has passed since the last wait began, so BeginSpiritSkill looks for the spirit
    // again and does nothing if it has gone.
    BeginSpiritSkill(*leader, current);
    co_await Seconds(secondsAfter);
}

} // namespace Room
