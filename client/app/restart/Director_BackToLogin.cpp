/*
 * Takes the running game down and leads to the login. Enter clears the game, forgets the role and
 * names Director_Login as the next director. ClearGame is TakeDown followed by a fresh Init of the
 * game's main object and the lowering of the masks. TakeDown can also be used alone, by a
 * reconnection that stays in place.
 */
#include "client/app/restart/Director_BackToLogin.h"

#include "client/app/ClientDataManager.h"
#include "client/app/login/ClientConnent.h"
#include "client/app/login/Director_Login.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/core/app/QVGameMain.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/songs/BGMModule.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/wedding/WeddingSiteModule.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Task.h"
#include "engine/scene/Loop.h"

namespace Quovella {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

void Director_BackToLogin::Enter()
{
    DirectorBase::Enter();
    ClearGame();
    // Left out of ClearGame, which a reconnection with the same account uses as well.
    ClientDataManager::Singleton().ForgetRole();
    m_nextDirector = New<Director_Login>(m_isPutOut);
}

/* static */ void Director_BackToLogin::ClearGame()
{
    TakeDown(true);
    GameApp::Singleton().GameMain().Init();
    // The masks are lowered last, so they cover the screen while the rest is taken down. The guard
    // keeps an error here from stopping Enter before it has named the next director.
    Loop::Guarded("lowering the masks", [] {
        UIMessageMgr::HideMsgWaitImmediate();
        UIMessageMgr::HideLoadingWnd(); // of a scene that will not come any more
    });
}

/* static */ void Director_BackToLogin::TakeDown(bool withScriptWindows)
{
    struct Step {
        // A plain function pointer, so a step cannot capture anything. That is why
        // withScriptWindows picks between two functions when the table is built, instead of being
        // asked inside the step.
        const char* m_what;
        void (*m_do)();
    };
    // The order counts. The server is told of the quitting while the connection is still open,
    // which a later step closes. Loading tasks end before the windows close, so they cannot go on
    // working for windows that are gone.
    const Step steps[] = {
        {"telling the server", [] { ClientRoom::SendMsgQuitHalfway(); }},
        {"ending the dance round", [] { AppInterface::GetDanceModule().DropDance(); }},
        {"closing the room", [] { AppInterface::GetRoomModule().QuitRoom(); }},
        {"ending the wedding", [] { AppInterface::GetWeddingSiteModule().EndWeddingSite(); }},
        {"ending what still loads",
            [] {
                Single<Tasks>().Empty(TaskHost::Feature);
                Single<Tasks>().Empty(TaskHost::UI);
            }},
        {"closing the windows", [] { UIManager::CleanAllWnd(); }},
        {"closing script windows", withScriptWindows ? [] { UIManager::CleanLuaWnd(); } : [] {}},
        {"clearing the red dots", [] { LittleRedPointManager::Singleton().Clear(); }},
        {"clearing client data", [] { ClientDataManager::Singleton().ClearAllData(); }},
        {"ending sounds", [] { AudioManager::Dispose(); }},
        {"ending the music", [] { AppInterface::GetBGMModule().Dispose(); }},
        {"closing the connection", [] { ClientConnent::Singleton().DisConnent(); }},
        {"no longer waiting for a loss", [] { AppInterface::GetGUIModule().RemoveDisConnetListener(); }},
        {"ending the guide", [] { NoviceGuide::TryEndGuide(); }},
        {"resetting the song player", [] { ClientMusicPlayer::Singleton().isFirstEnterGame = true; }},
    };
    for (const Step& step : steps) // an error in one must not keep the rest of the game alive
        Loop::Guarded(step.m_what, step.m_do);
}

} // namespace Quovella
