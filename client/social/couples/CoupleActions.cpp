// The requests of the couple's data module.

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

namespace {

using Modules::UI::Ask;
using Modules::UI::Checked;
using Modules::UI::Masked;
using Modules::UI::Relay;
using Modules::UI::Tell;

CoupleRequests Client() { return AppInterface::Requests<CoupleRequests>(); }

/// Passes the result code on, whatever it is.
auto Announce(const Event<u32>& event)
{
    // The lambda runs when the reply arrives, after Announce has returned, so it keeps its own
    // copy of the event. Its generic parameter fits replies of different types as long as they
    // have an m_nMsgCode, and the cast brings that code to the u32 which the event carries.
    return [event](const auto& reply) { Messenger::Broadcast(event, static_cast<u32>(reply.m_nMsgCode)); };
}

} // namespace

void ClientCouple::SendMsgApplyForDivorce()
{
    // A refusal ends in the error window. The couple and the rings stay as they are and the event
    // is not raised, so from here str_ApplyForDivorceRes goes out with 0 alone.
    const auto answered = [this](const GameMsg_S2C_ApplyForDivorceRes& reply) {
        if (reply.m_nRes != 0)
            return GameHelper::ShowErrorCodeWnd(reply.m_nRes);
        // The local data goes first and the broadcasts follow, so that a listener which reads the
        // couple or the rings in its handler finds the state after the divorce.
        ClearCouple();
        ringManager.Clean();
        Messenger::Broadcast(MessengerEventDef::RefreshRoomRing);
        Messenger::Broadcast(str_ApplyForDivorceRes, reply.m_nRes);
    };
    Client().SendMsg_ApplyForDivorce(Masked(m_life, answered));
}

void ClientCouple::ChangeCoupleActionState(u32 actionId, bool use)
{
    // The card is looked up by its id when the answer comes, not when the request is sent, because
    // the list may have changed in between. If the card is gone, the flag is skipped but both
    // windows are still told to refresh.
    const auto changed = [this, actionId, use] {
        if (const Shared<CoupleAction> card = GetCoupleAction(actionId))
            card->m_bUsed = use;
        Messenger::Broadcast(MessengerEventDef::RefreshSelectCoupleCardsWnd);
        Messenger::Broadcast(MessengerEventDef::RefreshCoupleCards);
    };
    Client().SendMsg_ChangeCoupleActionState(actionId, use, Ask(m_life, changed, Tell::Box));
}

// Takes no handler and shows no mask, unlike the requests below. The answer is told through
// str_CoupleCheckInRes, and a window that wants to block input meanwhile holds its own mask, as
// UI_LoverDiaryWnd::OnClickCheckIn does.
void ClientCouple::SendMsgCoupleCheckIn() { Client().SendMsg_CoupleDiary_CheckIn(); }

void ClientCouple::SendMsgCouplePublish()
{
    // The server's count replaces the local one rather than being added to it, and a refusal
    // leaves it alone. The event carries both outcomes, since the writing window shows the error
    // or goes on to store the text.
    const auto answered = [this](const GameMsg_S2C_CoupleDiary_PublishRes& reply) {
        if (reply.m_nMsgCode == 0)
            m_held.m_PublishCount = reply.m_nPublishCount;
        Messenger::Broadcast(str_CouplePublishRes, reply.m_nMsgCode);
    };
    Client().SendMsg_CoupleDiary_Publish(Masked(m_life, answered));
}

void ClientCouple::SendMsgWatering(u32 count)
{
    GameMsg_C2S_WaterMarryTree msg;
    // The cast keeps the low byte, so the count must not exceed 255: 256 would be sent as 0.
    msg.count = static_cast<u8>(count);
    Client().SendMsgWatering(msg, Masked(m_life, [](const GameMsg_S2C_WaterMarryTreeRes& reply) {
        Messenger::Broadcast(str_LoveTreeReawrdRes, reply.code, reply.rewardList);
    }));
}

void ClientCouple::SendMsgRingEquip(u32 ringIndex)
{
    GameMsg_C2S_Ring_Equip msg;
    // Ring indexes travel in 16 bits, so they must not exceed 65535.
    msg.m_nRingID = static_cast<u16>(ringIndex);
    Client().SendMsgRingEquip(msg, Masked(m_life, Announce(str_UseRingRes)));
}

void ClientCouple::SendMsgRingLevelUp(u32 ringIndex)
{
    GameMsg_C2S_Ring_LevelUp msg;
    msg.m_nRingID = static_cast<u16>(ringIndex);
    Client().SendMsgRingLevelUp(msg, Masked(m_life, Announce(str_RingLevelUpRes)));
}

void ClientCouple::SendMsgRingEquipEffect(u32 ringEffectId)
{
    GameMsg_C2S_Ring_EquipEffect msg;
    // Effects travel in one byte, so the id must not exceed 255.
    msg.m_nEffectID = static_cast<u8>(ringEffectId);
    Client().SendMsgRingEquipEffect(msg, Masked(m_life, [](const GameMsg_S2C_Ring_EquipEffectRes& reply) {
        // The effect told here is the one the server names in its reply, not the one that was
        // asked for.
        Messenger::Broadcast(str_UseRingEffectRes, reply.m_nMsgCode, reply.effectId);
    }));
}

void ClientCouple::SendMsgRingKeepLevel(bool isKeepLevel)
{
    GameMsg_C2S_Ring_KeepLevel msg;
    msg.m_bKeepLevel = isKeepLevel;
    Client().SendMsgRingKeepLevel(msg, Masked(m_life, Announce(str_KeepRingLevelRes)));
}

// ---- Meeting. A refusal leaves the meeting as it was.

void ClientCouple::SendMsg_MeetChangeSex(const GameMsg_C2S_Meet_ChangeSex& msg)
{
    Client().SendMsg_MeetChangeSex(msg, Masked(m_life, [this](const GameMsg_S2C_Meet_ChangeSexRes& reply) {
        // The new limit is taken from the reply, not from msg, and is stored before the broadcast,
        // so a listener that reads CurrMeetInfo sees it already.
        if (reply.m_nMsgCode == 0)
            m_held.meetInfo.m_nLimitSex = reply.m_nSex;
        Messenger::Broadcast(MessengerEventDef::MeetChangeSexRes, reply.m_nMsgCode);
    }));
}

void ClientCouple::SendMsg_MeetChangeState(const GameMsg_C2S_Meet_ChangeAuto& msg)
{
    Client().SendMsg_MeetChangeAuto(msg, Masked(m_life, [this](const GameMsg_S2C_Meet_ChangeAutoRes& reply) {
        if (reply.m_nMsgCode == 0)
            m_held.meetInfo.m_bAuto = reply.m_nAuto;
        Messenger::Broadcast(MessengerEventDef::MeetChangeStateRes, reply.m_nMsgCode);
    }));
}

void ClientCouple::SendMsg_Meet_Match()
{
    // The reply changes nothing in m_held; its code is merely passed on.
    Client().SendMsg_Meet_Match(Masked(m_life, Announce(MessengerEventDef::MeetMatchRes)));
}

void ClientCouple::SendMsg_Meet_MatchCacel()
{
    const auto answered = [this](const GameMsg_S2C_Meet_CancelRes& reply) {
        if (reply.m_nMsgCode == 0) {
            // The remaining time and the state are in place before the countdown starts, and the
            // countdown runs before the listeners hear of the cancellation.
            m_held.meetInfo.m_nCDTime = reply.m_nCDTime;
            m_held.meetInfo.m_nState = EMeetState::EMeetState_InCD;
            StartMeetCountdown();
        }
        Messenger::Broadcast(MessengerEventDef::CacelMatchRes, reply.m_nMsgCode);
    };
    Client().SendMsg_Meet_CancelMatch(Masked(m_life, answered));
}

void ClientCouple::SendMsg_MeetGiveUp()
{
    const auto answered = [this](const GameMsg_S2C_Meet_GiveUpRes& reply) {
        // The meeting is ended before the event, so listeners find no running meeting when the
        // code is 0.
        if (reply.m_nMsgCode == 0)
            EndMeet();
        Messenger::Broadcast(MessengerEventDef::MeetGiveUpRes, static_cast<u32>(reply.m_nMsgCode));
    };
    Client().SendMsg_MeetGiveUp(Masked(m_life, answered));
}

// MeetLikeRes carries the whole reply and not a bare code, so Relay is used here where the others
// use Announce.
void ClientCouple::SendMsg_Meet_Like() { Client().SendMsg_Meet_Like(Masked(m_life, Relay(MessengerEventDef::MeetLikeRes))); }

} // namespace ClientData
