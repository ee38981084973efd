#pragma once
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The window of the opening show: the vote for the best dressed, the count-down and the song's panel.
/// Whoever stages the show drives it with events.
class UI_Dress_Select : public QVNormalWnd {
    WIDGET(SceneObject, m_goDressSelectNode);
    WIDGETS(UIButton, m_btnSelect_, 4); // They are indexed by seat. Each has the children "Sprite" and "Label".
    WIDGET(SceneObject, likeTimeGo);
    WIDGET(SceneObject, m_goSongInfoNode);
    WIDGET(SceneObject, m_objGrayRuchang);
    WIDGET(SceneObject, txFontWitch);
    WIDGET(UISprite, m_spriteTitle);
    WIDGET(UITexture, m_songCover);
    WIDGET(UILabel, m_lblSongName);
    WIDGET(UILabel, m_lblSingerName);
    WIDGET(UILabel, m_lblModeName);
    WIDGET(UILabel, m_level);
    WIDGET(UILabel, m_starCount);
    WIDGET(UIAnimation::Actions::ActionRunner, m_actionRunner);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    bool IsSongShown() const { return m_goSongInfoNode->IsActive(); }

private:
    void showSelection(const std::vector<i32>& posList);
    void onClickSelect(i32 seat);
    void RefreshVoteValue(i32 seat, i32 count);
    void ShowVotes(i32 seat, i32 count);
    void ShowTimeCountDownBySingle();
    void ShowTimeCountDownByVote();
    Task<> CountDown(Callback<> then);
    void CloseVote();
    void ShowSongInfoPanel();
    void ShowSongInfoPanelByWitch(u32 songID, i32 level);
    void LoadRuchangEffect(u32 songID, i32 level);
    void SetTitleSprite();
    void PlayReverseEndPanelAnim();

    Ref<UIButton> m_currClickGoBtn;
    EffectSlot m_countDown;
    bool m_isCountDownLoaded = false;
    ImageSlot m_cover;
};

} // namespace Modules::UI
