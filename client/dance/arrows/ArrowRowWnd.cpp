/*
 * Draws a four-beat bar with a running cursor and a row of arrows, and turns key presses into a
 * result. Messages open and close the bar, while ShowGroup lends a group that BeginGroup keeps in
 * m_curGroup; OnDrumDown then passes its keys to the derived window. JudgeBeatRound writes the
 * judgement into that borrowed group, where the controller reads it. Update steps the clock first,
 * since the cursor and the beat key both depend on it.
 */
#include "client/dance/arrows/ArrowRowWnd.h"

#include "client/assets/EffectNameDefine.h"
#include "client/config/SystemConfigTable.h"
#include "client/dance/arrows/ArrowEvents.h"
#include "client/dance/hud/UI_Dance.h"
#include "client/dance/notes/PressTime.h"
#include "client/dance/round/RoundEvents.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"

namespace Modules::UI {

namespace {

// A beat is a quarter of the bar, and a group's target lies at three quarters.
constexpr float kBeatOfBar = 0.25f, kTargetOfBar = 0.75f;

} // namespace

void ArrowRowWnd::OnShowWnd(const UIWndData& wndData)
{
    const std::vector<UICenterGrid*> rows = Rows();
    for (UICenterGrid* row : rows)
        row->hideInactive = true;
    // Cells are kept for later openings, and each row gets an equal run: with 2 rows and 10 cells,
    // cell 4 goes to row 4 * 2 / 10 = 0 and cell 5 to row 1. They must exist before
    // ArrowsWnd::OnShowWnd, which calls LoadUIEff to fill their slots.
    while (m_cells.size() < CellCount()) {
        SceneObject& cell = AddChild(rows.at(m_cells.size() * rows.size() / CellCount())->Object(), arrowTemplate->Object());
        cell.SetName(ToText(m_cells.size()));
        m_cells.emplace_back().m_arrow = cell.Get<UI_AuditionArrows>();
    }
    taBeatBG->SetEnabled(false);
    taBeatBG->m_style = TweenStyle::PingPong;
    OnHideUI();
    ArrowsWnd::OnShowWnd(wndData);
}

void ArrowRowWnd::LoadUIEff()
{
    for (const Ref<UI_AuditionDrumBeat>& key : arryDrumBeat)
        LoadEffect(m_keyEffects.at(static_cast<std::size_t>(key->beatType) - 1),
            Format("UIFX_AU_BtnArrow_{0}", NameOf(key->beatType)), key->Object());
    for (Cell& cell : m_cells) {
        LoadEffect(cell.m_blueBoom, EffectNameDefine::UI_AuditionNote_Boom_Blue, *effRoot);
        LoadEffect(cell.m_yellowBoom, EffectNameDefine::UI_AuditionNote_Boom_Yellow, *effRoot);
    }
    LoadEffect(m_star, EffectNameDefine::UI_Audition_Star, *starEffRoot);
    // LoadEffect leaves the star hidden like the others, so it has to be started here.
    m_star.Restart();
}

void ArrowRowWnd::OnHideWnd()
{
    ArrowsWnd::OnHideWnd();
    m_curGroup = nullptr;
}

void ArrowRowWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::AuditionDisplayUI, {m_shown, this, &ArrowRowWnd::OnDisplayUI});
    Messenger::AddListener(Events::AuditionHideUI, {m_shown, this, &ArrowRowWnd::OnHideUI});
    Messenger::AddListener(Events::AuditionHideArrows, {m_shown, this, &ArrowRowWnd::OnHideArrows});
    Messenger::AddListener(Events::AuditionShowJudgeLevel, {m_shown, this, &ArrowRowWnd::OnShowJudgeLevel});
    Messenger::AddListener(Events::AuditionModelChangeComboLvl, {m_shown, this, &ArrowRowWnd::OnChangeComboLvl});
}

// ---- The bar

void ArrowRowWnd::OnDisplayUI(float barLength, float barOrigin)
{
    hideRoot->SetActive(true);
    m_fourBeatTime = barLength;
    m_musicBeginTime = barOrigin;
    HideJudgement();
    MoveCursor();
}

void ArrowRowWnd::OnHideUI()
{
    hideRoot->SetActive(false);
    OnHideArrows();
}

void ArrowRowWnd::Update()
{
    StepClock();
    if (hideRoot->ActiveSelf())
        MoveCursor();
}

void ArrowRowWnd::MoveCursor()
{
    // Before the bar's origin fmod gives a negative share, and the clamp holds the cursor at the
    // start: time 0.5 with origin 1 and length 2 gives -0.25, shown as 0.
    const float share = std::clamp(ShareOfBar(m_centerAudioTime), 0.0f, 1.0f);
    transCursor->SetPosition(glm::mix(beginCursor->Position(), endCursor->Position(), share));
}

float ArrowRowWnd::ShareOfBar(float musicTime) const
{
    return m_fourBeatTime > 0 ? std::fmod(musicTime - m_musicBeginTime, m_fourBeatTime) / m_fourBeatTime : 0;
}

// ---- The row

void ArrowRowWnd::ShowArrow(std::size_t index, AuditionArrowsDirection direction, AuditionArrowType type)
{
    UI_AuditionArrows& arrow = *m_cells.at(index).m_arrow;
    arrow.arrowDir = direction;
    arrow.arrowType = type;
    arrow.Object().SetActive(true);
    arrow.SetState(false, m_isCoupleLove);
}

void ArrowRowWnd::BeginGroup(Dance::MusicTool::ArrowGroup& group, float beatTime)
{
    m_curGroup = &group;
    m_oneBeatTime = beatTime;
    // The target comes four beats after displayTime, so at displayTime the cursor passes the same
    // place one bar early. Opening the beat key a beat later keeps such a press from being judged
    // as on target: with beats of 0.5 and displayTime 8, it opens at 8.5 for a target at 10.
    m_openClickBeatTime = std::max(0.0f, group.displayTime + beatTime);
    group.rangeList = group.rangeList.At(kTargetOfBar, kBeatOfBar);

    for (UICenterGrid* row : Rows()) {
        row->Object().SetActive(true);
        row->Reposition();
    }
    // The booms hang under effRoot and do not follow the cells, so they are moved once Reposition
    // has placed the arrows. A slot without an effect is skipped.
    for (Cell& cell : m_cells)
        for (EffectSlot* boom : {&cell.m_blueBoom, &cell.m_yellowBoom})
            if (SceneObject* effect = boom->Shown())
                effect->SetPosition(cell.m_arrow->Object().Position());

    // The tween runs forth and back, so half a beat each way makes one pulse per beat.
    taBeatBG->m_duration = beatTime * 0.5f;
    taBeatBG->PlayForward();
    taBeatBG->ResetToBeginning();
    ShowLevel(true);
    lbl_LevelValue->SetText(ToText(static_cast<i32>(group.levelState)));
}

void ArrowRowWnd::OnHideArrows()
{
    m_curGroup = nullptr;
    for (UICenterGrid* row : Rows())
        row->Object().SetActive(false);
    ShowLevel(false);
}

void ArrowRowWnd::ShowLevel(bool isShown)
{
    lbl_Level->SetAlpha(isShown ? 1 : 0);
    m_levelPlate->SetActive(isShown);
}

void ArrowRowWnd::OnChangeComboLvl(i32 level)
{
    Color color =
        UI_Dance::ComboLblColors.at(static_cast<std::size_t>(std::clamp<i32>(level, 0, UI_Dance::ComboLblColors.size() - 1)));
    lbl_LevelValue->SetColor(color);
    // ShowLevel hides the label through its alpha, so a new colour must keep it, or the level
    // would appear between groups.
    color.a = lbl_Level->m_color.a;
    lbl_Level->SetColor(color);
}

// ---- The keys

void ArrowRowWnd::OnDrumDown(AuditionBeatType beatType)
{
    // The key lights up even where the press then counts for nothing, as between groups.
    m_keyEffects.at(static_cast<std::size_t>(beatType) - 1).Restart();
    if (!m_curGroup || m_curGroup->isHitBeat)
        return;
    if (beatType != AuditionBeatType::Beat)
        OnDirectionKey(static_cast<AuditionArrowsDirection>(beatType));
    else if (Dance::AtPress(m_centerAudioTime) >= m_openClickBeatTime)
        OnBeatKey();
}

void ArrowRowWnd::ShowHit(std::size_t index)
{
    m_cells.at(index).m_blueBoom.Restart();
    AudioManager::PlayAndroidAudio(AudioDefine::Effect_Au_Hit, eAudioChannel::Sound_Effect);
}

void ArrowRowWnd::PlayWrongKey() { AudioManager::PlayAndroidAudio(AudioDefine::Effect_WrongKey, eAudioChannel::Sound_Effect); }

void ArrowRowWnd::JudgeBeatRound()
{
    // The caller must have checked m_curGroup. With origin 1 and length 2, a press at 4.5 gives
    // fmod(3.5, 2) / 2 = 0.75, which is the target itself.
    m_curGroup->judgeLevel = m_curGroup->rangeList.Judge(ShareOfBar(Dance::AtPress(m_centerAudioTime)));
    if (m_curGroup->judgeLevel == eNoteJudgeLevel::Miss)
        return;
    std::vector<Vec3> hearts;
    for (Cell& cell : m_cells) {
        if (cell.m_arrow->Object().ActiveSelf())
            cell.m_yellowBoom.Restart();
        if (const std::optional<Vec3> heart = cell.m_arrow->HeartPosition())
            hearts.push_back(*heart);
    }
    if (m_isCoupleLove)
        Messenger::Broadcast(MessengerEventDef::OnShowLoveFlyAnim, hearts);
}

void ArrowRowWnd::OnShowJudgeLevel(eNoteJudgeLevel level, u16 streak)
{
    ShowJudgement(level, streak);
    if (level != eNoteJudgeLevel::Perfect)
        return;
    const auto& steps = Config_t_system_config::Singleton().AuPerfectComboRank();
    // The step is the index of the first entry above the streak, so the combos must ascend. If
    // they were 2, 5, 10, 20 and 30, a streak of 12 would give step 3, hence au_perfect3 and the
    // first cheer; a streak of 1 would give step 0, raised to 1.
    const i64 step = std::ranges::find_if(steps, [streak](const auto& entry) { return entry.combo > streak; }) - steps.begin();
    AudioManager::PlayAudio(Format("au_perfect{0}", std::clamp<i64>(step, 1, 5)), eAudioChannel::Sound_UI);
    constexpr std::string_view kCheers[] = {
        AudioDefine::Effect_SoCazy, AudioDefine::Effect_Amazing, AudioDefine::Effect_Unbelievable};
    if (step >= 3 && step <= 5)
        AudioManager::PlayAudio(kCheers[step - 3], eAudioChannel::Sound_UI);
}

} // namespace Modules::UI
