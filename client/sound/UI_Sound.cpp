/*
 * Turns widget events into a broadcast of the chosen soundType; only the event that equals trigger
 * passes.
 */
#include "client/sound/UI_Sound.h"

#include "client/core/events/Messenger.h"
#include "client/sound/AudioManager.h"

COMPONENT(UI_Sound)

void UI_Sound::Play() { Messenger::Broadcast(MessengerEventDef::PlayUIButtonSound, soundType); }

void UI_Sound::PlayOn(Trigger happened)
{
    if (happened == trigger)
        Play();
}
