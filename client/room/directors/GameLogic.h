#pragma once
#include "client/core/Core.h"
#include "engine/base/Task.h"

namespace GMClient {
struct RoomInviterInfo;
}

/// Steps of navigation that windows and directors ask for.
class GameLogic {
public:
    /// Follows an invitation into the room that it names, from another room in one step if it can. The player has agreed to leave
    /// her scene.
    static void GotoInvitersRoom(const RoomInviterInfo& inviterInfo);

    static bool IsInWordMap(); // No window covers the main city.
    /// Presents the functions that a new level has opened; only on the world map.
    static void ShowNewFunTipWnd();

    // Only scripts know these three. The game itself comes to the city through Director_QVMainCity.
    static void LoadWorldUI(bool isLoadWorldMap); // It does nothing but log that it is not used.
    /// Rebuilds the world's screens behind the loading screen.
    static void LoadWorldUIFromDance(bool isLoadWorldMap, Callback<> onLoaded);
    /// Does the same, waits for the login, and then brings up what waits for the player's arrival.
    static Task<> LoadWorldUIAsync(bool isLoadWorldMap);

    /// If the player has agreed to go to the meeting room, it asks for a place there. Returns whether she is on the way.
    static Task<bool> CheckEntryMeetRoom();
    /// The player has arrived in the city: first she is offered today's present for VIPs, and then she sees the news.
    static void GreetPlayer();
    /// Opens the news if they are due today, the player has just arrived and no guide is running.
    static void ShowNewFlushUI();

    // Both end the round and return to the spirits' city.
    static void OrdealDanceBackLoadSpiritCity();
    static void ChallengeWitchDanceBackLoadSpiritCity(bool isWin);
};
