/*
 * Reports a step of an installation to the statistics server at most once through SendGameStat.
 * IsFirstTime keeps a mark in Preferences for each key, and PostGameInfoStat sends the form and
 * only logs the answer. Calling PostGameInfoStat directly bypasses the mark.
 */
#include "client/platform/statistics/GameInfoStat.h"

#include "client/core/app/AppComponent.h"
#include "client/platform/DeviceUtil.h"
#include "client/platform/web/WebServer.h"
#include "engine/io/Files.h"

namespace {

/// Whether this was never asked before on this installation.
bool IsFirstTime(const std::string& key)
{
    if (Preferences::GetInt(key) != 0)
        return false;
    Preferences::SetInt(key, 1);
    return true;
}

} // namespace

GameInfoStat& GameInfoStat::instance() { return AppComponent<GameInfoStat>("GameInfoStat"); }

void GameInfoStat::SendGameStat(eGameInfoStat stat, i32 roleid)
{
    if (CheckIsFirstAction(stat))
        PostGameInfoStat(
            {Format("{0}_{1}", DeviceUtil::DeviceType, DeviceUtil::DeviceIdentifier()), static_cast<i32>(stat), roleid});
}

// Asking sets the mark: after a true answer here, SendGameStat sends nothing for the same stat.
bool GameInfoStat::CheckIsFirstAction(eGameInfoStat stat) { return IsFirstTime(Format("GameInfoStat_{0}", stat)); }

void GameInfoStat::PostGameInfoStat(const StatInfo& info)
{
    Log::Info("PostGameInfoStat:{0}", info.action);
    const std::string& server = WebServer::AddressStatUrl();
    if (server.empty()) {
        Log::Error("HttpError");
        return;
    }
    const WebServer::Form form{{"device", info.deviceIdentifier}, {"action", info.action}, {"roleid", info.roleid}};
    // This overload takes a full address, since the page is on the statistics server and not on
    // the photo server.
    WebServer::instance().Post(server + "/api/statistics/client", form,
        [](const HttpResult& answer) { Log::Info("statistics answer {0}: {1}", answer.m_status, answer.m_body); });
}

bool GameInfoStat::isFirstOpenGame() { return IsFirstTime("IsFirstOpenGame"); }
