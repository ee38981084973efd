#pragma once
#include "client/dance/charts/ArrowGroups.h"
#include "client/dance/charts/Notes.h"

// The best score of a chart in each mode: every note is hit Perfect and the combo never breaks. The chart export uses
// these; a round scores its own hits. A combo list that cannot be read raises an error.

namespace Dance::MusicTool {

struct DanceConfigData;
struct MusicData;
struct VOSNote;

struct BubbleDef {
    static i32 CalculateTotalScore(std::span<const BubbleNote> notes, const DanceConfigData& danceConfig);
    static i32 CalculateCoupleScore(std::span<const BubbleNote> notes, const DanceConfigData& danceConfig); // no critical runs
};

struct TrackDef {
    static i32 CalculateTotalScore(std::span<const TrackNote> notes, const DanceConfigData& danceConfig);
    static i32 CalculateCoupleScore(std::span<const TrackNote> notes, const DanceConfigData& danceConfig);
};

/// Also holds the geometry that the lane mode's widgets share.
struct VOSDef {
    static constexpr std::string_view VOS_Str_BtnLine = "interval_deff", VOS_Str_BtnBG = "sign_low1",
                                      VOS_Str_DefNoteSkin = "btn_simple";

    static i32 CalculateTotalScore(std::span<const VOSNote> notes, const DanceConfigData& danceConfig);

    static float BtnPosY(); // the height of the button row
    static void SetBtnPosY(float value);
    static float NoteHight(); // the height at which notes start
    static void SetNoteHight(float value);
    static float NoteMoveZDistance(); // the depth through which a note travels
    static void SetNoteMoveZDistance(float value);
    static float BtnDistance(); // 150 to 250 pixels
    static void SetBtnDistance(float setting); // takes the player's setting, from 0 to 1
};

// The generators below give level, length and timing only, and their timing is the export's: do not play these groups.

struct AuditionDef {
    static std::vector<AuditionGroup> GetAuditionRoundData(const MusicData& chart, i32 difficulty, bool isDeath);
    static i32 CalculateTotalScore(std::span<const AuditionGroup> groups, const DanceConfigData& danceConfig);
};

struct BurstAuDef {
    static std::vector<BurstAuGroup> GetRoundData(const MusicData& chart, i32 difficulty, i32 reverseCount);
    static i32 CalculateTotalScore(std::span<const BurstAuGroup> groups, const DanceConfigData& danceConfig);
};

struct DynamicDef {
    static std::vector<DynamicGroup> GetDynamicRoundData(const MusicData& chart, i32 difficulty, bool isDeath);
    static i32 CalculateTotalScore(std::span<const DynamicGroup> groups, const DanceConfigData& danceConfig);
};

} // namespace Dance::MusicTool
