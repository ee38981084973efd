#pragma once
#include "client/ui/animation/IAction.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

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
    ActionEntryWrapMode entryWrapMode = ActionEntryWrapMode::Clamp;   // blocks may loop
    std::string actionPath;                                    // the object with the action, from the runner's: "." is its own
    int actionIndex = 0;                                       // which of that object's actions
    FIELDS(id, nextId, childEntryIds, entryType, entryWrapMode, actionPath, actionIndex)

    Ref<IAction> primaryAction;

    bool IsPlayable() const { return primaryAction && !primaryAction->IsDone(); }
};

/// Plays a graph of actions on the objects below it. Windows hold one to replay it: Stop, then Run.
class ActionRunner : public Component {
public:
    CLASS_ENUM(RunnerStatus, int, Stop, Play, Pause)

    std::vector<ActionEntry> entries;                          // the first one is the root
    bool fastforwardOnDisable = false;
    SETTINGS(entries, fastforwardOnDisable)

    Signal<> OnFinishedAllActionsEvent;

    RunnerStatus Status() const { return status; }
    bool Run();                                                // false: its object is not active, or there is nothing to run
    void Pause();
    void Stop();                                               // and puts back what the actions moved
    void Abort();                                              // leaves everything where it is, and counts as finished
    void FastForward();                                        // everything to its end
    void ReInitialize();                                       // other entries were put in

    void Awake() override { ReInitialize(); }
    void OnDisable() override;

private:
    IAction* FindAction(const ActionEntry& entry) const;
    ActionEntry* GetEntry(int id);
    template <class F>
    void Each(int id, const F& visit);                         // the entry, all below it and all that follow it
    void PrepareEntry(int id);
    Task<> StepEntry(int id);
    bool IsFinished(int id);
    void OnExecutableActionEntryIsDone();
    void ResetRunner();

    RunnerStatus status = RunnerStatus::Stop;
    int numOfExecutableActionEntry = 0;
    int numOfFinishedActionEntry = 0;
    Lifetime m_run;                                            // of the steps under way
};

} // namespace UIAnimation::Actions
