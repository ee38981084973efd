#pragma once
#include "client/protocol/social/MailRecords.h"
#include "world/Player.h"

namespace World {

/// A player's mails: player.State<Mailbox>().
struct Mailbox {
    std::vector<CMailInfo> m_mails;
    i64 m_lastId = 0;
    bool m_isSent = false; // The player's client has the box, so it is told of each new mail.
    FIELDS(m_mails, m_lastId)
};

/// Puts a mail into the player's box and pushes it. Without a sender it is the system's. If the box cannot be read, the mail is
/// lost, and whoever has sent it goes on.
void SendMail(
    Player& player, std::string title, std::string content, std::vector<RewardItemElem> items = {}, Player* sender = nullptr);

/// What a player cannot look up later. Each number is the mail's title, which gets the first of the words. The next sentence is
/// its text.
enum class MailAbout : u32 {
    EndOfRelationship = 21025,
    YesToLetter = 21027,
    NoToLetter = 21029,
    RemovalFromGroup = 21031,
    EndOfGroup = 21033,
    EndOfFamilyTie = 21035,
    Present = 21037,
    TripInvitation = 21039,
    RiteReward = 21041,
    PartyForPlayer = 21043,
    SeveralPresents = 21045,
    LeavingBaby = 21047,
};
/// Nothing comes from a sender whom the player has blocked, nor when she has twenty unread mails of the same sender and title.
/// So news that she needs all the same, such as that her partner lets a baby go, is sent without one.
void SendMail(Player& player, MailAbout news, const std::vector<std::string>& words, Player* sender = nullptr);

/// Gives what another player has chosen, and tells in one mail who that was.
void GivePresent(Player& giver, Player& receiver, const std::vector<RewardItemElem>& items);

/// Tells news that the client shows once. If it does not arrive, the player finds a mail.
template <class Push>
void SendOrMail(Player& player, const Push& push, MailAbout news, const std::vector<std::string>& words, Player* sender = nullptr)
{
    player.SendOr(push, [&player, news, words, sender] { SendMail(player, news, words, sender); });
}

} // namespace World
