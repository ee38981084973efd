#include "client/dance/charts/MusicData.h"
#include "client/dance/lanes/VOSDance.h"
#include "client/dance/lanes/VOSNoteController.h"
#include "client/dance/lanes/VOSNotes.h"
#include "world/tour/dance/AutoPlayer.h"

namespace World {

namespace {

/// Plays each lane note with a finger of its own, at the time that the chart gives it.
class LaneReader : public AutoPlayer::Reader {
public:
    void Step(AutoPlayer& player, Dance::ModeDance& round) override
    {
        m_player = &player;
        m_chart = round.musicData().get();
        const Dance::MusicTool::VOSNoteController& notes = *static_cast<Dance::VOSPlay&>(round.Play()).NoteCtrl();
        for (const auto& [finger, place] : std::exchange(m_lifts, std::exchange(m_swipes, {})))
            Finger::Release(place, finger);
        for (const auto& [finger, place] : m_lifts)
            Finger::Move(place, finger);
        for (const auto& tap : notes.Taps())
            if (Takes(tap->vosNote, 0))
                Finger::Release(PlaceOf(tap->vosNote), Press(tap->vosNote));
        for (const auto& widget : notes.LongNotes())
            PlayLong(*widget);
    }

private:
    using Note = Dance::MusicTool::VOSNote;
    static constexpr float kFrame = static_cast<float>(Finger::kFrameSeconds);

    void PlayLong(const Modules::UI::UI_LongNote_VOS& widget)
    {
        const Note& note = widget.vosNote;
        if (widget.IsSlide()) {
            if (Takes(note, -kFrame))
                m_swipes.emplace_back(Press(note), PlaceOf(note) + Vec2(note.SliderDir == eVOSSliderDir::左 ? -30 : 30, 0));
        } else if (widget.IsPiece(eVOSLongType::Start)) {
            if (Takes(note, 0))
                m_holds[note.startNote] = Press(note);
        } else if (const auto hold = m_holds.find(note.startNote); hold != m_holds.end()) {
            if (widget.IsPiece(eVOSLongType::Drag) && Takes(note, 0))
                Finger::Move(PlaceOf(note), hold->second);
            if (widget.IsPiece(eVOSLongType::End) && Takes(note, 0)) {
                Finger::Release(PlaceOf(note), hold->second);
                m_holds.erase(hold);
            }
        }
    }

    /// Returns true once for each note, when it is time for a press on its beat plus the seconds.
    bool Takes(const Note& note, float seconds)
    {
        return m_player->IsDue(m_chart->TimeOf(note.Beat, note.Note) + seconds) &&
               m_taken.emplace(note.Beat, note.Note, note.Channel).second;
    }
    static Vec2 PlaceOf(const Note& note)
    {
        return Finger::PlaceOf(*Ref(Finger::Seek(Format("ui_dance_vos/m_BtnFXArr{0}", static_cast<int>(note.Channel) - 1))));
    }
    int Press(const Note& note)
    {
        do
            m_finger = (m_finger + 1) % 10;
        while (std::ranges::any_of(m_holds, [this](const auto& hold) { return hold.second == m_finger; }));
        Finger::Press(PlaceOf(note), m_finger);
        return m_finger;
    }

    const AutoPlayer* m_player = nullptr;
    const Dance::MusicTool::MusicData* m_chart = nullptr;
    std::set<std::tuple<i32, i32, eVOSChannel>> m_taken;
    std::map<std::string, int> m_holds; // It gives the finger on each hold.
    std::vector<std::pair<int, Vec2>> m_swipes, m_lifts; // A finger on a slide moves in one frame, and lifts in the next.
    int m_finger = 0;
};
const AutoPlayer::Mode<Dance::VOSPlay, LaneReader> kLaneMode;

} // namespace

} // namespace World
