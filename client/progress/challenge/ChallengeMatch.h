#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/ui/bricks/EffectSlot.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Looks for an opponent, shows both dancers, draws what they will dance and starts the round.
class ChallengeMatch : public Component {
    WIDGET(PreviewHolder, matchSelf);
    WIDGET(PreviewHolder, matchOther);
    WIDGET(UILabel, matchSelfName);
    WIDGET(UILabel, matchOtherName);
    WIDGET(SceneObject, searchNode);
    WIDGET(UILabel, matchTimeCoundDownLbl);
    WIDGET(UIButton, cancelMatchBtn);
    WIDGET(SceneObject, randomInfoNode);
    WIDGETS(UILabel, randomLbls, 3); // The mode, the song and the level.

public:
    Callback<> m_onStopped; // The search has ended without an opponent.

    void Awake() override;
    void Search();
    /// Ends a search, or leaves the match that it has found, and tells the server.
    void End();
    /// The server has put both into a room. Returns false if nobody else is there; then the search goes on.
    bool Meet();

private:
    void Stop();
    Task<> CountDown();
    Task<> Draw();
    void ShowDancer(PreviewHolder& place, const PreviewHolder::Look& look, EffectSlot& platform);

    EffectSlot m_ownPlatform, m_otherPlatform;
    Lifetime m_match; // The search, or the draw.
    bool m_isSearching = false, m_isDrawing = false;
};

} // namespace Modules::UI
