/*
 * Plays the graph of an ActionEntryContainer. Initialize finds the actions and subscribes to their
 * OnActionDone, so it has to come before Run. Run starts the root; each started entry is a task of
 * m_run that starts its children, steps its action frame by frame and then starts the entry after
 * it. m_status tells a pause from a stop, and when as many actions have reported as were counted,
 * the finished event goes out.
 */
#include "client/ui/animation/ActionRunner.h"

#include "engine/scene/Clock.h"

namespace UIAnimation::Actions {

COMPONENT(ActionRunner)

void ActionRunner::Settings(Archive& archive)
{
    entryContainer.Fields(archive);
    archive.Record("description, fastforwardOnDisable", description, fastforwardOnDisable);
}

IAction* ActionRunner::FindAction(const ActionEntry& entry) const
{
    const SceneObject* place = entry.actionPath == "." ? &Object() : Object().Child(entry.actionPath);
    // Counts actions only: among an action, another component and a second action, index 1 is the
    // second action.
    int before = entry.actionIndex;
    for (std::size_t i = 0; place && i < place->Components().size(); ++i)
        if (IAction* action = dynamic_cast<IAction*>(place->Components()[i].get()); action && before-- == 0)
            return action;
    Log::Warning("'{0}' has no action at '{1}'", Object().Path(), entry.actionPath);
    return nullptr;
}

void ActionRunner::Initialize()
{
    if (!m_isInitialized)
        ReInitialize();
}

void ActionRunner::ReInitialize()
{
    m_isInitialized = true;
    PrepareRunner();
    m_numOfExecutableActionEntry = 0;
    for (auto& [id, entry] : entryContainer.EntryDict()) {
        if (entry.IsBlock())
            continue;
        if (!entry.primaryAction && !entry.actionPath.empty())
            entry.primaryAction = FindAction(entry);
        // An entry without an action is not counted; it could never report, and the finished event
        // would not come.
        if (!entry.primaryAction)
            continue;
        ++m_numOfExecutableActionEntry;
        const Callback<> onDone(this, &ActionRunner::OnExecutableActionEntryIsDone);
        entry.primaryAction->OnActionDone.Remove(onDone); // each is counted once
        entry.primaryAction->OnActionDone.Add(onDone);
    }
}

void ActionRunner::OnDisable()
{
    if (fastforwardOnDisable && m_status == RunnerStatus::Play)
        FastForward();
    m_run.End();
}

// ---- What its windows ask for

bool ActionRunner::Run()
{
    const ActionEntry* root = entryContainer.RootEntry();
    if (!Object().IsActive() || !root)
        return false;
    // Only a stopped runner starts from the root. After a pause the tasks are still running, so
    // the change of status alone resumes them.
    if (std::exchange(m_status, RunnerStatus::Play) == RunnerStatus::Stop) {
        m_run.End(); // a looping block runs on after the finished event
        m_numOfFinishedActionEntry = 0;
        PrepareEntry(root->id);
        StartEntry(root->id);
    }
    return true;
}

void ActionRunner::Pause()
{
    if (m_status == RunnerStatus::Play)
        m_status = RunnerStatus::Pause;
}

void ActionRunner::Stop()
{
    m_run.End();
    ResetRunner();
}

void ActionRunner::Abort()
{
    if (m_status == RunnerStatus::Stop)
        return;
    m_run.End();
    // Unlike Stop, this raises the finished event and does not reset the actions.
    OnFinishedAllActionsEvent();
    PrepareRunner();
}

void ActionRunner::FastForward()
{
    Stop();
    const ActionEntry* root = entryContainer.RootEntry();
    for (const int id : entryContainer.Reachable(root ? root->id : ActionEntry::kNotExistId))
        if (const ActionEntry* entry = entryContainer.GetEntry(id); entry && entry->primaryAction)
            entry->primaryAction->FinalizeAction(true);
}

void ActionRunner::PrepareRunner()
{
    m_numOfFinishedActionEntry = 0;
    m_status = RunnerStatus::Stop;
}

void ActionRunner::ResetRunner()
{
    PrepareRunner();
    for (const auto& [id, entry] : entryContainer.EntryDict())
        entry.ResetAction();
}

void ActionRunner::OnExecutableActionEntryIsDone()
{
    if (++m_numOfFinishedActionEntry != m_numOfExecutableActionEntry)
        return;
    // Back to Stop before the event, so that a handler may call Run and it starts afresh; with
    // Play still set, Run would start nothing.
    PrepareRunner();
    OnFinishedAllActionsEvent();
}

// ---- The steps

void ActionRunner::PrepareEntry(int id)
{
    const ActionEntry* entry = entryContainer.GetEntry(id);
    if (!entry)
        return;
    // Goes down into the children but not along nextId; a follower is prepared when StepEntry
    // reaches it.
    for (const int child : entry->childEntryIds)
        PrepareEntry(child);
    entry->PrepareAction();
}

void ActionRunner::StartEntry(int id)
{
    if (!entryContainer.GetEntry(id))
        return;
    m_steps[id].Stop(); // a loop may come round before all that it began is over
    m_steps[id] = m_run.Run(StepEntry(id));
}

// A looping block 1 with children 2 and 3 and nextId 4 starts 2 and 3, waits for both chains and
// starts 4; then, a frame later at the earliest, it resets all four and begins again with 2 and 3.
Task<> ActionRunner::StepEntry(int id)
{
    const ActionEntry entry = *entryContainer.GetEntry(id); // a copy: the graph may be changed while it plays
    const Life run = m_run.Token();
    const auto isFinished = [this, id] { return entryContainer.IsParallelBlockFinished(id); };
    while (true) {
        for (const int child : entry.childEntryIds) {
            StartEntry(child);
            if (run.Now() == Life::State::Gone) // its first step has stopped the runner
                co_return;
        }
        while (entry.IsPlayable()) {
            // Goes on each frame while paused too; the action learns of the pause from the flag.
            entry.primaryAction->OnStep(Clock::Delta(), m_status == RunnerStatus::Pause);
            co_await NextFrame();
        }
        if (entry.HasNext()) {
            if (entry.IsBlock())
                co_await Until(isFinished);
            PrepareEntry(entry.nextId);
            StartEntry(entry.nextId);
        }
        if (!entry.IsBlock() || entry.entryWrapMode != ActionEntry::ActionEntryWrapMode::Loop)
            co_return;
        co_await Until(isFinished);
        // Without this wait, a loop whose children are done at once could go round endlessly
        // within one frame.
        co_await NextFrame();
        for (const int reached : entryContainer.Reachable(id))
            entryContainer.GetEntry(reached)->ResetAction();
        PrepareEntry(id);
    }
}

} // namespace UIAnimation::Actions
