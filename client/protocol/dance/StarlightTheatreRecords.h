#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

struct PerformAlbumInfo {
    i16 m_nAlbumID{};
    i32 m_nTotalScore{};
    u8 m_nPassedCount{};
    u8 m_nSCount{}; // songs with grade S
    u8 m_nACCount{}; // songs with an all combo
    std::vector<u8> m_gotReward; // indexes of the rewards received
    u8 m_nAPCount{}; // songs played all perfect
    FIELDS(m_nAlbumID, m_nTotalScore, m_nPassedCount, m_nSCount, m_nACCount, m_gotReward, m_nAPCount)
};

struct PerformMusicInfo {
    u8 m_nOrderID{};
    bool m_bAllCombo{};
    i32 m_nMaxScore{};
    bool m_bAllPerfect{};
    u8 m_nGrade{};
    FIELDS(m_nOrderID, m_bAllCombo, m_nMaxScore, m_bAllPerfect, m_nGrade)
};

} // namespace GMClient
