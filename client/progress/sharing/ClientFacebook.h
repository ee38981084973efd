#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// Knows whether the player has shared the game today.
/// TODO(progress): Sharing and its reward.
class ClientFacebook : public CSingleton<ClientFacebook> {
public:
    bool IsSharedToday() const { return m_isSharedToday; }
    void SetIsSharedToday(bool isShared) { m_isSharedToday = isShared; }

private:
    bool m_isSharedToday = false;
};

} // namespace ClientData
