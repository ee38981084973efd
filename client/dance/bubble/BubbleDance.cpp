/*
 * Plugs the bubble mode into a round. Load fetches the sounds, the bubble pool and, where it can,
 * the critical ball. Begin builds the note controller on that pool, so it must come after Load;
 * Update then drives the controller until Stop retires it.
 */
#include "client/dance/bubble/BubbleDance.h"

#include "client/assets/AssetHelp.h"
#include "client/dance/bubble/BubbleNoteController.h"
#include "client/dance/bubble/BubbleNoteUIPool.h"
#include "client/dance/bubble/UI_DanceBubble.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/notes/BubbleCritBallController.h"
#include "client/dance/round/DanceModule.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"

namespace Dance {

using Modules::UI::UI_DanceBubble, Modules::UI::UIManager, Modules::UI::UIWndBase;

struct BubbleDance : ModeDance {
    BubbleDance() : ModeDance(eDanceGameMode::Bubble, New<BubblePlay>()) {}
};
DANCE_ROUND(BubbleDance, Bubble)

BubblePlay::BubblePlay() : DancePlay({.m_window = UIFlag::ui_dance_bubble}) {}
// It is defined here because the header only declares the owned classes, and deleting them needs
// their full types.
BubblePlay::~BubblePlay() = default;

Task<bool> BubblePlay::Load(Ref<BaseDance> round)
{
    AudioManager::InitAndroidAudio(eDanceGameMode::Bubble);
    for (const std::string_view sound : {AudioDefine::Effect_LongNote_Normal, AudioDefine::Effect_LongNote_Critical})
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
    m_notePool = New<BubbleNoteUIPool>();
    // This result alone decides what Load returns. The critical ball is an extra, and the mode
    // goes on without it.
    const bool hasNotes = co_await m_notePool->Load();

    const auto* window = UIManager::GetUIWnd<UI_DanceBubble>(UIFlag::ui_dance_bubble);
    // The ball needs the dancer's bones and the window's bounce curve, so it is left out if either
    // is missing.
    if (const DancerController* dancer = round->Player(); dancer && window) {
        m_critBallCtrl = New<MusicTool::BubbleCritBallController>();
        co_await m_critBallCtrl->Init(dancer->BoneFoot(), dancer->BoneRoot(), window->ballBounceCurve);
    }
    co_return hasNotes;
}

void BubblePlay::Begin(BaseDance& round)
{
    // If the dance window has failed to open, the song can still be played in the mode's own.
    const UIWndBase* hud = UIManager::GetUIWnd(UIFlag::ui_dance);
    SceneObject* root = hud ? hud->Object().Child("panel") : nullptr;
    if (const UIWndBase* own = UIManager::GetUIWnd(UIFlag::ui_dance_bubble); own && !root)
        root = &own->Object();
    if (root)
        m_noteCtrl = New<MusicTool::BubbleNoteController>(round, *root, *m_notePool);
}

void BubblePlay::Update()
{
    if (m_noteCtrl)
        m_noteCtrl->Update();
}

// If Begin found no place for the notes there is no controller, and the round counts as over
// instead of waiting for an end that cannot come.
bool BubblePlay::IsEnd() const { return !m_noteCtrl || m_noteCtrl->IsEnd; }

void BubblePlay::Stop()
{
    if (!m_noteCtrl)
        return;
    m_noteCtrl->Stop();
    // The move leaves m_noteCtrl null, so a second Stop returns early, Update does nothing and
    // IsEnd is true.
    Retire(std::move(m_noteCtrl));
}

} // namespace Dance
