/*
 * Judges whether a record opens the next song, with the score for grade C taken from the song's
 * row and chart.
 */
#include "client/dance/theatre/TheatreSong.h"

#include "client/dance/charts/MusicData.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/StarlightTheatreDance.h"

namespace ClientData {

i32 TheatreSong::PassScore() const
{
    return Dance::StarlightTheatreDance::GetLevelScore(eSettlementLevel::C, *Config, *MusicData);
}

bool TheatreSong::OpensNext() const
{
    const auto grade = static_cast<eSettlementLevel>(Data ? Data->m_nGrade : 0);
    const bool hasPassingGrade = grade >= eSettlementLevel::S && grade <= eSettlementLevel::C;
    // PassScore needs the chart, so without one the recorded grade alone decides.
    if (!MusicData)
        return hasPassingGrade;
    return (IsLesson() && hasPassingGrade) || IsCleared();
}

} // namespace ClientData
