#pragma once
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/UnseenRewards.h"
#include "engine/base/Task.h"
#include "engine/ui/UIWidget.h"

namespace Modules::UI {

/// The prize of an ordeal: a ring of boxes that turns and can be dragged round. Whichever the player opens, the prize is the
/// same.
class UI_SpiritOrdealRewardWnd : public QVFullScreenWnd {
    WIDGETS(UIWidget, cellTrans, 6);
    WIDGET(SceneObject, cellRoot);
    WIDGET(UITexture, txBG);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void Update() override;

    bool IsPrizeShown() const { return m_isPrizeShown; } // The player has opened a box.

private:
    void UpdateScalAndDepth();
    void OnDragCell(Vec2 pixels);
    void OnClickChoose(int cell);
    void BoomFinished();
    Task<> Present(UnseenRewards prize);

    std::array<EffectSlot, 6> m_rewardList; // The glow of each box.
    EffectSlot m_rewardBoomAsset;
    ImageSlot m_bgAsset;
    std::optional<EmptyMask> m_openingMask;
    float m_turn = 0; // Of the ring, in degrees.
    float m_direction = 1;
    bool m_isDrag = false, m_isOpened = false, m_isPrizeShown = false;
};

} // namespace Modules::UI
