/*
 * Draws the four-lane playing field and turns finger touches into calls on the note controller.
 * Init parks the buttons and mascots out of view; OnShow subscribes to the combo, level and
 * show-time messages and slides them in, OnCreateRankFx fills the effect slots, and OnHide undoes
 * both. In each frame OpenNewTouch first continues the grips, which are fingers already holding a
 * note, and then offers new touches to the controller. The judgements come back through the
 * Set...Show methods, while the combo messages drive the label, the screen effects and the
 * two-frame dance of the mascots.
 */
#include "client/dance/lanes/UI_VOSTatget.h"

#include "client/dance/charts/ModeDefs.h"
#include "client/dance/dancers/PlaceEffect.h"
#include "client/dance/lanes/LaneEvents.h"
#include "client/dance/lanes/VOSNoteController.h"
#include "client/dance/lanes/VOSNoteManager.h"
#include "client/sound/AudioManager.h"
#include "client/ui/helpers/GameHelper.h"
#include "engine/ui/Touches.h"
#include "engine/ui/UIKeyTouch.h"

namespace Modules::UI {

using Dance::RestartEffect, Dance::VOSNoteManager, Dance::MusicTool::VOSDef, Dance::MusicTool::VOSNoteController;

namespace {

constexpr float kTuanziHome = 516, kSongziHome = -525, kMascotLift = -60, kOffLanes = 1000;
constexpr float kRankWordLift = 90;
constexpr std::pair<u32, float> kComboCheers[] = {{20, 2}, {50, 3}, {100, 1000}}; // The mascots dance for so many seconds.

} // namespace

COMPONENT(UI_VOSTatget)

void UI_VOSTatget::Init()
{
    const float lineY = VOSDef::BtnPosY();
    m_BtnFxRoot->SetLocalPosition({0, lineY, 0});
    // The buttons and mascots start at the same far places to which OnAnimationPlay sends them on
    // hiding, so the first show slides them in from there. The effect root above stays on the line
    // throughout.
    m_BtnsRoot->SetLocalPosition({0, -kOffLanes, 0});
    m_Tuanzi->Object().SetLocalPosition({kOffLanes, lineY + kMascotLift, 0});
    m_Songzi->Object().SetLocalPosition({-kOffLanes, lineY + kMascotLift, 0});
    for (int num = 0; num < kLanes; ++num)
        LayOutButton(num);
    for (UITexture* picture : {&*m_BtnLine, &*m_BtnBGTex})
        picture->SetWidth(static_cast<int>(kLanes * VOSDef::BtnDistance()));
    m_linePicture.Show(*m_BtnLine, Dance::LanePicture(VOSDef::VOS_Str_BtnLine));
    m_bgPicture.Show(*m_BtnBGTex, Dance::LanePicture(VOSDef::VOS_Str_BtnBG));
    OnComboStop();
}

void UI_VOSTatget::LayOutButton(int num)
{
    const float distance = VOSDef::BtnDistance();
    // Subtracting 1.5 centres the four lanes about x = 0: with a distance of 200 they stand at
    // -300, -100, 100 and 300.
    const Vec3 place((static_cast<float>(num) - 1.5f) * distance, 0, 0);
    m_BtnFXArr[num].SetLocalPosition(place);
    m_BtnsArr[num].SetWidth(static_cast<int>(distance));
    SceneObject& button = m_BtnsArr[num].Object();
    button.SetLocalPosition(place);
    // The name is the lane number, 1 to 4. VOSNoteController::FindChannel parses the name of the
    // object that a touch hits, so another name here would cost the lane its touches.
    button.SetName(std::to_string(num + 1));
    // Together with the key of a lane, these move its finger by one lane. The letters lie beside the lanes' own, because a hand
    // that goes to the arrow keys is not back in time for the next note.
    if (button.AllBelow<UIKeyTouch>(Inactive::Include).size() > 1)
        return;
    // A second Init does not get here, because the two keys added by the first already make the
    // count exceed one.
    for (const auto& [keys, side] : {std::pair("S,H,Left", -1.0f), std::pair("G,L,Right", 1.0f)}) {
        auto& arrow = button.Add<UIKeyTouch>();
        arrow.m_key = keys;
        arrow.m_drag = {side * distance, 0};
        arrow.m_onlyJoins = true;
    }
}

SceneObject& UI_VOSTatget::NoteRoot() const { return *m_NoteRoot; }

void UI_VOSTatget::OnShow(VOSNoteController& controller)
{
    m_noteCtrl = &controller;
    // Ending the old subscriptions first keeps a repeated OnShow from handling each message twice.
    m_listening.End();
    Object().SetActive(true);
    Messenger::AddListener(MessengerEventDef::VOSOnRefreshLevel, {m_listening, this, &UI_VOSTatget::ChangeLevel});
    Messenger::AddListener(MessengerEventDef::VOSOnComboAdd, {m_listening, this, &UI_VOSTatget::OnComboChange});
    Messenger::AddListener(MessengerEventDef::VOSOnComboStop, {m_listening, this, &UI_VOSTatget::OnComboStop});
    Messenger::AddListener(MessengerEventDef::VOSOnShowTimeState, {m_listening, this, &UI_VOSTatget::OnShowTimeState});
    // The reset must precede the slide-in: OnComboStop ends the flipping task, and would cut off
    // the four-second dance that OnAnimationPlay starts.
    OnComboStop();
    OnAnimationPlay(true, false);
}

void UI_VOSTatget::OnHide()
{
    m_listening.End();
    m_grips.clear();
    // The press effects are reached through m_effects, so they are switched off before the map is
    // cleared.
    for (i32 num = 0; num < kLanes; ++num)
        SetPressFxShow(num, false, true);
    m_effects.clear();
    // A second call finds the controller already null and starts no new slide-out. This happens
    // when VOSPlay ends the game at the end of the song and again in Stop.
    if (std::exchange(m_noteCtrl, nullptr))
        OnAnimationPlay(false, true);
}

// A show time takes the lanes away but leaves the widget active, so that they can slide back.
void UI_VOSTatget::OnShowTimeState(bool isShowTime) { OnAnimationPlay(!isShowTime, false); }

void UI_VOSTatget::OnAnimationPlay(bool isShow, bool isEnd)
{
    const float mascotY = VOSDef::BtnPosY() + kMascotLift;
    TweenPosition::Begin(*m_BtnsRoot, isShow ? 0.5f : 1.0f, {0, isShow ? VOSDef::BtnPosY() : -kOffLanes, 0});
    TweenPosition::Begin(m_Songzi->Object(), 1, {isShow ? kSongziHome : -kOffLanes, mascotY, 0});
    TweenPosition& last = TweenPosition::Begin(m_Tuanzi->Object(), 1, {isShow ? kTuanziHome : kOffLanes, mascotY, 0});
    // The leaving buttons and both mascots take one second, so the end of this tween stands for
    // the end of the whole slide-out.
    if (isEnd)
        last.m_onFinished.Set(m_life([this] { Object().SetActive(false); }));
    if (isShow)
        PlayMascots(4);
}

// ---- Touches

void UI_VOSTatget::OpenNewTouch()
{
    if (!m_noteCtrl)
        return;
    // Grips go before new touches, so a grip made below gets its first DoTouch in the next frame
    // and not twice in this one.
    for (auto grip = m_grips.begin(); grip != m_grips.end();)
        grip = DoTouch(*grip, Touches::Find(grip->m_finger)) ? grip + 1 : m_grips.erase(grip);
    for (const FrameTouch& touch : Touches::All()) {
        // A touch that did not just begin, or that hit no button, has lane 0. Its light index is
        // then -1, which yields no light, and the touch is skipped.
        const i32 lane = touch.m_phase == TouchPhase::Began ? VOSNoteController::FindChannel(touch.m_position) : 0;
        TweenAlpha* light = m_BtnLights.Get(lane - 1);
        if (!light || std::ranges::count(m_grips, touch.m_fingerId, &Grip::m_finger) != 0)
            continue;
        light->ResetToBeginning();
        light->PlayForward();
        // A tap that is judged uses up the touch. Otherwise a hold or slide may take it, and the
        // head it returns is the key by which later drags and the release find its pieces.
        if (m_noteCtrl->StartClick(lane))
            continue;
        if (std::optional<std::string> head = m_noteCtrl->StartLongNote(lane))
            m_grips.push_back({touch.m_fingerId, std::move(*head), lane});
    }
}

// It returns whether the finger still holds. A touch that is cancelled or missing counts as lifted.
bool UI_VOSTatget::DoTouch(Grip& grip, const FrameTouch* touch)
{
    // A missing touch has no position, so its release is judged on the lane where the finger was
    // last seen.
    const i32 lane = touch ? VOSNoteController::FindChannel(touch->m_position) : grip.m_lane;
    const i32 lastLane = std::exchange(grip.m_lane, lane);
    bool isHold = true;
    if (touch && touch->m_phase == TouchPhase::Moved) {
        if (lastLane != 0 && lastLane != lane) // A quick finger has moved in the lane that it left, too.
            isHold = m_noteCtrl->DragNote(lastLane, touch->m_delta, grip.m_head);
        // A finger going from lane 2 to lane 3 is offered to both in that order; if lane 2 ends
        // the grip, lane 3 is not asked.
        if (isHold && lane != 0)
            isHold = m_noteCtrl->DragNote(lane, touch->m_delta, grip.m_head);
    } else if (touch && touch->m_phase == TouchPhase::Stationary) {
        isHold = m_noteCtrl->KeepPressNote(lane);
    } else {
        m_noteCtrl->UnPress(lane, grip.m_head);
        isHold = false;
    }
    if (!isHold)
        m_noteCtrl->LongEnd(grip.m_head);
    return isHold;
}

// ---- Effects

void UI_VOSTatget::OnCreateRankFx(VOSNoteManager& pool)
{
    // The kind goes up by one per slot, so the pool's kinds must follow the slot order: Hit is the
    // plain effect and the kind after it the critical one. An effect may come back null, hence the
    // checks at each use.
    const auto fill = [&pool](auto& effects, int kind, SceneObject& parent) {
        for (Ref<SceneObject>& effect : effects)
            effect = pool.MakeEffect(kind++, parent);
    };
    for (i32 num = 0; num < kLanes; ++num) {
        LaneEffects& lane = m_effects[num];
        fill(lane.m_hits, VOSNoteManager::Hit, m_BtnFXArr[num]);
        fill(lane.m_presses, VOSNoteManager::Press, m_BtnFXArr[num]);
        fill(lane.m_ranks, VOSNoteManager::Rank, m_BtnFXArr[num]);
        for (const Ref<SceneObject>& word : lane.m_ranks)
            if (word)
                word->SetLocalPosition({0, kRankWordLift, 0});
    }
    fill(m_screenComboFxs, VOSNoteManager::Screen, *m_ScreenEffectRoot);
    ChangeLevel(0);
}

/// The effects that cover the screen are made for one of 1280 x 720. The lanes stand at its lower edge.
void UI_VOSTatget::Update()
{
    const Vec2 screen = GameHelper::GetWidgetSize(), design(1280, 720);
    // On a widget size of 1280 x 960 the root moves up by 120 and stretches by 1.33 in height.
    m_ScreenEffectRoot->SetLocalPosition({0, (screen.y - design.y) / 2, 0});
    m_ScreenEffectRoot->SetLocalScale(Vec3(screen / design, 1));
}

void UI_VOSTatget::SetHitFxShow(i32 num, bool isCrit)
{
    // The check also keeps operator[] from adding an empty entry for a lane that has no effects,
    // as after OnHide.
    if (m_effects.contains(num))
        RestartEffect(m_effects[num].m_hits[isCrit]);
}

// Both effects are hidden, since a critical run may have begun or ended during the hold.
void UI_VOSTatget::SetPressFxShow(i32 num, bool isCrit, bool isClose)
{
    if (!m_effects.contains(num))
        return;
    for (const Ref<SceneObject>& effect : m_effects[num].m_presses)
        if (effect)
            effect->SetActive(false);
    if (!isClose)
        RestartEffect(m_effects[num].m_presses[isCrit]);
}

void UI_VOSTatget::SetRankEffectShow(i32 num, eNoteJudgeLevel level)
{
    if (!m_effects.contains(num))
        return;
    for (const Ref<SceneObject>& word : m_effects[num].m_ranks)
        if (word)
            word->SetActive(false);
    // The rank is used as an index into five words, so the order of the enumerators must match the
    // kinds from Rank on.
    RestartEffect(m_effects[num].m_ranks.at(static_cast<std::size_t>(level)));
}

// ---- The combo

void UI_VOSTatget::ChangeLevel(i32 level)
{
    level = std::clamp(level, 0, m_ComboLabels.size() - 1);
    m_curComboLabel = &m_ComboLabels[level];
    for (const Ref<UI_Dance_ComboLv>& label : m_ComboLabels)
        label->Object().SetActive(label == m_curComboLabel);
    // The counter also rises for an empty slot, so level 2 shows the second effect or nothing, and
    // level 0 hides them all.
    i32 effectLevel = 0;
    for (const Ref<SceneObject>& effect : m_screenComboFxs)
        if (++effectLevel; effect)
            effect->SetActive(effectLevel == level);
}

void UI_VOSTatget::OnComboChange(u32 combo, float comboRate)
{
    if (combo == m_curCombo && comboRate == m_curComboRate)
        return;
    m_curCombo = combo;
    m_curComboRate = comboRate;
    m_ComboRoot->SetActive(combo > 0);
    m_curComboLabel->Show(combo, comboRate);
    SceneObject& number = m_curComboLabel->lblCombo->Object();
    TweenScale::Begin(number, 0.1f, {1.4f, 1.4f, 1}).m_onFinished.Set(m_life([&number] {
        TweenScale::Begin(number, 0.05f, Vec3(1));
    }));
    // Only an exact count cheers: a combo of 20 plays "20combo" and two seconds of dancing, 21
    // plays nothing.
    for (const auto& [count, seconds] : kComboCheers)
        if (combo == count) {
            AudioManager::PlayAudio(Format("{0}combo", count), eAudioChannel::Sound_UI);
            PlayMascots(seconds);
        }
}

void UI_VOSTatget::OnComboStop()
{
    m_flipping.End();
    // A task that is ended early does not reach the line that clears this flag, so it is cleared
    // here; otherwise PlayMascots would refuse to start again.
    m_areMascotsPlaying = false;
    ShowMascotFrame(1);
    // ChangeLevel sets the current label, which OnComboChange then writes to. On the first call
    // the stored rate of 1 differs from 0, so the empty combo is not skipped as a repeat and the
    // combo root gets hidden.
    ChangeLevel(0);
    OnComboChange(0, 0);
}

void UI_VOSTatget::PlayMascots(float seconds)
{
    // A dance under way is not lengthened: a request made meanwhile is dropped.
    if (!std::exchange(m_areMascotsPlaying, true))
        m_flipping.Run(FlipMascots(seconds));
}

Task<> UI_VOSTatget::FlipMascots(float seconds)
{
    i32 frame = 1;
    for (float elapsed = 0; elapsed < seconds; elapsed += speed) {
        // 3 - frame swaps 1 and 2. At 0.25 seconds a frame, a dance of two seconds shows eight
        // frames; speed must be above zero for the loop to end.
        ShowMascotFrame(std::exchange(frame, 3 - frame));
        co_await Seconds(speed);
    }
    ShowMascotFrame(1);
    m_areMascotsPlaying = false;
}

void UI_VOSTatget::ShowMascotFrame(i32 frame)
{
    m_Tuanzi->SetSprite(Format("tuanzi_{0}", frame));
    m_Songzi->SetSprite(Format("songzi_{0}", frame));
}

} // namespace Modules::UI
