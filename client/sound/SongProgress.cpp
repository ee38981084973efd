/*
 * Reads the music source's own position, not the music clock, and formats seconds for display.
 */
#include "client/sound/SongProgress.h"

#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

SongProgress SongProgress::Now()
{
    const Ref<AudioSource> music = AudioManager::GetAudioSource(eAudioChannel::BGM);
    const double played = music ? music->Position() : 0;
    if (!music || !music->Clip() || (!music->IsPlaying() && played == 0)) // A song that has ended stands at its beginning.
        return {};
    return {static_cast<float>(played), static_cast<float>(std::max(music->Clip()->Length() - played, 0.0))};
}

std::string MinutesAndSeconds(float seconds)
{
    // Fractions are dropped: 187.9 becomes 187 and "03:07". The upper limit, 5999, is "99:59", so
    // minutes keep two digits.
    const int whole = static_cast<int>(std::clamp(seconds, 0.0f, 5999.0f));
    return Format("{0:D2}:{1:D2}", whole / 60, whole % 60);
}
