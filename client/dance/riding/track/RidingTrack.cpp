/*
 * Runs one rider's track from seating the rider to the end of the song. Note positions become
 * slots, slots become seconds, and seconds times one common circle speed become distances from the
 * start. The constructor seats the rider and builds the circles, StartRun sets the clock and
 * queues the show times, and Update then advances the clock and announces each show time's begin
 * and end. Clicks are passed on to the circles, which judge them.
 */
#include "client/dance/riding/track/RidingTrack.h"

#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/dance/riding/track/RidingTracksController.h"
#include "client/dance/round/RoundEvents.h"
#include "client/settings/ClientSetting.h"

namespace Quovella {

namespace {

// Beat 3 with index 2 is slot 3 * 4 + 2 = 14, counted from beat 0.
i32 SlotOnTrack(const auto& noteOrLink) { return noteOrLink.NoteIndex + noteOrLink.Beat * RidingTrack::NotePerBeat; }
i32 RaceDifficulty(i32 difficulty) { return difficulty == 2 || difficulty == 3 ? difficulty : 1; }

} // namespace

RidingTrack::RidingTrack(Dance::MusicTool::RidingTracksController& parent, Shared<const MusicData> musicData, i32 difficulty,
    RidingPlayer& player, const Vec3& startPos, const Vec3& dir, Shared<const Dance::MusicTool::TrackDanceEditorData> trackLines)
    : m_parent(parent), m_musicData(std::move(musicData)), m_trackLines(std::move(trackLines)), m_difficulty(difficulty),
      m_startPos(startPos), m_moveDir(glm::normalize(dir)), m_player(&player)
{
    // The rider gets its track before it rides, because its moving state reads the frame time
    // through it. The direction must not be zero, since it is normalized.
    player.Track = this;
    player.SetBornPos(m_startPos, m_moveDir);
    player.Ride();
    GenerateRoute();
    GenerateAllCircles();
}

/* static */ const std::vector<TrackNote>& RidingTrack::GetNotes(const MusicData& musicData, i32 difficulty)
{
    return musicData.TrackNotes(RaceDifficulty(difficulty));
}

/* static */ float RidingTrack::CircleSpeedOf(const std::vector<TrackNote>& notes, float durationPerNote)
{
    // A gap counts from the end of a held note. A hold of 4 slots at slot 12 and a note at slot 18
    // are 18 - 12 - 4 = 2 slots apart. The notes must be in time order; a gap of zero or less is
    // logged and left out, which keeps the divisor below positive.
    i32 smallestGap = std::numeric_limits<i32>::max();
    for (std::size_t i = 1; i < notes.size(); ++i) {
        const TrackNote& previous = notes[i - 1];
        const i32 gap = SlotOnTrack(notes[i]) - SlotOnTrack(previous) - (previous.IsLong() ? previous.Duration : 0);
        if (gap > 0)
            smallestGap = std::min(smallestGap, gap);
        else
            Log::Error("Interval is Zero, Beat: {0}", notes[i].Beat);
    }
    // At 0.125 seconds per note and a smallest gap of 2, the speed is CircleMinInterval / 0.25.
    // With fewer than two notes the gap stays huge, and the minimum speed wins.
    return std::max(RidingTrackCircle::MinCircleMoveSpeed,
        RidingTrackCircle::CircleMinInterval / (durationPerNote * static_cast<float>(smallestGap)));
}

void RidingTrack::GenerateRoute()
{
    m_transRoute = &SceneObject::Create(Format("{0}_route", m_player->RoleID()), m_parent.TransScene());
    m_transRoute->SetPosition(m_startPos);
}

void RidingTrack::GenerateAllCircles()
{
    // The speed must be known before the first circle is made, as it is passed to each one and
    // GetTrackLength uses it.
    m_circleMoveSpeed = CircleSpeedOf(Notes(), DurationPerNote());
    // The index goes up for each note, even if the factory returns null, so it numbers notes and
    // not circles.
    for (i32 index = 0; const TrackNote& note : Notes())
        if (RidingTrackCircle* circle = RidingTrackCircle::CircleFactory(*this, index++, note, m_circleMoveSpeed))
            m_circles.emplace_back(circle);
    Log::Info("Circle move speed: {0}", m_circleMoveSpeed);
}

RidingPlayer* RidingTrack::Player() const { return m_player.Get(); }

RidingTrackCircle* RidingTrack::GetCircle(i32 round) const
{
    for (const Ref<RidingTrackCircle>& circle : m_circles)
        if (circle->Round() == round)
            return circle.Get();
    return nullptr;
}

float RidingTrack::GetTrackLength(i32 noteCount) const
{
    // At 0.125 seconds per note and a speed of 20, slot 14 lies 1.75 * 20 = 35 from the start.
    return DurationPerNote() * static_cast<float>(noteCount) * m_circleMoveSpeed;
}

float RidingTrack::GetTrackLength(const TrackNote& note) const { return GetTrackLength(SlotOnTrack(note)); }
Vec3 RidingTrack::GetCirclePos(const TrackNote& note) const { return m_startPos + GetTrackLength(note) * m_moveDir; }

// ---- The run

void RidingTrack::PrepareForDance()
{
    // Once the run has begun, this would throw the rider back to the start.
    if (!m_isStartRun)
        m_player->SetBornPos(m_startPos, m_moveDir);
}

void RidingTrack::StartRun()
{
    m_player->StartRun(m_moveDir);
    // The track's clock reads 0 on beat 0. The song sounds only after its lead-in, and its first beat is beat 1.
    const double offset = ClientSetting::Singleton().BubbleOffsetTime() / 1000.0;
    // The clock starts below 0 by the lead-in and is corrected by the song's time of beat 0. The
    // setting is in milliseconds: 200 starts the clock 0.2 seconds lower, so each slot comes 0.2
    // seconds later.
    m_timer = -AudioManager::kLeadIn - m_musicData->TimeOf(0, 0) - offset;
    m_isStartRun = true;
    m_isInShowTime = false;
    m_queueShowTimeData.clear();
    // Show times are stored in seconds on the track's clock. At 0.125 seconds per note, a link at
    // beat 16 with a Duration of 32 starts at 8 and lasts 4. StepShowTime looks only at the front,
    // so the links must be in time order.
    for (const Dance::MusicTool::TrackRoundLink& link : m_trackLines->Links(RaceDifficulty(m_difficulty)))
        if (link.RoundType == eNoteType::Showtime)
            m_queueShowTimeData.push_back({static_cast<float>(SlotOnTrack(link)) * DurationPerNote(),
                static_cast<float>(link.Duration) * DurationPerNote()});
    for (const Ref<RidingTrackCircle>& circle : m_circles)
        circle->Object().SetActive(!circle->IsJudged);
}

void RidingTrack::Update(float frameTime)
{
    // The frame time is stored even outside the run, because the rider's state and the held
    // circles read it from here.
    m_frameTime = frameTime;
    if (!m_isStartRun || IsEnd())
        return;
    m_timer += frameTime;
    StepShowTime();
}

void RidingTrack::StepShowTime()
{
    if (m_queueShowTimeData.empty())
        return;
    const ShowTime next = m_queueShowTimeData.front();
    if (m_timer >= next.m_start + next.m_length) { // A stall may have skipped all of it.
        m_queueShowTimeData.pop_front();
        // The end is announced only if the begin was. For a show time from 8 to 12, a jump of the
        // clock from 7.9 to 12.5 drops it without either message.
        if (std::exchange(m_isInShowTime, false))
            OnShowTimeEnd();
    } else if (m_timer >= next.m_start && !std::exchange(m_isInShowTime, true)) {
        OnShowTimeBegin(next.m_length);
    }
}

void RidingTrack::OnShowTimeBegin(float duration)
{
    // Riders share the sum of all combos except those of bosses, while a boss counts its own. With
    // riders at 10 and 20 and a boss at 50, the riders get 30 and the boss 50.
    u32 teamCombo = 0;
    for (const RidingPlayer* rider : m_parent.AllPlayers())
        teamCombo += rider->IsStarBoss() ? 0 : rider->CurrentCombo();
    m_player->BeginShowTime(m_player->IsStarBoss() ? m_player->CurrentCombo() : teamCombo, duration);
    Messenger::Broadcast(MessengerEventDef::DanceBeginShowTime);
    if (m_player->IsSelf())
        Messenger::Broadcast(QVGameEvent::Event_OnRideDanceShowTimeBegin, duration);
}

void RidingTrack::OnShowTimeEnd()
{
    // Only messages go out here; the rider was already given the duration when the show time
    // began.
    Messenger::Broadcast(MessengerEventDef::DanceEndShowTime);
    if (m_player->IsSelf())
        Messenger::Broadcast(QVGameEvent::Event_OnRideDanceShowTimeEnd);
}

void RidingTrack::TryLocalJudge(const RidingClickEvent& clickEvent)
{
    for (const Ref<RidingTrackCircle>& circle : m_circles)
        circle->TryLocalJudge(clickEvent);
}

void RidingTrack::Release()
{
    // From here on Update only stores the frame time, and IsEnd is false.
    m_isStartRun = false;
    m_circles.clear();
    Destroy(m_transRoute.Get());
    // The ref may be empty if the rider is already gone.
    if (m_player)
        m_player->Leave();
}

} // namespace Quovella
