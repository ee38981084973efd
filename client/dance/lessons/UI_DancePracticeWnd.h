#pragma once
#include "client/dance/round/DanceParameter.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Stands between a lesson and its song: it counts down, shows the song's card, starts the play and shows the time left.
class UI_DancePracticeWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_animSongInfo);
    WIDGET(UITexture, m_songCover);
    WIDGET(UILabel, m_labelSongName);
    WIDGET(UILabel, m_labelSinger);
    WIDGET(UILabel, m_labelMode);
    WIDGET(UILabel, m_labelLevel);
    WIDGET(UILabel, m_labelStarCount);
    WIDGET(BackAndForthWindow, m_animProcess);
    WIDGET(UILabel, m_labelSong);
    WIDGET(UILabel, m_labelTime);
    WIDGET(SceneObject, m_effectParent);

public:
    struct Content {
        Dance::DanceParameter Param;
        eDanceGameMode DanceMode{};
    };

    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;
    static std::string GetMusicModeName(eDanceGameMode mode);

private:
    Task<> ShowAsync();
    void ResetSongInfo();
    void OnDanceEnd();

    Content m_content;
    EffectSlot m_cardEffect, m_openingEffect;
    ImageSlot m_cover;
    bool m_isOpeningEffectLoaded = false;
    bool m_beginTiming = false;
    float m_timer = 0;
};

} // namespace Modules::UI
