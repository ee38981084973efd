/*
 * Changes the rate of a stream while it is read. It keeps four neighbouring samples, moves them
 * along as the place advances, and draws a curve between the middle two.
 */
#include "engine/sound/SoundStream.h"

#include <array>

namespace engine {

namespace {

/// Draws a smooth curve through the samples around each place.
class ResampledStream final : public SoundStream {
public:
    // The step is in the source's frames per outgoing frame: 0.5 from 22050 to 44100 Hz. It reads
    // m_stream, which therefore must stay declared before it.
    ResampledStream(std::unique_ptr<SoundStream> stream, int rate)
        : m_stream(std::move(stream)), m_rate(rate), m_step(static_cast<double>(m_stream->Rate()) / rate)
    {
        Seek(0);
    }

    int Rate() const override { return m_rate; }
    i64 Length() const override { return static_cast<i64>(static_cast<double>(m_stream->Length()) / m_step); }

    void Seek(i64 frame) override
    {
        const double place = static_cast<double>(frame) * m_step;
        const i64 whole = static_cast<i64>(place);
        m_part = place - static_cast<double>(whole);
        m_stream->Seek(whole);
        m_around = {};
        m_left = m_stream->Length() - whole;
        m_next = m_read = 0;
        // Slot 0 stays silent, as the sample before the new place is not read.
        for (int i = 1; i < 4; ++i)
            m_around[static_cast<std::size_t>(i)] = Next();
    }

    int Read(float* out, int frames) override
    {
        for (int i = 0; i < frames; ++i) {
            if (m_left <= 0)
                return i;
            const Vec2 value = Between(static_cast<float>(m_part));
            out[i * 2] = value.x;
            out[i * 2 + 1] = value.y;
            // With a step above 1 one outgoing frame may pass several samples; each is still
            // fetched, in order.
            for (m_part += m_step; m_part >= 1; m_part -= 1, --m_left) {
                std::move(m_around.begin() + 1, m_around.end(), m_around.begin());
                m_around[3] = Next();
            }
        }
        return frames;
    }

private:
    Vec2 Next()
    {
        if (m_next == m_read) {
            m_read = m_stream->Read(m_buffer.data(), kBuffered);
            m_next = 0;
            // Beyond the end silence follows, so the last samples still have neighbours.
            if (m_read == 0)
                return Vec2(0);
        }
        const std::size_t at = static_cast<std::size_t>(m_next++) * 2;
        return {m_buffer[at], m_buffer[at + 1]};
    }

    // A cubic that meets `from` at 0 and `to` at 1, with slopes taken from the neighbours, so that
    // pieces join without a kink. For 0, 0, 1, 1 the middle is 0.5.
    Vec2 Between(float part) const
    {
        const auto& [before, from, to, after] = m_around;
        const Vec2 slope = (to - before) * 0.5f, endSlope = (after - from) * 0.5f;
        const Vec2 square = 3.0f * (to - from) - 2.0f * slope - endSlope, cube = 2.0f * (from - to) + slope + endSlope;
        return ((cube * part + square) * part + slope) * part + from;
    }

    static constexpr int kBuffered = 256;
    std::unique_ptr<SoundStream> m_stream;
    int m_rate;
    double m_step;
    double m_part = 0; // between the second and the third sample around
    i64 m_left = 0; // of the clip's own frames
    std::array<Vec2, 4> m_around{};
    std::array<float, kBuffered * 2> m_buffer{};
    int m_next = 0, m_read = 0;
};

} // namespace

std::unique_ptr<SoundStream> Resampled(std::unique_ptr<SoundStream> stream, int rate)
{
    // At an equal rate the stream passes through untouched.
    if (stream->Rate() == rate)
        return stream;
    return std::make_unique<ResampledStream>(std::move(stream), rate);
}

} // namespace engine
