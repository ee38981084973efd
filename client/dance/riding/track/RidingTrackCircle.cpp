// How circles move and judge. Their drawing, effects and sounds are in RidingCircleDrawing.cpp.
#include "client/dance/riding/track/RidingTrackCircle.h"

#include "client/dance/notes/PressTime.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "engine/scene/Clock.h"

namespace Quovella {

namespace {

/// A level's band of distances from the ring, in parts of the judge size. The lower bound belongs to it.
struct CircleBand {
    eNoteJudgeLevel m_level;
    float m_from, m_to;
};
// The bands run outwards from the ring without gaps, because GetJudgeLevel takes the first one
// whose upper bound exceeds the distance. The narrow Miss band matters only to IsInJudgeRange,
// since GetJudgeLevel returns Miss for everything further out too.
constexpr CircleBand kCircleBands[] = {{eNoteJudgeLevel::Perfect, 0, 0.25f}, {eNoteJudgeLevel::Great, 0.25f, 0.5f},
    {eNoteJudgeLevel::Cool, 0.5f, 0.75f}, {eNoteJudgeLevel::Bad, 0.75f, 1}, {eNoteJudgeLevel::Miss, 1, 1.05f}};

RidingTrackCircle* AddCircleOfChannel(SceneObject& object, eTrackChannelType channel)
{
    switch (channel) {
    case eTrackChannelType::Single: return &object.Add<RidingTrackCircle_Single>();
    case eTrackChannelType::Both:
    // A slider is judged like a note for both buttons, so it shares that class.
    case eTrackChannelType::Slider: return &object.Add<RidingTrackCircle_Both>();
    case eTrackChannelType::LongSingle: return &object.Add<RidingTrackCircle_LongSingle>();
    case eTrackChannelType::LongBoth: return &object.Add<RidingTrackCircle_LongBoth>();
    default: return nullptr;
    }
}

} // namespace

/* static */ RidingTrackCircle* RidingTrackCircle::CircleFactory(
    RidingTrack& track, i32 index, const TrackNote& note, float moveSpeed)
{
    SceneObject& object = SceneObject::Create(Format("{0}_{1}", index, TextOf(note.Channel)), track.TransRoute());
    object.SetPosition(track.GetCirclePos(note));
    RidingTrackCircle* circle = AddCircleOfChannel(object, note.Channel);
    if (circle)
        circle->Init(track, index, note, moveSpeed);
    else
        Log::Error("Unexpected channel: {0}", TextOf(note.Channel));
    return circle;
}

void RidingTrackCircle::Init(RidingTrack& track, i32 index, const TrackNote& note, float moveSpeed)
{
    Track = &track;
    Index = index;
    Note = note;
    MoveSpeed = moveSpeed;
    // Player() goes through Track, so Track has to be set before this. The answer is kept for the
    // circle's life, and a track without a rider counts as not being the local one.
    m_isSelf = Player() && Player()->IsSelf();
    m_startDistance = m_lastDistance = Distance2Player = track.GetTrackLength(note);
    Object().SetActive(false);
    DoRender();
}

RidingPlayer* RidingTrackCircle::Player() const { return Track ? Track->Player() : nullptr; }

void RidingTrackCircle::Update()
{
    const RidingPlayer* rider = Player();
    if (!rider)
        return;
    // The previous distance is kept, because IsInJudgeRange tests the whole way between the two.
    m_lastDistance = std::exchange(Distance2Player, DistanceAt(Track->MovingTimer()));
    m_ringPos = rider->CircleObj->Position();
    // The place is worked out afresh from the ring, not moved by a step, so the circle stays at
    // the right distance however the rider moves.
    Object().SetPosition(m_ringPos + Distance2Player * Track->MoveDir());

    if (LeavingDistance() >= -CircleJudgeSize)
        return;
    // The local rider's note ends as a Miss here. Another rider's note is only hidden, and
    // m_hasPassed keeps it open to IsInJudgeRange until a judgement arrives.
    if (CanLocalJudge())
        return OnLocalJudgeSuccess(eNoteJudgeLevel::Miss);
    m_hasPassed = true;
    Object().SetActive(false);
}

// The distance follows from the track's timer alone, so no error adds up over the frames. With a
// start distance of 20 and a speed of 5, the circle is on the ring at 4 s and at -1 at 4.2 s.
float RidingTrackCircle::DistanceAt(float time) const { return m_startDistance - time * MoveSpeed; }
float RidingTrackCircle::DistanceAtPress() const { return DistanceAt(Dance::AtPress(Track->MovingTimer())); }

/* static */ eNoteJudgeLevel RidingTrackCircle::GetJudgeLevel(float distance)
{
    // Early and late presses count alike. A distance of -1 gives 1 / 3.3 = 0.30, which is past
    // Perfect's 0.25 but below 0.5, so it is Great.
    for (const CircleBand& band : kCircleBands)
        if (std::abs(distance) / CircleJudgeSize < band.m_to)
            return band.m_level;
    return eNoteJudgeLevel::Miss;
}

// A fast circle jumps over whole bands in one frame, so the test takes all of the way that it has just covered.
bool RidingTrackCircle::IsInJudgeRange(eNoteJudgeLevel level) const
{
    const auto band = std::ranges::find(kCircleBands, level, &CircleBand::m_level);
    if (band == std::end(kCircleBands)) {
        Log::Error("Unknown level: {0}", TextOf(level));
        return false;
    }
    // A passed circle is inactive but still counts. The Miss band begins where Update hides the
    // circle, so without m_hasPassed a Miss could hardly be found.
    if (IsJudged || !(Object().ActiveSelf() || m_hasPassed) || Distance2Player >= StartJudgeDistance)
        return false;
    const float now = (Distance2Player + NoteLength()) / CircleJudgeSize;
    const float before = (m_lastDistance + NoteLength()) / CircleJudgeSize;
    // The distance falls from before to now, so each test asks whether that stretch overlaps the
    // band on one side of the ring. A step from 0.6 to -0.2 touches Perfect, Great and Cool, but
    // not Bad, which starts at 0.75.
    const bool touchesBeforeRing = now < band->m_to && before >= band->m_from;
    const bool touchesAfterRing = now <= -band->m_from && before > -band->m_to;
    // A Miss counts only behind the ring, as a circle that is still approaching can yet be hit.
    return touchesAfterRing || (touchesBeforeRing && level != eNoteJudgeLevel::Miss);
}

bool RidingTrackCircle::CanLocalJudge() const
{
    return Object().ActiveSelf() && IsSelf() && !IsJudged && DistanceAtPress() < StartJudgeDistance;
}

void RidingTrackCircle::OnLocalJudgeSuccess(eNoteJudgeLevel level)
{
    // The level is written before the broadcast, so that listeners can read it from the circle.
    // IsJudged is set after it, because the condition below uses it to announce a note only once.
    Note.judgeLevel = level;
    if (IsSelf() && !IsJudged)
        Messenger::Broadcast(QVGameEvent::Event_RidingPlayerCircle_OnLocalJudge, this);
    IsJudged = true;
    Object().SetActive(false);
    if (IsSelf() && level != eNoteJudgeLevel::Miss) {
        PlayAudio();
        CreateBoomEffect();
    }
}

void RidingTrackCircle::OnMsgS2C_SyncRound(eNoteJudgeLevel level)
{
    // The server's mark replaces a level that was judged locally, and no local judgement is
    // broadcast for it.
    IsJudged = true;
    Object().SetActive(false);
    Note.judgeLevel = level;
    if (IsSelf())
        PlayLevelEffect(level);
}

// ---- Notes that are tapped

RidingButtonPair::Outcome RidingButtonPair::Add(const RidingClickEvent& clickEvent)
{
    // The first event stays the reference for the interval. Repeating the same button neither
    // completes the pair nor extends the time.
    if (!m_first)
        m_first = clickEvent;
    if (clickEvent.Time - m_first->Time > MaxJudgeInterval)
        return Outcome::TooLate;
    if (clickEvent.IsLeft() == m_first->IsLeft())
        return Outcome::Waiting;
    // Clearing the pair lets a held note use the same object again for its releases.
    m_first.reset();
    return Outcome::Paired;
}

bool RidingButtonPair::IsOverdue() const
{
    return m_first && static_cast<float>(Clock::Time()) - m_first->Time >= MaxJudgeInterval;
}

bool RidingTrackCircle_Single::TryLocalJudge(const ClickEvent& clickEvent)
{
    if (!CanLocalJudge() || !clickEvent.IsDown())
        return false;
    // The first press within the window uses up the note, so the wrong button costs a Miss and
    // gives no second try.
    OnLocalJudgeSuccess(IsOwnButton(clickEvent) ? GetJudgeLevel(DistanceAtPress()) : eNoteJudgeLevel::Miss);
    return true;
}

bool RidingTrackCircle_Both::TryLocalJudge(const ClickEvent& clickEvent)
{
    if (!CanLocalJudge() || !clickEvent.IsDown())
        return false;
    const RidingButtonPair::Outcome outcome = m_buttons.Add(clickEvent);
    // The first button leaves the event unused, and the level is taken from the distance at the
    // second press.
    if (outcome == RidingButtonPair::Outcome::Waiting)
        return false;
    OnLocalJudgeSuccess(outcome == RidingButtonPair::Outcome::Paired ? GetJudgeLevel(DistanceAtPress()) : eNoteJudgeLevel::Miss);
    return true;
}

void RidingTrackCircle_Both::Update()
{
    RidingTrackCircle::Update();
    // The base step may have judged the note already. CanLocalJudge is then false, which prevents
    // a second judgement.
    if (m_buttons.IsOverdue() && CanLocalJudge())
        OnLocalJudgeSuccess(eNoteJudgeLevel::Miss);
}

// ---- Notes that are held

float RidingTrackCircle_Long::NoteLength() const { return Track->GetTrackLength(Note.Duration); }

// An AI aims at the end of a held note, so another rider's note stays until its end has passed.
float RidingTrackCircle_Long::LeavingDistance() const
{
    // The local rider must catch the start circle in time. Once the hold has begun, only the end
    // circle can run out.
    return m_judgeLevelCircle1 || !IsSelf() ? Dis2PlayerOfCircle2() : Distance2Player;
}

void RidingTrackCircle_Long::BeginHold()
{
    ShowHoldBegin();
    m_judgeLevelCircle1 = GetJudgeLevel(DistanceAtPress());
}

void RidingTrackCircle_Long::DoFinalJudge()
{
    // The release is measured at the end circle. With a length of 10 and the head at -5, the end
    // is still 5 away, beyond the judge size of 3.3, so letting go is a Miss whatever the start
    // was.
    const eNoteJudgeLevel release = GetJudgeLevel(DistanceAtPress() + NoteLength());
    if (release == eNoteJudgeLevel::Miss)
        return OnLocalJudgeSuccess(release);
    // The start level is read here because OnLocalJudgeSuccess clears it. The whole-number
    // division drops the half of an odd sum.
    const int sum = static_cast<int>(m_judgeLevelCircle1.value()) + static_cast<int>(release);
    OnLocalJudgeSuccess(static_cast<eNoteJudgeLevel>(sum / 2));
    ShowSideBoom(*m_goCircle2, IsLeftDir());
}

void RidingTrackCircle_Long::OnLocalJudgeSuccess(eNoteJudgeLevel level)
{
    // The hold ends before the base class broadcasts, so listeners no longer see the note as held.
    m_judgeLevelCircle1.reset();
    RidingTrackCircle::OnLocalJudgeSuccess(level);
}

void RidingTrackCircle_Long::Update()
{
    RidingTrackCircle::Update();
    // This is tested after the base step, which may just have ended the hold with a Miss.
    if (m_judgeLevelCircle1 && Player())
        ShowHold();
}

void RidingTrackCircle_Long::OnDisable() { m_loopAudio.Stop(); }

bool RidingTrackCircle_LongSingle::TryLocalJudge(const ClickEvent& clickEvent)
{
    const bool isHeld = JudgeLevelCircle1().has_value();
    // Before the hold only a press counts, and during it only a release. Letting go of the other
    // button does not disturb the hold.
    if (!CanLocalJudge() || clickEvent.IsDown() == isHeld || (isHeld && !IsOwnButton(clickEvent)))
        return false;
    if (isHeld)
        DoFinalJudge();
    else if (IsOwnButton(clickEvent))
        BeginHold();
    else
        OnLocalJudgeSuccess(eNoteJudgeLevel::Miss);
    return true;
}

bool RidingTrackCircle_LongBoth::TryLocalJudge(const ClickEvent& clickEvent)
{
    const bool isHeld = JudgeLevelCircle1().has_value();
    if (!CanLocalJudge() || clickEvent.IsDown() == isHeld)
        return false;
    // The same pairing serves both ends: two presses begin the hold and two releases finish it.
    const RidingButtonPair::Outcome outcome = m_buttons.Add(clickEvent);
    if (outcome == RidingButtonPair::Outcome::TooLate)
        OnLocalJudgeSuccess(eNoteJudgeLevel::Miss);
    else if (outcome == RidingButtonPair::Outcome::Paired)
        isHeld ? DoFinalJudge() : BeginHold();
    return outcome != RidingButtonPair::Outcome::Waiting;
}

void RidingTrackCircle_LongBoth::Update()
{
    RidingTrackCircle_Long::Update();
    // This also covers the end of the hold: if one button is released and the other stays down for
    // 0.2 s, the note is a Miss.
    if (m_buttons.IsOverdue() && CanLocalJudge())
        OnLocalJudgeSuccess(eNoteJudgeLevel::Miss);
}

} // namespace Quovella
