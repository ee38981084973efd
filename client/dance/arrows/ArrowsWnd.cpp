/*
 * Holds the window back until its effects have loaded, shows judgements and smooths the music
 * clock. OnShowWnd counts one pending load for itself and one for each LoadEffect, and the window
 * becomes ready when OnLoadUIEff brings the count to zero. The derived window must name its
 * effects inside LoadUIEff.
 */
#include "client/dance/arrows/ArrowsWnd.h"

#include "client/assets/AssetHelp.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Text.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

void ArrowsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const Dance::ICoreGame* round = AppInterface::GetDanceModule().DanceLogic();
    m_isCoupleLove = round && round->IsCoupleDance();
    lbl_PerfectCount->Object().SetActive(false);

    SetReadyShow(false);
    // If the count began at 0, a load that ended at once would bring it from 1 to 0 and show the
    // window too early.
    m_pendingLoads = 1; // It keeps the window back until all loads have been named.
    for (std::size_t level = 0; level < m_judgements.size(); ++level)
        LoadEffect(m_judgements[level], Format("UIFX_AU_{0}", NameOf(static_cast<eNoteJudgeLevel>(level))), *effRoot);
    LoadUIEff();
    OnLoadUIEff();
}

void ArrowsWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // The list is emptied as the slots are cleared, because the next opening names them all again.
    for (EffectSlot* effect : std::exchange(m_effects, {}))
        effect->Clear();
}

void ArrowsWnd::LoadEffect(EffectSlot& slot, std::string_view name, SceneObject& parent, EffectSlot::Options options)
{
    LoadEffect(slot, EffectAssetHelp::Subfolder_UI_Dance, name, parent, std::move(options));
}

void ArrowsWnd::LoadEffect(
    EffectSlot& slot, std::string_view folder, std::string_view name, SceneObject& parent, EffectSlot::Options options)
{
    ++m_pendingLoads;
    m_effects.push_back(&slot);
    options.m_onShown = m_shown([this, onShown = options.m_onShown](SceneObject* effect) {
        onShown(effect);
        OnLoadUIEff();
    });
    slot.Show(folder, name, parent, std::move(options));
    slot.Hide();
}

void ArrowsWnd::OnLoadUIEff()
{
    if (--m_pendingLoads == 0)
        SetReadyShow(true);
}

void ArrowsWnd::ShowJudgement(eNoteJudgeLevel level, u16 perfectCount)
{
    HideJudgement();
    m_judgements.at(static_cast<std::size_t>(level)).Restart();
    if (level != eNoteJudgeLevel::Perfect)
        return AudioManager::PlayAudio("au_" + ToLower(NameOf(level)), eAudioChannel::Sound_UI);
    lbl_PerfectCount->SetText(ToText(perfectCount));
    lbl_PerfectCount->Object().SetActive(true);
    TweenAlpha& fade = lbl_PerfectCount->Object().Need<TweenAlpha>();
    fade.ResetToBeginning();
    fade.PlayForward();
}

void ArrowsWnd::HideJudgement()
{
    for (EffectSlot& judgement : m_judgements)
        judgement.Hide();
    lbl_PerfectCount->Object().SetActive(false);
}

void ArrowsWnd::StepClock()
{
    const float time = AudioManager::GetAudioTime(eAudioChannel::BGM);
    // Readings of 10.00, 10.00 and 10.02 with frames of 0.016 give 10.00, 10.016 and 10.02. A
    // reading of 0 is taken as it is, so the clock does not run before the song.
    m_centerAudioTime = time != 0 && time == m_lastAudioTime ? m_centerAudioTime + Clock::Delta() : time;
    m_lastAudioTime = time;
}

} // namespace Modules::UI
