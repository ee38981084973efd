/*
 * Keeps wild spirits in the spirit rooms and runs games for catching them. Each room's Meadow
 * holds its spirits by point, and Populate refills it at intervals. A catch request costs a ball,
 * marks the spirit as fought over and starts a fresh Catching for the player, which the game
 * handlers then check and update. The hunt ends in Release, on the client's word or when the
 * player leaves, and the spirit is removed whether or not anything was won. Charge, Drop and
 * GiveChips do the paying and giving for the games.
 */
#include "world/areas/pets/spirits/SpiritHunt.h"

#include "client/config/RowParts.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/role/record/GemPayment.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/DemoWorld.h"
#include "world/core/PayInPoints.h"

namespace World {

namespace {

constexpr u16 kPoints = 12; // The stage has so many places for them.
constexpr u32 kPaidTries = 3;

/// The wild spirits of one room, by their points.
struct Meadow {
    std::map<u16, SpriteRefreshPoint> m_spirits;
    // Populate does nothing before this time. Zero lets a new room be filled at the first call
    // within a refresh hour.
    i64 m_nextSpirits = 0;
};

// Returns one of its arguments by reference, so both must outlive the use of the result.
template <class T>
const T& OfSex(const Player& player, const T& male, const T& female)
{
    return player.Sex() == Sex_Type::Boy ? male : female;
}

/// Requires that the player is catching a spirit in this game.
template <class Code>
Catching& HuntOf(Player& player, ESpriteCatchMode mode, Code notCatching, Code wrongMode)
{
    Catching& hunt = player.State<Catching>();
    Require(hunt.m_isOn, notCatching);
    Require(hunt.m_mode == mode, wrongMode);
    return hunt;
}

} // namespace

AREA(SpiritHunt)

void SpiritHunt::Start()
{
    Handle<GameMsg_C2S_Sprite_Catch, GameMsg_C2S_Sprite_DoSlotMachine, GameMsg_C2S_Sprite_DoSportsMeeting,
        GameMsg_C2S_Sprite_SportsBetting, GameMsg_C2S_Sprite_DestinyRandom, GameMsg_C2S_Sprite_DestinyOpenBox,
        GameMsg_C2S_Sprite_ChallengeWitch, GameMsg_C2S_Sprite_ChallengeWitchResult, GameMsg_C2S_Sprite_EndCatching>(this);
    Get<Rooms>().m_onJoined.push_back([this](GameRoom& room, Player& player) {
        if (room.m_type != ERoomType::SpriteRoom)
            return;
        Populate(room);
        GameMsg_S2C_SyncSpriteRefreshPoint all;
        // Populate sends only new arrivals, so whoever joins gets the whole map, with the spirits
        // that were there before.
        for (const auto& [point, spirit] : room.State<Meadow>().m_spirits)
            all.m_mapPoints.Set(point, spirit);
        player.Send(all);
    });
    // A player who leaves without ending the catch would otherwise keep the point occupied by a
    // spirit that no one can catch.
    Get<Rooms>().m_onLeaving.push_back([this](GameRoom&, Player& player) { Release(player); });
}

void SpiritHunt::Prepare(Player& player, Preset preset)
{
    if (preset == Preset::New)
        player.Give(eConsumeItemType::SpriteBall, 3);
}

// May follow the release on leaving the room; the second call then finds m_isOn false and does
// nothing.
void SpiritHunt::OnLeave(Player& player) { Release(player); }

// ---- The spirits

void SpiritHunt::Step()
{
    // Rooms without people are passed over; they are filled when somebody joins.
    for (GameRoom& room : Get<Rooms>().All())
        if (room.m_type == ERoomType::SpriteRoom && room.HasPerson())
            Populate(room);
}

/// Fills the free points whenever the present hour's interval is over. Neighbouring points have different games.
void SpiritHunt::Populate(GameRoom& room)
{
    Meadow& meadow = room.State<Meadow>();
    if (Now() < meadow.m_nextSpirits)
        return;
    const DateTime time = GetWorld().DateNow();
    const Rows<Item_t_spirit_refresh> hours = Table<Config_t_spirit_refresh>().RowsWhere(
        [&](const Item_t_spirit_refresh& row) { return DayTimes(row.f_RefreshStartTime, row.f_RefreshEndTime).Contains(time); });
    // Outside the hours of the table m_nextSpirits stays as it is, so the next call looks again.
    if (hours.empty())
        return;
    const Item_t_spirit_refresh& hour = *hours.front();
    // The wait starts anew even if no point is free, so a spirit released soon after is not
    // replaced until the interval is over.
    meadow.m_nextSpirits = Now() + hour.f_RefreshInterval;
    const std::vector<u32> kinds = TableText::ParseUIntArray(hour.f_RefreshSpirit);
    GameMsg_S2C_SyncSpriteRefreshPoint arrivals;
    // Low points fill first, up to the hour's number of spirits: if that is 8 and points 0 to 5
    // are taken, 6 and 7 are filled.
    for (u16 point = 0; point < kPoints && meadow.m_spirits.size() < hour.f_RefreshPointNum; ++point) {
        if (meadow.m_spirits.contains(point))
            continue;
        SpriteRefreshPoint& spirit = meadow.m_spirits[point];
        spirit.m_nSpriteID = kinds.at(Roll(static_cast<u32>(kinds.size())));
        // The point alone decides the game, so a point offers the same one each time it is
        // refilled.
        spirit.m_nCatchMode = static_cast<ESpriteCatchMode>(point % static_cast<u16>(ESpriteCatchMode::ESpriteCatchMode_Max));
        arrivals.m_mapPoints.Set(point, spirit);
    }
    room.Send(arrivals);
}

GameMsg_S2C_Sprite_CatchRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_Catch& request)
{
    using enum ESpriteCatchRes;
    GameRoom& room = Get<Rooms>().Require(player, ESpriteCatchRes_NotInSpriteRoom);
    Require(room.m_type == ERoomType::SpriteRoom, ESpriteCatchRes_NotInSpriteRoom);
    std::map<u16, SpriteRefreshPoint>& spirits = room.State<Meadow>().m_spirits;
    Require(spirits.contains(request.m_nPoint), ESpriteCatchRes_NoRefreshPoint);
    SpriteRefreshPoint& spirit = spirits.at(request.m_nPoint);
    Require(!spirit.m_bFighting, ESpriteCatchRes_InFighting);
    Require(!player.State<Catching>().m_isOn, ESpriteCatchRes_InCatching);
    Require(player.Count(eConsumeItemType::SpriteBall) > 0, ESpriteCatchRes_NoItem);
    // Paid only after every check has passed, so a refused catch costs no ball.
    player.Pay(eConsumeItemType::SpriteBall, 1);
    spirit.m_bFighting = true;
    // Assigning the whole state clears the tries, boxes, duels and hit points of the last hunt and
    // sets the stake back to 1.
    player.State<Catching>() = {.m_isOn = true,
        .m_room = room.m_id,
        .m_point = request.m_nPoint,
        .m_spirit = spirit.m_nSpriteID,
        .m_mode = spirit.m_nCatchMode};
    GameMsg_S2C_SyncSpriteRefreshPointState news;
    news.m_nPoint = request.m_nPoint;
    news.m_nState = ESpriteRefreshPointState::ESpriteRefreshPointState_Fighting;
    room.Send(news);
    return {};
}

void SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_EndCatching&) { Release(player); }

/// Whatever came of it, the spirit has gone away.
void SpiritHunt::Release(Player& player)
{
    Catching& hunt = player.State<Catching>();
    // Clearing the flag makes a second release do nothing, while the room and point stay readable
    // for the lines below.
    if (!std::exchange(hunt.m_isOn, false))
        return;
    GameRoom* room = Get<Rooms>().Find(hunt.m_room);
    // No news goes out if the room has closed or the point is already empty. Erasing the entry
    // frees the point for Populate.
    if (!room || room->State<Meadow>().m_spirits.erase(hunt.m_point) == 0)
        return;
    GameMsg_S2C_SyncSpriteRefreshPointState news;
    news.m_nPoint = hunt.m_point;
    news.m_nState = ESpriteRefreshPointState::ESpriteRefreshPointState_Destroy;
    room->Send(news);
}

/// Now and then a resident catches a spirit, unless hardly any are left.
void SpiritHunt::Drive(Player& resident)
{
    constexpr std::size_t kLeftForPeople = 5;
    constexpr double kSecondsOfCatching = 20;
    GameRoom* room = Get<Rooms>().Of(resident);
    if (!room || room->m_type != ERoomType::SpriteRoom || Now() < m_nextRival || Roll(120) != 0)
        return;
    const auto& spirits = room->State<Meadow>().m_spirits;
    // With six spirits a resident may take one, as five then remain; with five or fewer it leaves
    // them alone.
    if (spirits.size() <= kLeftForPeople)
        return;
    resident.Give(eConsumeItemType::SpriteBall, 1);
    GameMsg_C2S_Sprite_Catch request;
    request.m_nPoint = std::next(spirits.begin(), Roll(static_cast<u32>(spirits.size())))->first;
    // The resident plays none of the games; the release alone takes the spirit away after 20
    // seconds.
    if (resident.Ask(request))
        Later(kSecondsOfCatching, [this, &resident] { Release(resident); });
}

// ---- Prices and gains

bool SpiritHunt::Charge(Player& player, SundryType type, u32 place)
{
    const Row<Item_t_sundry> prices = Table<Config_t_sundry>().GetConfig(type);
    const std::vector<u32> list = TableText::ParseUIntArray(prices->f_Value);
    // Past the end of the list the last price holds: with prices 10 and 20, places 0, 1 and 2 cost
    // 10, 20 and 20. An empty list makes at() throw.
    const u64 price = list.at(std::min<std::size_t>(place, list.size() - 1));
    if (prices->f_CurrencyType != MallCurrencyType::MallCurrencyType_Pt) {
        Require(prices->f_CurrencyType == MallCurrencyType::MallCurrencyType_Gem);
        if (player.Count(eConsumeItemType::Gem) < price)
            return false;
        player.Pay(eConsumeItemType::Gem, price);
        return true;
    }
    const u64 points = player.Count(eConsumeItemType::Pt);
    // Asked before anything is paid: the points on hand count first, and the gems must cover what
    // is missing.
    if (player.Count(eConsumeItemType::Gem) < GemPayment::Of(price, points, kFeaturePointsPerGem).m_gems)
        return false;
    PayInPoints(player, price, kFeaturePointsPerGem);
    return true;
}

std::vector<RewardItemElem> SpiritHunt::Drop(Player& player, u32 drop, u32 times)
{
    RewardItemElem gift = RollDrop(drop);
    // One roll, multiplied: a gift of 2 with times 3 becomes 6 of the same thing, not three
    // different gifts.
    gift.m_nCount *= times;
    player.Give({gift});
    return {gift};
}

std::vector<RewardItemElem> SpiritHunt::GiveChips(Player& player, u32 count)
{
    // Only the first form of a spirit has chips.
    const Config_t_spirit& spirits = Table<Config_t_spirit>();
    const u32 group = spirits.GetConfig(player.State<Catching>().m_spirit)->f_Group;
    const auto hasChips = [group](const Item_t_spirit& spirit) { return spirit.f_Group == group && spirit.f_SpiritChipID != 0; };
    // The result is used unchecked, so every group of spirits needs a form with a chip in the
    // table.
    const u32 chip = std::ranges::find_if(spirits.Array, hasChips)->f_SpiritChipID;
    player.Give(chip, count);
    return {{chip, count}};
}

/* static */ u8 SpiritHunt::TriesLeft(u32 made) { return static_cast<u8>(made > kPaidTries ? 0 : kPaidTries + 1 - made); }

const Item_t_spirit_catch_drop& SpiritHunt::DropsOf(const Catching& hunt) const
{
    return *Table<Config_t_spirit_catch_drop>().GetConfig(Table<Config_t_spirit>().GetConfig(hunt.m_spirit)->f_SpiritCatchDropID);
}

// ---- The games. Each has one free try and some paid ones.

GameMsg_S2C_Sprite_DoSlotMachineRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_DoSlotMachine&)
{
    using enum ESpriteDoSlotMachineRes;
    constexpr u32 kJackpot = 12;
    Catching& hunt = HuntOf(player, ESpriteCatchMode::ESpriteCatchMode_SlotMachine, ESpriteDoSlotMachineRes_NotInCatching,
        ESpriteDoSlotMachineRes_WrongCatchMode);
    // Tries made may be 0 to 3 here, which allows four in all: one free and three paid.
    Require(hunt.m_tries <= kPaidTries, ESpriteDoSlotMachineRes_NoCount);
    // The free try skips Charge altogether. The first paid one asks for place 0 of the price list,
    // the next for place 1.
    Require(
        hunt.m_tries == 0 || Charge(player, SundryType::LotteryPrice, hunt.m_tries - 1), ESpriteDoSlotMachineRes_NotEnoughMoney);
    ++hunt.m_tries;
    const Item_t_spirit_catch_drop& drops = DropsOf(hunt);
    const auto level = static_cast<u8>(RollByWeight(TableText::ParseUIntArray(drops.f_SlotMachineWeight)));
    GameMsg_S2C_Sprite_DoSlotMachineRes reply;
    reply.m_nRewardLv = level;
    // After the first try TriesLeft gives 3 + 1 - 1 = 3, and after the fourth 0.
    reply.m_nLeftCount = TriesLeft(hunt.m_tries);
    const std::vector<u32> pools = TableText::ParseUIntArray(OfSex(player, drops.f_SlotMachineDropM, drops.f_SlotMachineDropF));
    // Level 0 is the jackpot in chips, level 1 the first pool. With three pools, level 4 becomes
    // index 3 - 1 = 2, the last one.
    reply.m_listItems =
        level == 0 ? GiveChips(player, kJackpot) : Drop(player, pools.at(std::min<std::size_t>(level, pools.size()) - 1));
    return reply;
}

GameMsg_S2C_Sprite_DoSportsMeetingRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_DoSportsMeeting&)
{
    using enum ESpriteDoSportsMeetingRes;
    constexpr u32 kRunners = 2, kChips = 6;
    Catching& hunt = HuntOf(player, ESpriteCatchMode::ESpriteCatchMode_SportsMeeting, ESpriteDoSportsMeetingRes_NotInCatching,
        ESpriteDoSportsMeetingRes_WrongCatchMode);
    Require(hunt.m_tries <= kPaidTries, ESpriteDoSportsMeetingRes_NoCount);
    Require(
        hunt.m_tries == 0 || Charge(player, SundryType::RacePrice, hunt.m_tries - 1), ESpriteDoSportsMeetingRes_NotEnoughMoney);
    ++hunt.m_tries;
    GameMsg_S2C_Sprite_DoSportsMeetingRes reply;
    reply.m_nRewardLv = static_cast<u8>(Roll(kRunners)); // 0: the player's runner wins, and the game is over.
    reply.m_nLeftCount = reply.m_nRewardLv == 0 ? 0 : TriesLeft(hunt.m_tries);
    if (reply.m_nRewardLv == 0) {
        // The stake multiplies the chips: at stake 3 a win pays 18.
        reply.m_listItems = GiveChips(player, kChips * hunt.m_stake);
        return reply;
    }
    const Item_t_spirit_catch_drop& drops = DropsOf(hunt);
    const std::vector<u32> pools =
        TableText::ParseUIntArray(OfSex(player, drops.f_SportsMeetingDropM, drops.f_SportsMeetingDropF));
    reply.m_listItems = Drop(player, pools.at(std::min<std::size_t>(reply.m_nRewardLv - 1, pools.size() - 1)));
    return reply;
}

/// The request names the present stake, which rises by one.
GameMsg_S2C_Sprite_SportsBettingRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_SportsBetting& request)
{
    using enum ESpriteSportsBettingRes;
    Catching& hunt = player.State<Catching>();
    Require(hunt.m_isOn && hunt.m_mode == ESpriteCatchMode::ESpriteCatchMode_SportsMeeting, ESpriteSportsBettingRes_NoClick);
    const std::vector<u32> prices = TableText::ParseUIntArray(DropsOf(hunt).f_SportsRatePrice);
    // A repeated request still names the old stake and is refused, so it is not charged twice.
    // With three prices the stake can climb from 1 to 4.
    Require(request.m_nBettingTimes == hunt.m_stake && hunt.m_stake <= prices.size(), ESpriteSportsBettingRes_NoCount);
    const u32 price = prices[hunt.m_stake - 1u];
    // Only gems count here; points cannot stand in for them as in Charge.
    Require(player.Count(eConsumeItemType::Gem) >= price, ESpriteSportsBettingRes_NotEnoughMoney);
    player.Pay(eConsumeItemType::Gem, price);
    GameMsg_S2C_Sprite_SportsBettingRes reply;
    reply.m_nTimes = ++hunt.m_stake;
    return reply;
}

GameMsg_S2C_Sprite_DestinyRandomRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_DestinyRandom&)
{
    using enum ESpriteDestinyRandomRes;
    Catching& hunt = HuntOf(player, ESpriteCatchMode::ESpriteCatchMode_Destiny, ESpriteDestinyRandomRes_NotInCatching,
        ESpriteDestinyRandomRes_WrongCatchMode);
    Require(!hunt.m_isAngel, ESpriteDestinyRandomRes_IsAlreadyAngel);
    // Once a box is open or a duel has begun, the fate can no longer be turned.
    Require(hunt.m_boxes == 0 && hunt.m_duels == 0, ESpriteDestinyRandomRes_WrongState);
    Require(hunt.m_tries <= kPaidTries, ESpriteDestinyRandomRes_NoCount);
    // Every paid turn costs the same, as the place is always 0.
    Require(hunt.m_tries == 0 || Charge(player, SundryType::WheelPrice, 0), ESpriteDestinyRandomRes_NotEnoughMoney);
    ++hunt.m_tries;
    hunt.m_isAngel = Roll(2) == 0;
    GameMsg_S2C_Sprite_DestinyRandomRes reply;
    reply.m_bAngel = hunt.m_isAngel;
    reply.m_nLeftCount = TriesLeft(hunt.m_tries);
    return reply;
}

/// The angel's boxes are open at once, the demon's after the witch has been beaten.
GameMsg_S2C_Sprite_DestinyOpenBoxRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_DestinyOpenBox&)
{
    using enum ESpriteDestinyOpenBoxRes;
    constexpr u32 kBoxesPerChips = 3;
    Catching& hunt = HuntOf(player, ESpriteCatchMode::ESpriteCatchMode_Destiny, ESpriteDestinyOpenBoxRes_NotInCatching,
        ESpriteDestinyOpenBoxRes_WrongCatchMode);
    Require(hunt.m_isAngel || hunt.m_isWitchBeaten, ESpriteDestinyOpenBoxRes_NotWin);
    // The setting counts the paid boxes, and one free box comes on top: with 3 paid there are
    // four, and the first leaves 3 + 1 - 1 = 3.
    const u32 paid = ParseOrZero<u32>(Table<Config_t_system_config>()
                                          .GetConfig(hunt.m_isAngel ? SystemSetting::kAngelBoxes : SystemSetting::kDemonBoxes)
                                          ->f_value);
    Require(hunt.m_boxes <= paid, ESpriteDestinyOpenBoxRes_NoCount);
    Require(hunt.m_boxes == 0 ||
                Charge(player, hunt.m_isAngel ? SundryType::AngelBoxPrice : SundryType::DemonBoxPrice, hunt.m_boxes - 1),
        ESpriteDestinyOpenBoxRes_NotEnoughMoney);
    ++hunt.m_boxes;
    const Item_t_spirit_catch_drop& drops = DropsOf(hunt);
    GameMsg_S2C_Sprite_DestinyOpenBoxRes reply;
    reply.m_nLeftCount = static_cast<u8>(paid + 1 - hunt.m_boxes);
    if (Roll(kBoxesPerChips) == 0)
        reply.m_listItems = GiveChips(player, hunt.m_isAngel ? 8 : 15); // A demon's box takes more to get at.
    else
        reply.m_listItems = Drop(player, hunt.m_isAngel ? OfSex(player, drops.f_AngelDropM, drops.f_AngelDropF)
                                                        : OfSex(player, drops.f_DemonDropM, drops.f_DemonDropF));
    return reply;
}

GameMsg_S2C_Sprite_ChallengeWitchRes SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_ChallengeWitch&)
{
    using enum ESpriteChallengeWitchRes;
    Catching& hunt = HuntOf(player, ESpriteCatchMode::ESpriteCatchMode_Destiny, ESpriteChallengeWitchRes_NotInCatching,
        ESpriteChallengeWitchRes_WrongCatchMode);
    Require(!hunt.m_isWitchBeaten, ESpriteChallengeWitchRes_IsWin);
    // m_isAngel is also false before the first turn, so m_tries must show that the demon was
    // really drawn.
    Require(!hunt.m_isAngel && hunt.m_tries > 0 && hunt.m_duels <= kPaidTries, ESpriteChallengeWitchRes_NoCount);
    Require(hunt.m_duels == 0 || Charge(player, SundryType::WitchPrice, 0), ESpriteChallengeWitchRes_NotEnoughMoney);
    ++hunt.m_duels;
    GameMsg_S2C_Sprite_ChallengeWitchRes reply;
    reply.m_nLeftCount = TriesLeft(hunt.m_duels);
    return reply;
}

void SpiritHunt::On(Player& player, const GameMsg_C2S_Sprite_ChallengeWitchResult& result)
{
    Catching& hunt = player.State<Catching>();
    // A win counts only during a hunt with a duel begun, and once set it stays: a later loss does
    // not undo it.
    hunt.m_isWitchBeaten |= result.m_bWin && hunt.m_isOn && hunt.m_duels > 0;
}

} // namespace World
