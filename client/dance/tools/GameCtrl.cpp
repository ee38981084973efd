/*
 * Runs the lane game's note controller inside the authoring tool. Prepare opens the lane window
 * and loads the notes, Begin creates the controller, and Update drives it and shows the score.
 */
#include "client/dance/tools/GameCtrl.h"

#include "client/dance/charts/MusicData.h"
#include "client/dance/lanes/UI_DanceVOS.h"
#include "client/dance/lanes/VOSNoteController.h"
#include "client/dance/lanes/VOSNoteManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "client/ui/windows/UIManager.h"

namespace Dance::MusicTool {

using Modules::UI::UI_DanceVOS, Modules::UI::UIManager;

COMPONENT(GameCtrl)
AUTHORING_TOOL(lanes, "dance_tools@lane_tool")

GameCtrl::GameCtrl() = default;
GameCtrl::~GameCtrl() = default;

Task<bool> GameCtrl::Prepare()
{
    // The old controller was given the old pool by reference, so it ends before the pool is
    // replaced.
    if (m_noteCtrl)
        std::exchange(m_noteCtrl, nullptr)->EndGame();
    if (!UIManager::GetUIWnd(UIFlag::ui_dance_vos))
        co_await UIManager::OpenAsync(UIFlag::ui_dance_vos);
    m_pool = New<VOSNoteManager>();
    const bool hasNotes = co_await m_pool->Load();
    // The window is looked up again after the waits, since Begin uses it without a check.
    co_return hasNotes&& UIManager::GetUIWnd(UIFlag::ui_dance_vos);
}

void GameCtrl::Begin(AudioSource&)
{
    UI_VOSTatget& target = UIManager::GetUIWnd<UI_DanceVOS>(UIFlag::ui_dance_vos)->GetTarget();
    m_noteCtrl = New<VOSNoteController>(nullptr, *m_musicData, m_vosData.get(), 1, target, *m_pool);
}

void GameCtrl::Update()
{
    // There is no controller until Begin has run.
    if (!m_noteCtrl)
        return;
    m_noteCtrl->isAutoPlay = Auto->Value();
    m_noteCtrl->Update();
    SetLabelShow(Format("{0}: {1} / {2}", m_musicData->Name, m_noteCtrl->totalScore, m_noteCtrl->totalNoteScore));
}

} // namespace Dance::MusicTool
