#pragma once
#include <deque>

#include "client/dance/charts/TrackRounds.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Camera;
}

namespace Dance::MusicTool {

class TrackLineAssets;

/// Draws the line of one track round at a time, with its held notes, and pans it along the camera path.
/// Line space is 1280 by 720 units around the middle of the screen. Its camera draws beneath the interface.
class TrackLineView : public Owner {
public:
    static constexpr i32 PointSpacingDistance = 8;
    static constexpr float EndFadeDistance = 200, LineWidth = 42, LongLineWidth = 60;

    explicit TrackLineView(const TrackLineAssets& assets);
    ~TrackLineView() override;

    /// Builds the line of a round, which must stay in place until ClearLine.
    void CreateRound(TrackRound& round, i32 comboLevel);
    void ClearLine();

    /// Moves the camera path on to the judge circle, which stands at this fraction of the line.
    void FollowCircle(float beginRatio);
    /// Draws the line between two fractions, and the held notes from the judge circle on.
    void Draw(float tailRatio, float beginRatio, float endRatio);
    /// Returns whether the last Draw has wiped the whole line.
    bool IsUsedUp() const { return m_startIndex == m_endIndex && m_startIndex != 0; }
    Vec3 ScreenPointAt(float ratio) const;

    void SetComboLevel(i32 level);
    void SetCurrentLongLineGrey();

private:
    void CreateLongLines();
    void MoveUIRoot(const Vec2& pos);
    void DrawRoundLine();
    void DrawLongLines(i32 circleIndex);
    void CreateLongNoteLine(LongNoteLine& longLine);
    void RecycleLongLine(LongNoteLine& longLine);
    i32 IndexAt(float ratio) const;

    const TrackLineAssets& m_assets;
    Ref<SceneObject> m_uiLineRoot, m_vectorCanvas;
    Ref<Camera> m_lineCamera;

    TrackRound* m_round = nullptr;
    Ref<ScreenLine> m_curLine; // It holds only the window of points that can be seen at once.
    i32 m_startIndex = 0, m_endIndex = 0, m_curLineFadeIndex = 0;
    Vec2 m_rootOffset{0};
    std::deque<CameraLineData> m_caLineQueue; // The first one steers.
    std::deque<LongNoteLine> m_longLineQueue, m_showLongLineList;
    std::vector<Ref<ScreenLine>> m_longLinePoolsQueue;
};

} // namespace Dance::MusicTool
