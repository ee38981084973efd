/*
 * Sets the AudioSource on its own object to the BGM channel's volume on waking.
 */
#include "client/guide/audio/VideManager.h"

#include "client/guide/audio/AudioManager.h"
#include "engine/sound/Sound.h"

COMPONENT(VideManager)

void VideManager::Awake()
{
    if (AudioSource* source = Object().Get<AudioSource>())
        source->SetVolume(AudioManager::GetAudioVolume(eAudioChannel::BGM));
}
