#pragma once
#include "client/core/Core.h"

/// What the interface's motions want of a component that plays clips on its object. Clips have names; "" is the first one.
/// The engine has no such component yet: until then objects have none, and what would play stands still.
class ClipPlayer {
public:
    struct State {                                             // of one clip; playing goes by it
        float length = 0;                                      // seconds
        float speed = 1;                                       // below 0: backwards
        float time = 0;                                        // seconds
    };

    virtual ~ClipPlayer() = default;
    virtual State* Find(std::string_view clip) = 0;            // none when it has no such clip
    virtual void Play(std::string_view clip) = 0;              // from the state's time on
    virtual void CrossFade(std::string_view clip, float seconds) = 0;
    virtual void Stop(std::string_view clip) = 0;
    virtual void StopAll() = 0;
    virtual bool IsPlaying(std::string_view clip) const = 0;
};
