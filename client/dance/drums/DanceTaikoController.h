#pragma once
#include "client/assets/Loads.h"
#include "client/core/events/Messenger.h"
#include "client/dance/charts/JudgeWindows.h"
#include "client/dance/charts/MusicData.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/PoolByKind.h"

namespace Modules::UI {
class UI_TaikoNoteBase;
}

namespace Dance {

class FootEffectController;

/// Judges one song of the drum game. It moves the notes along the lane, and keeps the combo and the song's soul.
class DanceTaikoController : public Owner {
public:
    static constexpr Event<i32> RefreshTaikoSoulValue{"RefreshTaikoSoulValue"};

    /// The two marks and the notes share one space, and the judge mark lies to the left of the start mark.
    struct Lane {
        SceneObject &m_single, &m_slider, &m_long, &m_noteRoot, &m_beginPos, &m_judgePos;
    };

    DanceTaikoController(u32 musicID, i32 difficulty, SceneObject& judgeEffRoot);
    ~DanceTaikoController() override;

    /// Gives false if the song has no row, no chart or no notes for the difficulty. A missing effect does not matter.
    Task<bool> Load();
    void BeginGame(const Lane& lane);
    /// Follows the music, and does nothing while that stands still.
    void Update();
    void StepTo(float musicTime);
    /// Judges a tap or an upward swipe at the time of the last step, and tells whether it scored.
    bool CheckHit(eTaikoDirection direction, bool isSlider);

    float MusicBPM() const { return m_musicData->BPM; }
    const std::vector<MusicTool::TaikoNote>& Notes() const { return m_noteDataList; }
    bool CheckIsInNoteRound(float now, float judgeTime) const;
    static bool CheckIsInLongRound(float now, const MusicTool::TaikoNote& note);
    eNoteJudgeLevel GetJudgeLevel(float now, float judgeTime) const;
    static i32 getComboRatio(u32 combo);
    static i32 GetNoteBaseSoul(eTaikoNoteType noteType);
    static i32 GetNoteJudgeRatio(eNoteJudgeLevel level);

private:
    using NoteUI = Modules::UI::UI_TaikoNoteBase;
    static constexpr float leatBeat = 4, oneBeatNote = 4, longHitInterval = 0.05f;
    static constexpr float judgeBackPixel = 80, judgeFrontPixel = 100, hidePixel = 170;

    float SecondsOf(float pixels) const { return m_oneBeatTime * pixels / m_oneBeatLenght; }
    void ShowNextNote();
    void RemoveNote(NoteUI& note);
    bool TickLongNote(NoteUI& note);
    void Score(eTaikoNoteType noteType, eNoteJudgeLevel level);
    void RaiseCombo();
    void BreakCombo();
    void ShowJudgeEffect(eNoteJudgeLevel level);

    const u32 m_musicID;
    const i32 m_difficulty;
    const Ref<SceneObject> m_judgeEffRoot;
    Common::Loads m_loads;
    Shared<const MusicTool::MusicData> m_musicData;
    Own<FootEffectController> m_footEffCtrl;
    std::array<EffectSlot, 5> m_rankCtrlDic; // The judge level is the index.
    PoolByKind m_pool;

    bool m_isPlaying = false;
    float m_oneBeatTime = 1, m_oneBeatLenght = 1, m_nowMusicTime = 0, m_lastHitTime = 0;
    Vec3 m_beginPos{0};
    std::vector<MusicTool::TaikoNote> m_noteDataList;
    std::size_t m_nowNoteIndex = 0;
    std::vector<Ref<NoteUI>> m_noteUIList;
    i32 m_currentSoul = 0, m_currentComboLevel = 0;
    u32 m_currentCombo = 0;
};

} // namespace Dance
