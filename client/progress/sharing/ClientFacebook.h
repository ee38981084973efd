#pragma once
#include "client/core/Messenger.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// Knows whether the player has shared the game today.
class ClientFacebook : public CSingleton<ClientFacebook> {
public:
    static constexpr Event<bool> OnFacebookSharedTodayHandle{"OnFacebookSharedTodayHandle"};

    bool GetIsSharedToday() const { return _isSharedToday; }
    void SetIsSharedToday(bool isShared)
    {
        _isSharedToday = isShared;
        Messenger::Broadcast(OnFacebookSharedTodayHandle, isShared);
    }

private:
    bool _isSharedToday = false;
};

} // namespace ClientData
