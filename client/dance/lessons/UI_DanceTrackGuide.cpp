#include "client/dance/lessons/UI_DanceTrackGuide.h"

#include "client/dance/lessons/GuidTrackDanceNoteCtrl.h"
#include "client/dance/lessons/LessonWnd.h"
#include "client/dance/track/TrackEvents.h"

namespace Modules::UI {

WINDOW(UI_DanceTrackGuide, ui_dance_track_guide, ui_dance_track)

UI_DanceTrackGuide::UI_DanceTrackGuide() = default;
UI_DanceTrackGuide::~UI_DanceTrackGuide() = default;

void UI_DanceTrackGuide::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    m_buttons.Bind(eTrackDirection::Left, *btnLeft, *litLeft);
    m_buttons.Bind(eTrackDirection::Right, *btnRight, *litRight);
}

void UI_DanceTrackGuide::RegisterMessage()
{
    QVNormalWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::OnRefreshCameraLinePos, {m_shown, this, &UI_DanceTrackGuide::OnRefreshNoteRootPos});
}

void UI_DanceTrackGuide::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    SetReadyShow(false);
    CloseWithRound(*this);
    m_guidNoteCtrl = New<GuidTrackDanceNoteCtrl>(
        *NoteRoot, *JudgeEffRoot, TrackUIPools::NotePatterns{templateSingleNote, templateSliderNote, templateLongNote});
    m_buttons.m_onPress = {m_guidNoteCtrl.get(), &GuidTrackDanceNoteCtrl::JudgeNotePress};
    m_buttons.m_onSwipe = {m_guidNoteCtrl.get(), &GuidTrackDanceNoteCtrl::JudgeNoteDrag};
    m_guidNoteCtrl->LoadAsset(m_shown([this] { SetReadyShow(true); }));
}

void UI_DanceTrackGuide::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_guidNoteCtrl.reset();
    Messenger::Broadcast(MessengerEventDef::OnRefreshCameraLinePos, Vec3(0)); // The song's window has scrolled along.
}

void UI_DanceTrackGuide::LateUpdate()
{
    if (m_guidNoteCtrl)
        m_guidNoteCtrl->Update();
}

void UI_DanceTrackGuide::OnRefreshNoteRootPos(Vec3 offset)
{
    NoteRoot->SetLocalPosition(offset);
    JudgeEffRoot->SetLocalPosition(offset);
}

} // namespace Modules::UI
