#pragma once
#include "client/core/events/Messenger.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/requests/Refusals.h"

// These functions make the handler for the reply to a request:
//
//   client.SendMsg_Mail_Read(msg, Ask(this, &ClientMail::OnRead));
//   client.SendMsg_Mail_Read(msg, Ask(m_life, [this, id] { MarkRead(id); }, Tell::Box));
//
// The handler takes the reply or nothing. A wait mask comes down with the reply, with the end of the lifetime, or when a
// later request takes the place of this one. The handler also hears further replies that nobody has asked for; with
// Ask(…).Once() it hears only the first.

namespace Modules::UI {

/// Shows the text of a server's result code.
void TellCode(u32 code, Tell tell);

/// Gives the reply to a handler, which takes it or nothing.
template <class Msg, class F>
void HandOver(const Msg& reply, const F& handler)
{
    if constexpr (std::is_invocable_v<const F&, const Msg&>)
        handler(reply);
    else
        handler();
}

/// Turns into the callback for whichever reply the request has.
template <bool isMasked, bool isChecked, class F>
struct ReplyHandler {
    Lifetime& m_life;
    F m_handle;
    Tell m_tell = Tell::Silent;
    Callback<u32> m_onRefused;
    bool m_isOnce = false;

    ReplyHandler Once() const
    {
        ReplyHandler once = *this;
        once.m_isOnce = true;
        return once;
    }

    template <class Msg>
    operator Callback<const Msg&>() const
    {
        return m_life([mask = isMasked ? Hold<WaitMask>(m_life) : nullptr, handle = m_handle, tell = m_tell,
                          onRefused = m_onRefused, isOver = m_isOnce ? std::make_shared<bool>(false) : nullptr](const Msg& msg) {
            if (mask)
                mask->End();
            if (isOver && std::exchange(*isOver, true))
                return;
            if constexpr (isChecked) {
                if (const auto code = static_cast<u32>(msg.m_nMsgCode)) {
                    TellCode(code, tell);
                    onRefused(code);
                    return;
                }
            }
            HandOver(msg, handle);
        });
    }
};

/// Raises the wait mask and calls the handler if the reply's code is 0. Any other code is told and goes to onRefused.
template <class F>
ReplyHandler<true, true, F> Ask(Lifetime& life, F onDone, Tell tell = Tell::Tip, Callback<u32> onRefused = {})
{
    return {life, std::move(onDone), tell, std::move(onRefused)};
}
template <class T, class U, class... P>
auto Ask(T* owner, void (U::*onDone)(P...), Tell tell = Tell::Tip, Callback<u32> onRefused = {})
{
    return Ask(owner->GetLife(), Callback<P...>(owner, onDone), tell, std::move(onRefused));
}

/// Works like Ask, but raises no mask.
template <class F>
ReplyHandler<false, true, F> Checked(Lifetime& life, F onDone, Tell tell = Tell::Tip, Callback<u32> onRefused = {})
{
    return {life, std::move(onDone), tell, std::move(onRefused)};
}
template <class T, class U, class... P>
auto Checked(T* owner, void (U::*onDone)(P...), Tell tell = Tell::Tip, Callback<u32> onRefused = {})
{
    return Checked(owner->GetLife(), Callback<P...>(owner, onDone), tell, std::move(onRefused));
}

/// Raises the wait mask and hands every reply to the handler, whatever its code.
template <class F>
ReplyHandler<true, false, F> Masked(Lifetime& life, F onReply)
{
    return {life, std::move(onReply)};
}
template <class T, class U, class... P>
auto Masked(T* owner, void (U::*onReply)(P...))
{
    return Masked(owner->GetLife(), Callback<P...>(owner, onReply));
}

/// Makes a handler that broadcasts the reply as it is: Masked(m_life, Relay(Str_OnChartCallRes)).
template <class Reply>
auto Relay(const Event<const Reply&>& event)
{
    return [event](const Reply& reply) { Messenger::Broadcast(event, reply); };
}

} // namespace Modules::UI
