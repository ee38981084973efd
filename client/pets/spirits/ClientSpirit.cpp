/*
 * Keeps the player's spirits and speaks with the server about them. m_allSpiritList holds the
 * owned spirits, and CarriedSpirit shares the object of the leading one, so the two have to change
 * together. The server's pushes add, update and remove spirits in OnSpriteSelfSprites. The SendMsg
 * methods send a request and turn the reply into events for the windows, and few replies touch the
 * list themselves. The remaining methods work out rewards, chips and evolution from the tables and
 * the list at each call, and the red dot is built on them.
 */
#include "client/pets/spirits/ClientSpirit.h"

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/RoomEvents.h"
#include "client/role/spirits/SpiritGrowth.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/requests/Refusals.h"

namespace ClientData {

using Modules::UI::Masked;

CLIENT_DATA(ClientSpirit)
RED_DOT_CONDITION(Spirit, ClientSpirit, ShowRedPoint_Spirit)

namespace {

constexpr u8 kSpiritGone = 0; // The state with which the server removes a spirit.
constexpr int ChangeNameWaitSeconds = 61;

// A spirit counts only if it names a chip and that chip has an item row. Summoning,
// AllSpiritChipsID and IsChip share this rule.
Rows<Item_t_spirit> SpiritsWithChips()
{
    return Config_t_spirit::Singleton().KeyedRowsWhere([](const Item_t_spirit& spirit) {
        return spirit.f_SpiritChipID != 0 && Config_t_item::Singleton().GetConfig(spirit.f_SpiritChipID);
    });
}

/// The room has heard of the mount before the server answered. After a refusal it hears how the player really moves.
void FollowMountSkill(const ClientSpirit& spirits)
{
    using enum RoomRoleMoveType;
    const Shared<RoomPlayerData>& self = ClientRoom::Singleton().CurrRoomInfo().meInfo;
    const bool isMounted = spirits.SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount);
    // It sends only when the room and the skill disagree. If the room shows Sprite and the mount
    // skill is not in use, true differs from false and Walk is sent. A player in flight is left
    // alone.
    if (self && !self->IsFlight() && (self->moveType == Sprite) != isMounted)
        Messenger::Broadcast(MessengerEventDef::RoomLocalPlayerChangeMoveType, isMounted ? Sprite : Walk);
}

} // namespace

void ClientSpirit::RegisterMessage()
{
    auto client = AppInterface::Requests<SpriteRequests>();
    client.RegPushMsgSpriteSelfSprites({this, &ClientSpirit::OnSpriteSelfSprites});
    client.RegPushMsgSpriteCarrySkillTriggers({this, &ClientSpirit::OnCarrySkillTriggerHandle});
    client.RegPushMsgSpriteGetCarrySkillRewardRes({this, &ClientSpirit::OnGetCarrySkillRewardResHandle});
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientSpirit::OnSwitchLineSuc});
    Messenger::AddListener(RoomEvents::m_StringCallBackCreateRoomSuc, {this, &ClientSpirit::ClearSpiritPointData});
    RegisterWorkshop();
    RegisterHunt();
}

void ClientSpirit::ClearData()
{
    // The list and the carried spirit are dropped together, or CarriedSpirit would keep alive a
    // spirit that the list no longer knows.
    m_allSpiritList.clear();
    CarriedSpirit::Singleton().m_data = nullptr;
    m_listMagicArray.clear();
    m_exchangeInfo = nullptr;
}

// Drops what ClearData leaves standing: the waiting reward and the end of the wait for a new name.
void ClientSpirit::ForgetRole()
{
    CarriedSpirit::Singleton().m_hasReward = false;
    m_canRenameAt = 0;
}

// Merges the message into the list. Spirits that it does not mention stay, and one is removed only
// when it is told with the state kSpiritGone.
void ClientSpirit::OnSpriteSelfSprites(const GameMsg_S2C_Sprite_SyncSelfSprites& msg)
{
    // Both values are taken before the loop, so that the events below can tell growth and a first
    // leading spirit. With 5 known and one more told, 6 > 5 sends Str_OnNewSpirit.
    const std::size_t known = m_allSpiritList.size();
    const bool hadCompany = bool(LeadingSpirit());
    for (const SpriteBase& told : msg.m_vectSprites) {
        if (told.m_nState == kSpiritGone) {
            Forget(told.m_strID);
            continue;
        }
        // A spirit of an unknown kind is neither added nor updated, and the rest of the message
        // still counts.
        if (!Config_t_spirit::Singleton().GetConfig(told.m_nTypeID)) {
            Log::Error("there is no kind {0} of spirits", told.m_nTypeID);
            continue;
        }
        Shared<ClientSpiritData> spirit = GetOwnedSpiritData(told.m_strID);
        // An owned spirit is updated in place, so everyone who shares the object, CarriedSpirit
        // among them, sees the new values.
        if (spirit)
            spirit->UpdateSpiritData(told);
        else
            spirit = m_allSpiritList.emplace_back(ClientSpiritData::CreateSpiritData(told));
        if (spirit->CurrentState == eSpiritState::Leading)
            CarriedSpirit::Singleton().m_data = spirit;
    }
    // The events wait until the loop is done, so the listeners find the whole message applied.
    Messenger::Broadcast(Str_OnSpiritsChanged);
    if (m_allSpiritList.size() > known)
        Messenger::Broadcast(Str_OnNewSpirit);
    if (LeadingSpirit() && !hadCompany)
        Messenger::Broadcast(Str_OnLeadingSpiritKnown);
}

void ClientSpirit::OnCarrySkillTriggerHandle()
{
    CarriedSpirit::Singleton().m_hasReward = true;
    Messenger::Broadcast(Str_OnSpiritCarrySkillReward);
}

void ClientSpirit::OnGetCarrySkillRewardResHandle(const GameMsg_S2C_Sprite_GetCarrySkillRewardRes& msg)
{
    // The flag falls before the broadcast, so a listener that reads it finds the reward already
    // taken.
    CarriedSpirit::Singleton().m_hasReward = false;
    Messenger::Broadcast(Str_OnSpiritGetCarrySkillRewardRes, msg.m_nSpriteTypeID, msg.m_nTirggerCount);
}

void ClientSpirit::OnSwitchLineSuc()
{
    if (LeadingSpirit())
        LeadingSpirit()->ClearUseSkill();
}

// Looks by singleID, which names one owned spirit, and not by the id of its kind. It returns null
// when the player has no such spirit.
Shared<ClientSpiritData> ClientSpirit::GetOwnedSpiritData(std::string_view singleID) const
{
    const auto found = std::ranges::find(m_allSpiritList, singleID, &ClientSpiritData::singleID);
    return found == m_allSpiritList.end() ? nullptr : *found;
}

void ClientSpirit::Forget(std::string_view singleID)
{
    const Shared<ClientSpiritData> spirit = GetOwnedSpiritData(singleID);
    // The carried spirit has to go as well, or it would go on leading after it has left the list.
    // The null test keeps an unknown id from matching when no spirit leads.
    if (spirit && spirit == LeadingSpirit())
        CarriedSpirit::Singleton().m_data = nullptr;
    // The local Shared keeps the spirit alive during the removal and gives erase a value that lies
    // outside the list.
    std::erase(m_allSpiritList, spirit);
}

// Takes the id of a kind, not a singleID. The reply only passes the result on and leaves the list
// as it is.
void ClientSpirit::SendMsgSummon(u32 spiritID)
{
    GameMsg_C2S_Sprite_Summon msg;
    msg.m_nTypeID = spiritID;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteSummon(
        msg, Masked(m_life,
                 [](const GameMsg_S2C_Sprite_SummonRes& reply) { Messenger::Broadcast(Str_OnSpiritSummonRes, reply.m_nRes); }));
}

void ClientSpirit::SendMsgChangeCarried(std::string spiritStrID)
{
    GameMsg_C2S_Sprite_ChangeCarried msg;
    msg.m_strReplaceID = std::move(spiritStrID);
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteChangeCarried(
        msg, Masked(m_life, [this](const GameMsg_S2C_Sprite_ChangeCarriedRes& reply) {
            if (reply.m_nRes == ESpriteChangeCarriedRes::ESpriteChangeCarriedRes_Success)
                OnCarriedChanged();
            else
                Messenger::Broadcast(Str_OnSpiritChangeCarriedFail, reply.m_nRes);
        }));
}

// Finds the new leader by its state in the list and not from the reply, so the list must have been
// brought up to date by then. If no spirit has the state Leading, nobody is carried.
void ClientSpirit::OnCarriedChanged()
{
    // The skill is cleared on both sides of the change: first for the spirit held until now, then
    // for the one that has been found. After the assignment the former could no longer be reached
    // this way.
    if (LeadingSpirit())
        LeadingSpirit()->ClearUseSkill();
    const auto leading = std::ranges::find(m_allSpiritList, eSpiritState::Leading, &ClientSpiritData::CurrentState);
    CarriedSpirit::Singleton().m_data = leading == m_allSpiritList.end() ? nullptr : *leading;
    if (LeadingSpirit())
        LeadingSpirit()->ClearUseSkill();
    Messenger::Broadcast(Str_OnSpiritChangeCarriedSucceed);
}

int ClientSpirit::ChangeNameLeftSeconds() const
{
    // If the name may change at 1061, the time 1050 leaves 11 seconds, and 1100 gives -39, which
    // becomes 0. The upper bound holds the result at 61 even if the clock stands earlier than it
    // did at the change.
    return static_cast<int>(std::clamp<i64>(m_canRenameAt - ServerClock::SavedServerTime(), 0, ChangeNameWaitSeconds));
}

void ClientSpirit::SendMsgChangeName(std::string spiritID, std::string strName)
{
    // This is decided before spiritID is moved into the message, since the comparison needs the id
    // intact.
    const bool isLeading = LeadingSpirit() && LeadingSpirit()->singleID == spiritID;
    GameMsg_C2S_Sprite_ChangeName msg;
    msg.m_strSpriteID = std::move(spiritID);
    msg.m_strName = std::move(strName);
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteChangeName(
        msg, Masked(m_life, [this, isLeading](const GameMsg_S2C_Sprite_ChangeNameRes& reply) {
            if (reply.m_nRes == ESpriteChangeNameRes::ESpriteChangeNameRes_Success) {
                // Only a success starts the wait. A refused name may be tried again at once as far
                // as this time goes.
                m_canRenameAt = ServerClock::SavedServerTime() + ChangeNameWaitSeconds;
                if (isLeading)
                    Messenger::Broadcast(Str_OnChangeLeadingSpiritName);
            }
            Messenger::Broadcast(Str_OnSpiritChangeNameRes, reply.m_nRes);
        }));
}

void ClientSpirit::SendMsgFeeding(std::string spiritID, u32 itemID)
{
    GameMsg_C2S_Sprite_Feeding msg;
    msg.m_strSpriteID = std::move(spiritID);
    msg.m_nItemType = itemID;
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteFeeding(
        msg, Masked(m_life, [](const GameMsg_S2C_Sprite_FeedingRes& reply) {
            if (reply.m_nRes == ESpriteFeedingRes::ESpriteFeedingRes_Success)
                Messenger::Broadcast(Str_OnSpiritFeedingSucceed);
            else
                Messenger::Broadcast(Str_OnSpiritFeedingFail, reply.m_nRes);
        }));
}

void ClientSpirit::SendMsgLevelUp(std::string spiritID, const std::vector<Shared<SpiritExpItem>>& listItem)
{
    GameMsg_C2S_Sprite_LevelUp msg;
    msg.m_strSpriteID = std::move(spiritID);
    // Items with a count of zero are left out: with 3 of one and 0 of another, only the first is
    // sent.
    for (const Shared<SpiritExpItem>& item : listItem)
        if (item->useCount > 0)
            msg.m_listItem.push_back({item->itemData->ItemID(), item->useCount});
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteLevelUp(
        msg, Masked(m_life, [](const GameMsg_S2C_Sprite_LevelUpRes& reply) {
            if (reply.m_nRes == ESpriteLevelUpRes::ESpriteLevelUpRes_Success)
                Messenger::Broadcast(Str_OnSpiritLevelUpSucceed);
            else
                Messenger::Broadcast(Str_OnSpiritLevelUpFail, reply.m_nRes);
        }));
}

void ClientSpirit::SendMsgEvolve(std::string spiritID, std::vector<std::string> listChooseSpiritID)
{
    GameMsg_C2S_Sprite_Evolve msg;
    // The id is copied and not moved, because the reply's handler needs it for the success event.
    msg.m_strSpriteID = spiritID;
    msg.m_listOtherSprites = std::move(listChooseSpiritID);
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteEvolve(
        msg, Masked(m_life, [this, spiritID](const GameMsg_S2C_Sprite_EvolveRes& reply) {
            if (reply.m_nRes != ESpriteEvolveRes::ESpriteEvolveRes_Success)
                return Messenger::Broadcast(Str_OnSpiritEvolutionFail, reply.m_nRes);
            // The materials are taken from the reply, so the list loses just those that the server
            // names. Forget also lets go of a carried one.
            for (const std::string& material : reply.m_listOtherSprites)
                Forget(material);
            Messenger::Broadcast(Str_OnSpiritEvolutionSucceed, spiritID);
        }));
}

// Asks for a skill of the leading spirit and does nothing without one. The skill is set only when
// the reply comes, and the first parameter has no effect.
void ClientSpirit::SendMsgUseSpiritSkill(bool, eSpiritSkillType skillType)
{
    if (!LeadingSpirit())
        return;
    Messenger::Broadcast(MessengerEventDef::RoomSelfPlayerStopMove);
    GameMsg_C2S_Sprite_UseStarSkill msg;
    msg.m_nUsingStarSkill = static_cast<u8>(skillType);
    AppInterface::Requests<SpriteRequests>().SendMsgSpriteUseStarSkill(msg, {this, &ClientSpirit::OnUseStarSkillRes});
}

void ClientSpirit::OnUseStarSkillRes(const GameMsg_S2C_Sprite_UseStarSkillRes& reply)
{
    if (reply.m_nRes != ESpriteUseStarSkillRes::ESpriteUseStarSkillRes_Success) {
        Modules::UI::TellResult(TextOf(reply.m_nRes), Modules::UI::Tell::Tip);
        return FollowMountSkill(*this);
    }
    // The spirit may have left between the request and the reply.
    if (!LeadingSpirit())
        return;
    // The old skill has to be read before SetUseSkill replaces it, because the event carries both.
    const eSpiritSkillType old = LeadingSpirit()->GetUsedSkillType();
    LeadingSpirit()->SetUseSkill(static_cast<eSpiritSkillType>(reply.m_nUsingStarSkill));
    Messenger::Broadcast(Str_OnSelfUseSpiritSkill, old, LeadingSpirit()->GetUsedSkillType());
}

// Multiplies the count by the amount for one trigger, which depends on the level. The kind comes
// from spiritID, but the level is that of the leading spirit, or 1 when none leads. With a count
// of 3 and an f_CoinNum of 20 the result is 60 gold.
std::vector<RewardItemElem> ClientSpirit::GetCarrySkillRewardItem(u32 spiritID, u16 count) const
{
    const Row<Item_t_spirit> spirit = Config_t_spirit::Singleton().GetConfig(spiritID);
    const Row<Item_t_spirit_level> level =
        Config_t_spirit_level::Singleton().GetConfig(LeadingSpirit() ? LeadingSpirit()->curLevel : 1);
    // A missing row gives an empty list, while an unknown carry skill gives a list with one
    // default element at the end.
    if (!spirit || !level)
        return {};
    const Config_t_consume& consume = Config_t_consume::Singleton();
    switch (static_cast<eSpiritTakeSkillType>(spirit->f_PortabilitySkills)) {
    case eSpiritTakeSkillType::Gold: return {{consume.GetConsumeItemID(eConsumeItemType::Gold), count * level->f_CoinNum}};
    case eSpiritTakeSkillType::Exp: return {{consume.GetConsumeItemID(eConsumeItemType::Exp), count * level->f_ExpNum}};
    case eSpiritTakeSkillType::PowerPoint: return {{consume.GetConsumeItemID(eConsumeItemType::Apt), count * level->f_PowerNum}};
    case eSpiritTakeSkillType::Gift:
        return {{level->PresendItem().ItemID, count * static_cast<u32>(level->PresendItem().ItemCount)}};
    }
    return {RewardItemElem()};
}

// Returns the ids of the spirits that have chips, and not the ids of the chips.
std::vector<u32> ClientSpirit::AllSpiritChipsID()
{
    std::vector<u32> types;
    for (const Row<Item_t_spirit> spirit : SpiritsWithChips())
        types.push_back(spirit->f_SpiritID);
    return types;
}

bool ClientSpirit::IsChip(u32 itemID)
{
    return std::ranges::count(SpiritsWithChips(), itemID, &Item_t_spirit::f_SpiritChipID) != 0;
}

// Makes the items from the item table, so the list holds every kind there is, whether or not the
// player owns any.
ItemList ClientSpirit::AllSpiritExpItems()
{
    ItemList items;
    for (const Item_t_item& item : Config_t_item::Singleton().Array)
        if (item.f_Type1 == static_cast<u16>(Item_1stType::Expendable) &&
            item.f_Type2 == static_cast<u16>(ItemExpendable_2ndType::SpiritExp))
            items.push_back(ClientItemData::CreateItem(item.f_ItemID));
    return items;
}

u32 ClientSpirit::SatietyUpperLimit() { return Config_t_system_config::Number<u32>(SystemSetting::kSatietyLimit)(); }
u32 ClientSpirit::GoldOfExpConsume() { return Config_t_system_config::Number<u32>(SystemSetting::kSpiritExpPrice)(); }

Row<Item_t_spirit_level> ClientSpirit::MaxLevelConfig()
{
    const Rows<Item_t_spirit_level>& levels = Config_t_spirit_level::Singleton().KeyedRows();
    // The table is tested for emptiness first, because max needs at least one element.
    return levels.empty() ? Row<Item_t_spirit_level>() : std::ranges::max(levels, {}, &Item_t_spirit_level::f_RoleLevel);
}

// Gathers the other owned spirits with the same stars and the same group, without the leading one.
// The given spirit must have a config row, since its group is read without a test; CanEvolve makes
// sure of that before it calls.
std::vector<Shared<ClientSpiritData>> EvolutionMaterialsFor(const ClientSpiritData& spirit)
{
    std::vector<Shared<ClientSpiritData>> materials;
    const auto& owned = ClientSpirit::Singleton().GetAllOwnedSpiritList();
    std::ranges::copy_if(owned, std::back_inserter(materials), [&](const Shared<ClientSpiritData>& other) {
        return other->singleID != spirit.singleID && other->CurrentState != eSpiritState::Leading && other->Config() &&
               other->StarLevel() == spirit.StarLevel() && other->Config()->f_Group == spirit.Config()->f_Group;
    });
    return materials;
}

bool ClientSpirit::CanEvolve(const Shared<ClientSpiritData>& spirit) const
{
    // A null spirit and a spirit without a row both end up as a null row, so one test below covers
    // the two.
    const Row<Item_t_spirit> row = spirit ? spirit->Config() : Row<Item_t_spirit>();
    // The order matters: the row is tested before its fields are read and before the materials are
    // searched. A next star of 0 means that there is no further stage.
    return row && spirit->CurrentState != eSpiritState::Unowned && row->f_NextStarID != 0 &&
           spirit->curLevel >= row->f_SpiritLevel && EvolutionMaterialsFor(*spirit).size() >= kEvolutionMaterials;
}

bool ClientSpirit::CanSummonAnySpirit() const
{
    return std::ranges::any_of(SpiritsWithChips(), [](Row<Item_t_spirit> spirit) {
        // Holding exactly the price is enough: with a price of 30, 30 chips count and 29 do not.
        return ClientItem::Singleton().GetItemAllCount(spirit->f_SpiritChipID) >= spirit->f_ConsumeNum;
    });
}

bool ClientSpirit::CanEvolutionAnySpirit() const
{
    // Each spirit that passes the tests of its own row goes through the whole list for materials,
    // so the cost grows with the square of the spirits.
    return std::ranges::any_of(m_allSpiritList, [this](const Shared<ClientSpiritData>& spirit) { return CanEvolve(spirit); });
}

bool ClientSpirit::ShowRedPoint_Spirit() const
{
    // One reason is enough for the dot, and the later checks run only if the earlier ones fail.
    return CanSummonAnySpirit() || CanEvolutionAnySpirit() || AnyArrayDeploymentCanStart();
}

} // namespace ClientData
