#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The row of stars that rates a song in the room's settings. Stars beyond the ninth turn the first ones red.
/// Its layout is the kit's part "song-stars".
class MusicStarCtrl : public Component {
    WIDGET(SceneObject, m_star);
    WIDGETS(UISprite, m_starArray, 9);
    WIDGET(UILabel, m_LabelNoStar);

public:
    /// Returns the newest row that lives, or null.
    static MusicStarCtrl* Instance();

    /// Also stores the count in the room model.
    void SetStarCount(u32 count);
    void Awake() override;
};

} // namespace Modules::UI
