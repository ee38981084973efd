/*
 * Keeps the player's relatives and the waiting family invitations, and carries each family action
 * to the server and back. A request leaves through FamilyRequests, its reply changes the stored
 * data, and a Messenger event then tells the windows. Data changes before the event goes out, so a
 * listener can read the module at once. Replies edit entries of the shared member list in place,
 * while a new fetch of the player's own family replaces the list. Invitations wait in a separate
 * queue and are answered from its front.
 */
#include "client/social/family/ClientFamily.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/social/FamilyRequests.h"
#include "client/protocol/social/FamilyMessages.h"
#include "client/role/others/Friends.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/requests/Ask.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientFamily)

using Modules::UI::Ask;
using Modules::UI::Tell;

namespace {

FamilyRequests Server() { return AppInterface::Requests<FamilyRequests>(); }

/// Announces the success of a request.
auto Announcing(const Event<>& event)
{
    // The lambda keeps a reference, so the event must outlive the reply. The static events of
    // ClientFamily do, but a temporary would not.
    return [&event] { Messenger::Broadcast(event); };
}

} // namespace

// The braces fill ClientFamilyMember in the order of its fields, so a field added or moved there
// must be matched here.
ClientFamilyMember ClientFamilyMember::Of(u32 roleID, const FamilyMember& member)
{
    return {roleID, member.m_nPositon, member.m_nKinship, member.m_nRelation == EFamily_Relation::EFamily_Relation_Couple,
        member.m_strRemarks, member.baseInfo};
}

// The partner's label depends on the owner's marriage: "伴侣" if married, otherwise "情侣". Any
// remarks on the partner are ignored. Other relatives show their remarks, or "家属" when these are
// empty.
std::string ClientFamilyMember::Label(bool isOwnerMarried) const
{
    if (isCouple)
        return Localization::Get(isOwnerMarried ? "伴侣" : "情侣");
    return remarks.empty() ? Localization::Get("家属") : PlainText(remarks);
}

void ClientFamily::RegisterMessage() { Server().RegNotifyRecvFamilyApplication({this, &ClientFamily::OnInvitation}); }

/// The next account has relatives of its own.
void ClientFamily::ClearData()
{
    // Only this module's pointer is dropped. A window that still holds the list keeps its entries,
    // which would vanish if the vector itself were cleared. Invitations go separately, in
    // ForgetRole.
    m_members = nullptr;
    MaxKinshipValue = 0;
}

std::string ClientFamily::ColoredName(const BasePlayerInfo& player)
{
    return ChatCommonDef::ColoredName(ChatCommonDef::NameColor_World, static_cast<Sex_Type>(player.m_nSex), player.m_strName);
}

// Adds up the stored list afresh on each call, so it follows gifts and deletions without a
// separate total. Before the first fetch it gives 0.
u32 ClientFamily::CurrentKinship() const
{
    u32 sum = 0;
    if (m_members)
        for (const Shared<ClientFamilyMember>& member : *m_members)
            sum += member->kinshipValue;
    return sum;
}

// The result shares the entry in the list, so a change made through it is seen by everyone who
// holds that list. Null means either a stranger or a list that has not been fetched yet.
Shared<ClientFamilyMember> ClientFamily::Member(u32 roleID) const
{
    if (m_members)
        for (const Shared<ClientFamilyMember>& member : *m_members)
            if (member->roleID == roleID)
                return member;
    return nullptr;
}

// ---- Invitations

void ClientFamily::OnInvitation(const GameMsg_S2C_RecvFamilyApplication& msg)
{
    const u32 inviter = msg.m_playerInfo.m_nRoleID;
    // One player can wait in the queue only once, and blacklisted players never enter it. Neither
    // case sends an event. After an answer the same player can be queued again.
    if (std::ranges::count(m_inviters, inviter, &BasePlayerInfo::m_nRoleID) > 0 || Friends::IsInBlackList(inviter))
        return;
    m_inviters.push_back(msg.m_playerInfo);
    Messenger::Broadcast(strRecvFamilyApplyRes);
}

void ClientFamily::SendMsgAppectFamilyApple(bool isAccept)
{
    if (!HasApplicant())
        return;
    // The invitation leaves the queue before any answer goes out, so the next one is at the front
    // at once, and a failed request does not bring it back.
    const BasePlayerInfo inviter = std::move(m_inviters.front());
    m_inviters.pop_front();
    if (!isAccept)
        return Invitations::Singleton().TurnDown({inviter.m_nRoleID});
    if (inviter.m_nRoleID == 0)
        return;
    // The name is built now and copied into the lambda, because the local inviter is gone by the
    // time the server replies.
    const auto joined = [name = ColoredName(inviter)] {
        Modules::UI::TellText(Format(Localization::Get("您和{0}成为了家属"), name), Tell::Tip);
    };
    Server().SendMsgProcessFamilyApplication(inviter.m_nRoleID, Ask(m_life, joined, Tell::Box));
}

// ---- The members

void ClientFamily::SendMsgGetInfo(u32 roleID)
{
    if (FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_Baby)) // The family has no switch of its own.
        return Server().SendMsgGetFamilyInfo(roleID, Modules::UI::Masked(this, &ClientFamily::OnGetFamilyInfoRes));
    Modules::UI::TellKey("All_SystemUnopened", Tell::Tip);
    // Listeners still get their event, with a real but empty list, so they need not check for null
    // and do not wait for a reply that will not come.
    Messenger::Broadcast(strGetFamilyInfoRes, false, 0, MakeShared<std::vector<Shared<ClientFamilyMember>>>());
}

// Serves both the player's own family and other players' families. Each reply becomes a new list
// for the event, but only a successful reply about the player's own role is stored. Looking at
// someone else's family therefore leaves m_members and MaxKinshipValue alone. Two members with 120
// and 80 give a total of 200.
void ClientFamily::OnGetFamilyInfoRes(const GameMsg_S2C_GetFamilyInfoRes& reply)
{
    if (reply.m_nMsgCode != 0)
        Modules::UI::TellCode(reply.m_nMsgCode, Tell::Box);
    const FamilyMembers members = MakeShared<std::vector<Shared<ClientFamilyMember>>>();
    u32 total = 0;
    for (const auto& [roleID, member] : reply.m_mapFamilyMember) {
        members->push_back(MakeShared<ClientFamilyMember>(ClientFamilyMember::Of(roleID, member)));
        total += member.m_nKinship;
    }
    if (reply.m_nMsgCode == 0 && reply.m_nRoleID == ClientPlayer::Singleton().RoleID()) {
        m_members = members;
        MaxKinshipValue = reply.m_nMaxKinship;
    }
    Messenger::Broadcast(strGetFamilyInfoRes, reply.m_nMsgCode == 0, total, members);
}

void ClientFamily::SendMsgUpdateRemarks(u32 roleID, const std::string& remarks)
{
    // The values are copied because the reply comes after this call has returned. The member is
    // looked up only then, since the list may have been replaced or the relative removed in the
    // meantime.
    const auto onDone = [this, roleID, remarks] {
        if (const Shared<ClientFamilyMember> member = Member(roleID))
            member->remarks = remarks;
        Messenger::Broadcast(strUpdateFamilyRemarksRes, roleID, remarks);
    };
    Server().SendMsgUpdateFamilyMemberRemark(roleID, remarks, Ask(m_life, onDone, Tell::Box));
}

void ClientFamily::SendMsgDeleteMember(u32 roleID)
{
    const auto onDone = [this, roleID] {
        // Erasing from the shared vector also removes the relative from the list that open windows
        // hold. MaxKinshipValue stays, as it records the peak and not the current sum.
        if (m_members)
            std::erase_if(*m_members, [&](const Shared<ClientFamilyMember>& member) { return member->roleID == roleID; });
        Messenger::Broadcast(strDeleteFamilyMemberRes, roleID);
    };
    Server().SendMsgDeleteFamilyMember(roleID, Ask(m_life, onDone, Tell::Box));
}

void ClientFamily::SendMsgFamilyInvite(u32 roleID)
{
    const auto onDone = [roleID] { Messenger::Broadcast(strFamilyInviteRes, roleID); };
    Server().SendMsgFamilyApplication(roleID, Ask(m_life, onDone, Tell::Box));
}

void ClientFamily::SendMsgFamilySendExchangeGift(u32 roleID, u32 exchangeID)
{
    Server().SendMsgSendFamilyMemberExchangeGift(
        roleID, exchangeID, Ask(m_life, Announcing(strFamilySendExchangeGiftRes), Tell::Box));
}

void ClientFamily::SendMsgGetFamilyHeadFrame(u32 itemID)
{
    Server().SendMsgGetFamilyHeadFrame(itemID, Ask(m_life, Announcing(strGetFamilyHeadFrameRes), Tell::Box));
}

void ClientFamily::SendMsgUpdateMemberPosition(u32 roleID, u8 targetPos)
{
    const auto onDone = [this, roleID, targetPos] { OnUpdateMemberPositionRes(roleID, targetPos); };
    Server().SendMsgUpdateFamilyMemberPosition(roleID, targetPos, Ask(m_life, onDone, Tell::Box));
}

/// Whoever was in that slot takes the one that has become free.
void ClientFamily::OnUpdateMemberPositionRes(u32 roleID, u8 targetPos)
{
    if (const Shared<ClientFamilyMember> moved = Member(roleID)) {
        // A loaded list is certain here, because Member found somebody in it. The other member
        // must get the old slot before moved->pos is overwritten. If moved goes from slot 2 to an
        // occupied slot 5, the other one goes to 2. If slot 5 is empty, only moved changes.
        for (const Shared<ClientFamilyMember>& member : *m_members)
            if (member->pos == targetPos)
                member->pos = moved->pos;
        moved->pos = targetPos;
    }
    Messenger::Broadcast(strUpdateFamilyMemberPosRes, roleID, targetPos);
}

void ClientFamily::SendMsgFamilySendKinshipGift(u32 roleID, u32 itemID, u32 count)
{
    constexpr u32 kMostPieces = 255;
    // A refusal sends the same event as a success, but with the stored kinship, or 0 if the role
    // is no longer a relative.
    const auto refused = [this, roleID] { // Whoever has counted ahead shows the old values again.
        const Shared<ClientFamilyMember> member = Member(roleID);
        Messenger::Broadcast(strSendFamilyMemberKinshipGiftRes, roleID, member ? member->kinshipValue : 0);
    };
    // A larger count is cut and not split into several requests: 300 pieces go out as 255.
    Server().SendMsgSendFamilyMemberKinshipGift(roleID, itemID, std::min(count, kMostPieces),
        Ask(this, &ClientFamily::OnSendFamilyMemberKinshipGiftRes, Tell::Box, m_life(refused)));
}

void ClientFamily::OnSendFamilyMemberKinshipGiftRes(const GameMsg_S2C_SendFamilyMemberKinshipGiftRes& reply)
{
    if (const Shared<ClientFamilyMember> member = Member(reply.m_nRoleId))
        member->kinshipValue = reply.m_nKinship;
    // The reply has no new maximum, so it is worked out here, after the member's value is updated.
    // With a maximum of 500, a gift that lifts the sum from 480 to 510 makes it 510, while a sum
    // of 490 leaves it at 500.
    MaxKinshipValue = std::max(MaxKinshipValue, CurrentKinship());
    Messenger::Broadcast(strSendFamilyMemberKinshipGiftRes, reply.m_nRoleId, reply.m_nKinship);
}

} // namespace ClientData
