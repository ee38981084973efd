#pragma once
#include "client/dance/charts/Notes.h"
#include "engine/scene/SceneObject.h"

ENUM(eBoomEffectType, int, Common = 1, Hold, CritBlue, CritPurple, CritYellow, CritRed)

namespace engine {
class TweenScale;
class UISprite;
class UIWidget;
} // namespace engine

namespace Modules::UI {

/// A note of the bubble mode. It judges its own touch; the controller keeps it to the song and scores it.
class UI_BubbleNoteBase : public Component {
public:
    using Handler = Callback<UI_BubbleNoteBase&>;

    /// One round button with the ring that closes on it. A hold has neither decoration nor heart.
    struct Face {
        TweenScale* m_circle;
        UISprite *m_ring, *m_button, *m_decoration, *m_heart;
    };

    Dance::MusicTool::BubbleNote bubbleNote;
    eBoomEffectType BoomType = eBoomEffectType::Common;
    bool IsInPool = false; // The controller has taken the result, or will in its next step.
    bool isJudge = false; // A touch has settled the note.
    std::vector<Ref<SceneObject>> critRounds; // A critical note has one for each face.

    /// The note is due after tweenDuration seconds. The handler runs when a touch has settled it.
    virtual void StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged);
    /// Moves the due moment, which is on the frame clock. That clock loses time in a stall, and the song does not.
    void SetPerfectTime(double time) { m_perfectTime = time; }
    virtual bool IsEnd() const;
    eNoteJudgeLevel FinishRank() const;
    /// Returns where the judge mark belongs, under the note root.
    virtual Vec2 MarkPlace() const;
    /// Returns the seconds since the note was due; they are negative before.
    float SincePerfect() const;

    virtual std::vector<Face> Faces() const = 0;
    virtual void RefreshComboModfiy(i32 lvl);
    void RefreshLoveModfiy(bool isOpen);
    /// Shows either the critical rings or the plain ones.
    void ShowCritical(bool isCritical);
    void ResetUIDepth(i32 offsetDepth);
    void PlayerBoomEffect();

    void Update() override;

protected:
    /// Returns the name of a sprite at a combo level.
    static std::string ArtOf(std::string_view stem, i32 lvl);
    void OnPressOf(SceneObject& button, Callback<SceneObject*, bool> handler);
    void Settle(eNoteJudgeLevel level);
    /// Returns when the touch that is being handled was made, counted as SincePerfect counts.
    float TouchMoment() const;

    eNoteJudgeLevel m_judgeLevel = eNoteJudgeLevel::Miss;
    float m_endTime = 0; // It counts from the due moment, as the note's windows do.
    float m_beatSeconds = 0;

private:
    Handler m_clickHandle;
    double m_perfectTime = 0;
    float m_leadTime = 0;
    std::vector<std::pair<Ref<UIWidget>, i32>> m_initialDepths;
};

/// Leaves active only the child that stands for a combo level.
void ShowComboChild(SceneObject* effect, i32 lvl);

} // namespace Modules::UI
