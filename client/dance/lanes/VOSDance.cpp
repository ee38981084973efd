/*
 * Runs the lane mode within a dance round. Load fetches the chart and the note pool, Begin builds
 * the note controller on the lane window, Update steps it until the song is over, and Stop ends
 * and retires it. Without the window no controller is made, and the play then counts as ended.
 */
#include "client/dance/lanes/VOSDance.h"

#include "client/config/dance/MusicTables.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/lanes/UI_DanceVOS.h"
#include "client/dance/lanes/VOSNoteController.h"
#include "client/dance/lanes/VOSNoteManager.h"
#include "client/dance/notes/BubbleCritBallController.h"
#include "client/dance/round/DanceModule.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"

namespace Dance {

namespace {

Modules::UI::UI_DanceVOS* LaneWindow()
{
    return Modules::UI::UIManager::GetUIWnd<Modules::UI::UI_DanceVOS>(UIFlag::ui_dance_vos);
}

} // namespace

struct VOSDance : ModeDance {
    VOSDance() : ModeDance(eDanceGameMode::VOS, New<VOSPlay>()) {}
};
DANCE_ROUND(VOSDance, VOS)

VOSPlay::VOSPlay() : DancePlay({.m_window = UIFlag::ui_dance_vos}) {}
VOSPlay::~VOSPlay() = default;

Task<bool> VOSPlay::Load(Ref<BaseDance> round)
{
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(round->DanceMusicID());
    const Own<Loads> chartLoad = New<Loads>();
    const auto& vosAsset = chartLoad->Add(New<VOSMusicAssetItem>(ChartName(song->f_NodeFile)));
    // The chart loads while the pool does. Its data is read only after Ended has been awaited.
    chartLoad->Start();
    m_notePool = New<VOSNoteManager>();
    const bool hasNotes = co_await m_notePool->Load();
    co_await chartLoad->Ended();
    m_laneChart = vosAsset.AssetData();
    // A missing chart is reported but does not change the result, which comes from the pool alone;
    // the controller accepts a null chart.
    if (!m_laneChart || m_laneChart->EasyVOSNotes.empty()) {
        Log::Error("VOSMusicDataAssetError");
        Modules::UI::TellKey("DanceNotesMissing", Modules::UI::Tell::Tip);
    }

    if (const DancerController* dancer = round->Player(); dancer && LaneWindow()) {
        m_critBallCtrl = New<MusicTool::BubbleCritBallController>();
        co_await m_critBallCtrl->Init(dancer->BoneFoot(), dancer->BoneRoot(), LaneWindow()->m_Curve);
    }
    co_return hasNotes;
}

void VOSPlay::Begin(BaseDance& round)
{
    if (LaneWindow())
        m_noteCtrl = New<MusicTool::VOSNoteController>(
            &round, *round.musicData(), m_laneChart.get(), round.Difficulty(), LaneWindow()->GetTarget(), *m_notePool);
}

void VOSPlay::Update()
{
    if (IsEnd())
        return;
    m_noteCtrl->Update();
    // The step above may have finished the song, so it is asked again, and the field is cleared in
    // that same frame.
    if (IsEnd())
        m_noteCtrl->EndGame();
}

bool VOSPlay::IsEnd() const { return !m_noteCtrl || m_noteCtrl->IsEnd; }

void VOSPlay::Stop()
{
    if (!m_noteCtrl)
        return;
    m_noteCtrl->EndGame();
    // Moving the controller out leaves the member null, so IsEnd turns true and a second Stop does
    // nothing.
    Retire(std::move(m_noteCtrl));
}

} // namespace Dance
