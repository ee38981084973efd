/*
 * Waits for a moment in a ceremony by asking the scene's timeline players on each check.
 * UntilFilmed passes once a playing timeline with a camera track has reached the second. Filmed
 * wraps that wait in a station, which runs later and therefore keeps its own copy of the second.
 */
#include "world/tour/places/Ceremony.h"

#include "engine/base/Singleton.h"
#include "engine/motion/TimelinePlayer.h"
#include "engine/scene/Scene.h"

namespace World {

namespace {

/// The timeline that moves the camera, which begins when the ceremony can be seen.
bool IsFilm(const TimelinePlayer& player)
{
    // The timeline is tested before its tracks are read, since a player may have none.
    return player.IsPlaying() && player.GetTimeline() &&
           std::ranges::count(player.GetTimeline()->tracks, Timeline::TrackKind::Camera, &Timeline::Track::kind) > 0;
}

} // namespace

void UntilFilmed(Finger& finger, double second)
{
    finger.Until(Format("second {0} of the ceremony", second), [second] {
        return std::ranges::any_of(Single<Scene>().FindComponents<TimelinePlayer>(),
            [second](const TimelinePlayer* player) { return IsFilm(*player) && player->Time() >= second; });
    });
}

Station Filmed(const char* name, const char* what, double second)
{
    return {name, what, [second](Tour& tour) { UntilFilmed(tour, second); }};
}

} // namespace World
