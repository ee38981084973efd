/*
 * Holds the player's mails by id and turns the server's messages into changes of that map and into
 * events for the views. Pushed mails enter through Store. A request changes nothing by itself: the
 * map is updated when the answer comes, and the event is sent afterwards, so listeners already
 * read the new state.
 */
#include "client/social/mail/ClientMail.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/DateTime.h"
#include "client/net/requests/social/MailRequests.h"
#include "client/protocol/social/MailMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/ui/requests/Ask.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientMail)
RED_DOT_CONDITION(Social, ClientMail, ShowRedPoint)

using Modules::UI::Ask;
using Modules::UI::Tell;

ClientMailData::ClientMailData(const CMailInfo& record) : m_record(record), m_MailState(static_cast<eMailState>(record.m_nState))
{
    constexpr i32 kWidestHeading = 400, kWidestText = 6000; // Laying out a longer text would stall the game.
    // The whole record is copied first and its three texts are then replaced by shortened ones, so
    // the getters work on the limited texts.
    m_record.m_strSenderName = CommonFunc::GetStringByLength(record.m_strSenderName, ChatCommonDef::kWidestName);
    m_record.m_strTitle = CommonFunc::GetStringByLength(record.m_strTitle, kWidestHeading);
    m_record.m_strContent = CommonFunc::GetStringByLength(record.m_strContent, kWidestText);
}

std::string ClientMailData::SenderName() const
{
    // The empty name decides here, not the sender's id.
    return m_record.m_strSenderName.empty() ? Localization::Get("Mail_System_Mail") : m_record.m_strSenderName;
}

std::string ClientMailData::StrSendTime() const
{
    const DateTime time = CommonFunc::ConvertIntDateTime(SendTime());
    // Month and day are padded to two digits: 5 March 2024 becomes 2024.03.05.
    return Format("{0}.{1:D2}.{2:D2}", time.Year(), time.Month(), time.Day());
}

std::string ClientMailData::Shown(const std::string& text) const { return CommonFunc::ParsingMsgCode(text, SenderID() != 0); }

void ClientMail::RegisterMessage()
{
    // Store reports an id that it already holds as an error, so old mails must be gone before a
    // mailbox is sent again.
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientMail::ClearData});
    // This resets only the flag. ShowRedPoint looks at the mails themselves and stays true while
    // one needs attention.
    Messenger::AddListener(Str_OnMailClicked, m_life([this] { IsGetNewMail = false; }));
    AppInterface::Requests<MailRequests>().RegPushMsg_Mail_Sync(m_life([this](const GameMsg_S2C_Mail_Sync& msg) {
        for (const CMailInfo& record : msg.list)
            Store(record, "SerializeMail");
        // A mailbox can arrive in several messages, and listeners hear of it once, after the last.
        if (msg.m_IsEnd)
            Messenger::Broadcast(Str_OnMailSynced);
    }));
    AppInterface::Requests<MailRequests>().RegPushMsg_Mail_Receive(m_life([this](const GameMsg_S2C_Mail_Receive& msg) {
        // Set outright, since Store raises the flag only for a mail that needs attention.
        IsGetNewMail = true;
        Store(msg.m_mail, "ReceiveNewMail");
        Messenger::Broadcast(Str_OnMailReceiveNew, msg.m_mail.m_nID);
    }));
}

void ClientMail::ClearData()
{
    m_DicMail.clear();
    IsGetNewMail = false;
}

void ClientMail::Store(const CMailInfo& record, std::string_view how)
{
    // emplace leaves an existing entry alone, so a duplicate is logged and the mail keeps the
    // state it has here.
    const auto [mail, isNew] = m_DicMail.emplace(record.m_nID, MakeShared<ClientMailData>(record));
    // An unread mail followed by a read one must leave the flag true, hence the |=.
    if (isNew)
        IsGetNewMail |= mail->second->NeedsAttention();
    else
        Log::Error("{0} error, have same MailID: {1}", how, record.m_nID);
}

std::vector<Shared<ClientMailData>> ClientMail::ListMailData() const
{
    std::vector<Shared<ClientMailData>> mails;
    for (const auto& [id, mail] : m_DicMail)
        mails.push_back(mail);
    // The id breaks ties, so mails sent at the same time keep one order from refresh to refresh.
    std::ranges::sort(
        mails, std::greater(), [](const Shared<ClientMailData>& mail) { return std::pair(mail->SendTime(), mail->MailID()); });
    return mails;
}

bool ClientMail::ShowRedPoint() const
{
    return std::ranges::any_of(m_DicMail, [](const auto& entry) { return entry.second->NeedsAttention(); });
}

// The state for taken items also counts as read, so a marked mail needs no attention any more. An
// id that is not in the map is ignored.
void ClientMail::MarkTaken(i64 id)
{
    if (const Shared<ClientMailData> mail = GetMail(id))
        mail->m_MailState = eMailState::EMailState_GotItem;
}

void ClientMail::SendMsgMailOpen(i64 id)
{
    GameMsg_C2S_Mail_Read msg;
    msg.m_nID = id;
    const auto opened = [this, id] {
        // Only an unread mail moves to read. Without this check a mail whose items were taken
        // would fall back, and its items would seem takeable again.
        if (const Shared<ClientMailData> mail = GetMail(id); mail && mail->m_MailState == eMailState::EMailState_Init)
            mail->m_MailState = eMailState::EMailState_Read;
        Messenger::Broadcast(Str_OnMailOpenRes, true);
    };
    AppInterface::Requests<MailRequests>().SendMsg_Mail_Read(
        msg, Ask(m_life, opened, Tell::Box, [] { Messenger::Broadcast(Str_OnMailOpenRes, false); }));
}

void ClientMail::SendMsgMailGetItem(i64 id)
{
    GameMsg_C2S_Mail_GetItem msg;
    msg.m_nID = id;
    const auto taken = [this, id] {
        MarkTaken(id);
        Messenger::Broadcast(Str_OnMailGetItemRes, true, id);
    };
    AppInterface::Requests<MailRequests>().SendMsg_Mail_GetItem(
        msg, Ask(m_life, taken, Tell::Box, m_life([id] { Messenger::Broadcast(Str_OnMailGetItemRes, false, id); })));
}

void ClientMail::SendMsgMailGetAll()
{
    AppInterface::Requests<MailRequests>().SendMsg_Mail_GetAllItems(
        {}, Modules::UI::Masked(m_life, [this](const GameMsg_S2C_Mail_GetAllItemsRes& reply) {
            // The reply names the mails that were emptied, and only those are marked. The list may
            // be empty, and the event is sent even then.
            for (const i64 id : reply.m_listIDs)
                MarkTaken(id);
            Messenger::Broadcast(Str_OnMailGetAllRes, reply.m_listIDs);
        }));
}

void ClientMail::SendMsgMailDelete(const std::vector<i64>& ids)
{
    GameMsg_C2S_Mail_Delete msg;
    msg.m_listIDs = ids;
    // The ids are copied, as the caller's list may be gone when the answer comes.
    const auto deleted = [this, ids] {
        for (const i64 id : ids)
            m_DicMail.erase(id);
        Messenger::Broadcast(Str_OnMailDeleteRes, true);
    };
    AppInterface::Requests<MailRequests>().SendMsg_Mail_Delete(
        msg, Ask(m_life, deleted, Tell::Box, [] { Messenger::Broadcast(Str_OnMailDeleteRes, false); }));
}

void ClientMail::SendMsgMailDeleteAll()
{
    std::vector<i64> ids;
    for (const auto& [id, mail] : m_DicMail)
        if (!mail->NeedsAttention())
            ids.push_back(id);
    // With nothing to delete no request is sent, and so no Str_OnMailDeleteRes follows.
    if (!ids.empty())
        SendMsgMailDelete(ids);
}

} // namespace ClientData
