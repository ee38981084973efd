#pragma once
#include "client/core/Core.h"
#include "client/core/IClentDataProcesser.h"

enum class Sex_Type : int;

namespace ClientData {

/// The player's friends. Their lists and requests come here.
class ClientFriend : public CSingleton<ClientFriend>, public IClentDataProcesser {
public:
    void ClearData() override;

    bool IsShowApplyWndFinishLoadingStage = false; // a request came during a dance: told after the next loading

    void FriendApply(u32, Sex_Type, std::string_view) {} // TODO(social): it asks that player for friendship.
    bool IsInBlackList(u32) const { return false; } // TODO(social): the black list comes with the friends.
};

} // namespace ClientData
