#pragma once
#include "client/dance/charts/JudgeWindows.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace engine {
class AudioSource;
}

namespace Dance::MusicTool {
struct MusicData;
}

namespace Dance::MusicTool::Editor {

/// An author's aid that checks a chart's first beat and tempo against its song. A cursor passes a mark once in four beats,
/// and a press of the space bar is judged against it. A text tells how far the press was from the nearest beat, and where all
/// presses together place the first beat. Its template is dance_tools@beat_adjust; the game never opens it.
class BeatAdjust : public Component, public UITouchHandler {
    WIDGET(SceneObject, trs_cursor);
    WIDGET(UISprite, sp_rank);
    WIDGET(UILabel, lbl_offset);

public:
    void Init(const MusicData& chart, AudioSource& audioSource);
    void Reset();
    void Update() override;
    void OnPress(bool isDown) override;

private:
    bool IsPlaying() const;
    void ShowLevel(eNoteJudgeLevel level);
    void ShowOffset(float time);

    Ref<AudioSource> m_musicSource;
    float m_startTime = 0, m_beatDuration = 0, m_duration = 0; // The last is that of a bar.
    float m_hitPerfectTime = 0; // The next press is judged against this mark.
    bool m_isHit = false;
    int m_presses = 0;
    float m_meanOffset = 0; // seconds from the nearest beat
};

} // namespace Dance::MusicTool::Editor
