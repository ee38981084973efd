#pragma once
#include <deque>

#include "client/dance/arrows/ArrowsWnd.h"
#include "client/dance/arrows/UI_AuditionArrows.h"
#include "client/ui/widgets/lists/UICenterGrid.h"

namespace Modules::UI {

/// The window of the audition and the burst mode: the four-beat bar with its cursor, the row of arrows and the keys.
class ArrowRowWnd : public ArrowsWnd, public IAuditionDrumDown {
    WIDGET(SceneObject, hideRoot);
    WIDGET(UI_AuditionArrows, arrowTemplate);
    WIDGET(SceneObject, beginCursor);
    WIDGET(SceneObject, endCursor);
    WIDGET(SceneObject, transCursor);
    WIDGET(SceneObject, starEffRoot);
    WIDGET(TweenAlpha, taBeatBG);
    WIDGET(UILabel, lbl_LevelValue);
    WIDGETS(UI_AuditionDrumBeat, arryDrumBeat, 5);

public:
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;
    void Update() override;
    void OnDrumDown(AuditionBeatType beatType) override;

protected:
    struct Cell {
        Ref<UI_AuditionArrows> m_arrow;
        EffectSlot m_blueBoom, m_yellowBoom;
    };
    WIDGET(UILabel, lbl_Level); // The level's number lies below it.
    WIDGET(SceneObject, m_levelPlate);
    WIDGET(UICenterGrid, arrowGrid);

    /// Returns the rows, each of which gets the same number of cells.
    virtual std::vector<UICenterGrid*> Rows() const { return {arrowGrid.Get()}; }
    virtual std::size_t CellCount() const = 0;
    virtual void OnDirectionKey(AuditionArrowsDirection direction) = 0;
    /// Runs for a press of the beat key from the group's opening time on.
    virtual void OnBeatKey() = 0;
    virtual void OnHideArrows();
    void ShowLevel(bool isShown);
    void LoadUIEff() override;

    /// Shows a group of the controller, which reads the result from it and hides it before it lets go of it.
    template <class Group>
    void ShowGroup(Group& group, float beatTime)
    {
        for (std::size_t index = 0; index < m_cells.size(); ++index) {
            m_cells[index].m_arrow->Reset();
            if (index < group.arrowsList.size())
                ShowArrow(index, group.arrowsList[index].arrowsDir, group.arrowsList[index].arrowType);
        }
        BeginGroup(group, beatTime);
    }
    void ShowArrow(std::size_t index, AuditionArrowsDirection direction, AuditionArrowType type);
    void BeginGroup(Dance::MusicTool::ArrowGroup& group, float beatTime);
    /// Judges the beat key by the cursor's place.
    void JudgeBeatRound();
    void ShowHit(std::size_t index);
    void PlayWrongKey();

    Dance::MusicTool::ArrowGroup* m_curGroup = nullptr; // It is null between groups.
    std::deque<Cell> m_cells;
    float m_oneBeatTime = 0;

private:
    void OnDisplayUI(float barLength, float barOrigin);
    void OnHideUI();
    void OnShowJudgeLevel(eNoteJudgeLevel level, u16 streak);
    void OnChangeComboLvl(i32 level);
    void MoveCursor();
    float ShareOfBar(float musicTime) const;

    std::array<EffectSlot, 5> m_keyEffects; // They are in the order of AuditionBeatType.
    EffectSlot m_star;
    float m_musicBeginTime = 0, m_fourBeatTime = 1; // They are the bar's origin and its length.
    float m_openClickBeatTime = 0;
};

} // namespace Modules::UI
