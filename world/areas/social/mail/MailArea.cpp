/*
 * Keeps the mails of each player in their Mailbox and brings them to the client. Sending files a
 * mail in the box and pushes it only if the box has already been synced; entering syncs the whole
 * box in pieces, and leaving stops the pushes. News mails are built from numbered sentences and
 * pass a filter first, and presents are announced through them. The requests work on the stored
 * mails, whose state only rises, from 0 through read to taken.
 */
#include "client/config/items/ItemTables.h"
#include "client/protocol/social/MailMessages.h"
#include "engine/scene/Loop.h"
#include "world/DemoWorld.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"

namespace World {

void SendMail(Player& player, std::string title, std::string content, std::vector<RewardItemElem> items, Player* sender)
{
    Loop::Guarded("a mail", [&] {
        Mailbox& box = player.State<Mailbox>();
        const BasePlayerInfo from = sender ? sender->Info() : BasePlayerInfo();
        GameMsg_S2C_Mail_Receive push;
        // The values are matched by position, so they must keep the order that CMailInfo expects.
        // Ids count up within one box, so two players can have mails with the same id.
        push.m_mail = {++box.m_lastId, from.m_nRoleID, from.m_nLev, from.m_nVipLev, from.m_nSex, from.m_strName, std::move(title),
            std::move(content)};
        push.m_mail.m_nSendTime = player.GetWorld().Now();
        push.m_mail.m_listItems = std::move(items);
        box.m_mails.push_back(push.m_mail);
        // Before the sync in OnEnter the mail is only filed. Pushing it then as well would show it
        // to the client twice.
        if (box.m_isSent)
            player.Send(push);
    });
}

// Needs at least one word, since the title takes the first. The text is the sentence numbered one
// above the title's and takes them all.
void SendMail(Player& player, MailAbout news, const std::vector<std::string>& words, Player* sender)
{
    constexpr std::ptrdiff_t kMostUnread = 20;
    const u32 number = static_cast<u32>(news);
    const std::string title = Sentence(number, {words.front()});
    // Mails count together when sender and title are the same and they are unread. With 20 of them
    // in the box the next is dropped, until one is read or deleted.
    const auto isUnread = [&, from = sender ? sender->Id() : 0](const CMailInfo& mail) {
        return mail.m_nSenderID == from && mail.m_strTitle == title && mail.m_nState == 0;
    };
    Loop::Guarded("a mail with news", [&] {
        const bool isUnwanted = (sender && player.State<FriendBook>().Blocks(sender->Id())) ||
                                std::ranges::count_if(player.State<Mailbox>().m_mails, isUnread) >= kMostUnread;
        if (!isUnwanted && !player.IsResident())
            SendMail(player, title, Sentence(number + 1, words), {}, sender);
    });
}

// The items go straight to the receiver and the mail carries none, so a mail that the filter drops
// costs only the announcement. Several presents are announced by the number of entries, not
// pieces: two entries of 5 each are reported as 2.
void GivePresent(Player& giver, Player& receiver, const std::vector<RewardItemElem>& items)
{
    receiver.Give(items);
    if (items.size() == 1)
        SendMail(receiver, MailAbout::Present,
            {giver.Name(), Format("@@Item{0}", items[0].m_nItemID), std::to_string(items[0].m_nCount)}, &giver);
    else
        SendMail(receiver, MailAbout::SeveralPresents, {giver.Name(), std::to_string(items.size())}, &giver);
}

/// Reading mails, taking their attachments and deleting them.
class MailArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Mail_Read, GameMsg_C2S_Mail_GetItem, GameMsg_C2S_Mail_GetAllItems, GameMsg_C2S_Mail_Delete>(this);
    }

    void Prepare(Player& player, Preset preset) override
    {
        constexpr u32 kWeekTicket = 32004, kThread = 34001, kTitle = 21002, kText = 21003, kRematchTitle = 21021,
                      kRematchText = 21022, kHornTitle = 21023, kHornText = 21024;
        if (preset == Preset::Resident)
            return;
        const auto item = [&](eConsumeItemType type, u32 count) {
            RewardItemElem reward;
            reward.m_nItemID = Table<Config_t_consume>().GetConsumeItemID(type);
            reward.m_nCount = count;
            return reward;
        };
        // These mails need at least two residents to exist by now. They use the unfiltered
        // SendMail, so neither blocking nor the limit on unread mails applies.
        if (preset == Preset::Rich) {
            SendMail(player, Sentence(kRematchTitle), Sentence(kRematchText), {}, Residents().at(0));
            SendMail(player, Sentence(kHornTitle), Sentence(kHornText), {item(eConsumeItemType::BigHorn, 3)}, Residents().at(1));
        }
        RewardItemElem weekTicket;
        weekTicket.m_nItemID = kWeekTicket;
        weekTicket.m_nCount = 1;
        RewardItemElem thread;
        thread.m_nItemID = kThread;
        thread.m_nCount = 6;
        SendMail(player, Sentence(kTitle), Sentence(kText),
            {item(eConsumeItemType::Gold, 2000), item(eConsumeItemType::Pt, 3000), item(eConsumeItemType::Gem, 1000),
                item(eConsumeItemType::SmallHorn, 5), thread, weekTicket});
    }

    void OnEnter(Player& player) override
    {
        Later(0, [&player] { // After a line switch the client first empties its box.
            Mailbox& box = player.State<Mailbox>();
            // This runs later than the entering itself, so the flag follows whether the player is
            // still online.
            box.m_isSent = player.IsOnline();
            GameMsg_S2C_Mail_Sync piece;
            for (CMailInfo& mail : box.m_mails) {
                // Stored names are brought up to date, in the box too. If the sender is not found,
                // the mail keeps the name it was sent with.
                if (const Player* sender = player.GetWorld().FindPlayer(mail.m_nSenderID))
                    mail.m_strSenderName = sender->Name();
                piece.list.push_back(mail);
                if (piece.list.size() == kMailsInPiece)
                    player.Send(std::exchange(piece, {}));
            }
            // The last piece goes out even when empty, because it carries the end mark: 45 mails
            // travel as 20, 20 and 5, 40 as 20, 20 and 0, and an empty box as a single empty
            // piece.
            piece.m_IsEnd = true;
            player.Send(piece);
        });
    }

    void OnLeave(Player& player) override { player.State<Mailbox>().m_isSent = false; }

    GameMsg_S2C_Mail_ReadRes On(Player& player, const GameMsg_C2S_Mail_Read& request)
    {
        CMailInfo& mail = MailOf(player, request.m_nID);
        // The maximum keeps a taken mail taken. Setting it back to read would let its items be
        // claimed again.
        mail.m_nState = std::max(mail.m_nState, kRead);
        return {};
    }

    GameMsg_S2C_Mail_GetItemRes On(Player& player, const GameMsg_C2S_Mail_GetItem& request)
    {
        // A mail without attachments is refused with the same code as one already taken.
        Require(Take(player, MailOf(player, request.m_nID)), kAlreadyDone);
        return {};
    }

    GameMsg_S2C_Mail_GetAllItemsRes On(Player& player, const GameMsg_C2S_Mail_GetAllItems&)
    {
        GameMsg_S2C_Mail_GetAllItemsRes reply;
        for (CMailInfo& mail : player.State<Mailbox>().m_mails)
            if (Take(player, mail))
                reply.m_listIDs.push_back(mail.m_nID);
        return reply;
    }

    GameMsg_S2C_Mail_DeleteRes On(Player& player, const GameMsg_C2S_Mail_Delete& request)
    {
        // Ids that are not in the box are ignored. Attachments not yet taken go with their mail.
        std::erase_if(player.State<Mailbox>().m_mails,
            [&](const CMailInfo& mail) { return std::ranges::count(request.m_listIDs, mail.m_nID) > 0; });
        return {};
    }

private:
    // Their order matters, since reading a mail picks the larger state.
    static constexpr u8 kRead = 1, kTaken = 2;
    static constexpr std::size_t kMailsInPiece = 20; // With the longest texts they still fit a frame.

    // The reference points into the vector, so it must not be used after a mail has been added or
    // deleted.
    static CMailInfo& MailOf(Player& player, i64 id)
    {
        std::vector<CMailInfo>& mails = player.State<Mailbox>().m_mails;
        const auto found = std::ranges::find(mails, id, &CMailInfo::m_nID);
        Require(found != mails.end());
        return *found;
    }

    static bool Take(Player& player, CMailInfo& mail)
    {
        if (mail.m_listItems.empty() || mail.m_nState == kTaken)
            return false;
        // Marked before giving, so that even a Take reached from within Give would find nothing
        // left to hand over.
        mail.m_nState = kTaken;
        player.Give(mail.m_listItems);
        return true;
    }
};
AREA(MailArea)

} // namespace World
