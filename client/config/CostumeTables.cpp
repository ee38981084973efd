/*
 * Defines the costume tables and turns their text cells into colours, lists, maps and places.
 * Cells cut out of a row point into the table's text, so they must not outlive the table.
 * Materials, channels, pinch-face values, the unlock rate and the suit groups are parsed on first
 * use and kept, while skin parts, skin colour and tattoo places are read again at every call.
 */
#include "client/config/CostumeTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_equip)
TABLE(Config_t_default_fashion)
TABLE(Config_t_discolor)
TABLE(Config_t_qv_equip_default_pinchface)
TABLE(Config_t_america_create_role_clothes)
TABLE(Config_t_america_equip_position)
TABLE(Config_t_america_tattoo)
TABLE(Config_t_pinch_face_preset_face)
TABLE(Config_t_pinch_face_preset_somatotype)
TABLE(Config_t_Transformation)
TABLE(Config_t_activateflying)

namespace {

/// One of the groups between bars; empty when there are fewer.
Cell Group(Cell cell, std::size_t place)
{
    // Empty groups are dropped before counting, so in "a||b" the group b has place 1, not 2.
    const std::vector<std::string_view> groups = Split(cell, "|", Empty::Drop);
    return place < groups.size() ? groups[place] : Cell();
}

} // namespace

std::vector<Cell> Item_t_equip::SkinFace() const { return Split(Group(f_MainTexture, 0), ",", Empty::Drop); }
Cell Item_t_equip::SkinBody() const { return Group(f_MainTexture, 1); }
Cell Item_t_equip::SkinLeg() const { return Group(f_MainTexture, 2); }

Color Item_t_equip::SkinColor() const
{
    if (f_SkinValue.empty())
        return {128 / 255.0f, 128 / 255.0f, 128 / 255.0f, 1};
    FieldReader parts(f_SkinValue);
    const auto next = [&] { return parts.Next<u8>() / 255.0f; };
    // Each declarator is finished before the next begins, so the three calls take the fields in
    // order. As arguments of one function call, their order would be open. A field of 51 becomes
    // 0.2.
    const float red = next(), green = next(), blue = next();
    return {red, green, blue, 1};
}

Rows<Item_t_equip> Config_t_equip::GetSuit(u32 key) const
{
    const auto& suits = m_suits.Get([this] { return RowsBy(&Item_t_equip::f_SuitID); });
    // Rows with 0 in f_SuitID are grouped like the others, but key 0 is answered with no rows.
    const Rows<Item_t_equip>* const suit = key ? suits.Find(key) : nullptr;
    return suit ? *suit : Rows<Item_t_equip>();
}

Cell Config_t_default_fashion::Action(u32 modelIndex, Cell Item_t_default_fashion::*column) const
{
    const Row<Item_t_default_fashion> row = GetConfig(modelIndex);
    return row ? (*row).*column : Cell();
}

const std::vector<Cell>& Item_t_discolor::ListMaterials() const
{
    return m_materials.Get([this] { return Split(f_MaterialName, "|"); });
}

const std::vector<DiscolorChannelData>& Item_t_discolor::ChannelData() const
{
    return m_channels.Get([this] {
        std::vector<DiscolorChannelData> channels;
        const std::vector<std::string_view> entries = Split(f_Channel, "|");
        if (entries.size() < ListMaterials().size())
            Log::Error("the table t_discolor has materials without channels in row {0}", f_ID);
        // The entry at place i belongs to the material at place i. With two materials, "1,3|2"
        // gives the pairs (0,0), (0,2) and (1,1): the material's index, then the channel less 1.
        // Surplus entries are ignored and unreadable numbers skipped.
        for (std::size_t i = 0; i < entries.size() && i < ListMaterials().size(); ++i)
            for (std::string_view number : Split(entries[i], ","))
                if (const std::optional<i32> channel = Parse<i32>(number))
                    channels.push_back({static_cast<i32>(i), *channel - 1});
        return channels;
    });
}

const OrderedMap<u32, u32>& Item_t_qv_equip_default_pinchface::DicPinchFace() const
{
    return m_pinchFace.Get([this] { return TableText::ParseDic(f_PinchFace); });
}

const UnlockClothCellRate& Item_t_Transformation::ListUnlockClothCellRate() const
{
    return m_rate.Get([this] {
        // Fewer than three numbers make at() throw. Nothing is cached then, so the next call
        // parses again.
        const std::vector<u32> parts = ReadNumbers<u32>(f_consume, ",", &ParseStrict<u32>);
        return UnlockClothCellRate{static_cast<MallCurrencyType>(parts.at(0)), parts.at(1), parts.at(2)};
    });
}

Vec4 Item_t_america_tattoo::PlaceOn(u32 faceItemID) const
{
    const std::vector<Vec4> places = TableText::ParseVector4Array(f_UV);
    const std::vector<u32> faces = TableText::ParseUIntArray(f_userface);
    // Without a match this equals faces.size(), which the test below rejects. The first place then
    // serves as the default, as it does when the matching face has no place of its own.
    const auto face = static_cast<std::size_t>(std::ranges::find(faces, faceItemID) - faces.begin());
    if (face < faces.size() && face < places.size())
        return places[face];
    return places.empty() ? Vec4(0) : places.front();
}
