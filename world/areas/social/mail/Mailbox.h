#pragma once
#include "client/protocol/social/MailRecords.h"

namespace World {

class Player;

/// A player's mails: player.State<Mailbox>().
struct Mailbox {
    std::vector<CMailInfo> m_mails;
    i64 m_lastId = 0;
    bool m_isSent = false; // The player's client has the box, so it is told of each new mail.
    FIELDS(m_mails, m_lastId)
};

/// Puts a mail into the player's box and pushes it. Without a sender it is the system's.
void SendMail(
    Player& player, std::string title, std::string content, std::vector<RewardItemElem> items = {}, Player* sender = nullptr);

} // namespace World
