/*
 * Keeps each player's spirits and carries out what happens to them: summoning, carrying, naming,
 * feeding, levelling and evolving. A change is written to the player's stored list and then sent
 * to that player's client. What others can see of the carried spirit goes to the room as a
 * separate message. The carried spirit also works by itself: it raises the results of dance
 * rounds, and once a minute it eats and may find something. Finds are merely counted until the
 * player asks for the reward.
 */
#include "world/areas/pets/spirits/Spirits.h"

#include <set>

#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/core/time/Spans.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/bag/ItemKinds.h"
#include "client/role/spirits/SpiritGrowth.h"
#include "engine/base/Letters.h"
#include "world/areas/dance/round/DanceRounds.h"
#include "world/areas/room/model/Rooms.h"

namespace World {

namespace {

// kGone is not a state that a stored spirit has. It marks the copies that tell the client which
// spirits to drop after an evolution.
constexpr u8 kGone = 0, kResting = static_cast<u8>(eSpiritState::Rest), kCarried = static_cast<u8>(eSpiritState::Leading);
constexpr i64 kSecondsBetweenNames = 60;

struct SpiritHome {
    std::vector<SpriteBase> m_spirits;
    // It only counts up, so the ID of a spirit that was used up doesn't come back for another one.
    u32 m_lastId = 0;
    // One waiting time for the player, shared by all the spirits.
    i64 m_canRenameAt = 0;
    u8 m_skill = 0; // The full skill of the carried spirit that is in use.
    u16 m_finds = 0; // How often the carried spirit has found something since the player last looked.
    FIELDS(m_spirits, m_lastId, m_canRenameAt, m_skill, m_finds)
};

// The pointer leads into the stored vector. Adding or erasing a spirit can make it invalid, so
// look it up again afterwards.
SpriteBase* SpiritOf(Player& player, std::string_view id)
{
    std::vector<SpriteBase>& spirits = player.State<SpiritHome>().m_spirits;
    const auto found = std::ranges::find(spirits, id, &SpriteBase::m_strID);
    return found == spirits.end() ? nullptr : &*found;
}

// Takes copies of the spirits that changed, in the state they have at the moment of the call.
// Later changes need another call.
void Sync(Player& player, std::vector<SpriteBase> changed)
{
    GameMsg_S2C_Sprite_SyncSelfSprites sync;
    sync.m_vectSprites = std::move(changed);
    player.Send(sync);
}

} // namespace

AREA(Spirits)

void Spirits::Start()
{
    Handle<GameMsg_C2S_Sprite_Summon, GameMsg_C2S_Sprite_ChangeCarried, GameMsg_C2S_Sprite_ChangeName, GameMsg_C2S_Sprite_Feeding,
        GameMsg_C2S_Sprite_LevelUp, GameMsg_C2S_Sprite_Evolve, GameMsg_C2S_Sprite_UseStarSkill,
        GameMsg_C2S_Sprite_GetCarrySkillReward>(this);
    // Without a carried spirit the fields of the description stay untouched.
    Get<Rooms>().m_describers.push_back([](Player& player, RoomPlayerInfo& info) {
        if (const SpriteBase* spirit = Carried(player)) {
            info.m_nSpriteTypeID = spirit->m_nTypeID;
            info.m_strSpriteName = spirit->m_strName;
            info.m_nUsingStarSkill = player.State<SpiritHome>().m_skill;
        }
    });
    Get<DanceRounds>().m_onResults.push_back([this](GameRoom& room, std::vector<DancingResult>& results) {
        EachOf(results, [&](DancingResult& result) {
            // Results are passed over outside a waiting room, and also when the dancer can't be
            // found.
            if (Player* dancer = room.IsWaitingRoom() ? FindPlayer(result.m_nRoleID) : nullptr)
                AddGain(*dancer, result);
        });
    });
}

/// A veteran has a spirit of every kind, and material for an evolution. A newcomer has one that rests.
void Spirits::Prepare(Player& player, Preset preset)
{
    const Rows<Item_t_spirit> firstStars =
        Table<Config_t_spirit>().RowsWhere([](const Item_t_spirit& spirit) { return spirit.f_SpiritStar == 1; });
    // The player's ID picks the kind, so the choice is the same at every run. With 5 kinds, player
    // 12 gets index 12 % 5 = 2. The table must have at least one first star, or the remainder
    // can't be taken.
    const std::size_t luck = player.Id() % firstStars.size();
    if (preset == Preset::New) {
        Add(player, firstStars.back()->f_SpiritID);
        return;
    }
    if (preset == Preset::Resident) {
        // Residents with an even ID carry a spirit of level 3, the others get none.
        if (player.Id() % 2 == 0)
            Carry(player, Add(player, firstStars[luck]->f_SpiritID, 3).m_strID);
        return;
    }
    constexpr u16 kLevels[] = {3, 12, 24}; // By the star.
    std::string favourite;
    for (std::size_t kind = 0; kind < firstStars.size(); ++kind) {
        u32 type = firstStars[kind]->f_SpiritID;
        // The kinds take turns in how far they have evolved. Index 4 gives 4 % 3 = 1, so that
        // spirit climbs one star and has level 12.
        for (std::size_t star = 0; star < kind % 3; ++star)
            type = Table<Config_t_spirit>().GetConfig(type)->f_NextStarID;
        const SpriteBase& spirit = Add(player, type, kLevels[kind % 3]);
        // The ID is copied, because the reference from Add may not survive the next Add.
        if (kind == 2) // The first kind that has all its stars.
            favourite = spirit.m_strID;
    }
    // The kind at index 0 stayed at its first star, so these copies have the same type as the
    // spirit they are meant for, as an evolution demands.
    for (std::size_t i = 0; i < kEvolutionMaterials; ++i)
        Add(player, firstStars[0]->f_SpiritID);
    // The front spirit is raised to the level that its evolution asks for. The experience must be
    // raised with it, since level and experience are handed on together when it grows.
    player.State<SpiritHome>().m_spirits.front().m_nLevel = static_cast<u16>(firstStars[0]->f_SpiritLevel);
    player.State<SpiritHome>().m_spirits.front().m_nExp =
        Table<Config_t_spirit_level>().GetConfig(firstStars[0]->f_SpiritLevel)->f_RoleExp;
    // With fewer than three kinds the favourite stays empty, and Carry then leaves every spirit at
    // rest.
    Carry(player, favourite);
}

/// No skill outlasts a login or a change of the line: the player's client begins without one.
void Spirits::OnEnter(Player& player)
{
    player.State<SpiritHome>().m_skill = 0;
    // Here the client gets the full list. Later messages hold just the spirits that changed.
    Sync(player, Of(player));
}

void Spirits::DescribeProfile(Player& player, COtherRoleInfo& profile)
{
    profile.m_SpriteList = Of(player);
    profile.m_nUsingStarSkill = player.State<SpiritHome>().m_skill;
}

const std::vector<SpriteBase>& Spirits::Of(Player& player) { return player.State<SpiritHome>().m_spirits; }
const SpriteBase* Spirits::Find(Player& player, std::string_view id) { return SpiritOf(player, id); }

// Returns null when every spirit rests. Carry sees to it that no more than one is carried, so the
// first match is the right one.
const SpriteBase* Spirits::Carried(Player& player)
{
    const auto found = std::ranges::find(Of(player), kCarried, &SpriteBase::m_nState);
    return found == Of(player).end() ? nullptr : &*found;
}

const SpriteBase& Spirits::Add(Player& player, u32 type, u16 level)
{
    SpiritHome& home = player.State<SpiritHome>();
    SpriteBase& spirit = home.m_spirits.emplace_back();
    // The player's ID is part of it, so spirits of different players don't clash. The third spirit
    // of player 7 is "7-3".
    spirit.m_strID = std::to_string(player.Id()) + "-" + std::to_string(++home.m_lastId);
    spirit.m_nTypeID = type;
    spirit.m_nState = kResting;
    spirit.m_nLevel = level;
    // Experience starts at the value of the given level, so that both fit together from the start.
    spirit.m_nExp = Table<Config_t_spirit_level>().GetConfig(level)->f_RoleExp;
    spirit.m_nSatiety = 60;
    Sync(player, {spirit});
    // The reference is good until the next spirit is added or removed.
    return spirit;
}

GameMsg_S2C_Sprite_SummonRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_Summon& request)
{
    using enum ESpriteSummonRes;
    const Row<Item_t_spirit> spirit = Table<Config_t_spirit>().GetConfig(request.m_nTypeID);
    // A type without a chip item can't be summoned, and the answer is the same as for an unknown
    // type.
    Require(spirit && spirit->f_SpiritChipID != 0, ESpriteSummonRes_NotFoundType);
    Require(player.Count(spirit->f_SpiritChipID) >= spirit->f_ConsumeNum, ESpriteSummonRes_NotEnoughItem);
    player.Take(spirit->f_SpiritChipID, spirit->f_ConsumeNum);
    Add(player, request.m_nTypeID);
    return {};
}

// ---- Company

GameMsg_S2C_Sprite_ChangeCarriedRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_ChangeCarried& request)
{
    // An empty ID is allowed and means that no spirit is carried any more.
    Require(request.m_strReplaceID.empty() || Find(player, request.m_strReplaceID),
        ESpriteChangeCarriedRes::ESpriteChangeCarriedRes_NotFoundSprite);
    Carry(player, request.m_strReplaceID);
    TellRoom(player);
    return {};
}

// Gives every spirit its state anew, so the former companion goes to rest in the same pass. An ID
// that matches none puts them all to rest. The room is not told here, that is left to the caller.
void Spirits::Carry(Player& player, std::string_view id)
{
    std::vector<SpriteBase> changed;
    for (SpriteBase& spirit : player.State<SpiritHome>().m_spirits) {
        const u8 state = spirit.m_strID == id ? kCarried : kResting;
        // The exchange writes the new state and returns the old one, so only real changes are
        // sent. Changing from one spirit to another sends two, naming the same one again sends
        // none.
        if (std::exchange(spirit.m_nState, state) != state)
            changed.push_back(spirit);
    }
    // The skill belongs to the spirit that was carried, so it can't stay in use for the next one.
    player.State<SpiritHome>().m_skill = 0;
    Sync(player, std::move(changed));
}

/// The player's own client knows already.
void Spirits::TellRoom(Player& player)
{
    GameRoom* room = Get<Rooms>().Of(player);
    if (!room)
        return;
    GameMsg_S2C_SyncSpriteInfo change;
    change.m_nRoleId = player.Id();
    // With no spirit carried, the type and the name keep their defaults, and the message still
    // goes out so that the others hear of the change.
    if (const SpriteBase* spirit = Carried(player)) {
        change.m_nTypeID = spirit->m_nTypeID;
        change.m_strSpriteName = spirit->m_strName;
    }
    room->Send(change, &player);
}

GameMsg_S2C_Sprite_ChangeNameRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_ChangeName& request)
{
    using enum ESpriteChangeNameRes;
    SpriteBase* spirit = SpiritOf(player, request.m_strSpriteID);
    Require(spirit != nullptr, ESpriteChangeNameRes_NotFoundSprite);
    Require(IsSeen(request.m_strName), ESpriteChangeNameRes_EmptyName);
    i64& canRenameAt = player.State<SpiritHome>().m_canRenameAt;
    Require(Now() >= canRenameAt, ESpriteChangeNameRes_InCD);
    // Set after the last check, so a refused name doesn't start the wait. A change at second 1000
    // allows the next one at 1060, for whichever spirit.
    canRenameAt = Now() + kSecondsBetweenNames;
    spirit->m_strName = request.m_strName;
    Sync(player, {*spirit});
    // The others in the room know of the carried spirit alone, so a new name for a resting one
    // doesn't concern them.
    if (spirit->m_nState == kCarried)
        TellRoom(player);
    return {};
}

GameMsg_S2C_Sprite_UseStarSkillRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_UseStarSkill& request)
{
    using enum ESpriteUseStarSkillRes;
    const SpriteBase* spirit = Carried(player);
    Require(spirit != nullptr, ESpriteUseStarSkillRes_NotCarrySprite);
    const u8 inUse = player.State<SpiritHome>().m_skill;
    // Skill 0 means to stop the one in use, which needs neither a star nor an entry in the list.
    if (request.m_nUsingStarSkill == 0) {
        Require(inUse != 0, ESpriteUseStarSkillRes_NotUsing);
    } else {
        const Item_t_spirit& row = *Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID);
        Require(row.f_SpiritStar == 3, ESpriteUseStarSkillRes_NotEnoughStarLevel);
        // The row lists the skills of this type, and one that isn't among them is refused.
        Require(std::ranges::count(TableText::ParseUIntArray(row.f_SkillType), request.m_nUsingStarSkill) != 0,
            ESpriteUseStarSkillRes_NoStarSkill);
        Require(inUse != request.m_nUsingStarSkill, ESpriteUseStarSkillRes_IsUsing);
    }
    UseSkill(player, request.m_nUsingStarSkill);
    GameMsg_S2C_Sprite_UseStarSkillRes reply;
    reply.m_nUsingStarSkill = request.m_nUsingStarSkill;
    return reply;
}

// Stores the skill and tells the others in the room. The player is left out, as the reply already
// carries the skill. The checks are up to the caller.
void Spirits::UseSkill(Player& player, u8 skill)
{
    player.State<SpiritHome>().m_skill = skill;
    GameMsg_S2C_SyncSpriteStarSkill change;
    change.m_nRoleID = player.Id();
    change.m_nUsingStarSkill = skill;
    if (GameRoom* room = Get<Rooms>().Of(player))
        room->Send(change, &player);
}

// ---- Growth

GameMsg_S2C_Sprite_FeedingRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_Feeding& request)
{
    using enum ESpriteFeedingRes;
    SpriteBase* spirit = SpiritOf(player, request.m_strSpriteID);
    Require(spirit != nullptr, ESpriteFeedingRes_NotFoundSprite);
    const Row<Item_t_item> food = Table<Config_t_item>().GetConfig(request.m_nItemType);
    // The kind of the item is checked before the amount, so a player can't feed something that
    // isn't spirit food.
    Require(food && food->f_Type1 == static_cast<u16>(Item_1stType::Expendable) &&
                food->f_Type2 == static_cast<u16>(ItemExpendable_2ndType::SpiritFood),
        ESpriteFeedingRes_InvalidItem);
    const u32 limit = ParseOrZero<u32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kSatietyLimit)->f_value);
    // A full spirit is refused before the food is taken, so none is wasted on it.
    Require(spirit->m_nSatiety < limit, ESpriteFeedingRes_MaxSatiety);
    Require(player.Count(food->f_ItemID) != 0, ESpriteFeedingRes_NotEnoughItem);
    player.Take(food->f_ItemID);
    // What goes beyond the limit is lost: with a limit of 100, a spirit at 90 that eats food worth
    // 30 ends at 100.
    spirit->m_nSatiety = static_cast<u16>(std::min(limit, spirit->m_nSatiety + food->f_Assignment));
    Sync(player, {*spirit});
    return {};
}

GameMsg_S2C_Sprite_LevelUpRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_LevelUp& request)
{
    using enum ESpriteLevelUpRes;
    SpriteBase* spirit = SpiritOf(player, request.m_strSpriteID);
    Require(spirit != nullptr, ESpriteLevelUpRes_NotFoundSprite);
    Require(!request.m_listItem.empty(), ESpriteLevelUpRes_NoItem);
    u64 exp = 0;
    // This pass only checks and adds up. Nothing is taken until the gain and its price in gold are
    // known.
    for (const RewardItemElem& item : request.m_listItem) {
        const Row<Item_t_item> row = Table<Config_t_item>().GetConfig(item.m_nItemID);
        Require(row && row->f_Type1 == static_cast<u16>(Item_1stType::Expendable) &&
                    row->f_Type2 == static_cast<u16>(ItemExpendable_2ndType::SpiritExp),
            ESpriteLevelUpRes_InvalidItem);
        Require(player.Count(item.m_nItemID) >= item.m_nCount, ESpriteLevelUpRes_NotEnoughItem);
        // Multiplied in 64 bits, so that a large count can't overflow.
        exp += u64(row->f_Assignment) * item.m_nCount;
    }
    const SpiritGrowth growth = SpiritGrowth::Of(spirit->m_nLevel, spirit->m_nExp, exp, Table<Config_t_spirit_level>(),
        ParseOrZero<u32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kSpiritExpPrice)->f_value));
    // When the experience wouldn't rise, the spirit can't grow further, and the items are kept.
    // Items with a count of 0 end here as well.
    Require(growth.m_exp > spirit->m_nExp, ESpriteLevelUpRes_MaxLevel);
    Require(player.Count(eConsumeItemType::Gold) >= growth.m_price, ESpriteLevelUpRes_NotEnoughGold);
    // The items and the gold go after the last check and before the spirit changes.
    player.Take(request.m_listItem);
    player.Pay(eConsumeItemType::Gold, growth.m_price);
    spirit->m_nExp = growth.m_exp;
    spirit->m_nLevel = static_cast<u16>(growth.m_level);
    Sync(player, {*spirit});
    return {};
}

GameMsg_S2C_Sprite_EvolveRes Spirits::On(Player& player, const GameMsg_C2S_Sprite_Evolve& request)
{
    using enum ESpriteEvolveRes;
    SpriteBase* spirit = SpiritOf(player, request.m_strSpriteID);
    Require(spirit != nullptr, ESpriteEvolveRes_NotFoundSprite);
    const Item_t_spirit& row = *Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID);
    Require(row.f_NextStarID != 0, ESpriteEvolveRes_MaxStarLevel);
    Require(spirit->m_nLevel >= row.f_SpiritLevel, ESpriteEvolveRes_NoEnoughLevel);
    const std::set<std::string> materials(request.m_listOtherSprites.begin(), request.m_listOtherSprites.end());
    // The set drops repeated IDs. Comparing both sizes refuses a list that names one spirit twice
    // as well as one that is too long.
    Require(materials.size() == kEvolutionMaterials && request.m_listOtherSprites.size() == kEvolutionMaterials,
        ESpriteEvolveRes_NotEnoughMaterial);
    for (const std::string& id : materials) {
        const SpriteBase* material = Find(player, id);
        // The type includes the star, so materials must be of the same kind and star as the spirit
        // itself. Their level doesn't matter. The spirit can't be its own material, and the
        // carried one can't be used up.
        Require(material && material != spirit && material->m_nTypeID == spirit->m_nTypeID && material->m_nState != kCarried,
            ESpriteEvolveRes_WrongMaterial);
    }
    // The first number is the currency, the second the amount. A row with fewer than two numbers
    // makes the evolution free.
    const std::vector<u32> price = TableText::ParseUIntArray(row.f_EvolvedPrice);
    if (price.size() >= 2)
        player.Pay(static_cast<MallCurrencyType>(price[0]), price[1]);

    // From here on the spirits change, so the payment must be through. ID, name, level and
    // experience stay as they were.
    spirit->m_nTypeID = row.f_NextStarID;
    std::vector<SpriteBase> changed{*spirit};
    // The materials are copied and marked while they can still be found, which is why this comes
    // before the erasing.
    for (const std::string& id : materials)
        changed.emplace_back(*Find(player, id)).m_nState = kGone;
    std::erase_if(player.State<SpiritHome>().m_spirits, [&](const SpriteBase& one) { return materials.contains(one.m_strID); });
    Sync(player, std::move(changed));
    // Compared by ID, because erasing moves the spirits in the vector and the pointer from above
    // may now lead to another one.
    if (const SpriteBase* carried = Carried(player); carried && carried->m_strID == request.m_strSpriteID)
        TellRoom(player);
    GameMsg_S2C_Sprite_EvolveRes reply;
    reply.m_listOtherSprites = request.m_listOtherSprites;
    return reply;
}

// ---- What a carried spirit finds

/// It adds a share to the gold or the experience of a round, within the day's limit.
void Spirits::AddGain(Player& player, DancingResult& result)
{
    constexpr u32 kWhole = 10'000;
    const SpriteBase* spirit = Carried(player);
    if (!spirit)
        return;
    const auto add = [&](u32& today, u32 share, u32 cap) {
        const u32 limit = ParseOrZero<u32>(Table<Config_t_system_config>().GetConfig(cap)->f_value);
        // The inner minimum keeps the subtraction from going below zero. With a limit of 1000 and
        // 950 gained today, a share of 80 is cut to 50. At 1200 gained nothing is left to add.
        const u32 gain = std::min(share, limit - std::min(limit, today));
        today += gain;
        return gain;
    };
    DailyDanceGains& today = player.State<DailyDanceGains>();
    const Item_t_spirit_level& level = *Table<Config_t_spirit_level>().GetConfig(spirit->m_nLevel);
    // The type decides between the two: 0 adds to the gold, another value to the experience.
    if (Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID)->f_GainSkill == 0) {
        const u32 gold =
            add(today.m_gold, static_cast<u32>(result.m_nGold) * level.f_CoinGain / kWhole, SystemSetting::kDailyGold);
        result.m_nGold += static_cast<i32>(gold);
        result.m_nDailyGold = today.m_gold;
        // Just the share is given here. The result is raised by the same amount, so what it shows
        // fits what the player gets.
        player.Give(eConsumeItemType::Gold, gold);
    } else {
        const u32 exp = add(today.m_exp, result.m_nExp * level.f_ExpGain / kWhole, SystemSetting::kDailyExp);
        result.m_nExp += exp;
        result.m_nDailyExp = today.m_exp;
        player.Give(eConsumeItemType::Exp, exp);
    }
}

void Spirits::Step()
{
    if (Now() < m_nextMinute)
        return;
    // An old value of 0 marks the first pass, which only sets the time, so no spirit eats right
    // after the start. The next minute counts from now, so a late step isn't made up for by
    // several at once.
    const bool isFirst = std::exchange(m_nextMinute, Now() + kMinute) == 0;
    if (!isFirst)
        EachPerson([this](Player& player) { Forage(player); });
}

// One minute of the carried spirit: it eats from its satiety, then may find something. A hungry
// one with satiety 0 does neither.
void Spirits::Forage(Player& player)
{
    constexpr u32 kCertain = 10'000;
    const SpriteBase* carried = Carried(player);
    // Carried gives a pointer that can't be written through, so the spirit is looked up again by
    // its ID.
    SpriteBase* spirit = carried ? SpiritOf(player, carried->m_strID) : nullptr;
    if (!spirit || spirit->m_nSatiety == 0)
        return;
    const Item_t_spirit_level& level = *Table<Config_t_spirit_level>().GetConfig(spirit->m_nLevel);
    // Takes no more than there is, as the unsigned value would wrap around: satiety 3 with a use
    // of 5 ends at 0. The spirit still gets its chance in that minute.
    spirit->m_nSatiety -= static_cast<u16>(std::min<u32>(spirit->m_nSatiety, level.f_ConsumeSatiety));
    Sync(player, {*spirit});
    // The order must follow the numbers of f_PortabilitySkills: 0 coins, 1 experience, 2 power, 3
    // a present.
    const u32 chances[] = {level.f_SkillCoin, level.f_SkillExp, level.f_SkillPower, level.f_SkillPresent};
    const u8 skill = Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID)->f_PortabilitySkills;
    // The range is checked first, so a skill without a chance in the list finds nothing and isn't
    // used as an index.
    if (skill >= std::size(chances) || Roll(kCertain) >= chances[skill])
        return;
    // Nothing is given yet. The reward is worked out at pickup.
    ++player.State<SpiritHome>().m_finds;
    player.Send(GameMsg_S2C_Sprite_CarrySkillTrigger());
}

std::optional<GameMsg_S2C_Sprite_GetCarrySkillRewardRes> Spirits::On(
    Player& player, const GameMsg_C2S_Sprite_GetCarrySkillReward&)
{
    // The counter is emptied as it is read, so asking again brings nothing more for the same
    // finds.
    const u16 finds = std::exchange(player.State<SpiritHome>().m_finds, u16{0});
    const SpriteBase* spirit = Carried(player);
    // Without a spirit or a find there is no reply at all.
    if (!spirit || finds == 0)
        return {};
    // The spirit carried now and its present level set the worth of every find. With 3 finds and
    // 50 coins for each, the player gets 150 gold.
    const Item_t_spirit_level& level = *Table<Config_t_spirit_level>().GetConfig(spirit->m_nLevel);
    switch (static_cast<eSpiritTakeSkillType>(Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID)->f_PortabilitySkills)) {
    case eSpiritTakeSkillType::Gold: player.Give(eConsumeItemType::Gold, u64(finds) * level.f_CoinNum); break;
    case eSpiritTakeSkillType::Exp: player.Give(eConsumeItemType::Exp, u64(finds) * level.f_ExpNum); break;
    case eSpiritTakeSkillType::PowerPoint: player.Give(eConsumeItemType::Apt, u64(finds) * level.f_PowerNum); break;
    case eSpiritTakeSkillType::Gift:
        player.Give(level.PresendItem().ItemID, u64(finds) * static_cast<u64>(level.PresendItem().ItemCount));
        break;
    }
    GameMsg_S2C_Sprite_GetCarrySkillRewardRes reply;
    reply.m_nSpriteTypeID = spirit->m_nTypeID;
    reply.m_nTirggerCount = finds;
    return reply;
}

} // namespace World
