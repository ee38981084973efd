/*
 * Runs the frame: Step advances the clock, takes the scene's steps and the joined callbacks phase
 * by phase in a fixed order, and frees the owners handed to it last. Posted calls wait behind a
 * lock for the next arrivals, and delayed calls sit in one shared list that follows scaled time.
 */
#include "engine/scene/Loop.h"

#include <algorithm>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/base/Task.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

// A period of 0 means a single run. An empty call marks an entry that is finished or cancelled and
// waits for removal.
struct Delay {
    Callback<> m_call;
    double m_at;
    double m_period;
};

class Delays {
public:
    void Step()
    {
        const double now = Clock::Time();
        // The count is taken beforehand, so a delay added by a running call waits for the next
        // Step, even with 0 seconds.
        for (std::size_t i = 0, count = m_delays.size(); i < count && i < m_delays.size(); ++i) {
            if (m_delays[i].m_at > now)
                continue;
            const Callback<> call = m_delays[i].m_call; // the list may change while it runs
            // The entry is settled before its call runs, so the call can cancel or renew itself.
            // Missed periods are not made up for one by one: due at 1.0 with period 0.1, at time
            // 1.35 it is next due at 1.35, and so runs once in the next Step.
            if (m_delays[i].m_period > 0)
                m_delays[i].m_at = std::max(m_delays[i].m_at + m_delays[i].m_period, now);
            else
                m_delays[i].m_call = nullptr;
            Loop::Guarded("a delayed call", call);
        }
        std::erase_if(m_delays, [](const Delay& delay) { return !delay.m_call; });
    }

    std::vector<Delay> m_delays;
};

} // namespace

struct Loop::Posted {
    std::mutex m_lock;
    std::vector<std::function<void()>> m_calls;
};

Loop::Loop() : m_posted(std::make_unique<Posted>()) {}

Loop::~Loop() = default;

void Loop::Report(const char* what, const std::exception& error) { Log::Error("unhandled: {0}: {1}", what, error.what()); }

void Loop::Join(Phase phase, Callback<> step) { m_steps[static_cast<int>(phase)].push_back(std::move(step)); }

// The lock lets other threads hand over work, which then runs inside Step.
void Loop::Post(std::function<void()> call)
{
    const std::scoped_lock lock(m_posted->m_lock);
    m_posted->m_calls.push_back(std::move(call));
}

void Loop::FreeAtEndOfFrame(Own<Owner> owner) { m_leaving.push_back(std::move(owner)); }

void Loop::Free()
{
    // Freeing one owner may hand over further ones, so this repeats until none are left.
    while (!m_leaving.empty()) {
        std::vector<Own<Owner>> leaving = std::exchange(m_leaving, {});
        for (Own<Owner>& owner : leaving)
            Guarded("freeing an object", [&] { owner.reset(); });
    }
}

void Loop::Run(Phase phase)
{
    std::vector<Callback<>>& steps = m_steps[static_cast<int>(phase)];
    // Walking by index and copying the step allow a step to join others while it runs; those added
    // to the same phase still run in this pass.
    for (std::size_t i = 0; i < steps.size(); ++i) {
        const Callback<> step = steps[i];
        Guarded("a step of the frame", step);
    }
    std::erase_if(steps, [](const Callback<>& step) { return !step; });
}

void Loop::Step(double realSeconds)
{
    Single<Clock>().Advance(realSeconds);
    Scene& scene = Single<Scene>();

    Run(Phase::Input);

    // The calls are taken out under the lock but run without it, so a call may post again without
    // a deadlock. What it posts waits for the next frame.
    std::vector<std::function<void()>> calls;
    {
        const std::scoped_lock lock(m_posted->m_lock);
        calls.swap(m_posted->m_calls);
    }
    for (const std::function<void()>& call : calls)
        Guarded("an arrival", call);
    Run(Phase::Arrivals);

    scene.StartNew();
    Run(Phase::Start);

    // The remainder carries over: a delta of 0.05 from zero gives two steps of 0.02 and leaves
    // 0.01. A scale of 0 adds nothing, so the fixed steps pause.
    m_fixedTime += Clock::Delta();
    for (; m_fixedTime >= Clock::kFixedStep; m_fixedTime -= Clock::kFixedStep) {
        scene.FixedUpdate();
        Run(Phase::Fixed);
    }

    scene.Update();
    Run(Phase::Update);
    Single<Delays>().Step();
    Run(Phase::Delays);
    Single<Tasks>().Step();
    Run(Phase::Tasks);
    Run(Phase::Motion);
    scene.LateUpdate();
    Run(Phase::Late);
    Run(Phase::Layout);
    Run(Phase::Draw);
    Single<Tasks>().Step(true);
    Run(Phase::AfterDraw);
    Run(Phase::Destruction);
    // Owners given up during the frame stay in memory up to here, so later phases can still reach
    // them.
    Free();
}

void After(float seconds, Callback<> call) { Single<Delays>().m_delays.push_back({std::move(call), Clock::Time() + seconds, 0}); }

void Every(float first, float period, Callback<> call)
{
    Single<Delays>().m_delays.push_back({std::move(call), Clock::Time() + first, period});
}

void Cancel(const Callback<>& call)
{
    // Entries are only emptied, since Cancel may be called from within Delays::Step. Every entry
    // with an equal call goes.
    for (Delay& delay : Single<Delays>().m_delays) // the list keeps its length while it is walked
        if (delay.m_call == call)
            delay.m_call = nullptr;
}

bool IsWaiting(const Callback<>& call)
{
    return std::ranges::any_of(
        Single<Delays>().m_delays, [&](const Delay& delay) { return delay.m_call && delay.m_call == call; });
}

} // namespace engine
