#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/social/MailRecords.h"

ENUM(eMailState, int, EMailState_Init, EMailState_Read, EMailState_GotItem, EMailState_Delete)

namespace ClientData {

/// One mail.
class ClientMailData {
public:
    explicit ClientMailData(const CMailInfo& record);

    i64 MailID() const { return m_record.m_nID; }
    u32 SenderID() const { return m_record.m_nSenderID; } // It is 0 for a mail of the system.
    u16 SenderLevel() const { return m_record.m_nSenderLevel; }
    u8 VipLevel() const { return m_record.m_nSenderVIPLevel; }
    u8 SenderSexType() const { return m_record.m_nSenderSex; }
    u32 SendTime() const { return m_record.m_nSendTime; }
    const std::vector<RewardItemElem>& ListItems() const { return m_record.m_listItems; }
    std::string SenderName() const;
    std::string StrSendTime() const;
    // Only the system's mails may use markup. The server puts a player's greetings into codes too.
    std::string Title() const { return Shown(m_record.m_strTitle); }
    std::string Content() const { return Shown(m_record.m_strContent); }

    bool IsRead() const { return m_MailState == eMailState::EMailState_Read || IsGetItem(); }
    bool HasItem() const { return !ListItems().empty(); }
    bool IsGetItem() const { return m_MailState == eMailState::EMailState_GotItem; }
    bool HasItemToTake() const { return HasItem() && !IsGetItem(); }
    bool NeedsAttention() const { return !IsRead() || HasItemToTake(); }

private:
    friend class ClientMail;

    std::string Shown(const std::string& text) const;

    CMailInfo m_record;
    eMailState m_MailState;
};

/// The data module of the mailbox. A refused request is told in a box, and its event carries false.
class ClientMail : public CSingleton<ClientMail>, public IClentDataProcesser {
public:
    static constexpr Event<> Str_OnMailSynced{"OnMailSynced"}; // The whole mailbox has come.
    static constexpr Event<i64> Str_OnMailReceiveNew{"OnMailReceiveNew"};
    static constexpr Event<> Str_OnMailClicked{"OnMailClicked"}; // The mail tab has opened.
    static constexpr Event<bool> Str_OnMailOpenRes{"OnMailOpenRes"};
    static constexpr Event<bool> Str_OnMailDeleteRes{"OnMailDeleteRes"};
    static constexpr Event<bool, i64> Str_OnMailGetItemRes{"OnMailGetItemRes"};
    static constexpr Event<const std::vector<i64>&> Str_OnMailGetAllRes{"OnMailGetAllRes"};

    bool IsGetNewMail = false; // A mail has come since the player last looked.

    void RegisterMessage() override;
    void ClearData() override;

    Shared<ClientMailData> GetMail(i64 id) const { return m_DicMail.contains(id) ? m_DicMail.at(id) : nullptr; }
    std::vector<Shared<ClientMailData>> ListMailData() const; // The newest comes first.
    bool ShowRedPoint() const;

    void SendMsgMailOpen(i64 id);
    void SendMsgMailGetItem(i64 id);
    void SendMsgMailGetAll();
    void SendMsgMailDelete(const std::vector<i64>& ids);
    void SendMsgMailDeleteAll(); // It deletes the mails that need no attention.

private:
    void Store(const CMailInfo& record, std::string_view how);
    void MarkTaken(i64 id);

    std::map<i64, Shared<ClientMailData>> m_DicMail;
};

} // namespace ClientData
