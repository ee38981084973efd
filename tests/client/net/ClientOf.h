#pragma once
#include "client/net/CClientCore.h"

/// The link together with the operations of some families: ClientOf<FriendRequests, PartyRequests> client.
template <class... Families>
struct ClientOf : CClientCore, Families... {};
