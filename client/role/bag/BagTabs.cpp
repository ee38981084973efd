/*
 * Decides which items a tab of the bag shows. A tab number picks a set of clothing slots or of
 * expendable kinds from a constant table, and a stack belongs to the tab when its slot or kind is
 * in that set. The IsBagType methods ask this of one stack, the GetFiltered methods gather the
 * stacks of the bag that pass, and ContentOfTab hands out the sets themselves. The last methods
 * work on outfits: they part clothes from jewelry and put new pieces over what is worn.
 */
#include "client/role/bag/TabContent.h"

#include "client/config/items/CostumeTables.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/SuitRules.h"
#include "engine/base/Text.h"

namespace ClientData {

namespace {

// Each table of tabs begins with the tab All and follows the order of its enumeration. Tabs behind its end hold nothing.

namespace slots {
using enum ItemCloth_3rdType;

// All names a slot here, not the tab All. This set serves the bag; kBodyParts below splits an
// outfit and differs in Socks, Gloves and Face.
constexpr SlotSet kClothes = {Hair, Coat, Pants, Shoes, All, UpBody, AllBody, Socks};
constexpr SlotSet kFaceJewelry = {Finish, Earrings, Necklace, Top};
constexpr SlotSet kBodyJewelry = {LeftShoulder, RightShoulder, Tail, Leglet};
constexpr SlotSet kHandJewelry = {LeftBangle, RightBangle, LeftHand, RightHand, Gloves};
constexpr SlotSet kJewelry = kFaceJewelry | kBodyJewelry | kHandJewelry | SlotSet{Ring};
constexpr SlotSet kCosmetics = {Face, Eyebrow, CosmeticContactLenses, Lip, MakeUp};
constexpr SlotSet kTattoos = {TattooBody, TattooHand, TattooLeg, Skin};
constexpr SlotSet kEquipment = {Wing, Vehicle, Badge};
constexpr SlotSet kSpecial = {Ring, Badge};
constexpr SlotSet kBodyParts = {Hair, Coat, Pants, Shoes, All, UpBody, AllBody, Gloves, Face};
constexpr SlotSet kMagicJewelry = (kJewelry - SlotSet{Ring, Earrings}) | SlotSet{Face, Skin, Wing};

constexpr SlotSet kClothingTabs[] = {kClothes, {Hair}, {Coat}, {Pants}, {All, UpBody, AllBody}, {Shoes, Socks}};
constexpr SlotSet kJewelryTabs[] = {kJewelry, kFaceJewelry, kBodyJewelry, kHandJewelry, {Ring}};
// The empty sets hold the places of Face, Hand and Ring, so that Top, Back and Vehicle stay sixth
// to eighth.
constexpr SlotSet kBabyJewelryTabs[] = {kJewelry, {}, {Tail, LeftBangle, RightBangle, LeftHand, RightHand, Gloves, Leglet, Skin},
    {}, {}, {Top, LeftShoulder, RightShoulder, Necklace, Finish, Face}, {Tail, Wing}, {Vehicle}};
constexpr SlotSet kCosmeticsTabs[] = {kCosmetics, {Face}, {Eyebrow}, {CosmeticContactLenses}, {Lip}, {MakeUp}};
constexpr SlotSet kTattooTabs[] = {kTattoos, {TattooBody}, {TattooHand}, {TattooLeg}, {Skin}};
constexpr SlotSet kEquipTabs[] = {kEquipment, {Wing}, {Vehicle}, {Badge}};
constexpr SlotSet kSpecialTabs[] = {kSpecial, {Ring}, {Badge}};
// The tab AllBody takes just the slot All here; UpBody, the slot AllBody and Socks show up only in
// the first tab, through kClothes.
constexpr SlotSet kMagicTabs[] = {kClothes | kJewelry, {Hair}, {Coat}, {Pants}, {All}, {Vehicle}, {Shoes}, kJewelry};
} // namespace slots

namespace props {
using enum ItemExpendable_2ndType;

constexpr ExpendableSet kBabyTravel = {BabyFood, BabyLucky, BabyTool, BabyGod};
constexpr ExpendableSet kBabySupplies = kBabyTravel | ExpendableSet{BabyNative};
// IsBagType_Item refuses these before it looks at the tab, so kEvery can name them without showing
// them in the bag.
constexpr ExpendableSet kNotInBag = kBabySupplies | ExpendableSet{Hide};

constexpr ExpendableSet kEvery = {Social, Packet, Material, Present, CurrencyCommon, CurrencyOther, ClothChip, SpiritChip,
    SpiritExp, SpiritFood, Other, BabyFood, BabyLucky, BabyTool, BabyGod, BabyNative, Hide, BabyGift};

constexpr ExpendableSet kTabs[] = {
    kEvery, {Packet}, {Material}, {SpiritChip, SpiritExp, SpiritFood}, {Social, Present}, {CurrencyCommon, CurrencyOther, Other}};
// Six empty sets stand for All to Other, which kTabs fills; BabyFood is seventh because the tab
// Food is 7.
constexpr ExpendableSet kBabyTabs[] = {{}, {}, {}, {}, {}, {}, {BabyFood}, {BabyLucky}, {BabyTool}, {BabyGod}, {BabyNative}};
} // namespace props

// Turns a tab into its set. Tabs count from Min at 0, so tab n is element n - 1: Shoes is 6 among
// the clothing tabs and gives element 5. Min, Max and tabs behind the end of the table give an
// empty set. A number above Max, possible because sub tabs arrive as a plain u8, is logged as
// well.
template <class Set, std::size_t Count, class Tab>
Set ContentOf(const Set (&tabs)[Count], Tab tab)
{
    const auto number = static_cast<std::size_t>(tab);
    if (tab > Tab::Max)
        Log::Error("Unknown type: {0}", number);
    return number >= 1 && number <= Count ? tabs[number - 1] : Set();
}

ItemList ValidInSlots(const ClientItem& bag, SlotSet wanted)
{
    return bag.Where([wanted](const ClientItemData& stack) { return stack.IsValid() && stack.IsInSlots(wanted); });
}

// Lets a list answer for its own tab alone: asked for another one, it gives nothing.
ItemList OwnMagicTab(const ClientItem& bag, ItemMagicBagFilter_Main asked, ItemMagicBagFilter_Main own)
{
    return asked == own ? bag.GetFilteredMagicBagOfAll(own) : ItemList();
}

} // namespace

TabContent ContentOfTab(ItemBagFilter_Main main, u8 subTab, TabSet set)
{
    const auto jewelry = ItemBagFilter_Jewelry{subTab};
    const auto prop = ItemBagFilter_Props{subTab};
    // This local does not hide the namespace slots, as a name before :: is looked up among
    // namespaces and types.
    const auto slots = [&]() -> SlotSet {
        switch (main) {
        case ItemBagFilter_Main::Clothing: return ContentOf(slots::kClothingTabs, ItemBagFilter_Clothing{subTab});
        case ItemBagFilter_Main::Cosmetics: return ContentOf(slots::kCosmeticsTabs, ItemBagFilter_Cosmetics{subTab});
        case ItemBagFilter_Main::Jewelry:
            return set == TabSet::Bag ? ContentOf(slots::kJewelryTabs, jewelry) : ContentOf(slots::kBabyJewelryTabs, jewelry);
        case ItemBagFilter_Main::Tattoo: return ContentOf(slots::kTattooTabs, ItemBagFilter_Tattoo{subTab});
        case ItemBagFilter_Main::Equip: return ContentOf(slots::kEquipTabs, ItemBagFilter_Equip{subTab});
        case ItemBagFilter_Main::Special: return ContentOf(slots::kSpecialTabs, ItemBagFilter_Special{subTab});
        default: return {};
        }
    };
    const bool isItem = main == ItemBagFilter_Main::Item;
    // At most one of the two tables has content for a number: Social is 5 and comes from kTabs,
    // Food is 7 and comes from kBabyTabs.
    return {main, subTab, slots(), isItem ? ContentOf(props::kTabs, prop) | ContentOf(props::kBabyTabs, prop) : ExpendableSet()};
}

bool ClientItemData::IsClothByBag() const { return IsInSlots(slots::kClothes); }
bool ClientItemData::IsJewelryByBag() const { return IsInSlots(slots::kJewelry); }
bool ClientItemData::IsEquipByBag() const { return IsInSlots(slots::kEquipment); }
bool ClientItemData::IsTattooByBag() const { return IsInSlots(slots::kTattoos); }
bool ClientItemData::IsSpecialByBag() const { return IsInSlots(slots::kSpecial); }
bool ClientItemData::IsBabyTravelByBag() const { return IsExpendableOf(props::kBabyTravel); }

bool ClientItemData::IsCosmeticsByBag(std::optional<u32> faceID) const
{
    // A face passes whichever face is asked for. Other cosmetics must suit faceID, or pass freely
    // when none is given.
    return IsInSlots(slots::kCosmetics) && (GetClothPos() == ItemCloth_3rdType::Face || !faceID || IsBelongToFace(*faceID));
}

bool ClientItemData::IsBelongToFace(u32 faceID) const
{
    const Row<Item_t_america_tattoo> row =
        Config_t_america_tattoo::Singleton().FirstRow(&Item_t_america_tattoo::f_ItemID, m_nItemID);
    // An item without a row suits any face. Whole pieces are compared, so face 12 is not found in
    // a listed 123.
    return faceID == m_nItemID || !row ||
           std::ranges::count(Split(row->f_userface, "[],", Empty::Drop), std::to_string(faceID)) != 0;
}

bool ClientItemData::IsBagType_Cloth(ItemBagFilter_Clothing tab) const
{
    return IsValid() && IsInSlots(ContentOf(slots::kClothingTabs, tab));
}
bool ClientItemData::IsBagType_Jewelry(ItemBagFilter_Jewelry tab) const
{
    return IsValid() && IsInSlots(ContentOf(slots::kJewelryTabs, tab));
}
bool ClientItemData::IsBagType_Tattoo(ItemBagFilter_Tattoo tab) const
{
    return IsValid() && IsInSlots(ContentOf(slots::kTattooTabs, tab));
}
bool ClientItemData::IsBagType_Equip(ItemBagFilter_Equip tab) const
{
    return IsValid() && IsInSlots(ContentOf(slots::kEquipTabs, tab));
}
bool ClientItemData::IsBagType_Special(ItemBagFilter_Special tab) const
{
    return IsValid() && IsInSlots(ContentOf(slots::kSpecialTabs, tab));
}
bool ClientItemData::IsBagType_BabyItem(ItemBagFilter_Props tab) const
{
    return IsValid() && IsExpendableOf(ContentOf(props::kBabyTabs, tab));
}

bool ClientItemData::IsBagType_Cosmetics(ItemBagFilter_Cosmetics tab, std::optional<u32> faceID) const
{
    return IsValid() && IsInSlots(ContentOf(slots::kCosmeticsTabs, tab)) && IsCosmeticsByBag(faceID);
}

// Unlike its neighbours this does not ask IsValid, and its tab All takes hidden and baby items
// too; IsBagType_Item adds those checks.
bool ClientItemData::IsBagType_Expendable(ItemBagFilter_Props tab) const { return IsExpendableOf(ContentOf(props::kTabs, tab)); }

bool ClientItemData::IsBagType_Item(ItemBagFilter_Props tab) const
{
    if (!IsValid() || IsExpendableOf(props::kNotInBag))
        return false;
    // In kTabs BabyGift is part of the tab All alone, so the gift tab lets it in here.
    return IsBagType_Expendable(tab) ||
           (tab == ItemBagFilter_Props::GiftBag && IsExpendableOf({ItemExpendable_2ndType::BabyGift}));
}

ItemList ClientItem::GetFilteredBagOfClothing(ItemBagFilter_Clothing tab) const
{
    return ValidInSlots(*this, ContentOf(slots::kClothingTabs, tab));
}
ItemList ClientItem::GetFilteredBagOfJewelry(ItemBagFilter_Jewelry tab) const
{
    return ValidInSlots(*this, ContentOf(slots::kJewelryTabs, tab));
}
ItemList ClientItem::GetFilteredBagOfTattoo(ItemBagFilter_Tattoo tab) const
{
    return ValidInSlots(*this, ContentOf(slots::kTattooTabs, tab));
}
ItemList ClientItem::GetFilteredBagOfEquip(ItemBagFilter_Equip tab) const
{
    return ValidInSlots(*this, ContentOf(slots::kEquipTabs, tab));
}
ItemList ClientItem::GetFilteredBagOfSpecial(ItemBagFilter_Special tab) const
{
    return ValidInSlots(*this, ContentOf(slots::kSpecialTabs, tab));
}
ItemList ClientItem::GetFilteredMagicBagOfAll(ItemMagicBagFilter_Main tab) const
{
    return ValidInSlots(*this, ContentOf(slots::kMagicTabs, tab));
}

ItemList ClientItem::GetFilteredBagOfCosmetics(ItemBagFilter_Cosmetics tab, std::optional<u32> faceID) const
{
    return Where([&](const ClientItemData& stack) { return stack.IsBagType_Cosmetics(tab, faceID); });
}

ItemList ClientItem::GetFilteredBagOfItem(ItemBagFilter_Props tab) const
{
    return Where([&](const ClientItemData& stack) { return stack.IsBagType_Item(tab); });
}

ItemList ClientItem::GetFilteredBabyBagOfItem(ItemBagFilter_Props tab) const
{
    // kBabyTabs has an empty set for All, so the whole of the supplies is asked for directly.
    if (tab == ItemBagFilter_Props::All)
        return Where([](const ClientItemData& stack) { return stack.IsValid() && stack.IsExpendableOf(props::kBabySupplies); });
    return Where([&](const ClientItemData& stack) { return stack.IsBagType_BabyItem(tab); });
}

ItemList ClientItem::GetFilteredBagOfRecentGetItem(ItemBagFilter_Recent /*tab*/) const
{
    return Where(
        [](const ClientItemData& stack) { return stack.IsValid() && stack.AddCount() != 0 && !stack.IsHideExpandable(); });
}

ItemList ClientItem::GetFilteredDiyOfClothing(ItemBagFilter_Clothing tab) const
{
    return Where([&](const ClientItemData& stack) { return stack.IsBagType_Cloth(tab) && stack.canDiscolor(); });
}

ItemList ClientItem::GetFilteredMagicBagOfHair(ItemMagicBagFilter_Main tab) const
{
    return OwnMagicTab(*this, tab, ItemMagicBagFilter_Main::Hair);
}
ItemList ClientItem::GetFilteredMagicBagOfCoat(ItemMagicBagFilter_Main tab) const
{
    return OwnMagicTab(*this, tab, ItemMagicBagFilter_Main::Coat);
}
ItemList ClientItem::GetFilteredMagicBagOfPants(ItemMagicBagFilter_Main tab) const
{
    return OwnMagicTab(*this, tab, ItemMagicBagFilter_Main::Pants);
}
ItemList ClientItem::GetFilteredMagicBagOfShoes(ItemMagicBagFilter_Main tab) const
{
    return OwnMagicTab(*this, tab, ItemMagicBagFilter_Main::Shoes);
}
ItemList ClientItem::GetFilteredMagicBagOfAllBody(ItemMagicBagFilter_Main tab) const
{
    return OwnMagicTab(*this, tab, ItemMagicBagFilter_Main::AllBody);
}

ItemList ClientItem::GetFilteredMagicBagOfVehicle(ItemBagFilter_Jewelry tab) const
{
    return tab == ItemBagFilter_Jewelry::Vehicle ? GetFilteredMagicBagOfAll(ItemMagicBagFilter_Main::Vehicle) : ItemList();
}

ItemList ClientItem::GetFilteredMagicBagOfJewelry(ItemBagFilter_Jewelry tab) const
{
    // All adds Ring and Earrings. Any other tab gets the one set, without regard to which tab it
    // is.
    return ValidInSlots(*this, tab == ItemBagFilter_Jewelry::All ? slots::kMagicJewelry | slots::kJewelry : slots::kMagicJewelry);
}

// A slot that is negative as an i8, such as 255 read as -1, counts as clothing and is not looked
// up in the set.
bool ClientItem::IsClothByCharacter(ItemCloth_3rdType slot) { return static_cast<i8>(slot) < 0 || slots::kBodyParts.Has(slot); }

// Gloves and Face go to the clothes and Socks to the jewelry, unlike in the tabs of the bag. Null
// entries are dropped and the order is kept.
void ClientItem::SplitClothList(const ItemList& items, ItemList& clothes, ItemList& jewelry)
{
    ItemList body, rest; // The input may be one of the outputs.
    for (const Shared<ClientItemData>& item : items)
        if (item)
            (item->IsInSlots(slots::kBodyParts) ? body : rest).push_back(item);
    clothes = std::move(body);
    jewelry = std::move(rest);
}

void ClientItem::IdolCombinationSplitClothList(const ItemList& items, ItemList& clothes)
{
    clothes = items;
    std::erase_if(clothes, [](const Shared<ClientItemData>& item) {
        return !item || !item->IsInSlots(slots::kBodyParts | SlotSet{ItemCloth_3rdType::Skin});
    });
}

// Puts the pieces on one after another, so a later piece wins over an earlier one in the same
// slot. The map holds one item per slot, which keeps doubles out of the result.
void ClientItem::ReplaceClothData(ItemList& outfit, const ItemList& pieces)
{
    OrderedMap<ItemCloth_3rdType, Shared<ClientItemData>> worn;
    for (const Shared<ClientItemData>& item : outfit) {
        // The first item of a slot stays; a second one is logged and left out.
        if (item && worn.Contains(item->GetClothPos()))
            Log::Error("ClientItem ReplaceClothData error : same key in current Cloth List");
        else if (item)
            worn.Set(item->GetClothPos(), item);
    }
    for (const Shared<ClientItemData>& piece : pieces) {
        if (!piece)
            continue;
        // The rules see the outfit as the earlier pieces left it. If they name Coat and Pants for
        // a piece in All, both go.
        for (const ItemCloth_3rdType slot : SuitRules::WearOver(worn, piece->GetClothPos()).m_takenOff)
            worn.Remove(slot);
        // Set comes after the removals, so the piece stays even if its own slot was among them.
        worn.Set(piece->GetClothPos(), piece);
    }
    outfit.clear();
    for (const auto& [slot, item] : worn)
        outfit.push_back(item);
}

bool ClientItem::IsEquipCurrTypeEquip(ItemCloth_3rdType slot)
{
    // The test uses the entries without asking for null, so the list must hold none.
    return std::ranges::any_of(ClientClothGroups::Singleton().GetCurrentEquipedCloth(),
        [slot](const Shared<ClientItemData>& item) { return item->IsCloth3rdType_ByType(slot) && item->IsEquiped(); });
}

} // namespace ClientData
