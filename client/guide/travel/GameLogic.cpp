/*
 * Announces what a new level has opened, and keeps a retired entry point that just logs an error.
 */
#include "client/guide/travel/GameLogic.h"

#include "client/config/player/LevelTables.h"
#include "client/guide/unlock/NewFunManager.h"
#include "client/player/record/ClientPlayer.h"
#include "client/ui/UIManager.h"

/* static */ void GameLogic::LoadWorldUI(bool isLoadWorldMap)
{
    (void)isLoadWorldMap;
    Log::Error("This function LoadWorldUI is not used from now.");
}

/* static */ void GameLogic::ShowNewFunTipWnd()
{
    if (!ClientPlayer::IsInWordMap())
        return;
    ClientPlayer& self = ClientPlayer::Singleton();
    const NewFunExtendData levels{self.OldLevel(), self.NewLevel()};
    // Sent on the world map even when no function has opened; only the window below depends on
    // IsOpenNewFunc.
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshNewFuncHandle);
    if (Config_t_levellock::Singleton().IsOpenNewFunc(levels.oldLevel, levels.newLevel, NewFunManager::Singleton().configList))
        Modules::UI::UIManager::ShowUISync(UIFlag::ui_new_fun_tip, levels);
}
