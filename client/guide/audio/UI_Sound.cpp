/*
 * Broadcasts the sound chosen for a button when the trigger set for it happens.
 */
#include "client/guide/audio/UI_Sound.h"

#include "client/core/Messenger.h"
#include "client/core/MessengerEventDef.h"

COMPONENT(UI_Sound)

void UI_Sound::Play() { Messenger::Broadcast(MessengerEventDef::PlayUIButtonSound, soundType); }

void UI_Sound::PlayOn(Trigger happened)
{
    if (happened == trigger)
        Play();
}
