/*
 * Decodes picture files on workers and returns the textures through the main loop. The callback
 * stays behind in a map, and a number that travels with the file to the worker and back finds it
 * again.
 */
#include "client/views/photos/PhotoDecoder.h"

#include "engine/assets/Workers.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Loop.h"

namespace ClientData {

namespace {

constexpr int kShownSide = 512;

/// The callbacks wait here, because they belong to the main thread.
struct PhotoDecoder {
    std::map<u32, Callback<Shared<const Texture>>> m_waiting;
    u32 m_lastNumber = 0;
    Workers m_workers;
};

} // namespace

void DecodePhoto(Shared<const std::string> file, int largestSide, Callback<Shared<const Texture>> onDone)
{
    PhotoDecoder& decoder = Single<PhotoDecoder>();
    // Counter and map have no lock, so DecodePhoto must be called on the main thread, where the
    // posted function also runs.
    const u32 number = ++decoder.m_lastNumber;
    decoder.m_waiting.emplace(number, std::move(onDone));
    decoder.m_workers.Add([number, file = std::move(file), largestSide] {
        // The capture is evaluated here, on the worker, so the decoding happens before the post;
        // just the body below runs in the main loop.
        Single<Loop>().Post([number, picture = DecodeSmallPicture(*file, largestSide, kShownSide)] {
            // Taking the entry out of the map makes sure that the callback runs once and is then
            // released.
            const auto waiting = Single<PhotoDecoder>().m_waiting.extract(number);
            waiting.mapped()(picture);
        });
    });
}

} // namespace ClientData
