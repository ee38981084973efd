#pragma once
#include "client/dance/charts/VOSMusicData.h"
#include "client/dance/notes/NoteController.h"

enum class BtnNum : int;

namespace Modules::UI {
class UI_LongNote_VOS;
class UI_Note_VOS;
class UI_VOSTatget;
} // namespace Modules::UI

namespace Dance {
class VOSNoteManager;
}

namespace Dance::MusicTool {

using Modules::UI::UI_LongNote_VOS, Modules::UI::UI_Note_VOS, Modules::UI::UI_VOSTatget;

/// Runs the lanes for one song: it spawns the notes, leads touches to them, and scores them. Lanes count from 1.
class VOSNoteController : public NoteController {
public:
    /// A finger on a slide has this head; one on a hold has the key that the hold's pieces share.
    static constexpr std::string_view kSliderHead = "Slider";

    bool isAutoPlay = false; // Every note hits itself.

    /// Shows the lanes. A missing lane chart counts as an empty one.
    VOSNoteController(BaseDance* round, MusicData& chart, const VOSMusicData* laneChart, i32 difficulty, UI_VOSTatget& target,
        VOSNoteManager& pool);

    void Update();
    /// Takes the notes away and slides the lanes out.
    void EndGame();

    /// The buttons that show how the mode is played call this. It does nothing.
    static void BtnClick(BtnNum, float) {}

    // One finger calls these in this order. Its touches are judged by their PressTime.
    /// Returns the lane under a point of the screen, or 0.
    static i32 FindChannel(const Vec2& pos);
    /// Returns whether a tap note took the touch.
    bool StartClick(i32 lane);
    /// Returns the head of the hold or the slide that took the touch.
    std::optional<std::string> StartLongNote(i32 lane);
    /// These two return false when the hold is over for this finger.
    bool DragNote(i32 lane, const Vec2& dir, const std::string& head);
    bool KeepPressNote(i32 lane);
    void UnPress(i32 lane, const std::string& head);
    void LongEnd(const std::string& head);

    // These return the notes on the screen, the oldest first.
    const std::vector<Ref<UI_Note_VOS>>& Taps() const { return m_uiList; }
    const std::vector<Ref<UI_LongNote_VOS>>& LongNotes() const { return m_uiLongList; }

private:
    void ReadNotes();
    i32 CalculateNoteTotalScore() const;

    void StepTypeNotes();
    void CreateNextNote(const VOSNote& note);
    const VOSNote* FindRelatedPiece(const VOSNote& piece) const;

    UI_LongNote_VOS* FirstOpenLongNote(i32 lane) const;
    void onClickSingleNote(UI_Note_VOS& widget);
    void OnHitLongNote(UI_LongNote_VOS& widget);
    void PlayHitAudio(const VOSNote& note) const;

    void RetireTaps();
    void RetireLongNotes();
    void ScoreOnce(UI_LongNote_VOS& widget);
    void calcNoteScore(const VOSNote& note, eNoteJudgeLevel rank);

    const Ref<UI_VOSTatget> m_vosWnd;
    VOSNoteManager& m_notePool;
    const float m_noteLeadTime;
    std::vector<VOSNote> m_totalNote;
    std::deque<const VOSNote*> m_noteQueue, m_typeQueue; // These have yet to spawn, or to take effect.
    std::vector<Ref<UI_Note_VOS>> m_uiList, m_uiRemoveList;
    std::vector<Ref<UI_LongNote_VOS>> m_uiLongList;
    std::set<std::string> m_uiMissLongList; // It holds the heads of missed holds.
    std::map<i32, Ref<UI_Note_VOS>> m_doubleJudgeList; // It holds the half that was tapped first, by the pair's quarter beat.
    i32 m_curDepth = 1000;
};

} // namespace Dance::MusicTool
