#pragma once
#include "client/core/Core.h"
#include "client/protocol/GameMsgType.h"

// The operations of a family are a catalogue with one line for each:
//
//   struct FriendRequests {
//       PUSH(RegPushMsgFriendList, GameMsg_S2C_FriendList)
//       ASK(SendMsgFriendRemove, GameMsg_C2S_RemoveFriend, GameMsg_S2C_RemoveFriend)
//       ASK(SendMsgUpdateRemark, GameMsg_C2S_UpdateRemark(u32 roleId, const std::string& remark), GameMsg_S2C_UpdateRemarkRes)
//   };
//
// They are called like functions: with the question or the values that it is made of, then with a callback for each
// answer. The family's .cpp file says FAMILY (client/net/dispatch/Family.h); only there the messages must be known.

namespace GMClient {
class CClientCore;
}

namespace GMClient::Network {

class GameMsgBase;

/// What scripts listen with: one type for all messages, and passed by reference, because hundreds of types or copies would take
/// the compiler half a minute.
template <class>
using ScriptHandler = const Callback<const GameMsgBase&>&;

/// Puts the callback into the message's slot, where it stays until another takes its place.
void ListenTo(GameMsgType type, KeptValue handler);
void ListenTo(GameMsgType type, const Callback<const GameMsgBase&>& handler);

/// Hears a message.
template <class Msg>
class PushLine {
public:
    void operator()(Callback<const Msg&> handler) const { ListenTo(s_type, KeptValue(std::move(handler))); }
    static void CallByScript(CClientCore&, ScriptHandler<Msg> handler) { ListenTo(s_type, handler); }

    template <class Family>
    static void EnterInto(Family& family, bool isPush = true)
    {
        s_type = Msg::kType;
        family.template Hear<Msg>(isPush);
    }

private:
    static inline GameMsgType s_type{}; // FAMILY fills it in
};

/// A message that only operations with a body of their own hear.
template <class Msg>
struct HearLine {
    template <class Family>
    static void EnterInto(Family& family)
    {
        PushLine<Msg>::EnterInto(family, false);
    }
};

/// Hears the answers, then sends the question.
template <class Question, class... Answers>
class AskLine : public AskLine<Question(const Question&), Answers...> {};

template <class Question, class... Values, class... Answers>
class AskLine<Question(Values...), Answers...> {
public:
    void operator()(Values... values, Callback<const Answers&>... handlers) const
    {
        (PushLine<Answers>()(std::move(handlers)), ...);
        s_send(std::forward<Values>(values)...);
    }
    static void CallByScript(CClientCore& client, Values... values, ScriptHandler<Answers>... handlers)
    {
        (PushLine<Answers>::CallByScript(client, handlers), ...);
        s_send(std::forward<Values>(values)...);
    }

    template <class Family>
    static void EnterInto(Family& family)
    {
        s_send = [](Values... values) { Family::Send(new Question(std::forward<Values>(values)...)); };
        (HearLine<Answers>::EnterInto(family), ...);
    }

private:
    static inline void (*s_send)(Values...) = nullptr; // FAMILY fills it in
};

/// Tells the lines of a catalogue apart.
inline constexpr int kMostLines = 300;
template <int N>
requires(N < kMostLines) struct LineTag {
};

} // namespace GMClient::Network

#define PUSH(Operation, Msg) CATALOGUE_LINE(Operation, PushLine<struct Msg>)
#define SEND(Operation, Question) CATALOGUE_LINE(Operation, AskLine<struct Question>)
#define ASK(Operation, Question, Answer) CATALOGUE_LINE(Operation, AskLine<struct Question, struct Answer>)
#define ASK_EITHER(Operation, Question, Success, Failure)                                                                        \
    CATALOGUE_LINE(Operation, AskLine<struct Question, struct Success, struct Failure>)

/// Is wanted for a message that only operations with a body of their own hear.
#define HEAR(Msg) static HearLine<struct Msg> At(LineTag<__LINE__>);

#define CATALOGUE_LINE(Operation, ...)                                                                                           \
    static constexpr __VA_ARGS__ Operation{};                                                                                    \
    static __VA_ARGS__ At(LineTag<__LINE__>);
