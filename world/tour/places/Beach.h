#pragma once
#include "client/room/beach/RoomHawaii.h"
#include "world/tour/Tour.h"

namespace World {

/// Takes the player from the city to the beach, and waits until it has loaded.
Room::RoomHawaii& VisitBeach(Finger& finger);
Room::RoomHawaii& TheBeach(Finger& finger);
/// Puts the avatar on the sand and steers it out to sea until it swims.
void WadeIn(Finger& finger);
/// Lets the avatar dive beside the box of a point, and touches that.
void TouchBox(Tour& tour, u16 point);
/// Walks onto the stage, picks a position and waits until the avatar dances there.
void DanceOnStage(Finger& finger, int position);
/// Ends the idle dance through its window, and waits until the beach's own is back.
void LeaveStage(Tour& tour);
/// Asks for a jump, as the instructor's dialogue does, and waits until the fall has begun.
void BeginJump(Finger& finger);
/// Walks to a character through the list of the beach or the town, and waits for its dialogue.
void TalkTo(Finger& finger, const std::string& name);
/// Brings a scene's card into the middle of the open travel window.
void ChooseCard(Tour& tour, u32 scene);
/// Uses the first ticket of the open ticket window.
void ActivateTicket(Tour& tour);
/// Goes from the city to the town through the travel window.
void TravelToTown(Tour& tour);
/// Goes from the city to the beach through the travel window, with a ticket from the bag if one is needed.
void TravelToBeach(Tour& tour);

} // namespace World
