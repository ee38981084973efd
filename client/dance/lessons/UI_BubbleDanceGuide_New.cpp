/*
 * Teaches three kinds of bubble in turn, each with a demo and two practice notes, and then
 * announces the performance and closes. GuideEtor runs the stages and waits for m_index to change,
 * which the next button and a tap on the dialog both cause through GoNext. m_sTime counts the
 * practice notes presented in a stage and feeds the task label. A second coroutine repeats the
 * background music until m_isBGMOver is set. Both are started under m_shown, and hiding the window
 * clears the images and demos they used.
 */
#include "client/dance/lessons/UI_BubbleDanceGuide_New.h"

#include "client/app/statistics/UserDataAnalyze.h"
#include "client/dance/lessons/LessonWnd.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "engine/base/Random.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

using Quovella::UserDataAnalyze;

namespace {

struct BubbleStage {
    std::string_view m_demo, m_title, m_hint, m_sign;
    eGuideBubbleAudio m_narration;
    float m_beforeNext, m_beforePractice, m_afterNote; // They are seconds.
};
// GuideEtor uses one index for this table, for m_demoObj and for its array of notes, so the three
// must keep the same order and length.
constexpr BubbleStage kBubbleStages[] = {
    {"help_paopao_dan_001", "单键泡泡", "圆圈与泡泡重合时点击", "sign_popsingle", eGuideBubbleAudio::guideaudio_7, 1.5f, 1.5f, 1},
    {"help_paopao_chang_001", "长键泡泡", "圆圈与泡泡重合时按住，直到泡泡消失", "sign_poplong", eGuideBubbleAudio::guideaudio_8,
        2.5f, 2, 1},
    {"help_paopao_hua_001", "滑键泡泡", "圆圈与泡泡重合时，顺着箭头方向滑动", "sign_popslider", eGuideBubbleAudio::guideaudio_9,
        2.5f, 2, 0.8f},
};
constexpr i32 kNotesOfStage = 2;

} // namespace

WINDOW(UI_BubbleDanceGuide_New, ui_dance_bubble_guide_new, ui_novice_guide)

void UI_BubbleDanceGuide_New::InitWndOnStart()
{
    QVNormalWnd::InitWndOnStart();
    m_guideWidget->OnClickDialogEvent = {this, &UI_BubbleDanceGuide_New::GoNext};
}

void UI_BubbleDanceGuide_New::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    OnClick(*m_Btn_Next, {this, &UI_BubbleDanceGuide_New::ClickNextBtn});
    // The picture is kept while the slot holds one, and OnHideWnd empties the slot for the next
    // showing.
    if (m_teachTex.IsEmpty())
        m_teachTex.Show(*m_Tex_Video, New<ImageAssetItem>(TextureFolders::Str_BGTxFolderName, "guidedanceteach_new"));
    CloseWithRound(*this);
    OfferToLeave(*m_btnLeave, m_shown);
    m_btnLeave->SetActive(!NoviceGuide::IsRunning()); // The guide goes on after the song.
    StartGuide();
}

void UI_BubbleDanceGuide_New::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    ClearTex();
    m_teachTex.Clear();
    m_Tex_Virtual->SetTexture(nullptr);
    for (EffectSlot& demo : m_demoObj)
        demo.Clear();
}

void UI_BubbleDanceGuide_New::StartGuide()
{
    m_index = 0;
    // This must be reset before PlayLoopBGM starts, or a second showing would have no music.
    m_isBGMOver = false;
    m_shown.Run(GuideEtor());
    m_shown.Run(PlayLoopBGM());
    UserDataAnalyze::TryMaskAtGuiding(UserDataAnalyze::ActionType::NoviceGuide_StarlightStartGuide);
}

Task<> UI_BubbleDanceGuide_New::GuideEtor()
{
    co_await EndOfFrame();
    m_Tex_Virtual->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot());
    // The full count is set before the first load. An effect that reports at once then cannot
    // bring it to zero while others are still to be requested.
    m_pendingDemos = m_demoObj.size();
    const Callback<SceneObject*> onLoaded = m_shown([this] { --m_pendingDemos; });
    for (std::size_t index = 0; index < m_demoObj.size(); ++index) {
        m_demoObj[index].Show(
            EffectAssetHelp::Subfolder_UI_GuideHelp, kBubbleStages[index].m_demo, *m_Note_Teach, {.m_onShown = onLoaded});
        // Each demo is loaded ahead and stays hidden until ShowDemoTip restarts it for its stage.
        m_demoObj[index].Hide();
    }
    co_await Until([this] { return m_pendingDemos == 0; });
    co_await Seconds(1.5);

    m_noteSingle->SetShowStar(false);
    // A broken hold takes the note away at once, without waiting for the end of its turn.
    m_noteLong->OnFaild = m_shown([this] { m_noteLong->SetIsShow(false); });
    const Ref<GuideNote> notes[] = {&*m_noteSingle, &*m_noteLong, &*m_noteSlide};
    for (std::size_t index = 0; index < std::size(notes); ++index)
        co_await TeachStage(index, notes[index]);
    m_Obj_UIPanel->SetActive(false);
    // The music loop reads this only after waiting out the current clip, so the sound itself is
    // stopped by the broadcast of false below.
    m_isBGMOver = true;
    co_await NextFrame();

    // The index is noted before the dialog appears, so taps from earlier stages do not pass it.
    m_curStep = m_index;
    m_guideWidget->ShowDialog("接下来，试着应用刚才学会的操作方式，完成一段表演吧！", GuiderActionType::Happy);
    Narrate(eGuideBubbleAudio::guideaudio_10, true);
    co_await Until([this] { return m_index != m_curStep; });
    Narrate(eGuideBubbleAudio::guideaudio_10, false);
    Messenger::Broadcast(ClientRoom::str_EndGuideDance_New);
    Messenger::Broadcast(ClientRoom::str_StartGuideBGM, false);
    UserDataAnalyze::TryMaskAtGuiding(UserDataAnalyze::ActionType::NoviceGuide_StarlightEndGuide);
    Close();
}

Task<> UI_BubbleDanceGuide_New::TeachStage(std::size_t index, Ref<GuideNote> note)
{
    const BubbleStage& stage = kBubbleStages[index];
    // Any GoNext from here on counts, even one that comes before the next button is shown.
    m_curStep = m_index;
    ClearTex();
    ShowDemoTip(index);
    Narrate(stage.m_narration, true);
    co_await Seconds(stage.m_beforeNext);
    m_Btn_Next->SetActive(true);
    co_await Until([this] { return m_index != m_curStep; });

    Narrate(stage.m_narration, false);
    m_tipTexAsset.Show(*m_Tex_Tip, New<ImageAssetItem>(TextureFolders::Str_NoviceGuide, stage.m_sign, true, true));
    m_sTime = 0;
    RefreshTask();
    co_await Seconds(stage.m_beforePractice);
    // A stage presents two notes whatever the player does. For the single bubble each turn takes
    // 1.3 seconds of play and 1 second of rest, so about 4.6 seconds in all.
    while (m_sTime < kNotesOfStage) {
        PresentNote(*note);
        co_await Seconds(1.3);
        note->CheckHaveDone();
        // A hold can last beyond the 1.3 seconds, and hiding the note now would cut it off.
        while (m_noteLong->isKeepHold)
            co_await NextFrame();
        note->SetIsShow(false);
        co_await Seconds(stage.m_afterNote);
    }
    // The effects stay visible when the note has gone, so they are hidden separately once the
    // stage is over.
    note->HideEffect();
}

void UI_BubbleDanceGuide_New::PresentNote(GuideNote& note)
{
    RefreshTask();
    // A note runs each callback once, so it has to be set again for every attempt.
    const Callback<> refresh{m_shown, this, &UI_BubbleDanceGuide_New::RefreshTask};
    if (&note == m_noteLong.Get()) // A hold hides when it is done, and the others when they are missed.
        note.SetOnHide(refresh);
    else
        note.SetOnClickDone(refresh);
    // The parent is moved rather than the note, so the effects that are loaded beside the note can
    // move with it.
    note.Object().Parent()->SetLocalPosition(GetRandomPos());
    note.Show();
    note.AutoPlayAnim({}, {});
    // The note is counted when it is presented, so a miss uses up a turn as well.
    ++m_sTime;
}

Task<> UI_BubbleDanceGuide_New::PlayLoopBGM()
{
    while (!m_isBGMOver) {
        Messenger::Broadcast(ClientRoom::str_StartGuideBGM, true);
        // The wait takes its length from the clip that the broadcast has started. Without a source
        // or a clip there is no length, and the loop ends for this showing.
        const Ref<AudioSource> source = AudioManager::GetAudioSource(eAudioChannel::BGM);
        if (!source || !source->Clip())
            co_return;
        co_await Seconds(source->Clip()->Length());
    }
}

void UI_BubbleDanceGuide_New::ShowDemoTip(std::size_t index)
{
    // The button stays hidden until TeachStage has waited for the stage's m_beforeNext seconds.
    m_Btn_Next->SetActive(false);
    m_Obj_VideoPanel->SetActive(true);
    m_Obj_UIPanel->SetActive(false);
    m_Label_Title->SetKey(kBubbleStages[index].m_title);
    m_Label_Tip->SetKey(kBubbleStages[index].m_hint);
    m_demoObj.at(index).Restart();
}

void UI_BubbleDanceGuide_New::RefreshTask()
{
    // The label shows the turn in progress: m_sTime 0 gives 1/2 and 1 gives 2/2. After the second
    // note it is 2, and the minimum keeps the label at 2/2 instead of 3/2.
    m_Label_Task->SetText(Format(Localization::Get("[{0}]完成[-][{1}]{2}/{3}[-][{4}]次音符操作[-]"), "577DACFF", "2EC5C0FF",
        std::min(m_sTime + 1, kNotesOfStage), kNotesOfStage, "577DACFF"));
}

void UI_BubbleDanceGuide_New::ClickNextBtn()
{
    m_Obj_VideoPanel->SetActive(false);
    m_Obj_UIPanel->SetActive(true);
    // All demos are hidden, so this need not know which stage is being shown.
    for (EffectSlot& demo : m_demoObj)
        demo.Hide();
    GoNext();
}

void UI_BubbleDanceGuide_New::GoNext() { ++m_index; }
void UI_BubbleDanceGuide_New::ClearTex() { m_tipTexAsset.Clear(); }

void UI_BubbleDanceGuide_New::Narrate(eGuideBubbleAudio index, bool isPlay)
{
    Loop::Guarded("narrating the lesson", [&] { PlayGuideAudio(index, isPlay); });
}

void UI_BubbleDanceGuide_New::PlayGuideAudio([[maybe_unused]] eGuideBubbleAudio index, [[maybe_unused]] bool isPlay) {}

/* static */ Vec3 UI_BubbleDanceGuide_New::GetRandomPos() { return Vec3(Random::Range(-100, 400), Random::Range(-200, 200), 0); }

} // namespace Modules::UI
