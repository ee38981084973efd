/*
 * Gives behaviour states their common tools: moving the avatar, fading to a clip and timing its
 * end. A state fades first and calls TimeClip afterwards, since the timer reads the length of
 * m_clip; IsClipOver then answers from that timer.
 */
#include "client/player/states/CharacterState.h"

#include "client/player/avatar/Player.h"
#include "engine/base/Task.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

void CharacterState::Enter()
{
    // Wipes what an earlier use of the same state object left. A derived Enter has to call this
    // before it fades or times a clip.
    FigureState::Enter();
    m_clip = nullptr;
    m_endTime.reset();
}

SceneObject& CharacterState::Body() const { return *PlayerCtrl->gameObject; }
void CharacterState::Change(Shared<CharacterState> next) const { PlayerCtrl->ChangeState(std::move(next)); }

void CharacterState::PlaceAt(const SceneObject& point) const
{
    Body().SetPosition(point.Position());
    Body().SetRotation(point.Rotation());
}

void CharacterState::CrossFade(std::string_view name, float fadeLength)
{
    m_clip = PlayerCtrl->ClipState(name);
    if (m_clip)
        PlayerCtrl->CharacterCrossAnim(name, fadeLength);
}

void CharacterState::PrepareAndFade(std::string_view name)
{
    if (!name.empty() && !PlayerCtrl->ClipState(name)) {
        m_entry.Run(FadeWhenLoaded(std::string(name)));
        return;
    }
    CrossFade(name);
    OnClipStarted();
}

Task<void> CharacterState::FadeWhenLoaded(std::string name)
{
    // The name is a string of the coroutine's own, since the caller's view may be gone before
    // loading ends.
    PlayerCtrl->PrepareAnim(name);
    co_await Until([&] { return PlayerCtrl->HasClipEnded(name); });
    CrossFade(name);
    OnClipStarted();
}

void CharacterState::TimeClip(float fadeLength) { m_endTime = Clock::Time() + (m_clip ? m_clip->Length() : 0) - fadeLength; }
bool CharacterState::IsClipOver(float secondsEarlier) const { return m_endTime && Clock::Time() >= *m_endTime - secondsEarlier; }

} // namespace Dance::Behavior
