#include <doctest/doctest.h>

#include "client/items/bag/BagFittingClothesLogic.h"
#include "tests/InGame.h"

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
    CHECK(fitting.CurClothes().at(Slot::Pants) == groups.GetDefaultCloth(Slot::Pants));
    CHECK(fitting.TryOnCloth(coat) == TryClothType::TryOff);
    CHECK(fitting.TryOnCloth(groups.GetDefaultCloth(Slot::Coat)) == TryClothType::Fail);
    CHECK(fitting.TryOnCloth(ClientItemData::CreateItem(34001)) == TryClothType::Fail);
    CHECK_FALSE(fitting.GetConvertClothGroupInfo().contains(Slot::Coat));
    CHECK(fitting.IsChangeByEquiped());
    fitting.RefreshOriginCloth();
    CHECK(fitting.GetConvertClothGroupInfo() == groups.currentEquipedCloth());
}

TEST_CASE("whoever wears what her model wears by default looks the same once a coat is off again")
{
    for (const char* account : {"new", "newboy"}) {
        CAPTURE(account);
        InGame game(account);
        Modules::UI::BagFittingClothesLogic fitting;
        fitting.InitData();
        const bool isGirl = std::string_view(account) == "new";
        for (const u32 coat : {isGirl ? 52004u : 12004u, isGirl ? 58003u : 18001u}) {
            CAPTURE(coat);
            const Shared<ClientItemData> item = ClientItemData::CreateItem(coat);
            CHECK(fitting.TryOnCloth(item) == Modules::UI::TryClothType::TryOn);
            CHECK(fitting.IsChangeByEquiped());
            CHECK(fitting.TryOnCloth(item) == Modules::UI::TryClothType::TryOff);
            CHECK_FALSE(fitting.IsChangeByEquiped());
        }
    }
}
