/*
 * Keeps the local player's rings and ring effects, what is worn, and the star counts of both
 * partners. InitRingDic fills it all from a sync, and the config tables supply the rings that the
 * player lacks. Later calls mostly change single entries in place, so holders of a shared entry
 * see the change, but BuildEffects replaces every effect entry. The worn ids and the isUse flags
 * describe the same thing twice and must move together.
 */
#include "client/social/couples/rings/RingManager.h"

#include "client/social/couples/ClientCouple.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

namespace ClientData {

namespace {

template <class T>
Shared<T> Entry(const OrderedMap<u32, Shared<T>>& entries, u32 id)
{
    // An id without an entry gives null, so callers need one check both for nothing worn and for
    // an unknown id.
    const Shared<T>* entry = entries.Find(id);
    return entry ? *entry : nullptr;
}

} // namespace

std::string Ring::ToSting() const
{
    // The level printed here is the ring's id.
    return Format("ringId:{0}    level:{1}    star:{2}    isOpen:{3}    isUse:{4}    maxStar:{5}", data->f_IndexID,
        data->f_RingID, data->f_RingStar, isOpen, isUse, maxStar);
}

std::string RingEffect::ToSting() const
{
    return Format("effectId:{0}    name:{1}    isOpen:{2}    isUse:{3}", data->f_EffectID, data->f_EffectName(), isOpen, isUse);
}

Shared<Ring> RingManager::usedRing() const { return Entry(m_ringDic, m_currentUsedLevel); }
Shared<RingEffect> RingManager::GetUsedRingEffect() const { return Entry(m_effectDic, m_currentUsedEffectId); }

u16 RingManager::GetUsedRingIndex() const
{
    const Shared<Ring> ring = usedRing();
    return ring ? ring->data->f_IndexID : u16(0);
}

void RingManager::InitRingDic(u16 ringIndex, u8 effectId, u16 coupleStar, const std::vector<u16>& owned)
{
    *this = {};
    m_coupleRingStar = coupleStar;
    for (const u16 index : owned) {
        const Row<Item_t_marry_ring> row = Config_t_marry_ring::Singleton().GetConfig(index);
        if (!row) {
            Log::Error("ringId  {0}  getError", index);
            continue;
        }
        // The worn ring arrives as an index but is kept by ring id, so it stays worn when a raise
        // moves it to another index.
        const bool isWorn = index == ringIndex;
        if (isWorn)
            m_currentUsedLevel = row->f_RingID;
        m_ringDic.Set(row->f_RingID, MakeShared<Ring>(true, isWorn, row));
        m_mineRingStar += row->f_RingStar;
        m_keepGemNum = row->f_GemOfMaintain;
    }
    // Must follow the loop, because it fills only the gaps that the owned rings leave, and then
    // sets maxStar on owned and missing rings alike.
    AddMissingRings();
    // BuildEffects reads this id and both star counts, so all of them are set before it runs.
    m_currentUsedEffectId = effectId;
    BuildEffects();
}

/// A ring that the player lacks stands at its first star.
void RingManager::AddMissingRings()
{
    const auto& rows = Config_t_marry_ring::Singleton().Array;
    if (rows.empty())
        Log::Error("no ring list");
    for (const Item_t_marry_ring& row : rows) {
        // The first row met for a missing ring stands for it, so the table must list the lowest
        // star first. With rows for stars 1, 2 and 3, the entry keeps star 1 while maxStar climbs
        // to 3.
        if (!m_ringDic.Contains(row.f_RingID))
            m_ringDic.Set(row.f_RingID, MakeShared<Ring>(false, false, Row<Item_t_marry_ring>(&row)));
        u32& top = m_ringDic.At(row.f_RingID)->maxStar;
        top = std::max(top, row.f_RingStar);
    }
}

void RingManager::BuildEffects()
{
    m_effectDic = {};
    for (const Item_t_marry_ring_effect& row : Config_t_marry_ring_effect::Singleton().Array) {
        const bool isOpen = ringStarSum() >= row.f_RequirementsForActivation;
        m_effectDic.Set(row.f_EffectID, MakeShared<RingEffect>(isOpen, isOpen && row.f_EffectID == m_currentUsedEffectId,
                                            Row<Item_t_marry_ring_effect>(&row)));
    }
}

void RingManager::StarLevelUp(u32 ringId)
{
    const Shared<Ring> ring = Entry(m_ringDic, ringId);
    const Row<Item_t_marry_ring> next =
        ring ? Config_t_marry_ring::Singleton().GetConfig(ring->data->f_IndexID + 1) : Row<Item_t_marry_ring>();
    // At the top star the next index belongs to another ring or to none, and nothing changes.
    if (!next || next->f_RingID != ringId)
        return;
    ++m_mineRingStar;
    ring->data = next;
    if (const Shared<Ring> following = Entry(m_ringDic, ringId + 1); following && next->f_RingStar == ring->maxStar)
        following->isOpen = true;
    const auto effects = m_effectDic; // A listener may cause a rebuild.
    for (const auto& [id, effect] : effects) {
        // With 4 own stars and 5 of the partner's, an effect that needs 10 stays shut; one more
        // star makes 10 and opens it. Open effects are passed over, so none is announced again.
        if (effect->isOpen || ringStarSum() < effect->data->f_RequirementsForActivation)
            continue;
        effect->isOpen = true;
        Modules::UI::UIMessageMgr::ShowMessageTips(Localization::Get("解锁了新的戒指特效:") + effect->data->f_EffectName());
        Messenger::Broadcast(ClientCouple::str_OpenNewRingEffectRes, id);
    }
}

void RingManager::UseRing(u32 ringId)
{
    if (m_ringDic.empty())
        return;
    // The old ring loses its mark before the id changes, since usedRing finds it by that id.
    if (const Shared<Ring> worn = usedRing())
        worn->isUse = false;
    m_currentUsedLevel = ringId;
    if (const Shared<Ring> ring = usedRing())
        ring->isUse = true;
}

void RingManager::UseEffect(u32 id)
{
    if (m_effectDic.empty())
        return;
    if (const Shared<RingEffect> worn = GetUsedRingEffect())
        worn->isUse = false;
    m_currentUsedEffectId = id;
    if (const Shared<RingEffect> effect = GetUsedRingEffect())
        effect->isUse = true;
}

void RingManager::SetCoupleRingStar(u32 star)
{
    m_coupleRingStar = star;
    // The sum can fall as well as rise, so effects may close here too.
    BuildEffects();
}

void RingManager::Clean()
{
    UseRing(0);
    UseEffect(0);
}

void RingManager::Reset()
{
    m_ringDic = {};
    m_currentUsedLevel = m_currentUsedEffectId = 0;
    AddMissingRings();
    if (!m_ringDic.empty()) {
        // The dictionary was emptied above, so its first entry is the ring of the table's first
        // row.
        Ring& first = *m_ringDic.begin()->second;
        first.isOpen = true;
        m_mineRingStar = first.data->f_RingStar;
    }
    BuildEffects();
}

} // namespace ClientData
