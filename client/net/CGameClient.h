#pragma once
#include <typeinfo>

#include "client/core/Singleton.h"
#include "client/net/MsgProcesser.h"

namespace GMClient {

/// The network client: the connection, what came in over it, and one processor for each message family.
class CGameClient : public CSingleton<CGameClient>, public Owner {
public:
    CGameClient();
    ~CGameClient() override;

    void Init();                                               // builds everything anew: all slots become empty
    void InitScriptProgresser();                               // scripts may route ids that no family takes
    void Update();                                             // dispatches what came in, then sends what was queued

    /// The processor of this class: Processer<ChatMsgProcesser>().onChatCallBack = handler;
    template <class T>
    T& Processer() { return static_cast<T&>(Find(typeid(T))); }

    /// Queues a message; it leaves at the end of this frame's late step, or as soon as there is a link.
    template <class Msg>
    void Send(Msg msg) { Send(std::unique_ptr<GameMsgBase>(std::make_unique<Msg>(std::move(msg)))); }
    void Send(std::unique_ptr<GameMsgBase> msg);

private:
    IMsgProcesser& Find(const std::type_info& type);

    struct State;
    std::unique_ptr<State> m_state;
};

} // namespace GMClient
