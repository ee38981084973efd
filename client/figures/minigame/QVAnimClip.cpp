/*
 * Drives one named clip on a player's body, and loads the clip's asset only when the body has no
 * state of that name. The state is looked up by name at each call and not kept, so calls that
 * start or retime the clip do nothing while it is still loading. Once OnLoaded has added the clip
 * to the body, the next such call takes effect.
 */
#include "client/figures/minigame/QVAnimClip.h"

#include "client/figures/minigame/QVPlayer.h"
#include "engine/motion/Animation.h"

namespace Quovella {

QVAnimClip::QVAnimClip(QVPlayer& partyPlayer, std::string animName) : m_player(partyPlayer), m_animName(std::move(animName))
{
    // The body already has a clip of this name: it is used as it is, and m_asset stays empty.
    if (State())
        return;
    m_asset = New<AnimAssetItem>(m_player.IsBoy() ? AnimAssetHelp::SubFolder_Male : AnimAssetHelp::SubFolder_Female, m_animName);
    m_asset->Load({this, &QVAnimClip::OnLoaded});
}

void QVAnimClip::OnLoaded()
{
    if (!m_asset->AnimClip())
        Log::Error("Clip is null, anim: {0}", m_animName);
    else if (Animation* body = ComAnimation())
        body->AddClip(m_asset->AnimClip(), m_animName);
}

Animation* QVAnimClip::ComAnimation() const { return m_player.ComAnimation(); }
AnimationState* QVAnimClip::State() const { return ComAnimation() ? ComAnimation()->State(m_animName) : nullptr; }
float QVAnimClip::Seconds() const { return State() ? State()->Length() : 0; }

bool QVAnimClip::IsPlaying() const
{
    const AnimationState* state = State();
    // A clip of 2 seconds counts as over from 1.9 seconds on, although its state still plays.
    return state && state->IsPlaying() && state->NormalizedTime() < ExitTime;
}

void QVAnimClip::SetSpeed(float speed)
{
    if (AnimationState* state = State())
        state->m_speed = speed;
}

void QVAnimClip::Play(float speed)
{
    SetSpeed(speed);
    // The fade length is 1 - 0.95 = 0.05.
    if (State())
        ComAnimation()->CrossFade(m_animName, 1 - ExitTime);
}

void QVAnimClip::PlayLoop(float speed)
{
    // A clip that still fades out under another one counts as playing, but must be faded in again.
    if (IsPlaying() && State()->m_weight >= 1)
        SetSpeed(speed);
    else
        Play(speed);
}

void QVAnimClip::PlayOnce(float speed)
{
    if (AnimationState* state = State()) {
        state->SetWrapMode(WrapMode::Once);
        // CrossFade is given only a name and a fade length, so a repeated action is rewound here.
        state->m_time = 0;
    }
    Play(speed);
}

void QVAnimClip::Resume(float startNorTime, float speed)
{
    SetSpeed(speed);
    if (AnimationState* state = State()) {
        state->SetNormalizedTime(startNorTime);
        ComAnimation()->CrossFade(m_animName);
    }
}

void QVAnimClip::Stop()
{
    if (Animation* body = ComAnimation())
        body->Stop();
}

void QVAnimClip::Release() { m_asset.reset(); }

} // namespace Quovella
