#pragma once
#include "client/figures/clips/BeatSync.h"
#include "client/figures/clips/IDanceAnimController.h"

namespace Dance::Behavior {

/// What a figure's dance state does with its clip: it keeps it on the beat of the background music, lets the prop dance along,
/// and asks for the next clip in time.
class DanceClip {
public:
    static constexpr float kDanceFade = 0.15f;

    Shared<const DanceAnim::DanceAnimData> AnimationConfig;
    float DanceTime = 0; // the music's time at which the clip starts
    float MusicBPM = 0;
    Ref<IDanceAnimController> AnimCtrl;

protected:
    void BeginClip(Ref<AnimationState> clip, bool isBaby); // null for a missing clip
    void StepClip();
    void EndClip();

private:
    float Elapsed() const;
    void KeepOnBeat();
    bool IsOver() const;

    BeatSync m_sync;
    double m_cue = 0; // on the sound device's clock, which no other music and no stall changes
    Ref<AnimationState> m_danced;
    Ref<Animation> m_itemAnim;
    Ref<AnimationState> m_itemAnimState;
};

} // namespace Dance::Behavior
