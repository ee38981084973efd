#include "client/idol/ClientIdol.h"

// The counts come with the idol shop's messages.
std::optional<u8> ClientData::ClientIdol::ExchangeCount(u8, Since) const { return std::nullopt; }
