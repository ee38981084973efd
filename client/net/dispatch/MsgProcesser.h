#pragma once
#include "client/core/helpers/Unasked.h"
#include "client/net/Catalogue.h"
#include "client/protocol/wire/GameMsgBase.h"

namespace GMClient::Network {

class MsgMap;

/// The place of the one callback for a server message. It keeps the callback after a call, until another takes its
/// place or its owner ends. When that owner only borrowed the slot of a standing listener (Lend), the listener has it
/// back afterwards. Very many files register callbacks, so the slot does not know its message.
struct MsgSlot {
    void Set(KeptValue handler)
    {
        m_handler = std::move(handler);
        m_lender = {};
        m_script = {};
        m_isUnasked = Unasked::IsNow();
    }
    void Set(Callback<const GameMsgBase&> script)
    {
        Set(KeptValue());
        m_script = std::move(script);
    }
    template <class Msg>
    void Lend(Callback<const Msg&> handler)
    {
        if (!Hears<Msg>(m_lender))
            m_lender = std::move(m_handler);
        m_handler = KeptValue(std::move(handler));
        m_isUnasked = Unasked::IsNow();
    }
    template <class Msg>
    void Call(const Msg& msg) const
    {
        const KeptValue handler = Hears<Msg>(m_handler) ? m_handler : m_lender; // it may take its own place away
        if (handler)
            handler.As<Callback<const Msg&>>()(msg);
        else
            CallScript(msg);
    }
    bool IsUnasked() const { return m_isUnasked; } // The player has not asked for what the callback waits for.

private:
    template <class Msg>
    static bool Hears(const KeptValue& handler)
    {
        return handler && handler.As<Callback<const Msg&>>();
    }
    void CallScript(const GameMsgBase& msg) const;

    KeptValue m_handler; // a Callback<const Msg&>, as is the other
    KeptValue m_lender;
    Callback<const GameMsgBase&> m_script; // stands in the place of both
    bool m_isUnasked = false;
};

/// The key of the text that says why the server refused something: a code's number, or the name of an enumeration's value. It is
/// empty for success, and for an enumeration that begins with no success: its values are outcomes, such as those of EMeetRes.
template <class Result>
std::string RefusalKey(const Result& result)
{
    if constexpr (std::is_enum_v<Result>)
        return result == Result{} || !TextOf(Result{}).ends_with("_Success") ? std::string() : TextOf(result);
    else if constexpr (std::is_integral_v<Result>)
        return result == 0 ? std::string() : std::to_string(result);
    else
        return {};
}

/// The same for an answer; empty for a message without a result.
template <class Msg>
std::string RefusalIn(const Msg& msg)
{
    if constexpr (requires { msg.m_nMsgCode; })
        return RefusalKey(msg.m_nMsgCode);
    else if constexpr (requires { msg.m_msgCode; })
        return RefusalKey(msg.m_msgCode);
    else if constexpr (requires { msg.m_nCode; })
        return RefusalKey(msg.m_nCode);
    else if constexpr (requires { msg.code; })
        return RefusalKey(msg.code);
    else if constexpr (requires { msg.ErrorCode; })
        return RefusalKey(msg.ErrorCode);
    else if constexpr (requires { msg.errorCode; })
        return RefusalKey(msg.errorCode);
    else if constexpr (requires { msg.m_nError; })
        return RefusalKey(msg.m_nError);
    else if constexpr (requires { msg.m_nRes; })
        return RefusalKey(msg.m_nRes);
    else if constexpr (requires { msg.m_nResult; })
        return RefusalKey(msg.m_nResult);
    else
        return {};
}

/// Routes the messages of some ids.
class IMsgProcesser {
public:
    virtual ~IMsgProcesser() = default;
    virtual void RegMsgConstruct(MsgMap& msgMap) = 0; // names the messages that may come in
    virtual bool ContainsMsgProcesser(u16 msgId) const = 0;
    virtual void DispatchMsg(const GameMsgBase& msg) = 0;
    virtual MsgSlot* SlotsOf(GameMsgType) { return nullptr; } // null for a message that it does not hear
    virtual void OnConnected() {} // what came in pieces over the last link is void
};

/// A family as its .cpp file registers it (FAMILY): its ids and the messages that it hears.
class MsgFamily {
public:
    struct Heard {
        GameMsgType m_type;
        std::unique_ptr<GameMsgBase> (*m_create)();
        void (*m_call)(const MsgSlot& slot, const GameMsgBase& msg);
        std::string (*m_refusal)(const GameMsgBase& msg); // see RefusalIn
        bool m_isPush; // named by a PUSH
    };

    static const std::vector<const MsgFamily*>& All(); // by number

    const Heard* Find(GameMsgType type) const; // null for a message that it does not hear
    std::unique_ptr<IMsgProcesser> MakeProcesser() const { return m_make(*this); }

    void ForgetPushes() const; // empties the slots of what its PUSH lines name
    void ForgetAll() const;

    const std::string_view m_name; // for logs
    const std::string_view m_ids; // the text of their enumeration
    const u8 m_number;
    std::vector<Heard> m_messages; // by id

    // What the lines of its catalogue call.

    template <class Msg>
    void Hear(bool isPush)
    {
        Add({Msg::kType,
            [] { return std::unique_ptr<GameMsgBase>(new Msg()); }, // no unique_ptr<Msg>: a thousand of them are slow to compile
            [](const MsgSlot& slot, const GameMsgBase& msg) {
                if (const Msg* typed = dynamic_cast<const Msg*>(&msg)) // scripts may make another class for an id
                    slot.Call(*typed);
            },
            [](const GameMsgBase& msg) {
                const Msg* typed = dynamic_cast<const Msg*>(&msg);
                return typed ? RefusalIn(*typed) : std::string();
            },
            isPush});
    }
    static void Send(GameMsgBase* msg); // It takes the message.

protected:
    using Make = std::unique_ptr<IMsgProcesser> (*)(const MsgFamily&);
    MsgFamily(std::string_view name, std::string_view ids, Make make);

private:
    void Add(const Heard& heard);

    const Make m_make;
};

/// Registration, the family test and dispatch follow from the family's messages.
class FamilyProcesser : public IMsgProcesser {
public:
    explicit FamilyProcesser(const MsgFamily& family) : m_family(family), m_slots(family.m_messages.size()) {}

    void RegMsgConstruct(MsgMap& msgMap) override;
    bool ContainsMsgProcesser(u16 msgId) const override { return msgId >> 8 == m_family.m_number; }
    void DispatchMsg(const GameMsgBase& msg) override;
    MsgSlot* SlotsOf(GameMsgType type) override;

protected:
    /// Is called for ids without a slot; the base logs a warning.
    virtual void Ignore(const GameMsgBase& msg);

    const MsgFamily& m_family;

private:
    std::vector<std::array<MsgSlot, 2>> m_slots; // as the family's messages; the second is for who hears one beside the first
};

} // namespace GMClient::Network
