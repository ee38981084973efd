/*
 * Shows pa-pon notes in step with a playing song. PaPonTool turns the easy bubbles into notes,
 * PaPonNoteController gives them times and queues them, and its Update creates a widget for each
 * typed note as it falls due. Init has to run before notes can appear.
 */
#include "client/dance/tools/PaPon.h"

#include "client/dance/charts/MusicData.h"
#include "client/dance/tools/SongTool.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/sound/Sound.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(UI_PaPonNormalNote)
COMPONENT(UI_PaPonLongNote)
COMPONENT(UI_PaPonDanceWnd)

void UI_PaPonNoteBase::Init() {}
void UI_PaPonNormalNote::Init() { KeyType = ePaPonKeyType::Normal; }
void UI_PaPonLongNote::Init() { KeyType = ePaPonKeyType::Long; }

// The template has a child for each channel, under the channel's name.
void UI_PaPonNoteBase::Start()
{
    // Only the child named after Channel stays visible, so Channel must be set before Start runs.
    for (SceneObject* look : Object().Children())
        look->SetActive(look->Name() == NameOf(Channel));
}

void UI_PaPonDanceWnd::Start()
{
    paDistance = glm::distance(BeginPaPos->LocalPosition(), CenterPos->LocalPosition());
    ponDistance = glm::distance(BeginPonPos->LocalPosition(), CenterPos->LocalPosition());
}

} // namespace Modules::UI

namespace Dance::MusicTool {

void PaPonNoteController::Init(Modules::UI::UI_PaPonDanceWnd& window, AudioSource& source, MusicData& musicData, i32 difficulty)
{
    m_danceWnd = &window;
    m_playSource = &source;
    RangeList = JudgeWindows::Make(JudgeWindows::kDefaultBounds);
    m_noteQueue.clear();
    // The loop takes references, so the times are stored in the chart itself; the queue gets
    // copies.
    for (PaPonNote& note :
        ByDifficulty(difficulty, musicData.EasyPaPonNotes, musicData.NormalPaPonNotes, musicData.HardPaPonNotes)) {
        const float due = musicData.TimeOf(note.Beat, note.NoteIndex);
        // A note whose lead reaches back before the song is shown at once. Due at 1.5 s with a
        // lead of 4 beats of 0.5 s, it would appear at -0.5 s and gets 0.
        note.DisplayTime = std::max(0.0f, due - musicData.NoteLeadBeat * musicData.BeatSeconds());
        note.EndTime = std::max(0.0f, due);
        m_noteQueue.push_back(note);
    }
}

void PaPonNoteController::Update()
{
    // Only the front is examined, so the notes must be in order of time. Notes due together appear
    // on successive updates.
    if (m_noteQueue.empty() || !m_playSource || m_playSource->Position() < m_noteQueue.front().DisplayTime)
        return;
    // Copied, because pop_front destroys the element. It is removed before the type check, so a
    // note without a type cannot block the queue.
    const PaPonNote note = m_noteQueue.front();
    m_noteQueue.pop_front();
    if (note.Type == ePaPonKeyType::None)
        return Log::Warning("The pa-pon note on beat {0} has no type, and is left out", note.Beat);
    SceneObject& object =
        AddChild(*m_danceWnd->NoteRoot, note.Type == ePaPonKeyType::Long ? *m_danceWnd->m_longNote : *m_danceWnd->m_normalNote);
    object.SetActive(true);
    const Ref widget(object.Get<Modules::UI::UI_PaPonNoteBase>());
    widget->Channel = note.KeyChannel;
    widget->NoteData = note;
    widget->Init();
    listUINote.push_back(widget);
    m_danceWnd->NoteRoot->Need<UIGrid>().Reposition();
}

/// Runs the prototype. No chart stores its notes, so they are taken from the easy bubbles: left is pa and right is pon.
class PaPonTool : public SongTool {
public:
    void Update() override { m_notes.Update(); }

private:
    void Begin(AudioSource& source) override
    {
        // The exchange empties the list first, so it keeps no references to the widgets destroyed
        // here.
        for (const auto& widget : std::exchange(m_notes.listUINote, {}))
            Destroy(&widget->Object());
        using enum ePaPonKeyChannel;
        // A double bubble becomes Both wherever it lies. Otherwise a negative x gives Pa, and zero
        // or more gives Pon. Bubbles without a channel are skipped.
        for (const BubbleNote& bubble : m_musicData->EasyBubbleNotes)
            if (bubble.Channel != eNoteChannel::None)
                m_musicData->EasyPaPonNotes.push_back({bubble.Beat, bubble.NoteIndex, bubble.Duration,
                    bubble.Channel == eNoteChannel::Double ? Both
                    : bubble.Position.x < 0                ? Pa
                                                           : Pon,
                    bubble.Channel == eNoteChannel::Long ? ePaPonKeyType::Long : ePaPonKeyType::Normal});
        // Comes after the conversion, because Init copies the notes into its queue and would miss
        // later ones.
        m_notes.Init(*Ref(Object().GetBelow<Modules::UI::UI_PaPonDanceWnd>()), source, *m_musicData, 1);
    }

    PaPonNoteController m_notes;
};
COMPONENT(PaPonTool)
AUTHORING_TOOL(papon, "dance_tools@papon_tool")

} // namespace Dance::MusicTool
