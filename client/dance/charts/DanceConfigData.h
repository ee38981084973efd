#pragma once
#include "client/core/Core.h"

namespace Dance::MusicTool {

/// The scoring constants of the chart export; rounds take theirs from the tuning table. The names are those of the stored
/// asset. Ratios are per cent, judge ratios run from Perfect to Bad, and a combo list reads "10,110|30,120".
struct DanceConfigData {
    // Bubble mode
    u32 泡泡单键基础分{}, 泡泡双键基础分{}, 泡泡长键基础分{}, 泡泡滑键基础分{}; // base points: single, double, long, slide
    u32 泡泡Perfect系数{}, 泡泡Greate系数{}, 泡泡Cool系数{}, 泡泡Bad系数{}; // judge ratios
    std::string 泡泡Combo系数; // combo list
    u32 泡泡爆气得分奖励{}, 泡泡爆气得分系数{}, 泡泡爆气成功得分系数{}; // critical run: points, hit ratio, run ratio

    // Audition mode
    std::string Au_Level基础分; // base score of each level: 100|200
    u32 Au_Perfect系数{}, Au_Greate系数{}, Au_Cool系数{}, Au_Bad系数{}; // judge ratios
    std::string Au_连P系数; // combo list
    u32 Au_ShowTime系数{}; // show-time ratio

    // Dynamic mode
    u32 动感note基础分{}; // base score of a key
    u32 动感Perfect系数{}, 动感Greate系数{}, 动感Cool系数{}, 动感Bad系数{}; // judge ratios
    u32 动感CrazyTime系数{}; // crazy ratio
    std::string 动感连P系数; // combo list

    // Track mode
    u32 Track单键基础分{}, Track双键基础分{}, Track长键基础分{}, Track双长键基础分{},
        Track滑键基础分{}; // base points: single, both, long, long both, slider
    u32 TrackPerfect系数{}, TrackGreate系数{}, TrackCool系数{}, TrackBad系数{}; // judge ratios
    std::string TrackCombo系数; // combo list
    u32 Track爆气得分奖励{}, Track爆气得分系数{}, Track爆气成功得分系数{}; // critical run: points, hit ratio, run ratio

    // Burst mode
    u32 劲爆模式普键基础分{}, 劲爆模式反键基础分{}, 劲爆模式双键基础分{}; // base score of a normal, a reversed and a double key
    u32 劲爆模式Prefect系数{}, 劲爆模式Greate系数{}, 劲爆模式Cool系数{}, 劲爆模式Good系数{}; // judge ratios
    std::string 劲爆模式连P系数; // combo list
    u32 劲爆模式ShowTime系数{}; // show-time ratio

    // Lane mode
    u32 劲乐模式单键基础分{}, 劲乐模式双键基础分{}, 劲乐模式长键基础分{},
        劲乐模式滑键基础分{}; // base points: single, double, long, slide
    u32 劲乐模式Prefect系数{}, 劲乐模式Greate系数{}, 劲乐模式Cool系数{}, 劲乐模式Bad系数{}; // judge ratios
    std::string 劲乐模式Combo系数; // combo list
    u32 劲乐模式爆气得分奖励{}, 劲乐模式爆气得分系数{}, 劲乐模式爆气成功得分系数{}; // critical run: points, hit ratio, run ratio

    FIELDS(泡泡单键基础分, 泡泡双键基础分, 泡泡长键基础分, 泡泡滑键基础分, 泡泡Perfect系数, 泡泡Greate系数, 泡泡Cool系数,
        泡泡Bad系数, 泡泡Combo系数, 泡泡爆气得分奖励, 泡泡爆气得分系数, 泡泡爆气成功得分系数, Au_Level基础分, Au_Perfect系数,
        Au_Greate系数, Au_Cool系数, Au_Bad系数, Au_连P系数, Au_ShowTime系数, 动感note基础分, 动感Perfect系数, 动感Greate系数,
        动感Cool系数, 动感Bad系数, 动感CrazyTime系数, 动感连P系数, Track单键基础分, Track双键基础分, Track长键基础分,
        Track双长键基础分, Track滑键基础分, TrackPerfect系数, TrackGreate系数, TrackCool系数, TrackBad系数, TrackCombo系数,
        Track爆气得分奖励, Track爆气得分系数, Track爆气成功得分系数, 劲爆模式普键基础分, 劲爆模式反键基础分, 劲爆模式双键基础分,
        劲爆模式Prefect系数, 劲爆模式Greate系数, 劲爆模式Cool系数, 劲爆模式Good系数, 劲爆模式连P系数, 劲爆模式ShowTime系数,
        劲乐模式单键基础分, 劲乐模式双键基础分, 劲乐模式长键基础分, 劲乐模式滑键基础分, 劲乐模式Prefect系数, 劲乐模式Greate系数,
        劲乐模式Cool系数, 劲乐模式Bad系数, 劲乐模式Combo系数, 劲乐模式爆气得分奖励, 劲乐模式爆气得分系数,
        劲乐模式爆气成功得分系数)
};

} // namespace Dance::MusicTool
