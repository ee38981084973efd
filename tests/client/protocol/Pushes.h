#pragma once
#include "client/net/CGameClient.h"
#include "client/net/dispatch/MsgMap.h"

/// As if the server had sent one of each, without values.
template <class... Msg>
void Push()
{
    (CGameClient::Singleton().Receive(Msg().ToFrame()), ...);
    CGameClient::Singleton().Update();
}

/// The same for messages that no family hears. Only scripts can let such ones in.
template <class... Msg>
void PushUnknown()
{
    (CGameClient::Singleton().GetMsgMap().AddMsgConstructer(Msg::kType, [] { return std::make_unique<Msg>(); }), ...);
    Push<Msg...>();
}
