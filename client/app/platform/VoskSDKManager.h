#pragma once
#include <string_view>

#include "client/app/GameConfig.h"
#include "client/core/MessengerEventDef.h"
#include "client/core/Singleton.h"

/// The way to the platform's own login and sharing. The bridge comes here; until then there is no platform, so that
/// nobody is signed in and nothing is shared.
class VoskSDKManager : public CSingleton<VoskSDKManager> {
public:
    void Login(std::string_view /*locale*/) { Messenger::Broadcast(MessengerEventDef::OnVoskSDKLogined, false); }
    void Logout() {}
    void share(GameConfig::ShareType /*type*/, std::string_view /*url*/, Callback<> /*callback*/) {}
};
