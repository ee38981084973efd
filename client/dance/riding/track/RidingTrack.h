#pragma once
#include <deque>

#include "client/dance/charts/MusicData.h"
#include "client/dance/charts/TrackRounds.h"
#include "engine/scene/SceneObject.h"

namespace Dance::MusicTool {
class RidingTracksController;
}

namespace Quovella {

class RidingPlayer;
class RidingTrackCircle;
struct RidingClickEvent;

/// One rider's straight track, with its clock, its circles and its show times. A circle reaches the rider's ring on its
/// beat however fast the rider is; the rider's speed only decides how far the rider gets.
class RidingTrack : public Owner {
public:
    using MusicData = Dance::MusicTool::MusicData;
    static constexpr i32 NotePerBeat = 4;

    /// Places and seats the rider, and builds the circles.
    RidingTrack(Dance::MusicTool::RidingTracksController& parent, Shared<const MusicData> musicData, i32 difficulty,
        RidingPlayer& player, const Vec3& startPos, const Vec3& dir,
        Shared<const Dance::MusicTool::TrackDanceEditorData> trackLines);

    /// Difficulty 2 is normal, 3 is hard and any other is easy.
    static const std::vector<TrackNote>& GetNotes(const MusicData& musicData, i32 difficulty);
    /// Returns the speed at which the two closest notes stand the least interval apart.
    static float CircleSpeedOf(const std::vector<TrackNote>& notes, float durationPerNote);

    Dance::MusicTool::RidingTracksController& Parent() const { return m_parent; }
    RidingPlayer* Player() const;
    SceneObject* TransRoute() const { return m_transRoute.Get(); }
    const Vec3& MoveDir() const { return m_moveDir; }
    const std::vector<TrackNote>& Notes() const { return GetNotes(*m_musicData, m_difficulty); }
    const std::vector<Ref<RidingTrackCircle>>& Circles() const { return m_circles; }
    RidingTrackCircle* GetCircle(i32 round) const; // It returns null for a round without a circle.

    float DurationPerNote() const { return m_musicData->BeatSeconds() / NotePerBeat; }
    float CircleMoveSpeed() const { return m_circleMoveSpeed; }
    float GetTrackLength(i32 noteCount) const;
    float GetTrackLength(const TrackNote& note) const;
    Vec3 GetCirclePos(const TrackNote& note) const;

    float MovingTimer() const { return static_cast<float>(m_timer); }
    float FrameTime() const { return m_frameTime; } // It is not capped after a stall.
    float MaxTime() const { return m_musicData->Duration; }
    bool IsEnd() const { return m_isStartRun && m_timer >= MaxTime(); }

    void PrepareForDance();
    /// The song must have been asked for in this frame.
    void StartRun();
    void Update(float frameTime);
    void TryLocalJudge(const RidingClickEvent& clickEvent);
    /// Destroys the rider and the circles.
    void Release();

private:
    struct ShowTime {
        float m_start, m_length;
    };

    void GenerateRoute();
    void GenerateAllCircles();
    void StepShowTime();
    void OnShowTimeBegin(float duration);
    void OnShowTimeEnd();

    Dance::MusicTool::RidingTracksController& m_parent;
    const Shared<const MusicData> m_musicData;
    const Shared<const Dance::MusicTool::TrackDanceEditorData> m_trackLines;
    const i32 m_difficulty;
    const Vec3 m_startPos, m_moveDir;
    Ref<RidingPlayer> m_player;
    Ref<SceneObject> m_transRoute;
    std::vector<Ref<RidingTrackCircle>> m_circles;
    float m_circleMoveSpeed = 0;
    double m_timer = 0;
    float m_frameTime = 0;
    bool m_isStartRun = false, m_isInShowTime = false;
    std::deque<ShowTime> m_queueShowTimeData;
};

} // namespace Quovella
