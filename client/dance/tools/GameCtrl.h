#pragma once
#include "client/dance/tools/SongTool.h"

namespace Dance {
class VOSNoteManager;
}

namespace Dance::MusicTool {

class VOSNoteController;

/// Plays a song's easy lane chart without a round or a server, by hand or by itself.
class GameCtrl : public SongTool {
    WIDGET(UIToggle, Auto);

public:
    GameCtrl();
    ~GameCtrl() override;

    void Update() override;

private:
    Task<bool> Prepare() override;
    void Begin(AudioSource& source) override;

    Own<VOSNoteManager> m_pool;
    Own<VOSNoteController> m_noteCtrl;
};

} // namespace Dance::MusicTool
