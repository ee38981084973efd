/*
 * Puts the patch download in front as a director of its own. Enter gives the download window two
 * callbacks tied to m_current: one names the login as the next director, the other quits the
 * program.
 */
#include "client/app/script/Director_HotPatching.h"

#include "client/app/login/Director_Login.h"
#include "client/app/start/UI_DownloadBundleWnd.h"
#include "client/core/app/GameApp.h"
#include "engine/scene/Loop.h"

namespace Quovella {

/* static */ void Director_HotPatching::Begin() { GameApp::Singleton().ForceToDir(New<Director_HotPatching>()); }

void Director_HotPatching::Enter()
{
    DirectorBase::Enter();
    UI_DownloadBundleWnd::Show(
        {{m_current, this, &Director_HotPatching::Finished}, {m_current, this, &Director_HotPatching::Cancelled}});
}

void Director_HotPatching::Finished() { m_nextDirector = New<Director_Login>(); }
void Director_HotPatching::Cancelled() { Loop::Quit(); }

} // namespace Quovella
