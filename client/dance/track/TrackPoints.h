#pragma once
#include "client/config/SystemConfigTable.h"
#include "client/dance/charts/Notes.h"

namespace Dance::MusicTool {

/// Returns the base points of a note, in the track mode and in the riding race.
inline u32 TrackPointsOf(const TrackNote& note)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    switch (note.Channel) {
    case eTrackChannelType::Both: return tuning.TrackDoubleScore();
    case eTrackChannelType::LongSingle: return tuning.TrackLongScore();
    case eTrackChannelType::LongBoth: return tuning.TrackLongDoubleScore();
    case eTrackChannelType::Slider: return tuning.TrackSliderScore();
    default: return tuning.TrackSingleScore();
    }
}

} // namespace Dance::MusicTool
