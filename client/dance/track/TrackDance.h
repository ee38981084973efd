#pragma once
#include "client/dance/round/ModeDance.h"

namespace Dance {

namespace MusicTool {
class TrackCritCrystalController;
class TrackLineAssets;
class TrackNoteController;
struct TrackDanceEditorData;
} // namespace MusicTool

/// The track mode, for every kind of round that offers it.
class TrackPlay : public DancePlay {
public:
    TrackPlay();
    ~TrackPlay() override;

    Task<bool> Load(Ref<BaseDance> round) override;
    void Begin(BaseDance& round) override;
    void Update() override;
    bool IsEnd() const override;
    void Stop() override;

    /// Plays these lines in place of the song's own. It must precede Begin.
    void SetLines(Shared<const MusicTool::TrackDanceEditorData> lines) { m_lines = std::move(lines); }
    MusicTool::TrackNoteController* NoteCtrl() const { return m_noteController.get(); } // It is null before Begin and after Stop.

private:
    Own<MusicTool::TrackLineAssets> m_assets;
    Shared<const MusicTool::TrackDanceEditorData> m_lines;
    Own<MusicTool::TrackCritCrystalController> m_critBallCtrl;
    Own<MusicTool::TrackNoteController> m_noteController;
};

} // namespace Dance
