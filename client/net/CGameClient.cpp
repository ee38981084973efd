/*
 * Takes what came in from the queue to the processers, then sends what was queued, once for each
 * Update. A queue entry is a ready message or raw frames; NextMsg decodes the frames one by one,
 * HasToWait picks out what must not overtake an awaited message, and Dispatch finds the processer.
 * All this works on State, which Init replaces as a whole, so callbacks set earlier are gone and
 * references from Net or GetMsgMap must not be kept across it.
 */
#include "client/net/CGameClient.h"

#include "client/net/TCPConnect.h"
#include "client/net/dispatch/MsgMap.h"
#include "client/net/dispatch/MsgQueue.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/wire/CTrace.h"
#include "client/protocol/wire/NetReadBuffer.h"

namespace GMClient {

void Network::ListenTo(GameMsgType type, KeptValue handler) { CGameClient::Singleton().SlotsOf(type)[0].Set(std::move(handler)); }
void Network::ListenTo(GameMsgType type, const Callback<const GameMsgBase&>& handler)
{
    CGameClient::Singleton().SlotsOf(type)[0].Set(handler);
}

/// All that Init builds anew.
struct CGameClient::State {
    State();

    std::unique_ptr<GameMsgBase> NextMsg();
    bool HasToWait(const GameMsgBase& msg) const;
    void Dispatch(const GameMsgBase& msg);

    std::vector<std::unique_ptr<IMsgProcesser>> m_msgProcessers;
    MsgMap m_msgMap;
    MsgQueue m_msgQueue;
    // Declared after the queue that it refers to, so it is built later and destroyed earlier.
    TCPConnect m_net{m_msgQueue};
    NetReadBuffer m_frames{0}; // those that are being read
    u32 m_link = 0; // and the link that brought them
    std::optional<GameMsgType> m_awaited;
    std::deque<std::unique_ptr<GameMsgBase>> m_held; // They wait for it.
    bool m_isPassOver = false;
};

CGameClient::State::State()
{
    for (const MsgFamily* family : MsgFamily::All())
        m_msgProcessers.push_back(family->MakeProcesser());
    for (const std::unique_ptr<IMsgProcesser>& processer : m_msgProcessers)
        processer->RegMsgConstruct(m_msgMap);
}

/// The next message that can be used, decoded only now that it is its turn.
std::unique_ptr<GameMsgBase> CGameClient::State::NextMsg()
{
    // Held messages came in before anything still in m_frames or the queue, so they go first once
    // nothing is awaited.
    if (!m_awaited && !m_held.empty()) {
        std::unique_ptr<GameMsgBase> msg = std::move(m_held.front());
        m_held.pop_front();
        return msg;
    }
    for (;;) {
        try {
            // True with an empty msg means a frame without a usable message, and the loop goes on
            // to the next. False means the buffer has no further whole frame.
            for (std::unique_ptr<GameMsgBase> msg; m_msgMap.deCodeMsg(m_frames, msg);)
                if (msg)
                    return msg;
        } catch (const std::exception& error) {
            // Drops the rest of the buffer too; otherwise the next turn of the loop would read on
            // in it. m_link still names the link that brought these frames.
            m_frames.Clear();
            m_net.Reject(m_link, error);
        }
        MsgQueue::Entry entry;
        if (!m_msgQueue.Take(entry))
            return nullptr;
        if (entry.m_msg) {
            if (entry.m_msg->Type() == GameMsg_Connect::kType)
                m_net.EndAttempt();
            // A member of a local is not moved implicitly on return, so the unique_ptr needs the
            // move.
            return std::move(entry.m_msg);
        }
        // Reached when the old buffer is read to its end or cleared, so the assignment loses no
        // message.
        m_frames = NetReadBuffer::Filled(std::move(entry.m_frames));
        m_link = entry.m_link;
    }
}

bool CGameClient::State::HasToWait(const GameMsgBase& msg) const
{
    // The high byte of an id is its family: 0x0305 belongs to family 3. Families numbered up to
    // the login's pass, as does the awaited one's. If the login's were 1 and 0x0502 awaited,
    // 0x0301 would wait while 0x0102 and 0x0503 pass.
    const auto familyOf = [](GameMsgType type) { return static_cast<u16>(type) >> 8; };
    const int family = msg.MsgId() >> 8;
    return m_awaited && family > familyOf(GameMsg_S2C_LoginResult::kType) && family != familyOf(*m_awaited);
}

void CGameClient::State::Dispatch(const GameMsgBase& msg)
{
    if (msg.Type() == GameMsg_Connect::kType) {
        // A new connection starts without the wait and the held messages of the last one. The
        // processers hear of it before the connect message itself is dispatched.
        m_awaited.reset();
        m_held.clear();
        for (const std::unique_ptr<IMsgProcesser>& processer : m_msgProcessers)
            processer->OnConnected();
    }
    // The first processer that takes the id gets the message alone, so the order of the list
    // decides between two that would.
    for (const std::unique_ptr<IMsgProcesser>& processer : m_msgProcessers)
        if (processer->ContainsMsgProcesser(msg.MsgId()))
            return processer->DispatchMsg(msg);
    CTrace::Singleton().warn("can't find msg processer. msg type = {0}, msg id = {1}", msg.Type(), msg.MsgId());
}

CGameClient::CGameClient()
{
    CTrace::Singleton(); // must outlive the connection's thread, which logs
    m_state = std::make_shared<State>();
}

CGameClient::~CGameClient() = default;

void CGameClient::Init()
{
    // When a handler calls this, the running Update still shares the old State, which thus
    // outlives that handler.
    m_state = std::make_shared<State>();
    // The flag lies outside State and survives the rebuild, so the script part is set up again on
    // the new one.
    if (m_hasScripts)
        InitScriptProgresser();
}

void CGameClient::Update()
{
    m_state->m_net.Update();
    m_state->m_msgQueue.BeginPass();
    for (;;) {
        const std::shared_ptr<State> state = m_state; // a handler may build everything anew
        std::unique_ptr<GameMsgBase> msg = state->NextMsg();
        if (!msg)
            break;
        if (state->HasToWait(*msg)) {
            constexpr std::size_t kMostHeld = 2000; // No server makes the client keep more. It goes on without the awaited one.
            state->m_held.push_back(std::move(msg));
            // The 2001st held message ends the wait; NextMsg then returns the held ones in order,
            // before newer ones.
            if (state->m_held.size() > kMostHeld)
                state->m_awaited.reset();
            continue;
        }
        // A handler that throws costs its own message only: the checks below still run and the
        // loop goes on.
        try {
            state->Dispatch(*msg);
        } catch (const std::exception& error) {
            Log::Error("unhandled: a handler of {0} ({1}) failed: {2}", msg->Type(), msg->MsgId(), error.what());
        }
        // Comes after the dispatch, so the awaited message's handler has run before the held ones
        // follow. An empty m_awaited equals no type.
        if (msg->Type() == state->m_awaited)
            state->m_awaited.reset();
        // Reads and clears the flag in one step, so the next Update is not cut short as well. What
        // is left stays in State.
        if (std::exchange(state->m_isPassOver, false))
            break;
    }
    // Uses m_state anew, because a handler may have called Init during the loop.
    m_state->m_net.TrySendMsg();
}

TCPConnect& CGameClient::Net() { return m_state->m_net; }

MsgMap& CGameClient::GetMsgMap() { return m_state->m_msgMap; }

void CGameClient::Add(std::unique_ptr<IMsgProcesser> processer)
{
    processer->RegMsgConstruct(m_state->m_msgMap);
    m_state->m_msgProcessers.push_back(std::move(processer));
}

void CGameClient::Send(std::unique_ptr<GameMsgBase> msg) { m_state->m_net.SendMessage(std::move(msg)); }

void CGameClient::Receive(Bytes frames) { m_state->m_msgQueue.Add({nullptr, std::move(frames), 0}); }

void CGameClient::HoldUntil(GameMsgType awaited)
{
    m_state->m_awaited = awaited;
    m_state->m_held.clear(); // What an earlier login over this link has left.
}

void CGameClient::EndPass() { m_state->m_isPassOver = true; }

MsgSlot* CGameClient::SlotsOf(GameMsgType type)
{
    for (const std::unique_ptr<IMsgProcesser>& processer : m_state->m_msgProcessers)
        if (MsgSlot* slots = processer->SlotsOf(type))
            return slots;
    // Callers index the result at once, so a missing type throws instead of giving null.
    throw std::logic_error(Format("No family lists the message {0}", type));
}

IMsgProcesser& CGameClient::Find(const std::type_info& type)
{
    // Compares the exact dynamic class, so asking for a base class does not find a processer
    // derived from it.
    for (const std::unique_ptr<IMsgProcesser>& processer : m_state->m_msgProcessers)
        if (IMsgProcesser& one = *processer; typeid(one) == type)
            return one;
    throw std::logic_error(Format("no processer {0} was added", type.name()));
}

} // namespace GMClient
