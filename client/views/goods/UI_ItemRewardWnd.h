#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// Shows the items that the player has just received. Rewards that arrive meanwhile are shown afterwards.
class UI_ItemRewardWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_Root);
    WIDGET(SceneObject, m_Bg);
    WIDGET(SceneObject, m_btnFroGuide);
    WIDGET(UITexture, m_rewardBg);
    WIDGET(UIDragScrollView, m_Container);
    WIDGET(UIScrollView, m_ScrollView);
    WIDGET(SceneObject, m_BananTex);
    WIDGET(SceneObject, m_bannerHolder); // It sits on the upper edge of the panel.

public:
    int m_CellWidth = 200;
    int maxLineCount = 6;
    SETTINGS(m_CellWidth, maxLineCount)

    /// When the player has seen these rewards, and whatever waits with them, onSeen is called.
    static void Create(std::vector<RewardItemElem> rewards, const Callback<>& onSeen = {});
    /// Whether the player has tapped the latest of these windows closed.
    static bool IsClickMask();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void OnClickBtnOK();

private:
    Task<> LayOut(std::vector<RewardItemElem> rewards);
    void OfferShare(const std::vector<RewardItemElem>& rewards);

    ImageSlot m_imageAsset;
    bool m_isShowingShare = false;
};

} // namespace Modules::UI
