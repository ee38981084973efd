/*
 * The player hangs itself behind the finger's frame hook, and after each frame it notes the music
 * clock and lets a reader press keys. A race is handled by Ride, and other rounds by the reader
 * registered for the type of their play object. The current reader is kept outside the player, so
 * it outlasts it.
 */
#include "world/tour/dance/AutoPlayer.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/charts/MusicData.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/ModeDance.h"
#include "engine/base/Singleton.h"
#include "engine/ui/UIKeyTouch.h"
#include "world/tour/dance/Race.h"

namespace World {

namespace {

struct RoundReader {
    Ref<Owner> m_round;
    std::unique_ptr<AutoPlayer::Reader> m_reader;
};

} // namespace

AutoPlayer::AutoPlayer(Finger& finger, float errorInBeats)
    : m_errorInBeats(errorInBeats), m_finger(finger), m_earlierHook(finger.m_afterFrame)
{
    finger.m_afterFrame = [this] {
        if (m_earlierHook)
            m_earlierHook();
        Step();
    };
}

// This puts back the hook found at the start, so nested players must end in the reverse order of
// their creation.
AutoPlayer::~AutoPlayer() { m_finger.m_afterFrame = m_earlierHook; }

std::map<std::type_index, std::function<std::unique_ptr<AutoPlayer::Reader>()>>& AutoPlayer::Readers()
{
    // Readers register from static objects in other files, whose order is not fixed, so the map is
    // made on first use.
    static std::map<std::type_index, std::function<std::unique_ptr<Reader>()>> readers;
    return readers;
}

void AutoPlayer::Step()
{
    if (const Quovella::RidingDance* race = RunningRace())
        return Ride(*race);
    auto* round = dynamic_cast<Dance::ModeDance*>(AppInterface::GetDanceModule().DanceLogic());
    if (!round || !round->IsPlaying() || round->IsAudience())
        return;
    RoundReader& current = Single<RoundReader>();
    if (current.m_round != round) {
        const Dance::DancePlay& play = round->Play();
        const auto found = Readers().find(typeid(play));
        if (found == Readers().end())
            throw std::runtime_error(Format("the automatic player has no reader for the mode {0}", NameOf(round->Mode())));
        current = {round, found->second()};
    }
    m_musicTime = round->DanceMusicTime();
    m_beatSeconds = round->musicData()->BeatSeconds();
    current.m_reader->Step(*this, *round);
}

bool AutoPlayer::IsDue(float moment) const
{
    // The next frame brings the press, which counts as made between the two.
    return m_musicTime + Finger::kFrameSeconds >= moment + m_errorInBeats * m_beatSeconds;
}

void AutoPlayer::Tap(std::string_view key)
{
    UIKeyTouch::Press(key);
    UIKeyTouch::Release(key);
}

} // namespace World
