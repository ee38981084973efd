#include "client/app/statistics/UserDataAnalyze.h"

#include "client/config/app/PackageConfig.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/platform/DeviceUtil.h"
#include "client/platform/web/WebServer.h"
#include "client/role/record/ClientPlayer.h"
#include "client/settings/Setting.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace Quovella {

namespace {

constexpr Setting<bool> kHasMarked("UserDataAnalyze.PlayerPrefKey");

struct Marks {
    const bool m_isNotMarkedBefore = !kHasMarked.Get();
    std::vector<UserDataAnalyze::ActionType> m_listMarkedActions;
};

} // namespace

/* static */ void UserDataAnalyze::TryMark(ActionType action)
{
    std::vector<ActionType>& marked = Single<Marks>().m_listMarkedActions;
    if (!IsFirstLogin() || std::ranges::find(marked, action) != marked.end())
        return;
    try {
        if (IsValid())
            RealMark(action);
    } catch (const std::exception& error) {
        Log::Error("Mark user data failed, ex: {0}", error.what());
    }
    marked.push_back(action);
    kHasMarked.Set(true);
    Preferences::Save();
}

/* static */ void UserDataAnalyze::TryMaskAtGuiding(ActionType action)
{
    if (NoviceGuide::IsRunning())
        TryMark(action);
}

/* static */ void UserDataAnalyze::RealMark(ActionType action)
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    const u32 roleID = role ? role->m_RoleID : 0;
    const i32 step = static_cast<i32>(action);
    WebServer::instance().Post(Url(), {{"device", DeviceID()}, {"action", step}, {"roleid", roleID}}, {});
    Log::Info("#QV Mark, role id: {0} action: {1}", roleID, step);
}

/* static */ bool UserDataAnalyze::IsFirstLogin() { return Single<Marks>().m_isNotMarkedBefore; }
/* static */ bool UserDataAnalyze::IsValid() { return IsFirstLogin() && !Url().empty(); }
/* static */ const std::string& UserDataAnalyze::Url() { return PackageConfig::Config().f_statServer; }

/* static */ UserDataAnalyze::PhoneType UserDataAnalyze::Phone() { return PhoneType::None; }

/* static */ std::string UserDataAnalyze::DeviceID() { return FormatDeviceID(DeviceUtil::DeviceIdentifier()); }

/* static */ std::string UserDataAnalyze::FormatDeviceID(std::string_view old)
{
    return old.empty() ? std::string() : Format("qv_{0}_{1}", static_cast<i32>(Phone()), old);
}

/* static */ std::string UserDataAnalyze::ComputeHash(std::string_view buffer)
{
    return buffer.empty() ? std::string() : Md5Hex(buffer);
}

} // namespace Quovella
