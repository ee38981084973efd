/*
 * Gathers the names of effects and of some dance stages as constants, so that code refers to them
 * by identifier instead of repeating the text. An effect name is only the last part of an address:
 * EffectAssetItem also needs a subfolder, such as those in EffectAssetHelp, and lowers the case of
 * the whole. UI_Audition_Star with the folder "UI/Dance/" would give
 * "effect@ui@dance@uifx_au_star". The views refer to string literals, so they stay valid as long
 * as the program runs.
 */
#pragma once
#include <string_view>

namespace Common {

/// The effects of the dance modes and windows, for EffectAssetItem.
struct EffectNameDefine {
    // The values follow no single pattern, so don't derive one from its constant's name: prefixes,
    // capitals and word order vary from entry to entry.
    static constexpr std::string_view UI_BubbleNote_Boom_Common = "UIFX_Note_Boom_common";
    // The four Crit entries differ only in the colour at the end, while the common burst above has
    // no "LightElectric" part.
    static constexpr std::string_view UI_BubbleNote_Boom_CritBlue = "UIFX_Note_Boom_LightElectric_Blue";
    static constexpr std::string_view UI_BubbleNote_Boom_CritPurple = "UIFX_Note_Boom_LightElectric_Purple";
    static constexpr std::string_view UI_BubbleNote_Boom_CritYellow = "UIFX_Note_Boom_LightElectric_Yellow";
    static constexpr std::string_view UI_BubbleNote_Boom_CritRed = "UIFX_Note_Boom_LightElectric_Red";
    // Not the same effect as UI_BubbleNote_LongHold below, whose value "UIFX_Note_Hold" lacks the
    // "Boom".
    static constexpr std::string_view UI_BubbleNote_Boom_Hold = "UIFX_Note_Boom_Hold";
    static constexpr std::string_view UI_BubbleNote_Miss = "UIFX_Note_Miss";
    static constexpr std::string_view UI_BubbleNote_Bad = "UIFX_Note_Bad";
    static constexpr std::string_view UI_BubbleNote_Cool = "UIFX_Note_Cool";
    static constexpr std::string_view UI_BubbleNote_Great = "UIFX_Note_Great";
    static constexpr std::string_view UI_BubbleNote_Perfect = "UIFX_Note_Perfect";
    static constexpr std::string_view UI_BubbleNote_LongTrail = "UIFX_Trailing";
    static constexpr std::string_view UI_BubbleNote_LongHold = "UIFX_Note_Hold";
    // Has no "UIFX_" in front, unlike its neighbours, so code that adds or expects that prefix
    // would miss it.
    static constexpr std::string_view UI_BubbleNote_Lighting = "Note_Light";
    static constexpr std::string_view UI_AuditionArrowBtn_Left = "UIFX_AU_BtnArrow_Left";
    static constexpr std::string_view UI_AuditionArrowBtn_Beat = "UIFX_AU_BtnArrow_Beat";
    static constexpr std::string_view UI_AuditionNote_Boom_Blue = "UIFX_AU_Note_Boom_Blue";
    static constexpr std::string_view UI_AuditionNote_Boom_Yellow = "UIFX_AU_Note_Boom_Yellow";
    static constexpr std::string_view UI_Audition_FinishMove = "UIFX_AU_Finishmove";
    static constexpr std::string_view UI_Audition_Star = "UIFX_AU_Star";
    // Separate from UI_ALL_Perfect and UI_BubbleNote_Perfect: the three values differ in their
    // middle part.
    static constexpr std::string_view UI_Audition_Perfect = "UIFX_AU_Perfect";
    static constexpr std::string_view UI_ALL_Combo = "UIFX_ALL_Combo";
    // The value has the "ALL" that the constant's name leaves out.
    static constexpr std::string_view UI_Complete = "UIFX_ALL_Complete";
    static constexpr std::string_view UI_ALL_Perfect = "UIFX_ALL_Perfect";
    // Lower case here makes no difference to the address, which EffectAssetItem lowers anyway.
    static constexpr std::string_view UI_Wonder = "uifx_wonderperformance";
    // This value and the next are singular, though the constants' names are plural.
    static constexpr std::string_view UI_DG_BtnArrows = "UIFX_DG_BtnArrow";
    static constexpr std::string_view UI_DG_Arrows = "UIFX_DG_Arrow";
    static constexpr std::string_view UI_DG_CrazyTime = "UIFX_DG_CrazyTime";
    static constexpr std::string_view UI_DG_Light = "UIFX_DG_Light";
    // The four showtime entries have unrelated values, so one can't be turned into another by
    // changing a prefix.
    static constexpr std::string_view Dance_ShowTime_Light = "ShowTime_Light";
    static constexpr std::string_view DanceCouple_ShowTime_Light = "QLFX_Light_Showtime";
    static constexpr std::string_view Dance_ShowTime_Idol = "idodance_showtimefx";
    static constexpr std::string_view UI_Dance_ShowTime = "UIFX_showtime";
    static constexpr std::string_view UI_Dance_SweetMoment = "UIFX_sweettime";
    // Begins with the whole value of Dance_OpeningShow, "Open_light", so a test by prefix would
    // take one for the other.
    static constexpr std::string_view Dance_OpeningShowMask = "Open_light_Mask";
    static constexpr std::string_view Pokedex_CanGetReward = "UIFX_Tujian";
    static constexpr std::string_view UI_Society_Peidui = "UIFX_Peidui";
    static constexpr std::string_view UI_RewardRare = "UIFX_Jiangli_UI_Yellow";
    static constexpr std::string_view UI_Spirit_Boom = "UIFX_FH_Dan_Boom";
    static constexpr std::string_view UI_Star_Room1 = "UIFX_TiaozhanBoss01";
    // The capitals vary within these five, which matters only where the names are compared as
    // text: the address of this one ends in "scene_note_miss".
    static constexpr std::string_view Scene_Dance_Miss = "scene_note_Miss";
    static constexpr std::string_view Scene_Dance_Cool = "scene_note_cool";
    static constexpr std::string_view Scene_Dance_Great = "scene_note_Great";
    static constexpr std::string_view Scene_Dance_Perfect = "scene_note_Perfect";
    // An effect of its own beside Scene_Dance_Perfect; the "S" is the only difference.
    static constexpr std::string_view Scene_Dance_SPerfect = "scene_note_SPerfect";
    static constexpr std::string_view UI_YachtGuideFx = "uifx_youtingzhinan_001";
    // The constant counts with two digits and the value with three: Combo_02 is
    // "uifx_vos_combo_002". Number 01 stands in the last group of this struct.
    static constexpr std::string_view UI_VOSNote_Combo_02 = "uifx_vos_combo_002";
    static constexpr std::string_view UI_VOSNote_Combo_03 = "uifx_vos_combo_003";
    static constexpr std::string_view UI_VOSNote_Combo_04 = "uifx_vos_combo_004";
    // Normal and critical hits differ only in the final number.
    static constexpr std::string_view UI_VOSNote_Hit_Normal = "uifx_vos_daji_001";
    static constexpr std::string_view UI_VOSNote_Hit_Crit = "uifx_vos_daji_002";
    static constexpr std::string_view UI_VOSNote_DoubleLine = "uifx_vos_lianxian_001";
    static constexpr std::string_view UI_VOSNote_XVLi_1 = "uifx_vos_xvli_001";
    static constexpr std::string_view UI_VOSNote_XVLi_2 = "uifx_vos_xvli_002";
    // One letter separates this from the next value: "pingjias" here, "pingjia" there, both ending
    // in "_001".
    static constexpr std::string_view UI_SettlementEffect_S = "uifx_pingjias_001";
    static constexpr std::string_view UI_SettlementEffect_LowerBG = "uifx_pingjia_001";

    // Nothing in the client uses these yet; scripts and content may.
    static constexpr std::string_view UI_BubbleNote_Light_Blue = "UIFX_Note_Light_Blue";
    static constexpr std::string_view UI_BubbleNote_Light_Purple = "UIFX_Note_Light_Purple";
    static constexpr std::string_view UI_BubbleNote_Light_Yellow = "UIFX_Note_Light_Yellow";
    // With UI_AuditionArrowBtn_Left above, these three complete the four directions.
    static constexpr std::string_view UI_AuditionArrowBtn_Up = "UIFX_AU_BtnArrow_Up";
    static constexpr std::string_view UI_AuditionArrowBtn_Down = "UIFX_AU_BtnArrow_Down";
    static constexpr std::string_view UI_AuditionArrowBtn_Right = "UIFX_AU_BtnArrow_Right";
    static constexpr std::string_view UI_Audition_Miss = "UIFX_AU_Miss";
    static constexpr std::string_view UI_Audition_Bad = "UIFX_AU_Bad";
    static constexpr std::string_view UI_Audition_Cool = "UIFX_AU_Cool";
    static constexpr std::string_view UI_Audition_Great = "UIFX_AU_Great";
    static constexpr std::string_view UI_DG_Rank = "UIFX_DG_Rank";
    static constexpr std::string_view UI_DG_ThumbLight = "UIFX_DG_ThumbLight";
    static constexpr std::string_view Dance_OpeningShow = "Open_light";
    static constexpr std::string_view UI_Spirit_Blue = "UIFX_FH_Dan_Blue";
    static constexpr std::string_view UI_Spirit_Yellow = "UIFX_FH_Dan_Yellow";
    static constexpr std::string_view UI_VOSNote_Combo_01 = "uifx_vos_combo_001";
};

/// Dance stages with a light of their own.
struct StageDefine {
    // Comparing string views is case-sensitive, so a stage name must be spelled exactly as here to
    // match, including the entries wholly in lower case.
    static constexpr std::string_view BaBanHua = "BaBanHua";
    static constexpr std::string_view FengShuYeXia = "FengShuYeXia";
    static constexpr std::string_view HeFengHongSan = "HeFengHongSan";
    static constexpr std::string_view htys = "htys";
    static constexpr std::string_view kejiyinyue = "kejiyinyue";
    static constexpr std::string_view LaoHuJi = "LaoHuJi";
    static constexpr std::string_view XiaoYuanLanQiu = "XiaoYuanLanQiu";
};

} // namespace Common
