#pragma once
#include "client/dance/lessons/GuideNotes.h"
#include "client/dance/lessons/UI_DanceGuideWidget.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"

ENUM(eGuideBubbleAudio, i32, none, guideaudio_7, guideaudio_8, guideaudio_9, guideaudio_10)

namespace Modules::UI {

/// The bubble lesson in the opening of a guided first song. It demonstrates three kinds of bubble and offers two of each,
/// whether the player hits them or not. The round waits until it ends.
class UI_BubbleDanceGuide_New : public QVNormalWnd {
    WIDGET(UI_DanceGuideWidget, m_guideWidget);
    WIDGET(SceneObject, m_Obj_VideoPanel);
    WIDGET(SceneObject, m_Obj_UIPanel);
    WIDGET(UITexture, m_Tex_Video);
    WIDGET(UITexture, m_Tex_Virtual);
    WIDGET(SceneObject, m_Btn_Next);
    WIDGET(UILabel, m_Label_Title);
    WIDGET(UILabel, m_Label_Tip);
    WIDGET(UILabel, m_Label_Task);
    WIDGET(UITexture, m_Tex_Tip);
    WIDGET(SceneObject, m_Note_Teach);
    WIDGET(GuideSingleNote, m_noteSingle);
    WIDGET(GuideLongNote, m_noteLong);
    WIDGET(GuideSlideNote, m_noteSlide);
    WIDGET(SceneObject, m_btnLeave);

public:
    void InitWndOnStart() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void StartGuide();
    Task<> GuideEtor();
    Task<> TeachStage(std::size_t index, Ref<GuideNote> note);
    Task<> PlayLoopBGM();
    void ShowDemoTip(std::size_t index);
    void PresentNote(GuideNote& note);
    void RefreshTask();
    void ClickNextBtn();
    void GoNext();
    void ClearTex();
    void Narrate(eGuideBubbleAudio index, bool isPlay);
    /// It does nothing. A script replaces it to add a narrator.
    void PlayGuideAudio(eGuideBubbleAudio index, bool isPlay);
    static Vec3 GetRandomPos();

    ImageSlot m_tipTexAsset, m_teachTex;
    std::array<EffectSlot, 3> m_demoObj;
    std::size_t m_pendingDemos = 0;
    i32 m_index = 0, m_curStep = 0;
    i32 m_sTime = 0; // It counts the notes that this stage has presented.
    bool m_isBGMOver = false;
};

} // namespace Modules::UI
