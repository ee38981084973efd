/*
 * Turns presses, drags and releases on the four kinds of bubble into a judge level. Each kind
 * hooks its buttons in Awake, clears its own state in StartJudge and ends through Settle; the
 * touch handlers test isJudge first, so a later touch cannot settle a note twice. Times are in
 * seconds from the due moment, negative before it. m_judgeLevel holds the rank that stands if time
 * runs out and m_endTime the moment when it does, and a press on a slide or a hold replaces both.
 */
#include "client/dance/bubble/BubbleNotes.h"

#include "client/config/SystemConfigTable.h"
#include "engine/draw/Screen.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

constexpr float kWidestSlideAngle = 15;
constexpr float kPressedHalfScale = 0.85f;
constexpr float kBubbleRadius = 54, kLightningLength = 100;

/// The windows of a hold's release, in beats around its end.
constexpr Dance::MusicTool::NoteJudgeRange kReleaseWindows[] = {{-1, -0.625f, eNoteJudgeLevel::Bad},
    {-0.625f, -0.46875f, eNoteJudgeLevel::Cool}, {-0.46875f, -0.25f, eNoteJudgeLevel::Great},
    {-0.25f, 1, eNoteJudgeLevel::Perfect}};
// One colour for each combo level from 0 to 3, in parts of 255.
constexpr Vec3 kHoldOutlines[] = {{33, 133, 234}, {227, 36, 203}, {236, 0, 0}, {230, 111, 5}};

} // namespace

COMPONENT(UI_SingleNote)
COMPONENT(UI_SlideNote)
COMPONENT(UI_DoubleNote)
COMPONENT(UI_LongNote)

// ---- Tap

void UI_SingleNote::Awake() { OnPressOf(*trs_back, {this, &UI_SingleNote::OnPressNote}); }

std::vector<UI_BubbleNoteBase::Face> UI_SingleNote::Faces() const
{
    return {{&*tweenScale_circle, &*sp_Quan, &*sp_BtnBG, &*sp_Hua, &*sp_Love}};
}

void UI_SingleNote::OnPressNote([[maybe_unused]] SceneObject* button, bool isDown)
{
    if (!isDown || isJudge)
        return;
    // The burst is sent before the rank is known, so a press that earns a Miss shows it too.
    PlayerBoomEffect();
    Settle(bubbleNote.RangeList.Judge(TouchMoment()));
}

// ---- Slide

void UI_SlideNote::Awake()
{
    // The base hooks a pointer to its virtual OnPressNote, and a call through it reaches the
    // override of the slide. Only the drag is left to hook here.
    UI_SingleNote::Awake();
    UIEventListener::Get(*trs_back).m_onDrag.Set({this, &UI_SlideNote::OnDragNote});
}

void UI_SlideNote::StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged)
{
    UI_SingleNote::StartJudge(note, tweenDuration, bpm, std::move(onJudged));
    // A drag moves the button itself, so a reused bubble must have it put back in the centre and
    // its press forgotten.
    m_isPress = false;
    trs_back->SetLocalPosition(Vec3(0));
    trs_arrow->SetLocalAngles({0, 0, static_cast<float>(note.RotateAngle)});
}

void UI_SlideNote::RefreshComboModfiy(i32 lvl)
{
    UI_SingleNote::RefreshComboModfiy(lvl);
    sp_Arrow1->SetSprite(ArtOf("arrow1", lvl));
    sp_Arrow2->SetSprite(ArtOf("arrow2", lvl));
}

void UI_SlideNote::OnPressNote([[maybe_unused]] SceneObject* button, bool isDown)
{
    // This drops a second press as well as a release that had no press before it.
    if (isJudge || isDown == m_isPress)
        return;
    // The finger left before the drag was long enough, so the capped rank from the press stands.
    if (!isDown)
        return Settle(m_judgeLevel);
    m_isPress = true;
    // From the press on, the slide runs on its own limit instead of the end of its windows. With a
    // limit of 0.5, a press at -0.1 ends at 0.4.
    m_endTime = TouchMoment() + Config_t_system_config::Singleton().SlideNoteLimitTime();
    m_pressJudgeLevel = bubbleNote.RangeList.Judge(TouchMoment());
    // The ranks rise from Miss to Perfect, so the minimum turns Great and Perfect into Cool and
    // leaves Bad as it is.
    m_judgeLevel = std::min(m_pressJudgeLevel, eNoteJudgeLevel::Cool);
    if (m_pressJudgeLevel == eNoteJudgeLevel::Miss)
        Settle(m_judgeLevel);
}

void UI_SlideNote::OnDragNote(SceneObject* button, Vec2 pixels)
{
    if (!m_isPress || isJudge)
        return;
    // Pixels become UI units here. If the UI is 720 high on a screen of 1440 pixels, a drag of 10
    // pixels moves the button by 5.
    const Vec3 place = button->LocalPosition() + Vec3(pixels * UIRoot::Current()->ActiveHeight() / Screen::Size().y, 0);
    button->SetLocalPosition(place);
    // This measures the distance from the centre, not the length of the path, so moving back and
    // forth does not add up. It also keeps a zero vector away from the normalize below.
    if (glm::length(place) < judgeDis)
        return;
    // Both vectors have length 1, so the product is the cosine of the angle between drag and
    // arrow. At 10 degrees it is about 0.985, above the limit of about 0.966, and the press rank
    // counts; at 20 degrees it is about 0.940, and the capped rank does.
    const float along = glm::dot(trs_arrow->LocalRotation() * Vec3(0, 1, 0), glm::normalize(place));
    PlayerBoomEffect();
    Settle(along >= std::cos(glm::radians(kWidestSlideAngle)) ? m_pressJudgeLevel : m_judgeLevel);
}

// ---- Double

void UI_DoubleNote::Awake()
{
    OnPressOf(*trs_note1_back, {this, &UI_DoubleNote::OnPressHalf});
    OnPressOf(*trs_note2_back, {this, &UI_DoubleNote::OnPressHalf});
}

void UI_DoubleNote::StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged)
{
    UI_BubbleNoteBase::StartJudge(note, tweenDuration, bpm, std::move(onJudged));
    m_timeClickNote1 = m_timeClickNote2 = std::nullopt;
    // The base has moved the whole object to the first position. The two halves are placed by
    // their own full positions, so the parent must return to zero or the offset would count twice.
    Object().SetLocalPosition(Vec3(0));
    trs_note1->SetLocalPosition(Vec3(note.Position, 0));
    trs_note2->SetLocalPosition(Vec3(note.Position_B, 0));
    trs_note1_back->SetLocalScale(Vec3(1));
    trs_note2_back->SetLocalScale(Vec3(1));
    if (!Lightning)
        return;
    const Vec2 way = note.Position - note.Position_B;
    // The lightning spans the gap between the two rims. For centres 300 apart that is 300 - 108 =
    // 192, a scale of 1.92. The lower bound of 1 keeps the scale positive when the bubbles
    // overlap.
    Lightning->SetLocalPosition(Vec3(MarkPlace(), 0));
    Lightning->SetLocalAngles({0, 0, glm::degrees(std::atan2(way.y, way.x))});
    Lightning->SetLocalScale({std::max(glm::length(way) - 2 * kBubbleRadius, 1.0f) / kLightningLength, 1, 1});
}

Vec2 UI_DoubleNote::MarkPlace() const { return (bubbleNote.Position + bubbleNote.Position_B) / 2.0f; }

std::vector<UI_BubbleNoteBase::Face> UI_DoubleNote::Faces() const
{
    return {{&*tweenscale_note1_circle, &*sp_Quan1, &*sp_BtnBG1, &*sp_Hua1, &*sp_Love1},
        {&*tweenscale_note2_circle, &*sp_Quan2, &*sp_BtnBG2, &*sp_Hua2, &*sp_Love2}};
}

void UI_DoubleNote::RefreshComboModfiy(i32 lvl)
{
    UI_BubbleNoteBase::RefreshComboModfiy(lvl);
    ShowComboChild(Lightning.Get(), lvl);
}

void UI_DoubleNote::OnPressHalf(SceneObject* button, bool isDown)
{
    std::optional<float>& time = button == trs_note1_back.Get() ? m_timeClickNote1 : m_timeClickNote2;
    // Only the first press of each half counts.
    if (!isDown || isJudge || time)
        return;
    time = TouchMoment();
    button->SetLocalScale(Vec3(kPressedHalfScale));
    // Halves pressed 0.2 seconds or more apart do not settle the note. Neither can be pressed
    // again, so it keeps its Miss until its end.
    if (!m_timeClickNote1 || !m_timeClickNote2 || std::abs(*m_timeClickNote1 - *m_timeClickNote2) >= Valid_Click_Interval)
        return;
    // Presses at -0.05 and 0.08 are 0.13 apart and are judged as one press at -0.05.
    Settle(bubbleNote.RangeList.Judge(std::min(*m_timeClickNote1, *m_timeClickNote2)));
    // The base sends the burst for the first position only, so the second needs its own message.
    PlayerBoomEffect();
    Messenger::Broadcast(MessengerEventDef::BubbleModeShowNoteBoom, BoomType, bubbleNote.Position_B.x, bubbleNote.Position_B.y);
}

// ---- Hold

void UI_LongNote::Awake() { OnPressOf(*btn_back, {this, &UI_LongNote::OnPressNote}); }

void UI_LongNote::StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged)
{
    m_pressTime.reset();
    m_pressJudge = eNoteJudgeLevel::Miss;
    UI_BubbleNoteBase::StartJudge(note, tweenDuration, bpm, std::move(onJudged));
    ShowProgress(0);
}

// The two members left out become null, and the base tests for that.
std::vector<UI_BubbleNoteBase::Face> UI_LongNote::Faces() const { return {{&*tweenScale_circle, &*sp_BGQuan, &*sp_BtnBG}}; }

void UI_LongNote::RefreshComboModfiy(i32 lvl)
{
    UI_BubbleNoteBase::RefreshComboModfiy(lvl);
    sp_Pointer->SetSprite(ArtOf("point", lvl));
    sp_radius->SetSprite(ArtOf("di", lvl));
    const Vec3 outline = kHoldOutlines[std::clamp(lvl, 0, 3)] / 255.0f;
    lbl_PressOn->m_effectColor = {outline.r, outline.g, outline.b, 1};
    lbl_PressOn->MarkChanged();
}

eNoteJudgeLevel UI_LongNote::PressRank() const { return m_pressJudge; }

void UI_LongNote::CarryTrail(SceneObject& trail)
{
    Trail = &trail;
    trail.SetParent(&sp_Pointer->Object(), Keep::Local);
}

void UI_LongNote::OnPressNote([[maybe_unused]] SceneObject* button, bool isDown)
{
    if (isJudge || isDown == m_pressTime.has_value())
        return;
    if (isDown) {
        m_pressTime = TouchMoment();
        // Duration counts quarters of a beat. At 120 beats a minute, a duration of 8 ends 8 * 0.5
        // / 4 = 1 second after the due moment, however early or late the press was.
        m_endTime = static_cast<float>(bubbleNote.Duration) * m_beatSeconds / 4;
        m_pressJudge = bubbleNote.RangeList.Judge(*m_pressTime);
        // The press rank is set before this call so that the handler can read it through
        // PressRank. A Miss here does not end the hold.
        pressDownHandle(*this);
        m_judgeLevel = eNoteJudgeLevel::Perfect; // It stands if the finger stays to the end.
        return;
    }
    // Letting go 0.2 seconds early at 120 beats a minute gives -0.4 beats, which is Great. More
    // than one beat early matches no window and is a Miss.
    const float beats = (TouchMoment() - m_endTime) / m_beatSeconds;
    const auto window =
        std::ranges::find_if(kReleaseWindows, [&](const auto& one) { return one.StartBeat <= beats && beats < one.EndBeat; });
    Settle(window == std::end(kReleaseWindows) ? eNoteJudgeLevel::Miss : window->RangeRank);
}

void UI_LongNote::Update()
{
    UI_BubbleNoteBase::Update();
    // The pointer runs from the press to the end, so it moves faster after a late press. A press
    // at or after the end shows a full circle and avoids a division by zero.
    if (m_pressTime && !isJudge)
        ShowProgress(m_endTime > *m_pressTime ? std::min((SincePerfect() - *m_pressTime) / (m_endTime - *m_pressTime), 1.0f) : 1);
}

void UI_LongNote::ShowProgress(float progress)
{
    trs_pointer->SetLocalAngles({0, 0, -360 * progress});
    sp_radius->SetFillAmount(progress);
}

} // namespace Modules::UI
