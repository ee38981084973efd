/*
 * Starts, plays and ends a song of the drum game on the beach. BeginDrumSong loads the song, opens
 * the drums and only then starts the music, whose clock DrumUntil compares with the times of the
 * notes. EndDrumSong brings back the controls and the camera that BeginDrumSong changed, so the
 * two belong together.
 */
#include "world/tour/Drums.h"

#include "client/core/MessengerEventDef.h"
#include "client/dance/dancers/RoomDancerController.h"
#include "client/dance/drums/UI_DanceTaiko.h"
#include "client/guide/audio/AudioManager.h"
#include "client/room/world/DanceStage.h"
#include "client/room/model/ClientRoom.h"
#include "client/ui/UIManager.h"
#include "world/tour/Beach.h"

namespace World {

using Modules::UI::UI_DanceTaiko;
using Modules::UI::UIManager;

namespace {

void ShowBeachControls(bool isShown)
{
    for (const UIFlag id : {UIFlag::ui_hawaii, UIFlag::ui_joy_stick, UIFlag::ui_room_common})
        if (Modules::UI::UIWndBase* window = UIManager::GetUIWnd(id))
            window->SetActiveByRoot(isShown);
    Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, isShown);
}

} // namespace

UI_DanceTaiko& TheDrums() { return *Ref(UIManager::GetUIWnd<UI_DanceTaiko>(UIFlag::ui_dance_taiko)); }

UI_DanceTaiko& BeginDrumSong(Tour& tour)
{
    constexpr float kCameraDistance = 6;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    Dance::RoomDancerController& dancers = TheBeach(tour).Stage().Dancers();
    dancers.BeginDance(room.chooseSongId, {}, {});
    tour.Until("the song", [&] { return dancers.IsReady(); });
    UI_DanceTaiko::CreateUI(room.chooseSongId, static_cast<i32>(room.chooseGameLevel));
    tour.Until("the drums", [] { return UIManager::IsUIShowing(UIFlag::ui_dance_taiko) && TheDrums().ReadyShow(); });
    tour.Frames(3);
    ShowBeachControls(false);
    Messenger::Broadcast(MessengerEventDef::ChangeRoomCameraState, true, TheBeach(tour).StageObject()->Child("DancePos"),
                         kCameraDistance);
    dancers.PlayDancingMusic();
    TheDrums().SetActiveByRoot(true);
    return TheDrums();
}

void EndDrumSong()
{
    TheDrums().Close();
    ShowBeachControls(true);
    Messenger::Broadcast(MessengerEventDef::ChangeRoomCameraState, false, static_cast<SceneObject*>(nullptr), 0.0f);
}

void DrumUntil(Tour& tour, float seconds)
{
    constexpr float kLead = 0.02f, kRollPause = 0.1f;
    const auto now = [] { return AudioManager::GetAudioTime(eAudioChannel::BGM); };
    const auto until = [&](float time) {
        tour.Until(
            "the next drum note", [&] { return now() >= time; }, 120);
    };
    for (const Dance::MusicTool::TaikoNote& note : TheDrums().Controller().Notes()) {
        const bool isLong = note.noteType == eTaikoNoteType::Long;
        const bool isLeft = note.direction == eTaikoDirection::Left;
        // A long note from 2.0 to 2.45 has its last stroke by 2.35, so it is struck at 2.0, 2.1,
        // 2.2 and 2.3. For other notes the last time equals the first, and the loop runs once.
        const float last = isLong ? note.endJudgeTime - kRollPause : note.judgeTime;
        for (float time = note.judgeTime; time <= last && time < seconds; time += kRollPause) {
            // Strokes more than 0.1 seconds late are dropped. A second call therefore passes over
            // the notes that an earlier one has played, although it walks the list from the
            // beginning.
            if (time < now() - kRollPause)
                continue;
            // Single notes are struck 0.02 seconds early, the strokes of a long one on time.
            until(isLong ? time : time - kLead);
            const Vec2 drum = Tour::PlaceOf(*Ref(Tour::Seek(isLeft ? "ui_dance_taiko/btnLeft" : "ui_dance_taiko/btnRight")));
            // Only a slider moves the finger, by 40 pixels; no frame passes between press and
            // release.
            const Vec2 end = drum + Vec2(0, note.noteType == eTaikoNoteType::Slider ? 40 : 0);
            Tour::Press(drum);
            Tour::Move(end);
            Tour::Release(end);
        }
    }
    // The clock may still be short of the time when the notes run out.
    until(seconds);
}

} // namespace World
