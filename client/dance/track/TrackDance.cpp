/*
 * Loads, starts, steps and stops the track mode for a round. Load brings in the chart, the
 * textures and, if the round has a player, the critical crystals. Begin hands the chart to a new
 * note controller, which Update then steps. Load must have finished before Begin, which reads
 * m_assets without a check.
 */
#include "client/dance/track/TrackDance.h"

#include "client/assets/AssetHelp.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/track/TrackCritCrystalController.h"
#include "client/dance/track/TrackEvents.h"
#include "client/dance/track/TrackLineAssets.h"
#include "client/dance/track/TrackNoteController.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"

namespace Dance {

struct TrackDance : ModeDance {
    TrackDance() : ModeDance(eDanceGameMode::Track, New<TrackPlay>()) {}
};
DANCE_ROUND(TrackDance, Track)

TrackPlay::TrackPlay() : DancePlay({.m_window = UIFlag::ui_dance_track, .m_isWindowForAudience = false}) {}
TrackPlay::~TrackPlay() = default;

Task<bool> TrackPlay::Load(Ref<BaseDance> round)
{
    AudioManager::InitAndroidAudio(eDanceGameMode::Bubble); // The two modes share their hit sounds.
    AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, AudioDefine::Effect_LongNote_Normal);
    m_assets = New<MusicTool::TrackLineAssets>();
    co_await m_assets->LoadAsset(round->DanceMusicID());
    if (const DancerController* dancer = round->Player()) {
        m_critBallCtrl = New<MusicTool::TrackCritCrystalController>();
        co_await m_critBallCtrl->Init(dancer->BoneRoot());
    }
    co_return true;
}

void TrackPlay::Begin(BaseDance& round)
{
    if (!m_lines && !m_assets->HasChart() && !round.IsAudience())
        Modules::UI::TellKey("DanceNotesMissing", Modules::UI::Tell::Tip);
    // Lines given through SetLines win over the song's chart. With neither, Chart returns an empty
    // one, so the controller is still built.
    m_noteController = New<MusicTool::TrackNoteController>(round, *m_assets, m_lines ? *m_lines : m_assets->Chart());
    Messenger::Broadcast(MessengerEventDef::OnChangeTrackUIRootActive, true);
}

void TrackPlay::Update()
{
    // The end is read before and after the step, so the window is hidden once, in the step that
    // ends the play.
    const bool wasEnd = IsEnd();
    if (m_noteController)
        m_noteController->Update();
    if (Modules::UI::UIWndBase* window = !wasEnd && IsEnd() ? Modules::UI::UIManager::GetUIWnd(m_traits.m_window) : nullptr)
        window->SetActiveByRoot(false);
}

// No controller counts as ended, so Update leaves the window alone before Begin.
bool TrackPlay::IsEnd() const { return !m_noteController || m_noteController->IsEnd; }

void TrackPlay::Stop() { Retire(std::move(m_noteController)); }

} // namespace Dance
