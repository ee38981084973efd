#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// Takes orders where no platform takes payments. An order goes to the game server's bill server, if that is a web address; the
/// server then confirms the purchase as it does after a payment.
class DesktopShop : public CSingleton<DesktopShop>, public Owner {
public:
    void SetBillServer(std::string address) { m_billServer = std::move(address); }
    /// Asks the player first. Without a shop it tells him so.
    void Offer(const std::string& price, std::string order);

private:
    std::string m_billServer;
};
