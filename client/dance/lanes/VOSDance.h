#pragma once
#include "client/dance/round/ModeDance.h"

namespace Dance {

class VOSNoteManager;
namespace MusicTool {
class BubbleCritBallController;
class VOSNoteController;
struct VOSMusicData;
} // namespace MusicTool

/// The lane mode. A star boss changes its scores, but no judge windows.
class VOSPlay : public DancePlay {
public:
    Shared<const MusicTool::VOSMusicData> m_laneChart; // Load sets it. It stays null if the chart is missing.

    VOSPlay();
    ~VOSPlay() override;

    Task<bool> Load(Ref<BaseDance> round) override;
    void Begin(BaseDance& round) override;
    void Update() override;
    bool IsEnd() const override;
    void Stop() override;

    MusicTool::VOSNoteController* NoteCtrl() const { return m_noteCtrl.get(); } // It is null before Begin and after Stop.

private:
    Own<VOSNoteManager> m_notePool;
    Own<MusicTool::BubbleCritBallController> m_critBallCtrl;
    Own<MusicTool::VOSNoteController> m_noteCtrl;
};

} // namespace Dance
