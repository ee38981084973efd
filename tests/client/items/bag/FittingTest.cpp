/*
 * Checks the rules for trying clothes on by calling the fitting logic directly, without the bag
 * window. A game must exist first, because worn and default clothes come from the client's state,
 * and InitData must run before a garment is tried. The first test follows one chain of garments
 * that push each other out. The second checks, for several kinds of model, that each garment
 * leaves no trace once it is off.
 */
#include <doctest/doctest.h>

#include "client/items/bag/BagFittingClothesLogic.h"
#include "tests/InGame.h"

namespace {

/// Some worlds have a model whose default coat is a dress.
struct ModelInDress : Modules::UI::BagFittingClothesLogic {
    using Slot = ItemCloth_3rdType;
    // Both overrides hand out this one object, so the worn and the default dress are equal even
    // when compared by pointer.
    const Shared<ClientItemData> m_dress = ClientItemData::CreateItem(58001);

    ItemList GetCurrentEquipedCloth() const override
    {
        ItemList worn = BagFittingClothesLogic::GetCurrentEquipedCloth();
        const auto isUnderDress = [](const Shared<ClientItemData>& item) {
            return item->GetClothPos() == Slot::Coat || item->GetClothPos() == Slot::Pants;
        };
        // The dress is added only if a coat or pants were removed. Whoever wears a dress of her
        // own has neither, and her list stays as it is.
        if (std::erase_if(worn, isUnderDress) != 0)
            worn.push_back(m_dress);
        return worn;
    }
    ClothesBySlot GetDefaultCloths() const override
    {
        ClothesBySlot defaults = BagFittingClothesLogic::GetDefaultCloths();
        // A dress covers the legs too, so it stands under Coat and Pants gets no entry.
        defaults.erase(Slot::Pants);
        defaults[Slot::Coat] = m_dress;
        return defaults;
    }
};

} // namespace

TEST_CASE("trying on displaces what clashes, and taking off brings the defaults back")
{
    using Modules::UI::TryClothType;
    using Slot = ItemCloth_3rdType;
    InGame game("rich");
    Modules::UI::BagFittingClothesLogic fitting;
    fitting.InitData();
    CHECK_FALSE(fitting.IsChangeByEquiped());
    const Shared<ClientItemData> dress = ClientItemData::CreateItem(58003), coat = ClientItemData::CreateItem(52004);
    const ClientClothGroups& groups = ClientClothGroups::Singleton();

    CHECK(fitting.TryOnCloth(dress) == TryClothType::TryOn);
    CHECK_FALSE(fitting.CurClothes().contains(Slot::Pants));
    CHECK(fitting.TryOnCloth(coat) == TryClothType::TryOn);
    CHECK_FALSE(fitting.IsTryOn(dress));
    // The dress had emptied the Pants slot, so when the coat displaces it the default pants must
    // fill the gap.
    CHECK(fitting.CurClothes().at(Slot::Pants) == groups.GetDefaultCloth(Slot::Pants));
    CHECK(fitting.TryOnCloth(coat) == TryClothType::TryOff);
    CHECK(fitting.TryOnCloth(groups.GetDefaultCloth(Slot::Coat)) == TryClothType::Fail);
    CHECK(fitting.TryOnCloth(ClientItemData::CreateItem(34001)) == TryClothType::Fail);
    // Defaults are left out of the group to be saved, so after the coat is off its slot has no
    // entry.
    CHECK_FALSE(fitting.GetConvertClothGroupInfo().contains(Slot::Coat));
    // Taking off leads back to the defaults, not to what she wore at first, so the look still
    // differs until RefreshOriginCloth restores it.
    CHECK(fitting.IsChangeByEquiped());
    fitting.RefreshOriginCloth();
    CHECK(fitting.GetConvertClothGroupInfo() == groups.currentEquipedCloth());
}

TEST_CASE("whoever wears what her model wears by default looks the same once a garment is off again")
{
    std::vector<u32> own;
    bool isModelInDress = true;
    SUBCASE("her own pieces") { isModelInDress = false; }
    SUBCASE("a model in a dress") {}
    SUBCASE("her own dress") { own = {58001}; }
    // An empty list leaves her in nothing but the model's defaults.
    InGame game("new", [&](World::Player& me) { me.Wear(own); });
    Modules::UI::BagFittingClothesLogic plain;
    ModelInDress inDress;
    Modules::UI::BagFittingClothesLogic& fitting = isModelInDress ? inDress : plain;
    fitting.InitData();
    for (const u32 garment : {52004, 53002, 54002, 58003}) {
        CAPTURE(garment);
        const Shared<ClientItemData> item = ClientItemData::CreateItem(garment);
        CHECK(fitting.TryOnCloth(item) == Modules::UI::TryClothType::TryOn);
        CHECK(fitting.IsChangeByEquiped());
        CHECK(fitting.TryOnCloth(item) == Modules::UI::TryClothType::TryOff);
        // The whole look must be back, not just one slot, because the next garment starts from it.
        CHECK_FALSE(fitting.IsChangeByEquiped());
    }
}
