#pragma once
#include <deque>

#include "client/dance/tools/lines/LineGroup.h"

class UI_TrackNote;

namespace engine {
class AudioSource;
}

namespace Dance::MusicTool {
struct MusicData;
}

namespace Dance::MusicTool::Editor {

/// Plays a track chart back on the sheet of its object. It takes no input: each note leaves on its beat, with its sound.
class DanceTrackControl : public Component {
    WIDGET(SceneObject, noteRoot); // The lines lie below it too, so the camera path moves only this object.
    WIDGET(SceneObject, singlePrefab);
    WIDGET(SceneObject, playedSliderPrefab);
    WIDGET(SceneObject, judgePrefab);

public:
    TrackDanceEditorData curEditorData;

    /// Starts at the song's present time.
    void Init(AudioSource& source, const MusicData& musicData, i32 difficulty);
    void Update() override;
    void Stop();

private:
    struct Round {
        TrackRound m_chart;
        std::vector<TrackNote> m_holds;
    };

    void LoadRoundData(const MusicData& musicData, i32 difficulty);
    float Quarters(i32 count) const { return m_oneBeatTime * static_cast<float>(count) / 4; }
    float RatioAfter(float seconds) const;
    void CreateRound();
    void ClearLine();
    void MoveLine(const TrackRound& round);
    void CreateNote(const TrackNote& note);
    void DeleteNote();

    Ref<AudioSource> m_playSource;
    float m_oneBeatTime = 0, m_noteLeadTime = 0, m_audioTime = 0;
    std::deque<Round> m_roundQueue; // The first one is being played.
    std::deque<TrackNote> m_noteQueue; // A held note is followed by a marker of its end.
    std::deque<Ref<UI_TrackNote>> m_judgeNoteQueue, m_deleteNoteQueue;
    Ref<SceneObject> m_judgeObj;
    LinePointData m_originPosList;
    Ref<ScreenLine> m_vLine;
    std::vector<LongNoteLine> m_longLines;
    std::deque<CameraLineData> m_caLineQueue;
    bool m_isPlayLong = false;
};

} // namespace Dance::MusicTool::Editor
