#pragma once
#include <functional>

#include "client/config/SexType.h"
#include "client/protocol/SharedRecords.h"
#include "world/core/Records.h"
#include "world/core/Refusal.h"

enum class eConsumeItemType : int;
enum class MallCurrencyType : int;

namespace GMClient {
struct COtherRoleInfo;
struct RoleAttribute;
} // namespace GMClient

namespace World {

class DemoWorld;
class Session;

/// An account with its role. It belongs to a person or to a resident, and it stays at its address until the world ends.
class Player {
public:
    Player(DemoWorld& world, std::string account);
    ~Player();
    Player(const Player&) = delete;

    DemoWorld& GetWorld() const { return m_world; }
    const std::string& Account() const { return m_account; }
    bool IsResident() const { return m_isResident; }
    bool IsOnline() const { return m_isOnline; } // A resident is always online.
    u32 LastSeen() const { return m_lastSeen; } // When the player was last online, in seconds since 1970.

    u32 Id() const; // It is 0 until the role has been created.
    const std::string& Name() const;
    Sex_Type Sex() const;
    u16 Level() const;
    /// The whole role (client/protocol/player/RoleRecords.h). A change made here sends nothing.
    RoleAttribute& Role() { return *m_role; }

    /// What other players see of this one. Areas add to both through Area::Describe.
    BasePlayerInfo Info();
    WornItems Worn();
    COtherRoleInfo PublicProfile(); // Areas add to it through Area::DescribeProfile: a room, a partner, spirits.

    /// This player's record of a type, which is saved with the account if it has FIELDS: player.State<Mailbox>().
    template <class T>
    T& State()
    {
        return m_records.Get<T>();
    }

    /// Pushes a message. An offline player gets nothing, and a resident's messages go to the areas' Hear handlers.
    template <class Msg>
    void Send(Msg msg)
    {
        SendMessage(msg);
    }
    void SendMessage(GameMsgBase& msg); // It puts what residents have written into this player's language.
    /// Pushes what nothing tells again. The function runs if it does not arrive: at once if the player is away, and when her
    /// link ends if that had died before. Most areas use SendOrMail (world/areas/social/mail/Mailbox.h).
    template <class Msg>
    void SendOr(const Msg& msg, std::function<void()> ifLost)
    {
        Send(msg);
        AwaitReceipt(std::move(ifLost));
    }

    /// Handles a request as if this player's client had sent it, and returns false if it was refused. Residents act this way.
    bool Ask(const GameMsgBase& request);

    // Items and money. The items that t_consume names for gold, pt, gems, experience and action points change the role.
    // All others lie in the Inventory. Every change sends the push that the client expects.

    u64 Count(u32 item);
    u64 Count(eConsumeItemType type);
    void Give(u32 item, u64 count = 1, i32 seconds = 0); // With seconds above 0 the item expires.
    void Give(eConsumeItemType type, u64 count);
    void Give(const std::vector<RewardItemElem>& rewards);
    std::vector<RewardItemElem> Give(std::string_view rewards); // It takes a table's "item,count,seconds|…".

    /// These take all or nothing. They throw a Refusal when the player has too little.
    void Take(u32 item, u64 count = 1);
    void Take(const std::vector<RewardItemElem>& costs);
    void TakeFromStack(i64 stack, u32 count);
    void Pay(eConsumeItemType type, u64 price);
    void Pay(MallCurrencyType currency, u64 price);

    /// Puts items on in the current outfit, each in its slot. An item that the player lacks is given first.
    void Wear(const std::vector<u32>& items);

private:
    friend class DemoWorld;

    void AwaitReceipt(std::function<void()> ifLost);

    DemoWorld& m_world;
    const std::string m_account;
    const std::unique_ptr<RoleAttribute> m_role;
    Records m_records;
    Bytes m_toldInfo; // The Info of which the areas have heard.
    Session* m_session = nullptr;
    bool m_isResident = false;
    bool m_isOnline = false;
    u32 m_lastSeen;
};

} // namespace World
