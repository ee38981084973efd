#pragma once
#include <initializer_list>

#include "client/protocol/wire/GameMsgBase.h"

namespace GMClient::Network {

class MsgMap;

/// The place of the one callback for a server message. It keeps the callback after a call, until another takes its
/// place or its owner ends. When that owner only borrowed the slot of a standing listener (Lend), the listener has it
/// back afterwards.
/// Msg may be incomplete where the slot is declared; only the processor's constructor needs it. Very many files see
/// very many slots, so the callbacks are kept untyped: a file pays only for those it uses.
template <class Msg>
class MsgSlot {
public:
    using Handler = Callback<const Msg&>;

    MsgSlot& operator=(Handler handler)
    {
        m_handler = KeptValue(std::move(handler));
        m_lender = {};
        return *this;
    }
    void Lend(Handler handler)
    {
        if (!Hears(m_lender))
            m_lender = std::move(m_handler);
        m_handler = KeptValue(std::move(handler));
    }
    explicit operator bool() const { return Hears(m_handler) || Hears(m_lender); }

    void Clear() { m_handler = m_lender = {}; }

    void operator()(const Msg& msg) const
    {
        const KeptValue handler = Hears(m_handler) ? m_handler : m_lender; // it may take its own place away
        if (handler)
            handler.As<Handler>()(msg);
    }

private:
    static bool Hears(const KeptValue& handler) { return handler && handler.As<Handler>(); }

    KeptValue m_handler;
    KeptValue m_lender;
};

/// Routes the messages of some ids.
class IMsgProcesser {
public:
    virtual ~IMsgProcesser() = default;
    virtual void RegMsgConstruct(MsgMap& msgMap) = 0; // names the messages that may come in
    virtual bool ContainsMsgProcesser(u16 msgId) const = 0;
    virtual void DispatchMsg(const GameMsgBase& msg) = 0;
    virtual void* SlotOf(GameMsgType) { return nullptr; } // null for a message that it does not hear
    virtual void OnConnected() {} // what came in pieces over the last link is void
};

/// A family's processor is its list of slots:
///
///   struct ChatMsgProcesser final : FamilyProcesser {
///       MsgSlot<GameMsg_S2C_Chat> onChatCallBack;
///       ChatMsgProcesser();                                   // : FamilyProcesser("ChatMsgProcesser", 3, {&onChatCallBack}) {}
///   };
///
/// Registration, the family test and dispatch follow from it. Two slots of one id are called in the list's order.
class FamilyProcesser : public IMsgProcesser {
public:
    /// A slot under the id of its message.
    struct Entry {
        template <class Msg>
        Entry(MsgSlot<Msg>* slot) : m_type(Msg::kType), m_slot(slot), m_create(Create<Msg>), m_call(Call<Msg>)
        {}

        GameMsgType m_type;
        const void* m_slot;
        std::unique_ptr<GameMsgBase> (*m_create)();
        void (*m_call)(const void* slot, const GameMsgBase& msg);
    };

    FamilyProcesser(std::string_view name, u8 family, std::initializer_list<Entry> slots);

    void RegMsgConstruct(MsgMap& msgMap) override;
    bool ContainsMsgProcesser(u16 msgId) const override { return msgId >> 8 == m_family; }
    void DispatchMsg(const GameMsgBase& msg) override;
    void* SlotOf(GameMsgType type) override;

protected:
    /// Is called for ids without a slot; the base logs a warning.
    virtual void Ignore(const GameMsgBase& msg);

    const std::string_view m_name;
    const u8 m_family;

private:
    template <class Msg> // no unique_ptr<Msg>: a thousand of them are slow to compile
    static std::unique_ptr<GameMsgBase> Create()
    {
        return std::unique_ptr<GameMsgBase>(new Msg());
    }
    template <class Msg>
    static void Call(const void* slot, const GameMsgBase& msg)
    {
        if (const Msg* typed = dynamic_cast<const Msg*>(&msg)) // scripts may make another class for an id
            (*static_cast<const MsgSlot<Msg>*>(slot))(*typed);
    }

    std::vector<Entry> m_slots; // by id
};

} // namespace GMClient::Network
