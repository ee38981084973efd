#pragma once
#include <functional>
#include <vector>

#include "engine/base/Life.h"
#include "engine/base/Singleton.h"

namespace engine {

/// The phases of a frame, in order. Work that belongs to no component joins a phase.
enum class Phase : u8 {
    Input, // devices, then the toolkit's touches
    Arrivals, // finished loads and web answers
    Start, // of components that are new
    Fixed, // steps of 0.02 s each
    Update, // components, in the order they were added
    Delays, // calls put off by After and Every
    Tasks,
    Motion, // clips, agents, springs, tweens
    Late, // components, by their number
    Layout,
    Draw,
    AfterDraw, // tasks that wait for the end of the frame
    Destruction,
    Count
};

/// One frame after the other. An error that leaves one step is logged and ends only that step.
class Loop {
public:
    Loop();
    ~Loop();
    void BeforeEnd() { Free(); }

    void Step(double realSeconds);

    /// Joins a phase until the owner's end; steps of one phase run in the order they joined.
    void Join(Phase phase, Callback<> step);

    /// Hands a call to the main thread; it runs in the next Arrivals. From any thread.
    void Post(std::function<void()> call);

    void FreeAtEndOfFrame(Own<Owner> owner);

    /// Ends the application after this frame; the code after the call still runs.
    static void Quit() { Single<Loop>().m_isQuitting = true; }
    bool IsQuitting() const { return m_isQuitting; }

    /// Runs one step and logs its error.
    template <class F>
    static void Guarded(const char* what, const F& step)
    {
        try {
            step();
        } catch (const std::exception& error) {
            Report(what, error);
        }
    }
    static void Report(const char* what, const std::exception& error);

private:
    void Run(Phase phase);
    void Free();

    struct Posted;
    std::vector<Callback<>> m_steps[static_cast<int>(Phase::Count)];
    std::unique_ptr<Posted> m_posted;
    std::vector<Own<Owner>> m_leaving;
    double m_fixedTime = 0;
    bool m_isQuitting = false;
};

/// Calls later, in frame time. They run on while their object is inactive and end with it.
/// The same operation of the same object can be asked for and cancelled by naming it again.
void After(float seconds, Callback<> call);
void Every(float first, float period, Callback<> call); // a period of 0 or less means once
void Cancel(const Callback<>& call);
bool IsWaiting(const Callback<>& call);

} // namespace engine
