/*
 * Raises and lowers the two touch masks through UIMessageMgr on behalf of their tokens. A wait
 * token remembers the round in which it was made. The tokens of the empty mask stand in one shared
 * list, whose newest entry decides what a tap does.
 */
#include "client/ui/requests/Masks.h"

#include "client/core/helpers/Unasked.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/base/Singleton.h"

namespace Modules::UI {

namespace {

struct HeldEmptyMasks {
    std::vector<const EmptyMask*> m_tokens; // The newest is the last.
};

} // namespace

WaitMask::WaitMask() : m_round(UIMessageMgr::MsgWaitRound()), m_isUp(!Unasked::IsNow())
{
    if (m_isUp)
        UIMessageMgr::ShowMsgWait(true);
}

void WaitMask::End()
{
    // The exchange lets only the first call through, since the destructor calls End() again. A
    // token from an earlier round hides nothing, so it cannot take down a mask of the current one.
    if (std::exchange(m_isUp, false) && m_round == UIMessageMgr::MsgWaitRound())
        UIMessageMgr::ShowMsgWait(false);
}

EmptyMask::EmptyMask(Callback<> onTap) : m_onTap(std::move(onTap))
{
    Single<HeldEmptyMasks>().m_tokens.push_back(this);
    UIMessageMgr::ShowMsgEmptyMask(true, m_onTap);
}

void EmptyMask::End()
{
    std::vector<const EmptyMask*>& tokens = Single<HeldEmptyMasks>().m_tokens;
    // With tokens A and then B, ending B brings back A's action, while ending A first keeps B's. A
    // second call finds nothing to erase and leaves the mask alone.
    if (std::erase(tokens, this) > 0)
        UIMessageMgr::ShowMsgEmptyMask(!tokens.empty(), tokens.empty() ? Callback<>() : tokens.back()->m_onTap);
}

} // namespace Modules::UI
