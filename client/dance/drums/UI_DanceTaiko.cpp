/*
 * Runs the drum game's window for one song, from loading and input to the soul bar. OnShowWnd
 * resets the round's state and starts Load, which prepares the effects and the controller that
 * Update then drives. A press or swipe on a drum goes through Hit to the controller, and a scoring
 * one sends a small note flying to the soul bar. New soul totals arrive by message and wait in
 * m_stepSoulQueue until such a note lands, so the bar moves with the landings and not with the
 * hits. ReportSoul sends what the song has earned since the last report.
 */
#include "client/dance/drums/UI_DanceTaiko.h"

#include "client/assets/AssetHelp.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/Occupied.h"
#include "client/dance/round/RoundEvents.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/settings/ClientSetting.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SongProgress.h"
#include "client/ui/animation/ToolkitTweens.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_SoulReward)
WINDOW(UI_DanceTaiko, ui_dance_taiko, ui_dance)

namespace {

// The combo node is moved here, besides being deactivated, whenever no combo runs.
constexpr Vec3 kParkedDrumCombo{1000, 0, 0};
// Preloading and playing both use this list, so a sound for another combo needs only a new entry
// here and a matching asset.
constexpr u32 kCheeredCombos[] = {20, 50, 100};

} // namespace

/* static */ void UI_DanceTaiko::CreateUI(u32 musicID, i32 diff)
{
    UIManager::Open(UIFlag::ui_dance_taiko, {.data = TaikoDanceParam{musicID, diff}});
}

void UI_DanceTaiko::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    BindDrum(*btnLeft, eTaikoDirection::Left);
    BindDrum(*btnRight, eTaikoDirection::Right);
    BindButtons();
    // Kind 0 is the only kind in this pool, and Hit takes its flying notes by that number.
    m_flyNoteQueue.AddKind(0, *flyNote, *flyNoteRoot);
}

void UI_DanceTaiko::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::BubbleModeComboAdd, {m_shown, this, &UI_DanceTaiko::OnComboAdd});
    Messenger::AddListener(MessengerEventDef::BubbleModelChangeComboLvl, {m_shown, this, &UI_DanceTaiko::OnChangeComboLvl});
    Messenger::AddListener(MessengerEventDef::BubbleModeComboStop, m_shown([this] {
        // Without this reset, a new combo that starts with the same count and rate as the last one
        // shown would be taken for a repeat in OnComboAdd and stay hidden.
        m_currentCombo = 0;
        m_ComboNode->SetLocalPosition(kParkedDrumCombo);
        m_ComboNode->SetActive(false);
    }));
    Messenger::AddListener(Dance::DanceTaikoController::RefreshTaikoSoulValue, m_shown([this](i32 soul) {
        // The message carries the song's running total, not a gain. A repeated total isn't queued,
        // since it would use up a landing note without moving the bar.
        if (std::exchange(m_roundTotalSoul, soul) != soul)
            m_stepSoulQueue.push_back(soul);
    }));
    Messenger::AddListener(SendMsgUpdateSoul, {m_shown, this, &UI_DanceTaiko::ReportSoul});
    Messenger::AddListener(ClientWorld::Str_RefreshTotalSoul, m_shown([this] {
        m_todaySoulValue = static_cast<i32>(ClientWorld::Singleton().todaySoulValue);
        // The day's new total is taken to contain all that has been reported so far. Remembering
        // that amount keeps FlyFinished from adding the same soul twice.
        m_soulInToday = m_reportedSoul;
        RefreshSoulUI(0);
    }));
    Messenger::AddListener(ClientWorld::Str_RefreshSakuraCoin, {m_shown, this, &UI_DanceTaiko::RefreshCoinValue});
}

void UI_DanceTaiko::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    Occupied::During(m_shown);
    // With an empty table the limit keeps its earlier value, which is 0 at first. RefreshCoinValue
    // prints the limit, so it has to come after this.
    if (const auto& constants = Config_t_world_constant::Singleton().Array; !constants.empty()) {
        m_maxCoinValue = constants.front().f_DanceRewardLimit;
        lblAddValue->SetText(Format(Localization::Get("{0}樱花币/分钟"), constants.front().f_AutoDanceRewardPerMinute));
    }
    RefreshCoinValue();
    // ApplyEffectVolume reads the toggle and not the setting, so the toggle must be set first.
    m_ToggleAudioEffect->Set(ClientSetting::Singleton().IsOpenAudioEffect(), false);
    ApplyEffectVolume();
    m_roundTotalSoul = m_reportedSoul = m_soulInToday = 0;
    // The combo and its rate must be reset before OnChangeComboLvl, which draws them. That call
    // also sets m_comboFrame, which OnComboAdd uses without a check.
    m_currentCombo = 0;
    m_currentComboRate = 1;
    ShowRewardMarks();
    OnChangeComboLvl(0);
    m_ComboNode->SetLocalPosition(kParkedDrumCombo);
    m_ComboNode->SetActive(false);
    AudioManager::InitAndroidAudio(eDanceGameMode::RoomDanceTaiko);
    for (const u32 combo : kCheeredCombos)
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, Format("{0}combo", combo));
    // The window counts as not ready until Load has everything in place and sets this to true.
    SetReadyShow(false);
    const TaikoDanceParam* song = wndData.Get<TaikoDanceParam>();
    // If the window was opened without a song, the defaults of TaikoDanceParam apply.
    m_shown.Run(Load(song ? *song : TaikoDanceParam()));
}

// Loads the effects and the chart side by side and then starts the song. The controller is stored
// before the first wait, so OnHideWnd can drop it at any time.
Task<> UI_DanceTaiko::Load(TaikoDanceParam song)
{
    struct Placed {
        std::string_view m_folder, m_name;
        SceneObject* m_parent;
        Vec3 m_position, m_scale;
        float m_seconds;
    };
    // The order must match the enum Effect, because the position in this array is also the index
    // in m_effects.
    const std::array<Placed, kEffects> effects{{
        {EffectAssetHelp::Subfolder_Taiko, "UIFX_taigu_002", btnLeft.Get(), {9, 90, 0}, Vec3(1), 2},
        {EffectAssetHelp::Subfolder_Taiko, "UIFX_taigu_001", btnRight.Get(), {-11, 90, 0}, Vec3(1), 2},
        {EffectAssetHelp::Subfolder_Taiko, "UIFX_taigu_005", judgePos.Get(), Vec3(0), Vec3(1), 1},
        {EffectAssetHelp::Subfolder_Taiko, "UIFX_taigu_008", flyEnd.Get(), Vec3(0), Vec3(1), 1},
        {EffectAssetHelp::Subfolder_UI_Dance, "UIFX_Yinjie", songNameEffectRoot.Get(), Vec3(0), {120, 120, 1}, 0},
    }};
    for (const Placed& effect : effects)
        m_loads.Add(New<EffectAssetItem>(effect.m_folder, effect.m_name));
    m_loads.Start();
    m_taikoCtrl = New<Dance::DanceTaikoController>(song.musicID, song.diff, *judgeEffRoot);
    const bool isPlayable = co_await m_taikoCtrl->Load();
    // The effects are awaited even if the chart has failed, and they must be there before the
    // slots show them below.
    co_await m_loads.Ended();
    if (!isPlayable) {
        UIMessageMgr::ShowMessageTipsById("The drum notes of this song couldn't be loaded.|这首歌曲的鼓谱加载失败。");
        // The window is closed from a timer without delay, not from within this task.
        After(0, m_shown([this] { Close(); }));
        co_return;
    }
    for (std::size_t i = 0; i < effects.size(); ++i) {
        const Placed& effect = effects[i];
        m_effects[i].Show(effect.m_folder, effect.m_name, *effect.m_parent,
            {.m_position = effect.m_position, .m_scale = effect.m_scale, .m_seconds = effect.m_seconds});
        // Showing and hiding an effect here prepares its slot, so that a hit only has to restart
        // it. The effect at the song's name is the one that stays visible.
        if (i != kSongName)
            m_effects[i].Hide();
    }
    SetReadyShow(true);
    // The row is used without a check. This relies on the controller's Load giving false for a
    // song that has none.
    m_SongNameLbl->SetKey(Config_t_music::Singleton().GetConfigById(song.musicID)->f_Name_old);
    m_SongNameLbl->Object().Get<TweenPosition>()->PlayForward();
    RefreshSongTime();
    Every(1, 1, {m_shown, this, &UI_DanceTaiko::RefreshSongTime});
    m_taikoCtrl->BeginGame({*singleNote, *sliderNote, *longNote, *noteRoot, *beginPos, *judgePos});
    taLine->m_style = TweenStyle::PingPong;
    // The line fades one way in half a beat, and PingPong brings it back in the other half. At 120
    // BPM a beat lasts 0.5 seconds, so the tween gets 0.25.
    taLine->m_duration = 60 / m_taikoCtrl->MusicBPM() / 2;
    taLine->PlayForward();
}

void UI_DanceTaiko::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    SetActiveByRoot(false);
}

void UI_DanceTaiko::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Update and Hit both check this pointer, so they do nothing from here until the next Load
    // creates a controller.
    m_taikoCtrl = {};
    for (EffectSlot& effect : m_effects)
        effect.Clear();
    m_loads.Clear();
    // Notes still in flight go back to the pool, and the totals they would have shown are dropped
    // with the queue. Otherwise they would move the bar of the next song.
    m_flyNoteQueue.GiveAll();
    m_stepSoulQueue.clear();
    // The toggle may have set the channel to 0. This puts the configured volume back for whatever
    // is played after this window.
    AudioManager::SetAudioVolume(eAudioChannel::Sound_Effect, AudioManager::GetAudioVolume(eAudioChannel::Sound_Effect));
}

void UI_DanceTaiko::Update()
{
    if (m_taikoCtrl)
        m_taikoCtrl->Update();
}

// ---- The drums

void UI_DanceTaiko::BindDrum(SceneObject& drum, eTaikoDirection side)
{
    // A cosine of 0.5 allows 60 degrees to either side of straight up.
    constexpr float kSwipePixels = 20, kCosOfSwipeAngle = 0.5f;
    // The two drums are the first two values of Effect, so the same index also fits m_pressPos,
    // which has just two places.
    const Effect index = side == eTaikoDirection::Left ? kLeftDrum : kRightDrum;
    UIEventListener& listener = UIEventListener::Get(drum);
    listener.m_onPress.Set(m_life([=, this](SceneObject*, bool isDown) {
        // A release only forgets the press, so drags after it have no starting point and count as
        // no movement.
        m_pressPos[index].reset();
        if (!isDown)
            return;
        m_pressPos[index] = UITouches::LastPosition();
        // The drum answers each press, whether or not it hits a note. The judge mark and the sound
        // in Hit are kept for hits that score.
        m_effects[index].Restart();
        Hit(side, false);
    }));
    listener.m_onDrag.Set(m_life([=, this](SceneObject*, Vec2) {
        const Vec2 way = m_pressPos[index] ? UITouches::LastPosition() - *m_pressPos[index] : Vec2(0);
        if (glm::length(way) < kSwipePixels)
            return;
        // The press is used up as soon as the finger has moved far enough, even in a wrong
        // direction, so one press gives one tap and at most one swipe. A way of (10, 20) is about
        // 22.4 long and needs a y of 11.2, so it counts. A way of (30, 10) is about 31.6 long and
        // needs 15.8, so it doesn't, and the drum must be pressed again.
        m_pressPos[index].reset();
        if (way.y >= glm::length(way) * kCosOfSwipeAngle)
            Hit(side, true);
    }));
}

void UI_DanceTaiko::Hit(eTaikoDirection side, bool isSlider)
{
    constexpr float kFlightSeconds = 0.5f;
    // Input can arrive before Load has created the controller or after OnHideWnd has dropped it.
    if (!m_taikoCtrl || !m_taikoCtrl->CheckHit(side, isSlider))
        return;
    AudioManager::PlayAndroidAudio(side == eTaikoDirection::Left ? AudioDefine::Effect_Taiko_Blue : AudioDefine::Effect_Taiko_Red,
        eAudioChannel::Sound_Effect);
    m_effects[kJudgeMark].Restart();
    SceneObject& note = *m_flyNoteQueue.Take(0);
    note.SetPosition(judgePos->Position());
    // The note leaves the judge mark and bends by way of flyCenter. FlyFinished returns it to the
    // pool, or OnHideWnd does if the window is hidden first.
    TweenPositionCurve::Begin(note, kFlightSeconds, flyEnd->Position(), *flyCenter, true)
        .m_onFinished.Set({this, &UI_DanceTaiko::FlyFinished});
}

// ---- The soul

void UI_DanceTaiko::FlyFinished(UITweener* tween)
{
    m_flyNoteQueue.Give(&tween->Object());
    m_effects[kSoulBar].Restart();
    // A hit needn't have changed the total, and then there may be nothing to show for this note.
    if (m_stepSoulQueue.empty())
        return;
    // Only the part of the total that the day's value lacks is added. If 30 of the song's soul are
    // in the day's value already, a queued 42 adds 12, and an older queued 25 adds 0 instead of
    // pulling the bar back.
    RefreshSoulUI(std::max(m_stepSoulQueue.front() - m_soulInToday, 0));
    m_stepSoulQueue.pop_front();
}

/// Marks for which the table has no row are hidden.
void UI_DanceTaiko::ShowRewardMarks()
{
    const auto& rows = Config_t_world_dance::Singleton().Array;
    m_todaySoulValue = static_cast<i32>(ClientWorld::Singleton().todaySoulValue);
    // The last row sets the full length of the bar, so the rows must rise in soul. The lower limit
    // of 1 keeps the divisions by this value valid, and without rows the earlier value stays.
    if (!rows.empty())
        m_maxSoulValue = std::max(static_cast<i32>(rows.back().f_SoulValue), 1);
    const auto maxBarWidth = static_cast<float>(hunBar->Object().Get<UIWidget>()->m_width);
    for (int i = 0; i < soulCellRewards.size(); ++i) {
        UI_Cell_SoulReward& mark = soulCellRewards[i];
        mark.Object().SetActive(i < std::ssize(rows));
        if (i >= std::ssize(rows))
            continue;
        mark.SoulValue = static_cast<i32>(rows[i].f_SoulValue);
        mark.lblRewardCount->SetText(ToText(rows[i].f_Reward));
        mark.SetState(false);
        Vec3 place = mark.Object().LocalPosition();
        // With a maximum of 1000 and a bar 400 wide, a mark for 250 soul stands at x = 100. A mark
        // beyond the maximum stops at the bar's end.
        place.x = std::min(static_cast<float>(mark.SoulValue) / static_cast<float>(m_maxSoulValue), 1.0f) * maxBarWidth;
        mark.Object().SetLocalPosition(place);
    }
    // The bar starts empty and then slides to the day's soul, which also lights the marks reached
    // earlier in the day.
    hunBar->Set(0);
    RefreshSoulUI(0);
}

void UI_DanceTaiko::RefreshSoulUI(i32 unreported)
{
    constexpr float kFillSeconds = 0.25f;
    const i32 soul = m_todaySoulValue + unreported;
    TweenSliderValue::Begin(hunBar->Object(), kFillSeconds, static_cast<float>(soul) / static_cast<float>(m_maxSoulValue));
    // Marks are only switched on here. ShowRewardMarks is what puts them out, when the window is
    // shown again.
    for (int i = 0; i < soulCellRewards.size(); ++i)
        if (soulCellRewards[i].SoulValue <= soul)
            soulCellRewards[i].SetState(true);
}

/// The server adds each report to the day's soul, so only what is new goes out.
void UI_DanceTaiko::ReportSoul()
{
    // With a round total of 70 and 50 reported, 20 goes out, and a second call right after it
    // sends 0. The total must not fall below the reported part, because the difference is sent
    // unsigned.
    ClientWorld::Singleton().SendMsgUpdateSoul(static_cast<u32>(m_roundTotalSoul - m_reportedSoul));
    m_reportedSoul = m_roundTotalSoul;
}

// ---- The combo, the coins and the time

void UI_DanceTaiko::OnChangeComboLvl(i32 level)
{
    // The four frames serve levels 0 to 3, so a level of 7 gets the last frame and a negative one
    // the first.
    m_comboFrame = &combolvlObjs[std::clamp(level, 0, combolvlObjs.size() - 1)];
    for (int i = 0; i < combolvlObjs.size(); ++i)
        combolvlObjs[i].Object().SetActive(&combolvlObjs[i] == m_comboFrame.Get());
    m_comboFrame->Show(m_currentCombo, m_currentComboRate);
}

void UI_DanceTaiko::OnComboAdd(u32 combo, float rate)
{
    // A message that changes nothing must not pulse the frame or play the cheer again.
    if (combo == m_currentCombo && rate == m_currentComboRate)
        return;
    m_currentCombo = combo;
    m_currentComboRate = rate;
    m_ComboNode->SetActive(true);
    m_ComboNode->SetLocalPosition(Vec3(0));
    m_comboFrame->Show(combo, rate);
    m_comboFrame->Pulse();
    if (std::ranges::count(kCheeredCombos, combo) > 0)
        AudioManager::PlayAudio(Format("{0}combo", combo), eAudioChannel::Sound_UI);
}

void UI_DanceTaiko::RefreshCoinValue()
{
    lblLimitUp->SetText(Format("{0}/{1}", ClientWorld::Singleton().todaySakuraValue, m_maxCoinValue));
}

void UI_DanceTaiko::RefreshSongTime() { m_SongCDLbl->SetText(MinutesAndSeconds(SongProgress::Now().m_left)); }

// ---- The buttons

void UI_DanceTaiko::BindButtons()
{
    constexpr float kUnfoldSwipe = 50;
    // The list and its handle take turns, so exactly one of them is active after each call.
    const auto showList = [this](bool isShown) {
        m_btnList->SetActive(isShown);
        m_btnShowBtnList->SetActive(!isShown);
    };
    btnClose->OnClick({this, &UI_DanceTaiko::OnClickClose});
    m_ChatBtn->OnClick([] { UIManager::Open(UIFlag::ui_chat); });
    m_ToggleAudioEffect->m_onChange.Set(m_life([this] {
        ApplyEffectVolume();
        ClientSetting::Singleton().SetIsOpenAudioEffect(m_ToggleAudioEffect->Value());
    }));
    m_btnHideBtnList->OnClick(m_life([showList] { showList(false); }));
    UIEventListener& handle = UIEventListener::Get(*m_btnShowBtnList);
    handle.m_onPress.Set(m_life([this] { m_btnPressPos = UITouches::LastPosition(); }));
    handle.m_onDrag.Set(m_life([this, showList] {
        const Vec2 way = UITouches::LastPosition() - m_btnPressPos;
        // The list unfolds on a drag to the right that is no steeper than 45 degrees. A way of
        // (60, 20) opens it, while (40, 50) is long enough but too steep.
        if (glm::length(way) >= kUnfoldSwipe && way.x >= std::abs(way.y))
            showList(true);
    }));
}

void UI_DanceTaiko::ApplyEffectVolume()
{
    // Muting touches only the channel. The configured volume is read again when the toggle goes
    // back on.
    AudioManager::SetAudioVolume(eAudioChannel::Sound_Effect,
        m_ToggleAudioEffect->Value() ? AudioManager::GetAudioVolume(eAudioChannel::Sound_Effect) : 0);
}

void UI_DanceTaiko::OnClickClose()
{
    const Callback<> leave = m_shown([this] {
        // The soul earned since the last report has to go out before the message that ends the
        // dance.
        ReportSoul();
        ClientWorld::Singleton().SendMsgEndTaikoDance();
    });
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("跳累了？休息会儿"), leave);
}

} // namespace Modules::UI
