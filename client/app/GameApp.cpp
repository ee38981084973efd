/*
 * Holds the root object and switches between directors, of which one is current at a time. Update
 * steps the current director and enters the one it returns; ForceToDir changes over from outside
 * that step. Both end in SwitchTo, which also takes up a director that was forced while a switch
 * was running. The module host hangs below the root and is made when first asked for.
 */
#include "client/core/app/GameApp.h"

#include "client/app/restart/Director_BackToLogin.h"
#include "client/app/restart/Director_ReStartGame.h"
#include "client/app/start/Director_InitGame.h"
#include "client/app/statistics/UserDataAnalyze.h"
#include "client/core/app/QVGameMain.h"
#include "client/room/city/Director_QVMainCity.h"
#include "engine/scene/Loop.h"

namespace Quovella {

COMPONENT(Launcher)

namespace {

struct Root {
    Ref<GameApp> m_app;
};

} // namespace

GameApp::GameApp() = default;
GameApp::~GameApp() = default;

/* static */ GameApp& GameApp::Singleton()
{
    Ref<GameApp>& app = Single<Root>().m_app;
    // The Ref is empty at first and again once the object is destroyed; either way a new root is
    // made.
    if (!app) {
        SceneObject& object = SceneObject::Create("GameApp");
        object.KeepOnSceneLoad();
        app = &object.Add<GameApp>();
    }
    return *app;
}

/* static */ GameApp& GameApp::Create()
{
    GameApp& app = Singleton();
    // Singleton alone does not begin the game: until this is set, Update enters no first director.
    app.m_hasBegun = true;
    return app;
}

DirectorBase* GameApp::CurDirector() const { return m_curDirector.get(); }

QVGameMain& GameApp::GameMain()
{
    if (!m_gameMain) {
        // The member is set before the modules are made. Otherwise a module that asks for the host
        // in its constructor would get here again and create a second one.
        m_gameMain = &QVGameMain::Create(Object());
        m_gameMain->CreateModules(); // which may ask for the host already
    }
    return *m_gameMain;
}

bool GameApp::IsInMainCity() const { return dynamic_cast<const Director_QVMainCity*>(CurDirector()); }

template <class T>
bool GameApp::IsGoingTo() const
{
    // A director that waits counts before the current one, since it will replace it.
    return dynamic_cast<const T*>(m_forced ? m_forced.get() : m_curDirector.get());
}

void GameApp::BackToLogin()
{
    if (!IsGoingTo<Director_BackToLogin>())
        ForceToDir(New<Director_BackToLogin>());
}

void GameApp::ReStartGame()
{
    if (!IsGoingTo<Director_ReStartGame>())
        ForceToDir(New<Director_ReStartGame>());
}

void GameApp::ForceToDir(Own<DirectorBase> target)
{
    if (m_isSwitching && target)
        m_forced = std::move(target);
    else
        SwitchTo(std::move(target), true);
}

void GameApp::Update()
{
    if (!m_curDirector && m_hasBegun)
        SwitchTo(New<Director_InitGame>(), true);
    if (!m_curDirector)
        return;
    const DirectorBase* stepped = m_curDirector.get();
    Own<DirectorBase> next = m_curDirector->Update();
    // No director returned means that the current one stays.
    if (m_curDirector.get() == stepped) // else it was forced away meanwhile, and that holds
        SwitchTo(std::move(next), false);
}

/// Each director that is entered is left once. A forced one is current while it is entered, any other only afterwards.
void GameApp::SwitchTo(Own<DirectorBase> next, bool isForced)
{
    m_isSwitching = true;
    while (next) {
        if (m_curDirector)
            Loop::Guarded("leaving a director", [&] { m_curDirector->Exit(); });
        // Exit itself may have forced another director. That one takes the place of next, which is
        // dropped without having been entered.
        if (m_forced) {
            next = std::move(m_forced);
            isForced = true;
        }
        DirectorBase& entered = *next;
        if (isForced)
            std::swap(m_curDirector, next);
        Loop::Guarded("entering a director", [&] { entered.Enter(); });
        if (!isForced)
            std::swap(m_curDirector, next);
        Retire(std::move(next));
        // Enter may have forced another one too. Then the loop goes round again and leaves the
        // director just entered.
        next = std::move(m_forced);
        isForced = true;
    }
    m_isSwitching = false;
}

void Launcher::Awake()
{
    UserDataAnalyze::TryMark(UserDataAnalyze::ActionType::FirstOpen);
    GameApp::Create();
    Destroy();
}

} // namespace Quovella
