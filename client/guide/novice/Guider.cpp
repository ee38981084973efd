#include "client/guide/novice/Guider.h"

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"

namespace {
constexpr int kFaceColumns = 4;

std::string GuiderClipName(GuiderActionType type, std::size_t index) { return Format("{0}{1}", NameOf(type), index); }
} // namespace

COMPONENT(GuiderData)
COMPONENT(Guider)

Material& GuiderData::Face() const { return *m_matFace->OwnMaterial(); }

void Guider::Awake()
{
    m_data = Object().Get<GuiderData>();
    m_animation = &Object().Need<Animation>();
    if (!m_data)
        return;
    for (const GuiderData::Action& action : m_data->m_actions)
        for (std::size_t index = 0; index < action.AnimClips.size(); ++index)
            if (const AnimationState* state = m_animation->State(action.AnimClips[index]); state && state->Clip())
                m_animation->AddClip(state->Clip(), GuiderClipName(action.Type, index));
}

void Guider::PlayAction(GuiderActionType type)
{
    m_playingAction.reset();
    if (!m_data)
        return;
    const auto action = std::ranges::find(m_data->m_actions, type, &GuiderData::Action::Type);
    if (action == m_data->m_actions.end())
        return;
    m_playingAction = *action;
    m_animIndex = 0;
    m_animation->Play(GuiderClipName(type, 0));
}

void Guider::PlayRandomXiuxianAnim()
{
    PlayAction(static_cast<GuiderActionType>(static_cast<i32>(GuiderActionType::xiuxian_01) + Random::Range(0, 3)));
}

void Guider::Stop() { m_animation->Stop(); }

void Guider::Update()
{
    if (!m_playingAction) {
        if (!m_animation->IsPlaying())
            PlayAction(GuiderActionType::Idle);
        return;
    }
    if (m_animation->IsPlaying())
        PlayExpression();
    else
        OnClipEnded();
    if (m_playingAction && m_playingAction->Type == GuiderActionType::Idle)
        m_timer += Clock::Delta();
}

void Guider::OnClipEnded()
{
    if (++m_animIndex < m_playingAction->AnimClips.size()) {
        m_animation->Play(GuiderClipName(m_playingAction->Type, m_animIndex));
    } else if (m_timer > PlayXiuXianAnimInterval) {
        m_timer = 0;
        PlayRandomXiuxianAnim();
    } else {
        PlayAction(GuiderActionType::Idle);
    }
    m_endAnimationCallback();
}

void Guider::PlayExpression()
{
    const AnimationState* state = m_animation->State(GuiderClipName(m_playingAction->Type, m_animIndex));
    const std::vector<Vec2>& faces = m_playingAction->Expression;
    for (std::size_t i = 0; state && i < faces.size(); ++i) {
        if (state->NormalizedTime() < faces[i].x || state->NormalizedTime() > (i + 1 < faces.size() ? faces[i + 1].x : 1))
            continue;
        // The sheet's shader counts the cells row by row.
        m_data->Face().SetFloat("_SizeXY", kFaceColumns);
        m_data->Face().SetFloat("_Index", std::trunc(faces[i].y));
        return;
    }
}
