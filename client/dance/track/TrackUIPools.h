#pragma once
#include <deque>

#include "client/assets/Loads.h"
#include "client/dance/track/UI_TrackNoteBase.h"
#include "client/ui/bricks/PoolByKind.h"

namespace Common {
class EffectAssetItem;
}

namespace Modules::UI {

/// Shows the track's notes and effects, and judges the player's input. Only the oldest note whose circle has started can be
/// judged. All positions are in the world, and all judgements use the song time of the last step, which the player saw.
class TrackUIPools : public Owner {
public:
    enum class eTrackBoomType { Blue, Yellow, Green, Red };
    using NotePatterns = std::array<Ref<SceneObject>, 3>; // They stand in the order of TrackUINoteType.

    bool m_hasPerfectSound = true; // Without it a Perfect sounds like any other hit.

    TrackUIPools(SceneObject& notes, SceneObject& judgeEffects, NotePatterns patterns);

    /// Loads the effects and fills the pools. A missing effect is left out.
    void LoadAsset(Callback<> callback);
    void Update();
    /// Steps to this time in place of the song's.
    void Step(float time);
    /// Has the notes that are being played scored as they stand.
    void Destroy();

    void CreateNote(TrackNote& note, const Vec3& worldPos, float leadTime, bool isOpenCrit, bool inCoupleLove);
    void DisplaySecondLongNote(const Vec3& pos, float leadTime, bool inCoupleLove);
    void RefreshJudgeCirclePos(const Vec3& worldPos);
    void RefreshBeginPointPos(const Vec3& worldPos, bool isShow);
    void ShowCritJudgeCircle(bool isShown);
    void CloseAllNoteCritEffect();
    void ResetAllUINoteCoupleLoveState(bool isInCoupleLove);
    void ShowChangeComboLvlEffect();

    void JudgeNotePress(eTrackDirection dir, bool press, bool isBoth);
    void JudgeNoteDrag(eTrackDirection dir);

private:
    using Widget = Ref<UI_TrackNoteBase>;
    struct BoomHideData {
        float HideTime;
        Ref<SceneObject> BoomObj;
    };

    void CreatePoolsNote();
    UI_TrackNoteBase* curHideNote() const;
    std::vector<Widget> LiveNotes() const;
    void StepLongNote(UI_TrackNoteBase& widget);
    void CountHoldTick(UI_TrackNoteBase& widget);
    void EndLongNote(UI_TrackNoteBase& widget);
    void JudgeHead(UI_TrackNoteBase& widget, eTrackDirection dir);
    void JudgeTail(UI_TrackNoteBase& widget);
    void MissLongNote(UI_TrackNoteBase& widget);
    void GetNextHideNote();
    void RecycleUINote(UI_TrackNoteBase& widget);

    SceneObject* TakeAt(int kind, const Vec3& worldPos);
    void ShowFor(float seconds, int kind, const Vec3& worldPos);
    void CreateJudgeEffect(eNoteJudgeLevel rank, const Vec3& worldPos);
    void CreateNoteBoom(eTrackBoomType boomType, const Vec3& worldPos);
    void PlayHitAudio(UI_TrackNoteBase& widget);
    void ClearCurrentHoldEffectObj();
    void AttachCritCircle(UI_TrackNoteBase& widget);
    void RecycleCritNoteCircleObj(UI_TrackNoteBase& widget);

    const Ref<SceneObject> m_noteRoot, m_judgeEffectRoot;
    const NotePatterns m_patterns;
    Loads m_loads;
    std::vector<const EffectAssetItem*> m_effects;
    PoolByKind m_pool;
    Ref<SceneObject> m_judgeCircleObj, m_critJudgeObj, m_beginPointObj, m_currentHoldObj;

    std::deque<Widget> m_displayNoteQueue; // Their circles have not started.
    std::deque<Widget> m_hideNoteQueue; // The first one is the current note.
    std::deque<Widget> m_longNoteList; // Their tails are not shown yet.
    std::deque<BoomHideData> m_boomHideQueue;
    i32 m_tempHoldNumb = 0;
    float m_audioTime = 0;
};

} // namespace Modules::UI
