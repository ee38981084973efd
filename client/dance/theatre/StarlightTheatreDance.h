#pragma once
#include "client/dance/round/ModeDance.h"
#include "client/dance/theatre/TheatreSong.h"
#include "client/protocol/room/RoomRecords.h"

enum class eSettlementLevel : i32;
struct Item_t_settlement_coefficient;

namespace Dance {

/// A round of the starlight theatre. Its parameter's extra data is the TheatreSong.
class StarlightTheatreDance : public ModeDance {
public:
    StarlightTheatreDance(eDanceGameMode mode, Own<DancePlay> play) : ModeDance(mode, std::move(play)) {}

    // These throw for a mode outside 1 to 4, and for a grade outside S to D.
    /// Returns the score that a grade needs, or 1 if the chart lacks the song's difficulty.
    static i32 GetLevelScore(eSettlementLevel level, const Item_t_perform_music& performMusic, const MusicTool::MusicData& chart);
    static i32 GetLevelScore(eSettlementLevel level, const Item_t_perform_music& performMusic, const MusicTool::MusicData& chart,
        const Item_t_settlement_coefficient& grades);
    /// Returns the share of a chart's total score that a grade needs in a mode.
    static i32 GetScoreLevelPercent(eDanceGameMode mode, eSettlementLevel level, const Item_t_settlement_coefficient& grades);

    const TheatreSong& SongInfoContent() const { return m_songInfoContent; }

    void Start(const DanceParameter& param) override;
    void Dispose() override;

protected:
    void RegisterMessenger() override;
    void SendPreparingProgress(float rate, bool autoClose) override;
    Task<bool> LoadUI() override;
    void OpenSettlementWnd(const Shared<SettlementInfo>& info) override;
    void GoBack() override;
    virtual u32 TotalComboCount() const { return static_cast<u32>(TotalDanceRound); }

private:
    static i32 DecodePercent(std::string_view text);
    static Task<> BackToSongWnd(Row<Item_t_perform_music> song, bool isFirstClear);
    bool IsFirstClear() const;

    TheatreSong m_songInfoContent;
    std::vector<DancingResult> m_listResult;
};

} // namespace Dance
