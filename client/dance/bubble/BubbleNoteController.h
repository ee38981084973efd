#pragma once
#include "client/dance/bubble/UI_BubbleNoteBase.h"
#include "client/dance/notes/NoteController.h"

namespace Modules::UI {
class UI_LongNote;
}

namespace Dance {
class BubbleNoteUIPool;
} // namespace Dance

namespace Dance::MusicTool {

using Modules::UI::UI_BubbleNoteBase, Modules::UI::UI_LongNote;

/// Runs the bubbles of one song: it shows them on time, and scores what they report.
class BubbleNoteController : public NoteController {
public:
    /// Prepares the round's chart. The bubbles will lie under noteRoot.
    BubbleNoteController(BaseDance& round, SceneObject& noteRoot, BubbleNoteUIPool& pool);
    ~BubbleNoteController() override;

    void Update();
    void Stop();

    /// Returns the bubbles on the screen, the oldest first.
    const std::vector<Ref<UI_BubbleNoteBase>>& LiveNotes() const { return m_live; }

private:
    void TimeNotes();

    void TakeNextNote();
    void ShowNote(const BubbleNote& note);
    void OnNoteJudged(UI_BubbleNoteBase& widget);
    void OnPressDownLongNote(UI_LongNote& widget);
    void RetireNotes();
    void RetireLongNote(UI_LongNote& widget);
    void CreateJudgeRank(eNoteJudgeLevel rank, const Vec2& place);

    void calcNoteScore(const BubbleNote& note, eNoteJudgeLevel rank, bool isFinal);
    bool EndsReport(const Judgement& judgement) const override;
    void OnComboLevel() override;
    void OnRunBroken() override;
    void OnLoveCombo() override;

    const Ref<SceneObject> m_noteRoot;
    BubbleNoteUIPool& m_notePool;
    std::vector<BubbleNote>& m_totalNote;
    const float m_noteLeadTime;
    std::size_t m_next = 0; // This note is shown next.
    std::vector<Ref<UI_BubbleNoteBase>> m_live, m_toRemove;
    i32 m_maxDepth = 0;
};

} // namespace Dance::MusicTool
