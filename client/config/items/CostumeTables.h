#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// How avatars wear, colour and move what they wear.

enum class MallCurrencyType : int;
enum class Sex_Type : int;

/// One channel of one material that can be dyed; both count from 0.
struct DiscolorChannelData {
    i32 materialId{};
    i32 channelId{};
    bool operator==(const DiscolorChannelData&) const = default;
};

/// What an outfit slot costs, and for how long.
struct UnlockClothCellRate {
    MallCurrencyType currencyType{};
    u32 count{};
    u32 timeliness{};
};

struct Item_t_equip {
    u32 f_ItemID{};
    Cell f_Name_old;
    Cell f_Model; // socks named t_… are a texture, not a model
    // Clothes: a texture for each material, - for its own: [a,-,b]. Skins: face1,face2|body|leg
    Cell f_MainTexture;
    Cell f_OverlyColor; // one colour a material: (#FFCC00,-)
    u16 f_CanAction{}; // 1: has an animation of its own
    u16 f_EnterAction{};
    Cell f_EnterEffect; // played with the enter animation
    u16 f_StandbyAction{}, f_RestAction{};
    u8 f_RidePosition{}; // how one sits on a vehicle
    u16 f_FaceType{}; // face mesh that goes with it
    Cell f_SkinValue; // red,green,blue
    float f_Speed{}; // walking speed while it is worn
    u16 f_CanEffect{}; // not 0: brings an effect
    u16 f_FollowingFody{}; // not 0: attached to the bone "Bip002"
    u16 f_FootOffset{}; // the height of the feet above the ground
    Cell f_PutonEffAudio, f_MoveEffAudio;
    u32 f_SuitID{}; // 0 for none

    std::string f_Name() const { return Localise(f_Name_old); }

    bool IsSuit() const { return f_SuitID != 0; }

    /// A skin's images; empty when it names none.
    struct SkinNames {
        std::vector<Cell> m_faces;
        Cell m_body, m_leg;
    };
    const SkinNames& DecodeSkinNames() const;
    const std::vector<Cell>& SkinFace() const { return DecodeSkinNames().m_faces; }
    Cell SkinBody() const { return DecodeSkinNames().m_body; }
    Cell SkinLeg() const { return DecodeSkinNames().m_leg; }
    Color SkinColor() const;

    FIELDS(f_ItemID, f_Name_old, f_Model, f_MainTexture, f_OverlyColor, f_CanAction, f_EnterAction, f_EnterEffect,
        f_StandbyAction, f_RestAction, f_RidePosition, f_FaceType, f_SkinValue, f_Speed, f_CanEffect, f_FollowingFody,
        f_FootOffset, f_PutonEffAudio, f_MoveEffAudio, f_SuitID)

private:
    Cached<SkinNames> m_skinNames;
};
struct Config_t_equip : ConfigTable<Config_t_equip, &Item_t_equip::f_ItemID> {
    static constexpr std::string_view kName = "t_equip";

    /// The parts of a suit in file order; null when nothing belongs to it.
    Rows<Item_t_equip> GetSuit(u32 key) const;

private:
    Cached<OrderedMap<u32, Rows<Item_t_equip>>> m_suits;
};

/// The characters that the game itself brings, by the index of their model.
struct Item_t_default_fashion {
    u32 f_IndexesId{};
    Cell f_Model;
    Sex_Type f_Gender{};
    u32 f_Hair{}; // items worn
    u32 f_Clothes{}, f_Trousers{}, f_Shoes{}, f_skin{}, f_face{}, f_Hands{};
    Cell f_Action1, f_Action2, f_Action3, f_Action4;
    Cell f_PinchFace; // slider to value: 1,50|2,40
    FIELDS(f_IndexesId, f_Model, Width<u32>(f_Gender), f_Hair, f_Clothes, f_Trousers, f_Shoes, f_skin, f_face, f_Hands, f_Action1,
        f_Action2, f_Action3, f_Action4, f_PinchFace)
};
struct Config_t_default_fashion : ConfigTable<Config_t_default_fashion, &Item_t_default_fashion::f_IndexesId> {
    static constexpr std::string_view kName = "t_default_fashion";

    // The names of a model's actions; empty when there is no such model
    Cell GetAction1(u32 modelIndex) const { return Action(modelIndex, &Item_t_default_fashion::f_Action1); }
    Cell GetAction2(u32 modelIndex) const { return Action(modelIndex, &Item_t_default_fashion::f_Action2); }
    Cell GetAction3(u32 modelIndex) const { return Action(modelIndex, &Item_t_default_fashion::f_Action3); }
    Cell GetAction4(u32 modelIndex) const { return Action(modelIndex, &Item_t_default_fashion::f_Action4); }

private:
    Cell Action(u32 modelIndex, Cell Item_t_default_fashion::*column) const;
};

/// What can be dyed, and for how much.
struct Item_t_discolor {
    u32 f_ID{};
    Cell f_MaterialName; // top|sleeve
    Cell f_Channel; // channels of each material, from 1: 1,3|2
    Sex_Type f_Sex{};
    Cell f_DyeingConsume; // item,count

    /// What is wrong in the cells is reported once: a material without channels has none, a bad cost is 0 of item 0.
    struct Dyeing {
        std::vector<Cell> m_materials;
        std::vector<DiscolorChannelData> m_channels;
        u32 m_itemId = 0;
        i32 m_itemCount = 0;
    };
    const Dyeing& ParseData() const;
    const std::vector<Cell>& ListMaterials() const { return ParseData().m_materials; }
    const std::vector<DiscolorChannelData>& ChannelData() const { return ParseData().m_channels; }
    u32 consumeItemId() const { return ParseData().m_itemId; }
    i32 consumeItemCount() const { return ParseData().m_itemCount; }

    FIELDS(f_ID, f_MaterialName, f_Channel, Width<u32>(f_Sex), f_DyeingConsume)

private:
    Cached<Dyeing> m_dyeing;
};
struct Config_t_discolor : ConfigTable<Config_t_discolor, &Item_t_discolor::f_ID> {
    static constexpr std::string_view kName = "t_discolor";

    Rows<Item_t_discolor> AllDiscolor() const { return KeyedRows(); }
};

struct Item_t_qv_equip_default_pinchface {
    u32 f_ItemID{};
    Cell f_PinchFace; // slider to value: 1,50|2,40
    Cell f_Cosmetics; // items that come with the face

    const OrderedMap<u32, u32>& DicPinchFace() const;

    FIELDS(f_ItemID, f_PinchFace, f_Cosmetics)

private:
    Cached<OrderedMap<u32, u32>> m_pinchFace;
};
struct Config_t_qv_equip_default_pinchface : RowTable<Config_t_qv_equip_default_pinchface, Item_t_qv_equip_default_pinchface> {
    static constexpr std::string_view kName = "t_qv_equip_default_pinchface";
};

/// The cards of role creation.
struct Item_t_america_create_role_clothes {
    u32 f_IndexesId{};
    Cell f_Model;
    Sex_Type f_Gender{};
    Cell f_IconName;
    u32 f_Hair{}; // items worn
    u32 f_All{}, f_Clothes{}, f_Trousers{}, f_Shoes{}, f_skin{}, f_face{}, f_Hands{}, f_accessories{};
    Cell f_Action;
    Cell f_PinchFace; // slider to value: 1,50|2,40
    FIELDS(f_IndexesId, f_Model, Width<u32>(f_Gender), f_IconName, f_Hair, f_All, f_Clothes, f_Trousers, f_Shoes, f_skin, f_face,
        f_Hands, f_accessories, f_Action, f_PinchFace)
};
struct Config_t_america_create_role_clothes : RowTable<Config_t_america_create_role_clothes, Item_t_america_create_role_clothes> {
    static constexpr std::string_view kName = "t_america_create_role_clothes";
};

/// Where accessories sit, by their subclass in t_item.
struct Item_t_america_equip_position {
    u16 f_EquipType{};
    Cell f_MaleBone; // "Foot" is the foot's anchor
    Cell f_MalePosition; // x,y,z
    Cell f_MaleRotation; // in degrees
    Cell f_FemleBone, f_FemlePosition, f_FemleRotation;
    FIELDS(f_EquipType, f_MaleBone, f_MalePosition, f_MaleRotation, f_FemleBone, f_FemlePosition, f_FemleRotation)
};
struct Config_t_america_equip_position : RowTable<Config_t_america_equip_position, Item_t_america_equip_position> {
    static constexpr std::string_view kName = "t_america_equip_position";
};

struct Item_t_america_tattoo {
    u32 f_ItemID{};
    Cell f_Name_old;
    Cell f_UV; // a rectangle for each face: [0,0,1,1][0,0,2,2]
    Cell f_Image;
    Cell f_userface; // the faces it fits: 301|302

    std::string f_Name() const { return Localise(f_Name_old); }

    /// Where it lies on a face. The first rectangle serves every face that has none of its own.
    Vec4 PlaceOn(u32 faceItemID) const;

    FIELDS(f_ItemID, f_Name_old, f_UV, f_Image, f_userface)
};
struct Config_t_america_tattoo : RowTable<Config_t_america_tattoo, Item_t_america_tattoo> {
    static constexpr std::string_view kName = "t_america_tattoo";
};

struct Item_t_pinch_face_preset_face {
    u32 f_ID{};
    Cell f_Name_old, f_Icon;
    Sex_Type f_sex{};
    u32 f_FaceFatOrThin{}, f_EyebrowHeight{}, f_MalarBoneHighLow{}, f_MalarBoneSize{}, f_ChinWidth{}, f_ChinLength{},
        f_ChinFrontBehind{}, f_EyeSize{}, f_EyeSpacing{}, f_EyeCorner{}, f_EyeOpen{}, f_PupillaSize{}, f_PupillaUpDown{},
        f_PupillaLeftRight{}, f_NoseBridge{}, f_NoseTip{}, f_NoseWing{}, f_NoseLen{}, f_UpperLip{}, f_LowerLip{}, f_MouthSize{},
        f_MouthCorner{};

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_ID, f_Name_old, f_Icon, Width<u32>(f_sex), f_FaceFatOrThin, f_EyebrowHeight, f_MalarBoneHighLow, f_MalarBoneSize,
        f_ChinWidth, f_ChinLength, f_ChinFrontBehind, f_EyeSize, f_EyeSpacing, f_EyeCorner, f_EyeOpen, f_PupillaSize,
        f_PupillaUpDown, f_PupillaLeftRight, f_NoseBridge, f_NoseTip, f_NoseWing, f_NoseLen, f_UpperLip, f_LowerLip, f_MouthSize,
        f_MouthCorner)
};
struct Config_t_pinch_face_preset_face : RowTable<Config_t_pinch_face_preset_face, Item_t_pinch_face_preset_face> {
    static constexpr std::string_view kName = "t_pinch_face_preset_face";
};

struct Item_t_pinch_face_preset_somatotype {
    u32 f_ID{};
    Cell f_Name_old, f_Icon;
    Sex_Type f_sex{};
    u32 f_Head{}, f_Neck{}, f_UpperBody{}, f_Shoulder{}, f_UpperArmlen{}, f_UpperArmThick{}, f_Forearmlen{}, f_ForearmThick{},
        f_Hand{}, f_Hips{}, f_Waist{}, f_ThighLen{}, f_ThighThick{}, f_CalfLen{}, f_CalfThick{}, f_Foot{};

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_ID, f_Name_old, f_Icon, Width<u32>(f_sex), f_Head, f_Neck, f_UpperBody, f_Shoulder, f_UpperArmlen, f_UpperArmThick,
        f_Forearmlen, f_ForearmThick, f_Hand, f_Hips, f_Waist, f_ThighLen, f_ThighThick, f_CalfLen, f_CalfThick, f_Foot)
};
struct Config_t_pinch_face_preset_somatotype
    : RowTable<Config_t_pinch_face_preset_somatotype, Item_t_pinch_face_preset_somatotype> {
    static constexpr std::string_view kName = "t_pinch_face_preset_somatotype";
};

/// The outfit slots.
struct Item_t_Transformation {
    u32 f_ID{};
    Cell f_consume; // currency, price, seconds
    u32 f_toopenup{}; // not 0: can be unlocked

    const UnlockClothCellRate& ListUnlockClothCellRate() const;

    FIELDS(f_ID, f_consume, f_toopenup)

private:
    Cached<UnlockClothCellRate> m_rate;
};
struct Config_t_Transformation : ConfigTable<Config_t_Transformation, &Item_t_Transformation::f_ID> {
    static constexpr std::string_view kName = "t_Transformation";
};

struct Item_t_activateflying {
    u32 f_ItemID{};
    Cell f_Name;
    u16 f_Type{}; // how one flies
    u32 f_Consume{}; // item that a take-off costs, and how many
    u32 f_ConsumeNumber{};
    FIELDS(f_ItemID, f_Name, f_Type, f_Consume, f_ConsumeNumber)
};
struct Config_t_activateflying : ConfigTable<Config_t_activateflying, &Item_t_activateflying::f_ItemID> {
    static constexpr std::string_view kName = "t_activateflying";

    bool IsFlightItem(u32 key) const { return configDic().Contains(key); }
};
