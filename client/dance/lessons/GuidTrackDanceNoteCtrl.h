#pragma once
#include "client/dance/track/TrackLineAssets.h"
#include "client/dance/track/TrackLineView.h"
#include "client/dance/track/TrackUIPools.h"

namespace Modules::UI {

/// The practice track of the track lesson: seven notes on a straight line. It has its own clock, which stops at each note
/// until the player gives the right input, so every note is a Perfect.
class GuidTrackDanceNoteCtrl : public Owner {
public:
    GuidTrackDanceNoteCtrl(SceneObject& noteRoot, SceneObject& judgeEffectRoot, TrackUIPools::NotePatterns patterns);
    ~GuidTrackDanceNoteCtrl() override;

    /// Calls back when all loads have ended, whether they failed or not.
    void LoadAsset(Callback<> callback);
    void Update();

    bool IsPlaying() const { return m_isPlay; }
    void SetPlaying(bool isPlaying) { m_isPlay = isPlaying; }
    float CurrentBeatIndex() const;

    void JudgeNotePress(eTrackDirection direction, bool pressed, bool isBoth);
    void JudgeNoteDrag(eTrackDirection direction);

private:
    Task<> Load(Callback<> callback);
    void InitData();
    void MoveLine();
    void PlaceNotes();
    Vec3 PlaceAt(float seconds) const;
    /// Returns the first note that is not finished, if the judge circle has reached it.
    const TrackNote* ReachedNote() const;

    const Ref<SceneObject> m_noteRoot;
    std::vector<TrackNote> m_noteList;
    Dance::MusicTool::TrackRound m_path;
    Dance::MusicTool::TrackLineAssets m_assets;
    Own<Dance::MusicTool::TrackLineView> m_view; // It is null until the loads have ended.
    TrackUIPools m_pools;
    std::size_t m_nextToPlace = 0;
    float m_nowTime = 0;
    bool m_isPlay = false;
};

} // namespace Modules::UI
