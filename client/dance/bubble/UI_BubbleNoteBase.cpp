/*
 * Holds the timing, the looks and the settling that all bubbles share. StartJudge fixes the due
 * moment on the frame clock, and since judging and closing rings both count from it,
 * SetPerfectTime moves them together. The derived kinds describe their buttons through Faces,
 * which the methods for the looks walk, and call Settle when a touch decides the note. An
 * untouched note ends by IsEnd and keeps the Miss it started with.
 */
#include "client/dance/bubble/UI_BubbleNoteBase.h"

#include "client/dance/bubble/BubbleNotes.h"
#include "client/dance/notes/PressTime.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

namespace {

// The art is not numbered in the order of the levels: level 2 uses art 4 and level 3 uses art 3.
constexpr i32 kBubbleArtOfLevel[] = {1, 2, 4, 3};

} // namespace

void ShowComboChild(SceneObject* effect, i32 lvl)
{
    for (int i = 0; effect && i < effect->ChildCount(); ++i)
        effect->ChildAt(i).SetActive(i == std::clamp(lvl, 0, 3));
}

/* static */ std::string UI_BubbleNoteBase::ArtOf(std::string_view stem, i32 lvl)
{
    // For example, "quan" at level 2 gives "quanlv_4". Levels outside 0 to 3 use the nearest one.
    return Format("{0}lv_{1}", stem, kBubbleArtOfLevel[std::clamp(lvl, 0, 3)]);
}

void UI_BubbleNoteBase::StartJudge(const Dance::MusicTool::BubbleNote& note, float tweenDuration, float bpm, Handler onJudged)
{
    bubbleNote = note;
    m_clickHandle = std::move(onJudged);
    m_leadTime = tweenDuration;
    m_beatSeconds = 60 / bpm;
    m_perfectTime = Clock::Time() + tweenDuration;
    bubbleNote.RangeList = note.RangeList.At(0, m_beatSeconds);
    for (Dance::MusicTool::NoteJudgeRange& range : bubbleNote.RangeList.m_ranges) {
        // No window may reach back before the bubble appeared. With a lead of 1 second, a window
        // from -1.5 to -0.8 becomes -1 to -0.8.
        range.StartTime = std::max(range.StartTime, -tweenDuration);
        range.EndTime = std::max(range.EndTime, -tweenDuration);
    }
    // The end is read from the windows after they were converted and cut.
    m_endTime = bubbleNote.RangeList.EndTime();
    m_judgeLevel = eNoteJudgeLevel::Miss;
    isJudge = IsInPool = false;
    Object().SetLocalPosition(Vec3(note.Position, 0));
    // This draws the rings at once, as a reused bubble would otherwise show the state of its last
    // note until the next frame. The qualified name leaves out the overrides.
    UI_BubbleNoteBase::Update();
}

bool UI_BubbleNoteBase::IsEnd() const { return SincePerfect() > m_endTime; }
eNoteJudgeLevel UI_BubbleNoteBase::FinishRank() const { return m_judgeLevel; }
Vec2 UI_BubbleNoteBase::MarkPlace() const { return bubbleNote.Position; }
float UI_BubbleNoteBase::SincePerfect() const { return static_cast<float>(Clock::Time() - m_perfectTime); }
float UI_BubbleNoteBase::TouchMoment() const { return static_cast<float>(Dance::PressTime() - m_perfectTime); }

// The rings follow the clock that judges, so that they meet the button at the due moment exactly.
void UI_BubbleNoteBase::Update()
{
    // The part is 0 when the bubble appears and 1 from the due moment on. With a lead of 1 second
    // it is 0.75 at a quarter of a second before.
    const float part = m_leadTime > 0 ? std::clamp(1 + SincePerfect() / m_leadTime, 0.0f, 1.0f) : 1;
    for (const Face& face : Faces())
        face.m_circle->Sample(part, false);
}

void UI_BubbleNoteBase::RefreshComboModfiy(i32 lvl)
{
    for (const Face& face : Faces()) {
        face.m_ring->SetSprite(ArtOf("quan", lvl));
        // A face without decoration belongs to a hold, which has its own button art.
        face.m_button->SetSprite(ArtOf(face.m_decoration ? "bg" : "longbg", lvl));
        if (face.m_decoration)
            face.m_decoration->SetSprite(ArtOf("hua", lvl));
    }
    for (const Ref<SceneObject>& ring : critRounds)
        ShowComboChild(ring.Get(), lvl);
}

void UI_BubbleNoteBase::RefreshLoveModfiy(bool isOpen)
{
    // The heart takes the place of the decoration, so a face with a heart must have a decoration
    // too.
    for (const Face& face : Faces())
        if (face.m_heart) {
            face.m_heart->Object().SetActive(isOpen);
            face.m_decoration->Object().SetActive(!isOpen);
        }
}

void UI_BubbleNoteBase::ShowCritical(bool isCritical)
{
    for (const Ref<SceneObject>& ring : critRounds)
        ring->SetActive(isCritical);
    // The plain ring is hidden only if a critical ring is there to replace it.
    for (const Face& face : Faces())
        face.m_ring->Object().SetActive(!isCritical || critRounds.empty());
}

void UI_BubbleNoteBase::ResetUIDepth(i32 offsetDepth)
{
    // The depths are recorded once and the offset is added to them, not to the current ones, so
    // calls do not add up. A widget at 3 goes to 13 with offset 10 and then to 23 with offset 20.
    // Widgets attached after the first call are not moved.
    if (m_initialDepths.empty())
        for (UIWidget* widget : Object().AllBelow<UIWidget>(Inactive::Include))
            m_initialDepths.emplace_back(widget, widget->m_depth);
    for (const auto& [widget, depth] : m_initialDepths)
        widget->SetDepth(offsetDepth + depth);
}

void UI_BubbleNoteBase::PlayerBoomEffect()
{
    Messenger::Broadcast(MessengerEventDef::BubbleModeShowNoteBoom, BoomType, bubbleNote.Position.x, bubbleNote.Position.y);
}

void UI_BubbleNoteBase::OnPressOf(SceneObject& button, Callback<SceneObject*, bool> handler)
{
    UIEventListener::Get(button).m_onPress.Set(std::move(handler));
}

void UI_BubbleNoteBase::Settle(eNoteJudgeLevel level)
{
    // Rank and flag are set before the handler runs, because it gets this note and may read them.
    m_judgeLevel = level;
    isJudge = true;
    m_clickHandle(*this);
}

} // namespace Modules::UI
