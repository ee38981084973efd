/*
 * Blends the volume linearly: from 0.8 to 0, factor 0.25 gives 0.6.
 */
#include "client/sound/TweenAudioVolume.h"

#include "engine/sound/Sound.h"

COMPONENT(TweenAudioVolume)

void TweenAudioVolume::Apply(float factor, bool /*isFinished*/)
{
    if (audioSource)
        audioSource->SetVolume((1 - factor) * from + factor * to);
    else
        SetEnabled(false);
}
