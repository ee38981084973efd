#include "client/ui/animation/ActionRunner.h"

#include <algorithm>

#include "engine/scene/Clock.h"

namespace UIAnimation::Actions {

COMPONENT(ActionRunner)

IAction* ActionRunner::FindAction(const ActionEntry& entry) const
{
    const SceneObject* place = entry.actionPath == "." ? &Object() : Object().Child(entry.actionPath);
    int before = entry.actionIndex;
    for (std::size_t i = 0; place && i < place->Components().size(); ++i)
        if (IAction* action = dynamic_cast<IAction*>(place->Components()[i].get()); action && before-- == 0)
            return action;
    Log::Warning("'{0}' has no action at '{1}'", Object().Path(), entry.actionPath);
    return nullptr;
}

void ActionRunner::ReInitialize()
{
    status = RunnerStatus::Stop;
    numOfExecutableActionEntry = numOfFinishedActionEntry = 0;
    for (ActionEntry& entry : entries) {
        if (entry.entryType != ActionEntryType::Executable)
            continue;
        if (!entry.primaryAction && !entry.actionPath.empty())
            entry.primaryAction = FindAction(entry);
        if (!entry.primaryAction)
            continue;
        ++numOfExecutableActionEntry;
        const Callback<> onDone(this, &ActionRunner::OnExecutableActionEntryIsDone);
        entry.primaryAction->OnActionDone.Remove(onDone);      // each is counted once
        entry.primaryAction->OnActionDone.Add(onDone);
    }
}

void ActionRunner::OnDisable()
{
    if (fastforwardOnDisable && status == RunnerStatus::Play)
        FastForward();
    m_run.End();
}

// ---- What its windows ask for

bool ActionRunner::Run()
{
    if (!Object().IsActive() || entries.empty())
        return false;
    if (status == RunnerStatus::Stop) {
        m_run.End();                                           // a looping block runs on after the finished event
        numOfFinishedActionEntry = 0;
        status = RunnerStatus::Play;
        const int root = entries.front().id;
        PrepareEntry(root);
        m_run.Run(StepEntry(root));
    }
    status = RunnerStatus::Play;
    return true;
}

void ActionRunner::Pause()
{
    if (status == RunnerStatus::Play)
        status = RunnerStatus::Pause;
}

void ActionRunner::Stop()
{
    m_run.End();
    ResetRunner();
}

void ActionRunner::Abort()
{
    if (status == RunnerStatus::Stop)
        return;
    m_run.End();
    OnFinishedAllActionsEvent();
    numOfFinishedActionEntry = 0;
    status = RunnerStatus::Stop;
}

void ActionRunner::FastForward()
{
    Stop();
    if (!entries.empty())
        Each(entries.front().id, [](ActionEntry& entry) {
            if (entry.primaryAction)
                entry.primaryAction->FinalizeAction(true);
        });
}

void ActionRunner::ResetRunner()
{
    numOfFinishedActionEntry = 0;
    status = RunnerStatus::Stop;
    for (const ActionEntry& entry : entries)
        if (entry.primaryAction)
            entry.primaryAction->ResetStatus();
}

void ActionRunner::OnExecutableActionEntryIsDone()
{
    if (++numOfFinishedActionEntry != numOfExecutableActionEntry)
        return;
    numOfFinishedActionEntry = 0;
    status = RunnerStatus::Stop;
    OnFinishedAllActionsEvent();
}

// ---- The graph

ActionEntry* ActionRunner::GetEntry(int id)
{
    const auto found = std::ranges::find(entries, id, &ActionEntry::id);
    return found == entries.end() ? nullptr : &*found;
}

template <class F>
void ActionRunner::Each(int id, const F& visit)
{
    for (ActionEntry* entry = GetEntry(id); entry; entry = GetEntry(entry->nextId)) {
        visit(*entry);
        for (const int child : entry->childEntryIds)
            Each(child, visit);
    }
}

void ActionRunner::PrepareEntry(int id)
{
    const ActionEntry* entry = GetEntry(id);
    if (!entry)
        return;
    for (const int child : entry->childEntryIds)
        PrepareEntry(child);
    if (entry->primaryAction)
        entry->primaryAction->Prepare();
}

/// A chain is judged by its first and its last entry.
bool ActionRunner::IsFinished(int id)
{
    const ActionEntry* entry = GetEntry(id);
    if (!entry)
        return true;
    if (entry->entryType == ActionEntryType::ParallelBlock)
        return std::ranges::all_of(entry->childEntryIds, [this](int child) { return IsFinished(child); });
    const ActionEntry* last = entry;
    while (const ActionEntry* next = GetEntry(last->nextId))
        last = next;
    return !entry->IsPlayable() && !last->IsPlayable();
}

Task<> ActionRunner::StepEntry(int id)
{
    const ActionEntry& entry = *GetEntry(id);
    for (const int child : entry.childEntryIds)
        if (GetEntry(child))
            m_run.Run(StepEntry(child));
    while (entry.IsPlayable()) {
        entry.primaryAction->OnStep(Clock::Delta(), status == RunnerStatus::Pause);
        co_await NextFrame();
    }
    const bool isBlock = entry.entryType == ActionEntryType::ParallelBlock;
    const auto isFinished = [this, id] { return IsFinished(id); };
    if (GetEntry(entry.nextId)) {
        if (isBlock)
            co_await Until(isFinished);
        PrepareEntry(entry.nextId);
        m_run.Run(StepEntry(entry.nextId));
    }
    if (isBlock && entry.entryWrapMode == ActionEntry::ActionEntryWrapMode::Loop) {
        co_await Until(isFinished);
        co_await NextFrame();
        for (const int child : entry.childEntryIds)
            Each(child, [](const ActionEntry& below) {
                if (below.primaryAction)
                    below.primaryAction->ResetStatus();
            });
        PrepareEntry(id);
        m_run.Run(StepEntry(id));
    }
}

} // namespace UIAnimation::Actions
