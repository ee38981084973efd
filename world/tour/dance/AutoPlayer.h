#pragma once
#include <map>
#include <typeindex>

#include "world/tour/Finger.h"

namespace Dance {
class ModeDance;
}
namespace Quovella {
class RidingDance;
}

namespace World {

/// Dances the running round through real input events, for tests and the tour. It acts after every frame while it exists.
///
///   AutoPlayer player(game);                 // It presses as near to each note as the frames allow.
///   AutoPlayer late(game, 0.2f);             // It presses a fifth of a beat late.
///
/// A mode plugs in a reader from its own file in world/tour/dance/readers:
///
///   struct BubbleReader : AutoPlayer::Reader { void Step(AutoPlayer& player, Dance::ModeDance& round) override; };
///   const AutoPlayer::Mode<Dance::BubblePlay, BubbleReader> kBubbleMode;
class AutoPlayer {
public:
    /// Knows one mode's notes. A new one is made for each round, and a later player of that round takes over its fingers.
    struct Reader {
        virtual ~Reader() = default;
        /// Runs after each frame of play. What it presses is delivered in the next frame.
        virtual void Step(AutoPlayer& player, Dance::ModeDance& round) = 0;
    };
    template <class Play, class PlayReader>
    struct Mode {
        Mode()
        {
            Readers()[typeid(Play)] = [] { return std::make_unique<PlayReader>(); };
        }
    };

    explicit AutoPlayer(Finger& finger, float errorInBeats = 0);
    ~AutoPlayer();
    AutoPlayer(const AutoPlayer&) = delete;

    float m_errorInBeats; // It is positive for a late player.

    /// Whether what is pressed now is the nearest to a moment of the music clock, with the error added, or comes later.
    bool IsDue(float moment) const;
    float MusicTime() const { return m_musicTime; }
    static void Tap(std::string_view key); // It presses and releases a key of the layout.

private:
    static std::map<std::type_index, std::function<std::unique_ptr<Reader>()>>& Readers();
    void Step();
    void Ride(const Quovella::RidingDance& race); // It stands in Race.cpp.

    Finger& m_finger;
    std::function<void()> m_earlierHook;
    float m_musicTime = 0, m_beatSeconds = 0;
};

} // namespace World
