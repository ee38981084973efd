#pragma once
#include "client/net/CGameClient.h"

/// As if the server had sent one of each, without values.
template <class... Msg>
void Push()
{
    (CGameClient::Singleton().Receive(Msg().ToFrame()), ...);
    CGameClient::Singleton().Update();
}
