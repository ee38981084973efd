#pragma once
#include "client/config/dance/eDanceGameMode.h"
#include "world/tour/Tour.h"

// Steps of a dance lesson, for tests and stations.

namespace World {

/// Starts a tutorial round from the city, and waits for the welcome.
void StartLesson(Tour& tour, eDanceGameMode mode);
/// Starts a bubble round in a new room as a guided first song, and waits for its first demonstration.
void StartGuidedBubbleRound(Tour& tour);
void TapDialog(Tour& tour);
/// Waits until the lesson's hand points at something.
void UntilHint(Tour& tour);
/// Waits for the hint and touches the object.
void FollowHint(Tour& tour, const std::string& path);
void PressBothBubbles(Tour& tour);
/// Holds one side of the practice track, or both, for so many seconds.
void HoldTrackSides(Tour& tour, bool isLeft, bool isRight, double seconds = 0.1);
/// Plays the three taps and the swipe of the practice track.
void PlayShortTrackNotes(Tour& tour);
/// Plays the three held notes that follow them.
void PlayLongTrackNotes(Tour& tour);
/// Does all that the running lesson asks for after its welcome, up to its last dialog.
void DoLesson(Tour& tour, eDanceGameMode mode);
/// Dances the practice song without error, up to the closing dialog.
void DancePractice(Tour& tour);
/// Leaves through the back button, and waits for the city.
void LeaveLesson(Tour& tour);

} // namespace World
