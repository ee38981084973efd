/*
 * Answers queries on the handbook tables: which entries belong to a type, page or sex, which items
 * a composition cell names and how many of those the player owns. The list queries scan the rows
 * at each call and return pointers into the table in file order, whereas the items of a
 * composition cell are created once and kept. Some answers also depend on the player's role and
 * possessions, so they can change while the tables stay the same. Activity rows refer to handbook
 * entries by id and are numbered when their table is constructed.
 */
#include "client/config/HandbookTables.h"

#include "client/config/ItemTables.h"
#include "client/config/TableRows.h"
#include "client/items/ClientItem.h"
#include "client/items/ClientItemData.h"
#include "client/player/ClientPlayer.h"

TABLE(Config_t_Illustratedhandbook)
TABLE(Config_t_Illustratedhandbook_Mall)
TABLE(Config_t_Illustratedhandbook_activity)
TABLE(Config_t_pokedex)

const std::vector<Shared<ClientItemData>>& ComposeCell::Of(Cell cell) const
{
    // The cache does not remember which cell it was filled from, so one ComposeCell must always be
    // given the same cell. Ids for which no item can be created are left out, and the list may be
    // shorter than the cell.
    return m_items.Get([cell] {
        std::vector<Shared<ClientItemData>> items;
        for (u32 id : ReadNumbers<u32>(cell, ","))
            if (Shared<ClientItemData> item = ClientItemData::CreateItem(id))
                items.push_back(std::move(item));
        return items;
    });
}

std::vector<u32> ComposeCell::IdsOf(Cell cell) const
{
    // Goes through the created items instead of the text, so an id without an item is missing here
    // and in the count of OwnedOf too.
    std::vector<u32> ids;
    for (const Shared<ClientItemData>& item : Of(cell))
        ids.push_back(item->m_nItemID);
    return ids;
}

i32 ComposeCell::OwnedOf(Cell cell) const
{
    // Asks for the current count at every call. An id counts as one however many the player has,
    // but a repeated id counts each time.
    const auto isOwned = [](u32 id) { return ClientItem::Singleton().GetItemAllCount(id) > 0; };
    return static_cast<i32>(std::ranges::count_if(IdsOf(cell), isOwned));
}

namespace {

constexpr int kBoth = 2;                                       // a Sex_Type

/// What follows the first comma, up to the next one.
Cell SecondField(Cell cell)
{
    const std::vector<std::string_view> fields = Split(cell, ",");
    // The field is trimmed: "7, 1001 ,5" gives "1001". A cell without a comma gives an empty cell.
    return fields.size() < 2 ? Cell() : Trim(fields[1]);
}

/// Numbers between commas. An empty field is a 0, also when it is the only one.
std::vector<i32> FieldNumbers(Cell cell)
{
    std::vector<i32> numbers;
    for (std::string_view field : Split(cell, ","))
        numbers.push_back(ParseOrZero<i32>(field));
    return numbers;
}

// Both bounds belong to the range. It relies on the order of the enumerators, so a type inserted
// between two bounds joins every range that spans it.
bool IsBetween(HandBookType type, HandBookType first, HandBookType last) { return first <= type && type <= last; }

} // namespace

Cell Item_t_Illustratedhandbook::MaleReward() const { return SecondField(f_RewardMale); }
Cell Item_t_Illustratedhandbook::FeMaleReward() const { return SecondField(f_RewardFemale); }
std::vector<i32> Item_t_Illustratedhandbook::SpilitClassFicationList() const { return FieldNumbers(f_SpiritClassification); }
std::vector<i32> Item_t_Illustratedhandbook::OperationAttrList() const { return FieldNumbers(f_OperationalAttributes); }

Rows<Item_t_Illustratedhandbook> Config_t_Illustratedhandbook::GetPlayerClothList() const
{
    return RowsWhere([](const Item_t_Illustratedhandbook& entry) {
        return entry.f_Type == HandBookType::Cloth || entry.f_Type == HandBookType::StarCloth;
    });
}

Rows<Item_t_Illustratedhandbook> Config_t_Illustratedhandbook::GetChildClothList() const
{
    return RowsWhere([](const Item_t_Illustratedhandbook& entry) {
        return entry.f_Type == HandBookType::BabyCloth ||
               IsBetween(entry.f_Type, HandBookType::BabyBack, HandBookType::BabyRide);
    });
}

Rows<Item_t_Illustratedhandbook> Config_t_Illustratedhandbook::AccessoryClothList() const
{
    return RowsWhere([](const Item_t_Illustratedhandbook& entry) {
        return IsBetween(entry.f_Type, HandBookType::Ring, HandBookType::Leg);
    });
}

Rows<Item_t_Illustratedhandbook> Config_t_Illustratedhandbook::GetSpilitList() const
{
    return RowsWhere([](const Item_t_Illustratedhandbook& entry) {
        return entry.f_Type == HandBookType::Spirit && entry.f_Next == 0;
    });
}

Rows<Item_t_Illustratedhandbook> Config_t_Illustratedhandbook::GetConstellationClothList() const
{
    return RowsWhere([](const Item_t_Illustratedhandbook& entry) {
        // GetPlayerClothList takes star clothes whatever their f_Next; here a value other than 0
        // excludes them.
        return entry.f_Type == HandBookType::StarCloth && entry.f_Next == 0;
    });
}

Rows<Item_t_Illustratedhandbook> Config_t_Illustratedhandbook::GetClothConfigsByType(HandBookType type) const
{
    // The role info must be present before this is called.
    const int sex = ClientPlayer::Singleton().m_RoleInfo->m_Sex;
    return RowsWhere([&](const Item_t_Illustratedhandbook& entry) {
        // The compose cell for the player's sex is compared as text: exactly "0" excludes the
        // entry, while an empty cell keeps it. A role with the value kBoth skips this test.
        return entry.f_Type == type && (sex == kBoth || BySex(sex, entry.f_MaleComposeID, entry.f_FemaleComposeID) != "0");
    });
}

bool Config_t_Illustratedhandbook_Mall::matchSex(Row<Item_t_Illustratedhandbook_Mall> row, Sex_Type sex)
{
    // The row's first item decides for the whole row, so the array must not be empty. If that item
    // has no row in the item table, the result is false for either sex.
    const Row<Item_t_item> goods = Config_t_item::Singleton().GetConfig(ParseOrZero<u32>(row->ItemIdArray().front()));
    // Gender matters just for goods whose f_Type1 is 0; other goods suit everyone.
    const bool isWorn = goods && goods->f_Type1 == 0;
    return goods && (!isWorn || static_cast<int>(row->f_Gender) == kBoth || row->f_Gender == sex);
}

Rows<Item_t_Illustratedhandbook_Mall>
Config_t_Illustratedhandbook_Mall::GetConfigListByType(IllMallObjType type, Sex_Type sex) const
{
    const auto isOnPage = [type](const Item_t_Illustratedhandbook_Mall& row) {
        if (type == IllMallObjType::Recommond)
            return row.f_Recommend == 1;
        // f_Type counts from the Cloth page: 0 is Cloth itself, 1 the page with the next value.
        // The Recommond page goes by f_Recommend instead, so one row can appear on its own page,
        // there and under All.
        return type == IllMallObjType::All || static_cast<int>(IllMallObjType::Cloth) + row.f_Type == static_cast<int>(type);
    };
    // The page is tested first, which spares rows of other pages the item look-up.
    return RowsWhere([&](const Item_t_Illustratedhandbook_Mall& row) { return isOnPage(row) && matchSex(&row, sex); });
}

Rows<Item_t_Illustratedhandbook> Item_t_Illustratedhandbook_activity::ComposeList() const
{
    // The result follows the order of the ids in the cell and can be shorter, since ids without a
    // handbook row are dropped. A bad number raises an error.
    return RowsOf<Config_t_Illustratedhandbook>(BarNumbers(f_ComposeHandBookID));
}

Rows<Item_t_Illustratedhandbook> Item_t_Illustratedhandbook_activity::ClothConfigs() const
{
    return RowsOf<Config_t_Illustratedhandbook>(BarNumbers(f_ShowHandBookID));
}

Config_t_Illustratedhandbook_activity::Config_t_Illustratedhandbook_activity()
{
    // The base class has already filled Array, so each row can be given its position in the file,
    // from 0. The vector is const, so Index must be mutable.
    i32 index = 0;
    for (const Item_t_Illustratedhandbook_activity& activity : Array)
        activity.Index = index++;
}

Rows<Item_t_Illustratedhandbook_activity> Config_t_Illustratedhandbook_activity::IllActivityList() const
{
    return AllRows(*this);
}

Rows<Item_t_pokedex> Config_t_pokedex::GetSuitGather(u32 pokdexType) const
{
    return RowsWhere([pokdexType](const Item_t_pokedex& suit) { return suit.f_PokedexType == pokdexType; });
}
