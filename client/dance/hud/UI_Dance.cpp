/*
 * Shows a dance round: score panel, song name, time left, combo, star strip and the effects at the
 * end. OnShowWnd picks the panel and prepares the effects, and after that messages from the round
 * drive nearly everything, while Update only keeps the clock. Combo messages go to the frame in
 * m_comboFrame, which changes with the combo's level. The star strip is scaled to its farthest
 * mark, and both the marks and the score must use that scale.
 */
#include "client/dance/hud/UI_Dance.h"

#include "client/assets/AssetHelp.h"
#include "client/assets/EffectNameDefine.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEvents.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SongProgress.h"
#include "client/ui/plates/PlateSpacing.h"
#include "engine/scene/Loop.h"

namespace Modules::UI {

namespace {

constexpr Vec3 kParkedCombo{1000, 0, 0};
constexpr float kEndEffectSeconds = 3;

// The switch lives outside the window, so it can be set before a window exists and holds for later
// ones.
struct StarStripSwitch : CSingleton<StarStripSwitch> {
    bool m_isOn = false;
};

/// Returns the setting that lists the score fractions at which stars drop, or 0.
u32 StarDropSetting(eDanceGameMode mode)
{
    using enum eDanceGameMode;
    using namespace SystemSetting;
    // Several modes share a setting. A mode missing from this list gets 0, and the strip then
    // depends on whether a row with that number exists.
    constexpr std::pair<eDanceGameMode, u32> kSettings[] = {{Bubble, kBubbleStarDrops}, {VOS, kBubbleStarDrops},
        {Audition, kAuditionStarDrops}, {BurstAu, kAuditionStarDrops}, {Dynamic, kDynamicStarDrops}, {Track, kTrackStarDrops},
        {Ride, kTrackStarDrops}};
    for (const auto& [listed, id] : kSettings)
        if (listed == mode)
            return id;
    return 0;
}

} // namespace

WINDOW(UI_Dance, ui_dance)

/* static */ bool UI_Dance::IsShowStarCount() { return StarStripSwitch::Singleton().m_isOn; }

/* static */ void UI_Dance::SetIsShowStarCount(bool isShown) { StarStripSwitch::Singleton().m_isOn = isShown; }

void UI_Dance::InitWndOnStart()
{
    InitButtons();
    // The bonus text is hidden by this event, so the action has to run to its end or be restarted.
    critAction->OnFinishedAllActionsEvent.Set({this, &UI_Dance::OnFinishCritAction});
    ClientIdol::Singleton().GetIdolEventReward();
    PlateSpacing::KeepClear(*m_ComboNode);
    for (UI_ScorePanel* panel : Panels())
        PlateSpacing::KeepClear(panel->Object());
}

void UI_Dance::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // InitInfo chooses the panel by this type, so it must be set first. A window opened without a
    // type counts as a common dance.
    m_danceType = wndData.Number<eDanceGameType>().value_or(eDanceGameType::Common);
    const std::string_view folder = EffectAssetHelp::Subfolder_UI_Dance;
    m_decoration.Show(folder, "UIFX_Yinjie", *bgObj, {.m_position = {774, -63, 0}, .m_scale = Vec3(120, 120, 1)});
    InitInfo();
    m_ComboNode->SetLocalPosition(kParkedCombo);
    m_ComboNode->SetActive(false);
    // This sets m_comboFrame, which onComboChange uses without a check.
    OnChangeComboLvl(0);

    for (const auto& [slot, name] : {std::pair(&m_allPerfectEffect, EffectNameDefine::UI_ALL_Perfect),
             std::pair(&m_allCombeEffect, EffectNameDefine::UI_ALL_Combo),
             std::pair(&m_completeEffect, EffectNameDefine::UI_Complete),
             std::pair(&m_wonderEffect, EffectNameDefine::UI_Wonder)}) {
        // The closing effects are shown and hidden at once, so that ShowResultEffect only has to
        // restart the right one.
        slot->Show(folder, name, Object(), {.m_seconds = kEndEffectSeconds});
        slot->Hide();
    }
    for (const std::string_view sound : {"20combo", "50combo", "100combo"})
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
}

void UI_Dance::OnReadShow()
{
    QVNormalWnd::OnReadShow();
    m_ActionRunner->Run();
}

void UI_Dance::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_decoration.Clear();
    for (UI_ScorePanel* panel : Panels())
        if (panel->IsShow)
            panel->OnHide();
    // The sound toggle may have set the channel to 0, and this window's mute must not outlast it.
    AudioManager::SetAudioVolume(eAudioChannel::Sound_Effect, AudioManager::GetAudioVolume(eAudioChannel::Sound_Effect));
}

void UI_Dance::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::BubbleModeComboAdd, {m_shown, this, &UI_Dance::onComboChange});
    Messenger::AddListener(Events::BubbleModeComboStop, {m_shown, this, &UI_Dance::onComboStop});
    Messenger::AddListener(Events::BubbleModelChangeComboLvl, {m_shown, this, &UI_Dance::OnChangeComboLvl});
    Messenger::AddListener(Events::OnChangeCoupleComboLvl, {m_shown, this, &UI_Dance::OnChangeCoupleComboLvl});
    Messenger::AddListener(Events::BubbleModeScoreChange, {m_shown, this, &UI_Dance::OnChangeSelfScore});
    Messenger::AddListener(Events::ShowCritAddScores, {m_shown, this, &UI_Dance::OnShowCritScores});
    Messenger::AddListener(Events::DanceBeginShowTime, {m_shown, this, &UI_Dance::OnBeginShowTime});
    Messenger::AddListener(Events::DanceEndShowTime, {m_shown, this, &UI_Dance::OnEndShowTime});
    Messenger::AddListener(Events::DanceShowLight, {m_shown, this, &UI_Dance::ShowLight});
    Messenger::AddListener(Events::DanceShowNPCToggle, {m_shown, this, &UI_Dance::ShowNpcToggle});
    Messenger::AddListener(Events::HideAllToggleBtn, {m_shown, this, &UI_Dance::HideAllToggleBtn});
    Messenger::AddListener(Events::DanceEndResult, {m_shown, this, &UI_Dance::ShowResultEffect});
}

std::array<UI_ScorePanel*, 4> UI_Dance::Panels() const
{
    return {&*m_CommonCtrl, &*m_StarBossCtrl, &*m_DancePartyCtrl, &*m_DuetDanceCtrl};
}

void UI_Dance::InitInfo()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    // The permission is read before the next line sets it back to true. A room that forbids
    // leaving therefore does so for one showing and must forbid it again for the next.
    m_btnBack->SetActive(rooms.canQuitHalfwayInDance && !NoviceGuide::IsRunning());
    rooms.AllowQuitHalfway(true); // A round that no room prepares can be left.

    // Lessons and the theatre dance songs that no room has chosen.
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    // A running dance names its own song, and the room's choice counts only when there is none. If
    // the song has no row, the label keeps its text.
    if (const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(dance ? dance->DanceMusicID() : room.chooseSongId)) {
        m_SongNameLbl->SetKey(song->f_Name_old);
        if (TweenPosition* slide = m_SongNameLbl->Object().Get<TweenPosition>())
            slide->PlayForward();
    }
    ShowTimeLeft(0);

    // All panels go off first, because the window may still have the panel of an earlier round
    // active.
    for (UI_ScorePanel* panel : Panels())
        panel->Object().SetActive(false);
    starDropRoot->SetActive(false);
    using enum eDanceGameType;
    // A couple dance gets the duet panel. The last branch covers a range of the enum, so it
    // depends on the order of the values there, and a type that no branch names shows no panel.
    if (m_danceType == Common)
        (dance && dance->IsCoupleDance() ? m_DuetDanceCtrl : m_CommonCtrl)->OnShow();
    else if (m_danceType == StarBoss)
        m_StarBossCtrl->OnShow();
    else if (m_danceType == DanceParty)
        m_DancePartyCtrl->OnShow();
    else if (m_danceType >= SpiritOrdeal && m_danceType <= IdolRoadDance)
        m_CommonCtrl->OnShow();
    if (m_danceType == Common || m_danceType == StarBoss)
        ShowStarCount();
}

// ---- The clock

void UI_Dance::Update() { ShowTimeLeft(static_cast<i32>(SongProgress::Now().m_left)); }

void UI_Dance::ShowTimeLeft(i32 seconds)
{
    // Update calls this each frame, but the text is built only when the whole second changes. For
    // 61.9 and 61.1 seconds left, both calls pass 61 and the second does nothing.
    if (std::exchange(m_secondsLeft, seconds) != seconds)
        m_SongCDLbl->SetText(MinutesAndSeconds(static_cast<float>(seconds)));
}

// ---- The combo

void UI_Dance::onComboChange(u32 combo, float comboRate)
{
    // After a stop the node is inactive, so even an unchanged combo passes this check and is shown
    // again.
    if (m_ComboNode->ActiveSelf() && combo == m_currentCombo && comboRate == m_currentComboRate)
        return;
    m_currentCombo = combo;
    m_currentComboRate = comboRate;
    m_ComboNode->SetLocalPosition(Vec3(0));
    m_ComboNode->SetActive(true);
    m_comboFrame->Show(combo, comboRate);
    m_comboFrame->Pulse();
    if (combo == 20 || combo == 50 || combo == 100)
        AudioManager::PlayAudio(Format("{0}combo", combo), eAudioChannel::Sound_UI);
}

void UI_Dance::onComboStop()
{
    m_ComboNode->SetLocalPosition(kParkedCombo);
    m_ComboNode->SetActive(false);
}

// A level outside the array gets the nearest frame.
void UI_Dance::OnChangeComboLvl(i32 level) { UseComboFrame(combolvlObjs[std::clamp(level, 0, combolvlObjs.size() - 1)]); }

void UI_Dance::OnChangeCoupleComboLvl() { UseComboFrame(*comboLvCouple); }

void UI_Dance::UseComboFrame(UI_Dance_ComboLv& frame)
{
    // The search covers inactive frames and isn't limited to the level frames, so the couple frame
    // and the level frames replace each other.
    for (UI_Dance_ComboLv* other : m_ComboNode->AllBelow<UI_Dance_ComboLv>(Inactive::Include))
        other->Object().SetActive(other == &frame);
    m_comboFrame = &frame;
    // The new frame takes over the current combo at once instead of waiting for the next hit.
    frame.Show(m_currentCombo, m_currentComboRate);
}

// ---- The star strip

void UI_Dance::ShowStarCount()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const Row<Item_t_system_config> setting = Config_t_system_config::Singleton().GetConfig(StarDropSetting(room.chooseGameMode));
    // The strip needs the switch, a list of drops from the room and a setting for the mode.
    // Otherwise it stays hidden, as InitInfo left it.
    if (!IsShowStarCount() || room.starDropList.empty() || !setting)
        return;
    std::vector<float> fractions;
    // The setting holds ten-thousandths separated by bars. A text such as "2000|4000|8000" gives
    // 0.2, 0.4 and 0.8, and an entry that is no number gives 0.
    for (const std::string_view text : Split(setting->f_value, "|", Empty::Drop))
        fractions.push_back(ParseOrZero<float>(text) / 10'000);
    // The largest fraction becomes the right end of the strip. It is a divisor below and in
    // OnChangeSelfScore, so the strip is given up unless it is above 0.
    m_maxDropStarValue = fractions.empty() ? 0 : std::ranges::max(fractions);
    if (!(m_maxDropStarValue > 0))
        return;

    starDropRoot->SetActive(true);
    ts_StarSlider->Object().Need<UISlider>().Set(0);
    const auto width = static_cast<float>(ts_StarSlider->Object().Need<UIWidget>().m_width);
    for (std::size_t index = 0; const Ref<UI_Cell_DropStar>& mark : dropStarArray) {
        SceneObject& object = mark->Object();
        // A mark needs both a fraction and a drop. The index rises only for marks in use, so after
        // the first mark without a pair all later ones are hidden too.
        object.SetActive(index < fractions.size() && index < room.starDropList.size());
        if (!object.ActiveSelf())
            continue;
        const RewardItemElem& drop = room.starDropList[index];
        // With a largest fraction of 0.8, the mark for 0.4 gets the target 0.5 and stands in the
        // middle of the bar. The drop is looked up before the index rises here, so both come from
        // the same place in their lists.
        mark->Init(fractions[index++] / m_maxDropStarValue, drop.m_nItemID, drop.m_nCount);
        object.SetLocalPosition({mark->TargetValue * width, object.LocalPosition().y, object.LocalPosition().z});
    }
}

void UI_Dance::OnChangeSelfScore(i32 score, i32 totalNoteScore)
{
    if (!(m_maxDropStarValue > 0) || totalNoteScore <= 0)
        return;
    // This is the scale the marks use. With 1000 points in all notes and a largest fraction of
    // 0.8, a score of 400 gives 400 / 800 = 0.5, which reaches the mark for 0.4. Scores past the
    // last mark stay at 1.
    const float value =
        std::clamp(static_cast<float>(score) / (m_maxDropStarValue * static_cast<float>(totalNoteScore)), 0.0f, 1.0f);
    TweenSliderValue::Begin(ts_StarSlider->Object(), ts_StarSlider->m_duration, value);
    // The marks get the new value at once, while the bar is still sliding towards it. Each mark
    // sees to it that it drops only once.
    for (const Ref<UI_Cell_DropStar>& mark : dropStarArray)
        mark->ShowDrop(value);
}

// ---- Effects

void UI_Dance::OnShowCritScores(i32 bonus)
{
    // A second bonus may come while the first is still on show, so the action is stopped and
    // started again with the new text.
    critAction->Stop();
    lblCritScores->SetText(Format("+{0}", bonus));
    lblCritScores->Object().SetActive(true);
    critAction->Run();
}

void UI_Dance::OnFinishCritAction()
{
    critAction->Stop();
    lblCritScores->Object().SetActive(false);
}

void UI_Dance::OnBeginShowTime()
{
    m_isInShowTime = true;
    // With the scene toggled off there is nothing to hide.
    if (m_ToggleScene->Value())
        After(0.4f, {m_shown, this, &UI_Dance::ShowTimeHideStage});
}

void UI_Dance::ShowTimeHideStage()
{
    // Show time may have ended during the delay. Hiding the stage then would undo what
    // OnEndShowTime has just restored.
    if (m_isInShowTime)
        AppInterface::GetDanceModule().ShowStage(false);
}

void UI_Dance::OnEndShowTime()
{
    // The flag must fall first, because OnClickSceneToggle does nothing while it is set.
    m_isInShowTime = false;
    OnClickSceneToggle(); // It brings the stage back, or applies a change that had to wait.
}

void UI_Dance::ShowLight()
{
    whiteLight->SetActive(true);
    After(1, {m_shown, this, &UI_Dance::HideLight});
}

void UI_Dance::HideLight()
{
    whiteLight->SetActive(false);
    // The tweens are rewound while the light is off, so the next ShowLight plays them from the
    // start. The search has to include inactive objects, since the light was deactivated just
    // above.
    for (TweenColor* tween : whiteLight->AllBelow<TweenColor>(Inactive::Include)) {
        tween->SetEnabled(true);
        tween->ResetToBeginning();
    }
}

void UI_Dance::ShowResultEffect()
{
    const Dance::ICoreGame* dance = AppInterface::GetDanceModule().DanceLogic();
    // Spectators have no result of their own, and they keep the back button.
    if (!dance || dance->IsAudience())
        return;
    m_btnBack->SetActive(false); // What she has earned is hers by now.
    // This type of dance ends with the same effect for each result, and no sound is played here.
    if (m_danceType == eDanceGameType::IdolPlayoff)
        return m_wonderEffect.Restart();
    const eDanceResult result = dance->mineDanceResult;
    // Results other than AP and AC share the plain ending. Effect and sound are chosen as a pair
    // so that they can't come apart.
    const auto [effect, sound] = result == eDanceResult::AP   ? std::pair(&m_allPerfectEffect, "allperfect")
                                 : result == eDanceResult::AC ? std::pair(&m_allCombeEffect, "allcombo")
                                                              : std::pair(&m_completeEffect, "complete");
    effect->Restart();
    AudioManager::PlayAudio(sound, eAudioChannel::Sound_UI);
}

} // namespace Modules::UI
