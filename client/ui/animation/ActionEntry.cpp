/*
 * Keeps the graph that an action runner plays, and edits it. Entries sit in a map by id and point
 * to each other by id, -1 for none. nextId and childEntryIds go through the archive; parentId and
 * prevId are derived from them by LinkBack afterwards, and edits have to keep both directions in
 * step. Since LinkBack leaves at most one way to an entry, and none to the root, the walks from
 * the root come to an end.
 */
#include "client/ui/animation/ActionEntry.h"

#include <algorithm>

namespace UIAnimation::Actions {

constexpr int kNone = ActionEntry::kNotExistId;

// ---- ActionEntry

void ActionEntry::SetPrimaryAction(IAction* action)
{
    if (IsBlock())
        throw std::logic_error("Trying to set PrimaryAction to non-Executable entry");
    primaryAction = action;
}

void ActionEntry::AddChildId(int child)
{
    if (std::ranges::count(childEntryIds, child) > 0)
        Log::Error("Entry with id: {0} already contained", child);
    childEntryIds.push_back(child);
}

void ActionEntry::ResetAction() const
{
    if (primaryAction)
        primaryAction->ResetStatus();
}

void ActionEntry::PrepareAction() const
{
    if (primaryAction)
        primaryAction->Prepare();
}

// ---- Reading the graph

void ActionEntryContainer::Fields(Archive& archive)
{
    std::vector<ActionEntry> entries;
    for (const auto& [id, entry] : m_entryDict)
        entries.push_back(entry);
    archive.Record("rootId, entries", rootId, entries);
    std::erase_if(m_entryDict, [&](const auto& old) { return std::ranges::count(entries, old.first, &ActionEntry::id) == 0; });
    for (ActionEntry& entry : entries) {
        // Stays one above the highest id: 0, 3 and 5 give 6.
        m_latestId = std::max(m_latestId, entry.id + 1);
        entry.parentId = entry.prevId = kNone;
        m_entryDict[entry.id] = std::move(entry);
    }
    LinkBack();
}

void ActionEntryContainer::LinkBack()
{
    // The first claim wins, in ascending order of ids and with children before nextId. If 1 and 2
    // both lead on to 5, entry 1 keeps it and the nextId of 2 becomes -1. A link to an id that
    // does not exist is left as it is.
    const auto claim = [this](const ActionEntry& from, int id, int ActionEntry::*back) {
        ActionEntry* to = GetEntry(id);
        if (to && (id == rootId || to->HasPrev() || to->HasParent())) {
            Log::Error("entry {0} of an action runner leads to entry {1}, which has its place already: cut", from.id, id);
            return false;
        }
        if (to)
            to->*back = from.id;
        return true;
    };
    for (auto& place : m_entryDict) {
        ActionEntry& entry = place.second;
        std::erase_if(entry.childEntryIds, [&](int child) { return !claim(entry, child, &ActionEntry::parentId); });
        if (!claim(entry, entry.nextId, &ActionEntry::prevId))
            entry.nextId = kNone;
    }
}

ActionEntry* ActionEntryContainer::GetEntry(int id)
{
    const auto found = m_entryDict.find(id);
    return found == m_entryDict.end() ? nullptr : &found->second;
}

ActionEntry* ActionEntryContainer::RootEntry()
{
    if (m_entryDict.empty())
        ResetIds();
    return GetEntry(rootId);
}

bool ActionEntryContainer::IsParallelBlockFinished(int id)
{
    const ActionEntry* entry = GetEntry(id);
    if (!entry)
        return true;
    if (entry->IsBlock())
        return std::ranges::all_of(entry->childEntryIds, [this](int child) { return IsParallelBlockFinished(child); });
    // Only both ends are asked: in a chain 1, 2, 3 it is unfinished while 1 or 3 can still play; 2
    // is not looked at.
    const ActionEntry* last = entry;
    while (const ActionEntry* next = GetEntry(last->nextId))
        last = next;
    return !entry->IsPlayable() && !last->IsPlayable();
}

// Depth first: block 1 with children 2 and 3, where 5 follows 2 and 4 follows the block, gives 1,
// 2, 5, 3, 4. An unknown id gives an empty list.
std::vector<int> ActionEntryContainer::Reachable(int id)
{
    std::vector<int> ids;
    for (const ActionEntry* entry = GetEntry(id); entry; entry = GetEntry(entry->nextId)) {
        ids.push_back(entry->id);
        for (const int child : entry->childEntryIds)
            std::ranges::copy(Reachable(child), std::back_inserter(ids));
    }
    return ids;
}

// ---- Changing it

void ActionEntryContainer::ResetIds()
{
    rootId = 0;
    m_latestId = kNone;
}

ActionEntry& ActionEntryContainer::AddEntry(ActionEntry entry)
{
    entry.id = LatestId();
    while (m_entryDict.contains(entry.id)) // after the root was removed, the ids count from it again
        ++entry.id;
    m_latestId = entry.id + 1;
    return m_entryDict.emplace(entry.id, std::move(entry)).first->second;
}

ActionEntry& ActionEntryContainer::InsertChildEntryTo(ActionEntry childEntry, ActionEntry& parentEntry)
{
    if (!parentEntry.IsBlock())
        throw std::logic_error("Trying to insert child entry into non-ParallelBlock parent entry");
    ActionEntry& child = AddEntry(std::move(childEntry));
    child.parentId = parentEntry.id;
    parentEntry.AddChildId(child.id);
    return child;
}

ActionEntry& ActionEntryContainer::AppendEntryTo(ActionEntry nextEntry, ActionEntry& thisEntry)
{
    ActionEntry& next = AddEntry(std::move(nextEntry));
    // Replaces the follower and does not insert before it: the earlier one stays in the map, but
    // thisEntry no longer leads to it.
    if (ActionEntry* earlier = GetEntry(thisEntry.nextId))
        earlier->prevId = kNone;
    thisEntry.nextId = next.id;
    next.prevId = thisEntry.id;
    return next;
}

void ActionEntryContainer::RemoveEntry(ActionEntry& entry)
{
    for (const int child : entry.childEntryIds)
        for (const int below : Reachable(child))
            m_entryDict.erase(below);
    ActionEntry* next = GetEntry(entry.nextId);
    if (next) {
        next->prevId = entry.prevId;
        next->parentId = entry.parentId;
    }
    // With a follower the root moves on to it. Without one the old id is offered again: after root
    // 0 is removed, the next entry added gets 0 and is the root.
    if (entry.id == rootId && next)
        rootId = next->id;
    else if (entry.id == rootId)
        m_latestId = entry.id;
    if (ActionEntry* previous = GetEntry(entry.prevId))
        previous->nextId = entry.nextId;
    if (ActionEntry* parent = GetEntry(entry.parentId)) {
        // The follower goes to the end of the children: [2, 3] without 2, which 5 followed,
        // becomes [3, 5].
        parent->RemoveChildId(entry.id);
        if (next)
            parent->AddChildId(next->id);
    }
    // Copied because entry is a reference into the node that erase destroys.
    const int id = entry.id;
    m_entryDict.erase(id);
}

void ActionEntryContainer::RemoveAllEntries()
{
    m_entryDict.clear();
    ResetIds();
}

} // namespace UIAnimation::Actions
