#include "client/dance/track/UI_DanceTrack.h"

#include "client/core/MessengerEventDef.h"
#include "client/dance/track/TrackUIPools.h"
#include "client/ui/QVUIRoot.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

constexpr float kShortestTrackDrag = 20; // In pixels.

eTrackDirection DirectionOfDrag(const Vec2& way)
{
    if (std::abs(way.y) >= std::abs(way.x))
        return way.y > 0 ? eTrackDirection::Up : eTrackDirection::Down;
    return way.x > 0 ? eTrackDirection::Right : eTrackDirection::Left;
}

} // namespace

WINDOW(UI_DanceTrack, ui_dance_track)

UI_DanceTrack::UI_DanceTrack() = default;
UI_DanceTrack::~UI_DanceTrack() = default;

void UI_DanceTrack::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    UIEventListener::Get(*btnLeft).m_onPress.Set({this, &UI_DanceTrack::OnPressBtnLeft});
    UIEventListener::Get(*btnRight).m_onPress.Set({this, &UI_DanceTrack::OnPressBtnRight});
    for (SceneObject* button : {btnLeft.Get(), btnRight.Get()})
        UIEventListener::Get(*button).m_onDrag.Set({this, &UI_DanceTrack::OnDragBtn});
}

void UI_DanceTrack::RegisterMessage()
{
    QVNormalWnd::RegisterMessage();
    namespace Bus = MessengerEventDef;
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
    SetReadyShow(false);
    uiPools = New<TrackUIPools>(*NoteRoot, *JudgeEffRoot,
                                TrackUIPools::NotePatterns{prefabSingleNote, prefabSliderNote, prefabLongNote});
    uiPools->LoadAsset({m_shown, [this] { SetReadyShow(true); }});
    m_challenge.Load(*effectsRoot);
    uiRoot->SetActive(false);
    OnShowLRBtn(false, 0);
}

void UI_DanceTrack::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_challenge.Clear();
    if (!uiPools)
        return;
    uiPools->Destroy();
    Retire(std::move(uiPools));
}

void UI_DanceTrack::LateUpdate()
{
    if (uiPools)
        uiPools->Update();
}

// ---- The controller's events

Vec3 UI_DanceTrack::ToNoteSpace(const Vec3& screenPos) const
{
    return {Vec2(Ref(Quovella::QVUIRoot::Singleton().UICamera())->ScreenToWorld(screenPos)), NoteRoot->Position().z};
}

void UI_DanceTrack::OnCreateTrackNote(const TrackNote& note, Vec3 screenPos, float leadTime, bool isCritical, bool inCoupleLove)
{
    // The controller lends its note, and reads the judgement from it.
    uiPools->CreateNote(const_cast<TrackNote&>(note), ToNoteSpace(screenPos), leadTime, isCritical, inCoupleLove);
}

void UI_DanceTrack::OnDisplaySecondLongNote(Vec3 screenPos, float leadTime, bool inCoupleLove)
{
    uiPools->DisplaySecondLongNote(ToNoteSpace(screenPos), leadTime, inCoupleLove);
}

void UI_DanceTrack::OnRefreshJudgeCirclePos(Vec3 screenPos) { uiPools->RefreshJudgeCirclePos(ToNoteSpace(screenPos)); }

void UI_DanceTrack::OnRefreshBeginPointPos(Vec3 screenPos, bool isShow)
{
    uiPools->RefreshBeginPointPos(ToNoteSpace(screenPos), isShow);
    if (!isShow)
        OnRefreshNoteRootPos({});
}

// The interface's camera draws the notes and must stay, so their roots follow the line.
void UI_DanceTrack::OnRefreshNoteRootPos(Vec3 offset)
{
    NoteRoot->SetLocalPosition(offset);
    JudgeEffRoot->SetLocalPosition(offset);
}

void UI_DanceTrack::OnCloseAllTrackNoteCritEff() { uiPools->CloseAllNoteCritEffect(); }
void UI_DanceTrack::OnShowUltimateChallengeEffect() { m_challenge.Show(); }
void UI_DanceTrack::OnChangeCritJudgeCircleActive(bool isActive) { uiPools->ShowCritJudgeCircle(isActive); }
void UI_DanceTrack::ChangeRootActive(bool isActive) { uiRoot->SetActive(isActive); }
void UI_DanceTrack::OnChangeCoupleLoveState(bool isInCoupleLove) { uiPools->ResetAllUINoteCoupleLoveState(isInCoupleLove); }

void UI_DanceTrack::onComboChange(u32 combo, [[maybe_unused]] float ratio)
{
    if (combo == 20 || combo == 50 || combo == 100)
        uiPools->ShowChangeComboLvlEffect();
}

void UI_DanceTrack::OnShowLRBtn(bool isShow, float oneBeatTime)
{
    for (TweenAlpha* hint : {ta_Left.Get(), ta_Right.Get()}) {
        hint->Object().SetActive(isShow);
        if (!isShow)
            continue;
        hint->m_duration = oneBeatTime * 0.5f;
        hint->PlayForward();
        hint->ResetToBeginning();
    }
}

// ---- The buttons

void UI_DanceTrack::OnPressBtnLeft([[maybe_unused]] SceneObject* go, bool press)
{
    litLeft->SetActive(press);
    OnPressBtn(eTrackDirection::Left, press, m_left, m_right);
}

void UI_DanceTrack::OnPressBtnRight([[maybe_unused]] SceneObject* go, bool press)
{
    litRight->SetActive(press);
    OnPressBtn(eTrackDirection::Right, press, m_right, m_left);
}

void UI_DanceTrack::OnPressBtn(eTrackDirection dir, bool press, Button& own, const Button& other)
{
    own.m_isDown = own.canJudgeDrag = press;
    own.m_time = Clock::Time();
    if (const UITouch* touch = UITouches::Current())
        own.pressPos = touch->m_position;
    if (uiPools)
        uiPools->JudgeNotePress(dir, press, press && other.m_isDown && own.m_time - other.m_time < Valid_Click_Interval);
}

void UI_DanceTrack::OnDragBtn(SceneObject* go, [[maybe_unused]] Vec2 delta)
{
    Button& own = go == btnLeft.Get() ? m_left : m_right;
    const UITouch* touch = UITouches::Current();
    if (!touch || !uiPools || glm::distance(touch->m_position, own.pressPos) < kShortestTrackDrag)
        return;
    if (std::exchange(own.canJudgeDrag, false))
        uiPools->JudgeNoteDrag(DirectionOfDrag(touch->m_position - own.pressPos));
}

} // namespace Modules::UI
