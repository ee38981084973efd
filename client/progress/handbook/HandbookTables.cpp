/*
 * Turns the text cells of the handbook's tables into lists and picks the rows for its pages. Lists
 * made from a cell are cached in the row, and pages in the table, with a key where the answer
 * depends on more than the rows; callers get references to these caches. What the player holds is
 * not cached: the collect counts ask Collection::ProgressOf, which comes back here for
 * PieceNumbers, so that function must not use the counts itself. The shop's pages are filtered at
 * each call.
 */
#include "client/progress/handbook/HandbookTables.h"

#include "client/config/SexType.h"
#include "client/config/TableRows.h"
#include "client/config/items/ItemTables.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/ClientPlayer.h"

TABLE(Config_t_Illustratedhandbook)
TABLE(Config_t_Illustratedhandbook_Mall)
TABLE(Config_t_Illustratedhandbook_activity, BarNumbers(row.f_ComposeHandBookID), BarNumbers(row.f_ShowHandBookID))
TABLE(Config_t_pokedex)

const std::vector<u32>& ComposeCell::NumbersOf(Cell cell) const
{
    // The cache has no key, so a ComposeCell must be given the same cell each time. That is why an
    // entry has one for boys and one for girls.
    return m_numbers.Get([cell] {
        std::vector<u32> numbers = ReadNumbers<u32>(cell, ",");
        // A 0 means no piece: the cell 0 gives an empty list, and 101,0,102 gives 101 and 102.
        std::erase(numbers, 0u);
        return numbers;
    });
}

const ComposeCell::Pieces& ComposeCell::Of(Cell cell) const
{
    return m_pieces.Get([this, cell] {
        Pieces pieces;
        for (const u32 id : NumbersOf(cell)) {
            // A number that is no item is left out of both lists, so that an index means the same
            // piece in m_items and m_ids.
            if (Shared<ClientItemData> item = ClientItemData::CreateItem(id)) {
                pieces.m_items.push_back(std::move(item));
                pieces.m_ids.push_back(id);
            }
        }
        return pieces;
    });
}

namespace {

using Entries = Config_t_Illustratedhandbook::Entries;

/// What follows the first comma, up to the next one.
Cell SecondField(Cell cell)
{
    const std::vector<std::string_view> fields = Split(cell, ",");
    // A reward of 101,500 gives 500; a cell without a comma gives an empty one.
    return fields.size() < 2 ? Cell() : Trim(fields[1]);
}

bool IsThereFor(Sex_Type sex, const Item_t_Illustratedhandbook& entry)
{
    switch (sex) {
    // Compares the text itself, so just a cell of exactly 0 means that there is nothing for this
    // sex; an empty cell passes.
    case Sex_Type::Boy: return entry.f_MaleComposeID != "0";
    case Sex_Type::Girl: return entry.f_FemaleComposeID != "0";
    case Sex_Type::Both: return true;
    }
    return false;
}

// Works on the order of HandBookType: a type inserted between two bounds joins the pages that use
// them.
bool IsBetween(HandBookType type, HandBookType first, HandBookType last) { return first <= type && type <= last; }

} // namespace

const std::vector<u32>& Item_t_Illustratedhandbook::PieceNumbers(Sex_Type sex) const
{
    return sex == Sex_Type::Boy ? m_pieces[0].NumbersOf(f_MaleComposeID) : m_pieces[1].NumbersOf(f_FemaleComposeID);
}

// Goes through ProgressOf, so a spirit counts as 0 or 1 and may be held in a later stage.
i32 Item_t_Illustratedhandbook::MaleCollectCount() const { return Collection::ProgressOf(*this, Sex_Type::Boy).m_held; }
i32 Item_t_Illustratedhandbook::FeMaleCollectCount() const { return Collection::ProgressOf(*this, Sex_Type::Girl).m_held; }

Cell Item_t_Illustratedhandbook::MaleReward() const { return SecondField(f_RewardMale); }
Cell Item_t_Illustratedhandbook::FeMaleReward() const { return SecondField(f_RewardFemale); }

const std::vector<i32>& Item_t_Illustratedhandbook::SpilitClassFicationList() const
{
    // Uses PlacedNumbers, not ReadNumbers, so an empty field keeps its place: 1,,3 gives 1, 0, 3.
    return m_spiritClasses.Get([this] { return PlacedNumbers(f_SpiritClassification, ",", &ParseOrZero<i32>); });
}

const std::vector<i32>& Item_t_Illustratedhandbook::OperationAttrList() const
{
    return m_attributes.Get([this] { return PlacedNumbers(f_OperationalAttributes, ",", &ParseOrZero<i32>); });
}

// The test is a plain function pointer and can't capture anything. This fits the cache without a
// key: a page made here may depend on the entry, but not on who is logged in.
const Entries& Config_t_Illustratedhandbook::Page(const Cached<Entries>& page, bool (*isOnIt)(const Item& entry)) const
{
    return page.Get([&] { return RowsWhere(isOnIt); });
}

const Entries& Config_t_Illustratedhandbook::GetPlayerClothList() const
{
    // There is no test of f_Next, so star clothes of all stages are included, unlike in
    // GetConstellationClothList.
    return Page(m_clothes,
        [](const Item& entry) { return entry.f_Type == HandBookType::Cloth || entry.f_Type == HandBookType::StarCloth; });
}

const Entries& Config_t_Illustratedhandbook::GetChildClothList() const
{
    return Page(m_childClothes, [](const Item& entry) {
        // The same types as in Collection::IsForBabies; a new type for babies has to fit both.
        return entry.f_Type == HandBookType::BabyCloth || IsBetween(entry.f_Type, HandBookType::BabyBack, HandBookType::BabyRide);
    });
}

const Entries& Config_t_Illustratedhandbook::AccessoryClothList() const
{
    return Page(m_accessories, [](const Item& entry) { return IsBetween(entry.f_Type, HandBookType::Ring, HandBookType::Leg); });
}

const Entries& Config_t_Illustratedhandbook::GetSpilitList() const
{
    // The end of a chain has no next stage: of three linked spirits, the third is listed. A spirit
    // without stages is its own end.
    return Page(m_spirits, [](const Item& entry) { return entry.f_Type == HandBookType::Spirit && entry.f_Next == 0; });
}

const Entries& Config_t_Illustratedhandbook::GetConstellationClothList() const
{
    return Page(m_starClothes, [](const Item& entry) { return entry.f_Type == HandBookType::StarCloth && entry.f_Next == 0; });
}

const Entries& Config_t_Illustratedhandbook::GetClothConfigsByType(HandBookType type) const
{
    // Needs the role's data, so it can't be called before m_RoleInfo is set. The sex is part of
    // the key, so a player of the other sex doesn't get this one's list.
    const auto sex = static_cast<Sex_Type>(ClientPlayer::Singleton().m_RoleInfo->m_Sex);
    return m_byType.Get({sex, type},
        [&] { return RowsWhere([&](const Item& entry) { return entry.f_Type == type && IsThereFor(sex, entry); }); });
}

bool Config_t_Illustratedhandbook_Mall::matchSex(Row<Item_t_Illustratedhandbook_Mall> row, Sex_Type sex)
{
    // The cell is item,count, and the item comes first. Goods without a row in the item table are
    // refused for both sexes.
    const Row<Item_t_item> goods = Config_t_item::Singleton().GetConfig(ParseOrZero<u32>(row->ItemIdArray().front()));
    const bool isWorn = goods && goods->f_Type1 == 0;
    return goods && (!isWorn || row->f_Gender == Sex_Type::Both || row->f_Gender == sex);
}

Rows<Item_t_Illustratedhandbook_Mall> Config_t_Illustratedhandbook_Mall::GetConfigListByType(
    IllMallObjType type, Sex_Type sex) const
{
    const auto isOnPage = [type](const Item_t_Illustratedhandbook_Mall& row) {
        // The flag alone decides here, whatever the type. The same row also appears on the page of
        // its type and under All.
        if (type == IllMallObjType::Recommond)
            return row.f_Recommend == 1;
        // The pages from Cloth on must stay in the order of f_Type: type 1 is one after Cloth,
        // which is Accessory, and type 3 is Material. No row falls on Min.
        return type == IllMallObjType::All || static_cast<int>(IllMallObjType::Cloth) + row.f_Type == static_cast<int>(type);
    };
    return RowsWhere([&](const Item_t_Illustratedhandbook_Mall& row) { return isOnPage(row) && matchSex(&row, sex); });
}

const Entries& Item_t_Illustratedhandbook_activity::ComposeList() const
{
    // The cell 1|2 is looked up as entries 1 and 2 of the handbook's table, on first use.
    return m_wanted.Get([this] { return RowsOf<Config_t_Illustratedhandbook>(BarNumbers(f_ComposeHandBookID)); });
}

const Entries& Item_t_Illustratedhandbook_activity::ClothConfigs() const
{
    return m_shown.Get([this] { return RowsOf<Config_t_Illustratedhandbook>(BarNumbers(f_ShowHandBookID)); });
}

Config_t_Illustratedhandbook_activity::Config_t_Illustratedhandbook_activity()
{
    // Index is not among the FIELDS, so it is numbered here. It is mutable because the rows are
    // reached as const.
    i32 index = 0;
    for (const Item_t_Illustratedhandbook_activity& activity : Array)
        activity.Index = index++;
}

const Rows<Item_t_pokedex>& Config_t_pokedex::GetSuitGather(u32 pokdexType) const
{
    const auto isOfType = [pokdexType](const Item_t_pokedex& suit) { return suit.f_PokedexType == pokdexType; };
    // The type is the key, because the filter depends on it.
    return m_byType.Get(pokdexType, [&] { return RowsWhere(isOfType); });
}
