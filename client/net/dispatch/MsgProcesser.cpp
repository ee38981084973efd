/*
 * Registers message families and routes each decoded message to the callbacks that wait for it.
 * Families join a shared list, sorted by number, as they are constructed, and each keeps its
 * messages sorted by id. A FamilyProcesser holds two slots for each message, matched by index, so
 * the family's messages must not change once its processer exists.
 */
#include "client/net/dispatch/MsgProcesser.h"

#include "client/core/app/AppHooks.h"
#include "client/core/helpers/Unasked.h"
#include "client/net/CGameClient.h"
#include "client/net/dispatch/MsgMap.h"
#include "client/protocol/wire/CTrace.h"

namespace GMClient::Network {

void MsgSlot::CallScript(const GameMsgBase& msg) const { m_script(msg); }

static std::vector<const MsgFamily*>& Families()
{
    // Created on first use, because families are static objects of several .cpp files and their
    // order of construction is not fixed.
    static std::vector<const MsgFamily*> families;
    return families;
}

std::string_view EnumText(GameMsgType)
{
    // Joined once, at the first call; a family registered after that would be missing from the
    // text.
    static const std::string text = [] {
        std::string joined;
        for (const MsgFamily* family : Families())
            joined.append(family->m_ids).append(",");
        return joined;
    }();
    return text;
}

const std::vector<const MsgFamily*>& MsgFamily::All() { return Families(); }

// The number is the high byte of the first id in the enumeration, so 0x0512 gives 5. The text must
// therefore name at least one id.
MsgFamily::MsgFamily(std::string_view name, std::string_view ids, Make make)
    : m_name(name), m_ids(ids), m_number(static_cast<u8>(EnumTable(ids).Entries().front().m_value >> 8)), m_make(make)
{
    std::vector<const MsgFamily*>& all = Families();
    all.insert(std::ranges::upper_bound(all, m_number, {}, &MsgFamily::m_number), this);
}

/// Several operations may hear one message, also one of another family.
void MsgFamily::Add(const Heard& heard)
{
    // A message of another family may be named in this catalogue, but only the family with its
    // number creates and dispatches it.
    if (static_cast<u16>(heard.m_type) >> 8 != m_number)
        return;
    const auto at = std::ranges::lower_bound(m_messages, heard.m_type, {}, &Heard::m_type);
    if (at == m_messages.end() || at->m_type != heard.m_type)
        m_messages.insert(at, heard);
    else
        at->m_isPush |= heard.m_isPush;
}

const MsgFamily::Heard* MsgFamily::Find(GameMsgType type) const
{
    const auto at = std::ranges::lower_bound(m_messages, type, {}, &Heard::m_type);
    return at != m_messages.end() && at->m_type == type ? &*at : nullptr;
}

void MsgFamily::Send(GameMsgBase* msg) { CGameClient::Singleton().Send(std::unique_ptr<GameMsgBase>(msg)); }

void MsgFamily::ForgetPushes() const
{
    // Only the first slot is emptied; a callback in the second, beside it, stays until ForgetAll.
    for (const Heard& heard : m_messages)
        if (heard.m_isPush)
            CGameClient::Singleton().SlotsOf(heard.m_type)[0] = {};
}

void MsgFamily::ForgetAll() const
{
    for (const Heard& heard : m_messages)
        std::fill_n(CGameClient::Singleton().SlotsOf(heard.m_type), 2, MsgSlot());
}

void FamilyProcesser::RegMsgConstruct(MsgMap& msgMap)
{
    for (const MsgFamily::Heard& heard : m_family.m_messages)
        msgMap.AddMsgConstructer(heard.m_type, heard.m_create);
}

void FamilyProcesser::DispatchMsg(const GameMsgBase& msg)
{
    const MsgFamily::Heard* heard = m_family.Find(msg.Type());
    if (!heard)
        return Ignore(msg);
    const std::array<MsgSlot, 2>& slots = m_slots[static_cast<std::size_t>(heard - m_family.m_messages.data())];
    const auto call = [&] {
        for (const MsgSlot& slot : slots)
            heard->m_call(slot, msg);
    };
    // Lives until the end of the dispatch, so it spans the callbacks too. A push sets it unless
    // its family is number 0, any other message only if its first slot was filled unasked, and
    // neither while AppHooks reports waiting.
    std::optional<Unasked> unasked;
    // The client's own messages belong to what the player is doing. So may whatever comes while she waits for something.
    if ((heard->m_isPush ? m_family.m_number != 0 : slots[0].IsUnasked()) && !AppHooks::IsWaiting())
        unasked.emplace();
    // With a refusal the callbacks are not run here but handed to AppHooks together with the key
    // of its text.
    if (const std::string refusal = heard->m_refusal(msg); !refusal.empty())
        AppHooks::HandleRefusal(refusal, call);
    else
        call();
}

MsgSlot* FamilyProcesser::SlotsOf(GameMsgType type)
{
    const MsgFamily::Heard* heard = m_family.Find(type);
    return heard ? m_slots[static_cast<std::size_t>(heard - m_family.m_messages.data())].data() : nullptr;
}

void FamilyProcesser::Ignore(const GameMsgBase& msg)
{
    CTrace::Singleton().warn("{2} ingore msg, msg type = {0}, msg id = {1}", msg.Type(), msg.MsgId(), m_family.m_name);
}

} // namespace GMClient::Network
