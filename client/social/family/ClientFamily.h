#pragma once
#include <deque>

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/social/FamilyRecords.h"

namespace GMClient {
struct GameMsg_S2C_GetFamilyInfoRes;
struct GameMsg_S2C_RecvFamilyApplication;
struct GameMsg_S2C_SendFamilyMemberKinshipGiftRes;
} // namespace GMClient

namespace ClientData {

/// One of a player's relatives.
struct ClientFamilyMember {
    u32 roleID = 0;
    u8 pos = 0; // The slot in the family's window.
    u32 kinshipValue = 0;
    bool isCouple = false; // The lover or spouse of the family's owner.
    std::string remarks; // What the owner calls them, or nothing.
    BasePlayerInfo playerInfo;

    static ClientFamilyMember Of(u32 roleID, const FamilyMember& member);
    /// What stands below the name. The owner's partner has no other label than that.
    std::string Label(bool isOwnerMarried) const;
};
/// The windows hold the very list that the module holds, and see its changes.
using FamilyMembers = Shared<std::vector<Shared<ClientFamilyMember>>>;

/// The player's family: its members with their kinship, and the invitations to other players' families, oldest first.
class ClientFamily : public CSingleton<ClientFamily>, public IClentDataProcesser {
public:
    static constexpr Event<> strRecvFamilyApplyRes{"strRecvFamilyApplyRes"};
    /// The success, the sum of the kinship and the members of the family that was asked for.
    static constexpr Event<bool, u32, const FamilyMembers&> strGetFamilyInfoRes{"strGetFamilyInfoRes"};
    static constexpr Event<u32, std::string> strUpdateFamilyRemarksRes{"strUpdateFamilyRemarksRes"};
    static constexpr Event<u32> strDeleteFamilyMemberRes{"strDeleteFamilyMemberRes"};
    static constexpr Event<u32> strFamilyInviteRes{"strFamilyInviteRes"};
    static constexpr Event<> strFamilySendExchangeGiftRes{"strFamilySendExchangeGiftRes"};
    static constexpr Event<> strGetFamilyHeadFrameRes{"strGetFamilyHeadFrameRes"};
    static constexpr Event<u32, u32> strSendFamilyMemberKinshipGiftRes{"strSendFamilyMemberKinshipGiftRes"}; // The new kinship.
    static constexpr Event<u32, u8> strUpdateFamilyMemberPosRes{"strUpdateFamilyMemberPosRes"};

    u32 MaxKinshipValue = 0; // The highest sum that the family has ever reached.

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override { m_inviters.clear(); }

    const FamilyMembers& SelfFamilyMemberList() const { return m_members; } // Null until it has been fetched.
    u32 CurrentKinship() const;
    bool IsFamilyMember(u32 roleID) const { return static_cast<bool>(Member(roleID)); }

    bool HasApplicant() const { return !m_inviters.empty(); }
    const BasePlayerInfo* FirstApplyFamilyPlayer() const { return HasApplicant() ? &m_inviters.front() : nullptr; }
    /// Answers the oldest invitation. The server does not learn of a refusal.
    void SendMsgAppectFamilyApple(bool isAccept);

    // Requests. They tell their refusals, and end with their event.
    void SendMsgGetInfo(u32 roleID); // While the server has the feature switched off, the answer is a failure.
    void SendMsgUpdateRemarks(u32 roleID, const std::string& remarks);
    void SendMsgDeleteMember(u32 roleID);
    void SendMsgFamilyInvite(u32 roleID);
    void SendMsgFamilySendKinshipGift(u32 roleID, u32 itemID, u32 count); // At most 255 pieces.
    void SendMsgFamilySendExchangeGift(u32 roleID, u32 exchangeID);
    void SendMsgGetFamilyHeadFrame(u32 itemID);
    void SendMsgUpdateMemberPosition(u32 roleID, u8 targetPos);

    static std::string ColoredName(const BasePlayerInfo& player);

private:
    void OnInvitation(const GameMsg_S2C_RecvFamilyApplication& msg);
    void OnGetFamilyInfoRes(const GameMsg_S2C_GetFamilyInfoRes& reply);
    Shared<ClientFamilyMember> Member(u32 roleID) const; // Null if it is no relative.
    void OnUpdateMemberPositionRes(u32 roleID, u8 targetPos);
    void OnSendFamilyMemberKinshipGiftRes(const GameMsg_S2C_SendFamilyMemberKinshipGiftRes& reply);

    FamilyMembers m_members;
    std::deque<BasePlayerInfo> m_inviters;
};

} // namespace ClientData
