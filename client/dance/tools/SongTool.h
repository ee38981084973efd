#pragma once
#include "client/assets/Loads.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace engine {
class AudioSource;
}

namespace Dance::MusicTool {

struct MusicData;
struct VOSMusicData;

/// The frame of an authoring tool that plays one song, with the kit's part "song-tool". The song starts when it has loaded,
/// and again with each Restart. A song without a chart takes its tempo from its row, so that its charts can be begun here.
class SongTool : public Component {
    WIDGET(UIButton, Restart);
    WIDGET(UIButton, Exit);
    WIDGET(UILabel, ShowLabel);

public:
    void Start() override;
    void RestartGame();
    void SetLabelShow(std::string_view data);

protected:
    /// Returns the name of the chosen song, or of the default one.
    static std::string SongName();
    /// Drops what the last run left, and loads what the next one needs. False stops the tool with a message.
    virtual Task<bool> Prepare();
    /// The song has just been started.
    virtual void Begin(AudioSource& source) = 0;

    Shared<MusicData> m_musicData;
    Shared<const VOSMusicData> m_vosData; // It is null if the song has no lane chart.

private:
    Task<> Run();

    Lifetime m_run;
};

} // namespace Dance::MusicTool
