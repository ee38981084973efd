#pragma once
#include <deque>

#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"
#include "client/protocol/social/FamilyMessages.h"

namespace ClientData {

/// The invitations to join other players' families, oldest first.
/// TODO(social): The player's own family: its members, their remarks and the gifts between them.
class ClientFamily : public CSingleton<ClientFamily>, public IClentDataProcesser {
public:
    static constexpr Event<> strRecvFamilyApplyRes{"strRecvFamilyApplyRes"};

    void RegisterMessage() override;
    void ClearData() override { m_inviters.clear(); }

    bool HasApplicant() const { return !m_inviters.empty(); }
    const BasePlayerInfo* FirstApplyFamilyPlayer() const { return HasApplicant() ? &m_inviters.front() : nullptr; }
    /// Answers the oldest invitation. The server does not learn of a refusal.
    void SendMsgAppectFamilyApple(bool isAccept);

    static std::string ColoredName(const BasePlayerInfo& player);

private:
    void OnInvitation(const GameMsg_S2C_RecvFamilyApplication& msg);

    std::deque<BasePlayerInfo> m_inviters;
};

} // namespace ClientData
