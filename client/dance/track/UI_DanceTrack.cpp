/*
 * Connects the track's events and the two buttons to a TrackUIPools that lives only while the
 * window is shown. OnShowWnd creates it, binds the buttons to it and reports the window ready once
 * its effects are loaded; OnHideWnd ends it. In between, the handlers turn screen positions into
 * the notes' plane and pass them on, and LateUpdate steps the pools with the song.
 */
#include "client/dance/track/UI_DanceTrack.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/RoundEvents.h"
#include "client/dance/track/TrackEvents.h"
#include "client/dance/track/TrackUIPools.h"
#include "client/ui/windows/QVUIRoot.h"

namespace Modules::UI {

WINDOW(UI_DanceTrack, ui_dance_track)

UI_DanceTrack::UI_DanceTrack() = default;
// It is defined here because the header only declares TrackUIPools, and destroying m_uiPools needs
// the full type.
UI_DanceTrack::~UI_DanceTrack() = default;

void UI_DanceTrack::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    m_buttons.Bind(eTrackDirection::Left, *btnLeft, *litLeft);
    m_buttons.Bind(eTrackDirection::Right, *btnRight, *litRight);
}

void UI_DanceTrack::RegisterMessage()
{
    QVNormalWnd::RegisterMessage();
    namespace Bus = MessengerEventDef;
    // The listeners are bound to m_shown because handlers such as this one use m_uiPools, which
    // exists only between OnShowWnd and OnHideWnd.
    Messenger::AddListener(Bus::OnCreateTrackNote, {m_shown, this, &UI_DanceTrack::OnCreateTrackNote});
    Messenger::AddListener(Bus::OnRefreshJudgeCirclePos, {m_shown, this, &UI_DanceTrack::OnRefreshJudgeCirclePos});
    Messenger::AddListener(Bus::OnRefreshCameraLinePos, {m_shown, this, &UI_DanceTrack::OnRefreshNoteRootPos});
    Messenger::AddListener(Bus::OnDisplaySecondLongNote, {m_shown, this, &UI_DanceTrack::OnDisplaySecondLongNote});
    Messenger::AddListener(Bus::OnRefreshBeginPointPos, {m_shown, this, &UI_DanceTrack::OnRefreshBeginPointPos});
    Messenger::AddListener(Bus::OnCloseTrackDanceCritEff, {m_shown, this, &UI_DanceTrack::OnCloseAllTrackNoteCritEff});
    Messenger::AddListener(Bus::ShowUltimateChallengeEffect, {m_shown, this, &UI_DanceTrack::OnShowUltimateChallengeEffect});
    Messenger::AddListener(Bus::OnDisplayCritJudgeCircle, {m_shown, this, &UI_DanceTrack::OnChangeCritJudgeCircleActive});
    Messenger::AddListener(Bus::OnChangeTrackUIRootActive, {m_shown, this, &UI_DanceTrack::ChangeRootActive});
    Messenger::AddListener(Bus::BubbleModeComboAdd, {m_shown, this, &UI_DanceTrack::onComboChange});
    Messenger::AddListener(Bus::OnShowTrackButton, {m_shown, this, &UI_DanceTrack::OnShowLRBtn});
    Messenger::AddListener(Bus::ChangeCoupleLoveState, {m_shown, this, &UI_DanceTrack::OnChangeCoupleLoveState});
}

void UI_DanceTrack::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // The window counts as ready only when the callback of LoadAsset has run, since no note can be
    // created before that.
    SetReadyShow(false);
    // The prefabs must stand in the order single, slider, long, which is the order of
    // TrackUINoteType and not that of the header.
    m_uiPools = New<TrackUIPools>(
        *NoteRoot, *JudgeEffRoot, TrackUIPools::NotePatterns{prefabSingleNote, prefabSliderNote, prefabLongNote});
    // The buttons hold a plain pointer to the pools, so they are bound again each time the window
    // is shown.
    m_buttons.m_onPress = {m_uiPools.get(), &TrackUIPools::JudgeNotePress};
    m_buttons.m_onSwipe = {m_uiPools.get(), &TrackUIPools::JudgeNoteDrag};
    m_uiPools->LoadAsset(m_shown([this] { SetReadyShow(true); }));
    m_challenge.Load(*effectsRoot);
    // Loading goes on while the root is hidden. ChangeRootActive shows it.
    uiRoot->SetActive(false);
    OnShowLRBtn(false, 0);
}

void UI_DanceTrack::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_challenge.Clear();
    if (!m_uiPools)
        return;
    // Destroy scores the current note and needs living pools, so it comes before they are given
    // up. Moving the pointer out leaves LateUpdate nothing to step.
    m_uiPools->Destroy();
    Retire(std::move(m_uiPools));
}

void UI_DanceTrack::LateUpdate()
{
    if (m_uiPools)
        m_uiPools->Update();
}

// ---- The controller's events

Vec3 UI_DanceTrack::ToNoteSpace(const Vec3& screenPos) const
{
    // Only x and y come from the camera. The depth is that of NoteRoot, so that all notes lie in
    // one plane.
    return {Vec2(Ref(Quovella::QVUIRoot::Singleton().UICamera())->ScreenToWorld(screenPos)), NoteRoot->Position().z};
}

void UI_DanceTrack::OnCreateTrackNote(TrackNote& note, Vec3 screenPos, float leadTime, bool isCritical, bool inCoupleLove)
{
    m_uiPools->CreateNote(note, ToNoteSpace(screenPos), leadTime, isCritical, inCoupleLove);
}

void UI_DanceTrack::OnDisplaySecondLongNote(Vec3 screenPos, float leadTime, bool inCoupleLove)
{
    m_uiPools->DisplaySecondLongNote(ToNoteSpace(screenPos), leadTime, inCoupleLove);
}

void UI_DanceTrack::OnRefreshJudgeCirclePos(Vec3 screenPos) { m_uiPools->RefreshJudgeCirclePos(ToNoteSpace(screenPos)); }

void UI_DanceTrack::OnRefreshBeginPointPos(Vec3 screenPos, bool isShow)
{
    m_uiPools->RefreshBeginPointPos(ToNoteSpace(screenPos), isShow);
    // Hiding the begin point also puts the roots back to their origin, which undoes the offset
    // that followed the line.
    if (!isShow)
        OnRefreshNoteRootPos({});
}

// The interface's camera draws the notes and must stay, so their roots follow the line.
void UI_DanceTrack::OnRefreshNoteRootPos(Vec3 offset)
{
    // Both roots get the same offset, or the judge words would drift away from their notes.
    NoteRoot->SetLocalPosition(offset);
    JudgeEffRoot->SetLocalPosition(offset);
}

void UI_DanceTrack::OnCloseAllTrackNoteCritEff() { m_uiPools->CloseAllNoteCritEffect(); }
void UI_DanceTrack::OnShowUltimateChallengeEffect() { m_challenge.Show(); }
void UI_DanceTrack::OnChangeCritJudgeCircleActive(bool isActive) { m_uiPools->ShowCritJudgeCircle(isActive); }
void UI_DanceTrack::OnChangeCoupleLoveState(bool isInCoupleLove) { m_uiPools->ResetAllUINoteCoupleLoveState(isInCoupleLove); }

void UI_DanceTrack::ChangeRootActive(bool isActive)
{
    uiRoot->SetActive(isActive);
    if (isActive) // The head-up display has opened since, and its score panel must not hide a note. The buttons stay below it.
        FixDepth(*m_noteLayers, UIID());
}

void UI_DanceTrack::onComboChange(u32 combo, [[maybe_unused]] float ratio)
{
    // The flourish needs an exact match, so it plays once as the combo passes each mark: 50 shows
    // it and 51 does not.
    if (combo == 20 || combo == 50 || combo == 100)
        m_uiPools->ShowChangeComboLvlEffect();
}

void UI_DanceTrack::OnShowLRBtn(bool isShow, float oneBeatTime)
{
    // When the hints are hidden the beat time is not read, so such callers may pass any value.
    for (TweenAlpha* hint : {ta_Left.Get(), ta_Right.Get()}) {
        hint->Object().SetActive(isShow);
        if (!isShow)
            continue;
        // One run of the hint takes half a beat. A beat of 0.6 seconds gives 0.3 seconds.
        hint->m_duration = oneBeatTime * 0.5f;
        hint->PlayForward();
        hint->ResetToBeginning();
    }
}

} // namespace Modules::UI
