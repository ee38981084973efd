#pragma once
#include "client/dance/tools/lines/LineGroup.h"

ENUM(eMusicChangeType, int, eNone, eScale, eRotate, eMove, eEchange, eAllScale)

namespace Dance::MusicTool::Editor {

/// Edits the lines of a track round on the sheet of its object. An operation on an index without a line does nothing.
class TrackLineManager : public Component {
    WIDGET(SceneObject, LineDropObj); // A drag on it moves the whole track.

public:
    Callback<> OnChangeLine;
    Ref<ScreenLine> combineLine;

    void Awake() override;
    TrackPrefabMain& Sheet() const;

    i32 LineCount() const { return static_cast<i32>(m_allLines.size()); }
    LineGroup* LineAt(i32 index) const;
    eLineType GetLineType(i32 index) const;
    float GetCameraLineRatio(i32 lineIndex) const;
    float GetAllLineLength() const;
    static float CalculateLineLenght(const std::vector<Vec2>& points);

    void AddTrack(eLineType lineType);
    void AddCurvePoint(i32 index);
    std::vector<TrackRoundLine> GetAllLineData() const;
    /// Imports the records beyond the lines that the editor holds. A curve without a whole section is refused.
    void InitNewLineGroup(const std::vector<TrackRoundLine>& LineList);
    void ClearAllLine();

    /// Ends the running rotation or scale.
    void ChooseLine() { m_curType = eMusicChangeType::eNone; }
    void LineMoveForward(i32& index);
    void LineMoveBack(i32& index);
    void LineDelete(i32& index);
    void BeginEndExchange(i32 index);
    void XAxleMirror(i32 index) { Mirror(index, {-1, 1}); }
    void YAxleMirror(i32 index) { Mirror(index, {1, -1}); }
    void LineMove(i32 index, const Vec2& offset);
    void LineRotate(i32 index, float angle); // The angle counts from the start of the rotation.
    void LineScale(i32 index, float size); // The size is added to the running factor.
    void AllLineScale(float size);
    /// Chains the lines end to start, from the middle of the sheet if asked.
    void AlignLine(bool isSetOneCenter);

    void CombineLine(bool isShow);
    void DisplayRoundLine(bool isShow, const TrackRound& round);
    /// Lets a camera line start at a fraction of the shown path, and marks how far it reaches.
    void SetCombineLineColor(float ratio, i32 lineIndex);

    void AllLineMove(bool isMove);
    void OnTotalLineDrop(SceneObject* obj, Vec2 offset); // The offset is in pixels of the screen.
    void ResetTotalLineMove();
    void TotalUseNowOffset() { m_totalMoveOffset = {}; }

private:
    /// Returns the line, with a new snapshot and pivot unless this operation is running on it.
    LineGroup* BeginChange(eMusicChangeType type, i32 index);
    void Mirror(i32 index, const Vec2& signs);
    void MoveAll(const Vec2& offset);
    void ShowPath(const std::vector<Vec2>& points, float width);
    void RemovePath();

    std::vector<Own<LineGroup>> m_allLines;
    eMusicChangeType m_curType = eMusicChangeType::eNone;
    Ref<LineGroup> m_changing;
    float m_scaleSize = 1;
    Vec2 m_centerPoint{0}, m_totalMoveOffset{0};
};

/// Lays markers for the notes of a round along the combined path of the editor on its object.
class TrackRoundViewManager : public Component {
    WIDGET(SceneObject, NoteRoot);
    WIDGET(SceneObject, leftPrefab);
    WIDGET(SceneObject, rightPrefab);
    WIDGET(SceneObject, bothPrefab);
    WIDGET(SceneObject, leftLongPrefab);
    WIDGET(SceneObject, rightLongPrefab);
    WIDGET(SceneObject, bothLongPrefab);
    WIDGET(SceneObject, sliderPrefab);

public:
    bool isView = false;
    std::vector<Ref<SceneObject>> displayNoteList;

    /// Adds the markers of a round, or removes all.
    void ViewRoundNote(bool isDisplay, const TrackRound& round, const std::vector<TrackNote>& noteList);
    void NoteMove(const Vec2& offset);

private:
    SceneObject& PatternOf(const TrackNote& note) const;
    void CreateTrackNote(const TrackNote& note, ScreenLine& line, float beginDistance, float endDistance);
};

} // namespace Dance::MusicTool::Editor
