/*
 * Gives the texts by which sounds are asked for. AudioManager uses such a text as the key of its
 * cache or of its sample pool, and for a sample also as the end of the asset address, so a changed
 * text needs a sample of the same name. The constants are views of string literals, which last for
 * the whole run, so tables such as kHitSounds can hold them without a copy.
 */
#pragma once
#include <string_view>

namespace Common {

/// The names of the sounds of the dance modes and their windows.
struct AudioDefine {
    // The single and long notes, eight names in all, are loaded together when InitAndroidAudio is
    // given Bubble.
    static constexpr std::string_view Effect_SingleNote_Normal = "single_normal";
    static constexpr std::string_view Effect_SingleNote_Critical = "single_critical";
    static constexpr std::string_view Effect_SingleNote_Perfect = "single_perfect";
    static constexpr std::string_view Effect_SingleNote_Critical_Perfect = "single_critical_perfect";
    static constexpr std::string_view Effect_LongNote_Normal = "long_normal";
    static constexpr std::string_view Effect_LongNote_Critical = "long_critical";
    static constexpr std::string_view Effect_LongNote_NormalEnd = "long_normal_end";
    static constexpr std::string_view Effect_LongNote_CriticalEnd = "long_critical_end";
    static constexpr std::string_view Effect_BossSkill = "boss_skill";
    // For Audition the mode's table lists only au_hit and wrong_key. PlayAndroidAudio is silent
    // for the other au_ names until they are loaded by name.
    static constexpr std::string_view Effect_Au_Miss = "au_miss";
    static constexpr std::string_view Effect_Au_Bad = "au_bad";
    static constexpr std::string_view Effect_Au_Cool = "au_cool";
    static constexpr std::string_view Effect_Au_Great = "au_great";
    static constexpr std::string_view Effect_Au_Perfect1 = "au_perfect1";
    static constexpr std::string_view Effect_Au_Perfect2 = "au_perfect2";
    static constexpr std::string_view Effect_Au_Perfect3 = "au_perfect3";
    static constexpr std::string_view Effect_Au_Perfect4 = "au_perfect4";
    static constexpr std::string_view Effect_Au_Perfect5 = "au_perfect5";
    static constexpr std::string_view Effect_Au_Hit = "au_hit";
    static constexpr std::string_view Effect_SoCazy = "socazy";
    static constexpr std::string_view Effect_Amazing = "amazing";
    static constexpr std::string_view Effect_Unbelievable = "unbelievable";
    static constexpr std::string_view Effect_Dyn_Hit = "dyn_hit";
    // Both Audition and Dynamic list it, and as the pool is keyed by name they share one sample.
    static constexpr std::string_view Effect_WrongKey = "wrong_key"; // of the modes with arrows
    // Answers a common click from the sample pool, whereas btn_begin goes through the cache and an
    // audio source.
    static constexpr std::string_view Effect_UI_Common = "click";
    static constexpr std::string_view Effect_UI_Begin = "btn_begin";
    static constexpr std::string_view Effect_CountDown2 = "countdown_2";
    static constexpr std::string_view Effect_CountDown1 = "countdown_1";
    static constexpr std::string_view Effect_OpeningShowLight = "openingshow_light";
    static constexpr std::string_view Effect_WishingWellLight = "wishingwell_light";
    static constexpr std::string_view Effect_Slider = "score_slide";
    static constexpr std::string_view Effect_GameGrade = "pinggu_show";
    static constexpr std::string_view Effect_DanceWin = "dance_win";
    static constexpr std::string_view Effect_DanceLose = "dance_lose";
    static constexpr std::string_view Effect_DancePanel = "show_dance_panel";
    static constexpr std::string_view Effect_Like = "like";
    static constexpr std::string_view Effect_Taiko_Red = "taiko_red";
    static constexpr std::string_view Effect_Taiko_Blue = "taiko_blue";
    // The texts of this group shorten Critical to "crit", unlike "single_critical" above.
    static constexpr std::string_view Effect_VOS_Single_Normal = "vos_single_normal";
    static constexpr std::string_view Effect_VOS_Single_Critical = "vos_single_crit";
    static constexpr std::string_view Effect_VOS_Slider_Normal = "vos_slider_normal";
    static constexpr std::string_view Effect_VOS_Slider_Critical = "vos_slider_crit";
    static constexpr std::string_view Effect_VOS_Long_Normal = "vos_long_normal";
    static constexpr std::string_view Effect_VOS_Long_Critical = "vos_long_crit";
};

} // namespace Common
