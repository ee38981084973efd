#pragma once
#include "client/player/states/IDanceAnimController.h"
#include "client/player/states/machine/BeatSync.h"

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
    void Seek();
    bool IsOver() const;

    BeatSync m_sync;
    bool m_hasStalled = false; // The last frame moved the clip on by less than the music.
    Ref<AnimationState> m_danced;
    Ref<Animation> m_itemAnim;
    Ref<AnimationState> m_itemAnimState;
};

} // namespace Dance::Behavior
