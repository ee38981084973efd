/*
 * Takes apart the composite text cells of the costume tables and answers lookups over their rows.
 * Most accessors parse inside a Cached member and return a reference to the kept result, so the
 * getters for single parts share one parse. SkinColor and PlaceOn keep nothing and parse at each
 * call.
 */
#include "client/config/items/CostumeTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"
#include "client/config/items/KnownModel.h"

TABLE(Config_t_equip)
TABLE(Config_t_default_fashion)
TABLE(Config_t_discolor)
TABLE(Config_t_qv_equip_default_pinchface)
TABLE(Config_t_america_create_role_clothes)
TABLE(Config_t_america_equip_position)
TABLE(Config_t_america_tattoo)
TABLE(Config_t_pinch_face_preset_face)
TABLE(Config_t_pinch_face_preset_somatotype)
TABLE(Config_t_Transformation, row.ListUnlockClothCellRate())
TABLE(Config_t_activateflying)

const Item_t_equip::SkinNames& Item_t_equip::DecodeSkinNames() const
{
    return m_skinNames.Get([this] {
        std::vector<Cell> groups = Split(f_MainTexture, "|", Empty::Drop);
        // Makes groups[1] and groups[2] valid for short cells: a,b|c gives two faces, body c and
        // an empty leg.
        groups.resize(3);
        return SkinNames{Split(groups[0], ",", Empty::Drop), groups[1], groups[2]};
    });
}

Color Item_t_equip::SkinColor() const
{
    if (f_SkinValue.empty())
        return {128 / 255.0f, 128 / 255.0f, 128 / 255.0f, 1};
    FieldReader parts(f_SkinValue);
    const auto next = [&] { return parts.Next<u8>() / 255.0f; };
    // Separate declarators fix the reading order; as arguments of a function call, the three reads
    // could run in any order. 255,128,0 gives about 1, 0.5, 0.
    const float red = next(), green = next(), blue = next();
    return {red, green, blue, 1};
}

Rows<Item_t_equip> Config_t_equip::GetSuit(u32 key) const
{
    const auto& suits = m_suits.Get([this] { return RowsBy(&Item_t_equip::f_SuitID); });
    // 0 marks a part without a suit, so it must not be looked up as if it were a suit's key.
    const Rows<Item_t_equip>* const suit = key ? suits.Find(key) : nullptr;
    return suit ? *suit : Rows<Item_t_equip>();
}

u8 KnownModel(u8 modelIndex, Sex_Type sex)
{
    const Config_t_default_fashion& models = Config_t_default_fashion::Singleton();
    // A known index is kept. Otherwise the first character of that sex stands in, and without one
    // the index goes back unchanged.
    const Row<Item_t_default_fashion> other =
        models.GetConfig(modelIndex) ? nullptr : models.FirstRow(&Item_t_default_fashion::f_Gender, sex);
    return other ? static_cast<u8>(other->f_IndexesId) : modelIndex;
}

Cell Config_t_default_fashion::Action(u32 modelIndex, Cell Item_t_default_fashion::*column) const
{
    const Row<Item_t_default_fashion> row = GetConfig(modelIndex);
    return row ? (*row).*column : Cell();
}

const Item_t_discolor::Dyeing& Item_t_discolor::ParseData() const
{
    return m_dyeing.Get([this] {
        Dyeing dyeing{.m_materials = Split(f_MaterialName, "|")};
        const std::vector<std::string_view> entries = Split(f_Channel, "|");
        if (entries.size() < dyeing.m_materials.size())
            Log::Error("the table t_discolor has materials without channels in row {0}", f_ID);
        // Materials top|sleeve with channels 1,3|2 give the pairs (0,0), (0,2) and (1,1). Entries
        // beyond the last material and text that is no number are passed over.
        for (std::size_t i = 0; i < entries.size() && i < dyeing.m_materials.size(); ++i)
            for (std::string_view number : Split(entries[i], ","))
                if (const std::optional<i32> channel = Parse<i32>(number))
                    dyeing.m_channels.push_back({static_cast<i32>(i), *channel - 1});
        std::tie(dyeing.m_itemId, dyeing.m_itemCount) =
            ReadOr({}, Format("the table t_discolor names no cost in row {0}: ", f_ID),
                [this] { return StrictFields<u32, i32>(f_DyeingConsume); });
        return dyeing;
    });
}

const OrderedMap<u32, u32>& Item_t_qv_equip_default_pinchface::DicPinchFace() const
{
    return m_pinchFace.Get([this] { return TableText::ParseDic(f_PinchFace); });
}

const UnlockClothCellRate& Item_t_Transformation::ListUnlockClothCellRate() const
{
    return m_rate.Get([this] {
        const auto [currency, price] = StrictFields<u8, u32>(f_consume);
        const std::vector<u32> numbers = ReadNumbers<u32>(f_consume, ",");
        // The third number is optional: 1,100,3600 gives a timeliness of 3600, while 1,100 gives
        // 0.
        return UnlockClothCellRate{static_cast<MallCurrencyType>(currency), price, numbers.size() > 2 ? numbers[2] : 0};
    });
}

Vec4 Item_t_america_tattoo::PlaceOn(u32 faceItemID) const
{
    const std::vector<Vec4> places = TableText::ParseVector4Array(f_UV);
    const std::vector<u32> faces = TableText::ParseUIntArray(f_userface);
    // The position in f_userface picks the rectangle: with 301|302, face 302 takes the second. An
    // unlisted face yields faces.size() and so fails the first test below.
    const auto face = static_cast<std::size_t>(std::ranges::find(faces, faceItemID) - faces.begin());
    if (face < faces.size() && face < places.size())
        return places[face];
    return places.empty() ? Vec4(0) : places.front();
}
