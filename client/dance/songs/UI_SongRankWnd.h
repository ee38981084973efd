#pragma once
#include "client/dance/songs/ScrollingName.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The head of a song's ranking: the song, and stars that choose a level. It is opened with the song's id.
class UI_SongRankWnd : public QVNormalWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UITexture, songIconTex);
    WIDGET(ScrollingName, m_name);
    WIDGET(UILabel, bpmLbl);
    WIDGETS(UISprite, diffStarArray, 3);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void ShowLevel(i32 level);

    ImageSlot m_icon;
    u32 m_songId = 0;
    i32 m_songLv = 1;
};

} // namespace Modules::UI
