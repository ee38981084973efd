#pragma once
#include "client/core/Core.h"

namespace GMClient {
struct RoomInviterInfo;
}

/// Steps of navigation that windows and directors ask for.
class GameLogic {
public:
    /// Follows an invitation. A player in a waiting room goes back to the city first.
    static void GotoInvitersRoom(const RoomInviterInfo& inviterInfo);

    /// Presents the functions that a new level has opened; only on the world map.
    static void ShowNewFunTipWnd();

    static void LoadWorldUI(bool isLoadWorldMap); // of no use any more: only says so
    /// Rebuilds the world's screens behind the loading screen, after a lesson.
    static void LoadWorldUIFromDance(bool isLoadWorldMap, Callback<> onLoaded);

    // Both end the round and return to the spirits' city.
    static void OrdealDanceBackLoadSpiritCity();
    static void ChallengeWitchDanceBackLoadSpiritCity(bool isWin);
};
