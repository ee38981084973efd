/*
 * Gives a lesson four kinds of practice note: tap, swipe, chord and hold. AutoPlayAnim resets a
 * note's clock and runs its animation, and the player's input is then judged by that clock, except
 * for the chord, which compares two presses with each other. WaitOnBeat freezes the clock at the
 * best moment, so the player can take any time. The results go back through callbacks that are
 * emptied as they are called, so the lesson has to set them again for each use.
 */
#include "client/dance/lessons/GuideNotes.h"

#include "client/assets/EffectNameDefine.h"
#include "client/dance/bubble/UI_BubbleNoteBase.h"
#include "client/dance/lessons/LessonEffects.h"
#include "client/dance/notes/PressTime.h"
#include "client/sound/AudioDefine.h"
#include "client/ui/requests/Refusals.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

// In seconds: the best moment on a note's clock, the longest time for a swipe, and the widest gap
// between the two presses of a chord.
constexpr float kBestTouchTime = 1, kLongestSwipe = 0.5f, kChordInterval = 0.1f;
constexpr Vec2 kSwipeBounds{100.0f / 1280, 50.0f / 720}; // They are the least width and the most height, as parts of the screen.
// The length of the lightning at scale 1. A gap of 250 between the buttons stretches it by 2.5.
constexpr float kChordLightningLength = 100;

void KeepFirstLevel(SceneObject* effect) { ShowComboChild(effect, 0); }

} // namespace

COMPONENT(GuideSingleNote)
COMPONENT(GuideSlideNote)
COMPONENT(GuideDoubleNote)
COMPONENT(GuideLongNote)

void GuideNote::Awake() { m_anim->OnFinishedAllActionsEvent.Add({this, &GuideNote::OnPlayAnimFinished}); }

void GuideNote::Update()
{
    // While the note waits on the beat, the clock keeps the value that WaitOnBeat gave it.
    if (!m_isWaitingOnBeat)
        m_timer += Clock::Delta();
}

// Switching the collider off stops the touches and leaves the button visible.
void GuideNote::SetButtonEnable(bool isEnabled) { m_button->Need<BoxCollider>().SetEnabled(isEnabled); }

void GuideNote::Show()
{
    SetIsShow(true);
    m_anim->Stop();
}

void GuideNote::Hide()
{
    SetIsShow(false);
    // The callback is taken out before it runs, so it runs once and may itself set a new one.
    std::exchange(m_onHide, {})();
}

void GuideNote::PlayAnim(Callback<> onAnimFinished)
{
    m_onAnimFinished = std::move(onAnimFinished);
    m_anim->Run();
}

void GuideNote::AutoPlayAnim(Callback<> onAnimFinished, Callback<> onPlayerActionSuccess)
{
    // The state of the last try is cleared before the animation starts, or an old answer would
    // count for the new run.
    m_timer = 0;
    m_haveDone = m_isWaitingOnBeat = false;
    m_onPlayerActionSuccess = std::move(onPlayerActionSuccess);
    m_anim->Stop();
    PlayAnim(std::move(onAnimFinished));
}

void GuideNote::WaitOnBeat()
{
    // With the clock fixed at 1, an answer always falls inside the perfect range.
    m_timer = kBestTouchTime;
    m_isWaitingOnBeat = true;
}

void GuideNote::OnPlayAnimFinished() { std::exchange(m_onAnimFinished, {})(); }

eGuideNoteJudgeLevel GuideNote::CheckIsSuccess([[maybe_unused]] eGuideNoteType noteType)
{
    m_haveDone = true;
    Log::Info("Time{0}", m_timer);
    // The ranges lie around the best time of 1: an answer at 1.1 is perfect, one at 0.5 is cool,
    // and one at 0.2 or 1.5 is a miss.
    if (m_timer > 0.7f && m_timer < 1.3f)
        return eGuideNoteJudgeLevel::perfect;
    return m_timer > 0.3f && m_timer < 0.7f ? eGuideNoteJudgeLevel::cool : eGuideNoteJudgeLevel::miss;
}

eGuideNoteJudgeLevel GuideNote::OnPlayerFinish(eGuideNoteType noteType)
{
    // The note disappears whatever the result. The success callbacks run only for cool or perfect;
    // after a miss the caller has to decide what follows.
    SetIsShow(false);
    const eGuideNoteJudgeLevel level = CheckIsSuccess(noteType);
    if (level != eGuideNoteJudgeLevel::miss) {
        std::exchange(m_onPlayerActionSuccess, {})();
        std::exchange(m_onClickSuccess, {})();
    }
    return level;
}

bool GuideNote::CheckHaveDone()
{
    // Asking has a visible effect: a note without an answer shows its miss at this moment.
    if (!m_haveDone)
        ShowJudgement(eGuideNoteJudgeLevel::miss);
    return m_haveDone;
}

// The effects hang on the note's parent, so they can go on playing after the note itself is
// hidden.
void GuideNote::LoadEffect(EffectSlot& slot, std::string_view name) { LoadLessonEffect(slot, name, *Object().Parent()); }

void GuideNote::LoadJudgementEffects()
{
    LoadEffect(m_effectBoom, EffectNameDefine::UI_BubbleNote_Boom_Common);
    LoadEffect(m_effectPerfect, EffectNameDefine::UI_BubbleNote_Perfect);
    LoadEffect(m_effectCool, EffectNameDefine::UI_BubbleNote_Cool);
    LoadEffect(m_effectMiss, EffectNameDefine::UI_BubbleNote_Miss);
}

void GuideNote::ShowJudgement(eGuideNoteJudgeLevel level)
{
    if (level == eGuideNoteJudgeLevel::miss)
        return PlayLessonEffect(m_effectMiss, Object());
    PlayLessonEffect(m_effectBoom, Object());
    PlayLessonEffect(level == eGuideNoteJudgeLevel::perfect ? m_effectPerfect : m_effectCool, Object());
}

void GuideNote::HideEffect()
{
    for (EffectSlot* effect : {&m_effectBoom, &m_effectPerfect, &m_effectCool, &m_effectMiss})
        effect->Hide();
}

// ---- Tap and swipe

void GuideSingleNote::Awake()
{
    GuideNote::Awake();
    LoadJudgementEffects();
    // The subclass chooses the gesture here, so tap and swipe share the rest of the setup and the
    // judging.
    RegisterButtonEvent();
}

void GuideSingleNote::SetShowStar(bool isShown) { m_star->SetActive(isShown); }
void GuideSingleNote::RegisterButtonEvent() { OnClick(*m_button, {this, &GuideSingleNote::OnClickButton}); }

void GuideSingleNote::OnClickButton()
{
    const eGuideNoteJudgeLevel level = OnPlayerFinish(eGuideNoteType::simple);
    ShowJudgement(level);
    // A miss ends the note through Hide and its callback. After a success the callbacks in
    // OnPlayerFinish have already carried the lesson on.
    if (level == eGuideNoteJudgeLevel::miss)
        Hide();
    else
        AudioManager::PlayAudio(AudioDefine::Effect_SingleNote_Normal, eAudioChannel::Sound_Effect);
}

void GuideSlideNote::RegisterButtonEvent() { UIEventListener::Get(*m_button).m_onPress.Set({this, &GuideSlideNote::OnPress}); }

void GuideSlideNote::OnPress([[maybe_unused]] SceneObject* target, bool isPressed)
{
    // At the release the touch may already be gone, and then the last known position stands in for
    // it.
    const Vec2 position = UITouches::Current() ? UITouches::Current()->m_position : UITouches::LastPosition();
    if (isPressed) {
        m_startPos = position;
        m_startTime = Clock::Time();
        return;
    }
    // The distance is a share of the screen, so the limits hold for every resolution. On 1280 by
    // 720, 160 to the right and 20 down give 0.125 and 0.028, which passes. Movement to the left
    // is negative and never counts.
    const Vec2 way = (position - m_startPos) / Screen::Size();
    if (way.x <= kSwipeBounds.x || std::abs(way.y) >= kSwipeBounds.y)
        return;
    // A good path that took too long only brings a hint, and the note stays for another try.
    if (Clock::Time() - m_startTime < kLongestSwipe)
        OnClickButton();
    else
        TellKey("Lesson_FlickFaster", Tell::Tip);
}

// ---- The chord

void GuideDoubleNote::Awake()
{
    GuideNote::Awake();
    for (SceneObject* button : {&*m_button, &*m_button2}) {
        // A plain click on one button does not finish the chord; it brings the booms and the hint
        // to press both.
        OnClick(*button, m_life([this] {
            PlayBooms();
            TellKey("Lesson_BothAtOnce", Tell::Tip);
        }));
        UIEventListener::Get(*button).m_onPress.Set({this, &GuideDoubleNote::OnPressButton});
    }
    LoadEffect(m_effectBoom, EffectNameDefine::UI_BubbleNote_Boom_Common);
    LoadEffect(m_effectBoom2, EffectNameDefine::UI_BubbleNote_Boom_Common);
    LoadEffect(m_effectPerfect, EffectNameDefine::UI_BubbleNote_Perfect);
    // The lightning has to fill only the space between the buttons, so one button's width is taken
    // off the distance of their centres.
    const float gap = glm::distance(m_note1->LocalPosition(), m_note2->LocalPosition()) - m_button->Need<BoxCollider>().m_size.x;
    m_effectShark.Show(EffectAssetHelp::Subfolder_UI_Dance, EffectNameDefine::UI_BubbleNote_Lighting, Object(),
        {.m_scale = Vec3(gap / kChordLightningLength, 1, 1),
            .m_onShown = m_life([](SceneObject* effect) { KeepFirstLevel(effect); })});
}

void GuideDoubleNote::SetButtonEnable(bool isEnabled)
{
    GuideNote::SetButtonEnable(isEnabled);
    m_button2->Need<BoxCollider>().SetEnabled(isEnabled);
}

void GuideDoubleNote::Show()
{
    GuideNote::Show();
    // A press from an earlier showing must not pair with the first press of this one.
    m_pressNote1Time = m_pressNote2Time = std::nullopt;
}

void GuideDoubleNote::OnPressButton(SceneObject* target, bool isPressed)
{
    (target == m_button.Get() ? m_pressNote1Time : m_pressNote2Time) =
        isPressed ? std::optional(Dance::PressTime()) : std::nullopt;
    // A release clears its time, so both buttons must be down together. At 60 frames a second the
    // limit is 0.1; at 10 frames it grows to 1.5 * 0.1 = 0.15.
    const double interval = std::max(kChordInterval, 1.5f * Clock::Delta()); // Two slow frames may part what came together.
    if (m_pressNote1Time && m_pressNote2Time && std::abs(*m_pressNote1Time - *m_pressNote2Time) < interval)
        OnClickDouble();
}

void GuideDoubleNote::PlayBooms()
{
    PlayLessonEffect(m_effectBoom, *m_note1);
    PlayLessonEffect(m_effectBoom2, *m_note2);
}

void GuideDoubleNote::OnClickDouble()
{
    // A chord has no grades: once both presses meet, it ends as perfect, and the lesson goes on
    // through the callback of Hide.
    Hide();
    m_pressNote1Time = m_pressNote2Time = std::nullopt;
    AudioManager::PlayAudio(AudioDefine::Effect_SingleNote_Normal, eAudioChannel::Sound_Effect);
    PlayBooms();
    PlayLessonEffect(m_effectPerfect, Object());
}

// ---- The hold

void GuideLongNote::Awake()
{
    GuideNote::Awake();
    UIEventListener::Get(*m_button).m_onPress.Set({this, &GuideLongNote::OnPressButton});
    // The hold is complete when this animation has run to its end, and no release is needed for
    // it.
    m_animPressing->OnFinishedAllActionsEvent.Add({this, &GuideLongNote::Hide});
    LoadJudgementEffects();
    LoadLessonEffect(m_effectPressed, EffectNameDefine::UI_BubbleNote_LongHold, Object(),
        {.m_onShown = m_life([](SceneObject* effect) { KeepFirstLevel(effect); })});
}

void GuideLongNote::Show()
{
    GuideNote::Show();
    StopHolding();
}

void GuideLongNote::Hide()
{
    // Cleared first, so the release that follows a completed hold is not taken for letting go too
    // early.
    isKeepHold = false;
    GuideNote::Hide();
    CleanLongEffAudio();
    AudioManager::PlayAudio(AudioDefine::Effect_LongNote_NormalEnd, eAudioChannel::Sound_Effect);
    // The grade shown at the end was fixed by the moment of the press.
    ShowJudgement(m_curLevel);
}

void GuideLongNote::OnPressButton([[maybe_unused]] SceneObject* target, bool isPressed)
{
    if (isPressed) {
        // Only the start of the hold is timed. Its length is measured by the pressing animation.
        m_curLevel = CheckIsSuccess(eGuideNoteType::longer);
        m_animPressing->Run();
        m_effectPressed.Restart();
        m_longEffAudio.Play(AudioDefine::Effect_LongNote_Normal);
        isKeepHold = true;
    } else if (isKeepHold) {
        // Letting go before the animation ends silences the hold and stops that animation, so it
        // cannot report a finished hold later. The try then counts as a miss.
        StopHolding();
        OnReStart();
    }
}

void GuideLongNote::StopHolding()
{
    isKeepHold = false;
    CleanLongEffAudio();
    m_animPressing->Stop();
    m_effectPressed.Hide();
}

void GuideLongNote::OnReStart()
{
    OnFaild();
    ShowJudgement(eGuideNoteJudgeLevel::miss);
}

void GuideLongNote::CleanLongEffAudio() { m_longEffAudio.Stop(); }

} // namespace Modules::UI
