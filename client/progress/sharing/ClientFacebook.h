/*
 * Holds one flag that both the server's message and the sharing window set.
 */
#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace ClientData {

/// Knows whether the player has shared the game today.
class ClientFacebook : public CSingleton<ClientFacebook>, public IClentDataProcesser {
public:
    static constexpr Event<bool> OnFacebookSharedTodayHandle{"OnFacebookSharedTodayHandle"};

    void RegisterMessage() override;

    bool GetIsSharedToday() const { return m_isSharedToday; }
    // Stores the flag before the broadcast, so listeners can also read it through the getter.
    // Setting the same value again still broadcasts.
    void SetIsSharedToday(bool isShared)
    {
        m_isSharedToday = isShared;
        Messenger::Broadcast(OnFacebookSharedTodayHandle, isShared);
    }

private:
    bool m_isSharedToday = false;
};

} // namespace ClientData
