#pragma once
#include "client/config/dance/StarlightTables.h"
#include "client/protocol/dance/StarlightTheatreRecords.h"

namespace Dance::MusicTool {
struct MusicData;
}

namespace ClientData {

/// A song of the theatre on its way from the song list to the round and its results.
struct TheatreSong {
    Row<Item_t_perform_music> Config;
    std::optional<PerformMusicInfo> Data; // It is empty for a song that was never played.
    Shared<const Dance::MusicTool::MusicData> MusicData; // It is null if the chart has failed to load.

    bool IsLesson() const { return Config->f_MusicIndex == 0; }
    i32 BestScore() const { return Data ? Data->m_nMaxScore : 0; }
    /// Returns the score of grade C, which clears the song. It needs the chart.
    i32 PassScore() const;
    /// Returns whether the record opens the next song.
    bool OpensNext() const;
    /// Returns whether the best score has reached grade C, after which a clear pays the smaller reward.
    bool IsCleared() const { return Data && BestScore() >= PassScore(); }
};

} // namespace ClientData
