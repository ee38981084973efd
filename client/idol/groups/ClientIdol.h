#pragma once
#include "client/core/Core.h"
#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"
#include "client/idol/groups/IdolCompeteType.h"

namespace GMClient {
struct IdolExchangeInfo;
}

namespace ClientData {

/// The player's idol road. TODO(idol): its chapters.
struct IdolRoadInfo {
    struct Daily {
        u32 m_nLeftPoint = 0; // points left today
    } m_daily;
};

/// The player's idols.
class ClientIdol : public CSingleton<ClientIdol>, public IClentDataProcesser {
public:
    // The room directors hear these. TODO(idol): the messages of idol groups send them, and set isHaveGroup.
    static constexpr Event<u32> msg_idolCreateGroupFinish{"msg_idolCreateGroupFinish"}; // It carries the result code.
    static constexpr Event<> msg_idolBeRemovedGroup{"msg_idolBeRemovedGroup"};
    bool isHaveGroup = false;

    void ClearData() override;

    ClientData::IdolRoadInfo IdolRoadInfo;
    u32 mineGroupId = 0;

    // The end of an idol round reads and sets these. TODO(idol): the idols' messages and screens fill and use them.
    i64 noticeScore = 0, targetScore = 0;
    IdolCompeteType m_competeType{};
    bool m_isGroupDismiss = false, m_isBeRemovedGroup = false;
    bool isOtherSceneToIdolScene = false, isOtherSceneToIdolRoad = false;

    /// What the player has taken from the idol shop; none before the server has told it. No message fills it yet.
    Shared<GMClient::IdolExchangeInfo> IdolExchangeInfo;
};

} // namespace ClientData
