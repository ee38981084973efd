/*
 * Holds the demo content to its own promises by joining its sheets on the first cell of a row, the
 * item id. One case goes from an item to its slot and from there to the addresses that the asset
 * catalog must know; the other goes from the default outfits back to the item sheet and compares
 * slots.
 */
#include <doctest/doctest.h>

#include "client/role/bag/ClothSlot.h"
#include "engine/assets/AssetCatalog.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/ContentCatalog.h"

#include <map>

TEST_CASE("every item that a player can wear has its icon and the assets that its slot loads")
{
    Game game;
    const engine::AssetCatalog catalog(DemoContent::Folder() + "/catalog.json", World::ContentCatalog(DemoContent::Folder()));
    // Rows are matched by position, and a later row with the same id replaces the earlier one.
    const auto byItem = [](std::string_view table, std::string_view column) {
        const DemoContent::Sheet sheet = DemoContent::Read(table);
        const std::vector<std::string> values = sheet.Column(column);
        std::map<std::string, std::string> found;
        for (size_t row = 0; row < values.size(); ++row)
            found[sheet.m_rows[row].at(0)] = values[row];
        return found;
    };
    const auto slots = byItem("t_item", "f_Type2"), icons = byItem("t_item", "f_IconName"), models = byItem("t_equip", "f_Model"),
               decals = byItem("t_america_tattoo", "f_Image"), bones = byItem("t_america_equip_position", "f_FemleBone");
    const auto has = [&](const std::string& address) { return !catalog.Find(address).empty(); };

    int wearable = 0;
    for (const auto& entry : byItem("t_item", "f_Type1")) {
        const std::string& item = entry.first;
        if (entry.second != "0")
            continue;
        CAPTURE(item);
        ++wearable;
        CHECK(has("image@itemicon@" + icons.at(item)));
        const int slot = std::stoi(slots.at(item));
        // The slot decides which assets are looked up: 5 is a garment and needs a cloth model with
        // its config, 30 a decal image, 8 an equipment model and a bone, while 23 needs no more
        // than the icon.
        const bool isGarment = slot <= 6 || slot == 11 || slot == 12 || slot == 18, isDecal = slot == 24 || slot >= 28;
        const bool isSkin = slot == 23;
        if (isGarment) {
            CHECK(has("model@cloth@" + models.at(item)));
            CHECK(has(models.at(item) + "_config"));
        } else if (isDecal) {
            CHECK(has("image@tattoo@" + decals.at(item)));
        } else if (!isSkin) {
            CHECK(has("model@equip@" + models.at(item)));
            CHECK(bones.contains(slots.at(item)));
        }
    }
    // Without a lower bound an empty item sheet would pass, as the loop would check nothing.
    CHECK(wearable >= 60);
}

TEST_CASE("each model has a default for every slot, so that whoever wears only trousers is not bare above them")
{
    const DemoContent::Sheet models = DemoContent::Read("t_default_fashion"), items = DemoContent::Read("t_item");
    const std::vector<std::string> slots = items.Column("f_Type2");
    using enum ItemCloth_3rdType;
    for (const auto& [column, slot] : {std::pair("f_Hair", Hair), {"f_Clothes", Coat}, {"f_Trousers", Pants}, {"f_Shoes", Shoes}})
        for (const std::string& item : models.Column(column)) {
            CAPTURE(item);
            const auto row = std::ranges::find(items.m_rows, item, [](const auto& cells) { return cells.at(0); });
            // Stops here if the item is unknown, because the row's position is the index into the
            // slots.
            REQUIRE(row != items.m_rows.end());
            CHECK(slots.at(static_cast<std::size_t>(row - items.m_rows.begin())) == std::to_string(static_cast<int>(slot)));
        }
}
