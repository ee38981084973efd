#pragma once
#include <tuple>

#include "client/net/CGameClient.h"

namespace GMClient::Network {

/// A family's processor is the list of what it hears. The list needs the messages only where the constructor stands.
template <class... Msgs>
class Hearing : public FamilyProcesser {
protected:
    Hearing(std::string_view name, u8 family) : FamilyProcesser(name, family, {&std::get<MsgSlot<Msgs>>(m_own)...}) {}

private:
    std::tuple<MsgSlot<Msgs>...> m_own;
};

} // namespace GMClient::Network

/// One line for each operation of a family. They are templates, so that only their callers need the messages.
#define PUSH(Operation, Msg)                                                                                                     \
    template <class M = Msg>                                                                                                     \
    void Operation(std::type_identity_t<Callback<const M&>> handler)                                                             \
    {                                                                                                                            \
        CGameClient::SlotOf<M>() = std::move(handler);                                                                           \
    }
#define ASK(Operation, Question, Answer)                                                                                         \
    template <class Q = Question, class A = Answer>                                                                              \
    void Operation(const std::type_identity_t<Q>& msg, std::type_identity_t<Callback<const A&>> handler)                         \
    {                                                                                                                            \
        CGameClient::SlotOf<A>() = std::move(handler);                                                                           \
        CGameClient::Request(msg);                                                                                               \
    }
#define ASK_EITHER(Operation, Question, Success, Failure)                                                                        \
    template <class Q = Question, class S = Success, class F = Failure>                                                          \
    void Operation(const std::type_identity_t<Q>& msg, std::type_identity_t<Callback<const S&>> onSuc,                           \
        std::type_identity_t<Callback<const F&>> onFail)                                                                         \
    {                                                                                                                            \
        CGameClient::SlotOf<S>() = std::move(onSuc);                                                                             \
        CGameClient::SlotOf<F>() = std::move(onFail);                                                                            \
        CGameClient::Request(msg);                                                                                               \
    }
