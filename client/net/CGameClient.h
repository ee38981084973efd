#pragma once
#include <typeinfo>

#include "client/core/Singleton.h"
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

namespace Network {
class TCPConnect;
}

/// The network client: the connection, what came in over it, and one processor for each message family.
class CGameClient : public CSingleton<CGameClient>, public Owner {
public:
    CGameClient();
    ~CGameClient() override;

    void Init(); // builds everything anew: all slots become empty
    void InitScriptProgresser(); // scripts may route ids that no family takes
    void Update(); // dispatches what came in, then sends what was queued

    TCPConnect& Net();
    MsgMap& GetMsgMap();

    /// Appends a processor, which is asked after all others. Its messages are accepted from now on.
    void Add(std::unique_ptr<IMsgProcesser> processer);

    /// The processor of this class: Processer<ChatMsgProcesser>().onChatCallBack = handler;
    template <class T>
    T& Processer()
    {
        return static_cast<T&>(Find(typeid(T)));
    }

    /// Queues a message; it leaves at the end of this frame's late step, or as soon as there is a link.
    template <class Msg>
    void Send(Msg msg)
    {
        Send(std::unique_ptr<GameMsgBase>(new Msg(std::move(msg))));
    }
    void Send(std::unique_ptr<GameMsgBase> msg);

    /// Whole frames, as if the server had sent them.
    void Receive(Bytes frames);

    // What the families' operations are made of.

    /// CGameClient::Request(msg, &ChatMsgProcesser::onAnswer, handler): the handler gets the answer.
    template <class Msg, class P, class Answer>
    static void Request(Msg msg, MsgSlot<Answer> P::*slot, Callback<const Answer&> handler)
    {
        Listen(slot, std::move(handler));
        Request(std::move(msg));
    }
    template <class Msg>
    static void Request(Msg msg)
    {
        Singleton().Send(std::move(msg));
    }

    /// The handler gets what the server sends of its own accord.
    template <class P, class Msg>
    static void Listen(MsgSlot<Msg> P::*slot, Callback<const Msg&> handler)
    {
        Singleton().Processer<P>().*slot = std::move(handler);
    }

    /// The place of the callback for a message, whose family lists it.
    template <class Msg>
    static MsgSlot<Msg>& SlotOf()
    {
        return *static_cast<MsgSlot<Msg>*>(Singleton().FindSlot(Msg::kType));
    }

    /// Empties slots.
    template <class P, class... Msg>
    static void Forget(MsgSlot<Msg> P::*... slots)
    {
        ((Singleton().Processer<P>().*slots).Clear(), ...);
    }

private:
    IMsgProcesser& Find(const std::type_info& type);
    void* FindSlot(GameMsgType type);

    struct State;
    std::shared_ptr<State> m_state;
    bool m_hasScripts = false;
};

} // namespace GMClient
