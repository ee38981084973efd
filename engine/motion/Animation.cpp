/*
 * Plays clips on an object and blends between them. Each clip has an AnimationState with its time,
 * weight and fade, and a state may exist and play before its clip has loaded. CrossFade and Stop
 * change the states; Step, run in the motion phase, advances them, mixes their poses, applies the
 * result and then sends the events passed on the way.
 */
#include "engine/motion/Animation.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace engine {

COMPONENT(Animation)

// ---- AnimationState

void AnimationState::SetNormalizedTime(float part)
{
    // Without a clip the part is remembered, and AddClip applies it once the length is known: 0.5
    // of a clip of 4 seconds is time 2.
    m_time = part * Length();
    m_wantedPart = Clip() ? 0 : part;
}

void AnimationState::FadeTo(float weight, float seconds)
{
    m_fadeTarget = weight;
    m_fadeLeft = seconds;
}

/// Adds the events after one time and up to another, in the order in which they are passed.
void AnimationState::FindEvents(float from, float to, std::vector<ClipEvent>& passed) const
{
    // Bounds the work of one call; events in later passes are left out.
    constexpr int kMostPasses = 8; // a clip may be far shorter than a frame
    const float length = Length(), way = to < from ? -1.0f : 1.0f;
    const WrapMode wrap = GetWrapMode();
    // The time after which the events repeat. PingPong needs 2 * length for the way there and
    // back, and 0 means a single pass.
    const float period = wrap == WrapMode::Loop ? length : wrap == WrapMode::PingPong ? 2 * length : 0;
    std::vector<std::pair<float, const ClipEvent*>> found;
    const auto consider = [&](float time, const ClipEvent& event) {
        // The start time itself counts just before the first move, so an event at 0 is found when
        // play begins and not twice later. Multiplying by the direction lets the same test and
        // sort serve backward play.
        if (((time - from) * way > 0 || (time == from && !m_hasMoved)) && (to - time) * way >= 0)
            found.emplace_back(time * way, &event);
    };
    // A pass that ends exactly at the earlier time counts only on the way back.
    const float first = period > 0 ? std::floor(std::min(from, to) / period) - (way < 0 && m_hasMoved ? 1.0f : 0.0f) : 0;
    // With a looping clip of length 2, going from 1.9 to 2.3, pass 0 finds an event at 1.95, and
    // pass 1, starting at 2, finds one at 0.1 as time 2.1.
    for (int pass = 0; pass < (period > 0 ? kMostPasses : 1); ++pass)
        for (const std::vector<ClipEvent>* events : {&Clip()->Events(), &m_events})
            for (const ClipEvent& event : *events) {
                const float start = (first + static_cast<float>(pass)) * period, time = std::clamp(event.time, 0.0f, length);
                consider(start + time, event);
                // On the way back the event is passed again: at length 2, one at 0.5 also comes at
                // 3.5. The turning points 0 and 2 are passed once in a period.
                if (wrap == WrapMode::PingPong && time > 0 && time < length)
                    consider(start + period - time, event);
            }
    std::ranges::stable_sort(found, {}, &std::pair<float, const ClipEvent*>::first);
    for (const auto& one : found)
        passed.push_back(*one.second);
}

void AnimationState::Advance(float seconds, std::vector<ClipEvent>& passed)
{
    if (Clip()) {
        // The time is not wrapped here. FindEvents needs the running time to tell the passes
        // apart, and MixPlaying wraps it.
        const float from = std::exchange(m_time, m_time + m_speed * seconds);
        if (!Clip()->Events().empty() || !m_events.empty())
            FindEvents(from, m_time, passed);
        m_hasMoved = true;
    }
    if (m_fadeLeft <= 0)
        return;
    // Dividing by the time left makes the fade linear: from 0 to 1 in 1 second, steps of 0.25 give
    // 0.25, then 0.25 + 0.75 / 3 = 0.5. The limit of 1 makes the last step land on the target.
    m_weight = glm::mix(m_weight, m_fadeTarget, std::min(seconds / m_fadeLeft, 1.0f));
    m_fadeLeft -= seconds;
    if (m_fadeLeft <= 0 && m_fadeTarget == 0)
        Stop();
}

bool AnimationState::IsAtEnd() const
{
    return Clip() && GetWrapMode() == WrapMode::Once && (m_speed > 0 ? m_time >= Length() : m_speed < 0 && m_time <= 0);
}

void AnimationState::Stop()
{
    m_isPlaying = m_hasMoved = false;
    m_time = m_wantedPart = m_weight = m_fadeLeft = 0;
}

// ---- Its clips

AnimationState* Animation::State(std::string_view name) const
{
    // An empty name means the default clip or, without one, the first state.
    const std::string_view wanted = name.empty() ? m_defaultClip : name;
    const auto found = wanted.empty() ? m_states.begin() : std::ranges::find(m_states, wanted, &AnimationState::m_name);
    return found == m_states.end() ? nullptr : found->get();
}

AnimationState& Animation::NeedState(std::string_view name)
{
    if (const auto found = std::ranges::find(m_states, name, &AnimationState::m_name); found != m_states.end())
        return **found;
    AnimationState& state = *m_states.emplace_back(New<AnimationState>());
    state.m_name = name;
    return state;
}

AnimationState& Animation::AddClip(Shared<const AnimationClip> clip, std::string_view name, std::string_view below)
{
    PoseMixer::Input input = m_mixer.Connect(std::move(clip), below);
    AnimationState& state = NeedState(name.empty() ? input.m_clip->Name() : name);
    state.GetLife().End(); // a load for this name comes too late now
    state.m_input = std::move(input);
    // A time asked for before the clip came is applied now.
    if (state.m_wantedPart != 0)
        state.SetNormalizedTime(state.m_wantedPart);
    return state;
}

void Animation::RemoveClip(std::string_view name)
{
    const auto found = std::ranges::find(m_states, State(name), &Own<AnimationState>::get);
    if (found == m_states.end())
        return;
    Retire(std::move(*found));
    m_states.erase(found);
}

bool Animation::IsLoaded() const
{
    // True without states. A failed load removes its state, so it does not hold this up.
    return std::ranges::all_of(m_states, [](const Own<AnimationState>& state) { return state->Clip() != nullptr; });
}

void ClipAttachment::GiveTo(Component& component) const
{
    if (auto* animation = dynamic_cast<Animation*>(&component))
        for (const auto& [name, clip] : m_clips)
            animation->AddClip(clip, name);
}

Shared<const Attachment> Animation::MakeAttachment(const SceneObject& /*root*/) const
{
    const auto attachment = std::make_shared<ClipAttachment>();
    // Clips listed in m_clips are left out, since OnSettings makes or loads those again.
    for (const Own<AnimationState>& state : m_states)
        if (state->Clip() && std::ranges::find(m_clips, state->Name(), &NamedClip::name) == m_clips.end())
            attachment->m_clips.emplace_back(state->Name(), state->Clip());
    return attachment;
}

void Animation::OnSettings()
{
    for (const NamedClip& clip : m_clips)
        if (clip.address.empty())
            Loop::Guarded(
                Object().Path().c_str(), [&] { AddClip(MakeShared<const AnimationClip>(clip.name, clip), {}, clip.below); });
        else
            Load(clip);
}

void Animation::Load(const NamedClip& clip)
{
    AnimationState& state = NeedState(clip.name);
    const auto load = Assets::Begin<AnimationClip>(clip.address);
    // Drops an earlier load for this name. The new one has begun by now, so an address used by
    // both is not let go in between.
    state.GetLife().End();
    state.GetLife().AtEnd([load] { load->Release(); });
    load->OnDone(state.GetLife()([this, name = clip.name, below = clip.below](const Shared<const AnimationClip>& loaded) {
        if (loaded)
            AddClip(loaded, name, below);
        else
            RemoveClip(name); // so nobody waits for its end
    }));
}

// ---- Playing

bool Animation::CrossFade(std::string_view name, float seconds)
{
    AnimationState* next = State(name);
    if (!next)
        return false;
    // Starting the fade anew in each frame would stretch it, and the weight would creep towards 1
    // without reaching it.
    if (seconds > 0 && next->m_fadeLeft > 0 && !next->IsFadingOut())
        return true; // asked for in every frame, it still arrives
    if (next->IsFadingOut() && next->IsAtEnd()) {
        next->m_time = 0;
        next->m_hasMoved = false;
    }
    if (!next->m_isPlaying)
        m_mixer.ForgetObjects();
    for (const Own<AnimationState>& other : m_states) {
        if (other.get() == next || !other->m_isPlaying)
            continue;
        if (seconds > 0)
            other->FadeTo(0, seconds);
        else
            other->Stop();
    }
    next->m_isPlaying = true;
    if (seconds <= 0)
        next->m_weight = 1;
    // At full weight no time is needed, and a fade of 0 seconds also cancels a fade-out that has
    // begun.
    next->FadeTo(1, next->m_weight < 1 ? seconds : 0);
    return true;
}

void Animation::Stop()
{
    for (const Own<AnimationState>& state : m_states)
        state->Stop();
}

void Animation::Stop(std::string_view name)
{
    if (AnimationState* state = State(name))
        state->Stop();
}

bool Animation::IsPlaying() const { return std::ranges::any_of(m_states, &AnimationState::m_isPlaying); }

bool Animation::IsPlaying(std::string_view name) const
{
    const AnimationState* state = State(name);
    return state && state->m_isPlaying;
}

void Animation::MixPlaying()
{
    for (const Own<AnimationState>& state : m_states)
        if (state->m_isPlaying)
            m_mixer.Add(state->m_input, Wrapped(state->m_time, state->Length(), state->GetWrapMode()), state->m_weight);
}

void Animation::Sample()
{
    MixPlaying();
    m_mixer.Apply(Object());
}

void Animation::Step()
{
    std::vector<ClipEvent> passed;
    for (const Own<AnimationState>& state : m_states)
        if (state->m_isPlaying)
            state->Advance(Clock::Delta(), passed);
    MixPlaying();
    // Stopped after the mix, so the last pose still counts in this frame.
    for (const Own<AnimationState>& state : m_states)
        if (state->m_isPlaying && state->m_fadeLeft <= 0 && state->IsAtEnd())
            state->Stop();
    m_mixer.Apply(Object()); // late: what it switches on may play something else
    // An event may destroy this component, so the reference is tested before each one. The events
    // are copies and do not depend on the states any more.
    const Ref<Animation> self(this);
    for (const ClipEvent& event : passed)
        if (self)
            Loop::Guarded("an event of a clip", [&] { Object().Send(event.operation, event.text); });
}

void Animation::OnEnable()
{
    Single<Loop>().Join(Phase::Motion, {ActiveLife(), this, &Animation::Step});
    if (m_playsAutomatically && !IsPlaying() && Play())
        Sample(); // it may be drawn before the next motion phase
}

void Animation::OnDisable()
{
    // When the component alone is switched off, the states keep their times, and OnEnable does not
    // start the default clip over them.
    if (!Object().IsActive())
        Stop();
}

} // namespace engine
