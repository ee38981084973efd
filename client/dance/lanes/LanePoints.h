#pragma once
#include "client/config/SystemConfigTable.h"
#include "client/dance/charts/VOSMusicData.h"

namespace Dance::MusicTool {

/// The second half of a double note is judged with the first.
inline bool IsScored(const VOSNote& note)
{
    return note.Channel != eVOSChannel::Type && note.doubleNoteType != eVOSDoubleType::End;
}

/// Returns the base points of a note in the lane mode.
inline u32 LanePointsOf(const VOSNote& note)
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    switch (note.Type) {
    case eVOSNoteType::滑键: return tuning.VOSSlideNotePoint();
    case eVOSNoteType::长键: return tuning.VOSLongNotePoint();
    default: return note.doubleNoteType == eVOSDoubleType::Head ? tuning.VOSDoubleNotePoint() : tuning.VOSSingleNotePoint();
    }
}

} // namespace Dance::MusicTool
