#pragma once
#include <string_view>

#include "client/core/Core.h"

ENUM(eAudioChannel, int, Sound_UI = 1, Sound_Effect, BGM)

/// Music and sounds on their channels. The channels come here; until then only what plays by itself is heard.
class AudioManager {
public:
    static void Init() {}
    static void Dispose() {}
    static void PlayAudio(std::string_view /*name*/, eAudioChannel /*channel*/) {}
};
