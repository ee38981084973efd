#pragma once
#include "client/dance/charts/Notes.h"
#include "client/dance/notes/HoldSound.h"
#include "client/dance/riding/RidingEvents.h"
#include "engine/scene/SceneObject.h"

namespace Quovella {

class RidingPlayer;
class RidingTrack;

/// One note of a rider's track. It approaches the rider's ring, and judges a press by its distance from the ring.
/// Only the local rider's circles are drawn; the others are judged by the server's marks or by their rider's AI.
class RidingTrackCircle : public Component {
public:
    using ClickType = RidingClickType;
    using ClickEvent = RidingClickEvent;

    static constexpr float MinCircleMoveSpeed = 3, CircleMinInterval = 10;
    static constexpr float CircleJudgeSize = 3.3f, StartJudgeDistance = 3.3f;
    static constexpr float CircleRotateX = 15, CircleOffsetHor = 1.3f;

    /// Returns null for a note of an unknown channel.
    static RidingTrackCircle* CircleFactory(RidingTrack& track, i32 index, const TrackNote& note, float moveSpeed);
    static eNoteJudgeLevel GetJudgeLevel(float distance);

    i32 Index = 0;
    TrackNote Note; // Each rider has a copy, because the circle writes its judgement into it.
    bool IsJudged = false;
    float Distance2Player = 0; // It is positive before the ring.
    float MoveSpeed = 0;
    Ref<RidingTrack> Track;

    u16 Round() const { return static_cast<u16>(Index + 1); }
    RidingPlayer* Player() const;
    bool IsSelf() const { return m_isSelf; }
    bool IsLeftDir() const { return Note.Direction == eTrackDirection::Left; }
    bool HasPassed() const { return m_hasPassed; } // It has left the judge window without a judgement.

    /// Returns whether the circle has used the event.
    virtual bool TryLocalJudge(const ClickEvent& clickEvent) = 0;
    /// Returns whether the circle's last step has touched the band of the level.
    bool IsInJudgeRange(eNoteJudgeLevel level) const;
    virtual void OnLocalJudgeSuccess(eNoteJudgeLevel level);
    void OnMsgS2C_SyncRound(eNoteJudgeLevel level);

    void Update() override;

protected:
    virtual void Init(RidingTrack& track, i32 index, const TrackNote& note, float moveSpeed);
    bool CanLocalJudge() const;
    /// Returns how far the circle was from the ring at the press or release that is being handled.
    float DistanceAtPress() const;
    bool IsOwnButton(const ClickEvent& clickEvent) const { return clickEvent.IsLeft() == IsLeftDir(); }
    /// Returns how far behind the head lies the part that an AI aims at.
    virtual float NoteLength() const { return 0; }
    /// Returns the distance of the part that ends the circle when it leaves the window.
    virtual float LeavingDistance() const { return Distance2Player; }

    // Drawing, effects and sounds (RidingCircleDrawing.cpp)
    virtual void DoRender() = 0;
    virtual float CircleHorOffset() const;
    virtual const SceneObject& JuddgeLevelEffectNode() const;
    virtual void CreateBoomEffect() = 0;
    virtual void PlayAudio();
    void DoRender(std::string_view imageName, float horOffset);
    void ShowSideBoom(const SceneObject& node, bool isLeft) const;
    void ShowUIEffect(Modules::UI::RideEffectType effectType, const Vec3& worldPos, float duration, bool isCreateNew) const;
    void PlayLevelEffect(eNoteJudgeLevel level) const;

private:
    float DistanceAt(float time) const;

    float m_startDistance = 0, m_lastDistance = 0;
    Vec3 m_ringPos{0}; // The ring stood here at the last step.
    bool m_isSelf = false, m_hasPassed = false;
};

/// Pairs the presses, or the releases, of the two buttons.
class RidingButtonPair {
public:
    static constexpr float MaxJudgeInterval = 0.2f;
    enum class Outcome { Waiting, Paired, TooLate };

    Outcome Add(const RidingClickEvent& clickEvent);
    bool IsOverdue() const;

private:
    std::optional<RidingClickEvent> m_first;
};

class RidingTrackCircle_Single : public RidingTrackCircle {
public:
    bool TryLocalJudge(const ClickEvent& clickEvent) override;

protected:
    void DoRender() override;
    void CreateBoomEffect() override;
};

class RidingTrackCircle_Both : public RidingTrackCircle {
public:
    bool TryLocalJudge(const ClickEvent& clickEvent) override;
    void Update() override;

protected:
    void DoRender() override;
    void CreateBoomEffect() override;

private:
    RidingButtonPair m_buttons;
};

/// A held note: a start circle, an end circle, and a route between them that shrinks while the note is held.
class RidingTrackCircle_Long : public RidingTrackCircle {
public:
    std::optional<eNoteJudgeLevel> JudgeLevelCircle1() const { return m_judgeLevelCircle1; } // It is set during the hold.
    float NoteLength() const override;
    float Dis2PlayerOfCircle2() const { return Distance2Player + NoteLength(); }

    void OnLocalJudgeSuccess(eNoteJudgeLevel level) override;
    void Update() override;
    void OnDisable() override;

protected:
    float LeavingDistance() const override;
    void BeginHold();
    void DoFinalJudge();

    virtual std::string_view CircleName() const = 0;
    virtual std::string_view RouteName() const = 0;
    void DoRender() override;
    const SceneObject& JuddgeLevelEffectNode() const override;
    void PlayAudio() override;

private:
    void ShowHoldBegin();
    void ShowHold();

    std::optional<eNoteJudgeLevel> m_judgeLevelCircle1;
    Dance::HoldSound m_loopAudio;
    Ref<SceneObject> m_goCircle1, m_goCircle2, m_goRoute;
    float m_timePassRoute = 0, m_timerRoute = 0; // The hold's full length and what is left of it, in seconds.
};

class RidingTrackCircle_LongSingle : public RidingTrackCircle_Long {
public:
    bool TryLocalJudge(const ClickEvent& clickEvent) override;

protected:
    std::string_view CircleName() const override;
    std::string_view RouteName() const override;
    void CreateBoomEffect() override;
};

class RidingTrackCircle_LongBoth : public RidingTrackCircle_Long {
public:
    bool TryLocalJudge(const ClickEvent& clickEvent) override;
    void Update() override;

protected:
    float CircleHorOffset() const override;
    std::string_view CircleName() const override;
    std::string_view RouteName() const override;
    void CreateBoomEffect() override;

private:
    RidingButtonPair m_buttons;
};

} // namespace Quovella
