/*
 * Starts and cancels the time limit of a masked request, with one lifetime for the timer and
 * another for the reply.
 */
#include "client/ui/requests/TimedRequest.h"

#include "client/core/helpers/Unasked.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

void TimedRequest::Begin()
{
    // This ends both lifetimes, so it must come before the new timer and the new reply handler are
    // tied to them.
    Cancel();
    // Whether the request is unasked is noted now, because that may have changed when the timer
    // fires.
    After(kPatience, m_timer([this, isAsked = !Unasked::IsNow()] {
        m_life.End();
        TellKey("Request_NoAnswer", isAsked ? Tell::Tip : Tell::Silent);
    }));
}

void TimedRequest::Cancel()
{
    m_timer.End();
    m_life.End();
}

} // namespace Modules::UI
