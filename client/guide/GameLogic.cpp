#include "client/guide/GameLogic.h"

/* static */ void GameLogic::ShowNewFunTipWnd()
{
    // Functions open by level once there is a level: the player's record comes with navigation.
}
