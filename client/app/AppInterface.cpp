/*
 * Finds the modules for code that holds no pointer to them: each getter goes through the GameApp
 * singleton to its QVGameMain and hands out a reference.
 */
#include "client/core/app/AppInterface.h"

#include "client/core/app/GameApp.h"
#include "client/core/app/QVGameMain.h"
#include "client/net/NetworkModule.h"

namespace Common {

namespace {

using Quovella::QVGameMain;

// Takes the host's getter as a member pointer, so the null check stands in one place. While the
// host is still creating its modules, one whose turn has not come cannot be had.
template <class T>
T& Module(T* (QVGameMain::*get)() const)
{
    T* module = (Quovella::GameApp::Singleton().GameMain().*get)();
    if (!module)
        ThrowNone(typeid(T*));
    return *module;
}

} // namespace

Modules::UI::GUIModule& AppInterface::GetGUIModule() { return Module(&QVGameMain::GUI); }
Modules::Network::NetworkModule& AppInterface::GetNetworkModule() { return Module(&QVGameMain::Network); }
Dance::DanceModule& AppInterface::GetDanceModule() { return Module(&QVGameMain::Dance); }
Room::RoomModule& AppInterface::GetRoomModule() { return Module(&QVGameMain::Room); }
BGM::BGMModule& AppInterface::GetBGMModule() { return Module(&QVGameMain::GameBGM); }
WeddingSite::WeddingSiteModule& AppInterface::GetWeddingSiteModule() { return Module(&QVGameMain::WeddingSite); }
CClientCore& AppInterface::ClientHandle() { return GetNetworkModule().Client(); }

} // namespace Common
