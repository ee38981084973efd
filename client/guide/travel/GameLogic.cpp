#include "client/guide/travel/GameLogic.h"

/* static */ void GameLogic::LoadWorldUI(bool isLoadWorldMap)
{
    (void)isLoadWorldMap;
    Log::Error("This function LoadWorldUI is not used from now.");
}

/* static */ void GameLogic::ShowNewFunTipWnd()
{
    // Functions open by level once there is a level: the player's record comes with navigation.
}
