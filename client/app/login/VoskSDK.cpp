/*
 * Receives the platform's answers as text and passes them on to the game. Receive finds the
 * callback by the operation's name and hands it the raw argument. A login answer is parsed, logged
 * with its token masked, saved in ClientLogin and then announced through Messenger. The other
 * callbacks go straight to GameApp, ClientLogin or VoskSDKManager, and the class keeps no state of
 * its own between answers.
 */
#include "client/app/login/VoskSDK.h"

#include <nlohmann/json.hpp>

#include "client/app/login/ClientLogin.h"
#include "client/config/app/GameConfig.h"
#include "client/core/app/GameApp.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/platform/VoskSDKManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Json.h"

namespace {

constexpr std::string_view kGranted = "true";

bool Contains(std::string_view text, std::string_view word) { return text.find(word) != std::string_view::npos; }

/// The answer as the log may show it. What is no proper JSON may still hold a piece of the token.
std::string WithoutToken(std::string_view res, Json answer)
{
    // Cuts at the first brace, bracket or quote: from 'failed {"token":"ab' only 'failed ' is
    // logged.
    if (!answer.is_object())
        return std::string(res.substr(0, res.find_first_of("{[\"")));
    // The answer was passed by value, so the caller's object keeps the real token for UserOf.
    if (answer.contains("token"))
        answer["token"] = "***";
    // With the replace handler, invalid UTF-8 is written as a replacement character; the default
    // handler would throw here.
    return answer.dump(-1, ' ', false, Json::error_handler_t::replace);
}

std::optional<VoskSDKLoginRes> UserOf(const Json& answer)
{
    // Calling value() on anything but an object throws, and a failed parse ends up here too.
    if (!answer.is_object())
        return std::nullopt;
    const auto text = [&](const char* key) {
        // A missing key or null gives an empty text, the number 12 gives "12" and true gives
        // "true", so the platform may send either form.
        const Json value = answer.value(key, Json(""));
        return value.is_string() ? value.get<std::string>() : value.is_null() ? "" : value.dump();
    };
    return VoskSDKLoginRes{.cuid = text("cuid"),
        .cuname = text("cuname"),
        .channelid = text("channelid"),
        .token = text("token"),
        .email = text("email"),
        .idfa = text("idfa"),
        .adult = text("adult")};
}

} // namespace

void VoskSDK::Awake()
{
    if (!GameConfig::OpenVoskSDK())
        return;
    Object().SetName(std::string(SDKObjName));
    // Answers can come long after login, so the object has to outlive the login scene.
    Object().KeepOnSceneLoad();
}

bool VoskSDK::Receive(std::string_view operation, std::string_view argument)
{
    static constexpr std::pair<std::string_view, void (VoskSDK::*)(std::string_view)> kCallbacks[] = {
        {"LoginCallback", &VoskSDK::LoginCallback},
        {"LogoutCallback", &VoskSDK::LogoutCallback},
        {"sdkGetADID", &VoskSDK::sdkGetADID},
        {"checkPermissionCallBack", &VoskSDK::checkPermissionCallBack},
        {"getPermissionCallBack", &VoskSDK::getPermissionCallBack},
        {"changeAdultCallback", &VoskSDK::changeAdultCallback},
    };
    for (const auto& [name, callback] : kCallbacks)
        if (name == operation) {
            (this->*callback)(argument);
            return true;
        }
    return false;
}

void VoskSDK::LoginCallback(std::string_view res)
{
    if (!GameConfig::OpenVoskSDK() || res.empty())
        return;
    const Json answer = Json::parse(res, nullptr, false); // an error's text would show the token
    Log::Info("Vosk sdk login callback: {0}", WithoutToken(res, answer));
    std::optional<VoskSDKLoginRes> user;
    // The failure word is looked for in the raw text, so it counts even if the answer is a proper
    // JSON object.
    if (!Contains(res, GameConfig::Res_SDKLoginFailed))
        user = UserOf(answer);
    // Saved before the broadcast, so that a listener told of success already finds the user in
    // ClientLogin. After a failure the info saved earlier is left alone.
    if (user)
        ClientLogin::Singleton().SaveSDKInfo(user);
    Messenger::Broadcast(MessengerEventDef::OnVoskSDKLogined, user.has_value());
}

void VoskSDK::LogoutCallback(std::string_view res)
{
    // An answer with both words counts as failed, and one with neither does nothing.
    if (!Contains(res, GameConfig::Res_SDKLogoutFailed) && Contains(res, GameConfig::Res_SDKLogoutSucc))
        Quovella::GameApp::Singleton().BackToLogin();
}

void VoskSDK::sdkGetADID(std::string_view res)
{
    if (res.empty())
        return;
    Log::Info("sdkGetADID-->{0}", res);
    ClientLogin::Singleton().SetAdid(std::string(res));
}

void VoskSDK::checkPermissionCallBack(std::string_view res)
{
    // Only the exact text "true" counts as granted; anything else leads to a request for the
    // permission.
    if (res == kGranted)
        VoskSDKManager::Singleton().BroadcastPermissionListener();
    else
        VoskSDKManager::Singleton().GetPermissionToAndroid();
}

void VoskSDK::getPermissionCallBack(std::string_view res)
{
    if (res == kGranted)
        return VoskSDKManager::Singleton().BroadcastPermissionListener();
    // After a refusal the waiting listener is dropped without being called, and the player is told
    // to try again.
    VoskSDKManager::Singleton().RemovePermissionListener();
    Modules::UI::UIMessageMgr::ShowMessageTipsById("权限获取失败，请重试");
}

void VoskSDK::changeAdultCallback(std::string_view adult) { ClientLogin::Singleton().ChangeUserAdultState(adult); }
