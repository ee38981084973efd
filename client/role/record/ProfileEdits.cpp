/*
 * Sends the edits of the profile and copies the server's answers into m_RoleInfo, which stays
 * untouched until a reply is there. Signature, birthday and city store the value that the reply
 * carries, compare it with the wanted one and end in AnnounceInfoChange. Nickname and mood store
 * theirs and raise events of their own. OnPinchChanged handles the answer about a changed face,
 * and is registered in ClientPlayer::RegisterMessage.
 */
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/QVGameEvent.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/OwnShape.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"
#include "engine/base/Text.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Masked;
using Modules::UI::Tell;

namespace {

/// The reply to a changed signature, birthday or city carries the value in force, also after a refusal.
void AnnounceInfoChange(bool isAsWanted, u8 code, const Callback<bool>& onAnswer)
{
    // The caller must store the new value first, because listeners to this event read it from the
    // record.
    Messenger::Broadcast(ClientPlayer::str_ChangeInfoRes);
    if (isAsWanted)
        Modules::UI::TellKey("PersonInfoSaveInfoSuc", Tell::Tip);
    else if (code != 0)
        Modules::UI::TellCode(code, Tell::Tip);
    onAnswer(isAsWanted);
}

} // namespace

void ClientPlayer::SendMsgChangeSignature(const GameMsg_C2S_ChangeSignature& msg, Callback<bool> onAnswer)
{
    // The handler runs after this call has returned, so it captures the wanted text itself and not
    // msg, which is only a reference.
    const auto answered = [this, onAnswer, wanted = msg.m_strChangeSignature](const GameMsg_S2C_ChangeSignature& reply) {
        m_RoleInfo->m_strSignature = reply.m_str;
        AnnounceInfoChange(reply.m_str == wanted, reply.m_nRes, onAnswer);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeSignature(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeBirthday(const GameMsg_C2S_ChangeBirthday& msg, Callback<bool> onAnswer)
{
    // Packs the date into one number: 1998, 3 and 7 give 19980000 + 300 + 7 = 19980307, which
    // equals the parsed reply "19980307". Comparing numbers makes it irrelevant whether the month
    // was sent as "3" or "03".
    const u32 wanted =
        ParseOrZero<u32>(msg.m_szYear) * 10'000 + ParseOrZero<u32>(msg.m_szMonth) * 100 + ParseOrZero<u32>(msg.m_szDay);
    const auto answered = [this, onAnswer, wanted](const GameMsg_S2C_ChangeBirthdayRes& reply) {
        m_RoleInfo->m_strBirthday = reply.m_birthday;
        m_RoleInfo->m_nConstellation = reply.m_constellation;
        AnnounceInfoChange(ParseOrZero<u32>(reply.m_birthday) == wanted, reply.m_nRes, onAnswer);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeBirthday(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeCity(const GameMsg_C2S_ChangeRoleCity& msg, Callback<bool> onAnswer)
{
    const auto answered = [this, onAnswer, wanted = msg.m_strChangeCity](const GameMsg_S2C_ChangeRoleCityRes& reply) {
        m_RoleInfo->m_strCity = reply.m_str;
        AnnounceInfoChange(reply.m_str == wanted, reply.m_nRes, onAnswer);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeCity(msg, Masked(m_life, answered));
}

void ClientPlayer::SendMsgChangeNickName(std::string_view nickName, bool isCard)
{
    GameMsg_C2S_ChangeRoleName msg;
    msg.m_strRoleName = nickName;
    msg.m_bUseCard = isCard;
    const auto renamed = [this](const GameMsg_S2C_ChangeRoleNameRes& reply) {
        // The name is taken from the reply and stored before the three events, whose listeners may
        // read it at once.
        m_RoleInfo->m_strRoleName = reply.m_strName;
        Messenger::Broadcast(str_ChangeNickNameResHandle);
        Messenger::Broadcast(MessengerEventDef::RefreshLocalPlayerTopUI);
        Messenger::Broadcast(str_RefreshSelfPlayerInfoInRoom);
        TellKey("CHANGEROLENAME_SUCCESS", Tell::Box);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeRoleName(msg, Ask(m_life, renamed, Tell::Box));
}

void ClientPlayer::SendMsgChangeMood(u8 moodID)
{
    const auto changed = [this](const GameMsg_S2C_ChangeMoodRes& reply) {
        m_RoleInfo->m_Mood = reply.m_nMoodID;
        Messenger::Broadcast(Str_OnChangeMoodSuc);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgChangeMood(moodID, Ask(m_life, changed));
}

void ClientPlayer::OnPinchChanged(const GameMsg_S2C_ChangePinchFaceRet& msg)
{
    // A refusal ends here with a box, and the stored face stays as it was.
    if (msg.m_msgCode != 0)
        return Modules::UI::TellCode(msg.m_msgCode, Tell::Box);
    if (!m_RoleInfo)
        return;
    Quovella::OwnShape::Store(*m_RoleInfo->DataPinchFace(), msg.m_mapQVPinchFace, ClientClothGroups::Singleton().GetCurFaceID());
    // Both events come after the store, so that whoever redraws the face finds the new values.
    Messenger::Broadcast(QVGameEvent::Event_OnChangePinchFaceRet);
    Messenger::Broadcast(ClientClothGroups::Str_OnLookChanged);
}

} // namespace ClientData
