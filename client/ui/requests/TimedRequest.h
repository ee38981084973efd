#pragma once
#include "client/ui/requests/Ask.h"

namespace Modules::UI {

/// A masked request that gives up after ten seconds: the mask comes down, a tip says so, and a later reply is ignored.
/// Only the newest request counts. One that is Unasked has neither mask nor tip.
///
///   client.SendMsg_Perform_GetAssisted(m_request.Await(Callback<const Reply&>(this, &Wnd::OnReply)));
class TimedRequest : public Owner {
public:
    static constexpr float kPatience = 10;

    template <class Reply>
    Callback<const Reply&> Await(Callback<const Reply&> onReply)
    {
        Begin();
        return Masked(m_life, [this, onReply](const Reply& reply) {
            m_timer.End();
            onReply(reply);
        });
    }
    void Cancel();

private:
    void Begin();

    Lifetime m_timer;
};

} // namespace Modules::UI
