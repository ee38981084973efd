#pragma once
#include <map>

#include "client/ui/animation/IAction.h"

namespace UIAnimation::Actions {

ENUM(ActionEntryType, int, Executable, ParallelBlock)

/// A step of a runner's graph: one action, or a block whose children run side by side. Entries follow one another by
/// their nextId; only the first entry of a chain stands among a block's children.
struct ActionEntry {
    CLASS_ENUM(ActionEntryWrapMode, int, Clamp, Loop)
    static constexpr int kNotExistId = -1;

    int id = 0;
    int nextId = kNotExistId;
    std::vector<int> childEntryIds;
    ActionEntryType entryType = ActionEntryType::Executable;
    ActionEntryWrapMode entryWrapMode = ActionEntryWrapMode::Clamp; // blocks may loop
    std::string actionPath; // the object with the action, from the runner's: "." is its own
    int actionIndex = 0; // which of that object's actions
    FIELDS(id, nextId, childEntryIds, entryType, entryWrapMode, actionPath, actionIndex)

    int parentId = kNotExistId, prevId = kNotExistId; // they follow from the others: templates leave them out
    Ref<IAction> primaryAction;

    bool IsBlock() const { return entryType == ActionEntryType::ParallelBlock; }
    bool HasParent() const { return parentId != kNotExistId; }
    bool HasNext() const { return nextId != kNotExistId; }
    bool HasPrev() const { return prevId != kNotExistId; }
    bool HasChild() const { return IsBlock() && !childEntryIds.empty(); }
    bool IsPlayable() const { return primaryAction && !primaryAction->IsDone(); }

    void SetPrimaryAction(IAction* action); // an error for a block
    void AddChildId(int child);
    void RemoveChildId(int child) { std::erase(childEntryIds, child); }
    void ResetAction() const;
    void PrepareAction() const;
};

/// The graph of a runner. An entry stays where it is until it is removed.
class ActionEntryContainer {
public:
    /// "rootId" and the list "entries". A link that would lead to an entry a second time is cut, with a line in the log.
    void Fields(Archive& archive);

    std::map<int, ActionEntry>& EntryDict() { return m_entryDict; }
    ActionEntry* GetEntry(int id);
    ActionEntry* RootEntry();
    int LatestId() const { return m_latestId < 0 ? rootId : m_latestId; } // the next added entry's
    void ResetIds();

    // These return the entry as it is stored in the graph, with its id.
    ActionEntry& AddEntry(ActionEntry entry); // the first one is the root
    ActionEntry& InsertChildEntryTo(ActionEntry childEntry, ActionEntry& parentEntry);
    ActionEntry& AppendEntryTo(ActionEntry nextEntry, ActionEntry& thisEntry);

    void RemoveEntry(ActionEntry& entry); // with all below it; what follows it takes its place
    void RemoveAllEntries();

    /// Of a block: all its chains are. A chain is judged by its first and its last entry.
    bool IsParallelBlockFinished(int id);
    /// The entry, all below it and all that follow it.
    std::vector<int> Reachable(int id);

private:
    void LinkBack();

    int rootId = 0;
    int m_latestId = ActionEntry::kNotExistId;
    std::map<int, ActionEntry> m_entryDict;
};

} // namespace UIAnimation::Actions
