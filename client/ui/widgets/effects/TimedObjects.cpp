/*
 * Switches objects on and off by timers, and starts a timeline once its shots have their cameras.
 * The simple timers set the opposite state at once and queue the call that reverses it. The
 * repeating ones queue a second call per round, which ends what the first began. TimelineRun holds
 * its player back from Awake until the task begun in Start has waited for loading and bound the
 * shots.
 */
#include "client/ui/widgets/effects/TimedObjects.h"

#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

COMPONENT(Delay)
COMPONENT(DelayEnable)
COMPONENT(DelayDisabled)
COMPONENT(Repeat)
COMPONENT(RepeatNew)
COMPONENT(TimelineRun)

namespace {

void SetActive(const Ref<SceneObject>& object, bool isActive)
{
    if (object)
        object->SetActive(isActive);
}

} // namespace

void Delay::Start()
{
    Object().SetActive(false);
    After(delayTime, {this, &Delay::DelayFunc});
}
void Delay::DelayFunc() { Object().SetActive(true); }

void DelayEnable::OnEnable()
{
    SetActive(target, false);
    // Enabled again while a call is still waiting, the wait begins anew. With a delay of 1,
    // enabled at 0 and at 0.6, the target appears at 1.6; the older call would have shown it at 1.
    Cancel({this, &DelayEnable::DelayFunc});
    After(delayTime, {this, &DelayEnable::DelayFunc});
}
void DelayEnable::DelayFunc() { SetActive(target, true); }

void DelayDisabled::OnEnable()
{
    SetActive(target02, true);
    Cancel({this, &DelayDisabled::DelayFunc02});
    After(delayTime02, {this, &DelayDisabled::DelayFunc02});
}
void DelayDisabled::DelayFunc02() { SetActive(target02, false); }

void Repeat::Start()
{
    Object().SetActive(false);
    Every(delayTime, repeat, {this, &Repeat::OnFxBorn});
}
void Repeat::OnFxBorn()
{
    Object().SetActive(true);
    After(deadTime, {this, &Repeat::OnFxDead});
}
void Repeat::OnFxDead() { Object().SetActive(false); }

void RepeatNew::Start()
{
    SetActive(obj, false);
    Every(delayTime, repeat, {this, &RepeatNew::OnFxBorn});
}
void RepeatNew::OnFxBorn()
{
    // Without a source neither a copy nor its end is queued, so births and OnFxDead calls stay
    // paired.
    if (!obj)
        return;
    SceneObject& copy = Instantiate(*obj, obj->Parent());
    copy.SetActive(true);
    m_copies.emplace_back(&copy);
    After(deadTime, {this, &RepeatNew::OnFxDead});
}
void RepeatNew::OnFxDead()
{
    // The copies share one deadTime, so while it stays unchanged their ends fall due in the order
    // of birth and the front copy is the one to go.
    Destroy(m_copies.at(0).Get());
    m_copies.erase(m_copies.begin());
}
void RepeatNew::OnDestroy()
{
    for (const Ref<SceneObject>& copy : std::exchange(m_copies, {})) // nobody else would take them away
        Destroy(copy.Get());
}

void TimelineRun::Awake()
{
    m_playableDirector = Object().Get<TimelinePlayer>();
    if (m_playableDirector)
        m_playableDirector->SetEnabled(false); // until its shots have their cameras
}

void TimelineRun::Start()
{
    if (m_playableDirector)
        m_life.Run(BindAndPlay());
}

Task<> TimelineRun::BindAndPlay()
{
    // The timeline is asked for after loading has ended; if there is none, the player stays
    // disabled.
    co_await Until([this] { return !m_playableDirector->IsLoading(); });
    const Shared<const Timeline> timeline = m_playableDirector->GetTimeline();
    if (!timeline)
        co_return;
    const SceneObject* virtualCamera = Single<Scene>().Find("VirtualCamera");
    for (const Timeline::Track& track : timeline->tracks) {
        if (!virtualCamera || track.kind != Timeline::TrackKind::Camera)
            continue;
        // A shot finds its camera by name: the clip "A" gets the one on the child "A". Clips
        // without such a child are passed over, and the timeline plays all the same.
        for (const Timeline::Clip& shot : track.clips)
            if (const SceneObject* rig = virtualCamera->Child(shot.name))
                m_playableDirector->BindShot(shot.name, rig->Get<VirtualCamera>());
    }
    m_playableDirector->SetEnabled(true);
    m_playableDirector->Play();
}
