#pragma once
#include "client/dance/charts/VOSMusicData.h"
#include "client/dance/notes/HoldSound.h"
#include "engine/motion/Curve.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITexture.h"

// The notes of the lane mode. They move themselves and judge touches; the controller keeps them to the song and scores them.

namespace Modules::UI {

/// Stretches the light between the halves of a double note.
class VOS_DoubleLineEffect : public Component {
public:
    static constexpr float kLength = 300;
    void ChangeScale(float rate);

private:
    std::vector<Vec2> m_preTimes; // They are the lifetimes of its particles at the plain length.
};

/// The band from one piece of a hold to the next.
class UI_HoldTrail_VOS : public UISprite {
public:
    static constexpr std::size_t kPoints = 20;

    /// Each point has its place and, as z, the share of the full width there.
    void SetPoints(const std::array<Vec3, kPoints>& points);
    void Fill(std::vector<Geometry>& out) override;

private:
    std::array<Vec3, kPoints> m_linePos{};
};

class UI_NoteBase_VOS : public Component {
public:
    struct Flight {
        double m_songBegan; // It is on the frame clock.
        float m_seconds, m_bpm;
    };

    Curve aCurve; // It maps the share of the flight to the share of the depth.
    SETTINGS(aCurve)

    Dance::MusicTool::VOSNote vosNote;
    bool isJudge = false; // The note is settled, and further checks do nothing.
    bool isDone = false; // It was hit.

    virtual void UpdateTime() = 0;
    virtual void AutoPlay() = 0;
    virtual void SetDepth(i32 depth) = 0;

    /// The frame clock loses time in a stall, and the song does not. So each step tells when the song would have begun.
    void FollowSong(double songBegan);
    i32 Lane() const;
    eNoteJudgeLevel ClickRank() const;
    bool IsEnd() const;
    /// Returns the seconds since the note was due; they are negative before. Its windows count from that moment too.
    float SincePerfect() const;

protected:
    void Begin(const Dance::MusicTool::VOSNote& note, const Flight& flight);
    void ClipWindows();
    void Settle(eNoteJudgeLevel level);
    /// Returns the level of a touch that this frame has brought.
    eNoteJudgeLevel JudgeTouch() const;
    float FlownShare() const;
    /// Returns where a note at this x is seen at a share of its flight. The z of the result is its scale.
    Vec3 Seen(float x, float share, bool stopsOnLine) const;
    void MoveTo(const Vec3& seen);

    eNoteJudgeLevel m_judgeLevel = eNoteJudgeLevel::Miss;
    float m_allTime = 1, m_beatSeconds = 0, m_startX = 0;

private:
    double m_perfectTime = 0;
};

/// A tap, alone or as one of a double pair. The Head of a pair shows both halves, and the End nothing.
class UI_Note_VOS : public UI_NoteBase_VOS {
    WIDGET(UITexture, m_MainTexture);
    WIDGET(UITexture, OtherNote);
    OPTIONAL_WIDGET(SceneObject, doubleLinkList); // It has a light below it for each level.

public:
    Ref<SceneObject> Path; // It is the light between the halves.
    bool IsDoubleDone = false;

    void Init(const Dance::MusicTool::VOSNote& note, const Flight& flight, Callback<UI_Note_VOS&> callClick);
    void SetNoteSkin(const Shared<const Texture>& skin);
    void SetDepth(i32 depth) override;
    void UpdateTime() override;
    void AutoPlay() override;
    /// A tap outside the windows is not this note's, and changes nothing.
    void CheakClick();
    void SetDoubleLowRank(eNoteJudgeLevel level);
    void SetColorStartState(i32 level); // For scripts.

private:
    void ShowDoubleLink();

    Callback<UI_Note_VOS&> m_clickHandle;
    float m_dirDistence = 0; // The note slides so far from its spawn column to its lane.
};

/// A slide, or one piece of a hold.
class UI_LongNote_VOS : public UI_NoteBase_VOS {
    WIDGET(UIWidget, m_MainSpriteObj);
    OPTIONAL_WIDGET(UITexture, m_NoteSkin);
    OPTIONAL_WIDGET(UISprite, SliderL);
    OPTIONAL_WIDGET(UISprite, SliderR);
    OPTIONAL_WIDGET(UI_HoldTrail_VOS, linePath);

public:
    bool isPress = false; // A finger has come down on the slide.
    bool IsMiss = false; // A piece of its hold was missed.
    bool IsScored = false;
    Dance::HoldSound audio;

    /// The related note is the next piece for a Start or a Drag, and the partner for a Node. It may be null.
    /// The handler runs when the note is hit.
    void Init(const Dance::MusicTool::VOSNote& note, const Flight& flight, const Dance::MusicTool::VOSNote* related,
        Callback<UI_LongNote_VOS&> onHit);
    void ChooseSkin(const Shared<const Texture>& skin);
    void SetDepth(i32 depth) override;
    void UpdateTime() override;
    void AutoPlay() override;

    bool IsSlide() const;
    bool IsPiece(eVOSLongType piece) const;
    bool IsShowOver() const;
    bool IsOverHarf() const;

    /// Judges the press of a Start or the release of an End.
    void CheakLongPress();
    /// A Drag or a Node that a moving finger reaches in any window is Perfect.
    void CheakLongDrag();
    /// A resting finger takes a Node or an End in its Perfect window only.
    void CheckPressKeep();
    void CheckPressStart();
    void CheakSliderDrag(const Vec2& dir);

    // For scripts.
    void TestCheckPressKeep();
    float GetPathHight() const; // So far away is the next piece.

private:
    float GetPathTime(const Dance::MusicTool::VOSNote& endNote) const;
    void SetHoldWindows();
    void SetWidthPath(i32 lanes);
    void Hit(eNoteJudgeLevel level);

    Callback<UI_LongNote_VOS&> m_onHit;
    float m_nextTime = 0; // It is the seconds to the next piece.
};

} // namespace Modules::UI
