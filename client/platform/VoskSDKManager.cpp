/*
 * Turns the client's requests into operations on PlatformBridge and keeps the callbacks that wait
 * for an answer. Signing in, signing out and user reports depend on GameConfig::OpenVoskSDK, while
 * payment and the clipboard have a desktop substitute. Permission and sharing each hold a Request:
 * Begin registers the callback on Messenger, and the matching Broadcast or Remove method later
 * runs or drops it.
 */
#include "client/platform/VoskSDKManager.h"

#include <nlohmann/json.hpp>

#include "client/core/events/MessengerEventDef.h"
#include "client/platform/DesktopShop.h"
#include "client/platform/PlatformBridge.h"
#include "engine/base/Json.h"
#include "engine/script/Show.h"
#include "engine/window/Application.h"

namespace {

// Scripts can answer or drop a share from here, but not a permission request.
SHOW_TO_SCRIPTS = {
    script::Show<[] { VoskSDKManager::Singleton().BroadcastShareListener(); }>("VoskSDKManager.BroadcastShareListener"),
    script::Show<[] { VoskSDKManager::Singleton().RemoveShareListener(); }>("VoskSDKManager.RemoveShareListener"),
};

} // namespace

// ---- Signing in, paying, reports

void VoskSDKManager::Login(std::string_view locale)
{
    if (!GameConfig::OpenVoskSDK())
        return;
    if (PlatformBridge::Singleton())
        return PlatformBridge::Call(GameConfig::Fun_SDKLogin, {std::string(locale)});
    Log::Warning("There is no platform to sign in at");
    Messenger::Broadcast(MessengerEventDef::OnVoskSDKLogined, false); // nobody else would ever answer
}

void VoskSDKManager::Logout()
{
    if (GameConfig::OpenVoskSDK())
        PlatformBridge::Call(GameConfig::Fun_SDKLogout);
}

void VoskSDKManager::Pay(VoskSDKPayment payment)
{
    Json json;
    JsonWriter writer(json);
    payment.Fields(writer);
    // By default dump throws on invalid UTF-8. With replace it writes U+FFFD there instead, so a
    // damaged name cannot stop a payment.
    std::string order = json.dump(-1, ' ', false, Json::error_handler_t::replace);
    Log::Info("pay, with sdk: product {0}, order {1}", payment.productId, payment.orderId);
    if (GameConfig::OpenVoskSDK() && PlatformBridge::Singleton())
        PlatformBridge::Call(GameConfig::Fun_SDKPay, {std::move(order)});
    else
        DesktopShop::Singleton().Offer(payment.money, std::move(order));
}

void VoskSDKManager::SendUserInfo(i32 sendEvent, std::string_view info)
{
    if (GameConfig::OpenVoskSDK())
        PlatformBridge::Call(GameConfig::Fun_SDKSendUserInfo, {sendEvent, std::string(info)});
}

void VoskSDKManager::SetBillServer(std::string_view serverIp) { DesktopShop::Singleton().SetBillServer(std::string(serverIp)); }

void VoskSDKManager::CopyToClipBoard(std::string_view text)
{
    if (PlatformBridge::Singleton())
        PlatformBridge::Call(GameConfig::Fun_CopyToClipBoard, {std::string(text)});
    else
        Application::SetClipboard(text); // a desktop has its own
}

// ---- Requests with an answer

void VoskSDKManager::Request::Begin(Callback<> callback)
{
    // Replacing the Owner ends the life of the earlier one, and the callback bound to it falls
    // away.
    m_waiting = New<Owner>();
    // Once only: it may ask for the next thing, and be answered, while its own answer is still on the way round.
    Messenger::AddListener(
        m_answer, m_waiting->GetLife()([callback = std::move(callback)]() mutable { std::exchange(callback, {})(); }));
}

void VoskSDKManager::Request::Answer()
{
    // m_waiting is empty before the broadcast, so a Begin inside the callback can put its own
    // Owner there. The answered one ends with this scope. A second Answer without a new Begin
    // broadcasts nothing.
    const Own<Owner> answered = std::move(m_waiting); // what the callback asks for next stays
    if (answered)
        Messenger::Broadcast(m_answer);
}

void VoskSDKManager::Request::Forget() { m_waiting.reset(); }

void VoskSDKManager::CheckPermissionToAndroid(GameConfig::Permissions permission, Callback<> callback)
{
    // The callback is registered before the platform is asked, so even an immediate answer finds
    // it.
    m_permission.Begin(std::move(callback));
    m_currentNeedPermission = permission;
    PlatformBridge::Call(GameConfig::Fun_CheckPermission, {static_cast<i16>(permission)});
}

void VoskSDKManager::GetPermissionToAndroid()
{
    // Without an earlier check this sends the zero value of Permissions.
    PlatformBridge::Call(GameConfig::Fun_GetPermission, {static_cast<i16>(m_currentNeedPermission)});
}

void VoskSDKManager::BroadcastPermissionListener() { m_permission.Answer(); }
void VoskSDKManager::RemovePermissionListener() { m_permission.Forget(); }

void VoskSDKManager::share(GameConfig::ShareType shareType, std::string_view shareUrl, Callback<> callback)
{
    Log::Info("share {0}: {1}", TextOf(shareType), shareUrl);
    m_share.Begin(std::move(callback));
    // The type travels as i16, since the platform tells its operations apart by argument types.
    PlatformBridge::Call(GameConfig::Fun_Share, {static_cast<i16>(shareType), std::string(shareUrl)});
}

void VoskSDKManager::BroadcastShareListener() { m_share.Answer(); }
void VoskSDKManager::RemoveShareListener() { m_share.Forget(); }
