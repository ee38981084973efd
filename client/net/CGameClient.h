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

    /// The processor of this class.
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

    /// Until this message has come, only its own family and that of the login are dispatched. The others wait in their order.
    void HoldUntil(GameMsgType awaited);
    /// All that has come after the present message waits for the next frame.
    void EndPass();

    /// The places of the callbacks for a message: that of its one listener, and that of who hears it beside him.
    MsgSlot* SlotsOf(GameMsgType type);

    // What operations with a body of their own are made of.

    template <class Msg>
    static void Request(Msg msg)
    {
        Singleton().Send(std::move(msg));
    }
    template <class Msg, class Answer>
    static void Request(Msg msg, Callback<const Answer&> handler)
    {
        Listen(std::move(handler));
        Request(std::move(msg));
    }
    template <class Msg>
    static void Listen(Callback<const Msg&> handler)
    {
        Singleton().SlotsOf(Msg::kType)[0].Set(KeptValue(std::move(handler)));
    }
    template <class Msg>
    static void ListenBeside(Callback<const Msg&> handler)
    {
        Singleton().SlotsOf(Msg::kType)[1].Set(KeptValue(std::move(handler)));
    }
    /// The standing listener has the slot back when the handler's owner ends.
    template <class Msg>
    static void Lend(Callback<const Msg&> handler)
    {
        Singleton().SlotsOf(Msg::kType)[0].Lend(std::move(handler));
    }
    template <class... Msgs>
    static void Forget()
    {
        ((Singleton().SlotsOf(Msgs::kType)[0] = {}), ...);
    }

private:
    IMsgProcesser& Find(const std::type_info& type);

    struct State;
    std::shared_ptr<State> m_state;
    bool m_hasScripts = false;
};

} // namespace GMClient
