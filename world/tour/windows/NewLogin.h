#pragma once
#include "client/core/app/GameApp.h"
#include "world/tour/Tour.h"

namespace World {

/// Leaves the game for the login screen, and enters again on a prepared account.
inline void LogInAnew(Tour& tour, std::string_view account)
{
    Quovella::GameApp::Singleton().BackToLogin();
    tour.EnterGame(account);
}

} // namespace World
