/*
 * Moves the notes of the lanes and judges them. Begin works out a note's windows and when it is
 * due, and times are then measured in seconds from that moment. UpdateTime turns the time into a
 * share of the flight, and Seen turns the share into a place and a scale. Touches pass through the
 * check methods to Settle, which closes the note before its handler runs, so the handler can read
 * the level and a second touch changes nothing. Init must run before each use, as it resets the
 * judge state.
 */
#include "client/dance/lanes/VOSNotes.h"

#include "client/dance/charts/ModeDefs.h"
#include "client/dance/notes/PressTime.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Clock.h"

namespace Modules::UI {

using Dance::MusicTool::NoteJudgeRange, Dance::MusicTool::VOSDef, Dance::MusicTool::VOSNote;

namespace {

/// The interface's camera has no perspective, so the notes work it out, for an eye this far in front of the button line.
/// The picture of the lanes is drawn for the same eye.
constexpr float kLaneEyeDistance = 800;
constexpr float kNoteFadeInShare = 0.12f, kMissedHoldAlpha = 0.3f;
constexpr float kShowOverSeconds = 0.2f, kHoldEndGraceSeconds = 0.3f;
constexpr i32 kTrailDepthBelow = 500; // A trail lies beneath all notes that follow it.

} // namespace

COMPONENT(VOS_DoubleLineEffect)
COMPONENT(UI_HoldTrail_VOS)
COMPONENT(UI_Note_VOS)
COMPONENT(UI_LongNote_VOS)

void VOS_DoubleLineEffect::ChangeScale(float rate)
{
    Object().SetLocalScale({rate, 1, 1});
    std::size_t index = 0;
    for (ParticleSystem* system : Object().AllBelow<ParticleSystem>(Inactive::Include)) {
        // The plain lifetimes are recorded on the first call only. Scaling from them keeps a
        // reused note right: rates of 0.5 and then 2 give twice the plain lifetime, not the plain
        // one.
        if (index == m_preTimes.size())
            m_preTimes.push_back(system->m_startLifetime);
        system->m_startLifetime = m_preTimes[index++] * rate;
    }
}

void UI_HoldTrail_VOS::SetPoints(const std::array<Vec3, kPoints>& points)
{
    m_linePos = points;
    MarkChanged();
}

// Each stretch between two points is a copy of the sprite's one quad.
void UI_HoldTrail_VOS::Fill(std::vector<Geometry>& out)
{
    UISprite::Fill(out);
    if (out.empty() || out.front().m_vertices.size() != 4)
        return;
    std::vector<UIVertex>& quads = out.front().m_vertices;
    const std::array<UIVertex, 4> quad{quads[0], quads[1], quads[2], quads[3]};
    quads.clear();
    for (std::size_t i = 0; i + 1 < kPoints; ++i)
        for (UIVertex corner : quad) {
            const Vec3& point = m_linePos[corner.m_position.y > 0 ? i + 1 : i];
            corner.m_position = {point.x + corner.m_position.x * point.z, point.y};
            // One v for all corners keeps the picture the same along the whole band.
            corner.m_uv.y = (quad[0].m_uv.y + quad[1].m_uv.y) / 2;
            quads.push_back(corner);
        }
}

// ---- All notes

void UI_NoteBase_VOS::Begin(const VOSNote& note, const Flight& flight)
{
    vosNote = note;
    m_allTime = flight.m_seconds;
    m_beatSeconds = 60 / flight.m_bpm;
    FollowSong(flight.m_songBegan);
    isJudge = isDone = false;
    m_judgeLevel = eNoteJudgeLevel::Miss;
    const i32 column = static_cast<i32>(note.StartPos);
    // Columns 1 to 4 lie 1.5 and 0.5 distances to the left, then 0.5 and 1.5 to the right. Any
    // other column starts in the middle.
    m_startX = column >= 1 && column <= 4 ? (static_cast<float>(column) - 2.5f) * VOSDef::BtnDistance() : 0;
    vosNote.RangeList = note.RangeList.At(0, m_beatSeconds);
    ClipWindows();
}

void UI_NoteBase_VOS::ClipWindows()
{
    // No window opens before the note appears. With a flight of 1.5 seconds, a window from -2 to
    // -1 becomes -1.5 to -1, and one that lies wholly earlier shrinks to a point.
    for (NoteJudgeRange& range : vosNote.RangeList.m_ranges) {
        range.StartTime = std::max(range.StartTime, -m_allTime);
        range.EndTime = std::max(range.EndTime, -m_allTime);
    }
}

// DisplayTime is when the note appears, and the flight comes on top: a song begun at 100 with a
// DisplayTime of 10 and a flight of 2 seconds makes the note due at 112.
void UI_NoteBase_VOS::FollowSong(double songBegan) { m_perfectTime = songBegan + vosNote.DisplayTime + m_allTime; }
i32 UI_NoteBase_VOS::Lane() const { return static_cast<i32>(vosNote.Channel); }
eNoteJudgeLevel UI_NoteBase_VOS::ClickRank() const { return m_judgeLevel; }
bool UI_NoteBase_VOS::IsEnd() const { return SincePerfect() > vosNote.RangeList.EndTime(); }
float UI_NoteBase_VOS::SincePerfect() const { return static_cast<float>(Clock::Time() - m_perfectTime); }
eNoteJudgeLevel UI_NoteBase_VOS::JudgeTouch() const
{
    // The touch's own moment counts here, not the frame's as in SincePerfect.
    return vosNote.RangeList.Judge(static_cast<float>(Dance::PressTime() - m_perfectTime));
}
// It is 0 at the spawn, 1 at the due moment and more afterwards: half a second early in a flight
// of 2 seconds gives 0.75.
float UI_NoteBase_VOS::FlownShare() const { return 1 + SincePerfect() / m_allTime; }

void UI_NoteBase_VOS::Settle(eNoteJudgeLevel level)
{
    isJudge = true;
    isDone = level != eNoteJudgeLevel::Miss;
    m_judgeLevel = level;
}

Vec3 UI_NoteBase_VOS::Seen(float x, float share, bool stopsOnLine) const
{
    if (stopsOnLine)
        share = std::min(share, 1.0f);
    const float y = (1 - share) * VOSDef::NoteHight() + VOSDef::BtnPosY();
    const float z = VOSDef::NoteMoveZDistance() * std::clamp(aCurve.Evaluate(share), 0.0f, 1.0f);
    // A note 800 behind the line is seen at half its size and half its distance from the centre.
    // Scaling the 1 along with x and y yields the scale itself as z.
    return Vec3(x, y, 1) * (kLaneEyeDistance / (kLaneEyeDistance + z));
}

void UI_NoteBase_VOS::MoveTo(const Vec3& seen)
{
    Object().SetLocalPosition({seen.x, seen.y, 0});
    Object().SetLocalScale({seen.z, seen.z, 1});
}

// ---- Taps

void UI_Note_VOS::Init(const VOSNote& note, const Flight& flight, Callback<UI_Note_VOS&> callClick)
{
    Begin(note, flight);
    m_clickHandle = std::move(callClick);
    IsDoubleDone = false;
    const bool isPlain = note.doubleNoteType == eVOSDoubleType::None;
    // Only a plain tap drifts: from column 1 to lane 3 it moves 0.5 - (-1.5) = 2 distances. The
    // halves of a pair keep their column.
    m_dirDistence = isPlain ? (static_cast<float>(Lane()) - 2.5f) * VOSDef::BtnDistance() - m_startX : 0;
    m_MainTexture->Object().SetActive(note.doubleNoteType != eVOSDoubleType::End);
    ShowDoubleLink();
}

void UI_Note_VOS::ShowDoubleLink()
{
    const bool isHead = vosNote.doubleNoteType == eVOSDoubleType::Head;
    const float toOther = VOSDef::BtnDistance() * static_cast<float>(static_cast<i32>(vosNote.doubleOtherChannel) - Lane());
    OtherNote->Object().SetActive(isHead);
    OtherNote->Object().SetLocalPosition({toOther, 0, 0});
    if (!Path)
        return;
    Path->SetActive(isHead);
    Path->SetLocalPosition({toOther / 2, 0, 0});
    if (isHead)
        Path->Need<VOS_DoubleLineEffect>().ChangeScale(std::abs(toOther) / VOS_DoubleLineEffect::kLength);
}

void UI_Note_VOS::SetNoteSkin(const Shared<const Texture>& skin)
{
    m_MainTexture->SetTexture(skin);
    OtherNote->SetTexture(skin);
}

void UI_Note_VOS::SetDepth(i32 depth)
{
    m_MainTexture->SetDepth(depth);
    OtherNote->SetDepth(depth);
}

void UI_Note_VOS::UpdateTime()
{
    const float share = FlownShare(), alpha = std::clamp(share / kNoteFadeInShare, 0.0f, 1.0f);
    // The drift ends at the due moment while the flight goes on, so an unhit tap passes the line
    // in its lane.
    MoveTo(Seen(m_startX + std::min(share, 1.0f) * m_dirDistence, share, false));
    m_MainTexture->SetAlpha(alpha);
    OtherNote->SetAlpha(alpha);
}

void UI_Note_VOS::CheakClick()
{
    const eNoteJudgeLevel level = JudgeTouch();
    if (isJudge || level == eNoteJudgeLevel::Miss)
        return;
    Settle(level);
    m_clickHandle(*this);
}

void UI_Note_VOS::AutoPlay()
{
    if (SincePerfect() >= 0)
        CheakClick();
}

void UI_Note_VOS::SetDoubleLowRank(eNoteJudgeLevel level) { m_judgeLevel = level; }

void UI_Note_VOS::SetColorStartState(i32 level)
{
    for (int i = 0; doubleLinkList && i < doubleLinkList->ChildCount(); ++i)
        doubleLinkList->ChildAt(i).SetActive(i == level);
}

// ---- Holds and slides

void UI_LongNote_VOS::Init(const VOSNote& note, const Flight& flight, const VOSNote* related, Callback<UI_LongNote_VOS&> onHit)
{
    Begin(note, flight);
    m_onHit = std::move(onHit);
    isPress = IsMiss = IsScored = false;
    // Zero means that no trail leads on from this note, and UpdateTime relies on that.
    m_nextTime = related && (IsPiece(eVOSLongType::Start) || IsPiece(eVOSLongType::Drag)) ? GetPathTime(*related) : 0;
    if (linePath)
        linePath->Object().SetActive(m_nextTime > 0);
    if (IsSlide()) {
        SliderL->Object().SetActive(note.SliderDir == eVOSSliderDir::左);
        SliderR->Object().SetActive(note.SliderDir != eVOSSliderDir::左);
        return;
    }
    SetHoldWindows();
    SetWidthPath(related && IsPiece(eVOSLongType::Node) ? static_cast<i32>(related->Channel) - Lane() : 0);
}

float UI_LongNote_VOS::GetPathTime(const VOSNote& endNote) const
{
    using Dance::MusicTool::QuarterOf;
    return static_cast<float>(QuarterOf(endNote.Beat, endNote.Note) - QuarterOf(vosNote.Beat, vosNote.Note)) * m_beatSeconds / 4;
}

// A Start and an End are judged like a tap, but a Start stays until the next piece, and an End has its grace. The other pieces
// mirror the start of each window around the due moment.
void UI_LongNote_VOS::SetHoldWindows()
{
    std::array<NoteJudgeRange, 7>& ranges = vosNote.RangeList.m_ranges;
    if (IsPiece(eVOSLongType::Start)) {
        ranges.back().EndTime = std::max(ranges.back().EndTime, m_nextTime);
    } else if (IsPiece(eVOSLongType::End)) {
        ranges.back().EndTime += kHoldEndGraceSeconds;
    } else {
        for (NoteJudgeRange& range : ranges) {
            // A StartBeat of -0.5 with beats of 0.5 seconds opens the window 0.25 seconds after
            // the due moment.
            range.StartTime = -range.StartBeat * m_beatSeconds;
            // The windows of a Drag stay open longer by the time to the next piece. A Node has no
            // next time, so its ends stay.
            range.EndTime += m_nextTime;
        }
        // The starts were rewritten after Begin had clipped them.
        ClipWindows();
    }
}

void UI_LongNote_VOS::SetWidthPath(i32 lanes)
{
    if (!SliderL || !SliderR)
        return;
    SliderL->Object().SetActive(lanes < 0);
    SliderR->Object().SetActive(lanes > 0);
    if (lanes != 0)
        (lanes < 0 ? SliderL : SliderR)->SetWidth(static_cast<int>(static_cast<float>(std::abs(lanes)) * VOSDef::BtnDistance()));
}

void UI_LongNote_VOS::ChooseSkin(const Shared<const Texture>& skin)
{
    if (m_NoteSkin)
        m_NoteSkin->SetTexture(skin);
}

void UI_LongNote_VOS::SetDepth(i32 depth)
{
    m_MainSpriteObj->SetDepth(depth);
    if (m_NoteSkin)
        m_NoteSkin->SetDepth(depth);
    for (UISprite* side : {SliderL.Get(), SliderR.Get()})
        if (side)
            side->SetDepth(depth - 3);
    if (linePath)
        linePath->SetDepth(depth - kTrailDepthBelow);
}

void UI_LongNote_VOS::UpdateTime()
{
    const float share = FlownShare();
    const Vec3 seen = Seen(m_startX, share, isDone);
    MoveTo(seen);
    // A hit Start or Drag stays on the line while its trail runs in; a hit note with no next piece
    // vanishes there.
    const bool isSpent = isDone && share >= 1 && m_nextTime == 0;
    m_MainSpriteObj->SetAlpha(isSpent ? 0 : IsMiss ? kMissedHoldAlpha : std::clamp(share / kNoteFadeInShare, 0.0f, 1.0f));
    if (!linePath || m_nextTime == 0)
        return;
    std::array<Vec3, UI_HoldTrail_VOS::kPoints> points;
    for (std::size_t i = 0; i < points.size(); ++i) {
        // The points spread from the head back to the next piece. With 1 second to go and a flight
        // of 2, the last lies 0.5 behind, so a head at 0.8 has it at 0.3.
        const float behind = m_nextTime / m_allTime * static_cast<float>(i) / static_cast<float>(points.size() - 1);
        // A point not yet in flight waits at the spawn. MoveTo has already moved and scaled the
        // whole object, so the head's place and scale are taken out again.
        points[i] = (Seen(m_startX, std::max(0.0f, share - behind), isDone) - Vec3(seen.x, seen.y, 0)) / seen.z;
    }
    linePath->SetPoints(points);
}

bool UI_LongNote_VOS::IsSlide() const { return vosNote.Type == eVOSNoteType::滑键; }
bool UI_LongNote_VOS::IsPiece(eVOSLongType piece) const { return !IsSlide() && vosNote.longNoteType == piece; }
bool UI_LongNote_VOS::IsShowOver() const { return SincePerfect() > kShowOverSeconds; }
bool UI_LongNote_VOS::IsOverHarf() const { return SincePerfect() > m_nextTime / 4; }

void UI_LongNote_VOS::Hit(eNoteJudgeLevel level)
{
    if (isJudge || level == eNoteJudgeLevel::Miss)
        return;
    Settle(level);
    m_onHit(*this);
}

void UI_LongNote_VOS::CheakLongPress()
{
    // A piece of a missed hold is closed as a miss first, so the Hit below finds it judged and
    // does nothing.
    if (IsMiss && !isJudge)
        Settle(eNoteJudgeLevel::Miss);
    Hit(JudgeTouch());
}

void UI_LongNote_VOS::CheakLongDrag()
{
    if (IsMiss && !isJudge)
        Settle(eNoteJudgeLevel::Miss);
    if (JudgeTouch() != eNoteJudgeLevel::Miss)
        Hit(eNoteJudgeLevel::Perfect);
}

void UI_LongNote_VOS::CheckPressKeep()
{
    // A resting finger brings no new touch, so the frame's time is used instead of JudgeTouch.
    for (const NoteJudgeRange& range : vosNote.RangeList.m_ranges)
        if (range.RangeRank == eNoteJudgeLevel::Perfect && range.IsInRange(SincePerfect()))
            Hit(eNoteJudgeLevel::Perfect);
}

void UI_LongNote_VOS::CheckPressStart()
{
    if (!isJudge && JudgeTouch() != eNoteJudgeLevel::Miss)
        isPress = true;
}

void UI_LongNote_VOS::CheakSliderDrag(const Vec2& dir)
{
    // Just the sign of x matters, and a drag the wrong way leaves the note open for another try.
    if (IsSlide() &&
        ((dir.x > 0 && vosNote.SliderDir == eVOSSliderDir::右) || (dir.x < 0 && vosNote.SliderDir == eVOSSliderDir::左)))
        Hit(JudgeTouch());
}

void UI_LongNote_VOS::TestCheckPressKeep() { CheckPressKeep(); }

float UI_LongNote_VOS::GetPathHight() const
{
    const float share = FlownShare();
    return (aCurve.Evaluate(share + m_nextTime / m_allTime) - aCurve.Evaluate(share)) * VOSDef::NoteHight();
}

void UI_LongNote_VOS::AutoPlay()
{
    if (SincePerfect() < 0)
        return;
    // A slide needs a drag in its own direction, while a hold piece is hit without a look at its
    // windows.
    if (IsSlide())
        CheakSliderDrag({vosNote.SliderDir == eVOSSliderDir::左 ? -1 : 1, 0});
    else
        Hit(eNoteJudgeLevel::Perfect);
}

} // namespace Modules::UI
