#pragma once
#include "client/dance/round/ModeDance.h"

namespace Dance {

class BubbleNoteUIPool;
namespace MusicTool {
class BubbleCritBallController;
class BubbleNoteController;
} // namespace MusicTool

/// The bubble mode, for every kind of round that offers it.
class BubblePlay : public DancePlay {
public:
    BubblePlay();
    ~BubblePlay() override;

    Task<bool> Load(Ref<BaseDance> round) override;
    void Begin(BaseDance& round) override;
    void Update() override;
    bool IsEnd() const override;
    void Stop() override;

    MusicTool::BubbleNoteController* NoteCtrl() const { return m_noteCtrl.get(); } // It is null before Begin and after Stop.

private:
    Own<BubbleNoteUIPool> m_notePool;
    Own<MusicTool::BubbleCritBallController> m_critBallCtrl;
    Own<MusicTool::BubbleNoteController> m_noteCtrl;
};

} // namespace Dance
