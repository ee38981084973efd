#pragma once
#include "client/config/ConfigTable.h"

// Two tables that leave the common road: one of single values, one that is loaded by itself.

struct Item_t_game_config {
    u32 SpiritCityGuide_SpiritID{};
    Cell SpiritCityGuide_Reward; // a reward text
    u32 DanceGuide_SceneID{}, DanceGuide_MusicID{};
    Cell DynamicBoneCollider_Bones; // names: a,b
    Cell DynamicBoneCollider_Centers; // a vector for each bone: [0,1,0][0,2,0]
    Cell DynamicBoneCollider_Radius; // a number for each bone
    u32 RidingDanceDefaultVehicleID{}; // for a rider who has neither a vehicle nor wings
    // Each camera of the riding race: distance, offset x, y, z, mouse x, y, offset x, y, z of the level's effect; then |
    Cell RidingDanceCameraParam;
    Cell ShowingClothes7DaysActMale, ShowingClothes7DaysActFemale, ShowingClothesfirstrechargeActMale,
        ShowingClothesfirstrechargeActFemale;
    Cell CreatMaleDancers, CreatFemaleDancers; // items worn on the stage of role creation
    Cell AdsGameId_Android, AdsGameId_IOS, SlotAdsPlacementID_Android, SlotAdsPlacementID_IOS;
    u32 StarlightFirstSongSceneID{};

    FIELDS(SpiritCityGuide_SpiritID, SpiritCityGuide_Reward, DanceGuide_SceneID, DanceGuide_MusicID, DynamicBoneCollider_Bones,
        DynamicBoneCollider_Centers, DynamicBoneCollider_Radius, RidingDanceDefaultVehicleID, RidingDanceCameraParam,
        ShowingClothes7DaysActMale, ShowingClothes7DaysActFemale, ShowingClothesfirstrechargeActMale,
        ShowingClothesfirstrechargeActFemale, CreatMaleDancers, CreatFemaleDancers, AdsGameId_Android, AdsGameId_IOS,
        SlotAdsPlacementID_Android, SlotAdsPlacementID_IOS, StarlightFirstSongSceneID)
};

/// Single values, one on each line behind its name. Only the order of the lines counts; there is no header.
struct Config_t_game_config : Item_t_game_config, CSingleton<Config_t_game_config> {
    static constexpr std::string_view kName = "t_game_config";

    Config_t_game_config();
    Config_t_game_config(const Config_t_game_config&) = delete;

private:
    const Shared<const TextAsset> m_text;
};

struct Item_t_Slots {
    u32 f_ItemId{};
    Cell f_Name_old, f_GiftTargetMaleID, f_DropMaleId, f_DropFemaleId, f_SlotsFirstRandomTimes, f_SlotsSecondRandomTimes,
        f_SlotsThirdRandomTimes, f_SlotsFourthRandomTimes, f_SlotsFifthRandomTimes;

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_ItemId, f_Name_old, f_GiftTargetMaleID, f_DropMaleId, f_DropFemaleId, f_SlotsFirstRandomTimes,
        f_SlotsSecondRandomTimes, f_SlotsThirdRandomTimes, f_SlotsFourthRandomTimes, f_SlotsFifthRandomTimes)
};

/// The table is null until Init has loaded it. Loading again replaces the rows, and the old rows stay valid.
struct Config_t_Slots : CSingletonBase<Config_t_Slots> {
    static constexpr std::string_view kName = "t_Slots";

    std::vector<Item_t_Slots> Array;

    static void Init();
    static void Decode(const Shared<const TextAsset>& text);

private:
    std::vector<std::pair<Shared<const TextAsset>, std::vector<Item_t_Slots>>> m_older;
    Shared<const TextAsset> m_text;
};
