#pragma once
#include "client/core/Core.h"
#include "engine/ui/UITweens.h"

namespace engine {
class AudioSource;
}

/// Moves the volume of an audio source. Without a source it switches itself off.
class TweenAudioVolume : public UITweener {
public:
    float from = 1, to = 1;
    Ref<AudioSource> audioSource;
    MORE_SETTINGS(UITweener, from, to)

    void Apply(float factor, bool isFinished) override;
};
