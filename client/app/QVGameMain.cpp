/*
 * Owns the modules and passes the engine's calls on to them. CreateModules makes them all before
 * Init starts the first, and from then on each frame steps them in the order in which they were
 * added.
 */
#include "client/core/app/QVGameMain.h"

#include "client/app/login/VoskSDK.h"
#include "client/core/time/TimerManager.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/songs/BGMModule.h"
#include "client/net/NetworkModule.h"
#include "client/platform/HideAndroidButtons.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/wedding/WeddingSiteModule.h"
#include "client/ui/windows/GUIModule.h"
#include "engine/scene/Loop.h"
#include "engine/sound/Sound.h"

namespace Quovella {

QVGameMain::QVGameMain() = default;
QVGameMain::~QVGameMain() = default;

/* static */ QVGameMain& QVGameMain::Create(SceneObject& parent)
{
    return SceneObject::Create("GameMain", &parent).Add<QVGameMain>();
}

void QVGameMain::Awake()
{
    Object().Add<AudioListener>();
    Object().Add<VoskSDK>();
    Object().Add<HideAndroidButtons>();
}

template <class T>
T* QVGameMain::Add()
{
    Own<T> made = New<T>();
    T* module = made.get();
    // The vector owns the module, and the raw pointer stays good when the vector grows, because
    // only the owners move.
    m_modules.push_back(std::move(made));
    return module;
}

void QVGameMain::CreateModules()
{
    // This order is also the order of starting and stepping: the network comes first, the wedding
    // site last.
    m_network = Add<Modules::Network::NetworkModule>();
    m_gui = Add<Modules::UI::GUIModule>();
    m_dance = Add<Dance::DanceModule>();
    m_room = Add<Room::RoomModule>();
    m_gameBGM = Add<BGM::BGMModule>();
    m_weddingSite = Add<WeddingSite::WeddingSiteModule>();
    // By now every module pointer is set, so a module's Start can reach the others.
    Init();
}

void QVGameMain::Init()
{
    for (const Own<IModule>& module : m_modules)
        Loop::Guarded("starting a module", [&] { module->Start(); });
}

void QVGameMain::Update()
{
    // Timers run before the modules' steps of the same frame.
    TimerManager::Update();
    for (const Own<IModule>& module : m_modules)
        Loop::Guarded("a module's step", [&] { module->Update(); });
}

void QVGameMain::LateUpdate()
{
    for (const Own<IModule>& module : m_modules)
        Loop::Guarded("a module's late step", [&] { module->LateUpdate(); });
}

void QVGameMain::OnApplicationPause(bool paused) { Log::Info("OnApplicationPause :{0}", paused); }

} // namespace Quovella
