/*
 * Runs the player's side of a dynamic group, from the count-in to the result. The controller hands
 * over a group, and Update turns the audio time into ticks that count in, place the arrows and
 * fill the bars. Once the arrows are placed, one beat at a time is open for keys; it closes when
 * it is judged or its time is over. After the last beat a message tells the controller to score
 * the group, and its answer brings up the judgement. The group belongs to the controller, and
 * m_curGroup only points to it.
 */
#include "client/dance/arrows/dynamic/UI_DanceDynamic.h"

#include "client/assets/EffectNameDefine.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/notes/PressTime.h"
#include "client/dance/round/RoundEvents.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

namespace {

// Ticks 0 to 3 count a group in, the arrows are placed on tick 2, and tick 4 is the first beat to
// play.
constexpr i32 kCountInBeats = 4, kPlacingTick = 2, kArrowsOfBeat = 3;

void RestartFade(TweenAlpha& fade, float seconds)
{
    fade.m_duration = seconds;
    fade.PlayForward();
    fade.ResetToBeginning();
}

/// Plays one child of an effect that has a child for each direction.
SceneObject* PlayForDirection(EffectSlot& slot, eDynamicArrowDir dir)
{
    // Without a shown effect nothing is played and null is returned, so a caller that moves the
    // effect must check the result.
    SceneObject* effect = slot.Shown();
    if (!effect)
        return nullptr;
    slot.Hide();
    // Directions start at 1 and children at 0, so direction 3 activates child 2 alone. This
    // happens while the slot is hidden, before the restart.
    for (SceneObject* child : effect->Children())
        child->SetActive(child->SiblingIndex() == static_cast<i32>(dir) - 1);
    slot.Restart();
    return effect;
}

} // namespace

COMPONENT(UI_DynamicDrumBeat)
WINDOW(UI_DanceDynamic, ui_dance_dynamic)

void UI_DynamicDrumBeat::OnPress(bool isDown)
{
    if (UI_DanceDynamic* window = Object().GetAbove<UI_DanceDynamic>(); window && isDown)
        window->OnDrumDown(beatType);
}

void UI_DanceDynamic::OnShowWnd(const UIWndData& wndData)
{
    ArrowsWnd::OnShowWnd(wndData);
    for (SceneObject* part : {&*metronomeRoot, &*arrowsRoot, &*crazyDoubleNumb, &*uiRoot})
        part->SetActive(false);
    ShowComboEffect(false);
    loveRoot->SetActive(m_isCoupleLove);
    HideAllLove();
}

void UI_DanceDynamic::LoadUIEff()
{
    for (EffectSlot& boom : m_hitBoomList)
        LoadEffect(boom, EffectNameDefine::UI_DG_Arrows, *effRoot);
    for (i32 index = 0; EffectSlot & press : m_keyEffects)
        LoadEffect(press, EffectNameDefine::UI_DG_BtnArrows, transBtnArrows[index++]);
    LoadEffect(m_crazyTime, EffectNameDefine::UI_DG_CrazyTime, *effRoot, {.m_position = {0, 100, 0}, .m_seconds = 3});
}

void UI_DanceDynamic::OnHideWnd()
{
    ArrowsWnd::OnHideWnd();
    // The group lives in the controller, so the pointer is dropped as soon as the window no longer
    // shows it.
    m_curGroup = nullptr;
}

void UI_DanceDynamic::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::DynDisplayUI, {m_shown, this, &UI_DanceDynamic::OnDynamicDisplay});
    Messenger::AddListener(Events::DynShowJudgeLevel, {m_shown, this, &UI_DanceDynamic::OnShowJudgeLevelEffect});
    Messenger::AddListener(Events::DynHideUI, {m_shown, this, &UI_DanceDynamic::OnHideDynUI});
    Messenger::AddListener(Events::DynShowUI, {m_shown, this, &UI_DanceDynamic::OnShowDynUI});
}

void UI_DanceDynamic::OnShowDynUI() { uiRoot->SetActive(true); }

void UI_DanceDynamic::OnHideDynUI()
{
    m_curGroup = nullptr;
    uiRoot->SetActive(false);
}

// ---- The ticks

void UI_DanceDynamic::OnDynamicDisplay(DynamicGroup& group, float beat, bool death)
{
    // The controller announces the first group twice. Starting over on the second call would set
    // the ticks back and hide what is already shown.
    if (m_curGroup == &group)
        return;
    m_curGroup = &group;
    m_oneBeatTime = beat;
    m_isDeath = death;
    // A group that is not yet marked as shown starts at tick -4 and gets an extra count-in of four
    // beats. Others start at 0.
    m_nextTick = group.isShow ? 0 : -kCountInBeats;
    for (SceneObject* part : {&spBeatNumb->Object(), &*metronomeRoot, &*arrowsRoot})
        part->SetActive(false);
}

void UI_DanceDynamic::Update()
{
    StepClock();
    // The loop catches up after a long frame: if the clock jumps from tick 1 to tick 3, tick 2
    // still runs and places the arrows.
    while (m_curGroup && !m_curGroup->isJudgeAllKey && m_centerAudioTime >= TimeOfTick(m_nextTick))
        Repeating4Beat(m_nextTick++);
    // The open beat is fetched again after each closing, because CloseBeat moves on to the next
    // beat or ends the group. Several beats can run out within one frame.
    for (const auto* beat = OpenBeat(); beat && (beat->isJudge || m_centerAudioTime > beat->endHitTime); beat = OpenBeat())
        CloseBeat();
}

void UI_DanceDynamic::Repeating4Beat(i32 tick)
{
    if (tick < kCountInBeats)
        CountIn(tick);
    else
        metronomeRoot->SetActive(false);
    if (tick == kPlacingTick)
        ShowCenterArrows();

    // A cell's bar fills during the beat before its own. A crazy group refills each cell two beats after it was played.
    const i32 beatCount = static_cast<i32>(m_curGroup->beatKeys.size());
    // On tick 3 the bar of beat 0 starts and grows until tick 4. The time left is measured from
    // the audio clock, so a late tick gets a shorter bar, but never one of zero or negative
    // length.
    if (const i32 coming = tick + 1 - kCountInBeats; coming >= 0 && coming < beatCount)
        CellOf(coming).PlayPlanAnim(std::max(TimeOfTick(tick + 1) - m_centerAudioTime, 0.01f));
    // With four cells, tick 6 puts beat 4 into the cell that beat 0 used on tick 4. A group of
    // four beats never gets here, as its beats all have their own cell.
    if (const i32 refill = tick + 2 - kCountInBeats; refill >= keyGroups.size() && refill < beatCount)
        ShowBeat(refill);
}

void UI_DanceDynamic::CountIn(i32 tick)
{
    // Adding the four beats first keeps the remainder from being negative: ticks -4 to -1 and
    // ticks 0 to 3 both give steps 0 to 3.
    const i32 step = (tick + kCountInBeats) % kCountInBeats;
    if (step == 0) {
        metronomeRoot->SetActive(true);
        RestartFade(*tAlphaBeat, m_oneBeatTime);
    }
    // The crazy look and the number appear only in the group's own count-in. During the extra one
    // before it the number stays hidden, as OnDynamicDisplay left it.
    if (tick == 0) {
        const bool isCrazy = m_curGroup->isCrazy;
        spBeat1->SetSprite(isCrazy ? "beat_21" : "beat_11");
        spBeat2->SetSprite(isCrazy ? "beat_22" : "beat_12");
        crazyDoubleNumb->SetActive(isCrazy);
        spBeatNumb->Object().SetActive(true);
        if (isCrazy) {
            m_crazyTime.Restart();
            AudioManager::PlayAudio("crazytime", eAudioChannel::Sound_UI);
        }
    }
    // Step 0 fills a quarter and shows 4, and step 3 fills the whole and shows 1.
    spBeat1->SetFillAmount(static_cast<float>(step + 1) / kCountInBeats);
    spBeat2->SetFillAmount(static_cast<float>(step + 1) / kCountInBeats);
    spBeatNumb->SetSprite(ToText(kCountInBeats - step));
}

void UI_DanceDynamic::ShowCenterArrows()
{
    for (i32 index = 0; index < keyGroups.size(); ++index)
        ShowBeat(index);
    arrowsRoot->SetActive(true);
    RestartFade(*tAlphaAllKey, m_oneBeatTime);

    // From here on OpenBeat returns a beat, so keys begin to count.
    m_curGroup->isInitJudgeRange = true;
    for (i32 tick = kCountInBeats; Dance::DynamicOneBeatKeys & beat : m_curGroup->beatKeys) {
        // The relative windows are replaced by absolute ones, the first around tick 4 and each
        // next one a beat later. As the result is written back to the same field, this must run
        // only once for a group.
        beat.rangeList = beat.rangeList.At(TimeOfTick(tick++), m_oneBeatTime);
        beat.startHitTime = beat.rangeList.StartTime();
        beat.endHitTime = beat.rangeList.EndTime();
    }
}

void UI_DanceDynamic::ShowBeat(i32 index)
{
    CellOf(index).InitKeys(m_curGroup->beatKeys.at(static_cast<std::size_t>(index)), m_curGroup->isCrazy, m_isDeath);
}

// ---- The keys

Dance::DynamicOneBeatKeys* UI_DanceDynamic::OpenBeat() const
{
    // No beat is open before the arrows are placed or after the last beat was closed, so keys and
    // closing both stop at this check.
    if (!m_curGroup || !m_curGroup->isInitJudgeRange || m_curGroup->isJudgeAllKey)
        return nullptr;
    return &m_curGroup->beatKeys.at(static_cast<std::size_t>(m_curGroup->curKeysIndex));
}

void UI_DanceDynamic::OnDrumDown(eDynamicArrowDir dir)
{
    // The button effect plays for each press, even if no beat is open to take the key.
    PlayForDirection(m_keyEffects.at(static_cast<std::size_t>(dir) - 1), dir);
    Dance::DynamicOneBeatKeys* beat = OpenBeat();
    if (!beat || beat->isJudge || !beat->IsInHitTime(Dance::AtPress(m_centerAudioTime)))
        return;
    UI_Cell_DynamicKeyGroup& cell = CellOf(m_curGroup->curKeysIndex);
    i32 index = 0;
    // JudgeKey also reports the arrow concerned through index. A right key plays its effect at
    // that arrow, and a wrong one greys it and those after it.
    if (!beat->JudgeKey(dir, Dance::AtPress(m_centerAudioTime), index)) {
        AudioManager::PlayAndroidAudio(AudioDefine::Effect_WrongKey, eAudioChannel::Sound_Effect);
        return cell.MissKeys(index);
    }

    const Vec3 position = cell.arrows[index].Object().Position();
    if (SceneObject* boom = PlayForDirection(m_hitBoomList.at(static_cast<std::size_t>(index)), dir))
        boom->SetPosition(position);
    // Hearts are numbered through the whole group: arrow 2 of beat 1 is 2 + 3 * 1 = 5.
    OpenLove(index + kArrowsOfBeat * m_curGroup->curKeysIndex, position);
    AudioManager::PlayAndroidAudio(AudioDefine::Effect_Dyn_Hit, eAudioChannel::Sound_Effect);
}

void UI_DanceDynamic::CloseBeat()
{
    DynamicGroup& group = *m_curGroup;
    // The caller must have made sure that a beat is open, as Update does, because the result is
    // used without a check.
    Dance::DynamicOneBeatKeys& beat = *OpenBeat();
    beat.CalculateJudgeRatio(); // A beat that ran out half entered earns what a wrong key would have left of it.
    CellOf(group.curKeysIndex).SetScoreRatio(beat.JudgeRatio);
    CellOf(group.curKeysIndex).MissKeys(beat.curArrowsIndex);
    if (group.curKeysIndex + 1 < std::ssize(group.beatKeys)) {
        ++group.curKeysIndex;
        return;
    }
    // The flag is set before the message goes out. It stops both loops in Update, while the
    // controller scores the group and, after the last one, has the window drop m_curGroup.
    group.isJudgeAllKey = true;
    Messenger::Broadcast(MessengerEventDef::DynOneGroupFinished);
}

// ---- The result

void UI_DanceDynamic::OnShowJudgeLevelEffect(eNoteJudgeLevel level, u16 perfectCount, i32 comboLevel)
{
    // The arrows stay for one more beat, so that the player can see the result on them.
    After(m_oneBeatTime, {m_shown, this, &UI_DanceDynamic::InvokeHideArrowRoot});
    ShowJudgement(level, perfectCount);
    if (level == eNoteJudgeLevel::Perfect) {
        AudioManager::PlayAudio(AudioDefine::Effect_Au_Perfect1, eAudioChannel::Sound_UI);
        // There are five sounds, so a combo level of 0 plays the first and one of 7 plays the
        // fifth.
        AudioManager::PlayAudio(Format("au_perfect{0}", std::clamp(comboLevel, 1, 5)), eAudioChannel::Sound_UI);
    }
    ShowComboEffect(comboLevel >= 3);
    // The hearts must fly before they are hidden, because FlyLove collects the positions of those
    // that are still active.
    if (level != eNoteJudgeLevel::Miss)
        FlyLove();
    HideAllLove();
}

void UI_DanceDynamic::InvokeHideArrowRoot() { arrowsRoot->SetActive(false); }

void UI_DanceDynamic::ShowComboEffect(bool isShown)
{
    for (TweenAlpha* frame : {&*taBGFrame, &*taLeftBG, &*taRightBG}) {
        // The fade starts only on frames that were hidden, so a combo that goes on does not make
        // them flash at each judgement.
        if (isShown && !frame->Object().ActiveSelf())
            RestartFade(*frame, m_oneBeatTime / 2);
        frame->Object().SetActive(isShown);
    }
}

void UI_DanceDynamic::OpenLove(i32 index, const Vec3& position)
{
    // An index beyond the hearts in the scene is skipped, so a long group cannot reach past the
    // last child.
    if (!m_isCoupleLove || index >= loveRoot->ChildCount())
        return;
    // With four cells, indices 12 to 23 belong to the second half of a crazy group. That half
    // reuses the same cells, so its hearts sit 47 higher, at 111 instead of 64, and do not land on
    // those of the first half.
    const bool isSecondHalf = index / (keyGroups.size() * kArrowsOfBeat) == 1;
    SceneObject& heart = loveRoot->ChildAt(index);
    heart.SetLocalPosition(loveRoot->ToLocal(position) + Vec3(0, isSecondHalf ? 64 + 47 : 64, 0));
    heart.SetActive(true);
}

void UI_DanceDynamic::FlyLove()
{
    std::vector<Vec3> positions;
    for (const SceneObject* heart : loveRoot->Children())
        if (heart->ActiveSelf())
            positions.push_back(heart->Position());
    // If no heart was opened, no message is sent, so listeners do not get an empty list.
    if (!positions.empty())
        Messenger::Broadcast(MessengerEventDef::OnShowLoveFlyAnim, positions);
}

void UI_DanceDynamic::HideAllLove()
{
    for (SceneObject* heart : loveRoot->Children())
        heart->SetActive(false);
}

} // namespace Modules::UI
