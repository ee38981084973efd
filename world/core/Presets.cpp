/*
 * Turns a row of constant data into a playable role with level, money, looks, clothes and bag.
 * ApplyPreset scales the row's progress to the level table, writes the role's attributes, then
 * dresses the player and, for a rich one, fills the bag. Dress and FillBag both draw from
 * ClothesFor, which asks the player for the sex, so the role is filled in before either runs.
 */
#include "world/core/Presets.h"

#include "client/config/TableText.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/ui/helpers/GameHelper.h"
#include "world/DemoWorld.h"

namespace World {

namespace {

constexpr Sex_Type kBoy = Sex_Type::Boy, kGirl = Sex_Type::Girl;

// PreparedAccount searches by the first column and takes the first match, so a second row with the
// same account name would never be found.
constexpr RolePreset kPreparedAccounts[] = {
    {"new", Preset::New, "Nova", kGirl, 0, 0, "20000101", ""},
    {"newboy", Preset::New, "Nico", kBoy, 0, 0, "20000202", ""},
    {"rich", Preset::Rich, "Aurelia", kGirl, 90, 1, "19990808", "Neon Plaza"},
    {"richboy", Preset::Rich, "Augustin", kBoy, 90, 1, "19981102", "Neon Plaza"},
};

// Each look from 2 to 7 occurs once for a girl and once for a boy, so no two residents of one sex
// share a number.
constexpr RolePreset kResidents[] = {
    {"resident luna", Preset::Resident, "Luna", kGirl, 100, 2, "20000714", "Moon Harbour",
        {"Dancing until the lights go out.", "跳到灯光熄灭为止。"}, 901},
    {"resident kai", Preset::Resident, "Kai", kBoy, 95, 2, "19990402", "Neon Plaza",
        {"Full combo or nothing.", "不是全连击就不算。"}, 902},
    {"resident mochi", Preset::Resident, "Mochi", kGirl, 40, 3, "20030305", "Old Town",
        {"Here for the outfits!", "我是为漂亮衣服来的！"}, 903},
    {"resident dante", Preset::Resident, "Dante", kBoy, 70, 3, "19981119", "Old Town",
        {"Slow songs, sharp steps.", "慢歌，利落的舞步。"}, 904},
    {"resident xiaoyu", Preset::Resident, "小雨", kGirl, 60, 4, "20010609", "Moon Harbour",
        {"Let's dance together!", "一起跳舞吧！"}, 905},
    {"resident remy", Preset::Resident, "Remy", kBoy, 25, 4, "20040128", "Neon Plaza",
        {"Still learning, be kind.", "还在学，请多关照。"}, 906},
    {"resident saffron", Preset::Resident, "Saffron", kGirl, 85, 5, "19970811", "Neon Plaza",
        {"My crew is recruiting.", "我的舞团正在招人。"}, 907},
    {"resident ahao", Preset::Resident, "阿豪", kBoy, 55, 5, "20000506", "Old Town", {"Rhythm is everything.", "节奏就是一切。"},
        908},
    {"resident ivy", Preset::Resident, "Ivy", kGirl, 15, 6, "20051001", "Moon Harbour",
        {"New in town. Say hi!", "刚来这里，来打个招呼吧！"}, 909},
    {"resident orion", Preset::Resident, "Orion", kBoy, 80, 6, "19961210", "Moon Harbour",
        {"Gone fishing, back at eight.", "钓鱼去了，八点回来。"}, 910},
    {"resident pixel", Preset::Resident, "Pixel", kGirl, 50, 7, "20020915", "Neon Plaza",
        {"180 beats a minute, please.", "请给我每分钟一百八十拍。"}, 911},
    {"resident theo", Preset::Resident, "Theo", kBoy, 35, 7, "20020103", "Old Town",
        {"Looking for a dance partner.", "正在找舞伴。"}, 912},
};
// Sorting puts the smallest id in front, the largest at the back and equal ones side by side. A
// row that leaves out its role id has the default 0 and fails the first test.
static_assert(
    [] {
        std::array<u32, std::size(kResidents)> roles{};
        std::ranges::transform(kResidents, roles.begin(), &RolePreset::m_role);
        std::ranges::sort(roles);
        return roles.front() > 0 && roles.back() < kFirstRole && std::ranges::adjacent_find(roles) == roles.end();
    }(),
    "each resident needs a role id of his own, below those of the players");

/// What each Preset owns, in the order of that enumeration.
struct Wealth {
    u32 m_gold, m_pt, m_gems;
    u32 m_tokens; // Of each currency that lies in the bag.
    u32 m_props; // Of each other item that is not worn.
    int m_daysPlayed;
};
// ApplyPreset uses the preset's number as the index, so a new enumerator needs its row at the same
// position. The two bag counts matter for Rich alone, as no other preset reaches FillBag.
constexpr Wealth kWealth[] = {{1000, 0, 50, 0, 0, 0}, {1'000'000, 200'000, 50'000, 900, 20, 200}, {80'000, 8000, 2000, 0, 0, 90}};

constexpr u16 kClothes = 0, kProps = 1; // Values of t_item's f_Type1.
constexpr u32 kFirstOfCoach = 90'001; // The coach's clothes are hers alone.
constexpr u32 kSpiritCloud = 22003; // Only a spirit takes this shape.

bool Fits(const Item_t_item& item, Sex_Type sex) { return item.f_SexNeed == sex || item.f_SexNeed == Sex_Type::Both; }

// The order of these rows decides which piece a look number picks and which pieces FillBag leaves
// out. A change to the filter therefore changes outfits and bags as well.
Rows<Item_t_item> ClothesFor(Player& player)
{
    const Config_t_equip& equipment = player.GetWorld().Table<Config_t_equip>();
    return player.GetWorld().Table<Config_t_item>().RowsWhere([&](const Item_t_item& item) {
        return item.f_Type1 == kClothes && item.f_ItemID < kFirstOfCoach && item.f_ItemID != kSpiritCloud &&
               Fits(item, player.Sex()) && equipment.GetConfig(item.f_ItemID);
    });
}

/// Look 0 is the model's own outfit. Each later look takes the next piece of each slot; the hair moves on faster.
void Dress(Player& player, const Item_t_default_fashion& model, int look)
{
    const Rows<Item_t_item> clothes = ClothesFor(player);
    // The standard piece is choice 0, followed by the others of its slot, and the steps wrap
    // around. With four others there are five choices, so 7 steps lead to choice 2. A standard
    // piece without a row in t_item stays the only choice. Steps must not be negative, as they
    // become an unsigned index.
    const auto pick = [&](u32 standard, int steps) {
        const Row<Item_t_item> row = player.GetWorld().Table<Config_t_item>().GetConfig(standard);
        std::vector<u32> choices{standard};
        for (const Row<Item_t_item>& piece : clothes)
            if (row && piece->f_Type2 == row->f_Type2 && piece->f_ItemID != standard)
                choices.push_back(piece->f_ItemID);
        return choices[static_cast<std::size_t>(steps) % choices.size()];
    };
    // Look 3 moves the hair on by 4, clothes, trousers and shoes by 3, skin and face by 1. Looks 2
    // and 3 thus share skin and face. The hands are the model's own in every look.
    player.Wear({pick(model.f_Hair, look + look / 3), pick(model.f_Clothes, look), pick(model.f_Trousers, look),
        pick(model.f_Shoes, look), pick(model.f_skin, look / 2), pick(model.f_face, look / 2), model.f_Hands});
}

/// A rich player lacks every third piece of clothing, so that the shops still have something to sell.
void FillBag(Player& player, const Wealth& wealth)
{
    // Counts pieces the player already has too, so of seven pieces it is the third and the sixth
    // that are passed over, whatever is worn.
    int number = 0;
    for (const Row<Item_t_item>& piece : ClothesFor(player))
        if (++number % 3 != 0 && player.Count(piece->f_ItemID) == 0)
            player.Give(piece->f_ItemID);
    const Config_t_consume& currencies = player.GetWorld().Table<Config_t_consume>();
    for (const Item_t_item& item : player.GetWorld().Table<Config_t_item>().Array) {
        const eConsumeItemType type = currencies.GetConsumeItemType(item.f_ItemID);
        // The count is capped by the stack size: 900 tokens with a limit of 99 become 99. A limit
        // of 0 is taken as 1, so such an item still comes once.
        const u32 count = type == eConsumeItemType::None ? wealth.m_props : wealth.m_tokens;
        if (item.f_Type1 == kProps && Fits(item, player.Sex()) && type != eConsumeItemType::Exp &&
            player.Count(item.f_ItemID) == 0)
            player.Give(item.f_ItemID, std::min(count, std::max(item.f_MaxStackCount, 1u)));
    }
}

} // namespace

const RolePreset& PreparedAccount(std::string_view account)
{
    const auto* found = std::ranges::find(kPreparedAccounts, account, &RolePreset::m_account);
    if (found == std::end(kPreparedAccounts))
        throw std::out_of_range(Format("there is no prepared account '{0}'", account));
    return *found;
}

std::span<const RolePreset> ResidentPresets() { return kResidents; }

void ApplyPreset(Player& player, const RolePreset& preset)
{
    DemoWorld& world = player.GetWorld();
    const Wealth& wealth = kWealth[static_cast<int>(preset.m_preset)];
    const std::vector<Item_t_level>& levels = world.Table<Config_t_level>().Array;
    // Scales percent to an index, multiplying first so that little is lost to rounding. With 100
    // levels, 90 percent gives 99 * 90 / 100 = 89, and 100 percent gives the last index, 99. An
    // empty table makes at() throw.
    const std::size_t place = (levels.size() - 1) * static_cast<std::size_t>(preset.m_progress) / 100;
    // At the top level next is the same row, which makes the experience span below 0 instead of
    // reading past the end.
    const Item_t_level &level = levels.at(place), &next = levels.at(std::min(place + 1, levels.size() - 1));
    const Config_t_default_fashion& models = world.Table<Config_t_default_fashion>();
    const Row<Item_t_default_fashion> model = models.FirstRow(&Item_t_default_fashion::f_Gender, preset.m_sex);

    RoleAttribute& role = player.Role();
    role.m_nAccount = role.m_RoleID;
    role.m_strRoleName = preset.m_name;
    role.m_Sex = static_cast<u8>(preset.m_sex);
    // A preset's own model wins. With 0 the first model of the sex is taken, and 0 stays if the
    // table has none.
    role.m_nModelIndex = preset.m_model != 0 || !model ? preset.m_model : static_cast<u8>(model->f_IndexesId);
    role.m_nLev = static_cast<u16>(level.f_RoleLevel);
    // Two fifths of the way to the next level: between 1000 and 1500 this gives 1200.
    role.m_nExp = level.f_RoleExp + (next.f_RoleExp - level.f_RoleExp) * 2 / 5;
    role.m_nGold = wealth.m_gold;
    role.m_nPt = wealth.m_pt;
    role.m_nGem = wealth.m_gems;
    role.m_nAPoint = 100;
    role.m_strBirthday = preset.m_birthday;
    int year = 0, month = 0, day = 0;
    // The constellation is worked out from the birthday so that the two agree; the year is not
    // needed for it.
    GameHelper::ParseBirthday(role.m_strBirthday, year, month, day);
    role.m_nConstellation = static_cast<u8>(GameHelper::GetConstellation(month, day));
    role.m_IsCanChangeXingzuo = true;
    role.m_strCity = preset.m_city;
    role.m_strSignature = preset.m_signature.ForEverybody();
    role.m_nPopularity = static_cast<u32>(preset.m_progress * preset.m_progress);
    // A rich role at 90 percent with 200 days gets 90 * 200 / 4 = 4500, and a new one gets 0.
    role.m_nWealth = static_cast<u32>(preset.m_progress * wealth.m_daysPlayed / 4);
    role.m_nCurLineID = 1;
    // Counted back from the world's clock, so a role is as many days old as its preset says
    // whenever it is made.
    role.m_CreateTime = static_cast<u32>(world.Now() - wealth.m_daysPlayed * 86400);
    // With kUndressed both the face and the clothes stay as they are. FillBag comes afterwards
    // because it skips what the player already has.
    if (preset.m_look != kUndressed) {
        role.m_dicPinchFace = TableText::ParseDic(model->f_PinchFace);
        Dress(player, *model, preset.m_look);
    }
    if (preset.m_preset == Preset::Rich)
        FillBag(player, wealth);
}

} // namespace World
