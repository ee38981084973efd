#pragma once
#include <initializer_list>

#include "client/net/GameMsgBase.h"

namespace GMClient::Network {

/// The place of the one callback for a server message.
class MsgSlotBase {
public:
    virtual ~MsgSlotBase() = default;
    virtual GameMsgType Type() const = 0;
    virtual std::unique_ptr<GameMsgBase> CreateMsg() const = 0;
    virtual void Call(const GameMsgBase& msg) const = 0;
    virtual void Clear() = 0;
};

/// Keeps its callback after a call, until another takes its place or its owner ends. When that owner only borrowed
/// the slot of a standing listener (Lend), the listener has it back afterwards.
/// Msg may be incomplete where the slot is declared; the processor's constructor needs it.
template <class Msg>
class MsgSlot final : public MsgSlotBase {
public:
    using Handler = Callback<const Msg&>;

    MsgSlot& operator=(Handler handler)
    {
        m_handler = std::move(handler);
        m_lender = nullptr;
        return *this;
    }
    void Lend(Handler handler)
    {
        if (!m_lender)
            m_lender = std::move(m_handler);
        m_handler = std::move(handler);
    }
    explicit operator bool() const { return m_handler || m_lender; }

    GameMsgType Type() const override { return Msg::kType; }
    std::unique_ptr<GameMsgBase> CreateMsg() const override { return std::make_unique<Msg>(); }
    void Call(const GameMsgBase& msg) const override
    {
        const Handler handler = m_handler ? m_handler : m_lender;
        if (const Msg* typed = dynamic_cast<const Msg*>(&msg))
            handler(*typed);
    }
    void Clear() override { *this = nullptr; }

private:
    Handler m_handler;
    Handler m_lender;
};

/// Routes the messages of some ids.
class IMsgProcesser {
public:
    virtual ~IMsgProcesser() = default;
    virtual void RegMsgConstruct() = 0;
    virtual bool ContainsMsgProcesser(u16 msgId) const = 0;
    virtual void DispatchMsg(const GameMsgBase& msg) = 0;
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
    FamilyProcesser(std::string_view name, u8 family, std::initializer_list<MsgSlotBase*> slots);

    void RegMsgConstruct() override;
    bool ContainsMsgProcesser(u16 msgId) const override { return msgId >> 8 == m_family; }
    void DispatchMsg(const GameMsgBase& msg) override;

protected:
    /// Hears of ids without a slot; the base writes the usual warning.
    virtual void Ignore(const GameMsgBase& msg);

    const std::string_view m_name;
    const u8 m_family;

private:
    std::vector<MsgSlotBase*> m_slots;
};

} // namespace GMClient::Network
