#include "client/ui/requests/TimedRequest.h"

#include "engine/scene/Loop.h"

namespace Modules::UI {

void TimedRequest::Begin()
{
    Cancel();
    After(kPatience, m_timer([this] {
        m_life.End();
        TellKey("Request_NoAnswer", Tell::Tip);
    }));
}

void TimedRequest::Cancel()
{
    m_timer.End();
    m_life.End();
}

} // namespace Modules::UI
