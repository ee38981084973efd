#include "engine/motion/Animation.h"

#include "engine/assets/Assets.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace engine {

COMPONENT(Animation)

// ---- AnimationState

void AnimationState::SetNormalizedTime(float part)
{
    m_time = part * Length();
    m_wantedPart = Clip() ? 0 : part;
}

void AnimationState::FadeTo(float weight, float seconds)
{
    m_fadeTarget = weight;
    m_fadeLeft = seconds;
}

void AnimationState::Advance(float seconds)
{
    if (Clip())
        m_time += m_speed * seconds;
    if (m_fadeLeft <= 0)
        return;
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
    m_isPlaying = false;
    m_time = m_wantedPart = m_weight = m_fadeLeft = 0;
}

// ---- Its clips

AnimationState* Animation::State(std::string_view name) const
{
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

AnimationState& Animation::AddClip(Shared<const AnimationClip> clip, std::string_view name)
{
    PoseMixer::Input input = m_mixer.Connect(std::move(clip));
    AnimationState& state = NeedState(name.empty() ? input.m_clip->Name() : name);
    state.GetLife().End(); // a load for this name comes too late now
    state.m_input = std::move(input);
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
    return std::ranges::all_of(m_states, [](const Own<AnimationState>& state) { return state->Clip() != nullptr; });
}

void Animation::OnSettings()
{
    for (const NamedClip& clip : m_clips)
        if (clip.address.empty())
            Loop::Guarded(Object().Path().c_str(), [&] { AddClip(MakeShared<const AnimationClip>(clip.name, clip)); });
        else
            Load(clip);
}

void Animation::Load(const NamedClip& clip)
{
    AnimationState& state = NeedState(clip.name);
    const auto load = Assets::Begin<AnimationClip>(clip.address);
    state.GetLife().End();
    state.GetLife().AtEnd([load] { load->Release(); });
    load->OnDone({state.GetLife(), [this, name = clip.name](const Shared<const AnimationClip>& loaded) {
                      if (loaded)
                          AddClip(loaded, name);
                      else
                          RemoveClip(name); // so nobody waits for its end
                  }});
}

// ---- Playing

bool Animation::CrossFade(std::string_view name, float seconds)
{
    AnimationState* next = State(name);
    if (!next)
        return false;
    if (seconds > 0 && next->m_fadeLeft > 0 && !next->IsFadingOut())
        return true; // asked for in every frame, it still arrives
    if (next->IsFadingOut() && next->IsAtEnd())
        next->m_time = 0;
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
    for (const Own<AnimationState>& state : m_states)
        if (state->m_isPlaying)
            state->Advance(Clock::Delta());
    MixPlaying();
    for (const Own<AnimationState>& state : m_states)
        if (state->m_isPlaying && state->m_fadeLeft <= 0 && state->IsAtEnd())
            state->Stop();
    m_mixer.Apply(Object()); // last: what it switches on may play something else
}

void Animation::OnEnable()
{
    Single<Loop>().Join(Phase::Motion, {ActiveLife(), this, &Animation::Step});
    if (m_playsAutomatically && !IsPlaying() && Play())
        Sample(); // it may be drawn before the next motion phase
}

void Animation::OnDisable()
{
    if (!Object().IsActive())
        Stop();
}

} // namespace engine
