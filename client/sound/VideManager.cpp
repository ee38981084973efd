/*
 * On waking, hands the AudioSource of its own object, if it has one, to AudioManager's BGM
 * channel.
 */
#include "client/sound/VideManager.h"

#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

COMPONENT(VideManager)

void VideManager::Awake()
{
    if (AudioSource* source = Object().Get<AudioSource>())
        AudioManager::Follow(*source, eAudioChannel::BGM);
}
