/*
 * Keeps two pictures of a figure's clothes: the outfit by item id, which a request edits at once,
 * and the parts on the body, which wait for loading. PutOn() makes and loads new parts; when the
 * last load has ended, those still wanted are shown and the others destroyed. SuitRules is asked
 * separately for each picture which slots a garment displaces or bares. AddDefault() and then
 * PutOnDefaults() come before the requests, since bared slots fall back on those parts.
 */
#include "client/figures/avatar/CostumeSet.h"

#include "client/assets/Loads.h"
#include "client/config/items/ItemTables.h"
#include "client/figures/avatar/CharacterInterfaces.h"
#include "client/figures/costume/SkinManager.h"
#include "client/role/look/SuitRules.h"

namespace NewPlayer {

namespace {

// A request whose item has no row displaces nothing.
bool Displaces(const DiscolorCustomData& request, ItemCloth_3rdType worn)
{
    const std::optional<ItemCloth_3rdType> wanted = SlotOfItem(request.itemId);
    return wanted && SuitRules::Displaces(*wanted, worn);
}

/// An outfit may hold a suit and what it covers. The later piece counts, as if they were put on one after the other.
void DropDisplaced(std::vector<DiscolorCustomData>& outfit)
{
    // A piece is tested only against those behind it, so of two that displace each other the last
    // one stays. A piece without a row passes through here, and PutOn() warns about it.
    for (auto piece = outfit.begin(); piece != outfit.end();) {
        const std::optional<ItemCloth_3rdType> slot = SlotOfItem(piece->itemId);
        const auto displacesIt = [&](const DiscolorCustomData& later) { return slot && Displaces(later, *slot); };
        piece = std::any_of(piece + 1, outfit.end(), displacesIt) ? outfit.erase(piece) : piece + 1;
    }
}

/// Its wearer may have owned and dyed a copy of a default garment, which has given way to the garment itself.
void Undye(PlayerCostumeBase* part)
{
    if (part)
        part->ResetDiscolor({.discolor = ItemDiscolor()});
}

PlayerCostumeBase* PartIn(const OrderedMap<ItemCloth_3rdType, PlayerCostumeBase*>& parts, ItemCloth_3rdType slot)
{
    PlayerCostumeBase* const* part = parts.Find(slot);
    return part ? *part : nullptr;
}

} // namespace

void CostumeSet::AddDefault(u32 itemId, Loads& loads)
{
    if (itemId == 0) // A model whose default is a suit has no default for the slots that it covers.
        return;
    if (!SlotOfItem(itemId))
        return Log::Warning("the default item {0} has no row; the figure goes without it", itemId);
    PlayerCostumeBase& part = loads.Add(*m_parts.emplace_back(MakeCostume({.itemId = itemId, .sexType = m_sex})));
    m_defaultClothDic.Set(part.ItemType, &part);
}

void CostumeSet::PutOnDefaults()
{
    for (const auto& [slot, part] : m_defaultClothDic) {
        Show(part);
        // This writes to the map directly and not through Record(), so listeners are not told of
        // the first defaults.
        m_originCostumeDic.Set(slot, part->ItemID);
    }
}

PlayerCostumeBase* CostumeSet::DefaultOf(Slot slot) const { return PartIn(m_defaultClothDic, slot); }

bool CostumeSet::IsDefaultCloth(Slot slot, u32 itemId) const { return DefaultOf(slot) && DefaultOf(slot)->ItemID == itemId; }

// The default that comes back may be off the body at the moment, for instance under a suit. A
// caller that needs a visible part must ask IsPutOn() as well.
PlayerCostumeBase* CostumeSet::ShownOrDefault(Slot slot) const
{
    PlayerCostumeBase* shown = PartIn(m_currentCostumeDic, slot);
    return shown ? shown : DefaultOf(slot);
}

PlayerCostumeBase* CostumeSet::Requested(Slot slot) const
{
    const u32* itemId = m_originCostumeDic.Find(slot);
    if (!itemId)
        return nullptr;
    // An item may be requested again while its first part is still loading. Two parts then share
    // the id, and the search from the back finds the newer one. The older one fails the test in
    // OnLoadOneCostumeComplete() and is dropped.
    const auto newest = std::find_if(m_parts.rbegin(), m_parts.rend(), [&](const auto& part) { return part->ItemID == *itemId; });
    return newest == m_parts.rend() ? nullptr : newest->get();
}

float CostumeSet::Progress() const
{
    float sum = 0;
    for (const PlayerCostumeBase* part : m_loadCostumeList)
        sum += part->Progress();
    // An empty list counts as 1, which also avoids dividing by zero. Two parts at 1 and 0.5 give
    // 0.75.
    return IsDone() ? 1 : sum / static_cast<float>(m_loadCostumeList.size());
}

// ---- The logical outfit

void CostumeSet::Record(Slot slot, std::optional<u32> itemId)
{
    if (const u32* worn = m_originCostumeDic.Find(slot)) {
        // The id is copied because the pointer leads into the entry that is removed next. The
        // entry goes before the signal, so a listener finds the slot empty.
        const u32 left = *worn;
        m_originCostumeDic.Remove(slot);
        m_onOutfitChanged(left, false);
    }
    if (itemId) {
        m_originCostumeDic.Set(slot, *itemId);
        m_onOutfitChanged(*itemId, true);
    }
}

void CostumeSet::RecordDefault(Slot slot)
{
    Undye(DefaultOf(slot));
    // A slot without a default is left empty.
    Record(slot, DefaultOf(slot) ? std::optional(DefaultOf(slot)->ItemID) : std::nullopt);
}

void CostumeSet::ChangeCostumeData(Slot slot, u32 itemId)
{
    // The rules are asked once, before the map changes. Displaced items leave first, defaults
    // return to the bared slots, and the new item enters last; listeners hear of the changes in
    // that order.
    const SuitRules::Change change = SuitRules::WearOver(m_originCostumeDic, slot);
    for (const Slot displaced : change.m_takenOff)
        Record(displaced, std::nullopt);
    for (const Slot bared : change.m_bared)
        RecordDefault(bared);
    Record(slot, itemId);
}

// ---- Requests

void CostumeSet::PutOn(const Requests& requests)
{
    std::vector<Ref<PlayerCostumeBase>> added;
    for (DiscolorCustomData request : requests) {
        const std::optional<Slot> slot = SlotOfItem(request.itemId);
        if (!slot) {
            Log::Warning("the item {0} has no row; the figure goes without it", request.itemId);
            continue;
        }
        ChangeCostumeData(*slot, request.itemId);
        request.sexType = m_sex;
        // A default part is already there, so it goes on now and never joins the loading list.
        if (IsDefaultCloth(*slot, request.itemId)) {
            DefaultOf(*slot)->ResetDiscolor(request); // A player may own and dye a copy of a default garment.
            PutOnOneCostume(*DefaultOf(*slot));
        } else {
            m_loadCostumeList.push_back(m_parts.emplace_back(MakeCostume(request)).get());
            added.emplace_back(m_loadCostumeList.back());
        }
    }
    for (const Ref<PlayerCostumeBase>& part : added) // The batch is complete before a load can report.
        if (part)
            part->BeginLoad({this, &CostumeSet::OnLoadOneCostumeComplete});
}

void CostumeSet::PutOff(Slot slot)
{
    // The outfit and the body are treated apart, because they may differ while parts load. A
    // default that is worn stays on and only loses its dye.
    if (const u32* worn = m_originCostumeDic.Find(slot); worn && !IsDefaultCloth(slot, *worn)) {
        Record(slot, std::nullopt);
        for (const Slot bared : SuitRules::Covered(slot))
            RecordDefault(bared);
    } else if (worn) {
        Undye(DefaultOf(slot));
    }
    // This concerns what is visible now. A part that is still loading for the slot is left alone
    // here: it is no longer the requested one, so it is dropped when its batch ends.
    if (const PlayerCostumeBase* shown = PartIn(m_currentCostumeDic, slot); shown && shown != DefaultOf(slot)) {
        Unshow(slot);
        for (const Slot bared : SuitRules::Covered(slot))
            Show(DefaultOf(bared));
        RefreshSkinAndDecals();
    }
}

void CostumeSet::PutOffAll() { ChangeAll({}, false); }

// Say 10, 20 and 30 are worn and the target is 20 and 31, where 31 displaces 30. Then 20 stays and
// 10 is put off at once, while 30 is left to PutOn() and so remains visible until 31 has loaded.
void CostumeSet::ChangeAll(Requests target, bool redye)
{
    DropDisplaced(target);
    std::vector<Slot> unwanted;
    for (const auto& [slot, itemId] : m_originCostumeDic) {
        const auto displacesIt = [worn = slot](const DiscolorCustomData& request) { return Displaces(request, worn); };
        if (const auto kept = std::ranges::find(target, itemId, &DiscolorCustomData::itemId); kept != target.end()) {
            if (PlayerCostumeBase* part = redye ? Requested(slot) : nullptr)
                part->ResetDiscolor(*kept);
            target.erase(kept);
        } else if (std::ranges::none_of(target, displacesIt)) {
            // The slots are collected first, because PutOff() edits the map that this loop walks.
            unwanted.push_back(slot);
        }
    }
    for (const Slot slot : unwanted)
        PutOff(slot);
    PutOn(target);
}

void CostumeSet::Clear()
{
    m_life.End();
    // The maps and the list hold plain pointers to the parts, so they are emptied before the parts
    // go. Listeners are not told that the outfit has ended.
    m_currentCostumeDic.Clear();
    m_loadCostumeList.clear();
    m_defaultClothDic.Clear();
    m_originCostumeDic.Clear();
    while (!m_parts.empty())
        Drop(*m_parts.back());
}

// ---- The shown parts

void CostumeSet::OnLoadOneCostumeComplete()
{
    // Each load reports here, but nothing is shown until all in the list have ended. A request
    // made meanwhile joins the same list and so holds back the earlier parts too.
    if (!m_wearer.gameObject || !std::ranges::all_of(m_loadCostumeList, &PlayerCostumeBase::IsLoadComplete))
        return;
    // The list is emptied first, so that a request made while these parts go on starts a batch of
    // its own.
    for (PlayerCostumeBase* part : std::exchange(m_loadCostumeList, {})) {
        if (Requested(part->ItemType) == part)
            PutOnOneCostume(*part);
        else
            Drop(*part); // It was taken off or replaced while it loaded.
    }
    // A part that was dropped here displaced nothing, so the defaults that it freed in the logical outfit are not shown yet.
    for (const auto& [slot, part] : m_defaultClothDic)
        if (Requested(slot) == part && !part->IsPutOn())
            PutOnOneCostume(*part);
}

void CostumeSet::PutOnOneCostume(PlayerCostumeBase& part)
{
    // The rules look at the shown parts here, since the outfit may already have moved on.
    const SuitRules::Change change = SuitRules::WearOver(m_currentCostumeDic, part.ItemType);
    for (const Slot displaced : change.m_takenOff)
        Unshow(displaced);
    for (const Slot bared : change.m_bared)
        Show(DefaultOf(bared));
    Show(&part);
    if (part.CostumeType == eCostumeType::Cloth)
        RefreshSkinAndDecals();
    else if (part.CostumeType == eCostumeType::Equip)
        m_wearer.Skin().ReApply();
}

void CostumeSet::Show(PlayerCostumeBase* part)
{
    if (!part)
        return;
    m_currentCostumeDic.Set(part->ItemType, part);
    // A mount appears when its owner rides it, which may have begun while it loaded.
    if (part->CostumeType != eCostumeType::Vehicle || part->IsPutOn())
        part->PutOn(m_wearer);
}

void CostumeSet::Unshow(Slot slot)
{
    // The slot must hold a shown part, as the pointer is used unchecked. A default outlives this
    // and can be shown again; another part is destroyed.
    PlayerCostumeBase* part = PartIn(m_currentCostumeDic, slot);
    if (part->IsPutOn())
        part->PutOff();
    m_currentCostumeDic.Remove(slot);
    if (part != DefaultOf(slot))
        Drop(*part);
}

void CostumeSet::Drop(PlayerCostumeBase& part)
{
    part.Destroy();
    // The part must be one of m_parts, as the result of the search is not checked.
    const auto found = std::ranges::find(m_parts, &part, &Own<PlayerCostumeBase>::get);
    Own<PlayerCostumeBase> dropped = std::move(*found);
    m_parts.erase(found);
    Retire(std::move(dropped)); // Its own load may be what has called us.
}

void CostumeSet::RefreshSkinAndDecals()
{
    m_wearer.Skin().ReApply();
    for (const auto& [slot, part] : m_currentCostumeDic)
        part->RefreshDecals();
}

} // namespace NewPlayer
