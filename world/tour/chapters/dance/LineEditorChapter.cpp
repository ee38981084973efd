/*
 * Takes the track editor from an opened chart to a finished round: lines are drawn, bent and
 * chained, a camera line is added, the result is played back and exported, and the export is then
 * published and danced by a player. The stations share one editor and afterwards one round, so
 * each goes on from the state the one before left. The chart file is the link between the two
 * halves, since the client is shut down and launched again between them.
 */
#include "client/dance/tools/lines/TrackLineManager.h"
#include "client/ui/tools/AuthoringTool.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/data/UpdateSite.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

constexpr const char* kEditedChart = "track_data/first_steps.chart";
constexpr Vec2 kDrawnLineStart{320, 180}; // A new curve begins there. The song's own line begins in the middle.

void TouchEditorKeys(Tour& tour, std::initializer_list<const char*> keys)
{
    for (const char* key : keys)
        tour.Touch(Format("track_tool/{0}", key));
}

Dance::MusicTool::Editor::TrackLineManager& LineEditor()
{
    return *Ref(Ref(Tour::Seek("track_tool/m_editor"))->Get<Dance::MusicTool::Editor::TrackLineManager>());
}

/// Puts the exported file on the data server, and starts the client anew as a player's.
void PublishAndLogIn(Tour& tour)
{
    // The folder is noted before the shutdown and set again before the launch, so that the new
    // client works on the same data as the editor did.
    const std::string folder = Files::DataFolder();
    tour.GetWorld().Site().Publish(kEditedChart, Files::Read(Files::InData(kEditedChart)).value());
    Shutdown();
    Files::SetDataFolder(folder);
    tour.Launch(true);
    tour.GetWorld().SetResidentsActive(false);
    tour.EnterGame("rich");
}

const std::vector<Station> kLineEditorStations = {
    {"open", "the editor shows the lines of a song",
        [](Tour& tour) {
            AuthoringTool::Choose("track", "first_steps");
            tour.Read("round 1 of");
        }},
    {"draw", "the author draws a curve, bends it, and chains two circles to it",
        [](Tour& tour) {
            TouchEditorKeys(tour, {"Clear", "AddCurve", "Extend"});
            tour.Drag("track_tool/Handle_6", {-250, -60});
            TouchEditorKeys(tour, {"AddCircle", "AddCircle", "Reverse", "Shrink", "Shrink", "Align"});
            // The curve and the two circles make three lines, and the one added last is the
            // current one.
            tour.Read("line 3 of 3");
        }},
    {"notes", "the round's notes lie along the joined line", [](Tour& tour) { TouchEditorKeys(tour, {"m_showsNotes"}); }},
    {"camera", "a camera line gets its stretch of the round",
        [](Tour& tour) {
            TouchEditorKeys(tour, {"m_showsNotes", "m_isCamera", "Clear", "AddLine", "AlignMiddle", "m_cameraStart"});
            // The slider is touched in its middle, hence 0.5. A ratio of 0.47 is 0.03 off and
            // passes, while 0.56 throws.
            if (std::abs(LineEditor().GetCameraLineRatio(0) - 0.5f) > 0.05f)
                throw std::runtime_error("the camera line does not start where the slider was touched");
        }},
    {"playback", "the editor plays the round back",
        [](Tour& tour) {
            TouchEditorKeys(tour, {"m_isPlaying"});
            tour.Until("the judge circle", [] { return Tour::Sees("track_tool/noteRoot/judgePrefab"); });
            tour.Wait(5);
        }},
    {"export", "the chart is exported",
        [](Tour& tour) {
            // The second touch on m_isPlaying and m_isCamera undoes the first, which the playback
            // and camera stations made.
            TouchEditorKeys(tour, {"m_isPlaying", "m_isCamera", "Export"});
            tour.Read("Exported to");
        }},
    {"round", "a player's round runs along the new line",
        [](Tour& tour) {
            PublishAndLogIn(tour);
            HostRoom(tour);
            StartRound(tour, eDanceGameMode::Track);
            DanceUntilSeen(tour, "ui_dance_track/JudgeCircle", 0);
            // The circle may be up to 20 units off: at (330, 190) it is about 14 away and passes,
            // at (340, 190) about 22 and fails.
            if (glm::distance(Tour::PlaceOf(*Ref(Tour::Seek("ui_dance_track/JudgeCircle"))), kDrawnLineStart) > 20)
                throw std::runtime_error("the judge circle does not start on the drawn line");
            const AutoPlayer player(tour);
            tour.Wait(2);
        },
        false, 0},
    {"travel", "the camera follows its line",
        [](Tour& tour) {
            // The player of the station before ended with its lambda, so this one needs its own
            // for the notes to be hit while the camera moves.
            const AutoPlayer player(tour);
            tour.Until("the camera to move", [] { return Ref(Tour::Seek("ui_dance_track/NoteRoot"))->LocalPosition().x < -150; });
        },
        false, 0},
    {"all perfect", "every note was Perfect, and the screen shows the world's sum", DanceToTheEnd},
};
const Chapter kLineEditorChapter("line_editor", "", kLineEditorStations, Chapter::kInTool);

} // namespace

} // namespace World
