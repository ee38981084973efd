#pragma once
#include "client/core/events/Messenger.h"
#include "client/dance/bubble/UI_BubbleNoteBase.h"
#include "client/dance/notes/HoldSound.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

// The four kinds of bubble.

namespace Modules::UI {

/// A tap. Any press settles it, outside its windows as a Miss.
class UI_SingleNote : public UI_BubbleNoteBase {
public:
    void Awake() override;
    std::vector<Face> Faces() const override;

protected:
    WIDGET(SceneObject, trs_back);
    WIDGET(TweenScale, tweenScale_circle);
    WIDGET(UISprite, sp_BtnBG);
    WIDGET(UISprite, sp_Quan);
    WIDGET(UISprite, sp_Hua);
    WIDGET(UISprite, sp_Love);

    virtual void OnPressNote(SceneObject* button, bool isDown);
};

/// A press that is then dragged along the arrow. Without the drag it earns Cool at most.
class UI_SlideNote : public UI_SingleNote {
    WIDGET(SceneObject, trs_arrow);
    WIDGET(UISprite, sp_Arrow1);
    WIDGET(UISprite, sp_Arrow2);

public:
    static constexpr float judgeDis = 50;

    void Awake() override;
    void StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged) override;
    void RefreshComboModfiy(i32 lvl) override;

private:
    void OnPressNote(SceneObject* button, bool isDown) override;
    void OnDragNote(SceneObject* button, Vec2 pixels);

    bool m_isPress = false;
    eNoteJudgeLevel m_pressJudgeLevel = eNoteJudgeLevel::Miss;
};

/// Two bubbles that are tapped together. The earlier press is judged.
class UI_DoubleNote : public UI_BubbleNoteBase {
    WIDGET(SceneObject, trs_note1);
    WIDGET(SceneObject, trs_note2);
    WIDGET(SceneObject, trs_note1_back);
    WIDGET(SceneObject, trs_note2_back);
    WIDGET(TweenScale, tweenscale_note1_circle);
    WIDGET(TweenScale, tweenscale_note2_circle);
    WIDGET(UISprite, sp_BtnBG1);
    WIDGET(UISprite, sp_BtnBG2);
    WIDGET(UISprite, sp_Hua1);
    WIDGET(UISprite, sp_Hua2);
    WIDGET(UISprite, sp_Quan1);
    WIDGET(UISprite, sp_Quan2);
    WIDGET(UISprite, sp_Love1);
    WIDGET(UISprite, sp_Love2);

public:
    static constexpr float Valid_Click_Interval = 0.2f;

    Ref<SceneObject> Lightning; // It is 100 units long, with one child for each combo level.

    void Awake() override;
    void StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged) override;
    Vec2 MarkPlace() const override;
    std::vector<Face> Faces() const override;
    void RefreshComboModfiy(i32 lvl) override;

private:
    void OnPressHalf(SceneObject* button, bool isDown);

    std::optional<float> m_timeClickNote1, m_timeClickNote2;
};

/// A bubble that is held until its pointer has come round. Press and release are judged apart.
class UI_LongNote : public UI_BubbleNoteBase {
    WIDGET(SceneObject, btn_back);
    WIDGET(TweenScale, tweenScale_circle);
    WIDGET(UISprite, sp_radius);
    WIDGET(UISprite, sp_BtnBG);
    WIDGET(UISprite, sp_BGQuan);
    WIDGET(UISprite, sp_Pointer);
    WIDGET(UILabel, lbl_PressOn);

public:
    WIDGET(SceneObject, trs_pointer);

    Callback<UI_LongNote&> pressDownHandle;
    Ref<SceneObject> Trail, HoldObject;
    Dance::HoldSound LongEffAudio;

    void Awake() override;
    void Update() override;
    void StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged) override;
    std::vector<Face> Faces() const override;
    void RefreshComboModfiy(i32 lvl) override;
    eNoteJudgeLevel PressRank() const;
    void CarryTrail(SceneObject& trail);

private:
    void OnPressNote(SceneObject* button, bool isDown);
    void ShowProgress(float progress);

    std::optional<float> m_pressTime;
    eNoteJudgeLevel m_pressJudge = eNoteJudgeLevel::Miss;
};

} // namespace Modules::UI

enum class eBoomEffectType : int;

namespace MessengerEventDef {

inline constexpr Event<eBoomEffectType, float, float> BubbleModeShowNoteBoom{"BubbleModeShowNoteBoom"};

} // namespace MessengerEventDef
