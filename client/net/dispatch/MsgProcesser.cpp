#include "client/net/dispatch/MsgProcesser.h"

#include "client/net/dispatch/MsgMap.h"
#include "client/protocol/wire/CTrace.h"

namespace GMClient::Network {

FamilyProcesser::FamilyProcesser(std::string_view name, u8 family, std::initializer_list<Entry> slots)
    : m_name(name), m_family(family), m_slots(slots)
{
    std::ranges::stable_sort(m_slots, {}, &Entry::m_type);
}

void FamilyProcesser::RegMsgConstruct(MsgMap& msgMap)
{
    for (const Entry& entry : m_slots)
        msgMap.AddMsgConstructer(entry.m_type, entry.m_create);
}

void FamilyProcesser::DispatchMsg(const GameMsgBase& msg)
{
    auto at = std::ranges::lower_bound(m_slots, msg.Type(), {}, &Entry::m_type);
    if (at == m_slots.end() || at->m_type != msg.Type())
        return Ignore(msg);
    for (; at != m_slots.end() && at->m_type == msg.Type(); ++at)
        at->m_call(at->m_slot, msg);
}

void* FamilyProcesser::SlotOf(GameMsgType type)
{
    const auto at = std::ranges::find(m_slots, type, &Entry::m_type);
    return at == m_slots.end() ? nullptr : const_cast<void*>(at->m_slot);
}

void FamilyProcesser::Ignore(const GameMsgBase& msg)
{
    CTrace::Singleton().warn("{2} ingore msg, msg type = {0}, msg id = {1}", msg.Type(), msg.MsgId(), m_name);
}

} // namespace GMClient::Network
