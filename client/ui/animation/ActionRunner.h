#pragma once
#include "client/ui/animation/ActionEntry.h"
#include "engine/base/Task.h"
#include "engine/scene/SceneObject.h"

namespace UIAnimation::Actions {

/// Plays a graph of actions on the objects below it. Windows hold one to replay it: Stop, then Run.
class ActionRunner : public Component {
public:
    CLASS_ENUM(RunnerStatus, int, Stop, Play, Pause)

    std::string description; // for its author
    ActionEntryContainer entryContainer; // in templates its fields stand beside the runner's own
    bool fastforwardOnDisable = false;
    void Settings(Archive& archive) override;

    Signal<> OnFinishedAllActionsEvent;

    RunnerStatus Status() const { return m_status; }
    bool Run(); // false: its object is not active, or there is nothing to run
    void Pause();
    void Stop(); // and puts back what the actions moved
    void Abort(); // leaves everything where it is, and counts as finished
    void FastForward(); // everything to its end
    void PrepareRunner(); // counts as stopped, with nothing finished
    void ResetRunner(); // and puts back what the actions moved
    void Initialize(); // once, when it is created
    void ReInitialize(); // other entries were put in

    void Awake() override { Initialize(); }
    void OnDisable() override;

private:
    IAction* FindAction(const ActionEntry& entry) const;
    void PrepareEntry(int id);
    void StartEntry(int id);
    Task<> StepEntry(int id);
    void OnExecutableActionEntryIsDone();

    RunnerStatus m_status = RunnerStatus::Stop;
    int m_numOfExecutableActionEntry = 0;
    int m_numOfFinishedActionEntry = 0;
    bool m_isInitialized = false;
    Lifetime m_run; // of the steps pending
    std::map<int, TaskHandle> m_steps; // by entry
};

} // namespace UIAnimation::Actions
