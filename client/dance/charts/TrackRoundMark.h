#pragma once
#include "client/dance/charts/Notes.h"
#include "client/protocol/room/RoomRoundMessages.h"

namespace Dance::MusicTool {

/// Collects the judged notes of the track mode for one report to the server.
class TrackRoundMark {
public:
    i32 RoundIndex = 0; // counted from 1
    i32 RoundScore = 0;
    u32 critScore = 0; // the bonus that the last report added

    void CloseNote(const TrackNote& note, i32 score, i32 calCount, u8 skillID, bool isMissCrit);
    /// With isCritEnd the report completes a critical run of critCount hits, and adds its bonus.
    GameMsg_C2S_SyncRoundMark RoundResult(u32 critCount, bool isCritEnd);
    void SendRoundResult(u32 critCount, bool isCritEnd);

private:
    std::vector<RankMark> m_sendList;
};

} // namespace Dance::MusicTool
