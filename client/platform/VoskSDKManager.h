#pragma once
#include "client/config/app/GameConfig.h"
#include "client/core/events/Messenger.h"

/// What a player is about to buy, in the platform's words and order.
struct VoskSDKPayment {
    std::string money, productId, productName, orderId;
    u32 accountId{};
    std::string roleId, roleName, roleLevel, serverId, serverName, deviceId, danceClubName, vipLevel, GemsCount, extString;
    std::string openGooglePay, openMolPay; // "1" or "0"

    FIELDS(money, productId, productName, orderId, accountId, roleId, roleName, roleLevel, serverId, serverName, deviceId,
        danceClubName, vipLevel, GemsCount, extString, openGooglePay, openMolPay)
};

/// Sends the client's requests to the platform. VoskSDK receives the answers.
class VoskSDKManager : public CSingleton<VoskSDKManager> {
public:
    static constexpr Event<> MessengerPermission{"MessengerPermission"};
    static constexpr Event<> MessagerShare{"MessengerShare"};

    // These do nothing unless the package goes through the platform's login.
    void Login(std::string_view locale); // OnVoskSDKLogined tells how it went
    void Logout();
    void SendUserInfo(i32 sendEvent, std::string_view info); // one of GameConfig::Event_…

    void Pay(VoskSDKPayment payment); // without the platform's login the order goes to the DesktopShop
    void SetBillServer(std::string_view serverIp); // for the DesktopShop; the platform has no use for it
    void CopyToClipBoard(std::string_view text);

    /// The callback runs once, when the player allows it. A later request takes the place of one that still waits.
    void CheckPermissionToAndroid(GameConfig::Permissions permission, Callback<> callback);
    void GetPermissionToAndroid(); // asks the player for the one that was checked last
    void BroadcastPermissionListener();
    void RemovePermissionListener();

    /// Shares a link, a picture file or a video file. The platform reports no result; a script that learns of a success
    /// broadcasts it.
    void share(GameConfig::ShareType shareType, std::string_view shareUrl, Callback<> callback);
    void BroadcastShareListener();
    void RemoveShareListener();

private:
    /// A callback that waits on the event bus for the platform's answer.
    class Request {
    public:
        explicit Request(Event<> answer) : m_answer(answer) {}
        void Begin(Callback<> callback); // and forget the one before
        void Answer();
        void Forget();

    private:
        const Event<> m_answer;
        Own<Owner> m_waiting;
    };

    GameConfig::Permissions m_currentNeedPermission{};
    Request m_permission{MessengerPermission};
    Request m_share{MessagerShare};
};
