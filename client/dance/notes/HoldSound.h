#pragma once
#include "client/sound/AudioManager.h"
#include "engine/sound/Sound.h"

namespace Dance {

/// The sound that loops while a note is held. It never outlives its note.
class HoldSound {
public:
    HoldSound() = default;
    HoldSound(const HoldSound&) = delete;
    ~HoldSound() { Stop(); }

    void Play(std::string_view name)
    {
        Stop();
        m_source = AudioManager::PlayLoopEffAudio(name);
    }
    void Stop()
    {
        if (const Ref<AudioSource> source = std::exchange(m_source, nullptr)) {
            source->SetLoops(false);
            source->Stop();
        }
    }

private:
    Ref<AudioSource> m_source;
};

} // namespace Dance
