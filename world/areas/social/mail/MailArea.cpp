#include "client/config/items/ItemTables.h"
#include "client/protocol/social/MailMessages.h"
#include "world/DemoWorld.h"
#include "world/areas/social/chat/Talk.h"
#include "world/areas/social/mail/Mailbox.h"
#include "world/core/Sentence.h"

namespace World {

void SendMail(Player& player, std::string title, std::string content, std::vector<RewardItemElem> items, Player* sender)
{
    Mailbox& box = player.State<Mailbox>();
    const BasePlayerInfo from = sender ? sender->Info() : BasePlayerInfo();
    GameMsg_S2C_Mail_Receive push;
    push.m_mail = {++box.m_lastId, from.m_nRoleID, from.m_nLev, from.m_nVipLev, from.m_nSex, from.m_strName, std::move(title),
        std::move(content)};
    push.m_mail.m_nSendTime = player.GetWorld().Now();
    push.m_mail.m_listItems = std::move(items);
    box.m_mails.push_back(push.m_mail);
    player.Send(push);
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
        constexpr u32 kWeekTicket = 32004, kThread = 34001, kTitle = 21002, kText = 21003;
        if (preset == Preset::Resident)
            return;
        const auto item = [&](eConsumeItemType type, u32 count) {
            RewardItemElem reward;
            reward.m_nItemID = Table<Config_t_consume>().GetConsumeItemID(type);
            reward.m_nCount = count;
            return reward;
        };
        if (preset == Preset::Rich) {
            const auto write = [&](std::size_t sender, const Line& title, const Line& text, std::vector<RewardItemElem> items) {
                SendMail(
                    player, std::string(title.m_english), std::string(text.m_english), std::move(items), Residents().at(sender));
            };
            write(0, kLetters[0], kLetters[1], {});
            write(1, kLetters[2], kLetters[3], {item(eConsumeItemType::BigHorn, 3)});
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
        Later(0, [&player, mails = player.State<Mailbox>().m_mails] { // After a line switch the client first empties its box.
            GameMsg_S2C_Mail_Sync piece;
            for (CMailInfo mail : mails) {
                for (std::string* text : {&mail.m_strTitle, &mail.m_strContent})
                    Retell(*text, kLetters, ReadChinese({&player}));
                piece.list.push_back(std::move(mail));
                if (piece.list.size() == kMailsInPiece)
                    player.Send(std::exchange(piece, {}));
            }
            piece.m_IsEnd = true;
            player.Send(piece);
        });
    }

    GameMsg_S2C_Mail_ReadRes On(Player& player, const GameMsg_C2S_Mail_Read& request)
    {
        CMailInfo& mail = MailOf(player, request.m_nID);
        mail.m_nState = std::max(mail.m_nState, kRead);
        return {};
    }

    GameMsg_S2C_Mail_GetItemRes On(Player& player, const GameMsg_C2S_Mail_GetItem& request)
    {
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
        std::erase_if(player.State<Mailbox>().m_mails,
            [&](const CMailInfo& mail) { return std::ranges::count(request.m_listIDs, mail.m_nID) > 0; });
        return {};
    }

private:
    static constexpr u8 kRead = 1, kTaken = 2;
    static constexpr std::size_t kMailsInPiece = 20; // With the longest texts they still fit a frame.
    /// The titles and texts of what friends have written to "rich".
    static constexpr Line kLetters[] = {{"See you on the floor", "舞池见"},
        {"That last round was close! I have opened a room for a rematch. Come by any time.",
            "上一局真是难分高下！我开了个房间等你再战，随时来。"},
        {"A horn for you", "送你一个喇叭"}, {"Tell everybody about tonight's party.", "把今晚的派对告诉大家吧。"}};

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
        mail.m_nState = kTaken;
        player.Give(mail.m_listItems);
        return true;
    }
};
AREA(MailArea)

} // namespace World
