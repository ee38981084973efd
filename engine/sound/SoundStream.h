#pragma once
#include <memory>

#include "engine/base/Types.h"

namespace engine {

/// The samples of one clip, read from front to back by one thread. Always two channels.
class SoundStream {
public:
    virtual ~SoundStream() = default;
    virtual int Rate() const = 0; // frames a second
    virtual i64 Length() const = 0; // frames
    virtual void Seek(i64 frame) = 0;
    /// Fills in the next frames, left and right in turn. Fewer than wanted at the end.
    virtual int Read(float* out, int frames) = 0;
};

/// The same sound at another rate.
std::unique_ptr<SoundStream> Resampled(std::unique_ptr<SoundStream> stream, int rate);

} // namespace engine
