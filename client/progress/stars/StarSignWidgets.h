#pragma once
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
class ClientStarData;
class ClientStarSignData;
} // namespace ClientData

namespace Modules::UI {

/// A sign in the constellation window's list. The list's buttons lie on an arc, which they follow while it scrolls.
class UI_ConstellationStarSignWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_arcRoot);
    WIDGET(UISprite, m_signBg);
    WIDGET(UISprite, m_signIcon);
    WIDGET(UILabel, m_signName);
    WIDGET(SceneObject, m_signLock);

public:
    float r = 460; // The arc's radius.
    bool isLeft = true; // The list lies on the left of the screen; one on the right needs the arc mirrored.
    SETTINGS(r, isLeft)

    void Reset(const ClientStarSignData& sign);
    void SetSelectedState(bool isSelected);
    void LateUpdate() override;
};

/// A star of the chart. A tap opens it.
class UI_ConstellationStarWidget : public UI_BaseWidget {
    WIDGET(UISprite, m_starBg);
    WIDGET(UITexture, m_starReward);
    WIDGET(UILabel, m_starName);
    WIDGET(SceneObject, m_starGlow); // It marks the stars that can take sand.

public:
    void Show(const ClientStarData& star);

private:
    ImageSlot m_icon;
};

/// The page with the chart of the current sign.
class UI_ConstellationLightStarWidget : public UI_BaseWidget {
    WIDGET(SceneObject, m_modelRoot);
    WIDGET(UISprite, m_signShade);
    WIDGET(SceneObject, m_lineRoot);
    WIDGET(SceneObject, m_linePattern);
    WIDGET(SceneObject, m_starRoot);
    WIDGET(SceneObject, m_starPattern);
    WIDGET(UISprite, m_progressRing);
    WIDGET(UILabel, m_labelWhichStar);
    WIDGET(UIButton, m_btnWatchRewards);
    WIDGET(UIButton, m_btnChallengeBoss);

public:
    void Awake() override;
    /// The lines that lead on from the given star grow.
    void Reset(u32 litStarId = 0);

private:
    void ShowCurrentStarSign(const ClientStarSignData& sign, u32 litStarId);

    CellList<SceneObject> m_lines;
    CellList<UI_ConstellationStarWidget> m_stars;
    EffectSlot m_background;
};

} // namespace Modules::UI
