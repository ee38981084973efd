#include <doctest/doctest.h>

#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "tests/InGame.h"
#include "world/core/Inventory.h"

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

TEST_CASE("whoever wears what her model wears by default looks the same once a garment is off again")
{
    std::function<void(World::Player&)> dress;
    SUBCASE("her own pieces") {}
    SUBCASE("a model in a dress")
    {
        dress = [](World::Player& me) {
            me.Role().m_nModelIndex = 4;
            me.State<World::Inventory>().CurrentOutfit().m_mapClothes.Clear();
        };
    }
    SUBCASE("her own dress")
    {
        dress = [](World::Player& me) {
            me.Role().m_nModelIndex = 4;
            me.State<World::Inventory>().CurrentOutfit().m_mapClothes.Clear();
            me.Wear({50002, 58001, 58002, 55001, 56001, 57001});
        };
    }
    InGame game("new", dress);
    Modules::UI::BagFittingClothesLogic fitting;
    fitting.InitData();
    for (const u32 garment : {52004, 53002, 54002, 58003}) {
        CAPTURE(garment);
        const Shared<ClientItemData> item = ClientItemData::CreateItem(garment);
        CHECK(fitting.TryOnCloth(item) == Modules::UI::TryClothType::TryOn);
        CHECK(fitting.IsChangeByEquiped());
        CHECK(fitting.TryOnCloth(item) == Modules::UI::TryClothType::TryOff);
        CHECK_FALSE(fitting.IsChangeByEquiped());
    }
}
