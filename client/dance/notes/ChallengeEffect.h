#pragma once
#include "client/ui/bricks/EffectSlot.h"

namespace Dance {

/// The banner and the voice that announce a critical run in a mode's window.
class ChallengeEffect {
public:
    /// Loads both ahead of the song.
    void Load(SceneObject& parent);
    /// Does nothing in a couple round.
    void Show();
    void Clear() { m_banner.Clear(); }

private:
    EffectSlot m_banner;
};

} // namespace Dance
